// How many of an entry of an exchange the player buys. Seven exchanges share the pop-up; each describes its entry as an offer.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/held.h"
#include "Classes/GameMain/kit/Items/purchase.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/kit.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "protocol/coinshop.h"
#include "protocol/exchange.h"
#include "protocol/limitedevents.h"
#include "protocol/shenbing.h"
#include "protocol/tournament.h"
#include "stage/SecondTap.h"

namespace {

// Whoever builds an offer must set purse and buy before open(): change() calls purse whenever the
// price is above zero, and confirm() calls buy without checking that it is set.
struct Offer {
    const ItemTableData* item = nullptr;    // what the player gets
    std::string name;                       // if not the item's

    int price = 0;
    int currency = 0;    // an item, for its picture
    std::function<int()> purse;
    int limit = -1;                        // reached, it is told so
    // The default leaves the purse as the only bound, since change() takes the smaller of the two.
    int64_t stock = INT32_MAX;             // reached, it counts as more than he can afford
    std::function<bool(int count)> buy;    // false: refused, and the pop-up stays
};

}    // namespace

// An enter function of the scene builds the offer, open() fetches the pop-up and show() fills it.
// Then change() moves the count and confirm() hands it to the offer's buy, which alone knows the
// request to send.
class PvpExchangeBuy : public Screen<PvpExchangeBuy, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::close).click("quxiao", &Self::close).click("queding", &Self::confirm);
        // The last argument is the step that change() receives.
        s.click("addBuyNumOne", &Self::change, {}, 1).click("addBuyNumTen", &Self::change, {}, 10);
        s.click("decBuyNumOne", &Self::change, {}, -1).click("decBuyNumTen", &Self::change, {}, -10);
        s.click("itemIconClick", &Self::explain, "ItemIcon");
    }
    void show(Offer);

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    void change(int step);
    void confirm();
    void explain() { mainScene().enterItemInfo(itemId_, 1, 0); }
    void close() { dismiss(); }

    // Kept for as long as the pop-up is shown, because purse and buy are called at later taps. Its
    // item is null after show(), so use itemId_ instead.
    Offer offer_;
    int itemId_ = 0;
    CountChooser chooser_;
    BIND(MenuItemImage, ItemIcon)
    BIND(Label, itemname, itemDes, hasCount, buyNum, Price)
    BIND(Sprite, currency)
};
SCREEN(PvpExchangeBuy)

static void open(Offer offer, int layer = 1, int mark = -1) {
    // show() dereferences the item, so an offer without one is logged and opens nothing.
    if (!offer.item) logError("exchange", "the entry's item has no row");
    else if (auto* s = mainScene().pop<PvpExchangeBuy>(layer, mark)) s->show(std::move(offer));
}

// Needs an offer whose item is set, which open() checks. All that an earlier offer left behind is
// overwritten before the pop-up becomes visible.
void PvpExchangeBuy::show(Offer offer) {
    offer_ = std::move(offer);
    const ItemTableData& item = *std::exchange(offer_.item, nullptr);
    itemId_ = item.id;
    // A new chooser, so the count picked for the previous offer is not carried over.
    chooser_ = {.limit = offer_.limit};
    dressButtonAsItem(*ItemIcon, item.id);
    itemname->setString(offer_.name.empty() ? item.name : offer_.name);
    itemDes->setString(item.description);
    hasCount->setString("%d", heldOf(item.id));
    const ItemTableData* coin = ItemTableData::getById(offer_.currency);
    // A currency without a row, or whose picture fails to load, shows no picture; the price is
    // still written.
    currency->setVisible(coin && currency->initWithFile(coin->icon));
    refresh();
    setVisible(true);
    stage::skipSecondTap();
}

void PvpExchangeBuy::refresh() {
    showCount(*buyNum, chooser_.count);
    // Multiplied in 64 bits: a price of 2000000 taken 2000 times is 4000000000, more than an int
    // holds.
    Price->setString("%d", int64_t{offer_.price} * chooser_.count);
}

void PvpExchangeBuy::change(int step) {
    // The purse is asked again at each tap, so coins gained or spent meanwhile count. A price of
    // zero or less skips the division and sets no bound.
    const int64_t affordable = offer_.price > 0 ? offer_.purse() / offer_.price : INT32_MAX;
    // With 100 coins, a price of 30 and a stock of 2, three are affordable but the bound is 2.
    const CountChooser::Outcome outcome = chooser_.change(step, std::min(affordable, offer_.stock));
    if (outcome == CountChooser::AtLimit) toast("EXCHANGE_NUMBER_LITMIT");
    if (outcome == CountChooser::TooPoor) toast("EQUIP_NO_NUM");
    refresh();
}

void PvpExchangeBuy::confirm() {
    // The count is not checked again here; each buy makes the checks it needs and returns false to
    // keep the pop-up open.
    if (offer_.buy(chooser_.count)) dismiss();
}

// ================================================================ The seven exchanges

