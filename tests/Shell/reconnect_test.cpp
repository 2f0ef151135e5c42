// The line to the server breaks, at whatever moment, and heals.
#include "tests/Game.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/PlayerSetUpLayer.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "Classes/public/names/Page.h"
#include "app/play/Eye.h"
#include "app/play/WayHome.h"
#include "platform/Phone.h"
#include "platform/tovuSDK.h"
#include "protocol/login.h"
#include "protocol/mail.h"
#include "protocol/role.h"
#include "tests/FullDisk.h"

using stage::director;

namespace {

class Reconnect : public Game {
protected:
    ~Reconnect() override { simulatedPhone().reset(); }
    void stopServer() {
        // Here the server itself goes away, so new tries fail until startServer(). The wait lets
        // the client notice.
        OwnServer::stop();
        play::wait(0.5f);
    }
    // Only the client's line ends, and the server runs on. EXTRA_CLOSED is queued by hand, so that
    // the game hears of the loss as it would from the network.
    static void loseLine() {
        ClientNetwork::disconnectServer(SOCKET_GAME);
        ClientNetwork::AddExtraMsg(SOCKET_GAME, EXTRA_CLOSED);
        play::wait(0.5f);
    }
    void startServer() {
        // The name is the same at every start within one test, so a restarted server finds the
        // same players, while another test gets its own.
        OwnServer::start(std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name());
    }
    // choosing() and trying() can't both be true, as one needs the OK button and the other its
    // absence. With no dialog up both are false, so they also tell that it is there.
    static bool choosing() { return shown("Reconnect.miOK") && shown("Reconnect.miLogout") && !shown("Reconnect.lblTrying"); }
    static bool trying() { return !shown("Reconnect.miOK") && shown("Reconnect.lblTrying"); }
    // The scene alone isn't enough: the city must show its own page, and no reconnect dialog may
    // lie over it.
    static bool inCity() {
        return director().running() == GameMainScene::scene() && mainScene().m_nLayerState == Page::City && !shown("Reconnect");
    }

    // A new account at the form where it makes its role.
    void createRole(const std::string& name) {
        // The order matters. The old player is logged out first, and the new user id is in place
        // before the line is lost, so that the following login already uses it.
        mainScene().dealLoginOut();
        director().replace(PlayerSetUpLayer::scene());
        tovuSDK::s_UserID = "graduate";
        play::wait(0.5f);
        loseLine();    // the next one is the new account's, and finds no role
        play::wait(2);
        play::type("NewEditBox", name);
    }
};

}    // namespace

TEST_F(Reconnect, LeadsBackToTheCity) {
    // Begins away from the city page, so that inCity() can become true only if the reconnection
    // leads there.
    mainScene().setCurrentLayerState(Page::Leaderboards);
    stopServer();
    EXPECT_TRUE(choosing());
    tap("miOK");
    EXPECT_TRUE(trying());
    // Longer than the client goes on trying by itself, so the buttons must be back.
    play::wait(16);
    EXPECT_TRUE(choosing());    // no server yet

    startServer();
    tap("miOK");
    play::wait(2);
    EXPECT_TRUE(inCity());
    // A value sent by the server proves that the new line really carries messages. The double cast
    // is there because braces allow no narrowing.
    server().push(STRUCT_NS_ROLE_VALUE{uint8_t(int(RV_SILVER)), 4321});
    play::wait(0.1f);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_SILVER), 4321);
}

TEST_F(Reconnect, BeginsTheDayThatCameMeanwhileButNoneTwice) {
    // A reference into the role's data, read again after each reconnection, so that object has to
    // survive them all.
    bool& newInArena = role<RoleScreens>().firstVisit.arena;
    // The second round crosses midnight and the third doesn't: the day that was begun in the
    // second must not begin once more.
    for (const bool overNight : {false, true, false}) {
        newInArena = false;
        role<RoleHeroEvents>().heroTrialsTried[1] = 1;
        server().cut();
        play::wait(1);
        if (overNight) EXPECT_EQ(server().order("skip 1d"), "");
        // The line may have healed without asking, so the button is tapped only if it is there.
        if (choosing()) tap("miOK");
        play::wait(3);
        EXPECT_TRUE(inCity());
        EXPECT_EQ(newInArena, overNight);
        // The new day empties the tried trials. Without a night the entry set above must still be
        // there.
        EXPECT_EQ(role<RoleHeroEvents>().heroTrialsTried.empty(), overNight);
    }
}

TEST_F(Reconnect, GoesOnUntilTheServerIsBack) {
    stopServer();
    tap("miOK");
    play::wait(5);
    // The server returns in the middle of the tries, and no second tap follows: the running tries
    // must find it.
    startServer();
    play::wait(3);
    EXPECT_TRUE(inCity());
}

