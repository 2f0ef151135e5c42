// The main scene with a player in it: where screens go, how dialogs close, and how the game waits for the server.
#include "tests/Game.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/Page.h"
#include "base/Files.h"
#include "base/UserDefaults.h"
#include "protocol/bag.h"
#include "protocol/event.h"
#include "protocol/mail.h"
#include "protocol/role.h"

namespace {

// Takes what the server says about single values, and notes who has heard of it before.
class TestPage : public Screen<TestPage> {
public:
    static void describe(Spec& s) { s.reply(&Self::valueCame); }
    // Static, because the notes must outlive the page, which one test deletes halfway. Tests clear
    // it before they count.
    static inline std::vector<std::string> order;

private:
    void valueCame(const STRUCT_NS_ROLE_VALUE& r) {
        // Compares the role's value with the message at the moment the page hears of it: "stored,
        // page" means that the role was updated first.
        order.push_back(Role::self()->GetRoleValue(ROLE_ATTR_VALUES{r.kind}) == r.value ? "stored, page" : "page");
    }
};
class TestHelp : public Help<TestHelp> {};
class TestDialog : public Screen<TestDialog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("ok", &Self::ok); }
    // Shared with TestTwin and kept beyond the life of a dialog, so the fixture sets it back to 0
    // for every test.
    static inline int taps = 0;

private:
    void ok() {
        ++taps;
        dismiss();
    }
};
// Inherits the dialog, borrows its layout file and puts its own handler in place of the inherited
// one for "ok".
class TestTwin : public Screen<TestTwin, TestDialog> {
public:
    static void describe(Spec& s) {
        TestDialog::describe(s);
        s.file("TestDialog").click("ok", &Self::ok);
    }

private:
    void ok() {
        // Ten against the one of TestDialog, so the sum tells which handler ran: 11 means once
        // each.
        taps += 10;
        dismiss();
    }
};
// The fixture writes no layout for this one, and the test of missing layouts depends on that.
class TestUnusable : public Screen<TestUnusable, PopLayerInterface> {};

}    // namespace
SCREEN(TestPage)
SCREEN(TestHelp)
SCREEN(TestDialog)
SCREEN(TestTwin)
SCREEN(TestUnusable)

namespace {

// The tap name "ok" leads to the click handlers above. The button lies far from the point 20, 20
// that another test uses as outside.
const char* const button = R"(<menu at="0 0"><item name="OkButton" tap="ok" size="200 80" at="320 500"/></menu>)";

class MainScene : public Game {
protected:
    // Game's constructor has run by now, so the real screens were loaded before the search path is
    // narrowed to the folder with these small layouts.
    MainScene() {
        TestDialog::taps = 0;
        for (const char* name : {"TestPage", "TestDialog", "TestHelp"})
            EXPECT_TRUE(files::write(format("UI/%s.xml", name), format("<layer class=\"%s\">%s</layer>", name,
                                                                       std::string(name) == "TestPage" ? "" : button)));
        files::setSearchPaths({files::writablePath()});
    }
    // Returns null when the dialog can't be made, and shows it otherwise; callers that expect
    // success use the result unchecked.
    template<class S> S* pop(int layer) {
        S* dialog = scene.pop<S>(layer, 1);
        if (dialog) dialog->setVisible(true);
        return dialog;
    }
    void nextFrames() { play::wait(0.5f); }

    GameMainScene& scene = mainScene();
};

}    // namespace

// Weak pointers let the test see the deletion. Showing the page hides the dialog at once, but it
// is deleted only in later frames, hence one check before the wait and one after it.
TEST_F(MainScene, HidesWhatIsUpForAPageAndDeletesIt) {
    const Weak<TestDialog> dialog = pop<TestDialog>(1);
    const Weak<TestPage> page = scene.page<TestPage>();
    page->setVisible(true);
    EXPECT_FALSE(dialog->isVisible());
    nextFrames();
    EXPECT_FALSE(dialog);
    EXPECT_EQ(scene.live<TestPage>(), page.get());
    EXPECT_EQ(scene.page<TestPage>(), page.get());    // found again, not made anew
    page->setVisible(true);
    scene.enterMainPage(false);
    nextFrames();
    EXPECT_FALSE(page);
}

