// The panel's skills: energy, the finger that chooses and aims, and the three casts.
#include "Classes/Fight/PveRoleSkillLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Fight/BattleFigures.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Skill.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "stage/Director.h"

constexpr LordSkill allSkills[] = {LordSkill::A, LordSkill::B, LordSkill::C};

// The skill's number is its index, so skills has to be in the order of the enum.
LordSkillButton& PveRoleSkillLayer::buttonOf(LordSkill skill) const { return *skills[int(skill)]; }

void PveRoleSkillLayer::setUpSkills() {
    // Touches go on to what lies beneath, even when the panel follows them.
    setTouchSwallow(false);
    setTouchEnabled(true);
    // The callbacks are bound before dealSkills starts the bar, so that no change of energy is
    // missed.
    energyBar->changed = {this, &Self::energyChanged};
    skillC->opened = {this, &Self::skillCOpened};
    skillC->strikes = {this, &Self::skillCStrikes};
    skillC->ended = {this, &Self::skillCEnd};
    dealSkills();
}

void PveRoleSkillLayer::dealSkills() {
    Role& player = *Role::self();
    // Comes first, because the button of C is given skillCCd further down.
    player.setSkillC(player.skillCId);    // with its cool-down
    buttonOf(LordSkill::A).setSkill(player.getSkillaId(), player.skillACd, "UI/Icon/playskill/1_1.png");
    buttonOf(LordSkill::B).setSkill(player.getSkillbId(), player.skillBCd, "UI/Icon/playskill/2_2.png");
    buttonOf(LordSkill::C).setSkill(player.skillCId, player.skillCCd, "");
    showSkills(true);
    energyBar->begin(rules_.energy.atStart, rules_.energy.most);
}

void PveRoleSkillLayer::showSkills(bool on) {
    // A button without a row stays hidden even when all are switched on: a player who has no skill
    // C sees only A and B.
    for (const Slot<LordSkillButton>& button : skills) button->setVisible(on && button->row());
}

void PveRoleSkillLayer::reportSkills(STRUCT_NC_ROLE_PVE_ROUND_END_CHECK& check) const {
    check.energy = rules_.energy.atStart;
    for (int i = 0; i < skills.size(); ++i) {
        check.casts[i] = skills[i]->casts();
        check.sampling.castIntervals[i] = skills[i]->shortestInterval();
    }
}

static int workMsOf(const SkillTableData& skill) {
    const BuffTableData* buff = BuffTableData::getById(skill.onHitBuffId);
    // An interval of 500 with 6 ticks makes 3000. A skill that puts no buff on its target counts
    // as 0.
    return buff ? product(buff->interval, buff->ticks) : 0;
}

void PveRoleSkillLayer::reportSkills(FightFigures& f) const {
    f.pausedMs = product(pausedSeconds_, 1000);
    const EnergyBar::Gains& gains = energyBar->gains();
    f.energyAtStart = rules_.energy.atStart;
    f.mostGained = gains.most;
    f.leastGained = gains.least;
    f.gains = gains.count;
    // Counted by subtraction: 10 gains, 2 of them from bosses, leave 8 for the others.
    f.gainsOfOthers = gains.count - gains.ofBosses;
    f.gainsOfBosses = gains.ofBosses;
    f.energyGained = gains.total;
    f.energyLeft = energy();

    const LordSkillButton &a = buttonOf(LordSkill::A), &b = buttonOf(LordSkill::B), &c = buttonOf(LordSkill::C);
    for (int i = 0; i < skills.size(); ++i) f.casts[i] = skills[i]->casts();
    f.hardestHitOfC = skillC->hits().most;
    f.damageOfC = skillC->hits().total;
    f.damageOfLastC = skillC->lastTotal();
    f.secondsOfC = c.row() ? toInt(c.row()->hitEffectDuration) : 0;
    f.costOfC[0] = f.costOfC[1] = c.cost();
    // Without a cast the figure is 0 and the row, which may be null, isn't read.
    f.workMsOfA = a.casts() ? workMsOf(*a.row()) : 0;
    f.costOfA = a.cost();
    f.spentOnA = a.cost() * a.casts();
    f.workMsOfB = b.casts() ? workMsOf(*b.row()) : 0;
    f.damageMsOfB = b.casts() ? b.row()->damageDuration * 1000 : 0;
    f.spentOnB = b.cost() * b.casts();
    f.radiusOfB = b.row() ? toInt(b.row()->radius) : 0;
}

// ================================================================ Energy

int PveRoleSkillLayer::energy() const { return energyBar->energy(); }
void PveRoleSkillLayer::AddEnergy(int amount) { energyBar->add(amount); }
void PveRoleSkillLayer::FightDropEnergy(Point at, int amount, int npcType) { energyBar->flyIn(*this, at, amount, npcType); }

