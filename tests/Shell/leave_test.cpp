// Pause, quit and log-out.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/GamePause.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Shell/AppDelegate.h"
#include "Classes/Shell/HelloWorld.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/UserDefaults.h"
#include "platform/MessageBox.h"
#include "platform/Phone.h"
#include "protocol/bag.h"
#include "protocol/event.h"
#include "stage/Audio.h"
#include "tests/Game.h"

using stage::director;

namespace {

class Leaving : public Game {
protected:
    // Puts the simulated phone back after each test, since tests here set its metaData and read
    // its list of calls, and the next one must not start with either.
    ~Leaving() override { simulatedPhone().reset(); }
    // A button of another dialog, as large as the window.
    void coverWithButton(int priority) {
        // The item is 640 by 1136 around (320, 568), so it reaches from the origin to (640, 1136).
        // A tap at any point of that area which another dialog lets through raises taps.
        auto* item = MenuItem::create();
        item->setContentSize({640, 1136});
        item->setPosition(320, 568);
        item->setTarget({item, [this](MenuItem*) { ++taps; }});
        auto* menu = stage::Menu::create({item});
        menu->setPosition(Point{});
        menu->setTouchPriority(priority);
        director().running()->addChild(menu, 400);
    }
    int taps = 0;
};

// Outside the fixture because Listener writes to it from a callback. It outlives a test, so
// whoever uses it clears it first.
std::vector<LOCAL_MESSAGE> heard;
// The test only constructs a Listener and then expects to hear messages, so it has to be alive
// before the first one is sent.
struct Listener : MessageHandlerInterface {
    void onLocalMessage(LOCAL_MESSAGE id, const void*) override { heard.push_back(id); }
};

}    // namespace

// ---- The quit dialog

TEST_F(Leaving, BackAsksAboveEverythingAndCancelChangesNothing) {
    coverWithButton(-1000);
    play::key("back");
    // A second press while the dialog is up must not open another one. Instances are counted from
    // 1, so asking for the second has to throw.
    play::key("back");
    EXPECT_THROW(play::find("GameQuitTip", 2), play::Trouble);
    // This point is away from the dialog's buttons but on the covering item. As taps stays 0, the
    // dialog keeps such touches to itself.
    play::tap(Point{20, 20});
    tap("CancelClick");
    EXPECT_EQ(taps, 0);
    EXPECT_FALSE(shown("GameQuitTip"));
    // Somebody else's touch lock on the city is held while the dialog opens and closes. Cancelling
    // may take away only what the dialog itself set, so the lock must still be on afterwards.
    const stage::TouchLock lock(&mainScene());
    play::key("back");
    tap("CancelClick");
    EXPECT_FALSE(director().ended());
    EXPECT_TRUE(lock.isOn());
    showMessageBox("Notice", "above it");
    play::key("back");    // closes only that
    EXPECT_FALSE(shown("MessageBox") || shown("GameQuitTip"));

    // The dialog must also come up over a pushed scene that isn't the city, and its OK has to end
    // the director from there.
    director().push(stage::Scene::create(stage::create<ExitLayer>()));    // a battle
    play::wait(0.1f);
    play::key("back");
    tap("OKClick");
    EXPECT_TRUE(director().ended());
    EXPECT_EQ(simulatedPhone().calls.back(), "tovuSdkExitGame");
}

// ---- In the background

TEST_F(Leaving, RestsInTheBackground) {
    AppDelegate app;
    Listener listener;
    heard.clear();
    stage::audio().played.clear();
    // The player's own pause is set first, so that coming back is tried with a second reason still
    // in place.
    GamePause::AddGamePauseState(PausedByPlayer);
    const double before = director().now();
    app.toBackground();
    // A paused director must swallow this second: now() has to stay exactly the same, not just
    // nearly.
    director().advance(1);
    EXPECT_EQ(director().now(), before);
    EXPECT_TRUE(director().isPaused());
    app.toForeground();
    // Both lists are compared whole, so a message sent twice, a swapped order or an extra sound
    // call fails as well.
    EXPECT_EQ(heard, (std::vector{wentToBackground.id, backInForeground.id}));
    EXPECT_EQ(stage::audio().played,
              (std::vector<std::string>{"pause music", "pause effects", "resume music", "resume effects"}));
    EXPECT_FALSE(director().isPaused());    // even though the player had paused a battle
    // Pause reasons are set through static calls, not through the fixture, so the test takes back
    // its own.
    GamePause::delGamePauseState(PausedByPlayer);
}

// Pausing is kept per reason. With two reasons set, taking one away leaves the director paused,
// and only the removal of the second lets it run.
TEST_F(Leaving, GoesOnWhenTheLastReasonIsGone) {
    for (const GamePauseState reason : {PausedByPlayer, InBackground}) GamePause::AddGamePauseState(reason);
    GamePause::delGamePauseState(InBackground);
    EXPECT_TRUE(director().isPaused());
    GamePause::delGamePauseState(PausedByPlayer);
    EXPECT_FALSE(director().isPaused());
}

// ---- Out of the account

