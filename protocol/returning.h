// Players who come back after a long time, and the thanks to old players.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// The recharge gifts have one state for each key, the daily and the active gift a single state.
struct STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA {
    int32_t dayNumSeconds{};
    int32_t dailyGiftState{};           // 1 claimable, 2 claimed
    // operator[] on a missing key adds it with state 0, which reads as not reached; use find to
    // tell the two apart.
    std::map<int32_t, int32_t> rechargeGiftStates;        // 0 not reached, 1 claimable, 2 claimed
    int32_t activeGiftState{};          // 0 not reached, 2 claimed
    std::map<int32_t, bool> tabDots;
    int32_t rechargeRefresh{};
    MESSAGE(8000170) EVENT
};

struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY { MESSAGE(8000171) };
struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY_RESULT { int32_t result{}; MESSAGE(8000171) };
// Has an index, which the claims 8000171 and 8000173 do without.
struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI { int32_t index{}; MESSAGE(8000172) };
// The index isn't repeated, so the answer alone doesn't tell which gift it belongs to.
struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI_RESULT { int32_t result{}; MESSAGE(8000172) };
struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE { MESSAGE(8000173) };
struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE_RESULT { int32_t result{}; MESSAGE(8000173) };

struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_XIAOHONGDIAN {
    int32_t tab{};                      // 1 to 4
    MESSAGE(8000174)
};

// Has no message number, unlike the request above; the same holds for the next record.
struct STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_XIAOHONGDIAN_RESULT { int32_t value1{}; RECORD };
struct STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_SHUAXIN { RECORD };

// The thanks to old players: their history as a comic, a gift, and sharing it.
struct STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO {
    bool value1{};
    // The end has no field: with times in seconds it is the sum of the two, so 1000 and 600 end at
    // 1600.
    int32_t beginTime{}, lengthSeconds{};
    bool claimed{};
    int32_t tierId{};
    bool comicSeen{}, shared{};
    MESSAGE(8000083)
};

struct STRUCT_NC_ACTIVITY_OPEN_OLDPLAYERBACK_UI { MESSAGE(8000084) };

// claimed, tierId, comicSeen and shared are in 8000083 too, so a change to these states concerns
// both messages.
struct STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI {
    int32_t days{}, registerTime{}, value1{}, value2{}, value3{};
    int64_t heroUuid{};
    int32_t rank{};                     // 0: none
    int32_t value4{}, power{}, gateId{};
    bool claimed{};
    int32_t tierId{};
    bool comicSeen{}, shared{};
    MESSAGE(8000084)
};

struct STRUCT_NC_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD { int32_t tierId{}; MESSAGE(8000085) };

// result is the second field here, after value1, unlike in the claim results above.
struct STRUCT_NS_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD {
    int32_t value1{}, result{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000085) EVENT
};

struct STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE { MESSAGE(8000086) };

}        // namespace protocol
