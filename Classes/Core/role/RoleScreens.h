// What screens leave for each other: seen marks, skipped questions, ways back.
#pragma once

#include "Classes/Core/role/RoleState.h"

#include <map>
#include <string>

struct RoleScreens {
    std::map<int, int> roleRecords;    // kept by the server for the client
    std::map<int, std::string> roleTexts;
    int returnTarget = 0, detailReturnTarget = 0, rankListReturn = 0, petBossReturn = 0;
    int bagGiftValues[2] = {}, refreshActivityValues[6] = {};
    int consumeTipValue = 0, paintingValue = 0, itemInfoValue = 0, roleInfoValue = 0, guideMarkValue = 0;
    int64_t lastOperHeroUUID = -1;    // for whom equipment was asked for: the next change of items leads back to him
    int levelBeforeRewards = 0;       // noted by whoever shows those of tasks: then a new level is celebrated
    bool limitedEventsVisited = false;
    bool pushFlag = false, roleInfoRefresh = false, clubFlag = false;
    bool shareFlag = false;
    int shareValues[7] = {0, 0, -1, 0, -1, -1, -1};
    // Spending that asks no more: one recruit, ten, the lucky box, one limited hero, ten; one weapon recycled, ten; a wish; a
    // levy.
    bool skipConfirm[9] = {};
    // First visits: tower climb, guessing; recruit cards (2), contest, fights, month card, VIP, offers (3); championship, peak,
    // melee.
    bool firstVisitA[2] = {true, true};
    bool firstVisitB[9] = {true, true, true, true, true, true, true, true, true};
    bool crossSeenFlags[3] = {true, true, true};
    bool seenFlags[6] = {};    // step hero, total recharge, heroines, monsters (2), tribute
};
