// Questions about the bag: the best, and how many.
#include "Classes/public/RoleItemsAttr.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "base/Lookup.h"

// Each value is dereferenced before the test sees it, so the maps handed in here must not hold a
// null pointer. The tests get the thing itself and must check its table rows themselves.
template<class T, class F> static int countOf(const std::map<int64_t, T*>& items, F holds) {
    return int(std::ranges::count_if(items, [&](const auto& entry) { return holds(*entry.second); }));
}

// ================================================================ Heroes

Hero* RoleItemsAttr::GetHeroByStaticId(int heroId) const {
    // The map runs by uuid, so of several heroes that answer to this id the one with the lowest
    // uuid is returned. Which ids a hero answers to is left to the hero, not compared here.
    for (const auto& [uuid, hero] : heroes)
        if (hero->IsHaveGetQianZhiByHeroId(heroId)) return hero;
    return nullptr;
}

// Finds a hero in whatever form he has now: the wanted id and the hero's own row are compared by
// their baseHero. An id without a row gives null, as does a bag without such a hero.
Hero* RoleItemsAttr::GetHeroNotQianZhiByStaticId(int heroId) const {
    const HeroTableData* row = HeroTableData::getById(heroId);
    if (!row) return nullptr;
    for (const auto& [uuid, hero] : heroes)
        if (hero->row && hero->row->baseHero == row->baseHero) return hero;
    return nullptr;
}

int RoleItemsAttr::getShangZhenHeroNum() const {
    return countOf(heroes, [](const Hero& h) { return h.info.fightPos != 0; });
}
// This threshold is the quality in the item row, while the counts that take a rarity read the hero
// row. The two scales must not be mixed up when a caller is changed.
int RoleItemsAttr::GetVioletHeroCount(int quality) const {
    return countOf(heroes, [&](const Hero& h) { return h.itemRow->quality >= quality; });
}
int RoleItemsAttr::GetVioletHeroCountEx(int rarity) const {
    return countOf(heroes, [&](const Hero& h) { return h.row && h.row->rarity >= rarity; });
}
// Both conditions must hold for the same hero, and both are lower bounds: rarity 4 and awakening 2
// also counts a hero of rarity 5 with awakening 3.
int RoleItemsAttr::getNumHeroJueXingLevelEx(int rarity, int awakening) const {
    return countOf(heroes, [&](const Hero& h) { return h.row && h.row->rarity >= rarity && h.info.jueXingLevel >= awakening; });
}
int RoleItemsAttr::getNumHeroFlyUpLevelEx(int rarity, int flyUpClass) const {
    return countOf(heroes,
                   [&](const Hero& h) { return h.row && h.row->rarity >= rarity && h.info.flyUp.flyUpClass >= flyUpClass; });
}
// What heroStar holds is not a number of stars, so starsOfRow has to turn it into one before it is
// compared with the wanted stars.
int RoleItemsAttr::getNumHeroStarEx(int rarity, int star) const {
    return countOf(heroes,
                   [&](const Hero& h) { return h.row && h.row->rarity >= rarity && starsOfRow(h.info.heroStar) >= star; });
}

std::vector<Hero*> RoleItemsAttr::getAllPurpleHero() const {
    std::vector<Hero*> purple;
    // Here the quality must be exactly 3, unlike GetVioletHeroCount, which takes higher ones too.
    for (const auto& [uuid, hero] : heroes)
        if (hero->itemRow->quality == 3) purple.push_back(hero);
    return purple;
}

// Some bonuses of one hero hold for the whole line-up.
static bool isForAll(int attribute) { return attribute >= 34 && attribute <= 37; }

