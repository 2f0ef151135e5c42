/*
 * Runs the tutorial as a queue of step ids kept in RoleTutorial, where the front id is the running
 * step. initData picks the group and begin fills the queue. Overlays and action sequences end a
 * step through finishAGuide, which takes it off the front. The last one leads to finishGroup,
 * which stores the group's number and begins the next group. Above the first few groups an answer
 * with goods is awaited, and goodsCame then decides whether the next group is needed at all.
 */
#include "Classes/GameMain/kit/Guide/GuideManager.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Guide/GuideCallBack.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/TutorialRules.h"
#include "Classes/public/names/StepKind.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "platform/Analytics.h"
#include "protocol/campaign.h"
#include "protocol/reward.h"
#include "protocol/role.h"

// Above the first number stepsOf finds nothing, so the tutorial rests. Up to the second one a
// group ends without NCFinishGuide, and no goods are awaited.
static constexpr int lastGroup = 512, lastGroupOfStepsOnly = 6;

GuideManager* GuideManager::getInstance() {
    static const auto& manager = *new Ref<GuideManager>(make<GuideManager>());
    return manager.get();
}

// ---- The lock of actions

namespace {

struct ActionLock {
    stage::TouchLock touches;
    Weak<Node> runner;    // none once the tutorial has begun again: the end of its actions is no step's end then
};

ActionLock& actionLock() {
    static auto& lock = *new ActionLock;
    return lock;
}

}    // namespace

void GuideActionBegin::execute(Node* node) { actionLock() = {stage::TouchLock(node), node}; }

void GuideActionEnd::execute(Node*) {
    // The exchange empties the lock before finishAGuide runs, because that may begin a step whose
    // own actions set a new lock.
    const bool begun = bool(std::exchange(actionLock(), {}).runner);
    if (begun && finishesStep_) GuideManager::getInstance()->finishAGuide(true);
}

// ---- Groups

static std::vector<int> stepsOf(int group) {
    std::vector<int> steps;
    for (const auto& [id, step] : GuideTableData::dataMap)
        if (step->group == group && group <= lastGroup) steps.push_back(id);
    return steps;
}

// What the player has done by himself isn't asked for.
void GuideManager::begin(int group) {
    RoleTutorial& tutorial = role<RoleTutorial>();
    tutorial.group = group;
    tutorial.steps = stepsOf(group);    // an empty one rests the tutorial until the next login
    // finishGroup calls begin for the next number, so a run of groups already done is passed in
    // one go: with 7 and 8 done, begin(7) ends both and stops at 9.
    if (!tutorial.steps.empty() && isTutorialDeedDone(group)) finishGroup();
}

bool GuideManager::passIfNeedless() {
    const RoleTutorial& tutorial = role<RoleTutorial>();
    if (tutorial.steps.empty() || goodsExpected_) return true;
    const bool hasBegun = tutorial.steps != stepsOf(tutorial.group);    // and then it is heard out
    // With the deed done, only a group already begun is kept. With it undone, the group is kept as
    // long as the player still has what it uses up, begun or not.
    if (isTutorialDeedDone(tutorial.group) ? hasBegun : hasWhatTutorialUsesUp(tutorial.group)) return true;
    if (!mainScene().isOnStage()) return false;    // what its end brings would cover the new level after a battle
    logInfo("guide", "the player needs no group %d", tutorial.group);
    dropOverlays();
    finishGroup();
    return true;
}

bool GuideManager::beginGroupAgain() {
    const RoleTutorial& tutorial = role<RoleTutorial>();
    const std::vector<int> all = stepsOf(tutorial.group);
    if (tutorial.steps.empty() || tutorial.steps == all) return false;
    dropOverlays();
    // When the deed has been done meanwhile, this ends the group instead of starting it over.
    begin(tutorial.group);
    return true;
}

void GuideManager::goodsCame(int afterGroup) {
    // Suppose group 7 ended and 8 was passed at once, so 9 is running. The answer for 7 is then
    // ignored (8 is not 9), and the one for 8 counts.
    if (afterGroup + 1 != role<RoleTutorial>().group) return;    // an answer to the last end is still to come
    goodsExpected_ = false;
    passIfNeedless();
}

void GuideManager::initData() {
    dropOverlays();
    goodsExpected_ = false;
    const int finished = std::max(Role::self()->GetRoleValue(RV_GUIDE), 0);
    // Stays 513 when no group is left, and begin then finds no steps. Gaps are jumped here: with 3
    // finished and no group 4, the smallest larger number, say 5, is taken.
    int first = lastGroup + 1;
    for (const auto& [id, step] : GuideTableData::dataMap)
        if (step->group > finished) first = std::min(first, step->group);
    begin(first);
    passIfNeedless();
}

