// The strongest treasure of the server, and whose it is. The entrance of the raids embeds it, 600 x 300.
#pragma once

#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "protocol/strongesttreasure.h"

class BaoWuPowerful : public Screen<BaoWuPowerful, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("headClick", &Self::headClick)
            .click("baowuBigIconClick", &Self::baowuBigIconClick)
            .click("commonBtn", &Self::dismiss);
    }
    void setData(const STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE&);
    void embed() { setVisible(true), closeBtn->setVisible(false); }

private:
    void headClick();
    void baowuBigIconClick();

    ZuiQiangBaoWuClinetInfo best_;
    BIND(Node, kaiqi, weikaiqi, closeBtn)
    BIND(Label, PlayName, juntuan, baowuName)
    BIND(TreasureFigure, baowu)
};
