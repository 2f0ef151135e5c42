// One page for each divine artifact: its skill, and the tasks that win it. And the pop-up for one that has just been won.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/Items/Artifact/artifacts.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "protocol/gift.h"

class GodEquipSkillOpen : public Screen<GodEquipSkillOpen, PopLayerInterface> {
public:
    // The count of artifacts owned doubles as the id of the newest one, which works as long as
    // they are won in the order of their ids.
    void show(int count);

private:
    void touchLayer() override;

    BIND(Sprite, IMGPic)
    BIND(Node, NodeSpineTitle)
};
SCREEN(GodEquipSkillOpen)

class GodEquipLayer : public Screen<GodEquipLayer> {
public:
    // The numbered buttons hand over 1 to rows, as in their names. The handlers take 1 off to get
    // the row, which counts from 0.
    static void describe(Spec& s) {
        s.click("pagePreClick", &Self::turnPage, "pagePre", -1)
            .click("pageNextClick", &Self::turnPage, "pageNext", 1)
            .click("backToTheCity", &Self::backToTheCity)
            .click("helpClick", &Self::openHelp, "help")
            .click("SkillIconBtnClick", &Self::explainSkill, "SkillIconBtn")
            .click("BtnGotoPVEClick", &Self::openCampaign, "BtnGotoPVE")
            .clickEach("BtnGift%dClick", 1, rows, &Self::explainGift)
            .clickEach("BtnGoto%dClick", 1, rows, &Self::goToTask)
            .clickEach("BtnGet%dClick", 1, rows, &Self::claim)
            .reply(&Self::claimed);
    }
    void show(int artifactId);

private:
    static constexpr int rows = 4;

    void loaded() override;
    const AchievementTableData* taskIn(int row) const;
    void updateShenQi();
    void updateShowTask();
    void showTask(int row, const AchievementTableData&);

    void turnPage(int by);
    void backToTheCity() { mainScene().enterMainPage(); }
    void openHelp() { mainScene().enterGodEquipHelp(); }
    void explainSkill() { showIntroduction(artifactPoster(id_)); }
    void showExample();
    void openCampaign() { mainScene().enterPveLayer(false); }
    void explainGift(int number);
    void goToTask(int number);
    void claim(int number);

    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    // The artifact on show. Ids count from 1 without a gap, since turnPage() treats them as page
    // numbers.
    int id_ = 1;
    Gauge bar_;
    BIND(Label, lblName, SkillName, SkillDes, lblBarProcess)
    BIND(Sprite, SkillIcon, BarInfo)
    BIND(Node, NodeEquipSpine, NodeSkill_lock, NodeSpine_skillActive, NodeGot, NodeUndo)
    BoundList<Label> description_{*this, "lblDes%d", 1, rows}, amount_{*this, "lblNum%d", 1, rows};
    BoundList<Label> progress_{*this, "lblProcess%d", 1, rows};
    BoundList<Sprite> gift_{*this, "GiftIcon%d", 1, rows};
    BoundList<Node> go_{*this, "NodeBtn%d", 1, rows}, claim_{*this, "NodeGetBtn%d", 1, rows}, taken_{*this, "NodeGot%d", 1, rows};
};
SCREEN(GodEquipLayer)

// ---- Opening

void GameMainScene::enterGodEquipLayer(int artifactId) {
    if (auto* s = page<GodEquipLayer>()) {
        s->show(artifactId);
        uncover(*s, Page::Artifacts);
    }
}

void GameMainScene::enterGodEquipSkillOpen(int count) {
    if (auto* s = pop<GodEquipSkillOpen>(2)) {
        s->show(count);
        s->setVisible(true);
    }
}

// With 2 artifacts owned, the pop-up shows the poster of artifact 2.
void GameMainScene::enterShenqiUnlockCallBack() { enterGodEquipSkillOpen(int(role<RoleEquipment>().artifact.ids.size())); }

void GodEquipLayer::loaded() {
    constexpr int skillGlow = 222;
    bar_ = gauge(*BarInfo, Grow::Right);
    loopIn(*NodeSpine_skillActive, skillGlow);
}

// Draws the page before the introduction is offered. showExample is handed along as the callback
// of that introduction.
void GodEquipLayer::show(int artifactId) {
    id_ = artifactId;
    updateShenQi();
    showIntroductionOnce("GodEquipLayerIntrPic", "newHandUI/instruction/intrPic_godEquip1.png", {this, &Self::showExample});
}

void GodEquipLayer::showExample() { showIntroduction(artifactPoster(2)); }

// ---- Drawing

const AchievementTableData* GodEquipLayer::taskIn(int row) const {
    const ShenQiTableData* artifact = ShenQiTableData::getById(id_);
    return artifact && size_t(row) < artifact->tasks.size() ? AchievementTableData::getById(artifact->tasks[size_t(row)])
                                                            : nullptr;
}

// Draws the artifact and its skill, then the tasks. A skill missing from the table leaves the old
// skill texts but does not stop the tasks from being drawn.
void GodEquipLayer::updateShenQi() {
    const ShenQiTableData* artifact = ShenQiTableData::getById(id_);
    if (!artifact) return;
    lblName->setString(artifact->name);
    loopIn(*NodeEquipSpine, artifact->animation);
    if (const SkillTableData* skill = SkillTableData::getById(artifact->skillId)) {
        SkillIcon->initWithFile(skill->icon);
        SkillName->setString(skill->name);
        SkillDes->setString(skill->description);
    }
    updateShowTask();
}

