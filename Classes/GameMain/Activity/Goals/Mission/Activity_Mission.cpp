// The mission pass: the rewards of its levels on two tracks, and the tasks that raise the level.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/Goals/Mission/PassThing.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MissionRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Machine.h"
#include "protocol/gift.h"
#include "protocol/missionpass.h"
#include "stage/scrolling.h"

using mission::advancedTrack, mission::freeTrack;

// ================================================================ A level

class Activity_MissionCCB1 : public Screen<Activity_MissionCCB1> {
public:
    // Ties names in the layout to handlers. A number after a name is the argument its handler
    // gets: a tap on ItemA2 calls tellFree(1), which looks up the second entry of free_.
    static void describe(Spec& s) {
        s.click("GetABtnClick", &Self::GetABtnClick, "GetABtn")
            .click("GetBBtnClick", &Self::GetBBtnClick, "GetBBtn")
            .click("ItemAClick", &Self::tellFree, "ItemA", 0)
            .click("ItemA2Click", &Self::tellFree, "ItemA2", 1)
            .click("ItemB1Click", &Self::tellAdvanced, "ItemB1", 0)
            .click("ItemB2Click", &Self::tellAdvanced, "ItemB2", 1);
    }
    void showMessage(const ActivityMissionTableData*);

private:
    void loaded() override;
    void GetABtnClick();
    void GetBBtnClick();
    // A tap beyond the end of the list is ignored in tellAbout, so a level with one free reward
    // needs no check here.
    void tellFree(int place) { tellAbout(free_, place); }
    void tellAdvanced(int place) { tellAbout(advanced_, place); }

    // Stays null until showMessage has run, which is why both take buttons test it. The cell keeps
    // the pointer and no copy, so the table row has to outlive the cell.
    const ActivityMissionTableData* row_ = nullptr;
    // Kept from the last drawing, so that a tap tells about the very rewards the icons show.
    std::vector<RewardItem> free_, advanced_;
    FreeThings a{{*this, "free"},
                 {{*this, "nodeA"}, {*this, "ItemIconA"}, {*this, "NumA"}},
                 {{*this, "nodeA2"}, {*this, "ItemIconA2"}, {*this, "NumA2"}}};
    PassThing b1{{*this, "nodeB1"}, {*this, "ItemIconB1"}, {*this, "NumB1"}};
    PassThing b2{{*this, "nodeB2"}, {*this, "ItemIconB2"}, {*this, "NumB2"}};
    BIND(Label, lblLv)
    BIND(Node, NodeALock, NodeA2Lock, NodeBLock, NodeB1Lock, NodeB2Lock, NodeAGot, NodeAGot2, NodeBGot1, NodeBGot2)
    BIND(Node, NodeCanGetASpine, NodeCanGetA2Spine, NodeCanGetB1Spine, NodeCanGetB2Spine)
    BIND(MenuItem, GetABtn, GetBBtn)
};
SCREEN(Activity_MissionCCB1)

void Activity_MissionCCB1::loaded() {
    for (const auto* holder : {&NodeCanGetASpine, &NodeCanGetA2Spine, &NodeCanGetB1Spine, &NodeCanGetB2Spine})
        frameInLight(**holder);
}

