// The divine artifacts that an account starts with. The equipped one gives the lord his skill C.
#include "protocol/role.h"
#include "server/Hooks.h"

namespace server {

namespace {

struct Artifacts : STRUCT_NCS_ROLE_ROLE_SHENQI_DATA {};

}    // namespace

KEPT(Artifacts, "artifacts")

static void tell(const Player& p, Answer& a) {
    const STRUCT_NCS_ROLE_ROLE_SHENQI_DATA& his = p.kept<Artifacts>();
    if (!his.ids.empty()) a.push(his);
}

HOOKS(afterRoleSync(tell))

}    // namespace server
