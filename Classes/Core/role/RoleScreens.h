// What screens leave for each other: seen marks, skipped questions, ways back.
#pragma once

#include "Classes/Core/role/RoleState.h"

#include <map>
#include <string>

struct RoleScreens {
    std::map<int, int> roleRecords;    // kept by the server for the client
    std::map<int, std::string> roleTexts;
    int returnTarget = 0;                         // where "main page" leads once instead: see kit/Items/sources.cpp
    int sourceScreen = 0;                         // that asks where an item is found: 1 a hero's growth, 2 the bag, 3 pieces
    int farmedItem = 0, farmedTributeItem = 0;    // that item: sweeps tell how many they brought
    int petBossReturn = 0;
    int64_t lastOperHeroUUID = -1;    // for whom equipment was asked for: the next change of items shows him anew
    int levelBeforeRewards = 0;       // noted by whoever shows those of tasks: then a new level is celebrated
    bool clubFlag = false;
    bool shareFlag = false;
    struct {    // what the share card shows
        int arenaHero = 0, newHero = 0, chapter = 0;
        int tower = -1, floor = 0;
        int bossTitle = -1, bossRank = -1, bossDamage = -1;    // 1 and 2 are titles; the damage is in tenths
    } share;

    struct {    // spending that asks no more
        bool recruit = false, recruitTen = false, recruitTenWithCard = false, timeHero = false, timeHeroTen = false;
        bool weaponRecycle = false, weaponRecycleTen = false, wish = false, strongLevy = false;
    } skipConfirm;
    struct {    // true until the player has been there
        bool towerClimb = true, guessingGame = true, recruitCard = true, purpleRecruitCard = true, arena = true;
        bool championship = true, peak = true, melee = true;
    } firstVisit;
    struct {
        bool stepHero = false, totalRecharge = false, heroines = false, demonGodSupport = false, demonGodFight = false,
             tribute = false, anniversary = false;
    } seen;
};
