// Mining across servers. A run takes its time and pays at its end, also when the player is away. Meanwhile rivals try to rob it,
// as he may rob theirs.
#include "server/answers/Estate/mining.h"
#include "server/Deeds.h"
#include "server/about.h"

#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/FightType.h"
#include "server/Fight.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/guilds.h"
#include "server/masters.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Somebody at work, as the player has found him.
struct Miner {
    // Cave, end and robberies are drawn by findMiners for this player alone; they aren't read from
    // the other's own Mining.
    int32_t roleId{}, cave{}, ends{}, robbed{};
    FIELDS(roleId, cave, ends, robbed)
};

// A run lasts as long as ends isn't 0, even once that time has passed: runEnds pays first and then
// clears it.
struct Mining {
    int32_t cave{1}, ends{}, robbed{};    // 0: he isn't at it
    int32_t runs{}, robberies{};          // of today
    std::vector<Miner> others;
    std::vector<CrossMiningLog> log;    // the oldest first
    FIELDS(cave, ends, robbed, runs, robberies, others, log)
};

enum : int32_t { NotHere = 1, TooPoor = 3, NoRuns = 749005, NoRobberies = 749006, MineIsEmpty = 749007, CantMine = 749008 };
// The numbers are stored in the log lines as their type, so a new event belongs at the end.
enum Event : int32_t { Defended = 1, FailedToRob, Finished, Robbed, WasRobbed };

constexpr int32_t runsADay = 3, robberiesADay = 5, robberiesOfARun = 2;

}    // namespace

KEPT(Mining, "mining")

bool mayMine(const Player& p) {
    // Asked again at nearly every step, because a player may leave his guild between two requests.
    const Guild* guild = guildOf(p);
    return p.level() >= mining::lowestLevel && guild && guild->level().id >= mining::lowestGuildLevel;
}

static void tell(const Player& p, Answer& a) {
    const Mining& mining = p.kept<Mining>();
    // Goes to p by name, since alarms call this as well. An end that has passed but isn't paid yet
    // shows as 0 seconds.
    a.to(p).push(STRUCT_NSC_ROLE_CROSS_MINING_SYNC_MINING_DATA{mining.cave, mining.robbed, std::max(mining.ends - now(), 0),
                                                               runsADay - mining.runs, robberiesADay - mining.robberies});
}

static void note(Player& p, Event event, const Player* other, int32_t count = 0) {
    constexpr size_t kept = 30;
    std::vector<CrossMiningLog>& log = p.kept<Mining>().log;
    log.push_back({.time = now(), .type = event, .itemCount = count});
    if (other) log.back().serverName = serverNameOf(*other), log.back().name = other->name();
    // Each call adds one line, so dropping one is enough: the 31st pushes out the oldest.
    if (log.size() > kept) log.erase(log.begin());
}

// ---- His own run

static void runEnds(int64_t roleId, Answer& a) {
    Player* p = a.world.player(int32_t(roleId));
    // Does nothing for a player who isn't found or has no run, so a run can't be paid twice.
    if (!p || !std::as_const(*p).kept<Mining>().ends) return;
    Mining& mining = p->kept<Mining>();
    // Reckoned before the cave and the robberies are reset below. A yield of 100 with a loot of
    // 15, robbed twice, leaves 70.
    const int32_t ore = mining::yieldOf(mining.cave) - mining::lootOf(mining.cave) * mining.robbed;
    mining.cave = 1;
    mining.ends = mining.robbed = 0;
    note(*p, Finished, nullptr, ore);
    give(*p, {inBag(mining::ore, ore)}, a);
    did(*p, Deed::Mine, 1, a);
    tell(*p, a);
}
static const Alarm runEnd{"mining", runEnds};

// One of those who are about as strong.
static Player& attackerOf(const Player& p, Dice& dice) {
    constexpr int32_t near = 10;
    std::vector<std::pair<int32_t, int32_t>> byDistance;
    // With a power of 1000, a rival of 1050 (distance 50) comes before one of 900 (distance 100);
    // equal distances go by id. The pick below is among the nearest ten, so the list must hold at
    // least that many.
    for (const int32_t id : rivalsOfOtherServers(p.world))
        byDistance.emplace_back(std::abs(powerOf(whoIs(p.world, id)) - powerOf(p)), id);
    std::ranges::sort(byDistance);
    return whoIs(p.world, byDistance[size_t(dice.below(near))].second);
}

