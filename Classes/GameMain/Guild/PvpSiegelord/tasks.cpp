// What all members of the guild do together in the war, and what each may take for it.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/citywarcamp.h"

using Task = CFamilyCityFightTask;
// These are the numbers the server sends in a task's state, so their order can't be changed here
// alone.
enum TaskState { Claimable, Running, Claimed };

// One task with its reward. The row keeps the ids of the task and the item, because the taps come
// after show has returned.
class Siegelord_Bigmap_JuntuanMissonCCB : public Screen<Siegelord_Bigmap_JuntuanMissonCCB> {
public:
    static void describe(Spec& s) {
        s.click("playericonBtn", &Self::playericonBtn, "Icon").click("InfoBtn", &Self::claim, "taskmenuitem");
    }
    void show(const Task&);

private:
    void playericonBtn() { mainScene().enterItemInfo(item_, 1, 0); }
    // Sends the id only; the button changes when the reply has marked the task as claimed.
    void claim() { request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_REQUEST{task_}, {.once = true}); }

    int task_ = 0, item_ = 0;
    BIND(Label, TaskName, CityName, Reward2, Num)
    BIND(MenuItemImage, Icon)
    BIND(MenuItem, taskmenuitem)
    BIND(Node, ExchangeDoneLabel)
};
SCREEN(Siegelord_Bigmap_JuntuanMissonCCB)

class Siegelord_Bigmap_JuntuanMission : public Screen<Siegelord_Bigmap_JuntuanMission> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::close).reply(&Self::claimed).hear(warTasksChanged, &Self::refresh);
    }
    void show(const std::vector<Task>&);

private:
    // Reads the stored list, not the one the screen was opened with, which doesn't know of later
    // claims.
    void refresh() { show(war().cityFightTasks); }
    void close() { dismiss(); }
    void claimed(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_RESPONSE& r) {
        // By now the claimed function below has marked the task in war(), so drawing from there is
        // enough.
        if (passed(r.result)) refresh();
    }

    BIND(NewScrollViewV2, pvpList)
};
SCREEN(Siegelord_Bigmap_JuntuanMission)

void GameMainScene::enterSiegelordTask(const std::vector<Task>& tasks) {
    // The pop may give no screen, and then the list isn't shown.
    if (auto* s = pop<Siegelord_Bigmap_JuntuanMission>(1, 1095)) {
        s->show(tasks);
        s->setVisible(true);
    }
}

// Of a list longer than the table, the rest stays away.
void Siegelord_Bigmap_JuntuanMission::show(const std::vector<Task>& tasks) {
    // The span copies nothing and only looks at the front of tasks: of 12 tasks with a table of
    // 10, the first 10 are drawn.
    const std::span known(tasks.begin(), std::min(tasks.size(), CityFightTaskTableData::dataMap.size()));
    fillList<Siegelord_Bigmap_JuntuanMissonCCB>(*pvpList, known, &Siegelord_Bigmap_JuntuanMissonCCB::show);
}

void Siegelord_Bigmap_JuntuanMissonCCB::show(const Task& task) {
    task_ = task.taskId;
    const auto* row = CityFightTaskTableData::getById(task_);
    // A missing task row also leaves item null, so the one test of item below covers every later
    // use of row.
    const ItemTableData* item = row ? ItemTableData::getById(row->rewardItem) : nullptr;
    // Claimable shows an active button, Running a disabled one, and Claimed puts the done mark in
    // its place. This is set before the early return, so it holds even for tasks the table doesn't
    // know.
    taskmenuitem->setVisible(task.state != Claimed);
    taskmenuitem->setEnabled(task.state == Claimable);
    ExchangeDoneLabel->setVisible(task.state == Claimed);
    if (!item) return;
    item_ = item->id;
    dressButtonAsItem(*Icon, item_);
    Reward2->setString(item->name);
    Num->setString("%d", row->rewardCount);
    TaskName->setString(row->text);
    // The label named CityName carries the progress, such as 3/10.
    CityName->setString("%d/%d", task.progress, row->target);
}

// ---- What the server says

static void keepTasks(const std::vector<Task>& tasks) {
    // Changes to the list go through here, so that the tip below can't fall out of step with it.
    war().cityFightTasks = tasks;
    // The tip is on as long as at least one task can be claimed.
    war().cityFightTaskTip = std::ranges::count(tasks, int32_t{Claimable}, &Task::state) > 0;
}
static void tasksCame(const STRUCT_NS_FAMILY_CITY_FIGHT_SEND_TASK_FINISH_STATE& r) { keepTasks(r.tasks); }
static void claimed(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_RESPONSE& r) {
    // Works on a copy and hands it to keepTasks, which also renews the tip: claiming the last
    // claimable task turns it off.
    std::vector<Task> tasks = war().cityFightTasks;
    const auto task = std::ranges::find(tasks, r.taskId, &Task::taskId);
    // A refusal or an unknown id leaves the stored list as it is.
    if (r.result != 0 || task == tasks.end()) return;
    task->state = Claimed;
    keepTasks(tasks);
}
static const ModelRows stored{tasksCame, claimed};

// Opens nothing: a task list on view hears the broadcast and redraws from war(), which tasksCame
// has filled. Claims need no broadcast, as the screen takes that reply itself.
static void showTasks(const STRUCT_NS_FAMILY_CITY_FIGHT_SEND_TASK_FINISH_STATE&) { broadcast(warTasksChanged); }
static const SceneRows shown{showTasks};
