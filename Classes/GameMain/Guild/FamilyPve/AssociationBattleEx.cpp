// The booty of a campaign. Members queue for what they want, and an officer may give a piece before its time has come.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"

// Lists the things a campaign can drop, each with its queue of applicants, and opens from there a
// window with the applicants of one thing and a log of what was handed out. The list reply opens
// the store through showBooty; the replies to applying and giving carry all queues again, and
// refresh redraws the rows and an open detail window from them. A queue tells only how many
// seconds are left, so each drawing turns that into an end in server time. When a row's countdown
// runs out, the store asks for the list anew.
constexpr ConsumeTipsType changeQueue = 24;

using Queue = FamilyFightBootyQueueClient;
using Queues = std::map<int32_t, Queue>;    // by item

// ---- Rules

static std::set<int> bootyOf(const FamilyCampaignTableData& campaign) {
    // The set keeps an item that several gates drop to one row and puts the rows in order of item
    // id. Gates without a table row are skipped, and so are drops that are not items.
    std::set<int> items;
    for (const int gateId : campaign.gates)
        if (const FamilyPveTableData* gate = FamilyPveTableData::getById(gateId))
            for (const RewardItem& drop : drops(gate->dropId))
                if (drop.kind == DropKind::Item) items.insert(drop.id);
    return items;
}

// The count serves as a yes or no: any entry with the own role id means that the player is in this
// queue.
static bool waitsIn(const Queue& queue) {
    return std::ranges::count(queue.applicants, Role::self()->roleId, &FamilyFightBootyRole::roleId);
}

// An item without a row in the level table is open to everyone. With a row for level 30, a player
// of level 30 may apply and one of 29 may not.
static bool isOldEnoughFor(int itemId) {
    const auto* condition = firstWhere(&FamilyBootyLevelTableData::itemId, itemId);
    return !condition || Role::self()->GetRoleValue(RV_LEVEL) >= condition->level;
}

// Call this only with a secondsLeft that is still current, since it is added to the present server
// time: at 1000 with 90 left the end is 1090. The same queue used 20 seconds later would give
// 1110.
static int64_t endOf(const Queue& queue) { return int64_t(TimeOffSetManager::getServerUTCSecond()) + queue.secondsLeft; }

static void showItem(Sprite& icon, Label& name, int itemId) {
    initItemIconWithID(icon, itemId);
    if (const ItemTableData* item = ItemTableData::getById(itemId)) name.setString(item->name);
}

// ---- One thing

class AssociationBattleExCCB : public Screen<AssociationBattleExCCB> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackApply", &Self::menuCallbackApply, "miApply")
            .click("menuCallbackDetail", &Self::menuCallbackDetail, "miDetail");
    }
    void setData(int itemId, const Queue&, bool waitsSomewhere);

    Callback<> served;    // the first in the queue has his piece

private:
    // The row does not move the queue on by itself. It hides the time and calls served, which the
    // store binds to ask, and the new list brings the next state.
    void timeIsUp() {
        lblTime->setVisible(false);
        served();
    }
    void menuCallbackApply();
    void apply();
    void menuCallbackDetail();

    int itemId_ = 0;
    Queue queue_;
    // In server seconds. It stays right while the row is shown, whereas queue_.secondsLeft ages
    // from the moment it came; menuCallbackDetail works out the rest from here.
    int64_t end_ = 0;
    bool waitsSomewhere_ = false;    // in this queue or in another
    BIND(Sprite, miItem)
    BIND(MenuItem, miApply, miDetail)
    BIND(Node, lblApplied, lblCondition, bgGreen)
    BIND(Label, lblItemName, lblCount, lblNum, lblTime)
};
SCREEN(AssociationBattleExCCB)

static std::string waitText(int rest) { return textOf("FAMILY_BOOTY_TIME", rest / 60, rest % 60); }

