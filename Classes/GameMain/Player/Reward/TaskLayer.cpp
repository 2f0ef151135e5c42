// The task screen: main and daily tasks, and the four boxes that the liveness of the daily ones opens.
#include "Classes/GameMain/Player/Reward/tasks.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/kit/Dialogs/taskBanner.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/names/TaskType.h"
#include "base/CountOn.h"
#include "protocol/gift.h"

static bool isOpen(BuildingType feature) { return FunctionInterface::isFunctionOpened(feature, false); }
// The daily tab calls for a tap when a box can be opened or a daily task claimed. Both the red dot
// and the choice of the first tab ask this, so they agree.
static bool dailyWaits() { return isOpen(Building::Tasks) && (livenessBoxWaits() || calls::isCanTakeRiChang()); }

// One row of either list. It keeps just the id and reads the table and the player's record at each
// refresh, so a changed record needs no new setData().
class RewardCCB : public Screen<RewardCCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::TakeButtonClick, "TakeButton")
            .click("chongzhiBtnClick", &Self::chongzhiBtnClick, "chongzhiBtn")
            .click("IconButtonClick", &Self::IconButtonClick, "IconButton")
            .hear(activityRecordChanged, &Self::refresh);
    }
    void setData(int taskId);

private:
    void refresh();
    void TakeButtonClick();
    void chongzhiBtnClick();
    void IconButtonClick();

    int taskId_ = 0;
    BIND(Label, GiftInfo, FinishCount, itemNum, livenessNum, EXPNum, TakeButtonTTF, TakeButtonTTFyiling)
    BIND(MenuItemImage, IconButton, TakeButton)
    BIND(Node, takebtnnode, chongzhibtnnode, livenessNode, EXPNode, compoundEffect)
};
SCREEN(RewardCCB)

class TaskRewardBox : public Screen<TaskRewardBox> {
public:
    static void describe(Spec& s) { s.click("boxiconclick", &Self::boxiconclick, "boxicon"); }
    void setData(const AchievementBoxTableData&, bool taken, int liveness);
    void updateGetState(int boxId);

private:
    void loaded() override;
    void refresh();
    void boxiconclick();

    // A row of the table, not owned. It is null until setData(), and refresh() reads it unchecked,
    // so whoever calls that must have made sure of it.
    const AchievementBoxTableData* box_ = nullptr;
    bool taken_ = false, reached_ = false;
    BIND(Label, LivenessNum)
    BIND(Node, yilingqu, boxBG, NodeEffect)
    BoundList<Node> closed{*this, "box%02d", 1, 4};
};
SCREEN(TaskRewardBox)

class TaskLayer : public Screen<TaskLayer> {
public:
    static void describe(Spec& s) {
        s.click("MainTasksClick", &Self::MainTasksClick, "MainTasksBtn")
            .click("DailyTasksClick", &Self::DailyTasksClick, "DailyTasksBtn")
            .click("OnOneKeyBtnClick", &Self::OnOneKeyBtnClick)
            .click("ReturnClick", &Self::ReturnClick)
            .reply(&Self::claimed)
            .hear(livenessChanged, &Self::boxesChanged)
            .hear(tasksChanged, &Self::tasksHaveChanged)
            .dot("Tip1", calls::isCanTakeTask)
            .dot("Tip2", dailyWaits);
    }
    void show(bool automatic, int tab);
    void refresh();    // but for the liveness, which follows its flying icon
    void updateBoxState(int boxId);
    // The bar waits 0.8 seconds for the icon, then draws whatever the liveness is at that moment.
    void expectLiveness() { later(0.8f, &Self::updateDailyProgress); }

private:
    void loaded() override { liveness_ = gauge(*richangProgressSprite, Grow::Right); }
    void showList(TaskList);
    void updateDailyProgress();
    void boxesChanged();
    void tasksHaveChanged();
    void MainTasksClick() { showList(TaskList::Main); }
    void DailyTasksClick();
    void OnOneKeyBtnClick();
    void ReturnClick() { mainScene().enterMainPage(); }
    void claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    // Outlives a redraw, so that show() with tab 0 can stay on the list the player was reading.
    TaskList list_ = TaskList::Main;
    Gauge liveness_;
    // What the bar last drew, which may lag behind the model while an icon flies. boxesChanged()
    // compares the two.
    int shownLiveness_ = 0;
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, scrollview, scrollviewRichang)
    BIND(Node, DailyTasksBtn, NodeDaily, jinduNode, onekey_node, BgDaily, BgMain)
    BIND(Sprite, richangProgressSprite)
    BIND(Label, percent, allDone)
    BoundList<TaskRewardBox> boxes{*this, "Box%02d", 1, 4};
};
SCREEN(TaskLayer)

