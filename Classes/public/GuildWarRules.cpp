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

// The loser of each duel is followed by somebody new. Behind the last one stand those for whom no enemy was left, each alone.
Sides sidesOf(const std::vector<Duel>& duels) {
    Sides sides;
    const auto enters = [](std::vector<Fighter>& side, const Fighter& fighter) {
        if (fighter.roleId != nobody) side.push_back(fighter);
    };
    for (size_t i = 0; i < duels.size(); ++i) {
        const bool stays = i > 0 && isFought(duels[i]), leftStays = stays && isRedWin(duels[i - 1]),
                   rightStays = stays && !leftStays;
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
