// The tutorial, with steps of its own on the city and the mailbox.
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/GameMain/kit/Guide/Typewriter.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/names/StepKind.h"
#include "app/play/battle.h"
#include "tests/Game.h"
#include "tests/kit/OwnRows.h"

namespace {

// Runs the tutorial on rows of the tests' own. step() and mark() add steps with ids from 1
// upwards, and begin() tells the server which group was finished last, reads the guide anew and
// shows the city. After that running() gives the id of the current step, 0 if there is none, and
// overlays() counts the guide layers on the scene; a step that waits for its level or screen runs
// without one. The end of a group is kept in RV_GUIDE, on the server as well as in the player's
// role. Tests of Guidance do without these rows.
constexpr Point nowhere{320, 700};

// The area's first child holds one label for each character, and typing makes them visible one by
// one, so the visible ones are the text so far. The area must have that child already, as front()
// needs it.
std::string typed(const Node& area) {
    std::string text;
    for (const auto& character : area.getChildren().front()->getChildren())
        if (character->isVisible()) text += static_cast<const Label&>(*character).getString();
    return text;
}

class Tutorial : public Game {
protected:
    Tutorial() {
        for (const int id : {1, 2, 3}) {
            GuidePlotTableData& plot = plots.add(id);
            plot.animation = 25009;
            plot.scale = 2;
            plot.left = id != 2;
            plot.speaker = "Zhuge Liang";
            // The size tag at the end is markup and must not turn up in what said() reads.
            plot.lines = {format("Speech %d. ", id), "The east wind will rise before the third watch, my lord.<size=24>"};
        }
    }
    ~Tutorial() override { OwnServer::stop(); }    // it reads the rows

    GuideTableData& step(int kind, int group = 1, const char* screen = "GameMainLayer") {
        GuideTableData& row = steps.add(++lastId);
        row.kind = kind;
        row.group = group;
        row.screen = screen;
        // With goOn the next step begins when this one ends; otherwise it waits until its screen
        // is entered again.
        row.goOn = true;
        row.plotId = row.occurrence = 1;
        return row;
    }
    GuideTableData& mark(const char* button, int kind = StepKind::Mark, int group = 1, const char* screen = "GameMainLayer") {
        GuideTableData& row = step(kind, group, screen);
        row.target = button;
        if (row.target == "miMail") row.occurrence = 2;    // the side panel's; the page has a hidden one
        return row;
    }
    void begin(int finished = 0) {
        server().happen([=](server::Player& p, server::Answer&) { p.value(RV_GUIDE) = finished; });
        // The value has to reach the player's role before initData() reads it. begin(6) thus
        // starts with group 7.
        play::wait(0.1f);
        GuideManager::getInstance()->initData();
        mainScene().enterMainPage(false);
        play::wait(0.1f);
    }
    int stored() {
        int group = -1;
        server().happen([&](server::Player& p, server::Answer&) { group = p.value(RV_GUIDE); });
        return group;
    }
    static void returnToCity() {
        mainScene().enterMainPage(false);
        play::wait(0.5f);
    }
    static int running() { return mainScene().runningGuide(); }
    static int overlays() {
        const auto isOverlay = [](const auto& n) { return dynamic_cast<GuideCallBack*>(n.get()) != nullptr; };
        return int(std::ranges::count_if(GameMainScene::scene()->getChildren(), isOverlay));
    }
    static Point middleOf(const char* target) {
        const Node& node = play::find(target);
        return node.convertToWorldSpace({node.getContentSize().width / 2, node.getContentSize().height / 2});
    }
    static std::string said() { return typed(play::find("txt")); }
    static void hearOut() {
        // Waits for the layer to open; then one tap completes the words and the next ends the
        // speech.
        play::wait(0.4f);
        play::tap(nowhere);
        play::tap(nowhere);
    }

    OwnRows<GuideTableData> steps;
    OwnRows<GuideFinishTableData> deeds;
    OwnRows<GuidePlotTableData> plots;
    int lastId = 0;
};

class Guidance : public Game {};

}    // namespace

