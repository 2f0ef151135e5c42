// What the player asks of the scene. Most of it: the "go" button of a task leads to where it can be done.
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Estate.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/scene/calls/Shop.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/TaskType.h"
#include "protocol/campaign.h"

namespace {

using Scene = GameMainScene&;
using Task = const AchievementTableData&;

// Opens the ordinary campaign page and then the given gate on it. The false in both calls selects
// the ordinary campaigns; the elite row in the table below passes true to both.
void openGate(Scene scene, int campaign, int gate) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    // A player exactly at the row's level gets through: with 30 in the row, level 29 is refused
    // and told 30. A campaign that isn't in the table skips this check and goes on to the page.
    if (row && Role::self()->GetRoleValue(RV_LEVEL) < row->level) return game.refuse("PVP_BUTTON_OPEN_BY_LEVEL", row->level);
    scene.enterPveLayer(false);
    calls::enterCampaignGate(campaign, gate, false);
}

void openNextGate(Scene scene, Task) {
    const auto& campaigns = Role::self()->campaigns;
    // A player without any campaign on record is led to campaign 1, gate 0. The check must come
    // first, because rbegin() of an empty container can't be read.
    if (campaigns.empty()) return openGate(scene, 1, 0);
    const auto& [campaign, record] = *campaigns.rbegin();
    // The number of entries in stars serves as the gate to open: with five entries it asks for
    // gate 5, just as no record at all asks for gate 0.
    openGate(scene, campaign, int(record.stars.size()));
}

constexpr int heroUpGuide = 32;    // this step of the tutorial shows the hero who joined last

// An empty line-up leads nowhere and gives no notice. Otherwise the first hero of the line-up is
// opened, except in the tutorial step above, which takes the last one.
void openFirstHero(Scene scene, Task) {
    const std::vector<Hero*> heroes = Role::self()->getChosedHeroArray();
    if (!heroes.empty())
        scene.enterFightHeroUPAll((scene.runningGuide() == heroUpGuide ? heroes.back() : heroes.front())->info.uuid);
}

void openHero(Scene scene, Task task) {
    // Heroes are tried in the role's sorted order, so when several share the itemId the one sorted
    // first is opened. The return also keeps the refusal below for the case that none matches.
    for (const Hero* hero : Role::self()->getSortHeroVector())
        if (hero->info.itemId == task.parameter1) return scene.enterFightHeroUPAll(hero->info.uuid);
    game.refuse("NO_HAVE_TIPS1");
}

// Gives a new list on every call, sorted by the role's own comparison. Only the pointers are
// copied, so the weapons are the role's and the list should not be kept beyond the use at hand.
std::vector<ShenBing*> weapons() {
    std::vector<ShenBing*> sorted;
    for (const auto& [uuid, weapon] : Role::self()->getAllShenBing()) sorted.push_back(weapon);
    std::ranges::sort(sorted, Role::SortShenBingFunction);
    return sorted;
}

void openWeapon(Scene scene, Task task) {
    // The sorting counts here too: of two weapons with the wanted itemId, the one that sorts first
    // is opened.
    for (const ShenBing* weapon : weapons())
        if (weapon->info.itemId == task.parameter1) return scene.enterSuperWeapon(weapon->info.uuid);
    game.refuse("NO_HAVE_TIPS2");
}

void openBestWeapon(Scene scene, Task) {
    const std::vector<ShenBing*> sorted = weapons();
    // front() of an empty vector is undefined, so this check has to stand before it.
    if (sorted.empty()) return game.refuse("NO_HAVE_TIPS3");
    scene.enterSuperWeapon(sorted.front()->info.uuid);
}

void openArtifact(Scene scene, Task) {
    // As long as a single artifact is lacking the first screen is opened; the other needs
    // ownsAll() to be true.
    if (!artifacts::ownsAll()) scene.enterGodEquipLayer(1);
    else scene.enterGodEquipUPLayer();
}

void openHeroStory(Scene scene, Task) {
    noteVisit(Role::getHeroStoryKey());
    scene.enterHeroStory();
}

// The screen counts towers from 0 and the door from 1: tower 0 goes with door 1, and tower 1 with
// door 2.
void openTower(Scene scene, int tower) {
    scene.enterPvpTowerFightLayer(tower);
    calls::enterTowerDoor(tower + 1);
}

// What the task counts, the feature that must be open, and the way there. Types that aren't listed lead nowhere. Those without a
// name are known by their way alone: no task has them today.
struct Jump {
    // One row can serve several task types, which are compared with the type in the task's table
    // row.
    std::vector<int> types;
    // Building::None means that no feature is asked for, and the way is open at any time.
    BuildingType feature;
    // A plain function pointer, so the lambdas in the table can't capture anything. What they need
    // has to come from the scene or from the task's parameters.
    void (*open)(Scene, Task);
};

