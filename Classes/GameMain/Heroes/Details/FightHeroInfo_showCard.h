// A hero as a large card: a dialog of its own, and a view of the page on which he changes his variant.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct HeroTableData;

// His large figure, or without one his picture.
void showCardFigure(const HeroTableData&, Node& figure, Sprite& picture);

class FightHeroInfo_showCard : public Screen<FightHeroInfo_showCard, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("BackRoleBtnClick", &Self::goBack, "BackRoleBtn"); }
    void setData(int64_t uuid, bool standalone);
    void setDataId(int heroId);

private:
    void goBack();

    bool standalone_ = true;
    BIND(Node, NodeSpine, BackRoleBtn)
    BIND(Sprite, HeroImg)
    BIND(Label, HeroName, cvInfo)
};
