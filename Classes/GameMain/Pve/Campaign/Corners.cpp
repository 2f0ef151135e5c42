/*
 * Fills the three corners from the player's progress and opens the feature behind each when it is
 * tapped. The idle corner keeps itself current with a timer and a message, while the campaign's
 * screen calls the artifact and exploration corners to refresh them. What is shown and what a tap
 * opens are tested separately, so a tap checks again whether its feature is open.
 */
#include "Classes/GameMain/Pve/Campaign/Corners.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/ExplorationRules.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

SCREEN(IdleCorner)
SCREEN(ArtifactCorner)
SCREEN(FindCorner)

// ---- The idle reward

constexpr int worthTakingAfter = 3 * 3600;

// A start time of 0 means that nothing is gathering, even if the feature is open.
static bool isIdling() { return functionOpen(Building::IdleReward, nullptr) && role<RoleBosses>().idleReward.idleStartTime > 0; }

void IdleCorner::describe(Spec& s) {
    s.click("OnBoxBtnClick", &Self::OnBoxBtnClick, "box_btn")
        .hear(idleRewardChanged, &Self::refresh)
        .timelines("Default Timeline", "BoxFullAnm");
}

void IdleCorner::loaded() {
    constexpr int chest = 822;
    ring_ = gauge(*slider, Grow::Radial);
    if (auto* box = SpineMaker::createSpine(chest, SpineMaker::Idle::None)) {
        box->setAnimation(0, "idle1", true);
        boxspine_node->addChild(box);
    }
    every(1, &Self::updateIdleTime);
}

// True counts the week card's rates whatever hasWeekCard says; false leaves it to hasWeekCard, so
// a plain refresh doesn't lose an active card.
void IdleCorner::showIdleData(bool withWeekCard) {
    dile_node->setVisible(isIdling());
    const std::array<int, 3> rates = idle::baseRewards(idleGate(), withWeekCard || idle::hasWeekCard());
    for (int i = 0; i < rate.size(); ++i) rate[i]->setString(textOf("IDLE_GATE_REWARD_ADD", rates[size_t(i)]));
    updateIdleTime();
}

// Clamped while still 64 bits wide, so a start ahead of the server's clock shows 0 and a long
// absence stops at fullAfter. At 10799 seconds the chest is still closed; at 10800, three hours,
// it opens. Colour and full sign change at exactly fullAfter, which the clamp lets elapsed reach
// but not pass.
void IdleCorner::updateIdleTime() {
    const int64_t since = int64_t(TimeOffSetManager::getServerUTCSecond()) - role<RoleBosses>().idleReward.idleStartTime;
    const int elapsed = isIdling() ? int(std::clamp<int64_t>(since, 0, idle::fullAfter)) : 0;
    const bool worthTaking = elapsed >= worthTakingAfter;
    timeleft_txt->setString(clockText(elapsed));
    timeleft_txt->setColor(elapsed == idle::fullAfter ? red : white);
    ring_.set(elapsed, idle::fullAfter);
    idlefull_img->setVisible(elapsed == idle::fullAfter);
    idleBox_tips->setVisible(worthTaking);
    boxspine_node->setVisible(worthTaking);
    closedBox->setVisible(!worthTaking);
    const char* timeline = worthTaking ? "BoxFullAnm" : "Default Timeline";
    // Runs every second, so the timeline is started just when it changes; starting it each time
    // would keep it at its beginning.
    if (auto* player = stage::timelineOf(this); player && player->running() != timeline) player->run(timeline);
}

void IdleCorner::OnBoxBtnClick() {
    if (!functionOpen(Building::IdleReward)) return;
    const GatePlace gate = idleGate();
    mainScene().enterIdleLayer(gate.chapter, gate.campaign, gate.gate);
}

// ---- Divine artifacts

static const ShenQiTableData* nextArtifact() { return ShenQiTableData::getById(artifacts::next()); }

// A task without a row counts as not done. The two numbers are required by the call but not used.
static bool isDone(int task) {
    int progress = 0, target = 0;
    return AchievementTableData::getById(task) && Role::self()->getAchievementProgress(task, progress, target);
}

static bool artifactsCanGrow() { return artifacts::canLevel() || artifacts::canRefine(); }

void ArtifactCorner::describe(Spec& s) {
    s.click("GodEquipBtnClick", &Self::GodEquipBtnClick, "GodEquipBtn")
        .click("GodEquipFULLBtnClick", &Self::GodEquipFULLBtnClick, "GodEquipFULLBtn")
        .dot("TipGodEquip", artifacts::taskWaits)
        .dot("TipGodEquipFULL", artifactsCanGrow);
}

// At most one of the two nodes shows: the next artifact, or growth once all are owned. The old
// figure is removed before the new one is added, or they would pile up with each call. With 2 of 5
// tasks done the label reads "2/5" and the bar is set to the same share.
void ArtifactCorner::initShenQi() {
    const bool open = functionOpen(Building::Artifacts, nullptr);
    NodeGodEquip->setVisible(open && !artifacts::ownsAll());
    NodeGodEquipFULL->setVisible(open && artifacts::ownsAll());
    refreshDots();
    GodEquipIcon->removeAllChildren();
    const ShenQiTableData* next = NodeGodEquip->isVisible() ? nextArtifact() : nullptr;
    if (!next) return;
    artifactPicture->initWithFile(next->icon);
    addFigure(*GodEquipIcon, next->animation);
    const auto done = std::ranges::count_if(next->tasks, isDone);
    lblGodEquipBar->setString("%d/%d", int(done), int(next->tasks.size()));
    bar_.set(done, std::ssize(next->tasks));
}

void ArtifactCorner::GodEquipBtnClick() {
    if (const ShenQiTableData* next = nextArtifact()) mainScene().enterGodEquipLayer(next->id);
}

void ArtifactCorner::GodEquipFULLBtnClick() {
    // Cleared even when the feature turns out to be closed.
    role<RoleScreens>().returnTarget = 0;
    if (!functionOpen(Building::Artifacts)) return;
    if (artifacts::ownsAll()) mainScene().enterGodEquipUPLayer();
    else GodEquipBtnClick();
}

// ---- Exploration

void FindCorner::loaded() {
    bob(*FindBubble_can);
    bob(*FindBubble_gift);
}

void FindCorner::refresh() {
    // The order matters: the names are compared with the number from ChechFindChooseRedTip, so 1
    // shows the first bubble and 2 the gift.
    enum Waiting { Nothing, CanExplore, Gift };
    const bool open = functionOpen(Building::Exploration, nullptr);
    const int waiting = open ? exploration::ChechFindChooseRedTip() : Nothing;
    // The sign hangs on its own condition, so it can already stand on the map in grey while
    // exploration is closed.
    NodeFind->setVisible(functionOpen(Building::ExplorationOnMap, nullptr));
    findSign->setGrey(!open);
    FindBubble_can->setVisible(waiting == CanExplore);
    FindBubble_gift->setVisible(waiting == Gift);
}

void FindCorner::FindBtnClick() {
    if (functionOpen(Building::Exploration)) mainScene().enterFindChooseLayer();
}
