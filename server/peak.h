// The week of the cross-server modes. Until Friday noon score fights decide who may climb the final ladder at the weekend.
#pragma once

#include "server/Clock.h"

namespace server {

extern const Mode peakWeek;    // "scores", "eve", "fights", "worship", "over"

int32_t peakScoreOf(const Player&);                            // of this week
std::vector<int32_t> peakRanking(const World&);                // role ids, the best first
int32_t rankAmong(const std::vector<int32_t>&, int32_t id);    // 0: he isn't there

// Ranks from 1: who has stood where since the last eve.
const std::vector<int32_t>& finalLadder(const World&);
const std::vector<int32_t>& finalLadderStart(const World&);
int32_t lastChampion(const World&);    // of the last ladder that has ended; 0: none

protocol::PVPCSScoreRank peakEntryOf(const Player&, int32_t score);

}    // namespace server
