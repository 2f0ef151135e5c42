// Events whose rewards follow goals, ranks or exchanges.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

// What hero points buy.
struct ActivityHeroExchangeTableData : Row<ActivityHeroExchangeTableData> {
    int id{}, tab{}, price{}, rewardType{}, rewardId{}, rewardCount{}, limit{}, oldPrice{};
    int discount{};    // 1 to 9, 0 for none
    std::string condition;
    int campaign{};    // to be cleared first, 0 for none
    int unused12{}, activity{};
    void columns(csv::Columns&);
};

// What weapon points buy.
struct ActivityShenBingExchangeTableData : Row<ActivityShenBingExchangeTableData> {
    int id{}, tab{}, price{}, rewardType{}, rewardId{}, rewardCount{}, limit{}, oldPrice{}, discount{};
    std::string condition;
    int achievement{};    // to be finished first, 0 for none
    int unused12{}, activity{};
    void columns(csv::Columns&);
};

// The level race.
struct ActivityLimitLevelTableData : Row<ActivityLimitLevelTableData> {
    int id{}, drop{}, cardDrop{};
    int state{};    // the screen writes it
    int activity{}, level{};
    void columns(csv::Columns&);
};

// Levels of the pass.
struct ActivityMissionTableData : Row<ActivityMissionTableData> {
    int id{}, drop{}, advancedDrop{};
    bool previewed{};
    int level{}, activity{};
    void columns(csv::Columns&);
};

// Rewards by rank in campaign stars.
struct ActivityPveStarRankTableData : Row<ActivityPveStarRankTableData> {
    int id{}, firstRank{}, lastRank{};
    std::vector<rewardStu> rewards;
    int title{};    // 0 for none
    void columns(csv::Columns&);
};

// The tabs of the development events: 1 heroes, 2 weapons.
struct ActivityDevelopTableData : Row<ActivityDevelopTableData> {
    int activity{}, kind{};
    std::string name;
    int animation{};
    std::string unused5;
    std::vector<int> mainTasks, sideTasks;
    void columns(csv::Columns&);
};

// Texts of the love god, by activity.
struct ActivityGodStringTableData : Row<ActivityGodStringTableData> {
    int id{};
    std::string buttonPicture, selectedPicture;
    std::array<std::string, 4> tabs;
    std::array<std::string, 3> titlePictures;
    void columns(csv::Columns&);
};
