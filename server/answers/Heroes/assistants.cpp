// Who stands beside the line-up.
#include "server/heroes.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/role.h"
#include "server/AsRole.h"

namespace server {

// The slots behind those of assistants are the posts of the mansion's guards.
static bool isOpen(const Player& p, int32_t slot) {
    constexpr int32_t lastAssistant = 14;
    // Not used by name, but the questions below take no player: the model makes them speak of this
    // one and has to live until they are answered.
    const AsRole model = asRole(p);
    if (slot > lastAssistant) return slot <= RoleAssist::getJinWeiOpenCountByMasterLv(role<RoleMansion>().level);
    return Role::self()->getHeroAssistantStateById(slot) == 1;
}

// Walks through all things, as the slot is noted only on the hero. 0 means that nobody stands
// there.
static int64_t holderOf(const Player& p, int32_t slot) {
    for (const auto& [uuid, thing] : p.items())
        if (thing.relationSlot == slot) return uuid;
    return 0;
}

// Slot 0 sends him away.
static void placeAssistant(Player& p, const STRUCT_NCS_ROLE_SET_RELATION_REQUEST& ask, Answer& a) {
    enum : int32_t { Placed, NotFree, Closed, ServesAlready };
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NCS_ROLE_SET_RELATION_RESPONSE{why}); };
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    // Whoever fights in the line-up can't stand beside it.
    if (!hero || hero->fightPos) return refuse(NotFree);
    if (ask.position) {
        if (!isOpen(p, ask.position)) return refuse(Closed);
        const int64_t leaving = holderOf(p, ask.position);
        if (servesAlready(p, *hero, leaving)) return refuse(ServesAlready);
        // All checks are done by now, so a refusal moves nobody. The former holder goes first, so
        // that a slot never has two.
        if (leaving) p.change(leaving)->relationSlot = 0;
    }
    // A hero has only this one field, so moving him to another slot frees his old one by itself.
    p.change(ask.heroUuid)->relationSlot = ask.position;
    a.reply(STRUCT_NCS_ROLE_SET_RELATION_RESPONSE{Placed});
}

ANSWERS(placeAssistant)

}    // namespace server
