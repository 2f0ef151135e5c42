// Side stories. Their events are finished in their order, a duel only once it is won, and the reward follows the last.
#include "Classes/Core/role/Has.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"
#include "server/AsRole.h"
#include "server/Fight.h"
#include "server/goods.h"

namespace server {

namespace {

// Leads a player through side stories. The record of a story holds the last event finished, his
// choice and whether he was paid; the duels won are kept apart. Changes are guarded by openStory,
// which shuts a story once it is rewarded, while dueEvent names the one event that can be finished
// next. So a duel is first won through fightDuel, then finished as an event, and after the last
// event reward pays by the choice made.
struct Stories {
    std::map<int32_t, RoleGuanqiaBranchData> records;
    std::vector<int32_t> duelsWon;
    FIELDS(records, duelsWon)
};

}    // namespace

KEPT(Stories, "sideStories")

constexpr int32_t refused = 1;

// A copy: what has to be kept must be written through toChange, which also makes the record if
// there is none.
static RoleGuanqiaBranchData recordOf(const Player& p, int32_t story) { return valueIn(p.kept<Stories>().records, story); }

static RoleGuanqiaBranchData& toChange(Player& p, int32_t story) {
    RoleGuanqiaBranchData& record = p.kept<Stories>().records[story];
    record.branchId = story;
    return record;
}

// Null unless he has reached it, and its reward is still to come.
static const PveBranchTableData* openStory(const Player& p, int32_t story) {
    const PveBranchTableData* row = PveBranchTableData::getById(story);
    // A story without events is refused here, since dueEvent and reward take the first or last one
    // unasked.
    if (!row || row->events.empty() || recordOf(p, story).rewarded) return nullptr;
    if (row->before > 0 && !recordOf(p, row->before).rewarded) return nullptr;
    // isCampaignClear isn't handed the player, so the model of him has to be set up before the
    // call and live until it returns.
    const AsRole model = asRole(p);
    return isCampaignClear(row->campaignId) ? row : nullptr;
}

// The last one can be repeated.
static int32_t dueEvent(const Player& p, const PveBranchTableData& story) {
    // Of events 11, 12, 13: 11 is due when the recorded one isn't among them, 12 after 11, and 13
    // both after 12 and after 13.
    const auto done = std::ranges::find(story.events, recordOf(p, story.id).eventId);
    return done == story.events.end() ? story.events.front() : done + 1 == story.events.end() ? *done : done[1];
}

// 0 for a talk.
static int32_t duelOf(int32_t event) {
    constexpr int duel = 3;
    const PveBranchEventTableData* row = PveBranchEventTableData::getById(event);
    return row && row->type == duel && !row->ids.empty() ? row->ids.front() : 0;
}

static void list(const Player& p, const STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA&, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA_RESULT{p.kept<Stories>().records});
}

static void finishEvent(Player& p, const STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH& ask, Answer& a) {
    const PveBranchTableData* story = openStory(p, ask.branchId);
    const int32_t duel = duelOf(ask.eventId);
    const bool finished = story && ask.eventId == dueEvent(p, *story) && (!duel || has(p.kept<Stories>().duelsWon, duel));
    if (finished) toChange(p, ask.branchId).eventId = ask.eventId;
    a.reply(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH_RES{finished ? 0 : refused});
}

static void choose(Player& p, const STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE& ask, Answer& a) {
    // He can change his mind until the reward is paid; after that openStory gives null.
    const bool counts = openStory(p, ask.branchId) && (ask.choice == 0 || ask.choice == 1);
    if (counts) toChange(p, ask.branchId).choice = ask.choice;
    a.reply(STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE_RES{counts ? 0 : refused});
}

static void reward(Player& p, const STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS& ask, Answer& a) {
    const PveBranchTableData* story = openStory(p, ask.branchId);
    const bool told = story && recordOf(p, story->id).eventId == story->events.back();
    if (told) {
        // Marked first: from here on openStory refuses this story, and one that names it as its
        // forerunner can open.
        toChange(p, story->id).rewarded = true;
        giveDrop(p, recordOf(p, story->id).choice ? story->secondReward : story->firstReward, a);
    }
    a.reply(STRUCT_NSC_GUANQIA_BRANCH_GET_REWARD_RES{told ? 0 : refused, ask.branchId});
}

static bool isDue(const Player& p, int32_t duel) {
    // The last event stays due until the reward, so its duel can be fought again.
    return firstWhere<PveBranchTableData>(
        [&](auto& story) { return openStory(p, story.id) && duelOf(dueEvent(p, story)) == duel; });
}

// Only its first victory pays.
static void fightDuel(Player& p, const STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT& ask, Answer& a) {
    const PvpBranchBattleTableData* row = PvpBranchBattleTableData::getById(ask.battleId);
    if (!row || !isDue(p, row->id)) {
        a.reply(STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT_RESPONSE{.result = refused});
        return;
    }
    std::vector<TableHero> enemies;
    for (const PvpBranchMonster& enemy : row->opponents) enemies.push_back({enemy.heroId, enemy.level});
    PVPFightInfo result = fight(sideOf(p), sideOf(row->name, enemies), FightType::BranchStory, newSeed());
    // Victories are kept by duel and not by story, so one won in one story counts, and has paid,
    // in another that uses it.
    if (result.isWin && !has(p.kept<Stories>().duelsWon, row->id)) {
        p.kept<Stories>().duelsWon.push_back(row->id);
        result.booties = asBooties(giveDrop(p, row->dropId, a));
    }
    a.reply(STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT_RESPONSE{std::move(result)});
}

ANSWERS(list, finishEvent, choose, reward, fightDuel)

}    // namespace server
