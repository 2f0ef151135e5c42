// Who fights, who assists, and who could. The server decides: each hero's record carries his place, and the two lists
// follow from the bag.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TableCache.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "stage/Sprite.h"

// ================================================================ The two lists

static constexpr int places = 8;

// Rebuilds the lineup from the positions that the heroes' records carry, so it has to run again
// after each change of the bag. Positions outside 1 to 8 leave a hero out. Only the order is kept,
// not the gaps: heroes on positions 1, 3 and 4 become entries 0, 1 and 2.
void Role::resetClosedHeroList() {
    std::vector<const Hero*> placed;
    for (const auto& [uuid, hero] : bag.heroes)
        if (hero->info.fightPos >= 1 && hero->info.fightPos <= places) placed.push_back(hero);
    // Stable, so two heroes with the same position stay in the bag's order.
    std::ranges::stable_sort(placed, {}, [](const Hero* h) { return h->info.fightPos; });
    lineup.assign(placed.begin(), placed.end());
}

// Any slot above 0 counts, and the assistants stay in the bag's order: unlike the lineup, they
// aren't sorted by slot.
void Role::resetRelationHeroList() {
    relationHeroes.clear();
    for (const auto& [uuid, hero] : bag.heroes)
        if (hero->info.relationSlot > 0) relationHeroes.push_back(hero);
}

// A reference that yields no hero is dropped. The result can therefore be shorter than the list,
// and an index in one needn't fit the other.
static std::vector<Hero*> heroesOf(const std::vector<HeroRef>& list) {
    std::vector<Hero*> heroes;
    for (const HeroRef& ref : list)
        if (Hero* hero = ref.get()) heroes.push_back(hero);
    return heroes;
}
std::vector<Hero*> Role::getChosedHeroArray() const { return heroesOf(lineup); }
std::vector<Hero*> Role::getRelationHeroList() const { return heroesOf(relationHeroes); }

// Walks the whole bag and keeps its order. The pointers are the bag's own heroes, not copies.
template<class F> static std::vector<Hero*> heroesWhere(const RoleItemsAttr& bag, F holds) {
    std::vector<Hero*> found;
    for (const auto& [uuid, hero] : bag.heroes)
        if (holds(hero->info)) found.push_back(hero);
    return found;
}
std::vector<Hero*> Role::getAllHeroArray() const {
    return heroesWhere(bag, [](const ROLE_ITEM_INFO&) { return true; });
}
// Free are those with neither a position nor a relation slot. Any position but 0 rules a hero out,
// even one beyond 8 that the lineup itself wouldn't list.
std::vector<Hero*> Role::getCandidateHeroArray() const {
    return heroesWhere(bag, [](const ROLE_ITEM_INFO& info) { return !info.fightPos && info.relationSlot < 1; });
}

// Looks for the position on the record, not for an index: with heroes on 1 and 3, place 3 gives
// the second of them and place 2 gives null.
Hero* Role::getHeroByPos(int place) const {
    for (Hero* hero : getChosedHeroArray())
        if (hero->info.fightPos == place) return hero;
    return nullptr;
}

// ================================================================ Who may join

bool Role::isHeroChosed(int64_t uuid) const { return std::ranges::find(lineup, uuid, &HeroRef::uuid) != lineup.end(); }

// `except` is about to leave his place.
static bool holds(const std::vector<HeroRef>& list, int heroId, int64_t except = 0) {
    // Compares the kind of hero by itemId, while the exception is one single hero by uuid. Another
    // copy of the same kind still counts.
    return std::ranges::any_of(list, [&](const HeroRef& ref) {
        const Hero* hero = ref.get();
        return hero && hero->info.itemId == heroId && ref.uuid != except;
    });
}

