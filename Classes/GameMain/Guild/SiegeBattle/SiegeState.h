// A city's battle as the game knows it, without any picture. Its entry reply begins it, and pushes change the same record: so
// whoever comes late sees what he would have seen all the time.
#pragma once

#include "Classes/GameMain/Guild/SiegeBattle/strongholds.h"
#include "Classes/public/CityWar.h"

struct SiegeState {
    STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE city;    // its atlasId is where the player's troop stands

    bool hasTroop() const { return city.atlasId != 0; }    // else he only looks on
    bool defends() const { return city.side == strongholds::Defends; }
    bool isGreat() const;    // of the third level, with a battlefield of its own
    bool isAlive() const { return city.waitingRelive == 0; }
    bool marches() const { return isAlive() && city.moveTargetId && city.moveTargetId != city.atlasId; }
    int goal() const { return city.moveTargetId ? city.moveTargetId : city.atlasId; }
    bool mayMoveTo(int atlasId) const;    // a neighbour, and he hasn't chosen yet
    int countOf(int buildingType) const;
    bool hasFreeSpot() const;    // on which nothing is built

    const CFamilyCityFightCityAtlasInfo* at(int atlasId) const;    // null: there is no such stronghold
    CFamilyCityFightCityAtlasInfo* at(int atlasId) {
        return const_cast<CFamilyCityFightCityAtlasInfo*>(std::as_const(*this).at(atlasId));
    }

    // ---- What the server says
    void beginPhase(int phase);
    void take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA&);
    void take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET&);
    void take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST&);
    void take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE&);
    void take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST&);
    void take(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST&);
    void build(int atlasId, int type, int level);    // type 0: pulls it down
};

const SiegeState* openSiege();    // that is on the screen, or null
