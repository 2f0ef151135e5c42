// The page of friends: their list, and the logs of flowers and of visits.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

namespace protocol {
struct STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN;
}

class FriendLayer : public Screen<FriendLayer> {
public:
    enum Tab { FriendList, FlowerLog, VisitLog };

    static void describe(Spec&);
    Tab currentTab() const { return tab_; }
    void menuCallbackFriendsTab();
    void showFriend();
    void slideIn();
    void updateLayerAfterVisit();    // asks again for what the tab shows

    // The pager of the flowers' ranking, which no tab shows.
    TopItemPage& refreshItems(int lastPage);
    void jumpToPage(int page);

private:
    void loaded() override { showTab(FriendList); }
    void showTab(Tab);
    void showFlowerLog();
    void formatPageLabel();
    void turnFriends(int by);
    void turnRanks(int by) { jumpToPage(rankPage + by); }
    void logclick();
    void visitLogClick();
    void addFriendBtn();
    void backBtnClick();
    void visitsArrived(const protocol::STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN&);

    Tab tab_ = FriendList;
    Pages friendPages;
    int rankPage = 0, lastRankPage = 0;
    Ref<TopItemPage> rankPager;

    BIND(MenuBiaoQian, tabs)
    BIND(NewScrollViewV2, svFriends, flowerLogRank, visitLogRank)
    BIND(Label, goodFriendNum)
    BIND(Node, actionNode, FlowerLogTip, VisitLogTip)
    Bound<Node> pages[3] = {{*this, "friendListnode"}, {*this, "flowerLognode"}, {*this, "visitLognode"}};
};
