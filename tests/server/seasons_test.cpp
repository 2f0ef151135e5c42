// What seasons, events, days and weeks send comes once, also when the server is killed then.
#include "tests/server/Seasons.h"
#include "server/events.h"
#include "server/heroes.h"
#include "server/mail.h"
#include "tests/Berlin.h"
#include "tests/Travels.h"

#include "Classes/public/ChampionshipRules.h"
#include "Classes/public/FinalGuesses.h"
#include "Classes/public/GuildWarRules.h"
#include "Classes/public/names/EventType.h"
#include "protocol/championship.h"
#include "protocol/crossmonster.h"
#include "protocol/crossscore.h"
#include "protocol/demongod.h"
#include "protocol/divination.h"
#include "protocol/gift.h"
#include "protocol/godking.h"
#include "protocol/guildwar.h"
#include "protocol/herostory.h"
#include "protocol/herotrial.h"
#include "protocol/redenvelope.h"
#include "protocol/treasurehunt.h"

#include <regex>

namespace server {
namespace {

// Counts the letters in his box whose title or text fits the regular expression. The two are
// searched as one string with the title first, so a leading ^ ties the pattern to the start of the
// title, while one without it can also be found in the text. Old letters count too, so callers
// compare with an earlier number.
int lettersThat(Seasons& s, const std::string& whose, const std::string& say) {
    int count = 0;
    s.line(whose).happen([&](const Player& p, Answer&) {
        for (const ROLE_MAIL_INFO& mail : mailsOf(p))
            count += std::regex_search(mail.title + '|' + mail.content, std::regex(say));
    });
    return count;
}

// What he does before the pay, each time anew.
struct Payday {
    const char* name;
    // A name for secondsTo. With "tomorrow" the row is left out of the journeys.
    const char* when;
    const char* letter;
    // Runs once in each of the first two seasons, so it has to work a second time, when the clock
    // has moved on and the first pay has come.
    void (*earn)(Seasons&);
    // How many fitting letters one pay brings.
    int letters = 1;
    const char* account = "comrade";    // whose days are short: "veteran" has a guild at war
    bool early = false;                 // it can come in an earlier round
    bool keeps = false;                 // his rank lasts, and pays again though he does nothing
};
// GoogleTest finds this by the type of its argument, so it has to stay in the namespace of Payday.
// Without it a failure would show the struct as raw bytes.
void PrintTo(const Payday& payday, std::ostream* out) { *out << payday.name; }

// ---- How it is earned

// His first heroes fight in the first division, and so on.
void signUpForChampionship(Seasons& s) {
    s.order("phase championship signup1");
    std::vector<int64_t> heroes;
    s.player().happen([&](const Player& p, Answer&) { heroes = lineUpOf(p); });
    STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST ask;
    // Two heroes go to each division: heroes 0 and 1 to area 1, heroes 2 and 3 to area 2. An even
    // index opens the next area, so there is one to add to when the odd one comes. A line-up with
    // too few heroes makes at() throw.
    for (size_t i = 0; i < 2 * championship::divisions; ++i) {
        if (i % 2 == 0) ask.areas.push_back({.area = int32_t(i / 2) + 1});
        ask.areas.back().heroUuids.push_back(heroes.at(i));
    }
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE>(ask).result, 0);
}

void betOnChampionship(Seasons& s) {
    s.player().ask<STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE>(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST{});
    s.order("phase championship last16");
    const auto offer =
        s.player().ask<STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE>(STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_REQUEST{});
    // He bets on the first of the pair, whoever is better. That can go either way, so the letter's
    // pattern takes both won and lost.
    const STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST bet{.roleId = offer.first.roleId};
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE>(bet).result, 0);
}

void winScoreFight(Seasons& s) {
    s.order("phase peak scores");
    const auto page =
        s.player().ask<STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE>(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST{});
    for (const PVPCSPlayerInfo& rival : page.enemies) {
        const STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_REQUEST ask{.roleId = rival.enemy.roleId};
        EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE>(ask).result, 0);
    }
}

