/*
 * Maps the divine weapon files to their rows and to the records nested in them. The tables refer
 * to each other by id: a weapon row lists its stages, and each entry names the row of
 * ShenBingJieTableData with that stage's costs, stars and attributes. Awakening and forging rows
 * point the other way, naming their weapon in weaponId. Nested records number the parts of one
 * element from 1, apart from the columns of the row around them.
 */
#include "Classes/public/StaticData/DivineWeaponTables.h"

// An element of column 9 of a weapon row. Renumbering the rows of ShenBingJieTableData means
// changing part 2 here as well.
void ShenBingJieYingShe::columns(csv::Columns& c) { c(1, stage)(2, rowId); }

TABLE(ShenBingTableData)
void ShenBingTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, bindingKind)(4, boundTo)(5, attack)(6, armor)(7, hp)(8, speed)(9, stages)(10, rebirthPrice);
    c(11, decomposition)(12, unused12)(13, unused13)(14, icon)(15, condition)(16, unused16)(17, namePicture)(18, animation);
    c(19, unused19)(20, secondPicture)(21, unused21)(22, unused22)(23, unused23);
}

void ShenBingStarAttr::columns(csv::Columns& c) { c(1, star)(2, count)(3, kind)(4, value); }

TABLE(ShenBingJieTableData)
void ShenBingJieTableData::columns(csv::Columns& c) {
    c(1, id)(2, stars)(3, weaponKind)(4, weapon)(5, weaponCount)(6, itemId)(7, itemCount)(8, attributes);
}

void ShenBingStarExpProp::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, value); }

TABLE(ShenBingStarTableData)
void ShenBingStarTableData::columns(csv::Columns& c) {
    c(1, id)(2, steps)(3, unused3)(4, unused4)(5, value)(6, unused6)(7, picture)(8, unused8)(9, unused9);
}

TABLE(ShenBingLvTableData)
void ShenBingLvTableData::columns(csv::Columns& c) { c(1, id)(2, exp); }

TABLE(ShenBingJueXingTableData)
void ShenBingJueXingTableData::columns(csv::Columns& c) {
    c(1, id)(2, weaponId)(3, level)(4, materials)(5, name)(6, picture)(7, stage)(8, skillName)(9, skillIcon);
    c(10, skillDescription)(11, unlockText)(12, quality)(13, qualityName)(14, buffs)(15, fightPoint)(16, additions);
}

void ForgingShenBingCost::columns(csv::Columns& c) { c(1, kind)(2, id)(3, count)(4, bindingKind); }

void LightInscriptionCost::columns(csv::Columns& c) { c(1, level)(2, itemId)(3, count)(4, kind)(5, value); }

TABLE(ShenBingForgingTableData)
void ShenBingForgingTableData::columns(csv::Columns& c) {
    c(1, id)(2, weaponId)(3, stage)(4, awakeningNeeded)(5, damageReduction)(6, fightPoint)(7, costs)(8, inscriptions);
}

TABLE(ShenBingCollectTableData)
void ShenBingCollectTableData::columns(csv::Columns& c) {
    // Columns 2 to 11 are ten separate lists, which is why the name comes only at 12.
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7)(8, unused8)(9, unused9)(10, unused10);
    c(11, unused11)(12, name)(13, icon)(14, selectedPicture)(15, frame);
}

TABLE(ShenBingQingYuanTableData)
void ShenBingQingYuanTableData::columns(csv::Columns& c) {
    // levels is an array of ten lists and fills columns 7 to 16.
    c(1, id)(2, name)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, levels);
}

TABLE(ShenBingBuffTableData)
void ShenBingBuffTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, picture)(4, unused4)(5, attributes); }

TABLE(ShenBingSkillBTableData)
void ShenBingSkillBTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(ShenBingSkillCTableData)
void ShenBingSkillCTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(ShenBingBoxTableData)
void ShenBingBoxTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

// An element of column 4 of the table below, where the whole list sits in one column and unused5
// follows directly.
void ShenBingChongShengStarItem::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(ShenBingChongShengTableData)
void ShenBingChongShengTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6);
}
