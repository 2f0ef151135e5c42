// What game and server agree on about the war between guilds. A member's deeds bring him prestige for each of his levels.
#pragma once

#include "base/Whole.h"
#include "protocol/guildwar.h"

namespace guildwar {

using Duel = protocol::STRUCT_FAMILY_WAR_DETAILS;
using Fighter = protocol::STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE;

// The line-up's kinds are the evening's fights, in this order.
enum Kind : int32_t { Vanguard = 1, Beasts, Generals, Commander };
inline constexpr int32_t kinds = 4, generals = 3, beastSlots = 2, nobody = -1;
inline constexpr int32_t scores[] = {0, 1, 5, 10, 20};    // for each win, by kind

inline constexpr int seasonDays = 14, vipForAutoJoin = 5, meritItem = 180;

inline constexpr float forSigningUp = 9, forKill = 1.8f, forSurviving = 2.4f;    // the last two in the vanguard
inline constexpr float forGeneralsWin = 17, forGeneralsDefeat = 9, forCommandersWin = 18, forCommandersDefeat = 9;
inline int prestige(int level, float factor) { return toInt(float(level) * factor); }

// ---- Duels. Left, red, is the guild of whoever watches. Neither side has won where both places are empty.

inline bool isFought(const Duel& duel) { return duel.redSide.roleId != nobody && duel.blackSide.roleId != nobody; }
inline bool isRedWin(const Duel& duel) { return duel.redSide.roleId != nobody && duel.redWin; }
inline bool isBlackWin(const Duel& duel) { return duel.blackSide.roleId != nobody && !duel.redWin; }
inline int32_t winnerOf(const Duel& duel) {
    return isRedWin(duel) ? duel.redSide.roleId : isBlackWin(duel) ? duel.blackSide.roleId : nobody;
}

std::vector<int> streaksOf(const std::vector<Duel>&);    // how many the winner of each has won in a row

struct Sides {
    std::vector<Fighter> left, right;
};
Sides sidesOf(const std::vector<Duel>&);    // who stands in a chain of duels, in the order in which they enter

struct Score {
    int wins = 0, points = 0;
};
Score scoreOf(const std::vector<Duel>&, bool (*won)(const Duel&));

}    // namespace guildwar
