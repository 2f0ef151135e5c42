// Towers to climb, ranks and rewards of the arena and the contests, ladder tiers.
#pragma once

#include "base/Table.h"

struct PvpTowerMonster {
    int heroId{}, level{}, unused3{};
    void columns(csv::Columns&);
};

// A floor; four towers have the same kind of floors.
struct PvpTowerLevel {
    int id{};
    std::vector<int> sweepDrops, fightDrops;    // drops to show beside sweep and fight
    std::vector<int> rewardDrops;               // of every fifth floor
    std::vector<PvpTowerMonster> opponents;
    int unused6{}, power{};
    std::array<std::vector<std::string>, 3> shouts;
    void columns(csv::Columns&);
};

struct PvpTowerLevelTableData : Row<PvpTowerLevelTableData>, PvpTowerLevel {};
struct PvpNewTowerLevelTableData : Row<PvpNewTowerLevelTableData>, PvpTowerLevel {};
struct PvpThirdTowerLevelTableData : Row<PvpThirdTowerLevelTableData>, PvpTowerLevel {};
struct PvpForthTowerLevelTableData : Row<PvpForthTowerLevelTableData>, PvpTowerLevel {};

struct PvpFifthTowerMonster {
    int heroId{}, level{};
    int petId{};    // PvpFifthTowerPetTableData
    int unused4{};
    void columns(csv::Columns&);
};

struct PvpFifthTowerLevelTableData : Row<PvpFifthTowerLevelTableData> {
    int id{}, dropId{};
    std::vector<PvpFifthTowerMonster> opponents;
    int unused4{}, power{};
    std::array<std::vector<std::string>, 3> shouts;
    void columns(csv::Columns&);
};

struct FifthPetSkill {
    int skillId{}, level{};
    void columns(csv::Columns&);
};

struct PvpFifthTowerPetTableData : Row<PvpFifthTowerPetTableData> {
    int id{}, petId{};
    std::vector<FifthPetSkill> skills;
    void columns(csv::Columns&);
};

struct PvpTowerTableData : Row<PvpTowerTableData> {
    int id{}, unused2{}, unused3{};
    std::string unused4, unused5;
    void columns(csv::Columns&);
};

struct PvpRankRewardTableData : Row<PvpRankRewardTableData> {
    int arenaLevel{}, rank{};    // the last of its band
    std::string unused3;
    int dropId{};
    void columns(csv::Columns&);
};

struct PvpContestDropTableData : Row<PvpContestDropTableData> {
    int levelFrom{}, levelTo{};
    std::vector<int> drops;
    void columns(csv::Columns&);
};

struct PvpContestExchangeTableData : Row<PvpContestExchangeTableData> {
    int id{}, order{}, unused3{}, itemId{}, unused5{}, price{};
    int limit{};    // 0 for none
    void columns(csv::Columns&);
};

struct PvpCrossSvrExchangeTableData : Row<PvpCrossSvrExchangeTableData> {
    int id{}, itemId{}, count{}, price{};
    int shop{};     // 0 and 2 junior, 1 and 3 senior; from 2 on paid with another merit
    int limit{};    // 0 for none
    void columns(csv::Columns&);
};

struct PvpCrossSvrWuxunTableData : Row<PvpCrossSvrWuxunTableData> {
    int id{};        // the victories needed
    int reward{};    // merit
    void columns(csv::Columns&);
};

struct PvpPeakLayerTableData : Row<PvpPeakLayerTableData> {
    int id{}, firstPage{}, lastPage{};
    std::string background, unused5;
    void columns(csv::Columns&);
};

// A tier of the ladder.
struct TianTiDuanWeiTableData : Row<TianTiDuanWeiTableData> {
    int id{};
    int score{};    // the highest of the tier
    float unused3{}, unused4{};
    int unused5{};
    std::string name, picture, secondPicture;
    void columns(csv::Columns&);
};

// How the stronger side is held down, by the difference of fight points.
struct PvpZhanLiYaZhiTableData : Row<PvpZhanLiYaZhiTableData> {
    int from{}, to{};
    float factor{}, extra{};
    void columns(csv::Columns&);
};

struct PvpNpcHeroTableData : Row<PvpNpcHeroTableData> {
    int id{};
    std::array<int, 4> unused2{};
    void columns(csv::Columns&);
};

struct PvpNpcPlayerTableData : Row<PvpNpcPlayerTableData> {
    std::string unused1;
    int unused2{}, unused3{};
    std::vector<int> unused4;
    std::array<int, 16> unused5{};
    void columns(csv::Columns&);
};

struct TianTiDuanWeiWinTableData : Row<TianTiDuanWeiWinTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct TianTiRankRewardTableData : Row<TianTiRankRewardTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};
