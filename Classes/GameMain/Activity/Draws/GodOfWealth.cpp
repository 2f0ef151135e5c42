// The god of wealth: an offering of ingots, and five reels that show what he returns. Three editions of the event differ by
// their table, and by what a turn needs.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/Timeline.h"

// ================================================================ The editions

namespace {

// All zeros is a meaningful value: the page falls back to it when the table has no row for a turn,
// and it then names no needs.
struct Turn {
    int price = 0, lowerReturn = 0, highestReturn = 0;
    int vipLevel = 0, recharge = 0;    // what it needs
};

// What sets one edition apart from the next. The two functions hide the row type of its table, so
// the page needs no template.
struct Edition {
    ActivityChooseCCB_Type entry;
    ActivityType event;
    std::optional<Turn> (*turn)(int number);    // from 1
    int (*turns)();
    bool isNoticed = true;    // open by the latest notice, else by the list of events
};

}    // namespace

template<class Row> static std::optional<Turn> turnIn(int number) {
    const Row* row = Row::getById(number);
    if (!row) return {};
    Turn turn{row->price, row->lowerReturn, row->highestReturn, row->vipLevel};
    // Only a row type that has a recharge column sets this; for the others it stays 0, which
    // showNeeds reads as no need.
    if constexpr (requires { row->recharge; }) turn.recharge = row->recharge;
    return turn;
}
// The number of rows doubles as the last turn number, so ids must run from 1 without gaps. With
// rows 1, 2 and 4 the count is 3, and offer would turn down turn 4.
template<class Row> static int turnsIn() { return int(Row::dataMap.size()); }

static const Edition editions[] = {
    {HubEntry::GodOfWealth, EventType::GodOfWealth, turnIn<CaiShenLaiLeTableData>, turnsIn<CaiShenLaiLeTableData>},
    {HubEntry::GodOfWealthOpening, EventType::GodOfWealthOpening, turnIn<CaiShenLaiLeKaiFuTableData>,
     turnsIn<CaiShenLaiLeKaiFuTableData>},
    {HubEntry::GodOfWealthLimit, EventType::GodOfWealthLimit, turnIn<CaiShenLaiLeCostLimitTableData>,
     turnsIn<CaiShenLaiLeCostLimitTableData>, false},
};

static const Edition& editionOf(ActivityChooseCCB_Type entry) {
    const auto found = std::ranges::find(editions, entry, &Edition::entry);
    return found == std::end(editions) ? editions[0] : *found;
}

static const STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO& state() { return role<RoleRechargeEvents>().godOfWealthInfo; }

// ================================================================ A reel

class Activity_caishenlaileNum : public Screen<Activity_caishenlaileNum> {
public:
    static void describe(Spec& s) { s.timelines("xunhuan", "0", "1", "2", "3", "4", "5", "6", "7", "8", "9"); }
    void start() { run("xunhuan"); }
    void stop(int digit) { run(std::to_string(digit)); }

private:
    void run(const std::string& timeline) {
        if (auto* player = stage::timelineOf(this)) player->run(timeline);
    }
};
SCREEN(Activity_caishenlaileNum)

// ================================================================ The page

class Activity_caishenlaile : public Screen<Activity_caishenlaile>, public HubPanel {
public:
    static void describe(Spec& s) { s.click("gongfengBtnClick", &Self::offer, "gongfengBtn").reply(&Self::answered).listens(); }

private:
    static constexpr int reels = 5;

    void loaded() override;
    void open(ActivityChooseCCB_Type entry) override {
        // One page class serves three entries of the hub, so it learns its edition here. The
        // pointer goes into a static array and stays valid for the page's life.
        edition_ = &editionOf(entry);
        updateUI();
    }
    void redraw() override {
        if (phase_ == Resting) updateUI();    // the next price shows only when the reels have stopped
    }
    void updateUI();
    void showNeeds(const Turn&);

    bool mayOffer(const Turn&);
    void offer();
    void answered(const STRUCT_NCS_ACTIVITY_YAOCAISHEN_RESULT&);
    void stopNextReel();
    void rest();
    void giveUp();
    bool onSocketClose(SOCKET_TAG) override;