void GuideManager::dropOverlays() {
    // Goes through a copy of the list, since removeFromParent changes the original.
    for (const auto& layer : std::vector(GameMainScene::scene()->getChildren()))
        if (layer->getTag() >= GuideCallBack::Dialogue && layer->getTag() <= GuideCallBack::BranchStory)
            layer->removeFromParent();
    actionLock() = {};
    role<RoleTutorial>().m_BEnableGuide = true;
    role<RoleTasks>().taskHintState = -1;    // a mark had stopped the task bar's hint
}

static void reportMission(const std::string& name) {
    logInfo("guide", "TalkingData: %s", name);
    TDCCMission::onBegin(name);
    TDCCMission::onCompleted(name);
}

void GuideManager::finishGroup() {
    const int group = role<RoleTutorial>().group;
    // This flag and RV_GUIDE must be set before begin, which may finish further groups at once.
    // Stored afterwards, 7 would overwrite the 8 that the inner call had already written.
    goodsExpected_ = group > lastGroupOfStepsOnly;
    if (goodsExpected_) mainScene().NCFinishGuide(group, valueIn(role<RoleCampaign>().guideChoices, group));
    Role::self()->SetRoleValue(RV_GUIDE, group);
    reportMission(format("Rookie_%03d", group));
    begin(group + 1);
}

static void showGroupRewards(const STRUCT_NCS_ROLE_ROOKIE_STEP_RESPONSE& reply,
                             const STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST& asked) {
    GuideManager::getInstance()->goodsCame(asked.guide);
    std::vector<RewardItem> rewards;
    for (const FightBooties& booty : reply.booties)
        rewards.push_back({.kind = booty.kind, .id = booty.itemId, .count = booty.count});
    mainScene().enterGiftBagPrompt(rewards);
}
static const SceneRows shown{showGroupRewards};

// ---- Steps

const GuideTableData* GuideManager::getRuningData() const {
    const std::vector<int>& steps = role<RoleTutorial>().steps;
    return steps.empty() ? nullptr : GuideTableData::getById(steps.front());
}

int GameMainScene::runningGuide() {
    const GuideTableData* step = GuideManager::getInstance()->getRuningData();
    return step ? step->id : 0;
}

const GuideTableData* calls::runningGuideStep() { return GuideManager::getInstance()->getRuningData(); }

void GuideManager::setRunningNode(NodeNameLayer* screen) { runningNode_ = screen; }

void GuideManager::runEnableGuide() {
    if (runningNode_) runningNode_->enableGuide();
}

void GuideManager::finishAGuide(bool next) {
    RoleTutorial& tutorial = role<RoleTutorial>();
    tutorial.m_BEnableGuide = true;
    if (tutorial.steps.empty()) return;
    const int step = tutorial.steps.front();
    reportMission(format("RookieStep_%03d", step));
    mainScene().request(STRUCT_NC_ROLE_JINGFEN_ROOKIESTEP{step}, {.log = "SendData NC_ROLE_JINGFEN_ROOKIESTEP Error!"});
    tutorial.steps.erase(tutorial.steps.begin());
    // The next group is then in place before runEnableGuide, so the screen finds that group's
    // first step.
    if (tutorial.steps.empty()) finishGroup();
    if (next) runEnableGuide();
}

void GuideManager::passMarks(const std::string& screen) {
    const auto isMark = [](int kind) {
        return kind == StepKind::Mark || kind == StepKind::SecondMark || kind == StepKind::MarkDialogue;
    };
    // The running step is read anew each time, as finishAGuide moves the queue on, perhaps into
    // the next group. Passing false keeps the screen from starting a step in between.
    for (const GuideTableData* step; (step = getRuningData()) && step->screen == screen && isMark(step->kind);)
        finishAGuide(false);
}

bool GuideManager::passStoryGuide() {
    std::vector<int>& steps = role<RoleTutorial>().steps;
    // The running step at index 0 stays, for its overlay still ends it through finishAGuide.
    // Example: behind it come a dialogue that goes on, one that doesn't, and a mark. Both
    // dialogues are dropped without being reported, the mark stays, and the result is false.
    while (steps.size() > 1) {
        const GuideTableData* step = GuideTableData::getById(steps[1]);
        if (!step || (step->kind != StepKind::Dialogue && step->kind != StepKind::CityDialogue)) break;
        steps.erase(steps.begin() + 1);
        if (!step->goOn) return false;
    }
    return true;
}
