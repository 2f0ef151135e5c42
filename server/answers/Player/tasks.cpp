// Tasks: their records, their counting and their claims. And the boxes that daily tasks fill.
#include "server/tasks.h"
#include "server/Deeds.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/TaskType.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/gift.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Orders.h"
#include "server/leftovers.h"

namespace server {

using Task = AchievementTableData;

// ---- What features list

static std::map<int32_t, TaskGroupRules>& groups() {
    // Built on the first call, so features can register their groups while the program is still
    // starting, in whatever order their files are initialised.
    static std::map<int32_t, TaskGroupRules> all{{TaskGroup::Daily, {.daily = true}}};
    return all;
}

// Each type's "go" button leads to where its deed is done.
static std::multimap<Deed, int32_t>& typesByDeed() {
    using enum Deed;
    // Goes both ways: one deed may count for several types, as EliteGateWon does for elite gates
    // and for gates, and one type may hear of several deeds, as HeroLevelUps does of HeroLevel and
    // BattleTrain.
    static std::multimap<Deed, int32_t> all{
        {LoginDay, TaskType::LoginDays},
        {Recharge, TaskType::Recharge},
        {Sell, TaskType::ItemsSold},
        {Recruit, TaskType::Recruits},
        {GateWon, TaskType::GatesWon},
        {EliteGateWon, TaskType::EliteGatesWon},
        {EliteGateWon, TaskType::GatesWon},
        {TowerStrengthen, TaskType::TowerLevelUps},
        {ContestFight, TaskType::ContestFights},
        {ArenaFight, TaskType::ArenaFights},
        {GuildDonate, TaskType::GuildDonations},
        {GuildWorship, TaskType::GuildWorships},
        {GuildBeastFight, TaskType::GuildBeastFights},
        {EquipStrengthen, TaskType::EquipLevelUps},
        {Levy, TaskType::Levies},
        {SendFlowers, TaskType::FlowersSent},
        {TowerClimbFight, TaskType::TowerClimbFights},
        {DungeonWon, TaskType::DungeonsWon},
        {Buy, TaskType::MallPurchases},
        {OpenEquipBox, TaskType::EquipBoxesOpened},
        {GuildCampaignFight, TaskType::GuildCampaignFights},
        {GuildBeastOffer, TaskType::GuildBeastOffers},
        {DemonGodFight, TaskType::DemonGodFights},
        {FinishTask, TaskType::TaskClaimed},
        {Spend, TaskType::Spending},
        {ArenaWon, TaskType::ArenaWins},
        {HeroLevel, TaskType::HeroLevelUps},
        {BattleTrain, TaskType::HeroLevelUps},
        {HeroStar, TaskType::HeroStarUps},
        {OpenGift, TaskType::GiftsOpened},
        {HeroStoryFight, TaskType::HeroStoryFights},
        {TreasureRaidFight, TaskType::TreasureRaidFights},
        {OpenWeaponBox, TaskType::WeaponBoxesOpened},
        {WeaponGrow, TaskType::WeaponSteps},
        {TreasureStrengthen, TaskType::TreasureLevelUps},
    };
    return all;
}

static void beginWithRun(Player&, const Run&, Answer&);
static void endWithRun(Player&, const Run&, Answer&);

// The loop must stay before the move, which takes the list of events out of `rules`. A second call
// for the same group replaces its rules, but does not take back the handlers that the first one
// added.
Hooked taskGroup(int32_t group, TaskGroupRules rules) {
    constexpr std::string_view first = "(tasks of events)";    // then the features, whose boxes they may fill
    for (const ActivityType event : rules.events) {
        onRunBegins(event, beginWithRun, first);
        onRunEnds(event, endWithRun, first);
    }
    groups()[group] = std::move(rules);
    return {};
}

bool countsDeed(int32_t type, Deed deed) {
    const auto [first, end] = typesByDeed().equal_range(deed);
    return std::any_of(first, end, [&](const auto& known) { return known.second == type; });
}

Hooked tasksCount(int32_t type, Deed deed) {
    // A pair that stood here twice would make each such deed count twice.
    if (!countsDeed(type, deed)) typesByDeed().emplace(deed, type);
    return {};
}

static const TaskGroupRules& rulesOf(const Task& task) {
    // Groups that nobody registered share these empty rules: they run at all times, may be claimed
    // and are not daily. It is static because a reference to it is returned.
    static const TaskGroupRules none;
    const TaskGroupRules* rules = findIn(groups(), task.group);
    return rules ? *rules : none;
}

// A group's own `runs` decides alone, and its events are then not asked. Otherwise a group without
// events runs at all times, and one with events runs while at least one of them does.
static bool runs(const Player& p, const Task& task) {
    const TaskGroupRules& rules = rulesOf(task);
    if (rules.runs) return rules.runs(p, task);
    return rules.events.empty() || std::ranges::any_of(rules.events, [&](ActivityType event) { return eventRuns(p, event); });
}
static bool mayClaim(const Player& p, const Task& task) {
    const TaskGroupRules& rules = rulesOf(task);
    return !rules.claimable || rules.claimable(p, task);
}

// ---- Records

static auto& records(auto& p) { return p.role().achievements.achievements; }

static const RoleAchievement* recordOf(const Player& p, int32_t id) {
    // Records have 16-bit keys. Without the comparison, id 65537 would wrap round to 1 and find
    // the record of task 1.
    return id == uint16_t(id) ? findIn(records(p), uint16_t(id)) : nullptr;
}

static void tell(const Player& p, const STRUCT_NS_ROLE_ACHIEVEMENT& news, Answer& a) {
    if (!news.changed.empty() || !news.removed.empty()) a.to(p).push(news);
}

// A task that counts the same as the one before it goes on where that has come to.
static bool goesOn(const Task& task, const Task& earlier) {
    return task.after == earlier.id && task.type == earlier.type && task.parameter1 == earlier.parameter1;
}

// So the earlier one counts beyond its target until it is claimed; all others end there.
static int32_t counted(const Task& task, int32_t progress) {
    if (progress <= task.target) return progress;
    // With a target of 10, a progress of 14 stays 14 if another task goes on from this one, and
    // becomes 10 if none does.
    const bool isFollowed = std::ranges::any_of(Task::dataMap, [&](const auto& row) { return goesOn(*row.second, task); });
    return isFollowed ? progress : task.target;
}

// A follower of another type or parameter starts at 0. One that goes on takes over the progress,
// cut by its own target: 14 becomes 12 if its target is 12 and nothing follows it in turn.
static int32_t inherited(const Task& task, const RoleAchievement& before) {
    const Task* earlier = Task::getById(before.id);
    return earlier && goesOn(task, *earlier) ? counted(task, before.progress) : 0;
}

static void addMissingRecords(Player& p, STRUCT_NS_ROLE_ACHIEVEMENT& news) {
    for (const auto [id, task] : Task::dataMap) {
        const RoleAchievement* before = recordOf(p, task->after);
        // A task gets a record if it has none yet and either follows nothing or follows a task
        // that has been claimed. Records that exist are left alone, so this may run at any time
        // and as often as one likes.
        if (id != uint16_t(id) || recordOf(p, id) || (task->after && !(before && before->taken))) continue;
        const RoleAchievement record{.id = uint16_t(id), .progress = task->after ? inherited(*task, *before) : 0};
        news.changed.push_back(records(p)[record.id] = record);
    }
}

// The old records must be gone before the missing ones are added, since a task that has a record
// is passed over. A chain restarted as a whole begins again with its first task. If only a
// follower is chosen and the task before it stays claimed, the follower comes back at once with
// the inherited progress.
void restartTasks(Player& p, const std::function<bool(const Task&)>& which, Answer& a) {
    STRUCT_NS_ROLE_ACHIEVEMENT news;
    for (const auto [id, task] : Task::dataMap)
        if (recordOf(p, id) && which(*task)) news.removed.push_back(uint16_t(id));
    for (const uint16_t id : news.removed) records(p).erase(id);
    addMissingRecords(p, news);
    tell(p, news, a);
}

void restartTasks(Player& p, int32_t group, Answer& a) {
    restartTasks(p, [=](const Task& task) { return task.group == group; }, a);
}

// The table may have grown since he was last here.
static void completeRecords(Player& p, Answer&) {
    // The records are added, but this news is dropped and no message leaves from here.
    STRUCT_NS_ROLE_ACHIEVEMENT unheard;
    addMissingRecords(p, unheard);
}

// ---- Counting

void advanceTasks(Player& p, int32_t type, int32_t count, Answer& a, int32_t subject) {
    STRUCT_NS_ROLE_ACHIEVEMENT news;
    // The loop works on copies of the records. Only those that changed are written back further
    // down, and the same ones are told to the player.
    for (auto [id, record] : records(std::as_const(p))) {
        const Task* task = Task::getById(record.id);
        if (!task || task->type != type || record.taken || !runs(p, *task)) continue;
        // A parameter of 0 takes every subject. For DayOfLogin the subject is the number of days
        // on which he has come, so a task with parameter 3 moves on the third day only.
        if (task->parameter1 && task->parameter1 != subject) continue;
        // With a target of 10 and no follower, 9 and 5 more give 10 and are news; the next 5 leave
        // it at 10, and nothing is sent.
        if (const int32_t before = std::exchange(record.progress, counted(*task, plus(record.progress, count)));
            record.progress != before)
            news.changed.push_back(record);
    }
    for (const RoleAchievement& record : news.changed) records(p)[record.id] = record;
    tell(p, news, a);
}

static void countDeed(Player& p, const Done& done, Answer& a) {
    // Each type that the deed counts for is advanced by itself and sends its own message, so an
    // elite gate won can send two.
    for (auto [type, end] = typesByDeed().equal_range(done.deed); type != end; ++type)
        advanceTasks(p, type->second, done.count, a, done.subject);
}

// ---- Liveness

static void tellBoxes(const Player& p, Answer& a) { a.push(STRUCT_NS_REFRESH_ACHIEVEMENT_BOX{p.role().boxAchievements}); }

static int64_t liveness(const Player& p) { return p.role().boxAchievements.liveness; }

static void addLiveness(Player& p, int32_t count, Answer& a) {
    // The sum is made in 64 bits, so it cannot overflow before toInt brings it down to the field.
    // The count may be negative, as setLiveness uses it.
    p.role().boxAchievements.liveness = toInt(double(liveness(p) + count));
    tellBoxes(p, a);
}

static Amounts withoutUselessDust(const Player& p, Amounts goods) {
    // needsStarDust is not told which player is meant, so the model has to live until the loop is
    // done, though nothing names it.
    const AsRole model = asRole(p);
    for (Amount& good : goods)
        if (good.kind == DropKind::SkillStars && !needsStarDust()) good = silver(good.count * silverForDust);
    return goods;
}

static void openBox(Player& p, const STRUCT_NC_TAKE_ACHIEVEMENT_BOX& ask, Answer& a) {
    constexpr int32_t noSuchBox = -1, taken = -2, tooEarly = -3;
    const auto& table = AchievementBoxTableData::dataMap;
    const auto box = std::find_if(table.begin(), table.end(), [&](const auto& row) { return row.first == ask.box; });
    if (box == table.end()) return a.refuse(STRUCT_NS_TAKE_ACHIEVEMENT_BOX{noSuchBox});
    // Marks are kept by a box's place in the table and not by its id, so the order of the rows
    // matters as long as marks are kept.
    const auto place = size_t(std::distance(table.begin(), box));
    BoxAchievement& boxes = p.role().boxAchievements;
    if (isBoxTaken(boxes, place)) return a.refuse(STRUCT_NS_TAKE_ACHIEVEMENT_BOX{taken});
    if (boxes.liveness < box->second->points) return a.refuse(STRUCT_NS_TAKE_ACHIEVEMENT_BOX{tooEarly});

    // The marks may be fewer than the rows of the table, and writing past their end would be
    // undefined.
    boxes.taken.resize(table.size());
    boxes.taken[place] = true;
    // Turns a week that begins with Monday as 0 into one that begins with Sunday: 6 becomes 0, and
    // 0 becomes 1.
    const int sundayFirst = (weekdayOf(now()) + 1) % 7;
    const Rewards rewards = give(p, withoutUselessDust(p, roll(livenessDrop(*box->second, p.level(), sundayFirst))), a);
    tellBoxes(p, a);
    a.reply(STRUCT_NS_TAKE_ACHIEVEMENT_BOX{0, ask.box, rewards});
}

// Events tell at midnight what yesterday's liveness would still allow, unless it has gone before they hear of the new day.
static void forgetLiveness(Player& p, Answer&) { p.role().boxAchievements.liveness = 0; }
constexpr const char* beforeAllOthers = "a day's liveness";

// The task screen redraws when it hears of the boxes, so they come last.
static void beginDay(Player& p, Answer& a) {
    restartTasks(p, [](const Task& task) { return rulesOf(task).daily; }, a);
    // Replaces the whole record, with one mark for each row of the table and none of them set.
    p.role().boxAchievements = {.taken = std::vector<bool>(AchievementBoxTableData::dataMap.size())};
    tellBoxes(p, a);
}

// ---- Claims

static bool canClaim(const Player& p, const std::vector<int32_t>& ids) {
    const bool allowed = std::ranges::all_of(ids, [&](int32_t id) {
        const Task* task = Task::getById(id);
        // An id may be listed only once. All ids are checked before the first reward is given, so
        // a second mention would pass the check as well and be paid twice.
        return task && std::ranges::count(ids, id) == 1 && runs(p, *task) && mayClaim(p, *task);
    });
    // all_of is true for an empty list, which therefore has to be refused by name.
    if (!allowed || ids.empty()) return false;
    const AsRole model = asRole(p);
    return std::ranges::all_of(ids, [&](int32_t id) { return model->canTakeAchievementReward(id); });
}

// The record must exist already, or the brackets would create a blank one. Followers that the
// claim unlocks go out in the same message as the claimed task.
static void markAsTaken(Player& p, const Task& task, Answer& a) {
    RoleAchievement& record = records(p)[uint16_t(task.id)];
    record.taken = true;
    STRUCT_NS_ROLE_ACHIEVEMENT news{.changed = {record}};
    addMissingRecords(p, news);
    tell(p, news, a);
}

static void tellOthers(Player& p, const Task& task, Answer& a) {
    // The claimed task's id is the subject, so a TaskClaimed task can ask for one particular task
    // by its parameter.
    did(p, Deed::FinishTask, 1, a, task.id);
    onTaskClaimed.run(p, task, a);
}

static void reward(Player& p, const Task& task, Answer& a) {
    // Comes first, so that the deed told at the end finds this task closed and its follower
    // already there to be counted.
    markAsTaken(p, task, a);
    give(p, amounts(task.rewards), a);
    // Liveness is a currency whose giver is addLiveness, so this also tells the player about his
    // boxes.
    if (task.group == TaskGroup::Daily) give(p, {{DropKind::Liveness, 0, task.points}, experience(task.exp)}, a);
    tellOthers(p, task, a);
}

static void claim(Player& p, const STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT& ask, Answer& a) {
    const bool success = canClaim(p, {ask.achievementId});
    // The id comes from the message; only a successful canClaim proves that the table has such a
    // row. The reply is sent either way.
    if (success) reward(p, *Task::getById(ask.achievementId), a);
    a.reply(STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE{ask.achievementId, success});
}

static void claimDaily(Player& p, const STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT& ask, Answer& a) {
    const auto isDaily = [](int32_t id) { return Task::getById(id)->group == TaskGroup::Daily; };
    // canClaim must be asked first, because isDaily uses the row without looking whether there is
    // one. A single bad id refuses the whole list, and nothing is given.
    if (!canClaim(p, ask.achievementIds) || !std::ranges::all_of(ask.achievementIds, isDaily))
        return a.refuse(STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN{});
    for (const int32_t id : ask.achievementIds) reward(p, *Task::getById(id), a);
    a.reply(STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN{ask.achievementIds, true});
}

// ---- Events

Amounts claimForMail(Player& p, const Task& task, Answer& a) {
    // Like reward, but the goods are only returned, and the caller has to deliver them. The points
    // and experience of a daily task are not among them.
    markAsTaken(p, task, a);
    tellOthers(p, task, a);
    return amounts(task.rewards);
}

Amounts claimFinished(Player& p, const std::function<bool(const Task&)>& which, Answer& a) {
    Amounts all;
    for (const auto [id, task] : Task::dataMap) {
        // Looked up anew for each row, because a claim may have just added the follower's record.
        // If 16 were counted, a task with target 10 is claimed, and a later row that goes on from
        // it with target 15 is claimed in the same pass.
        const RoleAchievement* record = recordOf(p, id);
        if (!record || record->taken || record->progress < task->target || !which(*task)) continue;
        std::ranges::move(claimForMail(p, *task, a), std::back_inserter(all));
    }
    return all;
}

// The test holds its own copy of the run and the event's type, so it may outlive the call. A task
// belongs to the run if its group lists that type and the group's `isOf`, if it has one, agrees.
static auto ofRun(const Run& run) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    return [=, type = ActivityType{event ? event->type : 0}](const Task& task) {
        const TaskGroupRules& rules = rulesOf(task);
        return std::ranges::count(rules.events, type) && (!rules.isOf || rules.isOf(run, task));
    };
}

