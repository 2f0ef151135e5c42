// The common fund: for a week recharges buy shares, which grow with all that everybody recharges. Then it pays week by week.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/calls/Fund.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FundRules.h"
#include "Classes/public/RuntimeCounter.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"
#include "protocol/fund.h"

// Both accessors return references into the role's own data, so assigning through them, as
// fundCame and claimsCame do, changes what the pages read at their next drawing.
static auto& fund() { return role<RoleRechargeEvents>().fundInfo; }
static auto& claims() { return role<RoleRechargeEvents>().fundClaims; }
// The limit covers bought shares only; the free ones of the fund's levels are added in showShares
// without touching it.
static int mostShares() { return CMakeConfigInt::GetValueToInt("activity_jijin_chongzhi_max_jijin_count"); }
static bool isOpen(ActivityType type) { return Role::self()->activities.checkActivityOpenByType(type); }

// A recharge that has bought shares is celebrated when the player sees the page again.
void calls::fundRecharged(int amount) {
    // A recharge outside the buying week is neither logged nor celebrated.
    if (!isOpen(EventType::Fund)) return;
    mainScene().NCTlog("JijinChongzhi", {format("%d", amount)});
    // The shares compared are those of the last stored answer. A player already at the limit can
    // buy no more, so the recharge is logged but leaves no celebration behind. The mark is kept in
    // the user defaults, so it waits until celebrateRecharge reads it, however much later the page
    // is opened.
    if (fund().shares < mostShares()) userDefaults().setBool(Role::getJijinAnimationKey(), true);
}

// ================================================================ The week of buying

class Activity_jijin : public Screen<Activity_jijin>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("getgiftClick", &Self::getgiftClick, "lingquBtn")
            .click("helpClick", &Self::helpClick)
            .click("rechargeBtnClick", &Self::rechargeBtnClick)
            .hear(rechargeListClosed, &Self::celebrateRecharge)
            .reply(&Self::freeSharesTaken);
    }
    void stateCame();

private:
    void loaded() override { progress_ = gauge(*Progress, Grow::Right); }
    void open(ActivityChooseCCB_Type) override;
    // Until stateCame has drawn the first answer there may be no figures of this player to show,
    // so a redraw before that does nothing.
    void redraw() override {
        if (shownTotal_) UpdateUI();
    }
    void UpdateUI();
    void showPot();
    void showShares();
    void ask(bool waits);
    void askAgain() { ask(false); }
    void celebrateRecharge();
    void playAnimation();

    void getgiftClick();
    void helpClick() { mainScene().enterJijinHelp(); }
    void rechargeBtnClick() { mainScene().enterMallRecharge(true); }
    void freeSharesTaken(const STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_RESPONSE&);

    std::optional<int> shownTotal_;    // none before the first answer
    // The handle of the rolling number in LabelNumUpdate, or -1 while this page has none to
    // cancel.
    int rolling_ = -1;
    Gauge progress_;
    BIND(MenuItem, lingquBtn)
    BIND(Sprite, Progress)
    BIND(Label, Gift_mubiao, activityTime, beishu, get_money, gift_money, max_money, mubiao_money, my_money, next_beishu)
    BIND(Label, now_beishu, Total_Money, jijinprice)
    BIND(Node, giftnode, lingquNode, gift_over, chongzhiNode, activityClose, donghua, progressnode, beishu_max)
};
SCREEN(Activity_jijin)

void Activity_jijin::open(ActivityChooseCCB_Type) {
    // The closed notice stays hidden until the answer comes and UpdateUI decides whether it
    // belongs there.
    activityClose->setVisible(false);
    ask(true);
}

void Activity_jijin::ask(bool waits) { request(STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_REQUEST{}, {.wait = waits}); }

// While it is shown, each answer brings the next question.
void Activity_jijin::stateCame() {
    constexpr float pause = 5;
    // This has to be read before UpdateUI, because showPot fills shownTotal_. While the event is
    // closed UpdateUI returns before showPot, so the next answer still counts as the first.
    const bool first = !shownTotal_;
    UpdateUI();
    if (first) celebrateRecharge();
    // Dropping the pending question before planning a new one keeps a single chain going, even
    // when two answers arrive close together. An answer at second 0 plans a question for second 5;
    // another at second 2 moves it to second 7.
    stop(&Self::askAgain);
    later(pause, &Self::askAgain);
}

