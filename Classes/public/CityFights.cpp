/*
 * Hides the two events behind one interface. CityMode picks the tables by its daily flag and
 * brings their rows into common types, so the functions in cityfight need the flag only where the
 * rules differ. placeForHero() and placeForTactic() merely judge a choice and change nothing;
 * put() writes an id to its place. A CityRecord consists of references, so what is written through
 * it lands in the record it was made from.
 */
#include "Classes/public/CityFights.h"

#include "Classes/public/BattleRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/CountOn.h"

// ================================================================ The tables of a mode

template<class Row> static City cityOf(const Row& row, const std::string& picture) {
    // The values fill City in the order of its members, so a change to that order has to be made
    // here, too.
    return {row.id, row.name, row.battleFile, picture, row.boss, row.sweepStars, row.price, row.star, row.time};
}

std::vector<City> CityMode::cities(int chapter) const {
    std::vector<City> all;
    if (daily) {
        if (const auto* row = FightPveChapterTableData::getById(chapter))
            for (const FightPveGateTmpl& gate : row->gates) all.push_back(cityOf(gate, gate.picture));
        return all;
    }
    // The chapter plays no part here. Pictures come from a second table under the same id, and a
    // city without a row there gets an empty one.
    for (const auto& [id, row] : NewPveGateTableData::dataMap) {
        const SweepCityTableData* picture = SweepCityTableData::getById(id);
        all.push_back(cityOf(*row, picture ? picture->picture : ""));
    }
    return all;
}

std::optional<City> CityMode::city(int chapter, int id) const {
    for (City& city : cities(chapter))
        if (city.id == id) return std::move(city);
    return {};
}

template<class T> static std::vector<int> heroesIn() {
    std::vector<const T*> rows;
    for (const auto& [id, row] : T::dataMap)
        if (!row->hidden) rows.push_back(row);
    // The display order is a column of its own, so the rows are collected first and then sorted by
    // it. Hidden rows are left out of the list, though hero() doesn't filter them.
    std::ranges::sort(rows, {}, &T::order);
    std::vector<int> ids;
    for (const T* row : rows) ids.push_back(row->id);
    return ids;
}
std::vector<int> CityMode::heroes() const { return daily ? heroesIn<FightPveHeroTableData>() : heroesIn<NewPveHeroTableData>(); }

template<class T> static std::vector<int> tacticsIn() {
    std::vector<int> ids;
    for (const auto& [id, row] : T::dataMap)
        if (row->listed) ids.push_back(id);
    return ids;
}
std::vector<int> CityMode::tactics() const {
    return daily ? tacticsIn<FightPveZhanFaTableData>() : tacticsIn<NewPveZhanFaTableData>();
}

const CityFightHero* CityMode::hero(int id) const {
    if (daily) return FightPveHeroTableData::getById(id);
    return NewPveHeroTableData::getById(id);
}
const CityFightTactic* CityMode::tactic(int id) const {
    if (daily) return FightPveZhanFaTableData::getById(id);
    return NewPveZhanFaTableData::getById(id);
}

int CityMode::costOf(const RoleItemsAttr& bag, int heroId) const {
    return daily ? RoleAssist::GetRoleFightPveHeroCost(bag, heroId) : RoleAssist::GetRoleNewPveHeroCost(bag, heroId);
}
int CityMode::costOf(const RoleItemsAttr& bag, const CityRecord& r) const {
    return daily ? RoleAssist::GetRoleFightPveTotleCost(bag, r.heroes, r.tactics)
                 : RoleAssist::GetRoleNewPveTotleCost(bag, r.heroes, r.tactics);
}

// ================================================================ The line-up

