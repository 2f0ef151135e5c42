// What opens over the mission pass: levels for ingots, the advanced track for money, the notice of a new level, the help.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MissionRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "protocol/missionpass.h"

// ================================================================ Levels for ingots

constexpr ConsumeTipsType levelsBeyondTheTop = 88;

// Offers three packs of levels. showUI fills the prices and selects the first pack, choose
// previews the level it leads to, and BuyBtnClick checks the purchase before buy sends it. The new
// level is not set here: the reply is handled by the mission page.
class Activity_Mission_BuyStep : public Screen<Activity_Mission_BuyStep, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("Btn1Click", &Self::choose, "Btn1", 0)
            .click("Btn2Click", &Self::choose, "Btn2", 1)
            .click("Btn3Click", &Self::choose, "Btn3", 2)
            .click("BuyBtnClick", &Self::BuyBtnClick, "BuyBtn")
            .click("OKClick", &Self::OKClick);
    }
    void showUI();

private:
    void loaded() override { setOperatorState(); }
    void choose(int option);
    void BuyBtnClick();
    void OKClick() { dismiss(); }
    void buy();

    // Counts from 0 and serves as index into the price list, the level list and the bound nodes
    // alike.
    int option_ = 0;
    BIND(Label, level, level_new, lblPrice2_old, lblPrice3_old)
    BoundList<Label> lblPrice{*this, "lblPrice%d", 1, 3};
    // The names count from 1 and the list from 0, so MarkSelect[0] is the node MarkSelect1.
    BoundList<Node> MarkSelect{*this, "MarkSelect%d", 1, 3};
    BoundList<MenuItem> packs_{*this, "Btn%d", 1, 3};
};
SCREEN(Activity_Mission_BuyStep)

void GameMainScene::enterActicityMissionBuyLV() {
    if (auto* s = pop<Activity_Mission_BuyStep>(1)) {
        s->showUI();
        s->setVisible(true);
    }
}

// Gives 0 for a place the list does not reach, so a configuration with fewer than three entries
// shows 0 instead of reading past the end.
static int entry(const std::vector<int>& list, int place) { return place < std::ssize(list) ? list[size_t(place)] : 0; }
// The price and the number of levels are two parallel lists: entry 1 of one belongs to entry 1 of
// the other.
static int priceOf(int option) { return entry(RoleAssist::getMissionBuyLevelNeedYuanBao(), option); }
static int levelsOf(int option) { return entry(RoleAssist::getMissionBuyLevels(), option); }
// Takes the number of rows as the highest level, which holds while the table has one row for each
// level, counted from 1.
static int topLevel() { return int(ActivityMissionTableData::dataMap.size()); }

void Activity_Mission_BuyStep::showUI() {
    // The former prices come as one text separated by commas. Its first entry is not used, since
    // the first pack has no label for an old price.
    const std::vector<int> old =
        RoleAssist::splitStrToVecInt(CMakeConfigInt::GetValueToString("mission_buy_level_need_money_total"), ",");
    lblPrice2_old->setString("%d", entry(old, 1));
    lblPrice3_old->setString("%d", entry(old, 2));
    for (int i = 0; i < lblPrice.size(); ++i) lblPrice[i]->setString("%d", priceOf(i));
    level->setString("%d", mission::level());
    // Comes last and sets back the choice of an earlier visit. It also fills level_new, which
    // would otherwise keep its old number.
    choose(0);
}

void Activity_Mission_BuyStep::choose(int option) {
    option_ = option;
    // Held at the top: from level 48 with a pack of 5 and a top of 50, it shows 50, not 53.
    level_new->setString("%d", std::min(mission::level() + levelsOf(option), topLevel()));
    for (int i = 0; i < MarkSelect.size(); ++i) MarkSelect[i]->setVisible(i == option);
    showChoice(packs_, option);
}

