// The rewards of every fifth floor, each to be taken once. In the last tower the fights bring them.
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/kit/Results/SweepRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "stage/Timeline.h"

// TowerPvpDrop lists the reward floors of one tower, one card to a floor. Ordinary towers use this
// card, which compares the floor with the best climb and with what was taken, and whose button
// asks the server for the gift. The last tower uses the sweep's result card instead, which merely
// shows the rewards. setType rebuilds the list from the start, so it can be called again.
class TowerPvpDropCCB : public Screen<TowerPvpDropCCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::TakeButtonClick, "lingquBtn").timelines("Default Timeline", "effect", "pvptower");
    }
    void setData(const std::vector<RewardItem>&, int floor, int tower);

private:
    // Tower and floor are those that setData stored, so the card must be filled before its button
    // is of use.
    void TakeButtonClick() { request(STRUCT_NCS_ROLE_PVP_TOWER_GIFT{tower_, floor_}, {.once = true}); }

    int tower_ = 0, floor_ = 0;
    BIND(Label, fightTime)
    BIND(MenuItem, lingquBtn)
    BIND(Node, NodeBtn, yilingqu, compoundEffect)
    RewardPlaces gifts_{*this, 1, 5, {.holder = "nodeItem", .icon = "item%d", .count = "item%dNameNum", .name = "item%dName"}};
};
SCREEN(TowerPvpDropCCB)

class TowerPvpDrop : public Screen<TowerPvpDrop, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "miClose"); }
    void setType(int tower);

private:
    void loaded() override { setOperatorState(); }
    void addOfLast();

    BIND(NewScrollViewV2, svDropInfo)
};
SCREEN(TowerPvpDrop)

void GameMainScene::enterPvpTowerDropInfo(int tower) {
    if (auto* s = pop<TowerPvpDrop>(1, 40)) {
        s->setType(tower);
        s->setVisible(true);
    }
}

TowerPvpDrop* GameMainScene::getTowerPvpDrop() { return live<TowerPvpDrop>(); }

static std::vector<RewardItem> rewardsOf(const towers::Floor& floor) {
    std::vector<RewardItem> rewards;
    for (const int drop : floor.rewardDrops) std::ranges::copy(drops(drop), std::back_inserter(rewards));
    return rewards;
}

// What can be taken comes first, what was taken last.
void TowerPvpDrop::setType(int tower) {
    svDropInfo->clearItem();
    std::vector<towers::Floor> floors = towers::rewardFloors(tower);
    const int best = climbOf(tower).best;
    // With a best of 12, floors 5, 10 and 15, and 5 already taken, the order becomes 10, 15, 5.
    // The sort is stable, so floors of equal standing keep the order in which rewardFloors gave
    // them.
    if (tower != towers::last)
        std::ranges::stable_sort(floors, {}, [&](const towers::Floor& floor) {
            // Taken is tested first, because a taken floor is also a reached one and would
            // otherwise count as waiting.
            return isFloorTaken(tower, floor.number) ? 2 : floor.number > best ? 1 : 0;
        });
    for (const towers::Floor& floor : floors) {
        if (tower != towers::last) {
            addCell<TowerPvpDropCCB>(*svDropInfo).setData(rewardsOf(floor), floor.number, tower);
            continue;
        }
        std::vector<FightBooties> booties;
        // FightBooties takes the count before the id, so the fields cannot simply be passed on in
        // the order of a RewardItem literal.
        for (const RewardItem& reward : rewardsOf(floor)) booties.push_back({reward.kind, reward.count, reward.id});
        auto& card = addCell<PveGateQuickFightInfoCCB>(*svDropInfo);
        card.showFloor(floor.number, booties);
        card.playeAnimation(SweepRowEntry::Tower);
    }
    svDropInfo->alignItemsVertically(0);
}

void TowerPvpDropCCB::setData(const std::vector<RewardItem>& rewards, int floor, int tower) {
    tower_ = tower;
    floor_ = floor;
    fightTime->setString("%d", floor);
    gifts_.show(rewards, {.count = "x%d"});

    // Three states follow: not reached shows a disabled button, reached but not taken an enabled
    // one, and taken hides the button's node in favour of yilingqu.
    const bool reached = climbOf(tower).best >= floor, taken = isFloorTaken(tower, floor);
    compoundEffect->setVisible(reached);
    lingquBtn->setEnabled(reached);
    NodeBtn->setVisible(!taken);
    yilingqu->setVisible(taken);
    if (auto* player = stage::timelineOf(this)) player->run("pvptower");
}
