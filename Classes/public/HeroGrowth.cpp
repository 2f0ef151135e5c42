// How heroes grow beyond their level: fly-up training, awakening, break-through, love. Also the slots that the player's level
// opens, and the stars of equipment.
#include "Classes/public/RoleAssist.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/ItemType.h"
#include "base/CountOn.h"
#include "protocol/campaign.h"

// ================================================================ Fly-up training

static bool trained(HeroDataType kind) { return kind >= 1 && kind <= 4; }
// Kinds count from 1 and the columns from 0, hence kind - 1. A missing row or a kind outside 1 to
// 4 gives null, which each caller turns into its own answer.
static const int* flyThreshold(int step, HeroDataType kind) {
    const HeroFlyLvTableData* row = HeroFlyLvTableData::getById(step);
    return row && trained(kind) ? &row->thresholds[kind - 1] : nullptr;
}

// Looks for the first threshold above the value and takes the step before it. With thresholds 0,
// 100 and 300 in rows 1 to 3, a value of 150 stops at row 3 and gives step 2. A value equal to a
// threshold has reached that step. The subtraction needs row ids without gaps.
int RoleAssist::getHeroFlyStep(HeroDataType kind, int value) {
    if (!trained(kind)) return 0;
    const auto* next = firstWhere<HeroFlyLvTableData>([&](const auto& row) { return row.thresholds[kind - 1] > value; });
    return next ? next->id - 1 : 0;    // 0 past the last threshold, too: getHeroFlyIsMaxStep tells it apart
}

// Step 10 is taken as the top one here, so a longer table needs a change in this line too.
bool RoleAssist::getHeroFlyIsMaxStep(HeroDataType kind, int value) {
    const int* top = flyThreshold(10, kind);
    return top && value >= *top;
}

// The progress within a step, counted from its own threshold: 150 in a step that begins at 100
// gives 50. The result is -1 when there is no such row or kind.
int RoleAssist::getHeroFlyCurrentStepExp(int step, HeroDataType kind, int value) {
    const int* begin = flyThreshold(step, kind);
    return begin ? minus(value, *begin) : -1;
}

// The width of a step, from its threshold to the next one: 100 and 300 give 200, the other half of
// a display such as 50 of 200. The last step has no row after it and so gives -1.
int RoleAssist::getHeroFlyMaxValueByStep(HeroDataType kind, int step) {
    const int *begin = flyThreshold(step, kind), *end = flyThreshold(step + 1, kind);
    return begin && end ? *end - *begin : -1;
}

// The least trained of the four decides: steps 3, 5, 2 and 4 make a total step of 2.
int RoleAssist::getHeroFlyTotalStep(int a, int b, int c, int d) {
    return std::min({getHeroFlyStep(1, a), getHeroFlyStep(2, b), getHeroFlyStep(3, c), getHeroFlyStep(4, d)});
}

// Gathers the bonuses of all rows up to the total step first, and only then raises the four
// values, since the percentage has to be complete. Rows of kind 1 add to that percentage, rows of
// kind 2 add flat penetration and resistance.
Flyhero_AddData RoleAssist::getHeroFlyTotalData(int a, int b, int c, int d) {
    const int step = getHeroFlyTotalStep(a, b, c, d);
    int64_t percent = 0;
    Flyhero_AddData data;
    for (auto [id, row] : HeroFlyLvTableData::dataMap) {
        // Leaving the loop here relies on the map giving its rows by rising id.
        if (id > step) break;
        if (row->bonusKind == 1) percent += row->bonus;
        if (row->bonusKind != 2) continue;
        data.penetration += row->bonus;
        data.penetrationResist += row->secondBonus;
    }
    // The percentage is 64 bits wide, so the product is too and large values don't overflow before
    // the division. Fractions are cut off: 250 raised by 15 per cent is 250 + 37 = 287.
    const auto raised = [&](int value) { return int(value + value * percent / 100); };
    data.attack = raised(a);
    data.armor = raised(b);
    data.hp = raised(c);
    data.speed = raised(d);
    return data;
}

// ================================================================ Awakening and break-through

