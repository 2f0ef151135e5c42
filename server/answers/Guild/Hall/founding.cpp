// The guilds with which a zone begins, and the sample account that leads one of them.
#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/answers/Guild/Hall/texts.h"
#include "server/worldfiles.h"

namespace server {

namespace {

// One entry of the world list "guilds". It says only how many lords the guild gets; which ones is
// settled when they are shared out.
struct FirstGuild {
    std::string name, flagWord;
    int32_t exp{}, joinMode{}, joinLevel{}, lords{};
    std::string notice;
    std::vector<csFamilyLogData> log;    // its times count back from now
    FIELDS(name, flagWord, exp, joinMode, joinLevel, lords, notice, log)
};

// Only in a sample, and only until his first login.
struct Leads {
    std::string guild;
    int32_t applicants{};
    FIELDS(guild, applicants)
};

}    // namespace

KEPT(Leads, "leads")

// Roughly the strongest first, so that the first guilds are the best, and yet each has all kinds.
static std::vector<int32_t> lordsToShareOut(const World& world, Dice& dice) {
    constexpr int blur = 120;
    std::multimap<int, int32_t> byRank;
    // Each lord's place is raised by 0 to 119. Place 0 can thus fall behind place 100, but not
    // behind place 200, which stays at 200 or more. The multimap keeps lords who land on the same
    // number.
    for (const int32_t id : rivalsOf(world))
        if (!isRobot(id)) byRank.emplace(int(byRank.size()) + dice.below(blur), id);
    std::vector<int32_t> lords;
    for (const auto& [rank, id] : byRank) lords.push_back(id);
    return lords;
}

// The lower id is the stronger lord, and gets the higher post.
static void enrol(Guild& guild, std::span<const int32_t> lords, Dice& dice) {
    constexpr int lordsPerElite = 8, pastDays = 6, activityOfAGift = 10, expOfAGift = 20;
    // All are entered before posts are given out, because the map then sorts them by id and the
    // loop below relies on that order.
    for (const int32_t id : lords) guild.members[id];
    int rank = 0;
    for (auto& [id, member] : guild.members) {
        // The rank itself serves as the post down to the strategist. After him one in eight
        // becomes elite: of 16 lords, the next two.
        const bool elite = rank <= GuildPost::Strategist + std::ssize(lords) / lordsPerElite;
        member.post = rank <= GuildPost::Strategist ? rank : elite ? GuildPost::Elite : GuildPost::Member;
        ++rank;
        const int eagerness = dice.between(1, 4);
        // Today is left out on purpose: letLordsVisit() skips whoever has an entry for today, and
        // these lords would then not donate on the first day.
        for (int32_t day = today() - pastDays; day < today(); ++day) {
            const int gifts = dice.below(eagerness + 1);
            member.activity.byDay[day] = gifts * activityOfAGift;
            guild.expGains.byDay[day] += gifts * expOfAGift;
        }
        // sum() covers seven days with today, so all six days filled above count.
        member.contribution = member.activity.sum() * dice.between(2, 9);
    }
}

static void foundFirstGuilds(Answer& a) {
    // Seeded with the zone, so the same zone with the same lords comes out the same each time.
    Dice dice(uint64_t(a.world.zone));
    const std::vector<int32_t> all = lordsToShareOut(a.world, dice);
    std::span<const int32_t> free = all;
    for (FirstGuild& first : readWorldList<FirstGuild>("guilds")) {
        // An entry that asks for no lords, or for more than are left, is passed over; a smaller
        // one after it can still be founded.
        if (first.lords < 1 || first.lords > std::ssize(free)) continue;
        Guild& guild = newGuild(a.world);
        // The assignment replaces the whole guild, so the id that newGuild() gave must be carried
        // over, or toChange() would look under a wrong key.
        guild = {.id = guild.id,
                 .name = first.name,
                 .flagWord = first.flagWord,
                 .notice = first.notice,
                 .exp = first.exp,
                 .joinMode = first.joinMode,
                 .joinLevel = first.joinLevel,
                 .founded = zoneOpened(a.world),
                 .log = first.log,
                 .funds = first.exp / 20};
        for (csFamilyLogData& event : guild.log) event.time += now();
        enrol(guild, free.first(size_t(first.lords)), dice);
        // The next guild starts where this one ended, so no lord gets into two.
        free = free.subspan(size_t(first.lords));
    }
}

static void takeTheLead(Player& p, const Leads& leads, Answer& a) {
    const Guild* found = guildWith(&Guild::name, leads.guild, a.world);
    if (!found || found->isFull() || !isLord(found->leader())) return;
    Guild& guild = toChange(*found, a);
    // The lord steps down before the player is admitted, since leader() returns the first one it
    // finds and there must not be two.
    guild.members.at(guild.leader()).post = GuildPost::Elite;
    // admit() notes the newcomer and may push out the oldest entry for it, so the log is put back
    // whole afterwards.
    const auto log = guild.log;
    admit(p, guild, GuildPost::Leader, a);
    guild.log = log;    // he has been there for years
    for (int i = 0; i < leads.applicants; ++i) letLordApply(guild, a);
    tellMembers(guild, a);
}

static void arrive(Player& p, Answer& a) {
    if (guildsOf(a.world).empty()) {
        foundFirstGuilds(a);
        letLordsVisit(a);
    }
    // The exchange empties Leads before the call, so the attempt is made once, even if
    // takeTheLead() turns back. It has to follow the founding, which creates the guild it looks
    // for.
    if (!std::as_const(p).kept<Leads>().guild.empty()) takeTheLead(p, std::exchange(p.kept<Leads>(), {}), a);
}

HOOKS(onLogin(arrive))

}    // namespace server
