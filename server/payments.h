// Purchases with real money. The game asks whether it may buy a kind, which opens an order. The phone takes the money, and its
// firm reports the order to our page /pay; only then does the player get anything. A payment that was made is never refused: what
// he can't have any more comes as ingots. A kind is a row beside its feature:
//
//     static Rewards join(Player& p, const Payment&, Answer& a) { p.role().activity.growthPlan = true; return {}; }
//     static const RechargeKinds sold{{.from = 27, .mayBuy = hasNotJoined, .give = join}, {.from = 2001, .to = 2999, ...}};
//
// The player hears of goods and values, then of his record of events, then what `tell` pushes, and last of the payment itself.
// Tests buy without a phone by the order "pay KIND".
#pragma once

#include "server/Clock.h"
#include "server/goods.h"

namespace server {

struct Payment {
    CHONGZHI_TYPE kind;
    int32_t money;
    int32_t ordered = now();    // what he ordered on an earlier day doesn't use up the limit of this one
    Rewards shown{};            // what `give` has given; the game shows it in the end

    bool isOfToday() const { return dayOf(ordered) >= today(); }
};

struct RechargeKind {
    int32_t from, to = from;
    bool (*mayBuy)(const Player&, CHONGZHI_TYPE) = nullptr;      // null: as RoleAssist::isChongzhiTypeAvailable says
    int32_t (*price)(const Player&, CHONGZHI_TYPE) = nullptr;    // null: RoleAssist::getMoneyOfChongzhiType. Below 1: not sold
    // He has paid: it can't refuse any more, even if its event has ended since. `purchases` counts this payment already.
    Rewards (*give)(Player&, const Payment&, Answer&) = nullptr;
    // The feature's own message. If that shows the goods, it empties `shown`.
    void (*tell)(const Player&, Payment&, Answer&) = nullptr;
    // Whether a new day, week or month has brought the offer back since he ordered it. Then it is his, whatever he has bought
    // since.
    bool (*hasReturned)(const Payment&) = nullptr;
};

// Two rows for one kind end the program.
struct RechargeKinds {
    RechargeKinds(std::initializer_list<RechargeKind>);
};

Rewards giveIngotsFor(Player&, const Payment&, Answer&);    // ten for each unit of money, and the kind's bonus

// After the goods, and with the totals raised. What a listener changes in p.role().activity is pushed afterwards.
inline constinit Hook<Player&, const Payment&, Answer&> onPaid;

inline void pushActivityInfo(const Player& p, Answer& a) { a.to(p).push(STRUCT_NS_ROLE_ACTIVITY_UPDATE{p.role().activity}); }

extern std::string paymentKey;    // with which reports must be signed; empty: no order is taken

}    // namespace server
