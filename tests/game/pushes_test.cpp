// Whatever the server sends, and whatever the player looks at: the game goes on, and the next login finds all in order.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/Page.h"
#include "app/play/WayHome.h"
#include "protocol/Catalogue.h"
#include "tests/Game.h"
#include "tests/protocol/RandomWalk.h"

// What only a page hears is lost once the player has left it. A row that does nothing says that he doesn't miss it.
TEST_F(Game, HearsWithoutAnyPageWhatTheServerSaysByItself) {
    std::set<uint32_t> answers, ofPages;
    for (const catalogue::Message* message : catalogue::messages())
        if (message->sent) answers.insert({message->answer, message->refusal});
    for (const ScreenClass* page : ScreenClass::all())
        for (const Spec::Reply& reply : page->spec().replies) ofPages.insert(reply.id);
    for (const catalogue::Message* message : catalogue::messages())
        if (ofPages.contains(message->id) && !answers.contains(message->id) && !std::string(message->name).starts_with("Login"))
            EXPECT_TRUE(ModelRows::has(message->id) || static_cast<MessageHandlerInterface&>(mainScene()).hasRow(message->id))
                << message->name;
}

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
