// The evenings' reports: the fights are decided when the line-up closes, and told one by one. Each can be watched until the next
// evening begins.
#include "base/Lookup.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/answers/Guild/War/match.h"

namespace server {

namespace {

// Only of guilds whose players come.
struct WarMatches {
    // closeLineups cuts this down to yesterday and today, which are the days that can be asked
    // for.
    std::map<int32_t, std::vector<WarMatch>> byDay;
    FIELDS(byDay)
};

// A match as one of its guilds sees it.
struct View {
    // Points into the list of one day. A match added to that day may move the list, so a View is
    // fetched after fightTonight and not kept across it.
    const WarMatch* match = nullptr;
    bool fromTheRight = false;
    explicit operator bool() const { return match; }
    const WarTeam& own() const { return fromTheRight ? match->right : match->left; }
    const WarTeam& other() const { return fromTheRight ? match->left : match->right; }
};

enum Refusal : int32_t { NoGuild = -1, TooYoung = -2, NoReport = -3, TonightHasBegun = -4 };

}    // namespace

KEPT(WarMatches, "warmatches")

// A player fights for it, or may want to see how it fights. The scores of all others follow from their power.
static bool isWatched(const Guild& guild, const World& world) {
    constexpr auto absence = int32_t(Seconds(Days(2)).count());
    const WarLineup lineup = lineupOf(guild, world);
    // One account is enough: it stands in the line-up or was seen within the last two days.
    return std::ranges::any_of(accountsIn(guild, world),
                               [&](const Player* p) { return lineup.has(p->id) || lastSeen(*p) + absence > now(); });
}

static View matchOf(const Guild& guild, int32_t day, const World& world) {
    // A guild has at most one match a day, because fightTonight adds none where this finds one. So
    // the first hit is the right one, and an empty View means there is none.
    if (const auto* matches = findIn(world.kept<WarMatches>().byDay, day))
        for (const WarMatch& match : *matches) {
            if (match.left.guild == guild.id) return {&match};
            if (match.right.guild == guild.id) return {&match, true};
        }
    return {};
}

static void fightTonight(const Guild& guild, int32_t day, Answer& a) {
    const Guild* opponent = opponentOf(guild, a.world);
    // Makes repeated calls harmless: the opponent's turn in closeLineups, or a second report,
    // finds the match and leaves it alone.
    if (!opponent || matchOf(guild, day, a.world)) return;
    // An evening that is made up later leaves the line-ups open, as they are meant for tonight by
    // then.
    if (day == today())
        for (const Guild* one : {&guild, opponent}) closeLineup(*one, a);
    a.world.kept<WarMatches>().byDay[day].push_back(fightMatch(guild, *opponent, day, a.world));
}

// ---- The report

static bool hasBegun() { return !isTruce() && now() >= tonight(); }
static int32_t fightNow() { return guildWar.at(now()).number; }    // 0: none
// The fights are numbered in the order in which they run. While number 3 runs, 1 and 2 are over;
// when the evening has begun and none runs any more, all are.
static bool isOver(int32_t kind) { return hasBegun() && (!fightNow() || kind < fightNow()); }

static STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM itemOf(const Guild* guild, const World& world) {
    // Without an opponent that side of the report stays empty.
    if (!guild) return {};
    const Player* leader = world.player(guild->leader());
    return {.guildName = guild->name,
            .flagWord = guild->flagWord,
            .name = leader ? leader->name() : "",
            .guildExp = guild->exp,
            .score = warScoreOf(*guild, world)};
}

// It may have dissolved since.
static STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM opponentIn(const View& view, const World& world) {
    const WarTeam& other = view.other();
    // A guild that still exists is shown as it is today. Otherwise the name, flag, leader and exp
    // come from the copy in the match, without a score.
    if (const Guild* guild = findIn(guildsOf(world), other.guild)) return itemOf(guild, world);
    return {.guildName = other.name, .flagWord = other.flagWord, .name = other.leader, .guildExp = other.exp};
}

static void addScores(STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM& item, const WarMatch& match, bool ofLeft) {
    // The index is the kind of the fight, which begins with guildwar::Vanguard, so place 0 stays
    // empty. The order here must be that of the kinds.
    int32_t* const scores[] = {nullptr, &item.vanguardScore, &item.beastScore, &item.generalsScore, &item.commanderScore};
    // The whole match is decided already, so what isn't over must be held back: its field keeps
    // its default.
    for (int32_t kind = guildwar::Vanguard; kind <= guildwar::kinds; ++kind)
        if (isOver(kind)) *scores[kind] = match.score(ofLeft, kind);
}

// He learns of a fight's duels once it is over, and of yesterday's until tonight begins.
static int32_t toldDay() { return hasBegun() ? today() : today() - 1; }

// An evening that nobody was there for is made up when somebody asks for it.
static View yesterdaysMatch(const Guild& guild, Answer& a) {
    // Once tonight has begun, yesterday is no longer told, and report answers TonightHasBegun.
    if (toldDay() == today()) return {};
    // If the season starts today, yesterday lay before it and had no fights, so none may be made
    // up.
    const bool wasTruce = dayOf(guildSeason.startOf(warSeason())) == today();
    if (!wasTruce) fightTonight(guild, toldDay(), a);
    return matchOf(guild, toldDay(), a.world);
}

static void report(Player& p, const STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_REQUEST& ask, Answer& a) {
    constexpr int32_t running = -1;
    using Reply = STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild || !takesPart(*guild)) return a.refuse(Reply{.yesterday = ask.yesterday, .result = guild ? TooYoung : NoGuild});
    if (ask.yesterday) {
        const View view = yesterdaysMatch(*guild, a);
        // The empty View has two reasons, and the hour tells them apart.
        if (!view) return a.refuse(Reply{.yesterday = true, .result = hasBegun() ? TonightHasBegun : NoReport});
        return a.reply(Reply{.yesterday = true, .leftItem = itemOf(guild, a.world), .rightItem = opponentIn(view, a.world)});
    }
    const Guild* opponent = isTruce() ? nullptr : opponentOf(*guild, a.world);    // the next season has others
    Reply reply{.leftItem = itemOf(guild, a.world), .rightItem = itemOf(opponent, a.world)};
    // The first day of the next season, at the hour at which tonight() falls today.
    const int32_t nextSeason = guildSeason.startOf(warSeason() + 1) + (tonight() - timeOn(today()));
    // Stays at -1 for the rest of the evening, even after the last fight. In a truce hasBegun is
    // false, so the start of the next season is told then.
    reply.startTime = hasBegun() ? running : isTruce() ? nextSeason : tonight();
    if (hasBegun()) {
        fightTonight(*guild, today(), a);    // nobody may have watched the guild when the evening began
        reply.warType = fightNow();
        reply.secondsLeft = fightNow() ? guildWar.at(now()).secondsLeft() : 0;
    }
    // Comes after fightTonight, which may just have added the match. The opponent in the match
    // replaces the one looked up above.
    if (const View view = matchOf(*guild, today(), a.world)) {
        reply.rightItem = opponentIn(view, a.world);
        // His own guild is shown on the left, whichever side of the match it has. Seen from the
        // right, leftItem gets the right team's scores and rightItem the left's.
        addScores(reply.leftItem, *view.match, !view.fromTheRight);
        addScores(reply.rightItem, *view.match, view.fromTheRight);
    }
    a.reply(reply);
}

