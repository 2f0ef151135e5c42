// The base of the layers that guide the player. Each covers the window, takes every touch, and calls back when its work is done.
#pragma once

#include "stage/Layer.h"

class GuideCallBack : public stage::Layer {
public:
    enum Tag { Dialogue = 9001, Mark, MarkDialogue, BranchStory };    // of those that the tutorial adds
    static constexpr int touchPriority = -768;

    bool init() override;
    void setCallBackFunc(const Callback<>& done) { done_ = done; }
    void triggerCallBack() { done_(); }
    // From now on it steps aside while a dialog or a picture lies above that node.
    void standOver(stage::Node&);
    // The same for what makes no sense without the node: it also steps aside while that is hidden, and goes with it. Then it
    // makes this call.
    void belongTo(stage::Node&, const Callback<>& lost = {});
    bool ccTouchBegan(stage::Touch&) override { return !leaving_; }

protected:
    void dim(int opacity);    // what lies below
    stage::Node* dimming() const { return dimming_.get(); }
    void finish();       // goes, and calls back
    void leaveSoon();    // takes no more touches, and goes with the next frame
    // The player's tap reaches the button below, even when the callback, which comes first, raises another layer.
    void callBackAndPassTap(const stage::Touch&);

private:
    void stepAside(float = 0);

    Callback<> done_, lost_;
    Weak<stage::Node> place_;
    bool hasPlace_ = false, belongs_ = false;
    Weak<stage::Node> dimming_;
    bool leaving_ = false;
};
