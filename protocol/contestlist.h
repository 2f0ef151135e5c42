// Whom the player can fight in the contest: opponents on offer and players to take revenge on.
#pragma once

#include "protocol/arena.h"
#include "protocol/contest.h"

namespace protocol {

struct STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST {
    bool refresh{};    // false: only the list as it is
    MESSAGE(5000049)
};

struct STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE { std::vector<CONTEST_ENEMY_DATA> enemies; MESSAGE(5000049) };
struct STRUCT_NCS_ROLE_GET_REVENGE_LIST_REQUEST { MESSAGE(5000075) };

struct STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE {
    std::vector<PVP_LIST_INFO> targets;
    std::vector<ROLE_REVENGE_REPORT> reports;
    bool news{};        // a red dot
    MESSAGE(5000075)
};

}        // namespace protocol
