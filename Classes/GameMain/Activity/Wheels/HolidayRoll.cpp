// The holiday wheel: one spin a day, for who was active enough. Whoever recharges may take the same prize once more.
#include "protocol/holidayroll.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/Activity/Wheels/motions.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Page.h"
#include "stage/Touch.h"

// ================================================================ A prize on the wheel

class Activity_HolidayRollCCB : public Screen<Activity_HolidayRollCCB> {
public:
    static void describe(Spec& s) { s.click("WheelPropIcon_01", &Self::WheelPropIcon_01, "WheelIcon_01"); }
    void setData(const ACTIVITY_HOLIDAY_ROLL_ITEM&, bool highlight);

private:
    void WheelPropIcon_01();

    int itemId_ = 0;
    BIND(Sprite, itemIcon_img)
    BIND(Label, num_txt)
    BIND(Node, nonmuch_img1, rare_img1, got_node, today_node, spine_node)
};
SCREEN(Activity_HolidayRollCCB)

void Activity_HolidayRollCCB::setData(const ACTIVITY_HOLIDAY_ROLL_ITEM& item, bool highlight) {
    constexpr int frame = 81, scarce = 1, rare = 2, won = 1, wonToday = 2;
    // Kept for the tap, which has no other way to know what the place holds.
    itemId_ = item.itemId;
    num_txt->setString("%d", item.count);
    got_node->setVisible(item.state == won);
    today_node->setVisible(item.state == wonToday);
    rare_img1->setVisible(item.mark == rare);
    nonmuch_img1->setVisible(item.mark == scarce);
    initItemIconWithID(*itemIcon_img, item.itemId);
    if (highlight) loopIn(*spine_node, frame, "uitaozhuangjin");
    else spine_node->removeAllChildren();
}

void Activity_HolidayRollCCB::WheelPropIcon_01() {
    // A place that has not been filled yet still has 0 and does not react.
    if (itemId_ < 1) return;
    // Heroes and items come under the same field, so the hero table is asked first and whatever it
    // does not know is treated as an item.
    if (HeroTableData::getById(itemId_)) mainScene().enterPaintLayer(itemId_, false, false);
    else mainScene().enterItemInfo(itemId_, 1, 1);
}

// ================================================================ The page

class HolidayRoll : public Screen<HolidayRoll> {
public:
    // A new day and a finished payment both lead to `renew`, since either can change what the
    // player may do: the first the spin, the second the amount recharged.
    static void describe(Spec& s) {
        s.click("beginSelector", &Self::beginSelector, "begin")
            .click("helpSelector", &Self::helpSelector, "help")
            .click("closeBtnClick", &Self::closeBtnClick, "closeBtn")
            .hear(dayChanged, &Self::renew)
            .hear(paymentEnded, &Self::renew)
            .reply(&Self::opened)
            .reply(&Self::rolled)
            .reply(&Self::tookAgain);
    }
    void initShowLayer();
    void onUpdateTime() { countDownOrLeave(*timeNum, EventType::HolidayRoll); }

private:
    // Compared directly with the number in the replies, so the order of the names is part of the
    // protocol: 0, 1, 2.
    enum DayState { MaySpin, HasSpun, Done };

    void loaded() override;
    void setDataUI();
    void showPrizes();
    void showAgain();
    void showEnd();
    bool hasNoPrizeLeft() const;
    int againCost() const;

    void beginSelector();
    void helpSelector() { mainScene().enterHolidayRollHelp(); }
    void closeBtnClick() { mainScene().enterMainPage(); }
    void renew();

    void opened(const NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE&);
    void rolled(const NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE&);
    void tookAgain(const NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE&);
    void getItemCompleted();

    // The last opening reply. `rolled` and `tookAgain` change it in place, so the page can be
    // drawn again without asking the server.
    NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE state_;
    // Held back from the reply until the wheel has stopped, so that the prompt does not give the
    // prize away.
    std::vector<RewardItem> rewards_;
    int won_ = 0;             // the place of today's prize, from 0
    bool isStale_ = false;    // a day has begun while the wheel turned
    // Held from the request for a spin until the wheel stops or the spin is refused;
    // `beginSelector` and `renew` ask it whether a spin is under way.
    stage::TouchLock turning_;

