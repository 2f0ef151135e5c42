/*
 * Replaces a picture with a bar that update moves frame by frame, driven by public fields that the
 * owner sets.
 */
#include "Classes/GameMain/widgets/NewProgressTimer.h"

NewProgressTimer* NewProgressTimer::createWithSpriteAndPos(stage::Sprite* picture) {
    NewProgressTimer* bar = picture ? stage::create<NewProgressTimer>(picture) : nullptr;
    if (!bar) return nullptr;
    bar->setType(Bar);
    bar->setMidpoint({0, 0});
    bar->setBarChangeRate({1, 0});
    bar->setPosition(picture->getPosition());
    bar->setAnchorPoint(picture->getAnchorPoint());
    bar->setScaleX(picture->getScaleX());
    bar->setScaleY(picture->getScaleY());
    bar->schedule(&NewProgressTimer::update);
    return bar;
}

NewProgressTimer* NewProgressTimer::inPlaceOf(stage::Sprite& picture) {
    NewProgressTimer* bar = createWithSpriteAndPos(&picture);
    if (stage::Node* parent = picture.getParent()) {
        parent->addChild(bar, picture.getZOrder());
        picture.removeFromParent();
    }
    return bar;
}

void NewProgressTimer::jumpTo(float percent) {
    currentPercent = targetPercent = percent;
    pendingLaps = 0;
    setPercentage(percent);
}

void NewProgressTimer::update(float) {
    if (currentPercent == targetPercent && pendingLaps <= 0) return;
    // From 95 with one lap pending and a target of 10, a step of 5 gives 100, then 0 with the
    // callback, then 5 and 10.
    currentPercent += stepPercent;
    if (pendingLaps <= 0) {
        // A target below the current value is reached in a single frame.
        currentPercent = std::min(currentPercent, targetPercent);
    } else if (currentPercent >= 100) {
        --pendingLaps;
        currentPercent = 0;
        // The lap is already booked, so the callback may set a new target or call jumpTo; the line
        // below shows what it leaves.
        lapCallback();
    }
    setPercentage(currentPercent);
}
