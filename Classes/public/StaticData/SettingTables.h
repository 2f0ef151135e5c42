// Settings by name, what opens a feature, and the texts and colours that the interface takes from tables.
#pragma once

#include "base/Table.h"

// Settings; the ids 166 to 173 are the eight positions of the line-up.
struct ConfigIntTableData : Row<ConfigIntTableData> {
    int id{};
    std::string name, value;
    std::string message;        // shown when the setting refuses something
    void columns(csv::Columns&);
};

// When a feature opens, and how the city shows it. A feature without a row is open.
struct BuildingOpenTableData : Row<BuildingOpenTableData> {
    int id{}, campaign{};
    int gate{};        // a position in the list of normal gates
    int level{}, openServerDays{}, guildLevel{};
    std::string button;        // grows out of the city when the level is reached
    std::string unused8, name;
    std::string animation;        // also the key of its tutorial
    std::vector<int> rewards;        // items shown by the hub of contests
    std::string condition;
    void columns(csv::Columns&);
};

struct ColorTableData : Row<ColorTableData> {
    int id{}, red{}, green{}, blue{};
    void columns(csv::Columns&);
};

// What a speech bubble says, in turn.
struct CommonBubbleTipTableData : Row<CommonBubbleTipTableData> {
    int id{};
    std::string unused2;
    std::vector<std::string> tips;
    void columns(csv::Columns&);
};

struct CommTipTableData : Row<CommTipTableData> {
    int kind{};
    std::string unused2, text;
    void columns(csv::Columns&);
};

// Devices that may enter a server under maintenance.
struct BaiMingDanTableData : Row<BaiMingDanTableData> {
    std::string device;
    void columns(csv::Columns&);
};
