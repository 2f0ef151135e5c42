// The main scene's life: made with the login, run after it, below every battle.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/ChangeAccount.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

#include <limits>

// Keeps the one main scene: GetSingleton makes the layer on first use and wraps it in a stage
// scene, and delParentScene lets go of both, so the next call makes a new pair. Once init has
// scheduled it, update runs with every frame, does the slow work when its timers are due, and then
// tidies the pop layers and the screen state. Entering and leaving the stage starts and stops chat
// strip and sound. Local messages from other parts of the game end in refreshes, requests or a
// dialog.
bool GameMainScene::doMsg = false;
bool GameMainScene::recvRoleSync = false;
bool GameMainScene::sShowFirstLayer = false;

// ---- The one object

static Ref<stage::Scene>& wrapper() {
    // The reference is on the heap and never deleted, so no static destructor takes the scene down
    // at the program's end, when things it uses may be gone already.
    static auto& scene = *new Ref<stage::Scene>;
    return scene;
}

// It lives in its scene from the start, so that nothing is lost before the director runs it.
GameMainScene* GameMainScene::GetSingleton() {
    if (!wrapper()) {
        const Ref<GameMainScene> layer = make<GameMainScene>();
        // The wrapper is still empty here, so the constructor and init must not call mainScene()
        // directly: that would start making another scene, without end.
        layer->init();
        wrapper() = stage::Scene::create(layer.get());
    }
    // Relies on the layer being the scene's first child. Whatever else is added to the scene has
    // to stand behind it, or the cast gets the wrong node.
    return static_cast<GameMainScene*>(wrapper()->getChildren().front().get());
}

stage::Scene* GameMainScene::scene() {
    GetSingleton();
    return wrapper().get();
}

void GameMainScene::delParentScene() {
    wrapper() = nullptr;
    // Messages wait again until the first bag after the next login.
    doMsg = false;
}

GameMainScene::GameMainScene() : ui(make<Interface>()) {}
GameMainScene::~GameMainScene() = default;

bool GameMainScene::init() {
    // The hook is static and outlives a scene, so it captures nothing and asks for the scene when
    // it runs. Without the check of the wrapper, a dialog closing during the teardown would make a
    // new main scene.
    PopNodeLayer::closes = [](PopNodeLayer* layer) {
        if (!wrapper()) return;    // it goes itself
        mainScene().ui->settleState(layer);
        mainScene().refreshBagLayer();    // it shows what the closed dialog changed
        calls::resumeTutorial();
    };
    schedule(&GameMainScene::update);
    setTouchEnabled(true);
    return ExitLayer::init();
}

void GameMainScene::quit() { stage::director().end(); }

std::string GameMainScene::OnCrashExtMessageNotify() {
    return format("crash info last send ptl[%d], last rcv ptl[%d], cur pop[%d], cur ui status[%d], func trace[%s]",
                  ClientNetwork::lastSendPtl.load(), ClientNetwork::lastRcvPtl.load(), ClientNetwork::crashPopNode,
                  int(mainScene().m_nLayerState), ClientNetwork::crashFuncTrace);
}

// ---- Time

// Whether a period is over. What exceeds it counts for the next one.
static bool passes(float& since, float dt, float period) {
    // With 0.9 gathered and a frame of 0.3 this gives 1.2, so a period of 1 is over and 0.2
    // remains. A call reports one period at most: after a frame of 3 seconds the rest is caught up
    // in the next frames.
    since += dt;
    if (since <= period) return false;
    since -= period;
    return true;
}

