// What members do in a battle whom no player leads. They sign up and take places by themselves; attackers press on to the keep,
// and defenders hold what they have and win back what they can.
#include "server/answers/Guild/Hall/lords.h"
#include "base/Lookup.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/SiegeBattle/siege.h"

namespace server {

// ---- Before the battle

static std::vector<int32_t> battlesOf(const Guild& guild, const World& world) {
    std::vector<int32_t> battles;
    for (const auto& [id, city] : warCities(world))
        if (siegeOf(id, world) && takesPart(guild, id, world)) battles.push_back(id);
    return battles;
}

// Two of three come, and share themselves among the battles of their guild.
static void signUp(const Guild& guild, Answer& a) {
    const std::vector<int32_t> battles = battlesOf(guild, a.world);
    if (battles.empty()) return;
    int32_t came = 0;
    for (const auto& [id, member] : guild.members) {
        if (!isLord(id) || (id + today()) % 3 == 0 || siegeWith(id, a.world)) continue;
        const int32_t cityId = battles[size_t(came++) % battles.size()];
        cityToChange(cityId, a).signedUp.push_back(id);
        siegeToChange(cityId, a).place(id, defends(guild, cityId, a.world));
    }
    didInWar(guild, WarDeed::SignUp, came, a);
}

void letLordsSignUp(int32_t cityId, Answer& a) {
    const WarCity city = warCities(a.world).at(cityId);
    for (const int64_t id : {city.attacker, city.holder})
        if (const Guild* guild = findIn(guildsOf(a.world), id)) signUp(*guild, a);
}

static void begin(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("signup")) return;
    for (const auto& [id, city] : warCities(a.world))
        if (siegeOf(id, a.world)) fillSpots(id, a);
    for (const auto& [id, guild] : guildsOf(a.world)) signUp(guild, a);
}

// ---- In each round

static int32_t choiceOf(const Troop& troop, const Siege& siege, Dice& dice) {
    constexpr int attackChance = 85, retakeChance = 60, helpChance = 25;
    const std::vector<int32_t> roads = ground::roadsFrom(troop.at, siege.great);
    std::vector<int32_t> lost, nearer;
    for (const int32_t to : roads) {
        if (siege.strongholds.at(to).taken && to > ground::lastOfAttackers) lost.push_back(to);
        if (ground::marchesToKeep(to, siege.great) < ground::marchesToKeep(troop.at, siege.great)) nearer.push_back(to);
    }
    if (!troop.defends) return !nearer.empty() && dice.percent(attackChance) ? dice.oneOf(nearer) : 0;
    if (troop.at == ground::defendersCamp) return ground::keep;
    if (!lost.empty()) return dice.percent(retakeChance) ? dice.oneOf(lost) : 0;
    return !nearer.empty() && dice.percent(helpChance) ? dice.oneOf(nearer) : 0;
}

void letLordsChoose(int32_t cityId, Answer& a) {
    Siege& siege = siegeToChange(cityId, a);
    for (const auto& [id, troop] : std::map(siege.troops)) {
        if (troop.fell || troop.target || isAccount(id)) continue;
        const int32_t target = choiceOf(troop, siege, a.dice);
        if (!target) continue;
        siege.order(id, target);
        tellMove(cityId, id, a);
    }
}

HOOKS(onPhase(cityWar, begin))

}    // namespace server
