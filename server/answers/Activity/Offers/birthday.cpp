// The packs of the birthday: each is paid for, and then taken.
#include "Classes/public/BirthdayRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/rechargegifts.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

// The position in the vector is the tier, and the other functions index by it. A pack goes from
// bought to claimed, and begin builds the list anew for each run.
struct BirthdayPacks {
    std::vector<sCZLiBao> packs;
    FIELDS(packs)
};

}    // namespace

KEPT(BirthdayPacks, "birthdayPacks")

// An order names only the price, so no two packs have the same.
static void begin(Player& p, const Run&, Answer&) {
    std::vector<sCZLiBao>& packs = p.kept<BirthdayPacks>().packs;
    packs.clear();
    for (int32_t tier = 0; tier < birthday::packs; ++tier) {
        // Row and gift advance together: tier 0 reads gift 0 of row 1, tier 2 reads gift 2 of row
        // 3. A missing or short row still adds an entry, with item 0, so that the positions of
        // later packs don't shift.
        const ChongZhiLiBaoTableData* row = ChongZhiLiBaoTableData::getById(tier + 1);
        const bool priced = row && tier < std::ssize(row->gifts);
        packs.push_back({.tier = tier, .itemId = priced ? row->gifts[size_t(tier)].item : 0});
    }
}

static void tell(const Player& p, const Run&, Answer& a) {
    a.push(STRUCT_NS_ACTIVITY_CHONGZHILIBAO_DATA{p.kept<BirthdayPacks>().packs});
}

// The kinds of the packs are taken to follow each other: rechargeOf(0) + 2 is tier 2.
static int32_t tierOf(CHONGZHI_TYPE kind) { return kind - birthday::rechargeOf(0); }

static bool maySell(const Player& p, CHONGZHI_TYPE kind) {
    const std::vector<sCZLiBao>& packs = p.kept<BirthdayPacks>().packs;
    // A kind below the first gives a negative tier, which becomes a huge size_t and fails the size
    // test. The cast in take does the same for a requested tier.
    const auto tier = size_t(tierOf(kind));
    return eventRuns(p, EventType::BirthdayGift) && tier < packs.size() && !packs[tier].bought;
}
static Rewards sell(Player& p, const Payment& payment, Answer& a) {
    // A second order for a pack that is already bought ends here too, and is paid out in ingots.
    if (!maySell(p, payment.kind)) return giveIngotsFor(p, payment, a);    // the run has ended since the order was opened
    p.kept<BirthdayPacks>().packs[size_t(tierOf(payment.kind))].bought = true;
    // Nothing is handed over at the sale; the item comes with take, or with end if he never asks.
    return {};
}
static void tellSold(const Player& p, Payment&, Answer& a) {
    a.push(STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_CHONGZHI_RESULT{0, p.kept<BirthdayPacks>().packs});
}

static void take(Player& p, const STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO_RESULT;
    constexpr int32_t refused = 1;
    std::vector<sCZLiBao>& packs = p.kept<BirthdayPacks>().packs;
    const auto index = size_t(ask.tier);
    if (!eventRuns(p, EventType::BirthdayGift) || index >= packs.size() || !packs[index].bought || packs[index].claimed)
        return a.refuse(Reply{refused});
    // Set before the reply is built, since the reply carries the whole list and has to show this
    // pack as claimed.
    packs[index].claimed = true;
    give(p, {items(packs[index].itemId, 1)}, a);
    a.reply(Reply{0, packs});
}

static void end(Player& p, const Run& run, Answer& a) {
    Amounts left;
    // The exchange is reached only for bought packs. It marks the pack and returns the old flag,
    // so one that was claimed before isn't delivered twice.
    for (sCZLiBao& pack : p.kept<BirthdayPacks>().packs)
        if (pack.bought && !std::exchange(pack.claimed, true)) left.push_back(items(pack.itemId, 1));
    deliverRest(p, run, left, a);
}

static const RechargeKinds sold{{.from = birthday::rechargeOf(0),
                                 .to = birthday::rechargeOf(birthday::packs - 1),
                                 .mayBuy = maySell,
                                 .give = sell,
                                 .tell = tellSold}};
ANSWERS(take)
HOOKS(onRunBegins(EventType::BirthdayGift, begin), onRunEnds(EventType::BirthdayGift, end),
      afterNotice(EventType::BirthdayGift, tell))

}    // namespace server
