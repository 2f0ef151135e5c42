// What a player does with treasures: wear, strengthen, refine, transform, take apart.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// Hero first, treasure second. Both are 64-bit ids, so a swapped pair compiles without complaint.
// Taking it off needs the treasure alone.
struct STRUCT_NCS_ROLE_TREASURE_UP_REQUEST { int64_t heroUuid{}, uuid{}; MESSAGE(5000159) };
struct STRUCT_NCS_ROLE_TREASURE_DOWN_REQUEST { int64_t uuid{}; MESSAGE(5000160) };

// Two ways to grow: with tiger tallies, and by levels.
struct STRUCT_NCS_ROLE_TREASURE_FORGING_REQUEST { int64_t uuid{}; int32_t tallies{}; MESSAGE(5000161) };
struct STRUCT_NCS_ROLE_TREASURE_FORGING_RESPONSE { int64_t uuid{}; uint8_t result{}; int32_t value1{}; MESSAGE(5000161) };
// The amount to grow is in levels, after value1, while forging above has its tallies directly
// after the uuid.
struct STRUCT_NCS_ROLE_TREASURE_STRENGTH_REQUEST { int64_t uuid{}; int32_t value1{}, levels{}; MESSAGE(5000570) };
struct STRUCT_NCS_ROLE_TREASURE_STRENGTH_RESPONSE { int64_t uuid{}; uint8_t result{}; int32_t value1{}; MESSAGE(5000570) };

struct STRUCT_NCS_ROLE_TREASURE_REFINE_REQUEST {
    int64_t uuid{};
    int32_t property{};
    // Being a map, it holds each material once, so several pieces of one stack have to be added up
    // in its count.
    std::map<int64_t, int32_t> materials;    // uuid to count
    MESSAGE(5000162)
};

// Brings back no uuid, unlike forging and strengthening, so the sender has to remember which
// treasure was refined.
struct STRUCT_NCS_ROLE_TREASURE_REFINE_RESPONSE { uint8_t result{}; MESSAGE(5000162) };
// Direction matters: both ids have the same type, and only their order tells the source from the
// target.
struct STRUCT_NCS_ROLE_TREASURE_TRANSFORM_REQUEST { int64_t fromUuid{}, toUuid{}; MESSAGE(5000163) };
struct STRUCT_NCS_ROLE_TREASURE_TRANSFORM_RESPONSE { uint8_t result{}; MESSAGE(5000163) };
struct STRUCT_NCS_ROLE_TREASURE_DECOMPOSE_REQUEST { int64_t uuid{}; MESSAGE(5000164) };
struct STRUCT_NCS_ROLE_TREASURE_DECOMPOSE_RESPONSE { uint8_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000164) };
// Names classes instead of single treasures, so one request can take apart many. The rewards come
// back in one list, not split by treasure.
struct STRUCT_NCS_ROLE_TREASURE_QUICK_DECOMPOSE_REQUEST { std::vector<int32_t> classes; MESSAGE(5000165) };
struct STRUCT_NCS_ROLE_TREASURE_QUICK_DECOMPOSE_RESPONSE { uint8_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000165) };
struct STRUCT_NCS_ROLE_TREASURE_DEIFIED_REQUEST { int64_t uuid{}; MESSAGE(5000354) };
struct STRUCT_NCS_ROLE_TREASURE_DEIFIED_RESPONSE { int64_t uuid{}; uint8_t result{}; MESSAGE(5000354) };

}        // namespace protocol
