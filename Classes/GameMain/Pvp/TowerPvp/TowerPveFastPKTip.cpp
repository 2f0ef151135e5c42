// Asks before a sweep, and shows what the floor on which the player stands gives then.
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"

// The dialog is filled by setData before it becomes visible. setData merges the sweep drops of the
// given floor into one grid and keeps the tower, which the OK tap passes to askForSweep. Closing
// by the other button sends nothing.
class TowerPveFastPKTip : public Screen<TowerPveFastPKTip, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss).click("menuCallbackOk", &Self::menuCallbackOk); }
    void setData(int tower, int floor);

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackOk();

    int tower_ = 0;
    BIND(Label, lblFloor)
    BIND(NewScrollViewV2, list)
};
SCREEN(TowerPveFastPKTip)

void GameMainScene::enterPvpTowerSaoDangLayer(int tower, int floor) {
    if (auto* s = pop<TowerPveFastPKTip>(1)) {
        s->setData(tower, floor);
        s->setVisible(true);
    }
}

void TowerPveFastPKTip::setData(int tower, int floor) {
    tower_ = tower;
    lblFloor->setString("%d", floor);
    std::vector<RewardItem> rewards;
    // A floor can name several drops, each with several rewards; they are appended in order, and
    // equal items are not added together.
    for (const int drop : towers::floorOf(tower, floor).sweepDrops) std::ranges::copy(drops(drop), std::back_inserter(rewards));
    const auto show = [](CommCell_item& cell, const RewardItem& reward) { cell.setInfo(reward, false); };
    fillList<CommCell_item>(*list, rewards, show, {.flow = Flow::Grid, .gap = 10, .columns = 4});
}

void TowerPveFastPKTip::menuCallbackOk() {
    // Nothing is granted here, so the dialog can close without waiting.
    askForSweep(*this, tower_);    // the hub gets the answer
    dismiss();
}
