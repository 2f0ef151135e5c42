// The page of the envelopes: how many the player can send and has to open, and what earns him more.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/Invites/envelopes.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/CountOn.h"
#include "base/UserDefaults.h"
#include "stage/Timeline.h"

// ---- What the device remembers, for each role

static std::string markKey(const char* what) { return format("%d_RedEnvlope%s", AccountData::s_iRoleID, what); }
// The key holds the role's ID, so several roles on one device keep separate marks: for role 7,
// "Count" is read from 7_RedEnvlopeCount.
static int mark(const char* what) { return userDefaults().getInt(markKey(what)); }

// New envelopes, and what has earned them, are celebrated at the next visit.
static void noteNews(const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& now) {
    // Compares the new state with the marks left by the one before. If Count was 3 and Cost 100, a
    // state with 5 to send and 250 spent sets CostShine and an AddCount of 2. More spending
    // without a new envelope sets no shine, as both inner checks need the count to have grown.
    if (const int before = mark("Count"); now.sendable > before) {
        if (now.goldSpent > mark("Cost")) userDefaults().setBool(markKey("CostShine"), true);
        if (now.recharged > mark("Save")) userDefaults().setBool(markKey("SaveShine"), true);
        userDefaults().setInt(markKey("AddCount"), minus(now.sendable, before));
    }
    // The marks move on with every state, also when the count falls. After a drop from 5 to 3, a
    // rise to 4 therefore counts as one new envelope. They must be written last, since the checks
    // above compare with the old values.
    userDefaults().setInt(markKey("Count"), now.sendable);
    userDefaults().setInt(markKey("Cost"), now.goldSpent);
    userDefaults().setInt(markKey("Save"), now.recharged);
}

// Storing the state and noting the news happen here whether or not the page is open; celebrate()
// picks the news up from the device later.
static void stateCame(const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& r) {
    role<RoleRechargeEvents>().redEnvelope = r;
    noteNews(r);
}
static const ModelRows stored{stateCame};

// Carries no data on: listeners such as refresh() and the rows of the friend list read the state
// for themselves.
static void showState(const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE&) { push(envelopesChanged); }
static const SceneRows shown{showState};

// Asks whether the friend is among those already sent to; an ID listed twice makes no difference.
bool isServed(int friendId) { return std::ranges::count(envelopes().sentTo, friendId) > 0; }

// ================================================================ The pieces of the page

static bool play(Node& node, const char* timeline) {
    // False means that nothing plays, either because the node has no timelines or because run()
    // failed. AddNumEffect relies on this to carry on without its animation.
    auto* timelines = stage::timelineOf(&node);
    return timelines && timelines->run(timeline);
}

class Activity_RedPacket_Effect : public Screen<Activity_RedPacket_Effect> {
public:
    static void describe(Spec& s) { s.click("click", &Self::click).timelines("moren", "donghua"); }

private:
    void click() {
        // The list is looked at when the player clicks, not when the page was drawn.
        if (envelopes().received.empty()) toast("RED_ENVELOPE_NO_RECV");
        else mainScene().enterRedEnvelopeOpen();
    }
};
SCREEN(Activity_RedPacket_Effect)

class Activity_RedPacket_AddNumEffect : public Screen<Activity_RedPacket_AddNumEffect> {
public:
    static void describe(Spec& s) { s.timelines("moren"); }
    // The callback is called in both cases, after the animation or at once if none can run.
    // Without that, the count that celebrate() has lowered would stay too low and this node would
    // stay in sight.
    void show(int count, const Callback<>& ended) {
        setVisible(true);
        lblAddCount->setString("%d", count);
        if (play(*this, "moren")) stage::timelineOf(this)->setCompletion(ended);
        else ended();
    }

private:
    // Hidden from the start, so that it is seen only between show() and celebrated().
    void loaded() override { setVisible(false); }

    BIND(BitmapLabel, lblAddCount)
};
SCREEN(Activity_RedPacket_AddNumEffect)

