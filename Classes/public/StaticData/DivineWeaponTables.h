// Divine weapons: binding, stages and stars, awakening, forging, and their collection.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using ShenBingJieAttr = HeroAttrStu;
using TreasureBuffTypeValStu = HeroAttrStu;
using ShenBingJueXingAttr = HeroAttrStu;
using ShenBingJueXingNeedItem = rewardStu;
using ShenBingQingYuanLvlVal = Numbers<2>;

// Link from a weapon to one of its stages. To find what a stage takes, pick the entry with that
// stage and look up its rowId; the stage number itself is not the key.
struct ShenBingJieYingShe {
    int stage{};
    int rowId{};    // of ShenBingJieTableData
    void columns(csv::Columns&);
};

// A weapon. Its own attributes stand in the row, while those of a stage are reached through
// stages.
struct ShenBingTableData : Row<ShenBingTableData> {
    int id{};
    std::string name;
    int bindingKind{};    // 1 to a hero type, else to a hero
    // boundTo can only be read together with bindingKind: the same number is a hero type when that
    // is 1, and a hero otherwise.
    int boundTo{}, attack{}, armor{}, hp{}, speed{};
    std::vector<ShenBingJieYingShe> stages;
    int rebirthPrice{}, decomposition{};    // the currency given back
    std::string unused12;
    int unused13{};
    std::string icon, condition, unused16, namePicture;
    int animation{}, unused19{};
    std::string secondPicture;
    int unused21{}, unused22{}, unused23{};
    void columns(csv::Columns&);
};

// One star within a stage, with its price and its attribute. An entry of 2, 30, 1, 50 reads as
// star 2 for 30 of the item, with 50 for attribute kind 1.
struct ShenBingStarAttr {
    int star{};
    int count{};    // of item 520 for the star
    int kind{};
    // A float, so that a fraction in the file is kept.
    float value{};
    void columns(csv::Columns&);
};

// What a stage takes: weapons and an item.
struct ShenBingJieTableData : Row<ShenBingJieTableData> {
    int id{};
    std::vector<ShenBingStarAttr> stars;
    int weaponKind{};    // 1 the given weapon, 2 any of a binding kind
    // Two pairs of id and count: first the weapons used up, then the item.
    int weapon{}, weaponCount{}, itemId{}, itemCount{};
    std::vector<ShenBingJieAttr> attributes;
    void columns(csv::Columns&);
};

struct ShenBingStarExpProp {
    int unused1{}, unused2{}, value{};
    void columns(csv::Columns&);
};

struct ShenBingStarTableData : Row<ShenBingStarTableData> {
    int id{};
    std::vector<ShenBingStarExpProp> steps;
    // Not the value of a step: the entries of steps carry their own field of that name.
    int unused3{}, unused4{}, value{};
    bool unused6{};
    std::string picture;
    int unused8{};
    std::string unused9;
    void columns(csv::Columns&);
};

struct ShenBingLvTableData : Row<ShenBingLvTableData> {
    int id{}, exp{};    // to leave the level
    void columns(csv::Columns&);
};

// Awakening.
struct ShenBingJueXingTableData : Row<ShenBingJueXingTableData> {
    // id identifies the row only; the weapon and its awakening level are in the two fields after
    // it.
    int id{}, weaponId{}, level{};
    std::vector<ShenBingJueXingNeedItem> materials;
    std::string name, picture, stage, skillName, skillIcon, skillDescription, unlockText;
    int quality{};
    std::string qualityName;
    // The same element type as additions, so the compiler will not notice if the two lists are
    // mixed up.
    std::vector<TreasureBuffTypeValStu> buffs;
    int fightPoint{};
    std::vector<ShenBingJueXingAttr> additions;    // percent: 13 attack, 14 armor, 15 HP, 16 speed
    void columns(csv::Columns&);
};

// One cost of forging a weapon, where kind decides which of the other fields name the thing to
// pay. Kind 2 names no single weapon, so it needs bindingKind.
struct ForgingShenBingCost {
    int kind{};    // 1 the given weapon, 2 any of a binding kind, 3 an item
    int id{}, count{}, bindingKind{};
    void columns(csv::Columns&);
};

struct LightInscriptionCost {
    int level{}, itemId{}, count{}, kind{}, value{};
    void columns(csv::Columns&);
};

struct ShenBingForgingTableData : Row<ShenBingForgingTableData> {
    int id{}, weaponId{}, stage{}, awakeningNeeded{};
    // 0.05 means 5 percent, whereas the additions of an awakening are written in percent.
    float damageReduction{};    // a fraction
    int fightPoint{};
    std::vector<ForgingShenBingCost> costs;
    std::vector<LightInscriptionCost> inscriptions;
    void columns(csv::Columns&);
};

struct ShenBingCollectTableData : Row<ShenBingCollectTableData> {
    int id{};
    std::vector<int> unused2, unused3, unused4, unused5, unused6, unused7, unused8, unused9, unused10, unused11;
    std::string name, icon, selectedPicture, frame;
    void columns(csv::Columns&);
};

struct ShenBingQingYuanTableData : Row<ShenBingQingYuanTableData> {
    int id{};
    std::string name, unused3, unused4;
    int unused5{}, unused6{};
    // The size is part of the file's layout: each list has a column of its own, so a larger array
    // would read further columns.
    std::array<std::vector<ShenBingQingYuanLvlVal>, 10> levels;
    void columns(csv::Columns&);
};

struct ShenBingBuffTableData : Row<ShenBingBuffTableData> {
    int id{};
    std::string name, picture, unused4;
    std::vector<HeroAttrStu> attributes;
    void columns(csv::Columns&);
};

// Has the same fields as ShenBingSkillCTableData but stays a type of its own, because Row and
// TABLE take the row type to tell tables apart.
struct ShenBingSkillBTableData : Row<ShenBingSkillBTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct ShenBingSkillCTableData : Row<ShenBingSkillCTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct ShenBingBoxTableData : Row<ShenBingBoxTableData> {
    int id{};
    std::vector<int> unused2;
    int unused3{}, unused4{}, unused5{};
    std::vector<int> unused6, unused7;
    void columns(csv::Columns&);
};

struct ShenBingChongShengStarItem {
    int unused1{}, unused2{}, unused3{};
    float unused4{};
    void columns(csv::Columns&);
};

struct ShenBingChongShengTableData : Row<ShenBingChongShengTableData> {
    int id{}, unused2{}, unused3{};
    std::vector<ShenBingChongShengStarItem> unused4;
    int unused5{}, unused6{};
    void columns(csv::Columns&);
};
