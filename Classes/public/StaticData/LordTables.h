// The lord's side features: sworn brothers, mansion levels, patrols, the war flag, levies.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using stuRewardItem = rewardStu;

// A level of the brotherhood.
struct PeachGardenLvTableData : Row<PeachGardenLvTableData> {
    int id{};
    std::string name;
    float expBonus{};
    int exp{};    // at which the next level begins
    int quality{};
    float renownBonus{};    // percent
    void columns(csv::Columns&);
};

// A brother's own level.
struct PeachGardenMyLvTableData : Row<PeachGardenMyLvTableData> {
    int id{};
    std::string name;
    int attack{}, armor{}, hp{}, speed{}, exp{}, quality{};
    float renownBonus{};
    void columns(csv::Columns&);
};

// What creating (1) and joining (2) cost.
struct PeachGardenConsumeTableData : Row<PeachGardenConsumeTableData> {
    int id{};
    std::array<std::array<int, 2>, 3> costs{};    // item and count
    int unused8{};
    void columns(csv::Columns&);
};

// A daily mission of one grade.
struct stuActivityInfo {
    int grade{};
    std::string name, description;
    int target{}, reputation{}, itemId{}, count{};
    void columns(csv::Columns&);
};

struct PeachGardenActivityTableData : Row<PeachGardenActivityTableData> {
    int id{};
    int jump{};    // where the mission is done
    int unused3{};
    std::vector<stuActivityInfo> grades;
    void columns(csv::Columns&);
};

struct PeachGardenRewardTableData : Row<PeachGardenRewardTableData> {
    int id{};
    std::vector<stuRewardItem> rewards;
    int reputation{};
    void columns(csv::Columns&);
};

struct PeachRefreshTableData : Row<PeachRefreshTableData> {
    int id{}, unused2{}, price{};
    void columns(csv::Columns&);
};

// A level of the mansion.
struct ZhuGongLevelTableData : Row<ZhuGongLevelTableData> {
    int id{};
    int quality{};    // a row of ZhuGongQualityTableData
    int star{}, attack{}, armor{}, hp{}, speed{};
    int materials{};    // to the next level
    int statue{};       // the highest that can be opened
    int guards{};
    void columns(csv::Columns&);
};

struct ZhuGongQualityTableData : Row<ZhuGongQualityTableData> {
    int id{}, red{}, green{}, blue{};
    std::string name, building, icon, background;
    void columns(csv::Columns&);
};

struct PatrolDropItemTypeTableData : Row<PatrolDropItemTypeTableData> {
    int id{}, unused2{}, unused3{}, unused4{};
    std::string unused5, text;
    void columns(csv::Columns&);
};

struct PatrolGetItemCountTableData : Row<PatrolGetItemCountTableData> {
    int id{};
    std::vector<int> counts;    // bytes
    void columns(csv::Columns&);
};

struct ZhanQiLvlVal {
    int level{}, exp{}, kind{}, value{};
    void columns(csv::Columns&);
};

// A stage of the war flag, with ten levels.
struct ZhanQiTableData : Row<ZhanQiTableData> {
    int id{}, buffKind{};
    int buffValue{};    // in tenths of a percent
    std::vector<ZhanQiLvlVal> levels;
    std::string picture;
    void columns(csv::Columns&);
};

// A forced levy of the day.
struct ZhengShouTableData : Row<ZhengShouTableData> {
    int id{}, cost{};
    int lowest{};    // multiplier
    int unused4{}, unused5{}, unused6{}, tip{}, unused8{}, highest{}, unused10{};
    void columns(csv::Columns&);
};

struct PatrolDropItemCountBaseTableData : Row<PatrolDropItemCountBaseTableData> {
    int id{};
    std::array<int, 5> unused2{};
    void columns(csv::Columns&);
};

struct PeachRefreshQulityTableData : Row<PeachRefreshQulityTableData> {
    int id{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct PeachRefreshQulityGlobalTableData : Row<PeachRefreshQulityGlobalTableData> {
    int id{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};
