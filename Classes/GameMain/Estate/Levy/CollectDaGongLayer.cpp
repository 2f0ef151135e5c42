// The player's workers: whom he has sent to which friend's farm, what they bring, and the log of their work.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/GameMain/Estate/Levy/FarmCells.h"
#include "Classes/GameMain/kit/Friends/FriendInfo1.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"

// One window with two tabs. The farms are drawn from the model when a reply has changed it, the
// log straight from its reply.
class CollectDaGongLayer : public Screen<CollectDaGongLayer> {
public:
    static void describe(Spec& s) {
        s.click("togetherClick", &Self::togetherClick, "togetherBtn")
            .click("logClick", &Self::logClick)
            .click("ReturnClick", &Self::ReturnClick)
            .click("FastCollectClick", &Self::FastCollectClick)
            .reply(&Self::farmsArrived)
            .reply(&Self::workerSent)
            .reply(&Self::giftTaken)
            .reply(&Self::allGiftsTaken)
            .reply(&Self::logArrived)
            .reply(&Self::levyChanged)
            .hear(visitLogChanged, &Self::showTabSigns);
    }
    void show(int roleId);

private:
    enum Tab { Farms = 1, Log };

    void showTab(Tab);
    void showTabSigns();
    void showSendsLeft();
    void refreshItems(bool keepOrder);
    bool offersFriendsFirst() const;
    void addFarms(bool withHighlighted);
    void turnPage(int by);

    void togetherClick();
    void logClick();
    void ReturnClick();
    void FastCollectClick();

    void farmsArrived(const STRUCT_NS_FRIEND_ASK_WORK&) { refreshItems(false); }
    void workerSent(const STRUCT_NS_FRIEND_USE_WORKER&);
    void giftTaken(const STURCT_NS_FRIEND_TAKE_WORK_GIFT&);
    void allGiftsTaken(const STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT&);
    void logArrived(const STRUCT_NS_FRIEND_ASK_WORK_LOG&);
    bool levyChanged(const STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA&);

    Tab tab = Farms;
    // Whose farm he came for; 0 for nobody, as when he comes from his own farm.
    int highlightRoleId = 0;
    std::vector<Farm> farms;    // in the order of the last answer
    Pages pages;

    BIND(NewScrollViewV2, list, listLog)
    BoundList<DagongFarmer> figures{*this, "ccbFarmer%d", 1, levy::workers};
    BIND(Label, shengyucishu)
    BIND(MenuBiaoQian, tabs)
    BIND(Node, NodeTogether, NodeLog, empty_tip, VisitTip, LogTip)
};
SCREEN(CollectDaGongLayer)

static const STRUCT_NS_FRIEND_ASK_WORK& work() { return role<RoleLevy>().work; }
static const RoleZhengShou& state() { return role<RoleLevy>().levy; }

void GameMainScene::selectCollectDagong(int roleId) {
    if (auto* s = pop<CollectDaGongLayer>(1)) {
        s->setVisible(true);
        s->show(roleId);
        setDialogState(*s, Page::FriendWorkers);
    }
}

void CollectDaGongLayer::show(int roleId) {
    // Set before the tab is chosen, since the farms are put in order by it once the answer comes.
    highlightRoleId = roleId;
    tabs->defaultSelect(0, true);
}

// ---- How it draws itself

void CollectDaGongLayer::showTab(Tab chosen) {
    tab = chosen;
    NodeTogether->setVisible(tab == Farms);
    NodeLog->setVisible(tab == Log);
    showTabSigns();
}

void CollectDaGongLayer::showTabSigns() {
    // A sign points to the other tab, so each is shown only while its own tab is closed.
    VisitTip->setVisible(tab != Farms && (workerHasPlace() || state().workGiftReady));
    LogTip->setVisible(tab != Log && role<RoleLevy>().workLogSign);
}

// While no worker can be sent anywhere, players whom he could befriend come before the farms.
bool CollectDaGongLayer::offersFriendsFirst() const {
    // A free place at a farm, a gift to take or the lack of a free worker is enough to keep the
    // farms first: new friends help only when a worker waits and has nowhere to go.
    return !work().recommended.empty() && role<RoleLevy>().workerFree && !state().workGiftReady &&
           std::ranges::none_of(farms, &Farm::hasFreePlace);
}

void CollectDaGongLayer::addFarms(bool withHighlighted) {
    // With false the highlighted farm is left out, as refreshItems has put it at the top by
    // itself; it would else stand there twice.
    for (size_t i = pages.first(farms.size()); i < pages.end(farms.size()); ++i)
        if (withHighlighted || !farms[i].highlighted) addCell<CollectDaGongCCB>(*list).setData(farms[i]);
}

void CollectDaGongLayer::refreshItems(bool keepOrder) {
    // Leafing keeps the order and only renews the farms, so none jumps to another page meanwhile;
    // a new answer sorts them afresh.
    if (keepOrder) renewFarms(farms);
    else farms = farmsInOrder(highlightRoleId);
    pages.turn(*list, 0, farms.size());    // some may have gone
    // Only the number at work counts, not who they are: with 2 of them the first two figures are
    // busy.
    for (int i = 0; i < figures.size(); ++i) figures[i]->setBusy(i < int(work().workers.size()));

    list->clearItem();
    if (offersFriendsFirst()) {
        if (pages.page() == 0 && farms.front().highlighted) addCell<CollectDaGongCCB>(*list).setData(farms.front());
        addRecommendations(*list, work().recommended);
        addFarms(false);
    } else {
        addFarms(true);
        addRecommendations(*list, work().recommended);
        if (work().recommended.empty()) addPageBar(*list, pages, farms.size(), {this, &Self::turnPage});
    }
    list->align({});
    showSendsLeft();
}

