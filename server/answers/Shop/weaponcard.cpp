// The card for divine weapons: a gift on each of thirty days.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "server/Clock.h"
#include "server/payments.h"
#include "server/weaponscore.h"

namespace server {

// Shared by login, purchase and the new day, so the game reads the card from the same message each
// time.
static void tell(const Player& p, Answer& a) { a.push(STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN(p.kept<WeaponScore>())); }
// Counts calendar days, the day of purchase included: with thirty days, a card bought on day 100
// still runs on day 129 (29 < 30) and has ended on day 130.
static bool runs(const Player& p) { return today() - dayOf(p.kept<WeaponScore>().monthCardTime) < mall::weaponCardDays; }
static bool hasNone(const Player& p, CHONGZHI_TYPE) { return !runs(p); }

// The game redraws on the record of events, which follows the goods.
static Rewards begin(Player& p, const Payment&, Answer& a) {
    p.kept<WeaponScore>().monthCardTime = now();
    tell(p, a);
    return {};
}

static void takeGift(Player& p, const STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT&, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT_RTN;
    // A reference into what the player keeps, so setting it below is what bars a second gift.
    int32_t& taken = p.kept<WeaponScore>().monthCardTaken;
    // Reply 1 stands for both refusals: no card runs, or the last gift is less than one day old by
    // getSpanDays.
    if (!runs(p) || RoleAssist::getSpanDays(now(), taken) < 1) return a.refuse(Reply{1});
    taken = now();
    a.reply(Reply{0, now(), giveDrop(p, CMakeConfigInt::GetValueToInt("weapon_card_drop", 0), a)});
}

static void beginDay(Player& p, Answer& a) {
    endDayOf(p.kept<WeaponScore>().monthCardTaken);
    tell(p, a);
}

static const RechargeKinds sold{{.from = mall::weaponCard, .mayBuy = hasNone, .give = begin}};
ANSWERS(takeGift)
HOOKS(afterRoleSync(tell), onNewDay(beginDay))

}    // namespace server
