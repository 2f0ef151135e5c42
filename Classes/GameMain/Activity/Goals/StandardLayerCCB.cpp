/*
 * Shows one task in a cell and acts on its button. showByAchiId remembers the task and fills the
 * labels, and showButtons chooses between claimed, claimable and leading there. Both buttons end
 * in lingquBtnClick, which reads the progress again, so a tap is decided by the state at that
 * moment and not by the button that was drawn.
 */
#include "Classes/GameMain/Activity/Goals/StandardLayerCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/TaskType.h"

SCREEN(StandardLayerCCB)

void StandardLayerCCB::describe(Spec& s) {
    s.click("icon1handler", &Self::icon1handler)
        .click("lingquBtnClick", &Self::lingquBtnClick, "lingquBtn")
        .click("qianwangBtnClick", &Self::lingquBtnClick, "qianwangBtn");
}

void StandardLayerCCB::loaded() {
    NodeScore->setVisible(false);
    yilingquLabel->setVisible(false);
}

void StandardLayerCCB::showByAchiId(StandardCCBType list, int taskId) {
    taskId_ = taskId;
    const AchievementTableData* task = AchievementTableData::getById(taskId);
    if (!task) return;
    int done = 0, target = 0;
    // This call also fills done and target, which the progress label needs below.
    showButtons(task->type, Role::self()->getAchievementProgress(taskId, done, target));
    needMoreRMBLabel->setString(task->description);
    progress->setString("%d/%d", done, target);
    if (const std::vector<RewardItem> rewards = rewardsOfTask(taskId); !rewards.empty()) {
        itemId_ = itemShownFor(rewards.front());
        // An id of 0 sets no icon, and icon1handler ignores the tap.
        if (itemId_) initItemIconWithID(*itemIcon, itemId_);
        itemNum->setString("%d", rewards.front().count);
    }
    NodeScore->setVisible(list == StandardCCBType::Goals);
    score_txt->setString("%d", task->exp);
}

void StandardLayerCCB::showButtons(int taskType, bool reached) {
    const bool taken = isAchievementTaken(taskId_);
    // At most one of taken, claims and leads holds. A LoginDays task not yet reached has none of
    // them and shows neither button.
    const bool claims = reached && !taken,
               leads = !reached && !taken && taskType != TaskType::LoginDays && taskType != TaskType::LeadsNowhere;
    yilingquLabel->setVisible(taken);
    lingquLabel->setVisible(claims);
    lingquBtn->setVisible(claims || taken);
    // Once taken, the button stays in view but can't be pressed.
    lingquBtn->setEnabled(claims);
    qianwangLabel->setVisible(leads);
    qianwangBtn->setVisible(leads);
    qianwangBtn->setEnabled(leads);
}

void StandardLayerCCB::lingquBtnClick() {
    const AchievementTableData* task = AchievementTableData::getById(taskId_);
    if (!task) return;
    if (int done = 0, target = 0; Role::self()->getAchievementProgress(taskId_, done, target))
        mainScene().NCTakeAchievement(taskId_);
    else if (task->type == TaskType::LoginDays) toast("SUPER_MONTH_CARD_NOT_OPEN");
    else Role::self()->taskJumpLayer(taskId_);
}

void StandardLayerCCB::icon1handler() {
    if (itemId_ >= 1) mainScene().enterItemInfo(itemId_, 1, 2);
}