static void beginWithRun(Player& p, const Run& run, Answer& a) { restartTasks(p, ofRun(run), a); }
static void endWithRun(Player& p, const Run& run, Answer& a) {
    // Whether the task still runs is not asked, as the run is ending; the group's `claimable`
    // still has its say.
    const auto claimable = [&, isOf = ofRun(run)](const Task& task) { return isOf(task) && mayClaim(p, task); };
    deliverRest(p, run, claimFinished(p, claimable, a), a);
}

// "task 2 3": the record of task 2 counts three.
static void setProgress(Player& p, const Words& w, Answer& a) {
    // Also makes sure that the id fits into 16 bits and that the brackets below create no record.
    // The number is then set as it is, without a cut at the target.
    if (!recordOf(p, w.number(0))) throw BadOrder("he has no such task");
    RoleAchievement& record = records(p)[uint16_t(w.number(0))];
    record.progress = w.number(1);
    tell(p, {.changed = {record}}, a);
}

// Passes the difference: with 30 points, an order for 50 adds 20, and an order for 10 adds -20.
static void setLiveness(Player& p, const Words& w, Answer& a) { addLiveness(p, w.number(0) - int32_t(liveness(p)), a); }

ANSWERS(claim, claimDaily, openBox)
HOOKS(onNewDay(forgetLiveness, beforeAllOthers), onNewDay(beginDay), onLogin(completeRecords), onDeed(countDeed),
      currency(DropKind::Liveness, {liveness, addLiveness}))
static const Orders orders{{"task", "ID PROGRESS", setProgress}, {"liveness", "POINTS", setLiveness}};

}    // namespace server
