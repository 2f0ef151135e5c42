// Whatever the server sends while somebody stands in the city: the game goes on.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "protocol/Catalogue.h"
#include "tests/Game.h"
#include "tests/protocol/RandomWalk.h"

TEST_F(Game, TheCityStandsWhateverArrives) {
    constexpr uint32_t firstOfTheGame = 5000000;    // those before it log in
    constexpr int opensTheArena = 10;
    int number = 0;
    for (const catalogue::Message* message : catalogue::messages()) {
        const catalogue::Record* record = catalogue::record(message->read);
        if (message->id < firstOfTheGame || !record) continue;
        if (++number % 50 == 0) {    // now and then a building opens meanwhile
            Role::self()->SetRoleValue(RV_LEVEL, opensTheArena);
            mainScene().checkLevelOpenAction();
        }
        record->make([&](const wire::Field& body) {
            RandomWalk().start(body);
            server().push(message->id, body);
        });
        play::wait(0.02f);
    }
    EXPECT_GT(number, 700);
    play::wait(12);    // as long as the game would wait for an answer
    EXPECT_FALSE(stage::TouchLock::any());
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
    tap("MainPageBtn");
    EXPECT_TRUE(shown("GameMainLayer"));
    TimeOffSetManager::s_ServerClientTimeOffset = 0;    // the game would believe the latest time that it heard, to its end
}
