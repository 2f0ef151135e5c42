// The demon god, the god-king and the demon bosses: what the server allows and pays, and how their pages follow it.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossmonster.h"
#include "protocol/godking.h"
#include "protocol/mail.h"
#include "protocol/rolestate.h"
#include "server/Clock.h"
#include "server/answers/Pve/seats.h"
#include "server/guilds.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"
#include "tests/Pve/Travelling.h"
#include "tests/Signs.h"

namespace {

// ================================================================ The server

struct GreatBosses : OnServer {
    using God = STRUCT_NS_ACTIVITY_MOSHEN_INFO;
    using King = STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE;
    using Demons = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE;

    // The helpers below speak over this one line, so what one of them asks and another changes
    // concerns the same player. Many tests call it once, bare, before they order a phase.
    server::BareLine& veteran() { return line("veteran"); }
    // Each call is a new request, so two of them in one test can differ, and a value that must
    // outlast a change has to be copied first, as before is for the ingots. As the tests show,
    // state is 1 in the support phase and 3 in the fight.
    God god() { return veteran().ask<God>(STRUCT_NC_ACTIVITY_MOSHEN_INFO{}); }
    King king() { return veteran().ask<King>(STRUCT_NCS_CROSS_SHENWANG_INFO_REQUEST{}); }
    Demons demons() { return veteran().ask<Demons>(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_REQUEST{}); }
    // Result 2 means that a fight took place and 1 that his heroes are still dead. 0 refuses him,
    // be it in the support phase, after the fall or because he holds the seat. Only with 2 do the
    // tests read the fight and the rank in the answer.
    STRUCT_NS_ACTIVITY_MOSHEN_FIGHT strikeGod() {
        return veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_FIGHT>(STRUCT_NC_ACTIVITY_MOSHEN_FIGHT{});
    }
    // The god-king counts otherwise than the demon god: here 0 is the fight that took place, 3
    // refuses the holder of the seat and 4 one who has used up his challenges. An expectation
    // copied from strikeGod() would mean the opposite.
    int strikeKing() {
        return veteran().ask<STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE>(STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST{}).result;
    }
    // Kind 0 strengthens himself and kind 1 his guild; 7 stands in the tests for a kind that isn't
    // there. 0 is the only result that means success.
    int inspires(int kind) { return veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_GUWU>(STRUCT_NC_ACTIVITY_MOSHEN_GUWU{kind}).result; }
    int ingots() {
        int held = 0;
        // The plain value() can be assigned to, as holds() does further down. The const view picks
        // the overload that only reads, so that looking into his purse can't change it.
        veteran().happen([&](server::Player& p, server::Answer&) { held = std::as_const(p).value(RV_YUANBAO); });
        return held;
    }
    // A command that works answers with an empty text, so the text of a refusal shows up here and
    // not first as a puzzling number some lines later.
    void command(const std::string& text) { EXPECT_EQ(veteran().order(text), ""); }    // about him
    void waitUntil(int day, server::Seconds hour) {                                    // from 7 on, those of next week
        int seconds = 0;
        veteran().happen([&](server::Player&, server::Answer&) {
            // Days are counted from the Monday of the current week: 7 is the next Monday and 13
            // the Sunday after it. From 7 on the moment lies ahead whatever day it is now. A
            // smaller number may already be past and would give a negative wait.
            seconds = server::timeOn(7 * server::weekOf(server::now()) + day, hour) - server::now();
        });
        wait(seconds);
    }
    // This counts the letters heard since the last forget(), so a test that expects an exact
    // number has to forget just before the time it means.
    size_t mails() { return veteran().heard<STRUCT_NS_ROLE_MAIL_ADD>().size(); }
};

// One blow kills his heroes, and the test takes both ways back: first he pays to revive them, then
// he waits until they live again by themselves.
TEST_F(GreatBosses, AChallengeOfTheDemonGodCostsAMinuteOrIngots) {
    veteran();
    order("phase demongod support");
    EXPECT_EQ(god().state, 1);
    EXPECT_EQ(strikeGod().result, 0);
    order("phase demongod fight");
    // The number is asserted and not only expected, since outside the fight phase no line below
    // could mean anything.
    ASSERT_EQ(god().state, 3);
    const auto blow = strikeGod();
    ASSERT_EQ(blow.result, 2);
    // A single blow doesn't beat the god, yet it brings booty.
    EXPECT_FALSE(blow.fight.isWin || blow.fight.booties.empty());
    EXPECT_GT(blow.rankAfter, 0);
    EXPECT_EQ(god().myToday.rank, blow.rankAfter);
    EXPECT_GT(god().myToday.damage, 0);
    EXPECT_EQ(strikeGod().result, 1);    // his heroes are dead

    const int before = ingots();
    // The revival costs 20 ingots and lets him strike again at once. Asked a second time, with
    // nobody dead, it is refused.
    EXPECT_EQ(veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_REBORN>(STRUCT_NC_ACTIVITY_MOSHEN_REBORN{}).result, 0);
    EXPECT_EQ(ingots(), before - 20);
    EXPECT_NE(veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_REBORN>(STRUCT_NC_ACTIVITY_MOSHEN_REBORN{}).result, 0);    // they live
    EXPECT_EQ(strikeGod().result, 2);
    // One second more than the minute, so the third blow needs no payment.
    wait(61);
    EXPECT_EQ(strikeGod().result, 2);
}

// He doesn't strike here himself until the command. What the bars lose and what fills the rank
// lists before it is the work of the rivals.
TEST_F(GreatBosses, RivalsTakeFourFifthsOfHisBarsAndPlayersMayEndTheRound) {
    veteran();
    order("phase demongod fight");
    EXPECT_EQ(god().boss.barsLeft, 100);
    wait(890);
    // Between 12 and 28 bars may be left of the 100, as the rivals' blows vary. The 60 of the
    // command below exceed even the most of these, so the last blow is his in any case.
    EXPECT_NEAR(god().boss.barsLeft, 20, 8);
    EXPECT_EQ(god().guildRanks.size(), 5u);
    EXPECT_EQ(god().todayRanks.size(), 30u);
    command("smite demongod 60");
    EXPECT_EQ(god().titleResult, 2) << "his was the last blow";
    // The fall ends the round at once: the state is that of the support phase again, with no bar
    // left, and a further blow is refused with 0.
    EXPECT_EQ(god().state, 1);
    EXPECT_EQ(god().boss.barsLeft, 0);
    EXPECT_EQ(strikeGod().result, 0);
}

TEST_F(GreatBosses, AFallIsToldToThoseWhoDontLookAndBeginsTheRest) {
    veteran();
    order("phase demongod fight");
    // 99 of the 100 bars go, so that he doesn't strike the last blow himself and the next one of a
    // rival ends the round.
    command("smite demongod 99");
    // What was heard before is dropped, so that the status below can only be one sent during the
    // wait. Nothing asks for it: god() isn't called until after the check.
    veteran().forget();
    wait(120);    // the rivals take the last bar
    EXPECT_EQ(veteran().last<NS_ACTIVITY_MOSHEN_STATUS>().state, 1);
    const auto set =
        veteran().ask<STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE>(STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST{});
    EXPECT_EQ(set.result, 0);    // for the next round
    EXPECT_EQ(god().state, 1);
    // Somebody else struck the last blow. Had it been his own, this would be 2, as in the test
    // before.
    EXPECT_EQ(god().titleResult, 0);
}

TEST_F(GreatBosses, AGuildIsNotTakenForItsForeignNamesake) {
    int64_t own = 0;
    veteran().happen([&](server::Player& p, server::Answer& a) {
        // His guild gets a name that a foreign guild in the ranks bears as well.
        server::Guild& guild = server::toChange(*server::guildOf(p), a);
        guild.name = "Jade Gate";
        own = guild.id;
    });
    order("phase godking fight");
    command("smite godking 90");
    wait(600);
    // Both stand in the list side by side. Were guilds told apart by name, the two would become
    // one entry, or he would be shown the wrong one as his own; the id of myGuild settles which is
    // his.
    EXPECT_EQ(std::ranges::count(king().guildRanks, "Jade Gate", &CROSS_SHENWANG_DAMAGE_ARMY_RANKINFO::guildName), 2);
    EXPECT_EQ(king().myGuild.guildId, own);
}

// Inspiration is refused in the support phase and sold from the preparation on. His own goes up to
// ten, the guild's is counted apart, and the next round begins at zero.
TEST_F(GreatBosses, InspirationLastsOneRoundAndHasItsLimits) {
    veteran();
    order("phase demongod support");
    EXPECT_NE(inspires(0), 0);
    order("phase demongod prepare");
    const int before = ingots();
    for (int i = 0; i < 10; ++i) EXPECT_EQ(inspires(0), 0);
    // The ten cost 300 together, but not 30 each: the price rises. The first two come to 20, as
    // the test of automatic fighting shows, which leaves 280 for the other eight.
    EXPECT_EQ(ingots(), before - 300);
    EXPECT_NE(inspires(0), 0);
    EXPECT_NE(inspires(7), 0);
    EXPECT_EQ(inspires(1), 0);
    EXPECT_EQ(god().guildInspireTotal, 1);
    // With value 3 at 5 the guild's inspiration is refused, although it has been used just once.
    command("value 3 5");
    EXPECT_NE(inspires(1), 0);
    // A new support phase ends the round, so in the preparation after it his ten are forgotten.
    order("phase demongod support");
    order("phase demongod prepare");
    EXPECT_EQ(god().selfInspireCount, 0);
}

TEST_F(GreatBosses, TheServerFightsForWhoHasPaidAlsoWhileHeIsAway) {
    using Set = STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST;
    // The results tell why officers aren't sent: 2 while the fight is on, 3 for more than 10
    // inspirations, 4 for more than 20 revivals, 5 when they are already under orders. 0 means
    // sent and paid for.
    const auto set = [this](int inspires, int relives) {
        return veteran().ask<STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE>(Set{inspires, relives}).result;
    };
    veteran();
    order("phase demongod fight");
    EXPECT_EQ(set(0, 0), 2);
    order("phase demongod support");
    EXPECT_EQ(set(11, 0), 3);
    EXPECT_EQ(set(0, 21), 4);
    const int before = ingots();
    EXPECT_EQ(set(2, 3), 0);
    // The price is a fee of 50, two inspirations at 10 each and three revivals at 20 each, 130 in
    // all. It is taken when he sends them, not when they fight.
    EXPECT_EQ(ingots(), before - 50 - 20 - 60);
    EXPECT_EQ(set(0, 0), 5);
    const auto cancelled = veteran().ask<STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE>(
        STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_REQUEST{});
    EXPECT_EQ(cancelled.result, 0);
    // Calling them off gives back the 80 for inspirations and revivals, but not the fee of 50.
    EXPECT_EQ(ingots(), before - 50);

    EXPECT_EQ(set(2, 3), 0);
    veteran().logOut();
    // Three hours are enough for a round to come and go while nobody is on the line. The damage
    // found afterwards can only be the officers' work, since he hasn't struck himself.
    wait(3 * 3600);
    veteran().logIn();
    EXPECT_GT(god().myTotal.damage, 0);
    // The order holds for one round and is cleared once that has been fought.
    EXPECT_FALSE(god().autoFight);
}

TEST_F(GreatBosses, OfficersWhoWouldFindNoChallengeAreNotSent) {
    using namespace std::chrono_literals;
    waitUntil(7, 3h);
    order("phase godking fight");
    // The five blows use up his free challenges. A minute passes after each, or the next one would
    // be refused for his dead heroes instead of being counted.
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(strikeKing(), 0);
        wait(61);
    }
    order("phase godking support");
    const int before = ingots();
    const auto set =
        veteran().ask<STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE>(STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST{10});
    // 7 is the refusal for want of challenges. It has to come before the payment, so the purse
    // stays as it was.
    EXPECT_EQ(set.result, 7);
    EXPECT_EQ(ingots(), before);
}

