/*
 * Binds the columns of the treasure tables to their rows, from the base attributes through
 * forging, strengthening and refining to what a decomposed treasure gives back. Refining goes
 * through two tables: level class and quality pick a row whose levels name rows of
 * TreasureRefineLvTableData, and those hold exp and addition by kind of material.
 */
#include "Classes/public/StaticData/TreasureTables.h"

TABLE(TreasureTableData)
void TreasureTableData::columns(csv::Columns& c) {
    c(1, id)(2, levelClass)(3, quality)(4, kind)(5, attack)(6, armor)(7, hp)(8, speed)(9, picture)(10, animation);
    c(11, animationName);
}

TABLE(TreasureLvTableData)
void TreasureLvTableData::columns(csv::Columns& c) {
    c(1, id)(2, level)(3, successRate)(4, stones)(5, pieces)(6, unused6)(7, addition)(8, refineLevel)(9, transferCost);
}

// The special id leaves out the strength level: class 2, quality 3 and kind 1 give 2 x 1000 + 3 x
// 10 + 1 = 2031 at any level. Rows that differ only in level share it, hence the key by row
// number.
TABLE(TreasureStrengthLvTableData, TableKey::RowNumber)
void TreasureStrengthLvTableData::columns(csv::Columns& c) {
    c(1, specialId)(2, level)(3, stones)(4, silver)(5, attack)(6, armor)(7, hp)(8, speed)(9, forgingCap);
    c(10, minimumForgingLevel);
}

void TreasureRefineExpProp::columns(csv::Columns& c) { c(1, exp)(2, addition); }

TABLE(TreasureRefineLvTableData)
void TreasureRefineLvTableData::columns(csv::Columns& c) { c(1, id)(2, kinds); }

// Level class and quality find a row only together, so neither can be the key.
TABLE(TreasureLvlQualityRefineLvTableData, TableKey::RowNumber)
void TreasureLvlQualityRefineLvTableData::columns(csv::Columns& c) { c(1, levelClass)(2, quality)(3, levels); }

void TreasureRefineDecompose::columns(csv::Columns& c) { c(1, exp)(2, stones)(3, pieces)(4, silver); }

TABLE(TreasureLvlQualityDecomposeTableData, TableKey::RowNumber)
void TreasureLvlQualityDecomposeTableData::columns(csv::Columns& c) { c(1, levelClass)(2, quality)(3, decompose); }

void TreasureSpecialAddition::columns(csv::Columns& c) { c(1, refineLevel)(2, kind)(3, value); }

TABLE(TreasureAdditionTableData)
void TreasureAdditionTableData::columns(csv::Columns& c) { c(1, id)(2, additions); }

TABLE(TreasureBuffTableData)
void TreasureBuffTableData::columns(csv::Columns& c) {
    c(1, id)(2, frame)(3, name)(4, icon)(5, mark)(6, description)(7, unused7)(8, kind)(9, value);
}

TABLE(TreasureDeifiedMaterialTableData)
void TreasureDeifiedMaterialTableData::columns(csv::Columns& c) { c(1, id)(2, stones)(3, pieces)(4, deifyItems); }

TABLE(PropStoneTableData)
void PropStoneTableData::columns(csv::Columns& c) { c(1, id)(2, kind)(3, exp); }

TABLE(TreasureSkillTableData)
void TreasureSkillTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }
