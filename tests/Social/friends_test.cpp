// Friends and flowers, as a player makes and gives them.
#include "server/answers/Social/friends.h"
#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/Social/Friends/FriendLayer.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/public/names/Page.h"
#include "server/BareLine.h"
#include "server/Rivals.h"
#include "server/answers/Social/flowers.h"
#include "stage/EditBox.h"
#include "tests/Hands.h"
#include "tests/Looks.h"
#include "tests/Owning.h"

namespace {

// Drives the client's screens by taps and typed text, then compares what shows with what the
// client and the server hold. Tests change the server's state with happen() or replace one of its
// replies with answer(). befriend() writes the server's list without telling the client, so it has
// to come before the step that makes the client ask, such as open(). Flowers is another name for
// this fixture, so both suites start at level 30 with the same rivals and robot.
class Friends : public Owning {
protected:
    Friends() {
        order("level 30");
        server().happen([&](server::Player&, server::Answer& a) { rivals = server::rivalsOf(a.world); });
        // Has to run before the robots are erased below. The result is dereferenced at once, so
        // the world must hold a robot.
        robot = *std::ranges::find_if(rivals, server::isRobot);
        std::erase_if(rivals, server::isRobot);
        play::wait(3);
        mainScene().enterMainPage();
    }
    void befriend(int count) {
        // Replaces the whole list, so befriend(0) empties it. count may not exceed the number of
        // rivals; EachRefusalHasItsText takes 50 and reads rivals[50] too, so it needs at least
        // 51.
        server().happen([&](server::Player& p, server::Answer&) {
            p.kept<server::Friends>().ids.assign(rivals.begin(), rivals.begin() + count);
        });
    }
    static void open() {
        mainScene().enterFriends(0);
        play::wait(1.5f);
    }
    static void openCard(int32_t roleId) {
        mainScene().selectRoleFlower(roleId);
        play::wait(0.5f);
    }
    static void confirm() {
        play::wait(0.4f);
        tap("CommonConsumeTip.OKButton");
        play::wait(0.4f);
    }
    static const auto& friends() { return role<RoleFriends>().friends.friends; }

    std::vector<int32_t> rivals;
    int32_t robot = 0;
};
using Flowers = Friends;

}    // namespace

TEST_F(Friends, ABrokenLineLeadsBackToTheCity) {
    befriend(3);
    open();
    ClientNetwork::giveUp(SOCKET_GAME);
    play::wait(0.5f);
    tap("Reconnect.miOK");
    play::wait(4);
    EXPECT_TRUE(shown("GameMainLayer"));
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}

TEST_F(Friends, RecommendationsGiveWayToPagesWithTheTenthFriend) {
    // Nine is one short of a full page of ten, so the recommendations still stand where the pager
    // would be. The tenth friend swaps the two.
    befriend(9);
    open();
    EXPECT_FALSE(shown("FriendInfoPage"));
    tap("addClick");
    EXPECT_EQ(text("goodFriendNum"), "10/50");
    EXPECT_FALSE(shown("addClick"));
    EXPECT_EQ(text("FriendInfoPage.Page"), "1/1");
    EXPECT_FALSE(enabled("PageDown"));

    befriend(11);
    tap("miFriendsTab");
    // Somebody online is expected first and somebody offline last, so the eleventh friend, alone
    // on page 2, is friends().back().
    EXPECT_TRUE(friends().front().online && !friends().back().online);
    EXPECT_GT(friends()[0].level, friends()[2].level);
    tap("PageDown");
    EXPECT_EQ(text("FriendInfoPage.Page"), "2/2");
    EXPECT_EQ(text("FriendInfo1.PlayerName"), friends().back().name);

    tap("FriendInfo1.Icon");    // the only one of his page goes
    play::wait(0.5f);
    tap("DelBtn");
    EXPECT_TRUE(says("FRIEND_DEL_FRIEND_SUCCESS"));
    // Page 2 is empty now, so the pager has to step back instead of showing a page without rows.
    EXPECT_EQ(text("FriendInfoPage.Page"), "1/1");
    EXPECT_EQ(friends().size(), 10u);
}

