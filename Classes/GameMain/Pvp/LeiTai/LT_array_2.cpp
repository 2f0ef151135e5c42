// The player's line-up for the tournament. He signs up with it, and later brings what is registered up to date. Two taps swap
// two of his heroes.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/kit/Heroes/SwapBoard.h"
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Timeline.h"

class LT_array_2 : public Screen<LT_array_2, SwapBoard> {
public:
    enum Mode { ToSignUp = 1, ToUpdate };

    static void describe(Spec& s) {
        SwapBoard::describe(s);
        s.click("signupClick", &Self::signupClick)
            .click("updateClick", &Self::updateClick)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::signedUp)
            .reply(&Self::updated)
            .timelines("signup", "update");
    }
    void setData(int mode, int formation);

private:
    void loaded() override { m_bPopAction = false; }
    void showLineUp() override;
    void signupClick() { mainScene().LT_SignUp(); }
    void updateClick() { mainScene().LT_Update(); }
    void menuCallbackClose() { dismiss(); }
    void signedUp(const STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE&);
    void updated(const STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_RESPONSE&);

    BIND(ZhenFaChange, Change1, Change2)
    BIND(Node, noFormation)
    BoundList<PVPHeroContrastListItem> registered{*this, "difang%d", 1, 8};
    BIND(Label, targetfightpoint, myfightpoint)
};
SCREEN(LT_array_2)

void GameMainScene::enterLT_ZhenRong(int mode, int formation) {
    if (auto* s = showLocked<LT_array_2>(1)) s->setData(mode, formation);
}

// ---- How it draws itself

void LT_array_2::setData(int mode, int formation) {
    const bool isNew = mode == ToSignUp;
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(isNew ? "signup" : "update");
    PVP_LIST_INFO before;
    if (!isNew) before = {.power = role<RoleTournament>().leiTaiMyFightPoint, .heroes = role<RoleTournament>().leiTaiMyLineup};
    PVPHeroContrastItem{registered, nullptr, &*targetfightpoint}.setData(before);
    Change1->held = true;    // it stays as registered when the player's own formation changes
    Change1->setVisible(!isNew && formation != 0);
    noFormation->setVisible(!Change1->isVisible());
    if (Change1->isVisible()) Change1->refreshLeiTaiZhenFa();
    letGo();
    showLineUp();
}

void LT_array_2::showLineUp() {
    myfightpoint->setString("%d", Role::self()->getFightPoint());
    Change2->refreshData();
    SwapBoard::showLineUp();
}

// ---- What each reply does. Then the registered line-up is asked for, and this dialog shows it.

void LT_array_2::signedUp(const STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE& r) {
    if (!passed(r.result, {otherwise("SIGNUPFAILED")})) return;
    toast("SIGNUPSUCCESS");
    broadcast(tournamentChanged);
    mainScene().checkMyHero();
}

void LT_array_2::updated(const STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_RESPONSE& r) {
    if (!passed(r.result, {otherwise("CROSS_FINAL_UPLOAD_LINEUP_ERROR")})) return;
    toast("CROSS_FINAL_UPLOAD_LINEUP_OK");
    mainScene().checkMyHero();
}
