// Beasts that a guild has summoned. All members fight the same one, until it is beaten or leaves.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "protocol/guildfight.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/mail.h"
#include "server/titles.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Lets a guild summon up to three beasts, one of each type, whose remaining health all members
// share. A Lair stays in the world after its beast has gone, so isThere() works out from time,
// health and duration whether there is one to fight. summon() checks and takes the price, then
// call() starts the lair afresh. challenge() finds it by uuid, fights, takes the damage off and
// pays: a first reward to the fighter, and shares to all who fought once the beast is beaten.
// Lords may summon and strike as well, but get no share.
constexpr int32_t beasts = 3, flameDragon = 0;

// Where a beast is when it has been summoned.
struct Lair {
    // Only as long as the highest way used, so check the size before reading it.
    std::vector<int32_t> callsToday;               // by way of summoning
    int32_t time{}, summoner{}, way{}, level{};    // time 0: nobody has called it
    // Can fall below 0 with the last blow. 0 or less means that it is beaten.
    int64_t hpLeft{};
    // An entry, even one of 0, shows that he has had his first fight and will share in the reward
    // when the beast is beaten.
    std::map<int32_t, int32_t> fights;    // when each member has fought it last; 0: he has paid for the rest
    FIELDS(callsToday, time, summoner, way, level, hpLeft, fights)
};
using Lairs = std::map<int32_t, Lair>;    // by type
struct GuildLairs : std::map<int64_t, Lairs> {};

}    // namespace

KEPT(GuildLairs, "beastlairs")

static Lair lairOf(const Guild& guild, int32_t type, const World& world) {
    // Gives a copy. To change a lair, take it from kept() by reference, as call() does.
    return valueIn(valueIn(world.kept<GuildLairs>(), guild.id), type);
}

static bool isThere(const Lair& lair, int32_t type) {
    return lair.time && lair.hpLeft > 0 && now() < lair.time + RoleAssist::getSSLastTime(type, lair.way);
}

// A type can't be summoned twice in a second.
static int64_t uuidOf(const Lair& lair, int32_t type) { return int64_t(lair.time) * 4 + type; }

static std::optional<PVPFightAttr> fighterOf(const Lair& lair, int32_t type) {
    PVPFightAttr beast;
    // When no fighter can be made for this type, way and level, callers treat the beast as absent.
    if (!beast.initSS(type, lair.way, lair.level)) return {};
    // Cutting to the maximum lets call() ask for full health by putting in INT64_MAX.
    beast.m_hp = std::min(lair.hpLeft, beast.m_maxHp);
    return beast;
}

// ---- What members see

static FAMILY_SS_FIGHT_ASK_DATA_ITEM entryOf(const Player& p, const Guild& guild, int32_t type) {
    const Lair lair = lairOf(guild, type, p.world);
    const std::optional<PVPFightAttr> beast = isThere(lair, type) ? fighterOf(lair, type) : std::nullopt;
    FAMILY_SS_FIGHT_ASK_DATA_ITEM entry{.type = type, .notSummoned = !beast};
    if (!beast) return entry;
    const Player* summoner = p.world.player(lair.summoner);
    // True from his first fight on, whether or not there was a reward for it.
    entry.rewardsTaken = lair.fights.contains(p.id);
    entry.challengeTime = valueIn(lair.fights, p.id);
    entry.beastUuid = uuidOf(lair, type);
    entry.name = summoner ? summoner->name() : "";
    // In ten-thousandths, and at least 1, so that a living beast doesn't look dead: 50 of
    // 1,000,000 would round down to 0. The inner maximum prevents a division by zero.
    entry.health = int32_t(std::max<int64_t>(beast->m_hp * 10000 / std::max<int64_t>(beast->m_maxHp, 1), 1));
    entry.level = lair.level;
    entry.summonKind = lair.way;
    entry.summonTime = lair.time;
    return entry;
}

static STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE beastsFor(const Player& p) {
    STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE list;
    if (const Guild* guild = guildOf(p))
        for (int32_t type = 0; type < beasts; ++type) list.beasts.push_back(entryOf(p, *guild, type));
    return list;
}

static void tellCalls(const Player& p, Answer& a) {
    STRUCT_NS_FAMILY_SS_SEND_CALL_TIMES calls;
    if (const Guild* guild = guildOf(p)) {
        // The message has a separate list for each type, in the order of the types. A fourth beast
        // would need another list here.
        std::vector<int32_t>* const lists[beasts] = {&calls.calls1, &calls.calls2, &calls.calls3};
        for (int32_t type = 0; type < beasts; ++type) *lists[type] = lairOf(*guild, type, p.world).callsToday;
    }
    // Without a guild he is sent empty lists.
    a.to(p).push(calls);
}

static void look(const Player& p, const STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST&, Answer& a) { a.reply(beastsFor(p)); }

// ---- Summoning

