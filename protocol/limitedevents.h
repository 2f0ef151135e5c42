// Limited draws, exchanges, and the money-go-home gifts.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct xianshichoujiang_log {
    std::string name;
    RewardItem reward;
    int32_t time{};
    RECORD
};

struct STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_INFO {
    std::string title, itemName;
    std::vector<RewardItem> rewards;
    MESSAGE(8000013) EVENT
};

struct STRUCT_NS_ACTIVITY_GET_XIANSHICHOUJIANG_FREE_INFO {
    int32_t free{};                     // draws left
    MESSAGE(8000014)
};

struct STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_REQUEST {
    int32_t activityId{};
    // The default 0 is neither of the two counts, so it has to be set before sending.
    int32_t count{};                    // 1 or 10
    MESSAGE(8000015)
};

// An empty rewards with a bonus of 0 is also what a refusal leaves behind, so look at result
// first.
struct STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_RESPONSE {
    int32_t result{};
    std::vector<RewardItem> rewards;
    int32_t bonus{};
    MESSAGE(8000015) EVENT
};

struct STRUCT_NC_ACTIVITY_XIANSHICHOUJIANG_LOG { int32_t activityId{}; MESSAGE(8000016) };
struct STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG { std::vector<xianshichoujiang_log> entries; MESSAGE(8000016) EVENT };
struct STRUCT_NS_ACTIVITY_XIANSHIZHAOXIAN_UP_Data { int32_t value1{}, bannerId{}; MESSAGE(8000176) };

// The limited exchange.
struct activity_xianshiduihuan_config { int32_t kind{}, id{}, count{}; RECORD FIXED(12) };

struct activity_xianshiduihuan_data {
    int32_t id{}, kind{};
    // Costs and rewards use the same small record, three int32_t or 12 bytes each, but both lists
    // vary in length, so the entry itself has no FIXED size.
    std::vector<activity_xianshiduihuan_config> costs, rewards;
    int32_t limit{}, used{};
    RECORD EVENT
};

struct STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO {
    int32_t open{};                     // above 0
    int32_t value1{};
    // Each entry also holds an id of its own besides the map key.
    std::map<int32_t, activity_xianshiduihuan_data> entries;
    // The default is 0 and not -1, so a struct that was never filled does not read as not known.
    int32_t secondsLeft{};              // -1: not known
    MESSAGE(8000008) EVENT
};

struct STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME { MESSAGE(8000010) };
struct STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME_RESULT { int32_t secondsLeft{}; MESSAGE(8000010) };
struct STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN { int32_t entryId{}; MESSAGE(8000009) };
// Tells only which entry was exchanged and how it went. The goods are not in this answer, unlike
// the one to 8000178.
struct STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN_RESULT { int32_t entryId{}, result{}; MESSAGE(8000009) };
struct STRUCT_NCS_ACTIVITY_ITEMEXCHANGE { int32_t entryId{}, count{}; MESSAGE(8000178) };

// Names no entryId, so a caller who needs the entry has to remember it from the request.
struct STRUCT_NCS_ACTIVITY_ITEMEXCHANGE_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000178) EVENT
};

// Money goes home: gifts for a score.
struct sXiaoXiaoLeData { int32_t giftId{}, requiredScore{}, itemId{}, count{}; bool claimed{}; RECORD FIXED(17) };
// The request has the number 8000160, but the score and the gifts are declared under 8000156. The
// two are not a pair with one number, as the gift request and its answer are.
struct STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETDATA { MESSAGE(8000160) };

struct STRUCT_NC_ACTIVITY_XIAOXIAOLE_DATA {
    int32_t score{};
    std::vector<sXiaoXiaoLeData> gifts;
    MESSAGE(8000156) EVENT
};

struct STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT { int32_t giftId{}; MESSAGE(8000157) };

// Brings a list of gifts, not only the one that was taken. On a refusal the list is absent, so an
// empty one must not replace the gifts already held.
struct STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE {
    int32_t result{};
    std::vector<sXiaoXiaoLeData> gifts;
    MESSAGE(8000157) EVENT
};

}        // namespace protocol