TEST_F(Leaving, TheNextAccountFindsNothingOfTheLast) {
    // From the second round on, the player who logs out is one who came in after a log-out, so
    // leftovers that need two changes show too.
    for (const char* account : {"Guan Yu", "Zhang Fei", "Cao Cao"}) {
        const std::string before = Role::self()->name;
        STRUCT_NS_ROLE_ITEM_ADD found;
        // The uuid 77 marks this player's bag. The item id is simply the first one in the table,
        // so that the client knows the item.
        found.item.uuid = 77, found.item.itemId = ItemTableData::dataMap.begin()->first;
        server().push(found);
        // Held before the request goes out, and released only after the log-out, so the old scene
        // is still waiting when it ends.
        server().hold(5000113);
        play::wait(0.1f);
        EXPECT_TRUE(Role::self()->bag.getByUUID(77));
        mainScene().request(STRUCT_NCS_ROLE_PFOOF_TIME{}, {.wait = true});    // never answered
        // Static, so that the lambda can raise it without a capture and without touching a scene
        // that may be gone. It therefore has to be set to 0 in each round.
        static int late;
        late = 0;
        mainScene().runAction(stage::Sequence::create(
            {stage::DelayTime::create(0.5f), stage::CallFunc::create(&mainScene(), [](GameMainScene*) { ++late; })}));
        // A weak reference doesn't keep the scene alive, so it turns empty once the last owner
        // lets go.
        const Weak<GameMainScene> scene = &mainScene();

        GameUtils::ZhuXiao(false);
        // The joined text is empty only if all three names are. There is no wait before it: the
        // log-out must clear them at once.
        EXPECT_EQ(AccountData::s_AccountName + AccountData::s_strRoleName.get() + Role::self()->name, "");
        play::wait(0.5f);
        EXPECT_FALSE(scene);
        EXPECT_FALSE(mainScene().isWaittingLayerOn());
        server().release();
        enter(account);
        play::wait(0.5f);
        // By now more than the action's half second has passed, so a 0 means that it ended with
        // its scene.
        EXPECT_EQ(late, 0) << "what the last player waited for";
        EXPECT_NE(Role::self()->name, before);
        EXPECT_FALSE(Role::self()->bag.getByUUID(77));
        EXPECT_EQ(director().below(), nullptr);
    }
}

TEST_F(Leaving, ALogOutEndsWhateverSceneIsUp) {
    director().push(stage::Scene::create());    // over the city: a battle, or what loads one
    GamePause::AddGamePauseState(PausedByPlayer);
    GameUtils::ReLogin();
    EXPECT_FALSE(director().isPaused());
    play::wait(0.1f);
    // Leaving a battle after the log-out must not take the login away or bring a scene back
    // beneath it.
    mainScene().exitPve();    // the battle's end comes late
    play::wait(0.1f);
    EXPECT_EQ(director().below(), nullptr);
    EXPECT_TRUE(LoginScene::s_pLoginScene->isOnStage());
    // Weak again: once replace() has taken the scene, the test can see whether the log-out frees
    // it.
    const Weak<stage::Scene> creation = stage::Scene::create();
    director().replace(creation.get());    // of a role, before there was a city
    play::wait(0.1f);
    GameUtils::ZhuXiao(true);
    play::wait(0.1f);
    EXPECT_FALSE(creation);
    EXPECT_EQ(director().below(), nullptr);
    EXPECT_TRUE(LoginScene::s_pLoginScene->isOnStage());
}

TEST_F(Leaving, AsksBeforeTheAccountChanges) {
    broadcast(accountSwitchAsked, 3);
    tap("ChangeAccount.CancelButton");
    EXPECT_FALSE(shown("ChangeAccount"));
    EXPECT_TRUE(mainScene().isOnStage());
    broadcast(accountSwitchAsked, 3);
    tap("ChangeAccount.OKButton");
    EXPECT_TRUE(LoginScene::s_pLoginScene->isOnStage());
}

// ---- What services hear

TEST_F(Leaving, ReportsTheDeviceUntilTheServiceKnowsIt) {
    // The mark of an earlier successful report would keep the client from reporting at all.
    userDefaults().remove("REPORT_DEVICE");
    // The blanks and the ampersand have to survive the way through the query: without escaping,
    // the value would end at the ampersand.
    simulatedPhone().metaData["getimei"] = "phone & more";
    int reports = 0;
    std::string answer;
    // The handler holds answer by reference, so each round below changes what the page says.
    server().page("/advertise.php", [&](const server::Query& q) {
        EXPECT_EQ(q.values.at("deviceid"), "phone & more");
        EXPECT_EQ(q.values.at("platform"), "ANDROID");
        ++reports;
        return server::Page{answer};
    });
    log.least = Level::Debug;
    // An empty page, broken JSON, a zero as text and a 1 don't settle the matter, so the client
    // asks again each time. The number 0 in the fifth round does, and the sixth finds nothing to
    // report: five reports in all.
    for (const char* next : {"", "[", R"({"ret":"0"})", R"({"ret":1})", R"({"ret":0})", "not asked"}) {
        answer = next;
        GameUtils::reportDeviceActivated();
        play::wait(0.1f);
    }
    EXPECT_EQ(reports, 5);
    EXPECT_TRUE(log.has("reportDeviceActivated"));
    // At the most talkative level the log names the step, but it must not contain the device's id.
    EXPECT_FALSE(log.has("phone"));
}

// ---- The test scene of the line

TEST_F(Leaving, TheLineCanBeTriedByHand) {
    director().push(HelloWorld::scene());
    ClientNetwork::disconnectServer(SOCKET_GAME);
    play::wait(0.1f);
    // The tap gives the text field the keyboard, and the loop then empties it through the same
    // target, so the first try has no port.
    play::tap(Point{320, 600});
    while (!stage::keyboard().target()->typedText().empty()) stage::keyboard().backspace();
    tap("MenuItemLabel");
    EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 0);    // without a port nothing happens
    stage::keyboard().type(std::to_string(server().port()));
    tap("MenuItemLabel");
    EXPECT_EQ(play::shownText("MessageBox.Label", 2), "Connect SUCCEED !");
}
