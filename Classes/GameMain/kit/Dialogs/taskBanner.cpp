/*
 * Keeps a list of task ids in RoleTasks::watched and announces those that get finished, one banner
 * at a time. Ids enter through addNewTask(), which filters them, and leave when clearTask() drops
 * the finished ones or checkTaskCompleteState() takes one for a banner. That check does nothing
 * while a banner is up, so several finished tasks are told one after another on later calls. The
 * banner slides in, removes itself after a while, and opens the task screen when tapped.
 */
#include "Classes/GameMain/kit/Dialogs/taskBanner.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/TaskType.h"
#include "protocol/login.h"

// ---- The watched tasks

static bool isFinished(int id) { return Role::self()->isAchievementFinished(id); }

// A task must pass all three tests: one of the listed groups, no screen of its own, and a type
// that can be finished.
static bool isAnnounced(const AchievementTableData& task) {
    const bool listed = task.group == TaskGroup::Ordinary || task.group == TaskGroup::Daily || task.group == TaskGroup::Main;
    return listed && !hasOwnScreen(task) && task.type != TaskType::NeverDone;
}

void taskBanner::addNewTask(int id) {
    std::vector<int>& watched = role<RoleTasks>().watched;
    const AchievementTableData* task = AchievementTableData::getById(id);
    // A second copy of an id would bring a second banner for the same task, hence the count.
    if (task && isAnnounced(*task) && !isFinished(id) && !std::ranges::count(watched, id)) watched.push_back(id);
}

void taskBanner::initNeedTaskId() {
    role<RoleTasks>().watched.clear();
    // Tasks that are finished but not yet taken are passed on too, but addNewTask() refuses them,
    // so old successes aren't announced after a rebuild.
    for (const auto& [id, task] : role<RoleTasks>().achievements)
        if (!task.taken) addNewTask(id);
}

static void dayBegan(const STRUCT_NS_ROLE_SERVER_ZERO&) { taskBanner::initNeedTaskId(); }
// Its construction ties dayBegan() to its message, so nothing else in this file has to call it.
static const ModelRows stored{dayBegan};

void taskBanner::clearTask() { std::erase_if(role<RoleTasks>().watched, isFinished); }

// The first finished one is watched no more, whether it is announced or not.
static const AchievementTableData* takeFinishedTask() {
    constexpr int neverAnnounced = 2000;
    std::vector<int>& watched = role<RoleTasks>().watched;
    const auto finished = std::ranges::find_if(watched, isFinished);
    if (finished == watched.end()) return nullptr;
    const int id = *finished;
    // Erased before it is known whether it will be told. An id that isn't told would otherwise be
    // found first on each call and hold up those behind it.
    watched.erase(finished);
    const bool told = id != neverAnnounced && FunctionInterface::isFunctionOpened(Building::Tasks, false);
    return told ? AchievementTableData::getById(id) : nullptr;
}

// ---- The banner

class CommTaskPushLayer : public Screen<CommTaskPushLayer> {
public:
    static void describe(Spec& s) { s.click("PushBtnClick", &Self::openTasks, "PushBtn"); }
    void setData(const AchievementTableData&);
    void deleteSelf() { removeFromParent(); }

private:
    void loaded() override { setMenuChildrenTouchPriority(this, -767); }
    void openTasks();

    bool daily_ = false;
    BIND(Node, Title1, Title2)
    BIND(Label, lblInfo)
};
SCREEN(CommTaskPushLayer)

void GameMainScene::checkTaskCompleteState() {
    // These tests must come before takeFinishedTask(), which takes the task off the list: if they
    // came after it, a task finished during a fight would lose its banner.
    if (role<RoleCampaign>().levelUpNoticePending || bFighting || live<CommTaskPushLayer>() || calls::tutorialLeads()) return;
    const AchievementTableData* task = takeFinishedTask();
    if (!task) return;
    auto* banner = CommTaskPushLayer::createInstance();
    addChild(banner, 999, 127);
    banner->setData(*task);
}

void taskBanner::deleteSelf() {
    if (auto* banner = mainScene().live<CommTaskPushLayer>()) banner->deleteSelf();
}

void CommTaskPushLayer::setData(const AchievementTableData& task) {
    daily_ = task.group == TaskGroup::Daily;
    Title1->setVisible(!daily_);
    Title2->setVisible(daily_);
    lblInfo->setString(task.title);
    // Starts 640 to the left and slides to 0 in 0.3 s. The removal at 4.3 s thus leaves it
    // standing for 4 s.
    setPositionX(-640);
    runAction(MoveTo::create(0.3f, {0, 0}));
    later(4.3f, &Self::deleteSelf);
}

void CommTaskPushLayer::openTasks() {
    mainScene().enterTaskLayer(false, daily_ ? 2 : 1);
    deleteSelf();
}
