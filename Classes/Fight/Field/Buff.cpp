/*
 * Puts timed effects on a fighter, with at most one buff of a type refreshed rather than doubled.
 * createBuff decides on refusal, reads the numbers from the row with take, lists a new buff with
 * its owner, and only then lets begin act on him. work runs at each interval, hurts him for
 * burning and poison, and calls end after the last tick. begin and end reckon speed and resistance
 * from the owner's other buffs through factorOf, so a buff must be listed before begin and stay
 * listed until the last line of end.
 */
#include "Classes/Fight/Field/Buff.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Machine.h"
#include "base/Whole.h"

using enum BuffType;

int Buff::id() const { return row_->id; }
BuffType Buff::type() const { return BuffType(row_->type); }

Buff* Buff::createBuff(int buffId, int value, GameObj& target, bool showEffect, int sourceSkill) {
    const BuffTableData* row = BuffTableData::getById(buffId);
    const auto* enemy = dynamic_cast<const Enemy*>(&target);
    if (!row || (enemy && enemy->isInvulnerable())) return nullptr;
    const auto type = BuffType(row->type);
    // A stun is refused here, before anything on the target has changed.
    if (type == Stun && target.attr.stunImmune) return nullptr;

    Buff* buff = target.getBuffByType(type);
    // A weaker row can't replace a stronger one: level 1 is refused while level 2 lies on him, but
    // an equal or higher level refreshes it.
    if (buff && buff->row_->level > row->level) return nullptr;
    const bool fresh = !buff;
    if (fresh) {
        buff = stage::create<Buff>();
        buff->owner_ = &target;
    }
    // take overwrites the factor, so the old one is kept to be put back for an enemy's slow.
    const float factorBefore = buff->factor_;
    buff->sourceSkill_ = sourceSkill;
    buff->take(*row, value);
    if (fresh) {
        // Listing comes before begin, since begin finds this buff's own factor through the owner's
        // list.
        target.addBuff(*buff);
        if (showEffect) buff->effect_ = FightEffect::of(row->effect, FightEffect::forEver, {}, target.avatar());
        target.addChild(buff->effect_.get());
        buff->begin();
    } else if (enemy && type == Slow) {
        buff->factor_ = factorBefore;    // only its time starts again
    }

    const float interval = float(row->interval) / 1000;
    // The old timer goes first, so a refresh counts its full time from now. With interval 500 and
    // ticks 6, repeat is 5: work runs at 0.5 s, 1 s and so on, and the sixth run at 3 s ends the
    // buff.
    buff->unschedule(&Buff::work);
    buff->schedule(&Buff::work, {.interval = interval, .repeat = uint32_t(std::max(row->ticks, 1) - 1), .delay = interval});
    return buff;
}

// Percentages become factors here: a dotPercent1 of 50 and a hit of 200 make 100 damage with each
// tick. Needs owner_ to be set, because the resistances are reckoned from his base values.
void Buff::take(const BuffTableData& row, int value) {
    row_ = &row;
    ticksLeft_ = row.ticks;
    const GameObjAttr& owner = owner_->attr;
    switch (type()) {
        case Slow:
        case Rally:
        case Haste: factor_ = float(row.speedPercent) / 100; break;
        case Stun: factor_ = float(row.stunPercent) / 100; break;
        case Burning: tickDamage_ = toInt(float(row.dotPercent1) / 100 * float(value)); break;
        case Poison: tickDamage_ = toInt(float(row.dotPercent3) / 100 * float(value)); break;
        case MagicResistance: factor_ = std::max(owner.baseResist1 * row.amount, 0.f); break;
        case Resistances:
            factor_ = std::max(owner.baseResist1 * row.param, 0.f);
            physicalFactor_ = std::max(owner.baseResist0 * row.param, 0.f);
            break;
        case AttackSpeed:
        case SpeedFactor: factor_ = row.param; break;
        default: break;
    }
}

// An absent buff counts as 1 by default, which leaves a product unchanged.
float Buff::factorOf(BuffType type, float absent) const {
    const Buff* other = owner_->getBuffByType(type);
    return other ? other->factor_ : absent;
}

