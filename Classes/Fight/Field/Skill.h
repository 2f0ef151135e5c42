// Every attack, whether a hero's or the lord's: it flies to its target, hurts whom it reaches, and removes itself.
//
//     if (Skill* skill = Skill::create(id)) {
//         skill->attr.attack = power;
//         skill->SetSkillTarget(skill->targetKind(), point, nullptr);
//         skill->Cast(point);
//     }
#pragma once

#include "Classes/Fight/Field/GameObj.h"

class Enemy;
class Tower;
struct SkillTableData;
namespace stage {
class FiniteTimeAction;
}

enum class TargetKind { Point = 1, AroundEnemy, Enemy };

class Skill : public GameObj {
public:
    static Skill* create(int skillId) { return stage::create<Skill>(skillId); }    // null without a row
    using GameObj::init;
    bool init(int skillId);

    const SkillTableData& row() const { return *row_; }
    TargetKind targetKind() const;    // as its row says

    // At a point of the field; or at one of an enemy, with whom it then moves and goes.
    void SetSkillTarget(TargetKind, stage::Point, Enemy*);
    void Cast(stage::Point from);    // nothing without a target

    Weak<Tower> tower;    // null for the lord's skills

protected:
    virtual void hit(float);
    void removeMissile();
    int pulses() const;
    std::vector<Enemy*> victimsAround(stage::Point) const;    // of too many, some by chance
    void showTargetEffect(Enemy&) const;
    void shake() const;
    void endAi(float) { removeFromParent(); }

private:
    void fly(float);
    void launch(stage::FiniteTimeAction* flight);
    void flyAsArrow(float seconds);
    stage::Point getFlyPos() const;
    stage::Point hitPoint() const;
    void PlayHitEffect(float);
    void schedulePulses();
    void damage(float);
    bool misses(const Enemy&) const;
    void strike(Enemy&);

    const SkillTableData* row_ = nullptr;
    TargetKind kind_ = TargetKind::Point;
    Weak<Enemy> target_;
    stage::Point targetPoint_, castPos_, hitPos_;
    Weak<stage::Node> missile_, arrow_;
    float timeScale_ = 1;    // of preparing and flying
};

// Sweeps along a line of points, and hurts each enemy once, whether he hides or rides.
class SlideSkill : public Skill {
public:
    static SlideSkill* create(int skillId, const std::vector<stage::Point>& points);

private:
    void hit(float) override;
    void damageCertainPoint(stage::Point);

    std::vector<stage::Point> points_;
    std::vector<Weak<Enemy>> hitSet_;
};