void AssociationBattleExCCB::setData(int itemId, const Queue& queue, bool waitsSomewhere) {
    itemId_ = itemId;
    queue_ = queue;
    end_ = endOf(queue);
    waitsSomewhere_ = waitsSomewhere;
    showItem(*miItem, *lblItemName, itemId);
    // A time is worth showing only to somebody in the queue, with a piece in store and seconds
    // left; otherwise the row shows the number of applicants in its stead. Someone below the level
    // sees only the condition, without a button, the applied mark or the way to the details.
    const bool may = isOldEnoughFor(itemId), waits = waitsIn(queue), comes = waits && queue.count > 0 && queue.secondsLeft > 0;
    lblCondition->setVisible(!may);
    miApply->setVisible(may && !waits);
    lblApplied->setVisible(may && waits);
    miDetail->setVisible(may && !queue.applicants.empty());
    bgGreen->setVisible(waits);
    lblCount->setString("%d", queue.count);
    lblNum->setVisible(!comes);
    lblNum->setString(textOf("FAMILY_BOOTY_APPLY_NUM", queue.applicants.size()));
    lblTime->setVisible(comes);
    // waitText splits the rest into minutes and seconds, so 125 becomes 2 and 5.
    countdown(*lblTime, end_, waitText, {this, &Self::timeIsUp});
}

// ---- Who wants it

class AssociationBattleExApplyDetailInfo : public Screen<AssociationBattleExApplyDetailInfo> {
public:
    // The click is bound under the name menuCallbackRefresh, but what it does is give the piece to
    // this applicant.
    static void describe(Spec& s) { s.click("menuCallbackRefresh", &Self::menuCallbackGive, "miGive"); }
    void setData(int rank, int itemId, const FamilyFightBootyRole&);

private:
    // Nothing changes in this cell yet. The reply is taken by the store's given, whose refresh
    // fills the open detail window again.
    void menuCallbackGive() { request(STRUCT_NCS_FAMILY_MASTER_BOOTY_REQUEST{itemId_, roleId_}, {.wait = true, .once = true}); }

    int itemId_ = 0, roleId_ = 0;
    BIND(Label, lblRank, lblName, lblLevel)
    BIND(Sprite, heroicon1)
    BIND(Node, NodeTitle, me)
};
SCREEN(AssociationBattleExApplyDetailInfo)

class AssociationBattleExApplyDetail : public Screen<AssociationBattleExApplyDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss, "Close"); }
    void setData(int itemId, const Queue&);
    int itemId() const { return itemId_; }

private:
    // Only hides the time and its caption. This window asks for nothing itself; a newer queue
    // reaches it through the store's refresh.
    void timeIsUp();

    int itemId_ = 0;
    BIND(Sprite, miItem)
    BIND(Label, lblItemName, lblCount, lblNum, lblTime)
    BIND(Node, lblFenpei, lblMessage)
    BIND(NewScrollViewV2, svItem)
};
SCREEN(AssociationBattleExApplyDetail)

void GameMainScene::enterAssociationBattleBootyDetail(int itemId, const Queue& queue) {
    if (auto* s = showLocked<AssociationBattleExApplyDetail>(2, 1015)) s->setData(itemId, queue);
}

// Lets the store's refresh reach the detail window; a null there means that there is none to
// update.
AssociationBattleExApplyDetail* GameMainScene::getAssociationBattleExApplyDetail() {
    return shownScreen<AssociationBattleExApplyDetail>();
}

void AssociationBattleExApplyDetail::setData(int itemId, const Queue& queue) {
    itemId_ = itemId;
    showItem(*miItem, *lblItemName, itemId);
    // With a piece in store the window shows the time and lblFenpei, without one lblMessage and
    // the number of applicants.
    const bool inStore = queue.count > 0;
    lblCount->setString("%d", queue.count);
    lblNum->setString(textOf("FAMILY_BOOTY_APPLY_NUM", queue.applicants.size()));
    // The casts give both entries of the braced list the type Node*, without which the loop could
    // not deduce its type.
    for (Node* node : {&*lblFenpei, static_cast<Node*>(&*lblTime)}) node->setVisible(inStore);
    for (Node* node : {&*lblMessage, static_cast<Node*>(&*lblNum)}) node->setVisible(!inStore);
    // The end is worked out afresh here, so the queue passed in must have a current secondsLeft. A
    // reply brings one, and menuCallbackDetail corrects its copy first.
    countdown(*lblTime, endOf(queue), minutesText, {this, &Self::timeIsUp});
    // setData runs again on the open window after each refresh of the store, so the old applicants
    // must go first.
    svItem->clearItem();
    // The rank is just the place in the list, beginning at 1, so the order of applicants as
    // received is the order of the queue.
    for (int rank = 0; const FamilyFightBootyRole& member : queue.applicants)
        addCell<AssociationBattleExApplyDetailInfo>(*svItem).setData(++rank, itemId, member);
    svItem->align({});
}

