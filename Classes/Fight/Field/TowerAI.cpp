// When a tower shoots, and at whom.
#include "Classes/Fight/Field/Tower.h"

#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Whole.h"

// While casting_ is set or the tower is hidden both timers stand still, so the time of a cast
// doesn't count towards the next blow. Buffs are followed before the state check, so the speed
// stays current outside the fighting state too.
void TowerAI::update(float dt) {
    if (casting_ || !tower_.isVisible()) return;
    followBuffs();
    if (!tower_.field() || tower_.field()->state() != FightState::Fighting) return;
    if (tower_.getHeroUUID() && !tower_.getHero()) return;    // he has left the bag

    attackTimer_ += dt;
    skillTimer_ += dt;
    const bool attacks = canAttack();
    if (!attacks && !canCastSkill()) return;
    // attack() also returns true when nobody is in reach, so the skill, which has a range of its
    // own, still gets its chance.
    if (attacks && !attack()) return;
    // A blow just struck already counts here, so blow and skill can fall in one update. The test
    // for more than 0 matters when skillCharge is 0: without it he could cast before his first
    // blow.
    if (forceSkill || (canCastSkill() && attackCount_ > 0)) castSkill();
}

void TowerAI::followBuffs() {
    const Buff *weather = tower_.getBuffByType(BuffType::AttackSpeed), *rally = tower_.getBuffByType(BuffType::Rally);
    // The factor stretches the cooldown, so smaller is faster: 0.8 from the weather and 0.5 from
    // the rally make 0.4, a cooldown of 2 becomes 0.8, and the speed is set to 2.5.
    attackSpeedFactor_ = (weather ? weather->factor() : 1) * (rally ? rally->factor() : 1);
    if (rally) records.rallyRate = attackSpeedFactor_;
    // The floor of 0.01 keeps a factor of 0 from dividing by zero and holds the speed to 100 at
    // most.
    tower_.setSpeed(1 / std::max(attackSpeedFactor_, 0.01f));
}

bool TowerAI::canAttack() const { return double(attackTimer_ - tower_.getAttackCD() * attackSpeedFactor_) >= 0.0001; }
bool TowerAI::canCastSkill() const { return attackCount_ >= toInt(tower_.heroRow().skillCharge) && skillId() > 0; }
int TowerAI::skillId() const { return RoleAssist::getHeroPveSkillId(tower_.getHeroId(), tower_.values().awakening); }

static std::vector<Target> asTargets(const std::vector<Enemy*>& enemies) {
    std::vector<Target> targets;
    targets.reserve(enemies.size());
    for (const Enemy* enemy : enemies) targets.push_back(enemy->asTarget());
    return targets;
}

// False when he has a target, and no job to tell him how to hit it.
bool TowerAI::attack() {
    const std::vector<Enemy*> near = tower_.field()->getEnemyInCircle(tower_.getPosition(), tower_.getAttackRange());
    const std::optional<size_t> chosen = foremostTarget(asTargets(near), hitsRiders(tower_.getHeroType()));
    if (!chosen) return true;
    const int blow = tower_.attackSkillId();
    if (!blow) return false;

    Enemy& target = *near[*chosen];
    records.maxTargetDistance = std::max(records.maxTargetDistance, length(target.getPosition() - tower_.getPosition()));
    shoot(blow, target, AnimateType::PveAttack);
    ++attackCount_;
    if (!tower_.getBuffByType(BuffType::Rally) && records.lastAttackMs > attackTimer_) records.lastAttackMs = attackTimer_ * 1000;
    // Reset after a shot, not after a vain search: a tower without targets stays ready and shoots
    // at the first one to come in reach.
    attackTimer_ = 0;
    return true;
}

void TowerAI::castSkill() {
    const auto range = float(tower_.heroRow().skillRange);
    const std::vector<Enemy*> near = tower_.field()->getEnemyInCircle(tower_.getPosition(), range);
    const std::optional<size_t> chosen = mostCrowdedTarget(asTargets(near), range);
    // Without a target forceSkill and the count of blows stay as they are, so a later update tries
    // again.
    if (!chosen) return;

    tower_.startCastSkill();
    shoot(skillId(), *near[*chosen], AnimateType::PveSkill);
    forceSkill = false;
    casting_ = true;
    if (records.lastSkillMs > skillTimer_) records.lastSkillMs = skillTimer_ * 1000;
    skillTimer_ = 0;
    attackCount_ = 0;
}

void TowerAI::shoot(int skillId, Enemy& target, AnimateType move) {
    const Buff* rally = tower_.getBuffByType(BuffType::Rally);
    tower_.field()->onCastSkill(tower_, skillId, target, rally ? rally->id() : 0);
    tower_.avatar()->animType = move;
    tower_.setDirection(target.getPosition() - tower_.getPosition());    // which starts the move
}

void TowerAI::onAnimationPlayOver() {
    casting_ = false;
    tower_.avatar()->play(AnimateType::Idle);
}
