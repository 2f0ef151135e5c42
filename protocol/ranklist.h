// The leaderboards, a page of ten at a time. Kinds: 0 power, 1 others, 2 heroes, 3 campaign stars, 4 flowers.
#pragma once

#include "protocol/leaderboard.h"

namespace protocol {

struct STRUCT_NC_RANKLIST_REQUEST { uint8_t listKind{}, page{}; MESSAGE(5000055) };

struct STRUCT_NS_RANKLIST_RESPONSE {
    uint8_t listKind{}, page{}, value1{}, lastPage{};
    int32_t myRank{};    // from 0
    std::vector<STRUCT_ZHUGONG_RANKINFO> powerList;
    STRUCT_ZHUGONG_RANKINFO powerSelf;
    std::vector<STRUCT_ZHUGONG_RANKINFO> otherList;
    std::vector<STRUCT_HERO_RANKINFO> heroList;
    STRUCT_HERO_RANKINFO heroSelf;
    std::vector<STRUCT_ZHUGONG_RANKINFO> starList;
    STRUCT_ZHUGONG_RANKINFO starSelf;
    std::vector<STRUCT_FLOWER_RANKINFO> flowerList;
    STRUCT_FLOWER_RANKINFO flowerSelf;
    int32_t value2{};
    MESSAGE(5000055)
};

}        // namespace protocol
