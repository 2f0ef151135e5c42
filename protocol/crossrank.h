// A line in the rankings of the cross-server modes.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct PVPCSScoreRank {
    int32_t zoneId{}, roleId{};
    std::string serverName, name;
    int32_t level{}, power{}, headId{};
    int32_t score{};    // in the guesses on the final ladder: the rank
    int32_t headFrameId{}, titleId{};
    std::string guildName;
    RECORD
};

}        // namespace protocol
