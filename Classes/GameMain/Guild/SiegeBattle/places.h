// A member's place in a stronghold, with his figure on its dais: 112 x 190.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/citywarmap.h"

class NewScrollViewV2;

class Siegelord_Defense_LvupCCB : public Screen<Siegelord_Defense_LvupCCB> {
public:
    static void describe(Spec& s) {
        s.click("ClickEnterBtn", &Self::ClickEnterBtn, "ClickEnter")
            .click("UpdateBtn", &Self::UpdateBtn, "Update")
            .click("ClickweirenBtn", &Self::ClickweirenBtn, "Clickweiren");
    }
    void show(const CFamilyCityFightCityAtlasRoleInfo&, int atlasId, int place);
    void showZhufang(bool enemy);    // only who stands there, on the dais of his side
    void showPower();                // the player's own, after he has sent his line-up

    Callback<Siegelord_Defense_LvupCCB*> moves;    // an officer wants to move the member
    const CFamilyCityFightCityAtlasRoleInfo& member() const { return member_; }
    int place() const { return place_; }

private:
    void showPhase();
    void ClickEnterBtn();
    void UpdateBtn();
    void ClickweirenBtn() { moves(this); }

    CFamilyCityFightCityAtlasRoleInfo member_;
    int atlasId_ = 0, place_ = 0;
    BIND(MenuItem, ClickEnter, Clickweiren, Update)
    BIND(Label, NUM, PlayerName, NoPlayerName, zhanli)
    BIND(Node, firstview, nobody, realNode, wenhao, clothSign, guang, nowzhufang, tai1, tai2, tai3)
};
