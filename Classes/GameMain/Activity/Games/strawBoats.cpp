// Borrowing arrows: what the server says about the boats and the goods for their straw.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Texts.h"

// The first set of handlers writes what the server says into the role's RoleGameEvents; the
// second, listed as SceneRows, drives the screen from messages of the same family. News of the
// boats and the result of a shot land in the same two fields, so either one replaces what the
// other left there.
static RoleGameEvents& events() { return role<RoleGameEvents>(); }

static void boatsCame(const STRUCT_CAOCHUANJIEJIAN_RESULT& r) {
    events().arrowsShot = r.progress;
    events().strawBoats = r.boatTypes;
}
static void shot(const STRUCT_MISSILE_RESULT& r) {
    events().arrowsShot = r.progress;
    events().strawBoats = r.boatTypes;
}
static void offersCame(const STRUCT_OPENDAOCAO_EXCHANGE_INFO& r) { events().strawOffers = r.offers; }
static void exchanged(const STRUCT_ACTIVITY_DAOCAOREN_EXCHANGE_RES& r) {
    // The reply gives the remaining counts by exchange id, and an offer it does not name keeps its
    // own. With offers 1 and 2 and a reply of {2: 0}, only offer 2 drops to 0.
    for (DaoCaoExchangeInfo& offer : events().strawOffers)
        if (const auto left = r.timesLeft.find(offer.exchangeId); left != r.timesLeft.end()) offer.timesLeft = left->second;
}
static void supplyCame(const STRUCT_DAOCAOREN_FREE_COUNT&) {}    // his bag tells it, too
static const ModelRows stored{boatsCame, shot, offersCame, exchanged, supplyCame};

static void showBoats(const STRUCT_CAOCHUANJIEJIAN_RESULT&) { broadcast(strawBoatsCame); }
static void showOffers(const STRUCT_OPENDAOCAO_EXCHANGE_INFO&) { mainScene().enterBorrowExchange(); }
static void showGoods(const STRUCT_ACTIVITY_DAOCAOREN_EXCHANGE_RES& r) {
    if (r.count > 0) mainScene().enterRewardItemInfo(r.itemId, r.count);
}
static void tellClosed(const STRUCT_ACTIVITY_IS_OPEN& r) {
    if (!r.open) toast("ACTIVITY_CLOSED");
}
static const SceneRows shown{showBoats, showOffers, showGoods, tellClosed};
