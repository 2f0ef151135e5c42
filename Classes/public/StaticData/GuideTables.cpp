/*
 * Maps table columns to the steps and speeches of the tutorial, to city talk, loading screens,
 * banned words and names.
 */
#include "Classes/public/StaticData/GuideTables.h"

TABLE(GuideTableData)
void GuideTableData::columns(csv::Columns& c) {
    // One chain split over three statements on the same object; the numbers run on from 1 to 24,
    // so a new column in the middle means renumbering those behind it.
    c(1, id)(2, unused2)(3, goOn)(4, level)(5, campaignId)(6, gate)(7, group)(8, kind)(9, finishScreen)(10, screen);
    c(11, target)(12, label)(13, occurrence)(14, plotId)(15, branches)(16, enterCampaign)(17, enterGate)(18, delay);
    c(19, sound)(20, entrance)(21, hand)(22, battleGuideOff)(23, hideSkip)(24, heroId);
}

TABLE(GuideBranchTableData)
void GuideBranchTableData::columns(csv::Columns& c) { c(1, id)(2, label)(3, unused3)(4, plots); }

TABLE(GuideFinishTableData)
void GuideFinishTableData::columns(csv::Columns& c) { c(1, id)(2, task)(3, itemId)(4, count); }

TABLE(GuidePlotTableData)
void GuidePlotTableData::columns(csv::Columns& c) {
    // All lines of a speech stand in column 8 as one list, so a longer speech needs no further
    // column.
    c(1, id)(2, left)(3, unused3)(4, animation)(5, scale)(6, mirrored)(7, speaker)(8, lines);
}

TABLE(NPCSayTableData)
void NPCSayTableData::columns(csv::Columns& c) { c(1, id)(2, text)(3, speaker); }

TABLE(MasterSayTableData)
void MasterSayTableData::columns(csv::Columns& c) { c(1, id)(2, text); }

TABLE(MasterPatrolSayTableData)
void MasterPatrolSayTableData::columns(csv::Columns& c) { c(1, id)(2, text)(3, goldText); }

// Keyed by row number, so one state can have several texts.
TABLE(JiuguanduihuaTableData, TableKey::RowNumber)
void JiuguanduihuaTableData::columns(csv::Columns& c) { c(1, state)(2, text); }

TABLE(LoadingBgTableData)
void LoadingBgTableData::columns(csv::Columns& c) {
    c(1, id)(2, picture)(3, levelFrom)(4, levelTo)(5, valueFrom)(6, valueTo)(7, event);
}

TABLE(LoadingTipsTableData)
void LoadingTipsTableData::columns(csv::Columns& c) { c(1, id)(2, text)(3, duration)(4, effect); }

TABLE(KeyWordsTableData)
void KeyWordsTableData::columns(csv::Columns& c) { c(1, id)(2, word); }

// A row holds two parts of a name with a weight each, so changing firstWeight leaves the odds of
// the second parts alone.
TABLE(NameTableData)
void NameTableData::columns(csv::Columns& c) { c(1, id)(2, sex)(3, firstWeight)(4, first)(5, secondWeight)(6, second); }
