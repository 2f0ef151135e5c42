/*
 * Decides whether a gift may be opened, and tells the player when it may not. passesGiftChecks
 * asks for level and key, then leads some gifts to their own screens, then asks for appetite and
 * room, and stops at the first failure. It opens nothing itself: that is left to the caller after
 * a true.
 */
#include "Classes/GameMain/kit/Items/gifts.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/ItemType.h"

static bool holdsKey(int keyItem) {
    const ItemTableData* key = ItemTableData::getById(keyItem);
    // Key 0 means that none is needed. Another number without a row counts as not held, and there
    // is no name to tell.
    if (!key) return keyItem == 0;
    if (holdsItems(keyItem, 1)) return true;
    toast("GIFT_BAG_OPEN_NEED_ITEM", key->name);
    return false;
}

bool passesGiftChecks(const GiftBag& gift) {
    constexpr int weaponExperience = 7200;
    if (gift.itemRow->type != ItemType::GiftBag) return true;
    if (gift.row && (!levelFrom(gift.row->level, "MASTER_NEED_LEVEL") || !holdsKey(gift.row->keyItem))) return false;

    const int itemId = gift.info.itemId;
    // Both screens end in the false below, so the caller doesn't open the gift as well.
    if (itemId == weaponExperience) mainScene().enterSuperWeaponQuickLvLayer(itemId);
    else if (isFedToHeroes(itemId)) mainScene().enterHeroQuickLvLayer(itemId);
    else return hasAppetite(itemId, 1) && hasRoomFor(gift);
    return false;
}

bool hasAppetite(int itemId, int count) {
    const Food* food = foodOf(itemId);
    // What isn't food counts as hungry, so food can't be null where perDay is read.
    const Appetite appetite = food ? appetiteFor(*food, count) : Appetite::Hungry;
    const bool buns = itemId == bun.itemId;
    if (appetite == Appetite::AteTooMany) toast(buns ? "BAOZI_LIMIT" : "JITUI_LIMIT", food->perDay);
    if (appetite == Appetite::Full) toast(buns ? "YI_DA_TI_LI_SHANG_XIAN" : "YI_DA_NAI_LI_SHANG_XIAN");
    return appetite == Appetite::Hungry;
}

bool hasRoomFor(const GiftBag& gift) {
    // For a choice, a single drop with items among several is enough to need room.
    const bool needsRoom =
        gift.row ? dropHoldsItems(gift.row->dropId) : gift.choice && std::ranges::any_of(gift.choice->drops, dropHoldsItems);
    return !needsRoom || bagRoom(0);
}

void openAtSmithy() {
    if (functionOpen(Building::Smith)) mainScene().enterEquipRecycle(true, 0, 0);
}

void playOpeningSound(int itemId) {
    if (foodOf(itemId)) Sound::playSound("Sound/chibaozi.ogg");
    else if (OpenBagSoundTableData::getById(itemId)) Sound::playSound("Sound/openbag.ogg");
}
