/*
 * Draws the main task bar and the step bar from the current task of their groups, and turns taps
 * into a claim or a way to the task. Each setData reads the task and its progress afresh from the
 * role, so the taps look the task up again instead of keeping it. A finished task is claimed
 * through the scene, and a static row then hands the reply to a function that shows the reward
 * over the city. The main bar also has a one-second timer that hangs a figure on it when a player
 * of low level stays idle.
 */
#include "Classes/GameMain/City/TaskBars.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/City/GameMainLayer.h"
#include "Classes/GameMain/kit/Gifts/newLevel.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "protocol/gift.h"
#include "stage/Skeleton.h"

// Null when the group's current task id has no row; both bars then hide themselves.
static const AchievementTableData* currentTask(int group) { return AchievementTableData::getById(getTaskId(group)); }
static int level() { return Role::self()->GetRoleValue(RV_LEVEL); }

// ================================================================ The next main task: it leads there, and claims

class MainUI_task : public Screen<MainUI_task>, public TaskBar {
public:
    static void describe(Spec& s) { s.click("Btn_Click", &Self::Btn_Click, "Btn"); }
    void setData() override;

private:
    void updateTime(float dt);
    void showHint(bool);
    void Btn_Click();

    // Seconds waited so far. Only a negative touch mark sets it back to zero; while something
    // hinders the hint the count merely stands still.
    float idle_ = 0;
    // Not owned, as the bar holds the node as its child. Empty means that no hint is up, and
    // showHint relies on this.
    Weak<Node> hint_;
    BIND(Node, NodeSpine, bg0, bg1)
    BIND(NodeContainer, NodeTitle)
    BIND(Label, task_Title, task_gift, task_process, task_BgL, task_BgR)
};
SCREEN(MainUI_task)

void MainUI_task::setData() {
    constexpr int readyGlow = 208;
    constexpr Color green{173, 231, 104};
    const AchievementTableData* task = currentTask(TaskGroup::MainBar);
    if (!task) return setVisible(false);
    int progress = 0, target = 0;
    const bool complete = Role::self()->getAchievementProgress(task->id, progress, target);

    task_Title->setString(task->title);
    // A task with no description gets one made of its reward's name and count. If that item has no
    // row either, the label is set to the empty description.
    const ItemTableData* reward = task->description.empty() ? ItemTableData::getById(task->displayItem) : nullptr;
    task_gift->setString(reward ? textOf("TASK_BAR_REWARD", reward->name, firstRewardCount(*task)) : task->description);
    task_process->setString("%d/%d", progress, target);
    task_BgL->setString(" (");
    task_BgR->setString(")");
    // Three labels make up one text, such as " (3/5)" for progress 3 of 5, so they must share a
    // colour.
    for (Label* label : {&*task_BgL, &*task_process, &*task_BgR}) label->setColor(complete ? green : white);
    // After the texts, because their widths decide where each label goes.
    NodeTitle->alignItemsHorizontally();

    bg0->setVisible(!complete);
    bg1->setVisible(complete);
    // The bar is filled many times, and without this the glows would pile up.
    NodeSpine->removeAllChildren();
    if (complete) addFigure(*NodeSpine, readyGlow);
    if (level() < CMakeConfigInt::GetValueToInt("task_ani_end")) schedule(&Self::updateTime, {.interval = 1});
}

// In the first levels it draws the eye of a player who does nothing.
void MainUI_task::updateTime(float dt) {
    constexpr float patience = 5;
    if (level() >= CMakeConfigInt::GetValueToInt("task_ani_end")) {
        unschedule(&Self::updateTime);
        showHint(false);
        return;
    }
    // A reference, so the zero written below goes back into the role's state. A negative mark
    // restarts the wait, zero lets it run, and a positive one holds the hint back.
    int& touchMark = role<RoleTasks>().taskHintState;
    if (touchMark < 0) {
        idle_ = 0;
        touchMark = 0;
    }
    const bool waits =
        isShown() && !calls::isPopUpOpen() && touchMark == 0 && level() >= CMakeConfigInt::GetValueToInt("task_ani");
    // With three seconds gathered before a pop-up opens, the hint comes two seconds after it
    // closes, not five.
    if (waits) idle_ += dt;
    showHint(waits && idle_ >= patience);
}

