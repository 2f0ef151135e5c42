// A ladder match before its fight: each side bans a hero, then both pick three in turns and put them in order. The game and our
// server keep the same. Heroes go by their base ids, and players by their role ids.
#pragma once

#include "base/Walk.h"

#include <array>

struct LadderDraft {
    enum Phase : int32_t { FirstBan, SecondBan, FirstPick, LastPick = 7, Order, Over };
    static constexpr int presentation = 3;    // seconds before the first ban, in which both see who they are

    int32_t first{}, second{};    // who bans and picks first, and the other
    int32_t phase{};
    std::vector<int32_t> bans;    // of the first, of the second
    std::vector<int32_t> firstPicks, secondPicks;

    int32_t actor() const;    // 0: none, or both
    bool bansNow() const { return phase < FirstPick; }
    bool isTaken(int32_t hero) const;    // banned or picked: he is gone for both
    const std::vector<int32_t>& picksOf(int32_t player) const { return player == first ? firstPicks : secondPicks; }
    std::vector<int32_t>& picksOf(int32_t player) { return player == first ? firstPicks : secondPicks; }
    void take(int32_t hero);                                         // for whoever acts; then it is the next one's turn
    bool reorder(int32_t player, const std::vector<int32_t>& to);    // false: these aren't his three
    int secondsToAct() const { return phase == Order ? 5 : phase == FirstBan ? presentation + 15 : 15; }

    void walk(wire::Walk& w) { w(first, second, phase, bans, firstPicks, secondPicks); }
};

int baseHeroOf(int heroId);    // shared by all his variants; without a row he himself

// What a match pays each side, in coins of the ladder's shop. Whoever gives up gets nothing.
inline constexpr int ladderCoins(bool won) { return won ? 40 : 15; }
