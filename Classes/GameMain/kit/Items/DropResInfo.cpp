/*
 * Shows an item by its id and keeps that id for the tap; an id without a row replaces the kept one
 * but leaves the picture and texts unchanged.
 */
#include "Classes/GameMain/kit/Items/DropResInfo.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(DropResInfo)

void DropResInfo::setData(int itemId, int count) {
    itemId_ = itemId;
    const ItemTableData* row = ItemTableData::getById(itemId);
    if (!row) return;
    name->setString(row->name);
    initItemIconWithID(*icon, itemId);
    lv->setString("x%d", count);
}

void DropResInfo::iconClick() { mainScene().enterItemInfoSecondPop(itemId_); }
