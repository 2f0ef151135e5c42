// The demon god: a player holds his place, the others fight him for the damage ranking.
#pragma once

#include "protocol/arena.h"
#include "protocol/fight.h"

namespace protocol {

struct ACTIVITY_MOSHEN_ROLEINFO {
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    std::string name;
    int64_t value1{};
    std::string guildName;
    int32_t level{};
    int32_t barHp{};                    // left in the current bar
    int32_t barsLeft{}, barHpMax{}, addHpCount{}, nextAddHpTime{};
    RECORD
};

struct ACTIVITY_MOSHEN_DAMAGE_RANKINFO {
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t rank{};
    std::string name;
    int64_t value1{};
    std::string guildName;
    int32_t value2{}, supporters{}, value3{}, damage{};
    int32_t damageShare{};              // in hundredths of a percent
    RECORD
};

struct ACTIVITY_MOSHEN_DAMAGE_ARMY_RANKINFO {
    int64_t guildId{};                  // 0: none, and nothing else follows
    int32_t rank{};
    std::string guildName;
    int64_t damage{};
    int32_t damageShare{};
    RECORD
};

struct MoShenHarmData { int32_t damage{}; std::string name; RECORD };
struct STRUCT_NC_ACTIVITY_MOSHEN_INFO { MESSAGE(12000000) };

struct STRUCT_NS_ACTIVITY_MOSHEN_INFO {
    int32_t state{};                    // 0 no data, 1 support, 2 preparation, 3 fight
    int32_t phaseSeconds{}, selfInspireCount{}, guildInspireCount{}, guildInspireTotal{}, days{}, reliveTime{};
    int32_t titleResult{};              // 1: the player holds the seat; 2: he struck the last blow of this round
    bool autoFight{};
    int32_t autoInspireCount{}, autoReliveCount{};
    ACTIVITY_MOSHEN_ROLEINFO boss;
    ACTIVITY_MOSHEN_DAMAGE_RANKINFO supportTarget;
    std::vector<ACTIVITY_MOSHEN_DAMAGE_RANKINFO> todayRanks, totalRanks;
    std::vector<ACTIVITY_MOSHEN_DAMAGE_ARMY_RANKINFO> guildRanks;
    ACTIVITY_MOSHEN_DAMAGE_RANKINFO myToday, myTotal;
    ACTIVITY_MOSHEN_DAMAGE_ARMY_RANKINFO myGuild;
    MESSAGE(12000000) EVENT
};

struct NS_ACTIVITY_MOSHEN_STATUS {
    int32_t state{}, openTime{};
    bool supported{};
    int32_t supportable{};              // above 0: supporting is allowed
    bool autoFight{};
    MESSAGE(12000008)
};

struct STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN {
    std::string name;
    int32_t roleId{}, headId{}, headFrameId{};
    MESSAGE(12000021)
};

struct STRUCT_NCS_ACTIVITY_MOSHEN_HARM_RTN { MoShenHarmData harm; MESSAGE(12000022) };

// The hall of former demon gods.
struct ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA {
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t rank{};
    std::string name;
    int32_t headId{};
    int64_t value1{};
    std::string guildName;
    int32_t level{}, kingCount{}, titleCount{}, headFrameId{}, titleId{};
    RECORD
};

struct STRUCT_NC_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA { MESSAGE(12000001) };

struct STRUCT_NS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA {
    std::vector<ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA> entries;
    MESSAGE(12000001) EVENT
};

// Supporting a player.
struct ACTIVITY_MOSHEN_SUPPORT_ROLE_INFO {
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    std::string name;
    int32_t headId{};
    int64_t value1{};
    std::string guildName;
    int32_t value2{}, value3{}, value4{}, supportCount{}, titleId{}, headFrameId{};
    RECORD
};

struct STRUCT_NC_ACTIVITY_MOSHEN_GET_SUPPORT_DATA { MESSAGE(12000002) };

struct STRUCT_NS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA {
    std::vector<ACTIVITY_MOSHEN_SUPPORT_ROLE_INFO> candidates;
    MESSAGE(12000002) EVENT
};

struct STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT { int32_t roleId{}; MESSAGE(12000003) };

struct STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT {
    int32_t roleId{}, result{};
    ACTIVITY_MOSHEN_DAMAGE_RANKINFO supportTarget;
    MESSAGE(12000003)
};

// Fighting.
struct STRUCT_NC_ACTIVITY_MOSHEN_GUWU {
    int32_t inspireKind{};              // 0 for the player, 1 for the guild
    MESSAGE(12000004)
};

struct STRUCT_NS_ACTIVITY_MOSHEN_GUWU {
    int32_t value1{}, result{}, selfInspireCount{}, guildInspireCount{}, guildInspireTotal{};
    MESSAGE(12000004)
};

struct STRUCT_NC_ACTIVITY_MOSHEN_FIGHT { MESSAGE(12000005) };

struct STRUCT_NS_ACTIVITY_MOSHEN_FIGHT {
    int32_t result{};                   // 2: the fight goes ahead
    PVPFightInfo fight;
    PVP_LIST_INFO_HERO_INFO hero;
    int32_t rankBefore{}, rankAfter{};
    MESSAGE(12000005)
};

struct STRUCT_NC_ACTIVITY_MOSHEN_ADD_HP { MESSAGE(12000006) };
struct STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP { int32_t result{}; MESSAGE(12000006) };
struct STRUCT_NC_ACTIVITY_MOSHEN_REBORN { MESSAGE(12000007) };
struct STRUCT_NS_ACTIVITY_MOSHEN_REBORN { int32_t result{}; MESSAGE(12000007) };

struct STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST {
    int32_t autoInspireCount{}, autoReliveCount{};
    MESSAGE(12000009)
};

struct STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE { int32_t result{}; MESSAGE(12000009) };
struct STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_REQUEST { MESSAGE(12000010) };
struct STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE { int32_t result{}, refund{}; MESSAGE(12000010) };

}        // namespace protocol
