// The last message about a player who entered the game, or came back after his line was lost: the city opens.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Dialogs/taskBanner.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Guide/openingStory.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "protocol/MessageId.h"

// A player whose guide value is still 0 or less is sent to the PVE layer instead of the main page.
static bool isAtTheVeryStart() { return Role::self()->GetRoleValue(RV_GUIDE) <= 0; }

static void finishReconnect(const ReconnectLayer& layer) {
    // Settled before onSync() runs the owner's callback, so nothing the callback does to the scene
    // can change the answer.
    const bool overCity = layer.getParent() == GameMainScene::scene() && !openingStoryShows();    // that goes on
    layer.onSync();
    if (overCity) {
        role<RoleTutorial>().m_CanGuild = true;
        if (isAtTheVeryStart()) mainScene().enterPveLayer(false);
        else mainScene().enterMainPage();
    }
    ReconnectLayer::CloseReconnectLayer();
}

static void finishLogin() {
    role<RoleTutorial>().m_CanGuild = true;
    // If a banner shows, neither the main page nor the story is opened from here.
    if (showNextBanner()) return;
    if (!isAtTheVeryStart()) {
        mainScene().enterMainPage(false);
        return;
    }
    role<RoleTutorial>().m_BEnableGuide = false;    // until the story is told
    mainScene().enterPveLayer(false);
    mainScene().enterCommDarkBG();
}

// From here on a change is told.
static void takePower() {
    // The present value is stored before the prompts are switched on, so the points a player
    // arrives with do not count as a gain.
    role<RoleHeroes>().shownFightPoint = Role::self()->getFightPoint();
    role<RoleHeroes>().promptsFightPoint = true;
    taskBanner::initNeedTaskId();
}

static void complete(const None&) {
    GameMainScene& scene = mainScene();
    // During a campaign fight the guide keeps its state; in any other case it starts from fresh
    // data.
    if (!scene.bFighting || scene.m_nFightKind != FightKind::Campaign) GuideManager::getInstance()->initData();
    takePower();
    scene.RefreshRoleInfoLayer();
    broadcast(roleChanged);
    broadcast(roleComplete);
    scene.refreshOpenBuilding();
    // The Ref keeps the layer alive while finishReconnect() closes it and still holds a reference
    // to it.
    if (const Ref<ReconnectLayer> layer = ReconnectLayer::getInstance()) finishReconnect(*layer);
    else finishLogin();
    scene.updateUIWithItem();
}
static void powerChanged(const None&) {
    // Recalculated first, so that takePower() stores the new value as the one already shown.
    Role::self()->recaluateFightPoint();
    takePower();
}
static const SceneRows shown{{complete, MessageId::RoleComplete}, {powerChanged, MessageId::PowerChanged}};
