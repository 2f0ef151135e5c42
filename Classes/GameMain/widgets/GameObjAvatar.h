// What draws a fighter or a missile: frame animations in several directions, or a skeleton.
#pragma once

#include "Classes/GameMain/widgets/Direction.h"
#include "stage/Sprite.h"

struct AvataTableData;
struct SpineTableData;
namespace stage {
class Animation;
class SkeletonNode;
}    // namespace stage

enum class AnimateType {
    None,
    Idle,
    Walk,
    Attack,
    PveAttack,
    Damage,
    Dead,
    Effect,
    EffectN,
    Cast,
    Attack2,
    Attack3,
    Attack4,
    Skill,
    PveSkill,
    Start,
    SpineAttack,
    Show,
    Keep,
    Hidden = 20,    // only skeletons have these four
    End,
    Win,
    Crazy
};
std::string_view getAnimateName(AnimateType);    // empty for a number that is no type

struct AnimPlay {
    static constexpr int endless = 999999;
    int times = 1;
    float speed = 1, delay = 0;
    bool stopAll = true;    // the avatar's other actions, too
};

// Its animations are called PREFIX_NAME_DIRECTION, or PREFIX_NAME for every direction: "soldier_walk_2" in Avatar/soldier.plist.
class GameObjAvatar : public stage::Sprite {
public:
    static GameObjAvatar* create() { return stage::create<GameObjAvatar>(); }

    virtual bool Load(int avatarId, bool loop);     // and idles; false without a row
    virtual void PlayAnim(const AnimPlay& = {});    // its type; nothing when that already plays in this direction
    void play(AnimateType, const AnimPlay& = {});
    void replay(AnimateType, const AnimPlay& = {});    // from its start, even when it already plays
    virtual void setPlaySpeed(float);                  // of what plays now
    virtual float getAnimDuration() const;
    virtual int getHeight() const;    // by its row

    void SetPos(stage::Point origin) { origin_ = origin; }    // from where it looks
    void SetFacePos(stage::Point);                            // another direction starts the animation again
    Direction getDirection() const { return directions_.front(); }

    void setAnimatePrefix(const std::string& prefix) { prefix_ = prefix; }
    stage::Animation* getAnimation(AnimateType, Direction) const;    // else the one for every direction, else null
    stage::SpriteFrame* getFirstSpriteFrame(AnimateType, Direction) const;
    stage::Size getFirstFrameSize(AnimateType, Direction) const;

    AnimateType animType = AnimateType::Idle;
    Callback<GameObjAvatar*> onPlayOver;    // hears the end of what doesn't loop
    Directions (*directionsOf)(stage::Point way) = calcDirection;

protected:
    void playOver() { onPlayOver(this); }
    stage::Point facePos_;

private:
    static constexpr int animationTag = 0;
    stage::Animation* animationNamed(AnimateType, Direction) const;
    stage::Animation* bestAnimation() const;

    const AvataTableData* row_ = nullptr;
    std::string prefix_;
    stage::Point origin_;
    Directions directions_{Direction::None};
    AnimateType playedType_ = AnimateType::None;
    bool loop_ = false, dirChanged_ = false;
};

// Skeletons are drawn looking left, and turn to the right when they face a point with an x above 0. The lords never turn.
class GameObjAvataSpine : public GameObjAvatar {
public:
    static constexpr int lord = 2002, lady = 2003;
    static GameObjAvataSpine* create() { return stage::create<GameObjAvataSpine>(); }

    bool Load(int spineId, bool loop) override;
    void PlayAnim(const AnimPlay& = {}) override;    // always from its start; once, or endlessly
    void PlayAnim(const std::string& name, const AnimPlay& = {});
    void setPlaySpeed(float) override;
    float getAnimDuration() const override { return animDuration_; }
    int getHeight() const override;

    float getTowerScale() const;                                            // how large he is on a battlefield
    stage::SkeletonNode* getSkeleton() const { return skeleton_.get(); }    // null when its files are missing

private:
    void reportMissing(float) { playOver(); }

    const SpineTableData* spineRow_ = nullptr;
    Weak<stage::SkeletonNode> skeleton_;
    float animDuration_ = 0;
};