TEST_F(Tutorial, OnlyTheMarkedButtonTakesATap) {
    mark("miMail").goOn = false;
    mark("emailbtn", StepKind::Mark, 1, "RewardLayer");
    begin();
    play::tap(middleOf("jiangliBtn"));
    // The second argument is the distance and not the end point. A finger that only ends on the
    // marked button must not count as a tap there.
    play::drag(nowhere, middleOf("miMail") - nowhere);
    EXPECT_EQ(running(), 1);
    EXPECT_FALSE(shown("RewardLayer"));

    play::tap(middleOf("miMail"));
    play::wait(1);
    EXPECT_EQ(running(), 2);
    play::tap(middleOf("emailbtn"));
    play::wait(0.5f);
    EXPECT_TRUE(shown("EmailOpenLayer"));
    EXPECT_EQ(overlays(), 0);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_GUIDE), 1);
    EXPECT_EQ(stored(), 1);
}

TEST_F(Tutorial, TheTapReachesItsButtonUnderTheWaitingLayerAndTheNextOverlay) {
    mark("miMail", StepKind::Mark, 7);    // the end of this group is a request
    step(StepKind::Dialogue, 8);
    begin(6);
    play::tap(middleOf("miMail"));
    EXPECT_TRUE(shown("RewardLayer"));
    EXPECT_TRUE(shown("NewTalk"));
    EXPECT_EQ(stored(), 7);

    mainScene().NCFinishGuide(3, 0);
    play::wait(0.1f);
    EXPECT_EQ(stored(), 7);
}

TEST_F(Tutorial, AMarkStepsAsideForADialog) {
    mark("miMail");
    begin();
    mainScene().enterGiftBagPrompt({{.kind = 5, .id = 98, .count = 1}});
    play::wait(1);
    // The ring goes while the dialog is open, but the step isn't lost: the ring returns and the
    // button still takes its tap.
    EXPECT_FALSE(shown("guideRing"));
    tap("BagGiftOpenInfo.OK");
    play::wait(1);
    EXPECT_TRUE(shown("guideRing"));
    play::tap(middleOf("miMail"));
    EXPECT_TRUE(shown("RewardLayer"));
}

TEST_F(Tutorial, AGroupThatWasLeftBeginsAgainInTheCity) {
    mark("miMail");
    // Level 2 holds this step back while the player is on its screen. Back in the city he has the
    // level, but the group starts at step 1, since step 2 needs the screen that step 1 opens.
    mark("emailbtn", StepKind::Mark, 1, "RewardLayer").level = 2;
    begin();
    play::tap(middleOf("miMail"));
    EXPECT_EQ(running(), 2);
    EXPECT_EQ(overlays(), 0);
    Role::self()->SetRoleValue(RV_LEVEL, 2);
    returnToCity();
    EXPECT_EQ(running(), 1);
    EXPECT_EQ(overlays(), 1);
}

TEST_F(Tutorial, WhatThePlayerHasDoneAlreadyIsPassedOver) {
    constexpr int reachLevel5 = 101;
    mark("miMail");
    mark("miMail", StepKind::Mark, 2);
    // A deed's id is the number of the group that it makes needless.
    deeds.add(1).task = reachLevel5;
    order("level 5");
    begin();
    EXPECT_EQ(running(), 2);
}

TEST_F(Tutorial, WhatHeDoesWhileAGroupWaitsIsntAskedForLater) {
    constexpr int reachLevel5 = 101;
    // Group 1 may begin at the very level that completes its deed, so by then it is passed over.
    // Group 2 waits for level 9, hence no overlay.
    mark("miMail").level = 5;
    mark("miMail", StepKind::Mark, 2).level = 9;
    deeds.add(1).task = reachLevel5;
    begin();
    EXPECT_EQ(running(), 1);
    order("level 5");
    returnToCity();
    EXPECT_EQ(running(), 2);
    EXPECT_EQ(overlays(), 0);
}

TEST_F(Tutorial, NobodyIsShownTheWayToWhereHeIs) {
    GuideTableData& home = mark("MainPageBtn", StepKind::Mark, 1, "MenuButtonLayer");
    home.finishScreen = "GameMainLayer";
    // Keeps the step from beginning in begin(). By the time the menu opens, the player is already
    // on the screen where the step ends.
    home.level = 2;
    begin();
    Role::self()->SetRoleValue(RV_LEVEL, 2);
    mainScene().showMenu(true);
    play::wait(0.5f);
    EXPECT_EQ(running(), 0);
    EXPECT_EQ(overlays(), 0);
}

