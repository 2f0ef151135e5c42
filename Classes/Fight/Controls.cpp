// The panel's controls: speed, pause, sound and the side buttons.
#include "Classes/Fight/PveRoleSkillLayer.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/Fight/Panel/speeds.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/Results/ResultScreens.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/UserDefaults.h"
#include "stage/Director.h"

// ================================================================ Speed

void PveRoleSkillLayer::beginSpeed() {
    // A remembered speed can come from an earlier battle and may not be open in this one, which is
    // why isSpeedOpen is asked again below.
    const int speed = rules_.speeds == PanelRules::Remembered ? rememberedSpeed()
                      : rules_.speeds == PanelRules::Fixed    ? rules_.fixedSpeed
                                                              : 0;
    // The time scale follows the speed asked for, while speed_ falls back to 0 if that speed isn't
    // open. The two then differ, and the comparison two lines down keeps the buttons hidden.
    stage::director().setTimeScale(timeScaleOf(speed));
    speed_ = isSpeedOpen(speed) ? speed : 0;
    showSpeedButton(speed_ == speed);
}

void PveRoleSkillLayer::showSpeedButton(bool on) {
    const bool shown = on && rules_.speeds != PanelRules::Fixed && isSpeedOpen(speed_);
    // The buttons are indexed by speed, so at most one is visible: the one whose index equals
    // speed_.
    for (int i = 0; i < speedButtons.size(); ++i) speedButtons[i]->setVisible(shown && i == speed_);
}

// Each button leads to the next speed. One that isn't open leads back to the first.
void PveRoleSkillLayer::speedClick(int button) {
    // A value equal to speedCount wraps to 0, the first speed. With three speeds, 2 stays 2 and 3
    // becomes 0.
    const int wanted = button % speedCount;
    const bool allowed = wanted == 0 || isSpeedOpen(wanted);
    if (!allowed) toast("PVE_BATTLE_SPEED");
    // A refused speed 1 leaves everything as it was. A higher one that is refused goes on instead,
    // and 0 is applied and remembered in its place.
    if (!allowed && wanted == 1) return;
    speed_ = allowed ? wanted : 0;
    stage::director().setTimeScale(timeScaleOf(speed_));
    rememberSpeed(speed_);
    showSpeedButton(true);
}

// ================================================================ Pausing

namespace {

// Tells the panel when a pause begins and ends.
class Pause : public Node {
public:
    void onEnter() override {
        Node::onEnter();
        changed(true);
    }
    void onExit() override {
        Node::onExit();
        changed(false);
    }
    // Must be set before the node enters the stage, since onEnter calls it.
    Callback<bool> changed;
};

}    // namespace

// A skill that is being aimed would be cast into the pause.
void PveRoleSkillLayer::interrupt() {
    dropFinger();
    battle_->hideGreenCircle(0, true);
}

// Holds the field without a Pause node, so this time is not added to pausedSeconds. Use pauseFor
// where it has to count.
void PveRoleSkillLayer::holdField(Node& owner) {
    interrupt();
    FieldHold::begin(owner);
}

// The clock of a guild's battle runs on, and so does the battle.
FieldHold* PveRoleSkillLayer::pauseFor(Node& dialog) {
    interrupt();
    // Callers get null in a guild's battle and must check before using the hold. The aimed skill
    // has been dropped by then all the same.
    if (rules_.forGuild) return nullptr;
    FieldHold* hold = FieldHold::begin(dialog, FieldHold::Silent);
    auto* pause = stage::create<Pause>();
    pause->changed = {this, &PveRoleSkillLayer::countPause};
    // As a child of the hold, the Pause enters and leaves the stage with it, so the counting needs
    // no call of its own when the hold ends.
    hold->addChild(pause);
    return hold;
}

// Pauses can overlap, and only the outermost one is timed. If one runs from second 100 to 110 and
// another from 105 to 120, pauses_ goes 1, 2, 1, 0 and 20 seconds are added, not 25.
void PveRoleSkillLayer::countPause(bool begins) {
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    if (begins && pauses_++ == 0) pauseBegan_ = now;
    if (!begins && --pauses_ == 0) pausedSeconds_ += int(now - pauseBegan_);
}

// Leaves pauses_ alone: a pause that is still open stays open, but counts only from now on.
void PveRoleSkillLayer::countPausesAnew() {
    pausedSeconds_ = 0;
    pauseBegan_ = TimeOffSetManager::getServerUTCSecond();
}

// Includes the pause that is still running, which countPause adds to pausedSeconds_ only at its
// end.
int PveRoleSkillLayer::pausedSeconds() const {
    return pausedSeconds_ + (pauses_ ? int(TimeOffSetManager::getServerUTCSecond() - pauseBegan_) : 0);
}

