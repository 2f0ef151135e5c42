// The campaign: progress by chapter, its battles, star boxes and side stories. A gate is named by campaign, index and elite flag.
#pragma once

#include "protocol/fight.h"
#include "protocol/pvestats.h"

namespace protocol {

struct CampaignInfo {
    std::map<uint8_t, uint8_t> stars;          // by gate, 1 to 3
    std::map<uint8_t, PVEHeroInfo> team;       // by tower slot
    std::map<uint8_t, uint8_t> eliteStars;
    std::map<uint8_t, int32_t> eliteFights;    // today
    std::map<int32_t, bool> boxesTaken;        // 1 to 3
    std::map<int32_t, int32_t> counters, eliteCounters;
    RECORD
};

struct PVE_ELITE_DAILY_INFO {
    std::map<int32_t, int32_t> counts;    // by gate
    RECORD
};

struct STRUCT_NC_PVE_START { uint16_t campaignId{}; uint8_t gate{}; bool elite{}; MESSAGE(5000009) };

struct STRUCT_NC_PVE_SAVE_TEAM_INFO {
    uint16_t campaignId{};
    uint8_t gate{};
    std::map<uint8_t, PVEHeroInfo> team;
    MESSAGE(5000013)
};

struct STRUCT_NCS_PVE_RESULT_REQUEST {
    uint16_t campaignId{};
    uint8_t gate{};
    uint8_t stars{};                      // 0: lost
    bool elite{}, sweep{};
    std::map<uint8_t, PVEHeroInfo> team;
    std::map<int64_t, int32_t> powers;    // by hero
    std::string digest;
    int32_t gateLength{};                 // in ms
    STRUCT_NC_ROLE_PVE_ROUND_END_CHECK check;
    MESSAGE(5000011)
};

struct STRUCT_NCS_PVE_RESULT_RESPONSE {
    uint16_t campaignId{};
    uint8_t gate{}, stars{};
    std::vector<FightBooties> booties;
    bool elite{};
    int32_t result{};    // 1 and 2: cheated; 3: the digest differs; it counts all the same
    int32_t value1{}, value2{}, value3{}, value4{};
    MESSAGE(5000011)
};

struct STRUCT_NS_PVE_SYNC { std::map<uint16_t, CampaignInfo> campaigns; MESSAGE(5000057) };
struct STRUCT_NS_PVE_CHEAT { RECORD };
struct STRUCT_NS_PVE_BOOK_TIMES_UPDATE { int32_t juniorWarBooks{}, seniorWarBooks{}; MESSAGE(5000123) };
struct STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO { std::map<int32_t, PVE_ELITE_DAILY_INFO> campaigns; MESSAGE(5000080) };
struct STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST { int32_t guide{}, step{}; MESSAGE(5000060) };
struct STRUCT_NCS_ROLE_ROOKIE_STEP_RESPONSE { std::vector<FightBooties> booties; MESSAGE(5000060) };

// Boxes for stars: three in each campaign, and those of the world map.
struct STRUCT_NCS_ROLE_PVE_BONUS_REQUEST { int32_t campaignId{}, box{}; MESSAGE(5000101) };
struct STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE { bool success{}; int32_t campaignId{}, box{}; MESSAGE(5000101) };
struct STRUCT_NCS_ROLE_PVESTAR_GIFT { int32_t giftId{}; MESSAGE(5000482) };
struct STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN { int32_t giftId{}; std::vector<RewardItem> rewards; MESSAGE(5000482) };

struct STRUCT_NCS_ROLE_SENDTOCLIENT_PVESTAR_GIFT {
    std::vector<int32_t> giftIds;    // those taken
    MESSAGE(5000483)
};

struct STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER {
    float share{};    // of the players who have fewer
    int32_t stars{}, rank{};
    MESSAGE(5000463)
};

struct STRUCT_NCS_JIAOFEI_XINGJI {
    std::map<int32_t, int32_t> stars;    // by level of the daily dungeon
    MESSAGE(5000149)
};

// Side stories on the chapter map.
struct RoleGuanqiaBranchData {
    int32_t branchId{};
    bool rewarded{};
    int32_t eventId{};    // the last one finished
    int32_t choice{};     // 0 or 1
    RECORD FIXED(13)
};

struct STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA { MESSAGE(5000406) };
struct STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA_RESULT { std::map<int32_t, RoleGuanqiaBranchData> branches; MESSAGE(5000406) };
struct STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS { int32_t branchId{}; MESSAGE(5000407) };
struct STRUCT_NSC_GUANQIA_BRANCH_GET_REWARD_RES { int32_t result{}, branchId{}; MESSAGE(5000407) };
struct STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH { int32_t branchId{}, eventId{}; MESSAGE(5000408) };
struct STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH_RES { int32_t result{}; MESSAGE(5000408) };
struct STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE { int32_t branchId{}, choice{}; MESSAGE(5000409) };
struct STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE_RES { int32_t result{}; MESSAGE(5000409) };
struct STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT { int32_t battleId{}; MESSAGE(5000405) };
struct STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT_RESPONSE { PVPFightInfo fight; uint8_t result{}; MESSAGE(5000405) };

}        // namespace protocol
