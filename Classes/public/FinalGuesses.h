// What guesses on the final ladder are worth, for game and server.
#pragma once

#include "protocol/finalladder.h"

#include <algorithm>

namespace guesses {

constexpr size_t picksAllowed = 10;
constexpr int changePrice = 50;    // ingots

// Who is picked is told by server and role.
inline int64_t keyOf(int zoneId, int roleId) { return int64_t{zoneId} << 40 | uint32_t(roleId); }
inline int64_t keyOf(const protocol::PVPCSScoreRank& lord) { return keyOf(lord.zoneId, lord.roleId); }

struct Points {
    int picks = 0, askedRank = 0, total = 0;
    int shareOf(int pool) const { return int(int64_t{total} * pool / 100); }
};

// Nothing until the ladder has ended, and its first ten are known.
inline Points pointsOf(const protocol::CrossFinalGuessInfo& guess, const std::vector<protocol::PVPCSScoreRank>& best,
                       int askedRank) {
    constexpr int perPick = 5, forTheRank = 40, forAll = 10;
    if (best.size() != picksAllowed) return {};
    Points points;
    for (const protocol::PVPCSScoreRank& lord : best) {
        if (guess.picks.contains(keyOf(lord))) points.picks += perPick;
        if (lord.score == askedRank && lord.zoneId == guess.zoneId && lord.roleId == guess.roleId) points.askedRank = forTheRank;
    }
    points.total = points.picks + points.askedRank + forAll;
    return points;
}

}    // namespace guesses
