// The arena's rules, with what the player's rank and every band of ranks earn each day.
#include "Classes/FightPVP/Arena/arena.h"

#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/names/DropKind.h"

namespace {

// Of several rewards of one kind, the last counts.
struct AmountsView {
    // Finds the labels by name on the screen it is given. The popup and the list's rows both own
    // one, so both layouts must have these three names.
    explicit AmountsView(ScreenCore& s) : items(s, "rewardItemNum"), silver(s, "rewardYinbiNum"), ingots(s, "rewardJinbiNum") {}

    void show(int arenaLevel, int rank) const {
        std::map<int, int> counts;
        for (const RewardItem& reward : arena::rewardsOf(arenaLevel, rank)) counts[reward.kind] = reward.count;
        // Indexing the map adds a missing kind with 0, so a rank that earns only silver shows 0
        // items and 0 ingots. A label is never left with an older amount.
        items->setString("%d", counts[DropKind::Item]);
        silver->setString("%d", counts[DropKind::Silver]);
        ingots->setString("%d", counts[DropKind::Ingots]);
    }

    Bound<Label> items, silver, ingots;
};

}    // namespace

class PvpJJCgzCCB : public Screen<PvpJJCgzCCB> {
public:
    void setRank(int arenaLevel, const arena::Band& band) {
        rankLabel->setString(band.text());
        // The rewards are looked up by the band's last rank, which is the one that its table row
        // holds: the band 4-10 asks for rank 10.
        amounts.show(arenaLevel, band.to);
    }

private:
    BIND(Label, rankLabel)
    AmountsView amounts{*this};
};
SCREEN(PvpJJCgzCCB)

class PvpJJCgz : public Screen<PvpJJCgz, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick, "close"); }
    void show(int arenaLevel, int rank, int best);

private:
    void loaded() override { setOperatorState(); }
    void closeClick() { dismiss(); }

    BIND(Label, bestRank, currentRank)
    BIND(NewScrollViewV2, list)
    BIND(Node, earns)
    AmountsView amounts{*this};
};
SCREEN(PvpJJCgz)

void GameMainScene::enterPVPJJCgz(int level, int rank, int bestRank) {
    if (auto* s = pop<PvpJJCgz>(1, 4)) {
        s->show(level, rank, bestRank);
        s->setVisible(true);
    }
}

void PvpJJCgz::show(int arenaLevel, int rank, int best) {
    bestRank->setString(rankText(best));
    currentRank->setString(rankText(rank));
    // A rank below 1 earns nothing in rewardsOf, so a player without a rank doesn't see this part.
    // The next line still writes its labels, as zeros.
    earns->setVisible(!arena::rewardsOf(arenaLevel, rank).empty());
    amounts.show(arenaLevel, rank);
    // The callback holds its own copy of the level, so it doesn't depend on this call's variables.
    fillList<PvpJJCgzCCB>(*list, arena::bands(arenaLevel),
                          [=](PvpJJCgzCCB& row, const arena::Band& band) { row.setRank(arenaLevel, band); });
}