void CollectDaGongLayer::showSendsLeft() { shengyucishu->setString("%d", leftOf(levy::sendsPerDay, state().workUsesToday)); }

// ---- What each tap does

void CollectDaGongLayer::togetherClick() {
    // The tab opens before the farms are known; the list is filled by farmsArrived, when the
    // answer is here.
    showTab(Farms);
    pages.open(*list);
    mainScene().NCAskFriendWork();
}

void CollectDaGongLayer::logClick() {
    // The sign goes out at once, here and by the first request on the server, but the tab only
    // changes in logArrived.
    role<RoleLevy>().workLogSign = false;
    request(STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN{false});
    request(STRUCT_NC_FRIEND_ASK_WORK_LOG{}, {.wait = true});
}

void CollectDaGongLayer::turnPage(int by) {
    // If the page doesn't turn, nothing is drawn again.
    if (pages.turn(*list, by, farms.size())) refreshItems(true);
}

// The message is built as for a single gift but sent under the id WorkGifts, which makes it the
// request for all of them. Without a gift ready only the toast comes.
void CollectDaGongLayer::FastCollectClick() {
    if (!state().workGiftReady) toast("NO_DIVINE_TREE_BLESSING_TO_RECEIVE");
    else
        request(STURCT_NC_FRIEND_TAKE_WORK_GIFT{},
                {.wait = true, .once = true, .id = MessageId::WorkGifts, .log = "SendData NCS_FRIEND_TAKE_ALL_WORK_GIFT Error!"});
}

void CollectDaGongLayer::ReturnClick() {
    dismiss();
    backToFarm();
    calls::refreshFriends();
}

// ---- What each reply does

void CollectDaGongLayer::workerSent(const STRUCT_NS_FRIEND_USE_WORKER& r) {
    // Results -2 and -1 share one text. A failure that isn't listed has no text of its own, yet it
    // ends the method all the same.
    if (!passed(r.result, {{-2, -1, "FRIEND_WORK_USE_FARMER_FAIL"},
                           {-3, "FRIEND_WORK_NO_IDLE_PLACE"},
                           {-4, "FRIEND_WORK_NO_IDLE_FARMER"},
                           {-5, "ERR_EVERY_DAY_WORK_TIMES"},
                           otherwise(nullptr)}))
        return;
    toast("FRIEND_WORK_USE_FARMER_SUCCESS");
    refreshItems(false);
}

static void showGifts(std::vector<RewardItem> gifts, const std::vector<int32_t>& itemIds, int silver) {
    // An id of 0 or less stands for no gift. giftTaken hands over its single reward and item
    // unchecked, so they are sifted here.
    std::erase_if(gifts, [](const RewardItem& gift) { return gift.id <= 0; });
    for (const int32_t item : itemIds)
        if (item > 0) gifts.push_back({.kind = uint8_t(int(DropKind::Item)), .id = item, .count = 1});
    // Silver comes as a bare sum and needs an item id to be shown: 500 becomes 500 of item 16, and
    // 0 adds nothing.
    constexpr int silverItem = 16;
    if (silver > 0) gifts.push_back({.kind = uint8_t(int(DropKind::Silver)), .id = silverItem, .count = silver});
    mainScene().enterGiftBagPrompt(gifts, 0, 0);
}

void CollectDaGongLayer::giftTaken(const STURCT_NS_FRIEND_TAKE_WORK_GIFT& r) {
    if (!passed(r.result, {otherwise("FRIEND_WORK_TAKE_GIFT_FAIL")})) return;
    refreshItems(false);
    // The single gift goes as lists of one, so that both replies can share the prompt.
    showGifts({r.reward}, {r.itemId}, r.silver);
}

void CollectDaGongLayer::allGiftsTaken(const STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT& r) {
    if (!passed(r.result, {otherwise("FRIEND_WORK_TAKE_GIFT_FAIL")})) return;
    refreshItems(false);
    showGifts(r.rewards, r.itemIds, r.silver);
}

void CollectDaGongLayer::logArrived(const STRUCT_NS_FRIEND_ASK_WORK_LOG& r) {
    // The tab turns only now, so that no empty log is seen while the answer is awaited; the note
    // about an empty one shows only if there really are no entries.
    showTab(Log);
    listLog->setVisible(!r.logs.empty());
    empty_tip->setVisible(r.logs.empty());
    fillList<CollectDaGongLogCCB>(*listLog, r.logs, &CollectDaGongLogCCB::setData);
}

// At midnight, too.
bool CollectDaGongLayer::levyChanged(const STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA&) {
    // The day's uses start again then, so the number must be drawn anew while the window is open.
    showSendsLeft();
    return false;
}

// ---- A gift on its own, which no button shows

class CollectDaGongItem : public Screen<CollectDaGongItem, PopLayerInterface> {
public:
    void show(const RewardItem&);

private:
    BIND(Sprite, itemicon)
    BIND(Label, itemname)
};
SCREEN(CollectDaGongItem)

void GameMainScene::enterCollectDaGongItem(const RewardItem& reward) {
    if (auto* s = pop<CollectDaGongItem>(2)) {
        s->show(reward);
        s->setVisible(true);
    }
}

void CollectDaGongItem::show(const RewardItem& reward) {
    const ItemTableData* item = ItemTableData::getById(reward.id);
    // An unknown id is only logged: icon and name stay as they were.
    if (!item) return logError("levy", "there is no item %d", reward.id);
    initItemIconWithID(*itemicon, reward.id);
    itemname->setString(item->name);
    itemname->setColor(getItemColorByItemId(reward.id));
}