TEST_F(Reconnect, AsksForTheListOnceASecondWhileOnlyTheGameServerIsDown) {
    int asked = 0;
    // The list arrives, but the server it names can't be entered, so each try begins with the list
    // again.
    server().page("/servers", [&](const server::Query&) {
        ++asked;
        return server::Page{R"({"ret":0,"servers":[{"prename":"S1","name":"Nobody listens","ip":"127.0.0.1","newzoneid":"1",)"
                            R"("zone":"1","status":"3","is_stop":"0","online_num":"1","max_online":"9"}]})"};
    });
    loseLine();
    tap("miOK");
    play::wait(5);
    EXPECT_TRUE(trying());
    // Five seconds should give about five questions. The range leaves room for timing, but fails
    // if the client asks in every frame or only once.
    EXPECT_TRUE(asked >= 3 && asked <= 7) << asked;
}

TEST_F(Reconnect, SaysWhyTheServerTakesNobody) {
    const std::string lineBroke = "The road to the city is cut. Shall the messenger ride again?";
    // Each of these refusals must bring the buttons back within half a second, and not start a
    // series of tries. It returns the reason that the dialog gives.
    const auto tryAgain = [] {
        tap("miOK");
        play::wait(0.5f);
        EXPECT_TRUE(choosing());
        EXPECT_EQ(play::misplaced(play::find("Reconnect")), "");
        return play::shownText("Reconnect.lblTips");
    };
    {
        // The disk is full only as long as this object lives. It must be gone before the later
        // tries, which would otherwise meet the same refusal.
        const FullDisk full;
        expectError("can't save to");
        mainScene().request(STRUCT_NC_ROLE_MAIL_TAKE{1});
        play::wait(0.5f);
        tap("MessageBox");    // of his own server
        EXPECT_EQ(play::shownText("Reconnect.lblTips"), lineBroke);
        EXPECT_EQ(tryAgain(), "This server can't save now: perhaps its disk is full.");
    }
    // As many players online as the maximum means full. Setting the number to 0 makes room, and
    // then the same button leads in.
    Servers::getCurrentServer()->online_num = Servers::getCurrentServer()->max_online;
    EXPECT_EQ(tryAgain(), textOf("GAME_CONNECT_SERVER_FULL"));
    Servers::getCurrentServer()->online_num = 0;
    tap("miOK");
    play::wait(2);
    EXPECT_TRUE(inCity());
}

TEST_F(Reconnect, LogsOutWhenItFindsAnotherAccount) {
    // Both the SDK's id and the phone's account change, while the city still shows the old player.
    // He must not be mixed with the other account's data, so the game logs out.
    tovuSDK::s_UserID = simulatedPhone().account = "veteran";    // chosen in the firm's own screens
    loseLine();
    tap("miOK");
    play::wait(2);
    EXPECT_TRUE(LoginScene::s_pLoginScene && LoginScene::s_pLoginScene->isOnStage());
    EXPECT_EQ(Role::self()->name, "");
    play::goHome();
    EXPECT_EQ(Role::self()->name, "Huang Zhong");
}

// However fast it refuses, the buttons stay for the player after a while.
TEST_F(Reconnect, EndsTriesAtAServerThatLetsNobodyIn) {
    const std::function<void(server::Answer&)> refusals[] = {
        [](server::Answer& a) { a.reply(STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE{}); },    // and the firm logs him in anew
        [this](server::Answer&) { server().cut(); },
    };
    for (const auto& refuse : refusals) {
        int tries = 0;
        // The comma counts the try before it is refused, so tries that end in a cut line count
        // too.
        server().answer([&](const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST&, server::Answer& a) { ++tries, refuse(a); });
        loseLine();
        tap("miOK");
        // Still trying after 14 seconds and choosing after 16: the end comes by time, whichever
        // way the server refuses.
        play::wait(14);
        EXPECT_TRUE(trying());
        play::wait(2);
        const int before = tries;
        EXPECT_GT(before, 3);
        // For another second the buttons must not flicker. At most one more try may arrive, which
        // was already on its way.
        for (int i = 0; i < 10; ++i) {
            EXPECT_TRUE(choosing());
            play::wait(0.1f);
        }
        EXPECT_LE(tries, before + 1);
    }
    simulatedPhone().login = SimulatedPhone::Refusal;
    // Replaces the handler that refers to the loop's own tries before another tap could call it.
    server().answer([&](const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST&, server::Answer& a) { refusals[0](a); });
    tap("miOK");
    play::wait(1);
    EXPECT_TRUE(choosing());
}

TEST_F(Reconnect, DemandsANewerGame) {
    // Only an answer that begins with the whole word NoData means that there is no update. An
    // empty or a cut-off one counts as a demand.
    for (const auto& [answer, demanded] : {std::pair("NoData for you", false), std::pair("", true), std::pair("NoDat", true)}) {
        SCOPED_TRACE(answer);
        // The rounds share one scene, so the demand of the last round has to go before this one is
        // judged.
        if (shown("ReStart")) play::find("ReStart").removeFromParent();
        server().page("/update", [answer = std::string(answer)](const server::Query&) { return server::Page{answer}; });
        loseLine();
        tap("miOK");
        play::wait(2);
        EXPECT_EQ(shown("ReStart"), demanded);
        EXPECT_FALSE(shown("Reconnect"));
        if (!demanded) continue;
        loseLine();
        EXPECT_FALSE(shown("Reconnect"));    // the demand stays alone
    }
    // The last round demanded, so its dialog is still up and can be tapped here.
    tap("RestartClick");
    EXPECT_TRUE(director().ended());
}

