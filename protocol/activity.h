// The player's state in the events: bought cards, daily counters and rewards taken. Times are server seconds.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct RechargeDaysData {
    int32_t type{};                        // selects the event's reward rows
    int32_t days{};                        // days with a recharge so far
    std::vector<int32_t> taken;            // numbers of the rewards taken
    RECORD
};

// The mission pass. Rewards are ids of the pass's rows, one row for each level.
struct MissionData {
    int32_t exp{};
    std::vector<int32_t> freeTaken;
    std::vector<int32_t> advanced;         // empty until the advanced track is unlocked
    std::vector<int32_t> advancedTaken;
    RECORD
};

// The holiday carnival.
struct JieRiKuangHuanData {
    std::vector<int32_t> onceTaken;        // entries that can be taken once
    std::map<int32_t, int32_t> timesTaken; // the others, with the times they were taken
    RECORD
};

// The first recharge and the three gifts for a recharge of a hundred.
struct FirstRechargeData {
    int32_t firstTime{};                   // above 0 once the player has recharged
    int32_t hundred{};                     // above 0 when the three gifts can be taken
    std::vector<int32_t> firstTaken;       // empty until the gift is taken
    std::vector<int32_t> hundredTaken;     // 1 to 3
    RECORD
};

// Buns are eaten at three meals a day, 1 to 3. A meal in either list counts as eaten.
struct EatBaoZiData {
    std::vector<int32_t> eaten;
    std::vector<int32_t> eatenToo;
    RECORD
};

struct ROLE_ACTIVITY_INFO {
    int32_t weekCardTime{};                // bought then; runs 7 days
    int32_t monthCardTime{};               // runs 30 days
    bool value1{}, value2{}, value3{};
    bool growthPlan{};                     // joined
    std::vector<int32_t> growthPlanTaken;  // by level
    int32_t expDungeonCount{};             // today's challenges
    int32_t coinDungeonCount{};
    int32_t value4{};
    bool vipPaidGiftBought{}, vipFreeGiftTaken{};        // today
    std::vector<bool> rechargePlanTaken;   // by tier of the recharge growth plan; may hold fewer than there are
    int32_t superCardTime{};               // the super-value card
    bool offer1Buyable{true}, offer2Buyable{true}, offer3Buyable{true};        // recharge kinds 10, 13 and 14
    int32_t value5{};
    int32_t goldenEggValue{};
    int32_t goldenEggCounter{};            // counts up to 10
    int32_t value6{};
    std::vector<int32_t> goldenEggs;       // the state of each
    int32_t value7{}, value8{};
    int32_t nameChangeTime{};              // 0: never changed
    bool value9{};
    int32_t value10{}, value11{}, value12{};
    std::vector<int32_t> value13, value14;
    int32_t value15{};
    int32_t superMonthCardTime{};          // runs 30 days
    int32_t superMonthCardTaken{};         // time of the last daily reward
    int32_t shareCount{};
    std::vector<int32_t> shareTaken;
    int32_t diamondDungeonCount{};
    int32_t foreverCard{};                 // above 0: the card that never ends is owned
    std::map<int32_t, int32_t> purchases;  // by recharge kind
    int32_t stepGift{};                    // the step hero gift's last gift: 2 when taken
    int32_t totalCost{};
    std::vector<int32_t> totalCostTaken;   // by cost
    RechargeDaysData rechargeDays;
    std::map<int32_t, int32_t> exchangeTimes;        // by entry of the limited exchange
    MissionData mission;
    JieRiKuangHuanData carnival;
    FirstRechargeData firstRecharge;
    std::vector<int32_t> levelRushTaken;   // by required level
    std::vector<int32_t> levelRushCardTaken;         // the same, for the bonus that the 30-day card gives
    EatBaoZiData buns;
    RECORD
};

struct STRUCT_NS_ROLE_ACTIVITY_UPDATE {
    ROLE_ACTIVITY_INFO activity;
    MESSAGE(5000084)
};

}        // namespace protocol
