/*
 * Shows a piece of equipment with its level, cost and jewels and asks the server to raise its
 * level; a second screen shows what a piece turns into and asks for that. Both are filled by
 * setEquipInfo, which also sets the equip_ that later clicks act on, so it has to run before them.
 * A successful reply goes through setEquipInfo again, to bring the screen up to date.
 */
#include "Classes/GameMain/Items/Equipment/EquipDetailLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Module.h"
#include "protocol/equipment.h"

// ---- The details

SCREEN(EquipDetailLayer, "EquipDetail")

void EquipDetailLayer::describe(Spec& s) {
    s.file("EquipDetail")
        .click("EquipStrongClick", &Self::EquipStrongClick, "EquipStrong")
        .click("EquipReplaceClick", &Self::EquipReplaceClick, "EquipReplace")
        .click("EquipInsertClick", &Self::EquipInsertClick, "EquipInsert")
        .click("InsertClick", &Self::InsertClick)
        .click("Close", &Self::Close)
        .reply(&Self::LvUpResult);
}

void EquipDetailLayer::setOperatorState() {
    PopLayerInterface::setOperatorState();
    NodeButtons->setVisible(true);
}

void EquipDetailLayer::setCheeckState() {
    PopLayerInterface::setCheeckState();
    NodeButtons->setVisible(false);
}

void EquipDetailLayer::setEquipInfo(const Equip& equip) {
    equip_ = &equip;
    showNameInQuality(*EquipName, equip);
    initItemIconWithID(*EquipIcon, equip.info.itemId);
    lblGold2->setString("%d", Role::self()->GetRoleValue(RV_SILVER));
    lblLv->setString("%d", equip.info.level);
    int kind = 0, base = 0, current = 0;
    float ofLevel = 0, factor = 0;
    // The call fills all its arguments at once; only the name, the base and the level's share are
    // shown here.
    if (std::string name; equip.getTypeAndValue(kind, base, name, ofLevel, factor, current)) {
        lblValueType->setString(name);
        lblValueBase->setString("%d", base);
        lblValueExtra->setString("%.2f", ofLevel);
    }
    if (const EquipLvTableData* level = equip.getCurrentEquipLvData()) {
        lblCost->setString("%d", level->money);
        lblRate->setString("%d", level->successRate);
    }
    // Brings the buttons back even after setCheeckState, so whoever wants them hidden has to call
    // that after setEquipInfo.
    NodeButtons->setVisible(true);
    showJewels(equip);
}

void EquipDetailLayer::showJewels(const Equip& equip) {
    // Only equipment of jewelKind 1 shows its holes; a piece without a table row shows none.
    NodeHoles->setVisible(equip.row && equip.row->jewelKind == 1);
    for (size_t hole = 0; hole < std::size(jewel_); ++hole) {
        const Jewel* jewel = Role::self()->bag.find<Jewel>(equip.jewels[hole]);
        // A hole whose uuid finds no jewel in the bag has its icon hidden, which also clears what
        // an earlier piece left there.
        jewel_[hole]->setVisible(jewel && initItemIconWithID(*jewel_[hole], jewel->info.itemId));
    }
}

void EquipDetailLayer::EquipStrongClick() {
    // The building's gate is asked first, and the server's only if that one is open.
    if (buildingOpen(Building::Strengthening) && serverAllows(Module::Strengthening))
        request(STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST{equip_.uuid}, {.once = true});
}

void EquipDetailLayer::EquipReplaceClick() {
    // The choice needs both the wearer and the slot, and the slot is known only from the table
    // row.
    if (const Equip* equip = equip_.get(); equip && equip->row) mainScene().selectEquip(equip->info.ownerUuid, equip->row->slot);
}

void EquipDetailLayer::InsertClick() { mainScene().selectJewel(0, equip_.uuid); }

void EquipDetailLayer::Close() {
    dismiss();
    // The level or the jewels may have changed while this was open, so the page below is drawn
    // again.
    refreshPageBelow(equip_.get());
}