using namespace TaskType;

// The rows are searched from top to bottom, so a type that stood in two rows would go to the upper
// one whenever its feature is open. A new task type needs an entry here before its button does
// anything. Rows that use the task's parameters rely on their meaning for that type: CampaignStars
// with parameters 3 and 5 opens gate 5 of campaign 3, while openHero() compares parameter1 with an
// itemId.
const Jump jumps[] = {
    {{CampaignStars, GateStars}, Building::Campaign, [](Scene s, Task t) { openGate(s, t.parameter1, t.parameter2); }},
    {{53}, Building::Campaign, openNextGate},
    {{RoleLevel, GatesWon, GateStarsToo, 56, 72}, Building::Campaign, [](Scene s, Task) { s.enterPveLayer(false); }},
    {{EliteGatesWon}, Building::EliteCampaign, [](Scene s, Task) { s.enterPveLayer(true); }},
    {{EliteGateStars},
     Building::EliteCampaign,
     [](Scene s, Task t) { s.enterPveLayer(true), calls::enterCampaignGate(t.parameter1, t.parameter2, true); }},
    {{Recharge, TavernGifts, WeekCard, MonthCard, LifetimeCard},
     Building::None,
     [](Scene s, Task) { s.enterMallRecharge(true); }},
    {{Spending}, Building::Mall, [](Scene s, Task) { s.enterShangchengLayer(), s.selectMallTab(int(MallTab::Props)); }},
    {{HeroesOfRarity, Recruits, HeroesHeld, 62}, Building::Recruitment, [](Scene s, Task) { s.enterZhaoxianLayer(2); }},
    {{LeviesToday, Levies, 35, 41, 119}, Building::Levy, [](Scene s, Task) { s.enterCollectLayer(true); }},
    {{HighestHeroLevel, HeroLevelUps, HeroStarUps, HeroesOfLevel}, Building::None, openFirstHero},
    {{OneHeroOfLevel, OneHeroOfStar, OneHeroAwakened, OneHeroUncounted}, Building::None, openHero},
    {{HighestEquipLevel, EquipLevelUps, EquipsOfLevel, HeroesOfStar, HeroesAwakened, 73, 80},
     Building::Bag,
     [](Scene s, Task) { s.enterFightHeroInfo(0); }},
    {{HeroesLinedUp}, Building::Heroes, [](Scene s, Task) { s.selectHero(); }},
    {{ItemsSold, EquipsOfStar}, Building::Bag, [](Scene s, Task) { s.selectBag(1, false); }},
    {{GiftsOpened}, Building::Bag, [](Scene s, Task) { s.selectBag(2, false); }},
    {{TreasuresOfLevel, TreasureLevelUps}, Building::Bag, [](Scene s, Task) { s.selectBag(3, false); }},
    {{TowersOfStep, TowerLevelUps}, Building::DrillGround, [](Scene s, Task) { s.selectTowerStrength(); }},
    {{ContestFights}, Building::Contest, [](Scene s, Task) { s.enterPvpContest(1); }},
    {{ArenaFights, ArenaWins, ArenaRank}, Building::Arena, [](Scene s, Task) { s.selectPvp(true); }},
    {{GuildFightsToday, GuildDonations, GuildWorships, GuildBeastFights, GuildCampaignFights, GuildBeastOffers, GuildJoined, 71,
      83},
     Building::Guild,
     [](Scene s, Task) { s.enterAssociationLayer(); }},
    {{28, 36}, Building::Events, [](Scene s, Task) { s.enterActivityLayer(); }},
    {{FlowersSent}, Building::Friends, [](Scene s, Task) { s.enterFriends(0); }},
    {{32}, Building::Tribute, [](Scene s, Task) { s.enterPayTributeLayer(); }},
    {{TowerClimbFights, TowerFloor}, Building::TowerClimb, [](Scene s, Task) { openTower(s, 0); }},
    {{Tower2Floor}, Building::TowerClimb2, [](Scene s, Task) { openTower(s, 1); }},
    {{DungeonsWon}, Building::Dungeons, [](Scene s, Task) { s.enterActivityDaLayer(); }},
    {{MallPurchases}, Building::None, [](Scene s, Task) { s.enterShopLayer(1); }},
    {{96}, Building::None, [](Scene s, Task) { s.enterShopLayer(2); }},
    {{RunesOfGrade, 95}, Building::None, [](Scene s, Task) { s.enterShopLayer(5); }},
    {{105}, Building::None, [](Scene s, Task) { s.enterShopLayer(0); }},
    {{EquipBoxesOpened, EquipsOfQuality, SuitPieces, 59, 67},
     Building::Smith,
     [](Scene s, Task) { s.enterEquipRecycle(true, 0, 0); }},
    {{WeaponBoxesOpened, WeaponsOfKind, WeaponsUpToKind, 107},
     Building::DivineWeapons,
     [](Scene s, Task) { s.enterEquipRecycle(true, 1, 0); }},
    {{DemonGodFights, DemonGodRank, DemonGodRankToo, 70}, Building::DemonGod, [](Scene s, Task) { s.enterMonsterLayer(); }},
    {{TaskClaimed}, Building::Tasks, [](Scene s, Task) { s.enterTaskLayer(true, 0); }},
    {{54}, Building::GuessingGame, [](Scene s, Task) { s.sendCaiQuanMessage(); }},
    {{ArtifactLevel}, Building::Artifacts, openArtifact},
    {{HeroStoryFights, HeroStoryRank}, Building::DivineWeapons, openHeroStory},
    {{TreasureRaidFights, TreasuresOfQuality}, Building::TreasureRaid, [](Scene s, Task) { s.enterPvpCityChooseLayer(); }},
    {{SecretPathSearches}, Building::TreasureRaid, [](Scene s, Task) { s.enterBaoWuMysteryLayer(); }},
    {{HandbookHeroes, HeroesLoved}, Building::Handbook, [](Scene s, Task) { s.enterFarmousHeroLayer(); }},
    {{HeadsUnlocked}, Building::None, [](Scene s, Task) { s.enterChangeHeadImage(); }},
    {{OneWeaponOfLevel, OneWeaponAwakened}, Building::None, openWeapon},
    {{WeaponsOfKindOfLevel, WeaponsUpToKindOfLevel, WeaponSteps, WeaponsOfKindAwakened, WeaponsUpToKindAwakened},
     Building::None,
     openBestWeapon},
};

}    // namespace