void PveRoleSkillLayer::popMenu() {
    if (isPVEPaused()) return;
    PveMenuLayer->setVisible(true);
    // Null in a guild's battle, where the menu opens over a running fight. backGame checks for
    // that.
    menuHold_ = pauseFor(*PveMenuLayer);
}

void PveRoleSkillLayer::backGame() {
    PveMenuLayer->setVisible(false);
    if (menuHold_) menuHold_->end();
}

void PveRoleSkillLayer::wayOutClick(int way) {
    // A handler in the rules takes over every way out, and neither replay nor exitGame is then
    // called from here.
    if (rules_.asks) rules_.asks(PanelRules::WayOut(way));
    else if (way == PanelRules::Restart) replay();
    else exitGame();
}

void PveRoleSkillLayer::replay() { battle_->restartGame(); }

void PveRoleSkillLayer::exitGame() {
    // Closes the menu and ends its hold before the scene is left.
    backGame();
    Sound::stopMusic();
    Sound::stopAllSound();
    battle_->onBackGame(backFromCampaign);
}

// ================================================================ Sound

static bool isAudible() { return Sound::isMusicEnable() || Sound::isSoundEnable(); }

// The loudspeaker silences music and sound, and brings back what was on.
void PveRoleSkillLayer::menuCallbackVol() {
    constexpr const char* silencedKey = "LoudspeakerSilenced";
    enum { Music = 1, Effects = 2 };
    if (isAudible()) {
        // Must be saved before the switches go off, as both would read false afterwards. Music
        // alone is stored as 1, effects alone as 2, both as 3.
        userDefaults().setInt(silencedKey, (Sound::isMusicEnable() ? Music : 0) + (Sound::isSoundEnable() ? Effects : 0));
        Sound::disableMusic();
        Sound::disableSound();
    } else {
        // With nothing stored yet, both come back on.
        const int silenced = userDefaults().getInt(silencedKey, Music + Effects);
        if (silenced & Music) Sound::enableMusic();
        if (silenced & Effects) Sound::enableSound();
    }
    setVolBtnImg();
}

void PveRoleSkillLayer::setVolBtnImg() {
    const auto picture = [](bool on) { return Sprite::createWithFrame(on ? "pveBtn_BsoundON" : "pveBtn_BsoundOFF"); };
    // The normal picture shows the present state, the selected one the state that a press leads
    // to.
    miVol->setNormalImage(picture(isAudible()));
    miVol->setSelectedImage(picture(!isAudible()));
}

// ================================================================ The side buttons

void PveRoleSkillLayer::BtnStartClick() { battle_->startGameCallback(); }
void PveRoleSkillLayer::BtnQuitClick() { battle_->backGameBtnClickHandler(); }
void PveRoleSkillLayer::buzhenBtnClick() { battle_->quickBuildTowers(); }

void PveRoleSkillLayer::zhanbaoBtnClick() {
    interrupt();
    NewzhaobaoUI->open(battle_->state() == FightState::Fighting);
    NewzhaobaoUI->setData(battle_->enemiesLeft());
}

void PveRoleSkillLayer::enableGuide() {
    const bool placing = battle_ && battle_->state() == FightState::Placing;
    // With an enemy to introduce while towers are still being placed, the guide is held back.
    // battle_ may be null here, which counts as not placing.
    if (isOnStage() && !(placing && showsNewEnemy())) Screen::enableGuide();
}

void PveRoleSkillLayer::newEnemyShow(int npcId) {
    interrupt();
    NewzhaobaoNewUI->open(battle_->state() == FightState::Fighting);
    NewzhaobaoNewUI->setData(npcId);
    popIn(*NewzhaobaoNewUI);
}

void PveRoleSkillLayer::TypeAddBtnClick() {
    // The tag marks the open dialog, so a second click finds it and does nothing. Without this
    // check, dialogs and their pauses would pile up.
    Node* dialog = battle_->getChildByTag(FightTag::typeBonus) ? nullptr : calls::makeHeroTypeBonusesOverBattle();
    if (!dialog) return;
    battle_->addChild(dialog, FightZ::ui + 1, FightTag::typeBonus);
    dialog->setVisible(true);
    pauseFor(*dialog);
}

void PveRoleSkillLayer::GodEquipBtnClick() {
    battle_->hideGreenCircle(0, true);
    // An artifact can be chosen only while towers are being placed. Later the click merely hides
    // the circle.
    Node* choice = battle_->state() == FightState::Placing ? calls::makeArtifactChoice() : nullptr;
    if (!choice) return;
    addChild(choice, FightZ::ui);
    choice->setVisible(true);
    popIn(*choice);
}

void PveRoleSkillLayer::bingshuBtnClick() {
    battle_->hideGreenCircle(0, true);
    nodeBook->show(battle_->bookId, {battle_.get(), &PveFightScene::useBook});
}