// Tab 1 is that of the main tasks, 2 that of the daily ones. With 0 it stays, unless the screen may choose.
void GameMainScene::enterTaskLayer(bool automatic, int tab) {
    if (auto* s = page<TaskLayer>()) {
        s->show(automatic, tab);
        uncover(*s, Page::Tasks);
    }
}

// Null unless the screen exists and is visible. Answers from the server can come when the player
// is elsewhere, so they ask here before they redraw.
static TaskLayer* shownTasks() {
    auto* s = mainScene().live<TaskLayer>();
    return s && s->isVisible() ? s : nullptr;
}

void GameMainScene::updateTaskLayer(bool automatic) {
    if (TaskLayer* s = shownTasks()) s->show(automatic, 0);
}

void calls::livenessFlies() {
    if (TaskLayer* s = shownTasks()) s->expectLiveness();
}

// ---- The screen

// Asked while the main scene still notes the screen that the player comes from.
static TaskList likeliestList() {
    // Something to claim among the daily tasks wins over the main ones. With nothing there, a main
    // task that can be claimed brings up the main list; with nothing in either, the daily list
    // comes, provided that the feature is open.
    if (mainScene().m_nLayerState == Page::EventHub || dailyWaits()) return TaskList::Daily;
    return isOpen(Building::Tasks) && !calls::isCanTakeTask() ? TaskList::Daily : TaskList::Main;
}

// Any tab above 1 counts as the daily one, and a given tab overrides `automatic`.
void TaskLayer::show(bool automatic, int tab) {
    if (tab > 0) showList(tab == 1 ? TaskList::Main : TaskList::Daily);
    else showList(automatic ? likeliestList() : list_);
}

// The list must be noted first, since refresh() reads it. Here the bar is drawn at once, without
// waiting for an icon.
void TaskLayer::showList(TaskList list) {
    list_ = list;
    updateDailyProgress();
    refresh();
}

void TaskLayer::refresh() {
    const bool daily = list_ == TaskList::Daily;
    // The flag doubles as the place of the tab: 0 for main, 1 for daily.
    biaoqian->defaultSelect(daily, false);
    for (Node* node : {&*jinduNode, &*onekey_node, &*BgDaily}) node->setVisible(daily);
    BgMain->setVisible(!daily);
    for (Node* node : {&*DailyTasksBtn, &*NodeDaily}) node->setVisible(isOpen(Building::DailyTasksTab));

    // Each list has its own scroll view. The hidden one is emptied, so its rows don't stay on and
    // listen for changes; it is filled again when its tab is chosen.
    NewScrollViewV2 &shown = daily ? *scrollviewRichang : *scrollview, &other = daily ? *scrollview : *scrollviewRichang;
    other.clearItem();
    other.setVisible(false);
    shown.setVisible(true);
    const std::vector<int> tasks = tasksInOrder(list_);
    allDone->setVisible(tasks.empty());
    fillList<RewardCCB>(shown, tasks, &RewardCCB::setData);
    taskBanner::clearTask();
}

// Draws the bar, its figures and the boxes from the same state, so they can't disagree. With a
// liveness of 60 the text and the bar are given 60 of 120.
void TaskLayer::updateDailyProgress() {
    constexpr int full = 120;
    const BoxAchievement& state = role<RoleTasks>().boxAchievements;
    shownLiveness_ = state.liveness;
    liveness_.set(state.liveness, full);
    percent->setString(textOf("HEROSTORYCOST", state.liveness, full));

    // Boxes are matched to the table's rows by their order, and so is the mark of a taken one: the
    // third place takes the third row and asks for mark 2. Places without a row are hidden; rows
    // beyond the four places aren't drawn.
    auto row = AchievementBoxTableData::dataMap.begin();
    for (int place = 0; place < boxes.size(); ++place) {
        const bool exists = row != AchievementBoxTableData::dataMap.end();
        boxes[place]->setVisible(exists);
        if (exists) boxes[place]->setData(*(row++)->second, isBoxTaken(state, size_t(place)), state.liveness);
    }
}