// Draws one level from its table row and the present state of the pass. Nothing here follows later
// changes: the page builds new cells in showGift when the state moves.
void Activity_MissionCCB1::showMessage(const ActivityMissionTableData* row) {
    row_ = row;
    lblLv->setString("%d", row->level);
    // Stores the list for later taps and draws it in the same step. The view has two places, so a
    // third free reward would not be drawn.
    a.show(free_ = drops(row->drop));
    // Both advanced places read the same list, one entry each. Where the list is shorter,
    // PassThing hides its holder.
    b1.show(advanced_ = drops(row->advancedDrop), 0);
    b2.show(advanced_, 1);

    // The two conditions are separate: the level must be reached for either track, and the
    // advanced track must be bought as well.
    const bool reached = mission::level() >= row->level, bought = mission::hasAdvancedTrack();
    for (const auto* lock : {&NodeALock, &NodeA2Lock}) (*lock)->setVisible(!reached);
    // This lock goes away when the level is reached and the track is bought; the two locks on the
    // items below ask for the purchase alone. At a level not yet reached on a bought track,
    // NodeBLock shows while NodeB1Lock and NodeB2Lock are hidden.
    NodeBLock->setVisible(!reached || !bought);
    for (const auto* lock : {&NodeB1Lock, &NodeB2Lock}) (*lock)->setVisible(!bought);
    for (const auto* got : {&NodeAGot, &NodeAGot2}) (*got)->setVisible(mission::isTaken(*row, freeTrack));
    for (const auto* got : {&NodeBGot1, &NodeBGot2}) (*got)->setVisible(mission::isTaken(*row, advancedTrack));
    // Asked once for each track, so that the light around the items and the button to take them
    // agree.
    const bool canTakeFree = mission::canTake(*row, freeTrack), canTakeAdvanced = mission::canTake(*row, advancedTrack);
    for (const auto* light : {&NodeCanGetASpine, &NodeCanGetA2Spine}) (*light)->setVisible(canTakeFree);
    GetABtn->setVisible(canTakeFree);
    for (const auto* light : {&NodeCanGetB1Spine, &NodeCanGetB2Spine}) (*light)->setVisible(canTakeAdvanced);
    GetBBtn->setVisible(canTakeAdvanced);
}

// Asks canTake again at the tap, because the state may have moved since the cell was drawn. The
// cell changes nothing itself: the page redraws in freeTaken when the reply arrives.
void Activity_MissionCCB1::GetABtnClick() {
    if (row_ && mission::canTake(*row_, freeTrack))
        request(STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT{row_->id}, {.wait = true, .once = true});
}
// The same check and request for the advanced track, with a message of its own. Its reply reaches
// the page in advancedTaken.
void Activity_MissionCCB1::GetBBtnClick() {
    if (row_ && mission::canTake(*row_, advancedTrack))
        request(STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT{row_->id}, {.wait = true, .once = true});
}

// ================================================================ A task

class Activity_MissionCCB2 : public Screen<Activity_MissionCCB2> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::TakeButtonClick, "TakeButton")
            .click("chongzhiBtnClick", &Self::chongzhiBtnClick, "chongzhiBtn");
    }
    void setData(int task);

private:
    // Sends the claim by task id. The page hears the response in taskClaimed and draws the list
    // anew there.
    void TakeButtonClick() { mainScene().NCTakeAchievement(task_); }
    void chongzhiBtnClick() { Role::self()->taskJumpLayer(task_); }

    int task_ = 0;
    BIND(Label, GiftInfo, Num, FinishCount)
    BIND(Node, TakeButtonTTF, TakeButtonTTFyiling, chongzhibtnnode)
    BIND(MenuItem, TakeButton, chongzhiBtn)
};
SCREEN(Activity_MissionCCB2)

void Activity_MissionCCB2::setData(int task) {
    // Stored before the lookup, since both buttons work from this id. If the table has no such
    // row, the rest of the cell is left as it was.
    task_ = task;
    const AchievementTableData* row = AchievementTableData::getById(task);
    if (!row) return;
    const TaskProgress progress = progressOf(task);
    GiftInfo->setString(row->title);
    Num->setString("%d", row->exp);
    FinishCount->setString("%d/%d", progress.done, progress.target);
    TakeButton->setVisible(progress.canTake());
    // The two captions exclude each other: one stands until the reward is taken, the other from
    // then on.
    TakeButtonTTF->setVisible(!progress.isTaken);
    TakeButtonTTFyiling->setVisible(progress.isTaken);
    chongzhibtnnode->setVisible(progress.isOpen());
    constexpr int withoutPlace[] = {1, 65, 68};    // types that lead nowhere
    // Disables the button instead of hiding it, as its visibility already follows isOpen. A task
    // of type 65 is found in the list, so count gives 1 and the button is off; type 2 gives 0 and
    // leaves it on.
    chongzhiBtn->setEnabled(!std::ranges::count(withoutPlace, row->type));
}

// ================================================================ The page

