// Presents the two players of a ladder match, and hands over to their draft.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "protocol/crossladder.h"
#include "stage/Timeline.h"

class PvpRankRandom : public Screen<PvpRankRandom, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.timelines("Match"); }
    void setData(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN&);

private:
    void loaded() override { setOperatorState(); }
    void finish();

    // Kept from setData until finish, which passes it on once the timeline has ended.
    STRUCT_NCS_CROSS_TIANTI_MATCH_RTN match_;
    BIND(Label, Name, Name1)
    BIND(Sprite, playericonA, playericonB)
};
SCREEN(PvpRankRandom)

void GameMainScene::enterPvpRankRandom(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN& match) {
    // Set before the screen is asked for, so it holds even when pop returns none.
    role<RoleLadders>().idle = true;
    if (auto* s = pop<PvpRankRandom>(1)) {
        s->m_bPopAction = false;
        s->setVisible(true);
        s->setData(match);
    }
}

static void present(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN& match) {
    // The lambda holds its own copy of the match, so it can run after the message has gone.
    ladder::showOnceBack([match] { mainScene().enterPvpRankRandom(match); });
}
static const SceneRows shown{present};

void PvpRankRandom::setData(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN& match) {
    match_ = match;
    Name->setString(Role::self()->name);
    ladder::showHead(*playericonA, Role::self()->GetRoleValue(RV_HEAD));
    // Without an enemy id above 0, the second name and picture stay as the layout has them.
    if (match.enemyId > 0) {
        Name1->setString(match.name);
        ladder::showHead(*playericonB, match.headId);
    }
    stage::TimelinePlayer* player = stage::timelineOf(this);
    // With no timeline there would be no completion to wait for, so the draft opens at once.
    if (!player) return finish();
    // Set before run, so that the end of the timeline cannot be missed.
    player->setCompletion({this, &Self::finish});
    player->run("Match");
}

void PvpRankRandom::finish() {
    dismiss();
    mainScene().enterPvpRankStandbySuccess(match_);
}
