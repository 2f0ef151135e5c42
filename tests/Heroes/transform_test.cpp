// A hero on the shared screen of stars, his transformation, and the tip about his skills.
#include "Classes/GameMain/Heroes/Growth/HeroStarUpStrategy.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/Page.h"
#include "tests/Heroes/Veteran.h"

namespace {

// A fixture for a hero's growth by stars and by transformation. Tests put him at a chosen point of
// his growth on the server, open a screen through the main scene, and read what it offers. Rows
// count the steps of his stars, four to a star, and the experience runs on through the rows
// without starting again at 0.
class Transforming : public Veteran {
protected:
    void putOnRow(int row, int starExp) {
        // The uuid is captured as a value of its own, so the fighter is looked up before the
        // server's change runs and not inside it.
        happen([=, uuid = fighter(0)](server::Player& p) {
            p.change(uuid)->heroStar = row;
            p.change(uuid)->starExp = starExp;
        });
    }
};

}    // namespace

TEST_F(Transforming, TheSharedScreenFeedsHimUpToHisStar) {
    putOnRow(1, 260);    // he leaves his rows at 200, 400 and 600
    mainScene().enterFightHeroInfo(fighter(0), 0);
    mainScene().enterHeroStarUpLayer(fighter(0));
    look("IStrengthLayer");
    // The bar counts from the start of the row: 260 - 200 = 60 of the 200 that this row needs.
    EXPECT_EQ(play::shownText("IStrengthLayer.expNum"), "60/200");
    EXPECT_FALSE(shown("heropreviewAttrValue0"));
    tap("qianghuaBtn");
    // With nothing chosen the button only explains itself, and no preview is shown before the
    // first choice either.
    EXPECT_TRUE(says("HERO_STARUP_NO_MATERIAL"));
    tap("miClick", 3);
    // One tap on the third cell adds a single thing worth 50, so 60 becomes 110.
    EXPECT_EQ(play::shownText("IStrengthLayer.expNum"), "110/200");
    EXPECT_TRUE(shown("heropreviewAttrValue0"));
    tap("addAllBtn");
    EXPECT_EQ(play::shownText("num"), "9/120");
    tap("shanchu", 1);
    tap("qianghuaBtn");
    play::wait(0.5f);
    tap("OKButton");
    // He was fed 330, from 260 to 590, which stays below the 600 where his star ends.
    EXPECT_EQ(hero(fighter(0)).info.starExp, 590);
    // 590 lies in the row that begins at 400, hence 190.
    EXPECT_EQ(play::shownText("IStrengthLayer.expNum"), "190/200");
    play::wait(0.5f);
    tap("backClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);
}

// Only star items lead on from the last step of a star, and nothing from the highest.
TEST_F(Transforming, TheSharedScreenSaysWhyAFullStarTakesNoPearls) {
    const struct {
        int row, exp;
        const char* tip;
    } full[] = {{3, 600, "Tip_starItems"}, {24, 99999, "Tip_highest"}};
    happen([uuid = fighter(0)](server::Player& p) { p.change(uuid)->jueXingLevel = 5; });
    // He is put at the bottom before the others are counted, so the difference in the loop comes
    // from him alone.
    putOnRow(0, 0);
    const int others = player().bag.getNumHeroStarEx(0, 1);
    for (const auto& [row, exp, tip] : full) {
        putOnRow(row, exp);
        // The comparison turns into 0 or 1: he counts only while he stands on the highest row, 24.
        EXPECT_EQ(player().bag.getNumHeroStarEx(0, 1) - others, row == 24) << row;    // what a trial asks for
        mainScene().enterHeroStarUpLayer(fighter(0));
        look("IStrengthLayer");
        EXPECT_TRUE(shown(tip) && !shown("CostNode") && !shown("heropreviewAttrValue0")) << row;
    }
}

TEST_F(Transforming, AnEmbeddedScreenIsFedByItsOwnCells) {
    // The shared screen stays open for another hero, so a tap that reached the wrong selection
    // would show up there.
    mainScene().enterHeroStarUpLayer(fighter(1));
    auto* embedded = IStrengthLayer::createInstance();
    embedded->embed();
    embedded->setStrategy(heroStarUpStrategy(fighter(0), *embedded));
    embedded->setPosition(20, 700);
    mainScene().addChild(embedded, 200);
    // The search is limited to the embedded panel, as the shared screen has cells of the same
    // kind.
    play::tap(*play::buttons(*embedded).front());
    EXPECT_EQ(embedded->selection().counts().size(), 1u);
    EXPECT_TRUE(mainScene().getHorseStrength()->selection().empty());
    // The one back button belongs to the shared screen. An embedded one doesn't bring a second.
    EXPECT_EQ(play::buttons("backClick").size(), 1u);
}

TEST_F(Transforming, AFullStageAsksForTheTransformationWhichItemsPay) {
    constexpr int hisToken = 50010;
    mainScene().enterHeroTransformLayer(fighter(0));
    // Before his stage is full the screen gives a notice in place of the button.
    EXPECT_TRUE(shown("notice") && !shown("Transform"));
    putOnRow(5, 1000);
    mainScene().enterHeroStarUpLayer(fighter(0));
    EXPECT_TRUE(shown("CostNode")) << "pearls go on without it";
    // Row 5 is 4 + 1, one whole star and the first step of the next, so the star after that one is
    // still empty.
    EXPECT_TRUE(play::picture("star1b").ends_with("RoleStarUP_1.png")) << "one star and a step";
    EXPECT_TRUE(play::picture("star2b").ends_with("RoleStarUP_0.png"));
    EXPECT_EQ(number("heroAttrValue0"), hero(fighter(0)).getAttack());

    gain(hisToken, 9);
    mainScene().enterHeroTransformLayer(fighter(0));
    look("HeroTransformLayer");
    // Nine of ten tokens must be refused, and the tenth, gained below, makes the same tap succeed.
    EXPECT_EQ(play::shownText("UseHeroHeadNum0"), "9/10");
    tap("Transform");
    EXPECT_TRUE(says("HERO_REBORN_HAVE_NO_HERO"));
    gain(hisToken);
    // The promised aptitude is read before the tap, since the screen may show other numbers
    // afterwards.
    const int aptitude = number("new_zizhi");
    tap("Transform");
    EXPECT_EQ(hero(fighter(0)).getHeroZiZhi(), aptitude);
    EXPECT_EQ(player().GetItemCountByItemId(hisToken), 0);

    mainScene().enterHeroStarUpLayer(fighter(0));
    EXPECT_TRUE(shown("CostNode"));
    happen([uuid = fighter(0)](server::Player& p) { p.change(uuid)->jueXingLevel = 4; });
    mainScene().enterHeroTransformLayer(fighter(0));
    // From level 4 no further transformation is offered, so there's no new aptitude to show.
    EXPECT_TRUE(shown("Tip_Highest") && !shown("new_zizhi"));
}

TEST_F(Transforming, TheEffectTellsTheAptitudeOnlyOfATransformation) {
    for (const bool transformed : {true, false}) {
        mainScene().enterHeroTransformEffect(zhaoYun, transformed);
        look("HeroTransformEffect", 2);
        EXPECT_EQ(shown("zizhinew"), transformed);
        tap("comeBack");
        play::wait(0.5f);
        EXPECT_FALSE(shown("HeroTransformEffect"));
    }
}

TEST_F(Transforming, TheSkillTipFillsInTheLevelAndNothingElse) {
    PvpSkillTableData& skill = *PvpSkillTableData::getById(1200);
    // The row belongs to a table that all tests of this program share, so its text is exchanged
    // here and put back as soon as the tip has been made.
    const std::string own = std::exchange(skill.description, "Rank %d: 5%% more, %s %n 7%");
    mainScene().enterHeroTransformSkill(1200, 3, nullptr, false, true);
    skill.description = own;
    play::wait(0.5f);
    // Only %d is filled in and %% becomes one sign. The %s, the %n and the lone percent at the end
    // have no value to take and must come out as they went in.
    EXPECT_EQ(play::shownText("pvpskilldetail"), "Rank 1: 5% more, %s %n 7%");

    mainScene().enterHeroTransformLayer(fighter(0));
    tap("pvpskill");
    look("HeroTransformSkill");
    EXPECT_NE(play::shownText("pvpskilldetail").find("rank 2"), std::string::npos);

    // The tip is now asked for from the city, to show that it doesn't need the screen of the
    // transformation beneath it.
    mainScene().enterMainPage();
    play::wait(1);
    calls::showHeroSkillTip(mainScene(), zhaoYun, 3);
    EXPECT_TRUE(shown("spComm") && !shown("spPvp"));
    play::tap(Point{160, 30});    // closes it, and doesn't reach the menu
    EXPECT_FALSE(shown("HeroTransformSkill"));
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}
