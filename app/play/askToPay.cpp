/*
 * Puts a question before the simulated phone's Recharge: the former method runs only if the player
 * agrees, and a refusal is reported to the game as Cancel.
 */
#include "app/play/askToPay.h"

#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "base/Cells.h"
#include "platform/Phone.h"
#include "platform/tovuSDK.h"
#include "stage/Director.h"

static constexpr ConsumeTipsType payment = 97;

static void refuse(const Pay&) {
    stage::director().post([] { tovuSDK::nativePayResultCallback(SimulatedPhone::Cancel, "not paid"); });
}
static const ConsumeKinds questions{{.kind = payment, .group = "CommonQuestions.simulatedPayment", .cancel = refuse}};

void askBeforePayments() {
    auto& recharge = simulatedPhone().methods["Recharge"];
    // The former method and the order are copied, as the answer may come after this call has
    // returned.
    recharge = [takesMoney = recharge](const SimulatedPhone::Arguments& order) {
        const auto agreed = [=](GameMainScene*) { takesMoney(order); };
        payOver(*stage::director().running(), {.kind = payment, .amount = csv::toInt(order.at(2)), .of = noPrice},
                {&mainScene(), agreed});
        return "";
    };
}
