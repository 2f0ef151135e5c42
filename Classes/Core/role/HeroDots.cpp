// Whether a hero can grow with what the player owns: the dots on his card, on the main menu and over the line-up. They are asked
// for after nearly every message, so nothing here allocates but the lists that screens ask for.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/Material.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HeroClass.h"

static bool owns(int itemId, int count) { return RoleAssist::getItemCountByItemId(itemId, Role::self()->bag) >= count; }

// A hero of the bag that has a row; the rules need both.
static const Hero* heroOf(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    return hero && hero->row ? hero : nullptr;
}

// ================================================================ Heroes as material

static bool fits(const Hero& hero, const FlyUpNeedItem& need) {
    // Only these two kinds say anything about the hero; for other kinds everybody fits. Needs that
    // are paid with items must therefore be sorted out before, as canRiseInClass() does.
    return (need.kind != FlyUpNeed::SameHero && need.kind != FlyUpNeed::AnyOfRarity) || fitsFlyUp(hero.info, need);
}

static bool fits(const Hero& hero, const JueXingNeedItem& need) {
    if (need.kind != 1 && need.kind != 2) return true;
    // Above rarity 3 the awakening must match exactly, so a hero with more of it is refused as
    // well. Up to rarity 3 any awakening will do.
    if (!hero.row || (hero.info.jueXingLevel != need.awakening && hero.row->rarity > 3)) return false;
    if (need.kind == 1) return hero.info.itemId == need.heroId;
    // Only a need for a God looks at the type. A need for another type takes any hero of the
    // rarity, Gods included.
    return hero.row->rarity == need.rarity && (need.heroType != HeroClass::God || hero.row->heroType == HeroClass::God);
}

template<class Need> static std::vector<int64_t> material(int64_t heroUuid, const std::vector<int64_t>& used, const Need& need) {
    // The order of getSortHeroForUseWake() is kept. Left out are the hero who grows and those
    // already chosen for other needs.
    std::vector<int64_t> uuids;
    for (const Hero* hero : Role::self()->getSortHeroForUseWake())
        if (const int64_t uuid = hero->info.uuid; uuid != heroUuid && !has(used, uuid) && fits(*hero, need))
            uuids.push_back(uuid);
    return uuids;
}
std::vector<int64_t> Role::getHeroUUIDs(int64_t heroUuid, const std::vector<int64_t>& used, const FlyUpNeedItem& need) const {
    return material(heroUuid, used, need);
}
std::vector<int64_t> Role::getHeroUUIDs(int64_t heroUuid, const std::vector<int64_t>& used, const JueXingNeedItem& need) const {
    return material(heroUuid, used, need);
}

// Its page offers nobody who has grown, so he doesn't count.
template<class Need> static bool takeMaterial(const Hero& grown, std::vector<int64_t>& used, const Need& need) {
    // The hero who grows is known by his address, so the reference passed in has to be the object
    // in the bag and not a copy.
    const auto free = [&](const Hero& hero) {
        return &hero != &grown && !hero.inLineup() && !hero.inRelation() && fits(hero, need) && !hasGrown(hero);
    };
    return takeWeakest(Role::self()->bag.heroes, used, need.count, free, Role::SortHeroFunctionByPower);
}

// ================================================================ Levels and stars

bool Role::isNewAddEXPTip(int64_t uuid) const {
    const Hero* hero = heroOf(uuid);
    if (!hero) return false;
    const int rarity = hero->row->rarity, type = hero->row->heroType;
    const int level = RoleAssist::getLevelByExp(hero->info.exp, rarity, type);
    // A hero can't pass the player's level, so at that level experience is of no use to him.
    if (level >= GetRoleValue(RV_LEVEL)) return false;

    // Experience is counted from the very beginning, so what is missing is the start of the next
    // level less all he has.
    int64_t need = int64_t(RoleAssist::getBeginExpByLevel(level + 1, rarity, type)) - hero->info.exp;
    // With 250 missing, two items worth 100 and three worth 300: the first kind may give only 100,
    // as one must be left, which is too little. All 200 are then taken off, and the missing 50 are
    // covered by two of the second kind.
    for (const int item : {800, 801, 802}) {    // one item must be left when there is enough
        const int count = RoleAssist::getItemCountByItemId(item, bag), exp = RoleAssist::getTufeiExp(item);
        if (count > 0 && need <= int64_t(count - 1) * exp) return true;
        need -= int64_t(count) * exp;
    }
    return false;
}

static constexpr int starItems[] = {255, 256, 257, 258, 259};

