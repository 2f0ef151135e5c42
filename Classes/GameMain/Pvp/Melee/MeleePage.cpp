#include "Classes/GameMain/Pvp/Melee/MeleePage.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/MeleeRules.h"

void MeleePage::setData() { day_ = melee::today(); }

void MeleePage::follow() {
    if (melee::ExchangeTimeToState() < melee::Fights) mainScene().enterContestPvpChooseLayer();
}

// Below a replay no page hears that the day changes, or that all is over.
void MeleePage::catchUp() {
    follow();
    if (day_ != melee::today()) beginDay();
}

// ---- The own place. The same reply opens the main page for whoever has tapped for it.

void MeleePage::askForPlace() {
    if (isShown() && melee::ExchangeTimeToState() >= melee::Fights) asksForPlace_ += request(STRUCT_NCS_ROLE_CROSS_MELEE_ENTER{});
}

void MeleePage::leaveForMain() {
    asksForPlace_ = 0;
    request(STRUCT_NCS_ROLE_CROSS_MELEE_ENTER{}, {.wait = true});
}

bool MeleePage::placeCame(const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN&) {
    if (asksForPlace_ == 0) return false;
    --asksForPlace_;
    setData();
    return true;
}

bool MeleePage::attacked(const STRUCT_NS_ROLE_CROSS_MELEE_NEW_LOG_RTN&) {
    askForPlace();
    return false;
}