// A closed event shows just the notice: the labels keep their old texts inside the hidden nodes,
// and shownTotal_ isn't touched.
void Activity_jijin::UpdateUI() {
    const bool open = isOpen(EventType::Fund);
    activityClose->setVisible(!open);
    chongzhiNode->setVisible(open);
    giftnode->setVisible(open);
    if (!open) return;
    const auto run = Role::self()->activities.getOpenActivityInfo(EventType::Fund);
    activityTime->setString(
        periodText("ACTIVITY_CHONGJI_OPEN_TIME", run.beginTime, int64_t(run.beginTime) + run.lengthSeconds, UpTo::Day));
    showPot();
    showShares();
}

// The division drops the remainder: 1250000 becomes 125, and 129999 becomes 12.
static std::string inTenThousands(int amount) { return textOf("ACTIVITY_JIJIN_CHONGZHI_JIJIN_NUM_FORMAT", amount / 10000); }

void Activity_jijin::showPot() {
    constexpr int rollingTime = 3000;
    constexpr const char* form = "%09d";
    const int total = fund().total;
    LabelNumUpdate& numbers = *LabelNumUpdate::getInstance();
    // An earlier roll must end before the label is written again, or both would set its text. The
    // exchange leaves -1 behind, so the same handle isn't cancelled twice.
    numbers.cancel(std::exchange(rolling_, -1));
    const int64_t now = RuntimeCounter::getCurrentMSTime();
    // The first total and an unchanged one are written at once; a changed one rolls from the old
    // figure to the new in three seconds. Nine digits are padded with zeros, so 1234567 reads
    // 001234567.
    if (!shownTotal_ || *shownTotal_ == total) Total_Money->setString(form, total);
    else rolling_ = numbers.add(Total_Money.get(), *shownTotal_, total, now, now + rollingTime, form);
    // The old total is the start of the roll, so it may be replaced only after the comparison
    // above.
    shownTotal_ = total;

    const JiJinChongZhiFreeTableData& level = getJijinFreeTableDataByJijinNum(total);
    const JiJinChongZhiFreeTableData* next = nextFundLevel(total);
    now_beishu->setString("%d", level.multiplier);
    progressnode->setVisible(next);
    beishu_max->setVisible(!next);
    next_beishu->setString(next ? format("%d", next->multiplier) : "MAX");
    mubiao_money->setString(next ? inTenThousands(next->fund) : "MAX");
    // The bar covers the stretch between two levels, not the whole fund. With levels at 1000000
    // and 3000000 and a total of 1500000 it stands at 500000 of 2000000, a quarter. Past the last
    // level it is 1 of 1, which is full.
    progress_.set(next ? int64_t{total} - level.fund : 1, next ? next->fund - level.fund : 1);
}

// Free gifts are taken level by level, so the next one follows the last level taken: after 2 comes
// 3. The cap keeps the addition from overflowing; a level of INT_MAX stays INT_MAX.
static int nextLevel() { return std::min(fund().level, INT_MAX - 1) + 1; }

void Activity_jijin::showShares() {
    // The sums and the product below are done in 64 bits. With 30 shares bought, 5 free ones and a
    // multiplier of 3, the page shows 35 shares worth 105.
    const int64_t bought = fund().shares, shares = bought + freeFundShares(fund().level);
    const int multiplier = getJijinFreeTableDataByJijinNum(fund().total).multiplier;
    my_money->setString("%d", shares);
    beishu->setString("%d", multiplier);
    get_money->setString("%d", shares * multiplier);
    // With a limit of 50 and 30 bought, 20 are left. The floor of zero matters when the configured
    // limit is lower than what the player already has.
    max_money->setString("%d", std::max<int64_t>(mostShares() - bought, 0));
    jijinprice->setString("%d", CMakeConfigInt::GetValueToInt("activity_jijin_chongzhi_ratio"));

    // No row for the next level means that the last gift has been taken, and the page says so in
    // place of the button.
    const auto* gift = JiJinChongZhiFreeTableData::getById(nextLevel());
    lingquNode->setVisible(gift);
    gift_over->setVisible(!gift);
    if (!gift) return;
    gift_money->setString("%d", gift->freeShares);
    Gift_mubiao->setString(inTenThousands(gift->fund));
    // The button waits for the whole fund to reach the gift's level; the player's own shares play
    // no part in it.
    lingquBtn->setEnabled(fund().total >= gift->fund);
}

