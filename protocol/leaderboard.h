// Entries of the leaderboards. Ranks count from 0.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_HERO_RANKINFO {
    int64_t heroUuid{};
    int32_t heroId{}, rank{};
    int32_t roleId{};    // the owner's, as the name and the level
    std::string name;
    uint8_t heroLevel{};
    int32_t power{};
    uint8_t level{};
    int32_t heroStar{};
    RECORD
};

struct STRUCT_FLOWER_RANKINFO {
    int32_t roleId{}, rank{};
    std::string name;
    int32_t level{}, flowerCount{}, headId{}, titleId{};
    std::string guildName;
    int32_t headFrameId{};
    RECORD
};

struct STRUCT_ZHUGONG_RANKINFO {
    int32_t roleId{};
    std::string name;
    uint8_t level{};
    int32_t power{}, headId{}, powerRank{}, value1{}, value2{};
    int32_t pveStars{};    // of all campaigns
    int32_t starRank{}, value3{};
    int32_t gateCode{};    // the furthest one reached
    std::string value4;
    int32_t figureId{}, titleId{};
    std::string guildName;
    int32_t headFrameId{};
    RECORD
};

}        // namespace protocol
