// The old merchant's shop for ancient coins.
#pragma once

#include "protocol/record.h"

namespace protocol {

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

struct STRUCT_NCS_ACTIVITY_GUBI_RECEIVE_RES {
    int32_t result{};
    std::map<int32_t, int32_t> bought;
    MESSAGE(8000142) EVENT
};

}        // namespace protocol