void climbFinalLadder(Seasons& s) {
    s.order("phase peak fights");
    s.command("finalrank 9");
}

void strikeDemonGod(Seasons& s) {
    s.order("phase demongod fight");
    // In this reply a fight that took place gives a result other than 0, the opposite of the
    // god-king's below.
    EXPECT_NE(s.player().ask<STRUCT_NS_ACTIVITY_MOSHEN_FIGHT>(STRUCT_NC_ACTIVITY_MOSHEN_FIGHT{}).result, 0);
}
void strikeGodKing(Seasons& s) {
    s.order("phase godking fight");
    EXPECT_EQ(s.player().ask<STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE>(STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST{}).result, 0);
}

void beatGodKing(Seasons& s) {
    s.order("phase godking fight");
    for (int i = 0; i < 30; ++i) s.command("smite godking 90");
}

// The blows have to fall in the fight phase, before support opens, so that there is someone to
// choose. The row that uses this runs for the account comrade, too, so there he chooses himself.
void supportLeader(Seasons& s) {
    s.order("phase demongod fight");
    for (int i = 0; i < 30; ++i) EXPECT_EQ(s.line("comrade").order("smite demongod 90"), "");
    s.order("phase demongod support");
    const STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT ask{s.line("comrade").roleId()};
    EXPECT_EQ(s.player().ask<STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT>(ask).result, 0);
}

// He joins while signup is open, since the fight phase comes after it, and both requests must name
// the same demon.
void huntDemon(Seasons& s) {
    constexpr int32_t demon = 160002;
    s.order("phase demonboss signup");
    s.player().send(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST{demon});
    s.order("phase demonboss fight");
    const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST ask{demon};
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE>(ask).result, 0);
}

void fightInStory(Seasons& s) {
    int fought = 0;
    // Which of them he may fight is not fixed here, so he asks for one after the other and stops
    // at the first that accepts. Exactly one fight must come of it.
    for (int32_t boss = 1; boss <= 40 && !fought; ++boss) {
        const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST ask{boss};
        fought += s.player().ask<STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE>(ask).result == 0;
    }
    EXPECT_EQ(fought, 1);
}

void takeCities(Seasons& s) {
    // Both kinds of city fight are won, hence the two letters in the row for the cities.
    for (const char* mode : {"new", "daily"}) s.command(format("conquer %s 3 3", mode));
}

void openRaceForStars(Seasons& s) { open<727068>(s); }    // it pays whoever belongs to the best

// He finishes them, and forgets to claim.
template<int32_t first, int32_t last> void finish(Seasons& s) {
    // Both ends belong to the range. The tasks are only brought forward, and nothing here takes
    // their reward, so it is left for the letter.
    for (int32_t task = first; task <= last; ++task) s.command(format("task %d 100000", task));
}
void finishTasksOfLove(Seasons& s) {
    open<755084>(s);
    finish<45507, 45509>(s);
}
void celebrate(Seasons& s) {
    // The clock moves within this step. The tests ask for the time left until the pay only after
    // earning, so that does no harm.
    s.wait(6 * 86400);
    finish<45130, 45147>(s);
}

void growInLevelRush(Seasons& s) {
    open<753067>(s);
    // The event is open before he rises, so the ten levels are gained while it runs.
    s.player().happen([](Player& p, Answer&) { p.value(RV_LEVEL) += 10; });
}

// ---- What he earns, and forgets to take

void winMerit(Seasons& s) {
    s.order("phase peak scores");
    s.command("scorewins 3");
}

void gainWarPrestige(Seasons& s) {
    s.order("phase guildseason war");
    s.command("warprestige 500");
}

void guessFinalLadder(Seasons& s) {
    s.order("phase guessing answers");
    const auto page = s.player().ask<STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE>(
        STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST{.page = 1});
    // The first at() checks that the page isn't empty, and the members in the braces are filled
    // from left to right, so the plain index after it is in range.
    STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST ask{{.zoneId = page.players.at(0).zoneId, .roleId = page.players[0].roleId}};
    // Every lord on the page gets an entry, under the key that the rules make of him.
    for (const PVPCSScoreRank& lord : page.players) ask.guess.picks[guesses::keyOf(lord)] = 0;
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE>(ask).result, 0);
}