void PveRoleSkillLayer::energyChanged() {
    // Hidden buttons are told as well, so that they know the right energy when they come back
    // after skill C.
    for (const Slot<LordSkillButton>& button : skills) button->setEnergy(energy());
}

// ================================================================ The finger

bool PveRoleSkillLayer::isCastingRoleSkill() const { return gesture_.skill() || skillC->isRunning(); }

std::optional<LordSkill> PveRoleSkillLayer::clickRoleSkill(Point world) const {
    // Only a button that is shown can be hit. Should two overlap, the earlier in the order A, B, C
    // wins.
    for (const LordSkill skill : allSkills)
        if (buttonOf(skill).isShown() && buttonOf(skill).isUnder(world)) return skill;
    return {};
}

bool PveRoleSkillLayer::ccTouchBegan(stage::Touch& touch) {
    // One finger at a time: while finger_ is set, further touches are refused. Nor is a touch
    // taken before or after the fight, or during a pause.
    if (finger_ || !battle_ || battle_->state() != FightState::Fighting || isPVEPaused() || stage::director().isPaused())
        return false;
    const std::optional<LordSkill> under = clickRoleSkill(touch.location);
    // With a skill already chosen, a touch on any of the skill buttons takes the choice back.
    // finger_ isn't set yet, so the rest of this touch is ignored.
    if (under && gesture_.skill()) {
        skillABCReset();
        return false;
    }
    // A touch beside the buttons is followed too: it may be the aim of a chosen skill or steer the
    // beam.
    finger_ = touch.id;
    if (skillC->isBeam()) skillC->aimAt(touch.location);
    else if (under) press(*under, touch.location);
    return true;
}

void PveRoleSkillLayer::press(LordSkill skill, Point at) {
    // Both refusals leave gesture_ empty, so lifting the finger afterwards does nothing.
    if (buttonOf(skill).isCooling()) return StringManager::PopString(textOf("PLAY_SKILL_IN_CD"), this, 100001);
    if (!buttonOf(skill).isAffordable()) return StringManager::PopString(textOf("PVE_NO_ENERGY"), this, 100001);
    gesture_.press(skill, at);
    // C has no picture to drag.
    if (skill != LordSkill::C) spDragged->initWithFrame(skill == LordSkill::A ? "action_guwu" : "bingdong");
    showGesture(at);
}

void PveRoleSkillLayer::ccTouchMoved(stage::Touch& touch) {
    if (finger_ != touch.id) return;
    if (skillC->isBeam()) return skillC->aimAt(touch.location);
    gesture_.move(touch.location);
    if (gesture_.skill()) showGesture(touch.location);
}

void PveRoleSkillLayer::ccTouchEnded(stage::Touch& touch) {
    if (finger_ != touch.id) return;
    finger_.reset();
    skillC->stopAiming();
    // Copied before lift, which may change the gesture; the skill is still needed for the calls
    // below.
    const std::optional<LordSkill> skill = gesture_.skill();
    if (!skill) return;
    const SkillGesture::Outcome outcome = gesture_.lift(clickRoleSkill(touch.location));
    showGesture(touch.location);
    // Armed keeps the skill chosen, and the next touch on the field can cast it. Cast lets it
    // loose where the finger was lifted.
    if (outcome == SkillGesture::Outcome::Armed) battle_->onSkillArmed(*skill);
    // The touch began during the fight, but the fight may have ended while the finger was down.
    if (outcome == SkillGesture::Outcome::Cast && !battle_->isFightEnded())
        cast(*skill, battle_->convertToNodeSpace(touch.location));
}

void PveRoleSkillLayer::ccTouchCancelled(stage::Touch& touch) {
    if (finger_ == touch.id) dropFinger();
}

// Skill C runs on.
void PveRoleSkillLayer::dropFinger() {
    // Finger, aim and gesture are cleared together. If the old touch still moves or ends later,
    // its id no longer matches and it is ignored.
    finger_.reset();
    skillC->stopAiming();
    skillABCReset();
}

void PveRoleSkillLayer::skillABCReset() {
    gesture_.reset();
    // With the gesture empty nothing is dragged, so the point given here doesn't matter.
    showGesture({});
}

void PveRoleSkillLayer::showGesture(Point finger) {
    for (const LordSkill skill : allSkills) buttonOf(skill).showCancel(gesture_.skill() == skill);
    spDragged->setVisible(gesture_.isDragging());
    spDragged->setPosition(finger);
    const bool seeksTower = gesture_.isDragging() && gesture_.skill() == LordSkill::A;
    // Slot 0 stands for no tower. It is passed on whenever A isn't being dragged, so an earlier
    // highlight doesn't stay behind.
    if (battle_) battle_->highLightTower(seeksTower ? battle_->getClickTower(battle_->convertToNodeSpace(finger)) : 0, true);
}

// ================================================================ Casts

