// A ranking of lords, whose second tab lists what the ranks earn. Below both stands the player himself.
#pragma once

#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/Pvp/self.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/widgets/Menus.h"

// Handles the tabs, the reward list and the player's own line. A derived screen supplies the bands
// and fills the ranking; First and Other are the row classes that addRanked chooses between by
// rank.
template<class First, class Other> class BandRanking : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &BandRanking::closeClick, "close")
            .click("togetherClick", &BandRanking::choose, "togetherBtn", Ranking)
            .click("logClick", &BandRanking::choose, {}, Rewards);
    }

protected:
    enum Tab { Ranking, Rewards };

    // Used for the second tab and for the player's own prizes, so it must be ready before showSelf
    // is called.
    virtual std::vector<RankBand> bands() const = 0;
    virtual void showRanking() = 0;    // the first tab; its list is empty

    void loaded() override { setOperatorState(); }
    void choose(int tab);
    template<class F> void addRow(int rank, F fill) { addRanked<First, Other>(*list, rank, fill); }
    void showSelf(int rank, const OwnEntry&, const BoundList<CommItemCCB>& prizes);

    int tab_ = Ranking;
    BIND(NewScrollViewV2, list)
    BIND(Node, NullTip, nodeMyRank)

private:
    void closeClick() { dismiss(); }

    BIND(Label, playerRank, lblGiftRank)
    BIND(Node, NodeRank, NodeGift)
    BIND(MenuBiaoQian, tabs)
};

// Brings both tabs to a clean state before filling one: the hint is hidden and the list emptied,
// so showRanking may add rows at once and show the hint if it has none.
template<class First, class Other> void BandRanking<First, Other>::choose(int tab) {
    tab_ = tab;
    tabs->defaultSelect(tab, false);
    NodeRank->setVisible(tab == Ranking);
    NodeGift->setVisible(tab == Rewards);
    NullTip->setVisible(false);
    list->clearItem();
    // Returns without aligning, so showRanking has to align the list itself once its rows are in.
    if (tab == Ranking) return showRanking();
    // A band is placed by its last rank: one for ranks 4 to 10 is added as 10.
    for (const RankBand& band : bands()) addRow(band.to, [&](auto& row) { row.setRewardData(band); });
    list->align({});
}

template<class First, class Other>
void BandRanking<First, Other>::showSelf(int rank, const OwnEntry& own, const BoundList<CommItemCCB>& prizes) {
    own.show();
    playerRank->setString(rankText(rank));
    // The rank is written for both tabs at once, so a change of tab only has to switch the nodes.
    lblGiftRank->setString(rankText(rank));
    showInCells(prizes, rewardsOfRank(bands(), rank));
    nodeMyRank->setVisible(true);
}
