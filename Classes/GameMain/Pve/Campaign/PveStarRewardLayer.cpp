// The first two things in one of a campaign's boxes. Any tap sends them flying. No button leads here.
#include "Classes/GameMain/Pve/Campaign/ChoosePveLayer.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"

class PveStarRewardLayer : public Screen<PveStarRewardLayer, PopLayerInterface> {
public:
    void setStar(int campaign, int tier);

private:
    void loaded() override;
    void touchLayer() override;

    static constexpr int places = 2;
    // The index is the place on the screen, so touchLayer can pair each id with its picture.
    std::vector<int> itemIds_;
    // Where the first place stands in the layout. setStar counts from here, so a repeated call
    // doesn't push it further each time.
    float firstX_ = 0;
    BIND(Label, DropValue01)
    BoundList<Node> node{*this, "node%d", 1, places};
    BoundList<Sprite> imgItem{*this, "imgItem%d", 1, places};
    BoundList<Label> ItemName{*this, "ItemName%d", 1, places};
};
SCREEN(PveStarRewardLayer)

void GameMainScene::enterPveStarReward(int campaignId, int tier) {
    if (auto* s = pop<PveStarRewardLayer>(1, 92)) {
        s->setVisible(true);
        s->setStar(campaignId, tier);
    }
}

void PveStarRewardLayer::loaded() {
    setOperatorState();
    firstX_ = node[0]->getPositionX();
}

void PveStarRewardLayer::setStar(int campaign, int tier) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    // Tiers count from 1: with three boxes, 1 to 3 pass, and the index below is one less.
    if (!row || tier < 1 || tier > int(row->starBoxDrops.size())) return;
    const std::vector<RewardItem> rewards = drops(row->starBoxDrops[size_t(tier - 1)], places);
    // Leaving here keeps itemIds_ as it was; on a fresh screen it is empty, and a tap then just
    // closes.
    if (rewards.empty()) return;
    DropValue01->setString("%d", starsIn(campaign, false));
    // A single reward moves 60 to the right of the recorded spot, and the second place is hidden.
    node[0]->setPositionX(firstX_ + (rewards.size() == 1 ? 60 : 0));
    node[1]->setVisible(rewards.size() > 1);
    itemIds_.clear();
    for (const RewardItem& reward : rewards) {
        const int place = int(itemIds_.size());
        const ItemTableData* item = itemOf(reward);
        // An id without a table row still takes its place in the vector. If it were skipped, the
        // next reward would land on the wrong picture.
        itemIds_.push_back(item ? item->id : reward.id);
        if (!item) continue;
        initItemIconWithID(*imgItem[place], item->id);
        ItemName[place]->setString("%s x%d", item->name, reward.count);
    }
}

void PveStarRewardLayer::touchLayer() {
    // The starting points are read from the pictures, so the flights are set off before the screen
    // is dismissed.
    for (int place = 0; place < int(itemIds_.size()); ++place)
        mainScene().flyAnimation_RewardItem({.kind = uint8_t(int(DropKind::Item)), .id = itemIds_[size_t(place)]},
                                            imgItem[place]->convertToWorldSpaceAR({0, 0}));
    dismiss();
    // Comes last, after the screen has been dismissed.
    onClosePveRewardLayer();
}