class Activity_Mission : public Screen<Activity_Mission> {
public:
    // Gathers what can change the page: taps, server replies and changes in the role's data. The
    // three task tabs share showTask and differ in the tab number passed to it. takeAllLight is
    // bound to getGiftRed here, so no drawing method sets it by hand.
    static void describe(Spec& s) {
        s.click("GiftClick", &Self::GiftClick, "Gift")
            .click("TaskClick", &Self::TaskClick, "Task")
            .click("Tab_dayClick", &Self::showTask, "Tab_day", mission::Daily)
            .click("Tab_weekClick", &Self::showTask, "Tab_week", mission::Weekly)
            .click("Tab_finalClick", &Self::showTask, "Tab_final", mission::WholePass)
            .click("FastGetClick", &Self::FastGetClick, "FastGet")
            .click("FastUPLvClick", &Self::FastUPLvClick)
            .click("UPStepClick", &Self::UPStepClick)
            .click("helpClick", &Self::helpClick)
            .click("BtnItemIconAClick", &Self::tellFree, "BtnItemIconA", 0)
            .click("BtnItemIconA2Click", &Self::tellFree, "BtnItemIconA2", 1)
            .click("BtnItemIconB1Click", &Self::tellAdvanced, "BtnItemIconB1", 0)
            .click("BtnItemIconB2Click", &Self::tellAdvanced, "BtnItemIconB2", 1)
            .click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::freeTaken)
            .reply(&Self::advancedTaken)
            .reply(&Self::allTaken)
            .reply(&Self::trackBought)
            .reply(&Self::levelsBought)
            .reply(&Self::taskClaimed)
            .hear(tasksChanged, &Self::tasksHaveChanged)
            .hear(eventChanged, &Self::eventHappened)
            .hear(activityRecordChanged, &Self::recordHasChanged)
            .dot("takeAllLight", &mission::getGiftRed);
    }
    void initLayerShow();

private:
    void loaded() override;
    void showGift();
    void showTask(int tab);
    void updateLvComm();
    void willUnLock();
    void onUpdateTime();
    void tellOfNewLevel(int before);

    void GiftClick();
    void TaskClick();
    void FastGetClick() { request(STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT{}, {.wait = true, .once = true}); }
    void FastUPLvClick() { mainScene().enterActicityMissionBuyLV(); }
    void UPStepClick() { mainScene().enterActicityMissionGiveGift(); }
    void helpClick() { mainScene().enterActivityMissionHelp(); }
    void backBtnClick() { mainScene().enterMainPage(); }
    void tellFree(int place) { tellAbout(nextFree_, place); }
    void tellAdvanced(int place) { tellAbout(nextAdvanced_, place); }

    void showGifts(const std::vector<RewardItem>&);
    void freeTaken(const STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT_RTN& r) { showGifts(r.rewards); }
    void advancedTaken(const STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT_RTN& r) { showGifts(r.rewards); }
    void allTaken(const STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT_RTN&);
    // Buying the track leaves the level alone, so a redraw is enough: the locks and the buy button
    // follow from hasAdvancedTrack.
    void trackBought(const STRUCT_NCS_ACTIVITY_MISSION_RECHARGE_RTN&) { showGift(); }
    void levelsBought(const STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL&);
    bool taskClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void tasksHaveChanged();
    void eventHappened(const STRUCT_NS_ACTIVITY_REFRESH&);
    void recordHasChanged();

    // What was last drawn: the open task tab, the level, and the begin time of the pass. The level
    // lets a reply tell whether a new one was reached, the begin time lets recordHasChanged notice
    // another pass.
    int taskTab_ = 0, shownLevel_ = 0, shownBegin_ = 0;
    // The rewards in the preview, kept for taps on their icons; willUnLock replaces both lists
    // together.
    std::vector<RewardItem> nextFree_, nextAdvanced_;
    Gauge bar_;
    FreeThings a{{*this, "free"},
                 {{*this, "nodeA"}, {*this, "ItemIconA"}, {*this, "NumA"}},
                 {{*this, "nodeA2"}, {*this, "ItemIconA2"}, {*this, "NumA2"}}};
    PassThing b1{{*this, "nodeB1"}, {*this, "ItemIconB1"}, {*this, "NumB1"}};
    PassThing b2{{*this, "nodeB2"}, {*this, "ItemIconB2"}, {*this, "NumB2"}};
    BIND(MenuBiaoQian, pages, biaoqian)
    BIND(Label, lblTime, lblFresh, lblLv, lblProcess, lblLv_Next)
    BIND(Sprite, processBar)
    BIND(Node, NodeGift, NodeTask, NodeFULL, NodeUPStepBtn, NodeEffectSpine_322, takeAllLight)
    BIND(Node, NodeAGot, NodeAGot2, NodeBGot1, NodeBGot2, NodeB1Lock, NodeB2Lock)
    BIND(Node, TipGift, TipTask, TipTab_day, TipTab_week, TipTab_final)
    BIND(NewScrollViewV2, GiftList, TaskList)
};
SCREEN(Activity_Mission)

