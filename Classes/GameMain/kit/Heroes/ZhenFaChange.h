// The formation of a line-up: whom it favours, and by how much. <include file="UI/ZhenFaChange"/> is 580 x 96.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class ZhenFaChange : public Screen<ZhenFaChange> {
public:
    static void describe(Spec&);
    void refreshData();                                              // the player's own
    void refreshDataWithFormation(int packed, bool showOpenMark);    // somebody else's, without the buttons
    void refreshLeiTaiZhenFa();                                      // the player's in the arena tournament

    bool held = false;    // it doesn't follow when the player's own formation changes

private:
    bool showFrame(int packed, bool showOpenMark);    // whether there is a formation to show
    void showFavoured(int battleClass);
    void follow();
    void change();
    void openAssistants();

    BIND(Node, ZRopen, nodeFormationL, lblFormationNotOpen, miChoose, miChange, miMove, lblChange, lblMove)
    BIND(Node, zhenfaGongL, zhenfaFaL, zhenfaJunL, zhenfaPaoL)
    BIND(Label, lblDamage, lbl_zhiye)
};
