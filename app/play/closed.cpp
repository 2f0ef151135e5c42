// The step that opens a page to which no button leads, filled as a server could fill it: "closed PvpRankHistory".
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/Activity/Games/StrawShop.h"
#include "Classes/GameMain/Pvp/Ladder/PvpRankRewardLayer.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "platform/PlayScript.h"
#include "protocol/rolestate.h"

using namespace play;

static constexpr int weapon = 170001;

static STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE season() {
    STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE season{.joined = true, .score = 600, .bestScore = 600, .rank = 2};
    season.winRewardsTaken = {1};
    season.enemy = {.serverName = "Luoyang", .name = "Zhao Yun", .level = 99, .power = 1234567, .figureId = 40001, .score = 400};
    return season;
}

static void openRankRewards() {
    auto* rewards = PvpRankRewardLayer::createInstance();
    rewards->setData(season());
    mainScene().enterPvpRankReward(rewards);
}

static void openRankHistory() {
    STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE history{.season = 5};
    for (int i = 0; i < 5; ++i)
        history.players.push_back({.zoneId = 1, .roleId = 7 + i, .name = "Zhao Yun", .serverName = "Luoyang"});
    mainScene().enterPvpRankHistory(history);
}

static const std::map<std::string, void (*)()> pages{
    {"PvpRankContrast", [] { mainScene().enterPvpRankContrast(season(), 0); }},
    {"PvpRankRewardLayer", openRankRewards},
    {"PvpRankHistory", openRankHistory},
    {"PvpRankGroup",
     [] {
         mainScene().enterPvpRankGroup({.name = "The third group", .serverNames = {"Luoyang", "Jingzhou"}});
     }},
    {"CollectDaGongItem", [] { mainScene().enterCollectDaGongItem({.kind = 5, .id = 722010, .count = 1}); }},
    {"CommSkillInfoLayer", [] { mainScene().enterSuperWeaponSkillLayer({.id = weapon}, 4); }},
    {"SuperWeaponStrengthenCCB",
     [] {
         const ShenBingInfoClient known{.id = weapon, .level = 8, .exp = 300, .slotB = 1, .skillB = 1, .slotC = 1};
         mainScene().enterSuperWeaponStrengthenCCB(known, 0, 1, 3, ShenbingSkillType(1), false);
     }},
    {"ZhaoxianLayer", [] { calls::enterPlainTavern(); }},
    {"Activitycaochuanduihuantip",
     [] {
         if (const auto& offers = role<RoleGameEvents>().strawOffers; !offers.empty()) askForOneExchange(offers.front());
     }},
};

static void closed(const Words& w) {
    const auto page = pages.find(w.text(0));
    if (page == pages.end()) throw Trouble("there is no such page");
    page->second();
    wait(rest);
}

static const Steps steps{{"closed", "PAGE", closed}};
