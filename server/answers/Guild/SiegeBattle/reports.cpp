// What is left of a battle: who did what in each round, and every duel to be seen again.
#include "base/Lookup.h"
#include "server/answers/Guild/SiegeBattle/siege.h"

#include <set>

namespace server {

// Answers questions about battles from the stored SiegeReport, and changes nothing. Each request
// goes through find, which checks that the player's guild was one of the two sides and picks the
// round; fightOf then picks his fight on the road or at the stronghold. deedsOf works out from the
// round's snapshot and its fights what a troop did, and feeds both his own record and those of his
// fellow members.
constexpr int32_t noReport = 747005;

// ---- Whose report it is

namespace {

// The round can be missing while the report is there, but not the other way round. Its pointers
// lead into the stored report and own nothing.
struct Asked {
    const SiegeReport* report = nullptr;
    const SiegeRound* round = nullptr;
    bool defends = false;
};

}    // namespace

// Rounds count from 1, so round 3 is rounds[2]; 0 or a number past the end leaves the round null.
// The guild he is in now decides, whether or not he fought himself.
static Asked find(const Player& p, int32_t cityId, int32_t round) {
    const Guild* guild = guildOf(p);
    const SiegeReport* report = guild ? reportOf(cityId, p.world) : nullptr;
    if (!report || (report->attacker.id != guild->id && report->defender.id != guild->id)) return {};
    const bool fought = round >= 1 && round <= std::ssize(report->rounds);
    return {report, fought ? &report->rounds[size_t(round) - 1] : nullptr, report->defender.id == guild->id};
}

// Gives the first fight with this member in it, as a pointer into the list handed in, or null.
static const SiegeFight* fightOf(int32_t roleId, const std::vector<SiegeFight>& fights) {
    const auto found = std::ranges::find_if(fights, [=](const SiegeFight& fight) { return fight.fighter(roleId); });
    return found == fights.end() ? nullptr : &*found;
}
static const SiegeFight* fightOf(const Player& p, const Asked& asked, bool onRoad) {
    return asked.round ? fightOf(p.id, onRoad ? asked.round->onRoads : asked.round->atStrongholds) : nullptr;
}

// ---- A round

namespace {

// What a troop did in a round.
struct Deeds {
    // These numbers are sent as logType and actionKind, so their values matter to the receiver.
    enum Kind : int32_t { Marched = 1, Stayed, WonBack, Nothing } kind = Nothing;
    const SiegeFight *first = nullptr, *second = nullptr;    // on the road, and at its goal
    bool fell = false, succeeded = false, againstEnemies = false;
    int32_t kills = 0;
};

}    // namespace

// The troops and strongholds of a round are kept as they were when its moves began, before fights
// changed them. So troop.fell means that he had fallen earlier and did nothing in this round,
// while deeds.fell means that he fell in it.
static Deeds deedsOf(int32_t roleId, const SiegeRound& round) {
    const Troop& troop = round.troops.at(roleId);
    Deeds deeds;
    if (troop.fell) return deeds;
    deeds.first = fightOf(roleId, round.onRoads);
    deeds.second = fightOf(roleId, round.atStrongholds);
    for (const SiegeFight* fight : {deeds.first, deeds.second}) {
        if (!fight) continue;
        deeds.fell |= fight->fell(roleId);
        deeds.kills += fight->winsOf(roleId);
    }
    // A side has won when attackersWon differs from defends: true for an attacker, false for a
    // defender. Without a fight at the goal he counts as having won there, unless he fell on the
    // road.
    const bool won = !deeds.second || deeds.second->attackersWon() != troop.defends;
    deeds.succeeded = won && !(deeds.first && deeds.first->fell(roleId));
    const Stronghold goal = valueIn(round.strongholds, troop.goal());
    // taken means held by the attackers. A defender bound for a taken stronghold goes against
    // enemies (true and true), and so does an attacker bound for one not taken (false and false).
    deeds.againstEnemies = goal.taken == troop.defends;
    // WonBack needs a march without a fight on the road. It doesn't say whether he succeeded; that
    // is in succeeded.
    deeds.kind = !troop.target                                           ? Deeds::Stayed
                 : troop.defends && deeds.againstEnemies && !deeds.first ? Deeds::WonBack
                                                                         : Deeds::Marched;
    return deeds;
}

static FamilyCityFightRoundSelfLogClient ownRecord(const Player& p, const Asked& asked) {
    const Troop* troop = findIn(asked.round->troops, p.id);
    // Whoever had no troop in the round gets an empty record, placed at the keep or at the
    // attackers' camp.
    if (!troop) return {.logType = Deeds::Nothing, .atlasId = asked.defends ? ground::keep : ground::attackersCamp};
    const Deeds deeds = deedsOf(p.id, *asked.round);
    // The A flags tell whether his side won the fight, the B flags whether he himself stayed up.
    // If his side wins and he falls, A is true and B false.
    const auto won = [&](const SiegeFight* fight) { return fight && fight->attackersWon() != troop->defends; };
    return {.logType = deeds.kind,
            .atlasId = troop->goal(),
            .hasFirst = deeds.first != nullptr,
            .firstFlagA = won(deeds.first),
            .firstFlagB = deeds.first && !deeds.first->fell(p.id),
            .hasSecond = deeds.second != nullptr,
            .secondFlagA = won(deeds.second),
            .secondFlagB = deeds.second && !deeds.second->fell(p.id)};
}

// A march to a stronghold that his own side already held is shown as Stayed. Provisions are
// entered at the reckoning, so until then fodderCount is 0.
static FamilyCityFightRoundMemberLogClient memberRecord(int32_t roleId, const SiegeRound& round, const World& world) {
    enum State { Alive = 1, Fallen, Waiting };
    const Troop& troop = round.troops.at(roleId);
    const Deeds deeds = deedsOf(roleId, round);
    const Player* p = world.player(roleId);
    return {.name = p ? p->name() : "",
            .memberState = troop.fell   ? Waiting
                           : deeds.fell ? Fallen
                                        : Alive,
            .actionKind = deeds.kind == Deeds::Marched && !deeds.againstEnemies ? Deeds::Stayed : deeds.kind,
            .atlasId = troop.goal(),
            .succeeded = deeds.succeeded,
            .killCount = deeds.kills,
            .fodderCount = valueIn(round.provisions, roleId)};
}

// The strongholds in which each of the two guilds stood.
static std::vector<FamilyCityFightRoundFamilyLogClient> guildRecords(const SiegeReport& report, const SiegeRound& round) {
    // The set drops duplicates: five attackers in one stronghold give one record. Attackers come
    // first, as false sorts before true.
    std::set<std::pair<bool, int32_t>> places;
    for (const auto& [id, troop] : round.troops)
        if (!troop.fell) places.emplace(troop.defends, troop.at);
    std::vector<FamilyCityFightRoundFamilyLogClient> records;
    for (const auto& [defends, id] : places)
        records.push_back({.guildName = (defends ? report.defender : report.attacker).name, .atlasId = id});
    return records;
}

static void showRound(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_REQUEST& ask, Answer& a) {
    const Asked asked = find(p, ask.cityId, ask.round);
    STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE reply{.cityId = ask.cityId, .round = ask.round};
    // Set before the refusal, so that whoever asks for round 4 of 3 still learns that there are 3.
    reply.roundCount = asked.report ? int32_t(asked.report->rounds.size()) : 0;
    reply.result = asked.round ? 0 : noReport;
    if (!asked.round) return a.refuse(reply);
    reply.roundLog.guildLogs = guildRecords(*asked.report, *asked.round);
    // From here on his own side is shown: his record, then those of the members who stood with
    // him.
    reply.roundLog.selfLog = ownRecord(p, asked);
    for (const auto& [id, troop] : asked.round->troops)
        if (troop.defends == asked.defends) reply.roundLog.memberLogs.push_back(memberRecord(id, *asked.round, a.world));
    a.reply(reply);
}

// ---- His fights

static void showFight(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_REQUEST& ask, Answer& a) {
    STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE reply{ask.cityId, ask.round, ask.firstPart};
    const Asked asked = find(p, ask.cityId, ask.round);
    const SiegeFight* fight = fightOf(p, asked, ask.firstPart);
    reply.result = fight ? 0 : noReport;
    if (!fight) return a.refuse(reply);
    // A fight was found, so the report is there as well and can be dereferenced.
    reply.fight = fightRecord(*fight, *asked.report, asked.defends, a.world);
    a.reply(reply);
}

// Duels count from 0. replayOf shows them from the attackers' side, so for a defender the duel is
// turned round.
static void replay(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_RESPONSE;
    const Asked asked = find(p, ask.cityId, ask.round);
    const SiegeFight* fight = fightOf(p, asked, ask.firstPart);
    if (!fight || ask.duelIndex < 0 || ask.duelIndex >= std::ssize(fight->duels)) return a.refuse(Reply{.result = noReport});
    PVPFightInfo duel = replayOf(*fight, size_t(ask.duelIndex), a.world);
    a.reply(Reply{.fight = asked.defends ? seenByEnemy(std::move(duel)) : std::move(duel)});
}

// ---- All battles of the guild

static void listBattles(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_RESPONSE;
    if (!guildOf(p)) return a.refuse(Reply{citywar::NoGuild});
    Reply reply;
    for (const auto& [id, city] : warCities(a.world)) {
        // Round 1 is asked for just to reach the report and his side. A battle decided by power
        // has no rounds, and is listed all the same.
        const Asked asked = find(p, id, 1);
        // Without an outcome the battle is still going on.
        if (!asked.report || !asked.report->outcome) continue;
        // Won means defended and held, or attacked and not held. The name shown is that of the
        // other guild.
        reply.logs[id] = {.cityId = id,
                          .isAttack = !asked.defends,
                          .won = asked.defends == (asked.report->outcome == CityHeld),
                          .guildName = (asked.defends ? asked.report->attacker : asked.report->defender).name};
    }
    a.reply(reply);
}

ANSWERS(showRound, showFight, replay, listBattles)

}    // namespace server
