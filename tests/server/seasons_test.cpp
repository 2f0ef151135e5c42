// What seasons, events, days and weeks pay comes once: to whoever has earned it, also when the server is killed then. Some of it
// is sent, and some taken.
#include "server/Clock.h"
#include "server/heroes.h"
#include "server/mail.h"
#include "tests/OnServer.h"

#include "Classes/public/ChampionshipRules.h"
#include "Classes/public/GuildWarRules.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "protocol/arena.h"
#include "protocol/balloons.h"
#include "protocol/championship.h"
#include "protocol/crossladder.h"
#include "protocol/crossmelee.h"
#include "protocol/crossmonster.h"
#include "protocol/crossscore.h"
#include "protocol/demongod.h"
#include "protocol/finalladder.h"
#include "protocol/gift.h"
#include "protocol/godking.h"
#include "protocol/guildwar.h"
#include "protocol/herostory.h"
#include "protocol/missionpass.h"
#include "protocol/signin.h"
#include "protocol/timehero.h"
#include "protocol/tournament.h"
#include "protocol/tournamentstate.h"
#include "protocol/worldboss.h"

#include <regex>

namespace server {
namespace {

struct Seasons : OnServer {
    BareLine& player() { return line(account); }
    void command(const std::string& text) { EXPECT_EQ(player().order(text), "") << text; }    // about him
    int32_t secondsTo(const std::string& time);
    int lettersThat(const std::string& whose, const std::string& say) {
        int count = 0;
        line(whose).happen([&](const Player& p, Answer&) {
            for (const ROLE_MAIL_INFO& mail : mailsOf(p))
                count += std::regex_search(mail.title + '|' + mail.content, std::regex(say));
        });
        return count;
    }
    using OnServer::line;
    using OnServer::order;
    using OnServer::wait;

    std::string account = "veteran";
};

// "midnight", "monday", "tomorrow" at the same time, or the next begin of a mode's phase.
int32_t Seasons::secondsTo(const std::string& time) {
    int32_t seconds = 0;
    server().happen([&](Answer&) {
        const size_t space = time.find(' ');
        const auto mode = std::ranges::find(Mode::all(), time.substr(0, space), &Mode::name);
        const int32_t due = time == "midnight"          ? timeOn(today() + 1)
                            : time == "monday"          ? timeOn(7 * (weekOf(now()) + 1))
                            : time == "tomorrow"        ? now() + int32_t(Seconds(24h).count())
                            : mode == Mode::all().end() ? 0
                                                        : (*mode)->next(time.substr(space + 1), now());
        seconds = due - now();
    });
    EXPECT_GT(seconds, 0) << time;
    return seconds;
}

// ================================================================ Sent

// What he does before the pay, each time anew.
struct Payday {
    const char* name;
    const char* when;
    const char* letter;
    void (*earn)(Seasons&);
    int letters = 1;
    const char* account = "veteran";
    bool early = false;    // it can come in an earlier round
    bool keeps = false;    // his rank lasts, and pays again though he does nothing
};
void PrintTo(const Payday& payday, std::ostream* out) { *out << payday.name; }

// ---- How it is earned

void signUpForMelee(Seasons& s) {
    s.order("phase melee signup");
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN>(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN{}).result, 0);
}

// His first heroes fight in the first division, and so on.
void signUpForChampionship(Seasons& s) {
    s.order("phase championship signup1");
    std::vector<int64_t> heroes;
    s.player().happen([&](const Player& p, Answer&) { heroes = lineUpOf(p); });
    STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST ask;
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
    const STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST bet{.roleId = offer.first.roleId};
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE>(bet).result, 0);
}

void signUpForTournament(Seasons& s) {
    s.player().send(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST{});
    s.order("phase tournament signup");
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE>(STRUCT_NCS_ROLE_LEITAI_JION_REQUEST{}).result, 0);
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

