// How the player appears to others: name, head picture, its frame, title; and the guild's group in the social network.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST { std::string name; MESSAGE(5000138) };

struct STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE {
    int32_t result{};
    std::string name;
    int32_t secondsLeft{};    // until the next change
    MESSAGE(5000138)
};

struct STRUCT_NCS_ROLE_CHANGE_HEAD { int32_t headId{}; MESSAGE(5000442) };
struct STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA { int32_t frameId{}; MESSAGE(5000185) };
struct STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET { int32_t frameId{}; MESSAGE(5000185) };
struct STRUCT_NCS_ROLE_CHANGE_TITLE_DATA { int32_t titleId{}; MESSAGE(5000187) };

// The player has seen what is new; -1: all of it.
struct STRUCT_NCS_ROLE_READ_NEW_HEADFRAME { int32_t frameId{}; MESSAGE(5000540) };
struct STRUCT_NCS_ROLE_ROLE_READ_NEW_TITLE { int32_t titleId{}; MESSAGE(5000464) };
struct STRUCT_NS_ROLE_UPDATE_SHENGWANG_HEAD_ID { int32_t headId{}; RECORD };

struct STRUCT_ROLE_REFRESH_QQGROUP_NAME { std::string name; MESSAGE(5000168) };
struct STRUCT_NC_ROLE_SET_QQGROUP_OPENID { std::string openId; MESSAGE(5000169) };
struct STRUCT_NC_ROLE_SEND_MID { std::string value1; RECORD };
struct STRUCT_NCS_SHARE_SUCCESS { RECORD };

}        // namespace protocol
