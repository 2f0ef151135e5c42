// How divine weapons grow, and what their boxes cost. Screens show it by these rules, and our server answers by them.
#pragma once

#include "protocol/bag.h"
#include "protocol/rolestate.h"

#include <cstdint>
#include <vector>

class ShenBing;
struct ForgingShenBingCost;
struct HeroTableData;
struct LightInscriptionCost;
struct ShenBingForgingTableData;
struct ShenBingJieTableData;
struct ShenBingJueXingTableData;
struct ShenBingStarAttr;
struct rewardStu;

namespace weapons {

inline constexpr int starIron = 520, ember = 522;    // for stars, and for boxes
inline constexpr int boundToType = 1;                // the binding kind of common weapons; the others are bound to one hero
inline constexpr int starsOfStage = 7;

bool isBound(int itemId);                             // a weapon that belongs to one hero
bool canBeReborn(const protocol::ROLE_ITEM_INFO&);    // so that a rebirth gives something back

// ---- What comes next. Null at its end.

const ShenBingJieTableData* stageOf(const ShenBing&);        // that it has reached
const ShenBingJieTableData* nextStageOf(const ShenBing&);    // what the step costs stands in the row before
const ShenBingStarAttr* nextStarOf(const ShenBing&);         // null also when all seven are lit
const ShenBingJueXingTableData* awakeningOf(const ShenBing&, int more = 0);
const ShenBingForgingTableData* nextForgingOf(const ShenBing&);    // its inscriptions are lit first
const LightInscriptionCost* nextInscriptionOf(const ShenBing&);    // null also when all of this stage are lit

// ---- Weapons that a step uses up

struct Need {
    int kind = 0;    // 1: the weapon `value`; 2: any of the binding kind `value`
    int value = 0, count = 0;
};
Need needOf(const ShenBingJieTableData&);
Need needOf(const rewardStu& ofAwakening);
Need needOf(const ForgingShenBingCost&);
bool isWanted(int weaponId, const Need&);

// ---- The spirit of a bound weapon, which whetstones raise

inline constexpr int whetstone = 7200, whetstoneExp = 200;

struct SpiritGrowth {
    int level = 0, exp = 0;
    int whetstones = 0;    // that it takes; at most as many as were offered
};
int highestSpiritLevel();
SpiritGrowth spiritAfter(const protocol::ShenBingInfoClient&, int whetstones);    // at its highest level it takes none

}    // namespace weapons

namespace weaponBox {

inline constexpr int ten = 10;

struct Price {
    int embers = 0;
    int ingots = 0;    // for the embers that are missing
};
Price priceOf(int boxes, int64_t embersHeld, bool discount);
Price priceNow(int boxes);    // for the player
bool isShenBingBoxTen();      // he has the embers for ten

bool canBeHopedFor(const HeroTableData&);                // his weapon is then the sure one
int scoreOfBox();                                        // for the exchange
int untilPrize(const char* cycleSetting, int opened);    // boxes, with the one that holds it

}    // namespace weaponBox
