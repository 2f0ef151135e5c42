// The card collection: the day's tasks give points, points open the day's bags, and sets of cards are traded for gifts.
#include "protocol/cards.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/tasks.h"

namespace server {

namespace {

// One day's progress, emptied by beginDay() and when a run begins. Points aren't stored:
// pointsOf() adds them up from claimed, so a finished task brings none until takePoints() has put
// it there.
struct CardTasks {
    std::map<int32_t, int32_t> progress;    // by task
    std::vector<int32_t> claimed;
    int32_t bagsOpened{};
    FIELDS(progress, claimed, bagsOpened)
};

// costsOfBags is a row id of the bag table; the same id goes to the game as cardBagId.
constexpr int32_t refused = 1, costsOfBags = 1;

}    // namespace

KEPT(CardTasks, "cardTasks")

static STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO stateOf(const Player& p) {
    const Run run = runOf(p, EventType::CardCollection);
    const CardTasks& his = p.kept<CardTasks>();
    STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO state{.hasData = bool(run),
                                               .beginTime = run.begin,
                                               .lengthSeconds = run.length,
                                               .bagsOpened = his.bagsOpened,
                                               .cardBagId = costsOfBags};
    for (const auto& [id, task] : CollectCardTableData::dataMap)
        state.tasks.push_back({id, valueIn(his.progress, id), std::ranges::count(his.claimed, id) > 0});
    return state;
}

static int32_t pointsOf(const CardTasks& tasks) {
    int32_t points = 0;
    for (const auto& [id, task] : CollectCardTableData::dataMap)
        if (std::ranges::count(tasks.claimed, id)) points += task->points;
    return points;
}

// ---- Answers. The state follows each reply.

static void tellState(const Player& p, const STRUCT_NC_ACTIVITY_GET_COLLECT_CARD_INFO&, Answer& a) { a.reply(stateOf(p)); }

static void takePoints(Player& p, const STRUCT_NC_ACTIVITY_TAKE_CARD_POINT& ask, Answer& a) {
    const CollectCardTableData* task = CollectCardTableData::getById(ask.taskId);
    CardTasks& his = p.kept<CardTasks>();
    // The test for the task must stand before its target is read. A claim leaves the progress as
    // it is, so claimed alone stops a second one.
    if (!eventRuns(p, EventType::CardCollection) || !task || valueIn(his.progress, ask.taskId) < task->target ||
        std::ranges::count(his.claimed, ask.taskId))
        return a.refuse(STRUCT_NS_ACTIVITY_TAKE_CARD_POINT{refused});
    his.claimed.push_back(ask.taskId);
    a.reply(STRUCT_NS_ACTIVITY_TAKE_CARD_POINT{});
    a.push(stateOf(p));
}

// Three different ones of the nine.
static std::vector<int32_t> drawCards(Dice& dice) {
    constexpr int32_t first = 910001, kinds = 9, inBag = 3;
    std::vector<int32_t> cards;
    // A card that is already there is dropped and drawn for again, which comes to an end because 3
    // are wanted of 9 kinds, 910001 to 910009.
    while (std::ssize(cards) < inBag)
        if (const int32_t card = first + dice.below(kinds); !std::ranges::count(cards, card)) cards.push_back(card);
    return cards;
}

static void openBag(Player& p, int32_t bag, Answer& a) {
    CardTasks& his = p.kept<CardTasks>();
    const CardBagTableData* costs = CardBagTableData::getById(costsOfBags);
    // Bags open strictly in order: after 2 only bag 3 is accepted, which also stops a repeated
    // request and keeps the index from going below 0. The costs are thresholds and not prices:
    // opening spends no points, so with costs of 20 and 50 a total of 50 opens both.
    if (!eventRuns(p, EventType::CardCollection) || !costs || bag != his.bagsOpened + 1 || bag > std::ssize(costs->costs) ||
        pointsOf(his) < costs->costs.at(size_t(bag - 1)))
        return a.refuse(STRUCT_NS_ACTIVITY_OPEN_CARD_BAG{bag, refused});
    his.bagsOpened = bag;
    const std::vector<int32_t> cards = drawCards(a.dice);
    for (const int32_t card : cards) give(p, {items(card, 1)}, a);
    a.reply(STRUCT_NS_ACTIVITY_OPEN_CARD_BAG{bag, 0, cards});
    a.push(stateOf(p));
}

static void tradeSet(Player& p, int32_t number, Answer& a) {
    const ReceiveCardRewardTableData* gift = ReceiveCardRewardTableData::getById(number);
    Amounts set;
    if (gift)
        for (const int32_t card : gift->cards) set.push_back(items(card, 1));
    // An unknown number leaves the set empty and is refused, so gift isn't null further down.
    // Payment stands last, so that no card is taken when the event is over.
    if (!eventRuns(p, EventType::CardCollection) || set.empty() || !pay(p, set, a))
        return a.refuse(STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT{number, refused});
    giveDrop(p, gift->dropId, a);
    a.reply(STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT{number});
    a.push(stateOf(p));
}

// One request for both: its id tells them apart.
static void open(Player& p, const STRUCT_NC_ACTIVITY_OPEN_CARD_BAG& ask, Answer& a) {
    if (a.id == MessageId::CardsTakeGift) tradeSet(p, ask.number, a);
    else openBag(p, ask.number, a);
}

// ---- What it hears

static void tell(const Player& p, const Run&, Answer& a) { a.push(stateOf(p)); }

static void beginDay(Player& p, Answer& a) {
    // Happens whether or not the event runs; only the push depends on that.
    p.kept<CardTasks>() = {};
    if (eventRuns(p, EventType::CardCollection)) a.push(stateOf(p));
}
static void begin(Player& p, const Run&, Answer&) { p.kept<CardTasks>() = {}; }

static void count(Player& p, const Done& done, Answer& a) {
    if (!eventRuns(p, EventType::CardCollection)) return;
    bool counted = false;
    for (const auto& [id, task] : CollectCardTableData::dataMap) {
        // A task at its target stops counting, but the last deed may go past it: 2 of 3 and a deed
        // that counts 5 leave 7. The check reads through a const player, so the writable state is
        // asked for only when a task moves.
        if (!countsDeed(task->type, done.deed) || valueIn(std::as_const(p).kept<CardTasks>().progress, id) >= task->target)
            continue;
        p.kept<CardTasks>().progress[id] += done.count;
        counted = true;
    }
    // One deed can move several tasks, and they share one push.
    if (counted) a.to(p).push(stateOf(p));
}

ANSWERS(tellState, takePoints, open)
HOOKS(onRunBegins(EventType::CardCollection, begin), afterNotice(EventType::CardCollection, tell), onNewDay(beginDay),
      onDeed(count))

}    // namespace server