namespace cityfight {

// One buy raises the capacity from 80 to 100.
int capacityOf(const CityRecord& r) { return plus(80, product(moreCost, r.costBuys)); }

// Without a 0 this gives the size of the list. A list that is still empty or short thus yields its
// next place, which put() can create; a full one yields a number that the callers refuse.
static int firstFree(const std::vector<int32_t>& places) { return int(std::ranges::find(places, 0) - places.begin()); }

Choice placeForHero(const CityMode& mode, const RoleItemsAttr& bag, const CityRecord& r, int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const auto isSameHero = [hero](int id) {
        const HeroTableData* other = HeroTableData::getById(id);
        return hero && other && other->group == hero->group;
    };
    // The order of the tests decides which refusal is reported when several apply: a full line-up
    // comes before the cost, and the cost before duplicates.
    const int place = firstFree(r.heroes);
    if (place >= heroPlaces) return {place, Refusal::Full};
    if (capacityOf(r) < plus(mode.costOf(bag, r), mode.costOf(bag, heroId))) return {place, Refusal::TooDear};
    // Asked before the group, because a hero with the same id is of the same group, too, and would
    // be reported as SameHero.
    if (std::ranges::count(r.heroes, heroId)) return {place, Refusal::There};
    if (std::ranges::any_of(r.heroes, isSameHero)) return {place, Refusal::SameHero};
    return {place};
}

Choice placeForTactic(const CityMode& mode, const RoleItemsAttr& bag, const CityRecord& r, int tacticId) {
    const CityFightTactic* tactic = mode.tactic(tacticId);
    const auto isOfItsKind = [&](int id) {
        const CityFightTactic* other = mode.tactic(id);
        return tactic && other && other->kind == tactic->kind;
    };
    // A tactic of the same kind is looked for first, so a swap works even when both places are
    // taken. An unknown tactic matches none and goes to the first free place.
    const auto same = std::ranges::find_if(r.tactics, isOfItsKind);
    const int place = same != r.tactics.end() ? int(same - r.tactics.begin()) : firstFree(r.tactics);
    if (place >= tacticPlaces) return {place, Refusal::Full};
    // The replaced tactic gives back its cost. With a capacity of 80 and a line-up of 78, changing
    // a tactic of 10 for one of 12 comes to 78 + 2 = 80 and still fits. The row can't be null
    // here, as isOfItsKind() matches only tactics that have one.
    const int freed = same != r.tactics.end() ? mode.tactic(*same)->cost : 0;
    if (capacityOf(r) < plus(mode.costOf(bag, r), (tactic ? tactic->cost : 0) - freed)) return {place, Refusal::TooDear};
    if (std::ranges::count(r.tactics, tacticId)) return {place, Refusal::There};
    return {place};
}

void put(std::vector<int32_t>& places, size_t count, int place, int id) {
    // New places are filled with 0, which means empty. A list that is long enough isn't cut.
    if (places.size() < count) places.resize(count);
    // As a size_t a negative place becomes huge, so it is ignored like one beyond the end.
    if (size_t(place) < places.size()) places[size_t(place)] = id;
}

// ================================================================ Results

bool isBetter(int stars, int seconds, const CityRecord& than) {
    // With equal stars the shorter time wins, and an equal time isn't better: after 3 stars in 45
    // seconds, 3 in 44 count, 3 in 45 don't.
    return stars > than.stars || (stars == than.stars && seconds < than.bestSeconds);
}

bool allowsSweep(const CityMode& mode, const City& city, int stars) {
    // The daily fight wants more stars than the row says, the new one just as many: with
    // sweepStars at 2 that is 3 against 2.
    return mode.daily ? stars > city.sweepStars : stars >= city.sweepStars;
}

void carryOn(const CityMode& mode, const CityRecord& won, const CityRecord& next) {
    // In the daily fight a line-up that the next city already has is kept; in the new one the
    // winning line-up replaces it. The const of next covers only its references, not the values
    // behind them.
    if (mode.daily && !next.heroes.empty()) return;
    next.heroes = won.heroes;
    next.tactics = won.tactics;
    next.costBuys = std::max(next.costBuys, won.costBuys);    // else he couldn't fight with it
}

std::string digestOf(int city, uint8_t grainLeft, const std::map<int32_t, int32_t>& powers) {
    // The grain goes in as one raw byte, not as digits: city 3 with 65 left begins "3A". The
    // powers follow in the order of the hero ids, as the map sorts them. Game and server must
    // build the same text, or their digests differ.
    std::string fields = std::to_string(city) + char(grainLeft);
    for (const auto& [hero, power] : powers) fields += std::to_string(power);
    return signedDigest(fields);
}

}    // namespace cityfight
