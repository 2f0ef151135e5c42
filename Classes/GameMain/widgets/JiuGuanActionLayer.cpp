/*
 * Lays translucent black over the page and takes touches at priority -640.
 */
#include "Classes/GameMain/widgets/JiuGuanActionLayer.h"

bool JiuGuanActionLayer::init() {
    addChild(stage::ColorLayer::create(stage::black, 175));
    setTouchPriority(-640);
    setTouchEnabled(true);
    return Layer::init();
}
