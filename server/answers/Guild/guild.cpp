// Guilds. Each player keeps what he sees of his own.
#include "server/answers/Guild/guild.h"

#include "Classes/public/names/DropKind.h"
#include "base/Whole.h"
#include "server/goods.h"

namespace server {

static void tell(const Player& p, const STRUCT_NC_FAMILY_ASK_FAMILY_DATA&, Answer& a) { a.reply(p.kept<OwnGuild>()); }

// Also the way to send changes later on; a player without a guild is sent nothing.
static void tellAtLogin(const Player& p, Answer& a) {
    if (p.kept<OwnGuild>().guild.common.guildId) a.push(p.kept<OwnGuild>());
}

static int64_t coins(const Player& p) { return p.kept<OwnGuild>().guildCoins; }

static void addCoins(Player& p, int32_t count, Answer& a) {
    // The sum is made in a wider type and passes through toInt before it is stored. Coins are kept
    // without a guild too, only nobody is told.
    p.kept<OwnGuild>().guildCoins = toInt(double(coins(p) + count));
    tellAtLogin(p, a);
}

ANSWERS(tell)
HOOKS(afterRoleSync(tellAtLogin), currency(DropKind::GuildCoins, {coins, addCoins}))

}    // namespace server
