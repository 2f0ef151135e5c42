// Packs that are offered for two hours when their first condition comes true. Since they pop up, they come by themselves only
// where the calendar is followed; tests and scripts say "pack ID".
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/Lookup.h"
#include "protocol/offer.h"
#include "server/Deeds.h"
#include "server/Orders.h"
#include "server/answers/Activity/calendar.h"
#include "server/payments.h"

namespace server {

namespace {

// Offers packs for a limited time when something happens to the player, and sells them for ingots
// or money. Level-ups, new days, won heroes and deeds go to offerWhere, which looks for packs
// whose first condition has that type, asks mayCome and stores the offer with its end time. Both
// ways of selling look the pack up in this map: buy takes ingots at once, while the recharge
// functions find the pack by the kind of payment. Entries stay after they expire or are bought,
// because mayCome needs them to tell whether a pack may come again.
struct OfferedPacks : std::map<int32_t, LimitTimeGiftData> {};    // all that he was ever offered

// One purchase option of a pack. A null pack means that none was found, and the option may come
// straight from a client, so purchase() may be called only after both have been checked.
struct Tier {
    const LimitTimeGiftTableData* pack = nullptr;
    int32_t option = 0;
    const LimitTimeGiftBuyData& purchase() const { return pack->purchases[size_t(option)]; }
};

}    // namespace

KEPT(OfferedPacks, "packs")

constexpr int32_t packLasts = Seconds(2h).count();

// ---- Offering

static void offer(Player& p, int32_t id, Answer& a) {
    // An older entry is overwritten, so a pack that returns has its full two hours and can be
    // bought again.
    a.push(STRUCT_NCS_ROLE_LIMITTIMEGIFT_ADDNEW{p.kept<OfferedPacks>()[id] = {id, now() + packLasts}});
}

// Limited packs come once a week, the others once.
static bool mayCome(const Player& p, const LimitTimeGiftTableData& pack) {
    if (p.level() < calendar::settledLevel) return false;
    const LimitTimeGiftData* before = findIn(p.kept<OfferedPacks>(), pack.id);
    // The end time less the duration gives the moment of the offer. A pack offered an hour before
    // the week turns ends in the new week but counts for the old one, so it may come again at
    // once.
    return !before || (pack.kind == PackKind::Limited && weekOf(before->endTime - packLasts) < weekOf(now()));
}

// `holds` sees just conditions whose type fits, so it can read their value and amount in the sense
// of that type.
template<class F> static void offerWhere(Player& p, int32_t type, F holds, Answer& a) {
    if (!calendar::isFollowed(a.worlds)) return;
    for (const auto& [id, pack] : LimitTimeGiftTableData::dataMap)
        if (!pack->conditions.empty() && pack->conditions[0].type == type && mayCome(p, *pack) && holds(pack->conditions[0]))
            offer(p, id, a);
}
static bool anybody(const LimitTimeGiftCondition&) { return true; }

// The heroes whom he won before packs came to him have theirs now.
static void levelReached(Player& p, int32_t level, Answer& a) {
    // Equality, not "at least": a pack for level 40 comes on reaching 40, not on reaching 41.
    offerWhere(p, PackCondition::Level, [&](const auto& condition) { return condition.value == level; }, a);
    const auto isHis = [&](const LimitTimeGiftCondition& condition) {
        return std::ranges::any_of(p.items(), [&](const auto& item) { return item.second.itemId == condition.value; });
    };
    // Below this level mayCome turned the hero packs down when their heroes were won, so the bag
    // is searched once at the moment the bar falls.
    if (level == calendar::settledLevel) offerWhere(p, PackCondition::HeroWon, isHis, a);
}

static void dayBegun(Player& p, Answer& a) {
    constexpr int32_t saturday = 5;
    // Days count from 0, so 5 and 6 are the weekend. A pack offered on Saturday isn't offered
    // again on Sunday, as mayCome finds its entry.
    if (weekdayOf(now()) >= saturday) offerWhere(p, PackCondition::Weekend, anybody, a);
}

static void heroWon(Player& p, const ROLE_ITEM_INFO& thing, int32_t, Answer& a) {
    offerWhere(p, PackCondition::HeroWon, [&](const auto& condition) { return condition.value == thing.itemId; }, a);
}

// `step` selects which number of the hero is compared, so one function serves stars, awakening and
// breakthrough. A condition value of 0 fits whichever hero has grown. Since the amount is a lower
// bound, a hero who jumps from 3 to 5 stars still brings the pack for 4.
static void heroGrown(Player& p, int32_t type, int32_t heroId, int32_t ROLE_ITEM_INFO::* step, Answer& a) {
    const auto holds = [&](const LimitTimeGiftCondition& condition) {
        const auto hasGrown = [&](const auto& item) {
            return item.second.itemId == heroId && item.second.*step >= condition.amount;
        };
        return (condition.value == 0 || condition.value == heroId) && std::ranges::any_of(p.items(), hasGrown);
    };
    offerWhere(p, type, holds, a);
}

static void deedDone(Player& p, const Done& done, Answer& a) {
    using namespace PackCondition;
    if (done.deed == Deed::ArenaWon) offerWhere(p, ArenaWon, anybody, a);
    if (done.deed == Deed::ArenaFight) offerWhere(p, ArenaFight, anybody, a);
    if (done.deed == Deed::HeroStar) heroGrown(p, Stars, done.subject, &ROLE_ITEM_INFO::heroStar, a);
    if (done.deed == Deed::HeroAwaken) heroGrown(p, Awakening, done.subject, &ROLE_ITEM_INFO::jueXingLevel, a);
    if (done.deed == Deed::HeroBreakThrough) heroGrown(p, BreakThrough, done.subject, &ROLE_ITEM_INFO::tuPoLevel, a);
}

static void tell(const Player& p, Answer& a) {
    STRUCT_NCS_ROLE_LIMITTIMEGIFT_INFO info{p.kept<OfferedPacks>()};
    // Expired packs are dropped from the copy that is sent, not from the kept map.
    std::erase_if(info.packs, [](const auto& pack) { return pack.second.endTime <= now(); });
    a.push(info);
}

static void offerByOrder(Player& p, const Words& w, Answer& a) {
    // An order passes over the calendar, the conditions and mayCome; the pack just has to exist.
    if (!LimitTimeGiftTableData::getById(w.number(0))) throw BadOrder("there is no such pack");
    offer(p, w.number(0), a);
}

// ---- Selling

static bool isOnSale(const Player& p, const Tier& tier) {
    const LimitTimeGiftData* pack = tier.pack ? findIn(p.kept<OfferedPacks>(), tier.pack->id) : nullptr;
    // The cast turns a negative option into a huge number, so this one comparison rejects both
    // ends.
    return pack && !pack->bought && pack->endTime > now() && size_t(tier.option) < tier.pack->purchases.size();
}

static Rewards sell(Player& p, const Tier& tier, Answer& a) {
    // The mark belongs to the whole pack: buying one option takes the others off sale.
    p.kept<OfferedPacks>()[tier.pack->id].bought = true;
    return giveDrop(p, tier.purchase().dropId, a);
}

static void buy(Player& p, const STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY& ask, Answer& a) {
    const Tier tier{LimitTimeGiftTableData::getById(ask.id), ask.option};
    // The order matters: isOnSale makes purchase() valid, and pay comes last because it takes the
    // ingots. Options for money are refused here, as they go through the recharge functions below.
    if (!isOnSale(p, tier) || tier.purchase().payKind == paidWithMoney || !pay(p, {ingots(tier.purchase().price)}, a))
        return a.refuse(STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN{1, ask.id, ask.option});
    sell(p, tier, a);
    a.reply(STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN{0, ask.id, ask.option});
}

// A payment brings only its recharge kind, so the option is searched from that; no two options for
// money should share a kind, or the first one found wins.
static Tier tierOf(CHONGZHI_TYPE kind) {
    for (const auto& [id, pack] : LimitTimeGiftTableData::dataMap)
        for (Tier tier{pack}; tier.option < std::ssize(pack->purchases); ++tier.option)
            if (tier.purchase().payKind == paidWithMoney && tier.purchase().rechargeKind == kind) return tier;
    return {};
}

static bool mayPay(const Player& p, CHONGZHI_TYPE kind) { return isOnSale(p, tierOf(kind)); }

// What he ordered in an earlier week doesn't use up the pack of this one.
static bool hasReturned(const Payment& payment) {
    const Tier tier = tierOf(payment.kind);
    // An order opened last week and paid today is a returned one if the pack is Limited. Other
    // packs come once, so for them the week is of no importance.
    return tier.pack && tier.pack->kind == PackKind::Limited && weekOf(payment.ordered) < weekOf(now());
}

static Rewards givePaid(Player& p, const Payment& payment, Answer& a) {
    const Tier tier = tierOf(payment.kind);
    if (!tier.pack) return giveIngotsFor(p, payment, a);    // the row has gone since the order was opened
    // A returned order gets its goods without the mark, so this week's offer can still be bought.
    // The two hours aren't tested again, for the money has been paid already.
    return hasReturned(payment) ? giveDrop(p, tier.purchase().dropId, a) : sell(p, tier, a);
}

static void tellPaid(const Player&, Payment& payment, Answer& a) {
    // For a returned order nothing is announced, since this week's pack hasn't been sold.
    if (const Tier tier = tierOf(payment.kind); tier.pack && !hasReturned(payment))
        a.push(STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN{0, tier.pack->id, tier.option});
}

// Every money option needs a recharge kind in this range, or its payments don't reach these
// functions.
static const RechargeKinds sold{
    {.from = 3000, .to = 9999, .mayBuy = mayPay, .give = givePaid, .tell = tellPaid, .hasReturned = hasReturned}};
static const Orders orders{{"pack", "ID", offerByOrder}};
ANSWERS(buy)
HOOKS(onLevelUp(levelReached), onNewDay(dayBegun), onItemGiven(heroWon), onDeed(deedDone), afterRoleSync(tell))

}    // namespace server
