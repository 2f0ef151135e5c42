// The entry of the treasure hunt among the events: dice for nothing, for ingots, and for what was recharged.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/Activity/Hunt/Activity_FindTreasureLayer.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"
#include "stage/SecondTap.h"

using Tier = activity_th_shaizi_lingqu_tabledata;
namespace {
// Compared with the tierType of a row. It decides what isReached measures need against, and
// whether a cell looks like an offer or a gift.
enum TierType : int { Bought = 1, Free, Recharged };
}    // namespace

// A reference into the stored answer, so taken() and newsCame() change the role's data through it.
static st_role_shaizi_lingquinfo& claims() { return role<TreasureHunt>().dice.claimInfo; }

static int timesLeft(const Tier& tier) {
    // Subtracts in 64 bits and stops at 0: a maximum of 3 with 5 taken gives 0, not -2. A tier
    // without an entry in takenTimes counts as not taken yet.
    return int(std::clamp<int64_t>(int64_t{tier.maxTimes} - valueIn(claims().takenTimes, tier.tierId, 0), 0, INT_MAX));
}

static bool isReached(const Tier& tier) {
    if (tier.tierType == Free) return true;
    // need has two meanings. For a Bought tier it is the price of one, which TakeButtonClick hands
    // on as the unit price; otherwise it is the recharge total to reach.
    return (tier.tierType == Bought ? Role::self()->GetRoleValue(RV_YUANBAO) : claims().rechargeTotal) >= tier.need;
}
static bool canTake(const Tier& tier) { return timesLeft(tier) > 0 && isReached(tier); }

static void take(int tierId, int count) {
    // This sends the request and changes nothing here. The page is redrawn when the answer reaches
    // Activity_FindTreasure::taken.
    mainScene().request(STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI{tierId, 0, count}, {.wait = true, .once = true});
}

// ================================================================ How many?

class Activity_FindTreasureBuy : public Screen<Activity_FindTreasureBuy, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("GuanBi", &Self::dismiss)
            .click("QuXiao", &Self::dismiss)
            .click("QueDing", &Self::QueDing)
            .click("addBuyNumOne", &Self::change, {}, 1)
            .click("decBuyNumOne", &Self::change, {}, -1);
    }
    void setData(int tierId, int maxCount, int unitPrice);

private:
    // The lower bound of 1 keeps a price of 0 from dividing by zero. With 250 in hand and a price
    // of 60 this gives 4.
    int affordable() const { return Role::self()->GetRoleValue(RV_YUANBAO) / std::max(price_, 1); }
    void change(int step);
    void showCount();
    void QueDing();

    int tierId_ = 0, price_ = 0;
    CountChooser chooser_;
    BIND(Sprite, ItemIcon)
    BIND(Label, itemname, hasCount, Price, buyNum)
};
SCREEN(Activity_FindTreasureBuy)

void GameMainScene::enterActivityFindTreasureBuy(int tierId, int maxCount, int unitPrice) {
    if (auto* s = showLocked<Activity_FindTreasureBuy>(1)) {
        s->setData(tierId, maxCount, unitPrice);
        stage::skipSecondTap();
    }
}

void Activity_FindTreasureBuy::setData(int tierId, int maxCount, int unitPrice) {
    tierId_ = tierId;
    price_ = unitPrice;
    // A new chooser for each opening, so a count chosen for another tier isn't carried over. The
    // limit is what the tier still allows; the money comes in separately through affordable().
    chooser_ = {.limit = maxCount};
    initItemIconWithID(*ItemIcon, hunt::die);
    const Tier* tier = findIn(role<TreasureHunt>().dice.tiers, tierId);
    // One purchase can bring several dice, and the name shows how many. Without a tier or a reward
    // it shows 1.
    const int inEach = tier && !tier->tierRewards.empty() ? tier->tierRewards[0].count : 1;
    if (const ItemTableData* die = ItemTableData::getById(hunt::die)) nameFind(*itemname, *die, inEach);
    hasCount->setString("%d", Role::self()->GetItemCountByItemId(hunt::die));
    showCount();
}

