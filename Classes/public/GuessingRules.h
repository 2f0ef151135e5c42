// Rock, paper and scissors against heroes: what beats what, and how often somebody may play. Game and server share it.
#pragma once

namespace protocol {
struct STRUCT_NS_ACTIVITY_CAIQUAN_INFO;
}

namespace guessGame {

enum Hand { Paper = 1, Scissors, Rock, SureWin };    // the last is bought, and shows a rock

struct Hands {
    int player, opponent;
};
Hands handsOf(int chosen, bool won);

inline constexpr int gamesOfPurchase = 5;
int gamesLeft(const protocol::STRUCT_NS_ACTIVITY_CAIQUAN_INFO&);
int purchasesPerDay(int vipLevel);
bool boxWaits();    // for the wins of today

}    // namespace guessGame
