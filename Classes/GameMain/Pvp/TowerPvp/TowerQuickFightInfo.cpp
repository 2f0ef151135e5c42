/*
 * Runs a sweep of a tower on the server and reveals the booty of the reply as rows, one on each
 * tick of 0.2 seconds. Both entry functions open the popup and start a run in one of two modes.
 * The reply fills two queues, one summed up and one by floor, and the tick empties the one that
 * fits the mode. An empty queue ends the run with a closing row, while a refusal or a lost reply
 * ends it without one.
 */
#include "Classes/GameMain/Pvp/TowerPvp/TowerQuickFightInfo.h"

#include "Classes/Core/net/MessagePump.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Results/SweepRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

class TowerQuickFightInfo : public Screen<TowerQuickFightInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::menuCallbackClose, "btnclose");
        for (int tower = 0; tower < towers::count; ++tower) s.reply(&Self::climbed, towers::tower(tower).ask.sweep);
    }
    void startAutoFight(int tower, bool fromChoice);

private:
    void loaded() override { setOperatorState(); }
    void climbed(const STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE&);
    void autoShowBooty();
    void addSum();
    void addFloor();
    void finish(bool withEnd);
    void menuCallbackClose();

    bool runs_ = false, fromChoice_ = false;
    uint32_t due_ = 0;                    // the reply that it waits for
    std::vector<TowerBooties> floors_;    // still to be shown
    std::vector<FightBooties> sum_;
    BIND(Node, yijiansaodang, saodang, btnclose)
    BIND(NewScrollViewV2, ScrollView)
};
SCREEN(TowerQuickFightInfo)

void GameMainScene::enterTowerQuickFightInfo() {
    if (auto* s = pop<TowerQuickFightInfo>(1, 1021)) s->setVisible(true);
}

TowerQuickFightInfo* GameMainScene::getTowerQuickFightInfo() { return live<TowerQuickFightInfo>(); }

static void climb(int tower, bool fromChoice) {
    mainScene().enterTowerQuickFightInfo();
    if (auto* s = mainScene().getTowerQuickFightInfo()) s->startAutoFight(tower, fromChoice);
}
void climbTower(int tower) { climb(tower, true); }
void climbFloorByFloor(int tower) { climb(tower, false); }

void TowerQuickFightInfo::startAutoFight(int tower, bool fromChoice) {
    // A start during a run is ignored, so the queues and the awaited reply of the first one stay
    // as they are.
    if (runs_) return;
    runs_ = true;
    fromChoice_ = fromChoice;
    floors_.clear();
    sum_.clear();
    yijiansaodang->setVisible(fromChoice);
    saodang->setVisible(!fromChoice);
    btnclose->setVisible(false);
    ScrollView->clearItem();
    // Not zero until the reply is handled. Without it the tick would take the queues, which are
    // still empty, for a finished run.
    due_ = towers::tower(tower).ask.sweep;
    askForSweep(*this, tower);
    every(0.2f, &Self::autoShowBooty);
}

// A refusal, an unreadable reply and a cut line end it, too.
void TowerQuickFightInfo::climbed(const STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE& r) {
    // Zero tells the tick that the reply is here, so from now on an empty queue means the end.
    due_ = 0;
    if (!r.success) return finish(false);
    floors_ = r.floors;
    sum_ = lootOf(r.floors);
    reportSweep();
}

void TowerQuickFightInfo::autoShowBooty() {
    if (due_ && MessagePump::GetInstance()->awaited.isDue(due_)) return;
    // Still set, though the pump no longer waits for the reply: climbed hasn't run and there is
    // nothing to show.
    if (due_) finish(false);
    else if (fromChoice_ ? sum_.empty() : floors_.empty()) finish(true);
    else if (fromChoice_) addSum();
    else addFloor();
}

void TowerQuickFightInfo::addSum() {
    // A row takes at most BootySlots::size kinds, and the rest stays for the next ticks. If there
    // were 5 slots, 7 kinds would make a row of 5 and then one of 2.
    const auto end = sum_.begin() + std::min<std::ptrdiff_t>(std::ssize(sum_), BootySlots::size);
    auto* row = PveGateQuickFightInfoCCB2::getOneInstance();
    row->show({sum_.begin(), end});
    sum_.erase(sum_.begin(), end);
    appendSweepRow(*ScrollView, row);
    row->playeAnimation(SweepRowEntry::Tower);
}

void TowerQuickFightInfo::addFloor() {
    auto* row = PveGateQuickFightInfoCCB::createInstance();
    row->showFloor(floors_.front().floor, floors_.front().booties);
    floors_.erase(floors_.begin());
    appendSweepRow(*ScrollView, row);
    row->playeAnimation(SweepRowEntry::Tower);
}

void TowerQuickFightInfo::finish(bool withEnd) {
    runs_ = false;
    due_ = 0;
    // Without this the next tick would find the queue empty again and add another closing row.
    stop(&Self::autoShowBooty);
    btnclose->setVisible(true);
    if (!withEnd) return;
    auto* end = PveGateEndCCB::createInstance();
    end->showPlunder(false);
    end->tapped = {this, &Self::menuCallbackClose};
    appendSweepRow(*ScrollView, end);
}

void TowerQuickFightInfo::menuCallbackClose() {
    finish(false);
    dismiss();
    if (fromChoice_) mainScene().enterPvpTowerChooseLayer();
}
