// The world boss: his timetable, what a fight costs and pays, and who is paid when he leaves.
#include "tests/OnServer.h"
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleBosses.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/Building.h"
#include "protocol/mail.h"
#include "protocol/worldboss.h"

namespace {

// ================================================================ The server

struct WorldBossServer : OnServer {
    using Info = STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN;
    using Fight = STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN;

    // Asks anew over the veteran's line with each call, so the checks see the server's present
    // state and not an earlier reply.
    Info info() { return line("veteran").ask<Info>(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO{}); }
    Fight strike() { return line("veteran").ask<Fight>(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START{}); }
    // 0 means that the gift was given, any other number that it was refused.
    int takes(int gift) {
        return line("veteran").ask<STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN>(STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD{gift}).result;
    }
};

TEST_F(WorldBossServer, FiveChallengesAVisitEachAfterARest) {
    order("phase worldboss away");
    line("veteran");
    EXPECT_FALSE(info().bossPresent);
    EXPECT_NE(strike().result, 0);

    order("phase worldboss present");
    // Kept to see that another boss comes the next day.
    const int boss = info().bossId;
    int64_t total = 0;
    for (int i = 0; i < 5; ++i) {
        const Fight fight = strike();
        ASSERT_EQ(fight.result, 0);
        // The boss isn't beaten in these fights. They pay booties and count by their damage all
        // the same.
        EXPECT_FALSE(fight.fight.isWin);
        EXPECT_GT(fight.damage, 0);
        EXPECT_FALSE(fight.fight.booties.empty());
        EXPECT_NE(strike().result, 0);    // his heroes rest
        total += fight.damage;
        wait(60);
    }
    // The last rest is over by now, so this refusal is due to the five challenges being spent.
    EXPECT_NE(strike().result, 0);
    EXPECT_EQ(info().challengeCount, 0);
    // The ranking goes by the sum of the five fights.
    EXPECT_EQ(info().ownRank.damage, total);

    // One day in seconds. The challenges are back at five, and rank 0 means that he has no place
    // yet.
    wait(86400);
    EXPECT_EQ(info().challengeCount, 5);
    EXPECT_EQ(info().ownRank.rank, 0);
    EXPECT_NE(info().bossId, boss);
    EXPECT_EQ(strike().result, 0);
}

TEST_F(WorldBossServer, HisBestFightOpensGiftsOnce) {
    line("veteran");
    order("phase worldboss present");
    EXPECT_NE(takes(1), 0);
    strike();
    EXPECT_EQ(takes(1), 0);
    EXPECT_NE(takes(1), 0);
    EXPECT_NE(takes(6), 0);    // more than he can do
    EXPECT_NE(takes(7), 0);    // a tier, no gift
    // Of the five requests just one gave a gift, and the refused ones must leave no trace here.
    EXPECT_EQ(info().takenAchievementIds, std::vector<int32_t>{1});
}

TEST_F(WorldBossServer, TheLastHunterIsListed) {
    line("veteran");
    order("phase worldboss present");
    // One strike gives him a place, though a low one.
    strike();
    order("phase worldboss away");
    const int group = info().rankGroupId;
    const auto ranking =
        line("veteran").ask<STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN>(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO{.rankGroupId = group});
    // The list has to reach down to his own place. Checked with ASSERT, because that place serves
    // as an index below.
    ASSERT_GT(ranking.ownRank.rank, 50);
    ASSERT_GE(int(ranking.ranks.size()), ranking.ownRank.rank);
    EXPECT_EQ(ranking.ranks[size_t(ranking.ownRank.rank - 1)].name, ranking.ownRank.name);
    const int opens = FunctionInterface::getFunctionOpenLevel(Building::WorldBoss);
    const auto lowest =
        line("veteran").ask<STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN>(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO{.rankGroupId = 1});
    // Looks for the youngest hunter of group 1. His level must be at least the one at which the
    // boss opens.
    EXPECT_GE(std::ranges::min(lowest.ranks, {}, &BossRankInfo::level).level, opens) << "nobody younger can strike him";
}

TEST_F(WorldBossServer, WhoHasStruckHimIsPaidWhenHeLeaves) {
    line("veteran");
    // Is on line but never strikes, so he must get no mail.
    line("comrade");
    order("phase worldboss present");
    strike();
    // Drops what was heard so far, so that the counts below begin with the boss's leaving.
    line("veteran").forget();
    line("comrade").forget();
    order("phase worldboss away");
    EXPECT_EQ(line("veteran").heard<STRUCT_NS_ROLE_WORLD_BOSS_STATE_CHANGE__RTN>().size(), 1u);
    EXPECT_EQ(line("comrade").heard<STRUCT_NS_ROLE_MAIL_ADD>().size(), 0u);
    EXPECT_GT(info().ownRank.rank, 50);    // the rivals have struck all day
    // A single strike left him behind place 50, and so without a mail.
    EXPECT_EQ(line("veteran").heard<STRUCT_NS_ROLE_MAIL_ADD>().size(), 0u);

    order("phase worldboss present");
    line("veteran").happen([](server::Player& p, server::Answer&) { p.value(RV_LEVEL) = 50; });    // among weaker lords
    // The comma keeps both calls in the loop: a strike, then the rest that the next one needs.
    for (int i = 0; i < 5; ++i) strike(), wait(60);
    line("veteran").forget();
    order("phase worldboss away");
    EXPECT_EQ(line("veteran").heard<STRUCT_NS_ROLE_MAIL_ADD>().size(), 1u);
}

// ================================================================ The screens

struct WorldBoss : Travelling {
    // Set here, so that it holds before a test opens the boss's page for the first time.
    WorldBoss() { userDefaults().setBool(format("BossLayerIntrPic%d", server::Worlds::firstAccountId), true); }

