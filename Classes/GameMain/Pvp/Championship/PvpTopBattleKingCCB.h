// The champion of a division, with his red envelope; or its sign, while there is none.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/championship.h"

class PvpTopBattleKingCCB : public Screen<PvpTopBattleKingCCB> {
public:
    static void describe(Spec& s) {
        s.click("InfoBtnClick", &Self::InfoBtnClick, "InfoBtn").click("redPackBtnClick", &Self::redPackBtnClick, "redPackBtn");
    }
    void clearData(int division);    // from 1
    void setData(const CrossZhengBaGuanJunInfoClient&);

private:
    void loaded() override { showParts(false); }
    void showParts(bool hasChampion);
    void InfoBtnClick();
    void redPackBtnClick();

    CrossZhengBaGuanJunInfoClient champion_;
    BIND(Label, name, server)
    BIND(Node, NodeTitle, SpineNode, QNode, NodeNULL, NodeInfo)
    BIND(MenuItemImage, redPackBtn)
};
