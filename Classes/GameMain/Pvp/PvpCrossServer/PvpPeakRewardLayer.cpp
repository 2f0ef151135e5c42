// Merit for the victories of a week: one milestone after the other.
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/reward.h"

// Lists the milestones of the table that are not yet in scoreRewardsTaken and lets the player take
// those his victories have reached. A row sends the request with its own milestone in it, and the
// layer gets the reply together with that request, which tells it what was paid. On success it
// lets the reward fly from the row, notes the milestone and builds the list again, in that order.
class PvpPeakRewardCCB : public Screen<PvpPeakRewardCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackTake", &Self::menuCallbackTake, "miTake"); }
    void setData(const PvpCrossSvrWuxunTableData& row, int wins);
    Point iconPos() const { return miIcon->convertToWorldSpaceAR({}); }
    int milestone() const { return milestone_; }

private:
    void menuCallbackTake() { request(STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST{milestone_}, {.wait = true, .once = true}); }

    int milestone_ = 0;
    BIND(Label, lblWinCount, lblWuXun)
    BIND(Sprite, miIcon)
    BIND(MenuItem, miTake)
};
SCREEN(PvpPeakRewardCCB)

class PvpPeakRewardLayer : public Screen<PvpPeakRewardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose).reply(&Self::taken); }
    void setData(int wins);

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackClose() { dismiss(); }
    void taken(const STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE&, const STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST& asked);

    int wins_ = 0;
    // Weak, so this list does not keep cells alive; taken() tests each one before reading it.
    std::vector<Weak<PvpPeakRewardCCB>> rows_;
    BIND(NewScrollViewV2, svItem)
    BIND(Label, lblWinCount)
};
SCREEN(PvpPeakRewardLayer)

void GameMainScene::enterPvpPeakRewardLayer(int wins) {
    if (auto* s = pop<PvpPeakRewardLayer>(1, 120)) {
        s->setData(wins);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void PvpPeakRewardLayer::setData(int wins) {
    // Kept so that taken() can build the list again with the same count.
    wins_ = wins;
    lblWinCount->setString("%d", wins);
    svItem->clearItem();
    // Emptied together with the scroll view, so that it holds only the cells of the present
    // drawing.
    rows_.clear();
    for (const auto& [milestone, row] : PvpCrossSvrWuxunTableData::dataMap) {
        if (std::ranges::count(role<RoleLadders>().scoreRewardsTaken, milestone)) continue;
        PvpPeakRewardCCB& cell = addCell<PvpPeakRewardCCB>(*svItem);
        cell.setData(*row, wins);
        rows_.emplace_back(&cell);
    }
    svItem->align({});
}

void PvpPeakRewardCCB::setData(const PvpCrossSvrWuxunTableData& row, int wins) {
    milestone_ = row.id;
    lblWinCount->setString("%d", row.id);
    lblWuXun->setString("%d", row.reward);
    // The id of a table row is itself the number of victories needed: the row with id 10 can be
    // taken with 10 wins, but not with 9.
    miTake->setEnabled(wins >= row.id);
}

// ---- What the reply does

void PvpPeakRewardLayer::taken(const STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_RESPONSE& r,
                               const STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST& asked) {
    constexpr int meritItem = 900112;
    // A refusal closes the dialog and leaves scoreRewardsTaken as it is, so the milestone is
    // listed again next time.
    if (!r.success) {
        toast("PVPCS_WUXUN_REWARD_ERROR");
        return dismiss();
    }
    // Must run before setData(), which clears rows_ and with it the place from which the icon
    // starts.
    for (const auto& row : rows_)
        if (row && row->milestone() == asked.id)
            mainScene().flyAnimation_RewardItem({.kind = uint8_t(int(DropKind::Merit)), .id = meritItem, .count = 1},
                                                row->iconPos());
    // Must also come before setData(), which skips the milestones it finds here; otherwise the row
    // just paid would be listed again.
    role<RoleLadders>().scoreRewardsTaken.push_back(asked.id);
    setData(wins_);
    toast("PVE_BONUS_SUCCEED");
}
