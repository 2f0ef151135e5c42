// How a piece of equipment grows, what that takes and what comes back. Screens preview by these, and our server answers by them.
#pragma once

#include "protocol/bag.h"

class Equip;
class Hero;
class Item;
struct DuanZaoTableData;
struct EquipQualityTableData;
struct ItemStarTableData;
struct LineupBonuses;
struct PromotionInfo;

// ---- Its main value

int mainValueOf(const Equip&);
int mainValueAs(const Equip&, const ROLE_ITEM_INFO& changed);    // what it would be then, with the same jewels

// Whether he would be weaker with it than with what he wears in its place: that may be strengthened, or complete a suit.
// Whoever asks for many shares what is alike.
bool weakens(const Hero&, const Equip&, LineupBonuses& shared);

// ---- Stars

inline constexpr int firstStarStone = 250, lastStarStone = 254;

const ItemStarTableData* starRowAt(const Equip&, int64_t starExp);    // null before the first star
int starsAt(const Equip&, int64_t starExp);
int expOfStar(const Equip&, int star);        // from which it has that star; 0 without such a row
int mostStarExp(const Equip&);                // 0: its class has no stars
int64_t starExpFrom(const Item& material);    // of one piece; 0 for what gives none
int64_t silverBackFrom(const Item& material);

// ---- Promotion

inline constexpr int returnedStarStone = 251;

bool promotesWith(int itemId, int materialId);
int64_t promotionExpFrom(int itemId, const ROLE_ITEM_INFO& material);
int percentOf(const PromotionInfo*, int attribute);    // 0 without a step
int64_t starExpBackFrom(const Item& material);
int64_t starStonesFor(int64_t starExp);

// ---- Forging

inline constexpr int forgingLevel = 75, forgingStars = 5, bestForgeableQuality = 5;

const DuanZaoTableData* forgingOf(int itemId);         // null also when its result has no row
int64_t getMoneyBylv(int strengthClass, int level);    // the silver that comes back

// ---- Composing: four pieces of a class become one of the next

inline constexpr int piecesForOne = 4;
const EquipQualityTableData* nextClassOf(int strengthClass);    // null behind the last one

// ---- Making

inline constexpr int makingStone = 100;

// ---- Refining

inline constexpr int refiningMaterials = 4;

struct RefiningMaterial {
    int itemId = 0, exp = 0;
};
RefiningMaterial refiningMaterial(int slot);    // from 0
bool canBeRefined(const Equip&);
int refineExpOfLevel(int level);    // from which it has that level; 0 without such a row
