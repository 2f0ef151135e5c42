/*
 * Fixes the field order of the city map messages, from the whole map on entering a city down to
 * single places and moves. The entry response is the widest: it gives the base map and then adds
 * blocks that depend on the war phase, so phase has to be known before the later fields can be
 * walked. Smaller answers and pushes carry the same stronghold, place and move records, each
 * through its own walk.
 */
#include "protocol/citywarmap.h"

#include "protocol/Catalogue.h"

WALK(CFamilyCityFightCityAtlasRoleInfo) { w(roleId, name, headId, figureId, power, level, post); }
WALK(CFamilyCityFightCityAtlasInfo) { w(atlasId, type, level, roleCount, sideFlag, roleList, roleList2); }
WALK(CityFightAtlasMoveInfo) { w(fromAtlasId, toAtlasId); }
WALK(AtlasBuildingStatus) { w(type, level); }
// An empty place ends after placeIndex: 0, 3, 2, 0 is city 3, stronghold 2, its first place, with
// nobody on it. roleId therefore has to be walked before the test.
WALK(CityFightRolePlaceData) { w(roleId, cityId, atlasId, placeIndex); if (roleId != 0) w(roleInfo); }
WALK(stFamilyCityFightBattleFieldInfo) { w(cityId, peaceFlag, guildName, atlas); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST) { w(cityId); }

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE) {
    w(result);
    if (result == 0) {
        w(phase, secondsLeft, cityId, atlasId, side, value1, guildNameA, flagWordA, guildExpA, value2, guildNameB, flagWordB);
        w(guildExpB, atlases);
        if (phase == 4) w(buildSecondsLeft);
        // Phase 4 brings the build timer alone, 5 and 6 bring neither block, and 7 to 14 bring the
        // battle state, so it is still sent after the fighting, in 13 and 14. Phase 12 adds one
        // more list after moves.
        if (phase >= 7 && phase <= 14) {
            w(carriedLiangcao, carriedMachine, value3, machineCounts, round, logFromFirstRound, waitingRelive, moveTargetId);
            w(moves);
            if (phase == 12) w(fightAtlasIds);
        }
    }
}

WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_REQUEST) { w(cityId, atlasId, askType); }
// askType comes before the test, so a refused question still tells which kind of view asked for
// it.
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE) { w(result, askType); if (result == 0) w(value1, atlas); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_REQUEST) { w(cityId); }
// Nothing is tested here: the timer and value1 are walked after a failure too, so the sender has
// to supply them in both cases.
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_START_RESPONSE) { w(result, buildSecondsLeft, value1); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST) { w(cityId, atlasId, status); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_RESPONSE) { w(result); if (result == 0) w(status); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_REQUEST) { w(cityId, atlasId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_RESPONSE) { w(result); if (result == 0) w(status); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_REQUEST) { w(cityId, atlasId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_RESPONSE) { w(result); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_REQUEST) { w(cityId, buildings); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_END_RESPONSE) { w(result); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_REQUEST) { w(cityId, atlasId, placeIndex); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_RESPONSE) { w(result); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_REQUEST) { w(from, to); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE) { w(result); }
// Walked A then B, the reverse of the order in which the places are applied.
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA) { w(placeA, placeB); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST) { w(cityId, fromAtlasId, toAtlasId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_RESPONSE) { w(result); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MOVE_TARGET) { w(cityId, atlasId, moveTargetId, moves); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE) { w(text, atlasId); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_OCCUPY_CHANGE_LIST) { w(sideFlags); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_ATLAS_LIST) { w(atlasIds); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROUND_RESOURCE_COST) { w(value1, round, liangcaoCost, machineId, machineCost); }
WALK(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_RELIVE) { w(relived, atlasId); }
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_REQUEST) {}
WALK(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_RESPONSE) { w(result); if (result == 0) w(battlefields); }

#include "protocol/citywarmap.ids"
