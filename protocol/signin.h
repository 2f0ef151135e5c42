// The monthly sign-in, on three tracks: 1 normal, 2 advanced, 3 extreme.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct activity_signin_table_data {
    int32_t value1{}, value2{};
    std::vector<RewardItem> rewards;
    int32_t value3{};
    RECORD EVENT
};

struct RoleSignInInfo {
    int32_t period{};
    int32_t currentDay{};               // days up to this one can be signed
    std::vector<int32_t> normalDays, advancedDays, extremeDays;
    bool advancedOpen{}, extremeOpen{};
    RECORD EVENT
};

struct STRUCT_NC_AVTIVITY_OPEN_SIGNIN_UI { MESSAGE(8000073) };

struct STRUCT_NS_AVTIVITY_OPEN_SIGNIN_UI {
    std::map<int32_t, activity_signin_table_data> table;
    std::vector<int32_t> value1;
    RoleSignInInfo info;
    int32_t refresh{};                  // 0: the page opens, else it is filled again
    MESSAGE(8000073) EVENT
};

struct STRUCT_NS_AVTIVITY_SIGNIN_ROLE_INFO { RoleSignInInfo info; MESSAGE(8000074) };
struct STRUCT_NC_AVTIVITY_ROLE_SIGNIN { int32_t kind{}, day{}; MESSAGE(8000076) };

struct STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT {
    int32_t result{}, kind{}, day{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000076) EVENT
};

struct STRUCT_NC_AVTIVITY_TAKE_SIGNIN_BOX { int32_t box{}; MESSAGE(8000075) };

struct STRUCT_NS_AVTIVITY_TAKE_SIGNIN_BOX_RESULT {
    int32_t result{}, value1{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000075) EVENT
};

}        // namespace protocol
