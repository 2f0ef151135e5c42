/*
 * Keeps a player's guild coins with the player himself and registers them as a currency, so that
 * general code can count and add them; each addition pushes the new total to him.
 */
#include "server/answers/Guild/Hall/coins.h"

#include "Classes/public/names/DropKind.h"
#include "base/Whole.h"
#include "server/guilds.h"

namespace server {

namespace {

struct GuildCoins {
    int32_t count{};
    FIELDS(count)
};

}    // namespace

KEPT(GuildCoins, "guildcoins")

Amount guildCoins(int64_t count) { return {DropKind::GuildCoins, 0, count}; }
int32_t guildCoinsOf(const Player& p) { return p.kept<GuildCoins>().count; }

static int64_t count(const Player& p) { return guildCoinsOf(p); }

static void add(Player& p, int32_t more, Answer& a) {
    // count() is 64 bits wide, so the sum can't overflow before toInt() narrows it.
    p.kept<GuildCoins>().count = toInt(double(count(p) + more));
    a.to(p).push(NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON{guildCoinsOf(p)});
}

static void tell(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) { data.guildCoins = guildCoinsOf(p); }

HOOKS(currency(DropKind::GuildCoins, {count, add}), completesGuildData(tell))

}    // namespace server
