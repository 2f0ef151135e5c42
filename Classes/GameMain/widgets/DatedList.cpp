/*
 * Puts server times into words for logs: month and day for the row above a day, or the age of an
 * entry in hours or days.
 */
#include "Classes/GameMain/widgets/DatedList.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"

SCREEN(AssociationLogInfoTime)

void AssociationLogInfoTime::show(int64_t time) {
    timeyue->setString(dateText("%d", time, DateFrom::Month));
    timeri->setString(dateText("%d", time, DateFrom::Day));
}

std::string getDateLabel(int32_t time) {
    // Cut down, not rounded: 5400 s ago gives 1 hour, 90000 s gives 25 and so 1 day. Less than an
    // hour, or a time still ahead, counts as now.
    const int64_t hours = (int64_t(TimeOffSetManager::getServerUTCSecond()) - time) / 3600;
    if (hours <= 0) return textOf("FLOWER_LOG_DATE_NOW", 0);
    return hours < 24 ? textOf("FLOWER_LOG_DATE_HOUR", hours) : textOf("FLOWER_LOG_DATE_DAY", hours / 24);
}
