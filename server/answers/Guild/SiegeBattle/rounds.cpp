// The rounds of all battles, phase by phase. While troops walk, their fights are decided: one battle a second, so that nobody
// waits for it. What players see of them begins with the next phase.
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/answers/Guild/PvpSiegelord/battles.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/answers/Guild/SiegeBattle/siege.h"
#include "server/mail.h"
#include "server/titles.h"

namespace server {

// Drives all open battles through the same phases on one clock: Orders, Moves, FirstMarch,
// RoadFights, SecondMarch, Sieges, Reckoning, and Orders again. Each phase sets the alarm for the
// next one before it does its work. The Siege holds the present state, and the last SiegeRound of
// the report holds what happened in the round. Fights are worked out into that log during the two
// marches, and the phase after each march shows them and applies them to the Siege. When no siege
// is open any more, the clock stops.
static void beginPhase(int64_t phase, Answer&);
// beginPhase is declared ahead because the phases that it starts set this very alarm again. The
// alarm's key is the phase to begin.
static const Alarm nextPhase{"siegephase", beginPhase};

// The length announced to players and the alarm come from the same seconds, so the two can't drift
// apart.
static void begin(citywar::Phase phase, int32_t seconds, citywar::Phase next, Answer& a) {
    beginBattlePhase(phase, Seconds(seconds), a);
    nextPhase.set(a.world, next, now() + seconds);
}

// Open means that there is a siege, a report has begun and nothing is decided. The ids come as a
// list of their own, so callers may change sieges and cities while they go through it.
static std::vector<int32_t> openSieges(const World& world) {
    std::vector<int32_t> open;
    for (const auto& [id, city] : warCities(world)) {
        const Siege* siege = siegeOf(id, world);
        const SiegeReport* report = reportOf(id, world);
        if (siege && report && !siege->outcome) open.push_back(id);
    }
    return open;
}

// One battle after the other, a second each. Where there are many, some share one: all are done before a march ends.
static void inTurn(const Alarm& alarm, int32_t seconds, Answer& a) {
    // With marchSeconds at 10 there would be 8 turns: the first battle comes after 1 second, the
    // eighth after 8, and the ninth shares second 1 with the first. The last turn thus starts 2
    // seconds before the march ends.
    constexpr int32_t turns = siege::marchSeconds - 2;
    for (int32_t i = 0; const int32_t id : openSieges(a.world)) alarm.set(a.world, id, now() + seconds + 1 + i++ % turns);
}

// The last round of the report is the current one. beginMoves must have added it, as back() needs
// a list that is not empty.
static SiegeRound& roundToChange(int32_t cityId, Answer& a) { return reportToChange(cityId, a).rounds.back(); }
static const SiegeRound& roundOf(int32_t cityId, const World& world) { return reportOf(cityId, world)->rounds.back(); }

// ---- Pay

static void pay(Player& p, int32_t cityId, bool won, Answer& a) {
    // A city without a table row adds a reward of 0.
    const auto* city = CityFightCityTableData::getById(cityId);
    const siege::Pay pay = siege::payFor(city ? city->winReward : 0, won);
    Answer his = a.to(p);
    give(p, {inBag(citywar::siegeCoin, pay.coins), silver(pay.silver)}, his);
    addToStock(p, citywar::RankExperience, pay.experience, a);
}

// The city's name is put right after the title, so titles passed in end with a space.
static void write(Player& p, const std::string& title, int32_t cityId, const std::string& content, Answer& a) {
    const auto* city = CityFightCityTableData::getById(cityId);
    deliver(p, {.title = title + (city ? city->name : ""), .content = content, .sender = "The war office"}, a);
}

// The guild that wanted the city has dissolved since. Whoever stands ready has won it, though nobody comes.
static void payInVain(int32_t cityId, Answer& a) {
    // Pay and letters go by signedUp, so this loop has to run before the list is cleared below.
    for (Player* p : signedUpPlayers(cityId, a.world)) {
        pay(*p, cityId, true, a);
        write(*p, "Nobody came to ", cityId,
              "The guild that wanted the city exists no more. You stood ready, and are paid as after a victory.", a);
        a.to(*p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT{cityId, true});
    }
    cityToChange(cityId, a).signedUp.clear();    // they may leave, or watch their guild's other battle
    // With an outcome the siege no longer counts as open, and the clock passes it by.
    if (siegeOf(cityId, a.world)) siegeToChange(cityId, a).outcome = CityHeld;
}

// ---- Before the first round

// Line-ups are worked out little by little: it takes a while for all members of two guilds.
static void arm(int64_t cityId, Answer&);
static const Alarm arming{"siegearming", arm};
static void arm(int64_t cityId, Answer& a) {
    const int32_t each = a.world.online().empty() ? INT32_MAX : 3;    // while nobody plays, nobody waits
    // Does one portion and sets itself again for a second later, as long as armSome says that
    // something is left. It ends by itself when the siege is gone.
    const Siege* siege = siegeOf(int32_t(cityId), a.world);
    if (siege && armSome(*siege, each, a)) arming.set(a.world, cityId, now() + 1);
}

static void muster(int32_t cityId, Answer& a) {
    const WarCity& city = warCities(a.world).at(cityId);
    Siege& siege = siegeToChange(cityId, a);
    const Guild* holder = findIn(guildsOf(a.world), city.holder);
    // Whoever has chosen a place keeps it; the others are given one now. Members of the holder
    // defend, and the rest attack.
    for (const int32_t id : city.signedUp)
        if (!siege.troops.contains(id)) siege.place(id, holder && holder->members.contains(id));
    // A city that no guild holds is defended by its garrison.
    if (!holder)
        for (const int32_t id : garrisonTroops(cityId, a)) siege.place(id, true);
}

static void beginBattles(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("battle")) return;
    forgetReports(a);
    forgetLineups(a);
    // A copy, since the loop changes cities: payInVain clears a list in them.
    for (const auto& [id, city] : std::map(warCities(a.world))) {
        if (!city.attacker) {
            payInVain(id, a);
            continue;
        }
        // The report must come before the clock starts, as openSieges leaves out a siege without
        // one.
        beginReport(id, a);
        for (Player* p : signedUpPlayers(id, a.world)) p->kept<Armoury>().carried = 0;    // no engine goes along unasked
        // Without a siege there are no rounds: power decides at once, and the city never becomes
        // open.
        if (siegeOf(id, a.world)) muster(id, a);
        else reportToChange(id, a).outcome = decideByPower(id, a) ? CityTaken : CityHeld;
    }
    inTurn(arming, 0, a);
    // If nothing has to be fought, the clock isn't started.
    if (!openSieges(a.world).empty()) beginPhase(citywar::Orders, a);
}