TEST_F(Tutorial, AStepTakesThePlaceOfARingOnANewBuilding) {
    mark("miMail").level = 2;
    begin();
    pointAt(play::find("jiangliBtn"), {});
    Role::self()->SetRoleValue(RV_LEVEL, 2);
    returnToCity();
    play::tap(middleOf("miMail"));
    EXPECT_TRUE(shown("RewardLayer"));
}

// The way to the battle, and the battle, cover it.
TEST_F(Tutorial, ADialogueThatABattleOvertakesBeginsAfterIt) {
    step(StepKind::Dialogue);
    begin();
    play::enterBattle(3, 1);
    EXPECT_EQ(overlays(), 0);
    EXPECT_TRUE(role<RoleTutorial>().m_BEnableGuide);
    EXPECT_EQ(running(), 1);
}

TEST_F(Tutorial, WhoHasSpentWhatAGroupUsesUpIsLedOn) {
    constexpr int sword = 10001, wearSomething = 43510;
    mark("miMail", StepKind::Mark, 7).goOn = false;
    mark("jiangliBtn", StepKind::Mark, 8);    // with a sword, which comes with the end of group 7
    mark("miMail", StepKind::Mark, 9);
    GuideFinishTableData& needs = deeds.add(8);
    needs.task = wearSomething;
    needs.itemId = sword;
    needs.count = 1;
    begin(6);
    play::tap(middleOf("miMail"));
    play::wait(1);
    EXPECT_EQ(Role::self()->GetItemCountByItemId(sword), 1);
    EXPECT_EQ(running(), 2);

    // The sword goes without the task being done, so only the lack of the item can lead on from
    // step 2 to 3.
    server().happen([](server::Player& p, server::Answer&) {
        const auto his = std::ranges::find_if(p.items(), [](const auto& item) { return item.second.itemId == sword; });
        if (his != p.items().end()) p.remove(his->first);
    });
    play::wait(0.1f);
    while (shown("BagGiftOpenInfo")) tap("BagGiftOpenInfo.OK"), play::wait(1);
    returnToCity();
    EXPECT_EQ(running(), 3);
    EXPECT_EQ(overlays(), 1);
}

TEST_F(Tutorial, AStepWaitsForItsLevelAndEndsWithItsFinishingScreen) {
    GuideTableData& row = mark("miMail");
    row.level = 2;
    row.finishScreen = "RewardLayer";
    begin();
    EXPECT_EQ(overlays(), 0);
    Role::self()->SetRoleValue(RV_LEVEL, 2);
    // The screen is entered without a tap on the marked button, and that ends the step too.
    mainScene().enterRewardLayer(Page::Mailbox);
    EXPECT_EQ(running(), 0);
    EXPECT_EQ(overlays(), 0);
}

TEST_F(Tutorial, DialoguesTypeHurryAndEnd) {
    step(StepKind::Dialogue);
    step(StepKind::Dialogue).plotId = 2;
    begin();
    play::wait(0.2f);
    EXPECT_TRUE(said().starts_with("Speech"));
    // 0.2 seconds type fewer than 20 characters. The first tap completes the words, the second
    // goes on to plot 2, which then completes itself within 3 seconds, so that one tap is enough
    // to end it.
    EXPECT_LT(said().size(), 20u);
    play::tap(nowhere);
    EXPECT_EQ(said(), "Speech 1. The east wind will rise before the third watch, my lord.");
    play::tap(nowhere);
    play::wait(3);
    EXPECT_TRUE(said().starts_with("Speech 2.") && said().ends_with("lord."));
    play::tap(nowhere);
    EXPECT_EQ(overlays(), 0);
}

TEST_F(Tutorial, SkippingPassesAWholeStoryAndStopsWhereItWould) {
    // Step 3 doesn't go on, so the first skip passes 1 to 3 and leaves 4 waiting for the city. The
    // second passes 4 and 5 and stops at 6, a mark, which is no part of the story.
    for (const bool goesOn : {true, true, false}) step(StepKind::Dialogue).goOn = goesOn;
    step(StepKind::Dialogue);
    step(StepKind::Dialogue);
    mark("miMail");
    begin();
    tap("BtnJump");
    EXPECT_EQ(running(), 4);
    EXPECT_EQ(overlays(), 0);
    mainScene().enterMainPage(false);
    tap("BtnJump");
    EXPECT_EQ(running(), 6);
    EXPECT_EQ(overlays(), 1);
}