void TaskLayer::updateBoxState(int boxId) {
    for (const auto& box : boxes) box->updateGetState(boxId);
}

// When the liveness rises, the list is redrawn but the bar is left to expectLiveness(). If the bar
// shows 80 and the model now says 0, it is drawn at once. The main list needs neither, and
// showList() draws the bar when the player changes over.
void TaskLayer::boxesChanged() {
    if (list_ != TaskList::Daily) return;
    if (role<RoleTasks>().boxAchievements.liveness < shownLiveness_) updateDailyProgress();    // a new day: nothing flies
    refresh();
}

// At midnight he has come on another day, and that is a task.
void TaskLayer::tasksHaveChanged() {
    if (list_ == TaskList::Daily) refresh();
}

void TaskLayer::DailyTasksClick() {
    // When the feature is closed, the tabs are set back to the list that is still on view.
    if (functionOpen(Building::Tasks)) showList(TaskList::Daily);
    else biaoqian->defaultSelect(list_ == TaskList::Daily, false);
}

// Claims all finished daily tasks in one request. The ids come from the same filter as the list,
// so a task that isn't listed isn't claimed either.
void TaskLayer::OnOneKeyBtnClick() {
    std::vector<int> ids = getShallShowAchievementId(TaskList::Daily);
    std::erase_if(ids, [](int id) { return !Role::self()->isAchievementFinished(id); });
    // With no task to claim, a box may still be waiting, and then the toast points to that
    // instead. This comes before prepareClaim(), so a tap in vain notes no level.
    if (ids.empty()) return toast(livenessBoxWaits() ? "ACHIEVEMENT_BOX_SHINES" : "ACTIVITY_MISSION_NOCANGET");
    if (prepareClaim()) request(STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT{ids}, {.wait = true, .once = true});
}

void TaskLayer::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    if (!r.success) return;
    refresh();
    mainScene().enterGiftBagPrompt(rewardsShownFor({r.achievementId}));
}

// Not bound to the screen: the player sees what he got even if he has left it, and the list is
// redrawn just when it is there.
static void showClaimedAll(const STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN& r) {
    if (!r.success) return toast("OPERATION_FAILED");
    if (TaskLayer* s = shownTasks()) s->refresh();
    mainScene().enterGiftBagPrompt(rewardsShownFor(r.achievementIds));
}

static void showBox(const STRUCT_NS_TAKE_ACHIEVEMENT_BOX& r) {
    // Known failures have their own text. A box is marked as taken further down, so a refusal
    // leaves it as it was.
    if (!passed(
            r.result,
            {{-1, "ACHIEVEMENT_BOX_INVALID"}, {-2, "ACHIEVEMENT_BOX_TAKEN"}, {-3, "ACHIEVEMENT_BOX_FAIL"}, otherwise(nullptr)}))
        return;
    mainScene().enterGiftBagPrompt(r.rewards);
    // Goes by the box's id, not its place, so the others ignore it.
    if (TaskLayer* s = shownTasks()) s->updateBoxState(r.box);
}

static const SceneRows shown{showClaimedAll, showBox};

// ---- A task

void RewardCCB::setData(int taskId) {
    taskId_ = taskId;
    refresh();
}

