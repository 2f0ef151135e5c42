// The channels of the chat and its private conversations: who hears a message, where it is kept, and who has read it.
#pragma once

#include "protocol/chat.h"
#include "server/Hooks.h"

namespace server {

using ChatLine = STRUCT_NS_ROLE_CHAT_BROADCAST;

int64_t guildIdOf(const Player&);                                                    // 0: none
ChatLine lineOf(const Player& speaker, int32_t channel, const std::string& text);    // said now

void sayInPublic(const ChatLine&, int64_t guildId, Answer&);    // the guild counts only in its channel
void sayInPrivate(Player& speaker, Player& listener, const std::string& text, Answer&);
int32_t saidIn(const World&, int32_t channel, int64_t guildId);    // lines, in all its time
std::string lastAnswerTo(const Player&, int32_t roleId);           // what that role said to him last; empty: nothing
bool hasBlocked(const Player&, int32_t roleId);

inline constinit Hook<const Player&, Answer&> beforeHistory;    // of him who asks for it
inline constinit Hook<const Player& /* speaker */, const Player& /* rival */, Answer&> onRivalAddressed;

}    // namespace server