    const Edition* edition_ = editions;
    // Resting turns to Rolling once a request is sent, to Stopping on a good answer, and back to
    // Resting after the last reel. A refusal or a lost connection goes from Rolling straight back
    // to Resting.
    enum { Resting, Rolling, Stopping } phase_ = Resting;
    int amount_ = 0, stopped_ = 0;
    BoundList<Activity_caishenlaileNum> reel_{*this, "reel%d", 1, reels};    // from the left
    BIND(Label, gongfengjinbi, shengyucishu, zuigaojinbi, zuigaojinbi2, lblCount, lblNeed, lblVIPNeed)
    BIND(Node, NodeLimit, NodeVIP, NodeRecharged, god)
    BIND(MenuItem, gongfengBtn)
};
SCREEN(Activity_caishenlaile)

static const HubPanels panels{{HubEntry::GodOfWealth, newPanel<Activity_caishenlaile>},
                              {HubEntry::GodOfWealthOpening, newPanel<Activity_caishenlaile>},
                              {HubEntry::GodOfWealthLimit, newPanel<Activity_caishenlaile>}};

void Activity_caishenlaile::loaded() {
    constexpr int figure = 754003;
    loopIn(*god, figure);
}

// ---- How it draws itself

void Activity_caishenlaile::updateUI() {
    const std::optional<Turn> turn = edition_->turn(state().turn);
    // The current turn counts as left: with 8 rows and turn 3 it shows 8 - 3 + 1 = 6. Past the
    // last turn it stays at 0, and the 64-bit sum cannot overflow on an extreme turn.
    shengyucishu->setString("%d", std::max<int64_t>(int64_t(edition_->turns()) - state().turn + 1, 0));
    showNeeds(turn.value_or(Turn()));
    NodeRecharged->setVisible(edition_->event == EventType::GodOfWealthLimit);
    // No row for this turn, so there is no price to show. showNeeds has written lblNeed already,
    // which is why the dashes must come after it.
    if (!turn) {
        for (Label* label : {&*gongfengjinbi, &*zuigaojinbi, &*zuigaojinbi2, &*lblNeed, &*lblCount}) label->setString("--");
        return;
    }
    gongfengjinbi->setString("%d", turn->price);
    zuigaojinbi2->setString("%d", turn->lowerReturn);
    zuigaojinbi->setString("%d", turn->highestReturn);
    lblCount->setString("%d", state().recharged);
}

// Of a turn that needs both, only the recharge is named.
void Activity_caishenlaile::showNeeds(const Turn& turn) {
    NodeLimit->setVisible(turn.recharge > 0);
    // A turn with VIP level 3 and recharge 100 shows just NodeLimit, yet mayOffer still tests
    // both.
    NodeVIP->setVisible(turn.vipLevel > 0 && turn.recharge < 1);
    lblNeed->setString(textOf("NEED_YUAN", turn.recharge));
    lblVIPNeed->setString(textOf("ALL_VIP_NAME", turn.vipLevel));
}

// ---- An offering

bool Activity_caishenlaile::mayOffer(const Turn& turn) {
    const Role& player = *Role::self();
    if (player.GetRoleValue(RV_VIP) < turn.vipLevel) {
        mainScene().enterMall_VIPLow_tip(turn.vipLevel);
        return false;
    }
    if (state().recharged < turn.recharge) {
        constexpr CommTipType rechargeMore{4};
        // Names the missing part: a need of 100 with 30 recharged asks for 70. A negative sum
        // counts as 0, so the figure is never above the need.
        mainScene().enterCommonConsumeTip_new(rechargeMore, 1, turn.recharge - std::max(state().recharged, 0));
        return false;
    }
    return holds(RV_YUANBAO, turn.price);
}

void Activity_caishenlaile::offer() {
    if (phase_ != Resting) return;
    const ActivityCommonInfo& events = Role::self()->activities;
    const int event = events.getOpenActivityIdByType(edition_->event);
    if (!(edition_->isNoticed ? isNoticedOpen(edition_->event) : event > 0)) return toast("ACTIVITY_CLOSED");
    if (state().turn > edition_->turns()) return toast("ACTIVITY_CAISHEN_MAX_COUNT");
    if (!mayOffer(edition_->turn(state().turn).value_or(Turn()))) return;
    // The reels start only when the request has really gone out; otherwise the page would stay in
    // Rolling with no answer to end it.
    if (!request(STRUCT_NCS_ACTIVITY_YAOCAISHEN{state().turn, event}, {.wait = true, .once = true})) return;
    phase_ = Rolling;
    for (const auto& reel : reel_) reel->start();
    // Paired with keepPurse(nullptr), which follows in tellResult after a win or in giveUp after a
    // failure.
    calls::keepPurse(this);
}

