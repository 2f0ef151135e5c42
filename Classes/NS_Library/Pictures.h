// What is seen of a scene: pictures, skeletons and particles. Each object carries one inner node.
#pragma once

#include "Classes/NS_Library/Object.h"

namespace stage {
class Animation;
class ParticleSystem;
class SkeletonNode;
class Sprite;
}    // namespace stage

namespace NS {

// A picture file, an endless effect, or an empty picture.
class Sprite : public Group {
public:
    bool loadFromCD(const ObjectCD&) override;
    void setOpacity(int) override;
    void setFlipX(bool) override;
    void setFlipY(bool) override;
    void showFrame(stage::SpriteFrame&) override;

protected:
    stage::Sprite* picture() const { return picture_.get(); }
    stage::Rect pictureRect() const;    // what is seen of it, in this object

private:
    stage::Sprite* createPicture(const ObjectCD&) const;
    Weak<stage::Sprite> picture_;
};

// The skeleton neither fades nor flips with its object.
class Spine : public Group {
public:
    bool loadFromCD(const ObjectCD&) override;

protected:
    stage::SkeletonNode* skeleton() const { return skeleton_.get(); }

private:
    Weak<stage::SkeletonNode> skeleton_;
};

// Goes after some seconds, or after it has played so many times.
class Effect : public Group {
public:
    bool loadFromCD(const ObjectCD&) override;

protected:
    enum Mode : uint8_t { Repeat, Time };
    Mode mode_ = Repeat;
    float duration_ = 0;    // what is left
    int repeat_ = 0;        // below 0: without end
};

// Its system comes from a pool that all share. At most five of one definition file play at once: the next particle takes
// over the oldest, and the one that had it stays without.
class Particle : public Effect {
public:
    Particle();
    bool loadFromCD(const ObjectCD&) override;
    void showFrame(stage::SpriteFrame&) override;

private:
    void update(float dt);
    bool playFrames(const ObjectCD&);
    Weak<stage::ParticleSystem> system_;
    bool batch_ = false;
};

}    // namespace NS
