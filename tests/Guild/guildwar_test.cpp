// The guild war: sign-up and line-up, the evening with its replays, and what it earns.
#include "Classes/Core/role/RoleGuildWar.h"
#include "Classes/GameMain/Guild/War/replay.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Files.h"
#include "protocol/MessageId.h"
#include "server/Store.h"
#include "server/answers/Guild/War/season.h"
#include "tests/Guild/InGuild.h"
#include "tests/OnServer.h"

using namespace guildwar;
using play::shownText;

// ---- Duels and their replay

static Duel duel(int red, int black, bool redWins, int score = 1) {
    // The kind is Vanguard even when a test replays the duel as another kind, since `replayOf`
    // gets its kind as an argument of its own. What isn't named here, such as power and names,
    // keeps its default.
    return {
        .warType = Vanguard, .addScore = score, .redWin = redWins, .redSide = {.roleId = red}, .blackSide = {.roleId = black}};
}

TEST(GuildWarRules, AChainNamesEachFighterOnceAndCountsStreaks) {
    // 11 beats 21 and 22, then falls to 23, who also beats 12. The streak is the winner's after
    // each duel, so it starts again at 1 when 23 takes over: 1, 2, 1, 2.
    const std::vector<Duel> chain{duel(11, 21, true), duel(11, 22, true), duel(11, 23, false), duel(12, 23, false)};
    EXPECT_EQ(streaksOf(chain), (std::vector{1, 2, 1, 2}));
    const Sides sides = sidesOf(chain);
    // 11 fought three times and 12 once, so four duels give two names on the left and three on the
    // right.
    EXPECT_EQ(sides.left.size(), 2U);
    EXPECT_EQ(sides.right.size(), 3U);
    EXPECT_EQ(scoreOf(chain, isRedWin).wins, 2);
    // Black won the last two duels at the default score of 1 each, which makes 2 points.
    EXPECT_EQ(scoreOf(chain, isBlackWin).points, 2);
}

TEST(GuildWarRules, WhoFoundNoEnemyLeftStandsInTheChainToo) {
    // Both values of the flag must give the same result, because a duel against `nobody` carries a
    // `redWin` that says nothing about a fight.
    for (const bool redWins : {true, false}) {    // nobody has won there, whatever the record says
        const std::vector<Duel> chain{duel(11, 21, true), duel(12, nobody, redWins), duel(13, nobody, redWins)};
        EXPECT_EQ(sidesOf(chain).left.size(), 3U);
        EXPECT_EQ(sidesOf(chain).right.size(), 1U);
        // The last step's `duel` is the number of duels that the totals cover. Here it stays 1 of
        // 3, as the two entries without an enemy are left out.
        EXPECT_EQ(replayOf(Vanguard, chain).back().duel, 1U) << "the totals at its end count the first duel alone";
        // The same with the sides exchanged: now black has fighters left over, and they must be
        // named on the right.
        const std::vector<Duel> lost{duel(11, 21, false), duel(nobody, 22, redWins), duel(nobody, 23, redWins)};
        EXPECT_EQ(sidesOf(lost).left.size(), 1U);
        EXPECT_EQ(sidesOf(lost).right.size(), 3U);
    }
}

TEST(GuildWarRules, AnEmptyPlaceNeverWins) {
    // Red is marked as the winner but its place is empty, so the answer is `nobody`. The win
    // doesn't pass to 21 either.
    EXPECT_EQ(winnerOf(duel(nobody, 21, true)), nobody);
    EXPECT_EQ(winnerOf(duel(11, nobody, true)), 11);
    EXPECT_EQ(winnerOf(duel(nobody, nobody, false)), nobody);
}

// Turns a replay into one letter for each step, so that a whole sequence can be compared at once.
// The letters stand in the order of the values of `act`: whoever adds or reorders one must change
// the string as well, or the index picks a wrong letter or runs past the end.
static std::string actsOf(int kind, const std::vector<Duel>& duels) {
    std::string acts;
    for (const Step& step : replayOf(kind, duels)) acts += "eomcwbs."[int(step.act)];
    return acts;
}

TEST(GuildWarReplay, PassesOverWhatNobodyFought) {
    // Each duel that was fought adds "mcw" between the opening "eo" and the closing dot.
    EXPECT_EQ(actsOf(Vanguard, {duel(11, 21, true), duel(11, 22, false)}), "eomcwmcw.");
    EXPECT_EQ(actsOf(Vanguard, {duel(11, nobody, true)}), "eo.") << "the chain ends there";
    // Generals fight in pairs and not in a chain, so a walk-over doesn't end the replay. The first
    // pair gives "mwbs", without the "c" of the bars, the second gives nothing, and the third
    // gives the full "mcwbs".
    EXPECT_EQ(actsOf(Generals, {duel(11, nobody, true), duel(nobody, nobody, false), duel(12, 21, false)}), "eomwbsmcwbs.")
        << "a walk-over has no bars, and two empty places aren't shown";
}