void Activity_jijin::celebrateRecharge() {
    // The mark is cleared before the animation plays, so several recharges in a row give one
    // celebration. Both the first answer and the closing of the recharge list lead here, and
    // whichever comes first uses the mark up.
    if (!userDefaults().getBool(Role::getJijinAnimationKey())) return;
    userDefaults().setBool(Role::getJijinAnimationKey(), false);
    playAnimation();
}

void Activity_jijin::playAnimation() {
    constexpr int coins = 100000;
    constexpr float shows = 3, fades = 0.5f, size = 0.8f, x = 240;
    stage::SkeletonNode* effect = loopIn(*donghua, coins);
    donghua->setPositionX(x);
    // The effect can be missing, and then there is neither animation nor toast.
    if (!effect) return;
    effect->setAnimation(0, "idle", false);
    effect->setScale(size);
    // The toast appears after three seconds, and only then does the effect fade, in another half
    // second. The callback runs as part of the effect's own action, so it goes with the effect if
    // that is removed earlier.
    effect->runAction(Sequence::create(
        {DelayTime::create(shows), CallFunc::create({effect, [](Node*) { toast("ACTIVITY_JIJIN_CHONGZHI_REWARD_SUCCESS"); }}),
         FadeOut::create(fades)}));
}

void Activity_jijin::getgiftClick() {
    const int level = nextLevel();
    // The level is worked out again at the click, and nothing is sent when the table has no such
    // row.
    if (JiJinChongZhiFreeTableData::getById(level))
        request(STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_REQUEST{level}, {.wait = true, .once = true});
}

void Activity_jijin::freeSharesTaken(const STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_RESPONSE& r) {
    if (!passed(r.result, {otherwise("ACTIVITY_JIJIN_CHONGZHI_REWARD_FAILURE")})) return;
    // The level comes from the answer instead of being counted up here. It must be stored before
    // UpdateUI and the red point, which would otherwise still work with the gift just taken.
    fund().level = r.level;
    toast("ACTIVITY_JIJIN_CHONGZHI_REWARD_SUCCESS");
    UpdateUI();
    playAnimation();
    Role::self()->updateJijinRedPoint();
}

class Activity_jijinHelp : public Help<Activity_jijinHelp> {};
SCREEN(Activity_jijinHelp)

void GameMainScene::enterJijinHelp() { showLocked<Activity_jijinHelp>(1, 200); }

// ================================================================ The weeks of being paid

class Activity_jijinGet : public Screen<Activity_jijinGet>, public HubPanel {
public:
    static void describe(Spec& s) { s.click("lingquClick", &Self::lingquClick, "lingqu").reply(&Self::taken); }
    void UpdateUI();

private:
    // Only the two countdowns change by the second; the sums are drawn again when UpdateUI is
    // called.
    void loaded() override { every(1, &Self::showTimes); }
    void open(ActivityChooseCCB_Type) override { UpdateUI(); }
    void redraw() override { UpdateUI(); }
    void showTimes();
    void lingquClick() { request(STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_REQUEST{}, {.wait = true, .once = true}); }
    void taken(const STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_RESPONSE&);

    BIND(MenuItem, lingqu)
    BIND(Label, Now_money, each_money, week, time, overtime)
    BIND(Node, countDownNode, giftNode, lingquNode, overNode, get_over, over, nomal, nextweekNode)
};
SCREEN(Activity_jijinGet)

