// From the start into the city, as a player sees it, also when server, channel or account refuse.
#include "protocol/login.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Login/Passwords.h"
#include "Classes/public/AccountData.h"
#include "base/UserDefaults.h"
#include "platform/Analytics.h"
#include "platform/tovuSDK.h"
#include "stage/Menu.h"
#include "tests/login/Login.h"

#include <filesystem>

TEST_F(Login, OffersTheServerEnteredLast) {
    // Server 1 stands last but has nobody online, so it is the one recommended to an account that
    // has entered none yet.
    offers(entry(3) + "," + entry(2) + "," + entry(1, R"("status":"3","is_stop":"0","online_num":"0","max_online":"9")"));
    begin();
    EXPECT_EQ(offered(), "Server 1");    // the emptiest one
    tap("miServer");
    tap("GameEnterAreaCCB.Btn", 2);
    EXPECT_EQ(offered(), "Server 2");
    tap("Enter");
    EXPECT_TRUE(shown("PlayerSetUpLayer"));

    // The server entered before now goes ahead of the recommendation, which would still be Server
    // 1.
    begin();
    EXPECT_EQ(offered(), "Server 2");
    tap("miServer");
    tap("clickBtn", 1);    // of the recent ones
    EXPECT_EQ(play::shownText("GameEnterAreaCCB.lblServerName"), "Server 2");
    EXPECT_THROW(play::find("GameEnterAreaCCB.lblServerName", 2), play::Trouble);
    tap("BtnCloseClick");

    // Both servers have the same load here, so the recommendation falls on the first of them.
    offers(entry(3) + "," + entry(1));
    begin();
    EXPECT_EQ(offered(), "Server 3");    // the other one has left the list
}

// In the frame in which another scene is due, this one still takes taps.
TEST_F(Login, ALateTapDoesNotEndTheLine) {
    // The first account goes on to the set-up of a player, the veteran straight to the city. Hence
    // the check for that layer below.
    for (const char* player : {"somebody without a role", "veteran"}) {
        simulatedPhone().account = player;
        begin();
        // Without the rest after a tap, the loop below can stop at the very frame in which the
        // next scene is set but not yet running.
        const float usual = std::exchange(play::rest, 0.f);
        tap("Enter");
        const stage::Point logOut = play::find("LogoutButton").getPosition();
        while (stage::director().next() == stage::director().running()) play::nextFrame();
        // The touch goes straight to the stage at a place found earlier, so that no further frame
        // passes before it lands.
        stage::touches().tap(0, logOut);
        play::rest = usual;
        play::wait(1);
        if (shown("PlayerSetUpLayer")) tap("enterC");
        EXPECT_TRUE(reachCity()) << player;
        // Logging out must not have emptied the list at the last moment, since a later
        // reconnection looks the server up there.
        EXPECT_FALSE(Servers::s_vecInfo.empty());    // to reconnect
    }
}

TEST_F(Login, TellsWhoPlaysWhere) {
    begin();
    tap("Enter");
    tap("enterC");
    EXPECT_TRUE(reachCity());
    // The new role has to show up with its level when the same account returns to the login scene.
    begin();
    tap("miServer");
    EXPECT_EQ(play::shownText("GameEnterAreaCCB.lblLevel"), "1");
}

TEST_F(Login, RefusesFullAndClosedServers) {
    // Server 3 is closed and server 2 is full with 9 of 9. Both have a low status, so Server 1 is
    // offered and the others must be chosen by hand.
    offers(entry(3, R"("status":"1","is_stop":"1","online_num":"0","max_online":"9")") + "," +
           entry(2, R"("status":"1","is_stop":"0","online_num":"9","max_online":"9")") + "," + entry(1));
    begin();
    tap("miServer");
    tap("GameEnterAreaCCB.Btn", 2);
    tap("Enter");
    EXPECT_TRUE(reads("GAME_CONNECT_SERVER_FULL"));
    tap("miServer");
    EXPECT_THROW(tap("GameEnterAreaCCB.Btn", 1), play::Trouble);

    // The list is closed and opened again so that its buttons are made for the new device name.
    simulatedPhone().metaData["getimei"] = "wrux-tester";    // a tester's
    tap("BtnCloseClick");
    tap("miServer");
    tap("GameEnterAreaCCB.Btn", 1);
    EXPECT_TRUE(shown("GameEnter.out"));
    // The closed server stays chosen while the device becomes a player's again. This shows that
    // entering checks the device anew and does not rely on the choice made before.
    simulatedPhone().metaData["getimei"] = "a player's device";
    tap("Enter");
    EXPECT_TRUE(reads("SERVER_MAINTENANCE"));

    // The search path makes the written file findable, and with it the closed server can be
    // entered even from a player's device. The fixture resets the paths at the end.
    EXPECT_TRUE(files::write("wrux.test", ""));
    files::setSearchPaths({files::writablePath()});
    tap("Enter");
    EXPECT_TRUE(reads("SERVER_ENUFF"));    // in, but it takes no new players
}

