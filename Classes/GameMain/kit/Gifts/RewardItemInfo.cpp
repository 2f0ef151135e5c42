// One reward with its description. When the player confirms, it flies to where such things are counted.
#include "Classes/GameMain/kit/Gifts/newLevel.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/reward.h"

// There are two ways out. The buttons go through confirm, which lets the item fly; touchLayer
// closes without a flight. Both then offer the level-up notice, and the city is revealed only if
// that doesn't open.
class RewardItemInfo : public Screen<RewardItemInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("RewardItemInfoCCB").click("OKClick", &Self::confirm, "OK").click("closeBtnClick", &Self::confirm);
    }
    void setData(int itemId, int count, bool refresh, int64_t uuid);

private:
    void confirm();
    void touchLayer() override;
    void onClose() override;

    int itemId_ = 0;
    bool refreshesTasks_ = false, confirmed_ = false;
    BIND(Sprite, ItemIcon)
    BIND(Label, ItemName, ItemInfo, lblCount)
};
SCREEN(RewardItemInfo, "RewardIteminfoCCB")

void GameMainScene::enterRewardItemInfo(int itemId, int count, bool refresh, int64_t uuid) {
    const CrashFuncTracer trace("GameMainScene::enterRewardItemInfo");
    if (auto* s = pop<RewardItemInfo>(2, 1002)) {
        s->setData(itemId, count, refresh, uuid);
        s->setVisible(true);
    }
}

void RewardItemInfo::setData(int itemId, int count, bool refresh, int64_t uuid) {
    itemId_ = itemId;
    refreshesTasks_ = refresh;
    confirmed_ = false;
    if (refresh) setOperatorState();
    else setCheeckState();
    lblCount->setString("%d", count);
    // A count of 0 or less hides the number, though its text has been set.
    lblCount->setVisible(count > 0);

    const ItemTableData* row = ItemTableData::getById(itemId);
    ItemName->setString(row ? row->name : "");
    ItemInfo->setString(row ? row->description : "");
    ItemIcon->setVisible(row != nullptr);
    // An item without a row leaves the dialog open with blank texts and a hidden icon, and can
    // still be confirmed.
    if (!row) return;
    initItemIconWithID(*ItemIcon, itemId);
    // The icon of a treasure depends on the very piece in the bag, hence the lookup by uuid. If
    // the bag has no such piece, the plain item icon stays.
    const Item* owned = Role::self()->bag.getByUUID(uuid);
    if (owned && owned->itemRow && owned->itemRow->type == ItemType::Treasure) addTreasureSkillIconWithUUID(*ItemIcon, owned);
}

void RewardItemInfo::confirm() {
    // A second tap returns here, so the item flies once and the level is checked once per setData.
    if (std::exchange(confirmed_, true)) return;
    // The flight starts before the dismissal, while the icon still has its place on the stage to
    // convert into world coordinates.
    mainScene().flyAnimation_RewardItem({.kind = DropKind::Item, .id = itemId_}, ItemIcon->convertToWorldSpaceAR({}));
    dismiss();
    // The order matters: celebrateNewLevel is asked first because it opens the notice or clears
    // the noted level as it answers. Unlike touchLayer, this also leaves the city alone while
    // isGuidePass holds.
    if (!celebrateNewLevel() && !isGuidePass()) calls::revealCity();
}

void RewardItemInfo::touchLayer() {
    PopLayerInterface::touchLayer();
    if (!celebrateNewLevel()) calls::revealCity();
}

void RewardItemInfo::onClose() {
    // The task list is refreshed on closing, whichever way the dialog went, but only if setData
    // was told to.
    if (refreshesTasks_) mainScene().updateTaskLayer(false);
}
