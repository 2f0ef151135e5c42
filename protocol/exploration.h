// Rewards that time brings: heroes sent exploring, the idle reward, and the raids on graves for jewels.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct ExpoloreData {
    int32_t id{};
    int32_t endTime{};    // 0: nobody is out
    std::vector<int32_t> heroes;
    bool stateFlag{};     // off once the reward was taken
    RECORD
};

struct STRUCT_NS_ROLE_EXPOLRE_DATA { std::map<int32_t, ExpoloreData> explorations; MESSAGE(5000537) };
struct STRUCT_NCS_ROLE_EXPOLRE_START { int32_t exploreId{}; std::vector<int32_t> heroes; MESSAGE(5000538) };
struct STRUCT_NCS_ROLE_EXPOLRE_START_RTN { int32_t result{}, exploreId{}; std::vector<int32_t> heroes; MESSAGE(5000538) };

struct STRUCT_NCS_ROLE_EXPOLRE_GETGIFT {
    int32_t exploreId{};
    bool kind{};    // true: the paid way
    MESSAGE(5000539)
};

struct STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN {
    int32_t result{}, exploreId{};
    bool firstFlag{}, promptFlag{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000539)
};

struct STRUCT_NS_ROLE_GUAJI_DATA_RTN { int32_t idleStartTime{}; std::vector<RewardItem> idleItems; MESSAGE(5000565) };
struct STRUCT_NCS_ROLE_GUAJI_GETGIFT { MESSAGE(5000566) };
struct STRUCT_NCS_ROLE_GUAJI_GETGIFT_RTN { std::vector<RewardItem> rewards; MESSAGE(5000566) };

struct RoleDaobao {
    uint8_t raids{};    // 0 to 20
    uint8_t grave{};    // 1 to 6
    int32_t value1{};
    RECORD FIXED(6)
};

struct STRUCT_NC_ROLE_DAOBAO {
    uint8_t grave{};
    bool jump{};    // into this grave, for gems
    MESSAGE(5000048)
};

struct STRUCT_NS_ROLE_DAOBAO { RoleDaobao state; std::vector<RewardItem> rewards; MESSAGE(5000048) };

}        // namespace protocol
