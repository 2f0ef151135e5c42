// To the city, back from a battle, and out of the game.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/GameMain/widgets/NewPublicManager.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"
#include "protocol/guildcampaign.h"
#include "protocol/timehero.h"
#include "stage/Director.h"

// ---- The city page

void GameMainScene::enterMainPage(bool withAction, bool noAutoPopup) {
    if (const int target = role<RoleScreens>().returnTarget; target > 0) return returnEnterLayer(target);
    if (ui->showNextOpening()) return;

    setPopNodeSpriteShow(true);
    setHeroNodeHide();
    Node* city = ui->at(Piece::City);
    if (city) {
        calls::cameToTheCity();
        city->setVisible(true);
        showCityPage();
        NewPublicManager::onShowPublic();    // what was announced while the game was loading
        if (withAction) runEnterActionByBlackLayer();
        Role::self()->updateChengzhangjihua();    // some end with the day or the hour
        refreshCityTips();
    }
    showBar(true);
    setCurrentLayerState(Page::City);
    showMenu(true);

    const bool guided = NodeNameLayer::isGuideLayerVisible(city);
    bool popped = noAutoPopup || guided;
    if (!guided && enterZhouNianQing()) popped = true;
    if (popFirstRecharge(guided, popped)) popped = true;

    if (role<RoleBrotherhood>().brothers.state != 1) request(STRUCT_NC_BROTHERS_UI{});
    if (!popped) autoShowLimitPack(0);
}

// Whoever has not recharged yet is offered the first gift: once after a login, and when he comes back on his first day.
bool GameMainScene::popFirstRecharge(bool guided, bool popped) {
    const FirstRechargeData& recharge = role<RoleEvents>().activityBlock.firstRecharge;
    bool offers = recharge.firstTime > 0 && recharge.firstTaken.empty() && !guided && !sShowFirstLayer &&
                  ui->firstRechargeMayPop && !ui->buildingOpens;

    const auto* layer = dynamic_cast<const NodeNameLayer*>(ui->at(Piece::City));
    if (ui->reloginUnchecked && layer && layer->isGuidePass()) {
        ui->reloginUnchecked = false;
        const std::string key = format("firstRelogin%d", Role::self()->roleId);
        const int logins = userDefaults().getInt(key);
        if (logins < 2) userDefaults().setInt(key, logins + 1);
        constexpr int day = 86400;
        const bool firstDay = TimeOffSetManager::getServerUTCSecond() / day == role<RoleEvents>().roleStartTime / day;
        if (logins == 1 && firstDay && recharge.firstTime == 0 && !sShowFirstLayer && !popped) offers = true;
    }
    if (!offers) return false;
    if (PopNodeLayer* second = ui->popLayer(2)) second->hideNoAction();
    enterFirstRechargeLayer();
    ui->firstRechargeMayPop = false;
    return sShowFirstLayer = true;
}

void calls::noteOpenings(int level) {
    std::vector<int>& waiting = mainScene().ui->openings;
    for (const auto& [id, row] : BuildingOpenTableData::dataMap)
        if (row->level == level && level > 1 && !row->button.empty() && !std::ranges::count(waiting, id)) waiting.push_back(id);
}

void calls::forgetOpening(BuildingType building) { std::erase(mainScene().ui->openings, int(building)); }

// One building shows itself at once, and each other one when he comes to the city again.
bool GameMainScene::checkLevelOpenAction() {
    calls::noteOpenings(Role::self()->GetRoleValue(RV_LEVEL));
    return ui->showNextOpening();
}

// One that also asks for a gate of the campaign waits for that.
bool GameMainScene::Interface::showNextOpening() {
    const auto next =
        std::ranges::find_if(openings, [](int id) { return FunctionInterface::isBuildingOpen(BuildingType{id}, false); });
    if (buildingOpens || next == openings.end()) return false;
    const int id = *next;
    openings.erase(next);
    buildingOpens = true;
    role<RoleTutorial>().m_CanGuild = false;    // until its animation ends
    mainScene().enterMainPage(false, true);
    if (const auto* row = BuildingOpenTableData::getById(id)) mainScene().playOpenSpine(*row);
    buildingOpens = false;
    return true;
}

// ---- Back from a battle

// Ends the battle scene, and makes the screens again that had to make room for it. False when the player has logged out
// meanwhile: there is nothing to return to.
bool GameMainScene::returnFromBattle() {
    if (!ui->at(Piece::City)) return false;
    for (int i = 0; i < int(Piece::Count) && !loadCanReleaseItemInterface(); ++i) {}
    if (!loadCanReleaseItemInterface()) logError("scene", "a screen can't be built again after the battle");
    bFighting = false;
    if (stage::director().next() != scene() && stage::director().below()) stage::director().pop();
    scene()->setVisible(true);
    if (std::exchange(ui->dayBeganInBattle, false)) broadcast(dayChanged);
    return true;
}

void GameMainScene::exitPve() {
    FightResources::releaseFightSound();
    if (!returnFromBattle()) return;
    RoleCityFight& cities = role<RoleCityFight>();
    RoleGuild& guild = role<RoleGuild>();
    if (cities.fightPveCityId > 0) {
        refreshOpenBuilding();
        cities.fightPve.open ? OutOfFightPve() : enterMainPage();
        cities.fightPveCityId = 0;
    } else if (cities.newPveId > 0) {
        refreshOpenBuilding();
        cities.newPve.open ? OutOfNewPve() : enterMainPage();
        cities.newPveId = 0;
    } else if (guild.guildPveGate > 0) {
        // There he stays when the server refuses the campaign.
        guild.guild.common.guildId ? enterAssociationMainNoRefresh() : enterMainPage();
        for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap)
            if (std::ranges::count(campaign->gates, guild.guildPveGate))
                request(STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST{campaign->id}, {.wait = true});
        guild.guildPveGate = 0;
    } else {
        enterPveLayer(false);
        showCityMenuPveAfter();
        refreshOpenBuilding();
    }
    catchUpAfterBattle();
}

void catchUpAfterBattle() {
    GameMainScene& scene = mainScene();
    if (Role::self()->activities.checkActivityOpenByType(EventType::SevenStars))
        scene.request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{}, {.wait = true, .id = MessageId::SevenStars});
    scene.showPlayTimeNotice(GameMainScene::scene());
    scene.getMasterPatrolInfo();
    scene.checkTaskCompleteState();
}

// ---- Out of the game

// Nothing is asked here: a wait that begins now would cut the next login.
void GameMainScene::dealLoginOut() {
    logInfo("scene", "#######dealLoginOut--------------");
    ClientNetwork::disconnectServer(SOCKET_GAME);
    if (stage::director().below() == scene()) {    // a battle stands above it, or what loads one
        endBattleForLogOut();
        stage::director().pop();
    }
    bFighting = doMsg = sShowFirstLayer = false;
    ui->reloginUnchecked = true;
    removeUnUsedFrameAndTexture(true);
    FightResources::releaseFightSound();
    hideWaittingLayer();
}

void GameMainScene::reloginConfirm() {
    logInfo("scene", "ClearLoginType~~~~");
    userDefaults().setText("MSDK_OPENID", "");
    onSwitchUser(-1);
}

void GameMainScene::onSwitchUser(int) {
    userDefaults().setInt("MSDK_PLATFORM", 0);
    GameUtils::ReLogin();
}
