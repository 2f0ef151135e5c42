// The rows of the chat panel's list.
#pragma once

#include "Classes/Core/role/RoleChat.h"
#include "base/Callback.h"

namespace stage {
class Node;
}

// A message of a player, of another one or of the system. A tap on a head tells its role and his server.
stage::Node* messageCell(const ChatInfo&, const Callback<int, int>& headTapped);

// A conversation that has a message. A tap tells with whom.
stage::Node* conversationCell(const TalkPrivateStruct&, const Callback<int>& tapped);
