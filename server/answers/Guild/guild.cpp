// Guilds. Each player's file holds what he sees of his own.
#include "protocol/guild.h"

#include "server/Answers.h"

namespace server {

static void tell(const Player& p, const STRUCT_NC_FAMILY_ASK_FAMILY_DATA&, Answer& a) { a.reply(p.guild); }

ANSWERS(tell)

}    // namespace server
