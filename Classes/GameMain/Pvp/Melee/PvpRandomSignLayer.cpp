// The first day of the melee: the player signs up with eight heroes, and waits for the fights.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/Pvp/clocks.h"
#include "Classes/GameMain/Pvp/self.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"

// Shows either the sign-up or the note that it is done, with a clock whose goal depends on the
// phase. setData picks the node and showClock sets the clock, handing itself to the countdown so
// that text and goal are chosen anew. Once the phase is past the draw, showClock leaves for the
// choice of contests. signUp sends the request, and joined swaps the nodes when it succeeded.
class PvpRandomSignLayer : public Screen<PvpRandomSignLayer> {
public:
    static void describe(Spec& s) {
        s.click("BtnSign_click", &Self::signUp, "BtnSign")
            .click("RewardBtnClick", &Self::RewardBtnClick, "RewardBtn")
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .click("helpClick", &Self::helpClick, "bangzhu")
            .reply(&Self::joined);
    }
    void setData(bool signedUp);

private:
    void showClock();
    void signUp();
    void RewardBtnClick() { mainScene().enterPvpRandomRankLayer(); }
    void backBtnClick() { mainScene().enterContestPvpChooseLayer(); }
    void helpClick() { mainScene().enterPvpRandomHelpLayer(); }
    void joined(const STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN&);

    BIND(Node, NodeSign, NodeDone, NodeSpine)
    BIND(Label, lblTime, timeleft_txt)
};
SCREEN(PvpRandomSignLayer)

void GameMainScene::enterPvpRandomFightSignLayer(bool signedUp) {
    if (auto* s = page<PvpRandomSignLayer>()) {
        s->setVisible(true);
        s->setData(signedUp);
    }
}

void PvpRandomSignLayer::setData(bool signedUp) {
    showOwnFigure(*NodeSpine, OwnFigure::Posing);
    NodeDone->setVisible(signedUp);
    NodeSign->setVisible(!signedUp);
    // Comes last, because it may hide NodeSign again when the sign-up is already closed.
    showClock();
}

// To the end of the sign-up, and from there to the first fight.
void PvpRandomSignLayer::showClock() {
    const int64_t start = role<RoleMelee>().season.startTime;
    const int phase = melee::ExchangeTimeToState();
    // Relies on the order of the phases: everything after Draw leaves the page, and no further
    // countdown is set.
    if (phase > melee::Draw) return backBtnClick();
    const bool open = phase == melee::SignUp;
    // Only ever hides the node. Showing it here would bring the button back for someone who has
    // signed up.
    if (!open) NodeSign->setVisible(false);
    timeleft_txt->setString(textOf(open ? "CROSS_MELEE_TIME_JOIN" : "CROSS_MELEE_TIME_READY"));
    // Both goals count from the start of the season: restBegins after it while the sign-up is
    // open, one melee::day after it from then on.
    countdown(*lblTime, start + (open ? melee::restBegins : melee::day), finalClockText, {this, &Self::showClock});
}

void PvpRandomSignLayer::signUp() {
    // The number has to match exactly; one hero more is refused just like one too few.
    if (Role::self()->getChosedHeroArray().size() == melee::heroesNeeded)
        request(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN{}, {.wait = true, .once = true});
    else toast("CROSS_MELEE_HERO_LESS");
}

void PvpRandomSignLayer::joined(const STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN& r) {
    // A failed sign-up leaves both nodes as they were, so the page still shows the player as not
    // signed up.
    if (r.result != 0) return toast("OPERATION_FAILED");
    NodeDone->setVisible(true);
    NodeSign->setVisible(false);
    toast("SIGNUPSUCCESS");
}
