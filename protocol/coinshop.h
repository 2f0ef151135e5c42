// Shops of the events: the old merchant takes ancient coins, another exchange points for heroes.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// Three int32_t fields of 4 bytes each make the 12 given to FIXED, so adding, removing or widening
// a field changes that number too.
struct stuBGiftItem { int32_t kind{}, itemId{}, count{}; RECORD FIXED(12) };

struct BubiShopData {
    std::vector<stuBGiftItem> rewards;
    int32_t limit{}, level{}, costItemId{}, price{};
    RECORD EVENT
};

struct STRUCT_NC_ACTIVITY_GUBI_DATA {
    std::map<int32_t, int32_t> bought;
    std::map<int32_t, BubiShopData> goods;
    bool open{};
    MESSAGE(8000143) EVENT
};

struct STRUCT_NCS_ACTIVITY_GUBI_RECEIVE { int32_t goodsId{}, count{}; MESSAGE(8000142) };

// Has the whole bought map but neither goodsId nor count, so a handler that must know what was
// asked for has to remember it from the request.
struct STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES {
    int32_t result{};
    std::map<int32_t, int32_t> bought;
    MESSAGE(8000142) EVENT
};

// Heroes for points.
struct HeroExchangeData { int32_t value1{}, value2{}, value3{}, value4{}, value5{}; RECORD FIXED(20) };
struct STRUCT_NC_ACTIVITY_ASK_HERO_EXCHANGE { MESSAGE(8000059) };

struct STRUCT_NS_ACTIVITY_ASK_HERO_EXCHANGE {
    int32_t open{};                     // above 0
    std::vector<HeroExchangeData> exchanges;
    std::map<int32_t, int32_t> remaining;        // by row
    MESSAGE(8000059) EVENT
};

struct STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE { int32_t rowId{}, count{}; MESSAGE(8000060) };

// Repeats rowId and count, unlike the coin shop's reply, so it can be matched to its row directly.
// The remaining map is not part of it and stays as last received.
struct STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE {
    int32_t result{}, rowId{}, count{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000060) EVENT
};

// Laid out like HeroExchangeData, 5 * 4 = 20 bytes, yet a separate type, so the two lists cannot
// be assigned to each other.
struct ShenJiangExchangeData { int32_t value1{}, value2{}, value3{}, value4{}, value5{}; RECORD FIXED(20) };
struct STRUCT_NC_ACTIVITY_ASK_SHENJIANG_EXCHANGE { RECORD };

struct STRUCT_NS_ACTIVITY_ASK_SHENJIANG_EXCHANGE {
    bool value1{};
    std::vector<ShenJiangExchangeData> value2;
    RECORD EVENT
};

struct STRUCT_NC_ACTIVITY_SHENJIANG_EXCHANGE { int32_t value1{}, value2{}; int64_t value3{}; RECORD };
struct STRUCT_NS_ACTIVITY_SHENJIANG_EXCHANGE { int32_t result{}, value1{}, value2{}; RECORD };

}        // namespace protocol
