// The growth fund: joined once for money, it pays ingots at each of its levels.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/MoneyItems.h"
#include "protocol/event.h"

// Lists the fund's levels with their ingots and lets the player join by payment or claim a level.
// Opening the panel builds one cell for each table row, and a cell asks Role how its level stands.
// A claim goes out from the cell, and the answer arrives in showIngots(), apart from the panel.
// Whether the player has joined is read from the role each time and stored nowhere here.
static bool hasJoined() { return role<RoleEvents>().activityBlock.growthPlan; }

// One level.
class Activity_cz_CCB : public Screen<Activity_cz_CCB> {
public:
    static void describe(Spec& s) { s.click("lingquBtnClick", &Self::lingquBtnClick, "lingquBtn"); }

    void setData(const ActivityChengZhangJiJinTableData& step) {
        constexpr int claimable = 0, taken = 2;
        // level_ is set within the call, so the level whose state is drawn is also the one that
        // lingquBtnClick() claims.
        const int state = Role::self()->isActivityChengZhangState(level_ = step.level);
        needLevel->setString("%d", step.level);
        title->setString("%d", step.ingots);
        // Any state other than 0 and 2 leaves the button disabled and both marks hidden: state 1,
        // for example, shows just the level and its ingots.
        lingquBtn->setEnabled(state == claimable);
        mark_effect->setVisible(state == claimable);
        yilingquLabel->setVisible(state == taken);
        initItemIconWithID(*icon, ingotItem);
        icon->setScale(0.85f);
    }

private:
    void lingquBtnClick() { request(STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_REQUEST{level_}, {.once = true}); }

    int level_ = 0;
    BIND(Sprite, icon)
    BIND(MenuItem, lingquBtn)
    BIND(Node, mark_effect, yilingquLabel)
    BIND(Label, needLevel, title)
};
SCREEN(Activity_cz_CCB)

class Activity_chengzhangCCB : public Screen<Activity_chengzhangCCB>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("buyBtnClick", &Self::buyBtnClick, "buyBtn").click("rechargeBtnClick", &Self::rechargeBtnClick, "rechargeBtn");
    }

private:
    void open(ActivityChooseCCB_Type) override { updateUI(); }
    void redraw() override {
        // The place is read before the list is filled again and put back afterwards; otherwise a
        // redraw could move the player away from the level being looked at.
        const Point place = list->getContentOffset();
        updateUI();
        list->setContentOffsetNew(place);
    }

    void updateUI() {
        // The table is a map, so each entry is a pair whose second part points to the row;
        // setData() cannot be passed directly.
        const auto fill = [](Activity_cz_CCB& cell, const auto& row) { cell.setData(*row.second); };
        fillList<Activity_cz_CCB>(*list, ActivityChengZhangJiJinTableData::dataMap, fill, {.flow = Flow::Across});
        goumaiLabel->setVisible(!hasJoined());
        yigoumaiLabel->setVisible(hasJoined());
        buyBtn->setEnabled(!hasJoined());
    }

    void buyBtnClick() {
        // Asked again at the tap, because the button was enabled or disabled at the last
        // updateUI() and the player may have joined since.
        if (hasJoined()) toast("CHENGZHANGJIHUA_ALREADY_IN");
        else doBuy(growthFundKind);
    }
    void rechargeBtnClick() { mainScene().enterMallRecharge(true); }

    BIND(MenuItem, buyBtn)
    BIND(Node, goumaiLabel, yigoumaiLabel)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_chengzhangCCB)

// A refusal has the amount 0.
static void showIngots(const STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_RESPONSE& r) {
    // Only the amount is read from the answer, so kind and item are added here to make a reward
    // the prompt can show.
    if (r.amount > 0) mainScene().enterGiftBagPrompt({{.kind = DropKind::Ingots, .id = ingotItem, .count = r.amount}});
}

static const HubPanels panels{{HubEntry::GrowthPlan, newPanel<Activity_chengzhangCCB>}};
static const SceneRows shown{showIngots};
