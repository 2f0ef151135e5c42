// How far the player has come in the campaign, in its normal and its elite mode.
#pragma once

#include "Classes/public/IdleRules.h"

#include <vector>

struct CampaignLevel;

std::vector<int> campaignsOf(int chapter);    // ascending, as their cities stand; none for what isn't on the main map
int cityOf(int campaign);                     // its place in its chapter, or -1

const CampaignLevel* gateOf(int campaign, int gate, bool elite);    // null when there is no such
int starsOf(int campaign, int gate, bool elite);
int starsIn(int campaign, bool elite);
bool isClear(int campaign, bool elite);
bool isChapterClear(int chapter, bool elite);
int getChapterStar(int chapter, bool elite);    // of its average gate; -1 until it is clear
int cityRating(int campaign, bool elite);       // 1 to 3 stars; 0 until every gate is won

GatePlace newestGate(bool elite);
int newestGateOf(int campaign);    // the first without stars, else the last
int campaignToShow(int chapter, bool elite);
bool isCityOpen(int campaign, bool elite);

int eliteFightsAllowed();    // a day, in each campaign
int eliteFightsLeft(int campaign);
int eliteSweepsAffordable(int campaign);    // by attempts and stamina, ten at most

std::vector<int> shownDrops(int campaign, int gate, bool elite);    // items, the best first