    // Gives the client's own record by reference. Tests write to it to set up a state without the
    // server.
    static auto& boss() { return role<RoleBosses>().worldBoss; }
    static void toHim() {
        mainScene().requestBossLayerInfo();
        play::wait(0.5f);
    }
    // Damage falls as the place grows, from 999 for the first, so the list is in the order of a
    // true ranking.
    static std::vector<BossRankInfo> ranked(int count) {
        std::vector<BossRankInfo> ranks;
        for (int i = 1; i <= count; ++i)
            ranks.push_back({.rank = i, .headId = 1, .level = 90, .name = format("N%d", i), .damage = 1000 - i});
        return ranks;
    }
};

TEST_F(WorldBoss, ThePageFollowsHisComingAndGoing) {
    order("phase worldboss away");
    toHim();
    ASSERT_TRUE(shown("BossLayer"));
    EXPECT_FALSE(shown("menuCallbackPlayerListener"));
    order("phase worldboss present");
    play::wait(0.5f);
    EXPECT_TRUE(shown("menuCallbackPlayerListener"));
    // Just the first digit of the time is compared, since the clock runs on.
    EXPECT_EQ(play::shownText("lblTime").substr(0, 11), "Leaves in 1");

    tap("RankBtnClick");
    play::wait(0.5f);
    const auto told = [] { return play::shownText("BossRankLayer.lblTime").substr(0, 12); };
    const std::string whileHeIsThere = told();
    order("phase worldboss away");
    play::wait(1.5f);
    // The ranking that is already open must change its text when he leaves.
    EXPECT_NE(told(), whileHeIsThere);
}

TEST_F(WorldBoss, ASkippedFightShowsItsDamageAndTheDotFollows) {
    order("phase worldboss present");
    // Skipping takes level 60 or a 4 in value 6. Both are one short here, and raising the second
    // alone is enough.
    order("level 59");
    order("value 6 3");
    toHim();
    tap("menuCallbackSkip");
    EXPECT_FALSE(shown("tipsSkip"));
    EXPECT_TRUE(play::reads(textOf("WORLD_BOSS_SKIP_BATTLE", 60, 4)));
    order("value 6 4");
    tap("menuCallbackSkip");
    EXPECT_TRUE(shown("tipsSkip"));
    EXPECT_FALSE(shown("Tip_BOSS"));

    tap("menuCallbackPlayerListener");
    play::wait(1);
    EXPECT_TRUE(shown("FastSkipFightResultLayer"));
    // It is his first fight, so its damage is also the progress towards the gifts.
    EXPECT_TRUE(play::reads(format("%d", boss().achievementProgress)));
    play::tap(stage::Point{320, 100});
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblCount"), "4");
    EXPECT_TRUE(shown("Tip_BOSS"));
    // Too soon after the first fight: the tap must name the rest, not the challenges.
    tap("menuCallbackPlayerListener");
    EXPECT_TRUE(play::reads(textOf("WORLD_BOSS_CDTIMETIPS")));
    auto& info = role<RoleBosses>().worldBoss;
    // Ends the rest as well, or its tip would come before the one about the challenges. The page
    // is then entered anew with these values.
    info.nextFightTime = info.challengeCount = 0;
    mainScene().enterBossLayer();
    play::wait(0.5f);
    tap("menuCallbackPlayerListener");
    EXPECT_TRUE(play::reads(textOf("PVP_NOFIGHT_TIMES")));

    tap("RewardBtnClick");
    play::wait(0.5f);
    // Takes gifts until none is ready. The inner loop gives each box time to open and closes those
    // that follow, for an open box would cover the next button.
    while (Role::self()->isCanGetAchiReward()) {
        tap("lingquBtn");
        for (play::wait(1.5f); shown("BagGiftOpenInfo"); play::wait(1.5f)) tap("BagGiftOpenInfo.OK");
    }
    tap("BossRewardLayer.menuCallbackClose");
    play::wait(0.5f);
    EXPECT_FALSE(shown("Tip_BOSS"));
}

TEST_F(WorldBoss, RanksComeInPagesOfTen) {
    toHim();
    // Sends 25 places, with the player at 24.
    server().answer([](server::Player&, const STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN{.ranks = ranked(25), .ownRank = ranked(24).back()});
    });
    mainScene().openBossRankLayer(1);
    play::wait(0.5f);
    EXPECT_TRUE(shown("BossRank1"));
    EXPECT_EQ(play::shownText("TopItemPage.Page"), "1/3");
    tap("jumpToMyPageClick");
    play::wait(0.2f);
    // Three pages hold 25 places, and place 24 is on the last, with 21 to 25. That makes five
    // plain rows and none of the BossRank1 kind.
    EXPECT_EQ(play::shownText("TopItemPage.Page"), "3/3");
    EXPECT_FALSE(shown("BossRank1"));
    EXPECT_NO_THROW(play::find("BossRank2", 5));
    EXPECT_THROW(play::find("BossRank2", 6), play::Trouble);

