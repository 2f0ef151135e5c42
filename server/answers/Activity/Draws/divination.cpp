// The oracle. A deal shows eight cards for a hero. Once they are turned over, a card's content is drawn only when it is opened:
// watching them being mixed helps nobody.
#include "protocol/divination.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

// One player's oracle. A board goes through three steps: deal puts eight cards in shown, turnOver
// moves them all to closed, and each opening moves one back from closed to shown. After the
// turning, shown and closed together hold the eight cards.
struct Oracle {
    // The number of deals picks the tier of cards and wraps at 15. The recharge counts what was
    // paid while the event runs, and decides which talismans can be taken.
    int32_t deals{}, recharged{};
    std::vector<int32_t> takenTiers;
    int32_t heroId{};
    // The last flag is set when the card just opened was a doubling one, and the next opening uses
    // it up.
    bool dealt{}, turnedOver{}, doublesNext{};
    std::map<int32_t, BuGuaItem> shown;    // by position, from 1: all after a deal, and later those that were opened
    std::vector<BuGuaItem> closed;         // in no order
    std::vector<BuguaItemLog> log;
    FIELDS(deals, recharged, takenTiers, heroId, dealt, turnedOver, doublesNext, shown, closed, log)
};

// The last of these is an item id: a card with id 0 gives nothing itself and doubles the card
// opened after it.
constexpr int32_t cards = 8, talisman = 119, success = 1, doubling = 0;

}    // namespace

KEPT(Oracle, "oracle")

static bool runs(const Player& p) { return eventRuns(p, EventType::Divination); }
// Before the turning, shown lists the whole deal, so its size says nothing about openings and 0 is
// returned.
static int32_t cardsOpened(const Oracle& oracle) { return oracle.turnedOver ? int32_t(oracle.shown.size()) : 0; }

// ---- Talismans

static std::map<int32_t, int32_t> tiersOf(const Player& p) {
    constexpr int32_t below = 1, ready = 2, received = 3;
    const Oracle& his = p.kept<Oracle>();
    std::map<int32_t, int32_t> states;
    // Whether a tier was taken is asked first, because the recharge stays above its threshold
    // afterwards and would make it ready again.
    for (const auto& [id, tier] : BuGuaFuTableData::dataMap)
        states[id] = std::ranges::count(his.takenTiers, id) ? received : his.recharged >= tier->recharge ? ready : below;
    return states;
}

static STRUCT_NS_ACTIVITY_BUGUA_STATE stateOf(const Player& p) {
    return {runs(p), p.kept<Oracle>().deals, p.kept<Oracle>().recharged, tiersOf(p)};
}
static void tellState(const Player& p, const STRUCT_ACTIVITY_RECEIVE_BUGUA_DATE&, Answer& a) { a.reply(stateOf(p)); }

static void takeTalismans(Player& p, const STRUCT_NS_ACTIVITY_BUGUA_RECEIVE& ask, Answer& a) {
    constexpr int32_t refused = 1, ready = 2;
    const BuGuaFuTableData* tier = BuGuaFuTableData::getById(ask.tierId);
    // The states are worked out anew here, so one comparison refuses both a tier not yet reached
    // and one already taken.
    if (!runs(p) || !tier || valueIn(tiersOf(p), ask.tierId) != ready)
        return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_STATE{refused, tiersOf(p)});
    // Noted before the answers are built, so that both of them already show this tier as received.
    p.kept<Oracle>().takenTiers.push_back(ask.tierId);
    give(p, {items(talisman, tier->count)}, a);
    a.reply(STRUCT_NCS_ACTIVITY_BUGUA_STATE{0, tiersOf(p)});
    a.push(MessageId::DivinationTiers, STRUCT_NCS_ACTIVITY_BUGUA_STATE{0, tiersOf(p)});
}

