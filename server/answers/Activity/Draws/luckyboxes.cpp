// The lucky boxes of an event. They cost ingots, but for the first one of each day.
#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "server/rarewins.h"

namespace server {

namespace {

struct LuckyBoxDay {
    // The day of the last free draw. Nothing has to be reset at midnight, since a new day simply
    // differs from it.
    int32_t freeUsed{};    // the day
    FIELDS(freeUsed)
};

}    // namespace

KEPT(LuckyBoxDay, "luckyBoxDay")

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::LimitedBoxes).event);
}

// Gives 1 or 0: once today is stored there is none left, and tomorrow the comparison fails and
// there is one again.
static int32_t freeDrawsOf(const Player& p) { return p.kept<LuckyBoxDay>().freeUsed != today(); }

static void tell(const Player& p, const Run& run, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    const DropTableData* pool = event ? DropTableData::getById(event->prize) : nullptr;
    // An event without a row or a pool is passed over in silence.
    if (!pool) return;
    STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_INFO info{.title = event->title, .itemName = event->description};
    // Only the first group of the pool is shown, and it is also the only one searched for rare
    // prizes.
    for (const DROPITEM& entry : pool->groups.front()) info.rewards.push_back(rewardOf(entry));
    a.push(info);
    a.push(STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_FREE_INFO{freeDrawsOf(p)});
}

static void beginDay(Player& p, Answer& a) {
    // The free draw has come back, so a player who is online must be told anew.
    if (const Run run = runOf(p, EventType::LimitedBoxes)) tell(p, run, a);
}

// ---- Draws

// Of a hundred lots it has three at most.
static bool isRare(const DROPITEM& entry) { return entry.chance > 0 && entry.chance <= 30; }

// Id and count must both match: if one piece of an item is common and fifty are rare, only the
// fifty are noted as a win.
static bool isRare(const ActivityTableData& event, const Amount& prize) {
    const DropTableData* pool = DropTableData::getById(event.prize);
    return pool && std::ranges::any_of(pool->groups.front(), [&](const DROPITEM& entry) {
               return isRare(entry) && entry.id == prize.id && entry.count == prize.count;
           });
}

static Amount rivalsPrize(Dice& dice) {
    // Rivals win from a fixed pool, whatever event is running. Should it hold nothing rare, the
    // prize is a single ingot.
    constexpr int32_t pool = 754020;
    Amounts rare;
    if (const DropTableData* row = DropTableData::getById(pool))
        for (const DROPITEM& entry : row->groups.front())
            if (isRare(entry)) rare.push_back(entry);
    return rare.empty() ? ingots(1) : dice.oneOf(rare);
}

static void draw(Player& p, const STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_REQUEST& ask, Answer& a) {
    constexpr int32_t closed = 1, tooPoor = 2, impossible = 3, ten = 10, silverOfBox = 800;
    const auto refuse = [&](int32_t result) { a.refuse(STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE{result}); };
    const ActivityTableData* event = eventOf(p);
    // The id must be that of the running event, so a window left open from an earlier one cannot
    // draw.
    if (!event || event->id != ask.activityId || event->draws.empty()) return refuse(closed);
    // Only 1 and 10 are allowed. The count also sets the length of the loop, the price and the
    // bonus, so any other number must stop here.
    if ((ask.count != 1 && ask.count != ten) || p.level() < event->level || p.items().size() > bagLimit)
        return refuse(impossible);

    // Ten at once are paid in full and leave the free draw of the day untouched.
    const bool isFree = ask.count == 1 && freeDrawsOf(p) > 0;
    const int32_t price = ask.count == ten ? event->draws.front().tenfoldPrice : event->draws.front().price;
    // Marked before the draw, so that a second request on the same day has to pay.
    if (isFree) p.kept<LuckyBoxDay>().freeUsed = today();
    else if (!pay(p, {ingots(price)}, a)) return refuse(tooPoor);

    Rewards shown;
    for (int32_t i = 0; i < ask.count; ++i) {
        const Amounts lot = roll(event->prize);
        if (lot.empty()) return refuse(impossible);
        if (isRare(*event, lot.front())) noteRareWin(p, EventType::LimitedBoxes, lot.front(), a);
        give(p, lot, a);
        // The window shows the first prize of each lot, while the whole lot is given.
        shown.push_back(rewardOf(lot.front()));
    }
    // Free boxes bring the silver too: 800 for one, 8000 for ten.
    const int32_t bonus = ask.count * silverOfBox;
    give(p, {silver(bonus)}, a);
    a.reply(STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE{0, shown, bonus});
}

static void tellWins(const Player& p, const STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_LOG&, Answer& a) {
    a.reply(STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG{rareWinsOf(p.world, EventType::LimitedBoxes)});
}

ANSWERS(draw, tellWins)
HOOKS(afterNotice(EventType::LimitedBoxes, tell), onNewDay(beginDay), rivalsWin(EventType::LimitedBoxes, rivalsPrize))

}    // namespace server
