// The chat without its screens. It files all that arrives, whether a panel is open or not; panels only show it.
#pragma once

#include "Classes/Core/role/RoleChat.h"
#include "Classes/public/ChatRules.h"

namespace chat {

bool isOpenChat(bool showTip = false);    // the player is far enough to use it at all
bool crossServerOpen();                   // and to read what other servers say
bool servesCrossServer();                 // false, with a notice, while the servers can't reach each other
int peerOf(const ChatInfo&);              // of a private message: the other one, whoever wrote it
std::string jobTitle(const ChatInfo&);    // of a message in the guild; empty for an unknown post

// ---- Reading

void askForHistory();
const TalkPrivateStruct* conversationWith(int roleId);    // null without one

int unreadIn(int channel);    // of the private one: from all players
int unreadTotal();
void markRead(int channel);    // of a public one
void markConversationRead(int roleId);

// ---- Writing

struct Draft {
    int channel = ChatChannel::World;
    int roleId = 0;    // of the last private target, and his name
    std::string name;
    std::string text;
};

std::string cleaned(std::string_view typed);    // as it will be sent
std::string preview(const Draft&);              // as much of it as the input box shows
int priceIn(int channel);                       // in ingots

// Both tell the player why not.
bool maySend(const Draft&);
bool beginPause(int channel);    // false while the last one lasts

void send(const Draft&);

}    // namespace chat
