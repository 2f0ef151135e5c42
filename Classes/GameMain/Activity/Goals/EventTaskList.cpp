/*
 * Shows the tasks of an event in a pop-up list and lets their gifts be claimed. showEventTasks
 * opens it and hands over the tasks, the group and the mode, which show keeps. refresh rebuilds
 * the list from these three, on opening, after a successful claim and whenever tasksChanged is
 * heard.
 */
#include "Classes/GameMain/Activity/Goals/EventTaskList.h"

#include "Classes/GameMain/Activity/Goals/StandardLayerCCB.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/TaskType.h"
#include "protocol/gift.h"

class EventTaskList : public Screen<EventTaskList, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::dismiss).reply(&Self::claimed).hear(tasksChanged, &Self::refresh);
    }
    void show(const std::vector<int>& tasks, int group, TasksShown);

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    std::vector<int> tasks_;
    int group_ = 0;
    TasksShown shown_{};
    BIND(NewScrollViewV2, List)
};
SCREEN(EventTaskList)

void showEventTasks(const std::vector<int>& tasks, int group, TasksShown shown) {
    if (auto* s = mainScene().pop<EventTaskList>(1)) {
        s->show(tasks, group, shown);
        s->setVisible(true);
    }
}

void EventTaskList::show(const std::vector<int>& tasks, int group, TasksShown shown) {
    tasks_ = tasks;
    group_ = group;
    shown_ = shown;
    refresh();
}

void EventTaskList::refresh() {
    const auto show = [](StandardLayerCCB& cell, int task) { cell.showByAchiId(StandardCCBType::GoldenEggs, task); };
    // Worked out anew each time, because a claim can change which goal comes next or move a
    // finished one to the end.
    const std::vector<int> goals =
        shown_ == TasksShown::All ? allGoals(tasks_, group_) : nextGoals(tasks_, group_, {TaskType::TavernGifts});
    fillList<StandardLayerCCB>(*List, goals, show);
}

bool EventTaskList::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // A failed claim, or a reply that comes while the list is hidden, gives false and shows no
    // rewards.
    if (!r.success || !isVisible()) return false;
    // The rewards are looked up by the id of the task in the reply.
    mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    refresh();
    return true;
}
