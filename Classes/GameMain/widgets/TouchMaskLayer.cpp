/*
 * Takes a touch while it is shown, unless its rectangle has a width and a height and lies under
 * the touch; init empties the size, so at first every touch is taken.
 */
#include "Classes/GameMain/widgets/TouchMaskLayer.h"

#include "stage/Canvas.h"

using namespace stage;

bool TouchMaskLayer::init() {
    setContentSize({});
    setTouchPriority(1);
    setTouchEnabled(true);
    return Layer::init();
}

void TouchMaskLayer::registerWithTouchDispatcher() { touches().add(this, getTouchPriority(), true); }

bool TouchMaskLayer::ccTouchBegan(Touch& touch) {
    const Size size = getContentSize();
    return isShown() && (size.width <= 0 || size.height <= 0 || !isUnder(touch.location));
}

void TouchMaskLayer::draw(Canvas& canvas) {
    if (m_bDrawOutline) canvas.outline({{}, getContentSize()}, {white});
}