HeroJueXingTableData* RoleAssist::getJueXingPData(int heroId, int awakening) {
    // Not each hero and level has a row, so callers check for null: growthOf then uses an empty
    // row, and the skill lookups below use the hero's own.
    return rowByPair<&HeroJueXingTableData::heroId, &HeroJueXingTableData::level>(heroId, awakening);
}
HeroBeforeTuPoTableData* RoleAssist::getHeroBeforeTuPoData(int heroId, int stage) {
    return rowByPair<&HeroBeforeTuPoTableData::heroId, &HeroBeforeTuPoTableData::stage>(heroId, stage);
}
HeroQualityTableData* RoleAssist::GetHeroQualityTData(int rarity, int heroType) {
    return rowByPair<&HeroQualityTableData::rarity, &HeroQualityTableData::heroType>(rarity, heroType);
}
HeroZhenRongBuffTableData* RoleAssist::GetHeroZhenRongBuffTData(int kind, int count) {
    return rowByPair<&HeroZhenRongBuffTableData::subject, &HeroZhenRongBuffTableData::count>(kind, count);
}
HeroLoveTitleTableData* RoleAssist::GetHeroTuJianLoveTitleTableData(int heroId, int stage) {
    return rowByPair<&HeroLoveTitleTableData::heroId, &HeroLoveTitleTableData::stage>(heroId, stage);
}

// Turns an awakening level into the quality to show and the number of marks beside it. A quality
// of -1 means that the item's own is to be used. For rarity 3, awakening 5 is step 3, which is {2,
// 0}: two qualities higher, no marks. Awakening 2 is {0, 1}: the quality stays -1, with one mark.
void RoleAssist::getHeroJuexingSpliter(int heroId, int awakening, int& quality, int& marks) {
    struct Shown {
        int raise, marks;
    };    // raise 0: the item's own quality, as if there were no awakening
    static constexpr Shown common[] = {{1, 0}, {1, 1}, {1, 0}};
    static constexpr Shown rare[] = {{0, 1}, {1, 0}, {1, 1}, {2, 0}, {2, 1}, {2, 2}};
    static constexpr Shown epic[] = {{0, 1}, {1, 0}, {1, 1}, {1, 2}, {2, 0}, {2, 1}, {2, 2}, {3, 0},
                                     {3, 1}, {3, 2}, {3, 3}, {4, 0}, {4, 1}, {4, 2}, {4, 3}};

    // Both results are set before the checks, so that an early return leaves them meaning no
    // awakening.
    quality = -1;
    marks = 0;
    const ItemTableData* item = ItemTableData::getById(heroId);
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!item || !hero || awakening < 2 || item->type != ItemType::Hero || hero->rarity < 2 || hero->rarity > 6) return;
    // The first step is awakening 2. The check above has turned away lower levels, which would
    // wrap round to a huge index.
    const size_t step = size_t(awakening - 2);
    Shown shown{};
    // Past its end the common list keeps its last entry, whereas the other two fall back to a
    // blank one. The rare list covers awakenings 2 to 7 and the epic one, used for rarities 4 to
    // 6, covers 2 to 16.
    if (hero->rarity == 2) shown = common[std::min(step, std::size(common) - 1)];
    else if (hero->rarity == 3) shown = step < std::size(rare) ? rare[step] : Shown();
    else shown = step < std::size(epic) ? epic[step] : Shown();
    if (shown.raise) quality = item->quality + shown.raise;
    marks = shown.marks;
}

// An awakening row takes precedence and its skill is returned as it stands, even if it is 0. The
// hero's own skill counts only when there is no row.
int RoleAssist::getHeroPvpSkillId(int heroId, int awakening) {
    if (const auto* row = getJueXingPData(heroId, awakening)) return row->pvpSkill;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    return hero ? hero->pvpSkill : 0;
}

int RoleAssist::getHeroPveSkillId(int heroId, int awakening) {
    if (const auto* row = getJueXingPData(heroId, awakening)) return row->pveSkill;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    return hero ? hero->pveSkill : 0;
}

// The table is keyed by the form before the breakthrough, so this direction has to search the
// result column, while the opposite one below is a lookup by id. Both give 0 when there is no
// counterpart.
int RoleAssist::getSSSRGodHeroIdByURGodHeroId(int heroId) {
    const HeroTuPoTableData* row = firstWhere(&HeroTuPoTableData::result, heroId);
    return row ? row->id : 0;
}