// A hero before and after his break-through is the same man.
static bool holdsAnyForm(const std::vector<HeroRef>& list, int heroId) {
    // The break-through table leads from a hero to his result; this map leads back from the result
    // to the hero before it.
    static TableCache<std::unordered_map<int, int>> earlierForms([](auto& map) {
        for (auto [id, row] : HeroTuPoTableData::dataMap) map[row->result] = id;    // of two the last
    });
    // Looks one step ahead and one step back, no further. With rows 10 to 20 and 20 to 30, hero 20
    // meets 10, 20 and 30, but hero 10 meets only 10 and 20.
    const HeroTuPoTableData* later = HeroTuPoTableData::getById(heroId);
    const auto earlier = earlierForms->find(heroId);
    return holds(list, heroId) || (later && later->result >= 1 && holds(list, later->result)) ||
           (earlier != earlierForms->end() && earlier->second >= 1 && holds(list, earlier->second));
}
// True says that the lineup already has this hero or a neighbouring form of him, not that there is
// room for him.
bool Role::getCanAddFightByHeroId(int heroId) const { return holdsAnyForm(lineup, heroId); }
bool Role::getCanAssistantFightByHeroId(int heroId) const { return holdsAnyForm(relationHeroes, heroId); }

// Checks the wish and passes it on. The lists aren't touched here, so true means only that
// placeHero was called; they change when new records reach the bag.
bool Role::chooseHero(int64_t oldUuid, int64_t newUuid, int kind) {
    const Hero* fresh = getHeroByUUID(newUuid);
    // An old uuid of 0 means that nobody makes way. A new hero who isn't in the bag, or an old one
    // who should be and isn't, ends it without a message.
    if (!fresh || (oldUuid && !getHeroByUUID(oldUuid))) return false;
    const int heroId = fresh->info.itemId;
    // Someone who already fights or assists only moves, so he skips the search for his double. A
    // newcomer is held against both lists, except for the one who makes way: so a hero can be
    // replaced by another copy of himself.
    if (!fresh->inLineup() && !fresh->inRelation() &&
        (holds(lineup, heroId, oldUuid) || holds(relationHeroes, heroId, oldUuid))) {
        game.refuse("ZHENGRONG_SAME_HERO_NOT_ALLOWED");
        return false;
    }
    const std::vector<HeroRef>& list = kind == 1 ? lineup : relationHeroes;
    // The place is the index in the list plus one. In a list of three, the second hero's uuid
    // gives 2, and 0 gives 4.
    const auto place = std::ranges::find(list, oldUuid, &HeroRef::uuid) - list.begin() + 1;    // behind the last, for nobody
    game.placeHero(newUuid, int(place), kind);
    return true;
}

// ================================================================ Towers of the running battle

void Role::assign(Hero* hero, int group, int slot) {
    if (!hero) return;
    // Group 0 means that he holds no tower: getOccupiedLayout passes over him, and
    // getIdleHeroArrayByType counts him as free.
    hero->assignGroup = group;
    hero->assignSlot = slot;
}
void Role::dismiss(Hero* hero) { assign(hero, 0, 0); }
void Role::dismiss(int group) {
    for (Hero* hero : getChosedHeroArray())
        if (hero->assignGroup == group) dismiss(hero);
}
// Goes through the whole bag, not just the lineup, so that a hero who has left the lineup
// meanwhile doesn't keep his tower.
void Role::dismiss() {
    for (const auto& [uuid, hero] : bag.heroes) dismiss(hero);
}

// Ordered by group. Should two heroes name the same group, the one earlier in the lineup keeps it,
// as try_emplace doesn't overwrite.
std::map<int, Hero*> Role::getOccupiedLayout() const {
    std::map<int, Hero*> byGroup;
    for (Hero* hero : getChosedHeroArray())
        if (hero->assignGroup) byGroup.try_emplace(hero->assignGroup, hero);
    return byGroup;
}

std::vector<Hero*> Role::getIdleHeroArrayByType(int battleClass) const {
    std::vector<Hero*> idle = getChosedHeroArray();
    std::erase_if(idle, [&](const Hero* h) {
        // Class 5 lets every class pass, even a hero without a row; for any other class a missing
        // row rules him out.
        return !h->info.fightPos || h->assignGroup || (battleClass != 5 && (!h->row || h->row->battleClass != battleClass));
    });
    return idle;
}

// ================================================================ New heroes

bool Role::hasNewHeroStaticIds(int64_t uuid) const {
    // A mark that is there but holds zero counts as no mark.
    const auto& marks = role<RoleHeroes>().newHeroMarks;
    const auto found = marks.find(uuid);
    return found != marks.end() && found->second;
}
void Role::deleteNewHeroStaticIds(int64_t uuid) { role<RoleHeroes>().newHeroMarks.erase(uuid); }
void Role::deleteNewHeroStaticIdsAfterColse() { role<RoleHeroes>().newHeroMarks.clear(); }

