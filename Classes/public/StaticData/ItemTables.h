// Items, what drops, and all that heroes wear: equipment, gems, jewels, runes, mounts (which tables call flags).
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using EquipTransformCost = ItemCount;

struct DropTableData : Row<DropTableData> {
    int id{};
    std::string unused2;
    int unused3{};
    int bagCells{};    // places in the bag that it fills
    std::array<std::vector<DROPITEM>, 10> groups;
    void columns(csv::Columns&);
};

struct ItemTableData : Row<ItemTableData> {
    int id{};
    std::string name, icon, description;
    int type{}, quality{};
    int bagPlace{};    // 1: each piece takes a place of its own; above 1: all share one
    int sellPrice{}, unused9{};
    int useKind{};    // bag and shops sort by it
    int feedExp{};    // when a war flag eats it
    std::string shopText;
    int pieceRank{};
    int effect{};    // the animation over its icon, 0 for none
    std::string effectAnimation;
    int frameFigure{};    // the animation of a head frame
    void columns(csv::Columns&);
};

// What a box offers from which the player picks.
struct ItemBoxChooseTableData : Row<ItemBoxChooseTableData> {
    int id{}, picks{};
    std::vector<int> drops;
    void columns(csv::Columns&);
};

// Items that pickers pile up.
struct ItemOverlayTableData : Row<ItemOverlayTableData> {
    int id{}, itemId{};
    int picker{};    // in which: 0 in all
    void columns(csv::Columns&);
};

struct ItemQualityColorTableData : Row<ItemQualityColorTableData> {
    int id{};    // quality + 1
    int quality{}, red{}, green{}, blue{};
    std::string transformFrame, frame;
    std::array<std::string, 7> awakeningMarks;    // by the number of marks
    std::string flagFrame, flagOverlay;
    std::string pieceFrame;    // for pieces and the like
    std::string name;
    void columns(csv::Columns&);
};

// Star levels of equipment, by strength class (quality x 100 + grade): 407, 410, 512, 515, 617, 619, 721, 723.
struct ItemStarTableData : Row<ItemStarTableData> {
    int id{};
    std::array<int, 8> exp{};
    std::array<std::array<float, 4>, 8> bonus{};    // attack, armor, HP, speed
    void columns(csv::Columns&);
};

struct GiftBagTableData : Row<GiftBagTableData> {
    int id{};
    std::string title, unused3;
    int dropId{};
    int level{};      // from which the player may open it
    int keyItem{};    // which opens it, 0 for none
    void columns(csv::Columns&);
};

// Items that are opened with a sound.
struct OpenBagSoundTableData : Row<OpenBagSoundTableData> {
    int id{};
    void columns(csv::Columns&);
};

// Places of the divination.
struct OpenNeedMoneyTableData : Row<OpenNeedMoneyTableData> {
    int id{}, price{};
    void columns(csv::Columns&);
};

struct EquipTableData : Row<EquipTableData> {
    int id{};
    int slot{};         // 0 weapon, 1 helmet, 2 clothes, 3 shoes
    int attribute{};    // 0 attack, 1 armor, 2 HP, 3 speed
    int baseValue{};
    int jewelKind{};    // 1: jewels fit in
    std::string icon;
    int equipGrade{}, suit{};
    int makeItem{}, makeCount{}, stoneCount{};    // what making it takes; the stones are item 100
    int makePiece{}, returnItem{}, returnCount{};    // the piece of that item; equipment that it uses up
    int figure{};    // the animation around it when it is refined, 0 for none
    int unused16{};
    void columns(csv::Columns&);
};

struct EquipLvTableData : Row<EquipLvTableData> {
    int strengthClass{};    // item quality x 100 + grade of the equipment
    int level{}, money{};
    int successRate{};    // in percent; 0: there is no further level
    float attack{}, armor{}, hp{}, speed{};
    void columns(csv::Columns&);
};

struct EquipQualityTableData : Row<EquipQualityTableData> {
    int id{};    // the strength class
    int quality{};
    std::string icon, type;
    int property{}, unlockLevel{}, levelCap{};
    int starCap{};        // below 0: it has no stars
    bool composable{};    // four make one of the next row
    int composeCost{}, animation{};
    std::string animationName;
    void columns(csv::Columns&);
};

struct EquipSoulTableData : Row<EquipSoulTableData> {
    int id{};
    int slot{}, level{}, unused4{}, part{};
    int need{};         // from which the row holds
    int attribute{};    // 1 armor, 2 attack, 3 HP, 4 speed
    int value{};
    void columns(csv::Columns&);
};

struct EquipTransformTableData : Row<EquipTransformTableData> {
    int id{}, result{};
    std::vector<EquipTransformCost> costs;
    void columns(csv::Columns&);
};

// Forging.
struct DuanZaoTableData : Row<DuanZaoTableData> {
    int id{}, material1{}, count1{}, material2{}, count2{}, unused6{}, unused7{}, result{};
    std::string picture, oldPicture;
    void columns(csv::Columns&);
};

struct GemTableData : Row<GemTableData> {
    int id{};
    std::string name;
    int kind{}, level{}, series{};
    std::string description;
    float value{};
    int unused8{};
    void columns(csv::Columns&);
};

struct sAddAtt {
    int kind{}, value{};
    void columns(csv::Columns&);
};

struct GemMasterTableData : Row<GemMasterTableData> {
    int id{};
    int need{};    // the sum of all gem levels
    std::vector<sAddAtt> attributes;
    void columns(csv::Columns&);
};

struct JewelTableData : Row<JewelTableData> {
    int id{};
    int kind{};    // 0 attack, 1 armor, 2 HP, 3 speed; also its socket
    int value{}, next{};
    std::string unused5;
    void columns(csv::Columns&);
};

// Graves to raid.
struct DaobaoTableData : Row<DaobaoTableData> {
    int id{};
    std::string name, picture, selectedPicture;
    int coinCost{}, unused6{}, unused7{};
    bool canJump{};
    int ingotCost{};
    void columns(csv::Columns&);
};

// Runes.
struct FuWenTableData : Row<FuWenTableData> {
    int id{}, grade{}, kind{};
    float value{};
    int wornItem{};    // what it is while a hero wears it
    int next{};
    int category{};    // 1 HP, 2 armor, 3 attack, 4 speed, 5 skill
    void columns(csv::Columns&);
};

// The extra attribute of a mount.
struct FuShuXingTableData : Row<FuShuXingTableData> {
    int id{};
    std::string picture;
    std::vector<int> values;    // by rank
    void columns(csv::Columns&);
};

// Mounts: a row for each level.
struct FlagTableData : Row<FlagTableData> {
    int id{};
    std::string icon, unused3;
    int type{};
    float value{};
    int next{}, avatar{};
    int baseExp{};                  // given when it is eaten
    int promoted{};                 // the mount it becomes at its first rank, 0 for none
    std::vector<int> extraKinds;    // rows of FuShuXingTableData to choose from; only promoted mounts have them
    int level{};
    void columns(csv::Columns&);
};

// The holes for profession books, by position.
struct HoleLevelTableData : Row<HoleLevelTableData> {
    int id{}, openStones{};
    std::array<int, 4> gradeStones{};
    std::vector<int> maxLevels;    // of the book, by grade
    void columns(csv::Columns&);
};

struct HoleOpenTableData : Row<HoleOpenTableData> {
    int id{}, profession{};
    std::string picture, name;
    int level{};    // of the role; 999: never
    int unused6{}, unused7{};
    std::string icon;
    void columns(csv::Columns&);
};
