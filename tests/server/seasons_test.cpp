// What seasons, events, days and weeks pay comes once: to whoever has earned it, also when the server is killed then. Some of it
// is sent, and some taken.
#include "server/Clock.h"
#include "server/heroes.h"
#include "server/mail.h"
#include "tests/OnServer.h"

#include "Classes/public/ChampionshipRules.h"
#include "Classes/public/GuildWarRules.h"
#include "Classes/public/OfferRules.h"
#include "protocol/MessageId.h"
#include "protocol/arena.h"
#include "protocol/balloons.h"
#include "protocol/campaign.h"
#include "protocol/cards.h"
#include "protocol/celebration.h"
#include "protocol/championship.h"
#include "protocol/contest.h"
#include "protocol/crossladder.h"
#include "protocol/crossmelee.h"
#include "protocol/crossmonster.h"
#include "protocol/crossscore.h"
#include "protocol/demongod.h"
#include "protocol/divination.h"
#include "protocol/event.h"
#include "protocol/finalladder.h"
#include "protocol/fund.h"
#include "protocol/gift.h"
#include "protocol/godking.h"
#include "protocol/guessing.h"
#include "protocol/guild.h"
#include "protocol/guildwar.h"
#include "protocol/happypoints.h"
#include "protocol/heropoints.h"
#include "protocol/herostory.h"
#include "protocol/herotrial.h"
#include "protocol/holidayroll.h"
#include "protocol/invitation.h"
#include "protocol/limitedevents.h"
#include "protocol/logingifts.h"
#include "protocol/lovegod.h"
#include "protocol/luckywheel.h"
#include "protocol/mall.h"
#include "protocol/missionpass.h"
#include "protocol/moneytree.h"
#include "protocol/offer.h"
#include "protocol/powersurge.h"
#include "protocol/rechargegifts.h"
#include "protocol/rechargereturn.h"
#include "protocol/redenvelope.h"
#include "protocol/returning.h"
#include "protocol/sevenstars.h"
#include "protocol/signin.h"
#include "protocol/skygift.h"
#include "protocol/timehero.h"
#include "protocol/tournament.h"
#include "protocol/tournamentstate.h"
#include "protocol/tower.h"
#include "protocol/treasurehunt.h"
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

