// Who belongs to a brotherhood: names, invitations, and leaving. Parts of it that lords do by the clock need these.
#pragma once

#include "server/brotherhoods.h"

namespace server {

// What the game shows of a refusal; rows of ErrorCodeTableData.
namespace BrotherError {
enum : int32_t {
    Failed = 1,
    NameTaken = 2,
    LacksItems = 135,
    TooSoon = 137,
    IsBrother = 156,
    Full = 159,
    BadName = 161,
    InvitationOver = 748001,
    PlaceTaken = 748002,
    HasBrothers = 748003,
    OathNeedsTwo = 748004,
    Gone = 748005,
    LevelTooLow = 748006,
};
}

bool isInvited(const Brotherhood&, int32_t roleId);    // and it isn't too late
void invite(Brotherhood&, const Player&, Answer&);
int32_t join(Brotherhood&, Player&, const std::string& title, Answer&);    // 0, or why he can't
void declineAll(int32_t roleId, Answer&);
void release(const Brotherhood&, Player&, Answer&);    // at once; the last one ends it, and the next one leads

// What he has of the week's missions. Who leaves gets the rest by mail; who comes back finds what he has had.
void leaveMissions(Brotherhood&, Player&, Answer&);
void rejoinMissions(const Brotherhood&, Brother&);
void tellMissions(const Player&, Answer&);    // nothing before this week's have begun

inline constinit Hook<const Player&, Answer&> onLonelyVisit;    // somebody without brothers opens the garden
inline constinit Hook<const Player&, const Player& /* whom */, Answer&> onFriendInvited;    // by a leader

}    // namespace server
