// Workers whom players send to each other's farms, and what visitors leave there.
#pragma once

#include "protocol/friend.h"
#include "server/Hooks.h"

namespace server {

struct Workers {
    std::map<int32_t, CSFriendWorker> away;    // by the farm's role id
    int32_t sentToday{};
    std::vector<WorkLogProtocol> log;    // the oldest first
    bool newsInLog{};
    std::vector<CSFriendVisitRewardData> rewards;    // that visitors have left on the player's own farm
    int32_t lastReward{};
    std::map<int32_t, int32_t> guests;    // who works there, since when
    FIELDS(away, sentToday, log, newsInLog, rewards, lastReward, guests)
};
KEPT(Workers, "workers")

bool hasFinishedWorker(const Player&);
void tellFarm(const Player&, Answer&);    // its silver, and who works for him
inline bool worksAt(const Player& p, int32_t farm) { return p.kept<Workers>().away.contains(farm); }

}    // namespace server
