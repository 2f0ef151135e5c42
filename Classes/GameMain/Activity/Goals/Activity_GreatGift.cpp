// Gifts for heroes or weapons that grow. Each tab has a figure, a chain of tasks with the large rewards, and smaller tasks.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GreatGiftRules.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/EventType.h"
#include "protocol/gift.h"

// Shows the open tabs of an event for heroes or weapons and lets the player claim their tasks.
// show() picks the rows, and choose() then draws one tab as a whole: time, figure, main task,
// smaller tasks and dots. A claim goes out from the main button or from a cell of the list through
// the same helper, which asks for room in the bag first. The reply comes back to the page, not to
// the cell, and draws the tab again. Once no row of the page is open any more, the player is sent
// to the main page.
static void claim(int task) {
    if (bagRoom(1)) mainScene().NCTakeAchievement(task);
}

class Activity_GreatGift_CCB : public Screen<Activity_GreatGift_CCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::TakeButtonClick, "TakeButton")
            .click("GotoButtonClick", &Self::GotoButtonClick, "GotoButton");
    }
    void setData(int task);

private:
    void TakeButtonClick() { claim(task_); }
    void GotoButtonClick() { Role::self()->taskJumpLayer(task_); }

    int task_ = 0;
    BIND(Label, condition_txt, progress_txt)
    BIND(Node, takebtnnode, gotonode, NodeGot)
    BoundList<CommItemCCB> item{*this, "item%d", 1, 3};
};
SCREEN(Activity_GreatGift_CCB)

class Activity_GreatGift : public Screen<Activity_GreatGift> {
public:
    static void describe(Spec& s) {
        s.click("OnTag1Click", &Self::choose, "tag1", 0)
            .click("OnTag2Click", &Self::choose, "tag2", 1)
            .click("OnTag3Click", &Self::choose, "tag3", 2)
            .click("OnGetBtnClick", &Self::OnGetBtnClick, "get_btn")
            .click("OnGoBtnClick", &Self::OnGoBtnClick, "go_btn")
            .click("OnBackBtnClick", &Self::OnBackBtnClick)
            .reply(&Self::claimed)
            .hear(eventChanged, &Self::eventHappened);
    }
    void show(ActivityType);

private:
    void choose(int tab);
    void showMainTask();
    void showDots();

    void OnGetBtnClick() { claim(mainTask_); }
    void OnGoBtnClick() { Role::self()->taskJumpLayer(mainTask_); }
    void OnBackBtnClick() { mainScene().enterMainPage(); }
    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void eventHappened();

    // Row i belongs to tag i. show() sets the rows, and the rest of the page reads them by index,
    // so they have to be there before a tab is drawn.
    std::vector<const ActivityDevelopTableData*> rows_;
    // mainTask_ is what both main buttons act on; showMainTask() sets it anew whenever the tab is
    // drawn.
    int tab_ = 0, mainTask_ = 0;
    BIND(MenuBiaoQian, tabs)
    BoundList<Node> tag{*this, "tag%d", 1, 3}, tips{*this, "tips%d", 1, 3};
    BoundList<Label> name{*this, "tag%d_txt", 1, 3};
    BIND(Label, time_txt, giftcondition_txt)
    BIND(Node, heroimg_node, weaponimg_node, getbtn_node, gobtn_node, got_node)
    BIND(CommItemCCB, item, item2, item3)
    BIND(NewScrollViewV2, info_scroll)
};
SCREEN(Activity_GreatGift)

void GameMainScene::enterActivity_GreatGift(ActivityType event) {
    if (auto* s = page<Activity_GreatGift>()) {
        s->show(event);
        uncover(*s, Page::GreatGift);
    }
}

// ---- How it draws itself

void Activity_GreatGift::show(ActivityType event) {
    rows_ = greatGift::openTabs(event == EventType::HeroDevelopment     ? greatGift::Heroes
                                : event == EventType::WeaponDevelopment ? greatGift::Weapons
                                                                        : 0);
    // The layout has three tags, however many rows are open. With two rows the third tag is hidden
    // and its name is not touched, as there is no row to read it from.
    for (int i = 0; i < tag.size(); ++i) {
        const bool exists = i < std::ssize(rows_);
        tag[i]->setVisible(exists);
        if (exists) name[i]->setString(rows_[size_t(i)]->name);
    }
    // Nothing above fills the page itself; that is the work of choose(), the click handler of the
    // tags.
    tabs->defaultSelect(0, true);
}

