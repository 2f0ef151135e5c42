// The whole game with a player in the city, on a server of our own. Tests play as a person would: see platform/Driver.h.
//
//     TEST_F(Game, MailGivesWhatItHolds) {
//         mainScene().enterRewardLayer(Page::Mailbox);
//         tap("EmailCCB.emailbtn");                    // ends when the server has answered
//         EXPECT_TRUE(shown("BagGiftOpenInfo"));
//     }
//
// What the game did wrong and told no player counts, too: every error in the log fails the test, such as a missing text,
// picture, layout, member or row, or a request that our server can't read or answer. A test that provokes one says so first:
//
//     expectError("cannot find item:7");
#pragma once

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "app/play/BareLogin.h"
#include "app/play/OwnServer.h"
#include "base/Clock.h"
#include "base/UserDefaults.h"
#include "platform/Driver.h"
#include "platform/Phone.h"
#include "server/Sample.h"
#include "server/Server.h"
#include "stage/Director.h"
#include "tests/SharedLog.h"
#include "tests/Slots.h"

#include <gtest/gtest.h>

class Game : public testing::Test {
protected:
    explicit Game(bool inCity = true) {
        driveClock();
        forgetDevice();
        server::sampleOfStrangers = "graduate";
        log.least = Level::Error;
        log.take();
        complaints::watch();
        static const bool once = [] {
            loadStaticData();
            StringManager::init();
            return ClientNetwork::init();
        }();
        EXPECT_TRUE(once);
        stage::director().reset();
        stage::director().run(stage::Scene::create());
        OwnServer::start(std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name());
        // No log-out shall make him the second login of a first day, which is offered a recharge.
        constexpr int accounts = 4, offeredAlready = 2;
        for (int i = 0; i < accounts; ++i)
            userDefaults().setInt(format("firstRelogin%d", server::Worlds::firstAccountId + i), offeredAlready);
        if (inCity) enter();
    }
    ~Game() override {
        if (OwnServer::get()) EXPECT_EQ(server::outOfPlace(server()), "");
        EXPECT_EQ(complaints::take(), "") << "errors in the log";
        ClientNetwork::disconnectServer(SOCKET_GAME);
        stage::director().reset();
        GameMainScene::delParentScene();
        Role::delSelf();
        OwnServer::stop();
    }

    server::Server& server() { return *OwnServer::get(); }
    // One of server/Orders.h, such as "skip 1d". It ends when the game has heard of it.
    void order(const std::string& text) {
        EXPECT_EQ(server().order(text), "");
        play::wait(0.1f);
    }
    // Into the city, also again after a log-out.
    void enter(const std::string& account = "Zhao Yun") {
        enterGame("127.0.0.1", server().port(), account);
        play::wait(0.5f);
        EXPECT_TRUE(reachCity());
    }

    static void expectError(const std::string& words) { complaints::expect(words); }    // from now on; "": any

    SharedLog& log = SharedLog::get();    // what the game complains about
    static constexpr auto tap = [](const play::Target& target, int number = 1) { play::tap(target, number); };
    static constexpr auto shown = [](const play::Target& target) { return play::shown(target); };

private:
    // What outlives a log-out, or isn't the player's.
    static void forgetDevice() {
        simulatedPhone().reset();
        TimeOffSetManager::s_ServerClientTimeOffset = 0;    // it never shrinks by itself
        GameMainScene::sShowFirstLayer = false;
    }
};