// ---- Orders

static void choose(int64_t cityId, Answer& a) {
    // The siege may be gone by the time the alarm rings.
    if (siegeOf(int32_t(cityId), a.world)) letLordsChoose(int32_t(cityId), a);
}
static const Alarm lordsChoose{"siegelords", choose};

static void beginOrders(Answer& a) {
    // Members without a player begin to choose 6 seconds into the phase, since inTurn adds 1, and
    // then battle by battle.
    constexpr int32_t secondsToThink = 5;
    begin(citywar::Orders, siege::ordersSeconds, citywar::Moves, a);
    for (const int32_t id : openSieges(a.world)) {
        Siege& siege = siegeToChange(id, a);
        // Comes before the line-ups are sent, because they carry the number of the round.
        siege.beginRound();
        for (const Player* p : signedUpPlayers(id, a.world)) sendLineup(*p, siege.round, a);
    }
    inTurn(lordsChoose, secondsToThink, a);
}

static void tellMoves(int32_t cityId, Answer& a) {
    const Siege& siege = *siegeOf(cityId, a.world);
    for (const Player* p : audienceOf(cityId, a.world)) {
        // Someone who watches without a troop gets a default one, and still sees the moves of the
        // others.
        const Troop troop = valueIn(siege.troops, p->id);
        a.to(*p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET{cityId, troop.at, troop.target, siege.moves});
    }
}

