/*
 * Maps the columns of the draw and small game files to their rows. The three tables for the god of
 * wealth look alike but are read separately, and the third has one more column. Two tables are
 * keyed by row number, so the order of the lines in their files matters.
 */
#include "Classes/public/StaticData/DrawEventTables.h"

void ChaoGongXingConfig::columns(csv::Columns& c) { c(1, unused1)(2, low)(3, high); }

TABLE(CaiShenLaiLeTableData)
void CaiShenLaiLeTableData::columns(csv::Columns& c) { c(1, id)(2, price)(3, lowerReturn)(4, unused4)(5, vipLevel)(6, highestReturn); }

TABLE(CaiShenLaiLeKaiFuTableData)
void CaiShenLaiLeKaiFuTableData::columns(csv::Columns& c) { c(1, id)(2, price)(3, lowerReturn)(4, unused4)(5, vipLevel)(6, highestReturn); }

TABLE(CaiShenLaiLeCostLimitTableData)
void CaiShenLaiLeCostLimitTableData::columns(csv::Columns& c) {
    // recharge comes in at column 6 and moves highestReturn to 7, while the two tables above have
    // it at 6.
    c(1, id)(2, price)(3, lowerReturn)(4, unused4)(5, vipLevel)(6, recharge)(7, highestReturn);
}

TABLE(CardBagTableData)
void CardBagTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, costs); }

// Keyed by place, so several tasks may share a type.
TABLE(CollectCardTableData, TableKey::RowNumber)
void CollectCardTableData::columns(csv::Columns& c) { c(1, type)(2, points)(3, target)(4, description)(5, destination); }

// The four tiers fill columns 3 to 6, hence the step to 7 for note.
TABLE(BuGuaCardTableData)
void BuGuaCardTableData::columns(csv::Columns& c) { c(1, id)(2, hero)(3, tiers)(7, note); }

TABLE(BuGuaFuTableData)
void BuGuaFuTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, recharge)(4, count); }

TABLE(CaiQuanXiaoHaoTableData)
void CaiQuanXiaoHaoTableData::columns(csv::Columns& c) {
    c(1, id)(2, hero)(3, unused3)(4, sureWinPrice)(5, winDrop)(6, loseDrop)(7, buyPrice);
}

TABLE(CaiQuanBoxTableData)
void CaiQuanBoxTableData::columns(csv::Columns& c) { c(1, wins)(2, drop); }

TABLE(CaiQuanTalkTableData)
void CaiQuanTalkTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, sounds); }

TABLE(ChaoGongTableData)
void ChaoGongTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, firstCampaign)(4, lastCampaign)(5, unused5)(6, stars);
}

// texts fills columns 2 to 6 with the question at index 0, so rightAnswer is itself the index of
// the right text: 3 means texts[3], from column 5.
TABLE(AnswerQuestionTableData, TableKey::RowNumber)
void AnswerQuestionTableData::columns(csv::Columns& c) { c(1, rightAnswer)(2, texts); }