TEST_F(Reconnect, TellsAFrozenAccountHowLong) {
    constexpr int hour = 3600, day = 24 * hour;
    const int now = int(TimeOffSetManager::getServerUTCSecond());
    int tries = 0;
    server().answer([=, &tries](const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST&, server::Answer& a) {
        ++tries;
        // The freeze began 24 hours ago less 3 hours and 30 seconds, and lasts 3 days. So 2 days,
        // 3 hours and 30 seconds are left, which reads 2, 3, 0. The 30 seconds keep the minutes at
        // 0 while the test runs.
        a.push(STRUCT_NS_LOGIN_FREEZED_INFO{now - day + 3 * hour + 30, 3});
    });
    loseLine();
    tap("miOK");
    play::wait(5);
    EXPECT_TRUE(choosing());
    EXPECT_EQ(play::shownText("Reconnect.lblTips"), textOf("LOGIN_ACCOUNT_FREEZED", 2, 3, 0));
    // A frozen account gains nothing from more tries, so the first answer has to end them.
    EXPECT_EQ(tries, 1);
}

TEST_F(Reconnect, LeadsBackToTheLogin) {
    loseLine();
    tap("miLogout");
    play::wait(1);
    EXPECT_FALSE(shown("Reconnect"));
    EXPECT_TRUE(shown("GameEnter"));
    EXPECT_EQ(Role::self()->name, "");
    enter("Guan Yu");
    EXPECT_TRUE(inCity());
    EXPECT_EQ(Role::self()->name, "Guan Yu");
}

// During a battle the player isn't disturbed, unless he has to know.
TEST_F(Reconnect, HealsUnseen) {
    // EXTRA_CLOSED isn't queued here, so the only layer is the hidden one that the test asks for
    // with false.
    ClientNetwork::disconnectServer(SOCKET_GAME);
    ReconnectLayer::ShowReconnectLayer(nullptr, false);
    EXPECT_FALSE(shown("Reconnect"));
    play::wait(1);
    EXPECT_FALSE(ReconnectLayer::isShow());
    EXPECT_EQ(ClientNetwork::GetSocketStatus(SOCKET_GAME), 2);

    // With a maximum of 0 the server counts as full at any number of players. The hidden layer
    // can't heal that, so it must show itself with its buttons.
    Servers::getCurrentServer()->max_online = 0;
    ClientNetwork::disconnectServer(SOCKET_GAME);
    ReconnectLayer::ShowReconnectLayer(nullptr, false);
    play::wait(1);
    EXPECT_TRUE(choosing());
}

// ---- Before the city stands

TEST_F(Reconnect, GivesBackTheFormWithTheTypedName) {
    createRole("Ma Chao");
    // The new account has no role yet, so the reconnection must end at the form again, with the
    // text that was in it.
    stopServer();
    startServer();
    play::wait(3);
    EXPECT_FALSE(shown("Reconnect"));
    EXPECT_EQ(play::shownText("NewEditBox"), "Ma Chao");
}

TEST_F(Reconnect, EntersWithARoleThatWasMadeInTheLastMoment) {
    createRole("Ma Chao");
    server().answer([this](const STRUCT_NCS_LOGIN_CREATE_ROLE& ask, server::Answer& a) {
        // The name is stored on the server, but the line is cut before the client learns of it. On
        // the next login a role exists, so the player must get into the city and not back to the
        // form.
        a.session->account->rename(ask.name);
        server().cut();    // before the reply
    });
    tap("enterC");
    play::wait(6);
    EXPECT_TRUE(inCity());
    EXPECT_EQ(Role::self()->name, "Ma Chao");
}

TEST_F(Reconnect, LoadsOnAfterABreak) {
    // While the interface is built, and while the player's state is due
    for (const float moment : {0.7f, 1.5f}) {
        SCOPED_TRACE(moment);
        mainScene().dealLoginOut();
        enterGame("127.0.0.1", server().port(), "Zhao Yun");
        // Without holding the player's state the loading could be over by the later moment. In the
        // first round nothing is held, and the release below does nothing for it.
        if (moment > 1) server().hold(5000000);
        play::wait(moment);
        EXPECT_TRUE(shown("GameLoading"));
        server().cut();
        play::wait(2);
        EXPECT_TRUE(choosing());
        server().release();
        tap("miOK");
        play::wait(5);
        EXPECT_TRUE(inCity());
    }
}

TEST_F(Reconnect, WaitsNinetySecondsForThePlayer) {
    mainScene().dealLoginOut();
    server().hold(5000000);
    enterGame("127.0.0.1", server().port(), "Zhao Yun");
    // Waits up to 10 seconds for the loading screen, so that the times below count from there and
    // not from the login.
    for (int i = 0; i < 100 && !shown("GameLoading"); ++i) play::wait(0.1f);
    play::wait(40);
    EXPECT_FALSE(shown("Reconnect"));
    // Nothing after 40 seconds and the dialog after 100: the limit lies between the two.
    play::wait(60);
    EXPECT_TRUE(choosing());
    server().release();
}
