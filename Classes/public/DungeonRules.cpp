#include "Classes/public/DungeonRules.h"

#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"

#include <algorithm>

namespace {

struct Dungeon {
    ActivityType type;
    int32_t ROLE_ACTIVITY_INFO::*used;
    const char* prices;    // the setting that lists those of further challenges
};
constexpr Dungeon dungeons[] = {
    {EventType::ExpDungeon, &ROLE_ACTIVITY_INFO::expDungeonCount, "camp_exp_buyChallengeCost"},
    {EventType::CoinDungeon, &ROLE_ACTIVITY_INFO::coinDungeonCount, "camp_coin_buyChallengeCost"},
    {EventType::DiamondDungeon, &ROLE_ACTIVITY_INFO::diamondDungeonCount, "camp_diamond_buyChallengeCost"},
};

}    // namespace

int dungeonChallengesLeft(ActivityType type) {
    constexpr int64_t free = 2;
    const Dungeon* dungeon = std::ranges::find(dungeons, type, &Dungeon::type);
    const bool known = dungeon != std::end(dungeons);
    const int bought = valueIn(role<RoleDailyDungeon>().challengesBought, int(type));
    const int64_t left = free + bought - (known ? role<RoleEvents>().activityBlock.*dungeon->used : 0);
    if (left > 0) return int(std::min<int64_t>(left, INT32_MAX));
    return known && bought < std::ssize(CMakeConfigInt::GetValueToInts(dungeon->prices)) ? 0 : -1;
}
