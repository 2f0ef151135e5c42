// What levels and stars cost a hero, and what he gives back when he is sold, reborn or fed to another one.
#include "Classes/public/RoleAssist.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/TableCache.h"
#include "base/CountOn.h"
#include "base/Whole.h"

// ================================================================ Levels

// A row's id counts the levels; the level in its second column says which row has the experience for it.
static int levelExp(int level, int growth) {
    // Keyed by the level column to avoid a search through the table on each call. If two rows name
    // the same level, try_emplace keeps the first. A level without a row costs 0.
    static TableCache<std::unordered_map<int, HeroLevelupTableData*>> rows([](auto& map) {
        for (auto [id, row] : HeroLevelupTableData::dataMap) map.try_emplace(row->level, row);
    });
    const auto found = rows->find(level);
    return found == rows->end() ? 0 : found->second->exp[growth];
}

int RoleAssist::getHeroLevelUpNeedExp(int level, int rarity, int heroType) {
    return levelExp(level, growthClass(rarity, heroType));
}

// Sums over all levels up to one, by growth class: every hero card asks for them.
namespace {
struct LevelSum {
    int level = 0;
    std::array<int64_t, 8> exp{}, fed{};    // what he needs; what he is worth to another hero
};
}    // namespace

// Each entry holds the running totals up to its level, so the functions below read one entry
// instead of adding up the table again. The list follows the order of the table, which has to rise
// by id for the search in sumUpTo.
static const std::vector<LevelSum>& levelSums() {
    static TableCache<std::vector<LevelSum>> sums([](auto& list) {
        LevelSum sum;
        for (auto [id, row] : HeroLevelupTableData::dataMap) {
            if (id < 1) continue;
            sum.level = id;
            for (int growth = 0; growth < 8; ++growth) {
                const int exp = levelExp(row->level, growth);
                sum.exp[growth] += exp;
                // The division comes before the sum, so each level is rounded down by itself: two
                // levels of 40 are worth 1 + 1 = 2, not 80 / 25 = 3.
                sum.fed[growth] += exp / 25;
            }
            list.push_back(sum);
        }
    });
    return *sums;
}

// Finds the last entry that isn't above the level. Level 0 and below give zeros, and a level
// beyond the table gives the total of its last row.
static const LevelSum& sumUpTo(int level) {
    static const LevelSum none;
    const std::vector<LevelSum>& sums = levelSums();
    const auto after = std::ranges::upper_bound(sums, level, {}, &LevelSum::level);
    return after == sums.begin() ? none : after[-1];
}

// The level is the first whose total is above exp. With totals of 100, 300 and 600, an exp of 0
// gives level 1, 100 gives level 2 and 299 still level 2. Experience beyond the table stays at its
// last level, and a negative one gives 0.
int RoleAssist::getLevelByExp(int exp, int rarity, int heroType) {
    const size_t growth = size_t(growthClass(rarity, heroType));
    int level = 0;
    if (exp < 0) return level;
    for (const LevelSum& sum : levelSums()) {
        if (sum.level != level + 1) break;    // a gap ends it
        ++level;
        if (sum.exp[growth] > exp) break;
    }
    return level;
}

// Here exp is the hero's whole experience, not the part within his level. With totals of 100 and
// 300, level 2 and an exp of 150 leave 150 to go.
int RoleAssist::getNeedExpToNextLevel(int level, int exp, int rarity, int heroType) {
    return int(sumUpTo(level).exp[growthClass(rarity, heroType)] - exp);
}

// The total at which a level begins is what the levels before it need, hence level - 1 and an exp
// of 0. In the same example level 2 begins at 100.
int RoleAssist::getBeginExpByLevel(int level, int rarity, int heroType) {
    return getNeedExpToNextLevel(level - 1, 0, rarity, heroType);
}

// Experience is the source and the level is derived from it anew, so one call can raise several
// levels. The level is stored in 8 bits, so the table mustn't go past 255. The result is the new
// level, or 0 when the hero isn't in the bag or has no table row.
int RoleAssist::qianghuaHero(int64_t uuid, int exp, RoleItemsAttr& bag) {
    Hero* hero = bag.find<Hero>(uuid);
    if (!hero || !hero->row) return 0;
    countOn(hero->info.exp, exp);
    return hero->info.level = uint8_t(getLevelByExp(hero->info.exp, hero->row->rarity, hero->row->heroType));
}

