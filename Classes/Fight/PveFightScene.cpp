/*
 * Carries a battle from set-up to the moment it is left. init builds the panel, the skill mask and
 * the hints and starts the timers, while open notes which gate is played and reads its file. After
 * that state_ steers everything: work that belongs to placing is skipped once the fight has begun.
 * Each way out looks for Leaving before it calls leave, so the shared clean-up runs once however
 * the battle ends.
 */
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/PveGateBeginLayer.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/newEnemies.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/names/Building.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::director;

// Null as well when the battlefield that runs is of another class.
PveFightScene* PveFightScene::running() { return dynamic_cast<PveFightScene*>(Battlefield::running()); }

const CampaignLevel* PveFightScene::gateEntry() { return FightResources::currentGate(); }

// Levels count from 1 but the gates asked about from 0, so level 3 asks for gate 2. In elite mode
// it is gate 0 whatever level_ says.
bool PveFightScene::isThisLvCleared() const {
    const bool elite = role<RoleCampaign>().pveElite;
    return Role::self()->isPassTheGampaignGate(campaignId_, elite ? 0 : level_ - 1, elite);
}

// ================================================================ Setting up

PveFightScene::PveFightScene() = default;

bool PveFightScene::init() {
    if (!Battlefield::init()) return false;
    setTag(FightTag::scene);
    initMenu();
    setTouchEnabled(true);
    schedule(&PveFightScene::update);
    schedule(&PveFightScene::onCheckBarnWarning, {.interval = 0.5f});
    // Made hidden because showing it plays its timeline; it has to wait for the start of the
    // fight.
    gateBegin_ = PveGateBeginLayer::createInstance();
    gateBegin_->setVisible(false);
    addChild(gateBegin_.get(), FightZ::results);
    return true;
}

// The animation loops for as long as the node lives; updateTip only changes the opacity or
// visibility of what is returned.
static Node* addHint(Node& holder, int spineId) {
    stage::SkeletonNode* hint = SpineMaker::createSpine(spineId, SpineMaker::Idle::None);
    if (hint) hint->setAnimation(0, "kaishi", true);
    holder.addChild(hint);
    return hint;
}

static ProgressTimer* makeSkillCMask() {
    // Without the picture an empty sprite takes its place, so the caller still gets a timer to
    // keep and run.
    Sprite* picture = Sprite::create("Skill/zhugongskill/quanpingzhezhao.pvr.ccz");
    ProgressTimer* mask = ProgressTimer::create(picture ? picture : Sprite::create());
    const Size window = director().getWinSize();
    mask->setPosition(window.width / 2, window.height / 2);
    mask->setReverseDirection(true);
    mask->setVisible(false);
    return mask;
}

PanelRules PveFightScene::panelRules() { return {}; }

void PveFightScene::initMenu() {
    panel_ = PveRoleSkillLayer::createInstance();
    panel_->setAnchorPoint({});
    // panelRules is virtual and is asked during init, not in the constructor, so the rules of a
    // derived scene reach the panel.
    panel_->initData(*this, panelRules());
    addUI(panel_.get(), FightTag::panel);
    // Must come before showPreFightMenu, which enables the guide 0.8 seconds later.
    if (const GuideTableData* step = GuideManager::getInstance()->getRuningData(); step && step->battleGuideOff == 1)
        role<RoleTutorial>().m_CanGuild = false;
    panel_->setVisible(true);
    panel_->zhanbanBtnNode->setVisible(FunctionInterface::isFunctionOpened(Building::BattleButtons, false));

    constexpr int startTipSpine = 130011, freeSlotSpine = 320;
    skillCMask_ = makeSkillCMask();
    addChild(skillCMask_.get(), FightZ::groundEffects);
    startTip_ = addHint(*panel_->NodeEffect_BtnStart, startTipSpine);
    freeSlotHint_ = addHint(*panel_->NodeEffect_buzhenBtn, freeSlotSpine);
    calls::addChatStrip(*this, 400000, -768);
    scheduleOnce(&PveFightScene::showPreFightMenu, 0.8f);
    // The slides begin at 0.8 seconds and last 0.5, so at 1.3 the buttons have arrived and the
    // start hint may show.
    scheduleOnce(&PveFightScene::allowStartTip, 1.3f);
}

stage::Scene* PveFightScene::open(const std::string& gateFile, int campaignId, int level, const std::string& gateName) {
    // Set before the file is read, so that an override of readGateInfo can already ask for them.
    campaignId_ = campaignId;
    level_ = level;
    gateName_ = gateName;
    readGateInfo(GateFile::read(gateFile));
    return stage::Scene::create(this);
}