static constexpr const char* exchangeFailed = "SendData NCS_ROLE_EXCHANGE_ITEM Error!";

// He chooses how many of these he takes.
static std::string bundleOf(const ItemTableData* item, int count) {
    // Five of an item give its name followed by " x5". A single one, or no item, gives an empty
    // string, for which show() puts the item's own name.
    return item && count > 1 ? format("%s x%d", item->name, count) : "";
}

// Returns a function rather than a number, so that each call counts the bag as it is then.
static std::function<int()> itemsOf(int itemId) {
    return [itemId] { return Role::self()->GetItemCountByItemId(itemId); };
}

static std::function<int()> valueOf(ROLE_ATTR_VALUES value) {
    return [value] { return Role::self()->GetRoleValue(value); };
}

// ---- The shops for points, and that of the tournament

static std::function<int()> purseOf(const ExchangeTableData& row) {
    // Holds a copy of the row, so the function stays valid whatever becomes of the caller's row.
    return [row] { return shops::coinsFor(row.shop, row.page, row.costItemId); };
}

// Leaves limit at -1 and buy empty; the caller has to set buy.
static Offer offerOf(const ExchangeTableData& row) {
    const ItemTableData* item = ItemTableData::getById(row.itemId);
    return {
        .item = item, .name = bundleOf(item, row.count), .price = row.price, .currency = row.costItemId, .purse = purseOf(row)};
}

// The gates run in a fixed order: level, the day's limit, room in the bag, price. So TooDear means
// that all the others were passed. This can be called without the pop-up, hence a result with
// three values instead of a bool.
Purchase buyInShop(const ExchangeTableData& row, int count) {
    if (!levelFrom(row.level, "PVP_EXCHANGE_NEED_ROLELEVEL")) return Purchase::Refused;
    // A limit of zero or less means that the row has none. With a limit of 3, the third purchase
    // of the day is the last.
    if (row.limit > 0 && shops::boughtToday(row) >= row.limit) {
        toast("PVPCS_SCORE_NO_BUY_COUNT");
        return Purchase::Refused;
    }
    const ItemTableData* item = ItemTableData::getById(row.itemId);
    if (!bagRoom(item && item->bagPlace == 1 ? row.count : 1)) return Purchase::Refused;

    // The price of the whole count is compared in 64 bits, as the product could overflow an int
    // and pass for affordable.
    if (int64_t{row.price} * count > purseOf(row)()) {
        const ItemTableData* coin = ItemTableData::getById(row.costItemId);
        toast("EXCHANGE_NOT_ENOUGH", coin ? coin->name : "");
        return Purchase::TooDear;
    }
    mainScene().request(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{row.id, count},
                        {.wait = true, .once = true, .log = exchangeFailed});
    // Asked says only that the request was made; nothing is taken from the purse or put into the
    // bag here.
    return Purchase::Asked;
}

void GameMainScene::enterPvpExchangeBuy(const ExchangeTableData* row, int limit, bool firstLayer) {
    if (!row) return;
    Offer offer = offerOf(*row);
    // Callers may pass 0 for no limit, while an offer expresses that as -1.
    offer.limit = limit > 0 ? limit : -1;
    // The row is copied, as the tap comes after this method has returned. Only Refused keeps the
    // pop-up open: TooDear closes it just as a request does.
    offer.buy = [row = *row](int count) { return buyInShop(row, count) != Purchase::Refused; };
    open(offer, firstLayer ? 1 : 2, 51);
}

static void openTournamentShop(const ExchangeTableData* row, int mark) {
    if (!row) return;
    Offer offer = offerOf(*row);
    offer.purse = itemsOf(row->costItemId);    // its coins lie in the bag, though others of the contest don't
    // The day's earlier purchases are taken into account, so that the limit covers only what may
    // still be bought. Rows without a limit keep the offer's -1.
    if (row->limit > 0) offer.limit = leftOf(row->limit, shops::boughtToday(*row));
    // Without room in the bag the request is not made and the pop-up stays; it also stays if
    // request() returns false.
    offer.buy = [id = row->id](int count) {
        return bagRoom(1) && mainScene().request(STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST{id, count},
                                                 {.once = true, .log = exchangeFailed});
    };
    open(offer, 1, mark);
}
void GameMainScene::enterLeiTaiExchangeBuy(const ExchangeTableData* row) { openTournamentShop(row, 51); }
void GameMainScene::enterLetTaiShangCheng(const ExchangeTableData* row) { openTournamentShop(row, -1); }

// ---- Events

template<class Request> static std::function<bool(int)> asking(int id, const char* failed) {
    // Returns true whatever request() answers, so confirm() closes the pop-up at once. The id is
    // captured by value, since the entry it came from may not outlive the tap.
    return [=](int count) {
        mainScene().request(Request{id, count}, {.wait = true, .log = failed});
        return true;
    };
}

