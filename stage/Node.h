// The scene graph: a node has a place, a look that its children may share, and children.
#pragma once

#include "base/Callback.h"
#include "stage/Geometry.h"

#include <memory>
#include <string>
#include <vector>

namespace stage {

class Action;
class Canvas;
class Node;
struct Work;    // what runs on an object: see Scheduler.h

// Keeps a new object without owner alive until the end of the frame.
void lendToFrame(const Counted*);

// Makes an object and runs its virtual init: null when that fails.
template<class T, class... A> T* create(A&&... a) {
    const Ref<T> object = make<T>();
    if (!object->init(std::forward<A>(a)...)) return nullptr;
    lendToFrame(object.get());
    return object.get();
}

// Makes an object that needs no init.
template<class T, class... A> T* lend(A&&... a) {
    const Ref<T> object = make<T>(std::forward<A>(a)...);
    lendToFrame(object.get());
    return object.get();
}

// When a scheduled call runs. Repeat n gives n + 1 calls; the first comes after one interval, or after the delay.
struct Beat {
    static constexpr uint32_t forEver = 0xffffffff;
    float interval = 0;    // 0: every frame
    uint32_t repeat = forEver;
    float delay = 0;
};

// Tells two scheduled calls of one target apart: the function they name.
struct CallKey {
    uint64_t words[2] = {};
    bool operator==(const CallKey&) const = default;
    CallKey() = default;
    template<class F> explicit CallKey(F f) {
        static_assert(sizeof f <= sizeof words);
        __builtin_memcpy(words, &f, sizeof f);
    }
};

class Node : public Counted {
public:
    static Node* create() { return stage::create<Node>(); }
    Node();
    ~Node() override;
    virtual bool init() { return true; }