static View toldTo(const Player& p, int32_t kind, const World& world) {
    const Guild* guild = guildOf(p);
    // The gate for both details and watch. Before the evening begins, all of yesterday's kinds
    // pass; afterwards only those of today's that are over, so no result is given away early.
    const bool told = guild && (toldDay() < today() || isOver(kind));
    return told ? matchOf(*guild, toldDay(), world) : View();
}

static void details(Player& p, const STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE;
    const View view = toldTo(p, ask.warType, a.world);
    if (!view) return a.reply(Reply{.warType = ask.warType});
    Reply reply{.warType = ask.warType,
                .hasData = true,
                .leftGuildName = view.own().name,
                .leftFlagWord = view.own().flagWord,
                .leftGuildExp = view.own().exp,
                .rightGuildName = view.other().name,
                .rightFlagWord = view.other().flagWord,
                .rightGuildExp = view.other().exp};
    // The index counts within this kind. watch takes the same number as fightIndex and looks it up
    // in the same list.
    for (int32_t index = 0; const WarDuel* duel : view.match->duelsOf(ask.warType))
        reply.fights.push_back(view.match->record(*duel, index++, view.fromTheRight));
    a.reply(reply);
}

static void watch(Player& p, const STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE;
    const View view = toldTo(p, ask.warType, a.world);
    const auto duels = view ? view.match->duelsOf(ask.warType) : std::vector<const WarDuel*>();
    // A negative index becomes a huge number by the cast, so this one comparison refuses it too.
    // With an empty View the list is empty and nothing is found.
    const WarDuel* duel = size_t(ask.fightIndex) < duels.size() ? duels[size_t(ask.fightIndex)] : nullptr;
    Reply reply{.warType = ask.warType, .fightIndex = ask.fightIndex};
    // A duel that wasn't fought has nothing to replay, and the reply goes out without success.
    if (!duel || !duel->isFought()) return a.reply(reply);
    reply.success = true;
    reply.addScore = guildwar::scores[duel->kind];
    reply.fight = view.match->replay(*duel, a.world);
    // The replay is told from the left side, so a viewer from the right gets it turned round.
    if (view.fromTheRight) reply.fight = seenByEnemy(reply.fight);
    a.reply(reply);
}

