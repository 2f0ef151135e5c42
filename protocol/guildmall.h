// The guild's mall, donations and science.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// The three int32_t fields take 3 x 4 = 12 bytes, the number given to FIXED, so a field added here
// has to be counted there and walked as well.
struct CSFamilyerMallItem {
    int32_t mallItemId{}, pricePercent{};
    int32_t bought{};    // 1: no longer on offer
    RECORD FIXED(12)
};

// Has no message number of its own; it travels inside the answer to the mall query.
struct CSFamilyerMall { int32_t buyCount{}, refreshCount{}; std::vector<CSFamilyerMallItem> items; RECORD };
struct STRUCT_NC_FAMILY_ASK_MALL_DATA { MESSAGE(10000026) };
struct STRUCT_NS_FAMILY_ASK_MALL_DATA { int32_t guildCoins{}; CSFamilyerMall mall; MESSAGE(10000026) };
struct STRUCT_NC_FAMILY_REFRESH_MALL_DATA { MESSAGE(10000027) };

struct STRUCT_NS_FAMILY_REFRESH_MALL_DATA {
    int32_t result{};
    // The answer to the plain mall query, nested whole, so guildCoins and mall have the same shape
    // after a query and after a refresh.
    STRUCT_NS_FAMILY_ASK_MALL_DATA data;    // there in any case
    MESSAGE(10000027)
};

struct STRUCT_NCS_FAMILY_BUY_REQUEST { int32_t mallItemId{}; MESSAGE(10000028) };
struct STRUCT_NCS_FAMILY_BUY_RESPONSE { int32_t mallItemId{}; bool success{}; MESSAGE(10000028) };

struct STRUCT_NCS_FAMILY_DONATE_DONATE {
    int32_t kind{};    // 1 to 3
    MESSAGE(10000127)
};

struct STRUCT_NCS_FAMILY_DONATE_DONATE_RTN {
    int32_t donationToday{}, result{}, exp{}, activity{};
    // A difference, not a balance: 500 coins before and 20 here make 520. The answer to a science
    // upgrade carries the balance instead.
    int32_t guildCoins{};    // gained
    int32_t guildExp{};      // gained
    MESSAGE(10000127)
};

struct STRUCT_NCS_FAMILY_DONATE_GET_BOX { int32_t id{}; MESSAGE(10000128) };
struct STRUCT_NCS_FAMILY_DONATE_GET_BOX_RTN { int32_t id{}, result{}; std::vector<RewardItem> rewards; MESSAGE(10000128) };
struct STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA { MESSAGE(10000125) };

struct STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN {
    int32_t guildCoins{};
    std::map<int32_t, int32_t> levels;    // by science
    MESSAGE(10000125)
};

// Starts at -1, so a request whose science was not set differs from one for science 0.
struct STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR { int32_t science{-1}; MESSAGE(10000126) };

struct STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR_RTN {
    int32_t result{};
    int32_t guildCoins{};    // left
    MESSAGE(10000126)
};

}        // namespace protocol