// Both lists are appended to in step, so counts[i] belongs to uuids[i] if they came in equally
// long. They aren't cleared here.
void Role::getHeroStarCanUsedVector(std::vector<int64_t>& uuids, std::vector<int>& counts) const {
    for (const int itemId : starItems)
        for (const Item* stack : bag.itemsOf(itemId)) {
            if (stack->info.count <= 0) continue;
            uuids.push_back(stack->info.uuid);
            counts.push_back(stack->info.count);
        }
}

bool Role::isCanStarUpTip(int64_t uuid) const {
    const Hero* hero = heroOf(uuid);
    const HeroStarTableData* star = hero ? HeroStarTableData::getById(hero->info.heroStar) : nullptr;
    if (!star || hero->row->rarity <= 1 || !FunctionInterface::isFunctionOpenByLevel(Building::HeroStars, GetRoleValue(RV_LEVEL)))
        return false;

    const int rarity = hero->row->rarity, type = hero->row->heroType;
    if (star->step > 2) {    // the last steps of a star take items
        const std::vector<ItemCount>& costs = RoleAssist::getHeroStarItemByQualityAndData(*star, rarity, type);
        // all_of is true for an empty list, so without the first check a star with no listed costs
        // would seem affordable.
        return !costs.empty() && std::ranges::all_of(costs, [](const ItemCount& cost) { return owns(cost.itemId, cost.count); });
    }
    // What the star already holds is taken off. If nothing is missing then, no dot is shown,
    // whatever the bag has.
    const int need = RoleAssist::getHeroStarExpByQualityAndData(*star, rarity, type) - hero->info.starExp;
    int64_t exp = 0;
    for (const int item : starItems)
        exp += int64_t(RoleAssist::getItemCountByItemId(item, bag)) * RoleAssist::getStrengthItemExp(item);
    return need > 0 && exp >= need;
}

// ================================================================ Awakening and break-through

bool Role::isCanWakeUpTip(int64_t uuid) const {
    const Hero* hero = heroOf(uuid);
    if (!hero || hero->row->rarity <= 1 || !FunctionInterface::isFunctionOpenByLevel(Building::Awakening, GetRoleValue(RV_LEVEL)))
        return false;
    const ROLE_ITEM_INFO& info = hero->info;
    const HeroJueXingTableData* next = RoleAssist::getJueXingPData(info.itemId, info.jueXingLevel);
    // The checks on level and stars come before the search for material, which has to go through
    // the bag and is the dear part.
    if (!next || info.jueXingLevel >= getHeroMaxJXLvByHeroId(info.itemId) || info.level < next->levelNeeded) return false;
    if (starsOfRow(info.heroStar) < next->starNeeded) return false;
    // One list goes through all needs, so that a card taken for the first can't pay for the second
    // as well.
    std::vector<int64_t>& used = noneUsed();
    return std::ranges::all_of(next->materials, [&](const JueXingNeedItem& need) { return takeMaterial(*hero, used, need); });
}

bool Role::isCanTuPo(int64_t uuid) const {
    const Hero* hero = heroOf(uuid);
    if (!hero || hero->row->rarity != 5 || hero->row->heroType != HeroClass::God ||
        !FunctionInterface::isFunctionOpened(Building::Breakthrough, false))
        return false;
    const std::optional<BreakthroughNeeds> next = nextBreakthrough(hero->info);
    // The awakening must be above the mark and not just at it: with a mark of 3 he needs 4.
    return next && hero->info.jueXingLevel > next->awakeningAbove && std::ranges::all_of(*next->costs, [](const rewardStu& cost) {
               // A cost names a drop type and an id, which must first be turned into an item. If
               // no item belongs to it, the answer is no.
               const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{cost.type}, cost.id);
               return item && owns(item->id, cost.count);
           });
}

// ================================================================ Fly-up

static bool canLightStar(const Hero& hero) {
    const HeroFlyUpBlob& flyUp = hero.info.flyUp;
    const HeroFlyUpTableData* next = HeroFlyUpAssist::getClass(hero.info.itemId, flyUp.flyUpClass + 1);
    // The costs of the stars stand in the row of the class he is climbing to. flyUp.star is the
    // place of the next cost, so with 2 the third entry is paid. From 5 on there is no star to
    // light, and a shorter list ends it sooner.
    if (!next || flyUp.star < 0 || flyUp.star > 4 || size_t(flyUp.star) >= next->stars.size()) return false;
    const FlyUpStarNeedItem& cost = next->stars[flyUp.star];
    return owns(cost.itemId, cost.count);
}