struct Activity_RedPacket_Help : Help<Activity_RedPacket_Help> {};
SCREEN(Activity_RedPacket_Help)

void GameMainScene::enterRedEnvelopeHelp() {
    if (auto* s = pop<Activity_RedPacket_Help>(1, 1044)) s->setVisible(true);
}

// ================================================================ The page

constexpr ConsumeTipsType needsFriends = 49;
static const ConsumeKinds questions{{.kind = needsFriends, .group = "InviteQuestions.addfriendtip"}};

class Activity_RedPacket : public Screen<Activity_RedPacket>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("send", &Self::send)
            .click("sent", &Self::sent)
            .click("get", &Self::get)
            .click("helpClick", &Self::helpClick)
            .hear(envelopesChanged, &Self::refresh)
            .reply(&Self::friendsCame)
            .reply(&Self::sendAnswered);
    }

private:
    // Spending and recharging look alike on the page, so show() and shines() are written once and
    // get the source to work on.
    struct Source {    // of envelopes: what the next ones take, and how many they are
        Bound<Label> missing, envelopes;
        Bound<Node> next, all;
        Bound<Node> shine;
    };

    void open(ActivityChooseCCB_Type) override;
    void refresh();
    static void show(const Source&, int missing, int envelopes);
    static bool shines(const Source&, const char* mark);
    void celebrate();
    void celebrated();

    void send();
    void sent() { mainScene().enterRedEnvelopeLog(true); }
    void get() { mainScene().enterRedEnvelopeLog(false); }
    void helpClick() { mainScene().enterRedEnvelopeHelp(); }
    void addFriendCallback() { mainScene().enterFriends(0); }
    void friendsCame(const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE&);
    void sendAnswered(const STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_RESPONSE&);

    Source spending_{
        {*this, "jinbishuliang"}, {*this, "jinbihongbao"}, {*this, "JBRedPacket"}, {*this, "JBRedPacketMax"}, {*this, "JBLight"}};
    Source recharging_{
        {*this, "Money"}, {*this, "moneyhongbao"}, {*this, "CZRedPacket"}, {*this, "CZRedPacketMax"}, {*this, "CZLight"}};
    BIND(Label, RedPacketCount, GetRedPacketCount, DonotOpenCount, time)
    BIND(Node, SendEffect, DonotOpen, NoRedPacket)
    BIND(Activity_RedPacket_Effect, RedPacket)
    BIND(Activity_RedPacket_AddNumEffect, ccbAddCount)
};
SCREEN(Activity_RedPacket)

static const HubPanels panels{{HubEntry::RedEnvelopes, newPanel<Activity_RedPacket>}};

void Activity_RedPacket::open(ActivityChooseCCB_Type) {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::RedEnvelopes);
    time->setVisible(run.open);
    if (run.open) time->setString(periodText(run));
    // refresh() has to come before celebrate(): it writes the full count, which celebrate() may
    // then lower for the animation. The other way round the lowered number would be overwritten at
    // once.
    refresh();
    celebrate();
    // The default of true stands for a page not yet opened. The first visit writes false, so later
    // visits leave the notification alone.
    if (userDefaults().getBool(Role::redEnvelopeKey(), true)) {    // its dot marks a page that he has never seen
        userDefaults().setBool(Role::redEnvelopeKey(), false);
        Role::self()->setActivityNotification(HubEntry::RedEnvelopes, false);
    }
}

// ---- How it draws itself

void Activity_RedPacket::show(const Source& source, int missing, int envelopes) {
    source.missing->setString("%d", missing);
    source.envelopes->setString("%d", envelopes);
    // Just one of the two nodes shows: next while there are envelopes still to earn from this
    // source, all when the number is 0.
    source.next->setVisible(envelopes > 0);
    source.all->setVisible(envelopes == 0);
}

