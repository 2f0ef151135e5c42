/*
 * Picks the pieces to melt and sends them off, for the furnace and the batch pop-up alike. The
 * price is checked here before confirmUse gets the request.
 */
#include "Classes/GameMain/Items/EquipRecycle/composing.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/equipment.h"

bool isClassOpen(const EquipQualityTableData& row) { return Role::self()->GetRoleValue(RV_LEVEL) >= row.unlockLevel; }

std::vector<int64_t> toMelt(int classId, size_t atMost) {
    std::vector<int64_t> pieces;
    for (const Equip* piece : Role::self()->getQualityEquip(classId)) pieces.push_back(piece->info.uuid);
    // The sort below is stable, so this reversed order survives among the fresh pieces and among
    // the grown ones.
    std::ranges::reverse(pieces);
    std::ranges::stable_sort(pieces, {}, [](int64_t uuid) { return hasGrown(uuid); });    // the fresh ones first
    pieces.resize(std::min(pieces.size(), atMost));
    return pieces;
}

void composeEquipment(int classId, const std::vector<int64_t>& pieces) {
    const EquipQualityTableData* row = EquipQualityTableData::getById(classId);
    // Priced by result: 8 pieces at four each cost twice composeCost. Silver that just covers it
    // is enough.
    if (row && int64_t(pieces.size()) / piecesForOne * row->composeCost > Role::self()->GetRoleValue(RV_SILVER))
        return mainScene().enterCommGoldTip();
    confirmUse(pieces, mainScene(), STRUCT_NCS_ROLE_EQUIP_HECHENG{pieces},
               {.wait = true, .once = true, .log = "SendData NCS_ROLE_EQUIP_HECHENG Error!"});
}
