// The screen of a piece, and its levels.
#include "Classes/GameMain/Items/Equipment/EquipDetailLayer.h"
#include "Classes/GameMain/Items/Equipment/WeaponInfoDetail.h"
#include "Classes/GameMain/Items/Equipment/WeaponSoulGuide.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/StepKind.h"
#include "tests/Items/Smithy.h"
#include "tests/kit/OwnRows.h"

namespace {

// Opens worn, bare and merely previewed pieces on the screens that show them, taps their buttons
// and compares the labels with the player's own data. Tests of this fixture get their pieces from
// Smithy, mostly open them on a page, and then read the texts, the colours of the suit and the
// state of the layer. The strengthening tests further down run twice, once on the tab of that
// screen and once in the pop-up, and expect the same levels and costs from both. Where the two
// differ in what they tell the player, inPopUp() chooses the expectation.
class Equipment : public Smithy {
protected:
    // Collects the digit at index 4 of each label's name whose colour is the lit one, in rising
    // order. "23" thus means that the tiers of two and three are lit and that of four is not, and
    // an empty string that none is.
    static std::string litTiers() {
        std::string lit;
        for (const char* tier : {"suit2", "suit3", "suit4"})
            if (play::find(tier).getColor() == litTier) lit += tier[4];
        return lit;
    }
};

// The two places in which a piece is strengthened.
class Strengthening : public Smithy, public testing::WithParamInterface<bool> {
protected:
    // The body of a destructor runs before the members go, so the server stops while the rows in
    // steps still exist. A stop in the base class would come too late, after they are gone.
    ~Strengthening() override { OwnServer::stop(); }    // it reads the steps
    static bool inPopUp() { return GetParam(); }
    // Hides the open of Smithy, so that one test body serves both places. The tab goes through the
    // inherited one; the pop-up needs the piece itself, looked up by its id, and half a second to
    // appear.
    static void open(int64_t uuid) {
        if (!inPopUp()) return Smithy::open(uuid);
        mainScene().enterEquipDetail(player().getEquipByUUID(uuid), true);
        play::wait(0.5f);
    }
    // The pop-up writes three characters before the number, which are cut off here; the tab begins
    // with the number. std::stoi throws if no number follows, so a changed prefix ends the test
    // with an exception.
    static int previewed() { return std::stoi(play::shownText("lblAttrNext").substr(inPopUp() ? 3 : 0)); }

    OwnRows<GuideTableData> steps;
};

}    // namespace

TEST_F(Equipment, AWornPieceShowsItsSuitAndCanBeTakenOffOrChanged) {
    const int64_t sword = guanYus(), boots = guanYus(3);
    open(boots);
    EXPECT_EQ(play::shownText("WeaponHero"), "Guan Yu");
    EXPECT_TRUE(shown("suitnew") && !shown("suit") && !shown("GoToComposeBtn"));
    // The boots are still worn here, so the suit is complete and each of its three tiers is lit.
    EXPECT_EQ(litTiers(), "234");
    EXPECT_EQ(play::shownText("suit4att3"), "Hit +5%");
    look("WeaponInfoNew");

    const int power = player().getFightPoint();
    tapAndWait("offBtn");
    EXPECT_EQ(piece(boots).info.ownerUuid, 0);
    EXPECT_LT(player().getFightPoint(), power);
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);
    EXPECT_FALSE(shown("SpeedImg"));

    open(sword);
    // With the boots off, three pieces of the suit are left: the tier of four goes dark and those
    // below it stay lit.
    EXPECT_EQ(litTiers(), "23");
    tapAndWait("ChangeButton");
    tapAndWait("BagWeapon.Equip", 1, 1);
    // One change does both halves: the red sword lands in the place of the old one, and the old
    // one ends without an owner.
    EXPECT_EQ(piece(guanYus()).info.itemId, redSword);
    EXPECT_EQ(piece(sword).info.ownerUuid, 0);
}

// Takes pieces that nobody wears through the same screen. The panel, the ways to improve the piece
// and the button to the smith depend on the item, while the button for taking off must be missing
// each time.
TEST_F(Equipment, EachPieceOffersItsOwnWays) {
    struct Case {
        int itemId;
        std::string panel, ways;
    };
    for (const Case& c : {Case{militiaSword, "suitNULL", ""},
                          {goldSword, "suit", "miPromote duanzao "},
                          {scaleSword, "suit", ""},
                          {azureSword, "suitnew", "miPromote miOrange "},
                          {redSword, "suitnew", "miPromote miRed "}}) {
        open(gain(c.itemId));
        std::string ways;
        // Drops the first 18 characters of each button's name and puts a space after the rest,
        // which is why the expected texts end in a space. A name shorter than that would make
        // substr throw.
        for (const Node* button : play::buttons(play::find("ways"))) ways += play::nameOf(*button).substr(18) + ' ';
        EXPECT_EQ(ways, c.ways) << c.itemId;
        EXPECT_TRUE(shown(c.panel) && shown("GoToComposeBtn") && !shown("offBtn")) << c.itemId;
        tapAndWait("WeaponInfoNew.closeBtn");
        EXPECT_EQ(mainScene().m_nLayerState, Page::Bag);
    }
}

