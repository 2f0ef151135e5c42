/*
 * Fills one grid cell with either a divine weapon or a stack of shards, found in the player's bag
 * by UUID. show() looks the item up and hands it to the setter that fits its class. Both setters
 * draw on the same nodes, so each one also has to hide what the other may have left visible. The
 * cell keeps only the UUID, and a tap looks the item up again, since it may have gone in the
 * meantime.
 */
#include "Classes/GameMain/Items/DivineWeapon/EquipRecycleSWCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

SCREEN(EquipRecycleSWCCB)

const ShenBingTableData* weaponOf(const ItemPiece& piece) {
    // The weapon is the first item that the shard's drop id yields. Without a row there is nothing
    // to follow and the answer is null, which callers have to check.
    return piece.row ? ShenBingTableData::getById(getFirstDropItemId(piece.row->dropId)) : nullptr;
}

LongGrid::Cells EquipRecycleSWCCB::gridOf(const Callback<Node*, size_t>& fill) {
    return {.make = []() -> Node* { return createInstance(); }, .fill = fill, .pitch = {110, 128}, .columns = 5};
}

void EquipRecycleSWCCB::show(int64_t id) {
    uuid = id;
    const Item* thing = Role::self()->bag.getByUUID(id);
    setVisible(thing);    // composed or taken apart since
    // A dynamic_cast of null gives null, so for an item that is gone neither setter runs and the
    // cell just stays hidden.
    if (const auto* weapon = dynamic_cast<const ShenBing*>(thing)) setData(*weapon);
    if (const auto* piece = dynamic_cast<const ItemPiece*>(thing)) setPiece(*piece);
}

void EquipRecycleSWCCB::setData(const ShenBing& weapon) {
    NodePiece->setVisible(false);
    setSelect(false);
    initShenBingIconWithUUID(*icon, uuid);
    marks_.show(weapon);
    zhuangbei->setVisible(weapon.info.ownerUuid > 0);
}

void EquipRecycleSWCCB::setPiece(const ItemPiece& piece) {
    for (Node* part : std::initializer_list<Node*>{&*Selected, &*zhuangbei, &*marks_.awakening, &*marks_.forging})
        part->setVisible(false);
    marks_.stage->show(0);
    NodePiece->setVisible(true);
    Mark_canCom->setVisible(piece.isEnough());
    // Shows owned against needed, as in 12/30; a piece without a table row shows 0 as needed.
    num->setString("%d/%d", piece.info.count, piece.row ? piece.row->needed : 0);
    initItemIconWithID(*icon, piece.info.itemId);
    if (const ShenBingTableData* weapon = weaponOf(piece)) showWeaponType(*marks_.type, *weapon);
}

void EquipRecycleSWCCB::iconClick() {
    // A callback, once set, takes over the tap completely, and none of the windows below opens.
    if (tapped) return tapped(*this);
    if (Role::self()->getShenBingByUUID(uuid)) return mainScene().enterSuperWeaponInfo(0, uuid);
    auto* piece = dynamic_cast<ItemPiece*>(Role::self()->bag.getByUUID(uuid));
    if (!piece) return;
    if (piece->isEnough()) mainScene().enterItemInfoNewPop(piece, 0);
    else mainScene().enterPropsGetDetails(piece->info.itemId, 0);
}
