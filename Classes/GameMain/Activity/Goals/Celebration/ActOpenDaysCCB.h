// A day of the celebration as a tile, which no list shows at present.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class ActOpenDaysCCB : public Screen<ActOpenDaysCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDay1", &Self::menuCallbackDay1, "day"); }
    void setInfo(int day, bool open);

private:
    void menuCallbackDay1();

    int day_ = 0;
    BIND(Sprite, DayPic, DaythPic)
    BIND(Node, NodeLock, tips)
};
