// What a chest, a drop or a tribute offering can hold, four to a row.
#include "Classes/GameMain/kit/Items/ItemCells.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/Page.h"

// The shared body of both dialogs: a scrolling grid, filled anew by each showRewards. A subclass
// supplies the close handler in describe and turns its own data into RewardItems.
template<class S> class RewardsDialog : public Screen<S, PopLayerInterface> {
protected:
    void showRewards(const std::vector<RewardItem>& rewards) {
        const auto fill = [](CommCell_item& cell, const RewardItem& reward) { cell.setInfo(reward, false); };
        fillList<CommCell_item>(*list, rewards, fill, {.flow = Flow::Grid, .columns = 4});
        this->setVisible(true);
    }

private:
    void loaded() override { this->setOperatorState(); }

    BIND(NewScrollViewV2, list)
};

class AssociationBeastRewardCheck : public RewardsDialog<AssociationBeastRewardCheck> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss); }
    void showByRewardItems(const std::vector<RewardItem>& rewards, int title) {
        // Title 0 shows the first heading and 1 the second; any other number shows neither.
        Title1->setVisible(title == 0);
        Title2->setVisible(title == 1);
        showRewards(rewards);
    }

private:
    BIND(Node, Title1, Title2)
};
SCREEN(AssociationBeastRewardCheck)

static constexpr int listMark = 77;

void GameMainScene::enterShowByRwardItems(const std::vector<RewardItem>& rewards, int title) {
    // On these three pages the dialog is opened with 2 as pop's first argument, elsewhere with 1.
    const bool overADialog = m_nLayerState == Page::Campaign || m_nLayerState == Page::Tasks || m_nLayerState == Page::TimeHero;
    if (auto* s = pop<AssociationBeastRewardCheck>(overADialog ? 2 : 1, listMark)) s->showByRewardItems(rewards, title);
}

// Turns the drop id into its list of rewards and then takes the same path as a ready list. Step
// boxes that can't be opened come in here.
void GameMainScene::enterShowDropId(int dropId, int title) { enterShowByRwardItems(drops(dropId), title); }

class CommRewardLayer : public RewardsDialog<CommRewardLayer> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss); }
    void show(int offeringId) {
        // An offering without a row leaves this empty, and the dialog then opens with an empty
        // grid.
        std::vector<RewardItem> rewards;    // without counts: they grow with what is offered
        // All rewards of all kinds are listed in the order of the table; only kind and id are
        // filled in.
        if (const GongPinTableData* offering = GongPinTableData::getById(offeringId))
            for (const GongPinReward& reward : offering->rewards)
                rewards.push_back({.kind = uint8_t(reward.type), .id = reward.itemId});
        showRewards(rewards);
    }
};
SCREEN(CommRewardLayer)

void GameMainScene::enterCommRewardLayer(int offeringId) {
    if (auto* s = pop<CommRewardLayer>(1)) s->show(offeringId);
}