TEST(GuildWarReplay, BarsEndWhereTheDuelDid) {
    // Each row holds red's power, black's power, whether red won, and what should be left of the
    // two bars in percent. The winner keeps the difference as a share of his own power: 1000
    // against 750 leaves 25, 500 against 1000 leaves black 50. Equal powers empty both bars, and
    // two zeros must not end in a division by zero.
    for (const auto& [red, black, redWins, left, right] :
         {std::tuple(1000, 750, true, 25, 0), std::tuple(500, 1000, false, 0, 50), std::tuple(7, 7, true, 0, 0),
          std::tuple(0, 0, true, 0, 0)}) {
        Duel one = duel(11, 21, redWins);
        one.redSide.power = red;
        one.blackSide.power = black;
        const DuelBars bars = barsOf(one);
        // `hitsLeft` marks the steps in which the left side is hit; in the others the right side
        // is. One count therefore serves both sums below.
        const auto hits = float(std::ranges::count(bars.hitsLeft, true));
        // Both bars sink a little in each step and by a larger amount with each hit. Added up from
        // 100, that must come to the expected rest, with a tolerance for the rounding of floats.
        EXPECT_NEAR(100 - DuelBars::steps * bars.left.step - hits * bars.left.hit, left, 0.01);
        EXPECT_NEAR(100 - DuelBars::steps * bars.right.step - (DuelBars::steps - hits) * bars.right.hit, right, 0.01);
        if (red != black) EXPECT_EQ(red < black ? hits >= 4 : hits <= 4, true) << "the weaker one takes more";
    }
}

// ---- On the server

namespace {

// A server with two lords of the same guild: the veteran, who leads it, and the comrade, who is
// admitted as a plain member. The helpers each send one request and return the answer or the part
// of it that the tests need, so a test reads as a sequence of questions.
struct WarServer : OnServer {
    server::BareLine& leader = line("veteran");
    server::BareLine& comrade = line("comrade");

    WarServer() {
        // An order answers with an empty text when it has been carried out. EXPECT is used since a
        // fatal assertion can't return from a constructor.
        EXPECT_EQ(comrade.order("won 3 4"), "");
        // The guild's id has to be read through the leader first, because the second lambda copies
        // it when it is made. In the other order it would look for guild 0.
        int64_t guild = 0;
        leader.happen([&](server::Player& p, server::Answer&) { guild = server::guildOf(p)->id; });
        comrade.happen(
            [=](server::Player& p, server::Answer& a) { admit(p, guildsOf(a.world).at(guild), GuildPost::Member, a); });
    }
    static auto state(server::BareLine& his) {
        return his.ask<STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA>(STRUCT_NC_FAMILY_WAR_ASK_MAIN_DATA{});
    }
    // The result is 0 when the sign-up counts and -5 once the line-up is closed.
    static int join(server::BareLine& his) {
        return his.ask<STRUCT_NS_FAMILY_WAR_ASK_JOIN>(STRUCT_NC_FAMILY_WAR_ASK_JOIN{}).result;
    }
    // Drops the result code, so a refusal looks like an empty line-up here. A test that cares for
    // the reason has to ask directly.
    static auto list(server::BareLine& his, int kind) {
        return his.ask<STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA>(STRUCT_NC_FAMILY_WAR_ASK_LIST_DATA{kind}).places;
    }
    // Each end of a move is a role id, the kind of line-up and the index in it. The result is 0
    // when it is done, -1 when it is refused, and 1 when the line-up is closed already.
    static int move(server::BareLine& his, FamilyWarMakeData from, FamilyWarMakeData to) {
        return his.ask<STRUCT_NS_FAMILY_WAR_ASK_MAKE_LIST>(STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST{from, to}).result;
    }
    // `hasData` stays false as long as this kind of fight hasn't ended, so it has to be checked
    // before the list of fights means anything.
    static auto fights(server::BareLine& his, int kind) {
        return his.ask<STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE>(STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_REQUEST{kind});
    }
    static auto watch(server::BareLine& his, int kind, int index) {
        return his.ask<STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE>(
            STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_REQUEST{kind, index});
    }
    // Within the fixture this hides the function of the same name in `guildwar`, which computes
    // prestige from level and merits. The tests therefore write `guildwar::prestige` when they
    // mean that one.
    static int prestige(server::BareLine& his) {
        return his.ask<STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA>(STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA{})
            .prestige;
    }
    // With `yesterday` false it is the report of today's war. A result other than 0 means that
    // there is no such report to show.
    static auto report(server::BareLine& his, bool yesterday) {
        return his.ask<STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE>(STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_REQUEST{yesterday});
    }
};

}    // namespace

