// Tables that this program never loads: they stay empty, and every look-up finds nothing.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using XSGiftItem = Numbers<3>;
using THBoxItem = Numbers<3>;
using GiveYinbiRate = Numbers<2>;
using THChongzhiItem = Numbers<3>;
using BuChangItem = Numbers<2>;
using BuguaItemType1 = Numbers<4>;
using BuguaItemType2 = Numbers<4>;
using CrossPvpRefreshEnemyRange = Numbers<2>;

// Row takes the struct itself as its parameter, so each table gets a base class of its own and
// shares no static member with another. A new table has to name itself there; naming a neighbour
// by mistake would tie the two together. The fields only hold values, and columns() decides which
// column fills which.
struct ActivityAnswerTableData : Row<ActivityAnswerTableData> {
    int unused1{}, unused2{};
    // The strings construct themselves empty, so this array needs no braces, unlike the arrays of
    // int further down.
    std::array<std::string, 5> unused3;
    void columns(csv::Columns&);
};

struct ActivityAutoOpenTableData : Row<ActivityAutoOpenTableData> {
    int unused1{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct ActivityAutoOpenTwoTableData : Row<ActivityAutoOpenTwoTableData> {
    int unused1{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct ActivityChongZhiSocksTableData : Row<ActivityChongZhiSocksTableData> {
    // The braces matter: without them the ten numbers of a default-initialized row would hold
    // indeterminate values instead of 0.
    std::array<int, 10> unused1{};
    void columns(csv::Columns&);
};

struct ActivityCombatBuFaTableData : Row<ActivityCombatBuFaTableData> {
    int unused1{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct ActivityLoginRewardTableData : Row<ActivityLoginRewardTableData> {
    int unused1{};
    // A list may differ in length from row to row and starts empty, so check its size before
    // taking an element.
    std::vector<DROPITEM> unused2;
    void columns(csv::Columns&);
};

struct ActivityRollTableData : Row<ActivityRollTableData> {
    std::array<int, 9> unused1{};
    void columns(csv::Columns&);
};

struct ActivityShenJianGetGiftTableData : Row<ActivityShenJianGetGiftTableData> {
    int unused1{}, unused2{};
    // XSGiftItem, THBoxItem and THChongzhiItem are three names for the same type, Numbers<3>. The
    // compiler does not notice one used in place of another, and no overload can tell them apart.
    std::vector<XSGiftItem> unused3;
    // Their numbers follow the list directly, as it takes only column 3 whatever its length.
    int unused4{}, unused5{};
    void columns(csv::Columns&);
};

struct ActivityTreasureHuntBoxTableData : Row<ActivityTreasureHuntBoxTableData> {
    int unused1{}, unused2{};
    std::vector<THBoxItem> unused3;
    void columns(csv::Columns&);
};

struct ActivityTreasureHuntCellTableData : Row<ActivityTreasureHuntCellTableData> {
    int unused1{}, unused2{}, unused3{};
    std::vector<GiveYinbiRate> unused4;
    // Three separate lists that share an element type; only their numbers in columns(), 5 to 7,
    // keep them apart, so swapping two of those would still compile.
    std::vector<DROPITEM> unused5, unused6, unused7;
    void columns(csv::Columns&);
};

struct ActivityTreasureHuntRandTableData : Row<ActivityTreasureHuntRandTableData> {
    int unused1{}, unused2{};
    void columns(csv::Columns&);
};

struct ActivityTreasureHuntShaiziTableData : Row<ActivityTreasureHuntShaiziTableData> {
    int unused1{}, unused2{};
    std::string unused3;
    int unused4{}, unused5{};
    std::vector<THChongzhiItem> unused6;
    void columns(csv::Columns&);
};

struct ActivityXinFuDouJiTableData : Row<ActivityXinFuDouJiTableData> {
    int unused1{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct AnswerRewardTableData : Row<AnswerRewardTableData> {
    int unused1{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct BuChangBaoWuTableData : Row<BuChangBaoWuTableData> {
    std::array<int, 7> unused1{};
    void columns(csv::Columns&);
};

struct BuChangChuiZiTableData : Row<BuChangChuiZiTableData> {
    int unused1{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct BuChangFamilyTableData : Row<BuChangFamilyTableData> {
    int unused1{};
    // Wider than its neighbours, as an int ends at 2147483647; copying it into an int could lose
    // the upper half.
    int64_t unused2{};
    int unused3{};
    void columns(csv::Columns&);
};

struct BuChangItemTableData : Row<BuChangItemTableData> {
    int unused1{}, unused2{};
    // The outer size is fixed at ten while each inner list has a length of its own, possibly 0. An
    // index up to 9 is valid for the array, but says nothing about the list found there.
    std::array<std::vector<BuChangItem>, 10> unused3;
    void columns(csv::Columns&);
};

struct BuGua_1CardTableData : Row<BuGua_1CardTableData> {
    int unused1{}, unused2{};
    std::vector<BuguaItemType1> unused3, unused4, unused5, unused6;
    std::string unused7;
    void columns(csv::Columns&);
};

struct BuGua_2CardTableData : Row<BuGua_2CardTableData> {
    int unused1{}, unused2{};
    // BuguaItemType2 and BuguaItemType1 are both Numbers<4>, so the lists of the two card tables
    // have the same type although the rows do not.
    std::vector<BuguaItemType2> unused3, unused4, unused5, unused6;
    std::string unused7;
    void columns(csv::Columns&);
};

struct CenterIpTableData : Row<CenterIpTableData> {
    int unused1{};
    std::string unused2;
    void columns(csv::Columns&);
};

struct CityFightLiuKouDropTableData : Row<CityFightLiuKouDropTableData> {
    int unused1{}, unused2{}, unused3{};
    std::vector<int> unused4;
    void columns(csv::Columns&);
};

struct CityFightTaiShouDropTableData : Row<CityFightTaiShouDropTableData> {
    int unused1{}, unused2{}, unused3{};
    // One list more than CityFightLiuKouDropTableData has; the first four fields agree.
    std::vector<int> unused4, unused5;
    void columns(csv::Columns&);
};

struct CompensateTableData : Row<CompensateTableData> {
    // Column 1 is text here, so it can't stand in for a numeric id.
    std::string unused1, unused2;
    int unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct CrossMiningMallGroupTableData : Row<CrossMiningMallGroupTableData> {
    std::array<int, 8> unused1{};
    void columns(csv::Columns&);
};

struct CrossMonsterFamilyRewardTableData : Row<CrossMonsterFamilyRewardTableData> {
    int unused1{}, unused2{}, unused3{};
    // A list, where CrossMonsterRewardTableData has a plain number in the same column: code for
    // one does not fit the other.
    std::vector<DROPITEM> unused4;
    void columns(csv::Columns&);
};

struct CrossMonsterRewardTableData : Row<CrossMonsterRewardTableData> {
    int unused1{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};

struct CrossPvpNpcHeroTableData : Row<CrossPvpNpcHeroTableData> {
    std::array<int, 9> unused1{};
    void columns(csv::Columns&);
};

struct CrossPvpNpcPlayerTableData : Row<CrossPvpNpcPlayerTableData> {
    std::string unused1;
    int unused2{}, unused3{};
    std::vector<int> unused4;
    // Eight numbers, where PvpNpcPlayerTableData has sixteen after the same four fields; a loop
    // over both must go by size().
    std::array<int, 8> unused5{};
    void columns(csv::Columns&);
};

struct CrossPvpRefreshEnemyTableData : Row<CrossPvpRefreshEnemyTableData> {
    int unused1{};
    // The element is Numbers<2>, the same type as GiveYinbiRate and BuChangItem.
    std::vector<CrossPvpRefreshEnemyRange> unused2;
    void columns(csv::Columns&);
};

struct CrossRankExchangeTableData : Row<CrossRankExchangeTableData> {
    std::array<int, 6> unused1{};
    void columns(csv::Columns&);
};

struct CrossScoreTableData : Row<CrossScoreTableData> {
    std::array<int, 5> unused1{};
    void columns(csv::Columns&);
};
