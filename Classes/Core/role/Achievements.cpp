// How far each task is. Daily tasks, goals and the tasks of events are all achievements: the server counts some of them, the
// others follow from what the player owns. Red dots ask after nearly every message, so nothing here allocates.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/HeroClass.h"
#include "Classes/public/names/TaskType.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"

namespace {
// Work done against work asked for: a task counts as finished once now has reached target.
// Yes-or-no tasks use the same pair as 0 or 1 out of 1.
struct Progress {
    int now = 0, target = 0;
};
}    // namespace

// Dereferences each value before handing it to the predicate, so the map must not hold null
// pointers.
template<class T, class F> static int count(const std::map<int64_t, T*>& items, F counts) {
    return int(std::ranges::count_if(items, [&](const auto& entry) { return counts(*entry.second); }));
}

// ================================================================ Heroes

static int starOf(const Hero& hero) {
    // The hero stores the id of a row in the star table, not the number of stars; the row has
    // that. An id without a row counts as no stars.
    const HeroStarTableData* row = HeroStarTableData::getById(hero.info.heroStar);
    return row ? row->star : 0;
}

// Every form that a hero has had counts.
static int formsOfRarity(const RoleItemsAttr& bag, int rarity) {
    // Adds up forms, not heroes: one hero with two forms of the asked rarity adds 2. Asking for
    // rarity 5 also takes the forms of rarity 6 whose class is God, and these count again when 6
    // itself is asked for.
    int forms = 0;
    for (const auto& [uuid, hero] : bag.heroes)
        for (const int id : hero->info.qianZhi.ids)
            if (const HeroTableData* row = HeroTableData::getById(id))
                forms += row->rarity == rarity || (rarity == 5 && row->rarity == 6 && row->heroType == HeroClass::God);
    return forms;
}

// Heroes that were a certain one, or the one he breaks through to.
template<class F> static int countForms(const RoleItemsAttr& bag, int heroId, F counts) {
    // An answer of 0 or less means there is no further form, and then heroId alone decides. The
    // two forms are joined by "or" inside one test, so a hero who has had both still counts once.
    const int god = RoleAssist::getURGodHeroIdBySSSRGodHeroId(heroId);
    return count(bag.heroes, [&](const Hero& hero) {
        return (hero.IsHaveGetQianZhiByHeroId(heroId) || (god > 0 && hero.IsHaveGetQianZhiByHeroId(god))) && counts(hero);
    });
}

// ================================================================ Other things in the bag

static int equipStar(const Equip& equip) {
    // The star follows from the experience together with quality and grade, which stand in two
    // different rows. Without either row the piece has star 0.
    if (!equip.itemRow || !equip.row) return 0;
    const ItemStarTableData* star =
        RoleAssist::getItemStarData(equip.info.starExp, equip.itemRow->quality, equip.row->equipGrade);
    return star ? star->id : 0;
}

// A rune may come without its row; then the row is looked up through the item id that RoleAssist
// gives for it. A rune that still has none does not count. Higher grades than the asked one count
// too.
static bool isRuneOfGrade(const FuWen& rune, int grade) {
    const FuWenTableData* row = rune.row ? rune.row : FuWenTableData::getById(RoleAssist::getFuWenYuanItemId(rune.info.itemId));
    return row && row->grade >= grade;
}

// Kind 1 stands for all weapons, the others for weapons bound to heroes, up to that kind.
static bool isUpToKind(const ShenBing& weapon, int kind) {
    // Kind 3, for example, takes binding kinds 2 and 3 but leaves out 1. Kind 1 passes before the
    // row is looked at, so a caller that wants only weapons with a row has to test w.row itself.
    return kind == 1 || (weapon.row && weapon.row->bindingKind != 1 && weapon.row->bindingKind <= kind);
}
// Here kind 1 has no special meaning: the binding kind must be exactly the asked one.
static bool isOfKind(const ShenBing& weapon, int kind) { return weapon.row && weapon.row->bindingKind == kind; }

// ================================================================ Campaign, stories, handbook

static int starsAt(const Role& player, int campaign, int gate) {
    // The records are keyed by 16-bit campaign and 8-bit gate numbers, hence the casts. A campaign
    // without a record gives 0 stars.
    const auto record = player.campaigns.find(uint16_t(campaign));
    if (record == player.campaigns.end()) return 0;
    return valueIn(record->second.stars, uint8_t(gate));
}

