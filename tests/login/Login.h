// The game before the city: the login scene, for an account that has never played.
#pragma once

#include "Classes/Core/net/Servers.h"
#include "Classes/Login/LoginScene.h"
#include "base/Files.h"
#include "platform/Phone.h"
#include "tests/Game.h"

class Login : public Game {
protected:
    Login() : Game(false) {
        simulatedPhone().account = testing::UnitTest::GetInstance()->current_test_info()->name();    // who has never played
        simulatedPhone().metaData["getimei"] = "a player's device";
    }
    ~Login() override {
        simulatedPhone().reset();
        Servers::clear();
        files::setSearchPaths({});
    }

    // Shows the login scene, at first and after a log-out.
    void begin() {
        stage::director().replace(LoginScene::scene());
        play::wait(0.5f);
    }
    void offers(const std::string& servers) {
        server().page("/servers", [=](const server::Query&) { return server::Page{R"({"ret":0,"servers":[)" + servers + "]}"}; });
    }
    std::string entry(int zone, const char* load = R"("status":"3","is_stop":"0","online_num":"1","max_online":"9")") {
        const int port = server().port() - 8100;
        return format(R"({"prename":"S%d","name":"Server %d","ip":"127.0.0.1","newzoneid":"%d","zone":"%d",%s})", zone, zone,
                      port < 5000 ? port : port + 5000, zone, load);
    }
    // The texts of the notices, since they stay for some seconds.
    static bool reads(const char* key) { return play::reads(textOf(key)); }
    static std::string offered() { return play::shownText("GameEnter.SelectArea"); }
};
