// The first recharge of a day opens that day's reward. Seven such days open the last box.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/CountOn.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"

// Shows the day's rewards, the count of days with a recharge and the last box, and turns taps into
// a way to the mall or requests for rewards. The server's messages first change the role's records
// through the handlers in ModelRows, which then broadcast dailyRechargeChanged. An open panel
// answers with show() and draws everything again from those records, so it keeps no copy of them.
// The handlers in SceneRows open the prompts for what was taken.
class Activity_meirishouchongBag : public Screen<Activity_meirishouchongBag> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "btnIcon"); }
    void setData(const RewardItem&);

private:
    void iconClick() { mainScene().enterItemInfoSecondPop(item_); }

    // Stays 0 until setData() has met a known item.
    int item_ = 0;
    BIND(Sprite, icon)
    BIND(Label, name, num)
};
SCREEN(Activity_meirishouchongBag)

class Activity_meirishouchong : public Screen<Activity_meirishouchong>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("chongzhiClick", &Self::chongzhiClick, "chongzhiBtn")
            .click("lingquBtnClick", &Self::lingquBtnClick, "lingquBtn")
            .click("FinalBtnClick", &Self::FinalBtnClick, "FinalBtn")
            .click("Day_5Click", &Self::Day_5Click, "Day_5")
            .click("menuCallbackHelp", &Self::menuCallbackHelp, "helpBtn")
            .hear(dailyRechargeChanged, &Self::show);
    }

private:
    // The gauge is made once from the sprite; show() only moves it.
    void loaded() override { bar_ = gauge(*ProgressSmall, Grow::Right); }
    void open(ActivityChooseCCB_Type) override { show(); }
    void show();
    void setBoxInfo();

    void chongzhiClick();
    void lingquBtnClick();
    void FinalBtnClick() { mainScene().openBoxReward(0, ActivityType{int(HubEntry::DailyFirstRecharge)}); }
    void Day_5Click();
    void menuCallbackHelp() { mainScene().openMeiRiChongZhiHelp(); }

    Gauge bar_;
    BIND(Label, lblGoalNum, SumRecharge, HeroName, HeroNum)
    BIND(Node, chongzhi, lingqu, yilingqu, NodeFinalBtn, mark_FianlGot)
    BIND(MenuItem, chongzhiBtn, lingquBtn)
    BIND(Sprite, ProgressSmall, HeroPic, HeroPro)
    BIND(NewScrollViewV2, list)
    BoundList<Node> LightPoint{*this, "LightPoint%d", 1, 7};
};
SCREEN(Activity_meirishouchong)
static const HubPanels panels{{HubEntry::DailyFirstRecharge, newPanel<Activity_meirishouchong>}};

// A reference to the role's own record, so the handlers below change the stored data by writing
// through it.
static STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA& state() { return role<RoleRechargeEvents>().dailyFirstRecharge; }
static ActivityCommonInfo::Notice run() { return Role::self()->activities.getOpenActivityInfo(EventType::DailyFirstRecharge); }

// ---- How it draws itself

void Activity_meirishouchong::show() {
    constexpr int days = 7;
    // The begin time of the run is stored as the mark, so that a later run, which begins at
    // another time, can count as new again. It is written before the tips are worked out in the
    // next step.
    if (isNewEvent(Role::getDailyShouCiChongZhi, EventType::DailyFirstRecharge))
        userDefaults().setInt(Role::getDailyShouCiChongZhi(), run().beginTime);
    Role::self()->setDailyShouCiChongZhiTips();    // it stays while a reward waits
    if (const ActivityTableData* event = ActivityTableData::getById(run().activityId))
        lblGoalNum->setString("%d", event->rechargeGoal);
    // A copy, because items missing from the table are dropped for display only. The stored list
    // stays whole for showReward().
    std::vector<RewardItem> rewards = state().rewards;
    std::erase_if(rewards, [](const RewardItem& reward) { return !itemOf(reward); });
    fillList<Activity_meirishouchongBag>(*list, rewards, &Activity_meirishouchongBag::setData, {.flow = Flow::Across});
    SumRecharge->setString("%d", state().rechargeSum);

    // Not recharged shows the way to the mall, recharged but not taken shows the take button, and
    // taken shows yilingqu.
    const bool canTake = state().recharged && !state().taken;
    for (Node* part : std::initializer_list<Node*>{&*chongzhiBtn, &*chongzhi}) part->setVisible(!state().recharged);
    for (Node* part : std::initializer_list<Node*>{&*lingquBtn, &*lingqu}) part->setVisible(canTake);
    lingquBtn->setEnabled(canTake);
    yilingqu->setVisible(state().taken);
    // Place 0 is LightPoint1, so 3 days light LightPoint1 to LightPoint3.
    for (int i = 0; i < days; ++i) LightPoint[i]->setVisible(i < state().days);
    // Seven points have six gaps between them, so the bar runs from 0 to 6: day 1 gives 0, day 4
    // gives 3 of 6, which is half, and day 7 gives 6 of 6. The max keeps 0 days at 0 instead of
    // -1.
    bar_.set(std::max(state().days, 1) - 1, days - 1);
    setBoxInfo();
}

