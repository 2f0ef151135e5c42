/*
 * Binds the columns of the settings, feature opening, colour, text and device tables; apart from
 * the devices, rows are keyed by the number in their first column.
 */
#include "Classes/public/StaticData/SettingTables.h"

TABLE(ConfigIntTableData)
void ConfigIntTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, value)(4, message); }

TABLE(BuildingOpenTableData)
void BuildingOpenTableData::columns(csv::Columns& c) {
    c(1, id)(2, campaign)(3, gate)(4, level)(5, openServerDays)(6, guildLevel)(7, button)(8, unused8)(9, name);
    c(10, animation)(11, rewards)(12, condition);
}

TABLE(ColorTableData)
void ColorTableData::columns(csv::Columns& c) { c(1, id)(2, red)(3, green)(4, blue); }

TABLE(CommonBubbleTipTableData)
void CommonBubbleTipTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, tips); }

TABLE(CommTipTableData)
void CommTipTableData::columns(csv::Columns& c) { c(1, kind)(2, unused2)(3, text); }

// The only column is text and can't serve as a key, so rows are numbered from 1 as they are
// stored.
TABLE(BaiMingDanTableData, TableKey::RowNumber)
void BaiMingDanTableData::columns(csv::Columns& c) { c(1, device); }
