// What is counted: purchases and rewards for the analytics service, events for the server's log, and records of its test tools.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct TalkingDataPurchase { std::string item; int32_t count{}, price{}; RECORD };

struct STRUCT_NS_TALKINGDATA_ONPURCHASE { std::vector<TalkingDataPurchase> purchases; MESSAGE(5000090) };
struct STRUCT_NS_TALKINGDATA_ONREWARD { int32_t amount{}; std::string reason; MESSAGE(5000091) };
struct STRUCT_NC_ROLE_CLIENT_TLOG_REQUEST { std::string event; std::vector<std::string> values; MESSAGE(5000205) };

struct STRUCT_NC_TEST_SAVE_DB_SPEED { RECORD };
struct STRUCT_NC_ROBOOT_INIT_ROLE { RECORD };
struct STRUCT_NS_ROBOOT_INIT_ROLE { int32_t value1{}; RECORD };
struct ProtocolTest { int32_t value1{}; std::string value2; std::vector<int32_t> value3; RECORD };

}        // namespace protocol
