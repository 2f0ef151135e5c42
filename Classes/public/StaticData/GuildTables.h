// Guilds, which names call families: levels, donations, sciences, the shop, campaigns, wars.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using FamilyCampaignAward = Numbers<3>;

// A guild level.
struct FamilyTableData : Row<FamilyTableData> {
    int id{};
    int exp{};    // from which the guild has the level
    int memberLimit{};
    int topGrade{};    // the highest role level that joining can ask for
    int unused5{}, unused6{};
    std::string flag;
    std::vector<int> unused8;
    std::array<int, 6> unused9{};
    int dailyExp{};
    void columns(csv::Columns&);
};

struct FamilyBootyLevelTableData : Row<FamilyBootyLevelTableData> {
    int itemId{}, level{};    // needed to apply for it
    void columns(csv::Columns&);
};

struct FamilyDonateTableData : Row<FamilyDonateTableData> {
    int id{};
    int currency{};    // 0 silver, else gold
    int cost{}, coins{}, activity{}, exp{};
    void columns(csv::Columns&);
};

struct FamilyHuoYueRewardTableData : Row<FamilyHuoYueRewardTableData> {
    int id{}, activity{}, dropId{};
    void columns(csv::Columns&);
};

struct FamilyKeJiAttr {
    int kind{};
    float value{};
    int cost{};
    void columns(csv::Columns&);
};

// A level of all sciences.
struct FamilyKeJiTableData : Row<FamilyKeJiTableData> {
    int id{};
    std::vector<FamilyKeJiAttr> sciences;
    void columns(csv::Columns&);
};

struct FamilyMallItemTableData : Row<FamilyMallItemTableData> {
    int id{}, itemId{}, count{}, unused4{}, unused5{};
    int currency{};    // 0 gold, 1 silver, 2 guild coins
    int price{};       // of which the server names the percentage to pay
    void columns(csv::Columns&);
};

struct FamilyMallRefreshTableData : Row<FamilyMallRefreshTableData> {
    int id{}, price{};
    void columns(csv::Columns&);
};

// What each purchase adds to the luck.
struct FamilyMallBuyTableData : Row<FamilyMallBuyTableData> {
    int id{}, luck{};
    void columns(csv::Columns&);
};

struct FamilyMallGroupTableData : Row<FamilyMallGroupTableData> {
    std::array<int, 8> unused1{};
    void columns(csv::Columns&);
};

struct FamilyCampaignTableData : Row<FamilyCampaignTableData> {
    int id{};
    std::string name;
    std::vector<int> gates;
    int reward{}, bonusReward{};
    std::vector<FamilyCampaignAward> awards;
    int resetCost{}, guildLevel{};
    int campaignId{};    // of PVE, to be cleared first
    int unused10{};
    std::string picture, unused12;
    void columns(csv::Columns&);
};

struct FamilyNpcTower {
    int slot{}, heroId{}, attack{}, strengthLevel{}, rangeLevel{}, coolDownLevel{}, attackLevel{}, state{};
    void columns(csv::Columns&);
};

// A gate of a guild campaign.
struct FamilyPveTableData : Row<FamilyPveTableData> {
    int id{};
    std::string name, battleFile;
    int unused4{}, dropId{}, timeLimit{};
    std::vector<FamilyNpcTower> towers;
    std::string effect, unused9;
    int unused10{};
    void columns(csv::Columns&);
};

struct FamilyWarShengWangChengHaoTableData : Row<FamilyWarShengWangChengHaoTableData> {
    int id{}, reputation{};
    std::string title;
    void columns(csv::Columns&);
};

struct FamilyWarSeassonTableData : Row<FamilyWarSeassonTableData> {
    int id{};
    std::array<int, 4> unused2{};
    void columns(csv::Columns&);
};

struct FamilyWarShengWangExchangeTableData : Row<FamilyWarShengWangExchangeTableData> {
    int id{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct FamilyWarWinGiftTableData : Row<FamilyWarWinGiftTableData> {
    int id{};
    std::string unused2;
    int unused3{}, unused4{};
    std::string unused5, unused6;
    int unused7{};
    void columns(csv::Columns&);
};

// Prayers, by role level.
struct FansTableData : Row<FansTableData> {
    int id{}, silver{}, unused3{}, unused4{}, gold{}, unused6{}, unused7{};
    void columns(csv::Columns&);
};
