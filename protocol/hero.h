// Heroes: the line-up, levels, stars, jobs, awakening and rebirth, making, resolving, breaking through.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NC_ROLE_HERO_USE {
    int64_t heroUuid{};
    uint8_t position{};    // from 1
    MESSAGE(5000008)
};

struct STRUCT_NC_ROLE_HERO_USE_RTN { int32_t result{}; int64_t heroUuid{}; MESSAGE(5000008) };

struct STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST {
    uint8_t pos1{};
    uint8_t pos2{};    // from 1
    MESSAGE(5000054)
};

struct STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE { MESSAGE(5000054) };

struct STRUCT_NCS_ROLE_HERO_LEVELUP {
    int64_t heroUuid{};
    std::map<int32_t, int32_t> tokens;    // counts by item id
    MESSAGE(5000455)
};

struct STRUCT_NCS_ROLE_HERO_LEVELUP_RTN { int64_t heroUuid{}; int32_t expBefore{}, expAfter{}; MESSAGE(5000455) };

struct STRUCT_NCS_ROLE_HERO_TRAIN_FAST_REQUEST {
    int64_t heroUuid{};
    int32_t itemId{}, count{};
    int32_t exp{};    // what the tokens add
    MESSAGE(5000059)
};

struct STRUCT_NC_ROLE_HERO_UP_STAR {
    int64_t heroUuid{};
    std::map<int64_t, int32_t> materials;    // counts by uuid
    MESSAGE(5000078)
};

struct STRUCT_NS_ROLE_HERO_UP_STAR { uint8_t result{}; MESSAGE(5000078) };

// Answered by the same.
struct STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE { int64_t heroUuid{}; MESSAGE(5000486) };

struct STRUCT_NC_ROLE_HERO_JOB_UP { int64_t heroUuid{}; MESSAGE(5000020) };
struct STRUCT_NS_ROLE_HERO_JOB_UP { uint8_t result{}; MESSAGE(5000020) };

// The awakening.
struct STRUCT_NC_ROLE_HERO_REBORN { int64_t heroUuid{}; std::vector<int64_t> materials; MESSAGE(5000022) };
struct STRUCT_NS_ROLE_HERO_REBORN_RESULT { bool success{}; int64_t heroUuid{}; MESSAGE(5000022) };

// The rebirth, which gives back what the hero has cost.
struct STRUCT_NCS_ROLE_HERO_CHONGSHENG { int64_t heroUuid{}; MESSAGE(5000492) };

struct STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN {
    int32_t result{};
    int64_t heroUuid{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000492)
};

struct STRUCT_NC_ROLE_HERO_MAKE_TO_MAKE { int32_t heroId{}; MESSAGE(5000099) };
struct STRUCT_NS_ROLE_HERO_MAKE_TO_MAKE { int32_t heroId{}; uint8_t result{}; MESSAGE(5000099) };
struct STRUCT_NC_ROLE_HERO_MAKE_TO_USE { int64_t heroUuid{}; MESSAGE(5000100) };
struct STRUCT_NS_ROLE_HERO_MAKE_TO_USE { int64_t heroUuid{}; uint8_t result{}; MESSAGE(5000100) };

// A hero became items.
struct STRUCT_NS_ROLE_HERO_TO_ITEM { int32_t value1{}; MESSAGE(5000430) };

// Breaking through: the first steps, then those of the highest quality.
struct STRUCT_NCS_ROLE_HERO_BEFORE_TUPO { int64_t heroUuid{}; MESSAGE(5000589) };
struct STRUCT_NCS_ROLE_HERO_BEFORE_TUPO_RTN { int32_t result{}; int64_t heroUuid{}; MESSAGE(5000589) };
struct STRUCT_NCS_ROLE_HERO_TUPO_UR { int64_t heroUuid{}; MESSAGE(5000587) };
struct STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN { int32_t result{}; int64_t heroUuid{}; MESSAGE(5000587) };

// Whether the handbook offers heroes of types 12 and 13.
struct STRUCT_NCS_ROLE_HEROUR_OPEN { bool lightOpen{}, darkOpen{}; MESSAGE(5000588) };

struct STRUCT_NCS_ROLE_HERO_SHENGJI { int64_t heroUuid{}; std::vector<int64_t> materials; RECORD };
struct STRUCT_NCS_ROLE_HERO_SHENGJI_RESULT { bool success{}; RECORD };
struct STRUCT_NC_ROLE_HERO_SELL { std::vector<int64_t> heroUuids; RECORD };
struct STRUCT_NS_ROLE_HERO_SELL_RESULT { int32_t value1{}; bool success{}; RECORD };

}        // namespace protocol
