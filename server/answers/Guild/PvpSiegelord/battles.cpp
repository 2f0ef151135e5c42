/*
 * Settles a battle by comparing might instead of playing it out. The attacker's might is varied by
 * chance, the defender's is not, and the outcome goes to decideBattle, which records it and hands
 * the city over.
 */
#include "server/answers/Guild/PvpSiegelord/battles.h"

#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "server/answers/Guild/Hall/lords.h"

namespace server {

static float garrisonMight(int32_t cityId) {
    // The level of the city stands in for might; a city without a row has none.
    const auto* row = CityFightCityTableData::getById(cityId);
    return row ? float(row->level) : 0;
}

float defenceOf(int32_t cityId, const World& world) {
    const Guild* holder = findIn(guildsOf(world), warCities(world).at(cityId).holder);
    return holder ? mightOf(*holder, world) : garrisonMight(cityId);
}

static bool falls(int32_t cityId, Answer& a) {
    const Guild* attacker = findIn(guildsOf(a.world), warCities(a.world).at(cityId).attacker);
    // Might of 100 counts as 75 to 125, and a draw leaves the city standing. Without an attacker
    // it can't fall.
    return attacker && mightOf(*attacker, a.world) * float(a.dice.between(75, 125)) / 100 > defenceOf(cityId, a.world);
}

bool decideByPower(int32_t cityId, Answer& a) {
    const bool taken = falls(cityId, a);
    // The outcome is worked out first, because this call may change the holder whose might was
    // just compared.
    decideBattle(cityId, taken, a);
    return taken;
}

}    // namespace server
