/*
 * Turns the duels of one fight into timed steps, and a single duel into two draining bars.
 * replayOf gives the same steps for the same duels, while barsOf draws the hits at random, so two
 * calls for one duel may differ. The winner comes from the duel in both cases, never from the
 * dice.
 */
#include "Classes/GameMain/Guild/War/replay.h"

#include "base/CountOn.h"
#include "base/Dice.h"

namespace guildwar {

static float entranceOf(int kind) {
    switch (kind) {
        case Vanguard: return 2;
        case Beasts:
        case Generals: return 1.5f;
        default: return 0;
    }
}

// The vanguard's chain ends where nobody comes any more. In pairs one may win without an enemy; two empty places are passed over.
std::vector<Step> replayOf(int kind, const std::vector<Duel>& duels) {
    constexpr float banner = 1.1f, flight = 0.8f, clash = 8, triumph = 3;
    std::vector<Step> steps{{Act::Enter, 0, entranceOf(kind)}, {Act::Open, 0, banner}};
    // Declared outside the loop because End carries it. If the vanguard's third duel is not
    // fought, End gets 2; in pairs it gets the number of duels.
    size_t i = 0;
    for (; i < duels.size(); ++i) {
        if (kind == Vanguard && !isFought(duels[i])) break;
        if (winnerOf(duels[i]) == nobody) continue;
        steps.push_back({Act::Meet, i, flight});
        if (isFought(duels[i])) steps.push_back({Act::Clash, i, clash});
        steps.push_back({Act::Win, i, triumph});
        if (kind == Vanguard) continue;
        steps.push_back({Act::Back, i, flight});
        steps.push_back({Act::Settle, i});
    }
    steps.push_back({Act::End, i});
    return steps;
}

static DuelBars::Side sideOf(float end, int hits) {
    constexpr float full = 100, shareOfHit = 0.1f;
    // With an end of 20 the range is 80 and a hit takes 8. Four hits take 32, and the other 48
    // make eight steps of 6.
    const float range = full - end, hit = range * shareOfHit;
    return {end, (range - hit * float(hits)) / DuelBars::steps, hit};
}

// The weaker side takes more hits, and the winner keeps what he was stronger by.
DuelBars barsOf(const Duel& duel) {
    const int red = duel.redSide.power, black = duel.blackSide.power, high = std::max(red, black);
    const float margin = high > 0 ? float(minus(high, std::min(red, black))) * 100 / float(high) : 0;
    // Hits on the left bar: 4 at equal power, 2 to 4 if red is stronger, 4 to 6 if black is. The
    // right bar gets the rest of the eight.
    const int chance = int(randomNumber() % 3), hits = red == black ? 4 : red > black ? chance + 2 : chance + 4;

    DuelBars bars{.left = sideOf(isRedWin(duel) ? margin : 0, hits),
                  .right = sideOf(isRedWin(duel) ? 0 : margin, DuelBars::steps - hits),
                  .hitsLeft = std::vector<bool>(DuelBars::steps)};
    std::fill_n(bars.hitsLeft.begin(), hits, true);
    for (int i = DuelBars::steps - 1; i > 0; --i) {
        const int other = int(randomNumber() % (i + 1));
        std::vector<bool>::swap(bars.hitsLeft[size_t(i)], bars.hitsLeft[size_t(other)]);
    }
    return bars;
}

}    // namespace guildwar
