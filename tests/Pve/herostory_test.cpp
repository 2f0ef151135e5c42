// The hero stories: what a fight leaves for the next one, their limits and their week.
#include "tests/Hands.h"
#include "tests/OnServer.h"
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleBosses.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "protocol/herostory.h"
#include "protocol/mail.h"

namespace {

// Each weekday has four heroes with numbers in a row, so Monday has 1 to 4, Tuesday 5 to 8 and
// Wednesday 9 to 12.
constexpr int wednesday = 9, tuesday = 5;    // the first bosses of these days. Tests begin on a Wednesday

// ================================================================ The server

struct HeroStoryServer : OnServer {
    using Fight = STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE;

    Fight challenge(int boss) { return player().ask<Fight>(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST{boss}); }
    // The record is asked for anew each time. A boss without one reads as an empty record, with
    // zero fights and no damage.
    ClientHeroStoryZhangData record(int boss) {
        return player()
            .ask<STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE>(STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_REQUEST{})
            .bosses[boss];
    }
    int inspires(int boss) {
        return player().ask<STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN>(STRUCT_NCS_ROLE_HEROSTORY_INSPIRE{boss}).result;
    }
    // The request names a boss, but the challenge it buys isn't tied to him: below it serves for
    // the hero after him.
    int buys() {
        return player().ask<STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN>(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE{wednesday}).result;
    }
    server::BareLine& player() { return line("veteran"); }
    void weaken() {    // to one hero
        player().happen([](server::Player& p, server::Answer&) {
            std::vector<int64_t> others;
            // The ids are gathered first, so that no item is changed while the list is being
            // walked through. Only the hero in position 1 stays; 0 takes the others out of the
            // line-up.
            for (const auto& [uuid, item] : p.items())
                if (item.fightPos > 1) others.push_back(uuid);
            for (const int64_t uuid : others) p.change(uuid)->fightPos = 0;
        });
    }
};

// One hero alone can't win, so the boss keeps his wound. The next fight must begin with the same
// boss at his full health less the recorded damage.
TEST_F(HeroStoryServer, WhatAFightLeavesStandsInTheNextOne) {
    weaken();
    const Fight first = challenge(wednesday);
    ASSERT_EQ(first.result, 0);
    ASSERT_FALSE(first.fight.isWin);
    const auto& boss = first.fight.enemyHeroes.at(0);
    EXPECT_EQ(boss.curHp, boss.maxHp);
    const int damage = record(wednesday).damage;
    EXPECT_GT(damage, 0);

    // A whole week, because this boss can be fought on a Wednesday. His count of fights has gone
    // back to 0 by then, his damage hasn't.
    wait(86400 * 7);    // only the limits of the day end
    EXPECT_EQ(record(wednesday).fights, 0);
    const Fight second = challenge(wednesday);
    EXPECT_EQ(second.fight.enemyHeroes.at(0).curHp, boss.maxHp - uint32_t(damage));
    EXPECT_EQ(second.fight.enemyHeroes.at(0).fightHeroId, first.fight.enemyHeroes.at(0).fightHeroId);
}

// Here the whole line-up fights and wins. The victory raises his level to 1 and clears the damage,
// so the next fight meets him unhurt and with more health than before.
TEST_F(HeroStoryServer, ABeatenOneReturnsStrongerAndPaysMore) {
    const Fight fight = challenge(wednesday);
    ASSERT_TRUE(fight.fight.isWin);
    EXPECT_EQ(fight.fight.booties.size(), 2u);
    EXPECT_EQ(record(wednesday).level, 1);
    EXPECT_EQ(record(wednesday).damage, 0);
    EXPECT_TRUE(record(wednesday).done);
    EXPECT_GT(challenge(wednesday).fight.enemyHeroes.at(0).maxHp, fight.fight.enemyHeroes.at(0).maxHp);
}

TEST_F(HeroStoryServer, EachLimitHasItsRefusal) {
    // Behind NotToday the values run on as 3, 4 and 5. They stand for the limit of one hero, the
    // challenges of the day and the number of different heroes.
    enum { NotToday = 2, Exhausted, NoneLeft, TooMany };
    EXPECT_EQ(challenge(tuesday).result, NotToday);
    EXPECT_EQ(challenge(-1).result, 1);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(challenge(wednesday).result, 0);
    // Three fights use up both this hero's limit and the day's challenges. For him the first of
    // these is reported; the next hero, not fought yet, shows the second.
    EXPECT_EQ(challenge(wednesday).result, Exhausted);
    EXPECT_EQ(challenge(wednesday + 1).result, NoneLeft);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(buys(), 0);    // VIP 8
    EXPECT_NE(buys(), 0);
    EXPECT_EQ(challenge(wednesday + 1).result, 0);

    wait(86400 * 3);    // Saturday: all are there
    for (int i = 0; i < 4; ++i) buys();
    for (const int boss : {1, 5, 9}) EXPECT_EQ(challenge(boss).result, 0);
    EXPECT_EQ(challenge(13).result, 0);
    // Four heroes have been fought today and this would be the fifth. The purchases above leave
    // challenges over, so the refusal can't come from a lack of them.
    EXPECT_EQ(challenge(17).result, TooMany);
}

TEST_F(HeroStoryServer, InspirationStrengthensUntilMidnight) {
    const auto firstBlow = [&] {
        // The same seed before each fight gives both the same chances, so that a difference
        // between the blows comes from the inspiration. The first event of his own side with
        // damage is taken, or 0 if there is none.
        order("seed 5");
        const PVPFightInfo fight = challenge(wednesday).fight;
        const auto own =
            std::ranges::find_if(fight.timeline, [](const PvpTimeline& event) { return (event.flags & 1) && event.damage; });
        return own == fight.timeline.end() ? 0 : int(own->damage);
    };
    weaken();    // so that he isn't beaten
    const int plain = firstBlow();
    for (int i = 0; i < 5; ++i) EXPECT_EQ(inspires(wednesday), 0);
    EXPECT_NE(inspires(wednesday), 0);
    EXPECT_NE(inspires(tuesday), 0);    // nobody can fight him today
    // Five inspirations at 10% each make one and a half times the blow. With a plain one of 100,
    // anything from 130 to 170 passes.
    EXPECT_NEAR(firstBlow(), plain * 3 / 2, plain / 5);
    wait(86400);
    EXPECT_EQ(record(wednesday).inspires, 0);
}

TEST_F(HeroStoryServer, TheRankOfTheDayIsPaidAtMidnight) {
    challenge(wednesday);
    const auto ranks = player().ask<STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE>(
        STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_REQUEST{wednesday, 0});
    EXPECT_EQ(ranks.players.size(), 10u);
    EXPECT_GT(ranks.lastPage, 3);
    EXPECT_GT(ranks.ownRank, 0);
    player().forget();
    // What was heard isn't forgotten between the two days. One letter after the second midnight as
    // well means that a day without a fight pays nothing.
    for (int day = 0; day < 2; ++day) {
        wait(86400);
        const auto heard = player().heard<STRUCT_NS_ROLE_MAIL_ADD>();
        EXPECT_EQ(
            std::ranges::count_if(heard, [](const auto& r) { return r.mail.content.find("on his day") != r.mail.content.npos; }),
            1);
    }
}

// ================================================================ The screens

struct HeroStory : Travelling {
    HeroStory() {
        for (const char* page : {"HeroStoryLayerIntrPic", "HeroStoryFightLayerIntrPic"}) userDefaults().setBool(page, true);
    }
    static void toStories() {
        mainScene().enterHeroStory();
        play::wait(0.5f);
    }
    static int chosen() { return role<RoleBosses>().heroStoryId; }
};

TEST_F(HeroStory, EachDayHasItsHeroesAndTheWeekendAll) {
    toStories();
    EXPECT_EQ(chosen(), wednesday);
    tap("Hero1_1.miHeroDA");
    EXPECT_TRUE(play::reads(textOf("HEROSTORYNOTOPEN_WEEK_1")));
    tap("Hero3_4.miHeroDA");
    EXPECT_EQ(chosen(), wednesday + 3);
    // Only the four heroes of the day can be turned to, so after 12 comes 9 again, and before 9
    // comes 12.
    tap("pageNext");
    EXPECT_EQ(chosen(), wednesday);
    tap("pagePre");
    EXPECT_EQ(chosen(), wednesday + 3);

    mainScene().enterMainPage(false, true);
    order("skip 4d");    // to Sunday
    toStories();
    // The choice of Wednesday is kept. On a Sunday all heroes are open, so the next page is 13 and
    // no longer 9.
    EXPECT_EQ(chosen(), wednesday + 3);
    tap("pageNext");
    EXPECT_EQ(chosen(), wednesday + 4);
    tap("Hero1_1.miHeroDA");
    EXPECT_EQ(chosen(), 1);
}

TEST_F(HeroStory, AChallengeIsBoughtOnceAndAVictoryRaisesHisLevel) {
    userDefaults().setBool(format("IsSkipHeroStory_%d", AccountData::s_iRoleID), true);
    toStories();
    press("AddBtnClick");
    press("OKButton");
    // Three challenges a day and the one just bought.
    EXPECT_EQ(play::shownText("lblCount"), "4");
    press("Challenge");
    EXPECT_EQ(play::shownText("lblTotalCount"), "4");
    // The page shows one more than the server's level: a hero not yet beaten has 0 there and is
    // shown as 1.
    EXPECT_EQ(play::shownText("BossLv"), "Lv. 1");
    tap("menuCallbackPlayerListener");
    play::wait(1);
    EXPECT_TRUE(shown("FastSkipFightResultLayer"));
    play::tap(stage::Point{320, 100});
    play::wait(2);
    EXPECT_EQ(play::shownText("BossLv"), "Lv. 2");
    // One of the four challenges is gone, and one of the three fights against this hero.
    EXPECT_EQ(play::shownText("lblTotalCount"), "3");
    EXPECT_EQ(play::shownText("lblPKCount"), "2/3");
}

TEST_F(HeroStory, AnInspirationCountsWithItsReply) {
    // This answer takes the place of the server's own and brings no record, so the page has to add
    // the 10% from the reply alone.
    server().answer([](const STRUCT_NCS_ROLE_HEROSTORY_INSPIRE&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN{});    // the record comes later
    });
    toStories();
    press("Challenge");
    press("guwuBtnClick");
    EXPECT_EQ(play::shownText("lblAddPer_Total"), "10");

