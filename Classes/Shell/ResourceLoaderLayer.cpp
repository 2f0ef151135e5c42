/*
 * Carries the player between big scenes in steps, kept in step_ and driven by update().
 * startLoadResource() queues the files, load() waits for them while it builds or warms up one
 * piece per frame, and handOver() then enters a battle, leaves one, or asks the server for the
 * player. Only the last of these waits again: playerCame() runs once the role has arrived, and the
 * scenes are swapped shortly after. A line lost during loading is merely noted; the reconnect
 * layer appears when loading is done, and its callback leads back to handOver().
 */
#include "Classes/Shell/ResourceLoaderLayer.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/Fight/Results/ResultScreens.h"
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/NewPublicManager.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/Handshake.h"
#include "Classes/Shell/GameLoading.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "stage/Director.h"
#include "stage/Texture.h"

using stage::director;

static constexpr ResourceType intoGame = 0, pveBattle = 3, pvpBattle = 4, fromActivityBattle = 9;

stage::Scene* ResourceLoaderLayer::scene(ResourceType type) {
    const Ref<ResourceLoaderLayer> layer = make<ResourceLoaderLayer>(type);
    layer->setTag(NewPublicManager::loadingTag);    // banners wait until it is gone
    layer->init();
    return stage::Scene::create(layer.get());
}

ResourceLoaderLayer::ResourceLoaderLayer(ResourceType type) : type_(type) {}

bool ResourceLoaderLayer::init() {
    if (!ExitLayer::init()) return false;
    // Stays set through the whole loading and is cleared in askForPlayer(), once the login request
    // has gone out.
    if (type_ == intoGame) GameUtils::setResExtracting(true);
    face_ = type_ == intoGame ? GameLoading::createInstance() : GameLoadingNew::createInstance();
    face_->showPicture();
    addChild(face_.get());
    mainScene();    // hears from the first message on
    schedule(&ResourceLoaderLayer::update);
    return true;
}

void ResourceLoaderLayer::onEnter() {
    ExitLayer::onEnter();
    // The half second lets the picture and the tips be drawn before loading takes up the frames.
    // Until then step_ is Begins, and update() does nothing.
    scheduleOnce(&ResourceLoaderLayer::startLoadResource, 0.5f);
    face_->showProgress(0, 0);
    face_->showTips();
}

// ================================================================ What the next scene needs

void ResourceLoaderLayer::startLoadResource(float) {
    preloader_.emplace();
    // Old textures go before new ones are requested; afterwards, those loaded but not yet shown
    // could count as unused too.
    if (type_ != intoGame) removeUnUsedFrameAndTexture(false);
    if (type_ == pveBattle) needed_.getPveFightNeedResource();
    else if (type_ == pvpBattle) needed_.getPvpFightNeedResource();
    else FightResources::getMainNeedResource();
    // Outside the way into the game the bar starts at 50, because load() maps the frame lists to
    // the range from 50 to 90.
    if (type_ == intoGame) face_->showProgress(0, 1);
    else face_->showProgress(50, 51);
    for (const std::string& list : needed_.frameLists) preloader_->addFrameList(list);
    for (const std::string& picture : needed_.pictures) stage::textures().add(picture);
    // Set last: load() dereferences preloader_ and runs in this step alone, so it finds the
    // preloader filled and all lists queued.
    step_ = Step::Loads;
}

void ResourceLoaderLayer::update(float) {
    if (director().next() != getParent()) return;    // a log-out leads elsewhere, and has emptied all that was built
    if (step_ == Step::Loads) load();
    else if (step_ == Step::WaitsForPlayer && GameMainScene::recvRoleSync) playerCame();
}

// Until all lists are read the bar follows them: 1 of 4 gives 50 + 40 * 1 / 4 = 60. From then on
// it climbs by one a frame from 90, unless the building below sets its own value. An empty set of
// lists counts as read, which also keeps the division from meeting a zero.
void ResourceLoaderLayer::load() {
    const size_t lists = needed_.frameLists.size(), read = preloader_->frameListsRead();
    const bool allRead = read >= lists;
    float shown = allRead ? 90 + float(climbed_++) : 50 + 40 * float(read) / float(lists);
    // Called each frame until it reports true, and not again after that. climbed_ counts on
    // meanwhile, so after a long build the next frame may already be past 100.
    if (allRead && !built_) built_ = loadGameMainSceneLayer(shown);
    // The second value stops at 99, since the hand-over is still to come.
    face_->showProgress(shown, std::min(shown, 99.f));
    // Three things must hold together: the bar has run its course, the pieces are built, and the
    // preloader has finished, pictures included.
    if (shown < 100 || !built_ || !preloader_->isDone()) return;
    if (lineClosed_) showReconnect();
    else handOver(false);
}

