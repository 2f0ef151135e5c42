/*
 * Keeps the state of the guild war for a zone and moves it along with two timetables, one of the
 * day and one of the season. At signup the guilds are ranked by season score and neighbours are
 * paired; when the evening is over each paired guild gets a score, which the hooks of
 * onGuildWarEnds may alter before it is added. The start of the truce stores the podium, which has
 * to happen before the next season clears the scores. Prestige is kept with each player and
 * stamped with its season. The rankings are worked out afresh for each question.
 */
#include "server/answers/Guild/War/season.h"
#include "server/about.h"

#include "Classes/public/StaticData/GuildTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/goods.h"

namespace server {

namespace {

struct GuildSeason {
    // Stays -1 until the war has been set up in this zone; arrive goes by that.
    int32_t number{-1};
    std::map<int64_t, int32_t> scores;
    // A guild without an entry sits out. Whoever changes one side of a pair must change the other
    // too, or one guild points at another that doesn't point back.
    std::map<int64_t, int64_t> opponents;    // both ways
    STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON last;
    FIELDS(number, scores, opponents, last)
};

struct WarHero {
    // The season stamps the rest: heroOf takes a record of another season for an empty one.
    int32_t season{-1}, prestige{};
    std::vector<int32_t> taken;
    FIELDS(season, prestige, taken)
};

}    // namespace

KEPT(GuildSeason, "guildwar")
KEPT(WarHero, "warhero")

const Mode guildWar{"guildwar",
                    24h,
                    {{"signup", 0h},
                     {"closed", 20h},
                     {"vanguard", 20h + 30min, guildwar::Vanguard},
                     {"beasts", 20h + 35min, guildwar::Beasts},
                     {"generals", 20h + 40min, guildwar::Generals},
                     {"commander", 20h + 45min, guildwar::Commander},
                     {"over", 20h + 50min}}};
// The period is a day longer than the war, and the truce fills that last day, so it still has the
// number of the season it ends.
const Mode guildSeason{"guildseason", Days(guildwar::seasonDays + 1), {{"war", 0h}, {"truce", Days(guildwar::seasonDays)}}};

// The same hour as "vanguard" in guildWar; the two must change together.
int32_t tonight() { return timeOn(today(), 20h + 30min); }

// ---- Guilds

bool takesPart(const Guild& guild) {
    // Three days are 259200 seconds; a guild founded exactly that long ago takes part.
    constexpr Seconds youth = Days(3);
    return guild.level().id >= guilds::levelForWar && guild.founded + int32_t(youth.count()) <= now();
}

// The kept id is looked up among the guilds of now, so an opponent that has dissolved gives null
// though its id is still in the map.
const Guild* opponentOf(const Guild& guild, const World& world) {
    return findIn(guildsOf(world), valueIn(world.kept<GuildSeason>().opponents, guild.id));
}

int32_t warScoreOf(const Guild& guild, const World& world) { return valueIn(world.kept<GuildSeason>().scores, guild.id); }

// The pointers lead into the world's own guilds, so the ranking is for use at once and not for
// keeping.
std::vector<const Guild*> warRanking(const World& world) {
    std::vector<const Guild*> ranking;
    for (const auto& [id, guild] : guildsOf(world))
        if (takesPart(guild)) ranking.push_back(&guild);
    // Score decides, then exp, then the lower id, so no two guilds tie and the order is the same
    // each time. With 90 points each, a guild of 700 exp stands before one of 500.
    std::ranges::sort(ranking, [&](const Guild* a, const Guild* b) {
        const int32_t scoreA = warScoreOf(*a, world), scoreB = warScoreOf(*b, world);
        return scoreA != scoreB ? scoreA > scoreB : a->exp != b->exp ? a->exp > b->exp : a->id < b->id;
    });
    return ranking;
}

static bool isIdle(const Guild* guild, const World& world) { return accountsIn(*guild, world).empty(); }

// When their number is odd, one has no opponent: the last of those without players.
static void pairGuilds(World& world) {
    std::vector<const Guild*> ranking = warRanking(world);
    // Searched from the back, so the lowest idle guild is found.
    const auto last = std::ranges::find_if(ranking.rbegin(), ranking.rend(), [&](const Guild* g) { return isIdle(g, world); });
    // The base of a reverse iterator lies one behind its element, hence the std::next. Of A to E
    // with C and D idle, D goes, and A meets B and C meets E. If none is idle, the loop below
    // leaves out the last guild.
    if (ranking.size() % 2 && last != ranking.rend()) ranking.erase(std::next(last).base());
    auto& opponents = world.kept<GuildSeason>().opponents;
    opponents.clear();
    // Starting at 1 makes no pair of an empty ranking or of a single guild.
    for (size_t i = 1; i < ranking.size(); i += 2) {
        opponents[ranking[i - 1]->id] = ranking[i]->id;
        opponents[ranking[i]->id] = ranking[i - 1]->id;
    }
}

// Looks from the bottom of the ranking for a guild that sits out, and failing that splits a pair
// in which both are idle. When neither exists the late guild stays without an opponent.
void findOpponentFor(const Guild& late, World& world) {
    if (!takesPart(late) || opponentOf(late, world)) return;
    const std::vector<const Guild*> ranking = warRanking(world);
    // The late guild has no opponent itself and would otherwise be found as its own.
    const auto sitsOut = [&](const Guild* guild) { return guild != &late && !opponentOf(*guild, world); };
    const auto isUnwatched = [&](const Guild* guild) {
        const Guild* opponent = opponentOf(*guild, world);
        return opponent && isIdle(guild, world) && isIdle(opponent, world);
    };
    auto found = std::ranges::find_if(ranking.rbegin(), ranking.rend(), sitsOut);
    if (found == ranking.rend()) found = std::ranges::find_if(ranking.rbegin(), ranking.rend(), isUnwatched);
    if (found == ranking.rend()) return;

    auto& opponents = world.kept<GuildSeason>().opponents;
    // When a pair is split, the third guild must lose its entry, or it would still point at the
    // one taken from it. This has to come before the new entries, which overwrite the way to it.
    // If X leaves Y for L, the entry of Y goes, and L and X point at each other.
    if (const Guild* left = opponentOf(**found, world)) opponents.erase(left->id);
    opponents[late.id] = (*found)->id;
    opponents[(*found)->id] = late.id;
}

// ---- Members

// A lord fights every evening, the better ones with more success.
static int32_t prestigeOfLord(const Player& p, float strength) {
    // Only whole days count, so 3 days and 5 hours give 3. The cap holds the number still during
    // the truce.
    const int32_t day =
        std::min((now() - guildSeason.startOf(warSeason())) / int32_t(Seconds(Days(1)).count()), guildwar::seasonDays);
    return day * guildwar::prestige(p.level(), guildwar::forSigningUp + guildwar::forGeneralsWin * strength);
}

// Returns a copy and stores nothing. A record of an old season is thus reset only when addPrestige
// or notePrestigeTaken writes the copy back.
static WarHero heroOf(const Player& p) {
    const WarHero& his = p.kept<WarHero>();
    return his.season == warSeason() ? his : WarHero{.season = warSeason()};
}

// A lord's prestige is computed from the date and his strength, a player's is read from his
// record.
int32_t prestigeOf(const Player& p) {
    const std::optional<Rival> lord = rivalWithId(p.id);
    return lord ? prestigeOfLord(p, lord->strength) : heroOf(p).prestige;
}

void addPrestige(Player& p, int32_t amount, Answer& a) {
    WarHero his = heroOf(p);
    // The whole record is written back, so the first prestige of a season also drops the rewards
    // taken in the one before.
    his.prestige += amount;
    p.kept<WarHero>() = his;
    give(p, {inBag(guildwar::meritItem, amount)}, a);
}

std::vector<int32_t> prestigeTakenBy(const Player& p) { return heroOf(p).taken; }

// Appends without looking for the reward first; one noted twice is listed twice.
void notePrestigeTaken(Player& p, int32_t reward) {
    WarHero his = heroOf(p);
    his.taken.push_back(reward);
    p.kept<WarHero>() = his;
}

// ---- Rankings

static CSFamilyWarRankFamilyData guildRecord(const Guild& guild, const World& world) {
    const Player* leader = world.player(guild.leader());
    return {.flagWord = guild.flagWord,
            .guildName = guild.name,
            .leaderName = leader ? leader->name() : "",
            .guildExp = guild.exp,
            .score = warScoreOf(guild, world)};
}

static CSFamilyWarRankRoleData memberRecord(const Player& p) {
    auto member = about<CSFamilyWarRankRoleData>(p);
    // This field carries the head frame; the prestige itself goes into score.
    member.prestigeId = profileOf(p).headFrameId;
    member.score = prestigeOf(p);
    return member;
}

static std::vector<const Player*> memberRanking(const World& world) {
    // Each prestige is worked out once and kept beside its player, so that sorting needn't compute
    // it at every comparison.
    std::vector<std::pair<int32_t, const Player*>> scores;
    for (const auto& [id, guild] : guildsOf(world)) {
        if (!takesPart(guild)) continue;
        // Members whom the world doesn't know, and those with no prestige, are left out.
        for (const auto& [roleId, member] : guild.members)
            if (const Player* p = world.player(roleId))
                if (const int32_t prestige = prestigeOf(*p)) scores.emplace_back(prestige, p);
    }
    std::ranges::sort(scores, [](const auto& a, const auto& b) {
        return a.first != b.first ? a.first > b.first : a.second->id < b.second->id;
    });
    std::vector<const Player*> ranking;
    for (const auto& [prestige, p] : scores) ranking.push_back(p);
    return ranking;
}

static void tellGuildRanks(const Player& p, Answer& a) {
    STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY reply;
    const Guild* own = guildOf(p);
    for (const Guild* guild : warRanking(a.world)) {
        // Taken before the guild is added, so the best has rank 0. A guild that doesn't take part
        // isn't met here, and ownRank keeps its default.
        if (guild == own) reply.ownRank = int32_t(reply.guilds.size());
        reply.guilds.push_back(guildRecord(*guild, a.world));
    }
    if (own) reply.own = guildRecord(*own, a.world);
    a.reply(reply);
}

static void tellMemberRanks(const Player& p, Answer& a) {
    constexpr size_t listed = 500;
    STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE reply{.own = memberRecord(p)};
    for (const Player* member : memberRanking(a.world)) {
        // Whoever stands behind the first 500 isn't met by the loop and gets no rank, but his own
        // record is in the reply all the same.
        if (reply.members.size() == listed) break;
        if (member == &p) reply.ownRank = int32_t(reply.members.size());
        reply.members.push_back(memberRecord(*member));
    }
    a.reply(reply);
}

// One record asks for three things, by its id.
static void askRanks(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_LAST_SEASON&, Answer& a) {
    if (a.id == MessageId::GuildWarGuildRanks) return tellGuildRanks(p, a);
    if (a.id == MessageId::GuildWarMemberRanks) return tellMemberRanks(p, a);
    a.reply(std::as_const(a.world).kept<GuildSeason>().last);
}

ANSWERS(askRanks)

// ---- The days

static STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON podium(const World& world) {
    STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON podium;
    if (const auto guilds = warRanking(world); !guilds.empty()) podium.champion = guildRecord(*guilds.front(), world);
    const auto members = memberRanking(world);
    // Stops at the shorter of the two, so places without a member keep their defaults.
    for (size_t i = 0; i < std::size(podium.members) && i < members.size(); ++i) podium.members[i] = memberRecord(*members[i]);
    return podium;
}

// What a guild of such might brings home from an evening that nobody watches.
static int32_t usualScore(float might, Answer& a) { return int32_t(might * 8) + a.dice.below(12); }

static void beginDay(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("signup")) return;
    GuildSeason& season = a.world.kept<GuildSeason>();
    // Everything starts anew except the podium of the season before, which must be carried over.
    // The reset comes before the pairing, which reads the scores: on the first day all are equal
    // and exp decides.
    if (season.number != warSeason()) season = {.number = warSeason(), .last = season.last};
    pairGuilds(a.world);
}

