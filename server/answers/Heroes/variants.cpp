// The variants of a hero: unlocking one, switching to it, and infusing its soul.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/ascension.h"
#include "protocol/role.h"
#include "server/AsRole.h"

namespace server {

// Unlocks further forms of a hero, changes him from one into another and infuses their souls. He
// remains the same item throughout: itemId is the form he has now, and qianZhi lists the unlocked
// forms with their levels. A switch converts his experience to the tables of the new form and
// notes in value5 how far the items he gives back would differ. cardOfFamily finds the card that
// belongs to a form, through the model of the role.
const ROLE_ITEM_INFO* cardOfFamily(const Player& p, int32_t variantId) {
    const AsRole model = asRole(p);
    return heroOf(p, Role::self()->getUUIDbyStaticId(variantId));
}

static bool hasUnlocked(const ROLE_ITEM_INFO& hero, int32_t variantId) { return std::ranges::count(hero.qianZhi.ids, variantId); }

static void unlock(Player& p, const STRUCT_NCS_USE_QIANZHI_ITEM& ask, Answer& a) {
    // An item id of 0 is not looked up, so it can't match a row that has 0 there.
    const HeroTableData* variant = ask.itemId > 0 ? firstWhere(&HeroTableData::variantItem, ask.itemId) : nullptr;
    const ROLE_ITEM_INFO* hero = variant ? cardOfFamily(p, variant->id) : nullptr;
    if (!hero || hasUnlocked(*hero, variant->id)) return a.refuse(STRUCT_NSC_USE_QIANZHI_ITEM{});
    HeroQianZhiBlob& variants = p.change(hero->uuid)->qianZhi;
    variants.ids.push_back(variant->id);
    // ids and levels belong together by index. The new form gets level 0.
    variants.levels.resize(variants.ids.size());
    if (!pay(p, {inBag(ask.itemId, 1)}, a)) return a.refuse(STRUCT_NSC_USE_QIANZHI_ITEM{});
    did(p, Deed::HeroVariant, 1, a, variant->id);
    a.reply(STRUCT_NSC_USE_QIANZHI_ITEM{variant->id});
}

// ---- Switching

namespace {

// The experience from which a level or a star row is reached, and that at which it is left.
struct Stretch {
    // The end is no longer part of the stretch, as it is where the next one begins.
    int64_t begin, end;
};

Stretch stretchOfLevel(int level, const HeroTableData& hero) {
    return {RoleAssist::getBeginExpByLevel(level, hero.rarity, hero.heroType),
            RoleAssist::getBeginExpByLevel(level + 1, hero.rarity, hero.heroType)};
}

// The commonest heroes get no stars. One who had some keeps them as the next rarity counts.
Stretch stretchOfStarRow(int row, const HeroTableData& hero) {
    const auto leftAt = [&](int id) -> int64_t {
        const HeroStarTableData* star = HeroStarTableData::getById(id);
        return star ? RoleAssist::getHeroStarExpByQualityAndData(*star, std::max(hero.rarity, 2), hero.heroType) : 0;
    };
    // A row that doesn't exist counts as 0. So the first row begins at 0, and behind the last one
    // the end is not above the beginning, which carriedOver treats as an empty stretch.
    return {leftAt(row - 1), leftAt(row)};
}

// As far along the new stretch as he was along the old one.
int32_t carriedOver(int32_t exp, Stretch from, Stretch to) {
    // An empty stretch has no share to carry over and would mean a division by zero, so he starts
    // at the beginning of the new one.
    if (from.end <= from.begin || to.end <= to.begin) return int32_t(to.begin);
    // From 100 to 200 into 300 to 700, an exp of 150 is 50 along and becomes 300 + 50 * 400 / 100
    // = 500. Holding him to end - 1 keeps the result below the new end, so the switch can't lift
    // him to the next level.
    const int64_t along = std::clamp<int64_t>(exp, from.begin, from.end - 1) - from.begin;
    return int32_t(to.begin + along * (to.end - to.begin) / (from.end - from.begin));
}

std::map<int32_t, int32_t> givenBackFor(const ROLE_ITEM_INFO& info) {
    const Hero hero(info, nullptr);
    return RoleAssist::getHeroRebornReturnItems(&hero, true);
}

// A dearer form counts more experience and items than he was fed. What he would give back notes the difference.
void keepWhatHeGivesBack(ROLE_ITEM_INFO& hero, const std::map<int32_t, int32_t>& before) {
    // If he gave back 10 of an item before and 25 now, its note falls by 15. The list is worked
    // out once before the loop starts, so changing value5 here doesn't disturb it.
    for (const auto& [item, count] : givenBackFor(hero)) hero.value5[item] -= count;
    for (const auto& [item, count] : before) hero.value5[item] += count;
    // Notes that cancel each other out are not kept.
    std::erase_if(hero.value5, [](const auto& entry) { return entry.second == 0; });
}

}    // namespace

static void switchTo(Player& p, const STRUCT_NCS_SWITCH_QIANZHI_HERO& ask, Answer& a) {
    const STRUCT_NSC_SWITCH_QIANZHI_HERO refusal{false, ask.heroUuid, ask.heroId};
    const HeroTableData* to = HeroTableData::getById(ask.heroId);
    const ROLE_ITEM_INFO* card = heroOf(p, ask.heroUuid);
    if (!to || !card || card->itemId == to->id || !hasUnlocked(*card, to->id)) return a.refuse(refusal);

    ROLE_ITEM_INFO& hero = *p.change(ask.heroUuid);
    // Must be taken while he still has the old form and the old experience.
    const std::map<int32_t, int32_t> givenBack = givenBackFor(hero);
    const HeroTableData& from = *HeroTableData::getById(std::exchange(hero.itemId, to->id));
    // Asked with the new itemId in place, because servesAlready compares that one with the heroes
    // in service.
    if (!isFree(hero) && servesAlready(p, hero)) return a.refuse(refusal);
    // Level and star row stay as they are. The experience alone is moved into the new form's range
    // for them.
    hero.exp = carriedOver(hero.exp, stretchOfLevel(hero.level, from), stretchOfLevel(hero.level, *to));
    hero.starExp = carriedOver(hero.starExp, stretchOfStarRow(hero.heroStar, from), stretchOfStarRow(hero.heroStar, *to));
    // Comes last, since the items he gives back are counted from the converted experience.
    keepWhatHeGivesBack(hero, givenBack);
    a.reply(STRUCT_NSC_SWITCH_QIANZHI_HERO{true, ask.heroUuid, to->id});
}

// ---- Soul infusion

static void infuse(Player& p, const STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN& ask, Answer& a) {
    const ROLE_ITEM_INFO* card = cardOfFamily(p, ask.variantId);
    if (!card || !hasUnlocked(*card, ask.variantId)) return a.refuse(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN{ask.variantId, 0});
    Hero hero(*card, nullptr);
    const int32_t level = hero.getQianZhiHeroZhuHunLevel(ask.variantId);
    const std::vector<int>& steps = HeroTableData::getById(ask.variantId)->soulForging;
    // The level is the index of the next step: at level 2 the third entry is due. When the level
    // equals the number of steps there is none left.
    const HeroZhuHunTableData* step = size_t(level) < steps.size() ? HeroZhuHunTableData::getById(steps[size_t(level)]) : nullptr;

    Amounts costs;
    if (step)
        for (const ZhuHunNeedItemStu& cost : step->costs) costs.push_back(items(cost.id, cost.count));
    // The step is tested before the payment, as without one the price would be an empty list. The
    // refusal names the level he still has.
    if (!step || !pay(p, costs, a)) return a.refuse(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN{ask.variantId, level});
    hero.setQianZhiHeroZhuHunLevel(ask.variantId, level + 1);
    // The level was raised in the model alone. This writes it back to the player's item.
    p.change(hero.info.uuid)->qianZhi = hero.info.qianZhi;
    a.reply(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN{ask.variantId, level + 1});
}

ANSWERS(unlock, switchTo, infuse)

}    // namespace server