void winTrial(Seasons& s) {
    constexpr int32_t trial = 740072;
    open<trial>(s);
    s.player().send(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT{trial, 0});
}

void dealForOracle(Seasons& s) {    // and he opens no card
    open<756040>(s);
    s.command("give 119 1");
    s.player().send(STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID{25001});
}
void walkToAGame(Seasons& s) {    // of rock, paper, scissors
    open<753033>(s);
    s.command("huntroll 5");
    s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI{});
}
void walkRound(Seasons& s) {    // which brings him another game, anywhere on the board
    open<753033>(s);
    s.command("give 118 9");
    // Four times six are 24 steps, and he takes what lies on the cell after each roll, before he
    // goes on.
    for (int roll = 0; roll < 4; ++roll) {
        s.command("huntroll 6");
        s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI{});
        s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL{});
    }
}

// On the first day of two, in whose tasks he gets far enough.
void beLivelyAfterReturn(Seasons& s) {
    // He leaves first, is away for three days, and the event opens while he is out. So he comes
    // back to an event that already runs.
    s.player().logOut();
    s.wait(3 * 86400);
    open<341>(s);
    s.player().logIn();
    s.command("liveness 999");
    s.command("task 2 999");
    s.player().send(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{2});
}

// The pass runs over the end of the week.
void finishWeekOfPass(Seasons& s) {
    // An hour before Monday he finishes the tasks, so they belong to the old week while the event
    // goes on into the new one.
    s.wait(s.secondsTo("monday") - 3600);
    open<364>(s);
    finish<45117, 45120>(s);
}