// He has sent them on Sunday, and holds the seat on Monday.
TEST_F(GreatBosses, OfficersWhoStrikeNoBlowCostNothing) {
    using namespace std::chrono_literals;
    // The first number is the event opened below. The price is the fee of 50 and the 300 that ten
    // inspirations cost.
    constexpr int spending = 753060, price = 50 + 300;
    waitUntil(13, 20h);
    order("phase demongod fight");
    // So much damage makes him the best of the week, and at the turn of the week the seat becomes
    // his. As a holder can't attack, the officers he has paid for then have nothing to do.
    for (int i = 0; i < 30; ++i) command("smite demongod 90");
    order("phase demongod support");
    order(format("event open %d 3d", spending));
    const int before = ingots();
    const auto set = veteran().ask<STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE>(
        STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST{10, 0});
    EXPECT_EQ(set.result, 0);
    EXPECT_EQ(ingots(), before - price);
    veteran().forget();
    // From Sunday, 20:00, to Monday, 02:00, so the week changes on the way.
    wait(6 * 3600);
    std::map<std::string, int> letters;
    // The counts of the first annexes are summed by title. A letter without annexes adds 0 and
    // still makes its entry, which the contains() below rely on.
    for (const auto& [mail] : veteran().heard<STRUCT_NS_ROLE_MAIL_ADD>())
        letters[mail.title] += mail.annexes.empty() ? 0 : mail.annexes[0].count;
    // The whole 350 come back, the fee included, unlike when he calls the officers off himself.
    EXPECT_EQ(letters["Your officers are back"], price);
    EXPECT_TRUE(letters.contains("The seat is yours") && letters.contains("The week against the demon god"));
    // The event was open when he paid. What was returned must not stand as spent, or he would be
    // rewarded for ingots he still has.
    veteran().happen([](server::Player& p, server::Answer&) { EXPECT_EQ(p.role().activity.totalCost, 0); });
}

