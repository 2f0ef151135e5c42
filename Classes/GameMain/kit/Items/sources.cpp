/*
 * Tells whether a place that yields an item is open, leads the player there and later brings him
 * back. The table of kinds holds how to go and what must be fulfilled; isOpen and goTo both look
 * up a row and ask admits, so they judge alike and differ only in when a message appears. goTo
 * turns the sourceScreen in RoleScreens into a returnTarget, and returnEnterLayer clears both when
 * it leads back.
 */
#include "Classes/GameMain/kit/Items/sources.h"

#include "Classes/Core/role/GuildDots.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/DungeonRules.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"

namespace {

using Source = const ItemSource&;
using Scene = GameMainScene&;

// ---- Gates of the campaign

bool isGateOpen(Source s) {
    if (s.anyGate) return true;
    // A campaign without a record counts as closed, whatever its gate.
    const CampaignInfo* record = findIn(Role::self()->campaigns, uint16_t(s.target));
    if (!record) return false;
    // The first gate depends on the campaign before it, and campaign 1 has none before it.
    if (s.secondTarget == 1) return s.target == 1 || isCampaignClear(s.target - 1);
    // Gates count from 1 in a source and from 0 in the role. Gate 5 is open once index 3, the
    // fourth gate, has been passed. A gate of 0 is never open.
    return s.secondTarget > 1 && Role::self()->isPassTheGampaignGate(s.target, s.secondTarget - 2, false);
}

bool isEliteClear(int campaign) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    // Passing the last elite gate stands for the whole campaign: with 8 gates that is index 7. The
    // final true asks for the elite gates instead of the normal ones.
    return row && Role::self()->isPassTheGampaignGate(campaign, int(row->eliteGates.size()) - 1, true);
}

bool isEliteGateOpen(Source s) {
    // Campaign 3 needs the elite gates of 2 and the normal ones of 3. Campaign 1 needs neither,
    // only the open function. Which gate inside the campaign is meant isn't looked at.
    const bool reached = s.target < 2 || (isEliteClear(s.target - 1) && isCampaignClear(s.target));
    return reached && FunctionInterface::isBuildingOpen(Building::EliteCampaign, false);
}

void enterGate(Scene scene, Source s) {
    const bool elite = s.kind == ItemSource::EliteGate;
    scene.resetPopNode(128);
    // The campaign's layer is entered before the call that picks a city or gate. The gate is
    // handed over counted from 0.
    scene.enterPveLayer(elite);
    if (s.anyGate) calls::showNewestCity();
    else calls::enterCampaignGate(s.target, s.secondTarget - 1, elite);
}

// ---- Other places

constexpr BuildingType nowhere{-1};

// The function behind a place's target. Others have the one given last.
BuildingType byTarget(Source s, std::initializer_list<std::pair<int, BuildingType>> functions, BuildingType others) {
    const auto found = std::ranges::find(functions, s.target, &std::pair<int, BuildingType>::first);
    return found != functions.end() ? found->second : others;
}

// A shop that isn't listed has None, so no function has to be open for it: shop 1 passes, while
// shop 2 waits for the arena.
BuildingType shopFunction(Source s) {
    return byTarget(
        s, {{2, Building::Arena}, {5, Building::Contest}, {3, Building::DemonGod}, {6, Building::Peak}, {8, Building::Peak}},
        Building::None);
}
// Here an unknown target is nowhere, which admits treats as closed. Tower 4 can't be reached,
// whatever functions are open.
BuildingType towerFunction(Source s) {
    return byTarget(
        s, {{0, Building::TowerClimb}, {1, Building::TowerClimb2}, {2, Building::TowerClimb3}, {3, Building::TowerClimb4}},
        nowhere);
}
BuildingType recyclingFunction(Source s) { return byTarget(s, {{1, Building::Smith}, {2, Building::DivineWeapons}}, nowhere); }
// Turns a fixed function into one that takes a source, so that the table can hold both sorts in
// the same column.
template<const BuildingType& function> BuildingType just(Source) { return function; }

bool isDungeonOfToday(Source s) {
    // Targets count from 1, so target 2 reads entry 1. The range is tested first, because the
    // entry holds the member of today's information that is read.
    return s.target >= 1 && s.target <= std::ssize(dungeons()) &&
           role<RoleDailyDungeon>().dailyEventInfo.*dungeons()[size_t(s.target - 1)].open;
}

bool hasMetOpponent(Source s) {
    const CaiQuanXiaoHaoTableData* opponent = CaiQuanXiaoHaoTableData::getById(s.target);
    return opponent && std::ranges::count(role<RoleHandbook>().handbookActiveHeroes, opponent->hero);
}