    BIND(Node, wheelNode, light_node, spine_node, before_node, rolltimes_node, begin_img, after_node, more_img, finish_node,
         end_node)
    BIND(Label, before_txt, rolltimes_txt, after_txt, rechargeneed_txt, timeNum)
    BoundList<Activity_HolidayRollCCB> item{*this, "item%d", 1, 10};
};
SCREEN(HolidayRoll)

void GameMainScene::enterHolidayRoll() {
    if (auto* s = page<HolidayRoll>()) {
        uncover(*s, Page::HolidayRoll);
        s->initShowLayer();
        // The timer set in `loaded` first fires after a second; this call fills in the time left
        // at once.
        s->onUpdateTime();
    }
}

struct HolidayRollHelp : Help<HolidayRollHelp> {};
SCREEN(HolidayRollHelp)

void GameMainScene::enterHolidayRollHelp() {
    if (auto* s = pop<HolidayRollHelp>(1)) s->setVisible(true);
}

// ---- How it draws itself

void HolidayRoll::loaded() { every(1, &Self::onUpdateTime); }

void HolidayRoll::initShowLayer() { request(NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_REQUEST{}, {.wait = true}); }

static int liveness() { return role<RoleTasks>().boxAchievements.liveness; }

void HolidayRoll::setDataUI() {
    // Turns are reckoned from 0, so a wheel still moving or resting on a prize is put back first.
    // `showAgain` may turn it to the prize again further down.
    wheelNode->stopAllActions();
    wheelNode->setRotation(0);
    spine_node->removeAllChildren();
    // Must run before `showAgain`, which needs the `won_` found here.
    showPrizes();

    const bool maySpin = state_.dayState == MaySpin, hasSpun = state_.dayState == HasSpun;
    before_node->setVisible(maySpin);
    after_node->setVisible(hasSpun);
    more_img->setVisible(hasSpun);
    begin_img->setVisible(!hasSpun);
    rolltimes_node->setVisible(!hasSpun);
    // Shows 1 or 0: with a cost of 100, an activity of 120 gives 1 and one of 80 gives 0.
    rolltimes_txt->setString("%d", maySpin && liveness() >= state_.spinCost ? 1 : 0);
    before_txt->setString(textOf("HolidayRoll_HUOYUEDU", liveness()));
    finish_node->setVisible(false);
    end_node->setVisible(false);
    if (hasSpun) showAgain();
    if (state_.dayState == Done) showEnd();
}

void HolidayRoll::showPrizes() {
    constexpr int wonToday = 2;
    for (int i = 0; i < item.size(); ++i) {
        item[i]->setVisible(i < std::ssize(state_.prizes));
        // Places beyond the prizes sent are hidden and not filled.
        if (i >= std::ssize(state_.prizes)) continue;
        const ACTIVITY_HOLIDAY_ROLL_ITEM& prize = state_.prizes[size_t(i)];
        // Finds today's prize again from the reply, so the page is right also when the spin was
        // made before it was opened.
        if (prize.state == wonToday) won_ = i;
        // The glow is for a prize that can still be taken again; it goes once the day is done.
        item[i]->setData(prize, prize.state == wonToday && state_.dayState == HasSpun);
    }
}

// The price belongs to the prize won, not to the wheel. With no prizes at all the check gives 0
// instead of reading past the end.
int HolidayRoll::againCost() const { return won_ < std::ssize(state_.prizes) ? state_.prizes[size_t(won_)].againCost : 0; }

// The wheel rests on the prize, which can be taken once more.
void HolidayRoll::showAgain() {
    constexpr int glow = 24;
    after_txt->setString(textOf("HolidayRoll_MONEY", state_.recharged));
    rechargeneed_txt->setString("%d", againCost());
    // `won_` counts from 0 and the sectors from 1. `rolled` reckons its turn with the same call,
    // so a redraw leaves the wheel where the spin ended.
    wheelNode->setRotation(float(sectorTurn(0, won_ + 1, item.size())));
    loopIn(*spine_node, glow);
}

