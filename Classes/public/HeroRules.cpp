/*
 * Looks up what the static tables grant or demand for a hero's fly-up, job and line-up, and what
 * the books in profession holes add. Most fly-up questions go through one cached index by hero and
 * class, where a missing row comes back as null and ends as false, -1 or an empty container. A
 * line-up is gathered first with add for each hero, and only then can bonusesFor judge it. The
 * hole functions keep no state: they read the given blob, and a group or hole it lacks is read as
 * a default one.
 */
#include "Classes/public/HeroRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/LitStages.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/HeroClass.h"
#include "protocol/bookhole.h"

// ================================================================ Fly-up

// Of two rows for one class the first counts.
static const Stages<HeroFlyUpTableData>& flyUps() {
    static TableCache<Stages<HeroFlyUpTableData>> classes([](auto& map) {
        for (auto [id, row] : HeroFlyUpTableData::dataMap) map[row->heroId].try_emplace(row->flyUpClass, row);
    });
    return classes.get();
}

const HeroFlyUpTableData* HeroFlyUpAssist::getClass(int heroId, int flyUpClass) {
    // Class 0 or less is no class here, whatever the table holds. GetMaxStarLevel asks the index
    // without this guard.
    return flyUpClass > 0 ? stageOf(flyUps(), heroId, flyUpClass) : nullptr;
}

// Both sums further down share this walk, so attributes and costs count the same lit stars.
template<class F> static void forEachStar(int heroId, int flyUpClass, int star, F f) {
    forEachLit(flyUps(), heroId, flyUpClass, star, &HeroFlyUpTableData::stars, &FlyUpStarNeedItem::star, f);
}

int HeroFlyUpAssist::isMaxClassLevel(int heroId, int flyUpClass) {
    const auto& classes = stagesOf(flyUps(), heroId);
    // The number of rows stands for the highest class, so a hero's classes must be numbered from 1
    // without gaps: with three rows, class 3 is the top.
    return classes.empty() ? -1 : topReached(flyUpClass, int(classes.size()));
}

int HeroFlyUpAssist::isMaxStarLevel(int heroId, int flyUpClass, int star) {
    // Needs no start value, because it is read only after GetMaxStarLevel has found a row and set
    // it.
    int top;
    return GetMaxStarLevel(heroId, flyUpClass, top) ? topReached(star, top) : -1;
}

bool HeroFlyUpAssist::GetMaxStarLevel(int heroId, int flyUpClass, int& star) {
    const auto* row = stageOf(flyUps(), heroId, flyUpClass);
    // The length of the star list is the highest star. Without a row the caller's variable keeps
    // its old value, so the result must be checked first.
    if (row) star = int(row->stars.size());
    return row;
}

bool HeroFlyUpAssist::caculHeroFlyUpTotalAttrPrecent(int heroId, int flyUpClass, int& percent) {
    const auto* row = getClass(heroId, flyUpClass);
    // Left untouched without a row, as in GetMaxStarLevel.
    if (row) percent = row->percent;
    return row;
}

bool HeroFlyUpAssist::limitHeroFlyUpCondition(int heroId, int flyUpClass, int& level, int& awakening) {
    const auto* row = getClass(heroId, flyUpClass);
    // Neither limit is written without a row. meetsFlyUpClass counts on that and sets both to 0
    // beforehand.
    if (!row) return false;
    level = row->levelNeeded;
    awakening = row->awakeningNeeded;
    return true;
}

std::vector<FlyUpNeedItem> HeroFlyUpAssist::flyUpClassLvCost(int heroId, int flyUpClass) {
    const auto* row = getClass(heroId, flyUpClass);
    // A copy, which the caller may shorten as flyUpNeedsOf does. An empty list can mean a missing
    // row as well as a class without costs.
    return row ? row->costs : std::vector<FlyUpNeedItem>();
}

