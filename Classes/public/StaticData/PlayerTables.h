// The player's levels and heads, relations of heroes, pieces, ranks of mounts, divine artifacts, names of servers.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using RelationBuff = HeroAttrStu;
using UnlockAddAttr = HeroAttrStu;
using UnlockCostInfo = ItemCount;

struct PlayerLvTableData : Row<PlayerLvTableData> {
    int id{}, exp{};
    std::array<int, 3> gifts{};    // for reaching the next level
    int levySilver{}, unused7{}, unused8{};
    void columns(csv::Columns&);
};

struct RelationTableData : Row<RelationTableData> {
    int id{}, heroId{};
    std::vector<int> partners;    // heroes, or the hero's own divine weapon
    std::vector<RelationBuff> bonuses;
    int level{};
    std::string name, description, bonusText;
    std::string briefBonus;    // where there is little room
    void columns(csv::Columns&);
};

// What an aptitude adds for each level.
struct ZiZhiTableData : Row<ZiZhiTableData> {
    int id{};
    float attack{}, armor{}, hp{}, speed{};
    void columns(csv::Columns&);
};

struct QianZhiTableData : Row<QianZhiTableData> {
    int id{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct PieceTableData : Row<PieceTableData> {
    int id{};
    std::string name;
    int dropId{};    // whose first item the pieces become
    int unused4{}, needed{};
    void columns(csv::Columns&);
};

// A rank of mounts.
struct ZhuanLingTableData : Row<ZhuanLingTableData> {
    int id{};
    int everyExp{}, itemCount{};    // each so many points of experience cost so many of item 234
    int exp{};                      // to the next rank
    int changeCost{};               // of the extra attribute, in items 234
    int unused6{};
    void columns(csv::Columns&);
};

// Divine artifacts.
struct ShenQiTableData : Row<ShenQiTableData> {
    int id{}, skillId{};
    std::string name, description, icon;
    int animation{};
    std::vector<int> tasks;
    void columns(csv::Columns&);
};

struct ShenQiLevelTableData : Row<ShenQiLevelTableData> {
    int id{}, hp{}, attack{}, armor{}, speed{};
    int gold{}, itemId{}, itemCount{};
    void columns(csv::Columns&);
};

// Refining multiplies what the level gives.
struct ShenQiJingLianTableData : Row<ShenQiJingLianTableData> {
    int id{};
    float hp{}, attack{}, armor{}, speed{};
    int itemId{}, itemCount{};
    void columns(csv::Columns&);
};

struct RoleHeadTableData : Row<RoleHeadTableData> {
    int id{};    // of a hero's head: the hero
    bool isHeroHead{};
    bool figureKind{};    // which of the two figures an ordinary head has
    std::string picture, unused5;
    int unused6{};
    std::vector<UnlockCostInfo> unlockCosts;
    std::vector<UnlockAddAttr> unlockAttrs;
    std::string unused9;
    void columns(csv::Columns&);
};

struct ZoneNameTableData : Row<ZoneNameTableData> {
    int id{};
    std::string name, unused3;
    void columns(csv::Columns&);
};

struct ShengWangHeadTableData : Row<ShengWangHeadTableData> {
    int id{};
    std::string unused2;
    void columns(csv::Columns&);
};

struct RoleHeadFrameTableData : Row<RoleHeadFrameTableData> {
    int id{};
    std::string unused2, unused3;
    int unused4{};
    void columns(csv::Columns&);
};

struct ZoneCenterYingSheTableData : Row<ZoneCenterYingSheTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};
