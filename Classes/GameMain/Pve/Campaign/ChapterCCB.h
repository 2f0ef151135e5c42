// The map of one chapter: each city is a campaign, with its name and stars on a banner.
#pragma once

#include "Classes/GameMain/Pve/Campaign/PveRecordCCB.h"
#include "Classes/GameMain/Pve/Campaign/RoadMap.h"
#include "Classes/GameMain/Pve/Campaign/SideStories.h"

class CityBanner;
class PveChapDropHeroCCB;

class ChapterCCB : public Screen<ChapterCCB, RoadMap> {
public:
    static void describe(Spec&);
    static ChapterCCB* loadChapterMap(int chapter, bool elite);    // null without a row

    int chapter() const { return chapter_; }
    bool isElite() const { return elite_; }
    Point bannerInWorld(int city) const;
    int campaignAt(int city) const;    // 0: none
    void refresh();
    void markNewCity(int city);    // -1: none
    int newCity() const { return newCity_; }

private:
    bool onAssignMember(const std::string& name, Node*) override;
    void loaded() override { finishLayout("config/chapter/ch001.xml"); }
    void addBanners();
    void showCompanion(bool) override;

    int chapter_ = 0, newCity_ = -1;
    bool elite_ = false;
    std::vector<int> campaigns_;    // by city
    std::vector<Weak<CityBanner>> banners_;
    std::vector<Weak<PveChapDropHeroCCB>> heroesToWin_;    // each has its campaign as its tag
    BIND(SideStories, stories)
    BIND(Node, newestGlow, newMark)
    BIND(PveRecordCCB, record)
};

void playChapterMusic(int chapter);
