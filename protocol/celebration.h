// The celebration of a new server, day by day.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// State of one day, held under its key in the days map. Packs are kept by number and an unbought
// one is simply absent: packs {0, 2} means that pack 1 is not bought.
struct KaiFuQingDianData {
    int32_t value1{};
    bool freeTaken{};
    std::vector<int32_t> rechargeGifts;    // those earned
    std::vector<int32_t> packs;            // those bought, 0 to 2
    RECORD
};

struct STRUCT_NCS_ROLE_QINGDIAN_GET_DATA { MESSAGE(5000434) };

// Has no number of its own, unlike the free gift's reply, which repeats that of its request.
// finalTaken stands outside the days map and so is not tied to one day.
struct STRUCT_NCS_ROLE_QINGDIAN_GET_DATA_RTN {
    std::vector<int32_t> finalTaken;
    std::map<int32_t, KaiFuQingDianData> days;
    RECORD
};

struct STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT { int32_t day{}; MESSAGE(5000435) };
// Shares 5000435 with its request, so the number alone does not tell the two apart.
struct STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN { int32_t day{}; std::vector<RewardItem> rewards; MESSAGE(5000435) };
struct STRUCT_NCS_ROLE_QINGDIAN_CHARGE_GIFT_RTN { int32_t day{}, gift{}; std::vector<RewardItem> rewards; MESSAGE(5000436) };
struct STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT { int32_t day{}, pack{}; MESSAGE(5000437) };
struct STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN { int32_t day{}, pack{}; std::vector<RewardItem> rewards; MESSAGE(5000437) };
struct STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT { int32_t gift{}; MESSAGE(5000438) };
struct STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN { int32_t gift{}; std::vector<RewardItem> rewards; MESSAGE(5000438) };
struct STRUCT_NS_ROLE_OPEN_SERVER_TIME { int32_t time{}; MESSAGE(5000541) };

}        // namespace protocol
