// Wishes to the seven stars. Lamps for them light up while the player is online; midnight decides what is granted.
#include "server/answers/Activity/Draws/wishes.h"

#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/EventType.h"
#include "server/answers/Activity/Offers/online.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/mail.h"

namespace server {

namespace {

struct Wishes {
    std::vector<sXuYuanlog> made;
    bool ready{};              // they were granted at a midnight
    int32_t onlineBefore{};    // seconds, before this day
    FIELDS(made, ready, onlineBefore)
};

constexpr int32_t stars = 7, secondsOfLamp = 600;

}    // namespace

KEPT(Wishes, "wishes")

// The first lamp of a day is free.
static int32_t secondsToday(const Player& p) { return std::max(secondsOnline(p) - p.kept<Wishes>().onlineBefore, 0); }
static int32_t lampsOf(const Player& p) { return std::min(1 + secondsToday(p) / secondsOfLamp, stars); }

STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA wishesOf(const Player& p) {
    const Wishes& his = p.kept<Wishes>();
    const int32_t minutes = (secondsOfLamp - secondsToday(p) % secondsOfLamp + 59) / 60;
    return {.lamps = lampsOf(p), .nextLamp = lampsOf(p) < stars ? minutes : -1, .rewardsReady = his.ready, .wishes = his.made};
}

static void wish(Player& p, const STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA& ask, Answer& a) {
    constexpr int32_t refused = 1;
    Wishes& his = p.kept<Wishes>();
    const QiXingXuYuanTableData* item = QiXingXuYuanTableData::getById(ask.wishId);
    if (!eventRuns(p, EventType::SevenStars) || !item || his.ready || std::ssize(his.made) >= lampsOf(p))
        return a.refuse(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT{refused});
    his.made.push_back({.itemId = item->itemId, .count = item->count});
    a.reply(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT{0});    // the game asks for the state once the wish has arrived
}

static Amounts takeAll(Wishes& wishes) {
    Amounts all;
    for (const sXuYuanlog& wish : std::exchange(wishes.made, {})) all.push_back(items(wish.itemId, wish.count));
    wishes.ready = false;
    return all;
}

static void take(Player& p, const STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE&, Answer& a) {
    constexpr int32_t refused = 1;
    if (!p.kept<Wishes>().ready) return a.refuse(STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE{refused});
    give(p, takeAll(p.kept<Wishes>()), a);
    a.reply(STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE{0});
}

// ---- Time

// One wish in twenty is granted three times over, and one in five twice.
static void grant(sXuYuanlog& wish, Dice& dice) {
    constexpr int32_t threefold = 5, twofold = 20;
    const int32_t lot = dice.below(100);
    wish.multiplier = lot < threefold ? 3 : lot < threefold + twofold ? 2 : 1;
    wish.multiplied = wish.multiplier > 1;
    wish.count *= wish.multiplier;
}

static void grantAll(Wishes& wishes, Dice& dice) {
    if (wishes.ready) return;
    for (sXuYuanlog& wish : wishes.made) grant(wish, dice);
    wishes.ready = !wishes.made.empty();
}

static void beginDay(Player& p, Answer& a) {
    if (!eventRuns(p, EventType::SevenStars)) return;
    Wishes& his = p.kept<Wishes>();
    his.onlineBefore = secondsOnline(p);
    grantAll(his, a.dice);
    a.push(wishesOf(p));
}

// The minutes to the next lamp go by.
static void passMinute(Answer& a) {
    for (const Player* p : a.world.online())
        if (eventRuns(*p, EventType::SevenStars)) a.to(*p).push(wishesOf(*p));
}

// ---- The run

static void begin(Player& p, const Run&, Answer&) { p.kept<Wishes>() = {.onlineBefore = secondsOnline(p)}; }

static void end(Player& p, const Run&, Answer& a) {
    grantAll(p.kept<Wishes>(), a.dice);
    deliverGoods(p, "Your wishes", "The stars had these for you.", takeAll(p.kept<Wishes>()), a, "The Seven Stars");
}

static void tell(const Player& p, const Run&, Answer& a) {
    STRUCT_NC_ACTIVITY_QIXINGXUYUAN_ITEMDATA list;
    for (const auto& [id, item] : QiXingXuYuanTableData::dataMap) list.items[id] = {id, item->itemId, item->count};
    a.push(list);
    a.push(wishesOf(p));
}

ANSWERS(wish, take)
HOOKS(onRunBegins(EventType::SevenStars, begin), onRunEnds(EventType::SevenStars, end), afterNotice(EventType::SevenStars, tell),
      onNewDay(beginDay), everyWhileOn(1min, passMinute))

}    // namespace server
