/*
 * Reads the ticket price and the rank rewards from an event's row, with 0 where the row lists no
 * heroes.
 */
#include "Classes/public/TimeHeroRules.h"

#include "Classes/public/StaticData/ActivityTable.h"

#include <algorithm>

int timeHero::priceOf(const ActivityTableData& event) { return event.timeHeroes.empty() ? 0 : event.timeHeroes.front().price; }

int timeHero::dropForRank(const ActivityTableData& event, int rank) {
    static constexpr int lastOfTier[] = {1, 3, 5, 10, 15, 20, 30};
    // Finds the first tier whose last rank isn't below the given one: rank 4 gives index 2, the
    // tier up to 5. Rank 31 runs past the end and gets the drop that the hero's own entry names.
    const auto tier = size_t(std::ranges::lower_bound(lastOfTier, rank) - std::begin(lastOfTier));
    if (tier < std::size(lastOfTier) && tier < event.timeHeroGift.size()) return event.timeHeroGift[tier];
    return event.timeHeroes.empty() ? 0 : event.timeHeroes.front().rankDrop;
}
