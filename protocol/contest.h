// The contest for contest money: opponents, fights, revenge, plunder and the exchange shop.
#pragma once

#include "protocol/arena.h"
#include "protocol/playerdetails.h"

namespace protocol {

struct CONTEST_ENEMY_DATA {
    int32_t roleId{};
    uint8_t level{}, value1{};
    int32_t headId{};
    std::string name;
    int32_t power{};
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    std::vector<int32_t> flags;    // mounts
    int32_t value2{};
    bool value3{};
    std::string guildName;
    int32_t money{}, headFrameId{}, titleId{};
    RECORD
};

// A fight that another player began. Revenge and buying back name it by role and time.
struct ROLE_REVENGE_REPORT {
    int32_t roleId{}, time{};
    std::string name;
    int32_t kind{};    // 2: money was taken
    int32_t money{};
    bool revenged{}, boughtBack{};
    RECORD
};

struct STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST { int32_t roleId{}; MESSAGE(5000050) };

struct STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE {
    bool success{};
    PVPFightInfo fight;
    int32_t money{};
    std::string name;    // the opponent's
    MESSAGE(5000050)
};

struct STRUCT_NCS_ROLE_REVENGE_REQUEST { int32_t roleId{}, time{}; MESSAGE(5000076) };

// Up to five fights in a row.
struct STRUCT_NCS_ROLE_LUEDUO_FIVE { int32_t roleId{}; MESSAGE(5000150) };
struct STRUCT_NCS_ROLE_LEITAI_READ_ZHANBAO { MESSAGE(5000485) };
struct STRUCT_NCS_ROLE_LEITAI_BOX_GIFT { int32_t box{}; MESSAGE(5000471) };
struct STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN { int32_t box{}; std::vector<RewardItem> rewards; MESSAGE(5000471) };
struct STRUCT_NCS_ROLE_RESOURCE_SHUHUI { int32_t roleId{}, time{}; MESSAGE(5000475) };
struct STRUCT_NCS_ROLE_RESOURCE_SHUHUI_RTN { int32_t roleId{}, time{}, value1{}; MESSAGE(5000475) };
struct STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO { int32_t roleId{}; MESSAGE(5000476) };
struct STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO_RTN { Ranklist_Role_Details details; int32_t money{}; MESSAGE(5000476) };
struct STRUCT_NCS_PVP_CONTEST_RESET_REFRESH_CD_REQUEST { RECORD };
struct STRUCT_NCS_PVP_CONTEST_RESET_REFRESH_CD_RESPONSE { bool value1{}; RECORD };

struct RoleContestExchangeList {
    std::vector<int32_t> ids;             // entries on offer
    int32_t time{};                       // when they were drawn
    std::map<int32_t, int32_t> counts;    // bought, by entry
    RECORD
};

struct STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_REQUEST {
    bool refresh{};    // false: only the list as it is
    MESSAGE(5000074)
};

struct STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_RESPONSE { bool success{}; RoleContestExchangeList list; MESSAGE(5000074) };
struct STRUCT_NCS_ROLE_CONTEST_EXCHANGE_REQUEST { int32_t id{}; MESSAGE(5000073) };

struct STRUCT_NCS_ROLE_CONTEST_EXCHANGE_RESPONSE {
    bool success{};
    int32_t id{};
    std::vector<FightBooties> booties;
    MESSAGE(5000073)
};

// The hub of all challenge modes was opened or closed.
struct STRCUT_NCS_ROLE_STARTPVP_OPENUI {
    bool value1{}, value2{}, value3{}, value4{}, value5{}, value6{}, value7{}, value8{}, value9{};
    MESSAGE(5000207)
};

}        // namespace protocol
