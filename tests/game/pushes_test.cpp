// Whatever the server sends, and whatever the player looks at: the game goes on, and the next login finds all in order.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/public/names/Page.h"
#include "app/play/WayHome.h"
#include "protocol/Catalogue.h"
#include "tests/Game.h"
#include "tests/protocol/RandomWalk.h"

TEST_F(Game, StandsWhateverArrives) {
    expectError("");
    void (*const pages[])() = {[] { mainScene().enterMainPage(); }, [] { mainScene().enterRewardLayer(Page::Mailbox); },
                               [] { mainScene().enterRankList(2); }};
    constexpr int opensTheArena = 10;
    int number = 0;
    for (const auto open : pages) {
        open();
        for (const catalogue::Message* message : catalogue::messages()) {
            const catalogue::Record* record = catalogue::record(message->read);
            if (!record) continue;
            if (++number % 50 == 0) {    // now and then a building opens meanwhile
                Role::self()->SetRoleValue(RV_LEVEL, opensTheArena);
                mainScene().checkLevelOpenAction();
            }
            record->make([&](const wire::Field& body) {
                RandomWalk().start(body);
                server().push(message->id, body);
            });
            if (number % 5 == 0) play::nextFrame();
        }
        play::wait(12);    // as long as the game would wait for an answer
        EXPECT_FALSE(stage::TouchLock::any());
        EXPECT_FALSE(mainScene().isWaittingLayerOn());
        play::goHome();
    }
    EXPECT_GT(number, 2000);
    TimeOffSetManager::s_ServerClientTimeOffset = 0;    // the game would believe the latest time that it heard, to its end

    GameUtils::ReLogin();
    play::goHome();
    tap("MainOtherBtn.miMail");
    tap("EmailCCB.emailbtn");
    tap("lingqu");
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
}