void PveFightScene::showPreFightMenu(float) {
    // Takes back the 250 by which initData pushed the buttons out. It runs even when the fight has
    // begun, or they would stay outside.
    panel_->zhanbanBtnNode->runAction(stage::Ease::create(MoveBy::create(0.5f, {-250, 0}), stage::Ease::ElasticOut, 0.8f));
    if (state_ != FightState::Placing) return;    // started before they came
    panel_->showGateInfoMenu(gateName_, level_);
    panel_->hideOrShowSelectHeroNode(false);
    panel_->enableGuide();    // it may point at a button that has come just now
}

// Chapters 1 and 2 have their own track; all others share the third, also the 0 that stands for a
// campaign without a row.
static const char* musicOfChapter(int chapter) {
    return chapter == 1 ? "Sound/pve_zhangjie_1.ogg" : chapter == 2 ? "Sound/pve_zhangjie_2.ogg" : "Sound/pve_zhangjie_3.ogg";
}

void PveFightScene::onEnterTransitionDidFinish() {
    Battlefield::onEnterTransitionDidFinish();
    // The fight may have started before the transition was over; then music, new enemies and lent
    // heroes are left alone.
    if (state_ != FightState::Placing) return;
    strengthened = false;
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(campaignId_);
    Sound::playMusic(musicOfChapter(campaign ? campaign->chapterId : 0), true);
    if (const int enemy = campaign ? meetEnemyOfGate() : 0) panel_->newEnemyShow(enemy);
    initHelpHero();
    updateTip();
}

// ================================================================ Hints

void PveFightScene::updateTip() {
    const bool picking = getChildByTag(FightTag::typePicker) || getChildByTag(FightTag::heroPicker);
    const bool waiting = state_ == FightState::Placing && !picking;
    // True only while both a slot and a hero are left. With six slots and four heroes, placing the
    // fourth makes it false, and the start hint replaces the one for free slots.
    const bool slotsFree = !isAllTowerAssigned() && !isAllHeroAssigned();
    for (const auto& [id, slot] : slots_)
        if (Node* marker = slot.base ? slot.base->getChildByTag(FightTag::slotMarker) : nullptr)
            marker->setOpacity(waiting && !slot.tower ? 255 : 0);
    if (startTip_) startTip_->setOpacity(!slotsFree && waiting && startTipShowable_ ? 255 : 0);
    if (freeSlotHint_) freeSlotHint_->setVisible(slotsFree);
}

void PveFightScene::showChild(int tag, bool on) {
    if (Node* child = getChildByTag(tag)) child->setVisible(on);
}

void PveFightScene::onLocalMessage(LOCAL_MESSAGE id, const void*) {
    if (id == roleComplete.id) followNewBag();
    // One call serves both messages: true on going to the background, false on coming back.
    if (id == wentToBackground.id || id == backInForeground.id) panel_->countPause(id == wentToBackground.id);
}

// ================================================================ Leaving

void PveFightScene::questionShown(Node& question) { panel_->pauseFor(question); }

// What every way out has in common. The picture stays as it is, for a fade.
void PveFightScene::leave() {
    // Set first, so that a way out called during the steps below finds the battle already leaving.
    state_ = FightState::Leaving;
    detach();
    endHolds();
    if (pausedByPlayer_) onResumeGame();
    returnHelpHeroes();
    cleanup();
    setDeaf(true);
    // The time scale belongs to the director, not to this scene, and would speed up whatever comes
    // next.
    director().setTimeScale(1);
}

void PveFightScene::backGameBtnClickHandler() {
    constexpr ResourceType fromCampaign = 1;
    onBackGame(fromCampaign);
}

void PveFightScene::onBackGame(ResourceType kind) {
    if (state_ == FightState::Leaving) return;
    leave();
    reconnectIfPending();
    // The replaced scene still gets its onExit, which finds Leaving and doesn't clean up again.
    director().replace(ResourceLoaderLayer::scene(kind));
}

// Silences the sound even when the battle is already leaving. It doesn't change the scene; that is
// left to the caller.
void PveFightScene::dealLoginOut() {
    Sound::stopAllSound();
    Sound::stopMusic();
    if (state_ == FightState::Leaving) return;
    leave();
}

void PveFightScene::restartGame() {
    if (state_ == FightState::Leaving) return;
    // Tells the destructor to keep the loaded fight resources, since the same battle is about to
    // use them again.
    restarting_ = true;
    leave();
    Sound::stopMusic();
    Sound::stopAllSound();
    startAnew();
    reconnectIfPending();
}

void PveFightScene::startAnew() { mainScene().restartPveGame(); }

void PveFightScene::onExit() {
    // Catches a scene that is taken away without passing through one of the ways out above.
    if (state_ != FightState::Leaving) leave();
    Battlefield::onExit();
}

PveFightScene::~PveFightScene() {
    removeAllEnemy();
    removeAllChildren();    // what still shows a picture would keep it
    if (!restarting_) FightResources::clearFightResources();
}
