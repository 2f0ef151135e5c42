/*
 * Looks up what a fight or a bet brings; stage and round lead to a round row, which lists its
 * stakes.
 */
#include "Classes/public/TournamentRules.h"

#include "Classes/public/StaticData/ChampionshipTables.h"

namespace tournament {

const CrossLeiTaiGuessTableData* stakeRow(int roundRow, int stake) {
    const auto* round = CrossLeiTaiRoundTableData::getById(roundRow);
    // The stake is an index into the bets of the round, so it is checked before it is used.
    const bool known = round && stake >= 0 && size_t(stake) < round->bets.size();
    return known ? CrossLeiTaiGuessTableData::getById(round->bets[size_t(stake)]) : nullptr;
}

std::vector<DROPITEM> fightPrize(Stage stage, int round, bool won) {
    const auto* row = CrossLeiTaiRoundTableData::getById(roundRow(stage, round));
    if (!row) return {};
    return won ? row->winRewards : row->loseRewards;
}

std::vector<DROPITEM> betPrize(Stage stage, int round, int stake, bool won) {
    const CrossLeiTaiGuessTableData* row = stakeRow(roundRow(stage, round), stake);
    std::vector<DROPITEM> prize = row ? row->rewards : std::vector<DROPITEM>{};
    // Integer division rounds down: 5 becomes 2, and a single item becomes 0 but stays in the
    // list. The list is a copy, so the table keeps its counts.
    if (!won)
        for (DROPITEM& item : prize) item.count /= 2;
    return prize;
}

}    // namespace tournament