void supportLeader(Seasons& s) {
    s.order("phase demongod fight");
    for (int i = 0; i < 30; ++i) EXPECT_EQ(s.line("comrade").order("smite demongod 90"), "");
    s.order("phase demongod support");
    const STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT ask{s.line("comrade").roleId()};
    EXPECT_EQ(s.player().ask<STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT>(ask).result, 0);
}

void huntDemon(Seasons& s) {
    constexpr int32_t demon = 160002;
    s.order("phase demonboss signup");
    s.player().send(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST{demon});
    s.order("phase demonboss fight");
    const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST ask{demon};
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE>(ask).result, 0);
}

void strikeWorldBoss(Seasons& s) {
    s.player().happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 50; });    // among weaker lords
    s.order("phase worldboss present");
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN>(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START{}).result, 0);
        s.wait(60);
    }
}

void fightInStory(Seasons& s) {
    int fought = 0;
    for (int32_t boss = 1; boss <= 40 && !fought; ++boss) {
        const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST ask{boss};
        fought += s.player().ask<STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE>(ask).result == 0;
    }
    EXPECT_EQ(fought, 1);
}

void takeCities(Seasons& s) {
    for (const char* mode : {"new", "daily"}) s.command(format("conquer %s 3 3", mode));
}

void openRaceForStars(Seasons& s) { s.order("event open 727068 1d"); }
void openEnvelopes(Seasons& s) { s.order("event open 752032 1d"); }    // his friends send some

void callHeroes(Seasons& s) {
    s.order("event open 301 1d");
    s.command("give 133 10");
    const STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN ask{301};
    EXPECT_EQ(s.player().ask<STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN>(ask).result, 0);
}

void spendIngots(Seasons& s) {
    s.order("event open 754048 1d");
    s.player().happen([](Player& p, Answer& a) { EXPECT_TRUE(pay(p, {ingots(100)}, a)); });
}

void shootBalloons(Seasons& s) {
    s.order("event open 755050 1d");
    for (int32_t balloon = 1; balloon <= 5; ++balloon) s.player().send(STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT{balloon});
}

// What he has paid for and not taken comes when the event ends.
template<int event, int kind> void buy(Seasons& s) {
    s.order(format("event open %d 1d", event));
    s.command(format("pay %d", kind));
}

void enterArena(Seasons& s) { s.player().send(STRUCT_NCS_PVP_LIST_INFO_REQUEST{}); }