static bool canRiseInClass(const Hero& hero) {
    const int nextClass = hero.info.flyUp.flyUpClass + 1;
    const HeroFlyUpTableData* next = HeroFlyUpAssist::getClass(hero.info.itemId, nextClass);
    if (!next || !meetsFlyUpClass(hero.info, nextClass)) return false;
    std::vector<int64_t>& used = noneUsed();
    return std::ranges::all_of(next->costs, [&](const FlyUpNeedItem& need) {
        // Kind 3 is paid with an item and the others with heroes, who are noted in used from need
        // to need.
        if (need.kind != 3) return takeMaterial(hero, used, need);
        const Item* stack = Role::self()->bag.getItemByID(need.id);
        // An item that isn't in the bag counts as none.
        return (stack ? stack->info.count : 0) >= need.count;
    });
}

// A free skill of another kind than those that he has, and a slot for it.
static bool canLearnSkill(const Hero& hero) {
    const std::vector<int64_t>& slots = hero.info.flyUp.skills;
    bool open = false;
    // A slot can be used when it holds 0 and the hero's class has reached the one that opens it.
    for (size_t i = 0; i < slots.size(); ++i)
        open = open || (slots[i] == 0 && hero.info.flyUp.flyUpClass >= classOfFlySkillSlot(int(i)));
    if (!open) return false;
    const RoleItemsAttr& bag = Role::self()->bag;
    return std::ranges::any_of(bag.flyUpSkills, [&](const auto& entry) {
        const FlyUpSkill& skill = *entry.second;
        // ownerUuid 0 means that no hero has the skill. A slot that is empty, or whose skill isn't
        // found, rules out no kind.
        return skill.row && skill.info.ownerUuid == 0 && std::ranges::none_of(slots, [&](int64_t uuid) {
                   const FlyUpSkill* known = uuid > 0 ? Role::self()->getFlyUpSkillByUUID(uuid) : nullptr;
                   return known && known->row && known->row->kind == skill.row->kind;
               });
    });
}

bool Role::isCanFlyUp(int64_t uuid, bool& star, bool& classUp, bool& skill) const {
    // The three answers are cleared before anything can return, which lets callers pass variables
    // they haven't set.
    star = classUp = skill = false;
    const Hero* hero = heroOf(uuid);
    if (!hero || !meetsFlyUpClass(hero->info, 1)) return false;
    const HeroFlyUpBlob& flyUp = hero->info.flyUp;
    // Stars and class exclude each other: 0 means that stars are still to be lit, 1 that all are
    // and the class may rise. With any other answer neither is offered. A skill doesn't depend on
    // this.
    const int allStars = HeroFlyUpAssist::isMaxStarLevel(hero->info.itemId, flyUp.flyUpClass + 1, flyUp.star);
    star = allStars == 0 && canLightStar(*hero);
    classUp =
        allStars == 1 && HeroFlyUpAssist::isMaxClassLevel(hero->info.itemId, flyUp.flyUpClass) == 0 && canRiseInClass(*hero);
    skill = canLearnSkill(*hero);
    return star || classUp || skill;
}

// ================================================================ All together

bool Role::isHeroUpALLRedPoint(int64_t uuid) const {
    // These are only places for isCanFlyUp() to write to. It isn't even called when an earlier
    // question says yes, so they must not be read here.
    bool star, classUp, skill;
    return isNewAddEXPTip(uuid) || isCanStarUpTip(uuid) || isCanWakeUpTip(uuid) || isCanTuPo(uuid) ||
           isCanFlyUp(uuid, star, classUp, skill);
}

bool Role::isHeroCardRedPoint(int64_t uuid) const {
    for (int slot = 0; slot < 5; ++slot)
        if (isFuWenByIndex(uuid, slot)) return true;
    // Filled by the last call for its other callers; here only its answer counts.
    bool slots[4];
    return isHeroUpALLRedPoint(uuid) || isNewEquipTip(uuid) || isShenBingTip(uuid) || getEquipStartLevelByHeroUUID(uuid, slots);
}

bool Role::isHeroRedPoint() const {
    // The two questions about free places come first, since each hero's card asks far more.
    return isAddHeroBtnTip() || isHelpHeroTip() ||
           std::ranges::any_of(lineup, [&](const HeroRef& hero) { return isHeroCardRedPoint(hero.uuid); });
}

// ================================================================ The bubble over the line-up

template<class F> static int placeOfFirst(const std::vector<HeroRef>& lineup, F can) {
    // fightPos counts from 1 and the answer from 0, so position 3 gives 2. The first hero in the
    // list's order wins, even if another has a lower position.
    for (const HeroRef& ref : lineup)
        if (const Hero* hero = ref.get(); hero && can(ref.uuid)) return hero->info.fightPos - 1;
    return -1;
}

int Role::getHeroTupoIndex() const {
    return placeOfFirst(lineup, [&](int64_t uuid) { return isCanTuPo(uuid); });
}
int Role::getHeroWakeIndex() const {
    return placeOfFirst(lineup, [&](int64_t uuid) { return isCanWakeUpTip(uuid); });
}
int Role::getHeroFlyIndex() const {
    return placeOfFirst(lineup, [&](int64_t uuid) {
        bool star, classUp, skill;
        // The returned value is left aside on purpose: it is also true for a star or a skill, and
        // this bubble is for the class alone.
        isCanFlyUp(uuid, star, classUp, skill);
        return classUp;
    });
}

