#include "server/answers/Guild/PvpSiegelord/battles.h"

#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "server/answers/Guild/Hall/lords.h"

namespace server {

static float garrisonMight(int32_t cityId) {
    const auto* row = CityFightCityTableData::getById(cityId);
    return row ? float(row->level) : 0;
}

float defenceOf(int32_t cityId, const World& world) {
    const Guild* holder = findIn(guildsOf(world), warCities(world).at(cityId).holder);
    return holder ? mightOf(*holder, world) : garrisonMight(cityId);
}

static bool falls(int32_t cityId, const WarCity& city, Answer& a) {
    const Guild* attacker = findIn(guildsOf(a.world), city.attacker);
    const Guild* holder = findIn(guildsOf(a.world), city.holder);
    if (!attacker) return false;
    const float defence = holder ? mightOf(*holder, a.world) : garrisonMight(cityId);
    return mightOf(*attacker, a.world) * float(a.dice.between(75, 125)) / 100 > defence;
}

bool decideByPower(int32_t cityId, Answer& a) {
    const bool taken = falls(cityId, cityToChange(cityId, a), a);
    decideBattle(cityId, taken, a);
    return taken;
}

}    // namespace server
