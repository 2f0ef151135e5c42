/*
 * Keeps one shared half-second touch lock; each call replaces the last.
 */
#include "Classes/GameMain/widgets/SecondTap.h"

#include "stage/Touch.h"

void skipSecondTap(stage::Node& page) {
    static stage::TouchLock lock;
    lock = stage::TouchLock(&page, 0.5f);
}
