/*
 * Finds the hands to show for a result, the games and purchases a player has, and whether a box of
 * today is still unclaimed.
 */
#include "Classes/public/GuessingRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/Whole.h"

// The result is settled beforehand, and the opponent's hand is made to fit it: Paper that lost
// meets Scissors. Rock and SureWin both take the default.
guessGame::Hands guessGame::handsOf(int chosen, bool won) {
    switch (chosen) {
        case Paper: return {Paper, won ? Rock : Scissors};
        case Scissors: return {Scissors, won ? Paper : Rock};
        default: return {Rock, won ? Scissors : Paper};
    }
}

int guessGame::gamesLeft(const STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today) {
    const int free = CMakeConfigInt::GetValueToInt("caiquan_free_count", 5);
    // Calculated in double, so that large counts can't overflow on the way. With 5 free games, 2
    // purchases and 8 games played, 7 are left.
    return toInt(double(free) + double(gamesOfPurchase) * today.purchases - today.gamesPlayed);
}

int guessGame::purchasesPerDay(int vipLevel) {
    const VipTableData* row = VipTableData::getById(vipLevel);
    return row ? row->guesses : 0;
}

bool guessGame::boxWaits() {
    const STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today = role<RoleGameEvents>().guessGame;
    for (const auto& [wins, box] : CaiQuanBoxTableData::dataMap) {
        // The rows are keyed by wins in rising order, so behind the first unreached box there is
        // none to claim.
        if (wins > today.wins) return false;
        if (!std::ranges::count(today.claimedBoxes, wins)) return true;
    }
    return false;
}
