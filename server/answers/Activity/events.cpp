// Three features ask for what is under way by one request.
#include "protocol/MessageId.h"
#include "server/Hooks.h"
#include "server/answers/Activity/Draws/wishes.h"
#include "server/answers/Activity/timehero.h"
#include "server/answers/Estate/patrol.h"

namespace server {

// Its id tells them apart.
static void underWay(const Player& p, const STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE&, Answer& a) {
    if (a.id == MessageId::Patrol) a.reply(patrolOf(p));
    else if (a.id == MessageId::SevenStars) a.reply(wishesOf(p));
    else a.reply(timeHeroStateOf(p));
}

ANSWERS(underWay)

}    // namespace server
