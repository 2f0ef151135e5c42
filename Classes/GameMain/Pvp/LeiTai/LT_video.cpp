// A fight between two teams: its four duels, and the decider if there was one. Each can be watched.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/LeiTai/heads.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/tournament.h"

class LT_videoCCB : public Screen<LT_videoCCB> {
public:
    // The cell only asks for the fight. The answer is taken by LT_video, which listens for it on
    // behalf of all its cells.
    static void describe(Spec& s) { s.click("playClick", &Self::playClick, "play"); }
    void setData(int32_t leftTeam, int32_t rightTeam, const STRUCT_LEITAI_FIGHT_DETAILS&);

private:
    void playClick();

    // What playClick needs for its request: both teams and the place of the duel among the five.
    // The ids of 0 mean that the cell has not been given teams.
    int32_t leftTeam_ = 0, rightTeam_ = 0, position_ = 0;
    BIND(LT_head1, playerL, playerR)
    BIND(Node, nodeLeftWin, nodeRightWin)
    BIND(MenuItem, play)
    Bound<Node> titles[5] = {
        {*this, "spTitleF"}, {*this, "spTitleM"}, {*this, "spTitleL"}, {*this, "spTitleR"}, {*this, "spTitleZ"}};
};
SCREEN(LT_videoCCB)

class LT_video : public Screen<LT_video, PopLayerInterface> {
public:
    // The reply is heard here, so one handler serves whichever cell was tapped.
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose).reply(&Self::watch); }
    void setData(const STRUCT_LEITAI_TEAM_FIGHT_INFO&);

private:
    void menuCallbackClose() { dismiss(); }
    void watch(const STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_RESPONSE&);

    BIND(NewScrollViewV2, battles)
    BIND(Label, lblServerL, lblServerR, lblTeamL, lblTeamR)
};
SCREEN(LT_video)

void GameMainScene::enterLeiTaiTeamFightDetail(const STRUCT_LEITAI_TEAM_FIGHT_INFO& fight) {
    if (auto* s = pop<LT_video>(1)) {
        s->setVisible(true);
        s->setOperatorState();
        s->setData(fight);
    }
}

// The duels don't name their teams, so each cell gets both ids from the fight along with its own
// duel.
void LT_video::setData(const STRUCT_LEITAI_TEAM_FIGHT_INFO& fight) {
    lblServerL->setString(fight.leftServerName);
    lblServerR->setString(fight.rightServerName);
    lblTeamL->setString(fight.leftTeamName);
    lblTeamR->setString(fight.rightTeamName);
    fillList<LT_videoCCB>(*battles, fight.duels, [&](LT_videoCCB& cell, const STRUCT_LEITAI_FIGHT_DETAILS& duel) {
        cell.setData(fight.leftTeamId, fight.rightTeamId, duel);
    });
}

void LT_videoCCB::setData(int32_t leftTeam, int32_t rightTeam, const STRUCT_LEITAI_FIGHT_DETAILS& duel) {
    leftTeam_ = leftTeam;
    rightTeam_ = rightTeam;
    position_ = duel.position;
    // Exactly one title shows for a position from 0 to 4. With position 4 that is spTitleZ, and a
    // position outside the range hides all five.
    for (int i = 0; i < int(std::size(titles)); ++i) titles[i]->setVisible(i == duel.position);
    nodeLeftWin->setVisible(duel.leftWon);
    nodeRightWin->setVisible(!duel.leftWon);
    playerL->setData(duel.left.headId, duel.left.level, duel.left.name, duel.left.power);
    playerR->setData(duel.right.headId, duel.right.level, duel.right.name, duel.right.power);
}

void LT_videoCCB::playClick() {
    // Without both teams there is nothing to ask for, so a message takes the place of the request.
    if (!leftTeam_ || !rightTeam_) return toast("FAMILY_WAR_WATCH_FAIL");
    request(STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_REQUEST{leftTeam_, rightTeam_, position_}, {.wait = true});
}

void LT_video::watch(const STRUCT_NCS_ROLE_LEITAI_CROSS_WATCH_FIGHT_RESPONSE& r) {
    // A failed answer is dropped without a message, and the dialog stays as it is.
    if (r.result != 0) return;
    // The old fight is cleared before the new result goes in, and startPvp comes last because it
    // has to find that result. showReplay in tournament.cpp keeps the same order.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(r.fight);
    mainScene().startPvp();
}