// Hands over what was earned but not collected: the talismans of ready tiers, and one for a deal
// of which no card was opened.
static void end(Player& p, const Run& run, Answer& a) {
    constexpr int32_t ready = 2;
    Amounts rest;
    // The loop walks a map made for it, so adding to takenTiers inside does not disturb it.
    for (const auto& [id, state] : tiersOf(p)) {
        const BuGuaFuTableData& tier = *BuGuaFuTableData::getById(id);
        // A tier that asks for no recharge is ready for everybody from the start. Without this
        // test, players who never paid would be sent its talismans too.
        if (state != ready || tier.recharge <= 0) continue;
        p.kept<Oracle>().takenTiers.push_back(id);
        rest.push_back(items(talisman, tier.count));
    }
    const Oracle& his = std::as_const(p).kept<Oracle>();
    // It does not matter whether the cards were turned over already. After one opening the
    // talisman counts as used.
    if (his.dealt && cardsOpened(his) == 0) rest.push_back(items(talisman, 1));    // the first card is free
    deliverRest(p, run, rest, a);
}

// ---- The board

static const BuGuaCardTableData* rowOf(int32_t heroId) {
    // Null for a hero without cards in the table, which chooseHero and deal use to refuse the
    // request.
    return firstWhere<BuGuaCardTableData>([=](const BuGuaCardTableData& row) { return row.hero == heroId; });
}

// Empty without a deal, all 0 after one, and 1 for each opened position once they are turned over.
// With only card 3 opened, position 3 has 1 and the other seven have 0.
static std::map<int32_t, int32_t> cardStates(const Oracle& oracle) {
    std::map<int32_t, int32_t> states;
    for (int32_t position = 1; oracle.dealt && position <= cards; ++position)
        states[position] = oracle.turnedOver && oracle.shown.contains(position);
    return states;
}

// The price depends on how many are open, not on the position: with three open, row 4 is read. A
// missing row means 0. The same function fills the answers and charges the player, so the price
// shown is the price paid.
static int32_t openCost(const Oracle& oracle) {
    const auto* row = OpenNeedMoneyTableData::getById(cardsOpened(oracle) + 1);
    return row ? row->price : 0;
}

// Sends shown but not closed. The contents of closed stay on the server, and no answer here may
// carry them, or the player would know what is left to draw.
static void tellBoard(const Player& p, const STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA&, Answer& a) {
    const Oracle& his = p.kept<Oracle>();
    a.reply(STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA_RES{.stored = his.dealt,
                                                   .heroId = his.heroId,
                                                   .dealt = his.dealt,
                                                   .turnedOver = his.turnedOver,
                                                   .openCost = openCost(his),
                                                   .cardItems = his.shown,
                                                   .cardStates = cardStates(his)});
}

// Hero, number of deals, tiers and log stay. The doubling has to go, or one left over from an
// abandoned board would double the first card of the next.
static void clearBoard(Oracle& oracle) {
    oracle.dealt = oracle.turnedOver = oracle.doublesNext = false;
    oracle.shown.clear();
    oracle.closed.clear();
}

// Whatever lay on the board is dropped, even when the same hero is chosen again. The cards come
// only with deal, which takes the talisman.
static void chooseHero(Player& p, const STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO& ask, Answer& a) {
    constexpr int32_t refused = -1;
    if (!runs(p) || !rowOf(ask.heroId)) return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO_RES{refused});
    Oracle& his = p.kept<Oracle>();
    clearBoard(his);
    his.heroId = ask.heroId;
    a.reply(STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO_RES{ask.heroId});
}

