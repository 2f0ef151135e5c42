// The beasts that guilds summon, feed and fight.
#pragma once

#include "base/Table.h"

// A kind of beast. Most lists have an entry for each way of summoning.
struct SSTableData : Row<SSTableData> {
    int kind{};
    std::string name;
    std::vector<std::string> skillNames, skillIcons;
    std::vector<std::string> skillDescriptions;    // the first one is a format for the bonus of its star
    std::array<std::vector<std::string>, 3> speeches;
    int buffKind{};    // which factor of its star it gives
    std::vector<int> heroes, durations, limits;
    void columns(csv::Columns&);
};

struct SSStarTableData : Row<SSStarTableData> {
    int id{};
    int exp{};    // from which the beast has the star
    std::array<float, 4> unused3{};
    std::array<float, 4> factors{};
    int unused11{};
    void columns(csv::Columns&);
};

// What fighting a summoned beast pays.
struct SSZhaohuanjiangliTableData : Row<SSZhaohuanjiangliTableData> {
    int kind{};
    int levelBand{};    // role level, in steps of 10
    int way{};
    int giftBag{};      // for a member's first fight
    int deathDrop{};    // for all who fought, once it is beaten
    void columns(csv::Columns&);
};

// What summoning costs.
struct SSZhaohuanxiaohaoTableData : Row<SSZhaohuanxiaohaoTableData> {
    int kind{}, way{}, scrollItem{}, scrollCount{}, gold{};
    int pieceItem{};    // pieces of the scroll
    void columns(csv::Columns&);
};

struct SSBoxTableData : Row<SSBoxTableData> {
    int id{}, need{};
    std::vector<int> drops;    // by role level / 10
    void columns(csv::Columns&);
};

struct SSFeedTableData : Row<SSFeedTableData> {
    int id{}, cost{};
    void columns(csv::Columns&);
};

struct SSNanDuTableData : Row<SSNanDuTableData> {
    int id{}, percent{};
    void columns(csv::Columns&);
};