// Declared ahead because rivalComes sets the very alarm that calls it. Without extern a const here
// would be a definition of its own.
extern const Alarm robbery;

static void rivalComes(int64_t roleId, Answer& a) {
    Player* p = a.world.player(int32_t(roleId));
    if (!p) return;
    Mining& mining = p->kept<Mining>();
    // The chain of visits stops here: once the run is over or has been robbed twice, no further
    // alarm is set.
    if (mining.ends <= now() || mining.robbed >= robberiesOfARun) return;
    const Player& rival = attackerOf(*p, a.dice);
    // The rival stands on the first side, so isWin means that p has lost. In rob it is the other
    // way round.
    const bool lost = fight(sideOf(rival), sideOf(*p), FightType::Mining, newSeed()).isWin;
    if (lost) ++mining.robbed;
    note(*p, lost ? WasRobbed : Defended, &rival, lost ? mining::lootOf(mining.cave) : 0);
    constexpr int32_t pause = 300;
    // With more than 600 seconds left another rival comes, at the earliest in 300: with 1000 left,
    // some 300 to 1000 seconds from now. One who comes at the very end finds the run over.
    if (const int32_t left = mining.ends - now(); left > 2 * pause)
        robbery.set(a.world, p->id, now() + a.dice.between(pause, left));
    tell(*p, a);
}
const Alarm robbery{"minerobbery", rivalComes};

static void start(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_START_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_START_RESPONSE;
    Mining& mining = p.kept<Mining>();
    const auto* row = CrossMiningTableData::getById(mining.cave);
    if (!mayMine(p)) return a.refuse(Reply{CantMine});
    // The cave in the request must be the kept one, so a page that is out of date can't start a
    // run elsewhere.
    if (!row || mining.ends || ask.caveId != mining.cave) return a.refuse(Reply{NotHere});
    if (mining.runs >= runsADay) return a.refuse(Reply{NoRuns});
    // The table counts minutes, the clock seconds.
    const int32_t length = row->time * 60;
    ++mining.runs;
    mining.ends = now() + length;
    runEnd.set(a.world, p.id, mining.ends);
    // The first rival comes in the middle half of the run: for 3600 seconds, between 900 and 2700.
    robbery.set(a.world, p.id, now() + a.dice.between(length / 4, length * 3 / 4));
    tell(p, a);
    a.reply(Reply{0, length, mining.cave, runsADay - mining.runs, 0});
}

static void look(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_REQUEST&, Answer& a) {
    const Mining& mining = std::as_const(p).kept<Mining>();
    a.reply(STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_RESPONSE{0, mining.cave, std::max(mining.ends - now(), 0), mining.robbed});
}

// ---- Its cave: each refresh moves up half the time

static void refreshCave(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_RESPONSE;
    Mining& mining = p.kept<Mining>();
    // The price stands in the row of the cave above; in the last cave there is no such row and the
    // request is refused.
    const auto* next = CrossMiningTableData::getById(mining.cave + 1);
    if (!next || mining.ends || !mayMine(p)) return a.refuse(Reply{NotHere, mining.cave});
    if (!pay(p, {ingots(next->refreshPrice)}, a)) return a.refuse(Reply{TooPoor, mining.cave});
    // The ingots are gone either way: from cave 2 he gets to 3 or stays at 2.
    mining.cave += a.dice.percent(50);
    tell(p, a);
    a.reply(Reply{0, mining.cave});
}

static void openBest(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_RESPONSE;
    Mining& mining = p.kept<Mining>();
    // pay stands last, so ingots are asked for only when everything else holds.
    if (ask.caveId != mining::bestCave || mining.cave == mining::bestCave || mining.ends || !mayMine(p) ||
        p.value(RV_VIP) < mining::vipOfTheBest || !pay(p, {ingots(mining::priceOfTheBest)}, a))
        return a.refuse(Reply{NotHere, mining.cave});
    mining.cave = mining::bestCave;
    tell(p, a);
    a.reply(Reply{0, mining.cave});
}

// ---- Others at work

static bool isRobbable(const Miner& miner) { return miner.ends > now() && miner.robbed < robberiesOfARun; }

