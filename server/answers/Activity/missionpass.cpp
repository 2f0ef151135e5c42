// The mission pass: tasks raise it, and its levels pay on two tracks. Levels are sold for ingots, the second track for money.
#include "protocol/missionpass.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MissionRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"
#include "server/AsRole.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

using Level = ActivityMissionTableData;
using mission::advancedTrack, mission::freeTrack, mission::Track;

static MissionData& passOf(Player& p) { return p.role().activity.mission; }
static int32_t expOfALevel() { return CMakeConfigInt::GetValueToInt("mission_everyLevel_exp", 300); }

// ---- Tasks

static void begin(Player& p, const Run&, Answer&) { passOf(p) = {}; }

// The tab is a template argument, so isOf with its tab is a plain function that the task calls can
// take as their filter.
template<int tab> static bool isOf(const AchievementTableData& task) {
    return task.group == mission::tasksOfPass && task.tab == tab;
}
static void renewDaily(Player& p, Answer& a) { restartTasks(p, isOf<mission::Daily>, a); }
// A week's work still raises the pass, also when it ends with the week.
static void renewWeekly(Player& p, Answer& a) {
    // Must come before the restart, which would take the finished work away unclaimed.
    deliverRest(p, "The week's missions", claimFinished(p, isOf<mission::Weekly>, a), a);
    restartTasks(p, isOf<mission::Weekly>, a);
}

static void raise(Player& p, const AchievementTableData& task, Answer& a) {
    // Claimed tasks of other groups also come through this hook and must not raise the pass.
    if (task.group != mission::tasksOfPass) return;
    passOf(p).exp += task.exp;
    pushActivityInfo(p, a);
}

// ---- Rewards

static std::vector<const Level*> waiting(const Player& p, const Track& track) {
    // canTake is given no player and reads the model, so this object has to live until the filter
    // is done.
    const AsRole model = asRole(p);
    std::vector<const Level*> levels = mission::levels();
    std::erase_if(levels, [&](const Level* level) { return !mission::canTake(*level, track); });
    return levels;
}

// Equal things come together.
static Rewards take(Player& p, const std::vector<const Level*>& levels, const Track& track, Answer& a) {
    // The levels must come from waiting, as they are marked and paid here without another check.
    std::map<std::pair<int32_t, int64_t>, int64_t> sums;
    for (const Level* level : levels) {
        (passOf(p).*track.taken).push_back(level->id);
        // Two levels that give 5 and 3 of one item make a single entry of 8, since kind and id
        // together form the key.
        for (const Amount& each : roll(level->*track.drop)) sums[{each.kind, each.id}] += each.count;
    }
    Amounts all;
    for (const auto& [what, count] : sums) all.emplace_back(what.first, what.second, count);
    return give(p, all, a);
}

// One path for both tracks, which differ in the reply and in the Track they pass. It starts from
// the waiting levels, so an id that canTake turns down, or that is no level at all, leaves an
// empty list and is refused.
template<class Reply> static void claim(Player& p, int32_t id, const Track& track, Answer& a) {
    std::vector<const Level*> levels = waiting(p, track);
    std::erase_if(levels, [=](const Level* level) { return level->id != id; });
    if (levels.empty()) return a.refuse(Reply{});
    const Rewards rewards = take(p, levels, track, a);
    pushActivityInfo(p, a);
    a.reply(Reply{id, rewards});
}
static void claimFree(Player& p, const STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT& ask, Answer& a) {
    claim<STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT_RTN>(p, ask.rowId, freeTrack, a);
}
static void claimAdvanced(Player& p, const STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT& ask, Answer& a) {
    claim<STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT_RTN>(p, ask.rowId, advancedTrack, a);
}

static void claimAll(Player& p, const STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT&, Answer& a) {
    // Things are summed within a track, not across both, so the same item can appear twice in the
    // list. With nothing waiting this still replies, where a single claim would refuse.
    Rewards rewards = take(p, waiting(p, freeTrack), freeTrack, a);
    for (const RewardItem& reward : take(p, waiting(p, advancedTrack), advancedTrack, a)) rewards.push_back(reward);
    pushActivityInfo(p, a);
    a.reply(STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT_RTN{rewards});
}

// The model's rules know only the levels of a pass that runs.
static void end(Player& p, const Run& run, Answer& a) {
    // The pass is emptied at once, and the rest of the method reads this copy.
    const MissionData his = std::exchange(passOf(p), {});
    std::vector<int32_t> rest;
    for (const Track* track : {&freeTrack, &advancedTrack})
        for (const auto& [id, level] : Level::dataMap) {
            // With 300 for a level, level 4 needs 1200: at 1199 it is not paid.
            const bool reached = level->activity == run.event && his.exp >= level->level * expOfALevel();
            // The sold track pays if it was bought at some time in the run, also for levels
            // reached before that.
            const bool open = !track->isSold || !his.advanced.empty();
            if (reached && open && !std::ranges::count(his.*track->taken, id)) rest.push_back(level->*track->drop);
        }
    deliverRest(p, run, rest, a);
}

// ---- What is sold

static void buyLevels(Player& p, const STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL& ask, Answer& a) {
    // An option is a place in both lists, so the shorter one sets the limit.
    const std::vector<int> prices = RoleAssist::getMissionBuyLevelNeedYuanBao(), levels = RoleAssist::getMissionBuyLevels();
    const auto option = size_t(ask.option);
    const bool areLeft = [&] {
        const AsRole model = asRole(p);
        return mission::level() < std::ssize(mission::levels());
    }();
    // Paying comes last, so no ingots go when no level is left or the option is out of range.
    if (!areLeft || option >= std::min(prices.size(), levels.size()) || !pay(p, {ingots(prices[option])}, a))
        return a.refuse(ask);
    // Levels are sold as exp, which keeps the part of a level already gained: 450 and two levels
    // of 300 make 1050.
    passOf(p).exp += levels[option] * expOfALevel();
    pushActivityInfo(p, a);
    a.reply(ask);
}

static bool maySellTrack(const Player& p, CHONGZHI_TYPE) {
    // A filled advanced marks the track as bought, so it is not offered twice in a run.
    return eventRuns(p, EventType::Mission) && p.role().activity.mission.advanced.empty();
}

static Rewards openTrack(Player& p, const Payment& payment, Answer& a) {
    const ActivityTableData* pass = ActivityTableData::getById(runOf(p, EventType::Mission).event);
    if (!pass) return giveIngotsFor(p, payment, a);    // it has ended since the order was opened
    passOf(p).advanced = {pass->id};
    return giveDrop(p, pass->prize, a);
}
static void tellTrack(const Player&, Payment& payment, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_MISSION_RECHARGE_RTN{0, payment.shown});
}

static const RechargeKinds sold{{.from = 28, .mayBuy = maySellTrack, .give = openTrack, .tell = tellTrack}};
ANSWERS(claimFree, claimAdvanced, claimAll, buyLevels)
HOOKS(taskGroup(mission::tasksOfPass, {.events = {EventType::Mission}}), onTaskClaimed(raise),
      onRunBegins(EventType::Mission, begin), onRunEnds(EventType::Mission, end), onNewDay(renewDaily), onNewWeek(renewWeekly))

}    // namespace server
