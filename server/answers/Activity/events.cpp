// What our server answers for features that it doesn't hold: nothing is under way, and nothing waits.
#include "protocol/MessageId.h"
#include "protocol/guessing.h"
#include "protocol/mansion.h"
#include "protocol/sevenstars.h"
#include "protocol/timehero.h"
#include "server/Hooks.h"

namespace server {

// One request for three features: its id tells them apart.
static void nothingUnderWay(const Player&, const STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE&, Answer& a) {
    if (a.id == MessageId::Patrol) a.reply(STRUCT_NS_ROLE_PARTROL_DATA{});
    else if (a.id == MessageId::SevenStars) a.reply(STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA{});
    else a.reply(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{});
}

static void guessingGame(const Player&, const STRUCT_NC_OPENSHENJIANG_UI&, Answer& a) { a.reply(STRUCT_NS_OPENSHENJIANG{}); }

ANSWERS(nothingUnderWay, guessingGame)

}    // namespace server