void AssociationBattleExApplyDetail::timeIsUp() {
    lblTime->setVisible(false);
    lblFenpei->setVisible(false);
}

void AssociationBattleExApplyDetailInfo::setData(int rank, int itemId, const FamilyFightBootyRole& member) {
    itemId_ = itemId;
    roleId_ = member.roleId;
    lblRank->setString("%d", rank);
    lblName->setString(member.name);
    lblLevel->setString("%d", member.level);
    showHeadById(*heroicon1, member.headId, member.headFrameId);
    showTitleById(*NodeTitle, member.titleId);
    me->setVisible(member.roleId == Role::self()->roleId);
}

// ---- Who got what

class AssociationBattleExLogCCB : public Screen<AssociationBattleExLogCCB> {
public:
    void setData(const BOOTY_LOG_CLIENT& line) {
        lblName->setString(line.name);
        lblTime->setString(dateText("%02d:%02d", line.time, DateFrom::Hour));
        if (const ItemTableData* item = ItemTableData::getById(line.itemId)) lblItemName->setString(item->name);
    }

private:
    BIND(Label, lblName, lblTime, lblItemName)
};
SCREEN(AssociationBattleExLogCCB)

class AssociationBattleExLog : public Screen<AssociationBattleExLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss); }
    void setData(const std::list<BOOTY_LOG_CLIENT>& lines) {
        nobody->setVisible(lines.empty());
        fillDatedList<AssociationBattleExLogCCB>(*svLog, lines, &AssociationBattleExLogCCB::setData);
    }

private:
    BIND(Node, nobody)
    BIND(NewScrollViewV2, svLog)
};
SCREEN(AssociationBattleExLog)

void GameMainScene::enterAssociationBattleBootyLog(int, const std::list<BOOTY_LOG_CLIENT>& lines) {
    // logged has already picked the lines of the campaign, so its id is not needed here.
    if (auto* s = showLocked<AssociationBattleExLog>(2, 1016)) s->setData(lines);
}

// ---- The store

class AssociationBattleEx : public Screen<AssociationBattleEx, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackLog", &Self::menuCallbackLog, "miLog")
            .click("menuCallbackClose", &Self::dismiss)
            .reply(&Self::applied)
            .reply(&Self::given)
            .reply(&Self::logged);
    }
    void setData(int campaignId, const Queues&);

private:
    void refresh(const Queues&);
    // The answer does not come to a reply of this class but to showBooty, which goes through
    // setData again.
    void ask() { request(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST{campaignId_}, {.wait = true}); }
    void menuCallbackLog() { request(STRUCT_NCS_FAMILY_GET_BOOTY_LOG_REQUEST{}, {.wait = true}); }
    void applied(const STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_RESPONSE&);
    void given(const STRUCT_NCS_FAMILY_MASTER_BOOTY_RESPONSE&);
    void logged(const STRUCT_NCS_FAMILY_GET_BOOTY_LOG_RESPONSE&);

    int campaignId_ = 0;
    // Filled by setData from the campaign's gates. It decides both which rows the store has and
    // which log lines belong to it.
    std::set<int> items_;
    BIND(NewScrollViewV2, svBooty)
};
SCREEN(AssociationBattleEx)

void GameMainScene::enterAssociationBattleBooty(int campaignId, const Queues& queues) {
    if (auto* s = showLocked<AssociationBattleEx>(1, 66)) s->setData(campaignId, queues);
}