TEST_F(Login, RefreshesTheLoads) {
    offers(entry(1));
    begin();
    // The second answer updates the number of players and nothing else: server 2 does not join the
    // list and the status stays 3. That the new load arrived shows when entering is refused as
    // full.
    offers(entry(2) + "," + entry(1, R"("status":"9","is_stop":"0","online_num":"9","max_online":"9")"));
    play::wait(16);
    ASSERT_EQ(Servers::s_vecInfo.size(), 1u);
    EXPECT_EQ(Servers::s_vecInfo[0].status, 3);
    tap("Enter");
    EXPECT_TRUE(reads("GAME_CONNECT_SERVER_FULL"));
}

// ---- A service or server that is gone for a while

// With the players that it had: so it listens where it did before.
static void serverComesBack() {
    OwnServer::start(std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name());
}

TEST_F(Login, GetsTheListOnceItsServiceIsBack) {
    // Stopped before the scene appears, so that the very first request for the list fails.
    OwnServer::stop();
    begin();
    EXPECT_TRUE(reads("GET_SERVER_LIST_FAILED"));
    // The requests must still go on after twenty seconds, and often enough to succeed within two
    // seconds of the service's return.
    play::wait(20);
    serverComesBack();
    play::wait(2);
    EXPECT_EQ(offered(), "Wolong");
}

TEST_F(Login, TriesForFifteenSecondsThenLetsThePlayerChoose) {
    begin();
    // The list is loaded by now, so what fails from here on is entering the server, not finding
    // it.
    OwnServer::stop();
    tap("Enter");
    // Fourteen seconds are still within the tries, and the server cannot be changed meanwhile.
    // Another 1.5 seconds pass the limit of fifteen.
    play::wait(14);
    EXPECT_FALSE(shown("GameReconnectionTip"));
    EXPECT_THROW(tap("miServer"), play::Trouble);
    play::wait(1.5f);
    EXPECT_TRUE(shown("GameReconnectionTip"));
    // Agreeing starts a second round of fifteen seconds, which the next wait lets run out before
    // the server returns.
    tap("GameReconnectionTip.OKClick");
    play::wait(15.5f);

    serverComesBack();
    // Choosing a server closes the tip and ends the tries. The five seconds below would be enough
    // for a leftover try to get in.
    tap("miServer");
    EXPECT_FALSE(shown("GameReconnectionTip"));
    tap("GameEnterAreaCCB.Btn", 2);
    play::wait(5);
    EXPECT_FALSE(shown("PlayerSetUpLayer"));    // nothing tries on by itself
    tap("Enter");
    EXPECT_TRUE(shown("PlayerSetUpLayer"));
}

TEST_F(Login, ReconnectsWhenTheServerComesBack) {
    begin();
    OwnServer::stop();
    tap("Enter");
    play::wait(3);
    // Back after three of the fifteen seconds, so the running tries must reach the server without
    // another tap.
    serverComesBack();
    play::wait(1.5f);
    EXPECT_TRUE(shown("PlayerSetUpLayer"));
}

TEST_F(Login, AsksOnceWhenTheServerIsSilent) {
    begin();
    // The server still runs but answers nothing, unlike a stopped one. Another sixteen seconds
    // after the tip must not bring a second tip on top of the first.
    server().setSilent(true);
    tap("Enter");
    play::wait(16);
    EXPECT_TRUE(shown("GameReconnectionTip"));
    play::wait(16);
    EXPECT_THROW(play::find("GameReconnectionTip", 2), play::Trouble);
}

