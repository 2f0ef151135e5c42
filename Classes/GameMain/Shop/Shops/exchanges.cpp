// What the server says about the shops for coins, whichever of them is open.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "platform/Analytics.h"
#include "protocol/tournament.h"

// Stores the replies about exchanges and the hero mall, then shows what an exchange brought. The
// handlers in stored write to RoleShops, and those in shown broadcast exchangesChanged, upon which
// an open ShopLayer redraws from the stored counts; storing must therefore come first. Replies of
// the hero mall are only stored here, as ShopLayer listens for them itself.
static STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT& today() { return role<RoleShops>().exchangeData; }

// Replaces the whole record, so the hero offers and their refresh count change along with the
// exchange counts.
static void countsCame(const STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT& r) { today() = r; }
static void weekCame(const RoleExchangeQZJHInfo& r) { role<RoleShops>().heroShop = r; }

static void countExchange(const STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE& r) {
    if (r.success) countOn(today().exchanges[r.id], r.count);
}

static void countTournamentExchange(const STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_RESPONSE& r) {
    // Success is a result of 0 here, not a flag as in the reply above.
    if (r.result == 0) countOn(today().exchanges[r.id], r.count);
}

static void heroOffersCame(const STRUCT_NCS_ROLE_MALLHERO_REFRESH_RTN& r) {
    // The old offers go first, and each new one starts as bought 0 times. The raised refresh count
    // then decides the next fee.
    today().heroShop.clear();
    for (const int id : r.ids) today().heroShop[id] = 0;
    countOn(today().heroShopRefreshes);
}

static void countHeroOffer(const STRUCT_NCS_ROLE_MALLHERO_BUY_RTN& r) { countOn(today().heroShop[r.id]); }

static const ModelRows stored{countsCame, weekCame, countExchange, countTournamentExchange, heroOffersCame, countHeroOffer};

// Three exchanges of a row that gives 10 show 30 items.
static void showGoods(int rowId, int times) {
    if (const ExchangeTableData* row = ExchangeTableData::getById(rowId))
        mainScene().enterGiftBagPrompt(
            {{.kind = uint8_t(DropKind::Item), .id = row->itemId, .count = product(row->count, times)}});
}

static void showCounts(const STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT&) { broadcast(exchangesChanged); }

static void showExchange(const STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE& r) {
    if (r.success) showGoods(r.id, r.count);
    else toastError(r.result);
    // Sent after a failure as well, so the list is redrawn either way.
    broadcast(exchangesChanged);
    TDCCTalkingDataGA::onEvent("PvpJingJiChang", {{"jjcExchangeID", std::to_string(r.id)}});
}

static void showTournamentExchange(const STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_RESPONSE& r) {
    if (passed(r.result)) showGoods(r.id, r.count);
    broadcast(exchangesChanged);
}

static const SceneRows shown{showCounts, showExchange, showTournamentExchange};
