/*
 * Works out rivals from their ids alone: zone, number and strength follow by arithmetic, and name,
 * level and campaign stars can be had without making the player. `makeRival` fills a player in a
 * fixed order: looks, line-up, campaigns, then the hooks of other features. Its dice are seeded
 * with the id, so the same id gives the same rival as long as the draws and their order stay the
 * same. The game's tables supply heroes, equipment and campaigns, sorted from common to rare so
 * that strength can serve as an index.
 */
#include "server/Rivals.h"

#include "Classes/public/Equip.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/zoneName.h"
#include "server/goods.h"

#include <cmath>
#include <numeric>

namespace server {

// ---- Who there is

// Rival 7 of zone 3 has the id 103007. Every twentieth of a zone's own is a robot: 300, 301 and so on.
static constexpr int32_t ownRivals = 200, foreignRivals = 150, otherServerCount = 14;
static constexpr int32_t idBase = 100000, idsPerZone = 1000, robotIdsPerZone = 100, robotEvery = 20, lastZone = 899;
// The highest zone's ids end below 1000000, so no rival can share an id with an account.
static_assert(idBase + (lastZone + 1) * idsPerZone <= Worlds::firstAccountId);

// In zone 3 number 39 is a robot, as 39 % 20 is 19, and gets 300 + 1 = 301. Number 40 gets 103040.
static int32_t idOf(int32_t zone, int32_t number) {
    const bool robot = number < ownRivals && number % robotEvery == robotEvery - 1;
    return robot ? zone * robotIdsPerZone + number / robotEvery : idBase + zone * idsPerZone + number;
}

std::optional<Rival> rivalWithId(int32_t id) {
    // The way back from `idOf`: 301 gives zone 3 and number (1 + 1) * 20 - 1 = 39.
    const int32_t zone = isRobot(id) ? id / robotIdsPerZone : (id - idBase) / idsPerZone;
    const int32_t number = isRobot(id) ? (id % robotIdsPerZone + 1) * robotEvery - 1 : id % idsPerZone;
    // Computing the id again rejects those that nobody has. 103039 gives number 39, whose id is
    // 301, and 310 gives number 219, which is no robot.
    if (zone < 1 || zone > lastZone || number >= ownRivals + foreignRivals || idOf(zone, number) != id) return {};
    // Each of the two groups runs through the full range by itself: numbers 0 and 200 have
    // strength 1, numbers 199 and 349 have 0.
    const float weakness = number < ownRivals ? float(number) / (ownRivals - 1) : float(number - ownRivals) / (foreignRivals - 1);
    return Rival{zone, number, 1 - weakness};
}

Rival Rival::inArms() const {
    constexpr float ofTheMany = 0.51f, steepness = 40;
    // The two shares add up to 1, so 0 and 1 stay as they are. At 0.9 the power of 40 is about
    // 0.015, which makes 0.459 + 0.007, or about 0.47; in the middle of the list hardly more than
    // the 0.51 share is left.
    return {zone, number, ofTheMany * strength + (1 - ofTheMany) * std::pow(strength, steepness)};
}

// An id that is no rival's gives 0, which is no zone.
int32_t zoneOfRival(int32_t id) { return rivalWithId(id).value_or(Rival{}).zone; }

static std::vector<int32_t> idsOf(const World& world, int32_t first, int32_t count) {
    std::vector<int32_t> ids;
    // A world whose zone number is out of range has no rivals, since `rivalWithId` would not know
    // their ids.
    if (world.zone < 1 || world.zone > lastZone) return ids;
    for (int32_t number = first; number < first + count; ++number) ids.push_back(idOf(world.zone, number));
    return ids;
}
std::vector<int32_t> rivalsOf(const World& world) { return idsOf(world, 0, ownRivals); }
std::vector<int32_t> rivalsOfOtherServers(const World& world) { return idsOf(world, ownRivals, foreignRivals); }

std::vector<int32_t> otherServers(const World& world) {
    std::vector<int32_t> zones;
    // The lowest numbers apart from its own: zone 3 gets 1, 2 and 4 to 15, zone 20 gets 1 to 14.
    for (int32_t zone = 1; zones.size() < otherServerCount; ++zone)
        if (zone != world.zone) zones.push_back(zone);
    return zones;
}

int32_t serverOf(const Player& p) {
    const std::optional<Rival> rival = rivalWithId(p.id);
    if (!rival || rival->number < ownRivals) return p.world.zone;
    // The foreign rivals live in this world, and only the shown number differs. They are dealt out
    // in turn, so numbers 200 and 214 share the first server, and each server gets strong and weak
    // ones.
    return otherServers(p.world)[size_t(rival->number - ownRivals) % otherServerCount];
}

std::string serverNameOf(const Player& p) { return zoneName(serverOf(p)); }

// No two of one world have the same, and none that of a hero.
static std::string nameOf(int32_t zone, int32_t number) {
    static constexpr const char* families[] = {"Bai", "Cai",    "Chen", "Cheng", "Cui", "Deng", "Du",   "Fan",  "Feng", "Gao",
                                               "Gu",  "He",     "Hou",  "Jiang", "Jin", "Kong", "Lei",  "Li",   "Lin",  "Luo",
                                               "Mao", "Ouyang", "Pan",  "Qin",   "Ren", "Shen", "Song", "Tang", "Wang", "Wei",
                                               "Wu",  "Xie",    "Yang", "Yao",   "Ye",  "Yuan", "Zeng"};
    static constexpr const char* given[] = {"An",   "Bo",   "Chang", "Chun", "Fang", "Gang", "Hai",   "Heng", "Hong", "Hui",
                                            "Jian", "Jing", "Jun",   "Kang", "Lan",  "Lian", "Long",  "Mei",  "Ming", "Peng",
                                            "Ping", "Qing", "Rong",  "Shan", "Tao",  "Wen",  "Xiang", "Xin",  "Yong"};
    static_assert(std::gcd(std::size(families), std::size(given)) == 1);    // so the pairs repeat only after all of them
    static_assert(std::size(families) * std::size(given) >= ownRivals + foreignRivals);
    // There are 37 * 29 = 1073 pairs, and 17 and 12 share no factor with 37 and 29, so 1073
    // successive values of `n` give different names. For number 0 of zone 1, `n` is 401, which
    // picks family 9 and given name 27. A change to either list or to a factor renames the rivals.
    const size_t n = size_t(zone) * 401 + size_t(number);
    return format("%s %s", families[n * 17 % std::size(families)], given[n * 12 % std::size(given)]);
}

// Accounts come first, so a player who bears a rival's name hides him. The names are compared as
// computed, and only the one that matches is fetched from the world. Rivals of other servers are
// not searched.
Player* anybodyNamed(const World& world, const std::string& name) {
    if (Player* account = world.playerNamed(name)) return account;
    const std::vector<int32_t> ids = rivalsOf(world);
    for (size_t number = 0; number < ids.size(); ++number)
        if (nameOf(world.zone, int32_t(number)) == name) return world.player(ids[number]);
    return nullptr;
}

std::vector<const Player*> everybodyIn(const World& world) {
    const std::vector<Player*> accounts = world.accounts();
    std::vector<const Player*> all(accounts.begin(), accounts.end());
    // Asking the world for each id makes those rivals that nobody has asked for yet, so the first
    // call costs far more than `rivalsOf`.
    for (const int32_t id : rivalsOf(world))
        if (const Player* rival = world.player(id)) all.push_back(rival);
    return all;
}

// ---- What he has

static constexpr int32_t lowestLevel = 10, topLevel = 120, equipSlots = 4;

// Of those that can be collected and get stars the first forms, the commonest first.
static const std::vector<const HeroTableData*>& heroesByRarity() {
    static TableCache<std::vector<const HeroTableData*>> heroes([](auto& list) {
        for (auto [id, row] : HeroTableData::dataMap) {
            const bool laterForm = row->baseHero != id || RoleAssist::getSSSRGodHeroIdByURGodHeroId(id);
            if (row->inHandbook && row->rarity > 1 && !laterForm) list.push_back(row);
        }
        // Stable, so heroes of one rarity stay in the table's order and the index that a strength
        // leads to doesn't wander.
        std::ranges::stable_sort(list, {}, &HeroTableData::rarity);
    });
    return *heroes;
}

namespace {
struct Piece {
    int32_t strengthClass, itemId;
    // Compares by `strengthClass` first and then by id, which is the order that `equipmentByClass`
    // sorts by.
    auto operator<=>(const Piece&) const = default;
};
}    // namespace

static const std::array<std::vector<Piece>, equipSlots>& equipmentByClass() {
    static TableCache<std::array<std::vector<Piece>, equipSlots>> slots([](auto& lists) {
        // As unsigned, a negative slot becomes a large number, so one comparison keeps both ends
        // within the array.
        for (auto [id, row] : EquipTableData::dataMap)
            if (const ItemTableData* item = ItemTableData::getById(id); item && unsigned(row->slot) < equipSlots)
                lists[size_t(row->slot)].push_back(
                    {Equip::getEquipStrengthIdByQualityAndPinjie(item->quality, row->equipGrade), id});
        for (auto& list : lists) std::ranges::sort(list);
    });
    return *slots;
}

// Stars and awakening come late in a player's life.
static ROLE_ITEM_INFO grownHero(const HeroTableData& row, int32_t level, float strength) {
    ROLE_ITEM_INFO hero = newItem(row.id, level);
    // Squared, so half the strength gives only a quarter of the stars and awakening.
    const float share = strength * strength;

    // With 20 rows and strength 0.5 he gets 5. Each row's experience is what the row before it
    // asks for, and the first has 0. A negative answer means that no row can follow, which ends
    // the loop early.
    int starRows = int(float(HeroStarTableData::dataMap.size()) * share), expBefore = 0;
    for (auto [id, star] : HeroStarTableData::dataMap) {
        if (starRows-- <= 0 || expBefore < 0) break;
        hero.heroStar = id;
        hero.starExp = expBefore;
        expBefore = RoleAssist::getHeroStarExpByQualityAndData(*star, row.rarity, row.heroType);
    }

    // Counts the awakening levels from 2 up to the first that this hero lacks. With 10 steps and a
    // share of 0.25 he gets 1 + 3 = 4.
    int steps = 0;
    while (RoleAssist::getJueXingPData(row.id, steps + 2)) ++steps;
    hero.jueXingLevel = 1 + int32_t(float(steps) * share + 0.5f);
    return hero;
}

static void equip(Player& p, const ROLE_ITEM_INFO& hero, const Rival& rival) {
    constexpr int heroLevelsForOne = 5;    // rivals spare the smith's silver
    for (const std::vector<Piece>& pieces : equipmentByClass()) {
        if (pieces.empty()) continue;
        // Strength is the index in the sorted list: 0 takes the first piece and 1 the last.
        const Piece& piece = pieces[size_t(rival.upTo(int32_t(pieces.size()) - 1))];
        const int top = Equip::getEquipQiangHuaMaxLevel(piece.strengthClass, p.level());
        // A hero of level 100 wears pieces of level 20, unless the class or the player's level
        // allows less. The owner is set on what `p.add` returns, which ties the piece to this
        // hero.
        p.add(newItem(piece.itemId, std::min<int>(hero.level / heroLevelsForOne, top))).ownerUuid = hero.uuid;
    }
}

// He chooses among a dozen heroes: the stronger he is, the rarer they are.
static void giveLineup(Player& p, const Rival& rival, Dice& dice) {
    const auto& all = heroesByRarity();
    const int32_t dozen = std::min(12, int32_t(all.size()));
    // A window of twelve slides along the list. With 50 heroes, strength 1 chooses from 38 to 49
    // and strength 0 from 0 to 11. With fewer than twelve the window is the whole list.
    const auto first = all.begin() + rival.upTo(int32_t(all.size()) - dozen);
    std::vector<const HeroTableData*> choice(first, first + dozen);

    const int32_t places = RoleAssist::getHeroCountOpenByPlayerLevel(p.level());
    for (uint8_t place = 1; place <= places && !choice.empty(); ++place) {
        const HeroTableData* row = dice.oneOf(choice);
        // Taken out so that no hero stands in two places. When the choice runs dry, the remaining
        // places stay empty.
        std::erase(choice, row);
        // At full strength the first place gets level 120 and the sixth 100. The weakest come to
        // 0, which is raised to 1 below.
        const int32_t level = rival.upTo(topLevel - 4 * (place - 1));    // the first places get the most care
        ROLE_ITEM_INFO hero = grownHero(*row, std::max(level, 1), rival.strength);
        hero.fightPos = place;
        // The hero goes into the bag first, because his pieces name the uuid of the hero returned
        // by `p.add`.
        equip(p, p.add(hero), rival);
    }
}

static int32_t levelOf(const Rival& rival) { return lowestLevel + rival.upTo(topLevel - lowestLevel); }

std::string nameOfRival(int32_t roleId) {
    const std::optional<Rival> rival = rivalWithId(roleId);
    return rival ? nameOf(rival->zone, rival->number) : "";
}
int32_t levelOfRival(int32_t roleId) {
    const std::optional<Rival> rival = rivalWithId(roleId);
    return rival ? levelOf(*rival) : 0;
}

// Tells each gate that he has won: its campaign, index, mode and stars. It has dice of its own, so that nothing else need be
// made.
template<class Won> static void playCampaigns(int32_t id, const Rival& rival, Won won) {
    constexpr int firstOffTheMap = 1000;
    std::vector<const PveCampaignTableData*> campaigns;
    for (auto [campaign, row] : PveCampaignTableData::dataMap)
        if (campaign < firstOffTheMap && row->level <= levelOf(rival)) campaigns.push_back(row);
    // At least one campaign if his level opens any, and never more than are open. With 30 open,
    // strength 0 plays 1 and strength 1 all 30, as the sum of 31 is cut.
    campaigns.resize(std::min(campaigns.size(), size_t(1 + rival.upTo(int32_t(campaigns.size())))));

    // Seeded from the id, but otherwise than in `makeRival`. So `starsOfRival` adds up the very
    // stars that `makeRival` hands out, without a player.
    Dice dice(~uint64_t(id));
    const auto stars = [&] { return uint8_t(dice.percent(rival.upTo(90)) ? 3 : dice.between(1, 2)); };
    for (const PveCampaignTableData* row : campaigns) {
        for (size_t gate = 0; gate < row->gates.size(); ++gate) won(uint16_t(row->id), uint8_t(gate), false, stars());
        // He is still busy with the last campaign, so its elite gates stay unplayed.
        if (row == campaigns.back()) break;
        for (size_t gate = 0; gate < row->eliteGates.size(); ++gate) won(uint16_t(row->id), uint8_t(gate), true, stars());
    }
}

int32_t starsOfRival(int32_t id) {
    int32_t sum = 0;
    playCampaigns(id, rivalWithId(id).value(), [&](uint16_t, uint8_t, bool, uint8_t stars) { sum += stars; });
    return sum;
}

static void giveLooks(Player& p, const Rival& rival, Dice& dice) {
    constexpr int32_t topVip = 8, tutorialSkipped = 99;
    p.rename(nameOf(rival.zone, rival.number));
    p.value(RV_LEVEL) = levelOf(rival);
    // The order of the draws matters: one more or one fewer before the head or the line-up would
    // change what follows for the same id.
    p.value(RV_VIP) = dice.between(0, rival.upTo(topVip));
    p.value(RV_GUIDE) = tutorialSkipped;
    const auto& heads = RoleHeadTableData::dataMap;
    if (heads.empty()) return;
    const RoleHeadTableData& head = *std::next(heads.begin(), dice.below(int(heads.size())))->second;
    p.value(RV_HEAD) = head.id;
    p.value(RV_SEX) = head.figureKind;
}

void makeRival(Player& p) {
    // The caller must pass a player with a rival's id, as `value()` throws for any other.
    const Rival rival = rivalWithId(p.id).value();
    Dice dice(uint64_t(p.id));
    const Dice::Use use(dice);    // he is the same whenever he is made
    giveLooks(p, rival, dice);
    // Only the line-up uses the strength in arms. Level, campaigns and the hooks go by the plain
    // one.
    giveLineup(p, rival.inArms(), dice);
    playCampaigns(p.id, rival, [&p](uint16_t campaign, uint8_t gate, bool elite, uint8_t stars) {
        CampaignInfo& played = p.role().campaigns[campaign];
        (elite ? played.eliteStars : played.stars)[gate] = stars;
    });
    onRivalMade.run(p, rival, dice);
}

}    // namespace server