int Role::getBubbleStateByHeroUUID(int& index) const {
    // The order of the rows is the priority, and the numbers are what the caller gets. If nobody
    // can break through but the hero at index 2 can awaken, index becomes 2 and the answer is 1.
    static constexpr std::pair<int (Role::*)() const, int> steps[] = {{&Role::getHeroTupoIndex, 5},
                                                                      {&Role::getHeroWakeIndex, 1},
                                                                      {&Role::getHeroFlyIndex, 2},
                                                                      {&Role::getSuperWeaponJieIndex, 3},
                                                                      {&Role::getSuperWeaponStarIndex, 4}};
    for (const auto& [find, bubble] : steps) {
        index = (this->*find)();
        if (index >= 0 && index < 8) return bubble;
    }
    // The last step may have left an index outside 0 to 7, so it is set back to say that there is
    // no place.
    index = -1;
    return 0;
}

// ================================================================ Variants

static const std::vector<int>& variantsOf(int baseHeroId) {
    static TableCache<std::unordered_map<int, std::vector<int>>> variants([](auto& map) {
        // A variant's number elsewhere is its place in this list, so it follows the order in which
        // the table is walked.
        for (auto [id, row] : HeroTableData::dataMap) map[row->baseHero].push_back(id);
    });
    // It is static because a reference to it is returned and has to outlive the call.
    static const std::vector<int> none;
    const auto found = variants->find(baseHeroId);
    return found == variants->end() ? none : found->second;
}

std::vector<int> Role::getSameHeroStaticIdByBeforeQianZhiHeroId(int baseHeroId) const { return variantsOf(baseHeroId); }

// The answer is the number of the highest unlocked variant and not how many there are: with the
// first and the third it is 3. Any card in the bag may supply any variant, and those past the
// fourth count in the answer but have no flag.
int Role::getHeroQZIsUnlock(int baseHeroId, bool (&unlocked)[4]) const {
    int highest = 0;
    std::ranges::fill(unlocked, false);
    const std::vector<int>& variants = variantsOf(baseHeroId);
    for (size_t i = 0; i < variants.size(); ++i) {
        if (std::ranges::none_of(bag.heroes,
                                 [&](const auto& entry) { return entry.second->IsHaveGetQianZhiByHeroId(variants[i]); }))
            continue;
        if (i < 4) unlocked[i] = true;
        highest = int(i) + 1;
    }
    return highest;
}

// A variant's soul is forged in steps, each a row.
static const HeroZhuHunTableData* soulForging(int heroId, int level) {
    // level counts down only on rows of this hero, because && stops at the others. Level 0 finds
    // his first row and level 2 his third. This needs the rows to be visited once each and in the
    // order of the steps.
    return firstWhere<HeroZhuHunTableData>([&](const auto& row) { return row.heroId == heroId && level-- == 0; });
}

static bool canForgeSoul(int heroId, int level) {
    // Only levels 0 to 2 have a next step. Just the first two costs are looked at, and the size
    // check makes sure that both exist.
    const HeroZhuHunTableData* step = level <= 2 ? soulForging(heroId, level) : nullptr;
    if (!step || step->costs.size() < 2) return false;
    return std::ranges::all_of(step->costs.begin(), step->costs.begin() + 2, [](const rewardStu& cost) {
        // This id is counted among the role's values and not in the bag, so owns() can't answer
        // for it.
        return cost.id == 2400100 ? Role::self()->GetRoleValue(RV_QIANZHI_COINS) >= cost.count : owns(cost.id, cost.count);
    });
}

bool Role::isTipCollectQZByIndex(int64_t uuid, int variant) const {
    const Hero* hero = heroOf(uuid);
    if (!hero) return false;
    const std::vector<int>& variants = variantsOf(hero->row->baseHero);
    if (variant < 0 || size_t(variant) >= variants.size()) return false;
    const int heroId = variants[variant];
    // The form must belong to this very card; another card of the same hero doesn't help, unlike
    // in getHeroQZIsUnlock().
    return hero->IsHaveGetQianZhiByHeroId(heroId) && canForgeSoul(heroId, hero->getQianZhiHeroZhuHunLevel(heroId));
}

bool Role::isTipCollectQZ(int64_t uuid) const {
    // A hero with fewer than four variants is no problem, as a place past the end answers false.
    for (int variant = 0; variant < 4; ++variant)
        if (isTipCollectQZByIndex(uuid, variant)) return true;
    return false;
}