// The names become parts of test names, so each must be unique here and hold letters and digits
// only, without spaces. Two rows may share a letter's pattern, as those of the treasure hunt do,
// because every row is tested by itself.
const Payday paydays[] = {
    {.name = "Arena", .when = "midnight", .letter = "^Your rank in the arena", .earn = enterArena, .keeps = true},
    {.name = "Melee", .when = "melee closed", .letter = "^The melee is over", .earn = signUpForMelee},
    {.name = "Qualifying", .when = "championship results2", .letter = "^The qualifying is over", .earn = signUpForChampionship},
    {.name = "KnockOut",
     .when = "championship over",
     .letter = "In the Dragon division you have won",
     .earn = signUpForChampionship,
     .account = "veteran",    // another may fall before the knock-out
     .early = true},
    {.name = "Bet", .when = "championship last8", .letter = "^You have (won|lost) your bet", .earn = betOnChampionship},
    {.name = "Tournament",
     .when = "tournament signup",
     .letter = "^What you left in the tournament",
     .earn = signUpForTournament},
    {.name = "ScoreFights", .when = "peak eve", .letter = "^The score fights are over", .earn = winScoreFight},
    {.name = "FinalLadder", .when = "peak over", .letter = "^The final ladder has closed", .earn = climbFinalLadder},
    {.name = "DemonGod",
     .when = "monday",
     .letter = "^The week against the demon god",
     .earn = strikeDemonGod,
     .letters = 2,
     .account = "veteran"},
    {.name = "Seat", .when = "monday", .letter = "^The seat is yours", .earn = beatGodKing},
    {.name = "GodKing",
     .when = "midnight",
     .letter = "^The day against the god-king",
     .earn = strikeGodKing,
     .letters = 2,
     .account = "veteran"},
    {.name = "Support", .when = "midnight", .letter = "^Well chosen", .earn = supportLeader},
    {.name = "DemonBoss",
     .when = "demonboss over",
     .letter = "^The hunt is over",
     .earn = huntDemon,
     .letters = 2,
     .account = "veteran"},
    {.name = "WorldBoss", .when = "worldboss away", .letter = "^The world boss has left", .earn = strikeWorldBoss},
    {.name = "HeroStory", .when = "midnight", .letter = "damage on his day", .earn = fightInStory},
    {.name = "Cities", .when = "cities two", .letter = "^The (daily )?city fight", .earn = takeCities, .letters = 2},
    {.name = "CitiesOfGuild",
     .when = "cities two",
     .letter = "^Your guild in the city fight",
     .earn = takeCities,
     .account = "veteran",
     .keeps = true},
    {.name = "CityRewards", .when = "cities two", .letter = "^Rewards of the city fight", .earn = takeCities},
    {.name = "MeritOfScoreFights", .when = "peak eve", .letter = "^Peak merit for victories", .earn = winMerit},
    {.name = "GuildWar", .when = "guildseason truce", .letter = "^Rewards of the guild war", .earn = gainWarPrestige},
    {.name = "FinalGuesses", .when = "guessing none", .letter = "^Your guesses on the final ladder", .earn = guessFinalLadder},
    {.name = "HeroTrial", .when = "tomorrow", .letter = "^Trial of the Bow", .earn = winTrial},
    {.name = "HeroesReturn", .when = "tomorrow", .letter = "^Heroes Return", .earn = beLivelyAfterReturn},
    {.name = "WeekOfMissionPass", .when = "tomorrow", .letter = "^Mission Pass", .earn = finishWeekOfPass},
    {.name = "RaceForStars", .when = "tomorrow", .letter = "^Race for Stars", .earn = openRaceForStars, .account = "veteran"},
    {.name = "HeroCall", .when = "tomorrow", .letter = "^Hero Call", .earn = callHeroes, .letters = 3},
    {.name = "Oracle", .when = "tomorrow", .letter = "^The Oracle", .earn = dealForOracle, .account = "veteran"},
    {.name = "TreasureHunt", .when = "tomorrow", .letter = "^Treasure Hunt", .earn = walkToAGame, .account = "veteran"},
    {.name = "RoundOfTheHunt", .when = "tomorrow", .letter = "^Treasure Hunt", .earn = walkRound, .account = "veteran"},
    {.name = "Balloons", .when = "tomorrow", .letter = "^Balloons", .earn = shootBalloons},
    {.name = "MoneyHome", .when = "tomorrow", .letter = "^Money", .earn = spendIngots<754048>},
    {.name = "Envelopes", .when = "tomorrow", .letter = "^Unopened envelopes", .earn = openEnvelopes, .account = "veteran"},
    {.name = "Birthday", .when = "tomorrow", .letter = "^Birthday Packs", .earn = buy<752052, 18>},
    {.name = "FaithfulDays", .when = "tomorrow", .letter = "^Faithful Days", .earn = buy<752066, 30>},
    {.name = "PowerRush", .when = "tomorrow", .letter = "^Hero Rush", .earn = buy<751069, 31>},
    {.name = "IceGift", .when = "tomorrow", .letter = "^Ice Gifts", .earn = buy<216, 15>},
    {.name = "HappyPoints", .when = "tomorrow", .letter = "^Happy Points", .earn = buy<753051, 6>},
    {.name = "Rebate", .when = "tomorrow", .letter = "^Recharge Rebate", .earn = buy<729013, 6>},
    {.name = "EventTasks", .when = "tomorrow", .letter = "^The Love God", .earn = finishTasksOfLove},
    {.name = "LevelRush", .when = "tomorrow", .letter = "^Level Rush", .earn = growInLevelRush},
    {.name = "Celebration", .when = "midnight", .letter = "^The Opening Feast", .earn = celebrate},
    {.name = "DailyRecharge", .when = "midnight", .letter = "^Daily Recharge", .earn = buy<751019, 6>},
};

class Paydays : public Seasons, public testing::WithParamInterface<Payday> {};

