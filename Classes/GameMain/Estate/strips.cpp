/*
 * Moves a sideways strip through its content offset, which is 0 at the left end and negative
 * further right, and reads the direction of a swipe.
 */
#include "Classes/GameMain/Estate/strips.h"

#include "stage/ScrollView.h"
#include "stage/Touch.h"

#include <algorithm>

static void moveTo(stage::ScrollView& strip, float x) { strip.setContentOffset({x, strip.getContentOffset().y}); }

// With 10 cells in 1000 and a view of 300, cell 4 ends at 500, so an offset of 0 becomes -200.
void showCell(stage::ScrollView& strip, int index, int count) {
    if (count < 1) return;
    const float width = strip.getContentSize().width / float(count), x = float(index) * width;
    const float view = strip.getViewSize().width, hidden = -strip.getContentOffset().x;
    if (x < hidden) moveTo(strip, -x);
    else if (x + width > view + hidden) moveTo(strip, view - (x + width));
}

void centerCell(stage::ScrollView& strip, int index, int count) {
    if (count < 1) return;
    const float all = strip.getContentSize().width, view = strip.getViewSize().width;
    const float middle = (float(index) + 0.5f) * all / float(count);
    // The inner min keeps the bounds in order when the strip is narrower than its view; the offset
    // is then 0.
    moveTo(strip, std::clamp(view / 2 - middle, std::min(view - all, 0.f), 0.f));
}

int swiped(const stage::Touch& touch) {
    constexpr float far = 10;
    const float way = touch.location.x - touch.start.x;
    return way > far ? -1 : way < -far ? 1 : 0;
}