void GameMainScene::enterActicityMissionMain() {
    if (auto* s = page<Activity_Mission>()) {
        // Filled before it is uncovered, so the page does not come up with the contents of an
        // earlier visit.
        s->initLayerShow();
        uncover(*s, Page::Mission);
    }
}

// Sets up what lasts as long as the page. The gauge has to exist before updateLvComm sets it, and
// the repeating call keeps the countdown in lblFresh moving.
void Activity_Mission::loaded() {
    constexpr int card = 322, twinkle = 8;
    bar_ = gauge(*processBar, Grow::Right);
    loopIn(*NodeEffectSpine_322, card);
    loopIn(*takeAllLight, twinkle);
    every(1, &Self::onUpdateTime);
}

// Starts the page for the pass now open. It fills no list itself: that is left to the tab handlers
// GiftClick and TaskClick, which end in showGift and showTask.
void Activity_Mission::initLayerShow() {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(EventType::Mission);
    // Remembered so that recordHasChanged can tell a new pass from a mere change within this one.
    shownBegin_ = run.beginTime;
    lblTime->setString(run.activityId > 0 ? periodText(run) : "");
    pages->defaultSelect(0, true);
}

// ---- How it draws itself

static int expOfALevel() { return std::max(CMakeConfigInt::GetValueToInt("mission_everyLevel_exp", 300), 1); }
// One answer for all three task tabs, for the single dot on the task page's tab. showTask asks for
// each tab separately instead.
static bool anyTaskWaits() {
    return mission::updateTaskRedPoint(mission::Daily) || mission::updateTaskRedPoint(mission::Weekly) ||
           mission::updateTaskRedPoint(mission::WholePass);
}

// Draws the level and the progress towards the next. It overwrites shownLevel_, so whoever needs
// the level from before a redraw must copy it first, as levelsBought and taskClaimed do.
void Activity_Mission::updateLvComm() {
    shownLevel_ = mission::level();
    const bool isTop = shownLevel_ >= std::ssize(mission::levels());
    // The experience is a running total, so the part used up by the reached levels is taken off.
    // With 300 a level, level 3 and a total of 1000, the bar shows 100/300. At the top it is shown
    // full, 300/300, whatever the total. The divisor is at least 1 through expOfALevel.
    const int each = expOfALevel(), exp = isTop ? each : role<RoleEvents>().activityBlock.mission.exp - each * shownLevel_;
    lblLv->setString("%d", shownLevel_);
    bar_.set(exp, each);
    lblProcess->setString("%d/%d", exp, each);
    NodeFULL->setVisible(isTop);
}

// Draws the reward page from scratch: level, all cells, the scroll position, the preview, then the
// dots. The replies about rewards, the track and bought levels end here.
void Activity_Mission::showGift() {
    updateLvComm();
    const bool bought = mission::hasAdvancedTrack();
    const MissionData& state = role<RoleEvents>().activityBlock.mission;
    NodeUPStepBtn->setVisible(!bought);

    GiftList->clearItem();
    // Points at the first cell with something left. It is taken from the cells added below, after
    // the clearing, so it does not refer to a removed one.
    const Node* next = nullptr;
    for (const ActivityMissionTableData* row : mission::levels()) {
        Activity_MissionCCB1& cell = addCell<Activity_MissionCCB1>(*GiftList);
        cell.showMessage(row);
        // Compares the level with how many rewards are taken. With 3 free ones taken, level 4 is
        // the first left; if the track is bought and 1 advanced reward is taken, it is already
        // level 2. Without the track its rewards do not count, or the list would stop at something
        // that cannot be had.
        const bool isLeft = row->level > std::ssize(state.freeTaken) || (bought && row->level > std::ssize(state.advancedTaken));
        if (!next && isLeft) next = &cell;
    }
    // The cells must have their places before the list can scroll to one of them. With everything
    // taken there is no target, and the list is not moved.
    GiftList->alignItemsVertically(0);
    if (next) stage::scrollIntoView(*next);

    willUnLock();
    // The dot of the page in view is put out, and the other page's dot tells whether something
    // waits there. showTask does the same the other way round.
    TipGift->setVisible(false);
    TipTask->setVisible(anyTaskWaits());
    refreshDots();
}

