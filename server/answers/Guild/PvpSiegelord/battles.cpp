// How battles end that nobody watches: by the power of both guilds.
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/citywar.h"

namespace server {

static float garrisonMight(int32_t cityId) {
    const auto* row = CityFightCityTableData::getById(cityId);
    return row ? float(row->level) : 0;
}

static bool falls(int32_t cityId, const WarCity& city, Answer& a) {
    const Guild* attacker = findIn(guildsOf(a.world), city.attacker);
    const Guild* holder = findIn(guildsOf(a.world), city.holder);
    if (!attacker) return false;
    const float defence = holder ? mightOf(*holder, a.world) : garrisonMight(cityId);
    return mightOf(*attacker, a.world) * float(a.dice.between(75, 125)) / 100 > defence;
}

static void fight(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("battle")) return;
    for (const auto& [id, city] : std::map(warCities(a.world)))
        if (city.attacker) decideBattle(id, falls(id, city, a), a);
}

HOOKS(onPhase(cityWar, fight))

}    // namespace server