TEST_F(Tutorial, ADialogueWithAMarkTakesTheTapOnlyAfterItsWords) {
    mark("miMail", StepKind::MarkDialogue);
    begin();
    play::tap(middleOf("miMail"));
    EXPECT_FALSE(shown("RewardLayer"));
    play::tap(nowhere);
    EXPECT_EQ(running(), 1);
    play::tap(middleOf("miMail"));
    EXPECT_TRUE(shown("RewardLayer"));
    EXPECT_EQ(running(), 0);
}

TEST_F(Tutorial, WalksPausesAndHeroesEndByThemselvesOrByATap) {
    mark("HeroLevelUpBtn", StepKind::ScreensOwnMark);
    step(StepKind::Delay).delay = 1000;
    step(StepKind::ShowHero).heroId = 25001;
    begin();
    for (const auto& [step, seconds] : {std::pair{1, 2.f}, {2, 1.f}}) {
        // Stops 0.4 seconds short of the step's end, at 1.6 of 2 and 0.6 of 1, to show that taps
        // are still held back. The row's delay is in milliseconds, so its 1000 is the 1 second
        // here.
        play::wait(seconds - 0.4f);
        stage::touches().tap(0, middleOf("miMail"));
        EXPECT_FALSE(shown("RewardLayer"));
        EXPECT_EQ(running(), step);
        play::wait(0.4f);
    }
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("modelName"), "Zhao Yun");
    play::tap(nowhere);
    EXPECT_EQ(running(), 0);
    EXPECT_FALSE(stage::TouchLock::any());
}

TEST_F(Tutorial, ABranchIsToldAndRemembered) {
    OwnRows<GuideBranchTableData> branches;
    branches.add(5).label = "Say nothing";
    branches.add(6).label = "Ask the way";
    GuideBranchTableData::getById(6)->plots = {2, 3};
    // 7 has no row and 5 no plots, so the first two stories end with the choice itself. Only the
    // third is played, with plots 2 and 3 one after the other.
    step(StepKind::BranchStory).branches = {5, 6, 7};
    step(StepKind::BranchStory).branches = {5, 6};
    step(StepKind::BranchStory).branches = {5, 6};
    begin();
    tap("chooseCBtn");    // it has no row
    EXPECT_FALSE(shown("chooseCBtn"));
    tap("chooseABtn");    // it has no plots
    EXPECT_EQ(running(), 3);
    EXPECT_EQ(play::shownText("lblChooseB"), "Ask the way");
    tap("chooseBBtn");
    hearOut();
    play::wait(0.4f);
    EXPECT_TRUE(said().starts_with("Speech 3"));
    hearOut();
    EXPECT_EQ(overlays(), 0);
    // Three stories leave one entry, and the last choice, 6, is in it.
    EXPECT_EQ(role<RoleCampaign>().guideChoices, (std::map<int, int>{{1, 6}}));
}

TEST_F(Tutorial, WhatIsMissingLocksNothing) {
    // Both gaps are reported as errors, yet each step has to end so that the player isn't locked
    // in.
    expectError("has no nothing");
    expectError("no plot 77");
    mark("nothing");
    step(StepKind::Dialogue).plotId = 77;
    step(StepKind::Dialogue, 3);
    begin();
    play::wait(6);    // such a button may still come
    EXPECT_EQ(overlays(), 0);
    EXPECT_EQ(running(), 0);    // group 2 is empty

    GuideManager::getInstance()->finishAGuide(true);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_GUIDE), 1);
    // Reads on from the stored 1. Group 2 has no steps, so the next is group 3, whose step has id
    // 3.
    GuideManager::getInstance()->initData();
    EXPECT_EQ(running(), 3);
}

TEST_F(Tutorial, StepsOfTheCampaignWaitForTheirGateAndCity) {
    GuideTableData& gate = step(StepKind::AwaitGate);
    gate.enterCampaign = 9;
    gate.enterGate = 1;
    step(StepKind::CityDialogue);
    step(StepKind::EnterCity);
    begin();
    EXPECT_EQ(running(), 1);
    // Gates count from 0 here, so enterGate 1 is the record's key 1. The stars end step 1, but
    // step 2 waits for m_bEnterCityPlot as well as the city.
    Role::self()->campaigns[9].stars[1] = 3;
    mainScene().enterMainPage(false);
    EXPECT_EQ(running(), 2);
    EXPECT_EQ(overlays(), 0);
    role<RoleTutorial>().m_bEnterCityPlot = true;
    mainScene().enterMainPage(false);
    hearOut();
    EXPECT_EQ(running(), 0);
    EXPECT_FALSE(role<RoleTutorial>().m_bEnterCityPlot);
}