TEST_F(Equipment, APreviewCanOnlyBeClosed) {
    // An owned piece is opened first, so that the preview has something to replace. If buttons or
    // lit tiers of the owned one stayed behind, the checks below would find them.
    open(guanYus());
    mainScene().enterItemInfo(goldSword, 1, 2);    // takes the place of the owned one
    look("WeaponInfoNew");
    EXPECT_EQ(play::shownText("lblAttrCur"), "99");
    EXPECT_EQ(litTiers(), "");
    EXPECT_EQ(play::buttons("WeaponInfoNew").size(), 1u);
    tapAndWait("WeaponInfoNew.closeBtn");
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);

    showBootyInfo(mainScene(), redSword);
    play::tap(Point{160, 30});    // the bottom menu lies below it
    // Had the tap gone through to the menu, the page would have changed.
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);
    EXPECT_EQ(play::shownText("WeaponName"), "Vermilion Bird Sword");
    tapAndWait("WeaponInfoNew.closeBtn");
    EXPECT_FALSE(shown("WeaponInfoNew"));
}

TEST_F(Equipment, ThePanelsOfASuitLightOnlyTheExactCount) {
    // Without the boots three pieces remain. The newer screen would light two and three for that;
    // this panel lights the tier of three alone.
    change(guanYus(3), [](ROLE_ITEM_INFO& boots) { boots.ownerUuid = 0; });
    auto& old = alone<WeaponInfoDetail3>();
    old.setEquipUUID(guanYus());
    look("WeaponInfoDetail3");
    EXPECT_EQ(litTiers(), "3");
    EXPECT_FALSE(shown("suit3att3"));
    // The boots are place 3 counted from 0, so piece4 stands for them and must be dark.
    EXPECT_TRUE(play::find("piece3").getColor() == litTier && play::find("piece4").getColor() != litTier);
    // The next panel uses the same label names, so the old one has to go before they are looked up
    // again.
    old.removeFromParent();

    alone<WeaponInfoDetail3New>().setEquipItemId(redSword);
    EXPECT_EQ(play::shownText("WeaponInfoDetail3New.name"), "Mythic Vermilion Bird");
    look("WeaponInfoDetail3New");
    EXPECT_EQ(litTiers(), "");
    // A tenth of 5 is 0.5, and the text has no room for a fraction, so 0 is what it shows.
    EXPECT_EQ(play::shownText("suit3att3"), "Critical +0%");    // a tenth of 5
}

TEST_F(Equipment, ThePanelOfItsStoryAndTheHandThatPoints) {
    alone<WeaponInfoDetail2>().setEquipUUID(guanYus());
    auto& guide = alone<WeaponSoulGuide>();
    guide.setdata(100, 50, false);
    play::wait(0.1f);
    guide.setdata(300, 200, true);    // it forgets the first place
    look("WeaponInfoDetail2");
    EXPECT_EQ(play::shownText("WeaponInfoDetail2.words"), "It hums when a storm is near.");
    // The hand may be anywhere from 290 to 300, near the second place. One that still went by the
    // first call would be near 100.
    EXPECT_NEAR(play::find("sphand").getPositionX(), 295, 5);
}

TEST_F(Equipment, ThePanelsOfFiguresAndRefining) {
    const int64_t sword = gainGrown(redSword, 7, 750);
    change(sword, [](ROLE_ITEM_INFO& e) { e.refineExp = refineExpOfLevel(10); });
    auto& figures = alone<WeaponInfoDetail1>();
    figures.setEquipUUID(sword);
    look("WeaponInfoDetail1");
    EXPECT_EQ(number("equipAttrValue"), mainValueOf(piece(sword)));
    EXPECT_TRUE(shown("star2b") && !shown("star3b"));
    // The same panel now gets a mere item id. An owned gold sword does offer these two ways, so
    // their absence comes from there being no piece to improve.
    figures.setEquipItemId(goldSword);
    EXPECT_FALSE(shown("miPromote") || shown("duanzao"));
    figures.removeFromParent();

    alone<WeaponInfoDetail4>().setEquipUUID(sword);
    look("WeaponInfoDetail4");
    // Two labels are joined into one text: "10/20" is the refining level, set through the
    // experience above, and "+300" the attribute.
    EXPECT_EQ(play::shownText("Stage") + play::shownText("attribute2"), "10/20+300");
    EXPECT_EQ(play::shownText("gift2") + play::shownText("gift3"), "Penetration+20Hit+3%");
    EXPECT_NE(play::find("gift2").getColor(), play::find("gift3").getColor());
}

