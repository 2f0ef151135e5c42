/*
 * Tells what the next step of a hero's growth costs, and whether a hero or a piece of material is
 * fit for it, through levels, stars, awakening, rebirth, breakthrough, fly-up and equipment. The
 * answers come from the static tables and the settings. Nothing given is changed except by
 * takeUrForm, which rewrites the hero it gets. Where a row is missing, the answer is mostly a
 * null, an empty list or a 0, which the caller has to tell from a real result.
 */
#include "Classes/public/HeroSteps.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/HeroClass.h"
#include "base/Whole.h"

bool isSameMan(int32_t one, int32_t other) {
    // One step of the breakthrough table, tried in both directions below. It isn't followed
    // further: if A becomes B and B becomes C, then A and C are not the same.
    const auto becomes = [](int32_t earlier, int32_t later) {
        const HeroTuPoTableData* row = HeroTuPoTableData::getById(earlier);
        return row && row->result == later;
    };
    return one == other || becomes(one, other) || becomes(other, one);
}

std::pair<int, int> rankOf(const Hero& hero) {
    return {hero.row ? hero.row->rarity : 0, RoleAssist::calculateFightPoint_Hero_PvP(hero)};
}

// Rows are counted, not searched for the highest level, so levels must run from 1 without gaps.
int topHeroLevel() { return int(PlayerLvTableData::dataMap.size()); }

// Up to the next level, if there is one.
int mostExpAt(int playerLevel, const HeroTableData& hero) {
    // At the top there is no next level to stop short of, so the experience ends where the top
    // level begins.
    if (playerLevel >= topHeroLevel()) return RoleAssist::getBeginExpByLevel(topHeroLevel(), hero.rarity, hero.heroType);
    // One point short of the level above the player's: if level 11 begins at 5000, a hero under a
    // player of level 10 stops at 4999.
    return RoleAssist::getBeginExpByLevel(playerLevel + 1, hero.rarity, hero.heroType) - 1;
}

std::map<int32_t, int32_t> expItemsFor(int64_t need, int (*held)(int itemId)) {
    std::map<int32_t, int32_t> taken;
    for (const int item : expItems) {
        const int64_t each = RoleAssist::getTufeiExp(item);
        // Rounded up, then limited by what is held. With 250 needed and two items of 100 held,
        // both are taken; of items worth 500, one covers the remaining 50.
        taken[item] = int32_t(std::max<int64_t>(std::min<int64_t>((need + each - 1) / each, held(item)), 0));
        // Goes below zero once the last item gives too much. The larger items then come out as 0,
        // but still get their entry.
        need -= taken[item] * each;
    }
    return taken;
}

bool gainsStars(const HeroTableData& hero) { return RoleAssist::getHeroMaxExpByQuality(0, hero.rarity, hero.heroType) > 0; }

bool needsStarItems(const HeroStarTableData& row) { return row.step >= 3; }

// The hero must have his row: it is read without a check.
StarPlace starPlaceOf(const Hero& hero, int64_t starExp) {
    const int rarity = hero.row->rarity, type = hero.row->heroType;
    const HeroStarTableData* row = RoleAssist::getHeroStarDataLimitJie(toInt(double(starExp)), rarity, hero.info.heroStar, type);
    if (!row) return {};
    // The experience at which a row ends. An id without a row gives 0, which makes the first row
    // start from nothing.
    const auto leftAt = [&](int id) -> int64_t {
        const HeroStarTableData* step = HeroStarTableData::getById(id);
        return step ? RoleAssist::getHeroStarExpByQualityAndData(*step, rarity, type) : 0;
    };
    // If rows 11, 12 and 13 end at 200, 300 and 300, and 13 needs items, its base is the 200 of
    // row 11. Going back only one row would give a range of 0.
    const int64_t base = leftAt(row->id - (needsStarItems(*row) ? 2 : 1));    // the last step repeats the one before it
    const int64_t range = leftAt(row->id) - base;
    // Held between 0 and the range, so surplus shows as a full row: 350 on a row from 200 to 300
    // gives 100 of 100.
    return {row, std::min(std::max<int64_t>(starExp - base, 0), range), range};
}

int starExpOf(const ROLE_ITEM_INFO& material) {
    constexpr StrengthItemType forHeroes = 0;
    // Strengthening items are asked first; after them only heroes are worth anything.
    if (RoleAssist::isStrengthItem(material.itemId, forHeroes)) return RoleAssist::getStrengthItemExp(material.itemId);
    const ItemTableData* item = ItemTableData::getById(material.itemId);
    if (!item || !HeroTableData::getById(material.itemId)) return 0;
    static constexpr int byQuality[] = {1, 40, 100, 25, 125, 625, 3125};
    // The cast sends a negative quality out of range too, where the piece itself is worth 0.
    const int own = size_t(item->quality) < std::size(byQuality) ? byQuality[item->quality] : 0;
    // A fed hero passes on 60 percent of his own star experience: quality 3 with 200 gives 25 +
    // 120 = 145. The product is taken in 64 bits so that it can't overflow.
    return toInt(float(own) + float(int64_t(material.starExp) * 60) / 100);
}

bool fitsAwakening(const ROLE_ITEM_INFO& material, const JueXingNeedItem& need) {
    const HeroTableData* row = HeroTableData::getById(material.itemId);
    if (!row) return false;
    // The very same id is asked for; unlike isSameMan, this doesn't accept the form after a
    // breakthrough.
    if (need.kind == AwakeningNeed::SameHero) return row->id == need.heroId;
    // Of the types only God is binding. A need with another type takes any hero of its rarity,
    // Gods included.
    return need.kind == AwakeningNeed::AnyOfRarity && row->rarity == need.rarity &&
           (need.heroType != HeroClass::God || row->heroType == HeroClass::God);
}

