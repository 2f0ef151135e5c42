/*
 * Holds the rules that follow from a battle's record and the changes that pushes make to it. The
 * queries combine the record with static rows found by id and change nothing. beginPhase, build
 * and the take overloads write into the same record in place and draw nothing, so their caller
 * redraws afterwards. An id that fits no stronghold is passed over.
 */
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"

#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"

#include <algorithm>

// ---- What follows from it

bool SiegeState::isGreat() const {
    const auto* row = CityFightCityTableData::getById(city.cityId);
    return row && row->level >= citywar::greatCity;
}

bool SiegeState::mayMoveTo(int atlasId) const {
    const auto* here = CityFightAtlasTableData::getById(city.atlasId);
    // An attacker standing in the defenders' camp can't move, and neither can a troop that waits
    // to return or has already chosen.
    if (!here || !isAlive() || city.moveTargetId || (!defends() && city.atlasId == strongholds::defendersCamp)) return false;
    // The same stronghold can have other neighbours in a great city.
    const std::vector<int>& links = isGreat() ? here->links2 : here->links1;
    return std::ranges::find(links, atlasId) != links.end();
}

int SiegeState::countOf(int buildingType) const {
    return int(std::ranges::count(city.atlases, buildingType, &CFamilyCityFightCityAtlasInfo::type));
}
bool SiegeState::hasFreeSpot() const { return countOf(0) > 0; }

const CFamilyCityFightCityAtlasInfo* SiegeState::at(int atlasId) const {
    const auto found = std::ranges::find(city.atlases, atlasId, &CFamilyCityFightCityAtlasInfo::atlasId);
    return found == city.atlases.end() ? nullptr : &*found;
}

// ---- What the server says

void SiegeState::beginPhase(int phase) {
    city.phase = phase;
    if (phase == citywar::Orders) {
        // The cost push later sets the round to the server's own number.
        countOn(city.round);
        city.moves.clear();
    }
    if (phase != citywar::Sieges) city.fightAtlasIds.clear();
    if (phase != citywar::Reckoning) return;
    // Must come before the target is cleared: from 5 with target 8 the troop lands on 8, otherwise
    // it would stay on 5.
    city.atlasId = goal();
    city.moveTargetId = 0;
    city.moves.clear();
}

static void setPlace(SiegeState& state, const CityFightRolePlaceData& place) {
    CFamilyCityFightCityAtlasInfo* stronghold = place.cityId == state.city.cityId ? state.at(place.atlasId) : nullptr;
    // The cast turns a negative index into a huge one, so one comparison guards both ends.
    if (!stronghold || size_t(place.placeIndex) >= stronghold->roleList.size()) return;
    CFamilyCityFightCityAtlasRoleInfo& slot = stronghold->roleList[size_t(place.placeIndex)];
    slot = place.roleId ? place.roleInfo : CFamilyCityFightCityAtlasRoleInfo();
    stronghold->roleCount = strongholds::membersIn(*stronghold);
}

void SiegeState::take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA& r) {
    // B is written first: if both name one slot, A's content stays.
    setPlace(*this, r.placeB);
    setPlace(*this, r.placeA);
}

void SiegeState::take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET& r) {
    if (r.cityId != city.cityId) return;
    city.atlasId = r.atlasId;
    city.moveTargetId = r.moveTargetId;
    city.moves = r.moves;
}

void SiegeState::take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST& r) {
    city.round = r.round;
    if (int32_t* engines = findIn(city.machineCounts, r.machineId)) {
        *engines = std::max(*engines - std::max(r.machineCost, 0), 0);
        // Stock 3 with cost 5 ends at 0, and an engine of that kind is then no longer carried.
        if (*engines == 0 && city.carriedMachine == r.machineId) city.carriedMachine = 0;
    }
}

void SiegeState::take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE& r) {
    city.waitingRelive = !r.relived;
    city.moveTargetId = 0;
    if (!r.relived) city.atlasId = r.atlasId;
}

void SiegeState::take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST& r) {
    for (const auto& [atlasId, attackersHoldIt] : r.sideFlags)
        if (auto* stronghold = at(atlasId)) stronghold->sideFlag = attackersHoldIt;
}

void SiegeState::take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST& r) { city.fightAtlasIds = r.atlasIds; }

void SiegeState::build(int atlasId, int type, int level) {
    if (auto* stronghold = at(atlasId)) {
        stronghold->type = type;
        stronghold->level = type ? level : 0;
    }
}
