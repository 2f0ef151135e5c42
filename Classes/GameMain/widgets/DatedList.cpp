#include "Classes/GameMain/widgets/DatedList.h"

#include "Classes/GameMain/widgets/Displays.h"

SCREEN(AssociationLogInfoTime)

void AssociationLogInfoTime::show(int64_t time) {
    timeyue->setString(dateText("%d", time, DateFrom::Month));
    timeri->setString(dateText("%d", time, DateFrom::Day));
}
