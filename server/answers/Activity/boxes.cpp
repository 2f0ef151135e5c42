// The smith's boxes of equipment, and the event in which they cost less.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "protocol/eventstate.h"
#include "protocol/gift.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/events.h"
#include "server/goods.h"

namespace server {

// Kinds 1 to 3 roll the drops 736111 to 736113. The prize's drop follows directly, so a fourth
// kind would need other numbers.
static constexpr int32_t kinds = 3, firstDrop = 736111, prizeDrop = 736114;

static void tellDiscount(const Player&, const Run& run, Answer& a) {
    constexpr int32_t percentage = 80;
    a.push(STRUCT_NS_ACTIVITY_GET_BAOXIANGDAZHE_INFO{.stamp = run.begin, .percentage = percentage});
}

// The boxes and keys that he has, and ingots for those that are missing.
static Amounts priceOf(const Player& p, const STRUCT_NCS_ROLE_OPEN_BOX_REQUEST& ask) {
    const AsRole model = asRole(p);
    std::map<int, int> used;
    // Called for `used` alone: it fills in what is taken from the bag, by item. The ingots come
    // from the model's own method below.
    RoleAssist::getNeedYuanbaoByOpenBox(ask.kind, ask.count, model->bag, &used);
    Amounts price{ingots(model->getNeedYuanbaoByOpenBox(ask.kind, ask.count))};
    for (const auto& [item, count] : used) price.push_back(inBag(item, count));
    return price;
}

static void open(Player& p, const STRUCT_NCS_ROLE_OPEN_BOX_REQUEST& ask, Answer& a) {
    constexpr int32_t ten = 10, silverOfBox = 500;
    const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE refusal{.kind = ask.kind};
    // The kind is checked before anything else because it goes into the price, the silver and the
    // number of the drop.
    if (ask.kind < 1 || ask.kind > kinds || (ask.count != 1 && ask.count != ten)) return a.refuse(refusal);
    if (!pay(p, priceOf(p, ask), a)) return a.refuse(refusal);

    // The cycle divides below, so a setting of 0 or less becomes 1, which puts the prize into each
    // box. The silver grows with the kind: ten boxes of kind 2 bring 2 * 10 * 500 = 10000.
    const int32_t cycle = std::max(CMakeConfigInt::GetValueToInt("openBoxGodEquipNum"), 1),
                  money = ask.kind * ask.count * silverOfBox;
    Amounts won;
    for (int32_t i = 0; i < ask.count; ++i) {
        // The count goes on from request to request and is shared by all kinds. With a cycle of 10
        // and 7 boxes opened before, the third box of this request holds the prize, in place of
        // its usual drop.
        const bool holdsPrize = ++p.value(RV_BOXES_OPENED) % cycle == 0;
        const Amounts one = roll(holdsPrize ? prizeDrop : firstDrop + ask.kind - 1);
        won.insert(won.end(), one.begin(), one.end());
    }
    give(p, {silver(money)}, a);
    did(p, Deed::OpenEquipBox, ask.count, a);
    a.reply(STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE{ask.kind, ask.count, give(p, won, a), money});
}

ANSWERS(open)
HOOKS(afterNotice(EventType::BoxDiscount, tellDiscount))

}    // namespace server
