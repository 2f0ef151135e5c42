// What is sold: the mall, hero and exchange shops, limited packs, the fund, missed rewards.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using GBGiftItem = Numbers<3>;
using sXiaoxiaoLe = Numbers<4>;

struct MallTableData : Row<MallTableData> {
    int id{}, tab{}, itemId{};
    std::string mark, description;
    int limitKind{};    // 0: the limit holds for ever; 1: a day; 2: the VIP level's allowance of this number does
    int limit{};    // -1: none; 0: one at a time, without end
    int currency{};             // 0 to 3: role value 2, 3, 8, 4; 5: money
    std::vector<int> prices;    // of the day's purchases; the last one holds for all further ones
    int unused10{}, levelFrom{}, levelTo{}, formerPrice{}, vipLevel{}, activityType{}, rechargeKind{};
    std::vector<int> unused17;
    void columns(csv::Columns&);
};

struct MallHeroTableData : Row<MallHeroTableData> {
    int id{}, unused2{}, unused3{}, unused4{}, itemId{}, count{}, price{};
    void columns(csv::Columns&);
};

struct MallHeroRefreshTableData : Row<MallHeroRefreshTableData> {
    int id{}, unused2{}, cost{};
    void columns(csv::Columns&);
};

struct ExchangeTableData : Row<ExchangeTableData> {
    int id{}, shop{}, page{}, itemId{}, count{}, level{};
    int costItemId{}, price{};
    int limit{};            // a day, 0 for none
    int week{}, score{};    // only in this week of the rotation, from this score on the ladder
    void columns(csv::Columns&);
};

struct LimitTimeGiftCondition {
    int type{}, value{}, amount{};
    void columns(csv::Columns&);
};

struct LimitTimeGiftBuyData {
    int payKind{};    // 1: by recharge
    int rechargeKind{}, price{}, dropId{};
    void columns(csv::Columns&);
};

struct LimitTimeGiftTableData : Row<LimitTimeGiftTableData> {
    int id{};
    int kind{};    // 0 level, 1 limited, 2 hero, 3 growth
    int unused3{};
    std::vector<LimitTimeGiftCondition> conditions;
    std::vector<LimitTimeGiftBuyData> purchases;
    int unused6{};
    std::string unused7, description, name, picture, selectedPicture;
    void columns(csv::Columns&);
};

// Levels of the fund.
struct JiJinChongZhiFreeTableData : Row<JiJinChongZhiFreeTableData> {
    int id{};
    int fund{};    // from which the level holds
    int freeShares{};
    int multiplier = 1;
    void columns(csv::Columns&);
};

struct JiJinChongZhiNumberTableData : Row<JiJinChongZhiNumberTableData> {
    int id{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct GetGoodsBackTableData : Row<GetGoodsBackTableData> {
    int id{};
    int amount{};    // for each unit
    std::vector<int> items;
    int unused4{}, unused5{}, price{};
    std::string picture;
    void columns(csv::Columns&);
};

// Texts of the gift event.
struct IceGiftTableData : Row<IceGiftTableData> {
    std::array<std::string, 2> names;
    std::string slogan, title, detail, money;
    int itemId{};
    std::string currency;
    void columns(csv::Columns&);
};

struct GuBiShopTableData : Row<GuBiShopTableData> {
    int id{};
    std::vector<GBGiftItem> unused2;
    std::array<int, 4> unused3{};
    void columns(csv::Columns&);
};

struct NewHandZhaoxianTableData : Row<NewHandZhaoxianTableData> {
    int unused1{}, unused2{};
    std::vector<int> unused3;
    void columns(csv::Columns&);
};

struct sMallItem {
    int unused1{}, unused2{}, unused3{};
    std::string unused4, unused5;
    std::array<int, 9> unused6{};
    void columns(csv::Columns&);
};

struct MallSaleTableData : Row<MallSaleTableData> {
    int id{}, unused2{}, unused3{};
    std::vector<sMallItem> unused4;
    void columns(csv::Columns&);
};

struct MeiRiChongZhiBoxTableData : Row<MeiRiChongZhiBoxTableData> {
    int id{};
    std::array<int, 4> unused2{};
    void columns(csv::Columns&);
};

struct MeiRiXiaoxiaoLeTableData : Row<MeiRiXiaoxiaoLeTableData> {
    int id{}, unused2{}, unused3{};
    std::vector<sXiaoxiaoLe> unused4;
    void columns(csv::Columns&);
};