// Does nothing for an id without a row, so the row keeps its former look.
void RewardCCB::refresh() {
    const AchievementTableData* task = AchievementTableData::getById(taskId_);
    if (!task) return;
    int progress = 0, target = 0;
    const bool reached = Role::self()->getAchievementProgress(taskId_, progress, target);
    // An unfinished task offers the way to where it is done, in place of the claim button. One of
    // type NeverDone has no such way: it shows the claim button, disabled until it is reached.
    const bool taken = isAchievementTaken(taskId_), offersWay = !reached && task->type != TaskType::NeverDone;

    GiftInfo->setString(task->title);
    FinishCount->setString("%d/%d", progress, target);
    chongzhibtnnode->setVisible(offersWay);
    takebtnnode->setVisible(!offersWay);
    // A taken task is still reached, so both must be asked; otherwise it could be claimed again
    // from here.
    TakeButton->setEnabled(reached && !taken);
    compoundEffect->setVisible(reached && !taken);
    TakeButtonTTF->setVisible(!taken);
    TakeButtonTTFyiling->setVisible(taken);

    // An unknown item leaves the button's picture alone, and a task without rewards leaves the
    // number alone.
    if (ItemTableData::getById(task->displayItem)) dressButtonAsItem(*IconButton, task->displayItem);
    if (!task->rewards.empty()) itemNum->setString("%d", firstRewardCount(*task));
    livenessNode->setVisible(task->points > 0);
    livenessNum->setString("%d", task->points);
    EXPNode->setVisible(task->group == TaskGroup::Daily && task->exp != 0);
    EXPNum->setString("+%d", task->exp);
}

void RewardCCB::TakeButtonClick() {
    // The level has to be noted before the request goes out, as the reward may raise it.
    if (prepareClaim()) mainScene().NCTakeAchievement(taskId_);
}

void RewardCCB::chongzhiBtnClick() { Role::self()->taskJumpLayer(taskId_); }

// Only of silver and ingots does the pop-up tell the amount.
void RewardCCB::IconButtonClick() {
    const AchievementTableData* task = AchievementTableData::getById(taskId_);
    if (!task) return;
    const DROP_TYPE kind{RoleAssist::getDropTypeByItemId(task->displayItem)};
    // For money the gift's `id` field holds the amount, which is why it is handed on as the count.
    // A display item of silver with no silver among the rewards falls back to 1.
    const auto money = std::ranges::find(task->rewards, int(kind), &giftData::type);
    const bool counted = (kind == DropKind::Silver || kind == DropKind::Ingots) && money != task->rewards.end();
    mainScene().enterItemInfo(task->displayItem, counted ? money->id : 1, 0);
}

// ---- A box

void TaskRewardBox::loaded() { addRingOfLight(*NodeEffect); }

void TaskRewardBox::setData(const AchievementBoxTableData& box, bool taken, int liveness) {
    box_ = &box;
    taken_ = taken;
    // Exactly enough will do: a box of 60 points opens at 60.
    reached_ = liveness >= box.points;
    refresh();
}

void TaskRewardBox::updateGetState(int boxId) {
    if (!box_ || box_->id != boxId) return;
    taken_ = true;
    refresh();
}

void TaskRewardBox::refresh() {
    // The pictures are numbered by id from 1, so box 3 shows entry 2. Once taken, none of them
    // shows.
    for (int i = 0; i < closed.size(); ++i) closed[i]->setVisible(!taken_ && box_->id == i + 1);
    yilingqu->setVisible(taken_);
    LivenessNum->setString("%d", box_->points);
    boxBG->setVisible(reached_ && !taken_);
    NodeEffect->setVisible(reached_ && !taken_);
}

// What the box would give at the player's present level and on this weekday.
static std::vector<RewardItem> contentsOf(const AchievementBoxTableData& box) {
    std::vector<RewardItem> contents =
        drops(livenessDrop(box, Role::self()->GetRoleValue(RV_LEVEL), TimeOffSetManager::getWeekday()));
    // A player who needs no star dust sees silver in its stead, at a fixed rate for each piece.
    // The new value is built in full before it is assigned, so good.count is still the old count
    // when it is read.
    for (RewardItem& good : contents)
        if (good.kind == DropKind::SkillStars && !needsStarDust())
            good = {.kind = DropKind::Silver, .count = product(good.count, silverForDust)};
    return contents;
}

// A closed box previews its contents, a reached one is claimed, and a taken one ignores the tap.
// The preview needs no room in the bag, so room is asked for just before the claim.
void TaskRewardBox::boxiconclick() {
    if (!box_ || taken_) return;
    if (!reached_) mainScene().enterShowByRwardItems(contentsOf(*box_));
    else if (bagRoom(1)) request(STRUCT_NC_TAKE_ACHIEVEMENT_BOX{box_->id}, {.wait = true, .once = true});
}