// Holding both seats, he is refused as an attacker by each boss, with 0 by the one and 3 by the
// other, and may strengthen them instead.
TEST_F(GreatBosses, AHolderCantAttackButAddsBars) {
    veteran();
    command("seat demongod");
    command("seat godking");
    EXPECT_EQ(veteran().last<STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE>().roleId, veteran().roleId());
    order("phase demongod fight");
    order("phase godking fight");
    EXPECT_EQ(strikeGod().result, 0);
    // To the holder titleResult says 1; to one who struck the last blow it says 2, and 0 to
    // somebody who did neither.
    EXPECT_EQ(god().titleResult, 1);
    EXPECT_EQ(strikeKing(), 3);
    const auto add = [this] {
        return veteran().ask<STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE>(STRUCT_NCS_CROSS_SHENWANG_ADD_HP_REQUEST{}).result;
    };
    // This is compared after two additions for the god-king and one for the demon god: none of the
    // three may cost him anything.
    const int before = ingots();
    EXPECT_EQ(add(), 0);
    EXPECT_EQ(add(), -1);    // it takes a while
    // The pause between two additions is over after these 121 seconds. The refused one in between
    // isn't counted, so the king reports 2 and not 3.
    wait(121);
    EXPECT_EQ(add(), 0);
    EXPECT_EQ(king().boss.addHpCount, 2);
    EXPECT_EQ(veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP>(STRUCT_NC_ACTIVITY_MOSHEN_ADD_HP{}).result, 0);
    EXPECT_EQ(ingots(), before);
}