// Progress in gates, not in stars: if a campaign has 10 gates and 7 of them hold at least the
// asked stars, this gives 7 of 10. Gates are numbered from 0 here.
static Progress gatesWithStars(const Role& player, int campaign, int stars) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    Progress gates{0, row ? int(row->gates.size()) : 0};
    // starsAt cannot tell an unplayed campaign from one with 0 stars. Without this check a task
    // asking for 0 stars would count all gates of a campaign that was never begun.
    if (player.campaigns.contains(uint16_t(campaign)))
        for (int gate = 0; gate < gates.target; ++gate) gates.now += starsAt(player, campaign, gate) >= stars;
    return gates;
}

// Looks at the first elite entry alone. The test for an empty list has to stand before begin() is
// dereferenced.
static bool firstEliteGateHasStars(const Role& player, int campaign, int stars) {
    const auto record = player.campaigns.find(uint16_t(campaign));
    return record != player.campaigns.end() && !record->second.eliteStars.empty() &&
           record->second.eliteStars.begin()->second >= stars;
}

// A tower adds 0, 1 or 2, since its two lists are judged apart. Step 3 asks for level 15: a tower
// with 12 in levels1[1] and 15 in levels2[1] adds 1.
static int towerGroupsAtStep(int step) {
    int groups = 0;
    for (const auto& [heroType, tower] : role<RoleCampaign>().towers.towers)
        groups += (tower.levels1[1] >= 5 * step) + (tower.levels2[1] >= 5 * step);
    return groups;
}

// Counts the stories whose hero has exactly the given aptitude. A story or hero that is missing
// from the tables is passed over.
static int storiesAtLevel(int roleLevel, int level, int aptitude) {
    int stories = 0;
    for (const auto& [id, boss] : role<RoleBosses>().heroStory.bosses) {
        const HeroStoryNewTableData* story = HeroStoryNewTableData::getById(id);
        const HeroTableData* hero = story ? HeroTableData::getById(story->heroId) : nullptr;
        // A story counts as one level above boss.level, but no higher than the player's own level.
        // With boss.level 7 it stands at 8 for a player of level 30, and at 6 for one of level 6.
        stories += hero && level <= std::min(plus(boss.level, 1), roleLevel) && hero->aptitude == aptitude;
    }
    return stories;
}

// The love level of an entry is the id of a row, and the title stage of that row is what gets
// compared.
static int lovedHeroes(const RoleItemsAttr& bag, int titleStage) {
    return int(std::ranges::count_if(bag.getAllTuJianLoveLevel(), [&](const auto& entry) {
        const HeroLoveLevelTableData* row = HeroLoveLevelTableData::getById(entry.second);
        return row && row->titleStage >= titleStage;
    }));
}

// ================================================================ By type