TEST_F(Tutorial, AStepThatEntersAGateEndsOnce) {
    GuideTableData& gate = step(StepKind::EnterGate);
    gate.enterCampaign = 1;
    gate.goOn = false;
    step(StepKind::Dialogue, 1, "RewardLayer");
    begin();
    // Were the end counted twice, step 2 would be passed as well and this would be 0.
    EXPECT_EQ(running(), 2);
    EXPECT_FALSE(mainScene().isOnStage());
}

TEST_F(Tutorial, AFirstVictoryWaitsForTheWordsAndTheHero) {
    step(StepKind::Dialogue, 1, "PveRoleSkillLayer").battleGuideOff = 1;
    step(StepKind::ShowHero, 1, "PveRoleSkillLayer").heroId = 25001;
    step(StepKind::WinBattle, 1, "PveRoleSkillLayer");
    begin();
    play::enterBattle(3, 1);
    EXPECT_FALSE(shown("NewTalk"));
    play::battle().gmWin();
    ASSERT_TRUE(shown("NewTalk"));
    hearOut();
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("modelName"), "Zhao Yun");
    // The victory isn't counted while step 2 still shows the hero. The tap that ends it lets the
    // stars come, and step 3 ends the group on the server.
    EXPECT_EQ(play::battle().stars(), 0);
    play::tap(nowhere);
    EXPECT_EQ(play::battle().stars(), 3);
    EXPECT_EQ(stored(), 1);
}

TEST_F(Tutorial, AStepOfTheBottomMenuBeginsOnAnyScreenButNotInABattle) {
    mark("MainPageBtn", StepKind::Mark, 1, "MenuButtonLayer");
    // Starts the guide as begin() does but without entering a page, as the loop is to set the
    // battle state before it opens a screen.
    Role::self()->SetRoleValue(RV_GUIDE, 0);
    GuideManager::getInstance()->initData();
    for (const bool inBattle : {true, false}) {
        role<RoleTutorial>().g_GameState = inBattle;
        mainScene().enterRewardLayer(Page::Mailbox);
        play::wait(1);
        EXPECT_EQ(overlays(), inBattle ? 0 : 1);
    }
    play::tap(middleOf("MainPageBtn"));
    EXPECT_EQ(running(), 0);
    EXPECT_FALSE(shown("RewardLayer"));
}

TEST_F(Tutorial, AStepThatOpensTheSevenDaysEndsFirst) {
    step(StepKind::SevenDays).goOn = false;
    step(StepKind::Dialogue, 1, "RewardLayer");
    begin();
    EXPECT_EQ(running(), 2);
    EXPECT_TRUE(calls::isPopUpOpen());
}

TEST_F(Tutorial, TheGroupBeginsAgainAfterACutLine) {
    step(StepKind::Dialogue, 2);
    // A reference into the table, through which the loop changes this step's kind. As the group
    // restarts at its dialogue after each cut, hearOut() leads to the step again with its new
    // kind.
    GuideTableData& interrupted = mark("HorseBtn", StepKind::ScreensOwnMark, 2);
    begin(1);
    for (const int kind : {StepKind::ScreensOwnMark, StepKind::BranchStory, StepKind::Mark}) {
        interrupted.kind = kind;
        hearOut();
        ASSERT_EQ(running(), 2);
        server().cut();
        play::wait(1);
        tap("miOK");
        play::wait(10);    // longer than the walk
        EXPECT_EQ(running(), 1);
        EXPECT_EQ(overlays(), 1);
        EXPECT_FALSE(stage::TouchLock::any());
    }
    EXPECT_NE(role<RoleTasks>().taskHintState, 1) << "the task bar's hint still waits for the mark";
    GameUtils::ReLogin();
    EXPECT_EQ(overlays(), 0);
    EXPECT_FALSE(role<RoleTutorial>().m_CanGuild);
}