template<int event> void spendIngots(Seasons& s) {
    s.order(format("event open %d 1d", event));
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
    {.name = "MoneyHome", .when = "tomorrow", .letter = "^Money", .earn = spendIngots<754048>},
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

// Without `earn` it is there for everybody.
struct Claim {
    const char* name;
    const char* renewed;    // when it can be earned again; null: never
    void (*earn)(Seasons&);
    bool (*take)(Seasons&);    // whether it gave anything
    const char* account = "veteran";
};
void PrintTo(const Claim& claim, std::ostream* out) { *out << claim.name; }

constexpr double day = 86400;

// ---- How it is taken

bool brings(Seasons& s, const auto& request, uint32_t id) {
    const auto owned = [&] {
        std::pair<Player::Values, std::map<int64_t, int32_t>> all;
        s.player().happen([&](const Player& p, Answer&) {
            all.first = p.values();
            for (const auto& [uuid, item] : p.items()) all.second[uuid] = item.count;
        });
        return all;
    };
    const auto before = owned();
    s.player().send(id, request);
    return owned() != before;
}
bool brings(Seasons& s, const auto& request) { return brings(s, request, request.message_id_); }

template<auto request> bool take(Seasons& s) { return brings(s, request); }

bool takeCelebrationsGift(Seasons& s) {
    int gifts = 0;
    for (int32_t each = 1; each <= 7; ++each) gifts += brings(s, STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT{each});
    return gifts == 1;
}

bool takeDailyRecharge(Seasons& s) { return brings(s, STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA{}, MessageId::DailyRechargeTake); }

// What he has for it isn't his yet.
template<auto request, class Reply> bool earnPoints(Seasons& s) { return s.player().ask<Reply>(request).result == 0; }

bool enterCodeOfComrade(Seasons& s) {
    const STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI page;
    const std::string code = s.line("comrade").ask<STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI>(page).ownCode;
    return brings(s, STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY{code});
}

// ---- How it is earned

template<int event, int days = 1> void open(Seasons& s) { s.order(format("event open %d %dd", event, days)); }

template<int32_t first, int32_t last> void finishTasks(Seasons& s) {
    for (int32_t task = first; task <= last; ++task) {
        s.command(format("task %d 100000", task));
        s.player().send(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{uint16_t(task)});
    }
}

void openPass(Seasons& s) {
    open<364>(s);
    s.command("value 1 99999");
    s.player().send(STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL{0});
}

void winScoreFights(Seasons& s) {
    s.order("phase peak scores");
    s.command("scorewins 3");
}

void reachFirstGoals(Seasons& s) {
    s.command("won 1 4");
    finishTasks<6200, 6202>(s);
}

void finishTaskForKeys(Seasons& s) {
    open<756083>(s);
    s.command("task 45611 999");
}

void celebrateWeek(Seasons& s) {
    s.wait(6 * day);
    finishTasks<45130, 45147>(s);    // of two days
}

void reachHeroGoals(Seasons& s) {
    open<301>(s);
    finishTasks<45101, 45109>(s);
}

void recruitForCards(Seasons& s) {
    open<756028>(s);
    callHeroes(s);
}

void rechargeForWeek(Seasons& s) {
    open<751019, 7>(s);
    for (int i = 0; i < 7; ++i) {
        if (i > 0) s.wait(day);
        s.command("pay 6");
    }
}

void joinGrowthFund(Seasons& s) {
    open<729005>(s);
    std::ignore = s.player().order(format("pay %d", growthFundKind));    // once in his life
}

void haveShares(Seasons& s) {
    buy<753030, 6>(s);
    s.wait(day);
    open<753031>(s);
}

void letIceMelt(Seasons& s) {
    open<216, 4>(s);
    s.command("pay 15");
    s.wait(3 * day);
}

void letMoneyGrow(Seasons& s) {
    open<753034, 5>(s);
    s.command("pay 6");
    s.wait(4 * day);
}

void spinLuckyWheel(Seasons& s) {
    open<756083>(s);
    s.command("give 756004 10");
    s.player().send(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START{.count = 10});
}

void beLively(Seasons& s) {
    open<756085>(s);
    s.command("liveness 999");
}
void payForSecondPrize(Seasons& s) {
    beLively(s);
    s.player().send(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{});
    for (int i = 0; i < 3; ++i) s.command("pay 6");
}

void winAtGuessing(Seasons& s) {
    constexpr int32_t opponent = 1, sureWin = 4, games = 2;
    s.player().send(STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE{opponent, sureWin, games});
}

void hunt(Seasons& s) {
    open<753033>(s);
    s.command("huntlaps 2");
}

void winTrial(Seasons& s) {
    open<740072, 2>(s);
    s.player().send(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT{740072, 0});
    s.wait(day);
}

void wish(Seasons& s) {
    open<756039, 2>(s);
    s.player().send(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA{1});
    s.wait(s.secondsTo("midnight"));
}

void share(Seasons& s) {
    open<752055>(s);
    s.player().send(STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE{});
}

template<int event> void comeBack(Seasons& s) {
    s.player().logOut();
    s.wait(3 * day);
    open<event>(s);
    s.player().logIn();
    s.player().send(STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE{});
}

void payAfterReturn(Seasons& s) {
    comeBack<341>(s);
    s.command("pay 6");
}

// A lord enters his code each day, and grows.
void invite(Seasons& s) {
    open<752042, 4>(s);
    s.player().send(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{});
    for (int i = 0; i < 3; ++i) s.wait(day);
}
void beInvited(Seasons& s) {
    open<752042>(s);
    open<752043>(s);
}

// His friends have sent two.
void leaveOneEnvelope(Seasons& s) {
    openEnvelopes(s);
    s.player().send(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{});
}

const Claim claims[] = {
    {"DailyTask", "midnight", [](Seasons& s) { s.command("task 2 999"); }, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{2}>},
    {"DailyBox", "midnight", [](Seasons& s) { s.command("liveness 999"); }, take<STRUCT_NC_TAKE_ACHIEVEMENT_BOX{1}>},
    {"LadderBox", "midnight", [](Seasons& s) { s.command("ladderwins 10"); }, take<STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD{}>},
    {"ScoreFights", "peak scores", winScoreFights, take<STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST{3}>, "comrade"},
    {"GuildWar", "guildseason war", [](Seasons& s) { s.command("warprestige 500"); },
     take<STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE{1}>},
    {"GuessingBox", "midnight", winAtGuessing, take<STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT{2}>},
    {"Meal", "midnight", [](Seasons& s) { s.wait(s.secondsTo("meals noon")); },
     take<STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST{1}>},
    {"BoxOfTheDay", "midnight", nullptr, take<STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT{}>},
    {"TimeOnline", nullptr, [](Seasons& s) { s.wait(1800); }, take<STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT{}>},
    {"SignedUp", nullptr, [](Seasons& s) { s.wait(day); }, take<STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_REQUEST{}>, "stranger"},
    {"FirstDays", nullptr, reachFirstGoals, take<STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT{}>, "stranger"},

    {"FirstRecharge", nullptr, [](Seasons& s) { s.command("pay 6"); }, take<STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{0}>,
     "stranger"},
    {"VipGift", "midnight", nullptr, take<STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{0}>},
    {"Stars", nullptr, [](Seasons& s) { s.command("won 3 4"); }, take<STRUCT_NCS_ROLE_PVESTAR_GIFT{15}>, "stranger"},
    {"Tower", nullptr, [](Seasons& s) { s.command("tower 0 5"); }, take<STRUCT_NCS_ROLE_PVP_TOWER_GIFT{0, 5}>, "stranger"},
    {"Contest", "midnight", [](Seasons& s) { s.command("value 18 99"); }, take<STRUCT_NCS_ROLE_LEITAI_BOX_GIFT{0}>},
    {"WorldBoss", nullptr, strikeWorldBoss, take<STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD{1}>},

    {"Celebration", "tomorrow", celebrateWeek, take<STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT{0}>},
    {"CelebrationsDay", "midnight", nullptr, takeCelebrationsGift},
    {"MissionPass", "tomorrow", openPass, take<STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT{1}>},
    {"SignIn", "tomorrow", open<752026>, take<STRUCT_NC_AVTIVITY_ROLE_SIGNIN{.kind = 1, .day = 1}>},
    {"LoginDays", "tomorrow", open<752066>, take<STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT{1}>},
    {"LoginRewards", "tomorrow", open<752036>, take<STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD{1}>},

    {"Rebate", "tomorrow", buy<729013, 6>, take<STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST{1}>},
    {"DailyRebate", "tomorrow", buy<729079, 6>, take<STRUCT_NC_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_REQUEST{1}>},
    {"LoveRebate", "tomorrow", buy<755084, 6>, take<STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT{1}>},
    {"OpeningRebate", nullptr, buy<729005, 6>, take<STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_REQUEST{0}>},
    {"GrowthFund", nullptr, joinGrowthFund, take<STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_REQUEST{10}>},
    {"CommonFund", "tomorrow", haveShares, take<STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_REQUEST{}>},
    {"RechargeDays", "tomorrow", buy<729061, 6>, take<STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT{1}>},
    {"DailyRecharge", "tomorrow", buy<751019, 6>, takeDailyRecharge},
    {"DailyRechargesBox", "tomorrow", rechargeForWeek, take<STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX{0}>},
    {"SkyGift", "tomorrow", buy<729047, 6>, take<ACTIVITY_RECEIVE_SKYGIFT{1}>},
    {"PowerRush", "tomorrow", buy<751069, 31>, take<STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET{0, 751069}>},
    {"Birthday", "tomorrow", buy<752052, 18>, take<STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO{0}>},
    {"IceGift", "tomorrow", buy<216, 15>, take<STRUCT_ACTIVITY_SUMMERLCY_REWARD{}>},
    {"MeltedIceGift", "tomorrow", letIceMelt, take<STRUCT_NS_ACTIVITY_SUMMERLCY_RECEIVE{}>},
    {"MoneyTreeShaken", "tomorrow", open<753034>, take<STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD{1}>},
    {"MoneyTree", "tomorrow", letMoneyGrow, take<STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD{2}>},
    {"HappyPoints", "tomorrow", open<753051>,
     earnPoints<STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE{}, STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT>},
    {"Sock", "tomorrow", buy<753051, 8>, take<STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS{}>},
    {"Carnival", "tomorrow", open<751065>, take<STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT{751301}>},
    {"LovePack", "tomorrow", open<755084>, take<STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE{755601}>},
    {"LevelRush", "tomorrow", open<753067>, take<STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT{1}>},
    {"MoneyHome", "tomorrow", spendIngots<754048>, take<STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT{1}>},
    {"TotalSpending", "tomorrow", spendIngots<753060>, take<STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD{100}>},

    {"HeroPoints", "tomorrow", callHeroes, take<STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE{1}>},
    {"HeroGoals", "tomorrow", reachHeroGoals, take<STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX{0}>},
    {"HeroTrial", "tomorrow", winTrial, take<STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD{740072}>},
    {"LuckyWheelsTask", "tomorrow", finishTaskForKeys, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{45611}>},
    {"LuckyWheelsBox", "tomorrow", spinLuckyWheel, take<STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX{5}>},
    {"HolidayWheel", "tomorrow", beLively, take<NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{}>},
    {"HolidayWheelAgain", "tomorrow", payForSecondPrize, take<NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST{}>},
    {"HuntsDice", "tomorrow", open<753033>, take<STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI{.tierId = 1, .count = 1}>},
    {"HuntsBox", "tomorrow", hunt, take<STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX{1}>},
    {"Balloons", "tomorrow", shootBalloons, take<STRUCT_NC_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD{5}>},
    {"Talismans", "tomorrow", open<756040>, take<STRUCT_NS_ACTIVITY_BUGUA_RECEIVE{1}>},
    {"Wishes", "midnight", wish, take<STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE{}>},
    {"Cards", "tomorrow", recruitForCards, earnPoints<STRUCT_NC_ACTIVITY_TAKE_CARD_POINT{8}, STRUCT_NS_ACTIVITY_TAKE_CARD_POINT>},

    {"Share", "tomorrow", share, take<STRUCT_NCS_GET_SHARE_REWARD{1}>},
    {"OldFriends", "tomorrow", comeBack<752029>, take<STRUCT_NC_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD{752203}>},
    {"HeroesReturn", "tomorrow", comeBack<341>, take<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY{}>},
    {"HeroesReturnPaid", "tomorrow", payAfterReturn, take<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI{0}>},
    {"Invitations", nullptr, invite, take<STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD{1}>},
    {"InviteCode", nullptr, beInvited, enterCodeOfComrade},
    {"Envelope", "tomorrow", leaveOneEnvelope, take<STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{}>},
};

class Claims : public Seasons, public testing::WithParamInterface<Claim> {};

TEST_P(Claims, PayOnce) {
    const Claim& claim = GetParam();
    account = claim.account;
    player();
    order("seed 57");
    for (int season = 1; season <= 2; ++season) {
        if (claim.earn) {
            EXPECT_FALSE(claim.take(*this)) << "he hasn't earned it";
            claim.earn(*this);
        }
        EXPECT_EQ(claim.take(*this), season == 1 || claim.renewed);
        restart();
        EXPECT_FALSE(claim.take(*this)) << "the server was killed right after it";
        EXPECT_FALSE(claim.take(*this));
        wait(secondsTo(claim.renewed ? claim.renewed : "tomorrow"));
    }
}
INSTANTIATE_TEST_SUITE_P(Each, Claims, testing::ValuesIn(claims), [](const auto& each) { return each.param.name; });

}    // namespace
}    // namespace server
