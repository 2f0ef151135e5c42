// The line-up, and what its heroes wear: for every feature that changes either.
#pragma once

#include "server/goods.h"

namespace server {

const ROLE_ITEM_INFO* heroOf(const Player&, int64_t uuid);            // null unless it is a hero of his
const ROLE_ITEM_INFO* cardOfFamily(const Player&, int32_t heroId);    // the one that the game takes for any variant of him
std::vector<int64_t> lineUpOf(const Player&);                         // in the order of their places
// Whether another card of this man fights or assists, but for the one who is about to leave.
bool servesAlready(const Player&, const ROLE_ITEM_INFO& hero, int64_t leaving = 0);

void enlist(Player&, int64_t hero);    // on the first free place, if one is open to him

// Equipment, a treasure, a divine weapon or a pet. What the hero had in its place is free then, and so is the place of whoever
// had it before. False, and nothing changes, when it is none of these or not for him.
[[nodiscard]] bool giveToHero(Player&, int64_t hero, int64_t thing);
// Runes and skills go into the same slots of another hero, or to the bag where these aren't open to them.
void passRunes(Player&, int64_t from, int64_t to);
void passFlySkills(Player&, int64_t from, int64_t to);
std::vector<int64_t> equipmentOf(const Player&, int64_t hero);    // in the order of the slots

// Strikes a piece at most so often: to its cap, while the silver lasts. A late level may fail. It answers the levels gained.
int32_t strengthen(Player&, int64_t equip, int32_t strikes, Answer&);

void refreshSouls(Player&);             // those of equipment, after a change of what is worn, or of its promotion
void showNewSouls(Player&, Answer&);    // the same when he has put something on: the game opens their screen for what is new

}    // namespace server