TEST_F(WarServer, OnlyOfficersMoveMembersAndOnlyBeforeTheLineupCloses) {
    EXPECT_FALSE(state(comrade).beastsKnown);
    // Asked without `list`, because the result code is what matters here.
    const auto refusal = comrade.ask<STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA>(STRUCT_NC_FAMILY_WAR_ASK_LIST_DATA{Vanguard});
    EXPECT_EQ(refusal.result, -3) << "he hasn't signed up";
    EXPECT_TRUE(refusal.places.empty());
    EXPECT_EQ(join(leader), 0);
    EXPECT_EQ(join(comrade), 0);
    const auto vanguard = list(leader, Vanguard);
    // The exchange below needs two different fighters, and reading the first and last place of a
    // shorter list would fail.
    ASSERT_GE(vanguard.size(), 2U);
    const int first = vanguard[0].roleId, last = vanguard.back().roleId, end = int(vanguard.size()) - 1;
    // The comrade has signed up, so it is his post that forbids him the move.
    EXPECT_EQ(move(comrade, {first, Vanguard, 0}, {nobody, Commander, 0}), -1);
    EXPECT_EQ(move(leader, {first, Vanguard, 0}, {last, Vanguard, end}), 0);
    EXPECT_EQ(list(comrade, Vanguard)[0].roleId, last);
    // The commander's place is still empty, so this is a plain move, and the vanguard becomes one
    // shorter.
    EXPECT_EQ(move(leader, {last, Vanguard, 0}, {nobody, Commander, 0}), 0);
    EXPECT_EQ(list(comrade, Commander).at(0).roleId, last);
    // With five fighters `first` went to index 4 in the exchange and slid to 3 when `last` left
    // index 0, hence `end - 1`. The request names `nobody` as the one at the other end although
    // `last` stands there, and the two still change places.
    EXPECT_EQ(move(leader, {first, Vanguard, end - 1}, {nobody, Commander, 0}), 0) << "the two change places";
    EXPECT_EQ(list(comrade, Commander).at(0).roleId, first);
    // After three moves `last` must be back in the vanguard exactly once, neither lost nor
    // doubled.
    EXPECT_EQ(std::ranges::count(list(comrade, Vanguard), last, &Fighter::roleId), 1);
    // Kinds and indices outside their ranges come from the client like all others and must be
    // refused before they are used to look up a place.
    EXPECT_EQ(move(leader, {first, 7, -3}, {last, -1, 99}), -1);
    EXPECT_EQ(move(leader, {first, Commander, 0}, {nobody, Beasts, 0}), -1) << "no member is a beast";
    // A beast is chosen with its type in place of a role id and -1 as its former index. Index 1 is
    // the right side, as the next line shows.
    EXPECT_EQ(move(leader, {2, Beasts, -1}, {nobody, Beasts, 1}), 0);
    EXPECT_EQ(state(comrade).rightBeast.type, 2);

    order("phase guildwar closed");
    EXPECT_EQ(move(leader, {last, Vanguard, 0}, {nobody, Generals, 0}), 1);
    EXPECT_EQ(join(comrade), -5);
}

// It is the last of an odd number, and has its opponent from the day on which it is great enough.
TEST_F(WarServer, APlayersFirstGuildFightsToo) {
    // Makes a lord of level 60 with a guild of his own that is four days old and just great enough
    // for the war. The guild is named and grown before he is admitted as its leader. The return
    // type is spelled out because a lambda would otherwise return a copy of the line.
    const auto found = [&](const char* name) -> server::BareLine& {
        server::BareLine& founder = line(name);
        EXPECT_EQ(founder.order("level 60"), "");
        EXPECT_EQ(founder.order("won 3 4"), "");
        founder.happen([&](server::Player& p, server::Answer& a) {
            server::Guild& guild = server::newGuild(a.world);
            guild.name = name;
            guild.founded -= 4 * 24 * 3600;
            while (guild.level().id < guilds::levelForWar) guild.exp += 100;
            admit(p, guild, GuildPost::Leader, a);
        });
        return founder;
    };
    // Copies the name out while the world is at hand; an empty text means that the guild has no
    // opponent.
    const auto opponentOf = [](server::BareLine& founder) {
        std::string opponent;
        founder.happen([&](server::Player& p, server::Answer& a) {
            if (const server::Guild* guild = server::opponentOf(*guildOf(p), a.world)) opponent = guild->name;
        });
        return opponent;
    };
    server::BareLine& founder = found("founder");
    // Makes the number of ranked guilds odd. The size is asked again for each guild, so as soon as
    // one without players has lost its experience and dropped out, say from 8 to 7, the others are
    // left alone.
    founder.happen([](server::Player&, server::Answer& a) {
        for (const auto& [id, other] : guildsOf(a.world))
            if (server::warRanking(a.world).size() % 2 == 0 && accountsIn(other, a.world).empty()) toChange(other, a).exp = 0;
    });
    EXPECT_EQ(join(founder), 0);
    const std::string opponent = opponentOf(founder);
    EXPECT_NE(opponent, "");

    // A second new guild changes the number once more. It must find an opponent without taking the
    // founder's away.
    server::BareLine& later = found("later");
    EXPECT_EQ(join(later), 0);
    EXPECT_NE(opponentOf(later), "");
    EXPECT_EQ(opponentOf(founder), opponent) << "nobody's opponent changes by day";

    order("phase guildwar over");
    EXPECT_GT(prestige(founder), 0);
    order("phase guildwar signup");
    EXPECT_NE(opponentOf(founder), "");
}

