// The result of a contest without its replay: what was won, or four ways to grow.
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/DoubledModes.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/contest.h"
#include "protocol/reward.h"

class ContestPvpFast_Result : public Screen<ContestPvpFast_Result, PopLayerInterface> {
public:
    void show(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE&);

private:
    void loaded() override { stronger->chosen = {this, &Self::grow}; }
    void showWinnings(int coins, const std::vector<FightBooties>&);
    void grow(Growth);
    void touchLayer() override;

    BIND(Node, NodeWin, NodeLose, mark_double)
    BIND(GetStronger, stronger)
    BoundList<Node> holders{*this, "NodeItem%d", 0, 2};
    BoundList<Sprite> icons{*this, "imgItem%dBg", 0, 2};
    BoundList<Label> names{*this, "ItemName%d", 0, 2}, counts{*this, "ItemNum%d", 0, 2};
};
SCREEN(ContestPvpFast_Result)

void GameMainScene::enterContestPvpFast_Result(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE& reply) {
    if (auto* s = pop<ContestPvpFast_Result>(1)) {
        s->show(reply);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void ContestPvpFast_Result::show(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE& reply) {
    NodeWin->setVisible(reply.fight.isWin);
    NodeLose->setVisible(!reply.fight.isWin);
    if (reply.fight.isWin) showWinnings(reply.money, reply.fight.booties);
    else stronger->setMenuShow();
}

void ContestPvpFast_Result::showWinnings(int coins, const std::vector<FightBooties>& booties) {
    std::vector<RewardItem> rewards{{.kind = uint8_t(DropKind::ContestCoins), .count = coins}};
    for (const FightBooties& booty : booties)
        if (booty.kind != DropKind::ContestCoins)
            rewards.push_back({.kind = booty.kind, .id = booty.itemId, .count = booty.count});
    const auto slot = [&](int i) {
        return RewardSlot{.holder = holders[i].get(), .icon = icons[i].get(), .count = counts[i].get(), .name = names[i].get()};
    };
    showRewards(std::array{slot(0), slot(1), slot(2)}, rewards);
    mark_double->setVisible(openOneOf(doublesContest) != 0);
}

// ---- What each tap does

void ContestPvpFast_Result::grow(Growth way) {
    dismiss();
    openScreenOf(way);
}

// The contest hides it, and asks for new opponents.
void ContestPvpFast_Result::touchLayer() {
    if (buildingOpen(Building::Contest)) mainScene().enterPvpContest(1);
}