// ---- The account

TEST_F(Login, LetsThePlayerLogInAgainWhenTheChannelRefuses) {
    simulatedPhone().login = SimulatedPhone::Refusal;
    begin();
    EXPECT_TRUE(reads("GAME_LOGIN_FAILED"));
    EXPECT_FALSE(shown("Enter"));
    simulatedPhone().login = SimulatedPhone::Silence;
    tap("Login");
    EXPECT_THROW(tap("Login"), play::Trouble);    // the channel's own screens are open
    play::key("back");
    tap("CancelClick");    // asks all the same
    // The channel's answer is given by hand, as the simulated phone stays silent. It arrives after
    // the cancelling and still logs the player in.
    tovuSDK::nativeLoginResultCallback(1, "Zhao Yun", "a ticket");
    tap("Enter");
    EXPECT_TRUE(shown("PlayerSetUpLayer"));
}

TEST_F(Login, CountsAForgottenChannelAsCancelled) {
    simulatedPhone().login = SimulatedPhone::Silence;
    begin();
    // The second message stops the count that the first one starts, so the six seconds after it
    // bring no notice. Without it, the count runs out within 6.2 seconds.
    broadcast(LocalMessage<>(9000041));
    play::wait(3);
    broadcast(LocalMessage<>(9000042));
    play::wait(6);
    EXPECT_FALSE(reads("LOGIN_CANCEL"));
    broadcast(LocalMessage<>(9000041));
    play::wait(6.2f);
    EXPECT_TRUE(reads("LOGIN_CANCEL"));
    EXPECT_TRUE(shown("Login"));
}

// In its own screens the player can log in while the game connects already.
TEST_F(Login, StopsEnteringWhenTheChannelNamesAnotherAccount) {
    begin();
    // Holding this message back keeps the entering unfinished while the channel names another
    // account. Once released, the answer belongs to the earlier account and must not lead into the
    // city.
    server().hold(2000013);
    tap("Enter");
    tovuSDK::nativeLoginResultCallback(1, "Ma Su", "a ticket");
    server().release();
    play::wait(2);
    EXPECT_TRUE(shown("Enter"));
    std::string entered;
    // The handler notes the account but sends no answer, so this attempt runs into the time limit
    // and the tip that logging out has to close.
    server().answer([&](const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST& ask, server::Answer&) { entered = ask.userId; });
    tap("Enter");
    EXPECT_EQ(entered, "Ma Su");
    play::wait(16);
    EXPECT_TRUE(shown("GameReconnectionTip"));
    tap("LogoutButton");
    EXPECT_FALSE(shown("GameReconnectionTip"));
}