void AssociationBattleEx::setData(int campaignId, const Queues& queues) {
    const FamilyCampaignTableData* campaign = FamilyCampaignTableData::getById(campaignId);
    if (!campaign) return;
    campaignId_ = campaignId;
    items_ = bootyOf(*campaign);
    refresh(queues);
}

void AssociationBattleEx::refresh(const Queues& queues) {
    // Looks through all queues received, not just the one of a row, so that each row knows whether
    // applying would mean changing from another queue.
    const bool waits = std::ranges::any_of(queues, [](const auto& queue) { return waitsIn(queue.second); });
    const auto fill = [&](AssociationBattleExCCB& row, int itemId) {
        row.setData(itemId, valueIn(queues, itemId), waits);
        row.served = {this, &Self::ask};
    };
    // The rows follow items_ and not the queues, so an item keeps its row even if the reply has no
    // queue for it.
    fillList<AssociationBattleExCCB>(*svBooty, items_, fill);
    // An open detail window keeps its item and only gets the new queue. Without this it would go
    // on listing applicants from before the reply.
    if (auto* detail = mainScene().getAssociationBattleExApplyDetail())
        detail->setData(detail->itemId(), valueIn(queues, detail->itemId()));
}

// ---- What each tap does

void AssociationBattleExCCB::menuCallbackApply() {
    // The button is hidden from someone in this very queue, so waitsSomewhere_ means another one
    // here. That case goes through pay first, with apply as its callback; otherwise the request
    // leaves at once.
    if (waitsSomewhere_) pay({.kind = changeQueue}, {this, &Self::apply});
    else apply();
}

void AssociationBattleExCCB::apply() { request(STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST{itemId_}, {.wait = true, .once = true}); }

void AssociationBattleExCCB::menuCallbackDetail() {
    // A copy, so that the row's own queue stays as received. A queue that came with 300 seconds
    // and is opened 40 seconds later is handed on with 260; past its end it is handed on with 0,
    // not with a negative rest.
    Queue queue = queue_;
    queue.secondsLeft = int(std::max<int64_t>(end_ - TimeOffSetManager::getServerUTCSecond(), 0));
    mainScene().enterAssociationBattleBootyDetail(itemId_, queue);
}

static const ConsumeKinds questions{{.kind = changeQueue, .group = "CampaignQuestions.lblApplyBooty"}};

// ---- What each reply does

void AssociationBattleEx::applied(const STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_RESPONSE& r) {
    // Unlike given, this leaves the rows alone after a refusal.
    if (passed(r.result, {{1, "FAMILY_BOOTY_CD"}, otherwise(nullptr)})) refresh(r.queues);
}

void AssociationBattleEx::given(const STRUCT_NCS_FAMILY_MASTER_BOOTY_RESPONSE& r) {
    if (passed(r.result, {{1, 2, "FAMILY_MASTER_FAILED"}, {3, "FAMILY_MASTER_CD"}, otherwise(nullptr)}))
        toast("FAMILY_MASTER_SUCCEED");
    refresh(r.queues);    // also after a refusal: somebody may have left meanwhile
}

// The last ten about this campaign's things.
void AssociationBattleEx::logged(const STRUCT_NCS_FAMILY_GET_BOOTY_LOG_RESPONSE& r) {
    // Lines of other campaigns are dropped before counting, so they take no place among the ten.
    // The surplus goes from the front, which takes the newest lines to stand at the end: of 13
    // matching lines the first 3 are removed.
    constexpr size_t shown = 10;
    std::list<BOOTY_LOG_CLIENT> lines;
    for (const BOOTY_LOG_CLIENT& line : r.logs)
        if (items_.contains(line.itemId)) lines.push_back(line);
    while (lines.size() > shown) lines.pop_front();
    mainScene().enterAssociationBattleBootyLog(campaignId_, lines);
}

static void showBooty(const STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE& r) {
    mainScene().enterAssociationBattleBooty(r.campaignId, r.queues);
}
static const SceneRows shown{showBooty};
