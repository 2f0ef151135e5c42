/*
 * Answers the questions that the mansion's pages share: how the building looks, which masters are
 * listed and in what order, and which tabs deserve a red dot. The answers are worked out at the
 * time of the call from the role's data and the static tables, and nothing is cached here. The
 * exception is whether a master has been shown, which lives in the user defaults under a key of
 * role and master. noteShown therefore changes what isNew, hasNewMaster and the order of
 * listedMasters say next.
 */
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/Core/role/StoredMarks.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "base/UserDefaults.h"
#include "stage/Sprite.h"

#include <algorithm>

namespace mansion {

// ---- The building

const ZhuGongLevelTableData* levelRow() { return ZhuGongLevelTableData::getById(std::max(role<RoleMansion>().level, 1)); }

const ZhuGongQualityTableData* gradeOf(const ZhuGongLevelTableData* row) {
    return row ? ZhuGongQualityTableData::getById(row->quality) : nullptr;
}

stage::Color colorOf(const ZhuGongQualityTableData& grade) {
    return {uint8_t(grade.red), uint8_t(grade.green), uint8_t(grade.blue)};
}

bool showYard(stage::Sprite& ground) {
    const ZhuGongQualityTableData* grade = gradeOf(levelRow());
    return grade && ground.initWithFile(grade->building);
}

// ---- Masters

static std::string shownKey(int master) { return format("master_%d_%d", Role::self()->roleId, master); }

bool owns(int master) { return role<RoleMansion>().masters.contains(master); }
bool wasShown(int master) { return userDefaults().getInt(shownKey(master), -1) != -1; }
void noteShown(int master) { noteVisit(shownKey(master)); }

static bool isListed(const MasterTableData& row) { return !row.hidden && row.sex == Role::self()->GetRoleValue(RV_SEX); }

bool isNew(const MasterTableData& row) {
    constexpr int bought = 1;
    // A master who isn't listed can't be new: he has no cell in the strip, so the player would
    // have no way to make the dot go.
    return row.source != bought && isListed(row) && owns(row.id) && !wasShown(row.id);
}

std::vector<const MasterTableData*> listedMasters() {
    std::vector<const MasterTableData*> rows;
    for (const auto [id, row] : MasterTableData::dataMap)
        if (isListed(*row)) rows.push_back(row);
    // Greater comes first in each part: an owned master of order 3 stands before a missing one of
    // order 9. Equal ones keep the order of the table.
    std::ranges::stable_sort(rows, std::greater(),
                             [](const MasterTableData* row) { return std::tuple(isNew(*row), owns(row->id), row->order); });
    return rows;
}

// ---- Red dots

bool hasNewMaster() {
    for (const auto [id, row] : MasterTableData::dataMap)
        if (isNew(*row)) return true;
    return false;
}

bool canRenovate() {
    // Takes the level as it is, not levelRow(), which would turn 0 into 1. At the highest level
    // the next row is missing and the answer is no.
    const ZhuGongLevelTableData* row = ZhuGongLevelTableData::getById(role<RoleMansion>().level);
    return row && ZhuGongLevelTableData::getById(row->id + 1) && Role::self()->GetItemCountByItemId(timber) >= row->materials;
}

int lastOpenStatue() {
    int last = 0;
    // The last open one in stored order wins, not the highest id.
    for (const MasterShenXiangInfo& statue : role<RoleMansion>().statues)
        if (statue.open) last = statue.id;
    return last;
}

bool canOpenStatue() { return lastOpenStatue() < RoleAssist::getMasterShenXiangOpenId(role<RoleMansion>().level); }

bool hasFreePost() {
    constexpr int lastAssistant = 14;
    const int lastPost = RoleAssist::getJinWeiOpenCountByMasterLv(role<RoleMansion>().level);
    int guards = 0;
    for (const auto& [uuid, hero] : Role::self()->bag.heroes) guards += hero->info.relationSlot > lastAssistant;
    // Slots above 14 belong to guards, and lastPost is numbered on from there. With lastPost 16
    // and one guard, 15 is above 14 and a post is free; with two guards it isn't.
    return lastPost - guards > lastAssistant;
}

bool isPatrolBack() {
    constexpr int back = 2;
    return role<RoleMansion>().patrol.state == back;
}

}    // namespace mansion
