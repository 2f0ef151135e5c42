// The trial of a hero: its gates, what each asks for, and the box that fills once the first is cleared.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/HeroTrialRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "base/Whole.h"
#include "stage/scrolling.h"

class HeroTrialCCB : public Screen<HeroTrialCCB> {
public:
    static void describe(Spec& s) { s.click("OnLvBtnClick", &Self::OnLvBtnClick, "lvBtn"); }
    void setData(int gate, bool isShown);

    // Gets the gate of this cell, counted from 0. showGates sets it for each cell that it adds,
    // and a tap calls it without a test.
    Callback<int> chosen;

private:
    void OnLvBtnClick() { chosen(gate_); }

    int gate_ = 0;
    BIND(Label, level_txt)
    BIND(MenuItem, lvBtn)
};
SCREEN(HeroTrialCCB)

// Two rewards, side by side.
class CommItemCCB_Herotrial : public Screen<CommItemCCB_Herotrial> {
public:
    // Gets one reward instead of two when the number of rewards is odd and this is the last cell.
    void setData(const std::vector<RewardItem>& two) { showInCells(item, two); }

private:
    BoundList<CommItemCCB> item{*this, "item%d", 1, 2};
};
SCREEN(CommItemCCB_Herotrial)

class HeroTrialLayer : public Screen<HeroTrialLayer> {
public:
    static void describe(Spec& s) {
        s.click("OnBackBtnClick", &Self::OnBackBtnClick, "back_btn")
            .click("OnGetBtnClick", &Self::OnGetBtnClick, "get_btn")
            .click("OnGoBtnClick", &Self::OnGoBtnClick, "go_btn")
            .click("OnChallengeBtnClick", &Self::OnChallengeBtnClick, "challenge_btn");
    }
    void setData(int event, int gate);

private:
    // Looked up anew from event_ and gate_ at each call. It is null when the trial has no such
    // gate, so callers test it.
    const HeroShiLianGateTableData* shownGate() const { return heroTrial::gateAt(event_, gate_); }
    void showCondition(const HeroShiLianGateTableData&);
    void showRewards(const HeroShiLianGateTableData&);
    void showGates();
    // Draws the whole screen again for another gate of the same trial, the list of gates included.
    void chooseGate(int gate) { setData(event_, gate); }
    void updateTips();

    void OnBackBtnClick() { mainScene().enterMainPage(); }
    void OnGetBtnClick();
    void OnGoBtnClick();
    void OnChallengeBtnClick();

    int event_ = 0, gate_ = 0;
    BIND(Node, tips, boss_node, clear_img, lines_node)
    BIND(Sprite, lines_img, title_img)
    BIND(Label, condition_txt, force_txt, time_txt)
    BIND(MenuItem, go_btn, challenge_btn)
    BIND(NewScrollViewV2, level_scroll, item_scroll)
    BoundList<CommItemCCB> item{*this, "item%d", 1, 3};
};
SCREEN(HeroTrialLayer)

static ActivityCommonInfo::Notice runOf(int event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    // An event without a row gives an empty notice. Callers therefore test beginTime or activityId
    // before they use the times.
    return row ? Role::self()->activities.getActivityInfo(ActivityType{row->type}) : ActivityCommonInfo::Notice();
}

void GameMainScene::enterHeroShiLian(int activityId) {
    auto* s = page<HeroTrialLayer>();
    if (!s) return;
    s->setVisible(true);
    setCurrentLayerState(Page::HeroTrial);
    RoleHeroEvents& events = role<RoleHeroEvents>();
    // heroTrialGate names the gate whose first rewards are to be shown on entry; with -1 there is
    // none. The prompt has to be opened before the reset below.
    if (const auto* won = heroTrial::gateAt(activityId, events.heroTrialGate)) enterGiftBagPrompt(drops(won->firstDrop), 2, 0);
    s->setData(activityId, heroTrial::gateToShow(activityId));
    runEnterActionByBlackLayer(RunActionTypeWithScene{6});
    // Cleared once used, so that the next entry doesn't show the same rewards again.
    events.heroTrialActivityId = 0;
    events.heroTrialGate = -1;
}

// ---- How it draws itself

void HeroTrialLayer::setData(int event, int gate) {
    // Both must be set before shownGate is called, because it reads them.
    event_ = event;
    gate_ = gate;
    const HeroShiLianGateTableData* row = shownGate();
    if (!row) return logError("HeroTrialLayer", "no gate %d in the trial %d", gate, event);
    showCondition(*row);
    // Both pictures follow one rule: an empty file name hides the sprite and loads nothing.
    for (const auto& [picture, file] : {std::pair{&lines_img, &row->linesPicture}, {&title_img, &row->titlePicture}}) {
        (*picture)->setVisible(!file->empty());
        if (!file->empty()) (*picture)->initWithFile(*file);
    }
    lines_node->setVisible(!row->linesPicture.empty());
    force_txt->setString("%d", row->power);
    if (const HeroTableData* hero = HeroTableData::getById(row->heroId)) loopIn(*boss_node, hero->figure);
    showRewards(*row);
    showGates();
    time_txt->setString(runOf(event_).beginTime > 0 ? periodText(runOf(event_)) : "");
    // Called at once as well, so that the mark is right before the first tick of the timer.
    updateTips();
    every(1, &Self::updateTips);
}

