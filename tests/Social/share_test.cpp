// The card that a player shares. Its buttons stay hidden as long as nothing sets the share flag.
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "tests/Looks.h"

namespace {

class Listener : public MessageHandlerInterface {
public:
    void onLocalMessage(LOCAL_MESSAGE id, const void* payload) override {
        // The payload is read as an int only once the id has matched, since under another id the
        // pointer may lead to something else.
        if (id == shareClosed.id) kinds.push_back(*static_cast<const int*>(payload));
        if (id == friendsRankSeen.id) ++ranksSeen;
    }
    std::vector<int> kinds;
    int ranksSeen = 0;
};

TEST_F(Looks, EachCardShowsItsOwnSectionAndItsCallerGoesOn) {
    enter("veteran");
    Listener listener;
    // A null section stands for a card on which none of the names tried below may show.
    const struct {
        int kind;
        const char* section;
        std::function<void()> open;
    } cards[] = {{0, "NodeClub", [] { calls::shareHero(25001); }},   {1, nullptr, [] { mainScene().enterShareLayer(); }},
                 {2, "nodeTower", [] { calls::shareTower(0, 20); }}, {3, "nodePve", [] { calls::shareChapter(2); }},
                 {4, "nodePvp", [] { calls::shareArenaRank(); }},    {5, "nodeDaemon", [] { calls::shareDemonGod(3, 123, 0); }}};
    for (const auto& card : cards) {
        card.open();
        look("ShareLayer");
        // Every name is tried on each card, so a section left over from the card before fails too.
        // ActivityCode belongs to no card here and must stay hidden throughout.
        for (const char* section : {"NodeClub", "nodeTower", "nodePve", "nodePvp", "nodeDaemon", "ActivityCode"})
            EXPECT_EQ(shown(section), card.section && std::string(card.section) == section) << card.kind << ' ' << section;
        if (shown("NodeClub")) EXPECT_NE(play::shownText("modelDescribe"), "");
        tap("miZone");
        // The cast to a reference throws if miZone is no MenuItem, so this cannot pass on the
        // wrong kind of node.
        EXPECT_FALSE(dynamic_cast<MenuItem&>(play::find("miZone")).isEnabled());
        tap("menuCallbackClose");
        play::wait(0.5f);
        // Stops here when no message came, since back() on an empty vector is undefined.
        ASSERT_FALSE(listener.kinds.empty());
        EXPECT_EQ(listener.kinds.back(), card.kind);
    }
    // A card that told of its closing twice would pass the check of the last kind, but not this
    // count.
    EXPECT_EQ(listener.kinds.size(), std::size(cards));
}

TEST_F(Looks, TheBossCardTellsTitleOrRankAndDamage) {
    calls::shareDemonGod(7, 123, 2);
    play::wait(0.5f);
    EXPECT_TRUE(shown("title2") && !shown("title1") && !shown("nodeDaemonRank") && !shown("nodeDaemonRankless"));
    calls::shareDemonGod(0, 123, 0);
    play::wait(0.5f);
    EXPECT_TRUE(!shown("nodeSelf") && !shown("nodeDaemonRank"));
    // The 123 passed in is shown in tenths: 123 / 10 = 12.3.
    EXPECT_EQ(play::shownText("lblDaemonDamage"), "12.3");
}

TEST_F(Looks, TheRankAmongFriendsCanBeShared) {
    Listener listener;
    mainScene().enterShareFriendPveRank(3);
    play::wait(1);
    tap("shareClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("ShareLayer") && !shown("ShareFriendEffect"));
    EXPECT_EQ(listener.ranksSeen, 1);
}

}    // namespace
