/*
 * Runs the friends page with its three tabs, and keeps the pager of a ranking. A tap on a tab
 * shows its node and sends a request. The friend list and the flower log are drawn from what
 * RoleFriends holds, while the log of visits is drawn straight from its reply. friendPages decides
 * which part of the friends showFriend() lays out, and the row with the arrows reports its taps
 * back to turnFriends(). When flowers change, the open tab asks for its contents again.
 */
#include "Classes/GameMain/Social/Friends/FriendLayer.h"

#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/Social/Friends/LogRows.h"
#include "Classes/GameMain/kit/Friends/FriendInfo1.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/public/names/Page.h"

// The last row of the list, which turns its pages.
class FriendInfoPage : public Screen<FriendInfoPage> {
public:
    static void describe(Spec& s) {
        s.click("PageUpClick", &Self::turn, "PageUp", -1).click("PageDownClick", &Self::turn, "PageDown", 1);
    }
    // The row keeps no page number of its own: it draws what pages says and hands the step, -1 or
    // 1, to the callback stored here.
    void setData(const Pages& pages, size_t friends, const Callback<int>& turned) {
        Page->setString(pages.text(friends));
        showArrows(pages, friends, *PageUp, *PageDown);
        turned_ = turned;
    }

private:
    void turn(int by) { turned_(by); }

    Callback<int> turned_;
    BIND(Label, Page)
    BIND(MenuItem, PageUp, PageDown)
};
SCREEN(FriendInfoPage)

SCREEN(FriendLayer)

void FriendLayer::describe(Spec& s) {
    s.click("menuCallbackFriendsTab", &Self::menuCallbackFriendsTab, "miFriendsTab")
        .click("logclick", &Self::logclick)
        .click("visitLogClick", &Self::visitLogClick)
        .click("addFriendBtn", &Self::addFriendBtn)
        .click("backBtnClick", &Self::backBtnClick)
        .reply(&Self::visitsArrived)
        .hear(flowersChanged, &Self::updateLayerAfterVisit);
}

FriendLayer* GameMainScene::getFriendLayer() { return live<FriendLayer>(); }

// The page comes with the server's list.
void GameMainScene::enterFriends(int tab) {
    if (auto* s = page<FriendLayer>()) {
        setCurrentLayerState(Page::Friends);
        // The tap handler is reused because it asks for the list. The reply comes back through
        // showListed() to enterFriendsOldPos(), which draws the rows.
        if (tab != FriendLayer::VisitLog) s->menuCallbackFriendsTab();
    }
}

void GameMainScene::enterFriendsOldPos(bool slideIn) {
    // One that is up is filled in place, so that the flowers which are being given over it stay open.
    FriendLayer* s = shownScreen<FriendLayer>();
    if (!s) s = page<FriendLayer>();
    if (!s) return;
    setCurrentLayerState(Page::Friends);
    // Draws from the stored lists without asking the server, so they must be up to date before
    // this is called.
    s->showFriend();
    s->setVisible(true);
    if (slideIn) s->slideIn();
}

void FriendLayer::slideIn() { mainScene().runEnterAction(actionNode.get(), true); }

// ---- How it draws itself

static STRUCT_NCS_FRIEND_SEND_REDSIGN& signs() { return role<RoleFriends>().friendRedSign; }

void FriendLayer::showTab(Tab tab) {
    tab_ = tab;
    // The value of the tab is also its index in pages, so the order there must match the enum.
    for (const Tab each : {FriendList, FlowerLog, VisitLog}) pages[each]->setVisible(each == tab);
    tabs->defaultSelect(tab, false);
    // The open tab hides its own red mark even while its sign is still set.
    FlowerLogTip->setVisible(tab != FlowerLog && signs().flowerLogSign);
    VisitLogTip->setVisible(tab != VisitLog && signs().visitLogSign);
}