// Finds the task's table row, then follows the first jump that lists its type and has its feature
// open. It does nothing for an unknown id, for a type without a jump, or when the feature is
// closed.
void Role::taskJumpLayer(int taskId) {
    const AchievementTableData* task = AchievementTableData::getById(taskId);
    if (!task) return;
    // The order of the tests matters: the feature is asked about only after the type has matched,
    // so rows for other tasks never call isFunctionOpened(). It gets true here and false in
    // isTaskOpen(), which only wants the answer. A closed feature doesn't end the loop; the rows
    // below are still tried.
    for (const Jump& jump : jumps)
        if (std::ranges::count(jump.types, task->type) &&
            (jump.feature == Building::None || FunctionInterface::isFunctionOpened(jump.feature, true)))
            return jump.open(mainScene(), *task);
}

// A task counts as closed as soon as one row lists its type with a feature that isn't open.
// Everything else counts as open: Recharge, because its row asks for Building::None, and also a
// type that no row lists, although its button leads nowhere. The result therefore doesn't promise
// that taskJumpLayer() will open a screen.
bool calls::isTaskOpen(const AchievementTableData& task) {
    // none_of() stops at the first row that closes the task, and gives true when it has found
    // none.
    return std::ranges::none_of(jumps, [&](const Jump& jump) {
        return std::ranges::count(jump.types, task.type) && jump.feature != Building::None &&
               !FunctionInterface::isFunctionOpened(jump.feature, false);
    });
}

// The variable exists for the sake of its initializer, which runs during static initialization and
// fills the hooks in game. Code that knows only game can reach the main scene through them. Each
// hook calls mainScene() when it is used and not when it is set, so no scene has to exist yet at
// this point.
static const bool hooked = [] {
    game.titlesSeen = [] { mainScene().RefreshRoleInfoLayer(); };
    // Being static, this can be named inside the lambda below without a capture.
    static constexpr ConsumeTipsType lacksIngots = 12;
    game.offerRecharge = [](int64_t price) { pay({.kind = lacksIngots, .amount = price}); };
    game.showItem = [](int itemId, int popLayer) { mainScene().enterItemInfo(itemId, 1, popLayer); };
    game.placeHero = [](int64_t uuid, int place, int kind) {
        // Only kind 1 uses the place, which NCSelectHero() sends as a single byte. The other kinds
        // ignore it and pass on just whether they are 5: kind 5 gives true, kind 3 gives false.
        if (kind == 1) mainScene().NCSelectHero(uuid, place);
        else calls::placeBesideLineUp(uuid, kind == 5);
    };
    return true;
}();