// The next level with something special. Behind all levels the last one stays.
static const ActivityMissionTableData* previewed() {
    const std::vector<const ActivityMissionTableData*> levels = mission::levels();
    const int level = mission::level();
    // Without this case the search below would find no level above the top one, and the preview
    // would be empty.
    if (!levels.empty() && level == std::ssize(levels)) return levels.back();
    // The comparison is strict, so a level just reached gives way to the next one. With previewed
    // levels 10 and 20, a player at 9 sees 10 and a player at 10 sees 20.
    const auto next = std::ranges::find_if(levels, [=](const auto* row) { return row->previewed && row->level > level; });
    // Null when no marked level lies ahead and the top is not reached; willUnLock copes with that.
    return next == levels.end() ? nullptr : *next;
}

// Fills the preview beside the list. Without a row both reward lists become empty, which hides the
// icons, and the level label keeps its last text.
void Activity_Mission::willUnLock() {
    const ActivityMissionTableData* row = previewed();
    nextFree_ = row ? drops(row->drop) : std::vector<RewardItem>();
    nextAdvanced_ = row ? drops(row->advancedDrop) : std::vector<RewardItem>();
    a.show(nextFree_);
    b1.show(nextAdvanced_, 0);
    b2.show(nextAdvanced_, 1);
    if (row) lblLv_Next->setString("%d", row->level);

    const MissionData& state = role<RoleEvents>().activityBlock.mission;
    const auto count = std::ssize(mission::levels());
    const bool bought = mission::hasAdvancedTrack(), allAdvanced = bought && std::ssize(state.advancedTaken) >= count;
    // The preview speaks for the whole pass, so its marks wait until as many rewards are taken as
    // there are levels, not just the one shown. The advanced marks ask for the purchase too.
    for (const auto* got : {&NodeAGot, &NodeAGot2}) (*got)->setVisible(std::ssize(state.freeTaken) >= count);
    for (const auto* got : {&NodeBGot1, &NodeBGot2}) (*got)->setVisible(allAdvanced);
    for (const auto* lock : {&NodeB1Lock, &NodeB2Lock}) (*lock)->setVisible(!bought);
}

// Draws one task tab and makes it the current one. It serves the tab buttons and also the redraws
// after a claim or a change of tasks.
void Activity_Mission::showTask(int tab) {
    updateLvComm();
    // Must be set before onUpdateTime is called below, which chooses its countdown by it.
    taskTab_ = tab;
    fillList<Activity_MissionCCB2>(*TaskList, inTaskOrder(mission::tasks(tab)), &Activity_MissionCCB2::setData);
    // Each tab not in view gets a dot if one of its tasks waits; the open one gets none, as its
    // tasks can be seen.
    for (const auto& [dot, of] :
         {std::pair{&TipTab_day, mission::Daily}, {&TipTab_week, mission::Weekly}, {&TipTab_final, mission::WholePass}})
        (*dot)->setVisible(of != tab && mission::updateTaskRedPoint(of));
    TipTask->setVisible(false);
    TipGift->setVisible(mission::getGiftRed());
    // Called at once, or the label would show the countdown of the previous tab until the next
    // tick.
    onUpdateTime();
}

