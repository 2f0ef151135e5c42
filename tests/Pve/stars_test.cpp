// The sum of all stars: its corner, its gifts and its ranking.
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "protocol/ranklist.h"

namespace {

using Stars = Travelling;

// The gift for 260 stars pays five of these.
constexpr int purpleToken = 133;

TEST_F(Stars, AGiftPaysOnceAndTheCornerShowsTheNext) {
    const int tokens = held(purpleToken);
    openMap();
    // Stars owned over stars needed for the next gift: 291 of 260 means that one is waiting.
    EXPECT_EQ(play::shownText("StarNum1") + "/" + play::shownText("StarNum2"), "291/260");
    tap("StarBox");
    play::wait(0.5f);
    tap("getBtn");
    play::wait(1.5f);
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("StarNum2"), "315");
    tap("StarBox");
    play::wait(0.5f);
    // The next gift needs 315, and 315 - 291 leaves 24 to win.
    EXPECT_EQ(play::shownText("PveStarBoxInfo.lblNum"), "24");

    // Sent past the screen, straight to the server: 260 is taken already, 315 is more than he has,
    // and 7 is no gift.
    for (const int gift : {260, 315, 7}) {
        mainScene().request(STRUCT_NCS_ROLE_PVESTAR_GIFT{gift});
        play::wait(0.2f);
        EXPECT_FALSE(shown("BagGiftOpenInfo")) << gift;
    }
    EXPECT_EQ(held(purpleToken), tokens + 5);
    EXPECT_EQ(role<RoleCampaign>().pveStarBoxes.back(), 260);
}

TEST_F(Stars, WithAllGiftsTakenBothNumbersAreThoseOfTheLast) {
    // The stars stay at 291, yet with no gift left the corner must show the last threshold on both
    // sides.
    role<RoleCampaign>().pveStarBoxes.insert(role<RoleCampaign>().pveStarBoxes.end(), {260, 315});
    openMap();
    EXPECT_EQ(play::shownText("StarNum1") + "/" + play::shownText("StarNum2"), "315/315");
    tap("StarBox");
    play::wait(0.5f);
    EXPECT_FALSE(shown("NodeOK") || shown("NodeNO"));
}

TEST_F(Stars, NewOnesCountAsTheyLand) {
    openMap();
    leaveMap();
    order("won 21 1");    // and three stars at the last two gates of Jieting
    openMap();
    // On opening, the corner still has the old sum. The six new stars are added as they land,
    // which makes 297.
    EXPECT_EQ(number("StarNum1"), 291);
    play::wait(2);
    EXPECT_EQ(number("StarNum1"), 297);

    leaveMap();
    order("won 21 3");
    openMap();
    // Leaving cuts the flight short. The six stars must still be counted once, so the sum ends at
    // 303.
    leaveMap();    // in their flight
    openMap();
    play::wait(3);
    EXPECT_EQ(number("StarNum1"), 303);
}

TEST_F(Stars, TheirGiftsAreAnnouncedWhenTheyOpen) {
    standBefore(3, 1);
    openMap();
    EXPECT_FALSE(shown("StarBox"));
    visit(3);
    fightAndWin();
    ASSERT_TRUE(shown("PveStarBoxOpen"));
    play::tap(stage::Point{320, 300});
    play::wait(1.5f);
    EXPECT_FALSE(shown("StarBox"));    // the stars are on their way
    play::wait(3);
    EXPECT_EQ(number("StarNum1"), 27);
    leaveMap();
    openMap();
    // The announcement belongs to the win and must not come again with the map.
    EXPECT_FALSE(shown("PveStarBoxOpen"));
}

TEST_F(Stars, ThePlaceIsThatOfTheLeaderboard) {
    constexpr uint8_t byStars = 3;
    // Keeps the ranking's reply for the test. The id is compared first, so that no other message
    // is read into it.
    struct Board : MessageHandlerInterface {
        bool onMessage(NetworkMsg& m) override { return m.id == reply.message_id_ && m.read(reply); }
        STRUCT_NS_RANKLIST_RESPONSE reply;
    } board;
    standBefore(12, 3);
    order("won 1000 1");
    // A reference, so it follows what the server sends, while stars below is a copy taken before
    // the dungeon.
    const auto& own = role<RoleCampaign>().pveStars;
    const int stars = own.stars;
    order("won 1001 1");
    EXPECT_EQ(own.stars, stars) << "a dungeon's stars aren't the campaign's";
    board.request(STRUCT_NC_RANKLIST_REQUEST{byStars, 0});
    play::wait(0.5f);
    EXPECT_EQ(own.stars, board.reply.starSelf.pveStars);
    // The board counts places from 0 and the role from 1.
    EXPECT_EQ(own.rank, board.reply.myRank + 1);
    // The share is the part of 200 players behind him: place 20 gives 0.9. The tolerance of 0.03
    // allows for six places.
    EXPECT_NEAR(own.share, 1 - float(own.rank) / 200, 0.03);
    openMap();
    EXPECT_TRUE(shown("lvlPercent"));
}

TEST_F(Stars, TheirEventShowsThePrizeOfHisPlace) {
    order("event open 727068");
    openMap();
    for (const auto& [place, prize] : {std::pair{1, "x10"}, {10, "x4"}, {10000, ""}}) {
        // The box reads the place when it opens, so it is closed after each case. Place 10000 has
        // no prize label to read.
        role<RoleCampaign>().pveStars.rank = place;
        tap("StarBox");
        play::wait(0.5f);
        EXPECT_EQ(shown("lblBoxNum") ? play::shownText("lblBoxNum") : "", prize);
        EXPECT_EQ(shown("NodeTitle"), place == 1);
        tap("closeBtn");
        play::wait(0.5f);
    }
}

}    // namespace
