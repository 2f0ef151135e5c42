// The five demon bosses that players of several servers fight.
#pragma once

#include "protocol/demongod.h"

namespace protocol {

// damageShare of 2550 stands for 25.50 percent. damage is 32 bits wide and tops out at 2147483647,
// whereas the guild line uses 64 bits, so summing players needs the wider type.
struct ACTIVITY_CROSSMONSTER_DAMAGE_RANKINFO {
    int32_t serverId{};
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t rank{};
    std::string name;
    int64_t value1{};
    std::string guildName;
    int32_t value2{}, value3{}, value4{}, damage{};
    int32_t damageShare{};              // in hundredths of a percent
    RECORD
};

// guildId is 64 bits wide, unlike roleId, so storing it in an int32_t could cut it off.
struct ACTIVITY_CROSSMONSTER_DAMAGE_ARMY_RANKINFO {
    int32_t serverId{};
    int64_t guildId{};                  // 0: none, and nothing else follows
    int32_t rank{};
    std::string guildName;
    int64_t damage{};
    int32_t damageShare{};
    RECORD
};

struct CrossMonsterFightRankInfo {
    int32_t value1{}, value2{};
    std::string value3;
    int64_t value4{};
    int32_t value5{};
    std::string value6;
    int32_t value7{}, value8{}, value9{}, value10{}, value11{};
    RECORD
};

struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_REQUEST { MESSAGE(12000020) };
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_RESPONSE { int32_t result{}; MESSAGE(12000020) };
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_REQUEST { int32_t bossId{}; MESSAGE(12000017) };

// The player's own lines are separate from the two lists. Either may be empty, with roleId or
// guildId 0, and then its rank is no real place and should not be shown.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_RESPONSE {
    int32_t result{}, value1{}, bossId{};
    int32_t bossState{};                // 1 before, 2 sign-up, 3 preparation, 4 fight, 5 ended, 6 killed before the end
    int32_t phaseSeconds{}, selfInspireCount{}, guildInspireCount{}, guildInspireTotal{}, value2{}, reliveSeconds{};
    int32_t value3{};
    bool autoFight{};
    int32_t autoSelfInspire{}, autoGuildInspire{}, autoRelive{};
    ACTIVITY_MOSHEN_ROLEINFO bossInfo;
    std::vector<ACTIVITY_CROSSMONSTER_DAMAGE_RANKINFO> roleRanks;
    std::vector<ACTIVITY_CROSSMONSTER_DAMAGE_ARMY_RANKINFO> guildRanks;
    ACTIVITY_CROSSMONSTER_DAMAGE_RANKINFO ownRoleRank;
    ACTIVITY_CROSSMONSTER_DAMAGE_ARMY_RANKINFO ownGuildRank;
    MESSAGE(12000017) EVENT
};

struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_REQUEST { MESSAGE(12000018) };

// Each entry brings its own result and bossId besides the outer result. The boss the player has
// joined is the entry whose bossId equals joinedBossId.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE {
    int32_t result{}, value1{}, joinedBossId{}, value2{};
    std::vector<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_RESPONSE> bosses;
    MESSAGE(12000018) EVENT
};

struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST { int32_t bossId{}; MESSAGE(12000019) };
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE { int32_t bossId{}, result{}; MESSAGE(12000019) };

// The name has a T that the reply's name lacks; the shared number 12000013 shows that they belong
// together.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWUT_REQUEST {
    int32_t bossId{};
    int32_t inspireKind{};              // 0 for the player, 1 for the guild
    MESSAGE(12000013)
};

// The three counts arrive only with result 0. After a refusal a fresh record holds 0 in them, so
// copying them regardless would wipe the counts known from the info reply.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWU_RESPONSE {
    int32_t bossId{}, value1{}, result{}, selfInspireCount{}, guildInspireCount{}, guildInspireTotal{};
    MESSAGE(12000013)
};

struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST { int32_t bossId{}; MESSAGE(12000014) };

// With a result other than 0, fight, hero and both ranks are not sent and keep their defaults. A
// handler must test result before it plays the fight or compares rankBefore with rankAfter.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE {
    int32_t bossId{}, result{};
    PVPFightInfo fight;
    PVP_LIST_INFO_HERO_INFO hero;
    int32_t rankBefore{}, rankAfter{};
    MESSAGE(12000014)
};

struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_REQUEST { int32_t bossId{}; MESSAGE(12000015) };
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_RESPONSE { int32_t bossId{}, result{}; MESSAGE(12000015) };

// Sends the three settings that the info reply reports under the same names. Switching off has its
// own request, number 12000012.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_REQUEST {
    int32_t bossId{}, autoSelfInspire{}, autoGuildInspire{}, autoRelive{};
    MESSAGE(12000011)
};

struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_RESPONSE { int32_t bossId{}, result{}; MESSAGE(12000011) };
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_REQUEST { int32_t bossId{}; MESSAGE(12000012) };

// refund comes with any result, so it has to be read together with result.
struct STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_RESPONSE {
    int32_t bossId{}, result{}, refund{};
    MESSAGE(12000012)
};

struct STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW { int32_t bossId{}, bossState{}, value1{}; MESSAGE(12000016) };

}        // namespace protocol
