/*
 * Finds the achievements that belong to the tavern, tells whether one can be collected, and lists
 * them with a button to do so. Both the test and the list go through freeGift, so they agree on
 * what counts as a gift. Taking one only sends a request; the list is built anew when tasksChanged
 * is heard.
 */
#include "Classes/GameMain/Shop/Recruit/freeGifts.h"

#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "protocol/reward.h"

// Null both for an unknown id and for a task of another group, so one test serves for both.
static const AchievementTableData* freeGift(int taskId) {
    const AchievementTableData* task = AchievementTableData::getById(taskId);
    return task && task->group == TaskGroup::Tavern ? task : nullptr;
}

bool freeGiftWaits() {
    return std::ranges::any_of(role<RoleTasks>().achievements, [](const auto& entry) {
        const AchievementTableData* task = freeGift(entry.first);
        // Progress equal to the target is enough: 10 of 10 waits, 9 of 10 doesn't, and a gift
        // already taken doesn't wait at any progress.
        return task && !entry.second.taken && entry.second.progress >= task->target;
    });
}

class BagHeroLayer_freeGiftCCB : public Screen<BagHeroLayer_freeGiftCCB> {
public:
    static void describe(Spec& s) { s.click("getBtnClick", &Self::getBtnClick, "getBtn"); }
    void setData(const RoleAchievement&);

private:
    void getBtnClick();

    int taskId_ = 0;
    BIND(Label, GiftTitle, FreeGiftCondition, lblprocess, lblGiftNum)
    BIND(Node, GET, NodeGot, NodeNotGet)
};
SCREEN(BagHeroLayer_freeGiftCCB)

class BagHeroLayer_freeGift : public Screen<BagHeroLayer_freeGift, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss).hear(tasksChanged, &Self::refresh); }
    void refresh();

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(BagHeroLayer_freeGift)

void GameMainScene::enterBagHeroLayer_freeGift() {
    if (auto* s = pop<BagHeroLayer_freeGift>(1)) {
        // Filled before it is shown, so that an empty or old list isn't seen.
        s->refresh();
        s->setVisible(true);
    }
}

void BagHeroLayer_freeGift::refresh() {
    std::vector<RoleAchievement> gifts;
    // Keeps only records that freeGift knows; setData relies on this.
    for (const auto& [id, record] : role<RoleTasks>().achievements)
        if (freeGift(record.id)) gifts.push_back(record);
    fillList<BagHeroLayer_freeGiftCCB>(*list, gifts, &BagHeroLayer_freeGiftCCB::setData);
}

void BagHeroLayer_freeGiftCCB::setData(const RoleAchievement& record) {
    // Dereferenced without a test, so setData may be given only records that passed the filter in
    // refresh.
    const AchievementTableData& task = *freeGift(record.id);
    const bool reached = record.progress >= task.target;
    taskId_ = task.id;
    GiftTitle->setString(task.title);
    FreeGiftCondition->setString(task.description);
    // The progress shown is capped: 12 towards a target of 10 reads 10/10.
    lblprocess->setString("%d/%d", std::min(record.progress, task.target), task.target);
    const std::vector<RewardItem> rewards = rewardsOfTask(task.id);
    // The number is that of the last reward. Without a display item in the table, or without
    // rewards, the label keeps the text it had.
    if (ItemTableData::getById(task.displayItem) && !rewards.empty()) lblGiftNum->setString("%d", rewards.back().count);
    // A gift reached but not taken shows GET; once it is taken, GET gives way to NodeGot.
    GET->setVisible(reached && !record.taken);
    NodeGot->setVisible(record.taken);
    NodeNotGet->setVisible(!reached);
}

void BagHeroLayer_freeGiftCCB::getBtnClick() {
    // Room for one is checked before asking. The entry doesn't change itself here, but waits for
    // the list to be refreshed.
    if (bagRoom(1)) mainScene().NCTakeAchievement(taskId_);
}
