#include "Classes/public/GuildWarRules.h"

#include "base/CountOn.h"

namespace guildwar {

std::vector<int> streaksOf(const std::vector<Duel>& duels) {
    std::vector<int> streaks;
    int32_t before = nobody;
    for (const Duel& duel : duels) {
        const int32_t winner = winnerOf(duel);
        streaks.push_back(streaks.empty() || winner != before ? 1 : streaks.back() + 1);
        before = winner;
    }
    return streaks;
}

// The loser of each duel is followed by somebody new.
Sides sidesOf(const std::vector<Duel>& duels) {
    Sides sides;
    const auto enters = [](std::vector<Fighter>& side, const Fighter& fighter) {
        if (fighter.roleId != nobody) side.push_back(fighter);
    };
    for (size_t i = 0; i < duels.size(); ++i) {
        const bool leftStays = i > 0 && isRedWin(duels[i - 1]), rightStays = i > 0 && !leftStays;
        if (!leftStays) enters(sides.left, duels[i].redSide);
        if (!rightStays) enters(sides.right, duels[i].blackSide);
    }
    return sides;
}

Score scoreOf(const std::vector<Duel>& duels, bool (*won)(const Duel&)) {
    Score score;
    for (const Duel& duel : duels)
        if (won(duel)) ++score.wins, countOn(score.points, duel.addScore);
    return score;
}

}    // namespace guildwar