TEST_F(WarServer, TheRedDotFollowsTheHours) {
    // Reads the last guild data that the leader was sent and asks for nothing, so the test also
    // shows that the server tells him by itself when the phase changes.
    const auto dot = [&] { return leader.last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>().flags[GuildNews::War]; };
    EXPECT_TRUE(dot());
    order("phase guildwar closed");
    EXPECT_FALSE(dot());
    order("phase guildwar signup");
    EXPECT_TRUE(dot());
}

TEST_F(WarServer, EachFightIsToldWhenItIsOverAndWatchedAsItWas) {
    EXPECT_EQ(join(leader), 0);
    const int scoreBefore = state(leader).score;
    order("phase guildwar vanguard");
    // The fights of the vanguard have begun, but their outcome must not be told before the next
    // phase.
    EXPECT_FALSE(fights(leader, Vanguard).hasData) << "it goes on";
    EXPECT_EQ(report(leader, false).warType, Vanguard);
    EXPECT_NE(report(leader, true).result, 0) << "tonight's fights have taken the place of yesterday's";
    order("phase guildwar beasts");
    const auto vanguard = fights(leader, Vanguard);
    ASSERT_TRUE(vanguard.hasData);
    ASSERT_FALSE(vanguard.fights.empty());
    EXPECT_FALSE(fights(leader, Beasts).hasData);
    // Either guild may have won, so only the sum of both scores is certain to be above zero.
    EXPECT_GT(report(leader, false).leftItem.vanguardScore + report(leader, false).rightItem.vanguardScore, 0);

    order("phase guildwar over");
    // He changes his name after the fights were fought. A replay that kept the old one would fail
    // the check on `ownName` below.
    leader.happen([](server::Player& p, server::Answer&) { p.rename("Another Name"); });
    int points = 0, own = 0;
    // Adds up what red, the asker's side, has won in all four kinds, and watches each fight on the
    // way. The sum must be just what the guild's score has grown by.
    for (const int kind : {Vanguard, Beasts, Generals, Commander}) {
        const auto told = fights(leader, kind);
        points += scoreOf(told.fights, isRedWin).points;
        for (const Duel& one : told.fights) {
            const auto watched = watch(leader, kind, one.fightIndex);
            // There is a replay exactly when both places were filled; a walk-over has none.
            ASSERT_EQ(watched.success, one.redSide.roleId != nobody && one.blackSide.roleId != nobody);
            if (watched.success) EXPECT_EQ(watched.fight.isWin, one.redWin) << kind << ' ' << one.fightIndex;
            if (!watched.success || one.redSide.roleId != leader.roleId()) continue;
            EXPECT_EQ(watched.fight.ownName, "Another Name") << "or the game takes it for a stranger's";
            ++own;
        }
    }
    // Without this the check of the name could pass by never being reached.
    EXPECT_GT(own, 0);
    EXPECT_EQ(state(leader).score, scoreBefore + points);
    const int earned = prestige(leader);
    EXPECT_GE(earned, 900) << "at level 100, for signing up alone";
    // An index or a kind that matches no replay is answered with `success` false.
    EXPECT_FALSE(watch(leader, Commander, 1).success);
    EXPECT_FALSE(watch(leader, -1, -1).success);

    // Six hours lead past midnight, so tonight's report is now found as yesterday's.
    wait(6 * 3600);
    EXPECT_EQ(report(leader, true).result, 0);
    EXPECT_EQ(fights(leader, Vanguard).fights.size(), vanguard.fights.size()) << "yesterday's can still be seen";
    // The fights and the pay must come back from what was stored. From here on the line is fetched
    // by its name again instead of through `leader`.
    restart(60);
    EXPECT_EQ(fights(line("veteran"), Vanguard).fights.size(), vanguard.fights.size());
    EXPECT_EQ(prestige(line("veteran")), earned) << "an evening pays once";
}

