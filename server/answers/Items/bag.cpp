// The bag: gifts, pieces and sales.
#include "Classes/public/BagRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/eventstate.h"
#include "protocol/gift.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

namespace {

// Opens gifts, joins pieces into whole things and sells items, and counts the food eaten today.
// Requests for one thing run through the same code as those for many: openOne calls openMany, sell
// calls sellAll, and both ways to compose share compose. What is used up goes through pay, and
// what is won comes from giveDrop or give. The count of meals starts again on a new day, and the
// player is told of it then, after a meal and with his role data.
struct Meals : STRUCT_ASK_CLIENT_ROUBAO_JITUI_COUNT {};    // of today

}    // namespace

KEPT(Meals, "meals")

static bool isOverfull(const Player& p) { return p.items().size() > bagLimit; }

// An item without a row gets -1, which the callers compare with the types they look for.
static int typeOf(const ROLE_ITEM_INFO& thing) {
    const ItemTableData* row = ItemTableData::getById(thing.itemId);
    return row ? row->type : -1;
}

// ---- Gifts

// A thing that calls a mount is opened as a gift is.
static bool opensAsGift(const ROLE_ITEM_INFO& thing) {
    const int type = typeOf(thing);
    return type == ItemType::GiftBag || type == ItemType::MountItem;
}

// Sent as its base, which is the message itself. The derived type serves to keep the record.
static void tellMeals(const Player& p, Answer& a) { a.push<STRUCT_ASK_CLIENT_ROUBAO_JITUI_COUNT>(p.kept<Meals>()); }

static void forgetMeals(Player& p, Answer& a) {
    p.kept<Meals>() = {};
    tellMeals(p, a);
}

static bool eat(Player& p, const Food& food, int32_t count, Answer& a) {
    // The model is made inside the condition so that it is alive while the appetite is judged. The
    // count is eaten as a whole or not at all.
    if (const AsRole model = asRole(p); appetiteFor(food, count) != Appetite::Hungry) return false;
    Meals& meals = p.kept<Meals>();
    (food.itemId == bun.itemId ? meals.buns : meals.chickenLegs) += count;
    tellMeals(p, a);
    return true;
}

// Empty when it is refused.
static std::optional<Rewards> opened(Player& p, int64_t uuid, int32_t count, Answer& a) {
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    const GiftBagTableData* gift = thing && opensAsGift(*thing) ? GiftBagTableData::getById(thing->itemId) : nullptr;
    if (!gift || !gift->dropId || count < 1 || count > mostGiftsAtOnce || p.level() < gift->level) return {};
    // An overfull bag stops only gifts that can hold items.
    if (dropHoldsItems(gift->dropId) && isOverfull(p)) return {};
    if (const Food* food = foodOf(gift->id); food && !eat(p, *food, count, a)) return {};
    // One key is used for each gift, so 3 gifts cost 3 keys. For a gift without a key item the
    // second amount is 0.
    if (!pay(p, {piece(uuid, count), inBag(gift->keyItem, gift->keyItem ? count : 0)}, a)) return {};
    did(p, Deed::OpenGift, count, a, gift->id);
    return giveDrop(p, gift->dropId, a, count);
}

static void openMany(Player& p, const STRUCT_NC_ROLE_OEPN_GIFTBAG_MANY& ask, Answer& a) {
    if (const auto rewards = opened(p, ask.itemUuid, ask.count, a)) a.reply(STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE{*rewards});
    else a.refuse(STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE{});
}

static void openOne(Player& p, const STRUCT_NC_ROLE_OPEN_GIFTBAG& ask, Answer& a) {
    openMany(p, {ask.itemUuid, 1, ask.choice}, a);
}

// ---- Pieces

static const PieceTableData* pieceRow(const Player& p, int64_t uuid) {
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    const PieceTableData* row = thing ? PieceTableData::getById(thing->itemId) : nullptr;
    // A row that needs no pieces is left out, which keeps compose from dividing by zero.
    return row && row->needed > 0 ? row : nullptr;
}

// As many as these pieces make, while there is room.
static void compose(Player& p, const ItemData& pieces, Rewards& made, Answer& a) {
    const PieceTableData* row = pieceRow(p, pieces.uuid);
    if (!row || isOverfull(p)) return;
    // A bag counts as overfull only beyond bagLimit, so one thing more than the limit still fits.
    // With a limit of 200 and 198 things in it, there is room for 3.
    const int32_t product = getFirstDropItemId(row->dropId), room = bagLimit + 1 - int32_t(p.items().size());
    // 25 pieces at 10 each make 2 and leave 5 over. A product that stacks is not held back by the
    // room.
    const int32_t times = std::min(pieces.count / row->needed, stacks(product) ? INT32_MAX : room);
    // A count of zero or below gives fewer than one and ends here, before anything is paid.
    if (times < 1 || !pay(p, {piece(pieces.uuid, int64_t(times) * row->needed)}, a)) return;
    did(p, Deed::Compose, times, a, product);
    std::ranges::copy(giveDrop(p, row->dropId, a, times), std::back_inserter(made));
}

