/*
 * Puts the remaining time of an event into text, tells the player when an event is closed, and
 * takes a page without a hub back to the main page once its event is over.
 */
#include "Classes/GameMain/Activity/eventTexts.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Whole.h"
#include "stage/Label.h"
#include "stage/Touch.h"

// 93785 seconds give 26, 3 and 5, as the hours aren't cut at 24.
std::string hoursText(int rest) { return textOf("TIMEXIAOSHI_GESHI", rest / 3600, rest / 60 % 60, rest % 60); }

bool orClosed(bool open) {
    if (!open) toast("ACTIVITY_CLOSED");
    return open;
}

void countDownOrLeave(stage::TextNode& text, ActivityType type) {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(type);
    // Added in 64 bits, because a beginning in seconds plus a long run could go past the range of
    // an int.
    const int64_t left = int64_t(run.beginTime) + run.lengthSeconds - TimeOffSetManager::getServerUTCSecond();
    text.setString(clockText(run.open ? std::max(toInt(double(left)), 0) : 0));
    // Tested anew at each call, so a page held back by a lock or a pop-up leaves at the first call
    // after both are gone.
    const bool showsPrizes = stage::TouchLock::any() || calls::isPopUpOpen();    // or is on its way to them
    if (run.open || showsPrizes) return;
    toast("WALKMALL_CLOSED");
    mainScene().enterMainPage();
}
