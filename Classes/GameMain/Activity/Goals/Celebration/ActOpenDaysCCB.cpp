/*
 * Shows a day as a tile, grey and locked until it is open, and a tap then leads on to the
 * celebration's page.
 */
#include "Classes/GameMain/Activity/Goals/Celebration/ActOpenDaysCCB.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/RechargeEventTables.h"

SCREEN(ActOpenDaysCCB)

void ActOpenDaysCCB::setInfo(int day, bool open) {
    day_ = day;
    NodeLock->setVisible(!open);
    tips->setVisible(open);
    if (const auto* row = ActivityKaiFuQingDianTableData::getById(day)) DaythPic->initWithFile(row->titlePicture);
    for (const auto* picture : {&DayPic, &DaythPic}) (*picture)->setGrey(!open);
}

void ActOpenDaysCCB::menuCallbackDay1() {
    // The lock's visibility, set by setInfo(), serves as the record of whether the day is open.
    if (NodeLock->isVisible()) toast("KAIFUQINGDIANNOTOPEN");
    else mainScene().enterKaiFuQingDianInfoUI(day_);
}
