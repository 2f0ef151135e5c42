// Gifts for recharging: the birthday packs, the first recharge of a day, recharge on several days.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct sCZLiBao {
    int32_t tier{};
    bool bought{}, claimed{};
    int32_t itemId{};
    RECORD FIXED(10)
};

struct STRUCT_NS_ACTIVITY_CHONGZHILIBAO_DATA { std::vector<sCZLiBao> packs; MESSAGE(8000167) EVENT };

struct STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_CHONGZHI_RESULT {
    int32_t result{};
    std::vector<sCZLiBao> packs;
    MESSAGE(8000168) EVENT
};

struct STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO { int32_t tier{}; MESSAGE(8000169) };

struct STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO_RESULT {
    int32_t result{};
    std::vector<sCZLiBao> packs;
    MESSAGE(8000169) EVENT
};

// The first recharge of a day.
struct STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA {
    int32_t days{};                     // with a recharge
    bool boxTaken[4]{};
    bool recharged{};                   // today
    bool taken{};                       // today's reward
    int32_t rechargeSum{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000031) EVENT
};

struct STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_BOXDATA { std::vector<int32_t> boxes; MESSAGE(8000032) EVENT };
struct STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE { int32_t result{}; MESSAGE(8000034) };

struct STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX {
    int32_t box{};                      // 0 to 3
    MESSAGE(8000035)
};

struct STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT {
    int32_t result{}, box{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000035) EVENT
};

// Recharge on several days.
struct STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT { int32_t days{}; MESSAGE(8000177) };

struct STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT_RTN {
    int32_t value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000177) EVENT
};

}        // namespace protocol
