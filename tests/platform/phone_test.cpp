/*
 * Plays the calls between the game and a simulated phone: accounts, missing methods, settings and
 * message boxes. A login is answered by a later step of the director, not by the call itself,
 * through one callback that is shared by the whole program. So the fixture clears it and the
 * results before a test, and resets the phone afterwards.
 */
#include "platform/Phone.h"
#include "platform/Driver.h"
#include "platform/MessageBox.h"
#include "platform/tovuSDK.h"

#include "stage/Menu.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

#include <fstream>

using namespace play;

namespace {

class PhoneCalls : public Stage {
protected:
    PhoneCalls() {
        results.clear();
        tovuSDK::s_LoginCallback = nullptr;
    }
    ~PhoneCalls() override { simulatedPhone().reset(); }
    static inline std::vector<std::string> results;
    // The SDK takes a plain function that can't carry an object along, so this and its list are
    // static.
    static void heard(int code, const char* user, const char* data) { results.push_back(format("%d %s %s", code, user, data)); }
};

}    // namespace

TEST_F(PhoneCalls, AccountsAnswerWithTheNextFrameAndOnlyTheLastCallerHears) {
    Quiet log;
    tovuSDK::nativeLoginResultCallback(1, "nobody", "secret");    // without a caller it is only logged
    simulatedPhone().account = "liubei";
    tovuSDK::Login([](int, const char*, const char*) { FAIL(); }, 100);
    tovuSDK::SwitchLogin(heard, 1);
    EXPECT_TRUE(results.empty());
    stage::director().step(0);
    // Both requests are answered, but the second caller has taken the place of the first, whose
    // function would fail the test. So heard gets both answers.
    EXPECT_EQ(results, (std::vector<std::string>{"1 liubei simulated ticket", "1 liubei simulated ticket"}));
    results.clear();
    simulatedPhone().login = SimulatedPhone::Cancel;
    tovuSDK::Login(heard, 100);
    stage::director().step(0);
    EXPECT_EQ(results, std::vector<std::string>{"2  "});
    for (const std::string& line : log.lines) EXPECT_EQ(line.find("secret"), std::string::npos) << line;
}

TEST_F(PhoneCalls, AMissingMethodIsSkipped) {
    simulatedPhone().metaData["kpid"] = "12 and more";
    // The number in front is read and the rest ignored. Without the method the answer is 0.
    EXPECT_EQ(tovuSDK::getKpid(), 12);
    simulatedPhone().methods.erase("getKpid");
    EXPECT_EQ(tovuSDK::getKpid(), 0);
}

TEST_F(PhoneCalls, ThePlayersOwnFileWinsOverThePackages) {
    const std::string own = files::writablePath() + "phone.plist";
    std::ofstream(own) << "<plist><dict><key>jixing</key><string>my own</string></dict></plist>";
    const SimulatedPhone phone;
    // The phone reads the file while it is built, so it can go before the checks, and no later
    // test finds it.
    std::remove(own.c_str());
    EXPECT_EQ(phone.metaData.at("jixing"), "my own");
    // The own file replaces single keys: what it doesn't name still comes from the package.
    EXPECT_NE(phone.metaData.at("TDGA_CHANNEL_ID"), "");
}

TEST_F(PhoneCalls, MessageBoxesShowOneAfterTheOther) {
    int taps = 0;
    auto* item = stage::MenuItem::create();
    item->setContentSize({640, 1136});
    // Fills the screen under the boxes, so a touch that falls through one would be counted.
    item->setTarget({item, [&](stage::MenuItem*) { ++taps; }});
    scene->addChild(stage::Menu::create({item}));
    showMessageBox("Warning", "first");
    showMessageBox("Error", "second");
    const stage::TouchLock lock(scene.get());    // a notice can be closed all the same
    EXPECT_EQ(shownText("MessageBox.Label"), "Warning");
    tap("MessageBox");
    EXPECT_EQ(shownText("MessageBox.Label"), "Error");
    stage::director().replace(stage::Scene::create());    // not read yet
    wait(0.1f);
    EXPECT_EQ(shownText("MessageBox.Label"), "Error");
    key("back");
    EXPECT_FALSE(shown("MessageBox"));
    EXPECT_EQ(taps, 0);
}
