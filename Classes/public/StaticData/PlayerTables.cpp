/*
 * Maps the columns for the player's levels and heads, hero relations, pieces, mount ranks, divine
 * artifacts and server names. The order of the attributes differs between these tables, so a line
 * can't be copied from one to another unchecked.
 */
#include "Classes/public/StaticData/PlayerTables.h"

TABLE(PlayerLvTableData)
void PlayerLvTableData::columns(csv::Columns& c) { c(1, id)(2, exp)(3, gifts)(6, levySilver)(7, unused7)(8, unused8); }

TABLE(RelationTableData)
void RelationTableData::columns(csv::Columns& c) {
    c(1, id)(2, heroId)(3, partners)(4, bonuses)(5, level)(6, name)(7, description)(8, bonusText)(9, briefBonus);
}

// attack and armor come before hp here, while both artifact tables below begin with hp.
TABLE(ZiZhiTableData)
void ZiZhiTableData::columns(csv::Columns& c) { c(1, id)(2, attack)(3, armor)(4, hp)(5, speed); }

TABLE(QianZhiTableData)
void QianZhiTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(PieceTableData)
void PieceTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, dropId)(4, unused4)(5, needed); }

// If everyExp is 10 and itemCount is 2, 50 points of experience cost 10 items.
TABLE(ZhuanLingTableData)
void ZhuanLingTableData::columns(csv::Columns& c) { c(1, id)(2, everyExp)(3, itemCount)(4, exp)(5, changeCost)(6, unused6); }

TABLE(ShenQiTableData)
void ShenQiTableData::columns(csv::Columns& c) {
    c(1, id)(2, skillId)(3, name)(4, description)(5, icon)(6, animation)(7, tasks);
}

TABLE(ShenQiLevelTableData)
void ShenQiLevelTableData::columns(csv::Columns& c) {
    c(1, id)(2, hp)(3, attack)(4, armor)(5, speed)(6, gold)(7, itemId)(8, itemCount);
}

// The four attributes are factors and therefore floats: 1.2 turns 500 HP into 600, where an int
// would cut it to 1. There is no gold column, so itemId is column 6 and not 7 as in the level
// table.
TABLE(ShenQiJingLianTableData)
void ShenQiJingLianTableData::columns(csv::Columns& c) {
    c(1, id)(2, hp)(3, attack)(4, armor)(5, speed)(6, itemId)(7, itemCount);
}

// isHeroHead decides how to read the row: if it is set, id is a hero's id and figureKind has no
// meaning.
TABLE(RoleHeadTableData)
void RoleHeadTableData::columns(csv::Columns& c) {
    c(1, id)(2, isHeroHead)(3, figureKind)(4, picture)(5, unused5)(6, unused6)(7, unlockCosts)(8, unlockAttrs)(9, unused9);
}

TABLE(ZoneNameTableData)
void ZoneNameTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, unused3); }

TABLE(ShengWangHeadTableData)
void ShengWangHeadTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(RoleHeadFrameTableData)
void RoleHeadFrameTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

TABLE(ZoneCenterYingSheTableData)
void ZoneCenterYingSheTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }
