// The step that opens a page to which no button leads, or only with much luck, filled as a server could fill it: "closed
// PvpRankHistory".
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Activity/Games/StrawShop.h"
#include "Classes/GameMain/Heroes/SkillStar/skillNotices.h"
#include "Classes/GameMain/Pvp/Ladder/PvpRankRewardLayer.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/names/HubEntry.h"
#include "platform/PlayScript.h"
#include "protocol/brotherhood.h"
#include "protocol/citywarreport.h"
#include "protocol/rolestate.h"
#include "protocol/strawboats.h"

using namespace play;

// Two pages below show a weapon, and both take this id.
static constexpr int weapon = 170001;

// Stands for the server's answer on a season in progress: the player leads by 600 to 400 and has
// taken one reward. The contrast and the rewards page share it, so a change here shows in both.
static STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE season() {
    STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE season{.joined = true, .score = 600, .bestScore = 600, .rank = 2};
    season.winRewardsTaken = {1};
    season.enemy = {.serverName = "Luoyang", .name = "Zhao Yun", .level = 99, .power = 1234567, .figureId = 40001, .score = 400};
    return season;
}

static void openRankRewards() {
    auto* rewards = PvpRankRewardLayer::createInstance();
    // The data goes in before the layer is handed to the scene, so it has something to show when
    // it appears.
    rewards->setData(season());
    mainScene().enterPvpRankReward(rewards);
}

static void openRankHistory() {
    STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE history{.season = 5};
    for (int i = 0; i < 5; ++i)
        history.players.push_back({.zoneId = 1, .roleId = 7 + i, .name = "Zhao Yun", .serverName = "Luoyang"});
    mainScene().enterPvpRankHistory(history);
}

static STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS siegeDuels() {
    // One duel, won by side A, with both fighters filled in. The page of a single fight and the
    // list of results are both built from it, each from its own copy.
    return {.selfIsSideA = true,
            .guildNameA = "Wolves",
            .flagWordA = "W",
            .guildNameB = "Bears",
            .flagWordB = "B",
            .duels = {{.sideAWon = true,
                       .fighterA = {.roleId = 7, .name = "Zhao Yun", .figureId = 40001, .power = 1234567},
                       .fighterB = {.roleId = 8, .name = "Guan Yu", .figureId = 40001, .power = 1234567}}}};
}

static void improveGems(bool all) {
    // The page needs a gem that the player really owns. With none in the bag nothing opens, and
    // the step still passes; so a script has to provide one first.
    if (const auto& gems = Role::self()->bag.gems; !gems.empty()) mainScene().enterGemLvLayer(all, gems.begin()->second);
}

// Found by the exact name, capitals included. The entries are plain function pointers, so a lambda
// added here can't capture anything: what a page needs is made inside it, or taken from the
// player's bag.
static const std::map<std::string, void (*)()> pages{
    {"PvpRankContrast", [] { mainScene().enterPvpRankContrast(season(), 0); }},
    {"PvpRankRewardLayer", openRankRewards},
    {"PvpRankHistory", openRankHistory},
    {"PvpRankGroup", [] { mainScene().enterPvpRankGroup({.name = "The third group", .serverNames = {"Luoyang", "Jingzhou"}}); }},
    {"CollectDaGongItem", [] { mainScene().enterCollectDaGongItem({.kind = 5, .id = 722010, .count = 1}); }},
    {"CommSkillInfoLayer", [] { mainScene().enterSuperWeaponSkillLayer({.id = weapon}, 4); }},
    {"SuperWeaponStrengthenCCB",
     [] {
         // Members that aren't named here keep their defaults.
         const ShenBingInfoClient known{.id = weapon, .level = 8, .exp = 300, .slotB = 1, .skillB = 1, .slotC = 1};
         mainScene().enterSuperWeaponStrengthenCCB(known, 0, 1, 3, ShenbingSkillType(1), false);
     }},
    {"ZhaoxianLayer", [] { calls::enterPlainTavern(); }},
    {"Activitycaochuanduihuantip", [] { askForOneExchange({}); }},
    {"Activity_Vipjiangli", [] { openHubAt(HubEntry::VipDayGift); }},
    {"Activity_chongzhi_chengzhangCCB", [] { openHubAt(HubEntry::RechargeGrowthPlan); }},
    {"PlayerRushPanel", [] { openHubAt(HubEntry::PlayerRush); }},
    {"PeachGarden_ReflashRecord", [] { mainScene().enterPeachGardenReflashRecord({{{.name = "Zhao Yun"}}}); }},
    {"SkillStarOpen",
     [] {
         // The id has to be put in first: announceSkills takes no argument and can only tell of
         // what is already waiting.
         insertSkillID(22);
         announceSkills();
     }},
    {"GemstoneLVUP", [] { improveGems(false); }},
    {"GemstoneBatchLVUP", [] { improveGems(true); }},
    {"PveGateQuickFightInfoCCB1",
     [] {
         // The item isn't among the arguments of the call below, so it is left with the role's
         // screens before the page is run.
         role<RoleScreens>().farmedTributeItem = 50010;
         mainScene().runPveQuickFight(4, 0, 1, false, -1);
     }},
    {"EquipRecycleLayer_fastSellTip",
     [] {
         // Like the gems, this takes the first weapon in the bag, by its id, and opens nothing
         // when there is none.
         if (const auto& weapons = Role::self()->bag.shenBings; !weapons.empty())
             mainScene().enterEquipRecycleLayer_fastSellTip({weapons.begin()->first});
     }},
    {"PveChoose3",
     [] {
         // A tutorial step made by hand instead of one read from the table. It has two branches,
         // so that there is something to choose between.
         GuideTableData step;
         step.plotId = 10001;
         step.branches = {1, 2};
         GuideBranchStoryLayer::create(step);
     }},
    {"Siegelord_FightiongSet_Fight", [] { mainScene().enterSiegelordFightiongSetFight(siegeDuels()); }},
    {"Siegelord_ResultList_FightResult", [] { mainScene().enterSiegelordFightResultList({.fight = siegeDuels()}, 0); }},
    {"Siegelord_Defense_2Btn", [] { mainScene().enterSiegelordDefenseRemoveorInfo(20, 4, {100, 300}); }},
};

static void closed(const Words& w) {
    // An unknown name throws. That a page really came up isn't checked: after the opener there is
    // just the usual rest, in which it can appear.
    const auto page = pages.find(w.text(0));
    if (page == pages.end()) throw Trouble("there is no such page");
    page->second();
    wait(rest);
}

// Nothing here refers to this object; it does its work by being constructed when the program
// starts.
static const Steps steps{{"closed", "PAGE", closed}};
