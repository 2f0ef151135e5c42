// Layers that let only a tap on a marked button through.
#pragma once

#include "Classes/GameMain/kit/Guide/GuideCallBack.h"

#include <vector>

struct GuideTableData;

// The ring on a button, perhaps with a hand that points at it. It follows a button that moves, and stays where one was.
class GuideRing : public stage::Node {
public:
    struct Style {
        bool hand = false;
        float share = 1;                 // of the button's sides, around its middle, that counts
        const char* layout = nullptr;    // in the place of ring and hand
    };
    static GuideRing* create(stage::Node& button, const Style& style) { return stage::create<GuideRing>(button, style); }
    using Node::init;
    bool init(stage::Node& button, const Style&);

    const stage::Rect& area() const { return area_; }    // in the world
    bool holds(stage::Point world) const { return area_.contains(world); }

private:
    void follow(float = 0);
    void showWordsOf(const stage::Node&, const stage::Rect& circle);

    Weak<stage::Node> button_, hand_;
    stage::Rect area_;
    float share_ = 1;
};

// It points at its own place, at the left edge from the other side.
stage::Node* pointingHand();
void turnFromEdge(stage::Node& hand, float x);

stage::Node* copyOfLabel(const stage::Node* label);    // at its place in the world; null for what is no text

class GuideMarkLayerV2 : public GuideCallBack {
public:
    static GuideMarkLayerV2* create(stage::Node* parent, bool withMask);    // added to it; null: to the main scene's scene
    // The step may be null. The label is shown once more, above the dimming. Without a button it ends at once.
    void addMarkButton(const GuideTableData* step, stage::Node* button, const stage::Node* label = nullptr);
    void RemoveAfterDelay(int milliseconds);    // and calls back; below 0 never

    void ccTouchEnded(stage::Touch&) override;

private:
    void showMiss(const GuideRing&);

    std::vector<Ref<GuideRing>> rings_;
};

// A screen's own hint: dims all but this button, and calls back just before the button gets the player's tap.
void pointAt(stage::Node& button, const Callback<>& tapped = {});

// Of the scripted first battle: shows nothing itself, and stands on the running scene.
class GuideMarkLayer : public GuideCallBack {
public:
    // tapMode: it goes after the hit. passThrough: a finger that comes down on a marked node presses and drags it.
    static GuideMarkLayer* create(bool tapMode, bool passThrough);
    void addMarkButton(stage::Node*);    // one that shows a skeleton is hit in and around that
    void addTarget(stage::Node*);        // a drag may end on it, but nothing begins there

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

private:
    std::vector<Weak<stage::Node>> marked_, targets_;
    bool tapMode_ = false, passThrough_ = false, hit_ = false;
};
