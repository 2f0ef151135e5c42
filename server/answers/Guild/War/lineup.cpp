/*
 * Works out who stands where for each guild in tonight's war, signs members up, lets officers move
 * them and shows the result to the game. The kept line-up is a starting point: lineupOf copies it
 * and brings the copy up to date, and sign-ups and moves store theirs through lineupToChange.
 * finalLineup fills the empty places, and closeLineup stores that with closed set, after which
 * both hand it back as it is. Signing up and moving work in the "signup" phase outside a truce.
 * Requests and phase changes enter through the lists at the end.
 */
#include "server/answers/Guild/War/lineup.h"
#include "server/about.h"

#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/AsRole.h"
#include "server/Profile.h"
#include "server/answers/Guild/Beast/offerings.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/whoIs.h"

#include <set>

namespace server {

namespace {

struct WarLineups {
    std::map<int64_t, WarLineup> byGuild;
    FIELDS(byGuild)
};

struct JoinsWar {
    bool always{};
    FIELDS(always)
};

// Two names share -3, but no reply can mean both: listOf alone answers SignUpFirst, and it never
// answers GuildTooYoung.
enum Failure : int32_t { NoGuild = -1, WrongTime = -5, ChapterFirst = -4, GuildTooYoung = -3, SignUpFirst = -3 };

}    // namespace

KEPT(WarLineups, "warlineups")
KEPT(JoinsWar, "joinswar")

// ---- The line-up

std::vector<int32_t>* WarLineup::placesOf(int32_t kind) {
    // Indexed by kind, so the order here has to follow the numbers of the kinds; 0 is none. The
    // pointer leads into this line-up and lives no longer than it.
    std::vector<int32_t>* const lists[] = {nullptr, &vanguard, &beasts, &generals, &commander};
    return kind >= guildwar::Vanguard && kind <= guildwar::kinds ? lists[kind] : nullptr;
}

bool WarLineup::has(int32_t roleId) const {
    // The beasts are left out: their list holds types, which could equal a role id.
    return std::ranges::count(vanguard, roleId) || std::ranges::count(generals, roleId) || std::ranges::count(commander, roleId);
}

static int32_t closing() { return timeOn(today(), 20h); }

// Returns a copy and stores nothing, so it can serve mere looks. A kept line-up of another day
// counts as none: the new day starts with empty places.
WarLineup lineupOf(const Guild& guild, const World& world) {
    WarLineup lineup = valueIn(world.kept<WarLineups>().byGuild, guild.id);
    if (lineup.day != today()) lineup = {.day = today()};
    // What has gone into battle must not change when members leave or lords arrive later.
    if (lineup.closed || isTruce()) return lineup;
    // The vanguard closes its gaps, but a general's or commander's place is known by its index, so
    // it stays and becomes empty.
    std::erase_if(lineup.vanguard, [&](int32_t id) { return !guild.members.contains(id); });
    for (std::vector<int32_t>* places : {&lineup.generals, &lineup.commander})
        for (int32_t& id : *places)
            if (!guild.members.contains(id)) id = guildwar::nobody;

    // The set sorts by time and then by id, so lords who came at the same moment get a fixed
    // order, too.
    std::set<std::pair<int32_t, int32_t>> newcomers;    // by the time of their visit
    for (const auto& [id, member] : guild.members) {
        // Visits from the start of today up to, but not including, 20:00 count. Whoever already
        // stands somewhere is skipped, so nobody is entered twice.
        const int32_t came = lastVisitOf(id).start;
        if (isLord(id) && !lineup.has(id) && came >= timeOn(today()) && came < closing()) newcomers.emplace(came, id);
    }
    for (const auto& [time, id] : newcomers) lineup.vanguard.push_back(id);
    return lineup;
}

// Stores the line-up as of now and returns the kept one, so that a change made through the
// reference lasts. Without this the change would go to a copy, or to yesterday's list.
static WarLineup& lineupToChange(const Guild& guild, Answer& a) {
    const WarLineup lineup = lineupOf(guild, a.world);
    return a.world.kept<WarLineups>().byGuild[guild.id] = lineup;
}

static bool isRunByLords(const Guild& guild) {
    // Plain members who are no lords don't matter; one officer who is no lord makes it false.
    return std::ranges::all_of(guild.members,
                               [](const auto& entry) { return isLord(entry.first) || !guilds::isOfficer(entry.second.post); });
}

// The generals, commander and beasts stay empty here; finalLineup fills them from this vanguard.
static WarLineup allLordsOf(const Guild& guild) {
    WarLineup lineup;
    for (const auto& [id, member] : guild.members)
        if (isLord(id)) lineup.vanguard.push_back(id);
    return lineup;
}

WarLineup finalLineup(const Guild& guild, int32_t day, const World& world) {
    WarLineup lineup = day == today() ? lineupOf(guild, world) : allLordsOf(guild);
    if (lineup.closed) return lineup;
    // Strongest first, so that the front of the vanguard gives the best for the empty places
    // below. Equal powers keep their order. Where an officer is no lord, the order is left as it
    // stands.
    if (isRunByLords(guild))
        std::ranges::stable_sort(lineup.vanguard, std::greater<>(), [&](int32_t id) { return powerOf(whoIs(world, id)); });
    // About a third stays behind. Of 7, (7 + 1) / 3 = 2 must stay, so all four places can be
    // filled and 3 remain. Of 5, again 2 stay: the commander and two generals are filled, the
    // third general's place stays empty. A single member becomes commander, as 2 / 3 is 0.
    const size_t staying = (lineup.vanguard.size() + 1) / 3;    // small guilds have a vanguard, too
    for (std::vector<int32_t>* places : {&lineup.commander, &lineup.generals})
        for (int32_t& place : *places)
            if (place == guildwar::nobody && lineup.vanguard.size() > staying) {
                place = lineup.vanguard.front();
                lineup.vanguard.erase(lineup.vanguard.begin());
            }
    // The counter runs on from place to place and skips types already in use, so no type is put in
    // twice. With 0 chosen for the left and the right still empty, the right gets 1.
    for (int32_t type = 0; int32_t& beast : lineup.beasts) {
        if (beast != guildwar::nobody) continue;
        while (std::ranges::count(lineup.beasts, type)) ++type;
        beast = type;
    }
    return lineup;
}

// Once stored as closed, later calls on the same day return exactly this. Closing again changes
// nothing.
void closeLineup(const Guild& guild, Answer& a) {
    WarLineup lineup = finalLineup(guild, today(), a.world);
    lineup.closed = true;
    a.world.kept<WarLineups>().byGuild[guild.id] = lineup;
}

// ---- What members see

// Once it is closed, as it fights: with those who fill the places that nobody has chosen for.
static WarLineup shownLineup(const Guild& guild, const World& world) {
    return isTruce() || guildWar.at(now()).is("signup") ? lineupOf(guild, world) : finalLineup(guild, today(), world);
}

static FamilyWarSSCommonData beastRecord(int32_t type, const std::vector<int32_t>& prestige) {
    // The type is the index into the prestige list. The cast turns a negative one into a huge
    // number, so this one test covers both ends.
    if (size_t(type) >= prestige.size()) return {};
    return {type, prestige[size_t(type)]};
}

static STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE memberRecord(int32_t id, const Guild& guild, const World& world) {
    const Player* p = world.player(id);
    // Keeps the place in the list although the world has no such player, so those behind him don't
    // move up.
    if (!p) return {.roleId = guildwar::nobody};
    auto member = about<STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE>(*p);
    member.post = guild.postOf(*p);
    return member;
}

// A plain member learns of it once he has signed up himself.
static bool knows(const Player& p, const WarLineup& lineup) {
    // Callers must have made sure that he has a guild.
    return guilds::isOfficer(guildOf(p)->postOf(p)) || lineup.has(p.id);
}

static STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA listOf(const Player& p, int32_t kind) {
    STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA list{.lineupKind = kind};
    const Guild* guild = guildOf(p);
    if (!guild) return {.result = NoGuild};
    WarLineup lineup = shownLineup(*guild, p.world);
    if (!knows(p, lineup)) return {.result = SignUpFirst, .lineupKind = kind};
    if (kind == guildwar::Beasts) {
        const std::vector<int32_t> prestige = beastPrestigeOf(*guild, p.world);
        for (const int32_t type : lineup.beasts) list.beasts.push_back(beastRecord(type, prestige));
    } else if (const std::vector<int32_t>* places = lineup.placesOf(kind)) {
        // With nobody at all, the list goes out empty. If just some places are empty, they are
        // sent as blank records, because the position tells which place it is.
        if (std::ranges::count(*places, guildwar::nobody) == std::ssize(*places)) return list;
        for (const int32_t id : *places) list.places.push_back(memberRecord(id, *guild, p.world));
    }
    return list;
}

// Checks the guild first, since all that follows reads it. The numbers come from the line-up as
// shown, so after sign-up they include the places filled automatically.
static STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA stateOf(const Player& p) {
    const Guild* guild = guildOf(p);
    if (!guild) return {.result = NoGuild};
    if (!takesPart(*guild)) return {.result = GuildTooYoung};
    const WarLineup lineup = shownLineup(*guild, p.world);
    const std::vector<const Guild*> ranking = warRanking(p.world);
    const std::vector<int32_t> prestige = beastPrestigeOf(*guild, p.world);
    // The rank counts from 0. The guild is found by its address, and one that isn't in the ranking
    // gets the length of the ranking.
    return {.guildName = guild->name,
            .flagWord = guild->flagWord,
            .rank = int32_t(std::ranges::find(ranking, guild) - ranking.begin()),
            .score = warScoreOf(*guild, p.world),
            .seasonStart = guildSeason.startOf(warSeason()),
            .signUpLeft = closing() - now(),    // below 0 afterwards: the game counts on to the report
            .leftBeast = beastRecord(lineup.beasts[0], prestige),
            .rightBeast = beastRecord(lineup.beasts[1], prestige),
            .vanguardCount = int32_t(lineup.vanguard.size()),
            .generalCount = guildwar::generals - int32_t(std::ranges::count(lineup.generals, guildwar::nobody)),
            .commanderCount = lineup.commander[0] != guildwar::nobody,
            .joined = lineup.has(p.id),
            .truce = isTruce(),
            .secondTip = prestigeWaits(p),
            .reportReady = !isTruce() && now() >= tonight(),
            .beastExps = prestige,
            .beastsKnown = knows(p, lineup)};
}

static void look(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_MAIN_DATA&, Answer& a) { a.reply(stateOf(p)); }
static void list(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_LIST_DATA& ask, Answer& a) { a.reply(listOf(p, ask.lineupKind)); }

// ---- Signing up

static int32_t refusalToJoin(const Player& p) {
    constexpr int32_t firstChapter = 1;
    const Guild* guild = guildOf(p);
    if (!guild) return NoGuild;
    if (!takesPart(*guild)) return GuildTooYoung;
    if (isTruce() || !guildWar.at(now()).is("signup")) return WrongTime;
    // isCampaignClear is given no player, so the model made from him has to exist until it has
    // answered.
    const AsRole model = asRole(p);
    return isCampaignClear(firstChapter) ? 0 : ChapterFirst;
}

// Needs a player whom refusalToJoin lets through. A second call doesn't enter him again, but still
// looks for an opponent.
static void enlist(const Player& p, Answer& a) {
    const Guild& guild = *guildOf(p);
    if (!lineupOf(guild, a.world).has(p.id)) lineupToChange(guild, a).vanguard.push_back(p.id);
    findOpponentFor(guild, a.world);
}

static void join(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_JOIN&, Answer& a) {
    if (const int32_t refusal = refusalToJoin(p)) return a.refuse(STRUCT_NS_FAMILY_WAR_ASK_JOIN{refusal});
    enlist(p, a);
    a.reply(STRUCT_NS_FAMILY_WAR_ASK_JOIN{});
    a.push(stateOf(p));
}

static bool mayAlwaysJoin(const Player& p) { return p.value(RV_VIP) >= guildwar::vipForAutoJoin; }

static void joinAlways(Player& p, const STRUCT_NC_FAMILY_WAR_AUTO_JOIN& ask, Answer& a) {
    // The wish is kept as false if his VIP value is too low, and the reply below shows what was
    // kept, not what he asked for. If it is on and sign-up is open, he joins at once.
    p.kept<JoinsWar>().always = ask.enabled && mayAlwaysJoin(p);
    const bool now = p.kept<JoinsWar>().always && !refusalToJoin(p);
    if (now) enlist(p, a);
    a.reply(STRUCT_NC_FAMILY_WAR_AUTO_JOIN{p.kept<JoinsWar>().always});
    if (now) a.push(stateOf(p));
}

static void tellAlways(const Player& p, Answer& a) {
    a.push(MessageId::GuildWarAutoJoined, STRUCT_NC_FAMILY_WAR_AUTO_JOIN{p.kept<JoinsWar>().always});
}

// Goes through all accounts, online or not. The VIP value is tested again, because the wish was
// kept earlier and the value may have changed since.
static void beginDay(Answer& a) {
    for (const Player* p : a.world.accounts())
        if (p->kept<JoinsWar>().always && mayAlwaysJoin(*p) && !refusalToJoin(*p)) enlist(*p, a);
}

static void showNews(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) {
    // The refusal has to be tested first: it also covers players without a guild, for whom guildOf
    // would give null.
    data.flags[GuildNews::War] = !refusalToJoin(p) && !lineupOf(*guildOf(p), p.world).has(p.id);
    data.flags[GuildNews::WarRewards] = prestigeWaits(p);
}

// His red dot shows while he can sign up.
static void turn(const Period&, const Period& begun, Answer& a) {
    // Those who join automatically are entered before anyone is told, so their dot doesn't light
    // up for a sign-up already done.
    if (begun.is("signup")) beginDay(a);
    else if (!begun.is("closed")) return;
    for (const Player* p : a.world.online())
        if (guildOf(*p)) tellGuild(*p, a);
}

// ---- Moving

static bool moveBeast(WarLineup& lineup, const FamilyWarMakeData& from, const FamilyWarMakeData& to) {
    if (size_t(from.roleId) >= SSTableData::dataMap.size() || size_t(to.position) >= lineup.beasts.size()) return false;
    const auto place = lineup.beasts.begin() + to.position, before = std::ranges::find(lineup.beasts, from.roleId);
    if (before == lineup.beasts.end()) *place = from.roleId;
    else std::iter_swap(before, place);
    return true;
}

// Onto a taken place he changes with whoever stands there.
static bool moveMember(WarLineup& lineup, const FamilyWarMakeData& from, const FamilyWarMakeData& to) {
    std::vector<int32_t>*source = lineup.placesOf(from.lineupKind), *target = lineup.placesOf(to.lineupKind);
    if (!source || !target || target == &lineup.beasts || from.roleId == guildwar::nobody) return false;
    const auto he = std::ranges::find(*source, from.roleId);
    if (he == source->end()) return false;
    const bool fromVanguard = source == &lineup.vanguard, toVanguard = target == &lineup.vanguard;
    // Back to the vanguard means to its end, whatever position was asked for. The place he leaves
    // becomes empty.
    if (toVanguard && !fromVanguard) {
        *he = guildwar::nobody;
        target->push_back(from.roleId);
        return true;
    }
    if (size_t(to.position) >= target->size()) return false;
    // Another officer may have changed the places since he looked: then somebody else would be moved.
    if (to.roleId != guildwar::nobody && (*target)[size_t(to.position)] != to.roleId) return false;
    // A swap with an empty place brings nobody into the vanguard, which has no empty places, so
    // that entry is removed. With {7, 8}, moving 8 to an empty general's place leaves {7}; if 9
    // stood there, it leaves {7, 9}.
    std::iter_swap(he, target->begin() + to.position);
    if (fromVanguard) std::erase(lineup.vanguard, guildwar::nobody);
    return true;
}

static void move(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST& ask, Answer& a) {
    constexpr int32_t tooLate = 1, refused = -1;
    using Reply = STRUCT_NS_FAMILY_WAR_ASK_MAKE_LIST;
    const Guild* guild = guildRunBy(p);
    if (!guild) a.refuse(Reply{refused});
    else if (isTruce() || !guildWar.at(now()).is("signup")) a.refuse(Reply{tooLate});
    else {
        const bool beasts = ask.from.lineupKind == guildwar::Beasts;
        // The kind he comes from picks the function, so moveMember never gets the beasts as its
        // source and has to refuse them just as a target.
        const bool done = (beasts ? moveBeast : moveMember)(lineupToChange(*guild, a), ask.from, ask.to);
        done ? a.reply(Reply{}) : a.refuse(Reply{refused});
    }
    a.push(listOf(p, ask.from.lineupKind));    // after a refusal too: his list was out of date
}

ANSWERS(look, list, join, joinAlways, move)
HOOKS(afterRoleSync(tellAlways), completesGuildData(showNews), onPhase(guildWar, turn))

}    // namespace server