void EquipDetailLayer::LvUpResult(const STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE& r) {
    // The server's result is the index, so the order matters: 0 is success, 1 a failed try, 4 a
    // role level that is too low. From 5 on the unknown text is used.
    static constexpr const char* texts[] = {"EQUIP_LVUP_SUCCEED", "EQUIP_LVUP_FAILD", "EQUIP_LVUP_GOLD_NOT_ENOUGH",
                                            "EQUIP_LVUP_TOP", "EQUIP_LVUP_ROLE_LV_TO_LOW"};
    // The piece is found by the reply's uuid, not through equip_; if it is gone, there is no toast
    // either.
    Equip* equip = Role::self()->getEquipByUUID(r.equipUuid);
    if (!equip) return;
    // The new level is written only on success, and before setEquipInfo below, which reads it for
    // the labels and the next cost.
    if (r.result == 0) equip->info.level = uint8_t(r.value1);
    toast(r.result < std::size(texts) ? texts[r.result] : "EQUIP_LVUP_GOLD_UNKNOWN");
    setEquipInfo(*equip);
}

// ---- The transformation

SCREEN(EquipTransformLayer)

void EquipTransformLayer::describe(Spec& s) {
    s.click("menuCallbackStartTransform", &Self::start).click("Close", &Self::goToSmith).reply(&Self::setTransformResult);
}

void EquipTransformLayer::setEquipInfo(const Equip& equip) {
    equip_ = &equip;
    showNameInQuality(*EquipName, equip);
    initItemIconWithID(*miSrcItem, equip.info.itemId);
    lblSrcLv->setString("%d", equip.info.level);
    lblSrcBaseValue->setString("%d", equip.row ? equip.row->baseValue : 0);
    lblReturnGold->setString("%d", equip.CalculateReturnGold());

    const EquipTransformTableData* row = EquipTransformTableData::getById(equip.info.itemId);
    // A piece without a transformation gives the id 0. Whether there is a result is then decided
    // by its two rows, since the value comes from one and the name and icon need the item to
    // exist.
    const Equip result = sampleOf(row ? row->result : 0);
    const bool transforms = result.row && result.itemRow;
    miDstItem->setVisible(transforms && initItemIconWithID(*miDstItem, result.info.itemId));
    if (transforms) showNameInQuality(*DstEquipName, result);
    else DstEquipName->setString("0");
    lblDstValue->setString("%d", transforms ? result.row->baseValue : 0);
    // Passing null hides all the costs, so none are left over from a piece shown before.
    showCosts(transforms ? row : nullptr);
}

void EquipTransformLayer::showCosts(const EquipTransformTableData* row) {
    for (int i = 0; i < cost_.size(); ++i) {
        // Places beyond the row's costs get null and are hidden: with two costs, the third place
        // and those after it stay empty.
        const ItemCount* cost = row && i < std::ssize(row->costs) ? &row->costs[size_t(i)] : nullptr;
        cost_[i]->setVisible(cost && initItemIconWithID(*costIcon_[i], cost->itemId));
        // Owned comes first, then needed: 3 in the bag of 5 required reads "3/5".
        if (cost) costCount_[i]->setString("%d/%d", Role::self()->GetItemCountByItemId(cost->itemId), cost->count);
    }
}

void EquipTransformLayer::start() { request(STRUCT_NCS_ROLE_EQUIP_TRANSFORM_REQUEST{equip_.uuid}, {.once = true}); }

void EquipTransformLayer::goToSmith() {
    dismiss();
    mainScene().enterEquipDetail(equip_.get(), true);
}

void EquipTransformLayer::setTransformResult(const STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE& r) {
    // Refusals end here, with the codes from 4 to 255 sharing one text, so the lines below run
    // only after a success.
    if (!passed(r.result, {{1, "EQUIP_TRANSFORM_NOT_ENOUGH"},
                           {2, "EQUIP_TRANSFORM_CANNOT_TRANSFORM"},
                           {3, nullptr},
                           {4, 255, "EQUIP_LVUP_GOLD_UNKNOWN"}}))
        return;
    // Comes before the details are opened, because they take their piece from the equip_ set here.
    if (const Equip* equip = Role::self()->getEquipByUUID(r.equipUuid)) setEquipInfo(*equip);
    toast("EQUIP_TRANSFORM_SUCCEED");
    mainScene().enterEquipDetail(equip_.get(), true);
}