    tap("logBtn");
    play::wait(0.2f);
    EXPECT_EQ(play::shownText("BossRankLayer.lblGiftRank"), "24");
    // The gifts have a row of their own for each of the first three places. The next row stands
    // for 4 to 10 together.
    EXPECT_NO_THROW(play::find("BossRank1", 3));
    EXPECT_EQ(play::shownText("BossRank2.lblGiftRank"), "4~10");
}

TEST_F(WorldBoss, GiftsToTakeStandFirstAndTakenOnesLast) {
    toHim();
    // Just enough for gift 3. So 2 and 3 can be taken, 4 is out of reach and 1 is gone, which
    // gives the order 2, 3, 4 at the top.
    boss().achievementProgress = WorldBossAchievementRewardTableData::getById(3)->need;
    boss().takenAchievementIds = {1};
    mainScene().openBossRewardLayer();
    play::wait(0.5f);
    const auto need = [](int id) { return std::to_string(WorldBossAchievementRewardTableData::getById(id)->need); };
    int row = 0;
    for (const int id : {2, 3, 4}) EXPECT_EQ(play::shownText("lblGoalNeed", ++row), need(id));
    // More than the highest gift needs, so max_node must stand in place of common_node.
    boss().achievementProgress = 99999999;
    mainScene().openBossRewardLayer();
    play::wait(0.5f);
    EXPECT_TRUE(shown("max_node"));
    EXPECT_FALSE(shown("common_node"));
}

}    // namespace