// The five free blows are a minute apart because of his dead heroes. The sixth also comes after a
// full minute, so its 4 can only mean that no challenge is left.
TEST_F(GreatBosses, FiveChallengesOfTheGodKingAreFreeAndThreeAreForSale) {
    veteran();
    order("phase godking fight");
    const auto buy = [this] {
        return veteran()
            .ask<STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE>(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_REQUEST{})
            .result;
    };
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(strikeKing(), 0) << i;
        wait(61);
    }
    EXPECT_EQ(strikeKing(), 4);
    const int before = ingots();
    // Three challenges cost 300 together and a fourth isn't sold. The strike at the end shows that
    // a bought one can be used at once.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(buy(), 0);
    EXPECT_NE(buy(), 0);
    EXPECT_EQ(ingots(), before - 300);
    EXPECT_EQ(strikeKing(), 0);
}

// Thirty blows at each boss put him ahead of the rivals in both weekly ranks. A skip of a whole
// week passes exactly one Monday, on whatever day the test begins.
TEST_F(GreatBosses, TheWeeksBestTakesTheSeatOnMondayAndRanksArePaid) {
    veteran();
    order("phase demongod fight");
    for (int i = 0; i < 30; ++i) command("smite demongod 90");
    order("phase godking fight");
    for (int i = 0; i < 30; ++i) command("smite godking 90");
    // Forgetting first makes sure that the two announcements of new holders and the letters come
    // from the change of the week.
    veteran().forget();
    order("skip 1w");
    EXPECT_EQ(veteran().last<STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN>().roleId, veteran().roleId());
    EXPECT_EQ(veteran().last<STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE>().roleId, veteran().roleId());
    EXPECT_GE(mails(), 4u);    // for both ranks, and for both seats
    const auto letters = veteran().heard<STRUCT_NS_ROLE_MAIL_ADD>();
    EXPECT_EQ(std::ranges::count_if(letters, [](const auto& m) { return m.mail.title == "The seat is yours"; }), 2);
    const auto hall = veteran().ask<STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE>(
        STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_REQUEST{});
    // He has won the seat once, so the hall must list him once; a second entry would mean that the
    // change had been recorded twice.
    EXPECT_EQ(std::ranges::count(hall.entries, veteran().roleId(), &CROSS_SHENWANG_GET_MOSHENDIAN_DATA::roleId), 1);
    EXPECT_EQ(hall.entries.size(), 11u);
}

