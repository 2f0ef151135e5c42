// The store of guilds, and what members hear of theirs.
#include "server/guilds.h"
#include "server/Deeds.h"
#include "server/about.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/Founded.h"
#include "server/Orders.h"
#include "server/answers/Guild/Hall/lords.h"

namespace server {

namespace {

struct Guilds : Founded<Guild> {};

}    // namespace

KEPT(Guilds, "guilds")

// ---- One guild

constexpr int32_t daysOfAWeek = 7;

void WeekOfGains::add(int32_t amount) {
    // Keeps seven days with today: on day 100 everything up to 93 goes and 94 to 100 stay.
    byDay.erase(byDay.begin(), byDay.upper_bound(server::today() - daysOfAWeek));
    // An amount of 0 still creates the entry for today. The lords' visits use that as their mark.
    byDay[server::today()] += amount;
}

int32_t WeekOfGains::today() const { return valueIn(byDay, server::today()); }

int32_t WeekOfGains::sum() const {
    int32_t total = 0;
    // Applies the week's limit again, because add() trims only when something is gained, and
    // somebody idle still has old days stored.
    for (auto day = byDay.upper_bound(server::today() - daysOfAWeek); day != byDay.end(); ++day) total += day->second;
    return total;
}

// An outsider gets Member too, so this doesn't prove that he belongs to the guild.
int32_t Guild::postOf(const Player& p) const {
    const GuildMember* member = findIn(members, p.id);
    return member ? member->post : GuildPost::Member;
}

// 0 means that nobody leads, as in a new guild before its first admit().
int32_t Guild::leader() const {
    for (const auto& [roleId, member] : members)
        if (member.post == GuildPost::Leader) return roleId;
    return 0;
}

// The level isn't stored but follows from exp, so whoever changes exp changes the level with it.
// The fallback is static because a reference to it is returned.
const FamilyTableData& Guild::level() const {
    static const FamilyTableData none;
    const FamilyTableData* row = RoleAssist::getFamilyDataByExp(exp);
    return row ? *row : none;
}

bool Guild::isFull() const { return std::ssize(members) >= level().memberLimit; }

bool Guild::hasOpened(BuildingType feature) const {
    return level().id >= FunctionInterface::getOpenCampGateByBuildingType(feature).guildLevel;
}

void Guild::note(int32_t event, std::vector<std::string> texts) {
    // A full log loses its oldest entry before the new one is added.
    constexpr size_t longestLog = 60;
    if (log.size() >= longestLog) log.erase(log.begin());
    log.push_back({now(), event, std::move(texts)});
}

// ---- Finding and changing

const std::map<int64_t, Guild>& guildsOf(const World& world) { return world.kept<Guilds>().byId; }

// Searches all guilds, as the player himself holds no link to his. The pointer leads into the
// store and dangles once release() has removed an emptied guild.
const Guild* guildOf(const Player& p) {
    for (const auto& [id, guild] : guildsOf(p.world))
        if (guild.members.contains(p.id)) return &guild;
    return nullptr;
}

const Guild* guildLedBy(const Player& p) {
    const Guild* guild = guildOf(p);
    return guild && guild->postOf(p) == GuildPost::Leader ? guild : nullptr;
}

const Guild* guildRunBy(const Player& p) {
    const Guild* guild = guildOf(p);
    return guild && guilds::isOfficer(guild->postOf(p)) ? guild : nullptr;
}

// The way from a guild that was only looked up to one that may be written. at() throws if the
// guild is no longer in the store.
Guild& toChange(const Guild& guild, Answer& a) { return a.world.kept<Guilds>().byId.at(guild.id); }

std::vector<Player*> accountsIn(const Guild& guild, const World& world) {
    std::vector<Player*> found;
    // Members are sorted by id and accounts begin at firstAccountId, so starting there skips the
    // lords below it.
    for (auto member = guild.members.lower_bound(Worlds::firstAccountId); member != guild.members.end(); ++member)
        if (Player* p = world.player(member->first)) found.push_back(p);
    return found;
}

Guild& newGuild(World& world) {
    Guild& guild = world.kept<Guilds>().add(world);
    guild.founded = now();
    return guild;
}

// He is a member before the hooks run and before anybody is told, so all of them already see him
// inside.
void admit(Player& p, const Guild& joined, int32_t post, Answer& a) {
    Guild& guild = toChange(joined, a);
    // Replaces the entry as a whole, so contribution and activity begin at zero.
    guild.members[p.id] = {.post = post};
    guild.note(GuildEvent::Joined, {p.name()});
    for (auto& [id, asked] : a.world.kept<Guilds>().byId)
        if (asked.applicants.erase(p.id) && id != guild.id) tellMembers(asked, a);
    onGuildJoined.run(p, guild, a);
    did(p, Deed::GuildJoin, 1, a);
    tellMembers(guild, a);
}

void release(Player& p, const Guild& left, int32_t event, Answer& a) {
    Guild& guild = toChange(left, a);
    // Runs while he is still a member, so that the hooks can look up his entry; it is gone right
    // after.
    onGuildLeft.run(p, guild, a);
    guild.members.erase(p.id);
    guild.note(event, {p.name()});
    // He has to be told separately, since tellMembers() no longer reaches him.
    tellGuild(p, a);
    if (event == GuildEvent::Expelled) {
        Answer his = a.to(p);
        onExpelled.run(p, his);
    }
    tellMembers(guild, a);
    // The last one out dissolves the guild. This must come last, and the caller's own reference or
    // pointer to the guild dangles afterwards.
    if (const int64_t id = guild.id; guild.members.empty()) a.world.kept<Guilds>().byId.erase(id);
}

// The contributor must be a member, or at() throws. Activity and funds grow in full; only exp has
// a daily limit.
int32_t contribute(Guild& guild, int32_t roleId, int32_t activity, int32_t exp) {
    GuildMember& member = guild.members.at(roleId);
    member.contribution += activity;
    member.activity.add(activity);
    guild.activity.add(activity);
    countOn(guild.funds, activity);

    const FamilyTableData& before = guild.level();
    // With a limit of 1000 and 950 gained today, an offer of 100 brings 50. If the limit is
    // already passed, it brings 0. exp must not be negative, as clamp needs its bounds in order.
    const int32_t gained = std::clamp(before.dailyExp - guild.expGains.today(), 0, exp);
    countOn(guild.exp, gained);
    guild.expGains.add(gained);
    // before refers to a row of the table, not to the guild, so it still shows the old level here.
    // A jump over several levels leaves one entry, for the last.
    if (guild.level().id > before.id) guild.note(GuildEvent::LevelReached, {std::to_string(guild.level().id)});
    return gained;
}

// ---- Telling

CSFamilyCommon summaryOf(const Guild& guild) {
    return {.guildId = guild.id,
            .name = guild.name,
            .flagWord = guild.flagWord,
            .exp = guild.exp,
            .joinMode = guild.joinMode,
            .joinLevel = guild.joinLevel,
            .memberCount = int32_t(guild.members.size()),
            .funds = guild.funds,
            .applicantCount = int32_t(guild.applicants.size()),
            .groupId = int32_t(guild.id),
            .activity = guild.activity.today(),
            .expToday = guild.expGains.today()};
}

static int32_t secondsAway(const Player& p) {
    if (isLord(p.id)) return lastVisitOf(p.id).secondsAgo();
    // 0 stands for online, so somebody who has left this very second counts as one second away.
    return p.world.isOnline(p) ? 0 : std::max(now() - lastSeen(p), 1);
}

CSFamilyerData asMember(const Player& p) {
    const Guild* guild = guildOf(p);
    const GuildMember member = guild ? guild->members.at(p.id) : GuildMember();
    auto shown = about<CSFamilyerData>(p);
    shown.post = member.post;
    shown.contribution = member.contribution;
    shown.offlineSeconds = secondsAway(p);
    shown.weekActivity = member.activity.sum();
    return shown;
}

std::vector<CSFamilyerData> membersOf(const Guild& guild, const World& world) {
    std::vector<CSFamilyerData> list;
    for (const auto& [roleId, member] : guild.members)
        if (const Player* p = world.player(roleId)) list.push_back(asMember(*p));
    return list;
}

static STRUCT_NS_FAMILY_ASK_FAMILY_DATA dataOf(const Player& p) {
    constexpr Seconds untilTheWar = Days(3) - 1s;    // the hall would read three whole days as four
    STRUCT_NS_FAMILY_ASK_FAMILY_DATA data{.post = GuildPost::Member};
    if (const Guild* guild = guildOf(p)) {
        data.guild = {summaryOf(*guild), guild->notice};
        data.guild.common.groupKey = guild->groupKey;    // no business of those who only list the guild
        data.guild.common.groupName = guild->groupName;
        data.post = guild->postOf(p);
        // Runs from 259199 seconds at the founding down to 0 and stays there.
        data.warSeconds = std::max(guild->founded + int32_t(untilTheWar.count()) - now(), 0);
    }
    // The hooks run without a guild too, so they mustn't take one for granted.
    completesGuildData.run(p, data);
    return data;
}

void tellGuild(const Player& p, Answer& a) { a.to(p).push(dataOf(p)); }

void tellMembers(const Guild& guild, Answer& a) {
    for (const Player* p : accountsIn(guild, a.world))
        if (a.world.isOnline(*p)) tellGuild(*p, a);
}

static void askOwn(const Player& p, const STRUCT_NC_FAMILY_ASK_FAMILY_DATA&, Answer& a) { a.reply(dataOf(p)); }

// Also without a guild: after a broken line the game may still hold the one that has expelled him meanwhile.
static void tellAtLogin(const Player& p, Answer& a) { a.push(dataOf(p)); }

// His news are others, once all features have begun the day.
constexpr const char* afterAllOthers = "the guild's new day";
static void newDay(Player& p, Answer& a) {
    if (guildOf(p)) tellGuild(p, a);
}

static void setExp(Player& p, const Words& words, Answer& a) {
    const Guild* guild = guildOf(p);
    if (!guild) throw BadOrder("he has no guild");
    // A negative number counts as 0. The level needs no change of its own, as it is worked out
    // from exp.
    toChange(*guild, a).exp = std::max(words.number(0), 0);
    tellMembers(*guild, a);
}

ANSWERS(askOwn)
HOOKS(afterRoleSync(tellAtLogin), onNewDay(newDay, afterAllOthers))
static const Orders orders{{"guildexp", "N", setExp}};

}    // namespace server