    // Nobody pays for a fight that can't come any more.
    auto& known = role<RoleBosses>().heroStory;
    // Only the client's count is raised to the limit, so the refusal must come from the page
    // itself, and the shown percentage must stay.
    known.bosses[role<RoleBosses>().heroStoryId].fights = stories::fightsPerBoss();
    press("guwuBtnClick");
    EXPECT_TRUE(says("HEROSTORY_BOSS_LIMIT"));
    EXPECT_EQ(play::shownText("lblAddPer_Total"), "10");
}

TEST_F(HeroStory, AtMidnightAHeroLeavesAndThePageGivesWay) {
    toStories();
    press("AddBtnClick");
    press("OKButton");
    press("Challenge");
    // This passes midnight into Thursday. Wednesday's heroes are closed, so the page of the fight
    // gives way to the list, with 13 chosen and the bought challenge expired.
    order("skip 15h");
    play::wait(1);
    EXPECT_TRUE(shown("HeroStoryLayer"));
    EXPECT_TRUE(play::reads(textOf("HEROSTORYREFRESH")));
    EXPECT_EQ(chosen(), wednesday + 4);
    EXPECT_EQ(play::shownText("lblCount"), "3");

    press("AddBtnClick");
    press("OKButton");
    press("AddBtnClick");
    // The same midnight again, but with a dialog open: the count beneath it is renewed all the
    // same.
    order("skip 1d");
    play::wait(1);
    EXPECT_EQ(play::shownText("lblCount"), "3");
    EXPECT_TRUE(shown("OKButton")) << "a dialog above the page stays";
}

