// What may be done with the things in the bag, and what they are worth. The game and our server ask the same.
#pragma once

#include "Classes/public/Kinds.h"

#include <cstdint>
#include <vector>

class GiftBag;
class Item;
struct ItemBoxChooseTableData;
namespace protocol {
struct RewardItem;
struct ROLE_ITEM_INFO;
}    // namespace protocol

inline constexpr int bagLimit = 900;    // entries
inline constexpr int mostGiftsAtOnce = 30;

// ---- Gifts

// A gift that is eaten: so many a day, and only while all of it fits.
struct Food {
    int itemId, perDay;
    ROLE_ATTR_VALUES value;
    int gives, most;
};
inline constexpr Food bun{98, 30, RV_STAMINA, 30, 999}, chickenLeg{99, 36, RV_ENDURANCE, 10, 400};
const Food* foodOf(int itemId);    // null for anything else

enum class Appetite { Hungry, AteTooMany, Full };
Appetite appetiteFor(const Food&, int count);    // of the player

bool isTrainingItem(int itemId);    // the three that give heroes experience; the bag doesn't list them
bool isFedToHeroes(int itemId);     // or to pets: on a screen of its own
bool isSmithsBoxOrKey(int itemId);
bool invitesToOpen(const GiftBag&);                                              // with a red dot
bool dropHoldsItems(int dropId);                                                 // and so needs room
std::vector<protocol::RewardItem> offersOfBox(const ItemBoxChooseTableData&);    // from which the player picks

// What the player has spent on it would go with it: no page chooses it by itself, or uses it up without a question.
bool hasGrown(const Item&);
bool hasGrown(int64_t uuid);    // false for what has left the bag

// ---- Pieces and prices

int getFirstDropItemId(int dropId);                      // 0 for none
int64_t sellValueOf(const protocol::ROLE_ITEM_INFO&);    // of one; a hero's includes the heroes that went into him
