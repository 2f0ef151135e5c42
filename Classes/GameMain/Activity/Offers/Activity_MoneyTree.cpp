// The money tree: recharges let it grow, then it is harvested day by day. Once the player may shake it.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/MoneyItems.h"
#include "protocol/moneytree.h"
#include "protocol/reward.h"

namespace {
// NotRunning is 0, and show() then draws nothing but the deadline. drawAll() treats whatever is
// not Recharging as the harvest.
enum Stage : int { NotRunning, Recharging, Harvesting };
// Sent to the server as the kind of the request and compared with the kind in its reply, so the
// numbers must stay as they are.
enum Taking : int { Shake = 1, Harvest };
}    // namespace

// Draws from tree_, its own copy of the message that opened it. Replies and recharge news change
// single fields of the copy and call drawAll(), so the page needs no new opening message after a
// shake or a harvest.
class Activity_MoneyTree : public Screen<Activity_MoneyTree>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("MoneyTreeClick", &Self::MoneyTreeClick)
            .click("ChargeClick", &Self::ChargeClick, "ChargeBtn")
            .click("helpClick", &Self::helpClick)
            .reply(&Self::taken);
    }
    void show(const STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI&);
    void refreshChongZhi(int recharged);
    bool isOutdated(const STRUCT_NS_ACTIVITY_MONEYTREE_INFO&) const;

private:
    void loaded() override;
    void drawAll();
    void drawRecharge();
    void drawHarvest();
    void drawTree();
    void MoneyTreeClick();
    void ChargeClick();
    void helpClick() { mainScene().enterMoneyTreeHelp(); }
    void take(Taking, const char* log);
    void taken(const STRUCT_NS_ACTIVITY_GET_MONEYTREE_GOLD&);
    void showGold();

    STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI tree_;
    int gained_ = 0;    // by the last shake or harvest, until it is shown
    Gauge recharged_;
    // Held weakly and tested before use. growth_ loops the picture of the current level, while
    // action_ plays once for each shake or harvest.
    Weak<stage::SkeletonNode> action_, growth_;
    BoundList<Node> level{*this, "MoneyTreeLv%d", 1, 3};
    BIND(MenuItem, ChargeBtn)
    BIND(Sprite, expProgressSprite)
    BIND(Label, BeiLv, BeiLvNum, CZMax, CZtime, DayCount, DeadLine, FLDayCount, FLtime, JBCount, KSHJBCount, LJCZMoney)
    BIND(Label, MoneyCount, MoneyNum, SYJBCount, YSHJBCount)
    BIND(Node, Charge, ChargeMax, Chargeing, ChongZhi, KeShouHuo, NoCharge, ShouHuo, YiShouHou, diaoluojinbidonghua, bubble_click)
};
SCREEN(Activity_MoneyTree)

void Activity_MoneyTree::loaded() {
    constexpr int moneyTree = 17;
    recharged_ = gauge(*expProgressSprite, Grow::Right);
    growth_ = loopIn(*diaoluojinbidonghua, moneyTree, "");
    action_ = SpineMaker::createSpine(moneyTree, SpineMaker::Idle::None);
    if (action_) diaoluojinbidonghua->addChild(action_.get());
    // The gold is shown when the animation of the shake or harvest has ended, not when the reply
    // comes.
    if (action_) action_->setCompletion({this, &Self::showGold});
    bob(*bubble_click);
}

// ---- How it draws itself: by the stage that runs

static std::string ripensIn(int rest) {
    constexpr int day = 86400;
    // From a whole day on only full days are shown, so 200000 seconds read as 2 days. Below that
    // it is a clock.
    return rest >= day ? format("%d%s", rest / day, textOf("FAMILY_TIAN")) : clockText(rest);
}

void Activity_MoneyTree::show(const STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI& r) {
    tree_ = r;
    // The seconds left count from the arrival of the message, so they are turned into a moment of
    // server time. The deadline runs even if no stage does.
    countdown(*DeadLine, TimeOffSetManager::getServerUTCSecond() + tree_.secondsLeft, ripensIn);
    if (tree_.stage != NotRunning) drawAll();
}

void Activity_MoneyTree::drawAll() {
    CZtime->setString(periodText("RED_ENVELOPE_TIMETOTIME", tree_.rechargeBegin, tree_.rechargeEnd, UpTo::Minute));
    FLtime->setString(periodText("RED_ENVELOPE_TIMETOTIME", tree_.harvestBegin, tree_.harvestEnd, UpTo::Minute));
    ChongZhi->setVisible(tree_.stage == Recharging);
    ShouHuo->setVisible(tree_.stage != Recharging);
    if (tree_.stage == Recharging) drawRecharge();
    else drawHarvest();
    drawTree();
}

void Activity_MoneyTree::drawRecharge() {
    // A recharge that goes past the cap still counts as full.
    const bool any = tree_.recharged > 0, full = tree_.recharged >= tree_.rechargeCap;
    MoneyNum->setString("%d/%d", tree_.recharged, tree_.rechargeCap);
    recharged_.set(tree_.recharged, tree_.rechargeCap);
    NoCharge->setVisible(!any);
    Charge->setVisible(any);
    Chargeing->setVisible(!full);
    ChargeMax->setVisible(full);
    BeiLv->setString("%d", tree_.rate);
    BeiLvNum->setString("%d", tree_.rate);
    MoneyCount->setString("%d", tree_.recharged);
    // Only recharges up to the cap count: at a rate of 3 and a cap of 1000, 1500 recharged give
    // 3000. The product is taken in 64 bits, as two ints could overflow.
    JBCount->setString("%d", int64_t{tree_.rate} * std::min(tree_.recharged, tree_.rechargeCap));
    DayCount->setString("%d", tree_.daysLeft);
    LJCZMoney->setString("%d", tree_.recharged);
    CZMax->setString("%d", tree_.rechargeCap);
}