// In the first season the server is off when it pays, in the second it is killed right after that. In the third he does nothing.
TEST_P(Paydays, PayOnce) {
    const Payday& payday = GetParam();
    account = payday.account;
    const auto letters = [&] { return lettersThat(*this, account, payday.letter); };
    // The idler is there from the start and earns nothing, so that the last check can show that
    // such a player gets no letter.
    line("idler");
    const int before = letters();
    order("seed 57");

    payday.earn(*this);
    wait(secondsTo(payday.when) - 1);
    // A row marked early may have one letter by now, and no other may have any.
    EXPECT_LE(letters(), before + payday.early) << "not before its time";
    // It is off for two seconds, from one before the pay to one after it. The letter must be made
    // up for at the start.
    restart(2);
    EXPECT_EQ(letters(), before + payday.letters);
    // Past the hour, so that the next secondsTo means the coming round and not this one.
    wait(60);

    payday.earn(*this);
    // Now the pay has just happened when the server goes down. The exact count shows a letter that
    // got lost as well as one sent twice.
    wait(secondsTo(payday.when));
    restart();
    EXPECT_EQ(letters(), before + 2 * payday.letters);

    wait(secondsTo(payday.when));
    // Arena keeps paying: 1, 2 and then 3 letters. Hero Call brings three at a time and stops with
    // the earning: 3, 6 and 6 again.
    EXPECT_EQ(letters(), before + (payday.keeps ? 3 : 2) * payday.letters);
    EXPECT_EQ(lettersThat(*this, "idler", payday.letter), 0);
}

// What has its hour on the wall.
std::vector<Payday> paydaysByTheClock() {
    std::vector<Payday> all(std::begin(paydays), std::end(paydays));
    // The field is a plain C string. Turning one side into std::string compares the text and not
    // two pointers.
    std::erase_if(all, [](const Payday& payday) { return payday.when == std::string("tomorrow"); });
    return all;
}
// A type of its own, so that these tests can be given the shorter list while Paydays takes the
// full one.
struct Journeys : Paydays {};

// Half an hour before it pays, he is half an hour past it, and then half an hour before it once more.
TEST_P(Journeys, NeitherSkipNorRepeatAPay) {
    const Payday& payday = GetParam();
    account = payday.account;
    const auto letters = [&] { return lettersThat(*this, account, payday.letter); };
    const int before = letters();
    order("seed 57");
    // The home zone is in hours and the half hour in seconds.
    constexpr int home = 8, halfAnHour = 1800;
    Travels travels;

    payday.earn(*this);
    wait(secondsTo(payday.when) - halfAnHour);
    EXPECT_LE(letters(), before + payday.early);
    // One zone on, the clock jumps from half an hour before the pay to half an hour after it. The
    // hour itself was never seen, and still the letters must be there.
    travels.to(home + 1);
    restart();
    EXPECT_EQ(letters(), before + payday.letters);
    // Back home it is half an hour before the pay once more. The full hour of waiting below passes
    // it a second time, and the count must not move.
    travels.to(home);
    restart();
    wait(2 * halfAnHour);
    EXPECT_EQ(letters(), before + payday.letters);
}
// The last argument names each test after its row instead of a number, as in
// Each/Journeys.NeitherSkipNorRepeatAPay/Arena.
INSTANTIATE_TEST_SUITE_P(Each, Journeys, testing::ValuesIn(paydaysByTheClock()),
                         [](const auto& each) { return each.param.name; });
INSTANTIATE_TEST_SUITE_P(Each, Paydays, testing::ValuesIn(paydays), [](const auto& each) { return each.param.name; });

// Its prestige comes as things in the bag.
TEST_F(Seasons, AnEveningOfTheGuildWarPaysItsFightersOnce) {
    const auto merit = [&] {
        int64_t held = 0;
        // The local variable hides the function of the same name, so the call needs its namespace.
        player().happen([&](const Player& p, Answer&) { held = server::held(p, inBag(guildwar::meritItem, 0)); });
        return held;
    };
    const int64_t before = merit();
    EXPECT_EQ(player().ask<STRUCT_NS_FAMILY_WAR_ASK_JOIN>(STRUCT_NC_FAMILY_WAR_ASK_JOIN{}).result, 0);
    wait(secondsTo("guildwar over") - 1);
    EXPECT_EQ(merit(), before);
    // Off from one second before the end to one after it, so the pay falls due while no server
    // runs.
    restart(2);
    const int64_t paid = merit();
    EXPECT_GT(paid, before);
    Travels travels;
    travels.to(7);    // where it isn't over yet
    restart();
    // The clock went back an hour, so within this one it comes to the same end again.
    wait(3600);
    EXPECT_EQ(merit(), paid);
    // He hasn't asked to join this time, so the end of the war must leave his merit as it is.
    wait(secondsTo("guildwar over"));    // an evening without him
    EXPECT_EQ(merit(), paid);
}

