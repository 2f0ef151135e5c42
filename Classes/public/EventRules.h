// Rules of events and of the campaign that the red dots need as much as their screens do.
#pragma once

#include "Classes/public/Kinds.h"

#include <span>
#include <string>

struct JiJinChongZhiFreeTableData;

// The campaign.
bool isCampaignClear(int campaign);
// False when no gate has a star. Both stay as they are when the player was never there.
bool getCampaignTotalStar(int campaign, int& stars, int& gates, bool elite);

const JiJinChongZhiFreeTableData& getJijinFreeTableDataByJijinNum(int total);    // of the fund; an empty row when none is reached
// By the latest notice for one of this type; the list of events knows what holds for the first.
bool isNoticedOpen(ActivityType);
ActivityType openOneOf(std::span<const ActivityType>);    // the first that runs for the player; 0: none
ActivityType doubledEvent();                              // which of those that share an entry of the hub runs; 0: none
std::string heroExchangeSeenKey(), weaponExchangeSeenKey(), merchantSeenKey(), enterCodeSeenKey(), oldMerchantSeenKey();
bool canTakeLevelRushReward();
bool hasOpenCardBag();                   // the points for the next bag of cards are there
int lastContinuousLoginAchievement();    // the first is 1000
bool isOnlineZone();                     // the chosen server is of a zone that opened with all features

bool hasMonthCard();
bool hasLifetimeCard();
bool canRecruitTen();            // without ingots
bool canFightDemonGod();         // somebody else holds his seat
bool canFightOnFinalLadder();    // a fight of the final ladder is left
