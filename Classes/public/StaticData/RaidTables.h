// Raiding treasure cities, the guild's treasure maps, and the mystery path.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using MiDaoStruct = Numbers<2>;

// A map of cities to raid.
struct TreasureFightTableData : Row<TreasureFightTableData> {
    int id{};
    std::string name;
    std::vector<int> cities;
    int freeRefreshes{}, refreshPrice{}, attempts{}, unused7{}, level{};
    std::vector<std::string> dropNames;
    std::vector<int> drops;    // side by side
    void columns(csv::Columns&);
};

struct TreasureHero {
    int heroId{};
    int difficulty{};    // 1 to 6
    int level{}, dropId{};
    std::array<float, 4> factors{};    // of his attack, armour, HP and speed: he fights alone
    int sayId{};
    void columns(csv::Columns&);
};

struct TreasureCityTableData : Row<TreasureCityTableData> {
    int id{};
    std::vector<std::string> stageNames;
    std::vector<TreasureHero> defenders;
    void columns(csv::Columns&);
};

struct TreasureFightBuffTableData : Row<TreasureFightBuffTableData> {
    int id{}, unused2{}, unused3{}, kind{};
    int value{};    // in tenths of a percent
    std::string icon;
    int unused7{};
    std::string name;
    void columns(csv::Columns&);
};

struct TreasureFightSayTableData : Row<TreasureFightSayTableData> {
    int id{};
    std::string text;
    void columns(csv::Columns&);
};

// A treasure map, by item. Its task is for 3, 5 or 10 members.
struct TreasureMapTableData : Row<TreasureMapTableData> {
    int id{}, itemId{};
    int joinerCount{};
    std::array<int, 3> publisherCounts{};
    int coinPrice{}, ingotPrice{};
    void columns(csv::Columns&);
};

struct TreasureMiDaoShopTableData : Row<TreasureMiDaoShopTableData> {
    int id{}, unused2{}, unused3{}, unused4{}, itemId{}, count{}, price{};
    std::array<int, 4> unused8{};
    void columns(csv::Columns&);
};

// What a search on the secret path can meet. Only our server reads it, and the boxes.
struct TreasureMiDaoTableData : Row<TreasureMiDaoTableData> {
    int id{}, event{}, weight{};
    std::vector<ItemCount> finds;    // one of them
    std::vector<MiDaoStruct> unused5;
    void columns(csv::Columns&);
};

struct TreasureMiDaoBoxTableData : Row<TreasureMiDaoBoxTableData> {
    int id{};    // the points that open it
    int itemId{}, count{}, unused4{};
    void columns(csv::Columns&);
};

struct TreasureFightLvBaseTableData : Row<TreasureFightLvBaseTableData> {
    int id{}, unused2{};
    float unused3{};
    int unused4{};
    float unused5{};
    int unused6{};
    void columns(csv::Columns&);
};

struct TreasureMapGetProbabilityTableData : Row<TreasureMapGetProbabilityTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct TreasureMapLevelTableData : Row<TreasureMapLevelTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct TreasureMapProbabilityTableData : Row<TreasureMapProbabilityTableData> {
    int id{};
    std::array<int, 7> unused2{};
    void columns(csv::Columns&);
};
