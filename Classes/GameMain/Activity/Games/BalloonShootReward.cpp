// Prizes for the number of balloons that were shot, and the rules of the game.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Module.h"

using Tier = activity_shoottimes_tabledata;
namespace {
// The numbers do two jobs: they are compared with the state in each row, and sortTiers sorts by
// them. Reordering the names changes both which parts of a row show and which rows come first.
enum TierState { Claimable, NotReached, Claimed };
}

// Hands out a reference to the role's own copy, so the sort and the changed states land in the one
// store that the pop-up and its rows read.
static STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS& progress() { return role<RoleGameEvents>().balloonTiers; }

class BalloonShootRewardCCB : public Screen<BalloonShootRewardCCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::take, "lingquBtn").click("menuCallbackDice", &Self::explain, "dice");
    }
    void setData(const Tier&);

private:
    void loaded() override { bar_ = gauge(*Progress, Grow::Right); }
    void take();
    void explain() {
        if (item_) mainScene().enterItemInfoSecondPop(item_);
    }

    // An item_ of 0 means there is no prize to draw, and a tap on the dice then does nothing.
    int tier_ = 0, item_ = 0;
    Gauge bar_;
    BIND(MenuItemImage, dice)
    BIND(MenuItem, lingquBtn)
    BIND(Label, Num, condition, lblitem)
    BIND(Sprite, Progress)
    BIND(Node, compoundEffect, lingqu, yilingqu)
};
SCREEN(BalloonShootRewardCCB)

class BalloonShootReward : public Screen<BalloonShootReward, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss).reply(&Self::taken); }
    void show();

private:
    void loaded() override { setOperatorState(); }
    void taken(const STRUCT_NS_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD&);

    BIND(Label, condition)
    BIND(NewScrollViewV2, list)
};
SCREEN(BalloonShootReward)

void GameMainScene::enterActivityBalloonShootProgress() {
    if (auto* s = pop<BalloonShootReward>(1)) {
        s->show();
        s->setVisible(true);
    }
}

// ---- What the server says

// What can be claimed comes first, and last what was claimed.
static void sortTiers() {
    std::ranges::sort(progress().tiers, {}, [](const Tier& tier) { return std::pair(tier.state, tier.tierId); });
}
// A refused answer leaves the old rows as they were. A good one replaces everything, shots
// included, and must be sorted again because it comes in the server's order.
static void tiersCame(const STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS& r) {
    if (r.result != 0) return;
    progress() = r;
    sortTiers();
}
// Marks the tier by its id and sorts again, so its row sinks to the end. With tiers 1 and 2
// claimable and 3 not reached, claiming 1 gives the order 2, 3, 1. A refused claim changes no
// state.
static void tierTaken(const STRUCT_NS_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD& r) {
    for (Tier& tier : progress().tiers)
        if (r.result == 0 && tier.tierId == r.tierId) tier.state = Claimed;
    sortTiers();
}
static const ModelRows stored{tiersCame, tierTaken};

static void open(const STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS& r) {
    if (passed(r.result)) mainScene().enterActivityBalloonShootProgress();
}
static const SceneRows shown{open};

// ---- How it draws itself

void BalloonShootReward::show() {
    condition->setString("%d", progress().shots);
    fillList<BalloonShootRewardCCB>(*list, progress().tiers, &BalloonShootRewardCCB::setData);
}

// The state alone decides what can be claimed; the shots only feed the text and the bar. With 12
// shots and a tier at 20 the label reads 12/20 and the bar is set to 12 of 20.
void BalloonShootRewardCCB::setData(const Tier& tier) {
    const int shots = progress().shots;
    tier_ = tier.tierId;
    // Only the first reward is drawn. The empty check must stay in front of rewards[0], and the 0
    // it gives hides both the picture and the count below.
    item_ = tier.rewards.empty() ? 0 : itemShownFor(tier.rewards[0]);
    dice->setVisible(item_);
    Num->setVisible(item_);
    if (item_) {
        dressButtonAsItem(*dice, item_);
        Num->setString("%d", tier.rewards[0].count);
    }
    condition->setString("%d", tier.shots);
    lblitem->setString("%d/%d", shots, tier.shots);
    bar_.set(shots, tier.shots);
    // A tier not yet reached keeps lingqu visible but has its button disabled and no effect, so
    // the three states look different.
    compoundEffect->setVisible(tier.state == Claimable);
    lingquBtn->setEnabled(tier.state == Claimable);
    lingqu->setVisible(tier.state != Claimed);
    yilingqu->setVisible(tier.state == Claimed);
}

// ---- Claims

void BalloonShootRewardCCB::take() {
    // Stale data is refused before the other gates are asked, so no claim goes out on rows that
    // may no longer hold.
    if (role<RoleGameEvents>().balloonShoot.stale) return toast("ATIVITY_BALLON_SHOOT_REFRESH");
    // The gates run from left to right and stop at the first that refuses. The request carries
    // only the tier's id, kept by setData; the row is not marked here but when the answer comes.
    if (serverAllows(Module::Balloons) && activityOpen(EventType::Balloons) && bagRoom(1))
        request(STRUCT_NC_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD{tier_}, {.wait = true, .once = true});
}

// The prize comes from the answer, but show() redraws from progress(). The row therefore looks
// claimed only if tierTaken has already handled this same answer.
void BalloonShootReward::taken(const STRUCT_NS_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD& r) {
    if (!passed(r.result)) return;
    mainScene().enterGiftBagPrompt({r.reward});
    show();
}

// ---- The rules

struct BalloonShootHelp : Help<BalloonShootHelp> {};
SCREEN(BalloonShootHelp)

void GameMainScene::OpenBalloonShootHelp() {
    if (auto* s = pop<BalloonShootHelp>(2, 1039)) s->setVisible(true);
}
