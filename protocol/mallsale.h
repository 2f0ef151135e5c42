// Goods that the mall sells for a limited time.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct sMallSaleData {
    int32_t saleId{}, itemId{}, sortKey{};
    std::string markPath;               // of a picture, or empty
    std::string value1;
    int32_t limit{};                    // 0 or less: none
    int32_t currency{}, price{}, value2{}, minLevel{}, maxLevel{}, value3{}, vipLevel{}, value4{}, bought{};
    RECORD
};

struct STRUCT_NC_ACTIVITY_MALLSALE_DATA { std::vector<sMallSaleData> sales; MESSAGE(8000158) EVENT };
struct STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT { int32_t saleId{}, count{}; MESSAGE(8000159) };

struct STRUCT_NCS_ACTIVITY_MALLSALE_GETGIFT_RESPONSE {
    int32_t result{};
    std::vector<sMallSaleData> sales;
    MESSAGE(8000159) EVENT
};

}        // namespace protocol
