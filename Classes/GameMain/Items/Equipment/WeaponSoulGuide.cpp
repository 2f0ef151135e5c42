/*
 * Moves a hand sprite ten units left and back, then rests, in an endless loop that each new call
 * restarts.
 */
#include "Classes/GameMain/Items/Equipment/WeaponSoulGuide.h"

SCREEN(WeaponSoulGuide)

void WeaponSoulGuide::setdata(float x, float y, bool flip) {
    sphand->stopAllActions();
    sphand->setPosition(x, y);
    sphand->setFlipX(flip);
    sphand->runAction(RepeatForever::create(
        Sequence::create({MoveTo::create(0.15f, {x - 10, y}), MoveTo::create(0.15f, {x, y}), DelayTime::create(0.3f)})));
}