void Activity_GreatGift::choose(int tab) {
    // All three tags are wired to this method, and claimed() calls it with the stored tab, so an
    // index without a row has to end here. With no rows at all, even tab 0 does.
    if (tab >= std::ssize(rows_)) return;
    tab_ = tab;
    const ActivityDevelopTableData& row = *rows_[size_t(tab)];
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfoById(row.activity);
    time_txt->setVisible(run.open);
    if (run.open) time_txt->setString(periodText(run));
    heroimg_node->setVisible(row.kind == greatGift::Heroes);
    weaponimg_node->setVisible(row.kind == greatGift::Weapons);
    loopIn(row.kind == greatGift::Heroes ? *heroimg_node : *weaponimg_node, row.animation);
    showMainTask();
    fillList<Activity_GreatGift_CCB>(*info_scroll, inTaskOrder(nextGoals(row.sideTasks, greatGift::tasksOfGifts)),
                                     &Activity_GreatGift_CCB::setData);
    showDots();
}

void Activity_GreatGift::showMainTask() {
    // The index is not checked here: choose() is the one caller and has checked it before storing
    // it in tab_.
    mainTask_ = greatGift::currentTask(*rows_[size_t(tab_)]);
    const AchievementTableData* task = AchievementTableData::getById(mainTask_);
    const TaskProgress progress = progressOf(mainTask_);
    // Each of the three nodes needs the task's row as well as the right progress. A tab whose
    // current task has no row thus shows none of them, and the text below becomes empty.
    getbtn_node->setVisible(task && progress.canTake());
    gobtn_node->setVisible(task && progress.isOpen());
    got_node->setVisible(task && progress.isTaken);
    giftcondition_txt->setString(task ? format("%s\n%d/%d", task->title, progress.done, progress.target) : "");
    const std::vector<RewardItem> rewards = rewardsOfTask(mainTask_);
    tellOfHiddenRewards(rewards.size(), 3, item.get());
    // With two rewards, places 0 and 1 are filled and place 2 is just hidden, so the list is not
    // read past its end.
    size_t place = 0;
    for (const auto* cell : {&item, &item2, &item3}) {
        (*cell)->setVisible(place < rewards.size());
        if (place < rewards.size()) (*cell)->setData(itemShownFor(rewards[place]), rewards[place].count);
        ++place;
    }
}

void Activity_GreatGift::showDots() {
    // The tab in view gets no dot. The order of the tests matters: the row is read only after the
    // index was found to have one.
    for (int i = 0; i < tips.size(); ++i)
        tips[i]->setVisible(i != tab_ && i < std::ssize(rows_) && greatGift::waits(*rows_[size_t(i)]));
}

void Activity_GreatGift_CCB::setData(int task) {
    task_ = task;
    const AchievementTableData* row = AchievementTableData::getById(task);
    if (!row) return;
    const TaskProgress progress = progressOf(task);
    condition_txt->setString(row->title);
    progress_txt->setString("%d/%d", progress.done, progress.target);
    showInCells(item, rewardsOfTask(task));
    takebtnnode->setVisible(progress.canTake());
    gotonode->setVisible(!progress.isComplete);
    NodeGot->setVisible(progress.isTaken);
}

// ---- The reply to a claim, its own or a smaller one's

bool Activity_GreatGift::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // Returns false and changes nothing if the claim failed or the page is not visible.
    if (!r.success || !isVisible()) return false;
    mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    // Choosing the same tab again works out the current task, the list and the dots anew, so the
    // chain can move on to its next task.
    choose(tab_);
    return true;
}

// When all that it shows is over, nothing can be claimed any more.
void Activity_GreatGift::eventHappened() {
    const auto isOpen = [](const ActivityDevelopTableData* row) {
        return Role::self()->activities.checkActivityOpenByid(row->activity);
    };
    // One open row is enough to stay. With no rows at all any_of gives false, so an empty page is
    // left at the next change too.
    if (std::ranges::any_of(rows_, isOpen)) return;
    toast("ACTIVITY_CLOSED");
    mainScene().enterMainPage();
}