// A failed pop or page must return null before anything is hidden, so the dialog that was up stays
// up.
TEST_F(MainScene, ChangesNothingWithoutALayout) {
    expectError("no layout file UI/TestUnusable.xml");
    TestDialog* dialog = pop<TestDialog>(1);
    EXPECT_EQ(scene.pop<TestUnusable>(1, 1), nullptr);
    EXPECT_EQ(scene.page<TestUnusable>(), nullptr);
    EXPECT_TRUE(dialog->isShown());
}

TEST_F(MainScene, ClosesADialogOnce) {
    pop<TestDialog>(1);
    nextFrames();
    // Without a rest the second tap falls into the time in which the dialog is closing. The usual
    // rest is put back afterwards.
    play::rest = 0;
    tap("OkButton");
    EXPECT_THROW(tap("OkButton"), play::Trouble);    // a closing dialog is deaf
    play::rest = 0.25f;
    nextFrames();
    EXPECT_EQ(TestDialog::taps, 1);
    EXPECT_EQ(scene.live<TestDialog>(), nullptr);
}

// The same tap is made twice, and only setCheeckState between them makes the difference: before it
// the help stays, after it the help goes.
TEST_F(MainScene, ClosesOnlyAnUnlockedDialogByATapOutside) {
    const stage::Point outside{20, 20};
    const Weak<TestHelp> help = pop<TestHelp>(1);
    nextFrames();
    play::tap(outside);
    nextFrames();
    ASSERT_TRUE(help);
    help->setCheeckState();
    play::tap(outside);
    nextFrames();
    EXPECT_FALSE(help);
}

TEST_F(MainScene, MovesADialogThatIsClosingToAnotherLayer) {
    TestDialog* dialog = pop<TestDialog>(1);
    nextFrames();
    dismiss(*dialog);
    // The same object must come back, with its closing called off: after some frames it is still
    // shown and listens again.
    EXPECT_EQ(pop<TestDialog>(2), dialog);
    nextFrames();
    EXPECT_TRUE(dialog->isShown());
    EXPECT_FALSE(dialog->isDeaf());
    EXPECT_EQ(TestDialog::taps, 0);
    tap("OkButton");    // and the layer that it left takes no touch
    EXPECT_EQ(TestDialog::taps, 1);
}

// Both dialogs share one layout and one button name, so taps name the screen too. Closing the heir
// must not close its base, and 10 + 1 = 11 proves that each handler ran once.
TEST_F(MainScene, ShowsADialogTwiceByAnHeir) {
    TestDialog* below = pop<TestDialog>(1);
    pop<TestTwin>(2);
    nextFrames();
    tap("TestTwin.OkButton");
    nextFrames();
    EXPECT_TRUE(below->isShown());
    tap("TestDialog.OkButton");
    EXPECT_EQ(TestDialog::taps, 11);
}

TEST_F(MainScene, WaitsUntilTheAnswerIsThere) {
    // Held before the request goes out, so the answer cannot arrive before the checks.
    server().hold(5000113);
    EXPECT_TRUE(scene.request(STRUCT_NCS_ROLE_PFOOF_TIME{}, {.wait = true}));
    EXPECT_TRUE(scene.isWaittingLayerOn());
    // The waiting layer is on at once, but its animation appears only between 0.3 and 0.6 seconds,
    // so quick answers cause no flicker.
    stage::director().advance(0.3f);
    EXPECT_FALSE(shown("donghua"));
    stage::director().advance(0.3f);
    EXPECT_TRUE(shown("donghua"));
    server().release();
    nextFrames();
    EXPECT_FALSE(scene.isWaittingLayerOn());
}

// The silent server will not answer, so only the cut can end the wait.
TEST_F(MainScene, NeverWaitsOnABrokenLine) {
    server().setSilent(true);
    scene.NCReadEMail(1);
    EXPECT_TRUE(scene.isWaittingLayerOn());
    server().cut();
    nextFrames();
    EXPECT_FALSE(scene.isWaittingLayerOn());
}

