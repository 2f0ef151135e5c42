/*
 * Checks and requests the strengthening of equipment, once or automatically, and works out the
 * next level's value and the price. After a request the screen calls beginEffect and later end,
 * and between the two further strikes are ignored. A strike that is refused goes straight to end,
 * so a tutorial step waiting for that button finishes all the same.
 */
#include "Classes/GameMain/Items/Equipment/Strikes.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Module.h"
#include "protocol/equipment.h"

NextLevel nextLevelOf(const Equip& equip) {
    NextLevel next{Equip::getEquipQiangHuaMaxLevel(equip.getEquipStrengthId(), Role::self()->GetRoleValue(RV_LEVEL))};
    // The cap is given in any case. The value needs a row for the following level: at level 9
    // without a row for 10 it stays empty.
    if (!equip.row || !Equip::getEquipLvDataByLvAndQuality(equip.itemRow->quality, equip.row->equipGrade, equip.info.level + 1))
        return next;
    ROLE_ITEM_INFO raised = equip.info;
    ++raised.level;
    next.value = mainValueAs(equip, raised);
    return next;
}

void showCostOfStrike(Label& affordable, Label& tooDear, const Equip& equip) {
    const EquipLvTableData* level = equip.getCurrentEquipLvData();
    const bool enough = level && holds(RV_SILVER, level->money, nullptr);
    affordable.setVisible(enough);
    tooDear.setVisible(level && !enough);
    if (level) (enough ? affordable : tooDear).setString("%d", level->money);
}

void Strikes::mark(const std::string& button) {
    if (button == "qianghuabtn") marked_ = Once;
    if (button == "zidongqianghuabtn") marked_ = Automatic;
}

// The order decides which message is seen: a piece at its cap is told so even if silver is lacking
// too. With a cap of 20, level 19 may still be struck and level 20 may not.
bool Strikes::mayStrike(const Equip& equip, Kind kind) const {
    const EquipLvTableData* level = equip.getCurrentEquipLvData();
    if (!buildingOpen(Building::Strengthening) || !level) return false;
    if (level->level >= nextLevelOf(equip).cap) {
        toast(kind == Automatic ? "EQUIP_LVUP_ROLE_AUTO_LV_TO_LOW" : "EQUIP_LVUP_ROLE_LV_TO_LOW");
        return false;
    }
    if (!holds(RV_SILVER, level->money, nullptr)) {
        lacksSilver_();
        return false;
    }
    return serverAllows(Module::Strengthening);
}

void Strikes::ask(const Equip* equip, Kind kind) {
    screen_.enableGuide();
    if (showing_) return;
    // Set before the checks, because end compares it with the marked button even when the strike
    // is refused.
    asked_ = kind;
    const Ask waiting{.wait = true, .once = true};
    if (!equip || !mayStrike(*equip, kind)) end();
    else if (kind == Automatic) asker_.request(STRUCT_NC_ROLE_EQUIP_AUTO_LV_UP{equip->info.uuid}, waiting);
    else asker_.request(STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST{equip->info.uuid}, waiting);
}

void Strikes::beginEffect() {
    showing_ = true;
    if (marked_ == asked_) guided_ = stage::TouchLock(&screen_);
}

void Strikes::end() {
    showing_ = false;
    guided_.release();
    // An empty mark equals neither kind, so an ordinary strike stops here. The mark is cleared
    // before the guide moves on, so one set for its next step isn't wiped.
    if (marked_ != asked_) return;
    marked_.reset();
    GuideManager::getInstance()->finishAGuide(true);
}
