// What a player shows of himself: head pictures, head frames, titles, and the check of the real name.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NCS_ROLE_JIESUO_HEAD_REQUEST { int32_t headId{}; MESSAGE(5000527) };
struct STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE { int32_t headId{}, result{}; MESSAGE(5000527) };

// A head frame, or a title.
struct RoleHeadFrameInfo {
    int32_t frameId{};        // or the title's
    int32_t inUse{};          // the one worn: not 0
    int32_t secondsLeft{};    // 0 when sent: for ever
    int32_t isNew{};
    RECORD FIXED(16)
};

// Sent empty to ask for the frames under one id, for the titles under another.
struct STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA { std::vector<RoleHeadFrameInfo> frames; std::vector<int32_t> headIds; RECORD };

struct STRUCT_NCS_ROLE_GET_TITLE_DATA {
    int32_t value1{};    // 1: nothing else changed
    std::vector<RoleHeadFrameInfo> titles;
    MESSAGE(5000186)
};

struct STRUCT_NS_ROLE_ACCREDITATION_REFRESH { int32_t state{}; MESSAGE(5000292) };
struct STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE { int32_t result{}, state{}; RECORD };

struct STRUCT_NCS_ROLE_ACCREDITATION_GET {
    int32_t result{};
    int32_t state{};    // sent as 2
    MESSAGE(5000296)
};

struct STRUCT_NCS_ROLE_ACCREDITATION_PASS_Ask { int32_t value1{}; std::string text; RECORD };
struct STRUCT_NCS_ROLE_ACCREDITATION_GO { std::string text; RECORD };

struct QQVipInfo { std::string openId; bool value1{}, value2{}; RECORD };
struct STRUCT_NCS_ROLE_GET_QQVIP_INFO_REQUEST { std::vector<std::string> openIds; RECORD };
struct STRUCT_NCS_ROLE_GET_QQVIP_INFO_RESPONSE { std::vector<QQVipInfo> infos; RECORD };
struct STRUCT_NCS_ROLE_GET_QQGROUP_JOIN_KEY_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_GET_QQGROUP_JOIN_KEY_RESPONSE { std::string key; RECORD };

}        // namespace protocol
