// Borrowing arrows: boats of straw are shot at, and the straw is exchanged.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_CAOCHUANJIEJIAN { MESSAGE(8000051) };

struct STRUCT_CAOCHUANJIEJIAN_RESULT {
    int32_t result{}, value1{};
    int32_t progress{};                 // of 30
    std::vector<int32_t> boatTypes;
    MESSAGE(8000052) EVENT
};

// Neither shooting record carries a count. The message id is the only thing that tells one shot
// from several.
struct STRUCT_MISSILE_ONE { MESSAGE(8000053) };
struct STRUCT_MISSILE_MORE { MESSAGE(8000054) };

// Starts with the same four fields as STRUCT_CAOCHUANJIEJIAN_RESULT, so the boats and the progress
// can be refreshed from either record.
struct STRUCT_MISSILE_RESULT {
    int32_t result{}, value1{}, progress{};
    std::vector<int32_t> boatTypes;
    std::vector<int32_t> hitSlots;        // counted from 0
    int32_t value2{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000055) EVENT
};

struct STRUCT_DAOCAOREN_FREE_COUNT { bool hasFree{}; MESSAGE(8000070) };
struct STRUCT_ACTIVITY_IS_OPEN { bool open{}; MESSAGE(8000069) };

// The exchange for straw.
struct DaoCaoExchangeInfo {
    // Eight fields of four bytes give the 32 in FIXED; another field here means a new number
    // there.
    int32_t exchangeId{}, costItemId{}, costCount{}, gainItemId{}, gainCount{}, timesLeft{}, value1{}, level{};
    RECORD FIXED(32)
};

struct STRUCT_OPENDAOCAO_EXCHANGE { MESSAGE(8000057) };
struct STRUCT_OPENDAOCAO_EXCHANGE_INFO { std::vector<DaoCaoExchangeInfo> offers; MESSAGE(8000058) EVENT };
struct STRUCT_DAOCAOREN_EXCHANGE { int32_t exchangeId{}, count{}; MESSAGE(8000056) };

struct STRUCT_ACTIVITY_DAOCAOREN_EXCHANGE_RES {
    int32_t itemId{}, count{}, value1{};
    // Keyed by exchangeId, while itemId above names an item, so the two must not be used for the
    // same lookup.
    std::map<int32_t, int32_t> timesLeft;        // by exchange
    MESSAGE(8000068) EVENT
};

}        // namespace protocol