TEST_F(WarServer, OnceItIsClosedEverybodySeesTheLineupThatFights) {
    // How many generals and commanders the page counts, which is 0 and 0 until an officer or the
    // closing of the line-up fills the places.
    const auto places = [&] { return std::pair(state(leader).generalCount, state(leader).commanderCount); };
    EXPECT_EQ(join(leader), 0);
    EXPECT_EQ(join(comrade), 0);
    EXPECT_EQ(places(), std::pair(0, 0)) << "nobody has chosen them yet";
    order("phase guildwar closed");
    EXPECT_EQ(places(), std::pair(generals, 1));
    const auto commander = list(comrade, Commander);
    EXPECT_NE(commander.at(0).roleId, nobody);
    order("phase guildwar over");
    EXPECT_EQ(places(), std::pair(generals, 1));
    EXPECT_EQ(list(comrade, Commander).at(0).roleId, commander[0].roleId);
    // Whoever the page named as commander at the closing must be the one who fights, not a choice
    // made anew for the duel.
    for (const Duel& duel : fights(leader, Commander).fights) EXPECT_EQ(duel.redSide.roleId, commander[0].roleId);
}

TEST_F(WarServer, ANewWorldsLastSeasonIsAWholeOne) {
    const auto season =
        leader.ask<STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON>(MessageId::GuildWarLastSeason, STRUCT_NC_FAMILY_WAR_ASK_LAST_SEASON{});
    // Each member in the table must have at least what signing up on all days of a season brings
    // at his level, and nobody may stand below one with a lower score. The first has no one above
    // him to compare with.
    for (size_t i = 0; i < std::size(season.members); ++i) {
        EXPECT_GE(season.members[i].score, guildwar::prestige(season.members[i].level, seasonDays * forSigningUp));
        if (i > 0) EXPECT_LE(season.members[i].score, season.members[i - 1].score);
    }
}

// Whoever comes to the guild or leaves it later has nothing to do with tonight.
TEST_F(WarServer, ThePageKeepsTheLineupThatFought) {
    EXPECT_EQ(join(leader), 0);
    order("phase guildwar closed");
    // The ids of three line-ups in one list, vanguard first and commander last. Comparing two such
    // lists checks the order as well as the names.
    const auto lineup = [&] {
        std::vector<int32_t> ids;
        for (const int kind : {Vanguard, Generals, Commander})
            for (const Fighter& fighter : list(leader, kind)) ids.push_back(fighter.roleId);
        return ids;
    };
    const std::vector<int32_t> fought = lineup();
    leader.happen([&](server::Player& p, server::Answer& a) {
        const server::Guild& guild = *guildOf(p);
        // The first is from the vanguard and the last is the commander. The leader himself is
        // passed over, since he has to stay for the questions that follow.
        for (const int32_t id : {fought.front(), fought.back()})
            if (id != p.id) release(*a.world.player(id), guild, GuildEvent::Left, a);
        // Goes through a copy of the guilds, because taking a member out of one may change the map
        // that is being walked.
        for (const auto& [id, other] : std::map(guildsOf(a.world)))
            if (id != guild.id) admit(*a.world.player(other.members.begin()->first), guild, GuildPost::Member, a);
    });
    EXPECT_EQ(lineup(), fought);
}

TEST_F(WarServer, WhoseOpponentDissolvesMeetsAnotherOrReadsWhomHeFought) {
    // A guild dissolves when its last member has left. The members are walked in a copy, since
    // each `release` removes one from the original.
    const auto dissolveOpponent = [&] {
        leader.happen([](server::Player& p, server::Answer& a) {
            const server::Guild& other = *server::opponentOf(*guildOf(p), a.world);
            for (const auto& [id, member] : std::map(other.members)) release(*a.world.player(id), other, GuildEvent::Left, a);
        });
    };
    EXPECT_EQ(join(leader), 0);
    // Before the closing an opponent can still be replaced; after it the name is fixed, and the
    // second dissolution must not change it.
    dissolveOpponent();
    order("phase guildwar closed");
    const std::string opponent = report(leader, false).rightItem.guildName;
    EXPECT_NE(opponent, "");
    dissolveOpponent();
    // The phase "closed" is ordered a second time on purpose: the report must keep its opponent
    // even if the phase is entered again.
    for (const char* phase : {"closed", "over"}) {
        order(format("phase guildwar %s", phase));
        EXPECT_EQ(report(leader, false).rightItem.guildName, opponent) << phase;
    }
    EXPECT_GT(prestige(leader), 0);
}

