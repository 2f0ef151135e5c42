// Divine artifacts: won by tasks, chosen before a battle, and raised together.
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "protocol/role.h"
#include "tests/Hands.h"
#include "tests/Owning.h"

namespace {

constexpr int starIron = 733001, dew = 733002, zhaoYun = 25001, firstTask = 43301, fifthTask = 43305;

// A fixture for the four artifacts, from their tasks to their common growth. Tests prepare
// progress on the server by orders and direct changes, then claim, equip or raise through the
// screens. The game's own copy of the state is what the checks read, so a test that wants the
// server's view asks for it first.
class Artifacts : public Owning {
protected:
    Artifacts() {
        // Both flags are set for each test, so that the introduction and the reveal don't cover
        // the screens. The test of the reveal takes the second one back.
        userDefaults().setBool("GodEquipLayerIntrPic", true);
        userDefaults().setBool("GodEquipUPLayerFirst", true);
    }
    static const auto& his() { return role<RoleEquipment>().artifact; }
    static void tapOutside() {
        play::tap(stage::Point{320, 1000});
        play::wait(1);
    }
    static void openTasks(int id) {
        mainScene().enterGodEquipLayer(id);
        play::wait(1);
    }
    static void openGrowth() {
        mainScene().enterGodEquipUPLayer();
        play::wait(1);
    }
    // All but the last are claimed, and that one is done: it counts a deed in each artifact.
    void leaveOneClaim(int id) {
        const std::vector<int>& tasks = ShenQiTableData::getById(id)->tasks;
        server().happen([&](server::Player& p, server::Answer&) {
            // Leaving only the last task open makes the next claim the one that wins the artifact.
            for (const int task : tasks) p.role().achievements.achievements[uint16_t(task)].taken = task != tasks.back();
        });
        // Each task is set to its own target, so the last one is done as well and waits only to be
        // claimed.
        for (const int task : tasks) order(format("task %d %d", task, AchievementTableData::getById(task)->target));
    }
    static void claimLast() {
        press("BtnGet4");
        play::wait(2);
        // The rewards may come in more than one window. Three taps are the limit, so a window that
        // stays open can't hold the test for ever.
        for (int i = 0; i < 3 && shown("BagGiftOpenInfo"); ++i) tapOutside();
    }
    // What the server has.
    void askForState() {
        // He has no artifact 99, so the request changes nothing, but it's answered with the state
        // that the server holds.
        mainScene().request(STRUCT_NCS_ROLE_ROLE_SHENQI_EQUIP{99});
        play::wait(0.2f);
    }
};

}    // namespace

TEST_F(Artifacts, TheFirstIsEquippedAtOnceAndALaterOneIsAnnounced) {
    leaveOneClaim(1);
    openTasks(1);
    look("GodEquipLayer");
    EXPECT_TRUE(shown("NodeUndo") && shown("NodeGot1") && !shown("NodeSkill_lock"));
    claimLast();
    // The first artifact is put on without an announcement.
    EXPECT_TRUE(shown("NodeGot") && !shown("GodEquipSkillOpen"));
    askForState();
    EXPECT_EQ(his().ids, std::vector{1});
    EXPECT_EQ(his().equippedId, 1);

    leaveOneClaim(2);
    press("pageNext");
    claimLast();
    EXPECT_TRUE(shown("GodEquipSkillOpen"));
    tapOutside();
    EXPECT_TRUE(shown("GodEquipLayer") && !shown("GodEquipSkillOpen"));
    // The second is announced but not put on: the first stays equipped until he chooses.
    EXPECT_EQ(his().equippedId, 1);
}

TEST_F(Artifacts, TasksWaitForTheArtifactBefore) {
    leaveOneClaim(2);
    openTasks(1);
    EXPECT_TRUE(shown("BtnGoto1") && shown("NodeSkill_lock"));
    press("pagePre");
    // Before the first page comes the last, artifact 4, so two steps forward from there lead to
    // the second.
    EXPECT_EQ(play::shownText("lblName"), ShenQiTableData::getById(4)->name);
    press("pageNext");
    press("pageNext");
    EXPECT_EQ(play::shownText("lblBarProcess"), "4/4");
    // All four tasks count as done, yet nothing can be claimed while the first artifact is
    // missing.
    EXPECT_FALSE(shown("BtnGet4"));

    // Asked for without a button, 43308 is done but its artifact must wait, and the first task
    // isn't done. Neither may give anything.
    mainScene().NCTakeAchievement(fifthTask + 3);
    mainScene().NCTakeAchievement(firstTask);
    play::wait(0.5f);
    EXPECT_TRUE(his().ids.empty());
    EXPECT_FALSE(shown("NodeGot4") || shown("BagGiftOpenInfo"));
}

TEST_F(Artifacts, TheLastLeadsToTheRevealWhichPlaysOnce) {
    // This lets the reveal play, which the constructor has turned off.
    userDefaults().setBool("GodEquipUPLayerFirst", false);
    order("artifacts 3");
    leaveOneClaim(4);
    openTasks(4);
    claimLast();
    tapOutside();
    // One second after opening the reveal is still running and hides the button and the name.
    EXPECT_TRUE(shown("GodEquipUPLayer") && !shown("UPBtn") && !shown("lblName4"));
    play::wait(2);
    EXPECT_TRUE(shown("UPBtn") && shown("lblName4"));

    openTasks(1);
    openGrowth();
    // After the same second as before the button is already there, so the reveal hasn't run again.
    EXPECT_TRUE(shown("UPBtn"));
}

