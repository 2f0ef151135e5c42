// Tasks of every kind - achievements, daily tasks, those of events - and the boxes that daily tasks fill.
#pragma once

#include "base/Table.h"

// Type 5 is an item: its id and count. With any other, 0 meaning 7, the second number is the amount.
struct giftData {
    int type{}, id{}, count{};
    void columns(csv::Columns&);
};

// What a box holds on each day, for players up to a level.
struct REWARDITEM {
    int maxLevel{};
    std::array<int, 7> drops{};    // from Sunday on
    void columns(csv::Columns&);
};

struct AchievementBoxTableData : Row<AchievementBoxTableData> {
    int id{}, points{};
    std::vector<REWARDITEM> previews;
    void columns(csv::Columns&);
};

struct AchievementTableData : Row<AchievementTableData> {
    int id{};
    int showLevel{};    // the higher, the earlier it stands in a list
    int type{};         // what its progress counts
    int group{};        // 1 daily, 4 and 9 task bars, 8 pass; events have lists of their own
    bool unused5{}, unused6{};
    std::vector<int> unused7;
    int target{};        // of the progress
    int parameter1{};    // what is counted, by type
    int parameter2{};
    std::vector<giftData> rewards;
    int displayItem{};    // shown as its icon
    std::string unused13, unused14, description;
    std::string title;    // also the line of the banner that reports it
    int after{};    // for our server: it gives this task once that one is claimed
    int unused18{}, unused19{};
    std::vector<int> unused20;
    int points{};    // toward the boxes, for a daily task
    std::vector<giftData> unused22;
    int exp{};    // for a daily task; in events their score
    int unused24{};
    int tab{};    // of the pass: 1 daily, 2 weekly, 3 its whole time
    void columns(csv::Columns&);
};