TEST_F(WarServer, AllOfTheVanguardAreInItsFightAndWhoFoundNoEnemyHasSurvived) {
    EXPECT_EQ(join(leader), 0);
    // Leaves the opponent with its leader alone, so that most of the vanguard finds nobody to
    // fight. The members are erased directly, without the events of a departure.
    leader.happen([](server::Player& p, server::Answer& a) {
        server::Guild& weak = toChange(*server::opponentOf(*guildOf(p), a.world), a);
        const int32_t last = weak.leader();
        std::erase_if(weak.members, [=](const auto& member) { return member.first != last; });
    });
    const auto roleIds = [](const std::vector<Fighter>& fighters) {
        std::vector<int32_t> ids;
        for (const Fighter& fighter : fighters) ids.push_back(fighter.roleId);
        return ids;
    };
    std::vector<int32_t> lineup = roleIds(list(leader, Vanguard));
    const int own = int(std::ranges::find(lineup, leader.roleId()) - lineup.begin()), end = int(lineup.size()) - 1;
    // Puts the leader at the end of the chain, where he is the least likely to meet the only
    // enemy. That is what earns him the prestige for surviving below.
    if (own != end) EXPECT_EQ(move(leader, {leader.roleId(), Vanguard, own}, {lineup.back(), Vanguard, end}), 0);
    order("phase guildwar closed");
    // Read again, because the exchange has changed the order and this is the line-up that fights.
    lineup = roleIds(list(leader, Vanguard));
    order("phase guildwar over");
    // The left side must hold the whole vanguard in its order, including those whose opponent was
    // `nobody`.
    EXPECT_EQ(roleIds(sidesOf(fights(leader, Vanguard).fights).left), lineup);
    EXPECT_EQ(prestige(leader), guildwar::prestige(100, forSigningUp + forSurviving));
}

// Its line-ups of tonight have a field less, and those of the last siege one more.
TEST_F(WarServer, OpensAHomeOfTheVersionBefore) {
    const int32_t his = comrade.roleId();
    int64_t guild = 0;
    comrade.happen([&](server::Player& p, server::Answer&) { guild = server::guildOf(p)->id; });
    const std::string side = format(R"({%d "Ann" 60 1000 [] [] [] 0})", his);
    // The server has to be gone before the test writes into its file, or the two would work on the
    // same store.
    running.reset();
    // Puts records of the older shape straight into the store. The first has tonight's date and
    // the comrade in its first list; the other places are `nobody`.
    server::Store(files::writablePath() + store + ".db")
        .write({{"zone 1",
                 {{"warlineups", format("[%d {%d [%d] [%d %d %d] [%d] [%d %d]}]", guild, server::today(), his, nobody, nobody,
                                        nobody, nobody, nobody, nobody)},
                  {"siegelineups", format("[%d [0 %s]] [%d %s]", his, side, his, side)}}}});
    restart();
    // That he counts as signed up shows that the old record was read and not just skipped.
    EXPECT_TRUE(state(line("comrade")).joined);
}

TEST_F(WarServer, AnEveningThatNobodyFollowedIsToldAtAnyHour) {
    // For six days nobody asks for anything, so the evenings in between must be worked out without
    // a player who looks on.
    order("skip 6d");
    order("phase guildwar signup");
    wait(60);
    EXPECT_EQ(report(leader, true).result, 0);
    const auto told = fights(leader, Vanguard);
    ASSERT_TRUE(told.hasData);
    EXPECT_FALSE(told.fights.empty()) << "just after midnight nobody has signed up for today";
}

TEST_F(WarServer, WhoWasAwayForDaysFindsTonightsFights) {
    // With both away, the phase changes while nobody is there. What the leader finds on his return
    // can't come from messages sent at the time.
    leader.logOut();
    comrade.logOut();
    wait(3 * 86400);
    order("phase guildwar beasts");
    leader.logIn();
    const auto told = report(leader, false);
    EXPECT_GT(told.leftItem.vanguardScore + told.rightItem.vanguardScore, 0);
    EXPECT_FALSE(fights(leader, Vanguard).fights.empty());
}

TEST_F(WarServer, InATruceTheNextOpponentIsntKnownYet) {
    EXPECT_NE(report(leader, false).rightItem.guildName, "");
    order("phase guildseason truce");
    EXPECT_EQ(report(leader, true).result, 0);
    EXPECT_EQ(report(leader, false).rightItem.guildName, "");
}

TEST_F(WarServer, PrestigeRewardsAreTakenOnce) {
    // The results are 0 for a reward given, -1 for an unknown id, -2 for too little prestige and
    // -4 for one taken before.
    const auto take = [&](int id) {
        return leader.ask<STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE>(STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE{id}).result;
    };
    EXPECT_EQ(take(1), -2);
    EXPECT_EQ(leader.order("warprestige 600"), "");
    EXPECT_EQ(take(1), 0);
    EXPECT_EQ(take(1), -4);
    // 600 was enough for the first reward but isn't for the second.
    EXPECT_EQ(take(2), -2);
    EXPECT_EQ(take(99), -1);
}

