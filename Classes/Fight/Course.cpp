// The course of a fight: its start, the granary, a boss's entry, and its end.
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveGateBeginLayer.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/GamePause.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/names/Building.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "protocol/campaign.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::director;

// ================================================================ The start

void PveFightScene::startGameCallback() {
    // beginStart leaves Placing at once, so a second click ends here and the start is neither sent
    // nor sampled twice.
    if (state_ != FightState::Placing) return;
    if (!hasOwnTower()) return toast("CANT_START_PVE_WITHOUT_TOWER");
    beginStart();
    beginSampling();
    const Formation team = formation();
    Role::self()->savePveTeamInfo(team);
    // Sent before the start message. Offline it is skipped without a retry, but the result carries
    // a formation again.
    sendFormation(team);

    const CampaignLevel* gate = gateEntry();
    const bool boss = role<RoleCampaign>().pveElite || (gate && gate->boss);
    Sound::playMusic(boss ? "Sound/pve_boss.ogg" : "Sound/pve_xiaoguan.ogg", true);
    sendStartPve();
    // The player's fight points are below the gate's. The server can raise the same flag by
    // message, and the result screen then names the points asked for.
    if (gate && getRolePVEFightPoint() < gate->fightPoint) strengthened = true;
}

void PveFightScene::beginStart() {
    state_ = FightState::Starting;
    // Taken from the server's clock, because stopClock subtracts it from that same clock to get
    // duration_.
    startTime_ = int(TimeOffSetManager::getServerUTCSecond());
    deviceStart_ = nowSeconds();
    // Time spent in pauses while placing must not count towards the fight.
    panel_->countPausesAnew();
    enablePanelButtons(false);
    resetMoveHeroState();
    hideGreenCircle(0, true);
    // A picker left open could still change the towers after the formation has been read.
    for (const int picker : {FightTag::typePicker, FightTag::heroPicker}) removeChildByTag(picker);
    for (const auto& [slot, tower] : towers()) {
        tower->setHeroNameVisible(false);
        tower->showBadges(true, false);
    }
    hidePreFightMenu();
    // Gives the menus half a second to go before the scene is switched over. The state stays
    // Starting until beginFight.
    scheduleOnce(&PveFightScene::hidePreFightMenuEnd, 0.5f);
}

void PveFightScene::enablePanelButtons(bool on) {
    panel_->zhanbaoBtn->setEnabled(on && FunctionInterface::isFunctionOpened(Building::BattleReport, false));
    panel_->TypeAddBtn->setEnabled(on);
}

void PveFightScene::hidePreFightMenu() {
    panel_->hideGateInfoMenu();
    panel_->hideBuzhenBtn();
    panel_->hideShenQiBtn();
    panel_->hideOrShowSelectHeroNode(true);
}

// Second step of the start. The waves join the scene here but don't run until beginFight starts
// them, after the gate's title.
void PveFightScene::hidePreFightMenuEnd(float) {
    if (waves_) addChild(waves_.get(), 0, FightTag::waves);
    else logError("fight", "pGateLv is null");
    showChild(FightTag::lord, true);
    showChild(FightTag::lordsCry, false);
    // The granary must be filled before its label is refreshed, and before checkFightProgress
    // first reads it.
    grain_ = grainAtStart();
    refreshBarnNum();
    showChild(FightTag::preBattleMenu, false);
    showPveGateBeginEffect();
}

void PveFightScene::showPveGateBeginEffect() {
    // The title's end calls beginFight, which clears this delegate again.
    gateBegin_->setDelegate({this, &PveFightScene::beginFight});
    gateBegin_->setNameAndLv(gateName_, level_);
    gateBegin_->setVisible(true);
}

void PveFightScene::beginFight() {
    // Only the first call in Starting counts. A repeated one would start the waves and the panel a
    // second time.
    if (state_ != FightState::Starting) return;
    state_ = FightState::Fighting;
    gateBegin_->setVisible(false);
    gateBegin_->setDelegate({});
    if (waves_) waves_->start();
    showChild(FightTag::battleMenu, true);
    panel_->startGame(toInt(latestWaveTime_));
    enablePanelButtons(true);
    startGamePathEffect();
    if (!warningIcon_) return;
    warningIcon_->setVisible(true);
    // The icon stands for 3 seconds and fades in another 0.2.
    warningIcon_->runAction(Sequence::create({DelayTime::create(3), FadeOut::create(0.2f)}));
}

void PveFightScene::startGamePathEffect() {
    constexpr int roadArrow = 9008;
    for (const Guidepost& post : guideposts_) {
        FightEffect* arrow = FightEffect::of(roadArrow, 3, post.at);
        // Directions 1, 2 and 3 turn the arrow to 270, 180 and 90 degrees. Other values leave it
        // as drawn.
        if (arrow && post.dir >= 1 && post.dir <= 3) arrow->setRotation(float(360 - 90 * post.dir));
        addChild(arrow, 2);
    }
}