static void countMarches(const Siege& siege, Answer& a) {
    std::map<const Guild*, int32_t> marches;
    // Counts troops that have a target and belong to a known player; those who stay where they are
    // add nothing. A player without a guild ends up under null, which the next loop skips.
    for (const auto& [id, troop] : siege.troops)
        if (const Player* p = troop.target ? a.world.player(id) : nullptr) ++marches[guildOf(*p)];
    for (const auto& [guild, count] : marches)
        if (guild) didInWar(*guild, WarDeed::March, count, a);
}

static void beginMoves(Answer& a) {
    begin(citywar::Moves, siege::movesSeconds, citywar::FirstMarch, a);
    for (const int32_t id : openSieges(a.world)) {
        Siege& siege = siegeToChange(id, a);
        siege.beginMarch();
        // This copy is what the reports later judge by. It is taken after the orders and before
        // any fight, so it still shows who had fallen earlier and who held which stronghold.
        reportToChange(id, a).rounds.push_back({.troops = siege.troops, .strongholds = siege.strongholds});
        tellMoves(id, a);
        countMarches(siege, a);
    }
}

// ---- Fights

// Null when the war has gone on to another day since.
static const Siege* marching(int64_t cityId, const World& world) {
    const SiegeReport* report = reportOf(int32_t(cityId), world);
    const Siege* siege = siegeOf(int32_t(cityId), world);
    // The log of the current round must be there: in round 3 the report needs exactly three
    // rounds. Otherwise the fights would be written into the wrong one.
    return report && siege && siege->round && std::ssize(report->rounds) == siege->round ? siege : nullptr;
}

static void fightOnRoads(int64_t cityId, Answer& a) {
    const Siege* siege = marching(cityId, a.world);
    if (!siege) return;
    // The siege itself stays as it is here. Who falls is applied in RoadFights, when players see
    // it too.
    std::vector<SiegeFight> fights;
    for (const Clash& clash : siege->clashesOnRoads()) fights.push_back(fightOut(*siege, clash, {}, a));
    roundToChange(int32_t(cityId), a).onRoads = std::move(fights);
}
static void fightAtStrongholds(int64_t cityId, Answer& a) {
    const Siege* siege = marching(cityId, a.world);
    if (!siege) return;
    // The fights on the roads go into each clash at a stronghold. This runs in the second march,
    // after letFall has already dealt with those who fell on the way.
    const std::vector<SiegeFight> earlier = roundOf(int32_t(cityId), a.world).onRoads;
    std::vector<SiegeFight> fights;
    for (const Clash& clash : siege->clashesAtStrongholds()) fights.push_back(fightOut(*siege, clash, earlier, a));
    roundToChange(int32_t(cityId), a).atStrongholds = std::move(fights);
}
static const Alarm roadFights{"siegeroads", fightOnRoads}, strongholdFights{"siegefights", fightAtStrongholds};

using Fights = std::vector<SiegeFight> SiegeRound::*;

// All battles share the clock, so the one fight with the most duels sets the length for everybody:
// with 3, 5 and 2 duels it is fightSeconds(5).
static int32_t longest(Fights fights, const World& world) {
    size_t duels = 0;
    for (const int32_t id : openSieges(world))
        for (const SiegeFight& fight : roundOf(id, world).*fights) duels = std::max(duels, fight.duels.size());
    return siege::fightSeconds(int32_t(duels));
}

// Each player sees the fight that he is in.
static void showFights(int32_t cityId, Fights fights, Answer& a) {
    const SiegeReport& report = *reportOf(cityId, a.world);
    const Siege& siege = *siegeOf(cityId, a.world);
    for (const Player* p : signedUpPlayers(cityId, a.world))
        for (const SiegeFight& fight : report.rounds.back().*fights)
            if (fight.fighter(p->id)) a.to(*p).push(fightRecord(fight, report, siege.troops.at(p->id).defends, a.world));
}