TEST_F(Equipment, TheOlderPopUpsStrengthenAndTransform) {
    const int64_t sword = gainGrown(ironSword, 3, 150);
    auto* details = mainScene().pop<EquipDetailLayer>(1, 0);
    // The piece is handed over before the layer is made visible, here and with the transformation
    // below.
    details->setEquipInfo(piece(sword));
    details->setVisible(true);
    look("EquipDetail");
    EXPECT_TRUE(shown("AttackInsert"));
    tap("EquipStrong");
    EXPECT_EQ(number("lblLv"), 4);

    auto* transform = mainScene().pop<EquipTransformLayer>(1, 0);
    transform->setEquipInfo(piece(sword));
    transform->setVisible(true);
    look("EquipTransformLayer");
    tap("menuCallbackStartTransform");
    EXPECT_TRUE(says("EQUIP_TRANSFORM_NOT_ENOUGH"));
    gain(makingStone, 6);
    // Read after the refusal and before the transformation: the silver in hand plus what the label
    // says will be returned. Afterwards the silver must be exactly this sum.
    const int promised = silver() + number("lblReturnGold");
    tapAndWait("menuCallbackStartTransform");
    EXPECT_EQ(play::shownText("lblEquipName"), "Dragon Scale Sword");
    EXPECT_EQ(silver(), promised);
    // The star experience of 150 is carried over to the new piece, where it makes two stars.
    EXPECT_EQ(starsAt(piece(sword), piece(sword).info.starExp), 2);
}

// ---- Levels

TEST_P(Strengthening, APieceThatHasGrownInEveryWayGetsWhatWasPromised) {
    const int64_t sword = grownSword();
    open(sword);
    look(inPopUp() ? "WeaponStrengthen" : "WeaponInfoNew", 3);
    // All three must be read before the strike, because it changes the labels, the silver and the
    // power.
    const int value = previewed(), left = silver() - number("lblCost"), power = player().getFightPoint();
    // Three taps in quick succession must count as one strike: the level ends at 41 and the cost
    // is taken once.
    play::tapTwice("qianghuabtn");
    tap("qianghuabtn");    // while the hammer falls
    play::wait(1);
    EXPECT_EQ(piece(sword).info.level, 41);
    EXPECT_EQ(piece(sword).getAttack(), value);
    EXPECT_EQ(number("lblAttrCur"), value);
    EXPECT_EQ(silver(), left);
    EXPECT_GT(player().getFightPoint(), power);
}

TEST_P(Strengthening, TheAutomaticOneEndsWithTheSilverOrAtTheCap) {
    const int64_t sword = gain(ironSword);
    set(RV_SILVER, 50 + 100 + 149);
    open(sword);
    tapAndWait("zidongqianghuabtn");
    // A strike costs 50 times the current level. The 299 silver pay 50 and 100, which leads to
    // level 3; the 149 left are one short of the next 150.
    EXPECT_EQ(number("lblCurLv"), 3);
    EXPECT_TRUE(shown("lblCost2") && !shown("lblCost"));
    tapAndWait("qianghuabtn", 0.5f);
    EXPECT_TRUE(inPopUp() ? says("EQUIP_LVUP_GOLD_NOT_ENOUGH") : shown("CommGoldTip"));

    set(RV_SILVER, muchMoney);
    set(RV_LEVEL, 20);
    // Opened anew after the silver and the role's level were changed. At role level 20 a piece may
    // reach 40, and now this cap ends the run and not the silver.
    open(sword);
    tapAndWait("zidongqianghuabtn");
    EXPECT_EQ(number("lblCurLv"), 40);
    tap("zidongqianghuabtn");
    EXPECT_TRUE(says("EQUIP_LVUP_ROLE_AUTO_LV_TO_LOW"));
    EXPECT_EQ(shown("lblCost"), inPopUp()) << "no strike is left";
}

