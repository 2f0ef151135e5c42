// What the people in the city's streets offer. Nothing yet: no merchant has goods.
#include "protocol/limitedevents.h"
#include "protocol/merchant.h"
#include "server/Answers.h"

namespace server {

static void walkingMerchant(const Player&, const STRUCT_NC_ACTIVITY_WALKSHOP_OPEN_UI&, Answer& a) {
    a.reply(STRUCT_NS_ACTIVITY_WALKSHOP_OPEN_UI{});
}
static void mysteriousMerchant(const Player&, const STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME&, Answer& a) {
    a.reply(STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME_RESULT{});
}

ANSWERS(walkingMerchant, mysteriousMerchant)

}    // namespace server