void HeroTrialLayer::showCondition(const HeroShiLianGateTableData& gate) {
    constexpr Color met{173, 231, 104}, unmet{254, 255, 255};
    // Gates are cleared in order and counted from 0, and lastCleared is below 0 when there is
    // none. With lastCleared at 2, gates 0 to 2 are cleared. A cleared gate shows its mark; an
    // open one shows the challenge button, and the go button too while its condition isn't met.
    const bool cleared = heroTrial::lastCleared(event_) >= gate_, ready = heroTrial::isReadyFor(gate);
    clear_img->setVisible(cleared);
    challenge_btn->setVisible(!cleared);
    go_btn->setVisible(!cleared && !ready);
    condition_txt->setString(textOf("HERO_SHI_LIAN_CON", gate.conditionText));
    condition_txt->setColor(ready ? met : unmet);
}

void HeroTrialLayer::showRewards(const HeroShiLianGateTableData& gate) {
    const bool cleared = heroTrial::lastCleared(event_) >= gate_;
    showInCells(item, drops(gate.firstDrop));
    // The first rewards come once, so all of them are marked as soon as the gate is cleared.
    for (const auto& cell : item) cell->setGot(cleared);

    const std::vector<RewardItem> further = drops(gate.dropId);
    item_scroll->clearItem();
    // Two rewards go into each cell. Five make the ranges 0 to 2, 2 to 4 and 4 to 5; the min keeps
    // the last one from running past the end.
    for (size_t i = 0; i < further.size(); i += 2)
        addCell<CommItemCCB_Herotrial>(*item_scroll)
            .setData({further.begin() + long(i), further.begin() + long(std::min(i + 2, further.size()))});
    item_scroll->alignItemsHorizontally(0);
}

void HeroTrialLayer::showGates() {
    level_scroll->clearItem();
    const Node* shown = nullptr;
    for (int i = 0; i < heroTrial::gateCount(event_); ++i) {
        HeroTrialCCB& cell = addCell<HeroTrialCCB>(*level_scroll);
        cell.setData(i, i == gate_);
        cell.chosen = {this, &Self::chooseGate};
        // Remembered for the scrolling below, which has to wait until the cells are aligned and
        // have their places.
        if (i == gate_) shown = &cell;
    }
    level_scroll->alignItemsHorizontally(0);
    if (shown) stage::scrollIntoView(*shown);
}

void HeroTrialCCB::setData(int gate, bool isShown) {
    gate_ = gate;
    // Gates count from 0 but are shown from 1, so gate 0 reads "1".
    level_txt->setString("%d", gate + 1);
    // The gate on view can't be chosen again.
    lvBtn->setEnabled(!isShown);
}

void HeroTrialLayer::updateTips() {
    const ActivityCommonInfo::Notice run = runOf(event_);
    // Without the test of activityId, an empty notice with zero times would count as over at once.
    // The sum is made in 64 bits so that it can't overflow. A run that begins at 1000 and lasts
    // 500 seconds is over from 1500 on.
    const bool over = run.activityId > 0 && TimeOffSetManager::getServerUTCSecond() >= int64_t(run.beginTime) + run.lengthSeconds;
    tips->setVisible(heroTrial::getHeroShiLianBoxCanGet(event_));
    // While a pop-up is open nothing happens, and the next tick asks again. The timer is stopped
    // before leaving, so that it doesn't lead to the main page a second time.
    if (over && !calls::isPopUpOpen()) {    // which may show what he has won last
        stop(&Self::updateTips);
        OnBackBtnClick();
    }
}

// ---- What each tap does

void HeroTrialLayer::OnGetBtnClick() {
    // The box belongs to those who have cleared at least gate 0; until then the tap only gives a
    // hint.
    if (heroTrial::lastCleared(event_) < 0) toast("NO_HAVE_HERO_TONGGUAN");
    else mainScene().enterHeroShiLianOnTime(event_);
}

// To the screen that helps with the condition.
void HeroTrialLayer::OnGoBtnClick() {
    GameMainScene& scene = mainScene();
    // Without a gate the value is 0, which matches no case, so the tap does nothing.
    switch (const HeroShiLianGateTableData* gate = shownGate(); gate ? gate->condition : 0) {
        case 1:
            if (functionOpen(Building::Recruitment)) scene.enterZhaoxianLayer(2);
            break;
        case 5:
            // Conditions 5 and 8 open the same screen and differ in the second argument; 5 also
            // needs the divine weapons to be open.
            if (functionOpen(Building::Smith) && functionOpen(Building::DivineWeapons)) scene.enterEquipRecycle(true, 1, 0);
            break;
        case 8:
            if (functionOpen(Building::Smith)) scene.enterEquipRecycle(true, 0, 0);
            break;
        case 2:
        case 3:
        case 4:
        case 6:
        case 7:
        case 9:
        case 10: scene.enterFightHeroInfo(0); break;
    }
}

