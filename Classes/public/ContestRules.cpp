/*
 * Answers the contest's questions by arithmetic and table lookups; the box list comes through a
 * cache.
 */
#include "Classes/public/ContestRules.h"

#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/TableCache.h"

namespace contest {

// A tenth, rounded up: 41 coins cost 5 ingots, 40 cost 4, and 0 cost nothing.
int ransomOf(int coins) { return coins / 10 + (coins % 10 > 0); }

const std::vector<FightBox>& boxes() {
    static TableCache<std::vector<FightBox>> all(
        [](auto& list) { list = fightBoxes("leitai_open_box_times", "leitai_open_box_drops"); });
    return *all;
}

int dropAtLevel(int level) {
    const auto* row =
        firstWhere<PvpContestDropTableData>([=](const auto& band) { return band.levelFrom <= level && level <= band.levelTo; });
    return row && !row->drops.empty() ? row->drops.front() : 0;
}

}    // namespace contest