// ---- As a player uses it

namespace {

// Logs in as the veteran and opens the page of the guild war, from which each of the tests below
// starts.
struct GuildWarPages : InGuild {
    GuildWarPages() : InGuild("veteran") { press("juntuanzhanBtn"); }
};

}    // namespace

TEST_F(GuildWarPages, AnOfficerPutsTheLineupInOrder) {
    look("AssociationWarMainLayer");
    press("applyBtn");
    EXPECT_TRUE(shown("joined"));
    EXPECT_FALSE(shown("applyButton"));
    press("qianBtnClick");
    look("AssociationWarLayer");
    press("AssociationWarMemberInfo.assign");
    look("AssociationWarMessage");
    // The member stands in this line-up already, so the button that would move him there is off.
    EXPECT_FALSE(enabled("MoveToXianFeng"));
    press("MoveToTongShuai");
    EXPECT_TRUE(says("FAMILY_WAR_MAKE_LIST_SUCCESS"));
    // The commander has left the list, so the same button now belongs to another member.
    press("AssociationWarMemberInfo.assign");
    press("ChangXianFeng");
    look("AssociationWarChangeLayer");
    // Remembers who is at the head of the list. The two presses that follow choose two places, and
    // a new name at the head shows that they were exchanged.
    const std::string first = shownText("AssociationWarChangeInfo.lblDropName");
    press("AssociationWarChangeInfo.button", 1);
    press("AssociationWarChangeInfo.button", 3);
    EXPECT_NE(shownText("AssociationWarChangeInfo.lblDropName"), first);
    press("AssociationWarChangeLayer.menuCallbackClose");
    press("AssociationWarLayer.guanbi");
    EXPECT_EQ(shownText("member03"), "1/1");
    press("btnLeftShengShou");
    look("AssociationWarBeastChoose");
    press("qiongqiBtnClick");
    press("AssociationWarBeastChoose.closeBtn");
    EXPECT_TRUE(shown("qiongqiLeft"));
}

TEST_F(GuildWarPages, TheReportOpensOneFightAfterTheOther) {
    press("applyBtn");
    order("phase guildwar generals");
    press("report");
    look("AssociationWarReportLayer");
    // The scores stay hidden until he has watched, so that the report doesn't give the result
    // away.
    EXPECT_FALSE(shown("AddScoreLeft"));
    // In the phase of the generals the two fights before it can be opened, while the other two
    // can't.
    EXPECT_TRUE(enabled("shenshou"));
    EXPECT_TRUE(enabled("xianfeng"));
    EXPECT_FALSE(enabled("tongshuai"));
    EXPECT_FALSE(enabled("huwei"));
    press("yestoday");
    EXPECT_TRUE(says("FAMILY_WAR_CAN_NOT_CLICK_YESTERDAY"));

    press("xianfeng");
    look("AssociationWarFightLayer", 8);
    play::wait(30);
    press("AssociationWarFightLayer.quit");
    EXPECT_TRUE(shown("AddScoreLeft"));
    EXPECT_TRUE(shown("shenshouzhan01End"));
    press("shenshou");
    // He leaves right after the start. The ten seconds that follow let anything the replay had
    // still planned come due while its page is closed.
    play::wait(0.5f);
    press("AssociationWarFightLayer.quit");
    play::wait(10);
    EXPECT_TRUE(shown("AssociationWarReportLayer")) << "a replay may be left at any moment";
}

TEST_F(GuildWarPages, TheCommandersScoreShowsAfterHisDuel) {
    order("phase guildwar over");
    press("report");
    press("huwei");
    play::wait(3);
    EXPECT_TRUE(shown("PvpBattle"));
    press("nowOverBtn");
    press("menuCallbackOk");
    play::wait(2);
    EXPECT_TRUE(shown("AddScoreLeft"));
    EXPECT_TRUE(shown("tongshuaizhan01End"));
}

TEST_F(GuildWarPages, TheReportFollowsTheServersClock) {
    press("report");
    // The report must not need the main page's data: with that emptied, yesterday's report still
    // has to open.
    role<RoleGuildWar>().main = {};    // as after a new login
    press("yestoday");
    EXPECT_FALSE(says("FAMILY_WAR_NO_YESTERDAY_INFO"));
    press("todayInfoClick");
    EXPECT_TRUE(shown("startTimeNode"));
    // Nothing is pressed from here on, so the page has to ask for the new state by itself.
    order("phase guildwar vanguard");
    play::wait(21);    // not all players ask at once
    EXPECT_TRUE(shown("fighting"));
}