TEST_F(MainScene, GivesUpAfterTenSecondsOnStage) {
    server().setSilent(true);
    scene.NCReadEMail(1);
    // Time under another scene doesn't count, and the count starts anew on return: 8 seconds
    // before and 9 after would be 17, yet the game still waits. Two more make 11 since the return,
    // and then it gives up and drops the line.
    stage::director().advance(8);
    stage::director().push(stage::Scene::create());    // a battle
    stage::director().advance(20);
    EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 2);
    stage::director().pop();
    stage::director().advance(9);
    EXPECT_TRUE(scene.isWaittingLayerOn());
    stage::director().advance(2);
    EXPECT_FALSE(scene.isWaittingLayerOn());
    EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 0);
}

TEST_F(MainScene, ShowsOnlyWhatNoScreenTook) {
    TestPage::order.clear();
    // Braces forbid narrowing, so the kind is cast to its byte explicitly.
    const STRUCT_NS_ROLE_VALUE silver{uint8_t(int(RV_SILVER)), 4321};
    scene.page<TestPage>()->setVisible(true);
    server().push(silver);
    nextFrames();
    EXPECT_EQ(TestPage::order, std::vector<std::string>{"stored, page"});

    TestPage::order.clear();
    // Created after the first half, so it hears only the second push, when no page is left to take
    // the value.
    struct Listener : MessageHandlerInterface {
        void onLocalMessage(LOCAL_MESSAGE id, const void*) override {
            if (id == roleValueChanged.id) TestPage::order.push_back("scene");
        }
    } listener;
    scene.enterMainPage(false, true);    // the page goes
    server().push(silver);
    nextFrames();
    EXPECT_EQ(TestPage::order, std::vector<std::string>{"scene"});
}

TEST_F(MainScene, ComesBackFromABattleWhenThePlayerLogsOut) {
    scene.clearCanReleaseItemInterface();
    // A battle is imitated by the flag and a scene on top; logging out has to undo both.
    scene.bFighting = true;
    stage::director().push(stage::Scene::create());
    nextFrames();
    EXPECT_FALSE(scene.isOnStage());
    // Leaves a request open on purpose: the log out must end its wait at once, even while the main
    // scene is off stage.
    scene.NCReadEMail(1);
    scene.dealLoginOut();
    EXPECT_FALSE(scene.isWaittingLayerOn());
    nextFrames();
    EXPECT_TRUE(scene.isOnStage());
    EXPECT_FALSE(scene.bFighting);
    enter();                                             // nothing that was asked meanwhile cuts the new line
    EXPECT_TRUE(scene.loadCanReleaseItemInterface());    // and all stand again
    EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 2);
}

TEST_F(MainScene, LeadsFromABattleToWhereItBegan) {
    RoleCityFight& cities = role<RoleCityFight>();
    cities.fightPveCityId = 3;
    // The player would return to the city fight noted below, but as it is closed he must land in
    // state 0 with the city forgotten.
    cities.fightPve.open = false;    // it has closed meanwhile
    scene.setCurrentLayerState(Page::DailyCityFight);
    stage::director().push(stage::Scene::create());
    nextFrames();
    scene.exitPve();
    nextFrames();
    EXPECT_TRUE(scene.isOnStage());
    EXPECT_EQ(scene.m_nLayerState, 0);
    EXPECT_EQ(cities.fightPveCityId, 0);
}

// The second login on a player's first day is a second chance; then the game keeps still.
TEST_F(MainScene, OffersTheFirstRechargeOnce) {
    // An entry left from an earlier login would shift the count. From here the first login offers
    // nothing, the second does and the third does not.
    userDefaults().remove(format("firstRelogin%d", Role::self()->roleId));
    for (const bool offers : {false, true, false}) {
        scene.dealLoginOut();
        enter();
        EXPECT_EQ(GameMainScene::sShowFirstLayer, offers);
    }
}

TEST_F(MainScene, HearsNothingBetweenALogOutAndTheNextBag) {
    const int silver = Role::self()->GetRoleValue(RV_SILVER);
    EXPECT_GT(silver, 0);
    scene.dealLoginOut();
    EXPECT_FALSE(GameMainScene::doMsg);
    EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 0);
    enter();
    EXPECT_TRUE(GameMainScene::doMsg);
    // Seven more than before, so the last check holds only if this message was really taken in
    // after the new login.
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(int(RV_SILVER)), silver + 7});
    nextFrames();
    EXPECT_EQ(Role::self()->GetRoleValue(RV_SILVER), silver + 7);
}
