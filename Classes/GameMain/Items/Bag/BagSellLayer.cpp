// Sells some of a stack.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"

// Show sets the item and the starting count, change moves the count, QueDing sends it and sold
// closes the dialog. Only the unique id is kept, so each change of the count looks the item up
// again and works with the stack as it is then.
class BagSellLayer : public Screen<BagSellLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::dismiss)
            .click("CancelClick", &Self::dismiss)
            .click("QueDing", &Self::QueDing)
            .click("addBuyNumOne", &Self::change, {}, 1)
            .click("addBuyNumTen", &Self::change, {}, 10)
            .click("decBuyNumOne", &Self::change, {}, -1)
            .click("decBuyNumTen", &Self::change, {}, -10)
            .reply(&Self::sold, MessageId::ItemSell);
    }
    void Show(int64_t uuid, int priceKind);

private:
    void loaded() override { setOperatorState(); }
    void refresh(const Item&);
    void change(int by);
    // Sends the count as it stands in chosen_, the same one that refresh shows and prices.
    void QueDing() { request(STRUCT_NC_ROLE_ITEM_SELL{uuid_, chosen_.count}, {.wait = true, .once = true}); }
    void sold(const STRUCT_NS_ROLE_ITEM_SELL_RESULT&);

    int64_t uuid_ = 0;
    CountChooser chosen_;
    BIND(Sprite, ItemIcon)
    BIND(Label, Price, buyNum, hasCount, itemname, ItemInfo)
    BIND(Node, IMG_gold, IMG_QZ)
};
SCREEN(BagSellLayer)

void GameMainScene::enterBagSailLayer(int64_t item, int priceKind) {
    if (auto* s = pop<BagSellLayer>(1, 12)) {
        s->Show(item, priceKind);
        s->setVisible(true);
        setDialogState(*s, Page::BagSell);
    }
}

void BagSellLayer::Show(int64_t uuid, int priceKind) {
    // The kind of price only picks the picture of the coin; the number comes from the item's row.
    // The bag passes 0, which shows IMG_gold.
    IMG_gold->setVisible(priceKind <= 0);
    IMG_QZ->setVisible(priceKind > 0);
    uuid_ = uuid;
    // The dialog may have been used for another item, so the count starts anew.
    chosen_ = {};
    if (const Item* item = Role::self()->bag.getByUUID(uuid)) refresh(*item);
}

void BagSellLayer::refresh(const Item& item) {
    initItemIconWithID(*ItemIcon, item.info.itemId);
    itemname->setString(item.itemRow->name);
    ItemInfo->setString(item.itemRow->description);
    hasCount->setString("%d", item.info.count);
    showCount(*buyNum, chosen_.count, {.most = item.info.count});
    // Widened before the multiplication: 50000 pieces at 50000 make 2500000000, which a 32-bit int
    // can't hold.
    Price->setString("%d", int64_t(chosen_.count) * item.itemRow->sellPrice);
}

void BagSellLayer::change(int by) {
    const Item* item = Role::self()->bag.getByUUID(uuid_);
    if (!item) return;
    // The present size of the stack goes along as the limit, so a step of ten is measured against
    // what he owns now.
    chosen_.change(by, item->info.count);
    refresh(*item);
}

// The dialog closes after either result: a success shows what the sale brought, a failure only a
// toast.
void BagSellLayer::sold(const STRUCT_NS_ROLE_ITEM_SELL_RESULT& r) {
    if (r.success) mainScene().enterGiftBagPrompt(r.rewards);
    else toast("EQUIP_LVUP_GOLD_UNKNOWN");
    dismiss();
}
