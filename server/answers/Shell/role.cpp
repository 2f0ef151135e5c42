// What the game sends about the player beside the features.
#include "protocol/role.h"

#include "protocol/event.h"
#include "server/Clock.h"

namespace server {

static void time(const STRUCT_NCS_ROLE_PFOOF_TIME&, Answer& a) { a.reply(STRUCT_NCS_ROLE_PFOOF_TIME_RESULT{now()}); }

// Marks that the game keeps here, such as a screen that was seen.
static void keep(Player& p, const STRUCT_NCS_ROLE_ROLE_RECORD_DATA& ask, Answer& a) {
    p.role().records[ask.kind] = ask.value;
    a.reply(ask);
}

ANSWERS(time, keep)

}    // namespace server
