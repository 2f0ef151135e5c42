// The lord's mansion, the texts of error codes, exploration, official titles, and the rows of merged servers.
#pragma once

#include "base/Table.h"

// A figure for the player, also an item.
struct MasterTableData : Row<MasterTableData> {
    int id{}, sex{}, figure{};
    bool hidden{};
    int source{};    // how it is got; 1: bought in the mansion
    int price{}, unused7{}, unused8{}, unused9{};
    std::string condition, time;
    int order{};
    std::string attackSound, victorySound;
    void columns(csv::Columns&);
};

// A statue at one level.
struct MasterShenXiangTableData : Row<MasterShenXiangTableData> {
    int id{}, statue{}, level{};
    int exp{};                            // to the next level
    std::array<float, 4> attributes{};    // attack, armor, HP, speed
    std::array<float, 4> unused9{};
    void columns(csv::Columns&);
};

struct ShenXiangSpecialAddition {
    bool always{};    // at any level
    int level{}, kind{};
    float value{};
    void columns(csv::Columns&);
};

struct MasterShenXiangAdditionTableData : Row<MasterShenXiangAdditionTableData> {
    int id{};
    std::string name;
    std::vector<ShenXiangSpecialAddition> specials;    // only the first counts
    std::string lockedPicture, unused5, secondName;
    void columns(csv::Columns&);
};

struct ErrorCodeTableData : Row<ErrorCodeTableData> {
    int id{};
    std::string type, text;
    void columns(csv::Columns&);
};

struct ExploreTableData : Row<ExploreTableData> {
    int id{}, dropId{}, duration{}, paidCollectCost{}, needLevel{};
    int campaignId{};    // whose last gate must be passed
    std::string picture;
    void columns(csv::Columns&);
};

struct OfficerTableData : Row<OfficerTableData> {
    std::string title;
    int threshold{}, unused3{};
    std::string unused4;
    int unused5{};
    void columns(csv::Columns&);
};

struct MailInfoTableData : Row<MailInfoTableData> {
    int id{};
    std::string unused2, unused3, unused4;
    void columns(csv::Columns&);
};

struct HeFuGrpTableData : Row<HeFuGrpTableData> {
    int id{};
    std::string unused2;
    void columns(csv::Columns&);
};

struct HeFuServerGroupTableData : Row<HeFuServerGroupTableData> {
    int id{}, unused2{};
    std::array<std::string, 4> unused3;
    void columns(csv::Columns&);
};

struct HeFuZoneIdYingSheTableData : Row<HeFuZoneIdYingSheTableData> {
    int id{};
    std::string unused2;
    int unused3{};
    void columns(csv::Columns&);
};
