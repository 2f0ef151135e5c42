// The way to the oracle: talismans for what the player recharges.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Draws/Divination/divination.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"

// Shows the talisman tiers as a hub panel, with the recharge progress above a list that has one
// row screen for each tier. Panel and rows both read the tier states held in the role. Opening the
// panel runs refreshDivineData, which draws from those states, or asks for them and returns while
// there are none; a later accepted reply runs it again. A tap on a row's button checks the state
// once more and sends the request, while the answer is heard by the panel, not by the row.
enum TierState { BelowThreshold = 1, Ready, Received };
using TalismanTier = std::pair<int, int>;    // its row, and its state

// Returns a reference into the role's own data, so each call sees the latest states and nothing
// here has to be kept in step.
static const std::map<int, int>& tierStates() { return role<RoleDrawEvents>().divineTierStates; }

// Those that were received come last.
static std::vector<TalismanTier> tiersInOrder() {
    // The map hands its entries over by ascending tier id, and this is the order that the stable
    // sort below keeps within each group.
    std::vector<TalismanTier> tiers(tierStates().begin(), tierStates().end());
    // The projection sorts false before true. With tier 1 Received, 2 Ready and 3 BelowThreshold
    // the list becomes 2, 3, 1.
    std::ranges::stable_sort(tiers, {}, [](const TalismanTier& tier) { return tier.second == Received; });
    return tiers;
}

// ================================================================ A tier

class Activity_HeroDivineLayerCCB : public Screen<Activity_HeroDivineLayerCCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::TakeButtonClick, "lingquBtn")
            .click("menuCallbackDice", &Self::menuCallbackDice, "spItem");
    }
    void setData(const TalismanTier&);

private:
    void TakeButtonClick();
    void menuCallbackDice() {
        if (divination::stillRuns()) mainScene().enterItemInfo(divination::talisman, 1, 1);
    }

    // Set by setData and sent with the take request; only the id is kept, because the state can
    // change while the row is on screen.
    int tier_ = 0;
    BIND(Label, condition, Num, lblItem)
    BIND(Node, lingqu, yilingqu, compoundEffect)
    BIND(MenuItemImage, spItem)
    BIND(MenuItem, lingquBtn)
};
SCREEN(Activity_HeroDivineLayerCCB)

void Activity_HeroDivineLayerCCB::setData(const TalismanTier& tier) {
    tier_ = tier.first;
    const BuGuaFuTableData* row = BuGuaFuTableData::getById(tier_);
    if (!row) return;
    // A threshold of zero marks a tier that needs no recharge, so it gets a caption without an
    // amount.
    condition->setString(row->recharge ? textOf("ACTIVITY_BUGUAFU", row->recharge) : textOf("BUGUAFU_RECEIVE_MIANFEI"));
    Num->setString("x%d", row->count);
    if (const ItemTableData* item = ItemTableData::getById(divination::talisman)) {
        dressButtonAsItem(*spItem, item->id);
        lblItem->setString(item->name);
    }
    // Received swaps the button for yilingqu. BelowThreshold keeps the button in sight but
    // disabled, and Ready enables it and adds the effect.
    lingqu->setVisible(tier.second != Received);
    lingquBtn->setVisible(tier.second != Received);
    lingquBtn->setEnabled(tier.second == Ready);
    yilingqu->setVisible(tier.second == Received);
    compoundEffect->setVisible(tier.second == Ready);
}

void Activity_HeroDivineLayerCCB::TakeButtonClick() {
    if (!divination::stillRuns()) return;
    // Looked up again at the tap, since the row may have been drawn before the state changed.
    const int state = valueIn(tierStates(), tier_);
    if (state == BelowThreshold) return toast("BUGUA_PLEASE_CHONGZHI");
    if (state == Received) return toast("BUGUA_RECEIVE_OVER");
    mainScene().request(STRUCT_NS_ACTIVITY_BUGUA_RECEIVE{tier_}, {.wait = true, .once = true});
}

// ================================================================ The panel

class Activity_HeroDivineEnter : public Screen<Activity_HeroDivineEnter>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("enterBtn", &Self::enterBtn, "enter")
            .click("rechargeBtn", &Self::rechargeBtn, "recharge")
            .hear(divinationChanged, &Self::refreshDivineData)
            .reply(&Self::received, MessageId::DivinationTakeTalisman)
            .reply(&Self::tiersChanged, MessageId::DivinationTiers);
    }

private:
    // refreshDivineData sets this gauge, so it has to be built before the first refresh that finds
    // tier states.
    void loaded() override { bar_ = gauge(*Progress, Grow::Right); }
    void open(ActivityChooseCCB_Type) override { refreshDivineData(); }
    void refreshDivineData();
    void enterBtn() {
        if (divination::stillRuns()) mainScene().enterActivityHeroDivineLayer();
    }
    void rechargeBtn() {
        if (divination::stillRuns()) openMall(MallTab::Recharge);
    }
    // Only tells the player how it went. The rows are redrawn by refreshDivineData, through
    // divinationChanged or tiersChanged.
    void received(const STRUCT_NCS_ACTIVITY_BUGUA_STATE& r) {
        if (passed(r.result, {otherwise("BUGUAFU_RECEIVE_SHIBAI")})) toast("BUGUAFU_RECEIVE_CHONGGONG");
    }
    void tiersChanged(const STRUCT_NCS_ACTIVITY_BUGUA_STATE& r) {
        if (!passed(r.result, {otherwise(nullptr)})) return;
        refreshDivineData();
        toast("PVE_BONUS_SUCCEED");
    }

    Gauge bar_;
    BIND(Label, Num, money_progress, time)
    BIND(Sprite, Progress)
    BIND(NewScrollViewV2, giftItems)
};
SCREEN(Activity_HeroDivineEnter)

static const HubPanels panels{{HubEntry::Divination, newPanel<Activity_HeroDivineEnter>}};

void Activity_HeroDivineEnter::refreshDivineData() {
    // Without states there is nothing to list, so everything below waits until tiersChanged or
    // divinationChanged calls this method again.
    if (tierStates().empty()) {
        request(STRUCT_ACTIVITY_RECEIVE_BUGUA_DATE{}, {.wait = true, .once = true});
        return;
    }
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::Divination);
    // The end is begin plus length, added in 64 bits: 2147000000 + 604800 is already more than a
    // 32-bit int can hold.
    time->setString(
        periodText("ACTIVITY_XIANSHISHENJIANG_OPEN_TIME", run.beginTime, int64_t(run.beginTime) + run.lengthSeconds, UpTo::Hour));
    // Uses the number of rows as the id of the last one, which holds only while the ids run from 1
    // without gaps. With six rows it reads row 6, whose threshold becomes the full length of the
    // bar.
    const BuGuaFuTableData* last = BuGuaFuTableData::getById(int(BuGuaFuTableData::dataMap.size()));
    const int recharged = role<RoleDrawEvents>().divineRecharge, goal = last ? last->recharge : 0;
    money_progress->setString("%d/%d", recharged, goal);
    bar_.set(recharged, goal);
    Num->setString("%d", Role::self()->GetItemCountByItemId(divination::talisman));
    fillList<Activity_HeroDivineLayerCCB>(*giftItems, tiersInOrder(), &Activity_HeroDivineLayerCCB::setData);
}