ANSWERS(report, details, watch)

// ---- The evening

static float deedsIn(const WarMatch& match, int32_t roleId) {
    float deeds = guildwar::forSigningUp;
    // The bonus for surviving needs both: he had a vanguard duel, and he didn't lose one that was
    // fought. A defeat without a fight doesn't count as a fall.
    bool inVanguard = false, fell = false;
    for (const WarDuel& duel : match.duels) {
        // Beasts bring no deeds to anybody, and duels of others are passed over.
        if (duel.kind == guildwar::Beasts || (duel.left != roleId && duel.right != roleId)) continue;
        const bool won = duel.winner() == roleId;
        // The last branches take what is left, the vanguard, and note it whether he won or not.
        // Two kills without a fall give forSigningUp + 2 * forKill + forSurviving; a kill and then
        // a lost fight give forSigningUp + forKill.
        if (duel.kind == guildwar::Generals) deeds += won ? guildwar::forGeneralsWin : guildwar::forGeneralsDefeat;
        else if (duel.kind == guildwar::Commander) deeds += won ? guildwar::forCommandersWin : guildwar::forCommandersDefeat;
        else if (inVanguard = true; won) deeds += guildwar::forKill;
        else if (duel.isFought()) fell = true;
    }
    return inVanguard && !fell ? deeds + guildwar::forSurviving : deeds;
}

static void payTeam(const WarTeam& team, const WarMatch& match, Answer& a) {
    for (const auto& [roleId, fighter] : team.members) {
        // Lords get no prestige, nor does a member whose player is gone.
        Player* p = isLord(roleId) ? nullptr : a.world.player(roleId);
        if (!p) continue;
        // Each player is paid through an answer of his own, as nobody's request stands behind
        // this.
        Answer his = a.to(*p);
        addPrestige(*p, guildwar::prestige(p->level(), deedsIn(match, roleId)), his);
        did(*p, Deed::GuildWarFight, 1, his);
    }
}

static void closeLineups(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("closed") || isTruce()) return;
    auto& byDay = a.world.kept<WarMatches>().byDay;
    // Keeps yesterday, which can be asked for until tonight begins. On day 100 the days up to 98
    // go and 99 stays.
    byDay.erase(byDay.begin(), byDay.lower_bound(today() - 1));
    byDay[today()];
    for (const auto& [id, guild] : guildsOf(a.world)) {
        if (!isWatched(guild, a.world)) continue;
        // Must come before fightTonight, which does nothing for a guild without an opponent.
        findOpponentFor(guild, a.world);
        fightTonight(guild, today(), a);
    }
}

static void settle(std::map<int64_t, int32_t>& scores, Answer& a) {
    const auto* matches = findIn(std::as_const(a.world).kept<WarMatches>().byDay, today());
    if (!matches) return;
    for (const WarMatch& match : *matches) {
        for (const bool ofLeft : {true, false}) {
            const WarTeam& team = ofLeft ? match.left : match.right;
            // Starts again from 0, so the sum of the fights replaces the score that was there.
            // Guilds without a match keep theirs.
            int32_t& score = scores[team.guild] = 0;
            // Adds up all kinds without asking isOver, since the evening is done by now.
            for (int32_t kind = guildwar::Vanguard; kind <= guildwar::kinds; ++kind) score += match.score(ofLeft, kind);
            payTeam(team, match, a);
        }
    }
}

HOOKS(onPhase(guildWar, closeLineups), onGuildWarEnds(settle))

}    // namespace server