TEST_P(Strengthening, ALateStrikeMayFailAndStillCosts) {
    const int64_t sword = gainGrown(ironSword, 116);
    // The seed makes the server's chances the same in each run, so a failure comes within the 30
    // strikes that the loop allows.
    order("seed 3");
    int failures = 0;
    open(sword);
    for (int strikes = 0; strikes < 30 && failures == 0; ++strikes) {
        const int before = silver();
        tap("qianghuabtn");
        // The price is 116 * 50 = 5800 whether the strike succeeds or not.
        EXPECT_EQ(silver(), before - 116 * 50);
        if (piece(sword).info.level == 116) ++failures;
        EXPECT_EQ(play::reads("It failed"), false);    // not before the hammer has come down
        play::wait(0.3f);
        // Both places are compared with the count of failures, so a strike that succeeded must
        // show no failure either. The pop-up writes it on itself, the tab sends a message.
        EXPECT_EQ(play::reads("It failed"), inPopUp() && failures);
        EXPECT_EQ(says("EQUIP_LVUP_FAILD"), !inPopUp() && failures);
        play::wait(0.7f);
        // Puts the level back after a success, so that the next strike has the same price and the
        // same odds.
        change(sword, [](ROLE_ITEM_INFO& e) { e.level = 116; });
    }
    EXPECT_EQ(failures, 1);

    // The same words are checked once more below; the pause keeps the earlier ones from being
    // taken for the new.
    play::wait(3);
    server().answer([](server::Player&, const STRUCT_NC_ROLE_EQUIP_AUTO_LV_UP& ask, server::Answer& a) {
        a.reply(STRUCT_NS_ROLE_EQUIP_AUTO_LV_UP{ask.equipUuid, 1});    // not one of all
    });
    tap("zidongqianghuabtn");
    play::wait(0.3f);
    EXPECT_TRUE(inPopUp() ? play::reads("It failed") : says("EQUIP_LVUP_FAILD"));
}

TEST_P(Strengthening, AClosedGateOrModuleSaysSo) {
    const int64_t sword = gain(ironSword);
    open(sword);
    player().forbidProtocols.insert(Module::Strengthening);
    tap("qianghuabtn");
    EXPECT_TRUE(says("GAME_PROTOCOL_FORBIDDEN"));
    player().campaigns.clear();
    tap("zidongqianghuabtn");
    EXPECT_TRUE(says("MAIN_BUILDING_OPEN_BY_LEVEL", "Zhuo County", 3));
    EXPECT_EQ(piece(sword).info.level, 1);
}

TEST_P(Strengthening, ATutorialStepEndsWithTheStrikeOrItsRefusal) {
    // Step id uses the entry id - 1. The last target is no button, so the guide comes to rest at
    // step 5.
    const char* buttons[] = {"qianghuabtn", "qianghuabtn", "zidongqianghuabtn", "zidongqianghuabtn", "nothing"};
    for (int id = 1; id <= 5; ++id) {
        GuideTableData& step = steps.add(id);
        step.kind = id == 1 || id == 3 ? StepKind::Mark : StepKind::ScreensOwnMark;
        step.screen = inPopUp() ? "WeaponStrengthen" : "WeaponInfoNew";
        step.target = buttons[id - 1];
        step.group = 90;    // the first ones are for things that he has done
        step.occurrence = 1;
        step.goOn = true;
    }
    // One below the cap: the first strike succeeds and leads to it, and the automatic one after it
    // is refused.
    const int64_t sword = gainGrown(ironSword, 119);
    order("seed 1");
    set(RV_GUIDE, 0);
    // Has to follow the rows and the reset progress, since the guide starts from both.
    GuideManager::getInstance()->initData();
    open(sword);
    // Looks the ring up at each call, because it moves on with the steps.
    const auto tapRing = [] { play::tap(play::find("guideRing").convertToWorldSpaceAR({})); };
    tapRing();
    EXPECT_EQ(mainScene().runningGuide(), 2);
    // The lock holds while the strike is under way, and step 3 may begin after it has ended.
    EXPECT_TRUE(stage::TouchLock::any());
    play::wait(1.5f);
    EXPECT_EQ(mainScene().runningGuide(), 3);
    tapRing();    // it is at its cap now
    // A refusal brings no strike to wait for, so steps 3 and 4 end at once. The lock has to be
    // gone too, or the player could tap nothing.
    EXPECT_EQ(mainScene().runningGuide(), 5);
    EXPECT_FALSE(stage::TouchLock::any());
}

INSTANTIATE_TEST_SUITE_P(Both, Strengthening, testing::Bool(), [](auto& info) { return info.param ? "PopUp" : "Tab"; });

TEST_F(Equipment, ARowOfTheListLeadsToTheSmithAndShowsWhatHeDid) {
    mainScene().selectEquip(fighter(0), 0);
    play::wait(0.5f);
    const std::string before = play::shownText("WeaponLevel");
    tapAndWait("StongButtonClick");
    tapAndWait("qianghuabtn");
    tapAndWait("WeaponStrengthen.close");
    // The row was drawn before the strike, so it has to be refreshed when the pop-up closes.
    EXPECT_NE(play::shownText("WeaponLevel"), before);
    tapAndWait("BagWeapon.sxBtn");
    tapAndWait("backClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);
}
