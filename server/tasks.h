// Tasks of every kind: the rows of AchievementTableData. Each player has a record for each row, but for those whose `after` he
// hasn't claimed yet. Features report what is done by did(); tasks.cpp says which type of task counts which deed. The types that
// the game works out itself need nothing. A task with a `parameter1` counts only deeds with that subject.
//
//     HOOKS(taskGroup(13, {.events = {EventType::GoldenEggs}}), tasksCount(TaskType::TavernGifts, Deed::Recruit),
//     onTaskClaimed(addScore))
#pragma once

#include "server/events.h"
#include "server/goods.h"

struct AchievementTableData;

namespace server {

using TaskTest = bool (*)(const Player&, const AchievementTableData&);

// What holds for all tasks of a group. Without any, they count from the start and are claimed once.
//
// Those of events begin anew with each run. What is finished at its end and not claimed comes by mail, and counts as claimed for
// the event's own end.
struct TaskGroupRules {
    bool daily = false;    // they begin anew each day
    std::vector<ActivityType> events = {};
    bool (*isOf)(const Run&, const AchievementTableData&) = nullptr;    // of a group that several events share
    TaskTest runs = nullptr;         // else they neither count nor pay; by default, while such an event runs
    TaskTest claimable = nullptr;    // what else a claim needs
};
Hooked taskGroup(int32_t group, TaskGroupRules);
Hooked tasksCount(int32_t type, Deed);
bool countsDeed(int32_t type, Deed);    // for events whose own tasks count as these do

// Its rewards are given by then. What a listener pushes comes before the claim's reply.
inline constinit Hook<Player&, const AchievementTableData&, Answer&> onTaskClaimed;

// For what is no deed.
void advanceTasks(Player&, int32_t type, int32_t count, Answer&, int32_t subject = 0);
// For a new week, period or run. Of a chain the first task is left.
void restartTasks(Player&, const std::function<bool(const AchievementTableData&)>& which, Answer&);
void restartTasks(Player&, int32_t group, Answer&);
// Claims one, and returns what it gives: for mail, when its time is over.
Amounts claimForMail(Player&, const AchievementTableData&, Answer&);
// The same with all that are finished, but for those that the game works out itself.
Amounts claimFinished(Player&, const std::function<bool(const AchievementTableData&)>& which, Answer&);

}    // namespace server
