/*
 * Combines a fixed list of dungeons with the table of events and the player's state of the day.
 * Each entry says by member pointers where its counter and its open flag are kept, so one set of
 * functions serves them all. Challenges are worked out from the free ones, the bought ones and the
 * used ones. Which difficulty is open follows from the stars won so far and the player's level.
 */
#include "Classes/public/DungeonRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"

#include <algorithm>

std::span<const Dungeon> dungeons() {
    using Open = STRUCT_NCS_ACTIVITY_GET_DA_INFO;
    // Static, so the pointers that dungeonOf and dungeonWithGate hand out stay valid.
    static constexpr Dungeon all[] = {
        {EventType::ExpDungeon, 2, &ROLE_ACTIVITY_INFO::expDungeonCount, &Open::expOpen, "camp_exp_buyChallengeCost"},
        {EventType::CoinDungeon, 3, &ROLE_ACTIVITY_INFO::coinDungeonCount, &Open::coinOpen, "camp_coin_buyChallengeCost"},
        {EventType::DiamondDungeon, 350, &ROLE_ACTIVITY_INFO::diamondDungeonCount, &Open::diamondOpen,
         "camp_diamond_buyChallengeCost"},
    };
    return all;
}

const Dungeon* dungeonOf(ActivityType type) {
    const auto found = std::ranges::find(dungeons(), type, &Dungeon::type);
    return found == dungeons().end() ? nullptr : &*found;
}

const Dungeon* dungeonWithGate(int campaign) {
    for (const Dungeon& dungeon : dungeons())
        if (std::ranges::count(difficultiesOf(dungeon), campaign, &DaQianddaoFight::gate)) return &dungeon;
    return nullptr;
}

bool isOpenToday(const Dungeon& dungeon) { return role<RoleDailyDungeon>().dailyEventInfo.*dungeon.open; }

// ---- Challenges

static int bought(const Dungeon& dungeon) { return valueIn(role<RoleDailyDungeon>().challengesBought, int(dungeon.type)); }

int dungeonChallenges(const Dungeon& dungeon) {
    // The 64-bit sum keeps a huge bought count from overflowing; the result is then cut to what an
    // int holds.
    constexpr int64_t free = 2;
    return int(std::min<int64_t>(free + bought(dungeon), INT32_MAX));
}

// With 2 free and 1 bought, 2 used leave 1. With 3 used none is left, and the answer is 0 if the
// settings list more than 1 price, else -1. An unknown type gives -1 too.
int dungeonChallengesLeft(ActivityType type) {
    const Dungeon* dungeon = dungeonOf(type);
    if (!dungeon) return -1;
    const int64_t left = int64_t(dungeonChallenges(*dungeon)) - role<RoleEvents>().activityBlock.*dungeon->used;
    if (left > 0) return int(std::min<int64_t>(left, INT32_MAX));
    // Each purchase uses up one price of the list, so the number bought so far tells whether
    // another is on sale.
    return bought(*dungeon) < std::ssize(CMakeConfigInt::GetValueToInts(dungeon->prices)) ? 0 : -1;
}

// ---- Difficulties

std::span<const DaQianddaoFight> difficultiesOf(const Dungeon& dungeon) {
    const ActivityTableData* event = ActivityTableData::getById(dungeon.event);
    return event ? std::span<const DaQianddaoFight>(event->stages) : std::span<const DaQianddaoFight>();
}

static bool isMastered(const DaQianddaoFight& difficulty) {
    return valueIn(role<RoleDailyDungeon>().dailyEventLevels, difficulty.gate) >= 3;
}
static bool isForHim(const DaQianddaoFight& difficulty) { return difficulty.level <= Role::self()->GetRoleValue(RV_LEVEL); }

const DaQianddaoFight* firstUnmastered(const Dungeon& dungeon) {
    const auto all = difficultiesOf(dungeon);
    const auto found = std::ranges::find_if_not(all, isMastered);
    // With all mastered the last one stands in, so that isDifficultyOpen goes on accepting the
    // whole list.
    return found != all.end() ? &*found : all.empty() ? nullptr : &all.back();
}

// If the first unmastered one has difficulty 3, those up to 3 are open and 4 is closed, whatever
// the player's level; his level can still close the lower ones.
bool isDifficultyOpen(const Dungeon& dungeon, const DaQianddaoFight& difficulty) {
    const DaQianddaoFight* newest = firstUnmastered(dungeon);
    return newest && isForHim(difficulty) && difficulty.difficulty <= newest->difficulty;
}

// Starts with the first one, so even a player below all levels is offered something. Those above
// his level are skipped, and if he has mastered all the others, the last of them remains.
const DaQianddaoFight* difficultyToOffer(const Dungeon& dungeon) {
    const auto all = difficultiesOf(dungeon);
    const DaQianddaoFight* offered = all.empty() ? nullptr : &all.front();
    for (const DaQianddaoFight& each : all) {
        if (!isForHim(each)) continue;
        offered = &each;
        if (!isMastered(each)) break;
    }
    return offered;
}
