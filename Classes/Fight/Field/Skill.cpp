/*
 * Carries one attack from cast to removal by timers: SetSkillTarget gives it a parent, Cast starts
 * the preparation, fly moves it, hit fixes the place, and schedulePulses deals the damage and sets
 * the end. The field's skillDelay puts off the hit and is then used up. SlideSkill keeps the cast
 * and the flight but replaces hit, striking a list of points with its own memory of who was hurt.
 */
#include "Classes/Fight/Field/Skill.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Fight/Field/Arrows.h"
#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/HarmInterface.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "stage/Animation.h"

namespace {
enum class Flight { Jump = 1, Straight, Curve, Arrow };
}

bool Skill::init(int skillId) {
    row_ = SkillTableData::getById(skillId);
    // The rest of the class uses row_ and field() unchecked, so a skill without either must not
    // come into being.
    if (!row_ || !field()) return false;
    attr.damageKind = DamageKind(row_->damageKind);
    attr.damageFactor = row_->damageFactor;
    return true;
}

TargetKind Skill::targetKind() const { return TargetKind(row_->targetKind); }

void Skill::SetSkillTarget(TargetKind kind, Point point, Enemy* target) {
    kind_ = kind;
    targetPoint_ = point;
    if (kind == TargetKind::Point) {
        field()->addSkill(this);
    } else if (target && (kind == TargetKind::AroundEnemy || kind == TargetKind::Enemy)) {
        // As the enemy's child the skill moves with him, and its own position and targetPoint_ are
        // then measured from him, not from the field. Without a target it gets no parent, and Cast
        // does nothing.
        target_ = target;
        target->addChild(this);
    }
}

// ================================================================ On its way

void Skill::Cast(Point from) {
    if (!getParent()) return;
    castPos_ = from;
    // These are buffs on the skill itself, so they must be added before Cast. Their factors
    // multiply: 0.5 and 0.8 leave 0.4 of the preparing and flying time.
    for (const BuffType type : {BuffType::Rally, BuffType::AttackSpeed})
        if (const Buff* buff = getBuffByType(type)) timeScale_ *= buff->factor();

    if (row_->prepareDelay > 0) {
        field()->addEffect(FightEffect::of(row_->castEffectId, FightEffect::once, from), row_->castEffectId);
        scheduleOnce(&Skill::fly, row_->prepareDelay * timeScale_);
    } else {
        fly(0);
    }
    // Above 0 the effect is timed from the cast, not from the landing, and timeScale_ doesn't
    // touch it. At 0 it plays at once, and below 0 hit() plays it.
    if (row_->hitEffectDelay > 0) scheduleOnce(&Skill::PlayHitEffect, row_->hitEffectDelay + field()->skillDelay);
    if (row_->hitEffectDelay == 0) PlayHitEffect(0);
    Sound::playSound(row_->castSound);
}

// Turns the cast point into the enemy's space when the skill is his child: cast from (100, 50) at
// an enemy on (300, 80), it starts at (-200, -30). hitPoint goes the other way and answers in
// field coordinates, where effects and victims are looked up.
Point Skill::getFlyPos() const { return target_ ? castPos_ - target_->getPosition() : castPos_; }
Point Skill::hitPoint() const { return target_ ? target_->getPosition() : targetPoint_; }

void Skill::fly(float) {
    const float seconds = row_->flyTime * timeScale_;
    if (row_->flyAvatarId > 0) {
        GameObjAvatar* missile = GameObjAvatar::create();
        missile->Load(row_->flyAvatarId, false);
        addChild(missile);
        missile_ = missile;
        setPosition(getFlyPos());
    }
    switch (Flight(row_->flyKind)) {
        case Flight::Jump: launch(NewJumpTo::create(getPosition(), targetPoint_, seconds, 1)); break;
        case Flight::Straight: launch(NewMoveTo::create(seconds, targetPoint_)); break;
        case Flight::Curve: launch(NewBezierBy::create(seconds, getPosition(), targetPoint_)); break;
        case Flight::Arrow: flyAsArrow(seconds); break;
    }
    // Set whatever the kind of flight, so a skill with an unknown kind or no arrow picture still
    // hits in time.
    scheduleOnce(&Skill::hit, seconds + field()->skillDelay);
}