// This game logs in by one of them only, but takes them all.
TEST_F(Login, TakesTheAnswerOfEveryChannel) {
    // Enters anew with the server's own answer held back, then pushes the given one in its place.
    // The records are cleared after the tap, so the result tells just what this answer caused: the
    // lines reported, and a mark for each new login at the channel.
    const auto after = [&](const auto& answer) {
        begin();
        server().hold(2000013);
        tap("Enter");
        reported().clear();
        simulatedPhone().calls.clear();
        server().push(answer);
        play::wait(0.5f);
        std::string all;
        for (const std::string& line : reported()) all += line + "; ";
        for (const std::string& line : simulatedPhone().calls) all += line.starts_with("tovuSdkLogin") ? "logs in again; " : "";
        return all;
    };
    offers(entry(7));
    const std::string account = simulatedPhone().account;
    // Some answers report the server by a number, 5000 above the one in its list entry, and others
    // by its name.
    const std::string byZone = "; setGameServer " + std::to_string(server().port() - 8100 + 5000) + "; ",
                      byName = "; setGameServer Server 7; ";
    // The answers differ in whose name they report: that of the channel's account or the one they
    // carry, Ma Su. The second answer reports nothing but still replaces the account name.
    EXPECT_EQ(after(STRUCT_NS_LOGIN_VALIDATE{.success = true}), "setAccount " + account + "; setAccountType 1" + byZone);
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_UC_RET{true, "Ma Su"}), "");
    EXPECT_TRUE(reads("GAME_LOGIN_SUCCESS"));
    EXPECT_EQ(AccountData::getAccountName(), "Ma Su");
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET{true, "Ma Su"}),
              "setAccount " + account + "; setAccountType 3" + byZone);
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_360_RET{true, "Ma Su"}), "setAccount Ma Su; setAccountType 1" + byName);
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_BAIDU_RET{true, "Ma Su"}), "setAccount Ma Su; setAccountType 1" + byName);
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL10_RESPONSE{true}), "setAccount " + account + byName);
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL11_RESPONSE{true}), "setAccount " + account + "; setAccountType 1" + byZone);
    // This refusal is about the version, so logging in again would not help. The scene stays
    // blocked until the time limit brings the tip.
    EXPECT_EQ(after(STRUCT_NCS_LOGIN_VALIDATE_CHANNEL12_RESPONSE{false, true}), "");
    EXPECT_TRUE(reads("LOJIN_VERSION_NOTMATCH"));
    EXPECT_THROW(tap("Enter"), play::Trouble);
    play::wait(15);
    EXPECT_TRUE(shown("GameReconnectionTip"));
    // Answers made without values mean failure, and these four send the player back to the
    // channel. The four rounds have all run before the loop checks the first result.
    for (const std::string& again :
         {after(STRUCT_NCS_LOGIN_VALIDATE_UC_RET{}), after(STRUCT_NCS_LOGIN_VALIDATE_TENCENT_RET{}),
          after(STRUCT_NCS_LOGIN_VALIDATE_BAIDU_RET{}), after(STRUCT_NCS_LOGIN_VALIDATE_TOVU_RESPONSE{})})
        EXPECT_EQ(again, "logs in again; ");
}

TEST_F(Login, TellsHowLongAnAccountIsFrozen) {
    // The second field is how many seconds ago the freeze began. With 3649 days less one day and
    // 30 seconds, 3647 days, 23 hours and 59 minutes are left. The 30 seconds keep the minute the
    // same while the test runs. From 3650 days on the text says forever, a start in the future
    // leaves the full time, and one long past leaves zero.
    const struct {
        int days;
        int64_t since;
        std::string text;
    } cases[] = {
        {3650, 0, textOf("LOGIN_ACCOUNT_FREEZED_FOREVER")},
        {3649, 86400 + 30, textOf("LOGIN_ACCOUNT_FREEZED", 3647, 23, 59)},
        {2, 5 * 3600 + 30, textOf("LOGIN_ACCOUNT_FREEZED", 1, 18, 59)},
        {1, -1000, textOf("LOGIN_ACCOUNT_FREEZED", 1, 0, 0)},    // it begins later
        {1, 3 * 86400, textOf("LOGIN_ACCOUNT_FREEZED", 0, 0, 0)},
    };
    for (const auto& c : cases) {
        int tries = 0;
        server().answer([&](const STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST&, server::Answer& a) {
            ++tries;
            a.push(STRUCT_NS_LOGIN_FREEZED_INFO{int32_t(TimeOffSetManager::getServerUTCSecond() - c.since), c.days});
        });
        begin();
        tap("Enter");
        EXPECT_TRUE(play::reads(c.text)) << c.text;
        // Longer than the fifteen seconds of tries, so a repeated request or a tip would show up
        // here.
        play::wait(20);
        EXPECT_EQ(tries, 1);
        EXPECT_FALSE(shown("GameReconnectionTip"));
    }
}

// Everything that the device keeps.
static std::string storedFiles() {
    std::string all;
    // Values may still be in memory alone, and a search of the files would miss them.
    userDefaults().save();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(files::writablePath()))
        if (entry.is_regular_file()) all += files::read(entry.path()).value_or("");
    return all;
}

