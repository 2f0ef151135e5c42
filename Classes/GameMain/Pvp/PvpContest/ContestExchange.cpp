#include "Classes/GameMain/Pvp/PvpContest/ContestExchange.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/GameMain/Pvp/PvpContest/contest.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"

SCREEN(ContestPvpBuy)

constexpr uint32_t soldOutMark = 1u << 31;    // in the id of an offer

namespace contest {

constexpr ConsumeTipsType otherOffer = 17;
static const ConsumeKinds questions{{.kind = otherOffer, .group = "ContestQuestions.refreshExchange"}};

static void ask(bool another) {
    mainScene().request(STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_REQUEST{another}, {.wait = true, .once = true});
}

void askForOffer(bool another) {
    if (!another) return ask(false);
    pay({.kind = otherOffer, .amount = refreshPrice}, {&mainScene(), [](GameMainScene*) { ask(true); }});
}

void buyOffer(int id) {
    if (bagRoom(1)) mainScene().request(STRUCT_NCS_ROLE_CONTEST_EXCHANGE_REQUEST{id}, {.wait = true, .once = true});
}

static void storeOffer(const STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_RESPONSE& r) {
    if (r.success) role<RoleContest>().contestExchange = r.list;
}
static const ModelRows stored{storeOffer};

static void showPurchase(const STRUCT_NCS_ROLE_CONTEST_EXCHANGE_RESPONSE& r) {
    if (!r.success) return toast("CONTEST_REFUSED");
    count("ContestExchangeTimes");
    tell("ContestExchangeID", r.id);
    const auto item = std::ranges::find(r.booties, uint8_t(DropKind::Item), &FightBooties::kind);
    if (item != r.booties.end()) mainScene().enterRewardItemInfo(item->itemId, item->count, false, 0);
}
static const SceneRows shown{showPurchase};

}    // namespace contest

// ---- An offer as a card

bool ContestPvpBuy::setExchangeID(int markedId) {
    row_ = PvpContestExchangeTableData::getById(int(uint32_t(markedId) & ~soldOutMark));
    const ItemTableData* item = row_ ? ItemTableData::getById(row_->itemId) : nullptr;
    soldOut_ = uint32_t(markedId) & soldOutMark;
    if (!item) return false;
    const int bought = valueIn(role<RoleContest>().contestExchange.counts, row_->id);
    dressButtonAsItem(*miItem, item->id);
    lblItemName->setString(item->name);
    lblItemName->setColor(getItemColorByItemId(item->id, 1));
    lblItemTips->setString(item->description);
    lblResourceCost->setString("%d", row_->price);
    xianzhi->setVisible(row_->limit > 0);
    duiNum->setString("%d/%d", int64_t(row_->limit) - bought, row_->limit);
    soldOut_ = soldOut_ || (row_->limit > 0 && bought >= row_->limit);
    Exchange->setEnabled(!soldOut_);
    return true;
}

void ContestPvpBuy::menuCallbackExchange() {
    if (row_ && holds(RV_CONTEST_COINS, row_->price, "RESOUCES_NOT_ENOUGH") && !soldOut_) chosen(row_->id);
}

void ContestPvpBuy::menuCallbackItemInfo() {
    if (row_) mainScene().enterItemInfo(row_->itemId, 1, 1);
}
