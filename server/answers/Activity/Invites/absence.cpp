#include "server/answers/Activity/Invites/absence.h"

#include "Classes/public/names/EventType.h"
#include "server/events.h"

namespace server {

// Hooks run in the order of their files, so the events, which he joins at the same login, know it by then.
static void note(Player& p, Answer&) {
    const int32_t away = now() - lastSeen(p);
    if (away > std::as_const(p).kept<Absence>().longest) p.kept<Absence>().longest = away;
}

HOOKS(onLogin(note), onlyFor(EventType::OldFriends, hasReturned), onlyFor(EventType::HeroesReturn, hasReturned))

}    // namespace server