TEST_F(Artifacts, StepsCostAndAddWhatIsShownUpToTheTop) {
    const int64_t hero = own(zhaoYun);
    // He is placed in the line-up, as the test reads the artifacts' gain from his attack and from
    // the lord's power.
    server().happen([&](server::Player& p, server::Answer&) { p.change(hero)->fightPos = 1; });
    const auto attack = [&] { return Role::self()->getHeroByUUID(hero)->getPvpFightAttr().m_attack; };
    order("artifacts 4");
    setValue(RV_SILVER, 0);
    openGrowth();
    const int bare = attack(), barePower = Role::self()->getFightPoint();
    press("UPBtn");
    // Silver and iron are both lacking here, and it's the silver that is reported. The iron is
    // named only once the silver suffices.
    EXPECT_TRUE(shown("CommGoldTip"));
    openGrowth();
    setValue(RV_SILVER, 99'000'000);
    press("UPBtn");
    EXPECT_TRUE(says("SHENQIITEM_NOHAVE"));

    own(starIron, 9999);
    press("BtnRefine");
    // Iron marks the other tab, where it can be spent. The tab that's open carries no mark, as the
    // next check shows the other way round.
    EXPECT_TRUE(shown("TipLvUp") && !shown("TipRefine"));
    own(dew, 9999);
    press("BtnLvUp");
    EXPECT_TRUE(!shown("TipLvUp") && shown("TipRefine"));
    look("GodEquipUPLayer");
    // Promise and price are read before the step, because the labels move on to the next level
    // with it.
    const int promised = std::stoi(play::shownText("lblAttack2")), price = std::stoi(play::shownText("CostNum2"));
    // Two quick taps must buy one step: the silver falls by a single price and the attack rises by
    // a single promise.
    play::tapTwice("UPBtn");
    EXPECT_EQ(attack() - bare, promised);
    EXPECT_EQ(value(RV_SILVER), 99'000'000 - price);
    EXPECT_GT(Role::self()->getFightPoint(), barePower);

    // The double tap has made level 1, so nineteen more lead to the top at 20.
    for (int level = 1; level < 20; ++level) tap("UPBtn");
    EXPECT_TRUE(shown("NodeTOP") && !shown("UPBtn") && !shown("lblLv2"));
    const int atTop = std::stoi(play::shownText("lblAttack1"));
    press("BtnRefine");
    for (int step = 0; step < 10; ++step) tap("UPBtn");
    // Ten refinements bring the share from 100% to 200%, so the attack gained is twice that of
    // level 20 alone.
    EXPECT_EQ(play::shownText("lblAttack1"), "200%");
    EXPECT_EQ(attack() - bare, 2 * atTop);

    const int iron = held(starIron);
    // The button is gone at the top, so the request is sent by itself. The same iron after the new
    // login shows that it cost nothing.
    mainScene().request(STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP{});
    play::wait(0.2f);
    const int power = Role::self()->getFightPoint();
    // The role is thrown away first, so everything compared below has come from the server again.
    Role::delSelf();
    enter();
    EXPECT_EQ((std::vector{his().level, his().refineLevel, held(starIron)}), (std::vector{20, 10, iron}));
    EXPECT_EQ(Role::self()->getFightPoint(), power);
}

TEST_F(Artifacts, StepsNeedAllFour) {
    order("artifacts 3");
    setValue(RV_SILVER, 99'000'000);
    own(starIron, 99);
    own(dew, 99);
    mainScene().request(STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP{});
    mainScene().request(STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN{});
    play::wait(0.2f);
    // With three artifacts both kinds of step are refused, and the 99 of each material are still
    // there.
    EXPECT_EQ((std::vector{his().level, his().refineLevel, held(starIron), held(dew)}), (std::vector{0, 0, 99, 99}));
}

TEST_F(Artifacts, TheListEquipsTheFirstByItselfAndAnotherByATap) {
    order("artifacts 2");
    mainScene().addChild(calls::makeArtifactChoice(), 1000);
    look("GodEquipExchangeLayer");
    // The third one isn't won yet, so it can't be put on.
    EXPECT_TRUE(shown("equip1.NodeING") && shown("equip3.NodeUNDO") && !shown("equip3.TakeONBtn"));
    press("equip2.TakeONBtn");
    EXPECT_TRUE(shown("equip2.NodeING") && shown("equip1.TakeONBtn"));
    press("closeBtn");
    const int itsSkill = Role::self()->skillCId;
    Role::self()->setSkillC(ShenQiTableData::getById(1)->skillId);    // he has chosen it by itself
    mainScene().addChild(calls::makeArtifactChoice(), 1000);
    // The second is still equipped, but the skill in use is the first one's by his own choice, so
    // the list marks neither.
    EXPECT_FALSE(shown("equip1.NodeING") || shown("equip2.NodeING"));
    press("equip2.TakeONBtn");
    // Putting on the second again brings its skill back in place of the chosen one.
    EXPECT_EQ(Role::self()->skillCId, itsSkill);
    press("closeBtn");
    askForState();
    EXPECT_EQ(his().equippedId, 2) << "the server keeps it, and puts a refused one right";
}
