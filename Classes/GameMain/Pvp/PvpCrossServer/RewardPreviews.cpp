// What the ranks earn, and the player's own: of the score fights, and of the final ladder. No button leads to the latter.
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"

// One rank of the first three, with the title that it brings, or a band.
class PreviewRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&) {}
    void setData(const RankBand&, const RankPrize* title);    // the first three have one

private:
    BIND(Label, lblRank, lblTitle)
    BIND(Node, nodeBestThree, nodeOther)
    BIND(Sprite, spTitile)
    RewardPlaces best{*this, 1, 3, {.icon = "spItem", .count = "lblCount", .name = "lblItem", .button = "miItem"}};
    // Two sets of three places, each in its own part of the layout. setData fills only the set
    // whose node it shows.
    RewardPlaces others{
        *this, 1, 3, {.icon = "spOtherItem", .count = "lblOtherCount", .name = "lblOtherItem", .button = "miOtherItem"}};
};

struct PvpTopPreviewCCB : Screen<PvpTopPreviewCCB, PreviewRow> {};
SCREEN(PvpTopPreviewCCB)
struct PvpPeakPreviewCCB : Screen<PvpPeakPreviewCCB, PreviewRow> {
    // Names the file of the other row, so both lists share one layout and the names bound in
    // PreviewRow have to exist only there.
    static void describe(Spec& s) { s.file("PvpTopPreviewCCB"); }
};
SCREEN(PvpPeakPreviewCCB)

class PvpPeakPreviewLayer : public Screen<PvpPeakPreviewLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose); }
    void setData(int rank);

protected:
    void loaded() override;
    // Virtual because loaded() calls it: a derived preview replaces the tables and the treatment
    // of the rewards, and keeps the rest.
    virtual void showBands();

    BIND(Label, lblRank)
    BIND(NewScrollViewV2, svItem)

private:
    void menuCallbackClose() { dismiss(); }
};
SCREEN(PvpPeakPreviewLayer)

class PvpTopPreviewLayer : public Screen<PvpTopPreviewLayer, PvpPeakPreviewLayer> {
    void showBands() override;
};
SCREEN(PvpTopPreviewLayer)

void GameMainScene::enterPvpPeakPreviewLayer(int rank) {
    if (auto* s = pop<PvpPeakPreviewLayer>(1, 123)) {
        s->setData(rank);
        s->setVisible(true);
    }
}

void GameMainScene::enterPvpTopPreviewLayer() {
    if (auto* s = pop<PvpTopPreviewLayer>(1, 1050)) {
        // The rank comes from the ladder data stored last, whereas the preview of the score fights
        // gets it from its caller.
        s->setData(role<RoleLadders>().finalLadder.ownRank);
        s->setVisible(true);
    }
}

// ---- How they draw themselves

void PvpPeakPreviewLayer::loaded() {
    setOperatorState();
    // The bands are the same for every player, so they are filled once on loading. setData writes
    // only the player's own rank and can be called again without touching the list.
    showBands();
}

void PvpPeakPreviewLayer::setData(int rank) { lblRank->setString(textOf("PVPCS_SCORE_MY_RANK", rankText(rank))); }

// Of other kinds this one knows nothing.
void PvpPeakPreviewLayer::showBands() {
    // The band is taken by value, so its rewards can be changed for display without altering the
    // list that it came from.
    const auto fill = [](PvpPeakPreviewCCB& row, RankBand band) {
        static constexpr DROP_TYPE known[] = {DropKind::Experience, DropKind::Silver, DropKind::Item, DropKind::Ingots,
                                              DropKind::Merit};
        // Rewards of kinds not listed above are removed before the row sees them, so they can't
        // take up one of its three places.
        std::erase_if(band.rewards,
                      [](const RewardItem& r) { return !std::ranges::count(known, int(r.kind), &DROP_TYPE::value); });
        // The title is looked up by the last rank of the band. For a band of 4 to 10 it asks for
        // 10, and where there is no entry the row gets null and shows no title.
        row.setData(band, CrossPvpBeforeThreeRewardTableData::getById(band.to));
    };
    fillList<PvpPeakPreviewCCB>(*svItem, rankBands<CrossPvpRankRewardTableData>(), fill);
}

// This one takes them for items.
void PvpTopPreviewLayer::showBands() {
    const auto fill = [](PvpTopPreviewCCB& row, RankBand band) {
        // A reward with an id is shown as an item whatever kind its table gives. One without an
        // id, such as a plain amount, keeps its kind.
        for (RewardItem& reward : band.rewards)
            if (reward.id > 0) reward.kind = uint8_t(DropKind::Item);
        row.setData(band, CrossFinalBeforeThreeRewardTableData::getById(band.to));
    };
    fillList<PvpTopPreviewCCB>(*svItem, rankBands<CrossFinalRankRewardTableData>(), fill);
}

void PreviewRow::setData(const RankBand& band, const RankPrize* prize) {
    constexpr int withTitles = 3;
    // The last rank decides: a band of 3 to 3 uses the large places, one of 4 to 10 the others.
    const bool top = band.to <= withTitles;
    nodeBestThree->setVisible(top);
    nodeOther->setVisible(!top);
    // A single rank is named alone, so 5 to 5 gives just 5, while 6 to 10 names both ends. The
    // first three are named by their last rank.
    lblRank->setString(top || band.from == band.to ? textOf("PVP_TOP_RANK", band.to)
                                                   : textOf("PVPCS_SCORE_RANK_REWARD", band.from, band.to));
    (top ? best : others).show(band.rewards);
    // Both the prize and its item may be missing. Label and picture then stay as they were.
    if (const ItemTableData* title = prize ? ItemTableData::getById(prize->item) : nullptr) {
        lblTitle->setString(title->name);
        lblTitle->setColor(getItemColorByQuality(title->quality));
        spTitile->initWithFile(title->icon);
    }
}
