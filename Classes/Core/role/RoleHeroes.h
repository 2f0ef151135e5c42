// Heroes beyond the bag: the slots of the line-up, new ones, training, comments.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "Classes/public/HeroValues.h"
#include "protocol/ascension.h"
#include "protocol/handbook.h"

struct RoleHeroes {
    int64_t newHeroButtonValues = 0;                   // the hero of the line-up that a new one should replace
    std::map<int64_t, bool> newHeroMarks;              // by unique id
    int relationPos = 0;                               // the place of an assistant or guard for which a hero is being chosen
    int assistantsOpenedFrom = 0;                      // the page to which they lead back, also after a look at one of them
    int64_t chosenHeroUUID = 0;                        // who was chosen last from the replace list
    int64_t petToGive = 0;                             // for which that list seeks an owner
    int shownFightPoint = 0;                           // the total that the player has seen last
    bool promptsFightPoint = false;                    // its changes are news: not during a login
    int64_t returnHeroUUID = 0;                        // whose upgrade screen the way back from an item's source leads to
    int replaceMode = 0;                               // in which the list of heroes to choose from was opened last
    std::map<int64_t, Sitem_special> flyUpSpecials;    // training, by unique id
    Sitem_special flyUpRoll;                           // what the last one has brought, until it is saved or dropped
    std::map<int, bool> relationUnlockSeen;
    std::map<int, ZhenrongTypeAll> lineupTypes;    // by rarity
    std::map<int, int> lineupCounts;               // by hero type
    bool figureShowsSkillNext = false;             // a hero who is tapped on his own page shows attack and skill in turn
    QZGotValue latentShow;                         // a variant before its unlocking
    std::map<int, STRUCT_NSC_HERO_COMMENT_INFO> heroComments;
    bool isUrLightHeroOpen = true, isUrDarkHeroOpen = true;    // whether the rarest heroes can be had yet
};
