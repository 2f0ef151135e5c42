// What has been said in the chat, and what of it the player hasn't read.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/chat.h"

using ChatInfo = STRUCT_NS_ROLE_CHAT_BROADCAST;

// A private conversation.
struct TalkPrivateStruct {
    int roleId = 0;    // of the other player, as are name, level and head
    std::string name;
    int level = 0, headId = 0;
    int headFrameId = 0;    // of whoever wrote last
    bool read = true;
    std::vector<ChatInfo> messages;    // the oldest first; none while only their count is known
};

struct RoleChat {
    std::map<int, std::vector<ChatInfo>> chatMessages;    // of the public channels, the oldest first
    std::vector<TalkPrivateStruct> privateChats;          // in the order in which they began
    STRUCT_NCS_ROLE_CHATUnRead_RESPONSE chatUnread;
    std::map<int, int64_t> quietUntil;    // by channel: the server second from which he may write again
    int crossChatTimes = 0;               // it raises the price of the next
    int64_t guild = -1;                   // his own, when the server last told of it; 0: he had none, below 0: it hasn't yet
};
