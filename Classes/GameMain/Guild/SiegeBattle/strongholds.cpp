/*
 * Turns the numbers of a stronghold into what screens show, by looking them up in the static
 * tables. Nothing is stored here, and a missing row gives a null, an empty text, a zero or a bonus
 * left out.
 */
#include "Classes/GameMain/Guild/SiegeBattle/strongholds.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/StaticData/CityWarMapTables.h"

namespace strongholds {

const CityFightBuildingTableData* buildingOf(int type, int level) {
    return CityFightBuildingTableData::getById(CityFightAssist::getCityFightBuildIndexByTypeAndLevel(type, level));
}

std::string placeOf(int atlasId) {
    const auto* row = CityFightAtlasTableData::getById(atlasId);
    return row ? row->place : "";
}
std::string nameOf(int atlasId) {
    const auto* row = CityFightAtlasTableData::getById(atlasId);
    return row ? row->name : "";
}

int capacityOf(const CFamilyCityFightCityAtlasInfo& a) {
    constexpr int camp = 1;
    // A gate held by the attackers counts as a camp of level 0. If the table has no such row, the
    // gate's own building decides.
    const auto* taken = a.sideFlag && a.atlasId == gate ? buildingOf(camp, 0) : nullptr;
    const auto* building = taken ? taken : buildingOf(a);
    return building ? building->maxRoles : 0;
}

int membersIn(const CFamilyCityFightCityAtlasInfo& a) {
    // The list has entries for empty places too, so its size would be too high.
    return int(std::ranges::count_if(a.roleList, [](const auto& place) { return place.roleId > 0; }));
}

std::vector<WarBonus> bonusesOf(const CityFightBuildingTableData& building, bool againstOthers) {
    std::vector<WarBonus> bonuses;
    for (const CityFightBuildingBuffValue& value : building.buffs) {
        const auto* buff = CityFightBuildingBuffTableData::getById(value.buff);
        const auto* target = buff && buff->targetKind ? buildingOf(buff->targetKind, 1) : nullptr;
        // A bonus with a targetKind works against one kind of building and needs that building's
        // level 1 row for its name. It is dropped without that row, or when againstOthers is
        // false. Bonuses without a target always stay.
        if (!buff || (buff->targetKind && (!target || !againstOthers))) continue;
        bonuses.push_back({target ? textOf(format("SIEGELORD_CITY_ATLATS_TESHUSHUXING_%d", buff->textId), target->name)
                                  : textOf(format("SIEGELORD_CITY_ATLATS_SHUXING_%d", buff->textId)),
                           value.percent});
    }
    return bonuses;
}

}    // namespace strongholds