void Activity_Mission_BuyStep::BuyBtnClick() {
    const int price = priceOf(option_);
    // The order matters: at the top nothing can be gained, so this is told before the ingots are
    // looked at.
    if (mission::level() >= topLevel()) return toast("ACTIVITY_MISSION_TOP");
    if (!holds(RV_YUANBAO, price, "PVP_TOWER_NO_YUANBAO")) return;
    // A pack that reaches past the top is asked about first, as part of it would be lost. With a
    // top of 50 and a pack of 5, level 45 buys at once, while level 48 brings the question and buy
    // follows on consent.
    if (mission::level() + levelsOf(option_) > topLevel())
        pay({.kind = levelsBeyondTheTop, .amount = price, .data = {option_}}, {this, &Self::buy});
    else buy();
}

// Sends the number of the pack, not its price or levels. The popup closes without waiting; the
// reply reaches Activity_Mission::levelsBought.
void Activity_Mission_BuyStep::buy() {
    request(STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL{option_}, {.wait = true, .once = true});
    dismiss();
}

static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    // The number carried by the question is the chosen pack, put there by BuyBtnClick, so the
    // levels are looked up from it again.
    group.complete("MissionLv", levelsOf(int(question.data.number)));
    group.complete("MissionPrice", question.amount);
}
// Links the question's kind to its layout and to the function that fills its text. The kind must
// be the one BuyBtnClick passes to pay.
static const ConsumeKinds questions{
    {.kind = levelsBeyondTheTop, .group = "MissionQuestions.NodeMissionBuy", .fill = fillQuestion}};

// ================================================================ The advanced track

class Activity_Mission_UPStep : public Screen<Activity_Mission_UPStep, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("QueDing", &Self::QueDing, "BuyBtn").click("OKClick", &Self::OKClick); }
    void showUI();

private:
    void loaded() override { setOperatorState(); }
    void QueDing();
    void OKClick() { dismiss(); }

    BIND(NewScrollViewV2, ItemList1, ItemList2)
    BIND(Label, lblBuyBtn)
};
SCREEN(Activity_Mission_UPStep)

void GameMainScene::enterActicityMissionGiveGift() {
    if (auto* s = pop<Activity_Mission_UPStep>(1)) {
        s->showUI();
        s->setVisible(true);
    }
}

constexpr CHONGZHI_TYPE advancedTrackKind = 28;
// Used for the label and for the purchase, so the price shown and the price passed on come from
// one source.
static int priceOfTrack() { return RoleAssist::getMoneyOfChongzhiType(advancedTrackKind, 0); }

void Activity_Mission_UPStep::showUI() {
    // Null if there is no pass; both lists are then filled from drop 0 instead of reading a
    // missing row.
    const ActivityTableData* pass = mission::event();
    const auto fill = [](NewScrollViewV2& list, int drop) {
        const auto show = [](BagGiftOpenInfoCCB& cell, const RewardItem& reward) { cell.setData(reward, true); };
        fillList<BagGiftOpenInfoCCB>(list, drops(drop), show, {.flow = Flow::Grid, .columns = 4});
    };
    fill(*ItemList1, pass ? pass->prize : 0);
    fill(*ItemList2, pass ? pass->missionDrop : 0);
    lblBuyBtn->setString(textOf("NEED_YUAN", priceOfTrack()));
}

// Starts the payment and closes at once. The outcome arrives as a message of its own, on which the
// mission page redraws in trackBought.
void Activity_Mission_UPStep::QueDing() {
    doBuy(advancedTrackKind, priceOfTrack());
    dismiss();
}

// ================================================================ A new level, and the help

class Activity_Mission_LvUP : public Screen<Activity_Mission_LvUP, PopLayerInterface> {
public:
    // Gets the old level from the caller, as the pass already holds the new one by the time this
    // opens.
    void showUI(int levelBefore) {
        lblLv_old->setString("%d", levelBefore);
        lblLv_new->setString("%d", mission::level());
    }

private:
    BIND(Label, lblLv_old, lblLv_new)
};
SCREEN(Activity_Mission_LvUP)

void GameMainScene::enterActivityMissionUpSuc(int levelBefore) {
    if (auto* s = pop<Activity_Mission_LvUP>(2)) {
        s->showUI(levelBefore);
        s->setVisible(true);
    }
}

struct Activity_MissionHelp : Help<Activity_MissionHelp> {};
SCREEN(Activity_MissionHelp)

void GameMainScene::enterActivityMissionHelp() {
    if (auto* s = pop<Activity_MissionHelp>(1)) s->setVisible(true);
}
