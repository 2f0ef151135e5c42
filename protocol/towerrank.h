// The rank lists of the five towers.
#pragma once

#include "protocol/tower.h"

namespace protocol {

struct STRUCT_NCS_ROLE_GET_TOWER_RANK_REQUEST { int32_t tower{}; MESSAGE(5000062) };

// Returns the tower asked for, so an answer can be put with the right list even when several were
// requested.
struct STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE {
    int32_t tower{};
    std::vector<TOWER_RANK_ITEM_C> players;
    int32_t ownRank{};
    MESSAGE(5000062)
};

// Declares no message id, unlike the pair above.
struct STRUCT_NCS_ROLE_GET_NEW_TOWER_RANK_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_GET_NEW_TOWER_RANK_RESPONSE { std::vector<TOWER_RANK_ITEM_C> players; RECORD };

}        // namespace protocol