int RoleAssist::getURGodHeroIdBySSSRGodHeroId(int heroId) {
    const HeroTuPoTableData* row = HeroTuPoTableData::getById(heroId);
    return row ? row->result : 0;
}

// ================================================================ Love

void RoleAssist::GetHeroTuJianLoveLevelInfo(int exp, int& level, int& expInLevel) {
    // The experience used up by the levels already passed. With rows that need 100, 200 and -1, a
    // total of 150 passes the first and gives level 2 with 50 in it.
    int64_t before = 0;
    for (auto [id, row] : HeroLoveLevelTableData::dataMap) {
        // An exp of -1 marks the last level, which can't be passed and shows 0 progress. If the
        // rows run out without one, level and expInLevel keep what the caller put in them.
        if (row->exp != -1 && exp >= before + row->exp) {
            before += row->exp;
            continue;
        }
        level = id;
        expInLevel = row->exp == -1 ? 0 : int(exp - before);
        return;
    }
}

int RoleAssist::GetHeroTuJianLoveAddExp(int heroId, int itemId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const auto* row = hero ? firstWhere(&HeroLoveItemTableData::heroType, hero->heroType) : nullptr;
    if (!row) return 0;
    // The two lists run in parallel: an item's place in one is the place of its experience in the
    // other. An item that isn't found gets a place equal to the size, which the next line turns
    // into 0, as it does when the second list is shorter.
    const size_t place = size_t(std::ranges::find(row->items, itemId) - row->items.begin());
    return place < row->items.size() && place < row->exp.size() ? row->exp[place] : 0;
}

// ================================================================ What the player's level opens

// The setting of a slot: 0 (open), 1_LEVEL, or 2_CAMPAIGN_GATE.
static bool isSlotOpen(std::string_view setting, int playerLevel) {
    // For 2_3_4 the loop reads 2, 3 and 4 and ends with a count of 3. The count tells a part that
    // was written from one that is merely 0.
    int parts[3] = {}, count = 0;
    for (size_t at = 0; count < 3 && at <= setting.size(); ++count) {
        parts[count] = csv::toInt(setting.substr(at));
        // Without a further underscore this becomes size + 1, which ends the loop.
        at = std::min(setting.find('_', at), setting.size()) + 1;
    }
    const auto [kind, first, second] = parts;
    if (kind == 0) return true;
    // A setting of 1 without a level keeps the slot closed, since the 0 left in its place would
    // open it to everybody.
    if (kind == 1) return count > 1 && first >= 0 && playerLevel >= first;
    return kind == 2 && count > 2 && first >= 0 && second >= 0 && Role::self()->isPassTheGampaignGate(first, second, false);
}

// Slots 1 to 8 have their settings in rows 166 to 173.
int RoleAssist::getHeroCountOpenByPlayerLevel(int level) {
    for (int slot = 8; slot > 0; --slot)    // the highest open one counts, whatever lies below
        if (const auto* row = ConfigIntTableData::getById(165 + slot); row && isSlotOpen(row->value, level)) return slot;
    return 0;
}

// A fixed list, separate from the settings that getHeroCountOpenByPlayerLevel reads, so a change
// there doesn't reach it. The cast to unsigned sends negative counts out of range and so to 0.
int RoleAssist::getNeedLevelByHeroOpenCount(int count) {
    static constexpr int levels[] = {0, 1, 1, 3, 4, 5, 6, 7, 8};
    return unsigned(count) < std::size(levels) ? levels[count] : 0;
}

// Level 50 gives 2, each five levels more add one, and level 100 reaches the limit of 12.
int RoleAssist::getRelationCountOpenByPlayerLevel(int level) { return level < 50 ? 1 : std::min(2 + (level - 50) / 5, 12); }

// Counts 11 and 12 depend on stars and on a tower record instead of a level. Once the condition is
// met the answer is 1, before that it is the amount needed, 1250 or 20, so a caller can't show
// each result as a level.
int RoleAssist::getNeedLevelByRelationOpenCount(int count) {
    if (count == 11) return getAllCampaignStarNum() > 1249 ? 1 : 1250;    // the stars it takes
    if (count == 12) return Role::self()->GetRoleValue(RV_TOWER2_BEST) > 19 ? 1 : 20;
    if (count >= 1 && count <= 10) return 40 + 5 * count;
    return count == 13 ? 95 : count == 14 ? 100 : 0;
}

