// The side stories beside the road.
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/FightPVP/PVPFightScene.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "app/play/WayHome.h"
#include "server/Fight.h"

namespace {

// Meng Huo, in the chapter that the veteran has come to: a talk, a duel, and a talk with a choice.
constexpr int southernKing = 3, firstTalk = 31, duel = 32, lastTalk = 33, kingsToken = 50160, spoilsOfDuel = 802;

// Plays the southern king's story through the map and its screens: talk 31, duel 32, then talk 33
// with its question. The steps are meant to be called in the order of reachChoice(), since each
// one taps a button that the step before has brought up. Their waits let a screen appear before
// the next tap.
struct SideStory : Travelling {
    // The same icon starts a story, takes it up where it stopped, and leads to its sequel once it
    // is done.
    static void begin() {
        tap("branchIconBtn1");
        play::wait(0.3f);
    }
    static void goOn() { play::tap(stage::Point{320, 300}); }
    // Jumps over the lines that are left. In the last talk it stops at the question.
    static void skip() {
        tap("BtnJump");
        play::wait(0.5f);
    }
    // Leaves the duel through onBackGame() without watching it. A failed ASSERT ends just this
    // helper, and the test that called it goes on.
    static void fight() {
        tap("PvpDetail1.menuCallbackFight");
        // Waits at most 100 times 0.1 seconds, about ten in all. running() is null until the scene
        // exists, so it is tested before isOnStage().
        for (int i = 0; i < 100 && !(PVPFightScene::running() && PVPFightScene::running()->isOnStage()); ++i) play::wait(0.1f);
        ASSERT_TRUE(PVPFightScene::running());
        PVPFightScene::running()->onBackGame(backFromDuel);
        comeBack();
    }
    static void reachChoice() {
        openMap();
        begin();
        skip();
        fight();
        skip();
    }
    static void takeReward() {
        play::wait(1.5f);
        tap("BagGiftOpenInfo.OK");
        play::wait(1);
    }
    // Returns a copy. A story without a record yields an empty one, with eventId 0.
    static RoleGuanqiaBranchData record() { return role<RoleCampaign>().branchChapters[southernKing]; }
};

TEST_F(SideStory, IsToldLineByLineUnderThePlayersName) {
    openMap();
    begin();
    EXPECT_EQ(play::shownText("lblNameRight"), "Meng Huo");
    goOn();
    goOn();
    EXPECT_EQ(play::shownText("lblNameLeft"), "Huang Zhong");
    // The table has ### where the speaker is the player, and the screen must put his own name
    // there.
    EXPECT_EQ(PveNpcSayTableData::getById(PveBranchEventTableData::getById(firstTalk)->ids.back())->name, "###");
    goOn();
    EXPECT_TRUE(shown("PvpDetail1"));
    EXPECT_TRUE(shown("DropResInfo"));
}

TEST_F(SideStory, MercyBringsTokensAndTheNextStory) {
    const int tokens = held(kingsToken), spoils = held(spoilsOfDuel);
    reachChoice();
    // The duel pays at once, before the question is answered.
    EXPECT_EQ(held(spoilsOfDuel), spoils + 1);
    // Closing the question chooses nothing, so it has to come back.
    tap("PvpTalk2.menuCallbackClose");
    play::wait(0.5f);
    skip();    // leads to the question again
    tap("chooseAClick");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblTxtLeft"), "Untie him, and give him a horse.");
    skip();
    takeReward();
    EXPECT_EQ(held(kingsToken), tokens + 10);
    // With the reward taken, the icon belongs to the next story, which opens with another speaker.
    begin();
    EXPECT_EQ(play::shownText("lblNameRight"), "Zhu Rong");
}

TEST_F(SideStory, ARansomBringsIngotsOnce) {
    reachChoice();
    // Read after the duel, so that its pay can't be mistaken for the ransom.
    const int64_t ingots = value(RV_YUANBAO);
    tap("chooseBClick");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblTxtLeft"), "A king is worth his weight in ingots.");
    skip();
    play::wait(1.5f);
    EXPECT_TRUE(play::reads("Ingots"));
    // Asks for the reward a second time. The ingots may have grown by 200 once, not by 400.
    mainScene().request(STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS{southernKing});
    play::wait(0.2f);
    EXPECT_EQ(value(RV_YUANBAO), ingots + 200);
}

TEST_F(SideStory, ALostDuelIsStillDue) {
    // Makes sure that he loses: the hero in position 1 falls to level 1, and those behind him
    // leave the line-up.
    server().happen([](server::Player& p, server::Answer&) {
        for (const auto& [uuid, thing] : p.items()) {
            if (thing.fightPos == 1) p.change(uuid)->level = 1;
            if (thing.fightPos > 1) p.change(uuid)->fightPos = 0;
        }
    });
    openMap();
    begin();
    skip();
    fight();
    // After a defeat neither the duel nor a talk opens by itself. The icon must then offer the
    // duel again, without the talk before it.
    EXPECT_FALSE(shown("PvpDetail1"));
    EXPECT_FALSE(shown("PveTalk"));
    begin();
    EXPECT_TRUE(shown("PvpDetail1"));
}

TEST_F(SideStory, ATalkThatIsLeftBeginsAgain) {
    openMap();
    begin();
    // The talk was neither read to its end nor skipped, so no progress was made.
    leaveMap();
    openMap();
    begin();
    EXPECT_TRUE(shown("PveTalk"));
}

TEST_F(SideStory, GoesOnAfterANewLogin) {
    openMap();
    begin();
    skip();
    logInAgain();
    // The new login starts with no records, so the finished talk must come back from the server
    // before the duel can show.
    EXPECT_TRUE(role<RoleCampaign>().branchChapters.empty());
    openMap();
    begin();
    EXPECT_TRUE(shown("PvpDetail1"));
}

TEST_F(SideStory, GoesOnWhereTheServerIsAfterACutLine) {
    openMap();
    begin();
    // Must come before skip(), which reports the end of the talk. That report stays unanswered
    // when the line is cut, so the client has to go back to the server's state.
    server().hold(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH::message_id_);
    skip();
    server().cut();
    play::wait(1);
    play::goHome();
    openMap();
    EXPECT_EQ(record().eventId, 0);
}

TEST_F(SideStory, NoEventCanBeLeftOut) {
    constexpr int itsSequel = 4;
    const int tokens = held(kingsToken);
    // Tried in this order: 33 comes too early, 31 is due and accepted, 32 needs a fight and not a
    // mere report, and 41 belongs to a story that isn't open yet. So the record ends at 31.
    for (const auto& [story, event] :
         {std::pair{southernKing, lastTalk}, {southernKing, firstTalk}, {southernKing, duel}, {itsSequel, 41}})
        mainScene().request(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH{story, event});
    mainScene().request(STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS{southernKing});
    mainScene().request(STRUCT_NCS_ROLE_BRANCH_PVP_FIGHT{3});    // of the sequel
    play::wait(0.5f);
    EXPECT_FALSE(mainScene().bFighting);
    openMap();
    EXPECT_EQ(record().eventId, firstTalk);
    EXPECT_FALSE(role<RoleCampaign>().branchChapters.contains(itsSequel));
    EXPECT_EQ(held(kingsToken), tokens);
}

TEST_F(SideStory, MissingLinesAndEventsAreNoDeadEnd) {
    // The reference leads into the shared table. Ids 9999 and 9998 have no line, which leaves one
    // that can be told.
    std::vector<int>& lines = PveBranchEventTableData::getById(firstTalk)->ids;
    const std::vector<int> whole = std::exchange(lines, {9999, lines.front(), 9998});
    openMap();
    begin();
    // Put back before any expectation, so that other tests find the whole talk. The open talk
    // keeps to its single line, and one tap ends it.
    lines = whole;
    EXPECT_EQ(play::shownText("lblNameRight"), "Meng Huo");
    goOn();
    EXPECT_TRUE(shown("PvpDetail1"));

    bool ended = false;
    // An event that isn't in the table must run the callback before the call returns, as nothing
    // here waits for it.
    mainScene().enterPveTalkPopLayer(southernKing, 9999, {&mainScene(), [&ended](GameMainScene*) { ended = true; }});
    EXPECT_TRUE(ended);
    EXPECT_FALSE(shown("PveTalk"));
}

TEST_F(SideStory, ADuelTellsThePowerThatItHas) {
    server().happen([](server::Player&, server::Answer&) {
        for (const auto& [id, row] : PvpBranchBattleTableData::dataMap) {
            std::vector<server::TableHero> heroes;
            for (const PvpBranchMonster& one : row->opponents) heroes.push_back({one.heroId, one.level});
            // The server reckons the power from the heroes and levels of the row. The power
            // written in the table may be off by a quarter: 1000 passes for anything from 750 to
            // 1250.
            EXPECT_NEAR(server::sideOf(row->name, heroes).power, row->power, row->power / 4) << row->name;
        }
    });
}

}    // namespace
