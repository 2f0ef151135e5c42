// Into a guild and out of it: the list, founding, applying and leaving.
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/Orders.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/answers/Guild/Hall/texts.h"
#include "server/citywar.h"
#include "server/goods.h"

namespace server {

namespace {

// 0 for whoever hasn't left a guild, which lies so far back that no wait comes of it.
struct LastGuild {
    int32_t left{};    // of his own will
    FIELDS(left)
};

}    // namespace

KEPT(LastGuild, "lastguild")

static int32_t secondsToWait(const Player& p) {
    constexpr Seconds afterLeaving = 1h;
    // Whoever left ten minutes ago waits another 3000 seconds; after the hour the result stays at
    // 0, which callers read as free to go.
    return std::max(p.kept<LastGuild>().left + int32_t(afterLeaving.count()) - now(), 0);
}

// The game waits for the empty chunk, which is the reply.
static void list(const Player& p, const STRUCT_NC_FAMILY_ASK_FAMILY_LIST&, Answer& a) {
    // last gathers the applications during the loop but goes out after all chunks, because it ends
    // the list.
    STRUCT_NS_FAMILY_ASK_FAMILY_LIST chunk, last{.joinSeconds = secondsToWait(p)};
    for (const auto& [id, guild] : guildsOf(a.world)) {
        // An application can outlive a change of the guild to open joining. It isn't shown then,
        // as he can simply walk in.
        if (guild.applicants.contains(p.id) && guild.joinMode != JoinMode::Open) last.applied.push_back(id);
        chunk.guilds.push_back(summaryOf(guild));
        // The exchange sends the full page and leaves an empty chunk for the next. If a page held
        // 10, 25 guilds would go as 10, 10 and 5.
        if (chunk.guilds.size() == guilds::listPage) a.push(std::exchange(chunk, {}));
    }
    if (!chunk.guilds.empty()) a.push(chunk);
    a.reply(last);
}

static void found(Player& p, const STRUCT_NC_FAMILY_CREATE_FAMILY& ask, Answer& a) {
    enum : int32_t { NameTaken = -1, FlagTaken = -2, TooPoor = -3, HasGuild = -4, TooSoon = -5, TooLow = -6, BadText = -7 };
    using Reply = STRUCT_NS_FAMILY_CREATE_FAMILY;
    if (guildOf(p)) return a.refuse(Reply{HasGuild});
    if (secondsToWait(p)) return a.refuse(Reply{TooSoon});
    if (p.level() < FunctionInterface::getOpenCampGateByBuildingType(Building::Guild).level) return a.refuse(Reply{TooLow});
    if (!isGuildName(ask.name) || !isGuildFlag(ask.flagWord)) return a.refuse(Reply{BadText});
    if (guildWith(&Guild::name, ask.name, a.world)) return a.refuse(Reply{NameTaken});
    if (guildWith(&Guild::flagWord, ask.flagWord, a.world)) return a.refuse(Reply{FlagTaken});
    // Paying is the last check, so no refusal can follow once the ingots are gone.
    if (!pay(p, {ingots(guilds::foundingPrice)}, a)) return a.refuse(Reply{TooPoor});

    Guild& guild = newGuild(a.world);
    guild.name = ask.name;
    guild.flagWord = ask.flagWord;
    guild.joinMode = JoinMode::ByApplication;
    // Name, flag and mode must be set by now, because admit() already sends the guild's data to
    // the founder.
    admit(p, guild, GuildPost::Leader, a);
    a.reply(Reply{});
}

static void join(Player& p, const STRUCT_NC_FAMILY_JOIN_FAMILY& ask, Answer& a) {
    enum : int32_t { Unknown = -1, Closed = -2, TooLow = -3, Full = -4, HasGuild = -5, TooSoon = -6, AppliedBefore = -7 };
    using Reply = STRUCT_NS_FAMILY_JOIN_FAMILY;
    // The result may be null and is tested only after the player's own obstacles, so those are
    // reported first.
    const Guild* guild = findIn(guildsOf(a.world), ask.guildId);
    if (guildOf(p)) return a.refuse(Reply{HasGuild});
    if (secondsToWait(p)) return a.refuse(Reply{TooSoon});
    if (!guild) return a.refuse(Reply{Unknown});
    if (guild->joinMode == JoinMode::Closed) return a.refuse(Reply{Closed});
    if (p.level() < guild->joinLevel) return a.refuse(Reply{TooLow});
    // findSeat() may send a lord away to make room, so it waits until mode and level have let the
    // player through.
    if (!findSeat(p.id, *guild, a)) return a.refuse(Reply{Full});

    if (guild->joinMode == JoinMode::Open) {
        admit(p, *guild, GuildPost::Member, a);
        // If he took the last seat, a lord leaves now, so that the next player finds one free.
        letLordMakeRoom(*guild, a);
    } else {
        // emplace() leaves an earlier application with its old time, so applying again doesn't
        // restart the wait for a decision.
        if (!toChange(*guild, a).applicants.emplace(p.id, now()).second) return a.refuse(Reply{AppliedBefore});
        remindLordInOffice(*guild, a);
        tellMembers(*guild, a);
    }
    a.reply(Reply{});
}

// A leader who is alone may go; release() then dissolves the guild.
static bool leadsOthers(const Player& p) { return guildLedBy(p) && guildOf(p)->members.size() > 1; }

static void leave(Player& p, const STRUCT_NC_FAMILY_QUIT_FAMILY&, Answer& a) {
    enum : int32_t { NoGuild = -1, LeadsOthers = -3, InBattle = -4 };
    using Reply = STRUCT_NS_FAMILY_QUIT_FAMILY;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{NoGuild});
    if (leadsOthers(p)) return a.refuse(Reply{LeadsOthers});
    if (isHeldByBattle(p.id, a.world)) return a.refuse(Reply{InBattle});
    // Set only here, so somebody who is expelled or taken out by order doesn't have to wait.
    p.kept<LastGuild>().left = now();
    // The guild may no longer exist after this, so the pointer mustn't be used again.
    release(p, *guild, GuildEvent::Left, a);
    a.reply(Reply{});
}

// As if he had never had one: he may join or found the next at once.
static void takeOut(Player& p, const Words&, Answer& a) {
    if (const Guild* guild = guildOf(p)) {
        // Thrown before anything has changed, so a rejected order leaves guild and waiting time as
        // they were.
        if (leadsOthers(p)) throw BadOrder("he leads others");
        release(p, *guild, GuildEvent::Left, a);
    }
    // Also reached without a guild, so the order can be used just to lift the wait.
    p.kept<LastGuild>() = {};
}

ANSWERS(list, found, join, leave)
static const Orders orders{{"noguild", "", takeOut}};

}    // namespace server