// In the evening, after the last fight of the day.
TEST_F(GreatBosses, ASupporterIsPaidWhenHisCandidateLeads) {
    using namespace std::chrono_literals;
    waitUntil(7, 23h);
    const auto support = [this](int roleId) {
        return veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT>(STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT{roleId});
    };
    EXPECT_EQ(
        veteran().ask<STRUCT_NS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA>(STRUCT_NC_ACTIVITY_MOSHEN_GET_SUPPORT_DATA{}).candidates.size(),
        3u);
    // Role 5 isn't one of the three candidates.
    EXPECT_NE(support(5).result, 0);
    // With no fight left today the leader can't change before midnight, so supporting him is sure
    // to win.
    const int leader = god().todayRanks.at(0).roleId;
    const auto answer = support(leader);
    EXPECT_EQ(answer.result, 0);
    EXPECT_GT(answer.supportTarget.supporters, 0);
    EXPECT_NE(support(leader).result, 0);    // once a day
    EXPECT_EQ(god().supportTarget.roleId, leader);
    veteran().forget();
    // From 23:00 to 01:00, past midnight. He hasn't struck a blow himself, so no letter for a rank
    // can mix with the one for his support.
    wait(2 * 3600);
    EXPECT_EQ(mails(), 1u);
}

// The demons are numbered from 160001 to 160005. Once he has joined the hunt for one, he can
// neither join that for another nor strike it.
TEST_F(GreatBosses, EachHuntsOneDemonAndOneOfTheFiveFalls) {
    using Join = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST;
    const auto join = [this](int boss) {
        return veteran().ask<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE>(Join{boss}).result;
    };
    const auto strike = [this](int boss) {
        return veteran()
            .ask<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE>(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST{boss})
            .result;
    };
    veteran();
    order("phase demonboss signup");
    ASSERT_EQ(demons().bosses.size(), 5u);
    EXPECT_NE(join(160006), 0);
    EXPECT_EQ(join(160002), 0);
    EXPECT_NE(join(160003), 0);
    EXPECT_EQ(demons().joinedBossId, 160002);
    order("phase demonboss fight");
    EXPECT_NE(strike(160001), 0);
    EXPECT_EQ(strike(160002), 0);
    EXPECT_NE(strike(160002), 0);    // his heroes are dead
    // The fight lasts 15 minutes, so after 880 seconds it is still on. State 6 marks a fallen
    // demon, and just one of the five may have it by then.
    wait(880);
    int fallen = 0;
    for (const auto& boss : demons().bosses) fallen += boss.bossState == 6;
    EXPECT_EQ(fallen, 1);
    veteran().forget();
    wait(30);
    // After 910 seconds the fight is over. Several of these messages may have come meanwhile, so
    // the last one counts; its state 5 is the end of the hunt.
    EXPECT_EQ(veteran().heard<STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW>().back().bossState, 5);
    EXPECT_EQ(mails(), 2u);    // for his rank, and for his guild's
}

TEST_F(GreatBosses, AHuntThatIsCalledOffCostsOnlyTheFee) {
    // Two inspirations for himself cost 10 each, three for the guild 20, 20 and 30, and three
    // revivals 20 each. With the fee that makes 100 + 20 + 70 + 60 = 250, of which 150 come back
    // when he calls it off.
    constexpr int demon = 160002, fee = 100, own = 10 + 10, ofGuild = 20 + 20 + 30, relives = 3 * 20;
    veteran();
    order("phase demonboss signup");
    veteran().send(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST{demon});
    // This is read after he has joined, so that only the price of the officers enters the sums
    // below.
    const int before = ingots();
    const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_REQUEST wish{demon, 2, 3, 3};
    constexpr int needsMoreIngots = 3;
    const auto holds = [&](int purse) {
        veteran().happen([=](server::Player& p, server::Answer&) { p.value(RV_YUANBAO) = purse; });
    };
    // With a single ingot the order is refused with 3. The purse is then filled again to exactly
    // what it held, or the differences below would be wrong.
    holds(1);
    EXPECT_EQ(veteran().ask<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_RESPONSE>(wish).result, needsMoreIngots);
    holds(before);
    veteran().send(wish);
    EXPECT_EQ(ingots(), before - fee - own - ofGuild - relives);
    const auto cancelled = veteran().ask<STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_RESPONSE>(
        STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_REQUEST{demon});
    EXPECT_EQ(cancelled.refund, own + ofGuild + relives);
    EXPECT_EQ(ingots(), before - fee);
}

// ================================================================ The pages

struct BossPages : Travelling {
    BossPages() { userDefaults().setBool("MonsterLayerIntrPic", true); }
    // The page is looked at once a second until the fight's last layer appears. After 300 seconds
    // this gives up without a word, so the caller has to check something that only that layer
    // shows.
    static void fightToTheEnd() {
        tap("miChallenge");
        for (int seconds = 0; seconds < 300 && !shown("AssociationBattleEndLayer"); ++seconds) play::wait(1);
    }
};

