// Opens up to thirty of a gift, or leads to the screen on which it is used.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/gifts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/gift.h"

// Opens a chosen number of one gift, or hands the player on when the item is opened on another
// screen. show() keeps just the uuid, and later steps look the gift up again through gift(), so
// one that has left the bag is met as null. The plus and minus buttons end in choose(), which
// stores the count and redraws it, while use() decides where the item goes.
class BagUse : public Screen<BagUse, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::dismiss)
            .click("ok", &Self::dismiss)
            .click("esc", &Self::use)
            .click("cjia1", &Self::more, "oneMore", 1)
            .click("cjia10", &Self::more, "tenMore", 10)
            .click("cjian1", &Self::fewer, "oneFewer", 1)
            .click("cjian10", &Self::fewer, "tenFewer", 10);
    }
    void show(int64_t uuid);

private:
    void loaded() override { setOperatorState(); }
    const GiftBag* gift() const { return Role::self()->bag.find<GiftBag>(uuid_); }
    int makeCanSendCount(int wanted) const;
    void choose(int count);
    void more(int by);
    // Stops at 1: a count of 4 less 10 would be -6 and becomes 1.
    void fewer(int by) { choose(std::max(count_ - by, 1)); }
    void use();

    int64_t uuid_ = 0;
    int count_ = 1;
    BIND(Sprite, ItemIcon)
    BIND(Label, quanbushuliang, shiyongshuliang, wupinming, ItemInfo)
    BIND(Node, addBtnNode)
};
SCREEN(BagUse)

void GameMainScene::enterBagUse(int64_t item) {
    if (auto* s = pop<BagUse>(1, 45)) {
        s->show(item);
        s->setVisible(true);
    }
}

void BagUse::show(int64_t uuid) {
    uuid_ = uuid;
    const GiftBag* shown = gift();
    if (!shown) return;
    choose(1);
    initItemIconWithID(*ItemIcon, shown->info.itemId);
    quanbushuliang->setString("%d", shown->info.count);
    wupinming->setString(shown->itemRow->name);
    ItemInfo->setString(shown->itemRow->description);
    // Items that use() sends to another screen get no count buttons, since count_ plays no part
    // there.
    addBtnNode->setVisible(!isSmithsBoxOrKey(shown->info.itemId) && shown->itemRow->type != ItemType::ChoiceBox);
}

// The smallest of four limits wins. With 50 held, 12 wanted and 4 keys it is min(50, 30, 12) = 12,
// then 4 for the keys. Without a key it is 0.
int BagUse::makeCanSendCount(int wanted) const {
    const GiftBag* held = gift();
    if (!held) return 0;
    const int most = std::min({held->info.count, mostGiftsAtOnce, wanted});
    const bool locked = held->row && ItemTableData::getById(held->row->keyItem);
    return locked ? std::min(most, Role::self()->GetItemCountByItemId(held->row->keyItem)) : most;
}

void BagUse::choose(int count) {
    count_ = count;
    // INT_MAX as the wish leaves only the limits of the bag, the keys and the single request.
    const int most = makeCanSendCount(INT_MAX);
    showCount(*shiyongshuliang, count, {.most = most < mostGiftsAtOnce ? most : INT_MAX});    // that limit is told
}

void BagUse::more(int by) {
    choose(makeCanSendCount(count_ + by));
    if (count_ >= mostGiftsAtOnce) toast("MAX_OPEN_GIFT", count_);
}

void BagUse::use() {
    const GiftBag* used = gift();
    if (!used || !hasRoomFor(*used)) return;
    const int itemId = used->info.itemId;
    dismiss();
    if (used->itemRow->type == ItemType::ChoiceBox) {
        playOpeningSound(itemId);
        // The whole stack is passed, not count_, because the number of boxes is chosen on the next
        // screen.
        mainScene().enterBagBoxChoose(uuid_, used->info.count);
    } else if (isSmithsBoxOrKey(itemId)) {
        openAtSmithy();
    } else if (hasAppetite(itemId, count_)) {
        const Ask ask{.wait = !foodOf(itemId), .once = true, .log = "SendData NC_ROLE_OPEN_GIFTBAG_MANY Error!"};
        // The sound plays only when the request could be sent.
        if (request(STRUCT_NC_ROLE_OEPN_GIFTBAG_MANY{uuid_, count_}, ask)) playOpeningSound(itemId);
    }
}
