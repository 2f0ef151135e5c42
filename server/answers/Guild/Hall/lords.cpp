#include "server/answers/Guild/Hall/lords.h"

#include "Classes/public/StaticData/GuildTables.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/citywar.h"
#include "server/whoIs.h"

#include <numeric>

namespace server {

// ---- Coming and going

int32_t Visit::secondsAgo() const { return std::max(now() - end, 0); }

// Each has his own time of day, and one in nine comes only on every third.
Visit lastVisitOf(int32_t lordId) {
    constexpr Seconds earliest = 6h, spread = 16h, stay = 3h;
    const Seconds hour = earliest + Seconds(Dice(uint64_t(lordId)).below(int(spread.count())));
    int32_t day = timeOn(today(), hour) <= now() ? today() : today() - 1;
    if (lordId % 9 == 0) day -= (day + lordId / 9) % 3;
    return {timeOn(day, hour), timeOn(day, hour + stay)};
}

void letLordsVisit(Answer& a) {
    const int32_t day = today(), midnight = timeOn(day);
    for (const auto& [id, guild] : guildsOf(a.world)) {
        bool visited = false;
        for (const auto& [roleId, member] : guild.members) {
            if (!isLord(roleId) || member.activity.byDay.contains(day) || lastVisitOf(roleId).start < midnight) continue;
            toChange(guild, a).members.at(roleId).activity.add(0);    // marks the day, whatever he does
            onLordVisits.run(roleId, guild, a);
            visited = true;
        }
        if (visited) tellMembers(guild, a);
    }
}

// ---- Lords in office

int32_t lordInOffice(const Guild& guild) {
    if (isLord(guild.leader())) return guild.leader();
    for (const auto& [id, member] : guild.members)
        if (isLord(id) && guilds::isOfficer(member.post)) return id;
    return 0;
}

// A player who leads has a day to do it himself.
static int32_t secondsToDecide(const Guild& guild) { return int32_t(Seconds(isLord(guild.leader()) ? 1min : 24h).count()); }

static void decide(int64_t guildId, Answer&);
static const Alarm decision{"guildapplicants", decide};

void remindLordInOffice(const Guild& guild, Answer& a) {
    if (!lordInOffice(guild) || guild.applicants.empty()) return;
    const auto first = std::ranges::min_element(guild.applicants, {}, [](const auto& entry) { return entry.second; });
    decision.set(a.world, guild.id, std::max(first->second + secondsToDecide(guild), now() + 1));
}

// Lords leave the last seat to players.
static bool hasSeatForLord(const Guild& guild) { return std::ssize(guild.members) + 1 < guild.level().memberLimit; }

// He takes everybody for whom there is room.
static void decide(int64_t guildId, Answer& a) {
    const Guild* guild = findIn(guildsOf(a.world), guildId);
    if (!guild || !lordInOffice(*guild)) return;
    for (const auto& [roleId, since] : std::map(guild->applicants)) {
        if (since + secondsToDecide(*guild) > now()) continue;
        toChange(*guild, a).applicants.erase(roleId);
        Player* p = a.world.player(roleId);
        if (p && (isLord(roleId) ? hasSeatForLord(*guild) : findSeat(roleId, *guild, a))) admit(*p, *guild, GuildPost::Member, a);
    }
    tellMembers(*guild, a);
    remindLordInOffice(*guild, a);
}

// ---- Lords who look for a guild

bool letLordApply(const Guild& guild, Answer& a) {
    constexpr size_t longestQueue = 20;
    if (guild.joinMode == JoinMode::Closed || !hasSeatForLord(guild) || guild.applicants.size() >= longestQueue) return false;
    std::vector<int32_t> free = rivalsOf(a.world);
    std::erase_if(free, [&](int32_t id) {
        const auto hasHim = [&](const auto& entry) { return entry.second.members.contains(id); };
        return isRobot(id) || guild.applicants.contains(id) || std::ranges::any_of(guildsOf(a.world), hasHim);
    });
    while (!free.empty()) {
        Player& lord = *a.world.player(a.dice.oneOf(free));
        std::erase(free, lord.id);
        if (lord.level() < guild.joinLevel) continue;
        if (guild.joinMode == JoinMode::Open) {
            admit(lord, guild, GuildPost::Member, a);
        } else {
            toChange(guild, a).applicants[lord.id] = now();
            remindLordInOffice(guild, a);
        }
        return true;
    }
    return false;
}

// Whom somebody has given a post goes last.
void letLordMakeRoom(const Guild& guild, Answer& a) {
    if (!guild.isFull()) return;
    std::pair<int32_t, int32_t> first;    // his post and id
    for (const auto& [roleId, member] : guild.members)
        if (isLord(roleId) && member.post != GuildPost::Leader && !isHeldByBattle(roleId, a.world))
            first = std::max(first, {member.post, roleId});
    if (const int32_t lord = first.second) release(whoIs(a.world, lord), guild, GuildEvent::Left, a);
}

bool findSeat(int32_t roleId, const Guild& guild, Answer& a) {
    if (!isLord(roleId)) letLordMakeRoom(guild, a);
    return !guild.isFull();
}

// ---- Their strength

static float strengthOf(const Player& p) {
    const std::vector<int32_t> all = rivalsOf(p.world);
    const int32_t power = powerOf(p);
    const auto equal = std::ranges::partition_point(all, [&](int32_t id) { return powerOf(*p.world.player(id)) > power; });
    return equal == all.end() ? 0 : rivalWithId(*equal)->inArms().strength;
}

float mightOf(const Guild& guild, const World& world) {
    constexpr size_t counted = 10;
    std::vector<float> all;
    for (const auto& [id, member] : guild.members)
        if (isLord(id)) all.push_back(rivalWithId(id).value().inArms().strength);
        else if (const Player* p = world.player(id)) all.push_back(strengthOf(*p));
    std::ranges::sort(all, std::greater<>());
    all.resize(std::min(all.size(), counted));
    return std::accumulate(all.begin(), all.end(), 0.f);
}

static void lordsApply(Answer& a) {
    for (const auto& [id, guild] : guildsOf(a.world)) {
        if (isLord(guild.leader())) continue;
        if (letLordApply(guild, a)) tellMembers(guild, a);
        else remindLordInOffice(guild, a);    // in a home of an earlier version nobody has done so
    }
}

// Whoever comes stays for three hours, so every second one finds him. After a year away, hourly calls would take a second more.
HOOKS(everyAlsoWhileOff(2h, letLordsVisit), everyAlsoWhileOff(1h, lordsApply))

}    // namespace server