// Adds up, over all heroes, the bonuses that isForAll lets through, from two sources: awakening
// and fly-up. A kind that nobody gives has no entry in the result, so callers must be ready for a
// missing key.
std::map<int, float> RoleItemsAttr::getAllShangZhenHeroAttr() const {
    std::map<int, float> sum;
    for (const auto& [uuid, hero] : heroes) {
        const ROLE_ITEM_INFO& info = hero->info;
        // Awakening bonuses ask for a fight position or a relation slot. The fly-up part below has
        // no such condition.
        if (info.fightPos || info.relationSlot > 0)
            if (const HeroJueXingTableData* awakened = RoleAssist::getJueXingPData(info.itemId, info.jueXingLevel))
                for (const HeroJueXingAttr& bonus : awakened->attributes)
                    if (isForAll(bonus.kind)) sum[bonus.kind] += bonus.value;

        // These are copies because both may change below before the bonuses are asked for. A hero
        // at class 2 with 3 stars, when 2 isn't his last class, is reckoned as class 3 with 3
        // stars. At the last class a recorded 0 is replaced by the highest star level, and a hero
        // for whom none is found is passed over.
        int star = info.flyUp.star, flyUpClass = info.flyUp.flyUpClass;
        // A hero who has neither stars nor a class has to leave here: the step to the next class
        // would otherwise reckon him as class 1.
        if (star <= 0 && flyUpClass <= 0) continue;
        // Stars are lit for the class to come. At the last class there is none: what counts is all that it took.
        if (HeroFlyUpAssist::isMaxClassLevel(info.itemId, flyUpClass) == 0) ++flyUpClass;
        else if (star != 0 || !HeroFlyUpAssist::GetMaxStarLevel(info.itemId, flyUpClass, star) || star < 1) continue;
        for (const auto& [attribute, value] : HeroFlyUpAssist::caculHeroFlyUpFixAttr(info.itemId, flyUpClass, star))
            if (isForAll(attribute)) sum[attribute] += float(value);
    }
    return sum;
}

std::map<int, float> RoleItemsAttr::getTuJianAllHeroAttr() const {
    float speed = 0;
    // Levels whose row is missing add nothing. The result still holds its one entry, attribute 37,
    // with 0 when there is no love at all; 37 is one of the attributes that isForAll accepts.
    for (const auto& [heroId, level] : tuJianLoveLevels_)
        if (const auto* row = HeroLoveLevelTableData::getById(level)) speed += float(row->deploySpeed);
    return {{37, speed}};
}

// A hero of the highest rank shares his love with the form he came from.
static int lovedHero(int heroId) {
    // A result of 0 or less means that there is no earlier form, and the hero keeps an entry of
    // his own.
    const int earlier = RoleAssist::getSSSRGodHeroIdByURGodHeroId(heroId);
    return earlier > 0 ? earlier : heroId;
}

int RoleItemsAttr::getTuJianLoveLevel(int heroId) const { return valueIn(tuJianLoveLevels_, lovedHero(heroId)); }
// Reading and writing must both go through lovedHero. Otherwise the two forms would drift apart,
// and getTuJianAllHeroAttr would count the pair twice.
void RoleItemsAttr::setTuJianLoveLevel(int heroId, int level) { tuJianLoveLevels_[lovedHero(heroId)] = level; }

// ================================================================ Equipment

Equip* RoleItemsAttr::getHightestFightPointEquip(int slot, bool includeWorn, int& fightPoint) const {
    // The points of the winner go out through fightPoint, which is 0 when nothing fits. An owner
    // uuid other than 0 means that the piece is worn.
    Equip* best = nullptr;
    fightPoint = 0;
    for (const auto& [uuid, equip] : equips) {
        if (!equip->row || equip->row->slot != slot || (equip->info.ownerUuid && !includeWorn)) continue;
        const int points = RoleAssist::calculateFightPoint_Equip(equip);
        // The test for best lets the first fitting piece in even if it is worth 0 points. On equal
        // points the earlier uuid stays, so the answer doesn't jump between equals.
        if (best && points <= fightPoint) continue;
        best = equip;
        fightPoint = points;
    }
    return best;
}

// Quality must match exactly here, not as a lower bound, and a piece in the bag doesn't count.
// With suitOnly the piece must also belong to a suit.
static bool isWornOf(const Equip& e, int quality, int slot, bool suitOnly) {
    return e.info.ownerUuid && e.row && e.itemRow->quality == quality && e.row->slot == slot && (!suitOnly || e.row->suit);
}
int RoleItemsAttr::GetEqByTypeQualityTao(int quality, int slot, bool suitOnly) const {
    return countOf(equips, [&](const Equip& e) { return isWornOf(e, quality, slot, suitOnly); });
}
// Takes the same pieces as GetEqByTypeQualityTao, but adds up their promotion steps, which are
// worked out from the experience. Two pieces with 3 and 4 steps give 7, not 2.
int RoleItemsAttr::GetPinJinByType(int quality, int slot, bool suitOnly) const {
    int steps = 0;
    for (const auto& [uuid, equip] : equips)
        if (isWornOf(*equip, quality, slot, suitOnly))
            steps += RoleAssist::getPromotionByExp(equip->info.itemId, equip->info.exp);
    return steps;
}

