/*
 * Leads a purchase through the states of a single order kept with the role: doBuy sets it to
 * Asked, `opened` to Opened, and `prepared` settles it and calls the phone if it was open. So for
 * one reply, `opened` has to run before `prepared`. The end of a payment comes back in `paid`,
 * which tells the screens by a broadcast. A new request overwrites the order, as there is room for
 * one only.
 */
#include "Classes/GameMain/kit/Payment/payment.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/RoleAssist.h"
#include "base/Machine.h"
#include "platform/tovuSDK.h"
#include "protocol/MessageId.h"
#include "stage/Director.h"

#include <cjson/cJSON.h>

using Order = RoleShops::Order;
static Order& order() { return role<RoleShops>().order; }

void doBuy(CHONGZHI_TYPE kind, int price) {
    // A negative price marks a kind that can't be bought; 0 passes.
    if (price < 0) return logError("payment", "recharge kind %d is not for sale", int(kind));
    // The order is noted only if request() returns true, so a request that wasn't made leaves the
    // former order as it was.
    if (mainScene().request(STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST{kind}, {.wait = true, .once = true}))
        order() = {kind, price, Order::Asked};
}

void doBuy(CHONGZHI_TYPE kind) { doBuy(kind, RoleAssist::getMoneyOfChongzhiType(kind, 0)); }

// ---- To the phone

static std::string extraData(int kind, int roleId) {
    // cJSON hands over both the tree and the printed text, each with its own function to free it.
    // The text is null when printing fails, and the result is then empty; otherwise it is copied
    // into the string before both are freed.
    const std::unique_ptr<cJSON, void (*)(cJSON*)> data(cJSON_CreateObject(), cJSON_Delete);
    cJSON_AddNumberToObject(data.get(), "payType", kind);
    cJSON_AddStringToObject(data.get(), "channel", GameUtils::getChannelID().c_str());
    cJSON_AddNumberToObject(data.get(), "roleid", roleId);
    const std::unique_ptr<char, void (*)(void*)> text(cJSON_PrintUnformatted(data.get()), cJSON_free);
    return text ? text.get() : "";
}

static void onPayCallbackTovu(int code, const char* message) {
    // Only logs: neither the order nor a screen depends on this code.
    logInfo("payment", "onPayCallbackTovu code=%d, msg=%s", code, message);
}

static void callRechargeApi() {
    using std::to_string;
    const int kind = order().kind, price = order().price;
    const int roleId = AccountData::s_iRoleID;
    const ServerInfo* server = Servers::getCurrentServer();
    // The fields go by position, so their order must match that of the SDK's struct. The first
    // joins role, kind, getKpid() and the server's second: role 7, kind 3, 1 and 100 give
    // "7_3_1_100". Without a current server the zone is 0 and the server's name empty.
    tovuSDK::Pay(onPayCallbackTovu,
                 {format("%d_%d_%d_%d", roleId, kind, tovuSDK::getKpid(), TimeOffSetManager::getServerUTCSecond()),
                  to_string(server ? server->zone : 0), to_string(price), to_string(kind), textOf("SDK_GAME_BUY_NAME", price),
                  textOf("SDK_GAME_BUY_DES"), "1", to_string(Role::self()->GetRoleValue(RV_LEVEL)), AccountData::s_strRoleName,
                  to_string(roleId), server ? server->prename : "", extraData(kind, roleId),
                  to_string(Role::self()->GetRoleValue(RV_VIP))});
}

void onPayCallback(int code, int) {
    constexpr int loginExpired = 8089;
    // The waiting layer stays up here, and `paid` takes it away later. The other codes end the
    // wait at once and tell the server which kind is cancelled.
    if (code == 0) return broadcast(paymentAsked);
    StringManager::PopStringOnceEnd();
    mainScene().hideWaittingLayer();
    mainScene().request(STRUCT_NC_ROLE_CANCEL_PAY{order().kind});
    push(code == loginExpired ? paymentNeedsLogin : paymentFailed);
}

// ---- From the server

static void opened(const STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE& r) {
    // A refusal leaves the state at Asked, which is how `prepared` knows it. In any other state a
    // reply changes nothing.
    if (r.success && order().state == Order::Asked) order().state = Order::Opened;
}
static const ModelRows stored{opened};

// A reply that can't be read is a refusal, and one that nobody asked for never reaches the phone.
static void prepared(const None&) {
    // Settled before anything else happens, so a second reply finds neither Opened nor Asked and
    // does nothing.
    const auto state = std::exchange(order().state, Order::Settled);
    if (state == Order::Opened) callRechargeApi();
    else if (state == Order::Asked) toast("PAYSERVER_OFFLINE");
}

template<class Result> static void paid(const Result& r) {
    // Only the first of the two messages ends a wait; the other one leaves the waiting layer
    // alone.
    if constexpr (std::is_same_v<Result, STRUCT_NCS_ROLE_PAY_MONEY_RESPONSE>) mainScene().hideWaittingLayer();
    StringManager::PopStringOnceEnd();
    constexpr stage::Point aboveTheGoods{320, 860};
    if (r.success) StringManager::PopString(textOf("PAY_RESULT_SUCCEED"), stage::director().running(), aboveTheGoods);
    // Sent after a failure too, so that whoever listens can finish in both cases.
    broadcast(paymentEnded);
}

// `prepared` is listed by message id because it takes None and so doesn't depend on the body of
// the reply.
static const SceneRows shown{
    {prepared, MessageId::PayPrepare}, paid<STRUCT_NCS_ROLE_PAY_MONEY_RESPONSE>, paid<STRUCT_NS_ROLE_CHANNEL11_PAY_MONEY>};