TEST_F(Friends, APlayersPanelKnowsFriendsBeforeTheirPageWasOpened) {
    befriend(3);
    // Enters anew because befriend() told the client nothing. The friends page stays closed, so
    // the panel has to know of the friendship from elsewhere.
    enter();
    mainScene().request(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST{rivals[0]}, {.wait = true});
    play::wait(0.5f);
    EXPECT_FALSE(shown("AddBtn"));
    tap("DelBtn");
    EXPECT_TRUE(says("FRIEND_DEL_FRIEND_SUCCESS"));
    play::wait(1);
    // No step here opens the friends page, so a deletion that succeeds must bring it up, with 3 -
    // 1 = 2 friends counted. A refused one leaves it closed.
    EXPECT_EQ(text("goodFriendNum"), "2/50");
}

TEST_F(Friends, AnotherAccountIsFoundByNameAndAddedOnOneSide) {
    server::BareLine& comrade = server().bareLine("comrade");
    std::string name;
    comrade.happen([&](server::Player& p, server::Answer&) { name = p.name(); });
    open();
    tap("addFriendBtn");
    play::wait(0.5f);
    EXPECT_FALSE(shown("FriendAdd.Tips"));
    tap("findClick");
    EXPECT_TRUE(stage::keyboard().isOpen()) << "first a name";
    stage::keyboard().type("somebody");
    tap("FriendAdd.guanbi");
    play::wait(0.5f);
    EXPECT_FALSE(shown("FriendAdd")) << "the tap that ends his typing isn't lost";
    tap("addFriendBtn");
    play::wait(0.5f);
    // Ending the text in this box is what starts the search: no tap on findClick follows before a
    // result is expected.
    play::type("shurukuang", "no such lord");
    EXPECT_TRUE(shown("FriendAdd.Tips"));
    play::type("shurukuang", name);
    EXPECT_EQ(text("FriendAddInfo.PlayerName"), name);
    // Emptied so that the one result below can come only from a new answer.
    role<RoleFriends>().friendSearch.found.clear();
    tap("findClick");
    EXPECT_EQ(role<RoleFriends>().friendSearch.found.size(), 1u) << "asked once more";
    tap("AddBtn");
    play::wait(0.5f);
    EXPECT_FALSE(shown("FriendAdd"));
    ASSERT_EQ(friends().size(), 1u);
    EXPECT_TRUE(friends()[0].roleId == comrade.roleId() && friends()[0].online);
    EXPECT_TRUE(comrade.ask<STRUCT_NS_FRIEND_GET_FRIENDS>(STRUCT_NC_FRIEND_GET_FRIENDS{}).friends.empty());
}

TEST_F(Friends, EachRefusalHasItsText) {
    // Fifty is the limit, so the list is full in all four cases. The first three therefore also
    // prove the order of the checks: a robot, the player himself and a lord already listed are
    // refused for that reason, before the limit is looked at.
    befriend(50);
    const std::pair<int32_t, const char*> cases[] = {{robot, "FRIEND_ADD_FRIEND_FAIL"},
                                                     {Role::self()->roleId, "FRIEND_ADD_FRIEND_NO_SELF"},
                                                     {rivals[0], "FRIEND_ADD_FRIEND_TWICE"},
                                                     {rivals[50], "FRIEND_ADD_FRIEND_NUM_EXCEED"}};
    for (const auto& [roleId, key] : cases) {
        mainScene().NCAddFriend(roleId);
        play::wait(0.2f);
        EXPECT_TRUE(says(key)) << key;
    }
    mainScene().NCDelFriend(rivals[50]);
    play::wait(0.2f);
    EXPECT_TRUE(says("FRIEND_DEL_FRIEND_FAIL"));
    // The client never asked for its fifty friends, so an empty list and a closed page show that
    // the refusals touched neither.
    EXPECT_TRUE(friends().empty());
    EXPECT_FALSE(shown("FriendLayer"));
}

