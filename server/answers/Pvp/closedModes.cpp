// Modes of the hub that this server doesn't play yet: whoever knocks hears that they are closed. Each line goes with the first
// real answer to its request.
#include "protocol/crossmelee.h"
#include "server/Answers.h"

namespace server {

template<class Request, auto closed> static void refuse(Player&, const Request&, Answer& a) { a.reply(closed()); }

static auto melee() { return STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN{}; }

ANSWERS((refuse<STRUCT_NCS_ROLE_CROSS_MELEE_ENTER, melee>))

}    // namespace server
