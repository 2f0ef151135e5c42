// A list that shows one cell at a time, each as wide as itself: a swipe turns to the next.
//
//     <scroll name="picture" class="SwipeStrip" dir="horizontal" size="437 600"/>
//
//     fillList<Card>(*picture, cards, &Card::show, {.flow = Flow::Across});
//     picture->setTurned({this, &Self::showPage});
//     picture->setArrows(*left, *right);
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"

class SwipeStrip : public NewScrollViewV2 {
public:
    static SwipeStrip* create() { return stage::create<SwipeStrip>(); }
    SwipeStrip() { m_bInertia = false; }

    int page() const { return page_; }    // from 0; a new list keeps it until the next turn
    void turn(int by);                    // held to the first and the last; 0 puts the cell straight
    void setTurned(const Callback<>& c) { turned_ = c; }
    void setArrows(stage::MenuItem& back, stage::MenuItem& on);    // once it is filled: they are grey where it ends

    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;

private:
    void showArrows();

    int page_ = 0;
    Callback<> turned_;
    Weak<stage::MenuItem> back_, on_;
};
