// The city fights: two events in which a player conquers cities with hired heroes. They are twins: the new one has ten cities,
// the daily one those of a chapter. Game and server share all of this.
#pragma once

#include "Classes/public/names/RoleValues.h"
#include "protocol/cityfight.h"

#include <optional>

class RoleItemsAttr;
struct CityFightHero;
struct CityFightTactic;

// A row of either table.
struct City {
    int id = 0;
    std::string name, battleFile, picture;
    bool boss = false;             // the battle has other music
    int sweepStars = 0;            // whoever has won so many may sweep it in later seasons,
    int price = 0;                 // for so many ingots;
    int stars = 0, seconds = 0;    // that counts as a victory with these
};

// What a player has of a city, whichever record keeps it. Heroes and tactics stand at their places; 0 is an empty one.
struct CityRecord {
    template<class R>
    explicit CityRecord(R& r)
        : stars(r.stars), bestSeconds(r.bestSeconds), costBuys(r.costBuys), heroes(r.heroes), tactics(r.tactics) {}
    int32_t &stars, &bestSeconds, &costBuys;
    std::vector<int32_t>&heroes, &tactics;
};

struct CityMode {
    bool daily;
    ROLE_ATTR_VALUES energy;

    std::vector<City> cities(int chapter) const;    // in their order; only the daily fight has chapters
    std::optional<City> city(int chapter, int id) const;
    std::vector<int> heroes() const;     // for hire, in their order
    std::vector<int> tactics() const;    // each at all its levels
    const CityFightHero* hero(int id) const;
    const CityFightTactic* tactic(int id) const;
    int costOf(const RoleItemsAttr& bag, int heroId) const;
    int costOf(const RoleItemsAttr& bag, const CityRecord&) const;
};
inline constexpr CityMode newCities{false, RV_NEW_PVE_ENERGY}, dailyCities{true, RV_PVE_ENERGY};

namespace cityfight {

inline constexpr int firstLevel = 50, fullEnergy = 30, sweepsADay = 5;
inline constexpr int heroPlaces = 8, tacticPlaces = 2;
inline constexpr int moreCostPrice = 100, moreCost = 20, costBuysAllowed = 1;

int capacityOf(const CityRecord&);    // what a line-up may cost

// Where a hero or a tactic would go, or why he can't. A tactic takes the place of another of its kind.
enum class Refusal { None, Full, TooDear, There, SameHero };
struct Choice {
    int place = 0;
    Refusal refusal = Refusal::None;
};
Choice placeForHero(const CityMode&, const RoleItemsAttr& bag, const CityRecord&, int heroId);
Choice placeForTactic(const CityMode&, const RoleItemsAttr& bag, const CityRecord&, int tacticId);
void put(std::vector<int32_t>& places, size_t count, int place, int id);    // what has no places yet gets them

bool isBetter(int stars, int seconds, const CityRecord& than);
bool allowsSweep(const CityMode&, const City&, int stars);                       // that he has won there in an earlier season
void carryOn(const CityMode&, const CityRecord& won, const CityRecord& next);    // the line-up, after a first victory

// The signature of a result.
std::string digestOf(int city, uint8_t grainLeft, const std::map<int32_t, int32_t>& powers);

}    // namespace cityfight
