/*
 * Works out what each treasure party means to the player: whether he is in it, whether it is full,
 * and in which list it belongs. The answers build on one another, from membership and free seats
 * up to listed and treasureWaits, so a changed rule for one of them moves parties between lists
 * too. MapInfo joins a map's item row to its treasure row, and either may be null.
 */
#include "Classes/GameMain/Guild/TreasureMap/parties.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TreasureMaps.h"

// Members are known by name only, while the publisher is matched by id.
static bool hasJoined(const Party& party) { return std::ranges::count(party.members, Role::self()->name); }

bool isPublisher(const Party& party) { return party.publisherId == Role::self()->roleId; }
bool isIn(const Party& party) { return isPublisher(party) || hasJoined(party); }
int freeSeats(const Party& party) { return maps::seatsOf(party.kind) - int(party.members.size()); }
bool isFull(const Party& party) { return freeSeats(party) == 0; }

bool treasureWaits(const std::vector<Party>& parties) {
    return std::ranges::any_of(parties, [](const Party& party) { return !party.closed && isFull(party) && isIn(party); });
}

MapInfo::MapInfo(int mapItemId) : item(ItemTableData::getById(mapItemId)), map(TreasureMapTableData::getById(mapItemId)) {
    // The place in this row is the grade: quality 3 gives 1, while quality 4 isn't found and
    // leaves grade at its default.
    static constexpr int qualities[] = {2, 3, 6};
    if (const auto* quality = item ? std::ranges::find(qualities, item->quality) : std::end(qualities);
        quality != std::end(qualities))
        grade = int(quality - qualities);
}

int MapInfo::treasuresFor(const Party& party) const {
    // map isn't checked here, so it must not be null.
    return isPublisher(party) ? maps::publisherCount(*map, party.kind) : map->joinerCount;
}

PartyLists listed(const std::vector<Party>& all) {
    PartyLists lists;
    for (const Party& party : all) {
        if (party.closed) continue;
        // Full parties of others go into no list.
        if (!isFull(party)) (isIn(party) ? lists.ownOpen : lists.open).push_back(party);
        else if (isIn(party)) lists.joinedFull.push_back(party);
    }
    return lists;
}

std::vector<Party> PartyLists::shown(bool onlyOwn) const {
    std::vector<Party> all;
    // This is also the order on the board: treasures to collect come first, his own open parties
    // last.
    for (const auto* list : {&joinedFull, &open, &ownOpen})
        std::ranges::copy_if(*list, std::back_inserter(all), [=](const Party& party) { return !onlyOwn || isIn(party); });
    return all;
}

void sortBy(PartyOrder order, std::vector<Party>& parties) {
    if (order == NewestFirst) std::ranges::stable_sort(parties, std::ranges::greater(), &Party::time);
    if (order == OldestFirst) std::ranges::stable_sort(parties, {}, &Party::time);
    // Counts free seats, so the party nearest to complete comes first.
    if (order == FewestSeatsFirst) std::ranges::stable_sort(parties, {}, freeSeats);
}