std::vector<FlyUpStarNeedItem> HeroFlyUpAssist::flyUp5StartLvCost(int heroId, int flyUpClass) {
    const auto* row = getClass(heroId, flyUpClass);
    // The full star list of this one class, lit or not.
    return row ? row->stars : std::vector<FlyUpStarNeedItem>();
}

std::map<int, int> HeroFlyUpAssist::caculHeroFlyUpFixAttr(int heroId, int flyUpClass, int star) {
    std::map<int, int> bonuses;
    // Added up rather than assigned, since several stars may raise the same attribute: 10 and 15
    // of one kind give 25.
    forEachStar(heroId, flyUpClass, star, [&](const auto& lit) { bonuses[lit.kind] += lit.value; });
    return bonuses;
}

std::map<int, int> HeroFlyUpAssist::flyUpStartLvAllCost(int heroId, int flyUpClass, int star) {
    std::map<int, int> costs;
    forEachStar(heroId, flyUpClass, star, [&](const auto& lit) { costs[lit.itemId] += lit.count; });
    return costs;
}

PvpFlyUpSkillTableData* HeroFlyUpSkillAssist::GetSkillData(int skillId) { return PvpFlyUpSkillTableData::getById(skillId); }

// Not to be used as a plain condition: the -1 for an unknown skill would count as true.
int HeroFlyUpSkillAssist::CompareSkillType(int a, int b) {
    const auto *first = GetSkillData(a), *second = GetSkillData(b);
    return first && second ? first->kind == second->kind : -1;
}

// ================================================================ Jobs

HeroJobTableData* HeroJobManager::getHeroJobData(int heroId) { return HeroJobTableData::getById(heroId); }

std::string HeroJobManager::getHeroJobName(int heroId) {
    const HeroJobTableData* job = getHeroJobData(heroId);
    return job ? job->name : "";
}

// The icon stands in the hero's own row, not in the job's, so it doesn't depend on getHeroJobData
// finding anything.
std::string HeroJobManager::getHeroJobIcon(int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    return hero ? hero->jobIcon : "";
}

// ================================================================ Line-ups

const std::vector<RelationTableData*>& relationsOf(int heroId) {
    static TableCache<std::map<int, std::vector<RelationTableData*>>> relations([](auto& map) {
        for (auto [id, row] : RelationTableData::dataMap) map[row->heroId].push_back(row);
    });
    // Lives as long as the program, so that a reference can also be returned for a hero without
    // relations.
    static const std::vector<RelationTableData*> none;
    const auto own = relations->find(heroId);
    return own == relations->end() ? none : own->second;
}

void LineupKinds::add(int rarity, int heroType) {
    if (rarity <= 2) return;
    // A set, so two heroes of one type count once. Gods are left out here and count only by
    // number.
    if (rarity <= 5 && heroType != HeroClass::God) typesByRarity_[rarity].insert(heroType);
    // Every such hero counts, also above rarity 5. A Light hero of rarity 4 thus enters both maps,
    // a God of rarity 6 only this one.
    if (heroType == HeroClass::God || heroType == HeroClass::Light || heroType == HeroClass::Dark) ++countByType_[heroType];
}

std::vector<HeroZhenRongBuffTableData*> LineupKinds::bonusesFor(int rarity) const {
    std::vector<HeroZhenRongBuffTableData*> rows;
    const auto add = [&rows](int subject, int count) {
        if (auto* row = RoleAssist::GetHeroZhenRongBuffTData(subject, count)) rows.push_back(row);
    };
    const auto types = typesByRarity_.find(rarity);
    // It takes at least four different types of this rarity; three give nothing. The row is asked
    // for with the rarity as its subject and 0 as its count.
    if (types != typesByRarity_.end() && types->second.size() > 3) add(rarity, 0);
    // Marks where the rows for rare types begin, so that the sort below leaves the rarity's row in
    // front. Rows of equal value keep the order of their types.
    const auto ofRareTypes = std::ssize(rows);
    for (auto [heroType, count] : countByType_) add(heroType, count);
    // A duel takes only the first of each kind: the best one.
    std::ranges::stable_sort(rows.begin() + ofRareTypes, rows.end(), std::greater(),
                             [](const auto* row) { return row->pvpBonuses.empty() ? 0 : row->pvpBonuses.front().value; });
    return rows;
}

