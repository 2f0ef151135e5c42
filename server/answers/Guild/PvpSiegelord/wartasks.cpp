// What the members of a guild do together in the war, day by day, and what each of them may take for it. And the daily reward of
// a military rank.
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/goods.h"

namespace server {

namespace {

// One record for all guilds, kept in the world. It holds a single day, and the first deed of a new
// day replaces it.
struct WarTasks {
    int32_t day{};
    std::map<int64_t, std::map<int32_t, int32_t>> progress;    // on that day, by guild and task
    FIELDS(day, progress)
};

struct WarRewards {
    int32_t day{};
    std::vector<int32_t> tasks;    // whose reward he has taken on that day
    // Apart from day, because the two rewards are taken independently and may have been taken last
    // on different days.
    int32_t rankDay{};             // when he has last taken that of his rank
    FIELDS(day, tasks, rankDay)
};

// Sent to the players as 0, 1 and 2, so new states must not shift these.
enum TaskState : int32_t { Claimable, Running, Claimed };
constexpr int32_t takenAlready = 747006;

}    // namespace

KEPT(WarTasks, "wartasks")
KEPT(WarRewards, "warrewards")

// ---- The tasks of a day

static int32_t progressOf(const Guild& guild, int32_t task, const World& world) {
    const WarTasks& all = world.kept<WarTasks>();
    // Progress of an earlier day reads as 0, so nothing has to be cleared at midnight.
    return all.day == today() ? valueIn(valueIn(all.progress, guild.id), task) : 0;
}

static bool hasTaken(const Player& p, int32_t task) {
    const WarRewards& his = p.kept<WarRewards>();
    return his.day == today() && std::ranges::count(his.tasks, task);
}

// Builds the state of each task from the guild's progress and the player's own claims. Without a
// guild the progress is 0, but what he has taken today still shows as claimed.
static std::vector<CFamilyCityFightTask> tasksOf(const Player& p) {
    std::vector<CFamilyCityFightTask> tasks;
    const Guild* guild = guildOf(p);
    for (const auto [id, row] : CityFightTaskTableData::dataMap) {
        // Capped, because a deed may overshoot: 9 and 3 more make 12, which counts as 10 of 10.
        // The test for equality with the target below relies on this.
        const int32_t done = guild ? std::min(progressOf(*guild, id, p.world), row->target) : 0;
        tasks.push_back({.taskId = id,
                         .progress = done,
                         .state = hasTaken(p, id)       ? Claimed
                                  : done == row->target ? Claimable
                                                        : Running});
    }
    return tasks;
}

static void tellTasks(const Player& p, Answer& a) {
    a.to(p).push(STRUCT_NS_FAMILY_CITY_FIGHT_SEND_TASK_FINISH_STATE{tasksOf(p)});
}

// Adds a deed to the guild's progress and tells its members. An unknown deed, a count below 1 or a
// task already at its target changes nothing and sends nothing.
void didInWar(const Guild& guild, WarDeed deed, int32_t count, Answer& a) {
    const auto* row = CityFightTaskTableData::getById(int32_t(deed));
    if (!row || count < 1 || progressOf(guild, row->id, a.world) >= row->target) return;
    WarTasks& all = a.world.kept<WarTasks>();
    // The first deed of a day drops yesterday's progress of all guilds. Without this the old
    // numbers would count as today's once the day is set.
    if (all.day != today()) all = {.day = today()};
    all.progress[guild.id][row->id] += count;
    for (const Player* member : accountsIn(guild, a.world)) tellTasks(*member, a);
}

// At midnight all begin anew.
static void beginDay(Answer& a) {
    // Progress and claims already read as new by their stored day; players who are online only
    // need to be told.
    for (const Player* p : a.world.online())
        if (guildOf(*p)) tellTasks(*p, a);
}

static void claim(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_RESPONSE;
    // The same list that players are shown decides here, so an unknown task isn't found and an
    // unfinished one is Running; both are refused.
    const std::vector<CFamilyCityFightTask> tasks = tasksOf(p);
    const auto task = std::ranges::find(tasks, ask.taskId, &CFamilyCityFightTask::taskId);
    if (task == tasks.end() || task->state == Running) return a.refuse(Reply{citywar::NotNow, ask.taskId});
    if (task->state == Claimed) return a.refuse(Reply{takenAlready, ask.taskId});
    WarRewards& his = p.kept<WarRewards>();
    // Replacing the record clears the claims of an earlier day but must carry rankDay over.
    // Otherwise someone who took his rank's reward this morning could take it again after his
    // first task.
    if (his.day != today()) his = {.day = today(), .rankDay = his.rankDay};
    his.tasks.push_back(ask.taskId);
    // The task was found in a list made from this same table, so its row is there.
    const auto* row = CityFightTaskTableData::getById(ask.taskId);
    give(p, {items(row->rewardItem, row->rewardCount)}, a);
    a.reply(Reply{0, ask.taskId});
}

// ---- The military rank

static bool rankRewardWaits(const Player& p) { return militaryRankOf(p) && p.kept<WarRewards>().rankDay != today(); }

static void claimOfRank(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_RESPONSE;
    if (!guildOf(p)) return a.refuse(Reply{.result = citywar::NoGuild});
    // This also refuses a player without a rank, which is why the rank can be used unchecked
    // below.
    if (!rankRewardWaits(std::as_const(p))) return a.refuse(Reply{.result = takenAlready});
    // Marked before the goods are given, so that rankRewardWaits is false from here on.
    p.kept<WarRewards>().rankDay = today();
    a.reply(Reply{.rewards = give(p, amounts(militaryRankOf(p)->rewards), a)});
}

// ---- What waits

static void showNews(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) { data.rankPay = guildOf(p) && rankRewardWaits(p); }
static void arrive(const Player& p, Answer& a) {
    if (guildOf(p)) tellTasks(p, a);
}
static void joined(Player& p, const Guild&, Answer& a) { tellTasks(p, a); }

static void complete(const Player& p, STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE& reply) {
    reply.tasks = tasksOf(p);
    // Counts the tasks ready to be claimed, from the list just built, so the hint and the list
    // agree.
    reply.taskTip = std::ranges::count(reply.tasks, int32_t{Claimable}, &CFamilyCityFightTask::state);
    reply.titleAwardTip = rankRewardWaits(p);
}

ANSWERS(claim, claimOfRank)
HOOKS(afterRoleSync(arrive), onGuildJoined(joined), completesGuildData(showNews), completesWarSummary(complete),
      onZoneNewDay(beginDay))

}    // namespace server