static void endDay(const Period&, const Period& begun, Answer& a) {
    // The day's timetable runs on through the truce, but its evening brings no score.
    if (!begun.is("over") || isTruce()) return;
    // The evening's scores are gathered apart from the season's, so that the hooks can still
    // change them. Only guilds in the pairing get one, and those that have dissolved are skipped.
    std::map<int64_t, int32_t> scores;
    for (const auto& [guild, opponent] : std::as_const(a.world).kept<GuildSeason>().opponents)
        if (const Guild* found = findIn(guildsOf(a.world), guild)) scores[guild] = usualScore(mightOf(*found, a.world), a);
    onGuildWarEnds.run(scores, a);
    // Only after the hooks, or what they change would be lost.
    for (const auto& [guild, score] : scores) a.world.kept<GuildSeason>().scores[guild] += score;
}

static void endSeason(const Period&, const Period& begun, Answer& a) {
    if (begun.is("truce")) a.world.kept<GuildSeason>().last = podium(a.world);
}

// A zone begins in the middle of a season, and there was one before it.
static void arrive(Player&, Answer& a) {
    // Once the number is set, later logins end here.
    if (std::as_const(a.world).kept<GuildSeason>().number >= 0) return;
    GuildSeason& season = a.world.kept<GuildSeason>();
    season.number = warSeason();
    // The mights are used for both seasons made up below.
    std::map<int64_t, float> mights;    // working one out takes long
    for (const auto& [id, guild] : guildsOf(a.world))
        if (takesPart(guild)) mights[id] = mightOf(guild, a.world);
    // Clears first, so the second call replaces the season before instead of adding to it.
    const auto fight = [&](int32_t evenings) {
        season.scores.clear();
        for (const auto& [id, might] : mights)
            for (int32_t i = 0; i < evenings; ++i) season.scores[id] += usualScore(might, a);
    };
    // The order matters: a full season is made up, its podium is kept, and only then come the
    // scores of the running one.
    fight(guildwar::seasonDays);
    season.last = podium(a.world);
    // The records carry the prestige of the running season, so it is replaced by one that follows
    // from the level, and the places must be sorted again.
    for (CSFamilyWarRankRoleData& member : season.last.members) member.score = guildwar::prestige(member.level, 300);
    std::ranges::stable_sort(season.last.members, std::greater<>(), &CSFamilyWarRankRoleData::score);
    // Today's evening isn't counted: on the third day the difference is 2, and two evenings are
    // fought. The cap matters once the war days are over.
    fight(std::min(today() - dayOf(guildSeason.startOf(season.number)), guildwar::seasonDays));
    // Last, because it ranks by the scores just made.
    pairGuilds(a.world);
}

// Both daily hooks hear of the phases of guildWar and pick their own by name.
HOOKS(onLogin(arrive), onPhase(guildWar, beginDay), onPhase(guildWar, endDay), onPhase(guildSeason, endSeason))

}    // namespace server