// No button asks for these two, but a server may send them.
TEST_F(HeroStory, AStoryThatBeginsAnewOrAReviveReplacesTheRecord) {
    const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE record{.fightsBought = 3, .bosses = {{9, {.bossId = 9, .level = 4}}}};
    // The reply carries the record whether it succeeded or not; true means that all of it was
    // taken over. After a failure it must be left alone.
    const auto arrives = [&](const auto& reply) {
        server().push(reply);
        play::wait(0.3f);
        const auto& stored = role<RoleBosses>().heroStory;
        return stored.fightsBought == 3 && stored.bosses.size() == 1 && stories::recordOf(9).level == 4;
    };
    const auto forget = [] { role<RoleBosses>().heroStory = {}; };
    EXPECT_FALSE(arrives(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE{1, record}));
    EXPECT_TRUE(play::reads(textOf("OPERATION_FAILED")));
    EXPECT_TRUE(arrives(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE{0, record}));
    EXPECT_TRUE(play::reads(textOf("DUOBAO_CHONGZHI_CHENGGONG")));
    // The store is emptied between the cases, or the record of the one before would make the next
    // seem to work.
    forget();
    EXPECT_FALSE(arrives(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE{2, record}));
    EXPECT_TRUE(play::reads(textOf("HEROSTORYRELIVENOTENOUGTH")));
    EXPECT_TRUE(arrives(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE{0, record}));
    EXPECT_FALSE(shown("HeroStoryLayer"));
    forget();
    // Result 9 brings him back to the stories, which the check just above has shown to be closed.
    server().push(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE{9, record});    // the server has begun anew
    play::wait(1);
    EXPECT_TRUE(shown("HeroStoryLayer"));
}

TEST_F(HeroStory, ARankBelongsToTheFirstBandThatReachesIt) {
    // Ranks 4 and 10 lie in one band and 11 begins the next. Rank 0, a rank beyond the last band
    // and an unknown boss give -1.
    for (const auto& [rank, band] : {std::pair{0, -1}, {1, 0}, {3, 2}, {4, 3}, {10, 3}, {11, 4}, {51, 5}, {1000000, -1}})
        EXPECT_EQ(stories::bandOf(wednesday, rank), band) << rank;
    EXPECT_EQ(stories::bandOf(-1, 1), -1);
}

}    // namespace