static Progress progressOf(const Role& player, const AchievementTableData& task, int recorded) {
    // The number recorded by the server matters only to Stage, the rankings and the default case;
    // the others are worked out from the player's present state and may go down again. What a, b
    // and target mean depends on the type: often a or b is the bar that a thing must pass and
    // target the number of such things.
    const RoleItemsAttr& bag = player.bag;
    const int a = task.parameter1, b = task.parameter2, target = task.target;
    // Replaces the target of the table by 1, so that a task whose target is a bar, such as a rank
    // or stars, does not show that bar as an amount.
    const auto once = [](bool done) { return Progress{done, 1}; };
    const auto some = [&](int now) { return Progress{now, target}; };

    using namespace TaskType;
    switch (task.type) {
        // Shown as the stage itself instead of 0 or 1: with a = 5 it reads 4 of 5 until the server
        // has recorded something, then 5 of 5.
        case Stage: return {recorded ? a : a - 1, a};
        // A smaller number is better here, and 0 is no place at all. With target 10, a recorded 3
        // is done while 11 and 0 are not.
        case ArenaRank:
        case HeroStoryRank:
        case DemonGodRank:
        case DemonGodRankToo: return once(recorded >= 1 && recorded <= target);    // a place in a ranking
        case NeverDone: return once(false);

        // The player himself.
        case RoleLevel: return some(player.GetRoleValue(RV_LEVEL));
        case LeviesToday: return some(player.getTodayZhengshouCount());
        // Only the low 16 bits of this value are the count; the cast drops the rest.
        case GuildFightsToday: return some(uint16_t(player.GetRoleValue(RV_GUILD_FIGHTS)));
        case TowerFloor: return some(player.GetRoleValue(RV_TOWER_FLOOR));
        case GuildJoined: return once(role<RoleGuild>().guild.common.guildId != 0);
        case Tower2Floor:
        case Tower2FloorToo: return some(player.GetRoleValue(RV_TOWER2_FLOOR));
        case ArtifactLevel: return some(role<RoleEquipment>().artifact.level);
        case HandbookHeroes: return some(int(role<RoleHandbook>().handbookActiveHeroes.size()));
        case HeadsUnlocked: return some(int(role<RoleAppearance>().unlockedHeads.size()));
        case HeroesLoved: return some(lovedHeroes(bag, a));

        // Battles.
        case CampaignStars: return gatesWithStars(player, a, target);
        case GateStars:
        // A record must exist as well, because starsAt also gives 0 for an unplayed campaign and
        // that would satisfy a target of 0.
        case GateStarsToo: return once(player.campaigns.contains(uint16_t(a)) && starsAt(player, a, b) >= target);
        case EliteGateStars: return once(firstEliteGateHasStars(player, a, target));
        case TowersOfStep: return some(towerGroupsAtStep(a));
        case HeroStoriesOfLevel: return some(storiesAtLevel(player.GetRoleValue(RV_LEVEL), a, b));

        // Heroes.
        case HeroesOfRarity: return some(formsOfRarity(bag, a));
        case HighestHeroLevel: return some(player.getMaxHeroLevel());
        case HeroesHeld: return some(int(bag.heroes.size()));
        case HeroesOfStar: return some(count(bag.heroes, [&](const Hero& hero) { return starOf(hero) >= a; }));
        case HeroesAwakened: return some(count(bag.heroes, [&](const Hero& hero) { return hero.info.jueXingLevel >= a; }));
        case HeroesLinedUp: return some(bag.getShangZhenHeroNum());
        case HeroesOfLevel: return some(count(bag.heroes, [&](const Hero& hero) { return hero.info.level >= a; }));
        // For the tasks about one hero, a is the hero's id and b the bar; for those about heroes
        // in general, a is the bar.
        case OneHeroOfLevel: return some(countForms(bag, a, [&](const Hero& hero) { return hero.info.level >= b; }));
        case OneHeroOfStar: return some(countForms(bag, a, [&](const Hero& hero) { return starOf(hero) >= b; }));
        case OneHeroAwakened: return some(countForms(bag, a, [&](const Hero& hero) { return hero.info.jueXingLevel >= b; }));
        // Stays at 0 whatever the player owns or the server has recorded.
        case OneHeroUncounted: return some(0);

        // Equipment, runes, treasures.
        case HighestEquipLevel: return some(player.getMaxEquipLevel());
        case EquipsOfLevel: return some(count(bag.equips, [&](const Equip& equip) { return equip.info.level >= a; }));
        case EquipsOfStar: return some(count(bag.equips, [&](const Equip& equip) { return equipStar(equip) >= a; }));
        case EquipsOfQuality:
            return some(count(bag.equips, [&](const Equip& equip) { return equip.itemRow && equip.itemRow->quality >= a; }));
        case SuitPieces:
            // The test for having a suit at all comes first. With b = 0, pieces that belong to no
            // suit would otherwise match it.
            return some(count(bag.equips, [&](const Equip& equip) {
                return equip.row && equip.row->suit && (equip.row->suit == a || equip.row->suit == b);
            }));
        case RunesOfGrade: return some(count(bag.fuWens, [&](const FuWen& rune) { return isRuneOfGrade(rune, a); }));
        case TreasuresOfQuality:
            return some(count(bag.treasures,
                              [&](const Treasure& treasure) { return treasure.itemRow && treasure.itemRow->quality >= a; }));
        case TreasuresOfLevel:
            return some(
                count(bag.treasures, [&](const Treasure& treasure) { return treasure.itemRow && treasure.info.level >= a; }));

        // Divine weapons: levels must be passed, awakenings reached.
        case OneWeaponOfLevel:
            // With b = 10 a weapon of level 10 does not count and one of 11 does, whereas an
            // awakening of exactly b is enough in the cases further down.
            return some(count(bag.shenBings, [&](const ShenBing& w) { return w.info.itemId == a && w.info.level > b; }));
        case WeaponsOfKind: return some(count(bag.shenBings, [&](const ShenBing& w) { return isOfKind(w, a); }));
        case WeaponsUpToKind: return some(count(bag.shenBings, [&](const ShenBing& w) { return w.row && isUpToKind(w, a); }));
        case WeaponsOfKindOfLevel:
            return some(count(bag.shenBings, [&](const ShenBing& w) { return isOfKind(w, a) && w.info.level > b; }));
        case WeaponsUpToKindOfLevel:
            return some(count(bag.shenBings, [&](const ShenBing& w) { return w.row && isUpToKind(w, a) && w.info.level > b; }));
        case OneWeaponAwakened:
            return some(count(bag.shenBings, [&](const ShenBing& w) { return w.info.itemId == a && w.info.jueXingLevel >= b; }));
        case WeaponsOfKindAwakened:
            return some(count(bag.shenBings, [&](const ShenBing& w) { return isOfKind(w, a) && w.info.jueXingLevel >= b; }));
        case WeaponsUpToKindAwakened:
            return some(count(bag.shenBings, [&](const ShenBing& w) { return isUpToKind(w, a) && w.info.jueXingLevel >= b; }));

        // Types without a case of their own rest on the server's count, measured against the
        // target of the table.
        default: return some(recorded);
    }
}