bool isInGuild(Source) { return role<RoleGuild>().guild.common.guildId != 0; }

// Two things are asked here, membership and the guild's own progress. That the player has the
// guild function at all is tested apart from this, in admits.
template<const BuildingType& function> bool guildHas(Source s) { return isInGuild(s) && guilds::hasOpened(function); }

bool reachesRaidMap(Source s) {
    const TreasureFightTableData* map = TreasureFightTableData::getById(s.target);
    return map && Role::self()->GetRoleValue(RV_LEVEL) >= map->level;
}

template<GuildPlace place> void enterGuild(Scene scene, Source) {
    scene.enterAssociationLayer();
    calls::enterGuildPlace(place);
}

void enterTower(Scene scene, Source s) {
    scene.enterPvpTowerFightLayer(s.target);
    // Towers count from 0 and their doors from 1: tower 0 has door 1.
    calls::enterTowerDoor(s.target + 1);
}

void enterDungeon(Scene scene, Source s) {
    scene.enterActivityDaLayer();
    calls::enterDungeon(s.target);
}

void enterRaidMap(Scene scene, Source s) {
    scene.enterPvpCityChooseLayer();
    calls::enterRaidMap(s.target);
}

void enterGuessingGame(Scene scene, Source) {
    // Cleared before the message goes out, so an opponent set by an earlier challengeOpponent
    // doesn't remain.
    role<RoleGameEvents>().pendingOpponent = 0;
    scene.sendCaiQuanMessage();
}

void challengeOpponent(Scene scene, Source s) {
    role<RoleGameEvents>().pendingOpponent = role<RoleGameEvents>().currentOpponent = s.target;
    scene.sendCaiQuanMessage();
}

// One way to get an item. A new kind needs a row in the table below and nothing else, unless it
// has conditions or steps of its own.
struct SourceKind {
    int kind;
    void (*go)(Scene, Source);
    BuildingType (*function)(Source);                       // that has to be open
    bool (*holds)(Source) = nullptr;                        // besides
    // isOpen tells only with Always, goTo with Always and OnGo. This concerns the closed function
    // alone: admits gives no message of its own when holds fails.
    enum Telling { OnGo, Never, Always } telling = OnGo;    // when the player reads that the function is closed
};

using enum GuildPlace;
// Rows are found by their number, so their order is free, but a number must not occur twice: the
// first would win. A row without holds has no condition besides its function.
constexpr SourceKind kinds[] = {
    {ItemSource::Gate, enterGate, just<Building::None>, isGateOpen},
    {ItemSource::EliteGate, enterGate, just<Building::None>, isEliteGateOpen},
    {3, [](Scene scene, Source s) { scene.enterShopLayer(s.target); }, shopFunction},
    {4, [](Scene scene, Source) { scene.enterZhaoxianLayer(2); }, just<Building::Recruitment>},
    {5, enterTower, towerFunction},
    {6, [](Scene scene, Source) { scene.enterCollectLayer(true); }, just<Building::Levy>},
    {7, [](Scene scene, Source) { scene.enterPayTributeLayer(); }, just<Building::Tribute>},
    {8, enterDungeon, just<Building::Dungeons>, isDungeonOfToday, SourceKind::Never},
    {9, challengeOpponent, just<Building::GuessingGame>, hasMetOpponent, SourceKind::Never},
    {10, enterGuild<Stage>, just<Building::Guild>, isInGuild},
    {11, enterGuild<Store>, just<Building::Guild>, isInGuild},
    {12, enterGuild<Campaign>, just<Building::Guild>, isInGuild},
    {13, enterGuild<BeastWorship>, just<Building::Guild>, guildHas<Building::GuildBeastPrayer>},
    {14, enterGuild<BeastChallenge>, just<Building::Guild>, guildHas<Building::GuildBeastChallenge>},
    {15, enterRaidMap, just<Building::TreasureRaid>, reachesRaidMap, SourceKind::Never},
    {16, [](Scene scene, Source) { scene.enterBaoWuMysteryLayer(); }, just<Building::TreasureRaid>},
    {17, enterGuessingGame, just<Building::GuessingGame>},
    {18, [](Scene scene, Source) { scene.enterHeroStory(); }, just<Building::DivineWeapons>, nullptr, SourceKind::Always},
    {19, [](Scene scene, Source s) { scene.enterEquipRecycle(true, s.target - 1, s.secondTarget - 1); }, recyclingFunction,
     nullptr, SourceKind::Never},
    {20, enterGuild<Donation>, just<Building::Guild>, isInGuild},
};

const SourceKind* kindOf(Source s) {
    const auto found = std::ranges::find(kinds, s.kind, &SourceKind::kind);
    return found != std::end(kinds) ? found : nullptr;
}

