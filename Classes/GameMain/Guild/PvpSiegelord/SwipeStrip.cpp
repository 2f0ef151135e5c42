/*
 * Moves a list by whole pages, each one view wide. Finished and cancelled touches both end in
 * turn, which limits the page, slides to it, updates the arrows and then calls the listener.
 */
#include "Classes/GameMain/Guild/PvpSiegelord/SwipeStrip.h"

#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Screen.h"

LAYOUT_CLASS(SwipeStrip)

void SwipeStrip::turn(int by) {
    // An empty list gives page 0, since the upper limit never drops below 0.
    page_ = std::clamp(page_ + by, 0, std::max(getItemCount() - 1, 0));
    runAction(NewScrollViewMoveTo::create(0.2f, {-getViewSize().width * float(page_), getContentOffset().y}));
    showArrows();
    // Called through a copy, so the callback survives if the listener replaces turned_.
    const Callback<> call = turned_;
    call();
}

void SwipeStrip::setArrows(MenuItem& back, MenuItem& on) {
    back_ = &back;
    on_ = &on;
    showArrows();
}

void SwipeStrip::showArrows() {
    if (back_) back_->setEnabled(page_ > 0);
    if (on_) on_->setEnabled(page_ + 1 < getItemCount());
}

void SwipeStrip::ccTouchEnded(stage::Touch& touch) {
    constexpr float shortest = 50;
    if (!finish(touch)) return;
    const float way = touch.location.x - touch.start.x;
    // A drag of 50 or less settles back on the same cell; -80 turns to the next and 80 to the
    // previous.
    turn(std::abs(way) <= shortest ? 0 : way < 0 ? 1 : -1);
}

void SwipeStrip::ccTouchCancelled(stage::Touch& touch) {
    if (finish(touch)) turn(0);
}