// It points along its flight in the very first frame.
void Skill::launch(stage::FiniteTimeAction* flight) {
    flight->startWithTarget(this);
    flight->update(0);
    runAction(flight);
}

void Skill::flyAsArrow(float seconds) {
    const Point from = getFlyPos(), way = targetPoint_ - from;
    setPosition(from);
    stage::Animation* animation = arrowAnimation(row_->arrowFile, from, targetPoint_, seconds);
    if (!animation) return;
    Sprite* arrow = Sprite::createWithFrame(animation->getFrames().front().picture.get());
    arrow->runAction(stage::Animate::create(animation));
    addChild(arrow);
    arrow_ = arrow;
    // The control points are relative to the start. For a way of (300, 400), 500 long, the height
    // is 200: the curve is drawn towards (0, 200) and (300, 600) and ends at (300, 400).
    const float height = std::trunc(length(way) * 0.4f);
    runAction(stage::BezierBy::create(seconds, {{0, height}, {way.x, way.y + height}, way}));
}

void Skill::removeMissile() {
    for (Node* node : {missile_.get(), arrow_.get()})
        if (node) node->removeFromParent();
}

// ================================================================ At its target

void Skill::PlayHitEffect(float) {
    field()->addEffect(FightEffect::of(row_->hitEffectId, row_->hitEffectDuration, hitPoint()), row_->hitEffectId);
}

void Skill::hit(float) {
    removeMissile();
    // Fixed once: the later pulses of an area skill strike around this place, even if the enemy
    // has walked on.
    hitPos_ = hitPoint();
    // A single target who has hidden by now takes nothing; the skill only sounds and waits for its
    // end.
    if (kind_ == TargetKind::Enemy && target_ && target_->getBuffByType(BuffType::Stealth)) {
        Sound::playSound(row_->hitSound);
        scheduleOnce(&Skill::endAi, float(row_->damageDuration));
        return;
    }
    if (row_->id != Role::self()->skillCId) {    // which hits ten times a second, and has a show of its own
        if (row_->hitEffectDelay < 0) PlayHitEffect(0);
        field()->addEffect(FightEffect::of(row_->hitEffect2Id, 0.8f, hitPos_), row_->hitEffect2Id);
    }
    schedulePulses();
}

int Skill::pulses() const { return row_->damageInterval > 0 ? toInt(float(row_->damageDuration) / row_->damageInterval) : 0; }

// Deals the first blow now and the others by timer. With a duration of 3 and an interval of 1
// there are three pulses: one now and two later, so repeat is 1, as it doesn't count the first
// call. After a banner no blow falls at once; the first comes after 0.7 seconds, and later is at
// least 1 so that a skill with a single pulse still hurts.
void Skill::schedulePulses() {
    // Taking the delay and clearing it in one step keeps it from holding up the skills that
    // follow.
    const bool afterBanner = std::exchange(field()->skillDelay, 0.f) > 0;
    const float interval = row_->damageInterval, wait = afterBanner ? 0.7f : interval;
    const int later = std::max(pulses() - 1, afterBanner ? 1 : 0);
    if (later > 0) schedule(&Skill::damage, {.interval = interval, .repeat = uint32_t(later - 1), .delay = wait});
    // Never before the first delayed blow, even if the row's duration is 0.
    scheduleOnce(&Skill::endAi, std::max(float(row_->damageDuration), afterBanner ? wait : 0));
    if (afterBanner) return;
    // Only logged; the pulses run all the same.
    if (later > 0 && kind_ == TargetKind::Enemy) logError("fight", "对人不能伤害很多次: %d", row_->id);
    damage(0);
}

std::vector<Enemy*> Skill::victimsAround(Point centre) const {
    std::vector<Enemy*> victims = field()->getEnemyInCircle(centre, row_->radius);
    // Drops one at random until the limit is met: of five found with maxTargets 3, two go. A limit
    // of 0 or less leaves nobody.
    while (std::ssize(victims) > std::max(row_->maxTargets, 0))
        victims.erase(victims.begin() + field()->dice.below(int(victims.size())));
    return victims;
}

