/*
 * Binds the columns of the tower, arena, contest and ladder tables to the fields of their rows.
 * Each columns method chains pairs of a column number and a field, so a column that moves in a
 * table needs its number changed here. Monsters and pet skills are elements of a list inside one
 * cell, which is why their own numbers start again at 1.
 */
#include "Classes/public/StaticData/TowerTables.h"

void PvpTowerMonster::columns(csv::Columns& c) { c(1, heroId)(2, level)(3, unused3); }

// The four tables below inherit this method through PvpTowerLevel, so a change of a number here
// changes the reading of all four.
void PvpTowerLevel::columns(csv::Columns& c) {
    c(1, id)(2, sweepDrops)(3, fightDrops)(4, rewardDrops)(5, opponents)(6, unused6)(7, power);
    c(8, shouts);
}
TABLE(PvpTowerLevelTableData)
TABLE(PvpNewTowerLevelTableData)
TABLE(PvpThirdTowerLevelTableData)
TABLE(PvpForthTowerLevelTableData)

void PvpFifthTowerMonster::columns(csv::Columns& c) { c(1, heroId)(2, level)(3, petId)(4, unused4); }

// It has a layout of its own: one dropId in place of three lists, and opponents that bring a pet.
TABLE(PvpFifthTowerLevelTableData)
void PvpFifthTowerLevelTableData::columns(csv::Columns& c) {
    c(1, id)(2, dropId)(3, opponents)(4, unused4)(5, power)(6, shouts);
}

void FifthPetSkill::columns(csv::Columns& c) { c(1, skillId)(2, level); }

TABLE(PvpFifthTowerPetTableData)
void PvpFifthTowerPetTableData::columns(csv::Columns& c) { c(1, id)(2, petId)(3, skills); }

TABLE(PvpTowerTableData)
void PvpTowerTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5); }

// Keyed by row number, because a rank can recur under another arena level and neither column names
// a row alone.
TABLE(PvpRankRewardTableData, TableKey::RowNumber)
void PvpRankRewardTableData::columns(csv::Columns& c) { c(1, arenaLevel)(2, rank)(3, unused3)(4, dropId); }

TABLE(PvpContestDropTableData, TableKey::RowNumber)
void PvpContestDropTableData::columns(csv::Columns& c) { c(1, levelFrom)(2, levelTo)(3, drops); }

TABLE(PvpContestExchangeTableData)
void PvpContestExchangeTableData::columns(csv::Columns& c) {
    c(1, id)(2, order)(3, unused3)(4, itemId)(5, unused5)(6, price)(7, limit);
}

TABLE(PvpCrossSvrExchangeTableData)
void PvpCrossSvrExchangeTableData::columns(csv::Columns& c) { c(1, id)(2, itemId)(3, count)(4, price)(5, shop)(6, limit); }

TABLE(PvpCrossSvrWuxunTableData)
void PvpCrossSvrWuxunTableData::columns(csv::Columns& c) { c(1, id)(2, reward); }

TABLE(PvpPeakLayerTableData)
void PvpPeakLayerTableData::columns(csv::Columns& c) { c(1, id)(2, firstPage)(3, lastPage)(4, background)(5, unused5); }

TABLE(TianTiDuanWeiTableData)
void TianTiDuanWeiTableData::columns(csv::Columns& c) {
    c(1, id)(2, score)(3, unused3)(4, unused4)(5, unused5)(6, name)(7, picture)(8, secondPicture);
}

TABLE(PvpZhanLiYaZhiTableData)
void PvpZhanLiYaZhiTableData::columns(csv::Columns& c) { c(1, from)(2, to)(3, factor)(4, extra); }

TABLE(PvpNpcHeroTableData)
void PvpNpcHeroTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

// unused5 has sixteen numbers and so covers columns 5 to 20.
TABLE(PvpNpcPlayerTableData)
void PvpNpcPlayerTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5); }

TABLE(TianTiDuanWeiWinTableData)
void TianTiDuanWeiWinTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(TianTiRankRewardTableData)
void TianTiRankRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }
