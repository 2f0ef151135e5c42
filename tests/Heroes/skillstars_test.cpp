// The lord's stars, and the skills that they open.
#include "Classes/GameMain/Heroes/SkillStar/skillstars.h"
#include "Classes/GameMain/Heroes/SkillStar/StarScrollView.h"
#include "Classes/GameMain/Heroes/SkillStar/skillNotices.h"
#include "protocol/role.h"
#include "tests/Heroes/Veteran.h"

namespace {

// A fixture that drives the star screen as the veteran would and then asks two sources for the
// outcome. Its helpers open the layer through the main scene, count the lit stars of a chapter's
// table row, and read the dust from the role's values. A new login after an action shows whether
// the server has kept it, since the game then reads its state afresh.
class SkillStars : public Veteran {
protected:
    static void open() {
        mainScene().enterSkillStarLayer();
        play::wait(1);
    }
    // The row is dereferenced at once, so the chapter must be one that the table has.
    static int lit(int chapter) { return skillStars::lit(*PveSkillStarTableData::getById(chapter)); }
    static int dust() { return player().GetRoleValue(RV_SKILL_STARS); }
};

}    // namespace

TEST_F(SkillStars, AreLitOneAfterTheOtherForDust) {
    open();
    const int power = player().getFightPoint();
    press("miLight");
    EXPECT_EQ(lit(2), 4);
    EXPECT_EQ(dust(), 830);
    EXPECT_GT(player().getFightPoint(), power);
    EXPECT_EQ(play::shownText("lblJYCost"), "75");

    // Ten dust is less than the 75 that the label has just asked for, so the next press must leave
    // the count at 4.
    server().happen([](server::Player& p, server::Answer&) { p.value(RV_SKILL_STARS) = 10; });
    play::wait(0.2f);
    press("miLight");
    EXPECT_EQ(lit(2), 4);
    // The login tells a star that was refused from one that the client merely didn't draw.
    logInAnew();
    EXPECT_EQ(lit(2), 4);
}

TEST_F(SkillStars, TurnWithASwipeAndComeCloserBetweenTwoFingers) {
    open();
    const auto& view = dynamic_cast<StarScrollView&>(play::find("scrollView"));
    play::drag(Point{500, 600}, {-300, 0});    // the second chapter isn't complete
    // Pages count from 0, so the second chapter is page 1, and a swipe towards a third leaves it
    // there.
    EXPECT_EQ(view.page(), 1);
    play::drag(Point{200, 600}, {300, 0});
    EXPECT_EQ(view.page(), 0);

    stage::touches().began(1, {250, 600});
    // The fingers begin 140 apart and end 280 apart, and 280 / 140 gives the scale of 2.
    stage::touches().began(2, {390, 600});
    stage::touches().moved(2, {530, 600});
    EXPECT_EQ(view.getContainer()->getScale(), 2);
    stage::touches().ended(2, {530, 600});
    stage::touches().ended(1, {250, 600});
    // Lifting both fingers undoes the zoom, and the 140 that the second one travelled mustn't
    // count as a swipe.
    EXPECT_EQ(view.getContainer()->getScale(), 1);
    EXPECT_EQ(view.page(), 0);
}

TEST_F(SkillStars, OpenSkillsOfWhichOneOfEachKindIsChosen) {
    open();
    press("ComButton");
    const int before = player().GetRoleValue(RV_SKILL_A);
    EXPECT_EQ(before, 13);
    press("skill", 2);
    press("miPutOn");
    const int chosen = player().GetRoleValue(RV_SKILL_A);
    EXPECT_NE(chosen, before);
    logInAnew();
    EXPECT_EQ(player().GetRoleValue(RV_SKILL_A), chosen);
    open();
    press("ComButton");
    press("skill", 8);
    EXPECT_TRUE(shown("SkillStarInfo2"));    // no star has opened it yet
}

TEST_F(SkillStars, TheArtifactsSkillGivesWayToOneThatHeChooses) {
    constexpr int ofTheArtifact = 31, ofAStar = 35;
    EXPECT_EQ(player().skillCId, ofTheArtifact);
    // The stars are written to the server's player, so he logs in again before the game asks for a
    // skill that they open.
    happen([](server::Player& p) { p.role().skillStars = {{1, 10}, {2, 10}, {3, 10}}; });
    logInAnew();
    mainScene().request(STRUCT_NS_ROLE_VALUE{RV_SKILL_C, ofAStar});
    logInAnew();
    EXPECT_EQ(player().skillCId, ofAStar);

    mainScene().request(STRUCT_NCS_ROLE_ROLE_SHENQI_EQUIP{1});    // he equips it again
    logInAnew();
    EXPECT_EQ(player().skillCId, ofTheArtifact);
}

TEST_F(SkillStars, TwoNoticesWaitForAScreenThatOpensThem) {
    announceSkills();    // of none
    EXPECT_FALSE(shown("SkillStarOpen"));
    // Each id gets a notice of its own, and closing one brings the next.
    insertSkillID(22);
    insertSkillID(13);
    announceSkills();
    play::wait(0.5f);
    const std::string first = play::shownText("SkillStarOpen.lblSkill");
    play::tap(stage::Point{20, 20});
    play::wait(0.5f);
    EXPECT_NE(play::shownText("SkillStarOpen.lblSkill"), first);
    play::tap(stage::Point{20, 20});
    play::wait(0.5f);
    EXPECT_FALSE(shown("SkillStarOpen"));

    auto* info = SkillInfo::createInstance();
    mainScene().addChild(info, 200);
    info->setVisible(true);
    info->setData(13, false);
    EXPECT_TRUE(shown("pveSkillType") && !shown("pvpSkillType"));
    // Skill 13 was inserted second, yet its name is the one that the first notice showed: the
    // order of insertion doesn't decide.
    EXPECT_EQ(play::shownText("SkillInfo.skillName"), first);
}

TEST_F(SkillStars, Look) {
    becomeGreat(longName);
    open();
    press("miToShow");
    look("SkillStarLayer");
    press("ComButton");
    look("SkillStarLayer");
    press("skill", 2);
    look("SkillStarInfo3");
}
