// From the account to the role: log in, choose or create the role, report ready; and what the server says to the whole client.
#pragma once

#include "protocol/record.h"

namespace protocol {

// The key masks all bytes that follow. It counts even when the login failed.
struct STRUCT_NC_LOGIN_VALIDATE { std::string account, password; int32_t zoneId{}; MESSAGE(2000001) };
struct STRUCT_NS_LOGIN_VALIDATE { bool success{}; int32_t serverTime{}; uint8_t maskKey{}; MESSAGE(2000001) };

struct STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST {
    std::string userId, loginData;
    int32_t zoneId{};
    std::string deviceId, channelId;
    int32_t serverGroupId{};
    int32_t value1{-1};    // 1 when sent
    int32_t clientVersion{};
    MESSAGE(2000013)
};

struct STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE {
    bool success{}, versionRefused{};
    int32_t serverTime{};
    uint8_t maskKey{};
    MESSAGE(2000013)
};

// Further channels. The client only reads their answers.
struct STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_REQUEST {
    std::string value1, value2;
    int32_t value3{};
    std::string value4, value5;
    int32_t value6{};
    RECORD
};

struct STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_RESPONSE {
    bool success{}, versionRefused{};
    int32_t serverTime{};
    uint8_t maskKey{};
    MESSAGE(2000012)
};

struct STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_REQUEST {
    std::string value1;
    int64_t value2{};
    std::string value3;
    int32_t value4{};
    std::string value5, value6;
    int32_t value7{};
    RECORD
};

struct STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_RESPONSE {
    bool success{}, versionRefused{};
    int32_t serverTime{};
    uint8_t maskKey{};
    MESSAGE(2000011)
};

struct STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_REQUEST { std::string value1, value2; RECORD };
struct STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_RESPONSE { bool success{}; int32_t serverTime{}; uint8_t maskKey{}; MESSAGE(2000010) };

struct STRUCT_NCS_LOGIN_VALIDATE_TENCENT {
    std::string value1, value2, value3, value4, value5;
    int32_t value6{};
    std::string value7;
    int32_t value8{};
    std::string value9;
    RECORD
};

struct STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET {
    bool success{};
    std::string account;
    int32_t serverTime{};
    uint8_t maskKey{};
    MESSAGE(2000006)
};

struct STRUCT_NCS_LOGIN_VALIDATE_UC { std::string value1; RECORD };
struct STRUCT_NCS_LOGIN_VALIDATE_UC_RET { bool success{}; std::string account; int32_t serverTime{}; MESSAGE(2000005) };
struct STRUCT_NCS_LOGIN_VALIDATE_360 { std::string value1; RECORD };
struct STRUCT_NCS_LOGIN_VALIDATE_360_RET { bool success{}; std::string account; int32_t serverTime{}; MESSAGE(2000007) };
struct STRUCT_NCS_LOGIN_VALIDATE_BAIDU { std::string value1, value2; RECORD };
struct STRUCT_NCS_LOGIN_VALIDATE_BAIDU_RET { bool success{}; std::string account; int32_t serverTime{}; MESSAGE(2000008) };

struct STRUCT_NS_LOGIN_FREEZED_INFO {
    int32_t startTime{};
    int32_t days{};    // 3650 or more: for ever
    MESSAGE(2000009)
};

struct STRUCT_NCS_LOGIN_REQUEST_ROLE { MESSAGE(2000002) };

struct STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT {
    int32_t roleId{};        // 0 or less: none on this server
    std::string name;
    bool female{};
    int32_t value1{}, level{};
    std::string password;    // goes into the account's password
    int32_t serverTime{};
    MESSAGE(2000002)
};

struct STRUCT_NCS_LOGIN_CREATE_ROLE { std::string name; bool female{}; int32_t headId{}; MESSAGE(2000003) };

struct STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT {
    int32_t result{};    // 0: made; -1: the name is taken; others: a refused name
    int32_t roleId{};
    std::string name;
    bool female{};
    int32_t value1{};
    MESSAGE(2000003)
};

struct STRUCT_NCS_LOGIN_CHOOSE_ROLE { int32_t roleId{}; MESSAGE(2000004) };
struct STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT { bool success{}; int32_t serverTime{}; MESSAGE(2000004) };

// The game is loaded: the server answers with the role's whole state.
struct STRUCT_NC_ROLE_LOGIN_READY {
    std::string value1, value2, deviceModel, carrier, networkMode, imei, imsi;
    bool value3{};
    MESSAGE(5000000)
};

struct STRUCT_NCS_ROLE_LOGIN_REFRESH_FIGHTPOINT { RECORD };

// A message was refused; and the features that are switched off.
struct STRUCT_NS_GAME_PROTOCOL_FORBID { int32_t messageId{}; MESSAGE(5000088) };
struct STRUCT_NS_GAME_PROTOCOL_FORBID_INFO { std::vector<int32_t> modules; MESSAGE(5000089) };

// The notice against playing for too long.
struct STRUCT_NS_ROLE_ENTHRALLMENT_TIPS { int32_t kind{}; MESSAGE(5000298) };

// The server's day has changed.
struct STRUCT_NS_ROLE_SERVER_ZERO { MESSAGE(5000474) };

}        // namespace protocol