static void findMiners(Player& p, Dice& dice) {
    constexpr size_t places = 10;
    std::vector<int32_t> ids = rivalsOfOtherServers(p.world);
    std::vector<Miner>& others = p.kept<Mining>().others;
    // Each look replaces the whole list, and with it the robberies noted on the earlier one.
    others.clear();
    while (others.size() < places && !ids.empty()) {
        const int32_t id = dice.oneOf(ids), cave = dice.between(1, mining::bestCave);
        // Taken out of the ids once drawn, so nobody is listed twice; with fewer than ten rivals
        // the loop ends when they run out.
        std::erase(ids, id);
        const auto* row = CrossMiningTableData::getById(cave);
        // At least five minutes are left, so that there is time to rob. The robberies so far are
        // drawn beneath the limit, so at least one is still open. A cave without a row ends at
        // once.
        others.push_back({id, cave, now() + (row ? dice.between(5, row->time) * 60 : 0), dice.below(robberiesOfARun)});
    }
}

static void lookAround(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_RESPONSE;
    if (!mayMine(p)) return a.refuse(Reply{CantMine});
    findMiners(p, a.dice);
    Reply reply;
    for (const Miner& miner : p.kept<Mining>().others) {
        const Player& other = whoIs(a.world, miner.roleId);
        auto& enemy = reply.enemies.emplace_back(about<CrossMiningEnemySimpleData>(other));
        enemy.crossKey = serverOf(other);
        enemy.caveId = miner.cave;
    }
    tell(p, a);
    a.reply(reply);
}

// Finds only those whom the last look around has listed; anybody else gives null. The pointer
// holds until findMiners fills the list again.
static Miner* minerOf(Player& p, int32_t roleId) {
    std::vector<Miner>& others = p.kept<Mining>().others;
    const auto miner = std::ranges::find(others, roleId, &Miner::roleId);
    return miner == others.end() ? nullptr : &*miner;
}

static void details(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_RESPONSE;
    const Miner* miner = minerOf(p, ask.roleId);
    // A miner stays listed after his end, so the time is checked again at each request.
    if (!miner || miner->ends <= now()) return a.refuse(Reply{MineIsEmpty});
    const Player& other = whoIs(a.world, miner->roleId);
    auto enemy = about<CrossMiningEnemyMoreData>(other);
    enemy.crossKey = serverOf(other);
    enemy.caveId = miner->cave;
    enemy.secondsLeft = miner->ends - now();
    enemy.robbableLeft = robberiesOfARun - miner->robbed;
    a.reply(Reply{0, enemy});
}

static void rob(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE;
    Miner* miner = minerOf(p, ask.roleId);
    if (!mayMine(p)) return a.refuse(Reply{CantMine});
    if (!miner || !isRobbable(*miner)) return a.refuse(Reply{MineIsEmpty});
    // Checked before the fight, so a player without robberies left causes no battle.
    if (p.kept<Mining>().robberies >= robberiesADay) return a.refuse(Reply{NoRobberies});
    const Player& other = whoIs(a.world, miner->roleId);
    Reply reply{0, fight(sideOf(p), sideOf(other), FightType::Mining, newSeed())};
    // Refused before the count goes up, so a fight that couldn't take place costs no robbery.
    if (reply.fight.timeline.empty()) return a.refuse(Reply{NotHere});    // a side has no heroes
    // A lost fight uses up one of the day's robberies, too.
    ++p.kept<Mining>().robberies;
    const int32_t ore = reply.fight.isWin ? mining::lootOf(miner->cave) : 0;
    if (ore) {
        // Counted on his own list only; the other player's run and ore aren't changed.
        ++miner->robbed;
        reply.fight.booties = asBooties(give(p, {inBag(mining::ore, ore)}, a));
    }
    note(p, reply.fight.isWin ? Robbed : FailedToRob, &other, ore);
    a.reply(reply);
}

static void tellLog(Player& p, const STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_RESPONSE{0, std::as_const(p).kept<Mining>().log});
}

static void beginDay(Player& p, Answer& a) {
    // A run under way goes on over the change of day, and its robberies stay.
    p.kept<Mining>().runs = p.kept<Mining>().robberies = 0;
    tell(p, a);
}

// A sample account's log tells how long ago something was.
static void dateLog(Player& p, Answer&) {
    // Times of 0 or less are distances from now: -3600 becomes an hour ago. Real times are greater
    // than 0 and stay as they are.
    for (CrossMiningLog& line : p.kept<Mining>().log)
        if (line.time <= 0) line.time += now();
}

ANSWERS(start, look, refreshCave, openBest, lookAround, details, rob, tellLog)
HOOKS(onFirstLogin(dateLog), afterRoleSync(tell), onNewDay(beginDay))

}    // namespace server