void Activity_FindTreasureBuy::showCount() {
    // Multiplied in 64 bits, because count times price can exceed an int.
    Price->setString("%d", int64_t{chooser_.count} * price_);
    ::showCount(*buyNum, chooser_.count, {.most = chooser_.most(affordable())});
}

void Activity_FindTreasureBuy::change(int step) {
    // The money is read anew at each step, so the bound follows it while the pop-up is open.
    chooser_.change(step, affordable());
    showCount();
}

void Activity_FindTreasureBuy::QueDing() {
    dismiss();
    // The tier and the count are still read from this pop-up after dismiss(), so the object has to
    // outlive that call.
    take(tierId_, chooser_.count);
}

// ================================================================ One tier

class Activity_FindTreasureCCB : public Screen<Activity_FindTreasureCCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::TakeButtonClick, "lingquBtn")
            .click("menuCallbackDice", &Self::menuCallbackDice, "dice");
    }
    void setData(const Tier&);

private:
    void TakeButtonClick();
    void menuCallbackDice() { mainScene().enterItemInfo(hunt::die, 1, 1); }

    // A copy, so a click doesn't depend on the tiers map, which show() replaces as a whole. The
    // times left are still read live from claims().
    Tier tier_;
    BIND(MenuItem, lingquBtn)
    BIND(MenuItemImage, dice)
    BIND(Label, limit, condition, Num)
    BIND(Node, lefttips, yilingqu, lingqu, compoundEffect, buy)
};
SCREEN(Activity_FindTreasureCCB)

void Activity_FindTreasureCCB::setData(const Tier& tier) {
    tier_ = tier;
    const bool sold = tier.tierType == Bought, left = timesLeft(tier) > 0;
    limit->setVisible(sold);
    lefttips->setVisible(sold);
    limit->setString("%d", timesLeft(tier));
    condition->setString(tier.tierText);
    if (!tier.tierRewards.empty()) Num->setString("%d", tier.tierRewards[0].count);
    lingquBtn->setEnabled(canTake(tier));
    // A gift with times left shows lingqu even before it is reached; then just the button is
    // disabled. yilingqu appears when no times are left.
    yilingqu->setVisible(!left && !sold);
    lingqu->setVisible(left && !sold);
    buy->setVisible(sold);
    // The light marks a gift ready to claim. A Bought tier goes without it even when the money
    // suffices.
    compoundEffect->setVisible(canTake(tier) && !sold);
    frameInLight(*compoundEffect);
    dressButtonAsItem(*dice, hunt::die);
}

void Activity_FindTreasureCCB::TakeButtonClick() {
    // The pop-up is for choosing a count, so it is skipped when one time is left. The other tiers
    // give one per tap.
    if (tier_.tierType == Bought && timesLeft(tier_) > 1)
        mainScene().enterActivityFindTreasureBuy(tier_.tierId, timesLeft(tier_), tier_.need);
    else take(tier_.tierId, 1);
}

// ================================================================ All of them

class Activity_FindTreasure : public Screen<Activity_FindTreasure>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("enterBtn", &Self::enterBtn, "enter")
            .click("rechargeBtn", &Self::rechargeBtn, "recharge")
            .reply(&Self::show)
            .reply(&Self::taken);
    }
    void refreshData();

private:
    // Ties the gauge to its sprite, which has to happen before refreshData sets a value.
    void loaded() override { recharged_ = gauge(*Progress, Grow::Right); }
    void show(const STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI&);
    void taken(const STRUCT_NS_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI&);
    void enterBtn() { mainScene().askActivity_FindTreasureLayer(); }
    void rechargeBtn() { mainScene().enterMallRecharge(true); }

    Gauge recharged_;
    BIND(Label, DiceNum, money_progress, time)
    BIND(Sprite, Progress)
    BIND(MenuItem, enter, recharge)
    BIND(NewScrollViewV2, giftItems)
};
SCREEN(Activity_FindTreasure)
static const HubPanels panels{{HubEntry::TreasureHunt, newPanel<Activity_FindTreasure>}};

