// The lucky wheel: keys for spins, boxes for the number of spins, and a rare prize after so many.
#include "protocol/luckywheel.h"
#include "Classes/public/EventPools.h"
#include "Classes/public/LuckyRunRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "server/answers/Activity/Wheels/pool.h"
#include "server/leftovers.h"
#include "server/rarewins.h"
#include "server/tasks.h"

namespace server {

namespace {

// What the server keeps of one player's wheel. `spins` and `takenBoxes` belong to one run of the
// event and are emptied by both begin and end, while `sinceRare` is carried from run to run, so a
// long wait for a rare prize isn't lost.
struct LuckyWheel {
    int32_t spins{}, sinceRare{};
    std::vector<int32_t> takenBoxes;    // by their thresholds
    FIELDS(spins, sinceRare, takenBoxes)
};

using Sector = LuckyTurnTableItemTableData;

}    // namespace

KEPT(LuckyWheel, "luckyWheel")

static std::vector<const Sector*> wheelOf(const World& world) {
    // The row of the run's event names the wheel by its `prize`, which must equal the period of a
    // sector. Without a row no sector matches, and spin refuses an empty wheel.
    const ActivityTableData* event = ActivityTableData::getById(runOf(world, EventType::LuckyRoll).event);
    std::vector<const Sector*> sectors;
    for (const auto& [id, sector] : Sector::dataMap)
        if (event && sector->period == event->prize) sectors.push_back(sector);
    return sectors;
}

static Amount prizeOf(const Sector& sector) { return {sector.type, sector.itemId, sector.count}; }

static void tell(const Player& p, const Run& run, Answer& a) {
    STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN wheel;
    if (const ActivityTableData* event = ActivityTableData::getById(run.event))
        ActivityStaticTableAssist::getLuckyTurnTableDataByTime(event->prize, wheel);
    const LuckyWheel& his = p.kept<LuckyWheel>();
    a.push(wheel);
    a.push(STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN{his.spins, his.sinceRare, his.takenBoxes});
}

static void spin(Player& p, const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START& ask, Answer& a) {
    constexpr int32_t refused = 1, ten = 10, silverOfSpin = 2000;
    const std::vector<const Sector*> wheel = wheelOf(p.world);
    const auto* model = LuckyTurnTableModelTableData::getById(1);
    // Paying stands last, so that no keys are taken when another condition fails. The keys for all
    // spins are paid at once, before the first draw.
    if (!eventRuns(p, EventType::LuckyRoll) || wheel.empty() || !model || (ask.count != 1 && ask.count != ten) ||
        !pay(p, {items(model->keyItem, ask.count)}, a))
        return a.refuse(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN{.result = refused});

    LuckyWheel& his = p.kept<LuckyWheel>();
    STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN won{.count = ask.count, .animate = ask.animate};
    for (int32_t i = 0; i < ask.count; ++i) {
        // drawFrom raises `sinceRare` before it draws and sets it to 0 after a rare prize. With an
        // allowance of 50 and 49 draws without one, this draw counts as the 50th and only rare
        // sectors stay in its pool. It thins out a copy, so `wheel` stays whole for the next line.
        const Sector& sector = drawFrom(wheel, his.sinceRare, model->allowance, a.dice);
        // The client gets the sector's place in `wheel`, counted from 1. The search compares
        // addresses, which works because drawFrom returns the table's own row.
        won.slots.push_back(int32_t(std::ranges::find(wheel, &sector) - wheel.begin()) + 1);
        won.rewards.push_back(rewardOf(prizeOf(sector)));
        give(p, {prizeOf(sector)}, a);
        if (sector.mark == rareMark) noteRareWin(p, EventType::LuckyRoll, prizeOf(sector), a);
    }
    his.spins += ask.count;
    won.sinceRare = his.sinceRare;
    // The silver comes on top of the sectors' prizes and is told apart from them: ten spins bring
    // 20000.
    won.bonus = ask.count * silverOfSpin;
    give(p, {silver(won.bonus)}, a);
    a.reply(won);
}

static void openBox(Player& p, const STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::LuckyRoll).event);
    LuckyWheel& his = p.kept<LuckyWheel>();
    // A box's id is also the number of spins it needs. Without an event the iterator is empty and
    // must not be compared or read, so `!event` has to be the first condition below.
    const auto box =
        event ? std::ranges::find(event->gifts, ask.threshold, &ActivityGift::id) : std::vector<ActivityGift>::iterator();
    if (!event || box == event->gifts.end() || his.spins < ask.threshold || std::ranges::count(his.takenBoxes, ask.threshold))
        return a.refuse(STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT{.result = refused, .threshold = ask.threshold});
    his.takenBoxes.push_back(ask.threshold);
    a.reply(STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT{.threshold = ask.threshold, .rewards = giveDrop(p, box->count, a)});
}

// ---- The winners. The game knows their prizes by the sectors.

static Amount rivalsPrize(Dice& dice) {
    // Any rare sector of the table will do, of whatever period. If there is none, the rival wins a
    // single silver.
    const Sector* sector = anyRare<Sector>(dice);
    return sector ? prizeOf(*sector) : silver(1);
}

static void tellWinners(const Player& p, const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG&, Answer& a) {
    // A win is kept as an item and a count, so winnersOf looks for a rare sector with the same two
    // and leaves out a win that has none.
    const std::vector<luckyrun_log> log = winnersOf<Sector>(rareWinsOf(p.world, EventType::LuckyRoll));
    a.reply(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG_RTN{{log.rbegin(), log.rend()}});    // the latest first
}

static void begin(Player& p, const Run&, Answer&) {
    p.kept<LuckyWheel>() = {.sinceRare = std::as_const(p).kept<LuckyWheel>().sinceRare};
}

// Boxes that he has reached and not opened are delivered when the run is over. With 60 spins,
// boxes at 10, 30 and 80, and the first one taken, only that of 30 is left to deliver. They must
// be gathered before the reset, which clears the spins and the taken boxes.
static void end(Player& p, const Run& run, Answer& a) {
    LuckyWheel& his = p.kept<LuckyWheel>();
    std::vector<int32_t> rest;
    for (const ActivityGift& box : ActivityTableData::getById(run.event)->gifts)
        if (his.spins >= box.id && !std::ranges::count(his.takenBoxes, box.id)) rest.push_back(box.count);
    his = {.sinceRare = his.sinceRare};
    deliverRest(p, run, rest, a);
}

ANSWERS(spin, openBox, tellWinners)
HOOKS(onRunBegins(EventType::LuckyRoll, begin), onRunEnds(EventType::LuckyRoll, end), afterNotice(EventType::LuckyRoll, tell),
      taskGroup(luckyRun::tasksForKeys, {.daily = true, .events = {EventType::LuckyRoll}}),
      rivalsWin(EventType::LuckyRoll, rivalsPrize))

}    // namespace server
