// The lord's masters and their statues.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Also used as a field of the buy and choose answers, so a change here changes three messages.
struct STRUCT_NSC_ROLE_MASTER_PUSH_DATA {
    int32_t masterId{};                    // the one in use
    std::map<int32_t, int32_t> masters;    // those owned, with a value each
    MESSAGE(5000202)
};

struct STRUCT_NCS_ROLE_MASTER_BUY_REQUEST { int32_t masterId{}; MESSAGE(5000200) };
// The result starts at 0, which is success, so a refusal has to set it. The nested masters have a
// message number of their own, but here they are only a field.
struct STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE { int32_t result{}; STRUCT_NSC_ROLE_MASTER_PUSH_DATA masters; MESSAGE(5000200) };
struct STRUCT_NCS_ROLE_MASTER_CHOOSE_REQUEST { int32_t masterId{}; MESSAGE(5000201) };
struct STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE { int32_t result{}; STRUCT_NSC_ROLE_MASTER_PUSH_DATA masters; MESSAGE(5000201) };
// The 9 is 4 + 1 + 4, the sum of the field widths. With padding, sizeof is usually 12.
struct MasterShenXiangInfo { int32_t id{}; bool open{}; int32_t exp{}; RECORD FIXED(9) };
// Wraps the list for the info message and for the open and level-up answers, so all three change
// with it.
struct MasterShenXiangDBBlob { std::vector<MasterShenXiangInfo> statues; RECORD };
struct STRUCT_NS_ROLE_MASTER_SHENXIANG_INFO { MasterShenXiangDBBlob statues; MESSAGE(5000299) };

// The client sends only the statue's id.
struct STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG { int32_t id{}, result{}; MasterShenXiangDBBlob statues; MESSAGE(5000300) };

struct STRUCT_NC_ROLE_MASTER_LEVELUP_SHENXIANG { int32_t id{}, points{}; MESSAGE(5000301) };
// Like the answer to opening, it holds the list of statues, not just the one with this id.
struct STRUCT_NS_ROLE_MASTER_LEVELUP_SHENXIANG { int32_t id{}, result{}; MasterShenXiangDBBlob statues; MESSAGE(5000301) };
struct mastershenxiangaddtion { int32_t attribute{}, value{}; RECORD FIXED(8) };
struct STRUCT_NC_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION { MESSAGE(5000302) };
struct STRUCT_NS_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION { std::vector<mastershenxiangaddtion> additions; MESSAGE(5000302) };
struct STRUCT_NC_ROLE_MASTER_OPEN_SHENXIANG { int32_t id{}; RECORD };

}        // namespace protocol