void GameMainScene::update(float dt) {
    if ((ui->sinceTimeReport += dt) > 60) {
        // Starts from 0 and drops the excess, unlike passes().
        ui->sinceTimeReport = 0;
        updateProffTime(dt);
    }
    if (passes(ui->sinceSecond, dt, 1)) everySecond();

    // Counts on even while nothing asks for cleaning. So a request after a quiet time is met at
    // once, and only a second one within 20 seconds has to wait.
    ui->sinceCleaning += dt;
    if (AutoCleanLayer::bClearPNG && ui->sinceCleaning > 20) {
        removeUnUsedFrameAndTexture(false);
        AutoCleanLayer::bClearPNG = false;
        ui->sinceCleaning = 0;
    }
    // The order matters: empty pop layers go first, then the state is settled, then the next
    // dialog may come up. Deleting is last, after the steps that still look at the screens.
    hideEmptyPopLayers();
    ui->settleState();
    ui->showNextUnasked();
    AutoCleanLayer::deleteHidden();
}

void GameMainScene::everySecond() {
    if (Role::self()->hasBoxToOpenWithoutYuanbao()) {
        // Only ever switched on here, and before the two refreshes that show it.
        Role::self()->setActivityNotification(HubEntry::Boxes, true);
        refreshMenuTips();
        refreshCityTips();
    }
    checkTaskCompleteState();
}

// ---- On stage

void GameMainScene::onEnter() {
    logInfo("scene", "##### GameMainScene onEnter begin");
    constexpr int chatZ = 118, chatPriority = -256;
    calls::addChatStrip(*this, chatZ, chatPriority);
    Sound::playMusicForState(m_nLayerState);
    Layer::onEnter();
    logInfo("scene", "##### GameMainScene onEnter end");
}

void GameMainScene::onExit() {
    // Takes back what onEnter added, so that coming on stage again doesn't leave two strips.
    calls::removeChatStrip(*this);
    calls::leaveTutorialStep();
    Sound::stopMusic();
    Sound::stopAllSound();
    Layer::onExit();
}

void GameMainScene::onEnterTransitionDidFinish() {
    Layer::onEnterTransitionDidFinish();
    scheduleOnce(&GameMainScene::stopVideo, 1);
    StringManager::PopStringOnceEnd();
    removeUnUsedFrameAndTexture(true);
}

void GameMainScene::stopVideo(float) { GameUtils::StopVideo(); }    // the phone has shown one since its start

// ---- Where the finger was

void GameMainScene::registerWithTouchDispatcher() { stage::touches().add(this, std::numeric_limits<int>::min(), false); }

void GameMainScene::ccTouchEnded(stage::Touch& touch) {
    constexpr int tag = 5555, aboveAll = std::numeric_limits<int>::max();
    // Removes the last ring if it still plays, so quick taps never show more than one.
    scene()->removeChildByTag(tag);
    stage::SkeletonNode* ring = SpineMaker::createSpine(5, SpineMaker::Idle::Once);
    if (!ring) return;
    // The ring hangs in the scene and not in this layer, so the place is converted to the scene's
    // space.
    ring->setPosition(scene()->convertToNodeSpace(touch.location));
    ring->setCompletion({ring, [](stage::SkeletonNode* n) { n->removeFromParent(); }});
    scene()->addChild(ring, aboveAll, tag);
}

// ---- Messages of the game

void GameMainScene::onLocalMessage(LOCAL_MESSAGE id, const void* payload) {
    if (id == paymentAsked.id) StringManager::PopStringOnce(textOf("PAY_RESULT_REQUESTING"));
    if (id == roleChanged.id) RefreshRoleInfoLayer();
    if (id == tipsChanged.id || id == chapterTipsChanged.id) ScreenCore::refreshAllDots();
    if (id == backInForeground.id) {
        getMasterPatrolInfo();
        // The stars are asked for only while their event is open.
        if (Role::self()->activities.checkActivityOpenByType(EventType::SevenStars)) getQiXingXuYuanInfo();
    }
    // The payload is read only after the id has matched, since its type depends on the message.
    if (id == accountSwitchAsked.id && isOnStage())
        ChangeAccount::Show({this, &GameMainScene::onSwitchUser}, payloadOf(accountSwitchAsked, payload), scene());
}