// One step for each frame, so that none takes long. True when all is done.
bool ResourceLoaderLayer::loadGameMainSceneLayer(float& shown) {
    if (type_ == intoGame) return buildInterface(shown);
    if (!needed_.skeletons.empty()) {
        // Each skeleton is taken out of the set as it is loaded, so the set shrinks to empty and
        // serves as its own progress mark.
        SpineMaker::InsertPreLoad(needed_.skeletons.extract(needed_.skeletons.begin()).value());
        shown = 90;
        return false;
    }
    if (type_ == pveBattle || type_ == pvpBattle) return initFightSound(shown);
    return true;
}

// Builds the main scene in three groups, each called once a frame until it reports true. A group
// that finishes lets the next one start in the same frame, so group_ has to be moved on before
// that. The bar is only an estimate: the first call gives 5.625 + 10, and 16 calls would bring
// builtPercent_ to 90.
bool ResourceLoaderLayer::buildInterface(float& shown) {
    GameMainScene& scene = mainScene();
    if (group_ == Group::Base) {
        builtPercent_ += 5.625f;
        shown = builtPercent_ + 10;
        if (!scene.initBaseMainInterface()) return false;
        group_ = Group::Releasable;
    }
    if (group_ == Group::Releasable) {
        shown = builtPercent_;
        if (!scene.loadCanReleaseItemInterface()) return false;
        group_ = Group::Resident;
    }
    builtPercent_ += 5;
    shown = builtPercent_;
    return scene.initNoReleaseItemInterface();
}

bool ResourceLoaderLayer::initFightSound(float& shown) {
    // The list is fetched on the first call and kept, because nextSound_ is an index into it.
    if (!sounds_) sounds_ = type_ == pveBattle ? FightResources::getPveNeedFightSound() : FightResources::getPvPNeedFightSound();
    // Comes before the division below, so an empty list is done at once. The last sound still
    // returns false; the call after it reports the end.
    if (nextSound_ >= sounds_->size()) return true;
    Sound::preLoadSound((*sounds_)[nextSound_++]);
    shown = 90 + 10 * float(nextSound_) / float(sounds_->size());
    return false;
}

// ================================================================ Back from a battle

namespace {

using Open = void (*)(GameMainScene&);

void nothing(GameMainScene&) {}
void tellReplayEnded(GameMainScene&) {
    for (const auto& message : {pvpReplayLeft, branchFightLeft, championshipChanged}) broadcast(message);
}
void openHeroes(GameMainScene& s) { s.selectHero(); }
void openBag(GameMainScene& s) { s.selectBag(0, false); }
// The furthest gate before this campaign that he can sweep. Without any, the last one.
void openOlderGates(GameMainScene&) {
    constexpr int neededToSweep = 3;
    // With 5 as the current campaign the search runs 4, 3, 2, 1, and within each from the highest
    // gate down. The first gate with three stars ends it. If there is none, campaign 4 opens at
    // its last gate: 12 gates give index 11.
    const int last = role<RoleCampaign>().pveCampaignId - 1;
    for (int campaign = last; campaign > 0; --campaign)
        if (const CampaignInfo* record = findIn(Role::self()->campaigns, uint16_t(campaign)))
            for (auto gate = record->stars.rbegin(); gate != record->stars.rend(); ++gate)
                if (gate->second >= neededToSweep) return calls::enterCampaignGate(campaign, gate->first, false);
    if (const PveCampaignTableData* row = PveCampaignTableData::getById(last))
        calls::enterCampaignGate(last, int(row->gates.size()) - 1, false);
}
template<Growth way> void grow(GameMainScene&) { openScreenOf(way); }

// Which screen follows: those that help after a lost battle have a type for each kind of battle.
struct Way {
    ResourceType fromPve, fromPvp;    // 0: there is none
    Open open, afterReconnect = open;
};
// For example, type 7 is found as fromPvp in the row {6, 7}: it leaves by exitPvp() and opens the
// HeroStar screen, or the heroes after a reconnect. A row without a second function uses the first
// in both cases. The zeros match nothing, as type 0 goes to askForPlayer() instead.
const Way ways[] = {
    {1, 0, nothing},
    {0, 2, tellReplayEnded, nothing},
    {5, 0, [](GameMainScene& s) { s.selectTowerStrength(); }},
    {6, 7, grow<Growth::HeroStar>, openHeroes},
    {10, 8, openBag},
    {0, 11, openBag},
    {14, 15, grow<Growth::HeroStar>},
    {16, 17, grow<Growth::HeroOn>, openHeroes},
    {18, 19, grow<Growth::HeroLvUP>},
    {20, 21, grow<Growth::HeroClub>},
    {22, 23, grow<Growth::EquipOn>, grow<Growth::HeroLvUP>},
    {24, 25, grow<Growth::EquipAdd>},
    {26, 27, grow<Growth::Recharge>},
    {28, 29, grow<Growth::HeroWake>},
    {toOlderGates, 0, openOlderGates},
};

void leaveBattle(ResourceType type, bool reconnected) {
    GameMainScene& scene = mainScene();
    if (type == fromActivityBattle) return scene.exitActivityDaPve();
    const auto way = std::ranges::find_if(ways, [=](const Way& w) { return w.fromPve == type || w.fromPvp == type; });
    if (way == std::end(ways)) return;
    // The battle is left before the screen opens, so the screen comes up over the main scene.
    if (way->fromPve == type) scene.exitPve();
    else scene.exitPvp();
    (reconnected ? way->afterReconnect : way->open)(scene);
}

void enterBattle(const FightResources& needed) {
    // The animations enter the cache before the main scene is told that it can start the fight.
    for (const std::string& animation : needed.animations) AnimationCacheMgr::getAnimationCache(animation);
    mainScene().fightResourceLoaded();
}

}    // namespace