void Activity_RedPacket::refresh() {
    constexpr int64_t mostReceived = 10;
    const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& state = envelopes();
    int missing = 0, next = 0;
    // missing and next are filled by the call, and the second call uses them again, so each result
    // must be shown before the next one is worked out.
    RoleAssist::CalculateRedEnvelopeFromCost(state.goldSpent, state.goldSpent, missing, next);
    show(spending_, missing, next);
    RoleAssist::CalculateRedEnvelopeFromSave(state.recharged, state.recharged, missing, next);
    show(recharging_, missing, next);

    RedPacketCount->setString("%d", state.sendable);
    SendEffect->setVisible(state.sendable > 0);
    const bool waits = !state.received.empty();
    DonotOpen->setVisible(waits);
    NoRedPacket->setVisible(!waits);
    DonotOpenCount->setString("%d", state.received.size());
    // What is left of ten: after 3 received the label shows 7.
    GetRedPacketCount->setString("%d", leftOf(mostReceived, state.receivedCount));
    play(*RedPacket, waits ? "donghua" : "moren");
}

// Reads the mark and clears it in one go, so each piece of news shines at one visit only and a
// second call returns false. The answer does not depend on the timeline: a shine without one still
// counts as news.
bool Activity_RedPacket::shines(const Source& source, const char* mark) {
    const bool news = userDefaults().getBool(markKey(mark), false);
    userDefaults().setBool(markKey(mark), false);
    source.shine->setVisible(news);
    if (auto* timelines = stage::timelineOf(&*source.shine); news && timelines) timelines->run(0);
    return news;
}

// The number grows only once the player has seen by how much.
void Activity_RedPacket::celebrate() {
    // Both calls are made before the test on purpose: inside the || below, a first true would skip
    // the second call and leave its mark and its light as they were.
    const bool spent = shines(spending_, "CostShine"), recharged = shines(recharging_, "SaveShine");
    const int added = mark("AddCount");
    if ((!spent && !recharged) || added <= 0) return;
    // Cleared before the animation starts, so leaving the page halfway does not bring the same
    // celebration back.
    userDefaults().setInt(markKey("AddCount"), 0);
    // With 5 to send and 2 of them new, the label shows 3 until celebrated() puts 5 there.
    // Envelopes may have been sent since the mark was made, so the difference is kept from going
    // below 0: 1 to send and 2 added gives 0, not -1.
    RedPacketCount->setString("%d", std::max<int64_t>(int64_t(envelopes().sendable) - added, 0));
    ccbAddCount->show(added, {this, &Self::celebrated});
}

void Activity_RedPacket::celebrated() {
    ccbAddCount->setVisible(false);
    // Read again here rather than remembered, as the state may have changed during the animation.
    RedPacketCount->setString("%d", envelopes().sendable);
}

// ---- Sending

void Activity_RedPacket::send() {
    // With nothing to send the server is not asked; otherwise the friends are requested anew at
    // each click, and friendsCame() goes on from there.
    if (envelopes().sendable <= 0) toast("RED_ENVELOPE_SEND_NO_COUNT");
    else request(STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_REQUEST{}, {.wait = true});
}

void Activity_RedPacket::friendsCame(const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE& r) {
    // With nobody to choose from, a question takes the place of the list, and its callback leads
    // to the friends page.
    if (r.friends.empty()) pay({.kind = needsFriends}, {this, &Self::addFriendCallback});
    else mainScene().enterRedEnvelopeFriend(r);
}

// Answers the request that the sending window made through mainScene() before it closed. Each
// refusal has its own text, and the success message appears only when passed() lets the result
// through.
void Activity_RedPacket::sendAnswered(const STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_RESPONSE& r) {
    if (passed(r.result, {{-2, "RED_ENVELOPE_NOENTRY"},
                          {1, "RED_ENVELOPE_ALREADY_SENT"},
                          {2, "RED_ENVELOPE_SEND_MAX"},
                          {3, "RED_ENVELOPE_SEND_NO_COUNT"},
                          otherwise("ACTIVITY_CLOSED")}))
        toast("RED_ENVELOPE_SEND_SUCCEED");
}
