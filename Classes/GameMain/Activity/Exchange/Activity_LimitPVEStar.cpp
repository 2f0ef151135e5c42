// The race for campaign stars, with what each rank brings. And the days of duels, whose panel only tells about them.
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/names/HubEntry.h"

// Shows the player's rank by campaign stars beside nine tiers of prizes, and registers a second
// panel that has no behaviour of its own. The prizes come from the tables and are drawn in loaded,
// while the rank is read from RoleCampaign whenever the panel is opened or redrawn. A tap on a
// prize looks up the same table row again.
class Activity_LimitPVEStar : public Screen<Activity_LimitPVEStar>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("GoRankbtn", &Self::showRanking, "GoRank").clickEach("Reward%dBtnClick", 1, tiers, &Self::showItem);
    }

private:
    // Tiers count from 1 in the table and in the button names, but the bound lists are indexed
    // from 0, so tier 9 uses index 8.
    static constexpr int tiers = 9;

    void loaded() override;
    void open(ActivityChooseCCB_Type) override { showOwnRank(); }
    void redraw() override { showOwnRank(); }
    void showOwnRank() { lblMyRank->setString(rankText(role<RoleCampaign>().pveStars.rank)); }
    void showRanking() {
        constexpr int byStars = 1;
        mainScene().enterRankList(byStars);
    }
    void showItem(int tier);

    BIND(MenuItem, GoRank)
    BIND(Label, lblMyRank)
    BoundList<Label> lblNum{*this, "lblNum%d", 1, tiers};
    BoundList<Sprite> spItem{*this, "spItem%d", 1, tiers};
    BoundList<Node> spTitle{*this, "spTitle%d", 1, tiers};
};
SCREEN(Activity_LimitPVEStar)

class Activity_PKpvp : public Screen<Activity_PKpvp>, public HubPanel {};
SCREEN(Activity_PKpvp)

static const HubPanels panels{{HubEntry::CampaignStars, newPanel<Activity_LimitPVEStar>},
                              {HubEntry::Duels, newPanel<Activity_PKpvp>}};

// Gives the first reward of the tier's row, or null if there is no row or it has no rewards. The
// pointer leads into the table's own data and must not be freed.
static const rewardStu* prizeOf(int tier) {
    const auto* row = ActivityPveStarRankTableData::getById(tier);
    return row && !row->rewards.empty() ? &row->rewards.front() : nullptr;
}

void Activity_LimitPVEStar::loaded() {
    for (int tier = 1; tier <= tiers; ++tier) {
        const auto* row = ActivityPveStarRankTableData::getById(tier);
        // A tier without a row is passed over, and its widgets stay as the layout has them.
        if (!row) continue;
        // A title of 0 or less means that the tier brings none, so its sprite is hidden instead of
        // being given a picture.
        spTitle[tier - 1]->setVisible(row->title > 0);
        if (row->title > 0) showTitleById(*spTitle[tier - 1], row->title);
        if (const rewardStu* prize = prizeOf(tier)) {
            initItemIconWithID(*spItem[tier - 1], prize->id);
            lblNum[tier - 1]->setString("%d", prize->count);
        }
    }
}

void Activity_LimitPVEStar::showItem(int tier) {
    // A tier without a prize ignores the tap.
    if (const rewardStu* prize = prizeOf(tier)) mainScene().enterItemInfo(prize->id, 1, 1);
}
