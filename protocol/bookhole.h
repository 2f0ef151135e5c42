// The holes of the profession books: what the role has opened and filled, by profession.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct Hole {
    int32_t id{}, level{};
    bool open{}, filled{};
    int64_t bookUuid{};    // counts only while filled
    RECORD FIXED(18)
};

struct HoleGroup {
    std::map<int32_t, Hole> holes;    // by position (1 to 6) + 6 x profession
    RECORD
};

struct HoleDBBlob {
    int32_t jade{}, luck{}, jadeSpent{};
    std::map<int32_t, HoleGroup> groups;    // by profession
    int32_t lightId{}, lightPos{}, secretCount{3};
    RECORD
};

}        // namespace protocol