void Buff::setOwnerSpeed(float scale) {
    if (!owner_->getBuffByType(Stun)) owner_->setSpeed(scale);
}

void Buff::begin() {
    GameObjAttr& owner = owner_->attr;
    switch (type()) {
        case Slow:
        // Slow and speed factor multiply: 0.5 and 1.5 give 0.75.
        case SpeedFactor: setOwnerSpeed(factorOf(Slow) * factorOf(SpeedFactor)); break;
        // Haste is added instead: 0.25 gives 1.25 alone and 0.75 beside a slow of 0.5.
        case Haste: setOwnerSpeed(factorOf(Slow) + factor_); break;
        case Stun:
            // Set directly, because setOwnerSpeed does nothing while a stun is listed, and this
            // one already is.
            owner_->setSpeed(factor_);
            countBossStun();
            break;
        case Rally: owner_->setScale(1.2f); break;
        case MagicResistance: owner.resist1 = factorOf(Resistances) * owner.baseResist1 * factor_; break;
        case Resistances:
            owner.resist1 = factorOf(MagicResistance) * owner.baseResist1 * factor_;
            owner.resist0 = owner.baseResist0 * physicalFactor_;
            break;
        case StunImmunity: owner.stunImmune = row_->param != 0; break;
        case Stealth:
            owner_->setCascadeOpacityEnabled(true);
            owner_->setOpacity(150);
            break;
        case Burning:
        case Poison:
        case AttackSpeed:
        case Inert:
        case Mount: break;
        default: logError("fight", "BUFF Type Err: %d", id());
    }
}

// Called from begin alone, so refreshing a running stun adds no seconds. The test for a source
// above 0 keeps buffs without a skill from matching a lord whose skill C is 0.
void Buff::countBossStun() const {
    const auto* enemy = dynamic_cast<const Enemy*>(owner_.get());
    if (field() && enemy && enemy->isBoss() && sourceSkill_ > 0 && sourceSkill_ == Role::self()->skillCId)
        addFraction(field()->bossStunSeconds, float(row_->interval) / 1000);
}

// A buff without ticks has one, and stays.
void Buff::work(float) {
    // Negated as a double, since the lowest int has no positive counterpart.
    if (type() == Burning || type() == Poison) owner_->changeHp(toInt(-double(tickDamage_)));
    if (!getParent()) return;    // that hit has taken all his buffs
    if (ticksLeft_ > 0 && --ticksLeft_ == 0) end();
}

void Buff::end() {
    GameObjAttr& owner = owner_->attr;
    switch (type()) {
        case Slow:
        case SpeedFactor:
            // This buff is still listed, so only the other one's factor is asked for; the product
            // would keep the ending one in force.
            setOwnerSpeed(factorOf(type() == Slow ? SpeedFactor : Slow));
            if (auto* enemy = dynamic_cast<Enemy*>(owner_.get())) enemy->ai().skipNextStep();
            break;
        case Haste: setOwnerSpeed(factorOf(Slow)); break;
        // The ending stun is still listed too, so the speed is set past setOwnerSpeed.
        case Stun: owner_->setSpeed(factorOf(Slow) * factorOf(SpeedFactor)); break;
        case Rally: owner_->setScale(1); break;
        case MagicResistance: owner.resist1 = factorOf(Resistances) * owner.baseResist1; break;
        case Resistances:
            owner.resist1 = factorOf(MagicResistance) * owner.baseResist1;
            owner.resist0 = owner.baseResist0;
            break;
        case Stealth: owner_->setOpacity(255); break;
        default: break;
    }
    // Comes last, because the lines above need the owner and his list as they were.
    owner_->removeBuff(*this);
}

void Buff::endEffect() {
    if (const EffectTableData* effect = EffectTableData::getById(row_->endEffect))
        owner_->addChild(FightEffect::of(effect->id, effect->time, {}, owner_->avatar()));
}

// The effect is a child of the owner and not of the buff, so it must be taken away on its own.
void Buff::removeAvatar() {
    if (effect_) effect_->removeFromParent();
}
