// The money tree: four days of recharging let it grow, and on the three after them it is harvested in equal parts. Once in its
// event the player may shake it.
#include "protocol/moneytree.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

// Turns money paid in the first part of a run into ingots that are handed out in daily shares
// during the rest. Payments raise `recharged` while the stage is Recharging; after that, take pays
// a share a day and adds it to `goldTaken`, and end delivers whatever is left. The stage isn't
// stored but worked out from the clock and the run, so there is nothing to switch when the tree
// ripens; tellAll merely informs those who are online. The shake is a separate fixed gift that
// doesn't touch the tree's gold.
static constexpr Seconds grows = Days(4);
static constexpr int32_t harvests = 3, goldForMoney = 4, mostMoney = 1000, shaken = 30;

namespace {

// The number goes to the client as the stage in open's reply, so the order of the names matters.
enum Stage : int32_t { NotRunning, Recharging, Harvesting };

struct MoneyTree {
    // Kept without the cap, which goldLeft applies: 1500 recharged still makes 1000 * 4 = 4000
    // gold.
    int32_t recharged{};
    bool wasShaken{};
    // goldTaken leaves out the 30 of the shake, or they would be missing from the harvests.
    // lastHarvest is there for showing today's amount again.
    int32_t goldTaken{}, lastHarvest{};
    int32_t harvestDay = -1;    // of the last harvest
    FIELDS(recharged, wasShaken, goldTaken, lastHarvest, harvestDay)

    int32_t goldLeft() const { return std::min(recharged, mostMoney) * goldForMoney - goldTaken; }
};

}    // namespace

KEPT(MoneyTree, "moneyTree")

static int32_t ripeningTime(const Run& run) { return std::min(run.begin + int32_t(grows.count()), run.end()); }
// A missing run is sorted out first, as the ripening time is computed from its begin. In a run
// shorter than four days that time is the run's end.
static Stage stageOf(const Run& run) { return !run ? NotRunning : now() < ripeningTime(run) ? Recharging : Harvesting; }

// A day that was missed leaves more for the others.
static int32_t harvestOf(const MoneyTree& tree, const Run& run) {
    // From 4000 gold the days give 4000 / 3 = 1333, 2667 / 2 = 1333 and 1334 / 1 = 1334, so the
    // last takes up the rounding. Whoever misses the first day gets 2000 twice. The clamp keeps
    // the divisor between 1 and 3; before ripening it yields the share of the first day as a
    // preview.
    const int32_t day = std::clamp(today() - dayOf(ripeningTime(run)), 0, harvests - 1);
    return tree.goldLeft() / (harvests - day);
}
static bool canHarvest(const MoneyTree& tree, const Run& run) {
    return stageOf(run) == Harvesting && tree.harvestDay != today() && harvestOf(tree, run) > 0;
}

static void begin(Player& p, const Run&, Answer&) { p.kept<MoneyTree>() = {}; }

// Without a row the bound is 0, which shuts nobody out.
static int32_t levelOf(const Run& run) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    return event ? event->level : 0;
}

// What is left on the tree.
static void end(Player& p, const Run& run, Answer& a) {
    // Payments are counted at any level, but below the event's level nothing is paid out, here or
    // in take.
    if (p.level() < levelOf(run)) return;
    MoneyTree& tree = p.kept<MoneyTree>();
    const int32_t left = tree.goldLeft();
    tree.goldTaken += left;
    deliverRest(p, run, {ingots(left)}, a);
}

static void tell(const Player& p, const Run& run, Answer& a) {
    const MoneyTree& tree = p.kept<MoneyTree>();
    a.push(STRUCT_NS_ACTIVITY_MONEYTREE_INFO{tree.recharged, !tree.wasShaken, canHarvest(tree, run), levelOf(run)});
}
static void tellNow(Player& p, Answer& a) {
    if (const Run run = runOf(p, EventType::MoneyTree)) tell(p, run, a);
}
// Runs when the growing phase is over, so that open clients learn that they can harvest without
// logging in again.
static void tellAll(const Run&, Answer& a) {
    for (Player* p : a.world.online()) {
        Answer his = a.to(*p);
        tellNow(*p, his);
    }
}