int RoleAssist::getAllCampaignStarNum() {
    int sum = 0;
    for (const auto& [campaign, info] : Role::self()->campaigns) {
        // Dungeon campaigns don't count towards the total. The others count twice over, once for
        // the elite gates and once for the normal ones.
        if (isDungeonCampaign(campaign)) continue;
        for (const bool elite : {true, false})
            if (int stars = 0, gates = 0; getCampaignTotalStar(campaign, stars, gates, elite)) sum += stars;
    }
    return sum;
}

// ================================================================ Whether a hero is in use

Hero* RoleAssist::getHeroUpById(int heroId, const RoleItemsAttr& bag) {
    // The bag may hold several heroes of one id, so each is tried until one stands in the line-up.
    // A place in a relation isn't enough here.
    for (const Item* item : bag.itemsOf(heroId))
        if (Hero* hero = bag.find<Hero>(item->info.uuid); hero && hero->inLineup()) return hero;
    return nullptr;
}

bool RoleAssist::isHeroUpById(const Hero* hero, int heroId, const RoleItemsAttr& bag) {
    const auto placed = [](const Hero* h) { return h->inLineup() || h->inRelation(); };
    if (!HeroTableData::getById(heroId) || (hero && !placed(hero))) return false;
    return std::ranges::any_of(bag.heroes, [&](const auto& entry) { return entry.second != hero && placed(entry.second); });
}

// ================================================================ Stars of equipment

static EquipStarAttr starAttr(const ItemStarTableData& row, int quality, int equipGrade) {
    // The position of an id in this list is the column it uses in exp and bonus: 512 is at
    // position 2 and so reads exp[2] and bonus[2]. Reordering the list without the columns would
    // mix up the values. Combinations that aren't listed get a blank result.
    static constexpr int strengthIds[] = {407, 410, 512, 515, 617, 619, 721, 723};    // in the order of the columns
    const auto id = std::ranges::find(strengthIds, Equip::getEquipStrengthIdByQualityAndPinjie(quality, equipGrade));
    if (id == std::end(strengthIds)) return {};
    const size_t n = size_t(id - strengthIds);
    const auto [attack, armor, hp, speed] = row.bonus[n];
    return {row.exp[n], attack, armor, hp, speed};
}

EquipStarAttr RoleAssist::getItemStarQualityPinJieDataMap(int starRowId, int quality, int equipGrade) {
    const ItemStarTableData* row = ItemStarTableData::getById(starRowId);
    return row ? starAttr(*row, quality, equipGrade) : EquipStarAttr();
}

int RoleAssist::getItemStarExpByQualityAndData(const ItemStarTableData* row, int quality, int equipGrade) {
    return row ? starAttr(*row, quality, equipGrade).exp : 0;
}

static int starCap(int quality, int equipGrade) {
    const auto* row = EquipQualityTableData::getById(Equip::getEquipStrengthIdByQualityAndPinjie(quality, equipGrade));
    return row ? row->starCap : -1;
}

// The cap is itself the id of a star row, and the experience in that row is the most this
// equipment can take.
int RoleAssist::getItemMaxExpByQuality(int quality, int equipGrade) {
    return getItemStarExpByQualityAndData(ItemStarTableData::getById(starCap(quality, equipGrade)), quality, equipGrade);
}

// The last row whose experience isn't above starExp wins, so rows have to come in rising order.
// With 0, 100 and 300, a starExp of 150 gives the second row and 300 exactly gives the third.
// Equipment without a positive star cap gets null.
ItemStarTableData* RoleAssist::getItemStarData(int starExp, int quality, int equipGrade) {
    ItemStarTableData* reached = nullptr;
    if (starCap(quality, equipGrade) <= 0) return reached;
    for (auto [id, row] : ItemStarTableData::dataMap)
        if (starAttr(*row, quality, equipGrade).exp <= starExp) reached = row;
    return reached;
}