void PveRoleSkillLayer::cast(LordSkill skill, Point at) {
    // press has checked this already, but a chosen skill can wait a long time for its second
    // touch.
    if (!buttonOf(skill).isAffordable()) return StringManager::PopString(textOf("PVE_NO_ENERGY"), this, 100001);
    if (skill == LordSkill::A) CastSkillA(at);
    else if (skill == LordSkill::B) CastSkillB(at);
    else CastSkillC();
}

// Beside a tower it costs nothing.
void PveRoleSkillLayer::CastSkillA(Point at) {
    LordSkillButton& button = buttonOf(LordSkill::A);
    const int slot = battle_->getClickTower(at);
    const Tower* tower = battle_->getTower(slot);
    // A tower still hidden by a lesson can't be rallied, and the attempt isn't even noted. On
    // empty ground the time is noted, but neither energy nor cool-down is spent.
    if (tower && !tower->isVisible()) return;
    button.noteTime();
    if (!tower) return;
    AddEnergy(-button.cost());
    rally(slot, button);
    button.coolDown();
    Sound::playSound("Sound/guwu.ogg");
    // Reported last, when energy, buff and cool-down are settled, because a lesson may move on
    // from here.
    battle_->onSkillCast(LordSkill::A);
}

void PveRoleSkillLayer::CastSkillB(Point at) {
    LordSkillButton& button = buttonOf(LordSkill::B);
    // Unlike A, B needs no tower: it is paid for wherever it is aimed.
    AddEnergy(-button.cost());
    strike(button, at);
    button.coolDown();
    button.noteTime();
    Sound::playSound("Sound/Magic_storm.ogg");
    battle_->onSkillCast(LordSkill::B);
}

void PveRoleSkillLayer::rally(int slot, const LordSkillButton& button) {
    // The caller makes sure that the slot has a tower and the button a row, since both are used
    // unchecked. A calls this for one tower, a rallying C for each of them.
    Tower& tower = *battle_->getTower(slot);
    const SkillTableData& skill = *button.row();
    Buff::createBuff(skill.onHitBuffId, 0, tower, true);
    // One step below the tower's own order, so the effect is drawn behind it.
    battle_->addChild(FightEffect::of(skill.castEffectId, skill.hitEffectDuration, tower.getPosition()), tower.getZOrder() - 1);
}

void PveRoleSkillLayer::strike(const LordSkillButton& button, Point at) {
    // Both coordinates have to be above zero: a point such as (0, 200) brings no skill.
    Skill* skill = at.x > 0 && at.y > 0 ? Skill::create(button.row()->id) : nullptr;
    if (!skill) return;
    // Strength and target have to be set before Cast sets the skill going. The strength is the
    // battle's figure for the player, as no tower is the caster.
    skill->attr.attack = battle_->getRolePVEFightPoint();
    skill->SetSkillTarget(skill->targetKind(), at, nullptr);
    skill->Cast(at);
}

// ---- Skill C

void PveRoleSkillLayer::CastSkillC() {
    LordSkillButton& button = buttonOf(LordSkill::C);
    int group = 0;
    Role::self()->GetRoleSkill(button.row()->id, &group);
    AddEnergy(-button.cost());
    // Skills and speed stay hidden while C runs; skillCEnd brings them back.
    showSkills(false);
    showSpeedButton(false);
    // GetRoleSkill writes the group through its pointer. A number below that of Beam is raised to
    // it, so a group left at 0 still gives a kind to start.
    skillC->start(SkillCKind(std::max(group, int(SkillCKind::Beam))), button.row()->hitEffectDuration);
    button.coolDown();
    button.noteTime();
    battle_->onSkillCast(LordSkill::C);
}

void PveRoleSkillLayer::skillCOpened() {
    // Only the beam needs the battle's own mode for C, and only the rally works on the towers
    // here. Hits on the field come through skillCStrikes.
    if (skillC->isBeam()) battle_->startSkillC();
    if (skillC->kind() != SkillCKind::Rally || battle_->isFightEnded()) return;
    for (const auto& [slot, tower] : battle_->towers()) rally(slot, buttonOf(LordSkill::C));
    Sound::playSound("Sound/guwu.ogg");
}

void PveRoleSkillLayer::skillCStrikes(Point at) {
    // Each hit is a strike of its own, but energy was paid once, in CastSkillC. Hits that come
    // after the end of the fight are dropped.
    if (!battle_->isFightEnded()) strike(buttonOf(LordSkill::C), at);
}

void PveRoleSkillLayer::skillCEnd() {
    // Called for each kind of C, although only the beam has called startSkillC.
    battle_->stopSkillC();
    showSkills(true);
    showSpeedButton(true);
    PveMenuBtn->setVisible(!rules_.forGuild);
}

void PveRoleSkillLayer::calcDamage(int damage) { skillC->countDamage(damage); }
int PveRoleSkillLayer::bestSkillCDamage() const { return skillC->bestTotal(); }
