// Events that greet the player after a login.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/Banners.h"
#include "Classes/Core/role/RoleEvents.h"

namespace {

// Opens two events with banners, so that a login has a first one to show and a next one to follow
// it.
struct Banners : Events {
    static constexpr int doubleCampaign = 151;
    static constexpr const char* banner = "ActBigBannerLayer";

    Banners() { open(doubleCampaign), open(rebate); }

    // Leaves whatever the login shows open, so that a test can look at it; the 4 seconds give it
    // time to appear.
    void logInAndLook(const char* account = "comrade") {
        mainScene().dealLoginOut();
        Role::delSelf();
        enterGame("127.0.0.1", server().port(), account);
        play::wait(4);
    }
    static std::string shownBanner() { return play::picture("ActBigBannerLayer.IMG"); }
    // The name is built from the running test, so the tests here don't share their players.
    void restartServer() {
        OwnServer::stop();
        OwnServer::start(std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name());
    }
};

TEST_F(Banners, FollowEachOtherIntoTheCity) {
    logInAndLook();
    ASSERT_TRUE(shown(banner));
    EXPECT_EQ(shownBanner(), "UI/Banners/doubleCampaign.png");
    EXPECT_EQ(text("ActBigBannerLayer.lblTime"), "1/7 10:00 to 1/10 10:00");
    tap("menuCallbackClose");
    play::wait(0.5f);
    EXPECT_EQ(shownBanner(), "UI/Banners/rebate.png");
    tap("menuCallbackClose");
    play::wait(1);
    EXPECT_FALSE(shown(banner));
    EXPECT_TRUE(shown("GameMainLayer"));

    // A lost connection is confirmed and made again, which must not bring the banners back as a
    // login does.
    server().cut();
    play::wait(2);
    tap("miOK");
    play::wait(5);
    EXPECT_FALSE(shown(banner)) << "after a reconnect";
    EXPECT_TRUE(shown("GameMainLayer"));
}

TEST_F(Banners, LeadToTheirEvents) {
    logInAndLook();
    tap("BtnGotoClick");
    play::wait(1);
    EXPECT_FALSE(shown(banner));
    EXPECT_TRUE(shown("Activity_Double"));
    for (int i = 0; i < 2; ++i) tap("backBtn"), play::wait(1);    // to the list, and home
    EXPECT_TRUE(shown("GameMainLayer"));
    mainScene().enterActBigBannerLayer(noBanner - 1);    // its event is closed
    play::wait(0.5f);
    EXPECT_EQ(text("ActBigBannerLayer.lblTime"), "");
}

TEST_F(Banners, StayAwayWhenThePlayerWantsNone) {
    logInAndLook();
    EXPECT_FALSE(shown("spMusicOn"));
    tap("SwitchClick");
    EXPECT_TRUE(shown("spMusicOn"));
    // The switch is on after the first tap; two more turn it off and on again, so the banner is
    // closed with none wanted.
    tap("SwitchClick");
    tap("SwitchClick");
    tap("menuCallbackClose");
    play::wait(1);
    EXPECT_FALSE(shown(banner)) << "nor the next one";
    // The choice has to outlast both a new start of the server and a new login.
    restartServer();
    logInAndLook();
    EXPECT_FALSE(shown(banner));
    EXPECT_TRUE(shown("GameMainLayer"));

    mainScene().enterPlayerLayer();
    play::wait(0.5f);
    // The same setting seen from the other side: spMusicOn shows while banners are off, spNewsOn
    // while they are on. One tap here therefore brings them back.
    EXPECT_FALSE(shown("spNewsOn"));
    tap("menuNewsSwitchClick");
    look("Player");
    EXPECT_TRUE(shown("spNewsOn"));
    logInAndLook();
    EXPECT_TRUE(shown(banner));

    // Makes sure that the setting isn't what keeps the banner from the newcomer.
    role<RoleEvents>().bannersOff = 0;
    logInAndLook("newcomer");
    EXPECT_FALSE(shown(banner)) << "he has a tutorial";
}

}    // namespace