// Gives null when the server has sent no record. The pointer leads into the role's own records, so
// use it at once and do not keep it while these may change.
const RoleAchievement* achievementRecord(int id) {
    const auto& records = role<RoleTasks>().achievements;
    // The keys have 16 bits. Without this comparison id 65537 would be cut down to 1 and find the
    // record of another task.
    const auto record = id == uint16_t(id) ? records.find(uint16_t(id)) : records.end();
    return record == records.end() ? nullptr : &record->second;
}

// False also means that there is no record, so it does not show that the reward can be had.
bool isAchievementTaken(int id) {
    const RoleAchievement* record = achievementRecord(id);
    return record && record->taken;
}

// Returns whether the task is finished and fills in both numbers. They stay 0 with a false result
// when the table lacks the task or, except for cards, when there is no record; a caller that shows
// or divides by target must expect that.
bool Role::getAchievementProgress(int id, int& progress, int& target) const {
    progress = target = 0;
    const AchievementTableData* task = AchievementTableData::getById(id);
    if (!task) return false;
    // The cards that run for a week, a month and for good are no business of the server's records.
    if (const mall::Card* card = mall::cardOfTask(task->type)) {
        // The comparison is with 0, not "more than 0", so a negative number of days also counts as
        // an active card.
        progress = mall::daysLeft(card->kind) != 0;
        target = 1;
        return progress >= target;
    }
    const RoleAchievement* record = achievementRecord(id);
    if (!record) return false;
    const Progress now = progressOf(*this, *task, record->progress);
    progress = now.now;
    target = now.target;
    return progress >= target;
}

bool Role::isAchievementFinished(int id) const {
    int progress = 0, target = 0;
    return getAchievementProgress(id, progress, target);
}

// Stricter than isAchievementFinished, which can say yes to a card task without a record: here a
// record must exist and be untaken.
bool Role::canTakeAchievementReward(int id) const {
    const RoleAchievement* record = achievementRecord(id);
    return record && !record->taken && isAchievementFinished(id);
}

// As in their list: what can be claimed comes first, and then what stands highest.
static int firstMainTask() {
    // Pairs compare their first part first, so a finished task with showLevel 3 beats an
    // unfinished one with 9. Among equals the earlier stays, as only a higher rank replaces it.
    std::pair<bool, int> highest{false, -1};
    int first = -1;
    for (const auto& [id, record] : role<RoleTasks>().achievements) {
        const AchievementTableData* task = AchievementTableData::getById(id);
        if (!task || task->group != TaskGroup::Main || record.taken) continue;
        if (const std::pair rank(Role::self()->isAchievementFinished(id), task->showLevel); rank > highest) {
            highest = rank;
            first = id;
        }
    }
    return first;
}

// Gives the id of the first task in the group whose reward is not yet taken, finished or not, or
// -1 if there is none.
int getTaskId(int group) {
    for (const auto& [id, record] : role<RoleTasks>().achievements)
        if (const AchievementTableData* task = AchievementTableData::getById(id); task && task->group == group && !record.taken)
            return id;
    // Reached only when the group has nothing left of its own; for the main bar a task of the main
    // group then steps in.
    return group == TaskGroup::MainBar ? firstMainTask() : -1;
}

bool hasTaskToTake(const std::vector<int>& ids, int group) {
    return std::ranges::any_of(ids, [&](int id) {
        const RoleAchievement* record = achievementRecord(id);
        const AchievementTableData* task = AchievementTableData::getById(id);
        // A missing record is no hindrance here, since card tasks can be finished without one.
        // Other tasks without a record are turned down by isAchievementFinished.
        return !(record && record->taken) && task && task->group == group && Role::self()->isAchievementFinished(id);
    });
}
