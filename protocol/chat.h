// Chat and announcements. Channels: 1 guild, 2 private, 4 all servers.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Goes along with every text that the player writes.
struct STRUCT_NC_ROLE_SEC_TALK_FLOW {
    int32_t level{}, power{};
    int32_t kind{};      // 0 to 5: the channel, or 4 for the guild's notice
    std::string text;
    int32_t roleId{};    // to whom; 0: all
    RECORD
};

struct STRUCT_NS_ROLE_CHAT_BROADCAST {
    int32_t channel{};
    std::string text;
    int32_t roleId{};
    std::string name;
    int32_t time{};
    int32_t templateId{};    // not 0: the text is a system text with these parts
    std::vector<std::string> parts;
    int32_t headId{}, headFrameId{}, level{};
    std::string guildName;
    int32_t titleId{}, value1{}, value2{};
    std::string value3, value4;
    int32_t extra{};
    int32_t guildJob{};      // 0 to 2
    std::string targetName;
    int32_t targetRoleId{}, targetLevel{}, targetHeadId{}, zoneId{};
    std::string serverName;
    int32_t value5{}, value6{};
    MESSAGE(5000115)
};

struct STRUCT_NCS_ROLE_CHAT_REQUEST {
    int32_t channel{};
    std::string text;
    int32_t targetRoleId{};
    std::string targetName;
    STRUCT_NC_ROLE_SEC_TALK_FLOW flow;
    MESSAGE(5000114)
};

struct STRUCT_NCS_ROLE_CHAT_RESPONSE { int32_t result{}; MESSAGE(5000114) };

struct STRUCT_NCS_ROLE_CHATUnRead_RESPONSE {
    std::map<int32_t, int32_t> channels;    // lines not yet read
    std::map<int32_t, int32_t> roles;       // the same, of private talks
    int32_t roleId{};                       // who wrote last
    int32_t headId{}, headFrameId{};
    MESSAGE(5000116)
};

struct STRUCT_NCS_ROLE_CHAT_CHAT_ReadInfo_REQUEST { int32_t channel{}, ownRoleId{}, roleId{}; MESSAGE(5000117) };
struct STRUCT_NCS_ROLE_CHAT_HISTORY_REQUEST { MESSAGE(5000118) };
struct STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE { std::vector<STRUCT_NS_ROLE_CHAT_BROADCAST> lines; MESSAGE(5000118) };

struct STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST {
    int32_t roleId{};
    std::string name;
    bool add{};    // false: take off
    MESSAGE(5000119)
};

struct STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE { int32_t result{}, roleId{}; std::string name; bool add{}; MESSAGE(5000119) };

struct STRUCT_NS_ROLE_PUBLIC_TO_ROLE { int32_t announcementId{}; std::vector<std::string> parts; MESSAGE(5000134) };
struct STRUCT_NS_ROLE_MESSAGE { std::string value1; int32_t value2{}, value3{}; RECORD };

}        // namespace protocol
