/*
 * Chooses what a hero should put on, and leads the replies about equipment back to his page.
 * betterThingsFor builds a request from the player's free pieces without changing the hero or the
 * player. The replies then work on the shared role data and enter the hero's page again, with a
 * shake that says which part of it pops. For a list of changed items, getHeroInfoShakeType works
 * out that shake.
 */
#include "Classes/GameMain/Heroes/LineUp/lineup.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LineupBonuses.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/equipment.h"
#include "protocol/hero.h"

// ---- Rules

static bool isFreeFor(const Equip& equip, int slot) { return equip.row && equip.row->slot == slot && !equip.info.ownerUuid; }

// Pairs compare by grade first, and by fight points only between equal grades: grade 3 with 100
// points beats grade 2 with 900. No piece, or one without a table row, ranks {0, 0}.
static std::pair<int, int> rankOf(const Equip* equip) {
    if (!equip || !equip->row) return {};
    return {equip->row->equipGrade, RoleAssist::calculateFightPoint_Equip(equip)};
}

STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST betterThingsFor(const Hero& hero) {
    const Role& player = *Role::self();
    STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST things{hero.info.uuid};
    // A copy, so that weakens judges each piece against the choices already made for earlier
    // slots, while the real hero stays as he is until the server answers.
    Hero changed = hero;    // wears what has been chosen
    LineupBonuses shared;
    for (int slot = 0; slot < equipSlots; ++slot) {
        const Equip* best = player.getEquipByUUID(hero.equips[slot]);
        // The search starts from the worn piece and asks for a strictly higher rank, so a piece of
        // equal rank never replaces it. The dear test, weakens, comes last and runs only for
        // pieces that are free and rank higher.
        for (const auto& [uuid, equip] : player.getAllEquip())
            if (isFreeFor(*equip, slot) && rankOf(equip) > rankOf(best) && !weakens(changed, *equip, shared)) best = equip;
        if (!best || best->info.uuid == hero.equips[slot]) continue;
        changed.equips[slot] = best->info.uuid;
        things.equips.push_back(best->info.uuid);
    }
    // A treasure is only proposed for an empty place. One that he wears is never exchanged, even
    // for a higher one.
    if (!hero.treasure && FunctionInterface::isFunctionOpened(Building::Treasures, false))
        if (const Treasure* best = player.bag.getHightestTreasure(false)) things.treasureUuid = best->info.uuid;
    return things;
}

bool hasFreeEquipment(int slot) {
    return std::ranges::any_of(Role::self()->getAllEquip(), [=](const auto& entry) { return isFreeFor(*entry.second, slot); });
}

// A hero anywhere in the list wins. Otherwise the first item alone decides, and an empty list is
// looked up as id 0.
HeroInfoShakeType GameMainScene::getHeroInfoShakeType(const std::vector<ROLE_ITEM_INFO>& changed) {
    if (std::ranges::any_of(changed, [](const ROLE_ITEM_INFO& item) { return HeroTableData::getById(item.itemId); }))
        return Shake::Figure;
    const int first = changed.empty() ? 0 : changed.front().itemId;
    // The cast turns a negative slot into a huge number, so one comparison rejects both ends of
    // the range. Slot 1 gives shake 5.
    if (const EquipTableData* equip = EquipTableData::getById(first); equip && unsigned(equip->slot) < equipSlots)
        return Shake::ofSlot[equip->slot];
    const ItemTableData* item = ItemTableData::getById(first);
    return item && item->type == ItemType::Treasure ? Shake::Treasure : Shake::None;
}

// ---- Replies. Each leads back to the hero.

// But not this one: the update of the items that follows it does.
static void noteEquipped(const STRUCT_NCS_ROLE_QUICK_EQUIP_RESPONSE& r) {
    for (const int64_t uuid : r.equips) Role::self()->deleteNewEquipUUIDByUUID(uuid);
}

static void showStrengthened(const STRUCT_NS_ROLE_EQUIP_QUICK_STRENGTH& r) {
    if (r.result != 0) return toast("EQUIP_LVUP_FAILD");
    if (r.equipUuids.empty()) return;
    role<RoleEquipment>().equipNodeUuids = r.equipUuids;
    // The hero is found as the owner of the first strengthened piece. If that piece isn't in the
    // bag, there is neither sound nor page.
    if (const Item* first = Role::self()->bag.getByUUID(r.equipUuids.front())) {
        Sound::playSound("Sound/qianghua.ogg");
        mainScene().enterFightHeroInfo(first->info.ownerUuid, Shake::None);
    }
}

static void showTakenOff(const STRUCT_NC_ROLE_CANCEL_ALL_EQUIP_RTN& r) {
    if (r.result == 0) mainScene().enterFightHeroInfo(r.heroUuid, Shake::None);
}

static const SceneRows shown{noteEquipped, showStrengthened, showTakenOff};