TEST_F(Seasons, WhoStaysAwayForMonthsIsPaidForHisSharesOnce) {
    order("calendar");
    const auto runs = [&] {
        bool found = false;
        player().happen([&](const Player& p, Answer&) { found = eventRuns(p, EventType::Fund); });
        return found;
    };
    while (!runs()) order("skip 1d");
    // He pays on a day when the fund runs, which the loop above has reached by skipping single
    // days.
    command("pay 6");
    // The server is off for 98 days and then for 300 more. The first start must bring the letter,
    // and the second must not bring another, so the count is 1 both times.
    for (const int days : {98, 300}) {
        restart(days * 86400.);
        EXPECT_EQ(lettersThat(*this, account, "^Fund Days"), 1);
        player().happen([&](const Player& p, Answer&) { EXPECT_FALSE(eventRuns(p, EventType::FundClaim)) << "nothing is owed"; });
    }
}

// The points of his last day don't count in a run that he doesn't play.
TEST_F(Seasons, HeroesReturnPaysNobodyWhoStaysAway) {
    player();
    beLivelyAfterReturn(*this);
    player().logOut();
    // The event opens anew at the end of a round, and the next fortnight takes him through that
    // run while he is logged out. The one letter is from the run he played, so the number stays 1.
    for (int fortnight = 0; fortnight < 3; ++fortnight) {
        wait(14 * 86400);
        EXPECT_EQ(lettersThat(*this, account, "^Heroes Return"), 1);
        open<341>(*this);
    }
}

// They end an hour beside midnight then.
TEST_F(Seasons, HeroesOfTheFirstDaysAlsoComeWhenTheClocksChange) {
    Berlin berlin;
    restart();
    for (const auto& [name, change] : {std::pair{"spring", berlin.spring}, {"autumn", berlin.autumn}}) {
        // An hour before the clocks change. The wait has to be positive, so spring must come
        // before autumn from where the test begins.
        wait(double(change) - nowSeconds() - 3600);
        // A new account for each change, so that his first days are those around it.
        account = name;
        command("task 6201 2");
        // The time to midnight is asked anew for each day, as one of them lasts 23 or 25 hours.
        // Three times 86400 seconds would end an hour beside it.
        for (int midnight = 1; midnight <= 3; ++midnight) wait(secondsTo("midnight"));
        EXPECT_EQ(lettersThat(*this, account, "^Heroes of the first days"), 1);
    }
}

// An event begins for those who are away, too, and then their day does.
TEST_F(Seasons, WhoComesOnTheFirstDayOfAnEventFindsItOnce) {
    order("calendar");
    const auto comeOnFirstDay = [&](ActivityType event) {
        const auto runs = [&] {
            bool found = false;
            player().happen([&](const Player& p, Answer&) { found = eventRuns(p, event); });
            return found;
        };
        // Ends when the event runs now and didn't on the day before. Starting with true forces at
        // least one round, and if the event already runs, he goes on until it has ended and begun
        // again.
        for (bool ranBefore = true; ranBefore || !runs();) {
            ranBefore = runs();
            player().logOut();
            // He is out over midnight and comes at one o'clock, so the event begins without him
            // and his log-in has to catch up with it.
            wait(secondsTo("midnight") + 3600);
            player().logIn();
        }
    };
    comeOnFirstDay(EventType::RedEnvelopes);
    EXPECT_EQ(player().last<STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE>().receivedCount, 2);
    comeOnFirstDay(EventType::Balloons);
    EXPECT_FALSE(player().last<STRUCT_NS_ACTIVITY_SHOOTBALL_INFO>().stale);
}

}    // namespace
}    // namespace server
