// Treasures: what they are worth, forging, strengthening, refining, and their skills.
#pragma once

#include "base/Table.h"

struct TreasureTableData : Row<TreasureTableData> {
    int id{}, levelClass{}, quality{}, kind{}, attack{}, armor{}, hp{}, speed{};
    std::string picture;
    int animation{};    // 0 for none
    std::string animationName;
    void columns(csv::Columns&);
};

struct TreasureLvTableData : Row<TreasureLvTableData> {
    int id{};
    int level{};
    int successRate{};    // in percent; 0: it can't be forged further
    int stones{}, pieces{}, unused6{};
    int addition{};       // percent on all attributes
    int refineLevel{};    // the highest
    int transferCost{};
    void columns(csv::Columns&);
};

struct TreasureStrengthLvTableData : Row<TreasureStrengthLvTableData> {
    int specialId{};    // level class x 1000 + quality x 10 + kind
    int level{}, stones{}, silver{}, attack{}, armor{}, hp{}, speed{};
    int forgingCap{}, minimumForgingLevel{};
    void columns(csv::Columns&);
};

struct TreasureRefineExpProp {
    int exp{}, addition{};
    void columns(csv::Columns&);
};

struct TreasureRefineLvTableData : Row<TreasureRefineLvTableData> {
    int id{};
    std::vector<TreasureRefineExpProp> kinds;    // by kind of material
    void columns(csv::Columns&);
};

struct TreasureLvlQualityRefineLvTableData : Row<TreasureLvlQualityRefineLvTableData> {
    int levelClass{}, quality{};
    std::vector<int> levels;    // rows of TreasureRefineLvTableData
    void columns(csv::Columns&);
};

struct TreasureRefineDecompose {
    int exp{};                 // given as material
    int stones{}, pieces{};    // given back
    int silver{};
    void columns(csv::Columns&);
};

struct TreasureLvlQualityDecomposeTableData : Row<TreasureLvlQualityDecomposeTableData> {
    int levelClass{}, quality{};
    std::vector<TreasureRefineDecompose> decompose;    // only the first counts
    void columns(csv::Columns&);
};

struct TreasureSpecialAddition {
    int refineLevel{}, kind{};
    float value{};
    void columns(csv::Columns&);
};

struct TreasureAdditionTableData : Row<TreasureAdditionTableData> {
    int id{};
    std::vector<TreasureSpecialAddition> additions;
    void columns(csv::Columns&);
};

struct TreasureBuffTableData : Row<TreasureBuffTableData> {
    int id{}, frame{};
    std::string name, icon;
    std::string mark;    // a small picture, for the corner of its treasure
    std::string description;
    int unused7{}, kind{}, value{};
    void columns(csv::Columns&);
};

struct TreasureDeifiedMaterialTableData : Row<TreasureDeifiedMaterialTableData> {
    int id{}, stones{}, pieces{}, deifyItems{};
    void columns(csv::Columns&);
};

struct PropStoneTableData : Row<PropStoneTableData> {
    int id{}, kind{}, exp{};
    void columns(csv::Columns&);
};

struct TreasureSkillTableData : Row<TreasureSkillTableData> {
    int id{};
    std::array<int, 5> unused2{};
    void columns(csv::Columns&);
};
