// Whether a player wants to see the banners of events after his logins.
#include "protocol/role.h"
#include "server/Hooks.h"
#include "server/Kept.h"

namespace server {

using Switch = STRUCT_NCS_ROLE_ROLE_ACTIVITY_ADVERTISING;

namespace {
struct Banners {
    bool off{};
    FIELDS(off)
};
}    // namespace

KEPT(Banners, "banners")

static Switch stateOf(const Player& p) { return {p.kept<Banners>().off}; }
static void tell(const Player& p, Answer& a) { a.push(stateOf(p)); }

static void choose(Player& p, const Switch& ask, Answer& a) {
    p.kept<Banners>().off = ask.state == 1;
    a.reply(stateOf(p));
}

ANSWERS(choose)
HOOKS(afterRoleSync(tell))

}    // namespace server
