/*
 * Ties the CSV columns of the shops, limited packs, fund and missed rewards to row fields. Rows
 * have their id in column 1, save in the two tables marked TableKey::RowNumber, which have no id
 * field and go by their place in the table. Moving a row there changes its key.
 */
#include "Classes/public/StaticData/MallTables.h"

TABLE(MallTableData)
void MallTableData::columns(csv::Columns& c) {
    // limit can only be understood together with limitKind: a 3 allows three purchases a day under
    // kind 1, but names allowance number 3 of the VIP level under kind 2. With prices 10, 20, 50
    // the third purchase and all later ones cost 50.
    c(1, id)(2, tab)(3, itemId)(4, mark)(5, description)(6, limitKind)(7, limit)(8, currency)(9, prices)(10, unused10);
    c(11, levelFrom)(12, levelTo)(13, formerPrice)(14, vipLevel)(15, activityType)(16, rechargeKind)(17, unused17);
}

TABLE(MallHeroTableData)
void MallHeroTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, itemId)(6, count)(7, price);
}

TABLE(MallHeroRefreshTableData)
void MallHeroRefreshTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, cost); }

// A limit of 0 means no limit here, while in MallTableData that is -1.
TABLE(ExchangeTableData)
void ExchangeTableData::columns(csv::Columns& c) {
    c(1, id)(2, shop)(3, page)(4, itemId)(5, count)(6, level)(7, costItemId)(8, price)(9, limit)(10, week)(11, score);
}

// One element of the conditions in column 4 of LimitTimeGiftTableData; the purchases in its column
// 5 are made of LimitTimeGiftBuyData.
void LimitTimeGiftCondition::columns(csv::Columns& c) { c(1, type)(2, value)(3, amount); }

void LimitTimeGiftBuyData::columns(csv::Columns& c) { c(1, payKind)(2, rechargeKind)(3, price)(4, dropId); }

TABLE(LimitTimeGiftTableData)
void LimitTimeGiftTableData::columns(csv::Columns& c) {
    c(1, id)(2, kind)(3, unused3)(4, conditions)(5, purchases)(6, unused6)(7, unused7)(8, description)(9, name)(10, picture);
    c(11, selectedPicture);
}

TABLE(JiJinChongZhiFreeTableData)
void JiJinChongZhiFreeTableData::columns(csv::Columns& c) {
    c(1, id)(2, fund)(3, freeShares);
    // multiplier starts at 1 and not at 0 like the other numbers, so it stays 1 if nothing is read
    // into it.
    c(4, multiplier);
}

TABLE(JiJinChongZhiNumberTableData)
void JiJinChongZhiNumberTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(GetGoodsBackTableData)
void GetGoodsBackTableData::columns(csv::Columns& c) {
    c(1, id)(2, amount)(3, items)(4, unused4)(5, unused5)(6, price)(7, picture);
}

// names holds two texts and takes columns 1 and 2, so slogan is in column 3.
TABLE(IceGiftTableData, TableKey::RowNumber)
void IceGiftTableData::columns(csv::Columns& c) {
    c(1, names)(3, slogan)(4, title)(5, detail)(6, money)(7, itemId)(8, currency);
}

TABLE(GuBiShopTableData)
void GuBiShopTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(NewHandZhaoxianTableData, TableKey::RowNumber)
void NewHandZhaoxianTableData::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

void sMallItem::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6); }

TABLE(MallSaleTableData)
void MallSaleTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }

TABLE(MeiRiChongZhiBoxTableData)
void MeiRiChongZhiBoxTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(MeiRiXiaoxiaoLeTableData)
void MeiRiXiaoxiaoLeTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3)(4, unused4); }
