// What the knock-out pays: a line for the champion, and one for each round in which a player can go out.
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/StaticData/ItemTables.h"

using namespace championship;

// loaded fills the whole table once from static data; only the champion's prizes depend on the
// model, by the division of the bracket.
class PvpTopBattleRewardLayer : public Screen<PvpTopBattleRewardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::closeHandler); }

private:
    // Cells in each line; loaded also uses it to work out how many stay empty.
    static constexpr int shown = 4;

    void loaded() override;
    void closeHandler() { dismiss(); }

    // From the champion's line down.
    BoundList<CommItemCCB> lines[rounds + 1] = {{*this, "rankGift1_%d", 1, shown}, {*this, "rankGift2_%d", 1, shown},
                                                {*this, "rankGift3_%d", 1, shown}, {*this, "rankGift4_%d", 1, shown},
                                                {*this, "rankGift5_%d", 1, shown}, {*this, "rankGift6_%d", 1, shown},
                                                {*this, "rankGift7_%d", 1, shown}};
};
SCREEN(PvpTopBattleRewardLayer)

void GameMainScene::enterPvpTopBattleGiftLayer() {
    if (auto* s = pop<PvpTopBattleRewardLayer>(1)) s->setVisible(true);
}

// The item ids with their counts.
static std::vector<std::pair<int, int>> rewardsFor(int wins) {
    std::vector<std::pair<int, int>> items;
    const auto* division = CrossZhengBaSaiQuTableData::getById(model().bracket.area);
    // The champion alone gets the division's prizes, one of each, ahead of what his round drops.
    // An unknown division just leaves them out.
    if (wins == rounds && division)
        for (const int prize : division->prizes) items.emplace_back(prize, 1);
    // Rows are keyed by the number of wins. Without a row nothing is added, and a reward that
    // itemOf can't resolve is skipped.
    if (const auto* row = CrossZhengBaRoundTableData::getById(wins))
        for (const RewardItem& reward : drops(row->drop))
            if (const ItemTableData* item = itemOf(reward)) items.emplace_back(item->id, reward.count);
    return items;
}

// They stand at the right.
void PvpTopBattleRewardLayer::loaded() {
    setOperatorState();
    // Wins count up while lines run down from the champion: wins == rounds fills lines[0], and 0
    // wins the last line.
    for (int wins = 0; wins <= rounds; ++wins) {
        const auto items = rewardsFor(wins);
        // Two items give empty = 2, so cells 0 and 1 are hidden and cells 2 and 3 take items 0 and
        // 1. Of six items the first four are shown; tellOfHiddenRewards is given the full number.
        const int count = std::min(int(items.size()), shown), empty = shown - count;
        const BoundList<CommItemCCB>& cells = lines[rounds - wins];
        tellOfHiddenRewards(items.size(), shown, cells[0].get());
        for (int i = 0; i < shown; ++i) {
            cells[i]->setVisible(i >= empty);
            if (i < empty) continue;
            const auto& [item, number] = items[size_t(i - empty)];
            cells[i]->setData(item, number);
        }
    }
}
