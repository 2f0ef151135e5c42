// What events sell for money, and what they give for money spent. recharge is the kind of the purchase, a CHONGZHI_TYPE.
#pragma once

#include "base/Table.h"

struct EventPack {
    int id{};
    int kind{};    // 1 free, 2 limited by day, 3 limited in total
    int price{}, recharge{}, drop{}, limit{};
    std::string name, description, unused9;
    int oldPrice{}, activity{};
    void columns(csv::Columns&);
};

// A gift sold at a discount.
struct TeHuiZuanData {
    int price{}, oldPrice{}, drop{};
    void columns(csv::Columns&);
};

struct QingDianScoreGiftData {
    int score{}, drop{};
    void columns(csv::Columns&);
};

struct sLiBao {
    int unused1{}, price{};
    int item{};    // what our server gives for it
    void columns(csv::Columns&);
};

// Packs of the carnival.
struct ActivityKuangHuanTableData : EventPack, Row<ActivityKuangHuanTableData> {};

// Packs of the love god.
struct ActivityLoveMiBaoTableData : EventPack, Row<ActivityLoveMiBaoTableData> {};

// Special offers, renewed by day, week or month.
struct ActivityTeHuiGiftTableData : Row<ActivityTeHuiGiftTableData> {
    int id{};
    int period{};    // 1 day, 2 week, 3 month
    int unused3{};
    int price{};    // 0 is free
    int recharge{}, drop{}, limit{}, unused8{}, unused9{};
    std::string title;
    int vipToBuy{}, level{}, vipToSee{};
    std::string discount;
    int openServerDays{};
    void columns(csv::Columns&);
};

// The celebration of a server's opening: a row for each day of a period.
struct ActivityKaiFuQingDianTableData : Row<ActivityKaiFuQingDianTableData> {
    int id{}, period{}, day{};
    std::string titlePicture;
    int freeDrop{};
    std::vector<int> amounts;    // three lists side by side
    std::vector<int> recharges, drops, tasks, newcomerTasks, advancedTasks;
    std::vector<TeHuiZuanData> offers;
    int maxScore{};
    std::vector<QingDianScoreGiftData> scoreGifts;
    void columns(csv::Columns&);
};

// What happy points buy.
struct ActivityChongZhiScoreTableData : Row<ActivityChongZhiScoreTableData> {
    int id{}, cost{};
    std::string unused3;
    int item{}, unused5{}, count{}, limit{};
    void columns(csv::Columns&);
};

// The birthday gift.
struct ChongZhiLiBaoTableData : Row<ChongZhiLiBaoTableData> {
    int id{};
    std::vector<sLiBao> gifts;
    void columns(csv::Columns&);
};

// The growth fund.
struct ActivityChengZhangJiJinTableData : Row<ActivityChengZhangJiJinTableData> {
    int level{}, ingots{};
    void columns(csv::Columns&);
};

// Rewards for days with a purchase.
struct ActivityRechargeDaysTableData : Row<ActivityRechargeDaysTableData> {
    int id{}, kind{}, days{}, drop{};
    void columns(csv::Columns&);
};

// Badges of rewards, by bonus id.
struct ActivityMonthTableData : Row<ActivityMonthTableData> {
    int id{}, unused2{};
    std::string picture;
    void columns(csv::Columns&);
};
