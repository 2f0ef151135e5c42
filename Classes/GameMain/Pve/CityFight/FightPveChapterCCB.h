// The land of a chapter of the daily city fight, on which the lord rides from city to city.
#pragma once

#include "Classes/GameMain/Pve/Campaign/RoadMap.h"

class PveDailyTitleBG;

class FightPveChapterCCB : public RoadMap {
public:
    static FightPveChapterCCB* loadChapterMap(int chapter);    // null without a row

    void refresh();
    void setfight(int city);    // there he stands; -1: nowhere
    void ShowOpen(int city);    // its banner and fireworks
    bool isOpening() const { return opening_; }

private:
    bool opening_ = false;
    std::vector<Weak<PveDailyTitleBG>> titles_;
};