static void call(const Player& p, const Guild& guild, int32_t type, int32_t way, Answer& a) {
    // Creates the entries for the guild and the type if they aren't there yet.
    Lair& lair = a.world.kept<GuildLairs>()[guild.id][type];
    // Copied, because the lair is replaced below and the counts of the day must survive that.
    std::vector<int32_t> calls = lair.callsToday;
    // Makes room for this way without cutting off higher ones. The first call by way 2 gives 0, 0,
    // 1.
    calls.resize(std::max(calls.size(), size_t(way) + 1));
    ++calls[size_t(way)];
    // Fields not named here start empty, so everybody may fight the new beast at once and earn the
    // first reward again. The level is that of the summoner.
    lair = {.callsToday = calls, .time = now(), .summoner = p.id, .way = way, .level = p.level(), .hpLeft = INT64_MAX};
    // Turns the INT64_MAX into the beast's real health. If there is no such beast, 0 makes
    // isThere() deny it.
    if (const std::optional<PVPFightAttr> beast = fighterOf(lair, type)) lair.hpLeft = beast->m_hp;
    else lair.hpLeft = 0;
}

static void tellMembersOfBeasts(const Guild& guild, Answer& a) {
    for (const Player* member : accountsIn(guild, a.world)) {
        if (!a.world.isOnline(*member)) continue;
        tellCalls(*member, a);
        a.to(*member).push(beastsFor(*member));
    }
}

static void summon(Player& p, const STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_REQUEST& ask, Answer& a) {
    enum : int32_t { Refused, TooPoor, Done };
    using Reply = STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE;
    const Guild* guild = guildOf(p);
    // A type and way without a price row are refused below, before the way is used as an index.
    const auto* price = firstWhere<SSZhaohuanxiaohaoTableData>(
        [&](const auto& row) { return row.kind == ask.type && row.way == ask.summonKind; });
    if (!guild || !price || !guild->hasOpened(Building::GuildBeastChallenge)) return a.refuse(Reply{.result = Refused});
    const Lair lair = lairOf(*guild, ask.type, a.world);
    const size_t way = size_t(ask.summonKind);
    const int32_t calls = way < lair.callsToday.size() ? lair.callsToday[way] : 0;
    // One beast of a type at a time, and only so many calls by each way in a day. Beasts of other
    // types don't stand in the way.
    if (isThere(lair, ask.type) || calls >= RoleAssist::getSSCallTimesLimit(ask.type, ask.summonKind))
        return a.refuse(Reply{.result = Refused});
    // Comes after the other checks, so a refused summons costs nothing.
    if (!pay(p, {items(price->scrollItem, price->scrollCount), ingots(price->gold)}, a))
        return a.refuse(Reply{.result = TooPoor});
    call(p, *guild, ask.type, ask.summonKind, a);
    a.reply(Reply{.result = Done, .beast = entryOf(p, *guild, ask.type)});
    tellMembersOfBeasts(*guild, a);    // after the reply, which draws nothing
}

// ---- Fighting

// The one that he names, or null when it has died or gone.
static Lair* lairWith(const Player& p, int64_t uuid, Answer& a) {
    const Guild* guild = guildOf(p);
    // The two lowest bits of a uuid are the type: time 1000 and type 2 make 4002, and 4002 & 3 is
    // 2. The value 3 is no beast and is refused.
    const int32_t type = int32_t(uuid & 3);
    if (!guild || type >= beasts) return nullptr;
    const Lair lair = lairOf(*guild, type, a.world);
    // The whole uuid must match, so a page that still shows an earlier beast can't strike the one
    // summoned after it. The pointer leads into the world's map, and changes through it are kept.
    return isThere(lair, type) && uuidOf(lair, type) == uuid ? &a.world.kept<GuildLairs>()[guild->id][type] : nullptr;
}

static int32_t secondsToRest(const Player& p, const Lair& lair) {
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    // Counted from his last fight by a time that depends on his VIP value. Without a row for it
    // there is no wait.
    return std::max(valueIn(lair.fights, p.id) + (vip ? vip->beastCoolDown : 0) - now(), 0);
}

static const SSZhaohuanjiangliTableData* rewardOf(const Player& p, const Lair& lair, int32_t type) {
    // Found by the member's own level, not by the beast's: level 37 looks for band 30.
    return firstWhere<SSZhaohuanjiangliTableData>(
        [&](const auto& row) { return row.kind == type && row.way == lair.way && row.levelBand == p.level() / 10 * 10; });
}

static void payAllWhoFought(const Lair& lair, const std::string& beast, int32_t type, Answer& a) {
    for (const auto& [roleId, time] : lair.fights) {
        // Lords stand in the same list for their blows, but are passed over here, as are ids
        // without a player.
        Player* member = isLord(roleId) ? nullptr : a.world.player(roleId);
        const auto* reward = member ? rewardOf(*member, lair, type) : nullptr;
        // Rolled separately for each member, so two of the same level can get different things.
        if (reward)
            deliverGoods(*member, beast + " is beaten", "You have fought it, and here is your share.", roll(reward->deathDrop), a,
                         "Your guild");
    }
}