// Those without a weight are always dealt, and the others fill the rest.
static std::vector<BuGuaItem> contents(const std::vector<BuguaItemType>& tier, Dice& dice) {
    std::vector<BuGuaItem> dealt;
    std::vector<BuguaItemType> others;
    for (const BuguaItemType& card : tier) {
        // The three numbers of a card are item, count and weight, in this order.
        if (card.numbers[2] == 0) dealt.push_back({card.numbers[0], card.numbers[1]});
        else others.push_back(card);
    }
    // Draws without putting back: a card that won leaves the others, and the weights are summed
    // again for the next lot.
    while (dealt.size() < cards && !others.empty()) {
        int32_t weights = 0;
        for (const BuguaItemType& card : others) weights += card.numbers[2];
        int32_t lot = dice.below(weights);
        // The lot is lowered by each weight in turn, and the card that brings it below zero wins.
        // With weights 10, 30 and 60, a lot of 35 falls to 25 and then to -5, so the second card
        // is dealt.
        const auto won = std::ranges::find_if(others, [&](const BuguaItemType& card) { return (lot -= card.numbers[2]) < 0; });
        // Without a winner there is nothing to erase, and erasing at the end would be undefined.
        if (won == others.end()) break;
        dealt.push_back({won->numbers[0], won->numbers[1]});
        others.erase(won);
    }
    // Positions and openAll count on exactly eight cards. Surplus ones are cut from the end, and
    // missing ones are filled with default entries.
    dealt.resize(cards);
    // Each place is swapped with itself or a later one. Without this the cards that have no weight
    // would lie in the first positions of each deal.
    for (int32_t i = 0; i < cards; ++i) std::swap(dealt[size_t(i)], dealt[size_t(dice.between(i, cards - 1))]);
    return dealt;
}

static void deal(Player& p, const STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID& ask, Answer& a) {
    constexpr int32_t noTalisman = 0, noHero = -1, over = -2, tiers = 3, dealsOfTier = 5;
    const BuGuaCardTableData* hero = rowOf(ask.heroId);
    if (!runs(p)) return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO{.result = over});
    if (!hero) return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO{.result = noHero});
    // Payment comes after the other checks, so a refused deal costs no talisman.
    if (!pay(p, {items(talisman, 1)}, a)) return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO{.result = noTalisman});

    Oracle& his = p.kept<Oracle>();
    clearBoard(his);
    his.heroId = ask.heroId;
    his.dealt = true;
    // Five deals use the same tier, then comes the next: deals 0 to 4 take the first, 5 to 9 the
    // second, 10 to 14 the third. With 7 deals behind him, 7 / 5 gives index 1.
    const std::vector<BuGuaItem> cardsDealt = contents(hero->tiers.at(size_t(his.deals / dealsOfTier % tiers)), a.dice);
    for (const BuGuaItem& card : cardsDealt) his.shown[int32_t(his.shown.size()) + 1] = card;
    // After the fifteenth deal the count returns to 0, and with it the first tier.
    his.deals = (his.deals + 1) % (tiers * dealsOfTier);
    a.reply(STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO{.result = success,
                                                .dealCount = his.deals,
                                                .dealt = true,
                                                .heroId = his.heroId,
                                                .openCost = openCost(his),
                                                .cardStates = cardStates(his),
                                                .cardItems = his.shown});
}

static void turnOver(Player& p, const STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT&, Answer& a) {
    constexpr int32_t over = -1, refused = 0;
    Oracle& his = p.kept<Oracle>();
    if (!runs(p)) return a.refuse(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES{over});
    if (!his.dealt || his.turnedOver) return a.refuse(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES{refused});
    // The exchange empties shown while its old cards go to closed. Their positions are forgotten
    // here, and from now on the size of shown is the number of cards opened.
    for (const auto& [position, card] : std::exchange(his.shown, {})) his.closed.push_back(card);
    his.turnedOver = true;
    a.reply(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES{success});
}

// ---- Opening

static Amount prizeOf(const BuGuaItem& card, int32_t times) {
    constexpr int32_t silverItem = 16, soulsItem = 14;
    // On cards, -1 and -2 stand for the items of silver and souls. Other ids are items already.
    const int32_t item = card.itemId == -1 ? silverItem : card.itemId == -2 ? soulsItem : card.itemId;
    return items(item, int64_t(card.count) * times);
}

// One that doubles the next never comes last.
static int drawFrom(const std::vector<BuGuaItem>& closed, Dice& dice) {
    const auto doubler = std::ranges::find(closed, doubling, &BuGuaItem::itemId);
    if (closed.size() == 2 && doubler != closed.end()) return int(doubler - closed.begin());
    return dice.below(int(closed.size()));
}

