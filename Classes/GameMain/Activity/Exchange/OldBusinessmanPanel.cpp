// The old merchant takes only ancient coins. He sells so many of each of his goods.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/HubEntry.h"
#include "base/CountOn.h"
#include "base/Lookup.h"

// Draws the merchant's goods from one shared record in RoleShops, which shop() hands out by
// reference so that the replies can write into it. A full message replaces the record, while a
// purchase replaces only the bought counts. After a purchase coinShopChanged is broadcast, and the
// panel fills its grid again, so the counts must be stored before that.
static STRUCT_NC_ACTIVITY_GUBI_DATA& shop() { return role<RoleShops>().coinShop; }

// Finds what to show for the goods, which is their first reward only. The id is tried as an item
// first, and the drop kind is asked only when no such item exists. Null means no rewards or
// nothing found, and callers must check for it.
static const ItemTableData* firstReward(const BubiShopData& goods) {
    if (goods.rewards.empty()) return nullptr;
    const stuBGiftItem& reward = goods.rewards.front();
    const ItemTableData* item = ItemTableData::getById(reward.itemId);
    return item ? item : RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.itemId);
}

class OldBusinessmanItem : public Screen<OldBusinessmanItem> {
public:
    static void describe(Spec& s) { s.click("getBtn", &Self::getBtn, "get").click("iconBtn", &Self::iconBtn, "icon"); }
    void setData(int id, const BubiShopData&);

private:
    void getBtn() { mainScene().enterGubiExchange(id_); }
    void iconBtn() {
        if (itemId_ > 0) mainScene().enterItemInfo(itemId_, 1, 1);
    }

    // itemId_ stays 0 until a reward has been found, and iconBtn does nothing while it is 0.
    int id_ = 0, itemId_ = 0;
    BIND(MenuItemImage, icon)
    BIND(Label, name, num, neednum, duihuannum, lv)
    BIND(MenuItem, get)
    Bound<Node> button_{*this, "Button"};
    BIND(Node, LvOpen)
};
SCREEN(OldBusinessmanItem)

class OldBusinessmanPanel : public Screen<OldBusinessmanPanel>, public HubPanel {
public:
    static void describe(Spec& s) { s.hear(coinShopChanged, &Self::redraw); }

private:
    void open(ActivityChooseCCB_Type) override { setItem(); }
    void redraw() override { setItem(); }
    void setItem();

    BIND(NewScrollViewV2, GiftView)
    BIND(Label, shuliang)
};
SCREEN(OldBusinessmanPanel)

static const HubPanels panels{{HubEntry::OldMerchant, newPanel<OldBusinessmanPanel>}};

// ---- How it draws itself

void OldBusinessmanPanel::setItem() {
    constexpr float gap = 4;
    const auto fill = [](OldBusinessmanItem& cell, const auto& goods) { cell.setData(goods.first, goods.second); };
    fillList<OldBusinessmanItem>(*GiftView, shop().goods, fill, {.flow = Flow::Grid, .columns = 3, .columnGap = gap});
    // The coin is taken from the first goods and stands for the whole shop. With no goods there is
    // no coin to count, so the label keeps its text.
    if (!shop().goods.empty())
        shuliang->setString("%d", Role::self()->GetItemCountByItemId(shop().goods.begin()->second.costItemId));
}

void OldBusinessmanItem::setData(int id, const BubiShopData& goods) {
    id_ = id;
    const Role& player = *Role::self();
    const int bought = valueIn(shop().bought, id);
    // Shows what is left, not what was bought: a limit of 10 with 3 bought gives "7/10". The
    // subtraction is done in 64 bits so that it cannot wrap.
    duihuannum->setString("%d/%d", int64_t(goods.limit) - bought, goods.limit);
    // Asks whether one more piece is possible: below the limit, and with coins for a single price.
    get->setEnabled(bought < goods.limit && player.GetItemCountByItemId(goods.costItemId) >= goods.price);
    // The needed level itself is enough: goods of level 30 are locked at 29 and open at 30. A lock
    // hides the button and shows LvOpen in its place.
    const bool isLocked = player.GetRoleValue(RV_LEVEL) < goods.level;
    LvOpen->setVisible(isLocked);
    button_->setVisible(!isLocked);
    lv->setString("%d", goods.level);
    neednum->setString("%d", goods.price);
    const ItemTableData* item = firstReward(goods);
    // Price, limit and lock are drawn by now, so goods without a known reward lack only the icon,
    // name and count.
    if (!item) return;
    itemId_ = item->id;
    num->setString("%d", goods.rewards.front().count);
    name->setString(item->name);
    name->setColor(getItemColorByQuality(item->quality));
    dressButtonAsItem(*icon, item->id);
}

// ---- What the server says

static void goodsCame(const STRUCT_NC_ACTIVITY_GUBI_DATA& r) {
    shop() = r;
    // Moves the open mark out of the record into oldMerchantFlag and leaves false behind in the
    // shop.
    role<RoleDrawEvents>().oldMerchantFlag = std::exchange(shop().open, false);
}
static void bought(const STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES& r) {
    if (r.result != 0) return;
    // Only the counts change; the goods and their prices stay from the last full message.
    shop().bought = r.bought;
    role<RoleDrawEvents>().oldMerchantFlag = false;
}
static const ModelRows stored{goodsCame, bought};

// It shows what one exchange brings, however many he has bought.
static void showBought(const STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES& r, const STRUCT_NCS_ACTIVITY_GUBI_RECEIVE& asked) {
    if (!passed(r.result, {otherwise("GUBI_EXCHANGE")})) return;
    const BubiShopData* goods = findIn(shop().goods, asked.goodsId);
    const ItemTableData* item = goods ? firstReward(*goods) : nullptr;
    // A non-null item implies non-null goods, so goods can be read here. With 5 pieces in one
    // exchange and 3 exchanges asked for, the popup shows 15.
    if (item) mainScene().enterRewardItemInfo(item->id, product(goods->rewards.front().count, asked.count));
    // Sent even when there was no item to show, since the bought counts have changed all the same.
    broadcast(coinShopChanged);
}
static const SceneRows shown{showBought};