void HolidayRoll::showEnd() {
    finish_node->setVisible(!hasNoPrizeLeft());
    end_node->setVisible(hasNoPrizeLeft());
}

// Once the day is done: its prize was the last one when all others were won on earlier days.
bool HolidayRoll::hasNoPrizeLeft() const {
    // State 1 marks prizes of earlier days, and today's has state 2, hence the one taken off. Of
    // 10 prizes, 9 in state 1 and today's make 9 >= 9, so nothing is left; with 8 there is still
    // one to win.
    return std::ranges::count(state_.prizes, 1, &ACTIVITY_HOLIDAY_ROLL_ITEM::state) >= std::ssize(state_.prizes) - 1;
}

// ---- What each tap does

void HolidayRoll::beginSelector() {
    constexpr float longest = 20;    // the server's time to answer, and the turns
    if (turning_.isOn()) return;
    if (state_.dayState == Done) return toast(hasNoPrizeLeft() ? "HolidayRoll_ALL_WON" : "HolidayRoll_NOTIMES");
    if (state_.dayState == HasSpun) {
        // Names the amount still missing: 100 needed and 30 recharged gives 70. It is widened
        // before the subtraction so that the difference cannot overflow an int.
        if (state_.recharged < againCost()) return toast("HolidayRoll_RECHARGE", int64_t(againCost()) - state_.recharged);
        request(NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST{}, {.wait = true, .once = true});
        return;
    }
    if (liveness() < state_.spinCost) return toast("HolidayRoll_NOTENUFHUOYUEDU");
    // The lock is taken only if the request went out; otherwise no reply would come to release it,
    // and the button would be blocked for nothing.
    if (request(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{}, {.wait = true, .once = true}))
        turning_ = stage::TouchLock(this, longest);
}

void HolidayRoll::renew() {
    // Asking during a turn would let `setDataUI` stop the wheel and set it back to 0. The wish is
    // noted instead, and `getItemCompleted` makes up for it.
    isStale_ = turning_.isOn();
    if (!isStale_) initShowLayer();
}

// ---- What each reply does

void HolidayRoll::opened(const NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE& r) {
    // Without a state there is nothing to draw, so the player is taken back to the main page.
    if (r.result != 0) return closeBtnClick();
    state_ = r;
    setDataUI();
}

void HolidayRoll::rolled(const NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE& r) {
    constexpr int rushingLight = 23, wonToday = 2;
    // No turn follows a refusal or a place outside 1 to the number of prizes, so
    // `getItemCompleted` will not run and the lock has to be released here.
    if (r.result != 0 || r.position < 1 || r.position > std::ssize(state_.prizes)) return turning_.release();
    const int place = r.position - 1;
    won_ = place;
    state_.dayState = r.dayState;
    // The kept state is changed now but not drawn until the wheel stops, when `showPrizes` finds
    // today's prize by this mark.
    state_.prizes[size_t(place)].state = wonToday;
    rewards_ = r.rewards;
    role<RoleDrawEvents>().holidayWheelDot = false;
    playOnceIn(*light_node, rushingLight);
    spin(*wheelNode, sectorTurn(0, place + 1, item.size()), {this, &Self::getItemCompleted});
}

void HolidayRoll::getItemCompleted() {
    // Released before the check below, so that a player who left during the turn does not come
    // back to a blocked button.
    turning_.release();
    if (!isShown()) return;
    mainScene().enterGiftBagPrompt(rewards_);
    // Sets the wheel to 0 and, if the prize can be taken again, straight back to its sector.
    setDataUI();
    // Clears the mark as it reads it, so one new day or payment during the turn leads to one
    // request.
    if (std::exchange(isStale_, false)) initShowLayer();
}

void HolidayRoll::tookAgain(const NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE& r) {
    if (r.result != 0) return;
    // No wheel turns here, so the rewards and the new state are shown at once.
    state_.dayState = r.dayState;
    role<RoleDrawEvents>().holidayWheelDot = false;
    mainScene().enterGiftBagPrompt(r.rewards);
    setDataUI();
}
