// What one step of a hero's growth takes. Screens ask these before a request, and our server before it answers.
#pragma once

#include "protocol/bag.h"

#include <optional>

class Hero;
struct EquipLvTableData;
struct FlyUpNeedItem;
struct HeroStarTableData;
struct HeroTableData;
struct ItemCount;
struct JueXingNeedItem;
struct rewardStu;

bool isSameMan(int32_t heroId, int32_t other);    // also before and after his break-through
std::pair<int, int> rankOf(const Hero&);          // by rarity, then by fight points

// ---- Levels

int topHeroLevel();
int mostExpAt(int playerLevel, const HeroTableData&);    // no hero outgrows his lord

inline constexpr int expItems[] = {800, 801, 802};    // the smallest first

// Counts by item, of all three. The smallest go first, and the last one may give more than is needed.
std::map<int32_t, int32_t> expItemsFor(int64_t need, int (*held)(int itemId));

// ---- Stars

bool gainsStars(const HeroTableData&);            // the commonest heroes don't
bool needsStarItems(const HeroStarTableData&);    // it closes its star: no experience leads on from it
int starExpOf(const ROLE_ITEM_INFO& material);    // of one piece; 0 for what can't be fed to a hero

// Where so much star experience would bring a hero: not past the last step of his star.
struct StarPlace {
    const HeroStarTableData* row = nullptr;
    int64_t gained = 0, range = 0;    // on that row

    bool isFull() const { return gained >= range; }
};
StarPlace starPlaceOf(const Hero&, int64_t starExp);

// ---- Awakening and rebirth

namespace AwakeningNeed {
inline constexpr int SameHero = 1, AnyOfRarity = 2;
}
bool fitsAwakening(const ROLE_ITEM_INFO& material, const JueXingNeedItem&);    // however far he is awakened himself

// The older way to the first awakenings: a full stage of five star rows, and items.
inline constexpr int lastTransformedLevel = 4;
bool hasFullStage(const ROLE_ITEM_INFO& hero);
std::vector<ItemCount> transformCosts(const ROLE_ITEM_INFO& hero);

bool canBeReborn(const ROLE_ITEM_INFO& hero);         // so that a rebirth has something to undo
bool hasLastingGrowth(const ROLE_ITEM_INFO& hero);    // forms, infusions, breakthroughs: no rebirth undoes or returns them
int rebirthPrice(const HeroTableData&);               // in ingots

// ---- Breakthrough

inline constexpr int breakthroughSteps = 4;    // before the one that makes another hero of him

struct BreakthroughNeeds {
    int awakeningAbove;
    const std::vector<rewardStu>* costs;    // of which only the first is charged
};
std::optional<BreakthroughNeeds> nextBreakthrough(const ROLE_ITEM_INFO& hero);    // none without its row
void takeUrForm(ROLE_ITEM_INFO& god, int32_t urHeroId);

// ---- Fly-up

namespace FlyUpNeed {
inline constexpr int SameHero = 1, AnyOfRarity = 2, Item = 3;
}
bool canFlyUp(const HeroTableData&);
bool meetsFlyUpClass(const ROLE_ITEM_INFO& hero, int flyUpClass);       // by his level and awakening
std::vector<FlyUpNeedItem> flyUpNeedsOf(int heroId, int flyUpClass);    // those that count: two at most, each with its icon
bool fitsFlyUp(const ROLE_ITEM_INFO& material, const FlyUpNeedItem&);

inline constexpr int flySkillSlots = 4;
int classOfFlySkillSlot(int slot);    // from which it is open; beyond all classes for one that the settings lack

// ---- Equipment

// The row with the price of its next level. Null at its cap, and for what is no equipment.
const EquipLvTableData* nextStrengthening(const ROLE_ITEM_INFO& equip, int roleLevel);