// The page is opened once and stays open; after that only the server's messages may change its
// buttons and counters.
TEST_F(BossPages, TheDemonGodsFollowsHisPhases) {
    order("phase demongod support");
    mainScene().enterMonsterLayer();
    play::wait(1);
    EXPECT_TRUE(shown("zhichiBtn") && shown("nodePeriod"));
    EXPECT_FALSE(shown("guwuBtn") || shown("miChallenge"));
    order("phase demongod prepare");
    play::wait(1);
    EXPECT_TRUE(shown("guwuBtn") && shown("nodeBeginCount"));
    tap("guwuBtn");
    play::wait(0.5f);
    order("phase demongod fight");    // under the open pop-up
    tap("selfBtn");
    // The pop-up was opened during the preparation and must still work in the fight: one
    // inspiration of his own shows as 5%.
    EXPECT_EQ(play::shownText("selfAdd"), "5%");
    tap("MonsterInspire.close");
    play::wait(0.5f);
    EXPECT_TRUE(shown("miChallenge") && shown("NodePowerUP"));
    play::wait(30);
    // Blows of rivals come by chance, so the node is demanded only if there is a harm to show.
    EXPECT_TRUE(shown("MonsterLayerDemage") || role<RoleBosses>().demonGodHarms.empty());
    order("phase demongod support");
    play::wait(1);
    EXPECT_TRUE(shown("nodePeriod"));
}

TEST_F(BossPages, NobodyPaysToInspireHimselfWithoutAChallenge) {
    order("phase godking fight");
    mainScene().enterCrossMonsterLayer();
    play::wait(1);
    const int before = value(RV_YUANBAO);
    // Only the client's copy says that all five are used; the server knows of no fight. The
    // refusal therefore has to come from the page, before anything is sent or paid.
    role<RoleBosses>().crossGodKingStatus.usedFightTimes = 5;
    tap("guwuBtn");
    play::wait(0.5f);
    tap("selfBtn");
    EXPECT_TRUE(says("PVP_NOFIGHT_TIMES"));
    EXPECT_EQ(value(RV_YUANBAO), before);
}

// The same message tells of a new phase and of other changes.
TEST_F(BossPages, OtherNewsDontTurnTheClockBack) {
    order("phase demongod prepare");
    mainScene().enterMonsterLayer();
    play::wait(35);
    // State 2 is the preparation, which is already running, so this message brings no new phase.
    server().happen([](server::Player&, server::Answer& a) { a.push(NS_ACTIVITY_MOSHEN_STATUS{.state = 2}); });
    play::wait(0.1f);
    // Ten minutes less 35 seconds leave about 09:25, while a clock set back would show nearly
    // 10:00. Texts can be compared here because minutes and seconds have two digits each.
    EXPECT_LT(play::shownText("lblBeginCount"), "09:30");

    order("phase demonboss fight");
    mainScene().enterPetBossMainLayer(GameMainLayerState{0});
    play::wait(35);
    server().happen([](server::Player&, server::Answer& a) { a.push(STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW{160001, 4}); });
    play::wait(0.1f);
    // The same for the hunt, whose fight lasts 15 minutes: about 14:25 is left, and a restarted
    // clock would stand above 14:30.
    EXPECT_LT(play::shownText("lblBeginCount2"), "14:30");
}

TEST_F(BossPages, HoldersSeeTheirOwnButtons) {
    order("phase godking fight");
    order("seat godking");
    mainScene().enterCrossMonsterLayer();
    play::wait(1);
    EXPECT_FALSE(shown("miChallenge") || shown("guwuBtn") || shown("zhichiBtn"));
    EXPECT_TRUE(shown("healfree_txt"));
    EXPECT_TRUE(crossMonster::IsHaveFreeReliveTimes());
    tap("addHpBtn");
    play::wait(0.5f);
    // Adding bars remains free, and the page goes on saying so, but he has to wait before the next
    // time. Until then there is nothing for him to do, and the function must answer false.
    EXPECT_FALSE(crossMonster::IsHaveFreeReliveTimes()) << "a dot that always shines";
    EXPECT_TRUE(shown("hpaddednode") && shown("healfree_txt") && shown("bgaddhpTime"));
}