void FriendLayer::showFriend() {
    constexpr int mostFriends = 50;
    STRUCT_NS_FRIEND_GET_FRIENDS& lists = role<RoleFriends>().friends;
    std::vector<CSFriendRoleBase>& friends = lists.friends;
    goodFriendNum->setString("%d/%d", friends.size(), mostFriends);
    friendPages.turn(*svFriends, 0, friends.size());    // some may have gone
    // The stored list itself is reordered, and the part picked below counts on it. Pairs compare
    // online first, so a friend online at level 10 stands before one offline at level 90. Equal
    // pairs keep their order.
    std::ranges::stable_sort(friends, std::greater(), [](const auto& one) { return std::pair(one.online, one.level); });

    svFriends->clearItem();
    for (size_t i = friendPages.first(friends.size()); i < friendPages.end(friends.size()); ++i)
        addCell<FriendInfo1>(*svFriends).show(friends[i], true);
    if (lists.recommended.empty())
        addCell<FriendInfoPage>(*svFriends).setData(friendPages, friends.size(), {this, &Self::turnFriends});
    addRecommendations(*svFriends, lists.recommended);
    svFriends->align({});
}

void FriendLayer::showFlowerLog() {
    fillList<FriendLogInfo>(*flowerLogRank, newestFirst(role<RoleFriends>().flowerInfo.log),
                            [](FriendLogInfo& row, const FLOWER_LOG_ITEM& entry) { row.setData(entry, true); });
}

void FriendLayer::updateLayerAfterVisit() {
    // A page that is hidden asks for nothing.
    if (!isVisible()) return;
    switch (tab_) {
        // The list is asked for directly, without the friendPages.open() of the tab's tap. The
        // logs go through their tap handlers, which clear their signs as well.
        case FriendList: mainScene().NCGetFirends(); break;
        case FlowerLog: logclick(); break;
        case VisitLog: visitLogClick(); break;
    }
}

// ---- What each tap does

void FriendLayer::menuCallbackFriendsTab() {
    showTab(FriendList);
    friendPages.open(*svFriends);
    mainScene().NCGetFirends();
}

void FriendLayer::logclick() {
    // Cleared before the request, which sends the signs as they stand. The sign of the other log
    // travels along unchanged.
    signs().flowerLogSign = false;
    request(signs());
    showTab(FlowerLog);
    showFlowerLog();
}

void FriendLayer::visitLogClick() {
    signs().visitLogSign = false;
    request(signs());
    showTab(VisitLog);
    // The rows stay as they are until visitsArrived() fills them from the reply.
    request(STRUCT_NCS_FRIEND_ASK_VISIT_LOG{}, {.wait = true});
}

void FriendLayer::turnFriends(int by) {
    if (friendPages.turn(*svFriends, by, role<RoleFriends>().friends.friends.size())) showFriend();
}

void FriendLayer::addFriendBtn() { mainScene().enterFriendAdd(); }
void FriendLayer::backBtnClick() { mainScene().enterMainPage(); }

// ---- What each reply does

void FriendLayer::visitsArrived(const STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN& r) {
    fillList<FriendLogInfo_visit>(*visitLogRank, newestFirst(r.logs), &FriendLogInfo_visit::setData);
}

// ---- The pager of the ranking

TopItemPage& FriendLayer::refreshItems(int lastPage) {
    // Made on the first call and kept. Later calls only bring the last page and the label up to
    // date.
    if (!rankPager) {
        rankPager = TopItemPage::createOneInstance({this, &Self::turnRanks});
        rankPager->setInfoNodePositionX(25);
    }
    // Set before formatPageLabel(), which wraps against it.
    lastRankPage = lastPage;
    formatPageLabel();
    return *rankPager;
}

// Wraps at both ends.
void FriendLayer::formatPageLabel() {
    // Pages count from 0 and the label from 1. With lastRankPage 4, a step forward from page 4
    // gives 5, which becomes 0 and reads 1/5. A step back from page 0 gives -1, which becomes 4
    // and reads 5/5.
    if (rankPage > lastRankPage) rankPage = 0;
    if (rankPage < 0) rankPage = lastRankPage;
    if (rankPager) rankPager->Page->setString("%d/%d", rankPage + 1, lastRankPage + 1);
}

void FriendLayer::jumpToPage(int page) {
    rankPage = page;
    // Also brings rankPage into range, so it has to come before the request, which would otherwise
    // ask for page -1 or for one past the last.
    formatPageLabel();
    request(STRUCT_NCS_FRIEND_RANK_LIST_REQUEST{rankPage}, {.wait = true});
}