TEST_F(GuildWarPages, AGuildWithoutAnOpponentIsToldSo) {
    press("report");
    const STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM guild{longName, "W", longName, muchMoney, 99999, 60, 30, 10, 20};
    // A report with the widest values on both sides and the last kind of fight, so that the layout
    // is tried when it is fullest.
    STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE report{
        .leftItem = guild, .rightItem = guild, .startTime = -1, .warType = Commander};
    report.secondsLeft = 125;
    push(report);
    look("AssociationWarReportLayer");
    EXPECT_TRUE(enabled("tongshuai"));
    // An item without a name stands for a missing opponent. The page then shows its notice in
    // place of the four fights.
    report.rightItem = {};
    push(report);
    look("AssociationWarReportLayer");
    EXPECT_TRUE(shown("MessageTip01"));
    EXPECT_FALSE(shown("FourFightInfo"));
}

TEST_F(GuildWarPages, InATruceTheReportWaitsForTheNextSeason) {
    order("phase guildseason truce");
    // The main page was opened before the truce, so it is left and entered again to ask for its
    // data anew.
    press("AssociationWarMainLayer.backBtn");
    press("juntuanzhanBtn");
    look("AssociationWarMainLayer");
    press("report");
    look("AssociationWarReportLayer");
    EXPECT_TRUE(shown("startTimeNode"));
    EXPECT_FALSE(shown("MessageTip01"));
}

TEST_F(GuildWarPages, HaveRoomForTheLongestTexts) {
    // From here on the pages are filled by pushed answers with the longest names and largest
    // numbers, and looked at one by one.
    becomeGreat(longName);
    const FamilyWarSSCommonData beast{0, muchMoney};
    push(STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA{.guildName = longName,
                                            .flagWord = "W",
                                            .rank = 120,
                                            .score = 99999,
                                            .seasonStart = int(TimeOffSetManager::getServerUTCSecond()),
                                            .leftBeast = beast,
                                            .rightBeast = beast,
                                            .vanguardCount = 60,
                                            .truce = true,
                                            .beastExps = {muchMoney, muchMoney, muchMoney},
                                            .beastsKnown = true});
    look("AssociationWarMainLayer");
    press("helpClick");
    look("AssociationWarHelp");
    press("AssociationWarHelp.guanbi");

    const Fighter hero{.roleId = 5, .level = highest, .name = longName, .headId = 1, .power = muchMoney, .post = 0};
    push(STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA{.lineupKind = Vanguard, .places = std::vector(12, hero)});
    look("AssociationWarLayer");
    press("AssociationWarMemberInfo.assign");
    look("AssociationWarMessage");
    press("ChangXianFeng");
    look("AssociationWarChangeLayer");
    press("AssociationWarChangeLayer.menuCallbackClose");
    push(STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA{.lineupKind = Generals, .places = std::vector(3, hero)});
    look("AssociationWarLayer");
    press("AssociationWarLayer.guanbi");

    press("juntuanRank");
    const CSFamilyWarRankFamilyData guild{"W", longName, longName, muchMoney, muchMoney};
    const CSFamilyWarRankRoleData member{longName, longName, highest, 1, 0, muchMoney};
    // 23 guilds fill more than one page. The own place, 14, lies on the page that begins with 11,
    // and the jump must end there.
    push(STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY{std::vector(23, guild), 14, guild});
    look("AssociationWarRank");
    press("jumpToMyPageClick");
    EXPECT_EQ(shownText("AssociationWarRankInfo1.lblRank"), "11");
    push(STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE{std::vector(12, member), 3, member});
    look("AssociationWarRank");
    push(STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON{guild, {member, member, member}});
    look("AssociationWarRank");
}

TEST_F(GuildWarPages, RewardsAndShopsHaveRoom) {
    becomeGreat(longName);
    press("fame");
    look("AssociationWarRewardLayer");
    STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA rewards{.prestige = 200, .exchanged = {{1, true}}};
    // With 200 prestige the three offers cover the three cases: the first is taken already, the
    // second lacks one point, and the third costs exactly what he has. The page must show the
    // third, then the second, and the taken one after them.
    for (const auto& [id, cost] : {std::pair(1, 100), {2, 201}, {3, 200}})
        rewards.offers[id] = {id, cost, {{.kind = 5, .id = 98, .count = 1}}};
    push(rewards);
    EXPECT_EQ(shownText("shengwangCost", 1) + " " + shownText("shengwangCost", 2), "200/200 200/201");
    EXPECT_TRUE(enabled("ExchangeBtn", 1) && !enabled("ExchangeBtn", 2)) << "what he can have stands first";
    press("chujiBtn");
    look("AssociationWarRewardLayer");
    press("gaojiBtn");
    look("AssociationWarRewardLayer");
}