TEST_F(Friends, AVisitorRaisesTheSignAndAStrangerIsBefriendedBeforeHeIsVisited) {
    // Somebody has to be his friend while the hours pass, so that there is a visit to log.
    // Emptying the list afterwards turns that visitor into a stranger.
    befriend(1);
    for (int i = 0; i < 3; ++i) order("skip 3h");
    befriend(0);
    open();
    EXPECT_TRUE(shown("VisitLogTip"));
    tap("visitLogClick");
    server().happen([](server::Player& p, server::Answer&) { EXPECT_FALSE(p.kept<server::Friends>().signs.visitLogSign); });
    tap("homeBackBtn");
    // The visit waits for an answer first. After confirm() the visitor is in the list, and the
    // visit goes on without another tap.
    EXPECT_FALSE(cameTo("CollectDaGongLayer"));
    confirm();
    ASSERT_EQ(friends().size(), 1u);
    EXPECT_TRUE(cameTo("CollectDaGongLayer"));
    tap("ReturnClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Friends);
}

TEST_F(Friends, FarmsWaitForTheLevelOfTheLevy) {
    befriend(1);
    setValue(RV_LEVEL, 11);
    open();
    tap("visitBtn");
    EXPECT_TRUE(says("VISIT_COLLECT_LV", 12));
    EXPECT_FALSE(cameTo("CollectDaGongLayer"));
}

TEST_F(Friends, LogsCountWholeHoursAndDays) {
    const auto now = int32_t(TimeOffSetManager::getServerUTCSecond());
    // Minutes ago and the label expected. Parts are cut off, not rounded: 1439 minutes are 23 h,
    // 1440 are 1 d, and 47 hours are still 1 d. A time 600 minutes ahead counts as just now. The
    // values just below a limit keep a full minute's distance, so seconds passing during the test
    // don't matter.
    const std::pair<int, const char*> cases[] = {{-600, "Just now"},        {59, "Just now"},     {60, "1 h ago"},
                                                 {24 * 60 - 1, "23 h ago"}, {24 * 60, "1 d ago"}, {47 * 60, "1 d ago"}};
    for (const auto& [minutes, label] : cases) EXPECT_EQ(getDateLabel(now - 60 * minutes), label) << minutes;
}

TEST_F(Friends, TheHeadMenuOpensAtTheFingerAndAnyOtherTapOnlyClosesIt) {
    open();
    // enterFriendHeadMessage takes no position, so the tap before it is what tells the menu where
    // the finger was. adds chooses whether addBtn adds the lord or deletes him.
    const auto openAt = [&](Point finger, bool adds) {
        play::tap(finger);
        mainScene().enterFriendHeadMessage(rivals[0], "Lu Su", adds);
        return play::find("FriendHeadMessage").getPosition();
    };
    EXPECT_EQ(openAt({100, 200}, true), (Point{100, 200}));
    // Taps the button's point on the screen while the menu is open. The tap must not reach the
    // button, or FriendAdd would open as well.
    play::tap(play::find("addFriendBtn").convertToWorldSpaceAR({}));
    play::wait(0.5f);
    EXPECT_FALSE(shown("FriendHeadMessage") || shown("FriendAdd"));

    // Here the menu ends at the finger instead of starting there as it did at (100, 200): its
    // corner lies at 320 minus its width and 986 minus its height.
    const Point corner = openAt({320, 986}, true);
    const Size size = play::find("FriendHeadMessage").getContentSize();
    EXPECT_EQ(corner, (Point{320 - size.width, 986 - size.height}));
    look("FriendHeadMessage");
    tap("FriendHeadMessage.addBtn");
    EXPECT_EQ(friends().size(), 1u);
    openAt({320, 986}, false);
    EXPECT_TRUE(shown("del"));
    tap("FriendHeadMessage.addBtn");
    EXPECT_TRUE(friends().empty());
    EXPECT_FALSE(shown("FriendHeadMessage"));

    openAt({320, 986}, true);
    tap("FriendHeadMessage.checkBtn");
    EXPECT_FALSE(shown("FriendHeadMessage"));
    openAt({320, 986}, true);
    tap("FriendHeadMessage.sendBtn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("FriendFlowerLayer") && !shown("FriendHeadMessage"));

    mainScene().enterFlowerBox(0);
    openAt({320, 986}, true);
    // Z-orders compare only between siblings, so what counts is the node that holds the dialogs
    // and not the box itself.
    const Node& dialogs = *play::find("FriendFlowerRankBox").getParent();
    EXPECT_GT(play::find("FriendHeadMessage").getZOrder(), dialogs.getZOrder()) << "a dialog hides it";
    tap("FriendHeadMessage.checkBtn");
    tap("FriendFlowerRankBox.closeBtn");
    play::wait(0.5f);

    order("won 2 1");    // opens the chat
    openAt({320, 986}, true);
    tap("FriendHeadMessage.chatBtn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("ScrollBarCCB") && !shown("FriendHeadMessage"));
}

TEST_F(Friends, ThePagerOfTheRankingWraps) {
    static int asked;
    server().answer([](const STRUCT_NCS_FRIEND_RANK_LIST_REQUEST& ask, server::Answer& a) {
        asked = ask.page;
        a.reply(STRUCT_NCS_FRIEND_RANK_LIST_RESPONSE{});
    });
    open();
    FriendLayer& page = *mainScene().getFriendLayer();
    TopItemPage& pager = page.refreshItems(2);
    // Page indexes count from 0 and the label from 1. With 2 as the last index, -1 wraps to 2 and
    // reads 3/3, while 3 wraps to 0 and reads 1/3.
    for (const auto& [to, lands] : {std::pair{-1, 2}, {3, 0}}) {
        page.jumpToPage(to);
        play::wait(0.2f);
        EXPECT_EQ(asked, lands);
        EXPECT_EQ(pager.Page->getString(), format("%d/3", lands + 1));
    }
}

TEST_F(Flowers, ABlossomIsPaidCountedAndMarkedInTheListBelow) {
    befriend(1);
    setValue(RV_SILVER, 3500);
    open();
    tap("songhuaBtn");
    play::wait(0.5f);
    const int before = std::stoi(text("FriendFlowerLayer.FlowerNum"));
    // Quick taps must pay once: the silver falls by one price, 3500 - 3000 = 500, and the flowers
    // rise by one.
    play::tapTwice("mobai1");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_SILVER), 500);
    EXPECT_EQ(text("FriendFlowerLayer.FlowerNum"), std::to_string(before + 1));
    EXPECT_EQ(text("PlayerName_other"), Role::self()->name);
    // One of the day's five lords is used, so four are left. The gift closes the second kind for
    // this lord too.
    EXPECT_EQ(text("FriendFlowerLayer.Time"), "4");
    EXPECT_TRUE(shown("flower1sent") && shown("flower2sent") && !shown("mobai1") && !shown("flower2needvip"));
    tap("FriendFlowerLayer.backBtn");
    play::wait(0.5f);
    EXPECT_FALSE(shown("FriendFlowerLayer"));
    EXPECT_TRUE(shown("lblsent"));
    tap("logclick");
    EXPECT_EQ(text("toFlowerNum"), "1");
}

TEST_F(Flowers, TheListBelowStaysOnItsPage) {
    befriend(11);
    setValue(RV_SILVER, 3500);
    open();
    tap("PageDown");
    tap("songhuaBtn");
    play::wait(0.5f);
    tap("mobai1");
    play::wait(0.5f);
    tap("FriendFlowerLayer.backBtn");
    play::wait(0.5f);
    EXPECT_EQ(text("FriendInfoPage.Page"), "2/2");
}

TEST_F(Flowers, BackLeadsToWhereHeWas) {
    const std::pair<const char*, void (*)()> places[] = {
        {"GameMainLayer", [] { mainScene().enterMainPage(); }},
        {"TopLayer", [] { mainScene().enterRankList(3); }},
        {"AssociationLayer", [] { mainScene().enterAssociationLayer(); }},
        {"BagLayer", [] { mainScene().selectBag(0, false); }},
        {"CollectDaGongLayer", [] { mainScene().selectCollectDagong(0); }},
    };
    for (const auto& [place, go] : places) {
        go();
        play::wait(1);
        ASSERT_TRUE(shown(place)) << place;
        const int state = mainScene().m_nLayerState;
        openCard(rivals[0]);
        openCard(rivals[1]);    // from the first one's log
        // One tap has to leave both cards: it leads to the place from before the first card, not
        // from the second card to the first.
        tap("FriendFlowerLayer.backBtn");
        play::wait(1);
        EXPECT_TRUE(shown(place) && !shown("FriendFlowerLayer")) << place;
        EXPECT_EQ(int(mainScene().m_nLayerState), state) << place;
    }
}

// The help takes the place of the flowers, which gave none.
TEST_F(Friends, ANewOneCountsAtOnceAfterOtherDialogs) {
    befriend(2);
    open();
    tap("songhuaBtn");
    play::wait(0.5f);
    tap("FriendFlowerLayer.helpClick");
    play::wait(0.5f);
    tap("FriendFlowerHelp.guanbi");
    play::wait(1);
    tap("addClick");
    play::wait(0.5f);
    EXPECT_EQ(text("goodFriendNum"), "3/50");
}

TEST_F(Flowers, ACardStaysEmptyUntilItsOwnAnswer) {
    openCard(rivals[0]);
    EXPECT_NE(text("FriendFlowerLayer.PlayerLv"), "");
    // From here on a card gets no answer. The first card had its level filled in, so text left
    // over from it would show on the second.
    server().answer([](const STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_REQ&, server::Answer&) {});
    openCard(rivals[1]);
    server().push(STRUCT_NCS_ROLE_FLOWER_INFO{});
    play::wait(0.2f);
    EXPECT_EQ(text("FriendFlowerLayer.PlayerLv"), "");
}

TEST_F(Flowers, FivePlayersADayButBasketsWithoutEndAndStaminaOnce) {
    // Exactly five blossoms at 3000 each. The 200 ingots pay for two baskets at 99 and leave the 2
    // that are checked below.
    setValue(RV_SILVER, 15000);
    setValue(RV_YUANBAO, 200);
    setValue(RV_VIP, 6);
    for (size_t i = 0; i < 5; ++i) {
        openCard(rivals[i]);
        tap("mobai1");
    }
    openCard(rivals[5]);
    // This sixth lord has received nothing, yet both smaller kinds are marked done because the
    // day's five lords are used up.
    EXPECT_TRUE(shown("flower1done") && shown("flower2done") && shown("flower3tili"));
    const int stamina = value(RV_STAMINA);
    tap("mobai3");
    confirm();
    EXPECT_TRUE(says("FRIEND_FLOWER_SEND_FLOWER_SUCCESS_WITH_TILI", 99, 20));
    tap("mobai3");
    confirm();
    EXPECT_TRUE(says("FRIEND_FLOWER_SEND_FLOWER_SUCCESS", 99));
    EXPECT_EQ(value(RV_STAMINA), stamina + 20);
    EXPECT_EQ(value(RV_YUANBAO), 2);

    order("skip 1d");
    openCard(rivals[0]);
    EXPECT_TRUE(shown("mobai1") && shown("flower3tili"));
    EXPECT_TRUE(role<RoleFriends>().friendRedSign.flowerLogSign) << "none of the rivals has thanked him";
}

TEST_F(Flowers, ACutLineTakesIngotsAndGivesTheFlowers) {
    setValue(RV_YUANBAO, 200);
    setValue(RV_VIP, 6);
    openCard(rivals[0]);
    const int stamina = value(RV_STAMINA);
    tap("mobai3");
    // confirm() doesn't fit here, because the line has to be cut after the dialog is up and before
    // its button sends the gift.
    play::wait(0.4f);
    server().cut(1);    // the answer is lost with it
    tap("CommonConsumeTip.OKButton");
    play::wait(1);
    // Without the answer the client still shows the old 200. The server has done its part, which
    // comes to light after entering again: 99 ingots less and 20 stamina more.
    EXPECT_EQ(value(RV_YUANBAO), 200);
    enter();
    EXPECT_EQ(value(RV_YUANBAO), 200 - 99);
    EXPECT_EQ(value(RV_STAMINA), stamina + 20);
    openCard(rivals[0]);
    EXPECT_FALSE(shown("flower3tili"));
}

TEST_F(Flowers, TheServerChecksWhatTheScreenDoesAndTellsTheTaker) {
    server::BareLine& comrade = server().bareLine("comrade");
    const int32_t me = Role::self()->roleId;
    // 2999 silver is one short of the 3000 that a blossom costs.
    comrade.happen(
        [](server::Player& p, server::Answer&) { p.value(RV_VIP) = 1, p.value(RV_YUANBAO) = 500, p.value(RV_SILVER) = 2999; });
    const auto gain = [&](int32_t to, int kind) {
        return comrade.ask<STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE>(STRUCT_NCS_FRIEND_SEND_FLOWER_REQ{to, kind}).gain;
    };
    // Besides what his silver and VIP level don't allow, the refusals cover kinds outside the
    // range at both ends, himself as the taker, and a robot.
    for (const auto& [to, kind] : {std::pair{me, 0}, {me, 2}, {me, 3}, {me, -1}, {comrade.roleId(), 1}, {robot, 1}})
        EXPECT_EQ(gain(to, kind), 0) << to << ' ' << kind;
    EXPECT_EQ(gain(me, 1), 10);
    EXPECT_EQ(gain(me, 1), 0);
    open();
    EXPECT_TRUE(shown("FlowerLogTip"));
    tap("logclick");
    EXPECT_EQ(text("FriendLogInfo.FlowerNum"), "10");

    openCard(me);
    EXPECT_FALSE(shown("mobai1") || shown("offers")) << "he can't give himself any";
}

TEST_F(Flowers, BackLeadsToTheBoardThatHeCameFromWhosePlacesShowTheirRewards) {
    mainScene().enterRankList(3);
    play::wait(1);
    openCard(rivals[0]);
    tap("FriendFlowerLayer.backBtn");
    play::wait(1);
    for (const auto& [place, ingots] : {std::pair{1, "500"}, {2, "300"}, {3, "200"}}) {
        tap(format("flowerGiftBtn%d", place));
        play::wait(0.5f);
        EXPECT_TRUE(text("CommCell_item.num").ends_with(ingots));
        EXPECT_EQ(shown("item1_2"), place < 3);
        EXPECT_EQ(shown("Node1st"), place == 1);
        tap("closeBtn");
        play::wait(0.5f);
    }
}

TEST_F(Looks, FriendsAndFlowers) {
    static const CSFriendRoleBase lord{
        .roleId = 7, .level = highest, .power = muchMoney, .name = longName, .headId = 1, .visiting = true, .titleId = 1};
    static const std::vector<FLOWER_LOG_ITEM> flowers{{0, 7, longName, 99, 0}, {1, 7, longName, 99, 0}};
    server().answer(
        [](const STRUCT_NC_FRIEND_GET_FRIENDS&, server::Answer& a) { a.reply(STRUCT_NS_FRIEND_GET_FRIENDS{{lord}, {lord}}); });
    server().answer([](const STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_REQ&, server::Answer& a) {
        a.reply(STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE{7, longName, 0, 1, highest, 999999, 1, flowers});
    });
    server().push(STRUCT_NCS_ROLE_FLOWER_INFO{.sentToday = {{7, 1}}, .log = flowers});
    mainScene().enterFriends(0);
    look("Scene", 2);
    tap("logclick");
    look("Scene");
    mainScene().selectRoleFlower(7);
    look("FriendFlowerLayer");
    // Nobody searched: the pushed result by itself brings up the dialog that is looked at next.
    server().push(STRUCT_NS_FRIEND_FIND_FRIEND{{lord}});
    look("FriendAdd");
}
