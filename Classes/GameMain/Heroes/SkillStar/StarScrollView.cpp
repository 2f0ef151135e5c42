/*
 * Lays pages side by side in one wide row and moves it by touch. One finger drags the row, and its
 * swipe is reported through swiped, which leaves the choice of the page to the owner; two fingers
 * scale the row. pinched_ stays set from the arrival of the second finger until the last one
 * leaves, so the finger left over neither drags nor swipes.
 */
#include "Classes/GameMain/Heroes/SkillStar/StarScrollView.h"

#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Screen.h"

LAYOUT_CLASS(StarScrollView)

void StarScrollView::setPages(const std::vector<Node*>& pages) {
    const Size view = getViewSize();
    Node* row = Node::create();
    row->setContentSize({view.width * float(pages.size()), view.height});
    setContainer(row);
    for (Node* page : pages) {
        page->setPosition(view.width * float(row->getChildrenCount()), 0);
        row->addChild(page);
    }
    pages_ = int(pages.size());
}

Point StarScrollView::offsetOf(int page) const { return {-float(page) * getViewSize().width, 0}; }

void StarScrollView::showPage(int page, bool animated) {
    // The inner max holds the upper bound at 0 when there are no pages, as std::clamp needs its
    // bounds in order.
    page_ = std::clamp(page, 0, std::max(pages_ - 1, 0));
    setContentOffset(offsetOf(page_), animated);
}

// ---- Fingers

bool StarScrollView::ccTouchBegan(stage::Touch& touch) {
    if (fingers_.size() == 2 || !ScrollView::ccTouchBegan(touch)) return false;
    fingers_.push_back({touch.id, touch.location});
    pinched_ |= fingers_.size() == 2;
    return true;
}

void StarScrollView::ccTouchMoved(stage::Touch& touch) {
    const auto finger = std::ranges::find(fingers_, touch.id, &Finger::id);
    if (finger == fingers_.end()) return;
    // This has to be measured before the finger's new place is stored.
    const float before = spread();
    finger->at = touch.location;
    if (fingers_.size() == 2) return pinch(before);
    if (pinched_ || (!touchMoved_ && isClick(touch.location.x - touch.start.x))) return;
    touchMoved_ = true;
    const float x = getContentOffset().x + touch.getDelta().x;
    // In a view 640 wide with page 2 as the last reachable, x stays between -1280 and 0.
    // lastReachable_ may equal pages_ when all is complete, hence the min.
    setContentOffset({std::clamp(x, offsetOf(std::min(lastReachable_, pages_ - 1)).x, 0.f), 0});
}

void StarScrollView::ccTouchEnded(stage::Touch& touch) {
    // Read before lift, which clears pinched_ with the last finger.
    const bool wasPinch = pinched_;
    lift(touch.id);
    const float way = touch.location.x - touch.start.x;
    if (!wasPinch && isShown() && !isClick(way)) swiped(way < 0 ? 1 : -1);
}

void StarScrollView::ccTouchCancelled(stage::Touch& touch) { lift(touch.id); }

void StarScrollView::lift(int id) {
    std::erase_if(fingers_, [id](const Finger& finger) { return finger.id == id; });
    if (!fingers_.empty()) return;
    dragging_ = touchMoved_ = false;
    if (!std::exchange(pinched_, false)) return;
    getContainer()->setScale(1);
    showPage(page_, true);
}

float StarScrollView::spread() const { return fingers_.size() == 2 ? length(fingers_[0].at - fingers_[1].at) : 0; }

// What lies between the fingers stays there.
void StarScrollView::pinch(float before) {
    constexpr float closest = 2;
    if (before <= 0) return;
    Node& row = *getContainer();
    const float from = row.getScale(), to = std::clamp(from * spread() / before, 1.f, closest);
    const Point middle = convertToNodeSpace((fingers_[0].at + fingers_[1].at) * 0.5f);
    row.setScale(to);
    // With the middle at 300, an offset of -640 and a scale going from 1 to 1.5, the new offset is
    // 300 - 940 * 1.5 = -1110. The point 940 of the row is under the fingers before and after.
    setContentOffset(middle - (middle - getContentOffset()) * (to / from));
}
