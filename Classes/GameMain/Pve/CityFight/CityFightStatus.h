// What both maps tell above the land: energy, stars and time of the season so far, and how long it lasts. 592 x 104.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/CityFights.h"

class CityFightStatus : public Screen<CityFightStatus> {
public:
    static void describe(Spec&);
    void show(const CityMode&, int secondsLeft);
    void refresh();

private:
    void loaded() override { every(1, &Self::showTimeLeft); }
    void showTimeLeft();

    const CityMode* mode_ = &newCities;
    int64_t end_ = 0;
    BIND(Label, JingLiNum, StarNum, time, pvenewtime)
    BIND(Node, NodeFlag, NodeRecord, pvenewhour, pvenewminute)
};