bool hasFullStage(const ROLE_ITEM_INFO& hero) {
    const HeroTableData* row = HeroTableData::getById(hero.itemId);
    return row && RoleAssist::isHeroCanTransform(hero.starExp, row->rarity, row->heroType, hero.jueXingLevel);
}

std::vector<ItemCount> transformCosts(const ROLE_ITEM_INFO& hero) {
    const HeroTableData* row = HeroTableData::getById(hero.itemId);
    // Awakening level 1 reads the first entry. Level 0 wraps to the largest size_t and fails the
    // bounds check below.
    const size_t step = size_t(hero.jueXingLevel) - 1;
    return row && step < row->transformItems.size() ? row->transformItems[step] : std::vector<ItemCount>();
}

bool canBeReborn(const ROLE_ITEM_INFO& hero) { return hero.level > 1 || hero.jueXingLevel > 1 || hero.starExp > 0; }

bool hasLastingGrowth(const ROLE_ITEM_INFO& hero) {
    const auto& [ids, levels] = hero.qianZhi;
    // A single id is no growth, since takeUrForm also leaves exactly one: the hero himself.
    return hero.tuPoLevel > 0 || ids.size() > 1 || std::ranges::any_of(levels, [](int level) { return level > 0; });
}

int rebirthPrice(const HeroTableData& hero) {
    const auto prices = RoleAssist::splitStrToVecInt(CMakeConfigInt::GetValueToString("hero_chongsheng_need_yuanbao"), ",");
    // Rarity 1 reads the first price. A rarity outside the list costs 0.
    return hero.rarity >= 1 && hero.rarity <= std::ssize(prices) ? prices[size_t(hero.rarity - 1)] : 0;
}

// Levels 0 to 3 take the row one above their own, so level 2 asks for row 3. From level 4 on, the
// row that names the new hero counts. The costs point into the table's row and are not owned by
// the result.
std::optional<BreakthroughNeeds> nextBreakthrough(const ROLE_ITEM_INFO& hero) {
    constexpr int awakeningForUr = 5;
    if (hero.tuPoLevel < breakthroughSteps) {
        const HeroBeforeTuPoTableData* step = RoleAssist::getHeroBeforeTuPoData(hero.itemId, hero.tuPoLevel + 1);
        return step ? std::optional<BreakthroughNeeds>({step->awakening, &step->materials}) : std::nullopt;
    }
    const HeroTuPoTableData* last = HeroTuPoTableData::getById(hero.itemId);
    return last ? std::optional<BreakthroughNeeds>({awakeningForUr, &last->materials}) : std::nullopt;
}

void takeUrForm(ROLE_ITEM_INFO& god, int32_t urHeroId) {
    god.itemId = urHeroId;
    // Forms and their levels are replaced together, so that the two lists keep the same length.
    // The other fields, tuPoLevel among them, stay as they were.
    god.qianZhi = {{urHeroId}, {0}};
}

bool canFlyUp(const HeroTableData& hero) { return hero.rarity > 3; }

bool meetsFlyUpClass(const ROLE_ITEM_INFO& hero, int flyUpClass) {
    // Without a row both stay 0, so this alone doesn't tell whether the class exists; getClass
    // does.
    int level = 0, awakening = 0;
    HeroFlyUpAssist::limitHeroFlyUpCondition(hero.itemId, flyUpClass, level, awakening);
    return hero.level >= level && hero.jueXingLevel >= awakening;
}

std::vector<FlyUpNeedItem> flyUpNeedsOf(int heroId, int flyUpClass) {
    std::vector<FlyUpNeedItem> needs = HeroFlyUpAssist::flyUpClassLvCost(heroId, flyUpClass);
    // Cut to two before the unknown items go, so a third need never moves up: if the second has no
    // item row, only the first remains.
    needs.resize(std::min<size_t>(needs.size(), 2));
    std::erase_if(needs, [](const FlyUpNeedItem& need) { return !ItemTableData::getById(need.id); });
    return needs;
}

bool fitsFlyUp(const ROLE_ITEM_INFO& material, const FlyUpNeedItem& need) {
    // A hero and a plain item are both matched by id. Only a need by rarity has to look up the
    // hero's row.
    if (need.kind == FlyUpNeed::SameHero || need.kind == FlyUpNeed::Item) return material.itemId == need.id;
    const HeroTableData* row = HeroTableData::getById(material.itemId);
    return need.kind == FlyUpNeed::AnyOfRarity && row && row->rarity == need.rarity;
}

int classOfFlySkillSlot(int slot) {
    static TableCache<std::vector<int>> classes(
        [](auto& list) { list = RoleAssist::splitStrToVecInt(CMakeConfigInt::GetValueToString("hero_fly_skill_num"), ","); });
    // A negative slot turns huge in the cast and fails the size check. INT32_MAX lies above every
    // real class, so such a slot stays closed.
    return slot < flySkillSlots && size_t(slot) < classes->size() ? (*classes)[size_t(slot)] : INT32_MAX;
}

const EquipLvTableData* nextStrengthening(const ROLE_ITEM_INFO& info, int roleLevel) {
    const Equip equip(info, nullptr);
    const EquipLvTableData* step = equip.getCurrentEquipLvData();
    const bool capped = info.level >= Equip::getEquipQiangHuaMaxLevel(equip.getEquipStrengthId(), roleLevel);
    // A success rate of 0 also ends the strengthening, even below the cap that the role's level
    // sets.
    return step && !capped && step->successRate != 0 ? step : nullptr;
}
