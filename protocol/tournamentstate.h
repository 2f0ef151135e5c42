// The state of the arena tournament, with which its hub opens.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct CrossLTChampionTeamMemberInfoClient { int32_t roleId{}; std::string name; int32_t spineId{}; RECORD };

struct CrossLeiTaiHistoryChampionClient {
    int32_t teamId{};    // 0: there is none yet
    std::string serverName, teamName;
    std::vector<CrossLTChampionTeamMemberInfoClient> members;
    RECORD
};

struct STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST { MESSAGE(5000315) };

struct STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_RESPONSE {
    int32_t result{}, edition{};
    int32_t state{};    // 0 to 8
    int32_t round{}, signUpSeconds{}, playersSeconds{}, teamsSeconds{}, signUps{};
    bool signedUp{}, value1{}, canUpdateLineUp{};
    CrossLeiTaiHistoryChampionClient champion;
    MESSAGE(5000315)
};

}        // namespace protocol