// Counts the levels he has completed, at a 25th of their cost, plus a fixed bonus for his rarity.
// At level 3, with two levels of 40 behind him and rarity 3, he is worth 2 + 200 = 202. Progress
// within the current level adds nothing.
int RoleAssist::getQianghuaGiveExp(const Hero* hero) {
    if (!hero || !hero->row) return 0;
    static constexpr int bonus[] = {0, 50, 120, 200, 500, 800, 1000};
    const int rarity = hero->row->rarity;
    const int64_t levels = sumUpTo(hero->info.level - 1).fed[size_t(growthClass(rarity, hero->row->heroType))];
    return int(levels) + (unsigned(rarity) < std::size(bonus) ? bonus[rarity] : 0);
}

// ================================================================ What a sold or reborn hero gives back

static int percent(const char* sold, const char* reborn, bool isReborn) {
    return CMakeConfigInt::GetValueToInt(isReborn ? reborn : sold, 80);
}

// The conversion is done in double, so a large exp doesn't overflow when multiplied and is made
// whole only at the end. At 80 per cent, 1000 experience gives 1000 * 80 / 100 / 5 = 160 items.
int RoleAssist::getHeroEatReturnLevelItem(int exp, bool reborn) {
    return toInt(double(exp) * percent("hero_eat_return_tufeiling_xishu", "hero_eat_return_chongsheng_tufeiling_xishu", reborn) /
                 100 / 5);
}

int RoleAssist::getHeroEatReturnStarItem(int starExp, bool reborn) {
    return toInt(double(starExp) *
                 percent("hero_eat_return_staritem_xishu", "hero_eat_return_chongsheng_staritem_xishu", reborn) / 100 / 10);
}

std::vector<ItemCount> RoleAssist::getHeroEatReturnStarItem2(int starRowId, int rarity, bool reborn, int heroType) {
    std::map<int, int> spent;
    for (auto [id, row] : HeroStarTableData::dataMap) {
        // The row he stands on is left out, as only the rows before it count as paid. Stopping
        // here needs rows in rising order of id.
        if (id >= starRowId) break;
        for (const ItemCount& cost : getHeroStarItemByQualityAndData(*row, rarity, heroType)) spent[cost.itemId] += cost.count;
    }
    const int64_t share = percent("hero_eat_return_staritem_xishu2", "hero_eat_return_chongsheng_staritem_xishu2", reborn);
    std::vector<ItemCount> items;
    // The share is taken from the total of each item, so it is rounded down once: three costs of 7
    // at 80 per cent give 16, not 3 * 5 = 15. An item whose share falls to 0 stays in the list
    // with that count.
    for (const auto& [itemId, count] : spent) items.push_back({itemId, int(share * count / 100)});
    return items;
}

static void add(std::map<int, int>& sum, const std::map<int, int>& items) {
    for (const auto& [itemId, count] : items) countOn(sum[itemId], count);
}

std::map<int, int> RoleAssist::getHeroRebornReturnItems(const Hero* hero, bool reborn) {
    std::map<int, int> items;
    if (!hero) return items;
    const ROLE_ITEM_INFO& info = hero->info;
    // These two lines assign while the later ones add, so they have to come first or they would
    // overwrite counts of the same items.
    if (const int count = getHeroEatReturnLevelItem(info.exp, reborn); count > 0) items[800] = count;
    if (const int count = getHeroEatReturnStarItem(info.starExp, reborn); count > 0) items[255] = count;
    if (hero->row)    // star items come back as after a rebirth, when he is sold, too
        for (const ItemCount& item : getHeroEatReturnStarItem2(info.heroStar, hero->row->rarity, true, hero->row->heroType))
            countOn(items[item.itemId], item.count);
    add(items, HeroFlyUpAssist::flyUpStartLvAllCost(info.itemId, info.flyUp.flyUpClass + 1, info.flyUp.star));
    add(items, info.value5);
    return items;
}

// Puts the two records of what he was fed on top of the other returns. Callers who want the items
// without these use getHeroRebornReturnItems.
std::map<int, int> RoleAssist::getHeroRebornReturnAllItems(const Hero* hero, bool reborn) {
    std::map<int, int> items = getHeroRebornReturnItems(hero, reborn);
    if (!hero) return items;
    add(items, hero->info.fedHeroes);
    add(items, hero->info.flyUp.fed);
    return items;
}

// ================================================================ Stars

int starsOfRow(int starRowId) {
    const HeroStarTableData* row = HeroStarTableData::getById(starRowId);
    return row ? row->star : 0;
}

int RoleAssist::getHeroStarExpByQualityAndData(const HeroStarTableData& row, int rarity, int heroType) {
    return row.exp[growthClass(rarity, heroType)];
}

