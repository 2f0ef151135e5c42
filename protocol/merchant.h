// The walking merchant and his changing goods.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// One offer: costs and rewards are both lists, so it can ask for several things and give several.
struct activity_walkshop_data {
    int32_t id{};
    std::vector<RewardItem> costs, rewards;
    int32_t limit{}, used{};
    RECORD EVENT
};

struct STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO {
    int32_t beginTime{}, lengthSeconds{};
    int32_t secondsLeft{};              // -1: not known
    int32_t level{};                    // that is needed
    std::map<int32_t, activity_walkshop_data> goods;
    // refreshCost means something only while freeRefreshes is 0, for otherwise the walk skips it.
    int32_t freeRefreshes{}, freePerDay{}, refreshCost{}, refreshLimit{}, refreshes{};
    MESSAGE(8000111) EVENT
};

struct STRUCT_NC_ACTIVITY_WALKSHOP_OPEN_UI { MESSAGE(8000112) };

struct STRUCT_NS_ACTIVITY_WALKSHOP_OPEN_UI {
    // Not tested by the walk: secondsLeft and level are visited for -1 and -2 too.
    int32_t result{};                   // -1 closed, -2 the level is too low
    int32_t secondsLeft{};
    int32_t level{};                    // that is needed
    MESSAGE(8000112)
};

struct STRUCT_NC_ACTIVITY_WALKSHOP_REFRESH { MESSAGE(8000114) };

struct STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH {
    int32_t result{};
    std::map<int32_t, activity_walkshop_data> goods;
    // The daily number of free refreshes and the refresh limit are not repeated here; only the
    // info message has them.
    int32_t freeRefreshes{}, refreshCost{}, refreshes{};
    MESSAGE(8000114) EVENT
};

struct STRUCT_NC_ACTIVITY_WALKSHOP_DUIHUAN { int32_t goodsId{}; MESSAGE(8000113) };
// Brings no goods, so the new used count is not part of this answer.
struct STRUCT_NS_ACTIVITY_WALKSHOP_DUIHUAN { int32_t goodsId{}, result{}; MESSAGE(8000113) };

}        // namespace protocol
