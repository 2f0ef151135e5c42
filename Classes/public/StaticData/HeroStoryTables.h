// Hero stories, trials and invitations.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using HeroStoryReward = ItemCount;
using HeroStoryRankReward = Numbers<2>;
using HeroBonus = Numbers<2>;
using HeroSweep = Numbers<2>;
using HeroStoryStarReward = Numbers<3>;
using HeroExtraReward = Numbers<2>;

// A boss to challenge, level by level.
struct HeroStoryNewTableData : Row<HeroStoryNewTableData> {
    int id{};
    std::string name;
    int heroId{};
    std::vector<HeroStoryReward> rewards, moreRewards;    // by level
    std::vector<HeroStoryReward> unused6;
    std::vector<int> rankBounds, rankDrops;    // side by side
    std::vector<int> levelHeroes;              // whose attributes the boss has, by level
    void columns(csv::Columns&);
};

struct HeroStoryOpenTableData : Row<HeroStoryOpenTableData> {
    int id{};    // the weekday
    std::vector<int> stories;
    void columns(csv::Columns&);
};

struct HeroStoryRankRewardTableData : Row<HeroStoryRankRewardTableData> {
    int id{};
    std::vector<HeroStoryRankReward> unused2;
    void columns(csv::Columns&);
};

struct HeroStoryBaseTableData : Row<HeroStoryBaseTableData> {
    int id{};
    std::string unused2;
    int unused3{}, unused4{};
    std::vector<int> bosses, unused6;
    int unused7{};
    std::string unused8, unused9;
    int unused10{}, unused11{}, unused12{};
    std::vector<HeroBonus> unused13;
    std::string unused14;
    int unused15{};
    std::vector<HeroSweep> unused16;
    void columns(csv::Columns&);
};

struct HeroStoryNpc {
    int unused1{}, unused2{}, unused3{};
    std::array<float, 4> unused4{};
    void columns(csv::Columns&);
};

struct HeroStoryCityTableData : Row<HeroStoryCityTableData> {
    int id{};
    std::string unused2;
    int unused3{};
    float unused4{};
    int unused5{}, unused6{};
    std::vector<HeroExtraReward> unused7;
    int unused8{}, unused9{};
    std::vector<HeroStoryNpc> unused10;
    int unused11{};
    std::vector<HeroStoryStarReward> unused12;
    std::string unused13;
    void columns(csv::Columns&);
};

// Added to the boss when levels differ by less than the id.
struct HeroStoryFightFactorTableData : Row<HeroStoryFightFactorTableData> {
    int id{};
    float unused2{}, attack{}, armor{}, speed{};
    void columns(csv::Columns&);
};

struct HeroStoryFightDamageFactorTableData : Row<HeroStoryFightDamageFactorTableData> {
    int id{};
    float unused2{};
    void columns(csv::Columns&);
};

struct HeroStoryFightRankFactorTableData : Row<HeroStoryFightRankFactorTableData> {
    int id{};
    float unused2{};
    void columns(csv::Columns&);
};

struct HeroStoryReliveTableData : Row<HeroStoryReliveTableData> {
    int id{}, unused2{};
    float unused3{};
    void columns(csv::Columns&);
};

struct HeroStorySkillTableData : Row<HeroStorySkillTableData> {
    int id{}, unused2{}, unused3{};
    std::string unused4;
    int unused5{}, unused6{};
    std::string unused7;
    void columns(csv::Columns&);
};

// A gate of the trial. What it asks of the player's heroes is told by a kind, a count and two parameters.
struct HeroShiLianGateTableData : Row<HeroShiLianGateTableData> {
    int id{}, heroId{};
    int firstDrop{}, boxDrop{};
    int power{}, secondPower{}, condition{};
    std::string conditionText, linesPicture, titlePicture;
    int dropId{};
    int needed{}, parameter1{}, parameter2{}, unused15{};
    void columns(csv::Columns&);
};

struct HerosInvitedRwardTableData : Row<HerosInvitedRwardTableData> {
    int id{};
    int players{}, level{};    // for our server: how many must have reached which
    int unused4{};
    std::vector<DROPITEM> rewards;
    std::string description;
    void columns(csv::Columns&);
};
