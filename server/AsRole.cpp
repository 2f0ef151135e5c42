#include "server/AsRole.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "server/Clock.h"

namespace server {

static thread_local bool filling = false;

bool AsRole::isFilling() { return filling; }

// Through its bytes, so that the model gets exactly what the game would.
static void hear(uint32_t id, const wire::Field& record) {
    if (!ModelRows::roleHas(id)) return;
    static thread_local csv::Buffer bytes(4096, csv::Buffer::Growing);    // a new one for each message costs more than its bytes
    bytes.pos = 0;
    wire::write(record, bytes);
    ModelRows::callRole({.id = int(id), .body = csv::Buffer::view({reinterpret_cast<char*>(bytes.base), size_t(bytes.pos)})});
}

AsRole::AsRole(const Player& p) {
    TimeOffSetManager::s_ServerClientTimeOffset = now() - nowSeconds();
    AccountData::s_iRoleID = p.id;
    AccountData::s_strRoleName = p.name();
    if (filling) return;
    filling = true;
    pushState(p, hear);
    filling = false;
}

}    // namespace server
