/*
 * Maps the csv columns of the item, drop and equipment tables to their row fields. Rows refer to
 * one another by number, for instance through next, result or dropId, and these are read as plain
 * integers without any check here that the target exists. Arrays again run over consecutive
 * columns and lists stay in one.
 */
#include "Classes/public/StaticData/ItemTables.h"

// groups is an array of ten lists, so it runs from column 5 to column 14, one group in each.
TABLE(DropTableData)
void DropTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, bagCells)(5, groups); }

TABLE(ItemTableData)
void ItemTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, icon)(4, description)(5, type)(6, quality)(7, bagPlace)(8, sellPrice)(9, unused9)(10, useKind);
    c(11, feedExp)(12, shopText)(13, pieceRank)(14, effect)(15, effectAnimation)(16, frameFigure);
}

TABLE(ItemBoxChooseTableData)
void ItemBoxChooseTableData::columns(csv::Columns& c) { c(1, id)(2, picks)(3, drops); }

TABLE(ItemOverlayTableData)
void ItemOverlayTableData::columns(csv::Columns& c) { c(1, id)(2, itemId)(3, picker); }

TABLE(ItemQualityColorTableData)
void ItemQualityColorTableData::columns(csv::Columns& c) {
    // awakeningMarks fills columns 8 to 14 with seven names, indexed from 0, so flagFrame comes at
    // 15.
    c(1, id)(2, quality)(3, red)(4, green)(5, blue)(6, transformFrame)(7, frame)(8, awakeningMarks)(15, flagFrame);
    c(16, flagOverlay)(17, pieceFrame)(18, name);
}

// The eight exp values fill columns 2 to 9. bonus, eight sets of four numbers, follows from column
// 10.
TABLE(ItemStarTableData)
void ItemStarTableData::columns(csv::Columns& c) { c(1, id)(2, exp)(10, bonus); }

TABLE(GiftBagTableData)
void GiftBagTableData::columns(csv::Columns& c) { c(1, id)(2, title)(3, unused3)(4, dropId)(5, level)(6, keyItem); }

TABLE(OpenBagSoundTableData)
void OpenBagSoundTableData::columns(csv::Columns& c) { c(1, id); }

TABLE(OpenNeedMoneyTableData)
void OpenNeedMoneyTableData::columns(csv::Columns& c) { c(1, id)(2, price); }

TABLE(EquipTableData)
void EquipTableData::columns(csv::Columns& c) {
    c(1, id)(2, slot)(3, attribute)(4, baseValue)(5, jewelKind)(6, icon)(7, equipGrade)(8, suit)(9, makeItem)(10, makeCount);
    c(11, stoneCount)(12, makePiece)(13, returnItem)(14, returnCount)(15, figure)(16, unused16);
}

// Keyed by row number because the first column is no unique id: the strength class is shared by
// the rows for its levels.
TABLE(EquipLvTableData, TableKey::RowNumber)
void EquipLvTableData::columns(csv::Columns& c) {
    c(1, strengthClass)(2, level)(3, money)(4, successRate)(5, attack)(6, armor)(7, hp)(8, speed);
}

// The id is the strength class, so quality 4 with grade 7 is found under 407. EquipLvTableData and
// ItemStarTableData use the same number.
TABLE(EquipQualityTableData)
void EquipQualityTableData::columns(csv::Columns& c) {
    c(1, id)(2, quality)(3, icon)(4, type)(5, property)(6, unlockLevel)(7, levelCap)(8, starCap)(9, composable);
    c(10, composeCost)(11, animation)(12, animationName);
}

// Attribute codes differ from those of EquipTableData: 2 means attack here but HP there, so a code
// must not be carried from one table to the other.
TABLE(EquipSoulTableData)
void EquipSoulTableData::columns(csv::Columns& c) {
    c(1, id)(2, slot)(3, level)(4, unused4)(5, part)(6, need)(7, attribute)(8, value);
}

TABLE(EquipTransformTableData)
void EquipTransformTableData::columns(csv::Columns& c) { c(1, id)(2, result)(3, costs); }

TABLE(DuanZaoTableData)
void DuanZaoTableData::columns(csv::Columns& c) {
    c(1, id)(2, material1)(3, count1)(4, material2)(5, count2)(6, unused6)(7, unused7)(8, result)(9, picture);
    c(10, oldPicture);
}

TABLE(GemTableData)
void GemTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, kind)(4, level)(5, series)(6, description)(7, value)(8, unused8);
}

// Describes one kind and value pair inside the attributes list of GemMasterTableData, which takes
// only column 3 there.
void sAddAtt::columns(csv::Columns& c) { c(1, kind)(2, value); }

TABLE(GemMasterTableData)
void GemMasterTableData::columns(csv::Columns& c) { c(1, id)(2, need)(3, attributes); }

TABLE(JewelTableData)
void JewelTableData::columns(csv::Columns& c) { c(1, id)(2, kind)(3, value)(4, next)(5, unused5); }

TABLE(DaobaoTableData)
void DaobaoTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, picture)(4, selectedPicture)(5, coinCost)(6, unused6)(7, unused7)(8, canJump)(9, ingotCost);
}

TABLE(FuWenTableData)
void FuWenTableData::columns(csv::Columns& c) { c(1, id)(2, grade)(3, kind)(4, value)(5, wornItem)(6, next)(7, category); }

TABLE(FuShuXingTableData)
void FuShuXingTableData::columns(csv::Columns& c) { c(1, id)(2, picture)(3, values); }

TABLE(FlagTableData)
void FlagTableData::columns(csv::Columns& c) {
    // extraKinds is a list in a single column and may hold several rows of FuShuXingTableData, so
    // level still follows directly at 11.
    c(1, id)(2, icon)(3, unused3)(4, type)(5, value)(6, next)(7, avatar)(8, baseExp)(9, promoted)(10, extraKinds)(11, level);
}

// gradeStones spreads over columns 3 to 6, one per grade, whereas maxLevels keeps its values by
// grade together in column 7.
TABLE(HoleLevelTableData)
void HoleLevelTableData::columns(csv::Columns& c) { c(1, id)(2, openStones)(3, gradeStones)(7, maxLevels); }

TABLE(HoleOpenTableData)
void HoleOpenTableData::columns(csv::Columns& c) {
    c(1, id)(2, profession)(3, picture)(4, name)(5, level)(6, unused6)(7, unused7)(8, icon);
}