// ================================================================ Each frame

void PveFightScene::update(float dt) {
    // Runs in every state, before the return below, because the start message may still be under
    // way while the fight begins or after it has ended.
    start_.listen();
    updateTip();
    if (state_ != FightState::Fighting) return;
    sortEnemies();
    checkFightProgress();
    constexpr float warnsAhead = 2;
    bossCountdown_ -= dt;
    // The state is asked again because checkFightProgress may just have ended the fight. The
    // exchange leaves 0 behind, so the later frames, whose countdown is also below 2, call
    // bossShow with 0 and nothing plays twice.
    if (bossCountdown_ <= warnsAhead && state_ == FightState::Fighting) bossShow(std::exchange(bossAnimation_, 0));
}

// Defeat is tested first: if the last enemy escapes with the last grain, both conditions hold and
// the battle is lost.
void PveFightScene::checkFightProgress() {
    if (grain() < 1) {
        logInfo("fight", "check fight zhugong dead");
        removeAllEnemy();
        // Towers and scene stay for 3 seconds before the defeat is carried out, and for 1 second
        // before a victory below.
        scheduleOnce(&PveFightScene::zhugongDieEnd, 3);
    } else if (allReleased_ && enemies().empty()) {
        logInfo("fight", "check fight all enemy dead");
        scheduleOnce(&PveFightScene::allEnemyDie, 1);
    } else {
        return;
    }
    enablePanelButtons(false);
    // Stops update from checking again. Otherwise every frame until the scheduled end would
    // schedule it anew.
    state_ = FightState::Ended;
}

void PveFightScene::dropEnergy(Point at, int amount, int npcType) { panel_->FightDropEnergy(at, amount, npcType); }
void PveFightScene::onLordDamage(int damage) { panel_->calcDamage(damage); }

void PveFightScene::startSkillC() {
    skillCMask_->setVisible(true);
    skillCMask_->stopAllActions();
    // Runs the mask from full to empty in 6 seconds. The previous run is stopped first, so two
    // never work on it at once.
    skillCMask_->runAction(stage::ProgressFromTo::create(6, 100, 0));
}

void PveFightScene::stopSkillC() { skillCMask_->setVisible(false); }

// ================================================================ The granary

constexpr int lordsHitEffect = 9003;

void PveFightScene::enemyEscape(Enemy& enemy) {
    // removeEnemy may drop the last other reference, and the enemy is still read after it.
    const Ref<Enemy> held(&enemy);
    removeEnemy(enemy);
    log_.noteEscape(enemy);
    // The granary never goes below 0: with 3 left and a loss of 5, it holds 0. The lost fight is
    // noticed by checkFightProgress in a later check, not here.
    grain_ = std::max(minus(grain(), enemy.row().barnLoss), 0);
    refreshBarnNum();
    hitLord();
    constexpr int little = 5;
    if (grain() < little) panel_->zhugongDying();
    else panel_->louguai();
}

void PveFightScene::refreshBarnNum() {
    // The label takes at most three characters.
    if (grainLabel_) grainLabel_->setString(format("%d", grain()).substr(0, 3));
    const Node* lord = getChildByTag(FightTag::lord);
    if (lord && (grain() == 7 || grain() == 4 || grain() == 0)) showLord(lord->getPosition());
}

void PveFightScene::hitLord() {
    Node* lord = getChildByTag(FightTag::lord);
    FightEffect* blow = lord ? FightEffect::of(lordsHitEffect, FightEffect::once, lord->getPosition()) : nullptr;
    // Must come before the lord is hidden. Only the end of the blow's animation shows him again,
    // so without a blow he would stay hidden.
    if (!blow) return;
    removeChildByTag(FightTag::lordsHit);
    blow->onPlayOver = {this, [](PveFightScene* scene) { scene->showChild(FightTag::lord, true); }};
    addChild(blow, 91000, FightTag::lordsHit);
    lord->setVisible(false);
}

void PveFightScene::onCheckBarnWarning(float) {
    constexpr float near = 150;
    const Node* lord = getChildByTag(FightTag::lord);
    const auto isNear = [lord](const Ref<Enemy>& enemy) { return length(enemy->getPosition() - lord->getPosition()) < near; };
    // isNear reads the lord's position unchecked and so may only run behind this test. One enemy
    // closer than 150 is enough for the cry.
    if (lord) showChild(FightTag::lordsCry, std::ranges::any_of(enemies(), isNear));
}

// ================================================================ A boss