// Shared by the answers for this page and for the board. A result of -2 means the level is too low
// and gets a toast that names the level; other results are left to hunt::succeeded.
static bool opened(int result, int requiredLevel) {
    if (result == -2) toast("PVP_BUTTON_OPEN_BY_LEVEL", requiredLevel);
    return result != -2 && hunt::succeeded(result);
}

void Activity_FindTreasure::show(const STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI& r) {
    if (!opened(r.result, r.requiredLevel)) return;
    // Stored before anything is drawn, since refreshData and the cells read tiers and claims from
    // the role and not from r.
    role<TreasureHunt>().dice = r;
    const auto run = Role::self()->activities.getActivityInfo(EventType::TreasureHunt);
    time->setString(
        periodText("ACTIVITY_XIANSHISHENJIANG_OPEN_TIME", run.beginTime, int64_t(run.beginTime) + run.lengthSeconds, UpTo::Hour));
    refreshData();
    // refreshData also runs after a claim and on news, so the jump to the top is kept to the
    // opening of the page.
    giftItems->scrollContainerToTop();
}

void Activity_FindTreasure::refreshData() {
    std::vector<const Tier*> tiers;
    int mostRecharged = 0;
    for (const auto& [id, tier] : role<TreasureHunt>().dice.tiers) {
        // These pointers lead into the stored map and hold until dice is replaced. They are used
        // up within this call, and each cell copies its tier.
        tiers.push_back(&tier);
        // The highest need becomes the full mark of the gauge: with tiers of 100, 500 and 2000, a
        // total of 300 reads 300/2000.
        if (tier.tierType == Recharged) mostRecharged = std::max(mostRecharged, tier.need);
    }
    // Moves what can be claimed to the front. Being stable, it keeps the order of the map within
    // both parts.
    std::stable_partition(tiers.begin(), tiers.end(), [](const Tier* tier) { return canTake(*tier); });
    fillList<Activity_FindTreasureCCB>(*giftItems, tiers,
                                       [](Activity_FindTreasureCCB& cell, const Tier* tier) { cell.setData(*tier); });

    DiceNum->setString("%d", claims().diceCount);
    money_progress->setString("%d/%d", claims().rechargeTotal, mostRecharged);
    recharged_.set(claims().rechargeTotal, mostRecharged);
}

void Activity_FindTreasure::taken(const STRUCT_NS_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI& r) {
    if (!hunt::succeeded(r.result)) return;
    // The answer brings the claims as a whole. They have to be in place before refreshData,
    // because a tier just used up may now move back in the list.
    claims() = r.claimInfo;
    refreshData();
    // One reward is shown, the first. An empty list or a reward without an item row opens no
    // window.
    const ItemTableData* item = r.rewards.empty() ? nullptr : itemOf(r.rewards[0]);
    if (item) mainScene().enterRewardItemInfo(item->id, r.rewards[0].count);
}

// ---- What comes without this page

static void newsCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO& r) {
    // Of the claims just the total is overwritten; the times taken stay as they are. It is stored
    // whether or not the page is open.
    claims().rechargeTotal = r.rechargeTotal;
    if (auto* s = shownInHub<Activity_FindTreasure>()) s->refreshData();
    hunt::state().freeRolls = r.rollInfo.freeRolls;    // midnight brings new ones, also to who stands on the board
    if (auto* board = shownScreen<Activity_FindTreasureLayer>()) board->showDice();
}

static void boardCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI& r) {
    if (!opened(r.result, r.requiredLevel)) return;
    // Stored before the page opens, because its setData reads the boxes from here.
    role<TreasureHunt>().board = r;
    mainScene().enterActivity_FindTreasureLayer();
}
static const SceneRows shown{newsCame, boardCame};