// Applies the recorded fights to the siege and gives back who fell, for tellFallen. The troops in
// the round's log are left as they were.
static std::vector<int32_t> letFall(int32_t cityId, Fights fights, Answer& a) {
    std::vector<int32_t> fallen;
    Siege& siege = siegeToChange(cityId, a);
    for (const SiegeFight& fight : roundOf(cityId, a.world).*fights)
        for (const auto* side : {&fight.attackers, &fight.defenders})
            for (const SiegeFighter& fighter : *side)
                if (fight.fell(fighter.roleId)) siege.fall(fighter.roleId), fallen.push_back(fighter.roleId);
    return fallen;
}

// back is false for those who have just fallen, and true for those who return at the end of a
// round. The place sent is read from the siege, so the change must be made before this call.
static void tellFallen(int32_t cityId, const std::vector<int32_t>& fallen, bool back, Answer& a) {
    const Siege& siege = *siegeOf(cityId, a.world);
    for (const Player* p : signedUpPlayers(cityId, a.world))
        if (std::ranges::count(fallen, p->id))
            a.to(*p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE{back, siege.troops.at(p->id).at});
}

static void showRoadFights(Answer& a) {
    // The length depends on the fights, which therefore have to be worked out during the march
    // before.
    begin(citywar::RoadFights, longest(&SiegeRound::onRoads, a.world), citywar::SecondMarch, a);
    for (const int32_t id : openSieges(a.world)) {
        showFights(id, &SiegeRound::onRoads, a);
        const std::vector<int32_t> fallen = letFall(id, &SiegeRound::onRoads, a);
        // The second half of the march begins after the fallen are marked, so that it starts from
        // the siege as the road fights left it.
        siegeToChange(id, a).beginMarch();
        tellMoves(id, a);
        tellFallen(id, fallen, false, a);
    }
}

static void showStrongholdFights(Answer& a) {
    begin(citywar::Sieges, longest(&SiegeRound::atStrongholds, a.world), citywar::Reckoning, a);
    for (const int32_t id : openSieges(a.world)) {
        Siege& siege = siegeToChange(id, a);
        // The whole audience learns where there is fighting, while the fights themselves go to
        // those who are in them.
        for (const SiegeFight& fight : roundOf(id, a.world).atStrongholds) siege.fighting.push_back(fight.stronghold);
        const auto tell = [&](const auto& record) {
            for (const Player* p : audienceOf(id, a.world)) a.to(*p).push(record);
        };
        tell(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST{siege.fighting});
        showFights(id, &SiegeRound::atStrongholds, a);
        const std::vector<int32_t> fallen = letFall(id, &SiegeRound::atStrongholds, a);
        // Strongholds change hands after letFall, when it is settled who still stands. Nothing is
        // told when none has changed.
        if (const std::map<int32_t, bool> changed = siege.takeStrongholds(); !changed.empty())
            tell(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST{changed});
        tellFallen(id, fallen, false, a);
    }
}

// ---- The reckoning

static void charge(Player& p, int32_t round, SiegeRound& log, Answer& a) {
    // He pays no more than he carries: 10 due and 6 carried make 6. That number goes back into the
    // log, so reports show what was really used.
    const int32_t provisions = std::min(log.provisions[p.id], stockOf(p, citywar::CarriedFodder));
    const int32_t engines = enginesSpentBy(p.id, log.onRoads) + enginesSpentBy(p.id, log.atStrongholds);
    // Read through const, because in many rounds nothing here changes; the Armoury is opened for
    // changing below, if engines were spent.
    const int32_t kind = std::as_const(p).kept<Armoury>().carried;
    addToStock(p, citywar::CarriedFodder, -provisions, a);
    log.provisions[p.id] = provisions;
    if (engines) {
        Armoury& armoury = p.kept<Armoury>();
        armoury.engines[kind] -= engines;
        // When the last one of a kind is gone, he goes on without an engine until he picks
        // another.
        if (armoury.engines[kind] <= 0) armoury.carried = 0;
    }
    a.to(p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST{
        .round = round, .liangcaoCost = provisions, .machineId = kind, .machineCost = engines});
}

