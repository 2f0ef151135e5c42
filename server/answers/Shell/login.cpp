// From the account to the game: log in, create or choose the role, and the whole state of the player.
#include "protocol/login.h"

#include "Classes/public/Renaming.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "protocol/celebration.h"
#include "protocol/offer.h"
#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/Timetable.h"
#include "server/mail.h"
#include "server/weaponscore.h"

#include <random>

namespace server {

namespace {

struct HeadStart {
    int32_t days{};    // of a sample account; below 0 once nobody could play for weeks
    FIELDS(days)
};

}    // namespace

KEPT(HeadStart, "headStart")

// Every account is let in: our server has no passwords, and keeps none. The key comes whatever the result is.
static bool enter(const std::string& account, int zone, Answer& a) {
    static std::random_device random;
    Session& line = *a.session;
    leave(line, a);
    line.key = uint8_t(1 + random() % 255);
    line.account = a.worlds.open(account, zone);
    line.player = nullptr;
    return line.account;
}

static void byForm(const STRUCT_NC_LOGIN_VALIDATE& ask, Answer& a) {
    const bool success = enter(ask.account, ask.zoneId, a);
    a.reply(STRUCT_NS_LOGIN_VALIDATE{success, now(), a.session->key});
}

static void byChannel(const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST& ask, Answer& a) {
    const bool success = enter(ask.userId, ask.zoneId, a);
    a.reply(STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE{success, false, now(), a.session->key});
}

static int32_t roleIdOf(const Player& p) { return p.name().empty() ? 0 : p.id; }

static void findRole(const STRUCT_NCS_LOGIN_REQUEST_ROLE&, Answer& a) {
    const Player* p = a.session->account;
    if (!p) return;
    a.reply(STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT{
        .roleId = roleIdOf(*p), .name = p->name(), .female = p->value(RV_SEX) != 0, .level = p->level(), .serverTime = now()});
}

static void create(const STRUCT_NCS_LOGIN_CREATE_ROLE& ask, Answer& a) {
    constexpr int taken = -1, refused = 1;
    Player* p = a.session->account;
    if (!p) return;
    if (roleIdOf(*p) == 0) {    // else the role was made before, and the reply got lost
        if (!renaming::isName(ask.name)) return a.refuse(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{refused});
        if (anybodyNamed(p->world, ask.name)) return a.refuse(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{taken});
        p->rename(ask.name);
        p->value(RV_HEAD) = ask.headId;
        p->value(RV_SEX) = ask.female;
    }
    a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{0, p->id, p->name(), p->value(RV_SEX) != 0});
}

static void choose(const STRUCT_NCS_LOGIN_CHOOSE_ROLE& ask, Answer& a) {
    Player* p = a.session->account;
    const bool success = p && ask.roleId != 0 && roleIdOf(*p) == ask.roleId;
    if (success) a.session->player = p;
    a.reply(STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT{success, now()});
}

// The game counts its first days from here. They begin for each player when he comes, so that nobody misses them.
static int32_t openingFor(const Player& p) {
    const int32_t came = p.account().empty() ? zoneOpened(p.world) : p.role().base.createTime;
    return minus(came, int32_t(Seconds(Days(p.kept<HeadStart>().days)).count()));
}

// A new day begins for him, and with it the next of each card. His game hears of them then.
void resumeDays(int32_t since, Answer& a) {
    const int32_t days = today() - dayOf(since), daysBetween = timeOn(today()) - timeOn(dayOf(since) + 1);
    for (Player* p : a.world.accounts()) {
        countOn(p->kept<HeadStart>().days, -days);
        ROLE_ACTIVITY_INFO& cards = p->role().activity;
        for (int32_t* bought :
             {&cards.weekCardTime, &cards.monthCardTime, &cards.superMonthCardTime, &p->kept<WeaponScore>().monthCardTime})
            if (*bought > 0) countOn(*bought, daysBetween);
        a.to(*p).push(STRUCT_NS_ROLE_OPEN_SERVER_TIME{openingFor(*p)});
    }
}

// The game takes nothing before the bag.
void pushState(const Player& p, const Answer::Send& send) {
    Answer a(p.world, send);
    STRUCT_NS_ROLE_SELF_SYNC_ITEM bag;
    bag.items.reserve(p.items().size());    // each model of a player asks for all this
    for (const auto& [uuid, item] : p.items()) bag.items.push_back(item);
    a.push(bag);
    afterBagSync.run(p, a);

    STRUCT_NS_ROLE_SELF_SYNC role = p.role();
    role.base.values = p.values();
    role.mails = mailsOf(p);
    a.push(role);
    a.push(STRUCT_NS_ROLE_OPEN_SERVER_TIME{openingFor(p)});
    afterRoleSync.run(p, a);
}

static void ready(Player& p, const STRUCT_NC_ROLE_LOGIN_READY&, Answer& a) {
    Answer unheard = a.to(p);
    arrive(p, unheard);
    a.pushWholeState();
    a.push(MessageId::RoleComplete, None{});    // opens the city
    afterLogin.run(p, a);
}

ANSWERS(byForm, byChannel, findRole, create, choose, ready)

}    // namespace server
