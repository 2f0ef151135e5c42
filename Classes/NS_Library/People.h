// Those in a scene whom the player can touch.
#pragma once

#include "Classes/NS_Library/Pictures.h"

class MasterTalk;

namespace stage {
class MenuItem;
}

namespace NS {

// A picture that gives way under the finger, and does nothing else.
class Button : public Sprite {
public:
    bool loadFromCD(const ObjectCD&) override;
};

// Somebody under the finger, where he is seen.
class Touchable {
public:
    virtual ~Touchable() = default;
    virtual stage::Rect getRect() const = 0;    // in his own place
    virtual void touched() {}
    virtual void tapped() {}
};

// Stands in the city. His name tells what a tap on him opens, and when he is there; without one of those he is scenery.
class Npc : public Sprite, public Touchable {
public:
    bool loadFromCD(const ObjectCD&) override;
    void sayHi();    // opens what he offers
    void setActionRun(bool run);
    bool isWalking() const { return walking_; }

    stage::Rect getRect() const override { return pictureRect(); }
    void tapped() override { sayHi(); }

private:
    struct Behaviour;
    static const Behaviour behaviours[];
    void bigActivity();
    void mysteriousMerchant();
    void wanderingMerchant();
    void treasureMap();

    void update(float);
    void startTalking();
    void talk(float);
    void finishSay();
    void showMark(bool);
    stage::Sprite* addAbove(int effectId);

    const Behaviour* behaviour_ = nullptr;
    int tanhao_ = 0, lastLineId_ = -1;
    bool walking_ = true, talking_ = false;
    Weak<stage::Sprite> mark_, finished_;
    Weak<Object> tip_;    // the mark that his file gives him
    Weak<MasterTalk> bubble_;
};

// Walks about. Whoever touches him hears one of his sayings.
class Master : public Spine, public Touchable {
public:
    bool loadFromCD(const ObjectCD&) override;
    void sayHi();
    void setActionRun(bool run);

    stage::Rect getRect() const override;
    void touched() override { sayHi(); }

private:
    void update(float);
    void finishSay();

    int lastIndex_ = -1;
    Weak<MasterTalk> bubble_;
};

}    // namespace NS