TEST_F(Login, OpensTheFormForAWrongPassword) {
    const auto refuse = [&] {
        // The real answer is held until the refusal has been dealt with, or it would let the
        // player in first.
        server().hold(2000013);
        tap("Enter");
        server().push(STRUCT_NS_LOGIN_VALIDATE{});
        play::wait(0.5f);
        server().release();
        play::tap(stage::Point{20, 20});    // the notice
    };
    userDefaults().setText("accountPasswd", "three brothers");    // as an older version left it
    begin();
    refuse();
    // The old entry has left the files as readable text, yet the form below still fills in the
    // password from it.
    EXPECT_EQ(storedFiles().find("three brothers"), std::string::npos);
    play::type("LOGIN_ACCOUNT_NAME", "");
    tap("menuLoginCallback");
    EXPECT_TRUE(shown("LOGIN_ACCOUNT_NAME"));    // it needs both
    play::type("LOGIN_ACCOUNT_NAME", "Zhang Fei");
    tap("menuLoginCallback");
    // The password was not typed here, so it comes from what the form had filled in.
    EXPECT_EQ(AccountData::s_AccountPasswd, "three brothers");
    EXPECT_EQ(AccountData::getAccountName(), "Zhang Fei");

    refuse();
    play::type("LOGIN_ACCOUNT_PASSWD", "in the garden");
    tap("menuLoginCallback");
    EXPECT_EQ(storedFiles().find("in the garden"), std::string::npos);
    // Refused once more, with nothing typed this time: the form must bring the new password back
    // from where it was kept.
    refuse();
    tap("menuLoginCallback");
    EXPECT_EQ(AccountData::s_AccountPasswd, "in the garden");
    EXPECT_TRUE(shown("Enter"));
}

TEST(Passwords, StayUntilTheyAreKeptSafely) {
    // Clears what an earlier test may have kept, so that the old entry is the one found.
    savePassword("");
    userDefaults().setText("accountPasswd", "three brothers");
    const std::string inTheWay = format("%scredentials.%d.new", files::writablePath(), getpid());
    // A directory with something in it takes the name of the file to be written, so keeping the
    // password fails. It must then still be readable from its old place.
    std::filesystem::create_directories(inTheWay + "/full");
    EXPECT_EQ(savedPassword(), "three brothers");
    std::filesystem::remove_all(inTheWay);
    // With the way free, this call moves the password. The last one then reads it from its new
    // place.
    EXPECT_EQ(savedPassword(), "three brothers");
    EXPECT_EQ(storedFiles().find("three brothers"), std::string::npos);
    EXPECT_EQ(savedPassword(), "three brothers");
}

TEST_F(Login, LogsNoSecret) {
    simulatedPhone().metaData["getimei"] = "SECRET DEVICE";
    // At this level the log takes in the detailed lines, too. The line about the role below proves
    // that the login was logged, since an empty log would pass the search for secrets as well.
    log.least = Level::Debug;
    begin();
    tap("Enter");
    tap("enterC");
    EXPECT_TRUE(reachCity());
    EXPECT_TRUE(log.has("send request role"));
    for (const char* secret : {"SECRET", "simulated", "platform=", "deviceid"}) EXPECT_FALSE(log.has(secret)) << secret;
}

// Their buttons are hidden: this game has no other way to log in.
TEST_F(Login, ClosesPanelsOfOtherWays) {
    begin();
    // Calls the hidden buttons directly, as a tap could not reach them. The children are copied
    // first, because activating an item can add a panel to the very list that is being walked.
    const std::function<void(stage::Node&, const std::string&)> activate = [&](stage::Node& node, const std::string& selector) {
        auto* item = dynamic_cast<stage::MenuItem*>(&node);
        if (item && item->getOrigin() && item->getOrigin()->selector == selector) return item->activate();
        for (const auto& child : std::vector(node.getChildren())) activate(*child, selector);
    };
    for (const auto& [selector, panel] : {std::pair("qita", "GameEnterOther"), std::pair("youke", "GameEnterVisitor")}) {
        for (const char* button : {"menuCallbackQQ", "menuCallbackClose"}) {
            activate(*stage::director().running(), selector);
            play::wait(0.2f);
            EXPECT_TRUE(shown(panel));
            // The open panel covers the scene, so a tap meant for what lies beneath must fail.
            EXPECT_THROW(tap("Enter"), play::Trouble);
            tap(button);
            EXPECT_FALSE(shown(panel));
        }
    }
    tap("Enter");
    EXPECT_TRUE(shown("PlayerSetUpLayer"));
}