void GameMainScene::enterLimitExchange(const ItemExchange* entry) {
    constexpr int ingots = 20;
    if (!entry) return;
    // Only the first of the goods is offered. If there are none, the item stays null and open()
    // logs it instead of showing the pop-up.
    const std::vector<RewardItem> goods = drops(entry->rewardDrop, 1);
    Offer offer;
    offer.item = goods.empty() ? nullptr : RoleAssist::getItemDataByDropType(DROP_TYPE{goods[0].kind}, goods[0].id);
    if (offer.item) offer.name = bundleOf(offer.item, goods[0].count);
    offer.price = entry->costCount;
    offer.currency = entry->costItem;
    // Ingots have an item number for their picture, but the amount is a value of the role and not
    // a pile in the bag, so counting items would not give it.
    offer.purse = entry->costItem == ingots ? valueOf(RV_YUANBAO) : itemsOf(entry->costItem);
    offer.limit = Role::self()->getExchangeTimesByData(*entry);
    offer.buy = asking<STRUCT_NCS_ACTIVITY_ITEMEXCHANGE>(entry->id, "SendData NCS_ACTIVITY_ITEMEXCHANGE Error!");
    open(offer);
}

// Serves both activity tables, whose rows name these fields alike. Purse and buy are left empty,
// because the two activities count their currency in different places; the callers set them.
template<class Row> static Offer offerOf(const Row& row, int currency, int remaining) {
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{row.rewardType}, row.rewardId);
    return {.item = item, .name = bundleOf(item, row.rewardCount), .price = row.price, .currency = currency, .limit = remaining};
}

void GameMainScene::enterActivityHeroExchange(const ActivityHeroExchangeTableData* row, int remaining) {
    constexpr int heroTicket = 229;
    if (!row) return;
    Offer offer = offerOf(*row, heroTicket, remaining);
    // The ticket lies in the bag, so the same number serves for the picture and for the count.
    offer.purse = itemsOf(heroTicket);
    offer.buy = asking<STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE>(row->id, "SendData NCS_ACTIVITY_EXCHANGE_HERO_EXCHANGE Error!");
    open(offer);
}

void GameMainScene::enterActivityShenBingExchange(const ActivityShenBingExchangeTableData* row, int remaining) {
    constexpr int weaponScore = 964;
    if (!row) return;
    Offer offer = offerOf(*row, weaponScore, remaining);
    // Here the item number gives only the picture; the score itself is kept with the role's hero
    // events.
    offer.purse = [] { return role<RoleHeroEvents>().divineWeaponScore.score; };
    offer.buy = asking<STRUCT_NCS_ROLE_SHENBINGSCORE>(row->id, "SendData NCS_ROLE_SHENBINGSCORE Error!");
    open(offer);
}

void GameMainScene::enterGubiExchange(int entryId) {
    const STRUCT_NC_ACTIVITY_GUBI_DATA& shop = role<RoleShops>().coinShop;
    const auto entry = shop.goods.find(entryId);
    // An entry that is gone or has no rewards opens nothing; the check also protects front()
    // below, which must not be called on an empty list.
    if (entry == shop.goods.end() || entry->second.rewards.empty()) return;
    const stuBGiftItem& goods = entry->second.rewards.front();
    Offer offer;
    offer.item = ItemTableData::getById(goods.itemId);
    // The number is first looked up as an item's; only if no such item exists does the kind of the
    // reward decide what it refers to.
    if (!offer.item) offer.item = RoleAssist::getItemDataByDropType(DROP_TYPE{goods.kind}, goods.itemId);
    offer.name = bundleOf(offer.item, goods.count);
    offer.price = entry->second.price;
    offer.currency = entry->second.costItemId;
    offer.purse = itemsOf(entry->second.costItemId);
    // Of 5 allowed with 3 bought, 2 are left. As this is a stock and not a limit, reaching it
    // gives the message for too few coins.
    offer.stock = int64_t{entry->second.limit} - valueIn(shop.bought, entryId);
    // Keeps just the entry's number, so the tap does not depend on the shop's data staying where
    // it was.
    offer.buy = [entryId](int count) {
        return bagRoom(1) && mainScene().request(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE{entryId, count},
                                                 {.once = true, .log = "SendData NCS_ACTIVITY_GUBI_RECEIVE Error!"});
    };
    open(offer);
}

void GameMainScene::openCaochuanTip(int costItem, int gainItem, int cost, int gain, int timesLeft, int exchange) {
    const ItemTableData* item = ItemTableData::getById(gainItem);
    Offer offer{.item = item,
                .name = bundleOf(item, gain),
                .price = cost,
                .currency = costItem,
                .purse = itemsOf(costItem),
                .limit = std::max(timesLeft, 0)};
    // The cost is checked for the whole count before the exchange is asked for. Either way the
    // result is true, so the pop-up closes even if he holds too little.
    offer.buy = [=](int count) {
        if (holdsItems(costItem, int64_t{cost} * count, "ACTIVITY_MALL_HAVE_NOT_THING"))
            mainScene().exchangeDaocao(exchange, count);
        return true;
    };
    open(std::move(offer), 2);
}
