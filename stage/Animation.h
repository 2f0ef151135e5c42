// Pictures one after another on a sprite.
#pragma once

#include "stage/Action.h"
#include "stage/Texture.h"

namespace stage {

class Animation : public Counted {
public:
    struct Frame {
        Ref<SpriteFrame> picture;
        float units = 1;
        Ref<Counted> userData;
    };
    static Animation* create(const std::vector<SpriteFrame*>&, float delay = 0, int loops = 1);
    static Animation* createFromGrid(Texture*, int rows, int columns, float delay);    // row by row from the top

    void add(SpriteFrame*, float units = 1, Counted* userData = nullptr);
    const std::vector<Frame>& getFrames() const { return frames_; }
    float getTotalDelayUnits() const;
    float getDuration() const { return getTotalDelayUnits() * delayPerUnit; }

    float delayPerUnit = 0;
    int loops = 1;                        // -1: without end
    bool restoreOriginalFrame = false;    // at the end

private:
    std::vector<Frame> frames_;
};

class Animate : public FiniteTimeAction {
public:
    static Animate* create(Animation* a) { return lend<Animate>(a); }    // of all its loops; an endless one never ends
    explicit Animate(Animation*);
    void startWithTarget(Node*) override;
    void step(float dt) override;
    void update(float t) override;
    void stop() override;

protected:
    virtual void show(Node& target, SpriteFrame&);    // on a sprite; other kinds of nodes may show it their way

private:
    Ref<Animation> animation_;
    Ref<SpriteFrame> original_;
    const void* shown_ = nullptr;
};

}    // namespace stage