TEST_F(BossPages, TheirShopLeadsBackToThem) {
    mainScene().enterMonsterLayer();
    play::wait(1);
    tap("MonsterLayer.shopBtnClick");
    EXPECT_TRUE(cameTo("ShopLayer"));
    tap("ShopLayer.closeBtn");
    EXPECT_TRUE(cameTo("MonsterLayer"));
    mainScene().enterCrossMonsterLayer();
    play::wait(1);
    tap("MonsterCrossLayer.shopBtn");
    EXPECT_TRUE(cameTo("ShopLayer"));
    tap("ShopLayer.closeBtn");
    EXPECT_TRUE(cameTo("MonsterCrossLayer"));
    // Here the shop is entered from the main page. Closing it must not lead to the boss page from
    // which it was opened the time before.
    mainScene().enterMainPage();
    mainScene().enterShopLayer(3);
    play::wait(1);
    tap("ShopLayer.closeBtn");
    EXPECT_FALSE(cameTo("MonsterCrossLayer"));
}

TEST_F(BossPages, TheConfirmedCancelOfAutomaticFightingIsSent) {
    order("phase demongod support");
    mainScene().enterMonsterLayer();
    play::wait(1);
    tap("Auto");
    play::wait(0.5f);
    tap("Inspire_add");
    tap("Relive_add");
    // The fee of 50, one inspiration at 10 and one revival at 20.
    EXPECT_EQ(play::shownText("GoldNum"), "80");
    tap("common");
    play::wait(0.5f);
    EXPECT_TRUE(role<RoleBosses>().demonGodStatus.autoFight);
    // With officers under orders the same two taps mean the opposite: they lead to a question that
    // names the refund, and only its OKButton sends the cancellation.
    tap("Auto");
    play::wait(0.5f);
    tap("common");
    play::wait(0.5f);
    // The refund is 10 + 20; the fee of 50 isn't part of it.
    EXPECT_EQ(play::shownText("MonsterAutoGold"), "30");
    tap("OKButton");
    play::wait(1);
    EXPECT_FALSE(role<RoleBosses>().demonGodStatus.autoFight);
    EXPECT_TRUE(play::reads(textOf("CANCELAUTOFIGHTRET_SUCCEED", 30)));
}

TEST_F(BossPages, WhileOfficersFightTheGodKingHisPageSaysSo) {
    // This is a reference and not a copy, so the checks below read what the server's messages have
    // written since.
    const auto& status = role<RoleBosses>().crossGodKingStatus;
    order("phase godking support");
    mainScene().enterCrossMonsterLayer();
    play::wait(1);
    tap("AutoBtn");
    play::wait(0.5f);
    tap("common");
    order("phase godking fight");
    play::wait(150);
    int struck = 0;
    // How many blows fall in 150 seconds isn't fixed. The server's own count is taken, and the
    // page and the client's record are measured against it.
    server().happen([&](server::Player& p, server::Answer&) { struck = server::fighterOf(p, server::godKing).fights; });
    EXPECT_GT(struck, 0);
    EXPECT_EQ(status.usedFightTimes, struck);
    EXPECT_EQ(play::shownText("timesleft_challenge_txt"), std::to_string(5 - struck));
    // Challenges may be left, but they belong to the officers now, so his own button only tells
    // him why he can't fight.
    EXPECT_FALSE(crossMonster::IsCanFight());
    tap("miChallenge");
    EXPECT_TRUE(play::reads(textOf("MOSHEN_GUWU_FAIL_AUTO_FIGHT")));
    // Once the fight has begun they can't be called off, and the question with the refund must not
    // appear at all.
    tap("AutoBtn");
    play::wait(0.5f);
    tap("common");
    EXPECT_TRUE(play::reads(textOf("CANCELAUTOFIGHTRET_TIMEERROR")));
    EXPECT_FALSE(shown("MonsterAutoGold"));
}

TEST_F(BossPages, TheHuntShowsFiveDemonsAndOneToSignUpFor) {
    order("phase demonboss signup");
    mainScene().NCOpenPetBoss(GameMainLayerState{0});
    play::wait(1);
    ASSERT_TRUE(shown("PetBoss_MainPanel"));
    const std::string first = play::shownText("HeroName");
    // He signs up for the third demon. During the fight its page offers him the challenge, while
    // that of the first only says that a battle is on.
    tap("petboss3BtnClick");
    EXPECT_NE(play::shownText("HeroName"), first);
    tap("baomingBtn");
    play::wait(0.5f);
    tap("OKButton");
    play::wait(1);
    EXPECT_TRUE(shown("Auto") && !shown("miIn"));
    order("phase demonboss fight");
    play::wait(1);
    EXPECT_TRUE(shown("miChallenge") && shown("HPLeft"));
    tap("petboss1BtnClick");
    EXPECT_TRUE(shown("battleing") && !shown("miChallenge"));
    order("phase demonboss over");
    play::wait(1);
    // The break after the fight counts down from 15 minutes, and a second after its start nearly
    // all of it must be left.
    EXPECT_TRUE(shown("nodeBeginCount") && play::shownText("lblBeginCount") > "14:50");
    order("phase demonboss signup");    // of the next round, while he looks on
    play::wait(1);
    EXPECT_TRUE(shown("miIn") && !shown("Auto"));
}