// Contents of the first box, or nothing as long as boxesCame() has not brought any boxes. Callers
// must therefore test for empty before they use front().
static std::vector<RewardItem> lastBox() {
    const std::vector<int>& boxes = role<RoleRechargeEvents>().dailyFirstRechargeBoxes;
    return boxes.empty() ? std::vector<RewardItem>() : drops(boxes.front(), 1);
}

void Activity_meirishouchong::setBoxInfo() {
    constexpr int hero = 0, days = 7;
    // Without a box the hero's labels keep what they had, while the two marks at the end are still
    // set.
    if (const std::vector<RewardItem> box = lastBox(); !box.empty()) {
        HeroNum->setString("%d", box.front().count);
        if (const ItemTableData* item = itemOf(box.front())) {
            // HeroPro belongs to heroes alone, so it is hidden for other kinds of item, which
            // still get their name and picture.
            HeroPro->setVisible(item->type == hero);
            if (item->type == hero) initHeroQuiltlyIconWithID(*HeroPro, item->id);
            HeroName->setString(item->name);
            initItemIconWithID(*HeroPic, item->id);
        }
    }
    // Below seven days neither shows. From the seventh on it is the button until box 0 is taken,
    // then the mark.
    NodeFinalBtn->setVisible(state().days >= days && !state().boxTaken[0]);
    mark_FianlGot->setVisible(state().days >= days && state().boxTaken[0]);
}

void Activity_meirishouchongBag::setData(const RewardItem& reward) {
    const ItemTableData* item = itemOf(reward);
    // An unknown item leaves the cell untouched; show() has already filtered such rewards out.
    if (!item) return;
    item_ = item->id;
    num->setString("%d", reward.count);
    name->setString(item->name);
    initItemIconWithID(*icon, item_);
}

// ---- What each tap does

void Activity_meirishouchong::chongzhiClick() {
    // All three taps ask this first, so a panel that stays open past the end of the event starts
    // nothing.
    if (activityOpen(EventType::DailyFirstRecharge)) mainScene().enterMallRecharge(true);
}
void Activity_meirishouchong::lingquBtnClick() {
    if (activityOpen(EventType::DailyFirstRecharge)) mainScene().NCMeiRiChongZhiTake();
}
// Opens the details of the last box's first item, the one that setBoxInfo() draws.
void Activity_meirishouchong::Day_5Click() {
    if (!activityOpen(EventType::DailyFirstRecharge)) return;
    if (const std::vector<RewardItem> box = lastBox(); !box.empty() && itemOf(box.front()))
        mainScene().enterItemInfoSecondPop(itemOf(box.front())->id);
}

struct Activity_meirishouchongHelp : Help<Activity_meirishouchongHelp> {};
SCREEN(Activity_meirishouchongHelp)

void GameMainScene::openMeiRiChongZhiHelp() {
    if (auto* s = pop<Activity_meirishouchongHelp>(1)) s->setVisible(true);
}

// ---- What the server says, also while the hub is closed

static void changed() {
    // Also done here and not only in show(), because with the hub closed no panel hears the
    // broadcast and the tips would stay old.
    Role::self()->setDailyShouCiChongZhiTips();
    broadcast(dailyRechargeChanged);
}
static void stateCame(const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_DATA& r) {
    // Replaces the whole record, including the days and taken marks that the handlers below had
    // changed on their own.
    state() = r;
    changed();
}
static void boxesCame(const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_SEND_BOXDATA& r) {
    role<RoleRechargeEvents>().dailyFirstRechargeBoxes = r.boxes;
    broadcast(dailyRechargeChanged);
}
// This message carries no data, so the record is moved on here: the day counts as recharged and
// the number of days goes up.
static void recharged(const None&) {
    state().recharged = true;
    countOn(state().days);
    changed();
}
static void rewardTaken(const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE& r) {
    // The comma keeps both steps under the condition; a refusal changes and broadcasts nothing.
    if (r.result == 0) state().taken = true, changed();
}
static void boxTaken(const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT& r) {
    if (r.result != 0) return;
    // The box number comes from the message and is checked before it serves as an index. One
    // outside the array marks nothing, but the panel is still redrawn.
    if (r.box >= 0 && r.box < std::ssize(state().boxTaken)) state().boxTaken[r.box] = true;
    broadcast(dailyRechargeChanged);
}
// The other handlers are told apart by the type of their message. recharged() takes None, so its
// message id has to be given.
static const ModelRows stored{stateCame, boxesCame, {recharged, MessageId::FirstRechargeMade}, rewardTaken, boxTaken};

// The prompt lists the stored rewards, since none are read from the answer, whereas a box's answer
// brings its own. After a refusal activityOpen() is called for its effect only; its result is
// dropped.
static void showReward(const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKE& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(state().rewards);
    else activityOpen(EventType::DailyFirstRecharge);
}
static void showBox(const STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOXRESULT& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
    else activityOpen(EventType::DailyFirstRecharge);
}
static const SceneRows shown{showReward, showBox};