void HeroTrialLayer::OnChallengeBtnClick() {
    const HeroShiLianGateTableData* gate = shownGate();
    const ActivityTableData* event = ActivityTableData::getById(event_);
    const int cleared = heroTrial::lastCleared(event_);
    // Only the gate right after the last cleared one can be fought: with lastCleared at 2 that is
    // gate 3, and at -1 it is gate 0.
    if (gate_ != cleared + 1) return toast("HERO_SHI_LIAN_NOTGATE");
    if (!gate || !event) return;
    if (!heroTrial::isReadyFor(*gate)) return toast("HERO_SHILIAN_CANFIGHT1");
    const HeroTableData* opponent = HeroTableData::getById(gate->heroId);
    RolePvp& duel = role<RolePvp>();
    // The opponent is a row of a table and not a player, so its name and strength are put into the
    // duel record by hand, before the request goes out.
    duel.opponentName = opponent ? opponent->name : "";
    duel.opponentLevel = gate->secondPower;
    duel.opponentFightPoint = gate->power;
    request(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT{event_, gate_}, {.wait = true, .once = true});
    // Kept by the type of the event and not by its id. After the test above, cleared + 1 is the
    // same as gate_.
    role<RoleHeroEvents>().heroTrialsTried[event->type] = cleared + 1;
}

// ================================================================ The box

class HeroTrialIdle : public Screen<HeroTrialIdle, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::close, "closeBtn").click("OnGetBtnClick", &Self::OnGetBtnClick, "get_btn");
    }
    void setData(int event);

private:
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }
    void updateTime();
    void OnGetBtnClick();

    int event_ = 0;
    BIND(MenuItem, get_btn)
    BIND(Label, idleTime, idleTimeLeft)
    BIND(Node, notyet_node)
    BoundList<CommItemCCB> item{*this, "item%d", 1, 4};
};
SCREEN(HeroTrialIdle)

void GameMainScene::enterHeroShiLianOnTime(int activityId) {
    if (auto* s = pop<HeroTrialIdle>(1, 1188)) {
        s->setData(activityId);
        s->setVisible(true);
    }
}

// Seconds since the box began to fill. The result means nothing while boxTime is 0, so both
// callers test that first.
static int filledFor(int event) { return toInt(double(TimeOffSetManager::getServerUTCSecond() - heroTrial::boxTime(event))); }

void HeroTrialIdle::setData(int event) {
    event_ = event;
    // The box holds what the last cleared gate gives. With none cleared, the max turns -1 into 0
    // and the content of the first gate is shown.
    const HeroShiLianGateTableData* gate = heroTrial::gateAt(event, std::max(heroTrial::lastCleared(event), 0));
    std::vector<RewardItem> content = gate ? drops(gate->boxDrop) : std::vector<RewardItem>();
    // A box that hasn't begun to fill shows its content once, unmultiplied.
    const int times = heroTrial::boxTime(event) ? heroTrial::boxFactor(filledFor(event)) : 1;
    for (RewardItem& drop : content) drop.count *= times;
    showInCells(item, content);
    get_btn->setEnabled(heroTrial::getHeroShiLianBoxCanGet(event));
    // Both start hidden, because updateTime returns before it touches them when the box has no
    // time.
    notyet_node->setVisible(false);
    idleTime->setVisible(false);
    // The timer must start before the direct call: updateTime stops it when the box has no time,
    // and in the other order it would be started again after that.
    every(1, &Self::updateTime);
    updateTime();
}

// The first opening is after four hours; then the content grows twice.
void HeroTrialIdle::updateTime() {
    if (!heroTrial::boxTime(event_)) return stop(&Self::updateTime);
    // Counts one second less than has passed, but never below 0. At 14400 seconds elapsed is
    // 14399, which is still 3 hours and 59 minutes; the next second makes it 4 hours.
    const int elapsed = std::max(filledFor(event_) - 1, 0), hours = elapsed / 3600, minutes = elapsed / 60 % 60;
    // Minutes left of the 240. With elapsed at 3725, 62 minutes are gone and 178 are left, shown
    // as 2 and 58. Below four hours at least one minute is left.
    const int untilOpen = 240 - elapsed / 60;
    notyet_node->setVisible(hours < 4);
    idleTime->setVisible(hours >= 4);
    if (hours < 4) return idleTimeLeft->setString(textOf("HERO_SHI_LIAN_FULL4", untilOpen / 60, untilOpen % 60));
    // Lets the button come alive while the pop-up is open, as setData sets it only once.
    get_btn->setEnabled(true);
    // From twelve hours on the text is fixed and the time no longer counts up.
    idleTime->setString(hours < 12 ? textOf("HERO_SHI_LIAN_FULL8", hours, minutes) : textOf("HERO_SHI_LIAN_FULL12"));
}

void HeroTrialIdle::OnGetBtnClick() {
    request(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD{event_}, {.wait = true, .once = true});
    dismiss();
}
