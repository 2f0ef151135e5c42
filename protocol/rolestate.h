// Small parts of the player's state, which the role sync carries and later messages renew one by one.
#pragma once

#include "protocol/fight.h"

namespace protocol {

struct ROLE_BASE_INFO {
    std::map<int32_t, int32_t> values;    // by ROLE_ATTR_VALUES
    int32_t createTime{};
    RECORD
};

struct RoleZhaoxian {
    int32_t value1{};
    int32_t blueDrawTime{};    // of the last free one
    int32_t value2{}, purpleTenDraws{};
    int32_t greenTenDrawn{};    // above 0 after the first
    RECORD FIXED(20)
};

struct RoleFamilyPveTeamInfo {
    std::map<int32_t, PVEHeroInfo> heroes;    // by tower slot
    RECORD
};

// A divine weapon of the role's level. A skill slot of -1 is closed.
struct ShenBingInfoClient {
    int32_t id{}, level{}, exp{}, value1{};
    bool starFull{};
    int32_t value2{-1}, slotB{-1}, value3{-1}, skillB{}, slotC{-1}, skillC{};
    RECORD FIXED(41)
};

struct TreasureMapInfo { bool state{}, ended{}; RECORD FIXED(2) };

struct RoleExchangeQZJHInfo {
    int32_t week{};    // of the hero shop
    int32_t value1{};
    MESSAGE(5000398) FIXED(8)
};

}        // namespace protocol
