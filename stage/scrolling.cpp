/*
 * Scrolls lists from code. scrollIntoView() walks from a node up through its parents and shifts
 * the content of each list it meets; turnWheel() gathers turns of the wheel and acts out a short
 * drag on the list under the mouse, calling its handlers directly.
 */
#include "stage/scrolling.h"

#include "stage/ScrollView.h"

#include <algorithm>

namespace stage {

// How far a stretch must move to lie inside another.
static float wayInto(float from, float to, float low, float high) {
    // Too long to fit, so the middles are matched: 0 to 10 in a view from 2 to 6 moves by -1.
    if (to - from > high - low) return (low + high - from - to) / 2;
    return from < low ? low - from : to > high ? high - to : 0;
}

static Rect worldBox(const Node& node, float room) {
    // A list counts with the part it shows, and without the room.
    if (auto* list = dynamic_cast<const ScrollView*>(&node)) return list->viewRect();
    const Rect box = node.nodeToWorldTransform().apply(Rect{{}, node.getContentSize()});
    return {box.origin - Point{room, room}, {box.size.width + 2 * room, box.size.height + 2 * room}};
}

bool scrollIntoView(const Node& node, float room) {
    bool moved = false;
    for (Node* outer = node.getParent(); outer; outer = outer->getParent()) {
        auto* list = dynamic_cast<ScrollView*>(outer);
        if (!list) continue;
        // Measured anew for each list, as moving an inner one has moved the node as well.
        const Rect box = worldBox(node, room), view = list->viewRect();
        const Point way{wayInto(box.origin.x, box.right(), view.origin.x, view.right()),
                        wayInto(box.origin.y, box.top(), view.origin.y, view.top())};
        if (way == Point{}) continue;
        // The difference of two converted points turns a way in the world into the list's own
        // units, free of its position.
        const Point to = list->getContentOffset() + list->convertToNodeSpace(way) - list->convertToNodeSpace({});
        // With content smaller than the view, low can exceed high; the min and max below keep the
        // bounds in the order that std::clamp requires.
        const Point low = list->minContainerOffset(), high = list->maxContainerOffset();
        // What is smaller than the view stays in its upper left corner.
        list->setContentOffset(
            {std::clamp(to.x, std::min(low.x, high.x), high.x), std::clamp(to.y, low.y, std::max(low.y, high.y))});
        moved = true;
    }
    return moved;
}

void turnWheel(Point world, float notches) {
    constexpr float notch = 90;
    static float turned = 0;    // a touchpad tells less at a time than what counts as a drag
    turned -= notches * notch;
    if (std::abs(turned) < tapLimit) return;
    const float way = std::exchange(turned, 0.f);
    // Held by a Ref, so the list lives through all the calls below.
    const Ref<ScrollView> list(listUnder(world));
    if (!list) return;
    const Rect view = list->viewRect();
    const Point half{view.size.width / 2, view.size.height / 2}, middle = view.origin + half;
    Touch touch{0, middle, middle, middle};
    if (!list->ccTouchBegan(touch)) return;
    // The drag starts in the middle and must end inside: with half a height of 100, three notches
    // ask for -270 and get -99.
    touch.location.y += std::clamp(way, 1 - half.y, half.y - 1);    // outside the view it wouldn't follow
    list->ccTouchMoved(touch);
    list->ccTouchCancelled(touch);
}

}    // namespace stage