// The grade is a lower bound, and worn and spare pieces both count, unlike in the two counts
// above.
int RoleItemsAttr::getEquipQualityNum(int grade) const {
    return countOf(equips, [&](const Equip& e) { return e.row && e.row->equipGrade >= grade; });
}
int RoleItemsAttr::getEquipStrengthQualityNum(int level, int grade) const {
    return countOf(equips, [&](const Equip& e) { return e.row && e.row->equipGrade >= grade && e.info.level >= level; });
}
int RoleItemsAttr::getEquipStarQualityNum(int star, int grade) const {
    return countOf(equips, [&](const Equip& e) {
        if (!e.row || e.row->equipGrade < grade) return false;
        // Stars aren't stored: they follow from the star experience, by a table that depends on
        // quality and grade. Without a reached row the piece isn't counted, even if 0 stars are
        // asked for.
        const ItemStarTableData* reached = RoleAssist::getItemStarData(e.info.starExp, e.itemRow->quality, e.row->equipGrade);
        return reached && reached->id >= star;
    });
}

int RoleItemsAttr::GetAllGemLevel() const {
    int sum = 0;
    // Gems without an owner lie loose in the bag and add nothing.
    for (const auto& [uuid, gem] : gems)
        if (gem->row && gem->info.ownerUuid) sum += gem->row->level;
    return sum;
}

// ================================================================ Mounts, treasures, divine weapons

Flag* RoleItemsAttr::getHightestHorse(int kind, bool includeUsed) const {
    // A kind of 0 stands for all kinds. A mount with a fight position is in use and is passed over
    // unless the caller includes it; on equal levels the first by uuid stays.
    Flag* best = nullptr;
    int level = 0;
    for (const auto& [uuid, flag] : flags) {
        if (!flag->row || (kind && flag->row->type != kind) || (flag->info.fightPos && !includeUsed)) continue;
        const int own = RoleAssist::getFlagStaticLevel(flag->info.itemId);
        if (best && own <= level) continue;
        best = flag;
        level = own;
    }
    return best;
}

// True if a is strictly the better. Null loses to a treasure, and neither two nulls nor two equals
// beat each other, which keeps the order fit for std::sort.
bool RoleItemsAttr::compareTreasure(const Treasure* a, const Treasure* b) {
    if (!a || !b) return a;
    // The parts are compared from left to right, so level decides before quality: level 10 of
    // quality 2 beats level 9 of quality 5. A missing row counts as class 0.
    const auto worth = [](const Treasure& t) {
        return std::make_tuple(t.info.level, t.itemRow->quality, t.row ? t.row->levelClass : 0);
    };
    return worth(*a) > worth(*b);
}

Treasure* RoleItemsAttr::getHightestTreasure(bool includeWorn) const {
    Treasure* best = nullptr;
    // The search starts with null, which loses to the first treasure that may be taken, so that
    // one needs no case of its own.
    for (const auto& [uuid, treasure] : treasures)
        if ((includeWorn || !treasure->info.ownerUuid) && compareTreasure(treasure, best)) best = treasure;
    return best;
}

// The bound takes in all lower binding kinds except 1, which is left out whatever is asked: with
// 3, a weapon of kind 2 or 3 counts and one of kind 1 doesn't.
template<class F> static int countBound(const std::map<int64_t, ShenBing*>& weapons, int bindingKind, F holds) {
    return countOf(weapons, [&](const ShenBing& w) {
        return w.row && w.row->bindingKind != 1 && w.row->bindingKind <= bindingKind && holds(w.info);
    });
}
int RoleItemsAttr::getShengBingSelfCount(int bindingKind) const {
    return countBound(shenBings, bindingKind, [](const ROLE_ITEM_INFO&) { return true; });
}
// The level must be passed, not just reached: with 10, a weapon counts from level 11. The
// awakening in the next count is reached with the value itself.
int RoleItemsAttr::getShengBingSelfCountEx(int bindingKind, int aboveLevel) const {
    return countBound(shenBings, bindingKind, [&](const ROLE_ITEM_INFO& info) { return info.level > aboveLevel; });
}
int RoleItemsAttr::getShengBingSelfCountJueXingLv(int bindingKind, int awakening) const {
    return countBound(shenBings, bindingKind, [&](const ROLE_ITEM_INFO& info) { return info.jueXingLevel >= awakening; });
}
