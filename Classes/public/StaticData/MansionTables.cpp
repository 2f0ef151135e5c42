/*
 * Lays out the columns for the mansion's figures and statues, error texts, exploration, official
 * titles and merged servers. The numbers are fixed by hand, so a column put into a table shifts
 * the number of every field after it. OfficerTableData alone goes by row number, having no id.
 */
#include "Classes/public/StaticData/MansionTables.h"

TABLE(MasterTableData)
void MasterTableData::columns(csv::Columns& c) {
    c(1, id)(2, sex)(3, figure)(4, hidden)(5, source)(6, price)(7, unused7)(8, unused8)(9, unused9)(10, condition)(11, time);
    c(12, order)(13, attackSound)(14, victorySound);
}

// attributes fills columns 5 to 8 in the order attack, armor, HP, speed, so HP is column 7; the
// next four belong to unused9.
TABLE(MasterShenXiangTableData)
void MasterShenXiangTableData::columns(csv::Columns& c) { c(1, id)(2, statue)(3, level)(4, exp)(5, attributes)(9, unused9); }

// One element of the specials in column 3 of MasterShenXiangAdditionTableData. level matters only
// where always is false.
void ShenXiangSpecialAddition::columns(csv::Columns& c) { c(1, always)(2, level)(3, kind)(4, value); }

TABLE(MasterShenXiangAdditionTableData)
void MasterShenXiangAdditionTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, specials)(4, lockedPicture)(5, unused5)(6, secondName);
}

TABLE(ErrorCodeTableData)
void ErrorCodeTableData::columns(csv::Columns& c) { c(1, id)(2, type)(3, text); }

TABLE(ExploreTableData)
void ExploreTableData::columns(csv::Columns& c) {
    c(1, id)(2, dropId)(3, duration)(4, paidCollectCost)(5, needLevel)(6, campaignId)(7, picture);
}

TABLE(OfficerTableData, TableKey::RowNumber)
void OfficerTableData::columns(csv::Columns& c) { c(1, title)(2, threshold)(3, unused3)(4, unused4)(5, unused5); }

TABLE(MailInfoTableData)
void MailInfoTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

TABLE(HeFuGrpTableData)
void HeFuGrpTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

// The four texts of unused3 take columns 3 to 6.
TABLE(HeFuServerGroupTableData)
void HeFuServerGroupTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(HeFuZoneIdYingSheTableData)
void HeFuZoneIdYingSheTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }
