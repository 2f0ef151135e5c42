/*
 * Turns troops that meet into a row of duels and keeps what is needed to run each duel again.
 * Line-ups are stored by role and round; fightOut notes for each fighter which one he uses, with
 * his soldiers, engine and bonuses, and then pits the first of both sides against each other until
 * one side has nobody left. Each duel is decided by replayOf from the recorded numbers and seed,
 * so a later replay takes the same path. Line-ups must therefore be there before fightOut and stay
 * until the replays are no longer wanted.
 */
#include "server/answers/Guild/SiegeBattle/fights.h"

#include "Classes/public/CityFightAssist.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "server/Profile.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/PvpSiegelord/governors.h"
#include "server/whoIs.h"

namespace server {

namespace {

struct SiegeLineups {
    std::map<int32_t, std::map<int32_t, Side>> byRole;    // by the round from which it fights: replays need the older ones too
    // sentAhead is a local, so whatever is read into it is dropped. It must keep its position
    // behind byRole, or stored data that has both maps would no longer fit.
    void walk(wire::Walk& w) {
        std::map<int32_t, Side> sentAhead;    // as homes of older versions have them
        w(byRole, sentAhead);
    }
};

}    // namespace

KEPT(SiegeLineups, "siegelineups")

// ---- Line-ups

static const std::map<int32_t, Side>* lineupsOf(int32_t roleId, const World& world) {
    // Null means that nothing was sent. A role gets its entry together with its first line-up, so
    // callers take the last one with rbegin() without testing for an empty map.
    return findIn(world.kept<SiegeLineups>().byRole, roleId);
}

// Sending twice for a round replaces that round's line-up and leaves the others. With line-ups for
// rounds 0 and 3, a fight in round 2 goes on replaying with 0, while new fights take 3.
void sendLineup(const Player& p, int32_t round, Answer& a) { a.world.kept<SiegeLineups>().byRole[p.id][round] = sideOf(p); }

// After this, armed finds nothing for earlier fights and gives empty sides, so it must wait until
// their replays are done with.
void forgetLineups(Answer& a) { a.world.kept<SiegeLineups>().byRole.clear(); }

// Works in portions: each call passes over troops that have a line-up and goes on with the rest.
// With 25 players and a most of 10, the calls give 10, 10, 5 and then 0. A troop without a line-up
// whose player isn't found isn't counted, so it can't keep the caller going forever.
int32_t armSome(const Siege& siege, int32_t most, Answer& a) {
    int32_t armed = 0;
    for (const auto& [id, troop] : siege.troops) {
        const Player* p = armed < most && !lineupsOf(id, a.world) ? a.world.player(id) : nullptr;
        if (!p) continue;
        // Round 0 is the earliest, so whatever a player sends for a later round comes before it.
        sendLineup(*p, 0, a);
        ++armed;
    }
    return armed;
}

std::vector<int32_t> garrisonTroops(int32_t cityId, Answer& a) {
    // Each garrison has a block of 30 ids: the second begins at 31. A city of level 1 gets 10
    // troops, and one of level 6 gets 30, which just fills the block; more would run into the ids
    // of the next garrison.
    constexpr int32_t guards = 6, moreByLevel = 4, idsEach = 30;
    const auto* city = CityFightCityTableData::getById(cityId);
    const auto* garrison = garrisonOf(cityId);
    std::vector<int32_t> ids;
    if (!city || !garrison) return ids;
    std::vector<TableHero> heroes;
    for (const int32_t hero : garrison->heroes)
        if (hero > 0) heroes.push_back({.heroId = hero, .level = garrison->level});
    for (int32_t i = 0; i < guards + moreByLevel * city->level; ++i) {
        ids.push_back((garrison->id - 1) * idsEach + i + 1);
        // The first troop bears the master's own name, the others the guild's name with a number.
        // All fight with the same heroes.
        const std::string name = i ? format("%s %d", garrison->guild, i) : garrison->name;
        a.world.kept<SiegeLineups>().byRole[ids.back()][0] = sideOf(name, heroes);
    }
    return ids;
}

// Players are shown as they are today, lords by their latest line-up, since they have no player
// behind them. Someone with neither gives an empty record.
CFamilyCityFightCityAtlasRoleInfo troopRecord(int32_t roleId, const World& world) {
    if (const Player* p = world.player(roleId)) {
        const Guild* guild = guildOf(*p);
        return {.roleId = roleId,
                .name = p->name(),
                .headId = p->value(RV_HEAD),
                .figureId = figureOf(*p),
                .power = powerOf(*p),
                .level = p->level(),
                .post = guild ? guild->postOf(*p) : -1};
    }
    const auto* lineups = lineupsOf(roleId, world);
    if (!lineups) return {};
    constexpr int32_t guard = 960010, head = 2;
    const Side& side = lineups->rbegin()->second;
    return {.roleId = roleId, .name = side.name, .headId = head, .figureId = guard, .power = side.power, .level = side.level};
}

// ---- What a troop has beside its heroes

static void addBuilding(SiegeFighter& fighter, const CityFightBuildingTableData& building, int32_t against) {
    // The index is textId, from 1 for attack to 4 for speed; 0 has no attribute and must be
    // skipped, as its pointer is null. The cast to unsigned makes a negative number huge, so one
    // comparison keeps out both ends.
    int32_t* const attributes[] = {nullptr, &fighter.attack, &fighter.armor, &fighter.hp, &fighter.speed};
    for (const CityFightBuildingBuffValue& value : building.buffs) {
        const auto* buff = CityFightBuildingBuffTableData::getById(value.buff);
        if (!buff || buff->targetKind != against || unsigned(buff->textId) >= std::size(attributes) || !buff->textId) continue;
        *attributes[buff->textId] += value.percent;
    }
}

static void addEngine(SiegeFighter& fighter, int32_t against) {
    const auto* engine = CityFightMachineTableData::getById(fighter.engine);
    if (!engine) return;
    // Here the kinds count from 0, unlike those of the buildings: 0 is attack and 3 is speed.
    int32_t* const attributes[] = {&fighter.attack, &fighter.armor, &fighter.hp, &fighter.speed};
    for (const MachineToRoleAttrBuff& buff : engine->roleAttrBuffs)
        if (unsigned(buff.kind) < std::size(attributes)) *attributes[buff.kind] += buff.percent;
    // What an engine does to a building of the stormed kind counts as more attack for the troop,
    // on top of its general bonuses.
    for (const MachineToBuildingDamageBuff& buff : engine->buildingDamageBuffs)
        if (buff.building == against) fighter.attack += buff.percent;
}

// A tower helps who holds it; those who come from one know how to storm another kind.
static SiegeFighter equipped(int32_t roleId, const Siege& siege, const Clash& clash, int32_t enginesSpent, const World& world) {
    constexpr int32_t always = 0, halfStrength = 50;
    const Troop& troop = siege.troops.at(roleId);
    const Player* p = isAccount(roleId) ? world.player(roleId) : nullptr;
    const auto* rank = p ? militaryRankOf(*p) : nullptr;
    const auto* lineups = lineupsOf(roleId, world);
    // These values are fixed for the whole fight, so that a replay doesn't depend on what the
    // player has later. Fodder is counted as per cent and capped: 250 gives 100, 40 gives 40.
    // Lords have half strength and, like players without a rank, rank 1.
    SiegeFighter fighter{.roleId = roleId,
                         .lineup = lineups ? lineups->rbegin()->first : 0,
                         .soldiers = p ? std::min(stockOf(*p, citywar::CarriedFodder), 100) : halfStrength,
                         .rank = rank ? rank->id : 1};
    const Stronghold& there = siege.strongholds.at(clash.stronghold);
    // His side holds the stronghold when taken and defends differ: a defender where it isn't
    // taken, an attacker where it is. Otherwise he storms it, which is also true of defenders who
    // come to win one back. On a road nobody storms.
    const int32_t storms = clash.onRoad || there.taken != troop.defends ? always : there.type;
    if (p && !troop.defends) {
        const Armoury& armoury = p->kept<Armoury>();
        // Engines spent in earlier fights of the round aren't yet gone from the store, so they are
        // subtracted by comparison: with 2 in store and 2 spent, he goes without.
        if (valueIn(armoury.engines, armoury.carried) > enginesSpent) fighter.engine = armoury.carried;
        addEngine(fighter, storms);
    }
    const auto *tower = there.building(), *home = siege.strongholds.at(troop.at).building();
    // The two cases exclude each other: the tower at the place helps its holder, while whoever
    // storms brings what the building he set out from gives against that kind.
    if (!clash.onRoad && there.taken != troop.defends && tower) addBuilding(fighter, *tower, always);
    if (storms && home) addBuilding(fighter, *home, storms);
    return fighter;
}

// ---- Duels

static Side armed(const SiegeFighter& fighter, int32_t wins, const World& world) {
    const auto* lineups = lineupsOf(fighter.roleId, world);
    const Side* sent = lineups ? findIn(*lineups, fighter.lineup) : nullptr;
    // A line-up that is no longer kept leaves an empty side.
    if (!sent) return {};
    Side side = withTodaysName(*sent, world);
    const auto* soldier = CityFightXianZhenYingTableData::getById(1);
    // The percentage raises the hero's own value only, and the soldiers are added after it: 1000
    // with 20 per cent and 150 from soldiers gives 1350. The fraction is cut off before the
    // soldiers are added.
    const auto more = [](auto value, int32_t percent, int32_t soldiers) {
        return decltype(value)(double(value) * (100 + percent) / 100) + soldiers;
    };
    for (PVPFightAttr& hero : side.fighters) {
        const auto* row = ItemTableData::getById(hero.m_heroId);
        // Divided last, in whole numbers: a hero who may lead 250 has 125 at 50 per cent. One
        // without a row leads nobody.
        const int32_t men =
            row ? CityFightAssist::getHeroCarrySoldierCount(fighter.rank, row->quality) * fighter.soldiers / 100 : 0;
        hero.m_attack = more(hero.m_attack, fighter.attack, soldier ? men * soldier->attack : 0);
        hero.m_armor = more(hero.m_armor, fighter.armor, soldier ? men * soldier->armor : 0);
        hero.m_maxHp = more(hero.m_maxHp, fighter.hp, soldier ? men * soldier->hp : 0);
        // Everybody starts a duel with full health, so this has to follow the new maximum. What
        // earlier duels cost him comes through tired alone.
        hero.m_hp = hero.m_maxHp;
        hero.m_speed = more(hero.m_speed, fighter.speed, 0);
    }
    return tired(std::move(side), wins);
}

// fightOut decides its duels with this very function, so any change to how sides are armed also
// changes the replays of fights already recorded. An index beyond the duels throws.
PVPFightInfo replayOf(const SiegeFight& all, size_t index, const World& world) {
    const SiegeDuel& duel = all.duels.at(index);
    return fight(armed(all.attackers.at(size_t(duel.attacker)), duel.attackerWins, world),
                 armed(all.defenders.at(size_t(duel.defender)), duel.defenderWins, world), FightType::Siege, duel.seed);
}

// Counts fights, not duels: one engine lasts for a whole fight, however many enemies he meets.
// Whoever had a duel has won or fallen in it, so a troop that only waited behind the others spends
// nothing.
int32_t enginesSpentBy(int32_t roleId, const std::vector<SiegeFight>& fights) {
    return int32_t(std::ranges::count_if(fights, [=](const SiegeFight& fight) {
        const SiegeFighter* fighter = fight.fighter(roleId);
        return fighter && fighter->engine && (fight.winsOf(roleId) || fight.fell(roleId));
    }));
}

// Of the attackers players go first: lords would leave them nobody to fight.
static std::vector<int32_t> playersFirst(std::vector<int32_t> ids) {
    // The order within both groups stays as it was, which keeps the order of the fight
    // predictable.
    std::stable_partition(ids.begin(), ids.end(), isAccount);
    return ids;
}

// Everybody has sent his line-up by now.
SiegeFight fightOut(const Siege& siege, const Clash& clash, const std::vector<SiegeFight>& earlier, Answer& a) {
    SiegeFight fight{.stronghold = clash.stronghold};
    const std::vector<int32_t> attackers = playersFirst(clash.attackers);
    // Everybody is equipped before the first duel, as the duels refer to fighters by their place
    // in these lists.
    for (const auto& [ids, side] : {std::pair(&attackers, &fight.attackers), std::pair(&clash.defenders, &fight.defenders)})
        for (const int32_t id : *ids) side->push_back(equipped(id, siege, clash, enginesSpentBy(id, earlier), a.world));
    SiegeDuel next;
    // Each duel removes one fighter, so this ends after at most one duel less than there are
    // fighters. If a side is empty, there are no duels at all, and attackersWon is false.
    while (size_t(next.attacker) < fight.attackers.size() && size_t(next.defender) < fight.defenders.size()) {
        next.seed = newSeed();
        // The duel must be in the list before it is fought, because replayOf reads it there. Its
        // wins are those from before this duel.
        fight.duels.push_back(next);
        const bool won = fight.duels.back().attackerWon = replayOf(fight, fight.duels.size() - 1, a.world).isWin;
        // The winner stays and tires, while the next enemy comes fresh. If the first attacker
        // beats one defender and falls to the second, the next duel has attacker 1 with 0 wins
        // against defender 1 with 1.
        next.attackerWins = won ? next.attackerWins + 1 : 0;
        next.defenderWins = won ? 0 : next.defenderWins + 1;
        ++(won ? next.defender : next.attacker);
    }
    return fight;
}

// ---- What a fight says

const SiegeFighter* SiegeFight::fighter(int32_t roleId) const {
    for (const auto* side : {&attackers, &defenders})
        if (const auto found = std::ranges::find(*side, roleId, &SiegeFighter::roleId); found != side->end()) return &*found;
    return nullptr;
}

bool SiegeFight::fell(int32_t roleId) const {
    // The loser of a duel is looked up on the side that didn't win; winsOf does the same with the
    // winner.
    return std::ranges::any_of(duels, [&](const SiegeDuel& duel) {
        return (duel.attackerWon ? defenders.at(size_t(duel.defender)) : attackers.at(size_t(duel.attacker))).roleId == roleId;
    });
}

int32_t SiegeFight::winsOf(int32_t roleId) const {
    return int32_t(std::ranges::count_if(duels, [&](const SiegeDuel& duel) {
        return (duel.attackerWon ? attackers.at(size_t(duel.attacker)) : defenders.at(size_t(duel.defender))).roleId == roleId;
    }));
}

std::vector<STRUCT_FAMILY_CITY_FIGHT_DETAILS> duelsOf(const SiegeFight& fight, const World& world) {
    // Name, figure and power are those of today, not of the fight; the power is lowered by the
    // wins he had before this duel.
    const auto shown = [&](const SiegeFighter& fighter, int32_t wins) {
        const CFamilyCityFightCityAtlasRoleInfo troop = troopRecord(fighter.roleId, world);
        return STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE{.roleId = fighter.roleId,
                                                         .name = troop.name,
                                                         .figureId = troop.figureId,
                                                         .power = int32_t(float(troop.power) * freshness(wins))};
    };
    std::vector<STRUCT_FAMILY_CITY_FIGHT_DETAILS> records;
    // After the last duel both point behind its fighters. For the losing side that is the end of
    // its list. Three attackers of whom the first beats both defenders leave 1 and 2, so two more
    // records follow. Without a duel both stay 0, and the side that came is listed in full.
    size_t nextAttacker = 0, nextDefender = 0;
    for (const SiegeDuel& duel : fight.duels) {
        records.push_back({.sideAWon = duel.attackerWon,
                           .fighterA = shown(fight.attackers.at(size_t(duel.attacker)), duel.attackerWins),
                           .fighterB = shown(fight.defenders.at(size_t(duel.defender)), duel.defenderWins)});
        nextAttacker = size_t(duel.attacker) + 1;
        nextDefender = size_t(duel.defender) + 1;
    }
    // Behind the last winner stand those for whom no enemy was left.
    for (; nextAttacker < fight.attackers.size(); ++nextAttacker)
        records.push_back({.sideAWon = true, .fighterA = shown(fight.attackers[nextAttacker], 0)});
    for (; nextDefender < fight.defenders.size(); ++nextDefender)
        records.push_back({.fighterB = shown(fight.defenders[nextDefender], 0)});
    return records;
}

}    // namespace server