// Checks nothing and takes no payment: the caller must have made sure that the position is free
// and that closed still holds a card.
static bool openAt(Player& p, int32_t position, Answer& a) {    // true when it was doubled
    constexpr size_t keptLines = 100;
    Oracle& his = p.kept<Oracle>();
    const auto drawn = his.closed.begin() + drawFrom(his.closed, a.dice);
    // Copied before the erase, which makes the iterator invalid.
    const BuGuaItem card = *drawn;
    his.closed.erase(drawn);
    his.shown[position] = card;
    // Reads what the card before left and stores what this one leaves, in one step. After a
    // doubling card, one with a count of 5 gives 10.
    const bool doubled = std::exchange(his.doublesNext, card.itemId == doubling);
    const int32_t times = doubled ? 2 : 1;
    if (card.itemId != doubling) give(p, {prizeOf(card, times)}, a);
    // The log keeps the id as it stands on the card, -1 and -2 included, with the count already
    // doubled.
    his.log.push_back({now(), his.heroId, card.itemId, card.count * times});
    if (his.log.size() > keptLines) his.log.erase(his.log.begin());
    return doubled;
}

static STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES opened(const Oracle& oracle, int32_t position, bool doubled) {
    return {success, position, oracle.heroId, openCost(oracle), doubled, oracle.shown, cardStates(oracle)};
}

static void open(Player& p, const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD& ask, Answer& a) {
    constexpr int32_t over = -9, refused = -1;
    const Oracle& his = std::as_const(p).kept<Oracle>();
    if (!runs(p)) return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES{over});
    // The payment stands last because the tests stop at the first that fails: nobody pays for a
    // position that is out of range or already open.
    if (!his.turnedOver || ask.position < 1 || ask.position > cards || his.shown.contains(ask.position) || his.closed.empty() ||
        !pay(p, {ingots(openCost(his))}, a))
        return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES{refused});
    const bool doubled = openAt(p, ask.position, a);
    a.reply(opened(p.kept<Oracle>(), ask.position, doubled));
}

static void openAll(Player& p, const STRUCT_NC_ACTIVITY_BUGUA_OPENCARD_ALL&, Answer& a) {
    constexpr int32_t over = -9, refused = -1;
    const Oracle& his = std::as_const(p).kept<Oracle>();
    if (!runs(p)) return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES{over});
    // Only for a board that is turned over and untouched. One sum pays for all eight, and the
    // prices of single cards are not asked for.
    if (!his.turnedOver || !his.shown.empty() || his.closed.size() != cards ||
        !pay(p, {ingots(RoleAssist::getBuGuaAllNeedMoney())}, a))
        return a.refuse(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES{refused});
    for (int32_t position = 1; position <= cards; ++position) openAt(p, position, a);
    a.reply(opened(p.kept<Oracle>(), cards, false));
}

static void tellLog(const Player& p, const STRUCT_NCS_ACTIVITY_BUGUA_LOG&, Answer& a) {
    a.reply(STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES{p.kept<Oracle>().log});
}

// ---- What it hears

static void begin(Player& p, const Run&, Answer&) { p.kept<Oracle>() = {.deals = std::as_const(p).kept<Oracle>().deals}; }
static void tell(const Player& p, const Run&, Answer& a) { a.push(stateOf(p)); }

static void count(Player& p, const Payment& payment, Answer& a) {
    // Money paid while the event is not running does not count towards the talismans.
    if (!runs(p)) return;
    p.kept<Oracle>().recharged += payment.money;
    a.to(p).push(stateOf(p));
}

ANSWERS(tellState, takeTalismans, tellBoard, chooseHero, deal, turnOver, open, openAll, tellLog)
HOOKS(onRunBegins(EventType::Divination, begin), onRunEnds(EventType::Divination, end), afterNotice(EventType::Divination, tell),
      onPaid(count))

}    // namespace server