static void tellResult(int turn, int amount) {
    calls::keepPurse(nullptr);
    showWhenFree(1, [=] { mainScene().enterCaishenlaileEnd(turn, amount); });
}

// Whoever leaves while the reels turn learns what he has won, too.
void Activity_caishenlaile::answered(const STRUCT_NCS_ACTIVITY_YAOCAISHEN_RESULT& r) {
    constexpr float betweenReels = 1.1f, afterReels = 0.05f;
    if (r.amount < 1) {
        toast("OPERATION_FAILED");
        return giveUp();
    }
    phase_ = Stopping;
    amount_ = r.amount;
    stopped_ = 0;
    every(betweenReels, &Activity_caishenlaile::stopNextReel);
    // Taken now, so a turn message that arrives during the roll changes nothing. A stored turn of
    // 4 gives 3; turns 0 and 1 both give 0.
    const int played = std::max(state().turn, 1) - 1;
    // The wait is 5 * 1.1 + 0.05 = 5.55 seconds, just past the five reel intervals. It runs on the
    // scene and captures plain values, so it outlives a page that is closed meanwhile.
    mainScene().runAction(Sequence::create(
        {DelayTime::create(reels * betweenReels + afterReels),
         CallFunc::create(&mainScene(), [played, amount = r.amount](GameMainScene*) { tellResult(played, amount); })}));
}

// From the right: the ones, the tens and so on.
void Activity_caishenlaile::stopNextReel() {
    int digits = amount_;
    // For 1234 the first call puts 4 on the last reel, the second puts 123 % 10 = 3 to its left,
    // and the fifth a leading 0. Of an amount over 99999 only the last five digits appear.
    for (int i = 0; i < stopped_; ++i) digits /= 10;
    reel_[reels - 1 - stopped_]->stop(digits % 10);
    if (++stopped_ < reels) return;
    // Must stop after the fifth reel: one more call would index reel_ at -1.
    stop(&Activity_caishenlaile::stopNextReel);
    later(0.55f, &Activity_caishenlaile::rest);
}

void Activity_caishenlaile::rest() {
    phase_ = Resting;
    updateUI();
}

void Activity_caishenlaile::giveUp() {
    for (const auto& reel : reel_) reel->stop(0);
    calls::keepPurse(nullptr);
    rest();
}

// Whether the offering has arrived, the turn tells after the next login.
bool Activity_caishenlaile::onSocketClose(SOCKET_TAG) {
    // Once the answer is in, the reels finish from amount_ without the server, so only an
    // unanswered offer is dropped.
    if (phase_ == Rolling) giveUp();
    return false;
}

// ================================================================ The result

class Activity_caishenlaileEnd : public Screen<Activity_caishenlaileEnd, PopLayerInterface> {
public:
    void setMessageShow(int count, int amount) {
        CountInfo->setString("%d", count);
        zuigaojinbi->setString("%d", amount);
    }

private:
    void loaded() override { m_bPopAction = false; }

    BIND(Label, CountInfo, zuigaojinbi)
};
SCREEN(Activity_caishenlaileEnd)

void GameMainScene::enterCaishenlaileEnd(int count, int amount) {
    if (auto* s = pop<Activity_caishenlaileEnd>(1)) {
        s->setVisible(true);
        s->setMessageShow(count, amount);
    }
}

// ================================================================ What the server says

static void turnCame(const STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO& r) { role<RoleRechargeEvents>().godOfWealthInfo = r; }
static const ModelRows stored{turnCame};

// The hub hears this broadcast and passes it to its panel's redraw, which brings the new turn to
// the page.
static void showTurn(const STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO&) { broadcast(activityRecordChanged); }
static const SceneRows shown{showTurn};
