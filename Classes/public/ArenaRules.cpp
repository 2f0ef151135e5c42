/*
 * Answers questions about arena limits from the VIP table and the configuration, keeping nothing
 * itself but the cached list of boxes.
 */
#include "Classes/public/ArenaRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/TableCache.h"

namespace arena {

// One counter holds both numbers: 203 means 2 resets bought and 3 challenges, so a VIP level
// granting 5 resets has 3 left. Without a row the result is zero or less.
int resetsLeft(int counter, int vipLevel) {
    const VipTableData* vip = VipTableData::getById(vipLevel);
    return (vip ? vip->arenaResets : 0) - resetsBought(counter);
}

int coolDown(int vipLevel) {
    const VipTableData* vip = VipTableData::getById(vipLevel);
    return vip ? vip->arenaCoolDown : 300;
}

const std::vector<FightBox>& boxes() {
    static TableCache<std::vector<FightBox>> all(
        [](auto& list) { list = fightBoxes("pvpjjc_open_box_times", "pvpjjc_open_box_drops"); });
    return *all;
}

int likesADay() { return CMakeConfigInt::GetValueToInt("pvp_arena_dianzan_daily_count"); }
bool mayLikeMore(size_t likedToday) { return likedToday < uint32_t(likesADay()); }    // a missing limit is -1, and so none
int ingotsOfALike() { return CMakeConfigInt::GetValueToInt("pvp_arena_dianzan_reward_jinbi"); }

}    // namespace arena
