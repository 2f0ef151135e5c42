// A window on a larger node that the finger moves. The game's lists stand on it and replace its touch handling.
#pragma once

#include "stage/Layer.h"

namespace stage {

class ScrollView : public Layer {
public:
    enum Direction { Horizontal, Vertical, Both };
    static ScrollView* create() { return stage::create<ScrollView>(); }
    static ScrollView* create(Size view, Node* container = nullptr);
    ScrollView();
    bool init() override;

    // A new container removes all children, gets anchor (0, 0), and may be any node.
    virtual void setContainer(Node*);
    Node* getContainer() const { return container_.get(); }
    virtual void setViewSize(Size);
    Size getViewSize() const { return viewSize_; }
    Rect viewRect() const;    // in the world
    virtual void setDirection(Direction);
    Direction getDirection() const { return direction_; }
    void setBounceable(bool on) { bounces_ = on; }

    void setContentOffset(Point, bool animated = false);    // set directly it is not held to the limits
    Point getContentOffset() const;
    Point minContainerOffset() const;
    Point maxContainerOffset() const;
    void toTop();
    void setContentSize(Size) override;    // of the container
    Size getContentSize() const override;

    using Layer::addChild;            // with a z: beside the container
    void addChild(Node*) override;    // into the container

    void registerWithTouchDispatcher() override;    // claims, and never swallows
    bool ccTouchBegan(Touch&) override;
    void ccTouchMoved(Touch&) override;
    void ccTouchEnded(Touch&) override;
    void ccTouchCancelled(Touch&) override;
    void visit(Canvas&) override;

protected:
    Point heldToLimits(Point offset) const;

    Ref<Node> container_;
    Size viewSize_;
    Direction direction_ = Both;
    Point touchPoint_, scrollDistance_;
    bool bounces_ = true, touchMoved_ = false, dragging_ = false;

private:
    void coast(float dt);
    Point along(Point way) const;    // what the direction allows of it
};

// A finger that moves less than this, in points, taps; one that moves more drags.
inline constexpr float tapLimit = 14;

}    // namespace stage