void Activity_MoneyTree::drawHarvest() {
    SYJBCount->setString("%d", tree_.goldLeft);
    FLDayCount->setString("%d", tree_.harvestDays);
    KeShouHuo->setVisible(tree_.canHarvest);
    YiShouHou->setVisible(!tree_.canHarvest);
    // If the harvest is open but amounts to 0, the button stays disabled.
    ChargeBtn->setEnabled(tree_.canHarvest && tree_.harvestAmount > 0);
    KSHJBCount->setString("%d", tree_.harvestAmount);
    YSHJBCount->setString("%d", tree_.harvestAmount);
}

void Activity_MoneyTree::drawTree() {
    // Levels count from 1 and the list from 0, so level 2 shows level[1]. A level outside 1 to 3
    // shows none of them.
    for (int i = 0; i < level.size(); ++i) level[i]->setVisible(tree_.treeLevel == i + 1);
    if (growth_) growth_->setAnimation(0, format("shuijin%d", tree_.treeLevel), true);
    bubble_click->setVisible(tree_.canShake);
}

// In the days of harvest a recharge changes nothing but the number.
void Activity_MoneyTree::refreshChongZhi(int recharged) {
    // The new number is stored in either case. Drawing is skipped if it is the same as before or
    // if no stage runs.
    if (std::exchange(tree_.recharged, recharged) == recharged || tree_.stage == NotRunning) return;
    // Level 1 is a tree without any recharge. With one it is 2 while recharging lasts and 3
    // afterwards, so a first recharge of 30 takes it from 1 to 2.
    tree_.treeLevel = recharged < 1 ? 1 : tree_.stage == Recharging ? 2 : 3;
    drawAll();
}

// A page that stays open past midnight, or past the last day of growth, knows nothing of what is ripe now.
bool Activity_MoneyTree::isOutdated(const STRUCT_NS_ACTIVITY_MONEYTREE_INFO& news) const {
    // During recharging the clock alone decides. Later the page is outdated only if the news
    // offers a harvest that it doesn't know of, not the other way round.
    if (tree_.stage == Recharging) return TimeOffSetManager::getServerUTCSecond() >= tree_.rechargeEnd;
    return news.canHarvest && !tree_.canHarvest;
}

// ---- What each tap does

void Activity_MoneyTree::take(Taking what, const char* log) {
    request(STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD{what}, {.wait = true, .once = true, .log = log});
}

void Activity_MoneyTree::MoneyTreeClick() {
    // canShake is cleared by the reply, not here, so a refused shake can be tried again.
    if (tree_.canShake) take(Shake, "SendData NCS_ACTIVITY_GET_MONEYTREE_GOLD 1 Error!");
    else toast("MONEY_TREE_TAKED_GIFT");
}

void Activity_MoneyTree::ChargeClick() {
    // The same button recharges in one stage and harvests in the other. If no stage runs, a tap
    // does nothing.
    if (tree_.stage == Recharging) mainScene().enterMallRecharge(true);
    else if (tree_.stage == Harvesting) take(Harvest, "SendData NCS_ACTIVITY_GET_MONEYTREE_GOLD 2 Error!");
}

// ---- What each reply does

static bool succeeded(int result) { return passed(result, {{-1, "ACTIVITY_CLOSED"}, otherwise("EQUIP_LVUP_GOLD_UNKNOWN")}); }

void Activity_MoneyTree::taken(const STRUCT_NS_ACTIVITY_GET_MONEYTREE_GOLD& r) {
    if (!succeeded(r.result)) return;
    // Has to be set before the animation starts, because showGold() reads it when that ends.
    gained_ = r.gold;
    if (r.kind == Shake) {
        // The reply does not bring the whole state, so only the fields that it settles are changed
        // before the redraw.
        tree_.canShake = false;
    } else {
        tree_.goldLeft = r.goldLeft;
        tree_.canHarvest = false;
    }
    drawAll();
    // Without the skeleton no completion would ever come, so the gold is then shown at once.
    if (action_) action_->setAnimation(0, r.kind == Shake ? "dianji1" : "dianji2", false);
    else showGold();
}

void Activity_MoneyTree::showGold() {
    // Takes the amount and clears it in one step, so a second call shows nothing. A gain of 0
    // opens no prompt either.
    if (const int gold = std::exchange(gained_, 0))
        mainScene().enterGiftBagPrompt({RewardItem{.kind = DropKind::Item, .id = ingotItem, .count = gold}});
}

class Activity_MoneyTreeHelp : public Help<Activity_MoneyTreeHelp> {};
SCREEN(Activity_MoneyTreeHelp)

void GameMainScene::enterMoneyTreeHelp() { showLocked<Activity_MoneyTreeHelp>(1); }

static void opened(const STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI& r) {
    // Has to come before succeeded(), which knows nothing of the level and would give its general
    // message for -2.
    if (r.result == -2) return toast("PVP_BUTTON_OPEN_BY_LEVEL", r.level);
    if (!succeeded(r.result)) return;
    if (auto* s = showInHub<Activity_MoneyTree>(HubEntry::MoneyTree)) s->show(r);
}
static void recharged(const STRUCT_NS_ACTIVITY_MONEYTREE_INFO& r) {
    auto* s = shownInHub<Activity_MoneyTree>();
    if (!s) return;
    // An outdated page is opened anew, because the recharged sum alone would not tell it what can
    // be harvested.
    if (s->isOutdated(r)) calls::reopenHubEntry();
    else s->refreshChongZhi(r.recharged);
}
static const SceneRows shown{opened, recharged};