// The first one who can't be hit shields all behind him in the list.
void Skill::damage(float) {
    Enemy* last = nullptr;
    for (Enemy* enemy : kind_ == TargetKind::Enemy ? std::vector{target_.get()} : victimsAround(hitPos_)) {
        // Noted before the test, so a rider who is missed still shows the effect, while a hidden
        // enemy doesn't. If the single target is gone, last stays null and only the shake remains.
        last = enemy;
        if (!enemy || misses(*enemy)) break;
        strike(*enemy);
    }
    if (last && !last->getBuffByType(BuffType::Stealth)) showTargetEffect(*last);
    shake();
}

bool Skill::misses(const Enemy& enemy) const {
    if (enemy.getBuffByType(BuffType::Stealth)) return true;
    // Riders escape only the tower's ordinary attack, and only if his class can't reach them. His
    // other skills hit them, as do skills without a tower.
    return enemy.getBuffByType(BuffType::Mount) && tower && !hitsRiders(tower->getHeroType()) &&
           tower->attackSkillId() == row_->id;
}

void Skill::strike(Enemy& enemy) {
    const int before = enemy.attr.hp;
    HarmInterface::attckTarget(*this, enemy);
    // Reports the life really lost: a blow of 30 on an enemy with 12 left counts as 12 when his
    // life stops at 0.
    if (tower) tower->reportDamage(enemy.npcId(), row_->id, before - enemy.attr.hp);
}

void Skill::showTargetEffect(Enemy& enemy) const {
    enemy.addChild(FightEffect::of(row_->targetEffectId, row_->targetEffectDuration, {}, enemy.avatar()));
}

void Skill::shake() const { GameShake::doShake(field(), row_->shakeTimes, true); }

// ================================================================ Along a line

SlideSkill* SlideSkill::create(int skillId, const std::vector<Point>& points) {
    auto* skill = stage::create<SlideSkill>(skillId);
    if (skill) skill->points_ = points;
    return skill;
}

void SlideSkill::hit(float) {
    constexpr float pointDelay = 0.1f;
    removeMissile();
    float start = 0;
    for (const Point point : points_) {
        if (row().hitEffectId > 0) {
            FightEffect* effect = FightEffect::create();
            effect->Play(row().hitEffectId, row().hitEffectDuration, nullptr, start, point);
            field()->addEffect(effect, row().hitEffectId);
        }
        // With fewer than two pulses all points strike at once, and only their effects run along
        // the line. Otherwise each point has its own series, begun 0.1 seconds after the one
        // before.
        if (pulses() < 2) {
            damageCertainPoint(point);
        } else {
            auto* pulse = Sequence::create({CallFunc::create(this, [point](SlideSkill* s) { s->damageCertainPoint(point); }),
                                            DelayTime::create(row().damageInterval)});
            runAction(Sequence::create({DelayTime::create(start), stage::Repeat::create(pulse, uint32_t(pulses()))}));
        }
        start += pointDelay;
    }
    // Waits for the last point: three points start at 0, 0.1 and 0.2, so 0.2 is added to the
    // duration. The max covers an empty line, where start is still 0.
    scheduleOnce(&SlideSkill::endAi, float(row().damageDuration) + std::max(start - pointDelay, 0.f));
    Sound::playSound(row().hitSound);
}

void SlideSkill::damageCertainPoint(Point point) {
    for (Enemy* enemy : victimsAround(point)) {
        // The memory spans all points and pulses. It is asked after the choice of victims, so one
        // already hurt can still take up a place under maxTargets.
        if (std::ranges::any_of(hitSet_, [enemy](const Weak<Enemy>& hit) { return hit == enemy; })) continue;
        hitSet_.emplace_back(enemy);
        HarmInterface::attckTarget(*this, *enemy);
        showTargetEffect(*enemy);
    }
    shake();
}