// Adds up each troop's wins over both lists: 2 on the road and 1 at a stronghold make 3 for the
// guild. Troops without a player, such as a garrison, are left out.
static void countVictories(const SiegeRound& round, Answer& a) {
    std::map<const Guild*, int32_t> wins;
    for (const Fights fights : {&SiegeRound::onRoads, &SiegeRound::atStrongholds})
        for (const SiegeFight& fight : round.*fights)
            for (const auto& [id, troop] : round.troops)
                if (const Player* p = fight.winsOf(id) ? a.world.player(id) : nullptr) wins[guildOf(*p)] += fight.winsOf(id);
    for (const auto& [guild, count] : wins)
        if (guild) didInWar(*guild, WarDeed::BeatTroop, count, a);
}

static void decide(int32_t cityId, Answer& a) {
    const Siege& siege = *siegeOf(cityId, a.world);
    // From now on the battle shows up among the guild's past battles.
    reportToChange(cityId, a).outcome = siege.outcome;
    std::vector<std::pair<Player*, bool>> audience;    // and whether he defends: the city may change hands now
    for (Player* p : audienceOf(cityId, a.world)) audience.emplace_back(p, isOnDefendersSide(*p, cityId, a.world));
    decideBattle(cityId, siege.outcome == CityTaken, a);
    for (const auto& [p, defends] : audience) {
        // The defending side wins when the city is held, the other when it isn't. Everyone in the
        // audience hears the result, but pay, titles and letters are for those with a troop in the
        // siege.
        const bool won = defends == (siege.outcome == CityHeld), fought = siege.troops.contains(p->id);
        if (fought) pay(*p, cityId, won, a);
        if (fought && won) earn(*p, defends ? Title::IronWall : Title::RiverWarden, a);
        // Whoever is online sees the result at once and needs no letter.
        if (fought && !a.world.isOnline(*p))
            write(*p, won ? "Victory at " : "Defeat at ", cityId,
                  "The battle is over. Your troop took part without you. Our reports say how, and what it has brought you.", a);
        a.to(*p).push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT{cityId, won});
    }
}

static void reckon(Answer& a) {
    begin(citywar::Reckoning, siege::reckoningSeconds, citywar::Orders, a);
    for (const int32_t id : openSieges(a.world)) {
        Siege& siege = siegeToChange(id, a);
        SiegeRound& log = roundToChange(id, a);
        // Entered before charge, which lowers it to what a player really has. log.troops dates
        // from the beginning of the moves, so a troop that fell in this very round still eats, and
        // one that had fallen before does not.
        for (const auto& [roleId, troop] : log.troops) log.provisions[roleId] = troop.fell ? 0 : siege::fodderARound;
        for (Player* p : signedUpPlayers(id, a.world)) charge(*p, siege.round, log, a);
        countVictories(log, a);
        // endRound gives back those who return, and they are told their new place.
        tellFallen(id, siege.endRound(), true, a);
        // A siege decided here drops out of openSieges. The alarm for Orders is set already, and
        // the other battles go on with it.
        if (siege.outcome) decide(id, a);
    }
}

// ---- The clock

static void beginPhase(int64_t phase, Answer& a) {
    // Checked at each phase: once the last battle is decided, no further alarm is set.
    if (openSieges(a.world).empty()) return endBattles(a);
    switch (phase) {
        case citywar::Orders: return beginOrders(a);
        case citywar::Moves: return beginMoves(a);
        case citywar::FirstMarch:
            begin(citywar::FirstMarch, siege::marchSeconds, citywar::RoadFights, a);
            // The march has no other work than this: one alarm for each battle, whose fights must
            // be in the log before RoadFights shows them.
            return inTurn(roadFights, 0, a);
        case citywar::RoadFights: return showRoadFights(a);
        case citywar::SecondMarch:
            begin(citywar::SecondMarch, siege::marchSeconds, citywar::Sieges, a);
            return inTurn(strongholdFights, 0, a);
        case citywar::Sieges: return showStrongholdFights(a);
        case citywar::Reckoning: return reckon(a);
    }
}

HOOKS(onPhase(cityWar, beginBattles))

}    // namespace server
