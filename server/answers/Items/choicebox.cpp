// Boxes from which the player picks. They give what their table says, whatever counts he sends.
#include "Classes/public/BagRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gift.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

// Each offer can be picked once. Of two with the same item, the count that he sends tells which he means.
static std::optional<Amounts> picked(std::vector<RewardItem> offers, const STRUCT_NC_ROLE_OPEN_BOXCHOOSE& ask) {
    // The offers come by value, since each pick takes its offer out of this copy and the next
    // choice can't find it again. One choice that fits nothing makes the whole result empty.
    Amounts goods;
    for (const RewardChooseItem& choice : ask.choices) {
        const auto likeness = [&](const RewardItem& offer) {
            if (offer.kind != choice.kind || offer.id != choice.choice) return 0;
            // 2 is the right item with the right count, 1 the right item alone. With offers of 5
            // and 10 of one item, three boxes and a sent count of 30, the second scores 2 as 10 *
            // 3 = 30, the first 1.
            return int64_t(offer.count) * ask.count == choice.count ? 2 : 1;
        };
        const auto offer = std::ranges::max_element(offers, {}, likeness);
        if (offer == offers.end() || likeness(*offer) == 0) return {};
        // The amount comes from the table's offer, so a wrong count in the message changes nothing
        // but which offer is found. The product is worked out in 64 bits, as both factors can be
        // large.
        goods.emplace_back(offer->kind, offer->id, int64_t(offer->count) * ask.count);
        offers.erase(offer);
    }
    return goods;
}

static bool hasRoom(const Player& p, const Amounts& goods) {
    // Counts entries, not things: a good that stacks needs a new entry only when he holds none of
    // it, while ten that don't stack need ten. Goods without an item take no room.
    int64_t entries = std::ssize(p.items());
    for (const Amount& good : goods)
        if (const int32_t item = itemOf(good)) entries += stacks(item) ? held(p, good) == 0 : good.count;
    return entries <= bagLimit;
}

static void open(Player& p, const STRUCT_NC_ROLE_OPEN_BOXCHOOSE& ask, Answer& a) {
    enum : int32_t { Opened, Failed, BagFull = 4 };
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NS_ROLE_OPEN_BOXCHOOSE{why}); };
    const ROLE_ITEM_INFO* box = ask.itemUuids.size() == 1 ? p.item(ask.itemUuids.front()) : nullptr;
    const ItemBoxChooseTableData* row = box ? ItemBoxChooseTableData::getById(box->itemId) : nullptr;
    // A missing box leaves row null, so this one test covers it too. He must pick exactly as many
    // as the row says, neither fewer nor more.
    if (!row || ask.count < 1 || std::ssize(ask.choices) != row->picks) return refuse(Failed);
    const std::optional<Amounts> goods = picked(offersOfBox(*row), ask);
    // The payment comes before hasRoom, which so counts the bag as the payment leaves it. From
    // here on the code reads row and not box, whose entry may have gone with the payment.
    if (!goods || !pay(p, {piece(box->uuid, ask.count)}, a)) return refuse(Failed);
    if (!hasRoom(p, *goods)) return refuse(BagFull);
    give(p, *goods, a);
    did(p, Deed::OpenGift, ask.count, a, row->id);
    a.reply(STRUCT_NS_ROLE_OPEN_BOXCHOOSE{Opened});
}

ANSWERS(open)

}    // namespace server
