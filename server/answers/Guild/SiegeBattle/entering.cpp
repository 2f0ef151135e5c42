// What a player sees of a battlefield: all of it when he comes, whenever that is, and each stronghold when he taps it.
#include "Classes/public/GuildRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/SiegeBattle/siege.h"

namespace server {

// ---- Strongholds

// Until the battle a guild sees its own places, with those that are free; then all see the troops that are there.
static std::vector<int32_t> whoStandsAt(int32_t id, const Siege& siege, bool defenders, int32_t phase) {
    // The two cases give different lists: before the battle one entry for each place, with 0 where
    // nobody stands, and in battle just the ids of troops that haven't fallen, without gaps. An
    // attacker who looks at stronghold 5 before the battle gets an empty list, as ids above 3
    // belong to the defenders.
    if (!citywar::isBattle(phase)) return ground::isOf(defenders, id) ? siege.membersAt(id) : std::vector<int32_t>();
    std::vector<int32_t> troops;
    for (const auto& [roleId, troop] : siege.troops)
        if (troop.at == id && !troop.fell && troop.defends == defenders) troops.push_back(roleId);
    return troops;
}

static std::vector<CFamilyCityFightCityAtlasRoleInfo> records(const std::vector<int32_t>& roleIds, const World& world) {
    std::vector<CFamilyCityFightCityAtlasRoleInfo> list;
    // A free place becomes an empty record instead of being left out, so that the position in the
    // list remains the number of the place.
    for (const int32_t id : roleIds) list.push_back(id ? troopRecord(id, world) : CFamilyCityFightCityAtlasRoleInfo());
    return list;
}

// Callers must pass an id that the siege has, since at() throws for others.
static CFamilyCityFightCityAtlasInfo strongholdRecord(int32_t id, const Siege& siege, bool seenByDefender, const World& world) {
    const Stronghold& stronghold = siege.strongholds.at(id);
    const int32_t phase = warClock(world).phase;
    // In battle the list shows whoever holds the stronghold, whichever side looks; before it, the
    // viewer's own side. So an attacker sees the defenders at a gate not yet taken, but not before
    // the battle begins.
    const bool holdersDefend = citywar::isBattle(phase) ? !stronghold.taken : seenByDefender;
    const std::vector<int32_t> there = whoStandsAt(id, siege, holdersDefend, phase);
    // roleCount leaves out the free places that roleList keeps: places of 12, 0 and 31 give a
    // count of 2 and three records.
    return {.atlasId = id,
            .type = stronghold.type,
            .level = stronghold.level,
            .roleCount = int32_t(std::ranges::count_if(there, [](int32_t roleId) { return roleId != 0; })),
            .sideFlag = stronghold.taken,
            .roleList = records(there, world)};
}

// Those of his own side who are on their way there.
static std::vector<int32_t> comersTo(int32_t id, const Siege& siege, bool defenders) {
    // A troop that stays has target 0, which is no stronghold's id, so it isn't listed as coming
    // to where it already stands.
    std::vector<int32_t> comers;
    for (const auto& [roleId, troop] : siege.troops)
        if (troop.target == id && troop.defends == defenders) comers.push_back(roleId);
    return comers;
}

static void look(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE;
    const Guild* guild = guildOf(p);
    const Siege* siege = siegeOf(ask.cityId, a.world);
    if (!guild || !siege || !takesPart(*guild, ask.cityId, a.world)) return a.refuse(Reply{citywar::NotYourFight, ask.askType});
    // The id comes from the player, and strongholdRecord would throw for one that the siege lacks.
    if (!siege->strongholds.contains(ask.atlasId)) return a.refuse(Reply{citywar::NotNow, ask.askType});
    const bool defender = defends(*guild, ask.cityId, a.world);
    Reply reply{.askType = ask.askType, .atlas = strongholdRecord(ask.atlasId, *siege, defender, a.world)};
    // The second list holds comers of the viewer's side, even where the first shows the enemy who
    // holds the place. Before the battle it stays empty.
    if (citywar::isBattle(warClock(a.world).phase))
        reply.atlas.roleList2 = records(comersTo(ask.atlasId, *siege, defender), a.world);
    a.reply(reply);
}

// ---- The whole field

static bool fightsElsewhere(const Player& p, int32_t cityId) {
    // A siege that has its outcome no longer binds him: he may look on elsewhere while others
    // still fight.
    const int32_t own = siegeWith(p.id, p.world);
    return own && own != cityId && !siegeOf(own, p.world)->outcome;
}

// Once a battle has begun, all members of both guilds may look on, but for those who fight elsewhere.
static int32_t refusalToEnter(const Player& p, const Guild& guild, int32_t cityId) {
    // The checks follow the course of the war, and the comparison with Build relies on the phases
    // being in order. Before Build no siege is needed, because enter then makes a fresh one to
    // show; from Build on a missing siege is a refusal, which lets enter read it without a test.
    const int32_t phase = warClock(p.world).phase;
    if (!takesPart(guild, cityId, p.world)) return citywar::NotYourFight;
    if (phase < citywar::Build) return 0;
    const Siege* siege = siegeOf(cityId, p.world);
    if (!siege) return citywar::NotNow;
    if (phase == citywar::Build) {
        // While towers go up, the attackers stay out, and of the defenders only officers come in.
        if (!defends(guild, cityId, p.world)) return citywar::NotNow;
        return guilds::isOfficer(guild.postOf(p)) ? 0 : int32_t(citywar::OnlyOfficersEnter);
    }
    if (phase == citywar::SignUp || phase == citywar::LineUp) return 0;
    // A battle that is decided can't be entered any more, even by those who fought in it.
    return citywar::isBattle(phase) && !siege->outcome && !fightsElsewhere(p, cityId) ? 0 : int32_t(citywar::NotNow);
}

// From now on he hears how this battle goes, and no other.
static void lookOn(const Player& p, int32_t cityId, Answer& a) {
    // He is struck from the lists of all sieges, this one included, so entering twice doesn't put
    // him on the list twice. Sieges are tested first, as not every city of the war has one.
    for (const auto& [id, city] : warCities(a.world))
        if (siegeOf(id, a.world)) std::erase(siegeToChange(id, a).watchers, p.id);
    siegeToChange(cityId, a).watchers.push_back(p.id);
}

static void enter(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    if (const int32_t refusal = refusalToEnter(p, *guild, ask.cityId)) return a.refuse(Reply{.result = refusal});

    const WarClock clock = warClock(a.world);
    // Whoever has a troop in this battle isn't put among its watchers, and before the battle
    // nobody is.
    if (citywar::isBattle(clock.phase) && siegeWith(p.id, a.world) != ask.cityId) lookOn(p, ask.cityId, a);
    // Until towers can be built there is only the ground, and perhaps what is left of yesterday's battle.
    const Siege siege = clock.phase < citywar::Build ? newSiege(ask.cityId) : *siegeOf(ask.cityId, a.world);
    const bool defender = defends(*guild, ask.cityId, a.world);
    // Own and other are seen from the player: for an attacker the first is the attacking guild,
    // and the second the one that defends.
    const SiegeGuild own = sideOfBattle(ask.cityId, defender, a.world), other = sideOfBattle(ask.cityId, !defender, a.world);
    const Armoury& armoury = std::as_const(p).kept<Armoury>();
    // Watchers and officers who come to build may have no troop, so this lookup must allow for a
    // missing one, which at() would not.
    const Troop troop = valueIn(siege.troops, p.id);
    // The seconds for building are cut off at 0, because builder keeps the last officer's id after
    // his time is over. Everybody else gets 0, even while an officer builds.
    Reply reply{.phase = clock.phase,
                .secondsLeft = clock.secondsLeft(),
                .cityId = ask.cityId,
                .atlasId = troop.at,
                .side = defender,
                .guildNameA = own.name,
                .flagWordA = own.flagWord,
                .guildExpA = own.exp,
                .guildNameB = other.name,
                .flagWordB = other.flagWord,
                .guildExpB = other.exp,
                .buildSecondsLeft = siege.builder == p.id ? std::max(siege.buildEnd - now(), 0) : 0,
                .carriedLiangcao = stockOf(p, citywar::CarriedFodder),
                .carriedMachine = armoury.carried,
                .machineCounts = armoury.engines,
                .round = siege.round,
                .waitingRelive = troop.fell != 0,
                .moveTargetId = troop.target,
                .moves = siege.moves,
                .fightAtlasIds = siege.fighting};
    // Each record is made for the viewer's side, so before the battle strongholds of the enemy
    // appear with their building but without troops.
    for (const auto& [id, stronghold] : siege.strongholds)
        reply.atlases.push_back(strongholdRecord(id, siege, defender, a.world));
    a.reply(reply);
}

// ---- The battles to which an officer can send a member

static void listBattlefields(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_RESPONSE;
    const Guild* guild = guildRunBy(p);
    if (!guild) return a.refuse(Reply{citywar::NoOfficer});
    Reply reply;
    for (const auto& [id, city] : warCities(a.world)) {
        const Siege* siege = siegeOf(id, a.world);
        if (!siege || !takesPart(*guild, id, a.world)) continue;
        const bool defender = defends(*guild, id, a.world);
        // The camp is the answer when no place is free. Otherwise the last match wins, and the map
        // runs upwards by id: attackers with room at 1 and 2 are shown 2. freePlaceAt gives -1 for
        // a full stronghold, hence the test for 0 or more.
        int32_t open = defender ? ground::defendersCamp : ground::attackersCamp;
        for (const auto& [strongholdId, stronghold] : siege->strongholds)
            if (ground::isOf(defender, strongholdId) && siege->freePlaceAt(strongholdId) >= 0) open = strongholdId;
        reply.battlefields.push_back({.cityId = id,
                                      .peaceFlag = !defender,
                                      .guildName = sideOfBattle(id, !defender, a.world).name,
                                      .atlas = strongholdRecord(open, *siege, defender, a.world)});
    }
    a.reply(reply);
}

ANSWERS(enter, look, listBattlefields)

}    // namespace server
