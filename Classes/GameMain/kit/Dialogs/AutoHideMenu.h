// The menu of a small picker. It takes every touch while it is shown; when the finger leaves, the chosen item runs, if there is
// one, and the picker goes.
#pragma once

#include "stage/Menu.h"

class AutoHideMenu : public stage::Menu {
public:
    static AutoHideMenu* create() { return stage::create<AutoHideMenu>(); }
    bool init() override;

    void setAutoHideObject(stage::Node* picker) { picker_ = picker; }
    void hideNode();    // removes the picker from its parent

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;

private:
    void press(stage::MenuItem*);    // null: none

    Weak<stage::Node> picker_;
};