TEST_F(Guidance, ANewPlayerHearsTheOpeningStory) {
    server().happen([](server::Player& p, server::Answer&) { p.value(RV_GUIDE) = 0; });
    GameUtils::ZhuXiao(false);
    play::wait(0.5f);
    enter();
    ASSERT_TRUE(shown("CommDarkBG"));
    play::wait(0.8f);
    // Six taps are three paragraphs: an even tap, counted from 0, completes the words and an odd
    // one turns to the next, which is why the full paragraph is checked only before odd taps.
    for (int taps = 0; taps < 6; ++taps) {
        EXPECT_FALSE(role<RoleTutorial>().m_BEnableGuide);
        EXPECT_TRUE(shown("CommDarkBG.txt"));
        if (taps % 2) EXPECT_TRUE(typed(play::find("CommDarkBG.txt")).ends_with(".")) << "a paragraph breaks off";
        play::tap(nowhere);
    }
    play::wait(1);
    EXPECT_FALSE(shown("CommDarkBG"));
    EXPECT_TRUE(shown("NewTalk")) << "the tutorial doesn't begin";
}

TEST_F(Guidance, AnIntroductionShowsOnce) {
    int seen = 0;
    const Callback<> count(&mainScene(), [&](GameMainScene*) { ++seen; });
    EXPECT_TRUE(showIntroductionOnce("TestIntrPic", "UI/Common/chest.png", count));
    play::tap(nowhere);
    EXPECT_FALSE(showIntroductionOnce("TestIntrPic", "UI/Common/chest.png", count));
    play::tap(nowhere);
    EXPECT_EQ(seen, 1);
}

TEST_F(Guidance, TheRingMarksAButtonThatHasOpened) {
    Role::self()->SetRoleValue(RV_LEVEL, 50);
    BuildingOpenTableData opened;
    opened.button = "rank";
    opened.animation = "jingjichang";
    mainScene().playOpenSpine(opened);
    play::wait(4);
    play::tap(Point{320, 1000});
    EXPECT_TRUE(GameMainScene::scene()->getChildByTag(GuideCallBack::Mark));
    play::tap(play::find("rank").convertToWorldSpaceAR({}));
    EXPECT_TRUE(shown("TopLayer"));
    EXPECT_FALSE(GameMainScene::scene()->getChildByTag(GuideCallBack::Mark));
}

TEST_F(Guidance, TheFirstBattlesMarkLetsAFingerThroughOnlyOnItsNode) {
    int hits = 0;
    GuideMarkLayer* layer = GuideMarkLayer::create(true, false);
    layer->setCallBackFunc({layer, [&](GuideMarkLayer*) { ++hits; }});
    layer->addMarkButton(&play::find("miMail"));
    // A dialogue is laid over the mark, and the finger must still get through to the button, and
    // only there.
    mainScene().addChild(GuidePlotSpecial::create(10001), 500);
    play::tap(nowhere);
    EXPECT_EQ(hits, 0);
    play::tap(play::find("miMail").convertToWorldSpaceAR({}));
    EXPECT_EQ(hits, 1);
    EXPECT_TRUE(shown("RewardLayer"));
    EXPECT_TRUE(shown("NewTalk"));
}

TEST_F(Guidance, TheTypewriterReadsMarkupAndBreaksLines) {
    // 256 doesn't fit a colour channel and counts as 0, which leaves red.
    const TextPiece marked = readMarkup("word<size=24><color={255/0/256}>");
    EXPECT_TRUE(marked.text == "word" && marked.size == 24 && marked.color == red);
    // A colour that lacks its three parts falls back to black.
    EXPECT_EQ(readMarkup("word<color=255>").color, black);

    const auto secondLineFrom = [](const std::string& text) {
        const Ref<Node> area = Node::create();
        area->setContentSize({100, 100});
        Typewriter* typewriter = Typewriter::into(*area);
        typewriter->type({{text, 22}});
        const auto& characters = typewriter->getChildren();
        // The first line lies at y = 100, the area's height, so the number of characters there is
        // the index at which the second line begins.
        return std::ranges::count_if(characters, [](const auto& c) { return c->getPositionY() == 100; });
    };
    // At 22 wide the fifth character runs from 88 to 110, over the edge at 100, and the sixth
    // begins the next line.
    EXPECT_EQ(secondLineFrom("天下大勢分久必合"), 5);    // the one that crosses the edge stays
    // "long " is 5 characters; "united" doesn't fit beside it and moves down whole.
    EXPECT_EQ(secondLineFrom("long united"), 5);
    // In UTF-8 the byte f0 starts a character of four bytes. The text ends after it, and it still
    // counts as one character beside the a.
    EXPECT_EQ(secondLineFrom("a\xf0"), 2);    // cut inside a character
}
