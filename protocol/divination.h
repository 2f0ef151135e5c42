// The hero divination: eight cards are dealt for a chosen hero, turned over and opened.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct BuGuaItem {
    int32_t itemId{};                   // 0: the card that doubles the reward; -1 and -2 stand for the items 16 and 14
    int32_t count{};
    RECORD FIXED(8)
};

// Talismans for recharging.
struct STRUCT_ACTIVITY_RECEIVE_BUGUA_DATE { MESSAGE(8000141) };

struct STRUCT_NS_ACTIVITY_BUGUA_STATE {
    bool hasState{};
    int32_t dealCount{}, recharged{};
    std::map<int32_t, int32_t> tierStates;        // 1 not reached, 2 can be taken, 3 taken
    MESSAGE(8000121) EVENT
};

struct STRUCT_NS_ACTIVITY_BUGUA_RECEIVE { int32_t tierId{}; MESSAGE(8000122) };
struct STRUCT_NCS_ACTIVITY_BUGUA_STATE { int32_t result{}; std::map<int32_t, int32_t> tierStates; RECORD EVENT };

// The board. Positions run from 1 to 8.
struct STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA { MESSAGE(8000128) };

struct STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA_RES {
    bool stored{};                      // a board lies there from before
    int32_t heroId{};
    bool dealt{}, turnedOver{};
    int32_t value1{}, openCost{};
    std::map<int32_t, BuGuaItem> cardItems;
    std::map<int32_t, int32_t> cardStates;
    MESSAGE(8000128) EVENT
};

struct STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO { int32_t heroId{}; MESSAGE(8000130) };

struct STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO_RES {
    int32_t heroId{};                   // -1: the event is closed
    bool dealt{};
    MESSAGE(8000130)
};

struct STRUCT_NCS_ACTIVITY_BUGUA_HERO { RECORD };
struct STRUCT_NCS_ACTIVITY_BUGUA_HERO_RES { std::vector<int32_t> value1; MESSAGE(8000124) EVENT };
struct STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID { int32_t heroId{}; MESSAGE(8000125) };

struct STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO {
    int32_t result{};                   // 0, -1 and -2 are failures
    int32_t dealCount{};
    bool turnedOver{}, dealt{};
    int32_t heroId{}, openCost{};
    std::map<int32_t, int32_t> cardStates;
    std::map<int32_t, BuGuaItem> cardItems;
    MESSAGE(8000125) EVENT
};

struct STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT { MESSAGE(8000129) };

struct STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES {
    int32_t result{};                   // 0 and -1 are failures
    MESSAGE(8000129)
};

struct STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD { int32_t position{}, heroId{}; MESSAGE(8000126) };
struct STRUCT_NC_ACTIVITY_BUGUA_OPENCARD_ALL { int32_t heroId{}; MESSAGE(8000165) };

struct STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES {
    int32_t result{};                   // below 0: failure; 0 carries no card
    int32_t position{}, heroId{}, openCost{};
    bool doubled{};
    std::map<int32_t, BuGuaItem> cardItems;
    std::map<int32_t, int32_t> cardStates;
    RECORD EVENT
};

struct BuguaItemLog { int32_t time{}, heroId{}, itemId{}, count{}; RECORD FIXED(16) };
struct STRUCT_NCS_ACTIVITY_BUGUA_LOG { MESSAGE(8000127) };
struct STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES { std::vector<BuguaItemLog> entries; MESSAGE(8000127) EVENT };

}        // namespace protocol