// Plays once in the middle of the screen, and goes. Null when there is no such skeleton: that counts as played.
static Node* showOnce(PveFightScene& scene, int spineId, const Callback<>& then) {
    stage::SkeletonNode* show = SpineMaker::createSpine(spineId, SpineMaker::Idle::Once);
    if (!show) {
        // Calling on at once keeps the course going when the picture is missing: the boss still
        // enters and the menus still return.
        then();
        return nullptr;
    }
    const Size window = director().getWinSize();
    show->setPosition(window.width / 2, window.height / 2);
    show->setCompletion({show, [then](Node* done) {
                             done->removeFromParent();
                             then();
                         }});
    scene.addChild(show, FightZ::ui);
    return show;
}

void PveFightScene::bossShow(int animationId) {
    // 0 is the usual value here, from update once the animation has been used up.
    if (animationId < 1) return;
    Sound::playSound("Sound/BOSS_alarms.ogg");
    // The menus stay hidden through both animations. showMenus brings them back after the second.
    panel_->hideHasLayerMenu(true);
    showOnce(*this, animationId, {this, &PveFightScene::bossEnters});
}

void PveFightScene::bossEnters() {
    constexpr int entrySpine = 15;
    const auto showMenus = [](PveFightScene* scene) {
        // The fight can end while the entry plays. The menus that clearField has hidden must not
        // come back then.
        if (!scene->isFightEnded()) scene->panel_->hideHasLayerMenu(false);
    };
    // The field is held by the entry's own node. If that skeleton is missing, showOnce has already
    // shown the menus and returns null, so nothing is held.
    if (Node* entry = isFightEnded() ? nullptr : showOnce(*this, entrySpine, {this, showMenus})) FieldHold::begin(*entry);
}

// ================================================================ Pausing all

void PveFightScene::onPauseGame() {
    if (state_ != FightState::Fighting) return;
    GamePause::AddGamePauseState(PausedByPlayer);
    GamePause::AddSoundPauseState(PausedByPlayer);
    showPaused(true);
}

void PveFightScene::onResumeGame() {
    // Unlike pausing, this works in every state, so a pause can still be lifted after the fight
    // has ended.
    GamePause::delGamePauseState(PausedByPlayer);
    GamePause::delSoundPauseState(PausedByPlayer);
    showPaused(false);
}

void PveFightScene::showPaused(bool paused) {
    pausedByPlayer_ = paused;
    const Node* menu = getChildByTag(FightTag::battleMenu);
    // Exactly one of the two items fits the state: paused shows the resume item, running shows the
    // pause item. Either may be absent.
    for (const int tag : {FightTag::pauseItem, FightTag::resumeItem})
        if (Node* item = menu ? menu->getChildByTag(tag) : nullptr) item->setVisible(paused == (tag == FightTag::resumeItem));
}

// ================================================================ The end

void PveFightScene::gmWin() {
    if (isFightEnded()) return;
    state_ = FightState::Ended;
    // Makes latestWaveMs report a gate length of 0.
    latestWaveTime_ = 0;
    fightEnd(true);
}

// A first victory can have a word of the tutorial before it, whose end ends the fight again.
bool PveFightScene::showsGuideFirst() {
    // Done at each victory, before the conditions are tested, since the visible guide asked for
    // below belongs to this panel.
    GuideManager::getInstance()->passMarks(NodeNameLayer::classNameOf(panel_.get()));
    if (guideShown_ || role<RoleCampaign>().pveElite || isThisLvCleared() || !NodeNameLayer::isGuideLayerVisible(panel_.get()))
        return false;
    // Lets the second call of fightEnd pass. Without it the victory would never be reported.
    guideShown_ = true;
    director().setTimeScale(1);
    role<RoleTutorial>().m_CanGuild = true;
    panel_->enableGuide();
    return true;
}

void PveFightScene::fightEnd(bool win) {
    // Nothing has been cleared or reported at this point, so the whole end can run later from the
    // top.
    if (win && showsGuideFirst()) return;
    clearField(win);
    // A defeat is always 0 stars, and the later steps read stars_ > 0 as victory. It must be set
    // before reportResult copies it into the request.
    stars_ = win ? starsAtGate(campaignId_, role<RoleCampaign>().pveElite, grain(), grainAtStart()) : 0;
    reportResult();
    enablePanelButtons(true);
}

void PveFightScene::clearField(bool win) {
    panel_->endGame();
    won_ = win;
    removeChildByTag(FightTag::removedAtEnd);
    removeAllEnemy();
    for (const int tag : {FightTag::battleMenu, FightTag::hiddenAtEnd, FightTag::menuHiddenAtEnd}) showChild(tag, false);
    showChild(FightTag::preBattleMenu, true);
    if (waves_) waves_->stop();
    // waves_ still refers to the node after this. Only its place in the scene is given up.
    removeChildByTag(FightTag::waves);
    stopClock();
    // The speed chosen on the panel must not carry over into the result screen or the next scene.
    director().setTimeScale(1);
}

void PveFightScene::stopClock() { duration_ = int(TimeOffSetManager::getServerUTCSecond()) - startTime_; }
