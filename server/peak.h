// The week of the cross-server modes. Until Friday noon score fights decide who may climb the final ladder at the weekend.
#pragma once

#include "server/Clock.h"
#include "server/rankings.h"

namespace server {

extern const Mode peakWeek;    // "scores", "eve", "fights", "worship", "over"

int32_t scoreOfWeek(const Player&);                     // of this week
std::vector<int32_t> scoreRanking(const World&);        // role ids, the best first
std::vector<int32_t> ladderQualifiers(const World&);    // who would climb the ladder if it began now

// Ranks from 1: who has stood where since the last eve.
const std::vector<int32_t>& finalLadder(const World&);
const std::vector<int32_t>& finalLadderStart(const World&);
int32_t lastChampion(const World&);    // of the last ladder that has ended; 0: none

// What a player has guessed of the ladder.
struct GuessState {
    int32_t stage;    // as the game numbers them
    bool guessed, paid;
};
GuessState guessStateOf(const Player&);

protocol::PVPCSScoreRank crossEntryOf(const Player&, int32_t score);

}    // namespace server
