/*
 * Binds the columns of the suit, promotion and refining tables, with materials and steps read as
 * list elements inside a suit's row.
 */
#include "Classes/public/StaticData/SuitTables.h"

TABLE(SuitTableData)
void SuitTableData::columns(csv::Columns& c) { c(1, id)(2, tier)(3, name)(4, secondName)(5, bonuses); }

void PromotionMaterial::columns(csv::Columns& c) { c(1, itemId)(2, exp); }

// Speed comes before HP here, unlike in some other tables.
void PromotionInfo::columns(csv::Columns& c) { c(1, exp)(2, attack)(3, armor)(4, speed)(5, hp); }

TABLE(SuitPromotionTableData)
void SuitPromotionTableData::columns(csv::Columns& c) { c(1, id)(2, materials)(3, steps); }

TABLE(ZhuangBeiXiuLianTableData)
void ZhuangBeiXiuLianTableData::columns(csv::Columns& c) { c(1, id)(2, exp); }

// values takes columns 2 to 5, so specials starts at 6.
TABLE(ZhuangBeiXiuLianAttrTableData)
void ZhuangBeiXiuLianAttrTableData::columns(csv::Columns& c) { c(1, id)(2, values)(6, specials); }
