// What the server says about profession books.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBooks.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "protocol/professionbook.h"

ROLE_STATE(RoleBooks)

static void shelfCame(const STRUCT_NS_BOOKHOLE_GOlDPALACE& r) {
    // Builds the state anew from the holes alone, so the light and the secret count known before
    // do not outlast this message.
    role<RoleBooks>() = {r.holes};
    // The new holes must be in place before the fight points are counted again.
    Role::self()->recaluateFightPoint();
}
static void lightMoved(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GEZI_RETURN& r) {
    role<RoleBooks>().lightId = r.lightSequenceId;
    role<RoleBooks>().lightPos = r.lightPosition;
}
static void secretCounted(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_POSITION& r) { role<RoleBooks>().secretCount = r.secretCount; }

static const ModelRows rows{shelfCame, lightMoved, secretCounted};