void Activity_jijinGet::UpdateUI() {
    const bool open = isOpen(EventType::FundClaim);
    over->setVisible(!open);
    nomal->setVisible(open);
    giftNode->setVisible(open);
    if (!open) return;
    // The three names bind by position, so another order of the fields in the message would swap
    // the figures without an error from the compiler.
    const auto& [due, weekly, weeksLeft] = claims();
    Now_money->setString("%d", due);
    each_money->setString("%d", weekly);
    week->setString("%d", weeksLeft);
    showTimes();
    // What is due and the weeks left are independent. Nothing due with 2 weeks left shows the
    // countdown; 100 due with no week left shows the button beside overNode; nothing of either
    // shows get_over.
    lingquNode->setVisible(due != 0);
    countDownNode->setVisible(due == 0 && weeksLeft != 0);
    nextweekNode->setVisible(weeksLeft != 0);
    get_over->setVisible(due == 0 && weeksLeft == 0);
    overNode->setVisible(weeksLeft == 0);
}

static int64_t secondsToMonday(int64_t now) {
    constexpr int day = 86400;
    std::tm date{};
    if (!machine->local(now, date)) return 0;
    // tm_wday counts from Sunday as 0, so Sunday has 1 day to go, Monday 7 and Saturday 2, today
    // included. The part of today already gone is then taken off: Wednesday at 10:00 gives 5 *
    // 86400 - 36000 = 396000 seconds. Monday at midnight gives a full week.
    const int days = date.tm_wday < 1 ? 1 : 8 - date.tm_wday;
    return days * day - date.tm_hour * 3600 - date.tm_min * 60 - date.tm_sec;
}

static std::string timeLeft(int64_t seconds) {
    constexpr int hour = 3600, day = 24 * hour;
    // A time already past counts as zero, and a very long one is cut to what an int holds.
    const int rest = int(std::clamp<int64_t>(seconds, 0, INT_MAX));
    // Below an hour the text has minutes and seconds, from there on days and hours. 3599 gives 59
    // and 59, 3600 gives 0 and 1, and 396000 gives 4 and 14.
    if (rest < hour) return textOf("ACTIVITY_JIJIN_LINGQU_REWARD_COUNT_DOWN_HOUR", rest / 60, rest % 60);
    return textOf("ACTIVITY_JIJIN_LINGQU_REWARD_COUNT_DOWN_DAY", rest / day, rest % day / hour);
}

void Activity_jijinGet::showTimes() {
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    time->setString(timeLeft(secondsToMonday(now)));
    // Without a running claim event the label keeps its last text. The end is summed in 64 bits,
    // since begin and length together could pass the range of an int.
    if (const auto run = Role::self()->activities.getOpenActivityInfo(EventType::FundClaim); run.activityId > 0)
        overtime->setString(timeLeft(int64_t(run.beginTime) + run.lengthSeconds - now));
}

void Activity_jijinGet::taken(const STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_RESPONSE& r) {
    if (!passed(r.result, {otherwise("ACTIVITY_JIJIN_LINGQU_REWARD_FAILURE")})) return;
    // Clearing the sum here takes the button away at once, without waiting for the next push. The
    // weeks left stay as they are until claimsCame replaces them.
    claims().claimable = 0;
    toast("ACTIVITY_JIJIN_LINGQU_REWARD_SUCCESS");
    UpdateUI();
    Role::self()->updateJijinRedPoint();
}

static const HubPanels panels{{HubEntry::Fund, newPanel<Activity_jijin>}, {HubEntry::FundClaim, newPanel<Activity_jijinGet>}};

// ================================================================ What the server says

static void fundCame(const STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE& r) {
    // The answer replaces the whole state, shares and level included, and the red point is worked
    // out from it, so the order matters.
    fund() = r;
    Role::self()->updateJijinRedPoint();
}
static void claimsCame(const STRUCT_NS_ACTIVITY_JIJIN_LINGQU_PUSH_DATA& r) {
    claims() = r;
    Role::self()->updateJijinRedPoint();
}
static const ModelRows stored{fundCame, claimsCame};

static void showFund(const STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE&) {
    // With another page in the hub the answer is still stored by fundCame, but stateCame doesn't
    // run and so plans no further question.
    if (auto* s = shownInHub<Activity_jijin>()) s->stateCame();
}
static void showClaims(const STRUCT_NS_ACTIVITY_JIJIN_LINGQU_PUSH_DATA&) {
    if (auto* s = shownInHub<Activity_jijinGet>()) s->UpdateUI();
}
static const SceneRows shown{showFund, showClaims};
