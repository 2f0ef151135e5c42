// How features hear of each other, and of the login and the calendar. They list their functions as they list answers:
//
//     static void tell(const Player& p, Answer& a) { a.push(stateOf(p)); }
//     static void refill(Player& p, Answer& a) { p.kept<Arena>().fightsToday = 0; }
//     HOOKS(afterRoleSync(tell), onNewDay(refill), everyWhileOn(1h, rivalsAttack))
//
// In a hook about a player, a.push() goes to him. A feature that others want to hear declares a hook in its header, and calls
// onPaid.run(p, payment, a).
#pragma once

#include "server/Answers.h"

#include <algorithm>

namespace server {

struct Hooked {};

template<class... A> class Hook {
public:
    Hooked operator()(void (*f)(A...), std::string_view file = __builtin_FILE()) {
        listeners_.insert(std::ranges::upper_bound(listeners_, file, {}, &Listener::file), {file, f});
        return {};
    }
    void run(A... a) const {    // in the order of the files' names, however the program was linked
        for (const Listener& listener : listeners_) listener.call(a...);
    }
    // For what happens to all features at once, such as a midnight: one that fails takes nothing from the others.
    void runApart(A... a) const {
        Answer& answer = std::get<sizeof...(A) - 1>(std::tie(a...));
        for (const Listener& listener : listeners_) answer.apart(listener.file, [&] { listener.call(a...); });
    }

private:
    struct Listener {
        std::string_view file;
        void (*call)(A...);
    };
    std::vector<Listener> listeners_;
};

// ---- The login, in its order. The two that tell the state also fill the model of asRole().

inline constinit Hook<Player&, Answer&> onFirstLogin;    // once for each account's role
// then the hooks of a new day, week and month, if he has been away so long
inline constinit Hook<Player&, Answer&> onLogin;                // what has to change first; pushes reach nobody yet
inline constinit Hook<const Player&, Answer&> afterBagSync;     // pushes that the role sync reads
inline constinit Hook<const Player&, Answer&> afterRoleSync;    // most pushes belong here
inline constinit Hook<Player&, Answer&> afterLogin;             // the city is open
inline constinit Hook<Player&, Answer&> onLogout;               // his line has ended; not if the server is killed

// ---- The calendar. A player who is online hears each midnight, after 5000474; one who was away hears once, at his login.

inline constinit Hook<Player&, Answer&> onNewDay, onNewWeek, onNewMonth;    // weeks begin on Monday
// A zone hears each midnight, before its players; of a long absence those of the first and the last five weeks. now() is that
// midnight.
inline constinit Hook<Answer&> onZoneNewDay, onZoneNewWeek, onZoneNewMonth;

// ---- What players do

inline constinit Hook<Player&, int32_t /* ingots */, Answer&> onIngotsSpent;
inline constinit Hook<Player&, int32_t /* each new level */, Answer&> onLevelUp;
inline constinit Hook<Player&, const std::string& /* his name before */, Answer&> onRenamed;
inline constinit Hook<Player&, const ROLE_ITEM_INFO&, int32_t /* count */, Answer&> onItemGiven;    // heroes too

enum class Deed : int;    // Deeds.h lists them, and says what the subject of each is

struct Done {
    Deed deed;
    int32_t count;
    int32_t subject;
};
inline constinit Hook<Player&, const Done&, Answer&> onDeed;

// Lets tasks and events count what a feature does.
void did(Player&, Deed, int32_t count, Answer&, int32_t subject = 0);

}    // namespace server

#define HOOKS(...) [[maybe_unused]] static const Hooked hooks_listed[]{__VA_ARGS__};