const Payday paydays[] = {
    {.name = "Arena", .when = "midnight", .letter = "^Your rank in the arena", .earn = enterArena, .keeps = true},
    {.name = "Melee", .when = "melee closed", .letter = "^The melee is over", .earn = signUpForMelee, .account = "comrade"},
    {.name = "Qualifying",
     .when = "championship results2",
     .letter = "^The qualifying is over",
     .earn = signUpForChampionship,
     .account = "comrade"},
    {.name = "KnockOut",
     .when = "championship over",
     .letter = "In the Dragon division you have won",
     .earn = signUpForChampionship,
     .account = "comrade",
     .early = true},
    {.name = "Bet", .when = "championship last8", .letter = "^You have (won|lost) your bet", .earn = betOnChampionship},
    {.name = "Tournament",
     .when = "tournament signup",
     .letter = "^What you left in the arena",
     .earn = signUpForTournament,
     .account = "comrade"},
    {.name = "ScoreFights", .when = "peak eve", .letter = "^The score fights are over", .earn = winScoreFight},
    {.name = "FinalLadder", .when = "peak over", .letter = "^The final ladder has closed", .earn = climbFinalLadder},
    {.name = "DemonGod", .when = "monday", .letter = "^The week against the demon god", .earn = strikeDemonGod, .letters = 2},
    {.name = "Seat", .when = "monday", .letter = "^The seat is yours", .earn = beatGodKing},
    {.name = "GodKing", .when = "midnight", .letter = "^The day against the god-king", .earn = strikeGodKing, .letters = 2},
    {.name = "Support", .when = "midnight", .letter = "^Well chosen", .earn = supportLeader},
    {.name = "DemonBoss", .when = "demonboss over", .letter = "^The hunt is over", .earn = huntDemon, .letters = 2},
    {.name = "WorldBoss", .when = "worldboss away", .letter = "^The world boss has left", .earn = strikeWorldBoss},
    {.name = "HeroStory", .when = "midnight", .letter = "damage on his day", .earn = fightInStory},
    {.name = "Cities", .when = "cities two", .letter = "^The (daily )?city fight", .earn = takeCities, .letters = 2},
    {.name = "CitiesOfGuild", .when = "cities two", .letter = "^Your guild in the city fight", .earn = takeCities, .keeps = true},
    {.name = "RaceForStars", .when = "tomorrow", .letter = "^The Race for Stars", .earn = openRaceForStars},
    {.name = "Legends", .when = "tomorrow", .letter = "^Legends", .earn = callHeroes, .letters = 2},
    {.name = "Balloons", .when = "tomorrow", .letter = "^Balloons", .earn = shootBalloons},
    {.name = "MoneyHome", .when = "tomorrow", .letter = "^Money", .earn = spendIngots},
    {.name = "Envelopes", .when = "tomorrow", .letter = "^Unopened envelopes", .earn = openEnvelopes},
    {.name = "Birthday", .when = "tomorrow", .letter = "^Birthday Packs", .earn = buy<752052, 18>},
    {.name = "FaithfulDays", .when = "tomorrow", .letter = "^Faithful Days", .earn = buy<752066, 30>},
    {.name = "PowerRush", .when = "tomorrow", .letter = "^Power Rush", .earn = buy<751069, 31>},
    {.name = "IceGift", .when = "tomorrow", .letter = "^Ice Gifts", .earn = buy<216, 15>},
    {.name = "HappyPoints", .when = "tomorrow", .letter = "^Happy Points", .earn = buy<753051, 6>},
    {.name = "Rebate", .when = "tomorrow", .letter = "^Recharge Rebate", .earn = buy<729013, 6>},
    {.name = "DailyRecharge", .when = "midnight", .letter = "^Daily Recharge", .earn = buy<751019, 6>},
};

class Paydays : public Seasons, public testing::WithParamInterface<Payday> {};

// In the first season the server is off when it pays, in the second it is killed right after that. In the third he does nothing.
TEST_P(Paydays, PayOnce) {
    const Payday& payday = GetParam();
    account = payday.account;
    const auto letters = [&] { return lettersThat(account, payday.letter); };
    line("idler");
    const int before = letters();
    order("seed 57");

    payday.earn(*this);
    wait(secondsTo(payday.when) - 1);
    EXPECT_LE(letters(), before + payday.early) << "not before its time";
    restart(2);
    EXPECT_EQ(letters(), before + payday.letters);
    wait(60);

    payday.earn(*this);
    wait(secondsTo(payday.when));
    restart();
    EXPECT_EQ(letters(), before + 2 * payday.letters);

    wait(secondsTo(payday.when));
    EXPECT_EQ(letters(), before + (payday.keeps ? 3 : 2) * payday.letters);
    EXPECT_EQ(lettersThat("idler", payday.letter), 0);
}
INSTANTIATE_TEST_SUITE_P(Each, Paydays, testing::ValuesIn(paydays), [](const auto& each) { return each.param.name; });

// Its prestige comes as things in the bag.
TEST_F(Seasons, AnEveningOfTheGuildWarPaysItsFightersOnce) {
    const auto merit = [&] {
        int64_t held = 0;
        player().happen([&](const Player& p, Answer&) { held = server::held(p, inBag(guildwar::meritItem, 0)); });
        return held;
    };
    const int64_t before = merit();
    EXPECT_EQ(player().ask<STRUCT_NS_FAMILY_WAR_ASK_JOIN>(STRUCT_NC_FAMILY_WAR_ASK_JOIN{}).result, 0);
    wait(secondsTo("guildwar over") - 1);
    EXPECT_EQ(merit(), before);
    restart(2);
    const int64_t paid = merit();
    EXPECT_GT(paid, before);
    restart();
    wait(secondsTo("guildwar over"));    // an evening without him
    EXPECT_EQ(merit(), paid);
}

