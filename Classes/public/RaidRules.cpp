/*
 * Derives the state of a raid from the player's record and the tables: which stages are open, who
 * defends them, which buffs count and how far he has come. Cities are addressed by id in the
 * record and by place on the map in the rules; citiesOf and placeOf link the two. Most totals come
 * from forEachStage, which walks the map in order and also visits stages that have no record yet.
 * Nothing is stored here, so each answer follows the State passed in.
 */
#include "Classes/public/RaidRules.h"

#include "Classes/public/StaticData/RaidTables.h"
#include "base/Lookup.h"
#include "protocol/treasureraid.h"

namespace raid {

// ---- Cities and stages

std::vector<int> citiesOf(int map) {
    const TreasureFightTableData* row = TreasureFightTableData::getById(map);
    if (!row) return {};
    // A row may list more cities than a map uses; those beyond the limit are cut off. An unknown
    // map has none.
    return {row->cities.begin(), row->cities.begin() + std::min<std::ptrdiff_t>(std::ssize(row->cities), cities)};
}

int placeOf(const State& state, int cityId) {
    const std::vector<int> ids = citiesOf(state.zhangId);
    const auto found = std::ranges::find(ids, cityId);
    return found == ids.end() ? -1 : int(found - ids.begin());
}

bool isLastCity(int map, int cityId) {
    const std::vector<int> ids = citiesOf(map);
    // An unknown map answers true for every city.
    return ids.empty() || ids.back() == cityId;
}

int stagesOf(int place) { return place == cities - 1 ? 1 : stagesOfACity; }

const Stage& stageOf(const State& state, int cityId, int stage) {
    // Stages without a record share this one default, so callers get a valid reference and need no
    // check for null.
    static const Stage untouched;
    const auto* city = findIn(state.zhang.cities, cityId);
    const Stage* found = city ? findIn(city->stages, stage) : nullptr;
    return found ? *found : untouched;
}

const Stage& stageAt(const State& state, Place place) {
    const std::vector<int> ids = citiesOf(state.zhangId);
    // A negative city becomes a huge number in the cast, so this one comparison catches both ends.
    // Such places are looked up under id 0.
    return stageOf(state, size_t(place.city) < ids.size() ? ids[size_t(place.city)] : 0, place.stage);
}

const TreasureHero* opponentOf(const State& state, int cityId, int stage) {
    const TreasureCityTableData* city = TreasureCityTableData::getById(cityId);
    // The cast turns a negative opponent into a huge index, which the size check then rejects with
    // null.
    const auto drawn = size_t(stageOf(state, cityId, stage).opponent);
    return city && drawn < city->defenders.size() ? &city->defenders[drawn] : nullptr;
}

// A city opens behind the one before, and with its main stage the two beside it.
bool isOpen(const State& state, Place place) {
    // The bounds are checked before any stage is looked up. An unknown map has no cities, so
    // nothing on it is open.
    if (place.city < 0 || place.city >= std::ssize(citiesOf(state.zhangId))) return false;
    if (place.stage < 0 || place.stage >= stagesOf(place.city)) return false;
    if (place.city > 0 && !stageAt(state, {place.city - 1, mainStage}).conquered) return false;
    return place.stage == mainStage || stageAt(state, {place.city, mainStage}).conquered;
}

// The order, city by city with rising stages, is part of the contract: frontOf keeps the last
// match it sees.
static void forEachStage(const State& state, auto visit) {
    const int known = int(citiesOf(state.zhangId).size());
    for (int city = 0; city < known; ++city)
        for (int stage = 0; stage < stagesOf(city); ++stage) visit(Place{city, stage}, stageAt(state, {city, stage}));
}

int wonOn(const State& state) {
    int won = 0;
    forEachStage(state, [&](Place, const Stage& stage) { won += stage.conquered; });
    return won;
}

bool isTouched(const State& state) {
    bool touched = false;
    forEachStage(state, [&](Place, const Stage& stage) { touched |= stage.fought; });
    return touched;
}

// ---- Buffs

const TreasureFightBuffTableData* chosenBuff(const Stage& stage) {
    // A choice not yet made is negative and, once cast, lies beyond the options, so it gives null.
    const auto choice = size_t(stage.buffChoice);
    return choice < stage.buffOptions.size() ? TreasureFightBuffTableData::getById(stage.buffOptions[choice]) : nullptr;
}

std::map<int, int> buffsOn(const State& state) {
    std::map<int, int> buffs;
    forEachStage(state, [&](Place, const Stage& stage) {
        // Buffs of the same kind add up: values of 5 and 10 make 15. A conquered stage adds
        // nothing until its buff is chosen.
        if (const auto* buff = stage.conquered ? chosenBuff(stage) : nullptr) buffs[buff->kind] += buff->value;
    });
    // This kind is derived from the number of won stages alone, so whatever the choices added to
    // it is removed first. Without a win the kind is absent, not 0.
    buffs.erase(wonStages);
    if (const int won = wonOn(state)) buffs[wonStages] = won * bonusOfAWonStage;
    return buffs;
}

// ---- The map

bool Front::isAfterSweep() const {
    // True when the main stages of all the swept cities still wait for a buff. Waiting side stages
    // do not count.
    int mainStages = 0;
    for (const Place& place : waiting) mainStages += place.stage == mainStage && place.city < sweptCities;
    return mainStages == sweptCities;
}

Front frontOf(const State& state) {
    Front front;
    forEachStage(state, [&](Place place, const Stage& stage) {
        if (!isOpen(state, place)) return;
        // Later cities overwrite earlier ones, so the furthest remains. With the main stages of
        // cities 0 and 1 conquered and a city 2 on the map, open ends as 2 and taken as 1.
        if (place.stage == mainStage) front.open = place.city;
        if (!stage.conquered) return;
        if (stage.buffChoice < 0) front.waiting.push_back(place);
        if (place.stage != mainStage) return;
        front.taken = place.city;
        // Set together with taken, so it speaks of that same city and not of earlier ones, which
        // may still be in waiting.
        front.buffChosen = stage.buffChoice >= 0;
    });
    return front;
}

}    // namespace raid
