// The celebration of a server's opening. Its periods follow each other without a gap; each has seven days, with tasks on three
// tracks and a page of gifts.
#pragma once

#include <vector>

struct ActivityKaiFuQingDianTableData;
struct QingDianScoreGiftData;
namespace protocol {
struct KaiFuQingDianData;
}

namespace celebration {

inline constexpr int tasksOfCelebration = 68;    // their group
inline constexpr int daysOfPeriod = 7;

int period();                                            // 0: it hasn't begun
int today();                                             // 1 to 7
int getOpenDays();                                       // the same; 8: it is over
int getMaxQiShu();                                       // the last period
const ActivityKaiFuQingDianTableData* rowOf(int day);    // of this period; null: there is none
bool freeGiftWaits(int day);
bool taskIsCanTake(int day);    // a task of each track
bool taskXinRenIsCanTake(int day);
bool taskJinJieIsCanTake(int day);
bool waits(int day);                                // something can be claimed
int score();                                        // by the tasks that were claimed; -1 while the table lacks a day
std::vector<QingDianScoreGiftData> finalGifts();    // from the lowest score on
bool isFinalTaken(int place);

// The tiers of a day are paid in their turn. One that was ordered in the period before, and paid in this one, isn't counted.
void countTier(protocol::KaiFuQingDianData& day, int tier);

}    // namespace celebration