const std::vector<ItemCount>& RoleAssist::getHeroStarItemByQualityAndData(const HeroStarTableData& row, int rarity,
                                                                          int heroType) {
    return row.costs[growthClass(rarity, heroType)];
}

// The experience in a row is the total at which the hero leaves it, and -1 means that he can't.
// With 100, 300 and -1, a starExp of 99 gives the first row, 100 the second and 300 the third. A
// starExp of 0 gives null, since he has no star row yet.
HeroStarTableData* RoleAssist::getHeroStarData(int starExp, int rarity, int heroType) {
    if (starExp == 0) return nullptr;
    const size_t growth = size_t(growthClass(rarity, heroType));
    HeroStarTableData* row =
        firstWhere<HeroStarTableData>([&](const auto& r) { return r.exp[growth] == -1 || r.exp[growth] > starExp; });
    return row ? row : HeroStarTableData::dataMap.last();
}

// One star spans several rows, told apart by their step. This takes the one with the highest step,
// whatever the order of the rows.
HeroStarTableData* RoleAssist::getHeroStarDataByStarLevel(int star) {
    HeroStarTableData* last = nullptr;
    for (auto [id, row] : HeroStarTableData::dataMap)
        if (row->star == star && (!last || row->step > last->step)) last = row;
    return last;
}

// Both an unknown star and a row that can't be left, marked by -1, come out as 0.
int RoleAssist::getHeroMaxExpByQuality(int star, int rarity, int heroType) {
    const HeroStarTableData* row = getHeroStarDataByStarLevel(star);
    return row ? std::max(getHeroStarExpByQualityAndData(*row, rarity, heroType), 0) : 0;
}

// Finds the row for the experience but holds him back near limitRowId, however much he has
// gathered. Up to the limit the row reached is returned as it is.
HeroStarTableData* RoleAssist::getHeroStarDataLimitJie(int starExp, int rarity, int limitRowId, int heroType) {
    // getHeroStarData would give null for a starExp of 0, but here row 0 is wanted.
    if (starExp == 0 && limitRowId == 0)
        if (HeroStarTableData* first = HeroStarTableData::getById(0)) return first;
    HeroStarTableData* reached = getHeroStarData(starExp, rarity, heroType);
    if (!reached || reached->id <= limitRowId) return reached;

    HeroStarTableData* limit = HeroStarTableData::getById(limitRowId);
    HeroStarTableData* next = HeroStarTableData::getById(limitRowId + 1);
    // A lower step in the next row means that a new star begins there.
    if (limit && next && next->step < limit->step) return limit;    // it closes its star
    while (next && next->id != reached->id && next->costs[3].empty()) next = HeroStarTableData::getById(next->id + 1);
    // Rows without an item cost are passed freely, up to the row reached or the first one that
    // asks for items. With a limit of 4 and row 8 reached, free rows 5 and 6 and a cost in row 7,
    // the result is row 7. Column 3 of the costs is the one examined, whatever the hero's rarity.
    return next;
}

// A row that doesn't exist counts as full too.
bool RoleAssist::isHeroStarFull(int starRowId, int rarity, int heroType) {
    const HeroStarTableData* row = HeroStarTableData::getById(starRowId);
    return !row || getHeroStarExpByQualityAndData(*row, rarity, heroType) == -1;
}

// A negative stage stands for the hero's own rarity. Each stage takes five rows, so rarity 4 needs
// row 20. A missing row counts as 0 on either side: a hero without stars passes only if the row
// needed is 0 or absent.
bool RoleAssist::isHeroCanTransform(int starExp, int rarity, int heroType, int stage) {
    const HeroStarTableData* reached = getHeroStarData(starExp, rarity, heroType);
    const HeroStarTableData* needed = HeroStarTableData::getById((stage < 0 ? rarity : stage) * 5);
    return (reached ? reached->id : 0) >= (needed ? needed->id : 0);
}

// ================================================================ Items that carry star experience

// 250 to 254 are for equipment and divine weapons, 255 to 259 for heroes; mounts have none.
int RoleAssist::getStrengthItemExp(int itemId) {
    // Both groups of five begin at a multiple of 5, so the remainder is the place within the
    // group: 253 and 258 both give 3 and so 1250.
    static constexpr int exp[] = {10, 50, 250, 1250, 6250};
    return itemId >= 250 && itemId < 260 ? exp[itemId % 5] : 0;
}

// Kind 0 asks for the hero items and kind 1 for those of equipment; other kinds match nothing.
bool RoleAssist::isStrengthItem(int itemId, StrengthItemType kind) {
    return (kind == 0 && itemId >= 255 && itemId < 260) || (kind == 1 && itemId >= 250 && itemId < 255);
}
