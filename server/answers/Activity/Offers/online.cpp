// The gift for being online so long. The seconds add up over all logins.
#include "server/answers/Activity/Offers/online.h"

#include "Classes/public/CMakeConfigInt.h"
#include "protocol/offer.h"
#include "server/Clock.h"
#include "server/goods.h"

namespace server {

namespace {

struct OnlineTime {
    int32_t seconds{};    // before `since`
    int32_t since{};      // 0 while he is away
    bool taken{};
    FIELDS(seconds, since, taken)

    int32_t upTo(int32_t time) const { return seconds + (since ? std::max(time - since, 0) : 0); }
};

}    // namespace

KEPT(OnlineTime, "onlineTime")

int32_t secondsOnline(const Player& p) { return p.kept<OnlineTime>().upTo(now()); }

// A server that was killed has heard no log-out.
static void arrive(Player& p, Answer&) {
    OnlineTime& his = p.kept<OnlineTime>();
    his = {his.upTo(p.world.isOnline(p) ? now() : lastSeen(p)), now(), his.taken};
}

static void leave(Player& p, Answer&) {
    OnlineTime& his = p.kept<OnlineTime>();
    his = {his.upTo(now()), 0, his.taken};
}

static void tell(const Player& p, Answer& a) {
    a.push(STRUCT_NS_ROLE_ONLINEVIP_DATA{secondsOnline(p), p.kept<OnlineTime>().taken});
}

static void take(Player& p, const STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT&, Answer& a) {
    OnlineTime& his = p.kept<OnlineTime>();
    if (secondsOnline(p) < CMakeConfigInt::GetValueToInt("online_vip_time") || std::exchange(his.taken, true))
        return a.refuse(STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT_RTN{1});
    a.reply(STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT_RTN{0, giveDrop(p, CMakeConfigInt::GetValueToInt("online_vip_dropId"), a)});
}

ANSWERS(take)
HOOKS(onLogin(arrive), onLogout(leave), afterRoleSync(tell))

}    // namespace server
