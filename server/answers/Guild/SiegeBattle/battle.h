// The battle for a city as plain state: its strongholds, and each troop with its march. Nothing here knows of players' lines.
#pragma once

#include "protocol/citywarmap.h"
#include "server/Kept.h"

struct CityFightBuildingTableData;

namespace server {

namespace ground {    // strongholds, by the ids of their table

inline constexpr int32_t attackersCamp = 1, lastOfAttackers = 3, gate = 6, keep = 10, defendersCamp = 11;
inline constexpr bool isOf(bool defenders, int32_t id) { return defenders == (id > lastOfAttackers); }    // when troops line up
std::vector<int32_t> roadsFrom(int32_t id, bool greatCity);
int32_t marchesToKeep(int32_t id, bool greatCity);

}    // namespace ground

struct Stronghold {
    int32_t type{}, level{};    // of its building; 0: a free spot
    bool taken{};               // the attackers hold it
    FIELDS(type, level, taken)
    const CityFightBuildingTableData* building() const;
};

struct Troop {
    bool defends{};
    int32_t at{}, place{};    // its stronghold, and which of the places there
    int32_t target{};         // of this round's march; 0: it stays
    int32_t fell{};           // in which round; 0: it stands
    FIELDS(defends, at, place, target, fell)
    int32_t goal() const { return target ? target : at; }
};

// Troops that meet, on a road or at a stronghold. Each side fights one after the other.
struct Clash {
    int32_t stronghold{};
    bool onRoad{};
    std::vector<int32_t> attackers, defenders;    // role ids
};

enum SiegeOutcome : int32_t { Undecided, CityHeld, CityTaken };

struct Siege {
    bool great{};    // the city has the larger ground
    int32_t round{};
    int32_t outcome{};
    std::map<int32_t, Stronghold> strongholds;
    std::map<int32_t, Troop> troops;              // by role id
    std::vector<CityFightAtlasMoveInfo> moves;    // as both sides see them
    std::vector<int32_t> fighting;                // strongholds at which troops clash
    int32_t builder{}, buildEnd{};                // the officer who builds, and until when
    std::vector<int32_t> watchers;                // members without a troop who look on
    FIELDS(great, round, outcome, strongholds, troops, moves, fighting, builder, buildEnd, watchers)

    explicit Siege(bool greatCity = false);

    // ---- Before the battle
    int32_t capacityOf(int32_t stronghold) const;
    std::vector<int32_t> membersAt(int32_t stronghold) const;    // by place; 0: nobody
    int32_t freePlaceAt(int32_t stronghold) const;               // -1: none
    int32_t countOf(int32_t buildingType) const;
    void place(int32_t roleId, bool defends);    // evenly, and in the camp when all is full

    // ---- A round, step by step
    void beginRound();
    void order(int32_t roleId, int32_t target);
    void beginMarch();
    std::vector<Clash> clashesOnRoads() const;
    std::vector<Clash> clashesAtStrongholds() const;
    void fall(int32_t roleId);
    std::map<int32_t, bool> takeStrongholds();    // those that change sides; true: to the attackers
    std::vector<int32_t> endRound();              // whoever comes back from his defeat
};

}    // namespace server
