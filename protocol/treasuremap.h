// Treasure maps that guild members publish and join.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Holds the messages with which guild members publish, list, join and refresh treasure maps, look
// at past ones and fetch rewards. This record describes one map and is what the open, join and
// refresh answers bring. A request and its answer share one id, except for the finish message,
// which has no request here.
struct TreamsureMapItems {
    int32_t mapId{};
    std::string publisher;
    int32_t kind{};    // size of the party: 0 to 2
    bool closed{};
    int32_t publisherId{}, time{}, secondsLeft{}, mapItemId{}, headId{};
    std::vector<std::string> members;
    RECORD
};

// The 28 is the sum of seven int32_t of four bytes each, 7 * 4. A field that is added, removed or
// widened changes that sum, so the number must change with it.
struct TreasurMapHistroyItems { int32_t joined{}, outcome{}, payment{}, price{}, time{}, mapItemId{}, kind{}; RECORD FIXED(28) };

struct NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST { int64_t uuid{}; int32_t kind{}; MESSAGE(5000264) };
struct NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE { int32_t result{}, value1{}; MESSAGE(5000264) };
struct NCS_ROLE_TREASUREMAP_OPEN_REQUEST { MESSAGE(5000266) };
struct NCS_ROLE_TREASUREMAP_OPEN_RESPONSE { int32_t result{}; std::vector<TreamsureMapItems> maps; MESSAGE(5000266) };

struct NCS_ROLE_TREASUREMAP_JOIN_REQUEST {
    int32_t mapId{};
    int32_t payment{};    // 0 guild coins, 1 premium money
    int32_t price{};
    MESSAGE(5000267)
};

struct NCS_ROLE_TREASUREMAP_JOIN_RESPONSE { int32_t value1{}, result{}; TreamsureMapItems map; MESSAGE(5000267) };
struct NCS_ROLE_TREASUREMAP_HISTORY_RESQUEST { MESSAGE(5000268) };
struct NCS_ROLE_TREASUREMAP_HISTORY_RESPONSE { std::vector<TreasurMapHistroyItems> items; MESSAGE(5000268) };

struct NS_ROLE_TREASUREMAP_FINISH_RESPONSE {
    int32_t state{};    // of the reward
    bool announce{};
    MESSAGE(5000269)
};

struct NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST { int32_t mapId{}; MESSAGE(5000270) };

struct NSC_ROLE_TREASUREMAP_GET_REWARDS_RESPONSE {
    // The item, its count and the uuid are only walked when the result is 0; after a refusal a
    // reader finds their defaults.
    int32_t value1{}, result{}, itemId{}, count{};
    int64_t uuid{};
    MESSAGE(5000270)
};

struct NSC_ROLE_TREASUREMAP_REFRESH_JOB_REQUEST { int32_t mapId{}; MESSAGE(5000271) };
struct NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE { int32_t result{}; TreamsureMapItems map; MESSAGE(5000271) };
struct NCS_ROLE_TREASUREMAP_PUSH_REQUEST { RECORD };
struct NCS_ROLE_TREASUREMAP_PUSH_RESPONSE { RECORD };

}        // namespace protocol