// ================================================================ Rows about heroes

int Role::getHeroMaxJXLvByHeroId(int heroId) const {
    static TableCache<std::unordered_map<int, int>> highest([](auto& map) {
        for (auto [id, row] : HeroJueXingTableData::dataMap) map[row->heroId] = std::max(map[row->heroId], row->level);
    });
    const auto found = highest->find(heroId);
    // Never below 1, also for a hero without a row in the table.
    return found == highest->end() ? 1 : std::max(found->second, 1);
}

std::vector<HeroZhuHunTableData*> Role::getHeroZhuHunTableDataByStaticID(int heroId) const {
    std::vector<HeroZhuHunTableData*> rows;
    for (auto [id, row] : HeroZhuHunTableData::dataMap)
        if (row->heroId == heroId) rows.push_back(row);
    return rows;
}

// The rows come in the order in which dataMap lists them; no other is applied.
std::vector<HeroAssistantTableData*> Role::getSortHeroAssistantTableData() const {
    std::vector<HeroAssistantTableData*> rows;
    for (auto [id, row] : HeroAssistantTableData::dataMap) rows.push_back(row);
    return rows;
}

// Values what the relations alone bring. Each hero of the lineup is set up from his tables, his
// own strength is wiped out, the relations are added, and the rest is turned into points.
int Role::getRelationFightPointAttr() const {
    int sum = 0;
    for (const Hero* hero : getChosedHeroArray()) {
        const HeroTableData* rarest = HeroTableData::getById(hero->getMaxQianZhiHeroId());
        // Without a row for that id his own row serves; with neither he adds nothing to the sum.
        if (!rarest) rarest = hero->row;
        if (!rarest) continue;
        PVPFightAttr fighter;
        fighter.initPVPDataFromHeroTableData(*rarest, hero->info.level, hero->info.heroStar, hero->info.jueXingLevel, nullptr);
        // Has to stand between the setup and addRelationAttr: earlier it would be overwritten,
        // later it would wipe out the relations, too.
        fighter.m_hp = fighter.m_maxHp = 0;
        fighter.m_attack = fighter.m_armor = 0;
        fighter.m_speed = 0;
        hero->addRelationAttr(fighter, false, false);
        countOn(sum, RoleAssist::calculateFightPoint_Hero_By_Value({.attack = fighter.m_attack,
                                                                    .armor = fighter.m_armor,
                                                                    .speed = toInt(fighter.m_speed),
                                                                    .hp = int(fighter.m_maxHp)}));
    }
    return sum;
}

// ================================================================ Stars

void Role::setStarShowByJXLevelAndStarLevel(int stars, std::initializer_list<stage::Sprite*> sprites, bool hideEmpty) {
    // Every sprite gets the colour stars / 5, and the first stars % 5 of them one more. Seven
    // stars on five sprites give the colours 2, 2, 1, 1, 1.
    int left = stars % 5;
    for (stage::Sprite* sprite : sprites) {
        // Counted before the check for null, so a missing sprite still uses up its place and the
        // others keep their colours.
        const int colour = stars / 5 + (left-- > 0 ? 1 : 0);
        if (!sprite) continue;
        sprite->setVisible(colour || !hideEmpty);
        sprite->initWithFile(format("UI/Icon/iconframe/RoleStarUP_%d.png", colour));
    }
}

void Role::setStarShowByUUID(int64_t heroUuid, std::initializer_list<stage::Sprite*> sprites) const {
    const Hero* hero = getHeroByUUID(heroUuid);
    if (!hero || !hero->row) return logError("model", "stars of a hero who isn't there");
    // The row's id is the number of stars. Without a row it is 0, and the sprites stay visible in
    // colour 0.
    const HeroStarTableData* row = RoleAssist::getHeroStarData(hero->info.starExp, hero->row->rarity, hero->row->heroType);
    setStarShowByJXLevelAndStarLevel(row ? row->id : 0, sprites, false);
}
