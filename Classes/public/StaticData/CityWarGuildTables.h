// The war for cities between guilds: ranks of its fighters, tasks, shop and rewards.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

struct CarrySoldierData {
    int quality{}, soldiers{};
    void columns(csv::Columns&);
};

// Military ranks.
struct CityFightTitleLvTableData : Row<CityFightTitleLvTableData> {
    int id{};
    std::string titleName;
    int experience{};    // from which it is held
    std::vector<DROPITEM> rewards;
    int unused5{};
    int points{};    // the most fodder to carry
    int unused7{};
    std::vector<CarrySoldierData> carrySoldiers;
    std::string iconFile;
    std::array<float, 6> attributes{};
    void columns(csv::Columns&);
};

// What a soldier adds, by the level of their camp.
struct CityFightXianZhenYingTableData : Row<CityFightXianZhenYingTableData> {
    int level{};
    std::string unused2;
    int unused3{}, attack{}, armor{}, hp{};
    void columns(csv::Columns&);
};

struct CityFightTaskTableData : Row<CityFightTaskTableData> {
    int id{}, unused2{}, target{}, rewardItem{}, rewardCount{}, unused6{};
    std::string text;
    void columns(csv::Columns&);
};

// What siege money buys.
struct CityFightMallExchangeTableData : Row<CityFightMallExchangeTableData> {
    int id{}, item{}, count{};
    int limit{};    // 0: none
    int unused5{}, price{};
    int kind{};    // 1 junior, else senior
    void columns(csv::Columns&);
};

// Who holds the cities that no guild owns.
struct CityFightNpcPlayerTableData : Row<CityFightNpcPlayerTableData> {
    int id{};
    std::string name, guild, flagWord;
    int level{}, head{};
    std::vector<int> unused7;
    std::array<int, 8> heroes{};
    void columns(csv::Columns&);
};

struct CityFightNpcHeroTableData : Row<CityFightNpcHeroTableData> {
    int id{};
    std::array<int, 8> unused2{};
    void columns(csv::Columns&);
};

struct CityFightSeasonRankRewardTableData : Row<CityFightSeasonRankRewardTableData> {
    int id{};
    std::array<std::vector<DROPITEM>, 7> unused2;
    void columns(csv::Columns&);
};

struct CityFightWeekRankRewardTableData : Row<CityFightWeekRankRewardTableData> {
    int id{};
    std::array<std::vector<DROPITEM>, 7> unused2;
    void columns(csv::Columns&);
};

struct CityFightTimeBonusTableData : Row<CityFightTimeBonusTableData> {
    int id{};
    std::array<int, 4> unused2{};
    void columns(csv::Columns&);
};
