// The ladder between servers ("TianTi"): matching, forbidding and picking heroes in turns, the fight, ranks and the log.
#pragma once

#include "protocol/arena.h"
#include "protocol/fight.h"
#include "protocol/reward.h"

namespace protocol {

struct TianTiZhanBao {
    std::string serverName, name;
    int32_t headId{}, level{};
    int32_t score{};    // above 0: won
    int32_t tier{};
    RECORD
};

struct TianTiScoreRankPlayerInfo {
    int32_t zoneId{}, roleId{};
    std::string serverName, name;
    int32_t level{}, headId{}, score{}, power{};
    RECORD
};

struct STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA { MESSAGE(5000410) };

struct STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN {
    std::string value1;
    bool showTime{};
    int32_t endTime{}, fights{}, wins{}, winFigure{}, score{}, boxProgress{};
    bool boxTaken{};
    std::vector<TianTiZhanBao> log;    // newest last
    MESSAGE(5000410)
};

struct STRUCT_NCS_CROSS_TIANTI_BSTART { bool value1{}; RECORD };
struct STRUCT_NCS_CROSS_TIANTI_MATCH { MESSAGE(5000412) };

struct STRUCT_NCS_CROSS_TIANTI_MATCH_RTN {
    int32_t roleId{};                               // whose turn it is first
    int32_t enemyId{};                              // 0 or less: not shown
    int32_t headId{};
    std::string name, serverName;
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;    // the opponent's
    MESSAGE(5000412)
};

struct STRUCT_NCS_CROSS_TIANTI_CANCEL_MATCH { MESSAGE(5000413) };

// Back in a match that goes on.
struct STRUCT_NCS_CROSS_TIANTI_RECOVER {
    int32_t roleId{};              // who acted first
    int32_t value1{};
    int32_t phase{};               // 0 to 8
    int32_t endTime{};             // of the turn
    int32_t forbidden1{}, forbidden2{};
    std::vector<int32_t> picks;    // hero ids, of the first
    std::vector<int32_t> otherPicks;
    STRUCT_NCS_CROSS_TIANTI_MATCH_RTN match;
    MESSAGE(5000422)
};

struct STRUCT_NCS_CROSS_TIANTI_QUIT { MESSAGE(5000414) };

struct STRUCT_NCS_CROSS_TIANTI_QUIT_RTN {
    int32_t roleId{};
    int32_t score{};    // the change
    MESSAGE(5000414)
};

struct STRUCT_NCS_CROSS_TIANTI_FORBID_HERO { int32_t heroId{}; MESSAGE(5000415) };

struct STRUCT_NCS_CROSS_TIANTI_FORBID_HERO_RTN {
    int32_t roleId{};
    int32_t heroId{};    // 0: none
    MESSAGE(5000415)
};

struct STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO { int32_t heroId{}; MESSAGE(5000416) };
struct STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO_RTN { int32_t roleId{}, heroId{}; MESSAGE(5000416) };
struct STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO { int32_t roleId{}; std::vector<int32_t> heroIds; MESSAGE(5000417) };
struct STRUCT_NCS_CROSS_TIANTI_FIGHT_RESULT { PVPFightInfo fight; MESSAGE(5000418) };
struct STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN { int32_t score{}, scoreChange{}; MESSAGE(5000419) };
struct STRUCT_NCS_CROSS_TIANTI_ASK_RANK { MESSAGE(5000420) };

struct STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN {
    int32_t ownRank{};    // below 1: none
    std::vector<TianTiScoreRankPlayerInfo> players;
    MESSAGE(5000420)
};

struct STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD { MESSAGE(5000421) };
struct STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN { bool success{}; std::vector<RewardItem> rewards; MESSAGE(5000421) };

}        // namespace protocol
