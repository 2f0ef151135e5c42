// The farm's silver, and the levy that ingots force.
#include "server/Deeds.h"
#include "server/answers/Estate/workers.h"

#include "Classes/public/LevyRules.h"
#include "Classes/public/RoleAssist.h"
#include "base/Files.h"
#include "server/Clock.h"
#include "server/doubling.h"
#include "server/goods.h"

#include <sstream>

namespace server {

namespace {

// Silver counts as of since, and nothing is written as the hours pass: harvestOf works out the
// growth whenever somebody asks.
struct Harvest {
    int32_t silver{}, since{};    // so much at that time; later hours add to it. At first the barn is full.
    int32_t forcedToday{};
    FIELDS(silver, since, forcedToday)
};

}    // namespace

KEPT(Harvest, "harvest")

static int32_t hourlySilver(const Player& p) { return RoleAssist::getMaxZhengShouSliverByLevel(p.level()) / levy::bubbles; }

// Changes a copy only; take and force store it back before they touch it. Since moves on by whole
// hours, so the rest isn't lost: 9000 seconds at 100 an hour add 200 silver and move since by
// 7200, and the other 1800 seconds count next time.
static Harvest harvestOf(const Player& p) {
    Harvest harvest = p.kept<Harvest>();
    const int32_t hours = (now() - harvest.since) / 3600, hourly = hourlySilver(p);
    // A barn that already holds more than the limit isn't cut, it just stops growing: with a limit
    // of 500, 700 stays 700. The sum is 64 bits wide because the hours may be very many.
    const int64_t grown = harvest.silver + int64_t(hours) * hourly, most = std::max(harvest.silver, levy::bubbles * hourly);
    harvest.silver = int32_t(std::min(grown, most));
    harvest.since += hours * 3600;
    return harvest;
}

static std::vector<std::string> readFarmers() {
    std::vector<std::string> all;
    std::istringstream lines(files::read("server/world/farmers.txt").value_or(""));
    for (std::string line; std::getline(lines, line);)
        if (!line.empty() && line[0] != '#') all.push_back(line);
    return all;
}

// Five of the people in server/world/farmers.txt, for each player others. Every model of a player asks for them.
static std::vector<std::string> farmersOf(const Player& p) {
    // Read once, at the first call; later changes to the file show only after a restart.
    static const std::vector<std::string> all = readFarmers();
    std::vector<std::string> his;
    for (size_t i = 0; i < std::min<size_t>(levy::bubbles, all.size()); ++i)
        his.push_back(all[(size_t(p.id) * 3 + i) % all.size()]);
    return his;
}

static RoleZhengShou stateOf(const Player& p) {
    const Harvest harvest = harvestOf(p);
    const Workers& workers = p.kept<Workers>();
    return {.workUsesToday = workers.sentToday,
            .idleWorkers = levy::workers - int32_t(workers.away.size()),
            .workGiftReady = hasFinishedWorker(p),
            .farmerNames = farmersOf(p),
            .storedSilver = uint32_t(harvest.silver),
            .forcedLeviesToday = uint8_t(harvest.forcedToday)};
}

void tellFarm(const Player& p, Answer& a) { a.push(STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA{stateOf(p)}); }

static void show(const Player& p, const STRUCT_NC_ROLE_ASK_ZHENGSHOU_DATA&, Answer& a) {
    a.reply(STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA{stateOf(p)});
}

static void take(Player& p, const STRUCT_NC_ROLE_TAKE_ZHENGSHOU_LIANG& ask, Answer& a) {
    Harvest& harvest = p.kept<Harvest>() = harvestOf(p);
    const bool isBubble = ask.bubbleIndex >= 0 && ask.bubbleIndex < levy::bubbles;
    // Asking for 500 with 320 in the barn takes 320; a negative amount or a wrong bubble takes 0
    // and is still answered.
    const int32_t taken = isBubble ? std::clamp(ask.amount, 0, harvest.silver) : 0;
    harvest.silver -= taken;
    give(p, {silver(taken)}, a);
    if (taken) did(p, Deed::Levy, 1, a);
    a.reply(STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG{taken, ask.bubbleIndex});
}

// A refusal brings no silver.
static void force(Player& p, const STRUCT_NC_ROLE_ZHENGSHOU&, Answer& a) {
    Harvest& harvest = p.kept<Harvest>() = harvestOf(p);
    // The rows are numbered by the day's levies, so the first one of a day reads row 1.
    const ZhengShouTableData* row = ZhengShouTableData::getById(harvest.forcedToday + 1);
    const bool may = row && harvest.forcedToday < RoleAssist::getQiangZhengNum(p.value(RV_VIP));
    // The order matters: row->cost is read only when there is a row, and pay is tried only when a
    // levy is left.
    if (!may || !pay(p, {ingots(row->cost)}, a)) {
        a.undo();
        a.reply(STRUCT_NS_ROLE_ZHENGSHOU{.levy = stateOf(p)});
        return;
    }
    ++harvest.forcedToday;
    const int32_t multiplier = a.dice.between(row->lowest, row->highest);
    // At 100 an hour, a multiplier of 3 gives 300, or 600 while levies pay double.
    const int32_t gained = hourlySilver(p) * multiplier * (paysDouble(p, Doubled::Levy) ? 2 : 1);
    give(p, {silver(gained)}, a);
    did(p, Deed::Levy, 1, a, 1);
    a.reply(STRUCT_NS_ROLE_ZHENGSHOU{uint8_t(multiplier), gained, stateOf(p)});
}

static void newDay(Player& p, Answer& a) {
    // The barn keeps its silver overnight; only the counts of the day start again, the workers'
    // among them.
    p.kept<Harvest>().forcedToday = 0;
    p.kept<Workers>().sentToday = 0;
    tellFarm(p, a);
}

// His game doesn't count what grows meanwhile.
static void passHour(Answer& a) {
    for (const Player* p : a.world.online()) {
        Answer his = a.to(*p);
        tellFarm(*p, his);
    }
}

ANSWERS(show, take, force)
HOOKS(afterRoleSync(tellFarm), onNewDay(newDay), everyWhileOn(1h, passHour))

}    // namespace server