    // ---- Tree. What is not given is the child's own. Only the first form is virtual, and no other calls it.
    virtual void addChild(Node*);
    void addChild(Node*, int z);
    void addChild(Node*, int z, int tag);
    void removeFromParent(bool cleanup = true);
    void removeChild(Node*, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    void removeAllChildren(bool cleanup = true);
    Node* getParent() const { return parent_; }
    bool isInside(const Node* root) const;                // below it, or that node itself
    const std::vector<Ref<Node>>& getChildren() const;    // in draw order; copy them before calling others
    int getChildrenCount() const { return int(children_.size()); }
    Node* getChildByTag(int tag) const;    // the first, or null
    void sortAllChildren() const;
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    int getZOrder() const { return z_; }
    void setZOrder(int z);    // below 0 draws before the parent's own picture; equal z keeps the order of arrival

    // ---- Place
    virtual void setPosition(Point);
    void setPosition(float x, float y) { setPosition(Point{x, y}); }
    void setPositionX(float x) { setPosition(Point{x, position_.y}); }
    void setPositionY(float y) { setPosition(Point{position_.x, y}); }
    Point getPosition() const { return position_; }
    float getPositionX() const { return position_.x; }
    float getPositionY() const { return position_.y; }
    virtual void setScaleX(float);
    virtual void setScaleY(float);
    void setScale(float s) { setScaleX(s), setScaleY(s); }
    float getScale() const { return scaleX_; }
    float getScaleX() const { return scaleX_; }
    float getScaleY() const { return scaleY_; }
    void setRotation(float degrees) { setRotationX(degrees), setRotationY(degrees); }    // clockwise
    void setRotationX(float);
    void setRotationY(float);
    float getRotation() const { return rotationX_; }
    float getRotationX() const { return rotationX_; }
    float getRotationY() const { return rotationY_; }
    void setSkewX(float degrees);
    void setAnchorPoint(Point);    // as a share of the content size, also outside 0..1
    Point getAnchorPoint() const { return anchor_; }
    void ignoreAnchorPointForPosition(bool);    // layers and menus do: their position is the lower left corner
    virtual void setContentSize(Size);
    virtual Size getContentSize() const { return size_; }
    virtual Rect boundingBox() const;    // in the parent
    Transform nodeToParentTransform() const;
    Transform nodeToWorldTransform() const;
    Point convertToNodeSpace(Point world) const;
    Point convertToWorldSpace(Point local) const;
    Point convertToWorldSpaceAR(Point local) const;    // measured from the anchor
    bool isUnder(Point world) const;                   // within the content rectangle; never when it is flattened to nothing

    // ---- Look. Colour and opacity reach the children only where a node cascades them.
    virtual void setColor(Color);
    virtual Color getColor() const { return color_; }
    virtual void setOpacity(int);    // 0 to 255
    virtual int getOpacity() const { return opacity_; }
    virtual bool hasOpacity() const { return false; }    // every kind but the plain node has
    void setCascadeColorEnabled(bool on) { cascadeColor_ = on; }
    void setCascadeOpacityEnabled(bool on) { cascadeOpacity_ = on; }
    Color displayedColor() const;    // with what ancestors pass on
    int displayedOpacity() const;

    virtual void setVisible(bool);                     // runs on every call, changed or not
    void setVisibleFlag(bool on) { visible_ = on; }    // only the flag, without anybody's hook
    bool isVisible() const { return visible_; }        // the own flag
    bool isShown() const;                              // with all ancestors
    bool isOnStage() const { return onStage_; }        // in the running scene, hidden or not
    void setDeaf(bool on) { deaf_ = on; }              // no touches for this node and all below it
    bool isDeaf() const;                               // this node or an ancestor
    void setClipping(bool on) { clipping_ = on; }      // children and picture end at the content rectangle
    bool isClipping() const { return clipping_; }

    void enterStage();    // by its parent, or by the director: runs the hooks below
    void leaveStage();

    // ---- Hooks. Whoever overrides one calls the base's.
    virtual void onEnter();
    virtual void onEnterTransitionDidFinish();
    virtual void onExit();
    virtual void cleanup();
    virtual void draw(Canvas&) {}    // the own picture, in the node's coordinates
    virtual void visit(Canvas&);     // this node with all below it

    // ---- Time. Runs only on stage; set earlier, it waits for the entry. Hidden nodes tick on.
    template<class X> void schedule(void (X::*f)(float), const Beat& beat = {}) {
        scheduleCall(CallKey(f), Callback<float>(static_cast<X*>(this), f), beat);
    }
    template<class X> void scheduleOnce(void (X::*f)(float), float delay) { schedule(f, {.repeat = 0, .delay = delay}); }
    template<class X> void unschedule(void (X::*f)(float)) { unscheduleCall(CallKey(f)); }
    void scheduleCall(const CallKey&, const Callback<float>&, const Beat&);    // the same key never doubles
    void unscheduleCall(const CallKey&);
    void unscheduleAll();

    Action* runAction(Action*);    // first step with the next frame, off stage after the entry
    void stopActionByTag(int tag);
    void stopAllActions();
    uint32_t actionStops() const { return actionStops_; }    // how often that was: timelines let go of such a node
    Action* getActionByTag(int tag) const;
    int numberOfRunningActions() const;
    void pauseSchedulerAndActions();    // what it has now; what is added afterwards runs. Children go on
    void resumeSchedulerAndActions();

    // ---- What others keep with a node. Layout roots have their timeline player as user object.
    void setUserObject(Counted* object) { userObject_ = object; }
    template<class T> T* userObject() const { return dynamic_cast<T*>(userObject_.get()); }
    void setUserData(int64_t value) { userData_ = value; }
    int64_t getUserData() const { return userData_; }

    // Where a layout says what about this node; null for nodes made in code. Play scripts and tests find nodes by it.
    struct Origin {
        std::string name, selector;    // of the member and of the button's function
        std::string file;
        int line = 0;
    };
    void setOrigin(std::shared_ptr<const Origin> o) { origin_ = std::move(o); }
    const Origin* getOrigin() const { return origin_.get(); }

protected:
    void insertChild(Node*, int z, int tag);

private:
    friend class Scheduler;
    void letGo(Node* child, bool cleanup);

    Node* parent_ = nullptr;    // cleared when the parent lets go
    std::vector<Ref<Node>> children_;
    Point position_, anchor_;
    Size size_;
    float scaleX_ = 1, scaleY_ = 1, rotationX_ = 0, rotationY_ = 0, skewX_ = 0;
    int tag_ = -1, z_ = 0;
    uint32_t arrival_ = 0;
    uint8_t opacity_ = 255;
    Color color_;
    bool visible_ = true, onStage_ = false, deaf_ = false, clipping_ = false, ignoreAnchor_ = false;
    bool cascadeColor_ = false, cascadeOpacity_ = false;
    mutable bool unsorted_ = false, transformOld_ = true;
    mutable Transform transform_;
    bool entered_ = false;    // has had its hook at the end of the transition
    Ref<Counted> userObject_;
    Ref<Work> work_;
    uint32_t actionStops_ = 0;
    std::shared_ptr<const Origin> origin_;
    int64_t userData_ = 0;
};

// A child moves at a share of its parent's way: z, ratio and offset are the child's.
class ParallaxNode : public Node {
public:
    static ParallaxNode* create() { return stage::create<ParallaxNode>(); }
    using Node::addChild;
    void addChild(Node*, int z, Point ratio, Point offset);
    void visit(Canvas&) override;

private:
    struct Share {
        Weak<Node> node;
        Point ratio, offset;
    };
    std::vector<Share> shares_;
};

}    // namespace stage
