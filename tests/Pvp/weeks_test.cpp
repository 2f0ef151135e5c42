// The weekly contests between servers, as our server holds them for several players.
#include "tests/Berlin.h"
#include "tests/OnServer.h"

#include "Classes/public/ChampionshipRules.h"
#include "Classes/public/MeleeRules.h"
#include "protocol/championship.h"
#include "protocol/crossmelee.h"
#include "server/answers/Pvp/championship.h"
#include "server/heroes.h"

namespace {

// Several accounts play on one server here, each over its own line, so what one of them sets off
// can be seen through another.
class Weeks : public OnServer {
protected:
    std::vector<int64_t> heroesOf(const std::string& account) {
        std::vector<int64_t> heroes;
        line(account).happen([&](const server::Player& p, server::Answer&) { heroes = server::lineUpOf(p); });
        return heroes;
    }
    // His first heroes fight in the first division, and so on.
    int signUp(const std::string& account) {
        // Each division takes two heroes in the order of the line-up: division 1 those at 0 and 1,
        // division 2 those at 2 and 3. A short line-up leaves later divisions with one hero or
        // none, but their entries are still sent. The result is 0 when the server accepts.
        const std::vector<int64_t> heroes = heroesOf(account);
        STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST ask;
        for (int32_t division = 1; division <= championship::divisions; ++division) {
            ask.areas.push_back({.area = division});
            for (size_t i = 2 * size_t(division - 1); i < 2 * size_t(division) && i < heroes.size(); ++i)
                ask.areas.back().heroUuids.push_back(heroes[i]);
        }
        return line(account).ask<STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE>(ask).result;
    }
    // Asked over the veteran's line, though the answer holds all members of the division and not
    // just him.
    std::vector<CrossZhengBaMemberInfoClient> bracketOf(int32_t division) {
        return line("veteran")
            .ask<STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE>(
                STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_REQUEST{.area = division})
            .members;
    }
};

}    // namespace

TEST_F(Weeks, EachRoundOfTheChampionshipHalvesThePlayers) {
    line("veteran").ask<STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE>(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST{});
    order("phase championship signup1");
    for (const char* account : {"veteran", "comrade"}) EXPECT_EQ(signUp(account), 0);
    int left = championship::places;
    for (const char* phase : {"last64", "last32", "last16", "last8", "last4", "final", "over"}) {
        order(std::string("phase championship ") + phase);
        const std::vector<CrossZhengBaMemberInfoClient> members = bracketOf(1);
        // Whoever is still in has won every round so far, so the highest number of wins marks the
        // players who are left. With 64 places the loop expects 64, 32, 16, 8, 4, 2 and finally 1.
        const int wins = std::ranges::max(members, {}, &CrossZhengBaMemberInfoClient::wins).wins;
        EXPECT_EQ(std::ranges::count(members, wins, &CrossZhengBaMemberInfoClient::wins), left) << phase;
        left /= 2;
    }
}

TEST_F(Weeks, HeroesGrowOnAfterHeHasSignedUpForTheChampionship) {
    line("veteran").ask<STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE>(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST{});
    order("phase championship signup1");
    EXPECT_EQ(signUp("veteran"), 0);
    const int64_t first = heroesOf("veteran").front();
    // The level is raised before each change of phase, and a different one each time, so a fight
    // held with the heroes as they were at the sign-up would show 77 or less where more is
    // expected.
    for (const auto& [level, phase] : {std::pair(77, "fights1"), {78, "fights2"}, {79, "last32"}, {80, "last16"}}) {
        // The copy is named in the capture because a lambda in C++17 can't capture a structured
        // binding directly.
        line("veteran").happen([&, level = level](server::Player& p, server::Answer&) { p.change(first)->level = level; });
        order(format("phase championship %s", phase));
        line("veteran").happen([&, level = level, phase = phase](server::Player& p, server::Answer&) {
            const auto& fights = p.world.kept<server::ChampionshipFights>().all;
            // Searched from the back, since fights of earlier phases are kept too and only his
            // latest one has the new level.
            const auto last = std::find_if(fights.rbegin(), fights.rend(),
                                           [&](const auto& fight) { return fight.left == p.id && fight.division == 1; });
            // Guards the dereference below. Inside a lambda it leaves only the lambda, so the loop
            // goes on with the next phase.
            ASSERT_NE(last, fights.rend());
            EXPECT_EQ(last->leftPair.heroes.front().level, level) << phase;
        });
    }
}

TEST_F(Weeks, AReplayOfTheChampionshipShowsThePlayerOnTheLeft) {
    line("veteran").ask<STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE>(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST{});
    order("phase championship final");
    // Renamed after the fights were held, so the bracket and the replay must still agree on one
    // name.
    line("veteran").happen([](server::Player& p, server::Answer&) { p.rename("Another Name"); });
    const int32_t own = line("veteran").roleId();
    int seen = 0;
    for (int32_t division = 1; division <= championship::divisions; ++division)
        for (const CrossZhengBaMemberInfoClient& member : bracketOf(division))
            for (size_t round = 0; member.roleId == own && round < member.fightIds.size(); ++round) {
                using Fight = STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE;
                const auto fight =
                    line("veteran").ask<Fight>(STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_REQUEST{.fightId = member.fightIds[round]});
                if (fight.result != 0) continue;    // nobody came
                EXPECT_EQ(fight.first.name, member.name);
                EXPECT_EQ(fight.fight.ownName, member.name);
                // A player is out after his first defeat, so his wins are his first rounds: with 2
                // wins, rounds 0 and 1 are won and round 2 is lost.
                EXPECT_EQ(fight.fight.isWin, int(round) < member.wins) << division << ", round " << round + 1;
                ++seen;
            }
    // Without this the test would also pass if no replay had been found at all.
    EXPECT_GE(seen, 4);
}

TEST_F(Weeks, TheMeleeRestsBeforeMidnightAfterTheClocksHaveChanged) {
    constexpr int day = 86400;
    const Berlin berlin;
    // The clocks go forward at 02:00, which is 7200 seconds after this midnight.
    const int64_t sunday = Berlin::spring - 7200;    // midnight
    wait(double(sunday - nowSeconds()));
    // Logging in makes the server push the state afresh. The phase is then reckoned from its start
    // for the given time, which may lie ahead of the server's clock.
    const auto phaseIn = [&](int64_t time) {
        line("veteran").logIn();
        const int64_t start = line("veteran").last<STRUCT_NS_ROLE_CROSS_MELEE_PUSH_STATE>().state.startTime;
        return melee::phaseAt(time - start);
    };
    // This Sunday has only 23 hours, so the next midnight comes 3600 seconds early. The rest must
    // begin 600 seconds before that one, and a start reckoned with a full day would put it an hour
    // late.
    const int64_t monday = sunday + day - 3600;
    EXPECT_EQ(phaseIn(monday - 601), melee::Fights);
    EXPECT_EQ(phaseIn(monday - 600), melee::Rest);
    // Twenty-four hours after Sunday's midnight it is already 01:00 on Monday, so the next login
    // brings the state for the new day.
    wait(day);
    EXPECT_EQ(phaseIn(monday), melee::Fights);
    EXPECT_EQ(phaseIn(monday + day - 601), melee::Fights);
    EXPECT_EQ(phaseIn(monday + day - 600), melee::LastRest);
    EXPECT_EQ(phaseIn(monday + day), melee::NoMelee);
}
