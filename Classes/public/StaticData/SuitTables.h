// Suits of equipment, and promoting and refining it.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using SuitProperty = HeroAttrStu;

struct SuitTableData : Row<SuitTableData> {
    int id{}, tier{};
    std::string name, secondName;
    std::array<std::vector<SuitProperty>, 3> bonuses;    // from 2, 3 and 4 pieces on
    void columns(csv::Columns&);
};

struct PromotionMaterial {
    int itemId{}, exp{};
    void columns(csv::Columns&);
};

// A step of promotion; what it adds is percent.
struct PromotionInfo {
    int exp{}, attack{}, armor{}, speed{}, hp{};
    void columns(csv::Columns&);
};

struct SuitPromotionTableData : Row<SuitPromotionTableData> {
    int id{};
    std::vector<PromotionMaterial> materials;
    std::vector<PromotionInfo> steps;
    void columns(csv::Columns&);
};

struct ZhuangBeiXiuLianTableData : Row<ZhuangBeiXiuLianTableData> {
    int id{}, exp{};    // at which the next stage begins
    void columns(csv::Columns&);
};

struct ZhuangBeiXiuLianAttrTableData : Row<ZhuangBeiXiuLianAttrTableData> {
    int id{};
    std::array<int, 4> values{};                     // by slot
    std::array<std::array<int, 2>, 4> specials{};    // kind and value, by slot
    void columns(csv::Columns&);
};