// ================================================================ Holes for profession books

static const protocol::HoleGroup& groupOf(const protocol::HoleDBBlob& blob, int profession) {
    static const protocol::HoleGroup none;
    const auto found = blob.groups.find(profession);
    return found == blob.groups.end() ? none : found->second;
}

// An absent profession gives an empty group, so one search covers both a missing group and a
// missing hole.
static const protocol::Hole& holeOf(const protocol::HoleDBBlob& blob, int profession, int hole) {
    static const protocol::Hole none;
    const auto& holes = groupOf(blob, profession).holes;
    const auto found = holes.find(hole);
    return found == holes.end() ? none : found->second;
}

int HoleAssist::GetHoleAndDoubleDutchLevel(int holeLevel, int bookLevel) {
    const HoleLevelTableData* row = HoleLevelTableData::getById(1);
    // The hole's level, counted from 0, picks the cap: with a cap of 20 a book of level 30 counts
    // as 20, one of level 12 as 12. A level outside the list makes the book count for nothing.
    return row && holeLevel >= 0 && holeLevel < int(row->maxLevels.size()) ? std::min(bookLevel, row->maxLevels[holeLevel]) : 0;
}

bool HoleAssist::GetHoleIsFill(const protocol::HoleDBBlob& blob, int hole) {
    // The number alone tells the profession: hole 8 gives (8 - 1) / 6 = 1, and is the second hole
    // there.
    return holeOf(blob, GetHoleProfession(hole), hole).filled;
}

// Looks at the lower holes of all professions, not just its own. Each profession yields its first
// closed hole and a later one overwrites an earlier: for hole 9, of type 3, with 2 and 7 closed,
// the answer is 7. A hole of type 1 has nothing before it and gives 0.
int HoleAssist::GetHoleFrontIsOpen(const protocol::HoleDBBlob& blob, int hole) {
    const int type = GetHoleType(hole);
    int closed = 0;
    for (int profession = 0; profession < int(blob.groups.size()); ++profession) {
        for (int before = 1; before < type; ++before) {
            if (holeOf(blob, profession, profession * 6 + before).open) continue;
            closed = profession * 6 + before;
            break;
        }
    }
    return closed;
}

bool HoleAssist::GetHoleIsFillByDDType(const protocol::HoleDBBlob& blob, int profession, int bookType) {
    for (const auto& [id, hole] : groupOf(blob, profession).holes) {
        // The book's id is used only when the hole is filled. A book that is not in the bag is
        // passed over.
        const DoubleDutch* book = hole.filled ? Role::self()->bag.find<DoubleDutch>(hole.bookUuid) : nullptr;
        if (book && RoleAssist::getDoubleDutchType(book->info.itemId) == bookType) return true;
    }
    return false;
}

std::array<int, 8> HoleAssist::GetHoleAttrToHero(const protocol::HoleDBBlob& blob, int profession,
                                                 const std::map<int64_t, DoubleDutch*>& books) {
    std::array<int, 8> sums{};
    for (const auto& [id, hole] : groupOf(blob, profession).holes) {
        // An empty hole is treated like a book that wasn't found, so one check skips both.
        const auto found = hole.filled ? books.find(hole.bookUuid) : books.end();
        if (found == books.end()) continue;
        const DoubleDutch& book = *found->second;
        // The cast turns a negative attribute into a huge number, so a single comparison keeps
        // both ends of the array.
        if (!book.row || unsigned(book.row->attribute) >= sums.size()) continue;
        // The level is capped by the hole before the attribute is worked out, so raising a book
        // beyond the cap adds nothing here.
        const int level = GetHoleAndDoubleDutchLevel(hole.level, book.info.level);
        sums[book.row->attribute] += RoleAssist::getDoubleDutchSupplyAttr(book.info.itemId, level);
    }
    return sums;
}