// When the shown tasks begin anew.
void Activity_Mission::onUpdateTime() {
    // Counts by the server's clock, so a wrong clock on the device does not shift the countdown.
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    std::tm today{};
    machine->local(now, today);
    // Seconds to the last second of the day, 86399 being 23:59:59. At 22:30:15 the day has run
    // 81015 seconds, which leaves 5384 and shows as 1:29:44.
    const int left = 86399 - (today.tm_hour * 3600 + today.tm_min * 60 + today.tm_sec);
    if (taskTab_ == mission::Daily) lblFresh->setString("%d:%d:%d", left / 3600, left % 3600 / 60, left % 60);
    // The week ends with Sunday, which tm_wday counts as 0. On a Wednesday, 3, four whole days
    // follow today; on Sunday none do, and the hours of today are all that is left.
    if (taskTab_ == mission::Weekly)
        lblFresh->setString(textOf("FAMILY_BONUS_TIME", today.tm_wday ? 7 - today.tm_wday : 0, left / 3600));
    if (taskTab_ != mission::WholePass) return;
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::Mission);
    // Added in 64 bits, so a late begin time plus a long run cannot overflow, and held at 0 once
    // the pass is over. A rest of 200000 seconds gives 2 days and 7 hours.
    const int rest = int(std::max<int64_t>(int64_t(run.beginTime) + run.lengthSeconds - now, 0));
    lblFresh->setString(textOf("FAMILY_BONUS_TIME", rest / 86400, rest % 86400 / 3600));
}

// ---- What each tap does

void Activity_Mission::GiftClick() {
    NodeGift->setVisible(true);
    NodeTask->setVisible(false);
    showGift();
}

// Opens the task page at its first tab, whichever was open before. The list is drawn by that tab's
// handler, not here.
void Activity_Mission::TaskClick() {
    NodeGift->setVisible(false);
    NodeTask->setVisible(true);
    biaoqian->defaultSelect(0, true);
}

// ---- What the server says. The pass itself has changed before each of these.

void Activity_Mission::showGifts(const std::vector<RewardItem>& rewards) {
    // Shared by the replies for one reward and for all. The redraw moves the list on to the next
    // reward that is left.
    mainScene().enterGiftBagPrompt(rewards);
    showGift();
}

void Activity_Mission::allTaken(const STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT_RTN& r) {
    // An empty answer means there was nothing to take, so the page gives a notice and leaves the
    // list as it is.
    if (r.rewards.empty()) toast("ACTIVITY_MISSION_NOCANGET");
    else showGifts(r.rewards);
}

// Expects the level from before the redraw. If the level has not grown, nothing opens.
void Activity_Mission::tellOfNewLevel(int before) {
    if (mission::level() > before) mainScene().enterActivityMissionUpSuc(before);
}

void Activity_Mission::levelsBought(const STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL&) {
    // Copied before showGift, which sets shownLevel_ to the new level. Going from 4 to 6, the
    // notice gets 4; read afterwards it would be 6, and no notice would open.
    const int before = shownLevel_;
    showGift();
    tellOfNewLevel(before);
}

bool Activity_Mission::taskClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    const AchievementTableData* task = AchievementTableData::getById(r.achievementId);
    // A refused claim, an unknown task or a hidden page is turned down before anything is drawn.
    if (!r.success || !task || !isVisible()) return false;
    const int before = shownLevel_;
    // Turns to the tab the task belongs to, which need not be the one in view, and updates the
    // level that the claim may have raised.
    showTask(task->tab);
    tellOfNewLevel(before);
    return true;
}

void Activity_Mission::tasksHaveChanged() {
    // Keeps the current tab. While the rewards are in view nothing is drawn, as the task list is
    // filled when it is next opened.
    if (NodeTask->isVisible()) showTask(taskTab_);
}

void Activity_Mission::eventHappened(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    const ActivityTableData* row = ActivityTableData::getById(event.activityId);
    // Leaves the page when the pass itself closes. Other events, and a pass that opens, do not
    // disturb it.
    if (row && row->type == EventType::Mission && !event.open) mainScene().enterMainPage();
}

// One pass may follow another without an end between them.
void Activity_Mission::recordHasChanged() {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(EventType::Mission);
    // A changed record of the same pass has the same begin time and is passed over, so the player
    // is not thrown back to the first tab.
    if (run.open && run.beginTime != shownBegin_) initLayerShow();
}

// The record that comes with it lights the dots; only the open page draws itself anew.
static void boughtElsewhere(const STRUCT_NCS_ACTIVITY_MISSION_RECHARGE_RTN&) {}
static const SceneRows unseen{boughtElsewhere};
