// The sky gift and the ice gift: presents for what was recharged, or bought.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct stuSkyGiftItem { int32_t value1{}, value2{}, value3{}; RECORD FIXED(12) };
struct SkyGiftItemData { int32_t value1{}, value2{}; std::vector<stuSkyGiftItem> value3; RECORD EVENT };
struct ACTIVITY_SKYGIFT_LOGIN { int32_t rechargeTotal{}; std::map<int32_t, bool> taken; MESSAGE(8000148) EVENT };
struct ACTIVITY_RECEIVE_SKYGIFT { int32_t giftId{}; MESSAGE(8000149) };

struct ACTIVITY_RECEIVE_SKYGIFT_RESULT {
    int32_t result{}, rechargeTotal{};
    std::map<int32_t, bool> taken;
    MESSAGE(8000149) EVENT
};

// The ice gift. A request has the prefix of an answer, and the other way round.
struct STRUCT_NS_ACTIVITY_SUMMER_LCY { MESSAGE(8000061) };

struct STRUCT_NC_ACTIVITY_SUMMER_LCY {
    int32_t buyBegin{}, buyEnd{}, rewardBegin{}, rewardEnd{};
    int32_t secondsLeft{};              // until the gift can be claimed
    int32_t bought{}, giftClaimed{}, dropId{}, saleClaimed{};
    MESSAGE(8000062)
};

struct STRUCT_LCY_SUMMLCY_BEGIN { bool begun{}; MESSAGE(8000072) };
struct STRUCT_LCY_REWARD_READY { bool ready{}; MESSAGE(8000071) };
struct STRUCT_ACTIVITY_SUMMERLCY_PAY { RECORD };
struct STRUCT_ACTIVITY_SUMMERLCY_PAY_RESULT { int32_t bought{}; MESSAGE(8000065) };
struct STRUCT_ACTIVITY_SUMMERLCY_REWARD { MESSAGE(8000066) };
struct STRUCT_NS_ACTIVITY_SUMMERLCY_RECEIVE { MESSAGE(8000063) };

struct STRUCT_NC_ACTIVITY_SUMMERLCY_RECEIVE {
    int32_t result{};                   // the kind of reward taken; below 1: refused
    int32_t dropId{};
    MESSAGE(8000064)
};

}        // namespace protocol
