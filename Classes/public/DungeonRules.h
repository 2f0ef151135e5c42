// The daily dungeons, each known by the type of its event.
#pragma once

#include "Classes/public/Kinds.h"
#include "protocol/activity.h"
#include "protocol/eventstate.h"

#include <span>

struct DaQianddaoFight;

struct Dungeon {
    ActivityType type;
    int event;    // its row of ActivityTableData lists the difficulties
    int32_t protocol::ROLE_ACTIVITY_INFO::* used;
    bool protocol::STRUCT_NCS_ACTIVITY_GET_DA_INFO::* open;
    const char* prices;    // the setting that lists those of further challenges
};
std::span<const Dungeon> dungeons();             // experience, coins, diamonds
const Dungeon* dungeonOf(ActivityType);          // null: there is no such
const Dungeon* dungeonWithGate(int campaign);    // likewise
bool isOpenToday(const Dungeon&);

// Of today. 0: none, but another can be bought; -1: nor that.
int dungeonChallengesLeft(ActivityType dungeon);
int dungeonChallenges(const Dungeon&);    // those bought count, too

// ---- Difficulties. Each opens when all before it were won with three stars.

std::span<const DaQianddaoFight> difficultiesOf(const Dungeon&);    // in the table's order
const DaQianddaoFight* firstUnmastered(const Dungeon&);             // or the last; null without any
bool isDifficultyOpen(const Dungeon&, const DaQianddaoFight&);
const DaQianddaoFight* difficultyToOffer(const Dungeon&);    // the first unmastered one that the player's level allows