bool admits(const SourceKind& kind, Source s, bool tell) {
    const BuildingType function = kind.function(s);
    // The silent conditions come first, so a player who fails them isn't also told that the
    // function is closed. None then passes without asking anything.
    if (function == nowhere || (kind.holds && !kind.holds(s))) return false;
    return function == Building::None || FunctionInterface::isFunctionOpened(function, tell);
}

}    // namespace

bool isOpen(const ItemSource& source) {
    const SourceKind* kind = kindOf(source);
    return kind && admits(*kind, source, kind->telling == SourceKind::Always);
}

EliteAttempts eliteAttemptsAt(const ItemSource& source) {
    const int allowed = RoleAssist::getJingyingChuangguanNum(Role::self()->GetRoleValue(RV_VIP));
    const CampaignInfo* record = findIn(Role::self()->campaigns, uint16_t(source.target));
    // Fights are kept by gate, counted from 0. Without a record, none has been used.
    const int used = record ? valueIn(record->eliteFights, uint8_t(source.secondTarget - 1)) : 0;
    // More fights than allowed count as all used: 5 of 3 leaves 0. The max keeps the upper bound
    // from falling below 0, which std::clamp doesn't permit.
    return {allowed - std::clamp(used, 0, std::max(allowed, 0)), allowed};
}

void goTo(const ItemSource& source) {
    constexpr int fromHeroGrowth = 1, fromBag = 2, fromPieces = 3;
    const SourceKind* kind = kindOf(source);
    if (!kind) return;
    const bool open = admits(*kind, source, kind->telling != SourceKind::Never);
    // A closed gate of a campaign ends here and leaves returnTarget as it was. Other closed places
    // go on and still set it below, without opening anything.
    if (!open && source.kind <= ItemSource::EliteGate) return;
    // Only normal gates are held to the campaign's level; for the other kinds the pointer stays
    // null and the test is skipped.
    const PveCampaignTableData* campaign =
        source.kind == ItemSource::Gate ? PveCampaignTableData::getById(source.target) : nullptr;
    if (campaign && !levelFrom(campaign->level)) return;

    RoleScreens& screens = role<RoleScreens>();
    // Read before going and turned into a target only afterwards. returnEnterLayer sets both
    // fields to 0, so a target set earlier would be lost if the way there passed through it.
    const int from = screens.sourceScreen;
    if (open) kind->go(mainScene(), source);
    if (from == fromHeroGrowth) screens.returnTarget = ToHeroGrowth;
    if (from == fromBag) screens.returnTarget = ToBag;
    if (from == fromPieces) screens.returnTarget = ToPieces;
}

// ---- The way back

static void returnToPeak(GameMainScene& scene) {
    // Two phases lead to the last champion and two to the current state of the contest. Any other
    // phase ends on the main page.
    const int phase = finalLadder::CheckTopPeakState();
    if (phase == finalLadder::Eve || phase == finalLadder::Over) scene.GetPeakLastChampoin();
    else if (phase == finalLadder::Fights || phase == finalLadder::Worship) scene.GetPvpPeakInfo(0);
    else scene.enterMainPage();
}

// Also to one who isn't in the line-up. He may be gone by now.
static void returnToGrowth(GameMainScene& scene, int64_t uuid) {
    const std::vector<Hero*> lineup = Role::self()->getChosedHeroArray();
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // If the hero is gone, the first of the line-up takes his place; with an empty line-up only
    // the main page is left.
    if (!hero && !lineup.empty()) hero = lineup.front();
    if (hero) scene.enterFightHeroUPAll(hero->info.uuid);
    else scene.enterMainPage();
}

// It is forgotten first: the main page would lead here again.
void GameMainScene::returnEnterLayer(int target) {
    role<RoleScreens>().returnTarget = role<RoleScreens>().sourceScreen = 0;
    // Taken and cleared for every target, not only for growth, so that a hero remembered now can't
    // turn up on a later return.
    const int64_t hero = std::exchange(role<RoleHeroes>().returnHeroUUID, 0);
    // A target whose function is closed enters nothing here, and neither does 0.
    if (target == ToRecruitment && functionOpen(Building::Recruitment)) enterZhaoxianLayer(2);
    if (target == ToHeroGrowth) returnToGrowth(*this, hero);
    if (target == ToBag && functionOpen(Building::Bag)) selectBag(2, true);
    if (target == ToPieces && functionOpen(Building::Bag)) selectBag(4, true);
    if (target == ToChampionship && functionOpen(Building::Championship)) enterPvpTopBattleLayerReq();
    if (target == ToPeak) returnToPeak(*this);
}
