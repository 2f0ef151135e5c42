// What tasks and the boxes of liveness give. How far a task is, Role::getAchievementProgress tells.
#pragma once

#include <cstddef>
#include <vector>

struct AchievementBoxTableData;
struct AchievementTableData;
namespace protocol {
struct BoxAchievement;
struct RewardItem;
}    // namespace protocol

// The lists that tasks belong to. Events have further ones.
namespace TaskGroup {
inline constexpr int Ordinary = 0;    // listed with the main tasks
inline constexpr int Daily = 1;
inline constexpr int Main = 2;
inline constexpr int MainBar = 4;
inline constexpr int Tavern = 6;    // its free gifts
inline constexpr int StepBar = 9;
}    // namespace TaskGroup

bool hasOwnScreen(const AchievementTableData&);    // the gifts for days of login and for the cards of the mall

int firstRewardCount(const AchievementTableData&);              // 0 without a reward
std::vector<protocol::RewardItem> rewardsOfTask(int taskId);    // all that its row lists

// What the player sees after a claim: the first reward of each task under the task's icon, equal ones together, and then the
// liveness and experience of the daily ones.
std::vector<protocol::RewardItem> rewardsShownFor(const std::vector<int>& taskIds);

// ---- The boxes. Their places count from 0, in the order of the table.

int livenessDrop(const AchievementBoxTableData&, int level, int weekday);    // 0 is Sunday; drop 0 above the highest level
bool needsStarDust();                        // until the lord has lit all stars. From then on the boxes hold silver for it
inline constexpr int silverForDust = 100;    // each
bool isBoxTaken(const protocol::BoxAchievement&, size_t place);
bool livenessBoxWaits();    // the player can open one
