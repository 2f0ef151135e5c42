// One constellation to a page. A swipe turns it, a drag ends at the first one that isn't complete, and two fingers look closer.
#pragma once

#include "stage/ScrollView.h"

class StarScrollView : public stage::ScrollView {
public:
    static StarScrollView* create() { return stage::create<StarScrollView>(); }

    void setPages(const std::vector<stage::Node*>&);    // each as wide as the view
    void setLastReachable(int page) { lastReachable_ = page; }
    void showPage(int page, bool animated);
    int page() const { return page_; }
    Callback<int> swiped;    // 1: to the next one, -1: back

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;

private:
    struct Finger {
        int id;
        stage::Point at;
    };
    void lift(int id);
    void pinch(float before);
    float spread() const;    // between two fingers
    stage::Point offsetOf(int page) const;

    std::vector<Finger> fingers_;
    int page_ = 0, pages_ = 0, lastReachable_ = 0;
    bool pinched_ = false;
};
