/*
 * Runs the draft on one counter: phase decides who acts, and take files the hero and moves on. It
 * doesn't ask isTaken, so the caller must; reorder likewise leaves the phase to its caller.
 */
#include "Classes/public/LadderDraft.h"

#include "Classes/public/StaticData/HeroTable.h"

#include <algorithm>

int32_t LadderDraft::actor() const {
    // By phase: bans go first, second; picks go first, second, second, first, first, second, three
    // for each.
    static constexpr bool ofTheSecond[] = {false, true, false, true, true, false, false, true};
    return phase < 0 || phase > LastPick ? 0 : ofTheSecond[phase] ? second : first;
}

bool LadderDraft::isTaken(int32_t hero) const {
    return std::ranges::any_of(std::array{&bans, &firstPicks, &secondPicks},
                               [=](const auto* list) { return std::ranges::count(*list, hero) > 0; });
}

void LadderDraft::take(int32_t hero) {
    if (const int32_t player = actor(); !player) return;
    else if (bansNow()) bans.push_back(hero);
    else picksOf(player).push_back(hero);
    ++phase;
}

bool LadderDraft::reorder(int32_t player, const std::vector<int32_t>& to) {
    if (player != first && player != second) return false;
    std::vector<int32_t>& picks = picksOf(player);
    // The same heroes in the same number, so nothing can be swapped in.
    if (!std::ranges::is_permutation(picks, to)) return false;
    picks = to;
    return true;
}

int baseHeroOf(int heroId) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    return row && row->baseHero > 0 ? row->baseHero : heroId;
}
