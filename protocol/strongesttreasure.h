// The strongest treasure on the server. Screens describe other treasures in the same way.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct ZuiQiangBaoWuClinetInfo {
    int32_t treasureId{}, level{}, attack{}, armor{}, hp{}, speed{};
    int32_t buffId{};    // 0: not got
    int32_t roleId{};    // of the owner
    int32_t value1{};
    std::string name, guildName;
    RECORD
};

struct STRUCT_NCS_GET_ZUIQIANGBAOWU_REQUEST { MESSAGE(5000166) };
struct STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE { uint8_t found{}; ZuiQiangBaoWuClinetInfo treasure; MESSAGE(5000166) };

}        // namespace protocol
