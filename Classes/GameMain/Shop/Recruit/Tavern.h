// What both screens for recruiting share: their draws, the lucky box, and what the server answers.
#pragma once

#include "Classes/GameMain/Shop/Recruit/draws.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/recruit.h"

class Tavern : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&);

protected:
    void loaded() override;
    virtual void refreshUI() = 0;
    void sendGetTenCount();
    void showBox();
    void showHelp(int kind);

    // Each tells whether a request went out.
    bool drawWithTokens(recruiting::Kind, int draws);
    bool drawPurple(int draws, const recruiting::Price&);
    static bool enterPurple();

private:
    void openBox();
    void drawn(const STRUCT_NS_ROLE_ZHAOXIAN&);
    void drawnTen(const STRUCT_NS_ROLE_ZHAOXIAN_TEN&);
    void boxOpened(const STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX&);
    void boxCounted(const STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA_RTN&) { refreshUI(); }

    Gauge progress_;
    BIND(Sprite, progressSSR)
    BIND(Label, lblProgress)
    BIND(Node, box_effect)
};
