// The hub of challenges opens with this reply; it goes by what the game knows already.
#include "protocol/contest.h"
#include "server/Answers.h"

namespace server {

static void open(Player&, const STRCUT_NCS_ROLE_STARTPVP_OPENUI&, Answer& a) { a.reply(STRCUT_NCS_ROLE_STARTPVP_OPENUI{}); }
ANSWERS(open)

}    // namespace server