static void challenge(Player& p, const STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_REQUEST& ask, Answer& a) {
    enum : int32_t { Gone, CoolingDown, Done };
    using Reply = STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_RESPONSE;
    const int32_t type = int32_t(ask.beastUuid & 3);
    Lair* lair = lairWith(p, ask.beastUuid, a);
    // The fighter starts with the health that is left, so each fight goes on where the guild's
    // last one ended.
    const std::optional<PVPFightAttr> beast = lair ? fighterOf(*lair, type) : std::nullopt;
    if (!beast) return a.refuse(Reply{.result = Gone});
    if (secondsToRest(p, *lair) > 0) return a.refuse(Reply{.result = CoolingDown});

    const Side enemy = sideOfFighters(beast->m_name, {*beast});
    Reply reply{.result = Done, .fight = fight(sideOf(p), enemy, FightType::GuildBeast, newSeed())};
    lair->hpLeft -= damageDealt(reply.fight);
    // Must be asked before the next line, which makes the entry.
    const bool firstFight = !lair->fights.contains(p.id);
    lair->fights[p.id] = now();
    const auto* reward = firstFight ? rewardOf(p, *lair, type) : nullptr;
    // The reward names a gift bag, and the bag a drop. If either is missing, the fight simply has
    // no booty.
    if (const GiftBagTableData* gift = reward ? GiftBagTableData::getById(reward->giftBag) : nullptr)
        reply.fight.booties = asBooties(giveDrop(p, gift->dropId, a));
    // By now his own entry is written, so whoever strikes the last blow shares in the reward too,
    // even in his first fight.
    if (lair->hpLeft <= 0) {
        payAllWhoFought(*lair, beast->m_name, type, a);
        // The title goes to the one who struck the last blow, not to all who fought.
        if (type == flameDragon) earn(p, Title::DragonSlayer, a);
    }
    did(p, Deed::GuildBeastFight, 1, a);
    // The level is cut to 255, as it has to fit into one byte.
    reply.enemy = {.heroId = beast->m_heroId, .level = uint8_t(std::min(lair->level, 255)), .power = enemy.power};
    a.reply(reply);
}

static void rest(Player& p, const STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_RESPONSE;
    Lair* lair = lairWith(p, ask.beastUuid, a);
    // The price depends on the seconds still to wait. It is 0 when the beast is gone or he needn't
    // wait, and then he is refused without paying.
    const int32_t price = lair ? RoleAssist::getSSCDYuanbao(secondsToRest(p, *lair)) : 0;
    if (price <= 0 || !pay(p, {ingots(price)}, a)) return a.refuse(Reply{0, false});
    // Set to 0 rather than erased: without the entry his next fight would count as the first and
    // be rewarded again.
    lair->fights[p.id] = 0;
    a.reply(Reply{0, true});
}

// ---- The rest of the guild

// Some of them summon a young one, and all strike at what is there. The last blow is left to the players.
static void lordFights(int32_t lordId, const Guild& guild, Answer& a) {
    constexpr int chanceToSummon = 3, percentOfABlow = 2;
    // Lords do nothing in a guild that has no players among its members.
    if (!guild.hasOpened(Building::GuildBeastChallenge) || accountsIn(guild, a.world).empty()) return;
    const int32_t type = a.dice.below(beasts);
    const Lair lair = lairOf(guild, type, a.world);
    if (const std::optional<PVPFightAttr> beast = isThere(lair, type) ? fighterOf(lair, type) : std::nullopt) {
        const int64_t blow = beast->m_maxHp * percentOfABlow / 100;
        // With a maximum of 10,000 a blow is 200, and at 400 or less they hold back. More than one
        // blow's worth is thus left after each strike.
        if (lair.hpLeft <= 2 * blow) return;
        // The lair above is a copy, so the blow has to be struck at the kept one.
        Lair& struck = a.world.kept<GuildLairs>()[guild.id][type];
        struck.hpLeft -= blow;
        struck.fights[lordId] = now();
    } else if (a.dice.percent(chanceToSummon)) {
        // A lord pays nothing and isn't held to the daily limit, but his call is counted under way
        // 0 like a member's.
        call(whoIs(a.world, lordId), guild, type, 0, a);
        tellMembersOfBeasts(guild, a);
    }
}

static void newDay(Answer& a) {
    // Only the counts are cleared. A beast that is there at midnight stays, with its health and
    // the list of those who fought it.
    for (auto& [guildId, lairs] : a.world.kept<GuildLairs>())
        for (auto& [type, lair] : lairs) lair.callsToday.clear();
}

static void tellNewDay(Player& p, Answer& a) { tellCalls(p, a); }
static void joined(Player& p, const Guild&, Answer& a) { tellCalls(p, a); }
static void left(Player&, const Guild& guild, Answer& a) {
    // When the last member goes, his guild's beasts and counts go with him.
    if (guild.members.size() == 1) a.world.kept<GuildLairs>().erase(guild.id);
}

ANSWERS(look, summon, challenge, rest)
HOOKS(afterRoleSync(tellCalls), onZoneNewDay(newDay), onNewDay(tellNewDay), onLordVisits(lordFights), onGuildJoined(joined),
      onGuildLeft(left))

}    // namespace server