// Draws the task rows and the sum over them. It is separate from updateShenQi() so that a claimed
// reward can refresh the tasks without starting the artifact's animation again.
void GodEquipLayer::updateShowTask() {
    const ShenQiTableData* artifact = ShenQiTableData::getById(id_);
    if (!artifact) return;
    for (int row = 0; row < rows; ++row)
        if (const AchievementTableData* task = taskIn(row)) showTask(row, *task);

    const std::vector<int>& tasks = artifact->tasks;
    // A task counts once it is finished, whether or not its reward has been taken. With 4 tasks,
    // of which 2 are taken and 1 is finished, the bar stands at 3/4 and the lock stays.
    const auto done =
        std::ranges::count_if(tasks, [](int id) { return isAchievementTaken(id) || Role::self()->isAchievementFinished(id); });
    // Stricter than the count above: a finished task whose reward still waits keeps this false. A
    // task without a record does not stand in the way.
    const bool allTaken = std::ranges::all_of(tasks, [](int id) { return !achievementRecord(id) || isAchievementTaken(id); });
    lblBarProcess->setString("%d/%d", int(done), int(tasks.size()));
    bar_.set(done, std::ssize(tasks));
    NodeSkill_lock->setVisible(done < std::ssize(tasks));
    NodeGot->setVisible(allTaken);
    NodeUndo->setVisible(!allTaken);
}

void GodEquipLayer::showTask(int row, const AchievementTableData& task) {
    int progress = 0, target = 0;
    // Also fills progress and target, which are shown further down.
    const bool complete = Role::self()->getAchievementProgress(task.id, progress, target);
    // The tasks of the first artifact are open from the start, those of a later one once its
    // predecessor is owned: page 3 needs artifact 2. With the two flags below, at most one of
    // going, claiming and taken is visible in a row.
    const bool open = !isAchievementTaken(task.id) && (id_ <= 1 || artifacts::owns(id_ - 1));
    description_[row]->setString(task.description);
    // A task without rewards shows an amount of 1.
    amount_[row]->setString("%d", task.rewards.empty() ? 1 : firstRewardCount(task));
    // The order matters: the icon is set up only for an item the table knows, and it is hidden if
    // either step fails.
    gift_[row]->setVisible(ItemTableData::getById(task.displayItem) && initItemIconWithID(*gift_[row], task.displayItem));
    progress_[row]->setString("(%d/%d)", progress, target);
    go_[row]->setVisible(open && !complete);
    claim_[row]->setVisible(open && complete);
    taken_[row]->setVisible(isAchievementTaken(task.id));
}

void GodEquipSkillOpen::show(int count) {
    playTitleIn(*NodeSpineTitle, "sysunlock");
    if (ShenQiTableData::getById(count)) IMGPic->initWithFile(artifactPoster(count));
}

// ---- Taps

void GodEquipLayer::turnPage(int by) {
    const int pages = int(ShenQiTableData::dataMap.size());
    // Pages wrap at both ends. With 4 pages, going on from 4 gives 5, which is too high and
    // becomes 1; going back from 1 gives 0, which becomes 4.
    id_ = id_ + by < 1 ? pages : id_ + by > pages ? 1 : id_ + by;
    updateShenQi();
}

void GodEquipLayer::explainGift(int number) {
    const AchievementTableData* task = taskIn(number - 1);
    // An item without a table entry opens nothing.
    if (task && ItemTableData::getById(task->displayItem)) mainScene().enterItemInfo(task->displayItem, 1, 1);
}

void GodEquipLayer::goToTask(int number) {
    if (const AchievementTableData* task = taskIn(number - 1)) Role::self()->taskJumpLayer(task->id);
}

void GodEquipLayer::claim(int number) {
    // Room in the bag is asked for last, so that a row without a task does not raise the question.
    // The answer to the request arrives in claimed().
    if (const AchievementTableData* task = taskIn(number - 1); task && bagRoom(1)) mainScene().NCTakeAchievement(task->id);
}

// The base class handles the tap first. Once the last artifact is owned, the way leads on to the
// page where they grow together.
void GodEquipSkillOpen::touchLayer() {
    PopLayerInterface::touchLayer();
    if (artifacts::ownsAll()) mainScene().enterGodEquipUPLayer();
}

// ---- Replies

bool GodEquipLayer::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // A reply that failed, or that comes while the page is hidden, is left alone and reported as
    // not handled.
    if (!r.success || !isVisible()) return false;
    GameMainScene& scene = mainScene();
    scene.enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    // Reading the flag also clears it, so one unlocking leads to one pop-up. It is hung on the
    // gift prompt opened just before, to follow it rather than cover it.
    if (std::exchange(role<RoleEquipment>().artifactUnlockWaits, false))
        scene.setGiftBagCallBack({&scene, &GameMainScene::enterShenqiUnlockCallBack});
    updateShowTask();
    return true;
}
