// What a place among those with the most flowers earns.
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/MoneyItems.h"
#include "protocol/reward.h"

class FriendFlowerRankBox : public Screen<FriendFlowerRankBox, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::close, "closeBtn"); }
    void show(int rank);

private:
    void close() { dismiss(); }

    BIND(Label, lblRank)
    BIND(CommCell_item, item1_1, item1_2, item2_1)
    BIND(Node, Node1st)
};
SCREEN(FriendFlowerRankBox)

void GameMainScene::enterFlowerBox(int rank) {
    if (auto* s = showLocked<FriendFlowerRankBox>(1, 84)) s->show(rank);
}

// Wraps an id and a count as a reward, since the cell takes nothing simpler.
static void showItem(CommCell_item& cell, int itemId, int count) {
    RewardItem reward;
    reward.kind = DropKind::Item;
    reward.id = itemId;
    reward.count = count;
    cell.setInfo(reward, false);
}

// The rank counts from 0, so the label shows one more. Every place gets ingots, but only the first
// two get a crown.
void FriendFlowerRankBox::show(int rank) {
    constexpr int firstCrown = 900103, guildCoins = 150;    // the second place's crown has the next id
    Node1st->setVisible(rank == 0);
    // Widened before the addition, which could otherwise overflow an int.
    lblRank->setString("%d", int64_t(rank) + 1);
    showItem(*item1_1, ingotItem, RoleAssist::getFlowerRankReward(rank));
    const bool crowned = rank == 0 || rank == 1;
    item1_2->setVisible(crowned);
    if (!crowned) return;
    // The rank is the offset to the crown's id: 0 gives 900103 and 1 gives 900104. This holds only
    // because other ranks have already returned.
    showItem(*item1_2, firstCrown + rank, 1);
    showItem(*item2_1, guildCoins, RoleAssist::getFamilyFlowerRankReward(rank));
}
