// Rows and dialogs about friends to which no button leads.
#include "Classes/GameMain/Social/Flowers/FlowerRankRows.h"
#include "Classes/GameMain/Social/Friends/PlatformRows.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "protocol/friend.h"
#include "tests/Owning.h"

namespace {

// Builds rows by hand, fills them with setData(), broadcasts or server messages, and checks which
// marks, texts and buttons show. put() takes the last row away before it adds the next, so names
// aren't found in an old one. The fixture holds the row weakly, so the returned reference is good
// until the next put().
class FriendRows : public Owning {
protected:
    // Alone, above the city.
    template<class Row> Row& put() {
        constexpr int aboveTheCity = 2;
        if (row_) row_->removeFromParent();
        Row* row = Row::createInstance();
        row->setPosition({46, 500});
        mainScene().addChild(row, aboveTheCity);
        row_ = row;
        return *row;
    }

private:
    Weak<Node> row_;
};

}    // namespace

TEST_F(FriendRows, APresentKeepsForTwoDaysAndCutsLongNames) {
    const int twoDaysAgo = int(TimeOffSetManager::getServerUTCSecond()) - 172800;
    // Sixteen narrow letters stay whole and a seventeenth is cut off. A Chinese character counts
    // as two: six make 12 and fit, nine make 18, so eight are kept, which is 16 again.
    const std::pair<const char*, const char*> names[] = {{"abcdefghijklmnop", "abcdefghijklmnop"},
                                                         {"abcdefghijklmnopq", "abcdefghijklmnop..."},
                                                         {"一二三四五六", "一二三四五六"},
                                                         {"一二三四五六七八九", "一二三四五六七八..."}};
    for (const auto& [whole, cut] : names) {
        put<FriendInfo2>().setData({.nickname = whole, .sentAt = twoDaysAgo});
        EXPECT_EQ(play::shownText("FriendInfo2.lblName"), cut);
    }
    EXPECT_TRUE(shown("lblExpired") && !shown("FriendInfo2.lblTake"));

    // A second younger than two days is still good and counts as one day. The broadcast then names
    // another's present as expired, so the row must find its own id among the opened.
    put<FriendInfo2>().setData({.platformId = "a", .sentAt = twoDaysAgo + 1});
    EXPECT_EQ(play::shownText("lblDay"), "1");
    broadcast(presentsListed, PresentLists{.opened = {"a"}, .expired = {"b"}});
    EXPECT_TRUE(shown("FriendInfo2.lblDone") && !shown("lblExpired") && !enabled("miTake"));
    look("FriendInfo2");
}

TEST_F(FriendRows, ARewardForInvitationsIsMarkedWhenItIsGrantedOrWasBefore) {
    put<FriendInfo4>();
    tap("menuCallbackInvite");
    play::wait(0.5f);
    // Results 0, 1 and 2 come with rewards 1, 2 and 3. The first two mark their reward as done,
    // while 2 leaves the third button enabled.
    for (const int result : {0, 1, 2}) server().push(STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_RESPONSE{result, result + 1});
    look("FriendInvitation");
    EXPECT_TRUE(shown("spDone1") && shown("spDone2") && !shown("spDone3"));
    EXPECT_TRUE(!enabled("miReward1") && enabled("miReward3"));

    mainScene().enterSendFriendsPresent();
    look("FriendSend");
    tap("menuCallbackNotify");
    play::wait(0.5f);
    EXPECT_FALSE(shown("FriendSend"));
}

TEST_F(FriendRows, APlaceByFlowersShowsItsMedalOrNumberAndOpensTheHeadMenu) {
    // Ranks count from 0, so rank 1 shows the second medal, and rank 11 further down reads 12.
    put<FriendFlowerRankInfo1>().setData({.roleId = Role::self()->roleId, .rank = 1, .name = "Lu Su", .headId = 1});
    EXPECT_TRUE(shown("second") && shown("wenzi") && shown("selfNode") && !shown("first") && !shown("boxNode"));
    look("FriendFlowerRankInfo1");
    put<FriendFlowerRankInfo2>().setData({.roleId = 7, .rank = 11, .name = "Lu Su", .headId = 1});
    EXPECT_EQ(play::shownText("pvprank"), "12");
    EXPECT_TRUE(shown("otherNode") && !shown("selfNode"));
    look("FriendFlowerRankInfo2");
    tap("FriendFlowerRankInfo2.click");
    EXPECT_TRUE(shown("FriendHeadMessage.add"));
}
