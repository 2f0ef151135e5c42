// What lies on a fighter for a while. It acts when it begins and with each tick, and takes that back when it ends.
#pragma once

#include "Classes/Fight/Field/GameObj.h"

class FightEffect;
struct BuffTableData;

enum class BuffType {
    Slow,
    Burning,
    Stun,
    Poison,
    Rally,    // a tower strikes faster
    MagicResistance,
    FightPoint,    // of heroes in some weather, as
    Range,         // their range; both are only read
    AttackSpeed,
    SpeedFactor,
    Resistances,
    StunImmunity,
    Inert,
    Stealth,
    Mount,
    Armour,
    Rage,
    Teleport,
    Flash,    // what wounded enemies do; only read
    Haste = 21,
};

class Buff : public GameObj {
public:
    // The new buff, or the one of its type that it refreshes; null when it is refused. Burning and poison take a share of
    // `value`, the damage of the hit that brings them.
    static Buff* createBuff(int buffId, int value, GameObj& target, bool showEffect, int sourceSkill = 0);

    int id() const;
    BuffType type() const;
    float factor() const { return factor_; }    // of speed, of the time between attacks, or of the magic resistance

    void endEffect();
    void removeAvatar();

private:
    void take(const BuffTableData&, int value);
    void begin();
    void work(float);
    void end();

    float factorOf(BuffType, float absent = 1) const;    // of the owner's buff of that type
    void setOwnerSpeed(float);                           // unless he is stunned
    void countBossStun() const;

    const BuffTableData* row_ = nullptr;
    Weak<GameObj> owner_;
    Weak<FightEffect> effect_;
    int sourceSkill_ = 0, ticksLeft_ = 0, tickDamage_ = 0;
    float factor_ = 0, physicalFactor_ = 0;
};
