// The events that the server opens. Most columns belong to some kinds of event only.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using HolidayExchangeStruct = Numbers<3>;
using ChouJiangZhiDingStruct = Numbers<2>;

// An item and its number; for boxes of a goal, the score needed and a drop.
struct ActivityGift {
    int id{}, count{};
    void columns(csv::Columns&);
};

// The draw of a hero.
struct TimeHeroStruct {
    int unused1{}, rankDrop{}, price{}, unused4{}, unused5{}, unused6{}, unused7{}, unused8{}, unused9{}, unused10{}, unused11{};
    void columns(csv::Columns&);
};

// Prices of a draw.
struct ChouJiangStruct {
    int unused1{}, price{}, tenfoldPrice{}, unused4{}, unused5{}, unused6{}, unused7{};
    void columns(csv::Columns&);
};

// A difficulty of a daily dungeon.
struct DaQianddaoFight {
    int difficulty{}, level{}, gate{};
    std::string unused4;
    void columns(csv::Columns&);
};

// A reward for money spent, or sold for ingots.
struct ChongZhiHuiKuiStruct {
    int id{}, cost{}, drop{};
    bool forIngots{};
    void columns(csv::Columns&);
};

// What a doubled reward is called.
struct DoubleTipAndDes {
    std::string tip, description;
    void columns(csv::Columns&);
};

// A reward for so many days of login.
struct TotalCostRewards {
    int days{}, drop{};
    int cardDrop{};    // for owners of the card
    void columns(csv::Columns&);
};

struct ItemExchange {
    int id{};
    int costItem{};    // 20 is counted from a role value
    int costCount{}, rewardDrop{}, limit{};
    int kind{};    // which mark the cell wears
    void columns(csv::Columns&);
};

struct ActivityTableData : Row<ActivityTableData> {
    int id{}, unused2{}, type{}, level{}, unused5{};
    std::vector<int> values;      // items of an exchange, settings of the book draw
    std::vector<int> exchange;    // three costs, each with the item it brings
    std::string title, description;
    std::vector<TimeHeroStruct> timeHeroes;
    std::vector<int> timeHeroGift;        // drops by rank, or by day
    std::vector<int> timeHeroShowHero;    // heroes or drops to show
    std::vector<std::string> pictures;
    std::vector<HolidayExchangeStruct> holidayExchanges;
    std::vector<ActivityGift> gifts;
    std::vector<ChouJiangStruct> draws;
    std::vector<ChouJiangZhiDingStruct> fixedDraws;
    int rechargeGoal{};
    std::vector<DaQianddaoFight> stages;
    int unused20{};
    std::vector<ChongZhiHuiKuiStruct> rebates;
    int unused22{};
    int featured{};    // a hero, a divine weapon or an animation
    int unused24{}, unused25{};
    int prize{};    // a drop; in some events a price, or the group of rows that another table gives to the event
    std::vector<DoubleTipAndDes> doubleTips;
    std::vector<TotalCostRewards> totals;
    std::vector<ItemExchange> exchanges;
    std::string banner;
    int bannerThreshold{};     // money recharged, from which the banner is shown
    int missionDrop{};         // of the advanced pass; 2 shows a bare animation in the power rush
    std::vector<int> gates;    // of the trial
    std::vector<int> tasks;    // rows of AchievementTableData
    void columns(csv::Columns&);
};