TEST_F(BossPages, OfficersInspireNoGuildThatHeHasNot) {
    role<RoleGuild>().guild.common.guildId = 0;
    mainScene().enterPetBossAutoSet(false, 1, 0, 0, 0);
    play::wait(0.5f);
    // Without a guild this button only explains itself, while the one for his own inspiration goes
    // on counting.
    tap("Inspire_add2");
    EXPECT_TRUE(play::reads(textOf("MOSHEN_SUPPORT_NEED_FAMILY")));
    tap("Inspire_add");
    EXPECT_EQ(play::shownText("InspireNum"), "1");
}

// It tells the rank of this fight, not that of the last one against the god-king, who shares its kind.
TEST_F(BossPages, AFightOfTheHuntTellsItsOwnRankAndLeadsBack) {
    order("phase demonboss signup");
    mainScene().enterPetBossMainLayer(GameMainLayerState{0});
    play::wait(1);
    tap("baomingBtn");
    play::wait(0.5f);
    tap("OKButton");
    order("phase demonboss fight");
    play::wait(1);
    // A rank that can't be mistaken is planted for the god-king. If the last layer read that
    // instead of the hunt's, it would tell 77.
    role<RoleBosses>().crossGodKingRanks[1] = 77;
    fightToTheEnd();
    EXPECT_EQ(play::shownText("moshenrank"),
              textOf("MOSHEN_FIGHT_END_RANK_FORMAT", role<RoleBosses>().crossMonsterFight.rankAfter));
    tap("AssociationBattleEndLayer.OkBtn");
    comeBack();
    EXPECT_TRUE(shown("PetBoss_MainPanel"));
}

struct BossLooks : Looks {
    BossLooks() : Looks(false) {
        userDefaults().setBool("MonsterLayerIntrPic", true);
        enter("veteran");
        becomeGreat(longName);
    }
};

TEST_F(BossLooks, HaveRoomForTheLongestNames) {
    // The name is changed on the server, so that the pages get it through the messages they are
    // really filled from.
    const auto rename = [](server::Player& p, server::Answer&) { p.rename(longName); };
    server().happen(rename);
    for (const char* seat : {"demongod", "godking"})
        for (const char* phase : {"support", "prepare", "fight"}) {
            order(format("phase %s %s", seat, phase));
            // The seat is a plain C string; comparing two of those with == would compare
            // addresses, hence the std::string.
            if (seat == std::string("demongod")) mainScene().enterMonsterLayer();
            else mainScene().enterCrossMonsterLayer();
            look(seat == std::string("demongod") ? "MonsterLayer" : "MonsterCrossLayer");
        }
    for (const char* phase : {"signup", "prepare", "fight"}) {
        order(format("phase demonboss %s", phase));
        mainScene().enterPetBossMainLayer(GameMainLayerState{0});
        look("PetBoss_MainPanel");
    }
    order("seat godking");
    mainScene().enterCrossMonsterLayer();
    play::wait(1);
    // Ranks and log are two views of the same layer, so it is looked at twice under one name.
    tap("RankBtn");
    look("MonsterCrossRankLayer");
    tap("LogBtn");
    look("MonsterCrossRankLayer");
    mainScene().enterCrossMonsterPalace();
    look("MonsterCrossPalaceLayer");
    mainScene().enterMonsterPalace();
    look("MonsterPalaceLayer");
}

TEST_F(Signs, OfTheGodKing) {
    using namespace signs;
    // The king is in his fight, opened long ago, and one of the five challenges is left. Each
    // state that must hide a sign changes just one of these: the phase, an opening 9 seconds
    // ahead, or the fifth challenge used.
    const auto open = [] { role<RoleBosses>().crossGodKingStatus = {.state = 3, .openTime = 1, .usedFightTimes = 4}; };
    expect({{"MonsterCrossBtn",
             108,
             open,
             {[] { role<RoleBosses>().crossGodKingStatus.state = 1; },
              [] { role<RoleBosses>().crossGodKingStatus.openTime = signs::now() + 9; }}},
            {"MixTip", 108, open, {[] { role<RoleBosses>().crossGodKingStatus.usedFightTimes = 5; }}}});
}

}    // namespace