// ================================================================ Taken

struct Claim {
    const char* name;
    const char* renewed;    // when it can be earned again
    void (*earn)(Seasons&);
    bool (*take)(Seasons&);    // whether it gave anything
    const char* account = "veteran";
};
void PrintTo(const Claim& claim, std::ostream* out) { *out << claim.name; }

constexpr int32_t dailyTask = 2;    // to win three battles

const Claim claims[] = {
    {.name = "DailyTask",
     .renewed = "midnight",
     .earn = [](Seasons& s) { s.command(format("task %d 999", dailyTask)); },
     .take =
         [](Seasons& s) {
             const STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT ask{uint16_t(dailyTask)};
             return s.player().ask<STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE>(ask).success;
         }},
    {.name = "DailyBox",
     .renewed = "midnight",
     .earn = [](Seasons& s) { s.command("liveness 999"); },
     .take =
         [](Seasons& s) {
             const STRUCT_NC_TAKE_ACHIEVEMENT_BOX ask{AchievementBoxTableData::dataMap.begin()->first};
             return s.player().ask<STRUCT_NS_TAKE_ACHIEVEMENT_BOX>(ask).result == 0;
         }},
    {.name = "LadderBox",
     .renewed = "midnight",
     .earn = [](Seasons& s) { s.command("ladderwins 10"); },
     .take =
         [](Seasons& s) {
             const STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD ask;
             return s.player().ask<STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN>(ask).success;
         }},
    {.name = "ScoreFights",
     .renewed = "peak scores",
     .earn =
         [](Seasons& s) {
             s.order("phase peak scores");
             s.command("scorewins 3");
         },
     .take =
         [](Seasons& s) {
             const STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST ask{3};
             return s.player().ask<STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE>(ask).success;
         },
     .account = "comrade"},
    {.name = "GuildWar",
     .renewed = "guildseason war",
     .earn = [](Seasons& s) { s.command("warprestige 500"); },
     .take =
         [](Seasons& s) {
             const STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE ask{1};
             return s.player().ask<STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE>(ask).result == 0;
         }},
    {.name = "MissionPass",
     .renewed = "tomorrow",
     .earn =
         [](Seasons& s) {
             s.order("event open 364 1d");
             s.command("value 1 99999");
             s.player().send(STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL{0});
         },
     .take =
         [](Seasons& s) {
             const STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT ask{ActivityMissionTableData::dataMap.begin()->first};
             return !s.player().ask<STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT_RTN>(ask).rewards.empty();
         }},
    {.name = "SignIn",
     .renewed = "tomorrow",
     .earn = [](Seasons& s) { s.order("event open 752026 1d"); },
     .take =
         [](Seasons& s) {
             const STRUCT_NC_AVTIVITY_ROLE_SIGNIN ask{.kind = 1, .day = 1};
             return s.player().ask<STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT>(ask).result == 0;
         }},
};

class Claims : public Seasons, public testing::WithParamInterface<Claim> {};

TEST_P(Claims, PayOnce) {
    const Claim& claim = GetParam();
    account = claim.account;
    player();
    for (int season = 1; season <= 2; ++season) {
        EXPECT_FALSE(claim.take(*this)) << "he hasn't earned it";
        claim.earn(*this);
        EXPECT_TRUE(claim.take(*this));
        EXPECT_FALSE(claim.take(*this));
        restart();
        EXPECT_FALSE(claim.take(*this));
        wait(secondsTo(claim.renewed));
    }
}
INSTANTIATE_TEST_SUITE_P(Each, Claims, testing::ValuesIn(claims), [](const auto& each) { return each.param.name; });

}    // namespace
}    // namespace server