// Money paid after ripening doesn't enlarge the tree, so the shares already handed out stay right.
static void count(Player& p, const Payment& payment, Answer& a) {
    if (stageOf(runOf(p, EventType::MoneyTree)) != Recharging) return;
    p.kept<MoneyTree>().recharged += payment.money;
    tellNow(p, a);
}

static void open(const Player& p, const STRUCT_NC_ACTIVITY_OPEN_MONEYTREE_UI&, Answer& a) {
    constexpr int32_t closed = -1, tooLow = -2;
    using Reply = STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI;
    const Run run = runOf(p, EventType::MoneyTree);
    if (!run) return a.refuse(Reply{closed});
    if (p.level() < levelOf(run)) return a.refuse(Reply{tooLow, levelOf(run)});

    const MoneyTree& tree = p.kept<MoneyTree>();
    const Stage stage = stageOf(run);
    const bool harvested = tree.harvestDay == today();
    // Counts down to the ripening and stays at 0 while harvesting. The days below are whole ones:
    // 29 hours are shown as 1.
    const int32_t ripe = ripeningTime(run), left = std::max(ripe - now(), 0);
    // After today's harvest the stored amount is shown, because harvestOf would divide the smaller
    // rest once more: 2667 / 3 = 889 instead of the 1333 that he got.
    a.reply(Reply{.level = levelOf(run),
                  .stage = stage,
                  .treeLevel = tree.recharged < 1    ? 1
                               : stage == Recharging ? 2
                                                     : 3,
                  .rechargeBegin = run.begin,
                  .rechargeEnd = ripe,
                  .harvestBegin = ripe,
                  .harvestEnd = run.end(),
                  .secondsLeft = left,
                  .daysLeft = left / int32_t(Seconds(24h).count()),
                  .rate = goldForMoney,
                  .rechargeCap = mostMoney,
                  .harvestDays = harvests,
                  .recharged = tree.recharged,
                  .harvestAmount = harvested ? tree.lastHarvest : harvestOf(tree, run),
                  .goldLeft = tree.goldLeft(),
                  .canShake = !tree.wasShaken,
                  .canHarvest = !harvested});
}

static void take(Player& p, const STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD& ask, Answer& a) {
    enum Kind : int32_t { Shake = 1, Harvest };
    constexpr int32_t closed = -1, refused = 1;
    using Reply = STRUCT_NS_ACTIVITY_GET_MONEYTREE_GOLD;
    const Run run = runOf(p, EventType::MoneyTree);
    if (!run || p.level() < levelOf(run)) return a.refuse(Reply{closed, ask.kind});

    MoneyTree& tree = p.kept<MoneyTree>();
    int32_t gold = 0;
    // The exchange marks the shake as used while testing it, and is reached only if a shake was
    // asked for.
    if (ask.kind == Shake && !std::exchange(tree.wasShaken, true)) {
        gold = shaken;
    } else if (ask.kind == Harvest && canHarvest(tree, run)) {
        // The share must be computed before goldTaken grows, since it depends on what is left.
        gold = tree.lastHarvest = harvestOf(tree, run);
        tree.goldTaken += gold;
        tree.harvestDay = today();
    }
    // Zero stands for an unknown kind, a second shake and a harvest that isn't due, so all of them
    // get the same refusal.
    if (!gold) return a.refuse(Reply{refused, ask.kind});
    give(p, {ingots(gold)}, a);
    tell(p, run, a);
    a.reply(Reply{0, ask.kind, gold, tree.goldLeft()});
}

ANSWERS(open, take)
HOOKS(onRunBegins(EventType::MoneyTree, begin), onRunEnds(EventType::MoneyTree, end), afterNotice(EventType::MoneyTree, tell),
      onRunPhase(EventType::MoneyTree, grows, tellAll), onNewDay(tellNow), onPaid(count))

}    // namespace server
