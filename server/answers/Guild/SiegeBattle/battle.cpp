/*
 * Holds the state of one siege and the rules of its rounds, while the fights themselves are
 * settled by the caller. Members are placed before the battle. In a round they get targets,
 * beginMarch notes the moves, and the clash methods say who meets whom on roads and at
 * strongholds. The caller reports losers through fall, and takeStrongholds then hands places over.
 * endRound comes last, since it turns targets into positions and decides the outcome. Troops and
 * strongholds are the state that all these steps share.
 */
#include "server/answers/Guild/SiegeBattle/battle.h"

#include "Classes/public/CityFightAssist.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"

#include <algorithm>
#include <set>

namespace server {

// ---- The ground

namespace ground {

std::vector<int32_t> roadsFrom(int32_t id, bool greatCity) {
    const auto* row = CityFightAtlasTableData::getById(id);
    // Each place has two sets of roads, one for each size of city; an unknown place has none.
    return !row ? std::vector<int32_t>() : greatCity ? row->links2 : row->links1;
}

// A breadth-first search: each turn of the loop holds the places first reached after that many
// marches. The first turn with the keep in it gives the shortest way, and 0 if the start is the
// keep itself.
int32_t marchesToKeep(int32_t id, bool greatCity) {
    std::vector<int32_t> reached{id};
    std::set<int32_t> known{id};
    for (int32_t marches = 0; !reached.empty(); ++marches) {
        if (std::ranges::count(reached, keep)) return marches;
        std::vector<int32_t> next;
        // A place enters next only when it is first seen, so roads that lead in circles can't keep
        // the search going.
        for (const int32_t from : reached)
            for (const int32_t to : roadsFrom(from, greatCity))
                if (known.insert(to).second) next.push_back(to);
        reached = std::move(next);
    }
    // No road leads to the keep.
    return INT32_MAX;
}

}    // namespace ground

const CityFightBuildingTableData* Stronghold::building() const {
    return CityFightBuildingTableData::getById(CityFightAssist::getCityFightBuildIndexByTypeAndLevel(type, level));
}

Siege::Siege(bool greatCity) : great(greatCity) {
    constexpr int32_t mainStrongholds = 11;
    enum { Camp = 1, Gate, Keep, Rear };
    constexpr std::pair<int32_t, int32_t> buildings[] = {
        {1, Camp}, {2, Camp}, {3, Camp}, {ground::gate, Gate}, {ground::keep, Keep}, {ground::defendersCamp, Rear}};
    // An ordinary city uses the places up to 11, a great one the whole table. Places up to
    // lastOfAttackers begin in the attackers' hands.
    for (const auto [id, row] : CityFightAtlasTableData::dataMap)
        if (id <= mainStrongholds || greatCity) strongholds[id] = {.taken = id <= ground::lastOfAttackers};
    // Comes after the places are made, and findIn passes over those this size of city doesn't have
    // rather than adding them.
    for (const auto& [id, type] : buildings)
        if (Stronghold* stronghold = findIn(strongholds, id)) stronghold->type = type;
}

// ---- Before the battle

int32_t Siege::capacityOf(int32_t id) const {
    const Stronghold* stronghold = findIn(strongholds, id);
    const auto* building = stronghold ? stronghold->building() : nullptr;
    // 0 for a place that isn't on this ground or has no building row.
    return building ? building->maxRoles : 0;
}

// The index is the place in the line and 0 marks a free one, so the list is as long as the
// capacity even when nobody is there.
std::vector<int32_t> Siege::membersAt(int32_t id) const {
    std::vector<int32_t> members(size_t(capacityOf(id)));
    for (const auto& [roleId, troop] : troops) {
        if (troop.at != id || troop.place < 0) continue;
        // Places beyond the capacity are possible, as place() hands them out when all is full.
        if (size_t(troop.place) >= members.size()) members.resize(size_t(troop.place) + 1);
        members[size_t(troop.place)] = roleId;
    }
    return members;
}

int32_t Siege::freePlaceAt(int32_t id) const {
    const std::vector<int32_t> members = membersAt(id);
    const auto free = std::ranges::find(members, 0);
    return free == members.end() ? -1 : int32_t(free - members.begin());
}

int32_t Siege::countOf(int32_t buildingType) const {
    return int32_t(std::ranges::count_if(strongholds, [=](const auto& entry) { return entry.second.type == buildingType; }));
}

// Puts a member where his side is filled least by share, not by number: 2 of 10 goes before 2 of
// 5. On a tie the camp of his side is kept.
void Siege::place(int32_t roleId, bool defends) {
    int32_t at = defends ? ground::defendersCamp : ground::attackersCamp;
    const auto shareTaken = [this](int32_t id) {
        const std::vector<int32_t> members = membersAt(id);
        // Without room a place counts as full, which also avoids dividing by zero.
        return members.empty() ? 1 : 1 - float(std::ranges::count(members, 0)) / float(members.size());
    };
    for (const auto& [id, stronghold] : strongholds)
        if (ground::isOf(defends, id) && shareTaken(id) < shareTaken(at)) at = id;
    const int32_t free = freePlaceAt(at);
    // If all is full he goes behind the last one: with 5 places taken he gets place 5, and
    // membersAt grows to show him.
    troops[roleId] = {.defends = defends, .at = at, .place = free >= 0 ? free : int32_t(membersAt(at).size())};
}

// ---- A round

void Siege::beginRound() { ++round; }

// The member must have been placed before, as at() throws for an unknown one. A target of 0 means
// that he stays.
void Siege::order(int32_t roleId, int32_t target) { troops.at(roleId).target = target; }

static std::vector<CityFightAtlasMoveInfo> marchesOf(const Siege& siege) {
    std::vector<CityFightAtlasMoveInfo> moves;
    for (const auto& [id, troop] : siege.troops)
        if (troop.target) moves.push_back({troop.at, troop.target});
    return moves;
}
// A copy of the marches of this moment, so it belongs after the orders and before endRound, which
// clears the targets.
void Siege::beginMarch() { moves = marchesOf(*this); }

std::vector<Clash> Siege::clashesOnRoads() const {
    std::map<std::pair<int32_t, int32_t>, Clash> roads;    // by the way of the attackers
    for (const auto& [id, troop] : troops) {
        if (!troop.target) continue;
        // Both directions share a key: an attacker going from 3 to 7 and a defender going from 7
        // to 3 both land on (3, 7). Two who march the same way get different keys and don't meet
        // on the road.
        Clash& road = roads[troop.defends ? std::pair(troop.target, troop.at) : std::pair(troop.at, troop.target)];
        (troop.defends ? road.defenders : road.attackers).push_back(id);
    }
    std::vector<Clash> clashes;
    // A road with one side only is no clash. The stronghold named in a clash is the one the
    // attackers were heading for.
    for (auto& [way, road] : roads)
        if (!road.attackers.empty() && !road.defenders.empty())
            clashes.push_back({way.second, true, std::move(road.attackers), std::move(road.defenders)});
    return clashes;
}

std::vector<Clash> Siege::clashesAtStrongholds() const {
    std::vector<Clash> clashes;
    for (const auto& [id, stronghold] : strongholds) {
        Clash clash{id};
        // Whoever has fallen, even on the road this round, is left out, so the road clashes must
        // be settled before this is asked.
        for (const auto& [roleId, troop] : troops)
            if (!troop.fell && troop.goal() == id) (troop.defends ? clash.defenders : clash.attackers).push_back(roleId);
        if (!clash.attackers.empty() && !clash.defenders.empty()) clashes.push_back(std::move(clash));
    }
    return clashes;
}

void Siege::fall(int32_t roleId) {
    Troop& troop = troops.at(roleId);
    // Back to his side's camp with the other fields at their defaults, so his march is over. The
    // round must not be 0 here, because 0 in fell means that he stands.
    troop = {.defends = troop.defends, .at = troop.defends ? ground::defendersCamp : ground::attackersCamp, .fell = round};
}

// Whoever is alone there now has it.
std::map<int32_t, bool> Siege::takeStrongholds() {
    std::map<int32_t, bool> changed;
    // This doesn't check for both sides being present, so the losers of each clash must have gone
    // through fall first. A place changes hands when taken equals defends: held by attackers with
    // a defender there, or the other way round.
    for (auto& [id, stronghold] : strongholds)
        for (const auto& [roleId, troop] : troops)
            if (!troop.fell && troop.goal() == id && stronghold.taken == troop.defends)
                changed[id] = stronghold.taken = !troop.defends;
    return changed;
}

std::vector<int32_t> Siege::endRound() {
    std::vector<int32_t> back;
    moves.clear();
    fighting.clear();
    for (auto& [id, troop] : troops) {
        // The position must be set before the target is cleared, as goal() depends on the target.
        troop.at = troop.goal();
        troop.target = 0;
        // Whoever fell this round sits out the next: a fall in round 3 is skipped at the end of 3
        // and lifted at the end of 4. Only those who return now are reported.
        if (!troop.fell || troop.fell == round) continue;
        troop.fell = 0;
        back.push_back(id);
    }
    // Also true with no troops at all, so an empty siege ends with the city held.
    const bool nobodyCame = std::ranges::all_of(troops, [](const auto& entry) { return entry.second.defends; });
    // The keep is looked at first, so taking it in the last round still wins the city.
    if (const Stronghold* keep = findIn(strongholds, ground::keep); keep && keep->taken) outcome = CityTaken;
    else if (nobodyCame || round >= siege::lastRound) outcome = CityHeld;
    return back;
}

}    // namespace server