void MainUI_task::showHint(bool on) {
    constexpr int ring = 7, z = 10;
    // The timer calls this every second, so an unchanged state must cost nothing and add no second
    // figure.
    if (on == bool(hint_)) return;
    if (!on) return std::exchange(hint_, nullptr)->removeFromParent();
    Node* hint = SpineMaker::createSpine(ring);
    // hint_ stays empty here, so the next tick tries again.
    if (!hint) return;
    hint->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    addChild(hint, z);
    hint_ = hint;
}

void MainUI_task::Btn_Click() {
    const int id = getTaskId(TaskGroup::MainBar);
    if (!Role::self()->isAchievementFinished(id)) return Role::self()->taskJumpLayer(id);
    // Before the claim goes out, since its rewards may raise the level.
    noteLevelBeforeRewards(level());
    mainScene().NCTakeAchievement(id);
}

// ================================================================ The steps to the next hero

class MainUI_taskStep : public Screen<MainUI_taskStep>, public TaskBar {
public:
    static void describe(Spec& s) {
        s.click("BtnGetStepClick", &Self::BtnGetStepClick, "BtnGetStep").click("BtnInfoClick", &Self::BtnInfoClick, "BtnInfo");
    }
    void setData() override;

private:
    void BtnGetStepClick();
    void BtnInfoClick();

    BIND(Node, NodeDid, NodeUndo)
    BIND(Label, TaskStep_count)
    BIND(MenuItem, BtnInfo)
    BoundList<Node> firstPictures{*this, "TaskStep_itemPic%d", 1, 3}, laterPictures{*this, "TaskStep_itemPic_%d", 4, 7};
};
SCREEN(MainUI_taskStep)

void MainUI_taskStep::setData() {
    constexpr int firstStep = 4201;
    const AchievementTableData* task = currentTask(TaskGroup::StepBar);
    if (!task) return setVisible(false);
    int progress = 0, target = 0;
    const bool complete = Role::self()->getAchievementProgress(task->id, progress, target);

    TaskStep_count->setString("%d", int64_t(target) - progress);
    // The number runs on through both lists. Task 4205 passes the three first pictures (4201 to
    // 4203) and lights the second of the later ones, TaskStep_itemPic_5.
    int step = firstStep;
    for (const BoundList<Node>* pictures : {&firstPictures, &laterPictures})
        for (const auto& picture : *pictures) picture->setVisible(step++ == task->id);
    NodeUndo->setVisible(!complete);
    NodeDid->setVisible(complete);
    BtnInfo->setEnabled(!complete);
}

void MainUI_taskStep::BtnGetStepClick() {
    // Unlike the main bar, a tap on an unfinished step leads nowhere.
    if (const int id = getTaskId(TaskGroup::StepBar); Role::self()->isAchievementFinished(id)) mainScene().NCTakeAchievement(id);
}

void MainUI_taskStep::BtnInfoClick() {
    const AchievementTableData* task = currentTask(TaskGroup::StepBar);
    if (task && !task->rewards.empty()) mainScene().enterPaintLayer(task->rewards.front().id, false, false);
}

// ================================================================ A claim that no screen has taken

static void showClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    GameMainScene& scene = mainScene();
    const AchievementTableData* task = AchievementTableData::getById(r.achievementId);
    const GameMainLayer* city = scene.live<GameMainLayer>();
    // A claim that failed, or one whose answer comes when the city is gone or hidden, shows
    // nothing.
    if (!r.success || !task || !city || !city->isVisible()) return;
    const bool isMain = task->group == TaskGroup::MainBar || task->group == TaskGroup::Main;
    if (!isMain && task->group != TaskGroup::StepBar) return;
    scene.showCityPage();
    if (isMain) scene.enterRewardItemInfo(task->displayItem, firstRewardCount(*task));
    else scene.enterPaintLayer(task->displayItem, false, true);
}
static const SceneRows shown{showClaimed};
