// The duel of a side story: against whom, and for what. The server fights it, and the story goes on after its replay.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Items/DropResInfo.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/FightType.h"

class PvpDetail1 : public Screen<PvpDetail1, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("menuCallbackFight", &Self::menuCallbackFight, "backFightBtn");
    }
    void setData(int event);

private:
    void menuCallbackClose() { dismiss(); }
    void loaded() override;
    void menuCallbackFight();

    // Set once setData has found a battle. The fight button looks up the row again by this id.
    int battle_ = 0;
    BIND(Label, lblCampName, lblPower, lbldes)
    BIND(Sprite, leaderHead)
    BIND(NewScrollViewV2, list)
};
SCREEN(PvpDetail1)

void GameMainScene::enterPvpDetail1Layer(int eventId) {
    if (auto* s = pop<PvpDetail1>(1)) {
        s->setVisible(true);
        s->setData(eventId);
    }
}

// Does nothing when the screen isn't open, so callers needn't check.
void GameMainScene::exitPvpDetail1Layer() { closeIfShown<PvpDetail1>(); }

void PvpDetail1::loaded() {
    setOperatorState();
    m_bPopAction = false;
}

// The first opponent stands for the whole side. Null when there are none or the hero is unknown,
// and both callers then leave out what they would take from him.
static const HeroTableData* leaderOf(const PvpBranchBattleTableData& battle) {
    return battle.opponents.empty() ? nullptr : HeroTableData::getById(battle.opponents.front().heroId);
}

// ---- How it draws itself

void PvpDetail1::setData(int eventId) {
    const PveBranchEventTableData* event = PveBranchEventTableData::getById(eventId);
    // For a duel the event's first id names a battle, whereas PveTalk reads the same list as lines
    // to be spoken.
    const auto* battle = event && !event->ids.empty() ? PvpBranchBattleTableData::getById(event->ids.front()) : nullptr;
    // An event without a battle leaves the screen as laid out and battle_ unchanged.
    if (!battle) return;
    battle_ = battle->id;
    lblCampName->setString(battle->name);
    lbldes->setString(battle->description);
    lblPower->setString("%d", battle->power);
    if (const HeroTableData* leader = leaderOf(*battle)) initItemIconWithID(*leaderHead, leader->id);
    std::vector<RewardItem> items = drops(battle->dropId);
    // The cells below get an id and a count but no kind, so anything other than an item would be
    // drawn as the item with that id.
    std::erase_if(items, [](const RewardItem& reward) { return reward.kind != DropKind::Item; });
    fillList<DropResInfo>(*list, items, [](DropResInfo& cell, const RewardItem& item) { cell.setData(item.id, item.count); },
                          {.flow = Flow::Across});
}

// ---- What each tap does

void PvpDetail1::menuCallbackFight() {
    const PvpBranchBattleTableData* battle = PvpBranchBattleTableData::getById(battle_);
    // No duel is asked for while another fight is on; replayDuel checks the same again, since one
    // may have begun before the reply comes.
    if (!battle || mainScene().bFighting) return;
    request(STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT{battle_},
            {.wait = true, .once = true, .log = "SendData STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT Error!"});
    // Power, name and level come from the tables at the time of the request; replayDuel doesn't
    // fill them in from the reply. Without a known leader, the name and level keep their former
    // values.
    RolePvp& duel = role<RolePvp>();
    duel.opponentFightPoint = battle->power;
    if (const HeroTableData* leader = leaderOf(*battle)) {
        duel.opponentName = leader->name;
        duel.opponentLevel = battle->opponents.front().level;
    }
}

// ---- What each reply does

static void replayDuel(const STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT_RESPONSE& r) {
    // Any result other than 0 means no replay, and the role's state stays untouched.
    if (r.result != 0 || mainScene().bFighting) return;
    // A copy, because the reply is const and the fight has to be marked as part of a side story
    // before it is stored.
    PVPFightInfo fight = r.fight;
    fight.fightType = FightType::BranchStory;
    // The old duel is cleared before the new result is stored; the other way round, the reset
    // could wipe what was just set.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(fight);
    // Both are set before startPvp, so they are in place by the time the replay is under way.
    role<RoleCampaign>().branchDuelPending = true;
    role<RoleCampaign>().branchDuelWon = fight.isWin;
    mainScene().startPvp();
}
// The handler is a free function that needs no open PvpDetail1, so the player may close the dialog
// before the reply.
static const SceneRows shown{replayDuel};
