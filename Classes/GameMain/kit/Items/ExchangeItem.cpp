/*
 * Shows one exchange offer and checks whether the player may take it. setData keeps the table row,
 * which both taps read later. The exchange button runs its checks in turn, stops at the first that
 * fails, and otherwise opens a buying page; nothing is paid here. The day's counts come from
 * shops::boughtToday, and askForExchangeCounts requests them.
 */
#include "Classes/GameMain/kit/Items/ExchangeItem.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/CountOn.h"
#include "protocol/exchange.h"

SCREEN(ExchangeItem, "PvpExchangeCCB")

void ExchangeItem::setData(const ExchangeTableData* row) {
    row_ = row;
    const ItemTableData* item = row ? ItemTableData::getById(row->itemId) : nullptr;
    if (!item) return;
    dressButtonAsItem(*Icon, item->id);
    count->setString(row->count > 1 ? std::to_string(row->count) : "");
    Name->setString(item->name);
    Name->setColor(getItemColorByQuality(item->quality));
    desc->setString(item->description);
    Num->setString("%d", row->price);
    const ItemTableData* coin = ItemTableData::getById(row->costItemId);
    // The coin's picture shows only if the coin has a row and its file could be loaded.
    yongshilingicon->setVisible(coin && yongshilingicon->initWithFile(coin->icon));
    tips->setVisible(row->limit > 0);
    time->setString("%d/%d", shops::boughtToday(*row), row->limit);
}

void ExchangeItem::explain() {
    if (row_) mainScene().enterItemInfo(row_->itemId, 1, 1);
}

void ExchangeItem::exchange() {
    constexpr int tournamentCoin = 94;
    if (!row_ || !levelFrom(row_->level, "PVP_EXCHANGE_NEED_ROLELEVEL")) return;
    const int left = leftOf(row_->limit, shops::boughtToday(*row_));
    // A limit of 0 means none, so `left` counts only beside a limit: 5 bought of 5 ends here, 5
    // bought with a limit of 0 goes on.
    if (row_->limit > 0 && left <= 0) return toast("PVPCS_SCORE_NO_BUY_COUNT");
    const ItemTableData *item = ItemTableData::getById(row_->itemId), *coin = ItemTableData::getById(row_->costItemId);
    // For an item with bagPlace 1 room is asked for each piece, for others just once: a count of 5
    // needs 5 or 1.
    if (!bagRoom(item && item->bagPlace == 1 ? row_->count : 1)) return;

    const bool ofTournament = row_->costItemId == tournamentCoin;    // the contest's have the same name, and lie in a purse
    // Compares with the price of a single exchange.
    if (Role::self()->GetItemCountByItemId(row_->costItemId) < row_->price)
        toast(ofTournament ? "EXCHANGE_ONLY_TOURNAMENT_COINS" : "EXCHANGE_NOT_ENOUGH", coin ? coin->name : "");
    else if (ofTournament) mainScene().enterLeiTaiExchangeBuy(row_);
    else mainScene().enterPvpExchangeBuy(row_, left, true);
}

// Sends nothing if no row for this coin has a limit, since there would be no count to show.
void askForExchangeCounts(int coinItemId) {
    if (firstWhere<ExchangeTableData>([=](const auto& row) { return row.costItemId == coinItemId && row.limit > 0; }))
        mainScene().request(STRUCT_NCS_ROLE_EXCHANGE_DATA{}, {.wait = true});
}
