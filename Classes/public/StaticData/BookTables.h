// Profession books, and events: love-god treasure, tribute, idle rewards, lucky run and turntable, returning players.
#pragma once

#include "base/Table.h"

// A profession book.
struct DoubleDutchTableData : Row<DoubleDutchTableData> {
    int id{};
    std::string icon, name;
    int attribute{};    // 0 attack, 1 armor, 2 HP, 3 speed, 4 critical, 5 dodge, 6 hit, 7 skill, 8 all
    int colour{};
    std::string unused6;
    int baseExp{};    // given when it is eaten
    void columns(csv::Columns&);
};

struct DoubleDutchLevelExpTableData : Row<DoubleDutchLevelExpTableData> {
    int id{};
    std::array<int, 6> exp{};    // by colour; 99999: beyond the highest level
    void columns(csv::Columns&);
};

struct DoubleDutchLevelAttributeTableData : Row<DoubleDutchLevelAttributeTableData> {
    int id{};
    std::array<float, 25> values{};    // by level, from 1
    void columns(csv::Columns&);
};

struct DoubleDutchGetGeZiTableData : Row<DoubleDutchGetGeZiTableData> {
    int id{};
    std::vector<int> cells;    // bytes
    void columns(csv::Columns&);
};

struct DoubleDutchGetSacrificeTableData : Row<DoubleDutchGetSacrificeTableData> {
    int id{}, price{};
    void columns(csv::Columns&);
};

struct DoubleDutchGetItemTypeTableData : Row<DoubleDutchGetItemTypeTableData> {
    int id{};
    std::vector<int> unused2;
    void columns(csv::Columns&);
};

struct DoubleDutchGuDaoMiBaoDropTableData : Row<DoubleDutchGuDaoMiBaoDropTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct DiscoverTreasureItemTableData : Row<DiscoverTreasureItemTableData> {
    int id{}, position{}, wheel{}, model{}, itemId{}, unused6{}, count{}, rare{}, unused9{};
    void columns(csv::Columns&);
};

struct DiscoverTreasureModelTableData : Row<DiscoverTreasureModelTableData> {
    int id{};
    std::array<int, 11> unused2{};
    int itemId{}, count{};    // each search costs
    int model{};
    void columns(csv::Columns&);
};

struct GongPinFrom {
    bool elite{};
    int campaignId{}, gate{};
    void columns(csv::Columns&);
};

struct GongPinReward {
    int type{}, itemId{};
    float factor{};    // for each item offered
    void columns(csv::Columns&);
};

// Tribute.
struct GongPinTableData : Row<GongPinTableData> {
    int id{}, itemId{};
    std::vector<GongPinFrom> sources;
    int star{};
    std::vector<GongPinReward> rewards;
    std::vector<int> unused6;
    void columns(csv::Columns&);
};

// What idling gives from a gate on.
struct GuaJiTableData : Row<GuaJiTableData> {
    int id{}, campaignId{}, gate{};
    std::array<int, 3> amounts{};
    int dropId{};
    void columns(csv::Columns&);
};

struct LuckyRunModelTableData : Row<LuckyRunModelTableData> {
    int id{};
    std::string unused2;
    std::array<int, 7> unused3{};
    int rareAfter{};    // so many runs
    int itemId{};       // the dice
    void columns(csv::Columns&);
};

struct LuckyRunItemTableData : Row<LuckyRunItemTableData> {
    int id{};
    int cell{};    // its hundreds are the model
    int group{}, itemId{}, unused5{}, count{};
    int mark{};      // 1 scarce, 2 rare
    int weight{};    // for our server
    void columns(csv::Columns&);
};

struct LuckyRunMessageTableData : Row<LuckyRunMessageTableData> {
    int id{};
    std::string text;
    int kind{}, enabled{}, showings{}, red{}, green{}, blue{};
    void columns(csv::Columns&);
};

struct LuckyTurnTableItemTableData : Row<LuckyTurnTableItemTableData> {
    int id{}, unused2{}, period{}, itemId{}, type{}, count{}, mark{};
    int weight{};    // for our server
    void columns(csv::Columns&);
};

struct LuckyTurnTableModelTableData : Row<LuckyTurnTableModelTableData> {
    int id{};
    std::array<int, 6> unused2{};
    int allowance{}, keyItem{};
    void columns(csv::Columns&);
};

struct OldPlayerBackTableData : Row<OldPlayerBackTableData> {
    int id{};
    std::string tier;
    int level{};    // for our server: from which it holds
    int unused4{}, unused5{}, dropId{};
    void columns(csv::Columns&);
};

struct LuoDuoTableData : Row<LuoDuoTableData> {
    int level{};    // from which five raids at once are offered
    void columns(csv::Columns&);
};

struct MerryGoRoundTableData : Row<MerryGoRoundTableData> {
    int id{}, unused2{};
    std::string unused3;
    int unused4{};
    void columns(csv::Columns&);
};

struct DaoCaoRenExchangeTableData : Row<DaoCaoRenExchangeTableData> {
    int exchangeId{}, costItemId{}, costCount{}, gainItemId{}, gainCount{}, limit{}, unused7{}, level{};
    void columns(csv::Columns&);
};

struct DeleteCardTableData : Row<DeleteCardTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct HammerRoundTableData : Row<HammerRoundTableData> {
    int id{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};