static void composeOne(Player& p, const STRUCT_NC_ROLE_PIECE_COMPOUND& ask, Answer& a) {
    Rewards made;
    // Asking with exactly the needed number makes one product, however many pieces he holds.
    if (const PieceTableData* row = pieceRow(p, ask.itemUuid)) compose(p, {ask.itemUuid, row->needed}, made, a);
    a.reply(STRUCT_NS_ROLE_PIECE_COMPOUND{made});
}

static void composeAll(Player& p, const STRUCT_NCS_ROLE_ITEM_COMPOUND_QUICK& ask, Answer& a) {
    Rewards made;
    // Each entry sees the bag as the ones before have left it, so the room shrinks along the way.
    // An entry that can't be made is passed over and the rest go on.
    for (const ItemData& pieces : ask.items) compose(p, pieces, made, a);
    a.reply(STRUCT_NS_ROLE_PIECE_COMPOUND{made});
}

// ---- Selling

// The quick sale and the pop-up of pieces and runes promise these, the other ways silver.
static bool sellsForPowerCoins(const ROLE_ITEM_INFO& thing) {
    return typeOf(thing) == ItemType::Hero || typeOf(thing) == ItemType::Rune || PieceTableData::getById(thing.itemId);
}

// What was spent on these heroes.
static Amounts givenBack(const Player& p, const std::vector<ItemData>& sold) {
    const AsRole model = asRole(p);
    // The sums run over all sold heroes: 30 of an item from one and -5 from another give 25. Sums
    // of zero or less are dropped below.
    std::map<int, int64_t> counts;
    for (const ItemData& entry : sold)
        if (const Hero* hero = model->getHeroByUUID(entry.uuid))
            for (const auto& [itemId, count] : RoleAssist::getHeroRebornReturnItems(hero, false)) counts[itemId] += count;
    Amounts back;
    for (const auto& [itemId, count] : counts)
        if (count > 0) back.push_back(items(itemId, count));
    return back;
}

static void sellAll(Player& p, const std::vector<ItemData>& sold, Answer& a) {
    // What the heroes give back has to be worked out before the payment takes them away.
    Amounts proceeds = givenBack(p, sold), costs;
    for (const ItemData& entry : sold) costs.push_back(piece(entry.uuid, entry.count));
    if (sold.empty() || !canPay(p, costs)) return a.refuse(STRUCT_NS_ROLE_ITEM_SELL_RESULT{});

    int64_t inSilver = 0, inCoins = 0;
    for (const ItemData& entry : sold) {
        const ROLE_ITEM_INFO thing = *p.item(entry.uuid);
        // A hero may be sold without a value of his own, as he brings back what was spent on him.
        // Any other thing without a value refuses the whole sale.
        if (typeOf(thing) != ItemType::Hero && sellValueOf(thing) <= 0) return a.refuse(STRUCT_NS_ROLE_ITEM_SELL_RESULT{});
        (sellsForPowerCoins(thing) ? inCoins : inSilver) += sellValueOf(thing) * entry.count;
        did(p, Deed::Sell, entry.count, a, thing.itemId);
    }
    if (!pay(p, costs, a)) return a.refuse(STRUCT_NS_ROLE_ITEM_SELL_RESULT{});
    // Silver and coins join the returned items, so that one call of give hands out everything and
    // its result fills the reply.
    proceeds.insert(proceeds.end(), {silver(inSilver), points(RV_QIANZHI_COINS, inCoins)});
    a.reply(STRUCT_NS_ROLE_ITEM_SELL_RESULT{true, give(p, proceeds, a)});
}

static void sell(Player& p, const STRUCT_NC_ROLE_ITEM_SELL& ask, Answer& a) { sellAll(p, {{ask.uuid, ask.count}}, a); }
static void sellQuickly(Player& p, const STRUCT_NCS_ROLE_ITEM_SELL_QUICK& ask, Answer& a) { sellAll(p, ask.items, a); }

ANSWERS(openOne, openMany, composeOne, composeAll, sell, sellQuickly)
HOOKS(afterRoleSync(tellMeals), onNewDay(forgetMeals))

}    // namespace server
