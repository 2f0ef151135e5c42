// Fights inside a guild: sparring with a member, and the beasts that members summon and challenge.
#pragma once

#include "protocol/arena.h"
#include "protocol/fight.h"
#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_REQUEST { int32_t roleId{}; MESSAGE(10000066) };
struct STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_RESPONSE { int32_t result{}; PVP_LIST_INFO target; MESSAGE(10000066) };
struct STRUCT_NCS_FAMILY_FAMILYER_QIECUO_REQUEST { int32_t roleId{}; MESSAGE(10000067) };
struct STRUCT_NCS_FAMILY_FAMILYER_QIECUO_RESPONSE { int32_t result{}; PVPFightInfo fight; MESSAGE(10000067) };

// Beast types are 0 to 2.
struct CSShengShouData { int32_t exp{}; bool value1{}; RECORD FIXED(5) };
struct STRUCT_NC_FAMILY_SS_ASK_DATA { MESSAGE(10000036) };

struct STRUCT_NS_FAMILY_SS_ASK_DATA {
    std::vector<CSShengShouData> beasts;    // by type
    int32_t boxExp{};
    int32_t boxesTaken{};                   // a bit for each box
    int32_t silverLeft{};
    int32_t freeSeconds{};                  // until the next free feeding
    int32_t goldLeft{};
    MESSAGE(10000036)
};

struct STRUCT_NC_FAMILY_SS_ASK_FEED { int32_t type{}; MESSAGE(10000037) };

struct STRUCT_NS_FAMILY_SS_ASK_FEED {
    int32_t type{}, silverUsed{}, value1{};
    int32_t goldUsed{};    // feedings of today, both
    MESSAGE(10000037)
};

struct STRUCT_NC_FAMILY_SS_FEED {
    int32_t type{};
    int32_t kind{};    // 0 gold, 1 silver
    MESSAGE(10000038)
};

struct STRUCT_NS_FAMILY_SS_FEED {
    int32_t type{}, result{}, wordsKind{}, boxExp{};
    int32_t exp{};    // gained
    MESSAGE(10000038)
};

struct STRUCT_NC_FAMILY_SS_TAKE_BOX {
    int32_t box{};    // type x 4 + its place
    MESSAGE(10000039)
};

struct STRUCT_NS_FAMILY_SS_TAKE_BOX { int32_t value1{}, result{}; std::vector<RewardItem> rewards; MESSAGE(10000039) };

struct STRUCT_NS_FAMILY_SS_SEND_CALL_TIMES {
    std::vector<int32_t> calls1, calls2;
    std::vector<int32_t> calls3;    // by kind of summoning, for each type
    MESSAGE(10000044)
};

struct FAMILY_SS_FIGHT_ASK_DATA_ITEM {
    int32_t type{};
    bool notSummoned{};
    int32_t rewardsTaken{};
    int32_t challengeTime{};    // of the player's last one
    int64_t beastUuid{};
    std::string name;           // who summoned it
    int32_t value1{};
    int32_t health{};           // left, in 0.01 %
    int32_t level{};
    int32_t summonKind{};       // 0 to 2
    int32_t summonTime{};
    RECORD
};

struct STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST { MESSAGE(10000040) };
struct STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE { std::vector<FAMILY_SS_FIGHT_ASK_DATA_ITEM> beasts; MESSAGE(10000040) };

// In the next two answers 2 is success.
struct STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_REQUEST { int32_t type{}, summonKind{}; MESSAGE(10000041) };

struct STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE {
    int32_t value1{}, value2{}, result{};
    FAMILY_SS_FIGHT_ASK_DATA_ITEM beast;
    MESSAGE(10000041)
};

struct STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_REQUEST { int64_t beastUuid{}; MESSAGE(10000042) };

struct STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_RESPONSE {
    int32_t value1{}, result{};
    PVPFightInfo fight;
    PVP_LIST_INFO_HERO_INFO enemy;
    MESSAGE(10000042)
};

struct STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_REQUEST { int64_t beastUuid{}; MESSAGE(10000043) };
struct STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_RESPONSE { int32_t value1{}; bool value2{}; MESSAGE(10000043) };

}        // namespace protocol