// ================================================================ To the next scene

void ResourceLoaderLayer::handOver(bool reconnected) {
    role<RoleTutorial>().g_GameState = type_ == pveBattle || type_ == pvpBattle;
    if (type_ == intoGame) return askForPlayer();
    // From here on onSocketClose() declines, and a lost line is left to others.
    step_ = Step::Over;
    if (type_ == pveBattle || type_ == pvpBattle) enterBattle(needed_);
    else leaveBattle(type_, reconnected);
}

// ---- Into the game: the server tells all about the player only now

void ResourceLoaderLayer::askForPlayer() {
    // Cleared before the request goes out, so that only an answer to this request lets update() go
    // on, and not the mark of an earlier login. After a reconnect the same path runs again, with a
    // new wait of 90 seconds.
    GameMainScene::recvRoleSync = false;
    request(loginReady(), {.log = "SendData STRUCT_NC_ROLE_LOGIN_READY Error!"});
    logInfo("loading", "send login ready");
    StringManager::PopStringOnce(textOf("GAME_ROLE_SYNC"));
    GameUtils::setResExtracting(false);
    step_ = Step::WaitsForPlayer;
    scheduleOnce(&ResourceLoaderLayer::noAnswer, 90);
}

void ResourceLoaderLayer::noAnswer(float) { ClientNetwork::giveUp(SOCKET_GAME); }

void ResourceLoaderLayer::playerCame() {
    // Changed first, since recvRoleSync stays true and update() would otherwise come here again in
    // the next frame.
    step_ = Step::Over;
    unschedule(&ResourceLoaderLayer::noAnswer);
    FightResources::getMainNeedResource();
    // The chosen heroes are known only now that the role has arrived, so their figures could not
    // be part of the earlier loading.
    for (const Hero* hero : Role::self()->getChosedHeroArray())
        if (hero->row) SpineMaker::InsertPreLoad(hero->row->figure);    // as he looks in battles
    StringManager::PopStringOnceEnd();
    face_->showProgress(100, 100);
    scheduleOnce(&ResourceLoaderLayer::ReplaceSceneFromResourceLoaderLayerToGameMainScene, 0.5f);
}

void ResourceLoaderLayer::ReplaceSceneFromResourceLoaderLayerToGameMainScene(float) {
    // The skeletons just requested may still be loading; the method puts itself off to the next
    // frame until the preloader is done.
    if (!preloader_->isDone()) return scheduleOnce(&ResourceLoaderLayer::ReplaceSceneFromResourceLoaderLayerToGameMainScene, 0);
    logInfo("loading", "ReplaceSceneFromResourceLoaderLayerToGameMainScene");
    stage::Scene* city = GameMainScene::scene();
    if (director().below() == city) director().pop();    // a script has entered once more from there
    else director().replace(city);
    city->setVisible(true);
    if (ReconnectLayer::isShow()) ReconnectLayer::ShowReconnectLayer(city);    // the line was lost in the last moment
}

// ---- The line is lost

bool ResourceLoaderLayer::onSocketClose(SOCKET_TAG) {
    // True tells the caller that the loss is dealt with here. While loading, the flag is enough,
    // as load() reads it at its end; while waiting for the player there is no such end, so the
    // reconnect layer is shown at once.
    if (step_ == Step::Over) return false;
    lineClosed_ = true;
    if (step_ == Step::WaitsForPlayer) showReconnect();
    return true;
}

void ResourceLoaderLayer::showReconnect() {
    // This step stops update(), and the timer must go as well, or it would give up the connection
    // while the player is reconnecting.
    step_ = Step::Reconnects;
    unschedule(&ResourceLoaderLayer::noAnswer);
    ReconnectLayer::ShowReconnectLayer(getParent())
        ->SetReconnectSucceedCallback({this, &ResourceLoaderLayer::onReconnectCallback});
}

void ResourceLoaderLayer::onReconnectCallback() {
    ReconnectLayer::CloseReconnectLayer();
    // Loading was complete before the reconnect layer came up, so only the hand-over is left to
    // do.
    lineClosed_ = false;
    handOver(true);
}
