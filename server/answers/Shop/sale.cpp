// The timed sale: the entries of server/world/sale.txt, anew with each run of its event.
#include "Classes/public/MallRules.h"
#include "Classes/public/names/EventType.h"
#include "base/Files.h"
#include "base/Lookup.h"
#include "protocol/mallsale.h"
#include "server/Deeds.h"
#include "server/events.h"
#include "server/goods.h"

#include <sstream>

namespace server {

namespace {

// Counts what he bought in the present run; begin empties it for the next.
struct SalePurchases : std::map<int32_t, int32_t> {};    // by entry

}    // namespace

KEPT(SalePurchases, "sale")

static std::vector<sMallSaleData> entriesFor(const Player& p) {
    // Read anew on each call and filled with his own purchases, so a list shows the state at the
    // time of the call.
    std::vector<sMallSaleData> entries;
    std::istringstream lines(files::read("server/world/sale.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        sMallSaleData e;
        std::istringstream words(line);
        // Nine values are required, or the line is skipped; the path after them may be missing.
        if (!(words >> e.saleId >> e.itemId >> e.sortKey >> e.limit >> e.currency >> e.price >> e.minLevel >> e.maxLevel >>
              e.vipLevel))
            continue;
        words >> e.markPath;
        e.bought = valueIn(p.kept<SalePurchases>(), e.saleId);
        entries.push_back(e);
    }
    return entries;
}

static bool mayBuy(const Player& p, const sMallSaleData& entry, int32_t count) {
    // A negative limit caps only the single order, and 0 counts as 1. With a limit of 5 and 3
    // bought, 2 are left.
    const int32_t most = entry.limit < 0 ? mall::mostAtOnce : std::max(entry.limit, 1) - entry.bought;
    return count >= 1 && count <= most && mall::stateOf(entry, p.level(), p.value(RV_VIP)) == mall::SaleState::Available;
}

static void buy(Player& p, const STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_MALLSALE_GETGIFT_RESPONSE;
    const std::vector<sMallSaleData> entries = entriesFor(p);
    const auto entry = std::ranges::find(entries, ask.saleId, &sMallSaleData::saleId);
    // Everything is checked before pay, and the purchase is noted only after it, so a refusal uses
    // up none of his limit.
    if (!eventRuns(p, EventType::MallSale) || entry == entries.end() || !mayBuy(p, *entry, ask.count)) return a.refuse(Reply{1});
    // Widened before multiplying, as price times count may not fit 32 bits.
    if (!pay(p, {points(mall::purseOf(entry->currency), int64_t{entry->price} * ask.count)}, a)) return a.refuse(Reply{1});
    p.kept<SalePurchases>()[ask.saleId] += ask.count;
    give(p, {items(entry->itemId, ask.count)}, a);
    did(p, Deed::Buy, ask.count, a);
    // The entries above still hold the old counts, so they are built again for the reply.
    a.reply(Reply{0, entriesFor(p)});
}

static void begin(Player& p, const Run&, Answer&) { p.kept<SalePurchases>() = {}; }
static void tell(const Player& p, const Run&, Answer& a) { a.push(STRUCT_NC_ACTIVITY_MALLSALE_DATA{entriesFor(p)}); }

ANSWERS(buy)
HOOKS(onRunBegins(EventType::MallSale, begin), afterNotice(EventType::MallSale, tell))

}    // namespace server
