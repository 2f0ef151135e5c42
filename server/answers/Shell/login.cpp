// From the account to the game: log in, create or choose the role, and the whole state of the player.
#include "protocol/login.h"

#include "protocol/celebration.h"
#include "protocol/offer.h"
#include "server/Answers.h"

#include <random>

namespace server {

// Every account is let in: our server has no passwords, and keeps none. The key comes whatever the result is.
static bool enter(const std::string& account, int zone, Answer& a) {
    static std::random_device random;
    a.session.key = uint8_t(1 + random() % 255);
    a.session.account = a.players.open(account, zone);
    a.session.player = nullptr;
    return a.session.account;
}

static int32_t now() { return int32_t(nowSeconds()); }

static void byForm(const STRUCT_NC_LOGIN_VALIDATE& ask, Answer& a) {
    const bool success = enter(ask.account, ask.zoneId, a);
    a.reply(STRUCT_NS_LOGIN_VALIDATE{success, now(), a.session.key});
}

static void byChannel(const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST& ask, Answer& a) {
    const bool success = enter(ask.userId, ask.zoneId, a);
    a.reply(STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE{success, false, now(), a.session.key});
}

static void findRole(const STRUCT_NCS_LOGIN_REQUEST_ROLE&, Answer& a) {
    Player* p = a.session.account;
    if (!p) return;
    a.reply(STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT{
        .roleId = p->id, .name = p->name, .female = p->value(33) != 0, .level = p->value(0), .serverTime = now()});
}

static void create(const STRUCT_NCS_LOGIN_CREATE_ROLE& ask, Answer& a) {
    constexpr int taken = -1, refused = 1;
    Player* p = a.session.account;
    if (!p) return;
    if (p->id == 0) {    // else the role was made before, and the reply got lost
        if (ask.name.empty() || ask.name.size() > 64) return a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{refused});
        if (a.players.withRoleName(ask.name)) return a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{taken});
        a.players.giveRole(*p, ask.name);
        p->value(32) = ask.headId;
        p->value(33) = ask.female;
        if (!a.players.save(*p)) return a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{refused});
    }
    a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{0, p->id, p->name, p->value(33) != 0});
}

static void choose(const STRUCT_NCS_LOGIN_CHOOSE_ROLE& ask, Answer& a) {
    const bool success = a.session.account && a.session.account->id > 0 && a.session.account->id == ask.roleId;
    if (success) a.session.player = a.session.account;
    a.reply(STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT{success, now()});
}

// The game takes nothing before the bag, and opens the city at the last message.
static void ready(const Player& p, const STRUCT_NC_ROLE_LOGIN_READY&, Answer& a) {
    STRUCT_NS_ROLE_SELF_SYNC_ITEM bag;
    for (const auto& [uuid, item] : p.items) bag.items.push_back(item);
    a.push(bag);

    STRUCT_NS_ROLE_SELF_SYNC role = p.role;
    for (const auto& [id, mail] : p.mails) role.mails.push_back(mail);
    a.push(role);
    a.push(STRUCT_NS_ROLE_OPEN_SERVER_TIME{now() - 30 * 86400});    // long enough for all features
    a.push(STRUCT_NS_ROLE_ONLINEVIP_DATA{});                        // the time for the gift begins
    if (p.guild.guild.common.guildId) a.push(p.guild);

    constexpr uint32_t allIsThere = 5000203;
    a.push(allIsThere, None{});
}

ANSWERS(byForm, byChannel, findRole, create, choose, ready)

}    // namespace server
