// Lists of the envelopes: friends who could get one, and those that the player has sent and opened.
#include "Classes/GameMain/Activity/Invites/envelopes.h"
#include "Classes/GameMain/kit/Share/ShareLayer.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

// ================================================================ Friends

class Activity_RedPacket_FriendInfo : public Screen<Activity_RedPacket_FriendInfo> {
public:
    static void describe(Spec& s) {
        // Each row listens for itself, so after a sending its mark changes in place and the list
        // keeps its page.
        s.click("SendRedPacketBtn", &Self::SendRedPacketBtn, "SendRedPacket").hear(envelopesChanged, &Self::mark);
    }
    void setData(const RedEnvelopeFriend&);

private:
    void mark();
    void SendRedPacketBtn() { mainScene().enterRedEnvelopeSend(friend_.roleId, friend_.name); }

    RedEnvelopeFriend friend_;
    BIND(Label, PlayerName, PlayerLv, ATKnumber)
    BIND(MenuItemImage, Icon)
    BIND(Node, zaixian, lixian, SendRedPacket, SentRedPacket, RedPacketMax)
};
SCREEN(Activity_RedPacket_FriendInfo)

class Activity_RedPacket_Friend : public Screen<Activity_RedPacket_Friend, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose, "closeBtn"); }
    void setData(const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE&);

private:
    void showPage();
    void turn(int by) {
        // The page is built again only if turn() says that it really changed.
        if (pages_.turn(*svLog, by, friends_.size())) showPage();
    }
    void menuCallbackClose() { dismiss(); }

    std::vector<RedEnvelopeFriend> friends_;
    Pages pages_{10};
    BIND(NewScrollViewV2, svLog)
};
SCREEN(Activity_RedPacket_Friend)

void GameMainScene::enterRedEnvelopeFriend(const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE& reply) {
    if (auto* s = showLocked<Activity_RedPacket_Friend>(1, 1042)) s->setData(reply);
}

// Those who are online first, and of equals the highest.
void Activity_RedPacket_Friend::setData(const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE& reply) {
    // A copy, because the pages are cut from it long after the reply is gone.
    friends_ = reply.friends;
    // Pairs compare by online first and level second, and greater puts the largest in front: a
    // friend online at level 10 comes before one offline at level 80. The stable sort keeps the
    // order of the reply for friends equal in both.
    std::ranges::stable_sort(friends_, std::greater(), [](const RedEnvelopeFriend& f) { return std::pair(f.online, f.level); });
    pages_.open(*svLog);
    showPage();
}

void Activity_RedPacket_Friend::showPage() {
    const size_t count = friends_.size();
    // Runs for every turn of the page, so the old rows and the old bar have to go first or the new
    // ones would be added below them.
    svLog->clearItem();
    // Only the friends of the current page become rows: with 23 friends and ten to a page, the
    // third page holds those at positions 20 to 22.
    for (size_t i = pages_.first(count); i < pages_.end(count); ++i)
        addCell<Activity_RedPacket_FriendInfo>(*svLog).setData(friends_[i]);
    // Added after the rows so that it stands at the end of the list; a single page needs no bar.
    if (pages_.count(count) > 1) addPageBar(*svLog, pages_, count, {this, &Self::turn});
    // Comes last, when all the cells are in the list.
    svLog->align({});
}

void Activity_RedPacket_FriendInfo::setData(const RedEnvelopeFriend& who) {
    // Must be stored before mark() is called below, which reads the ID and the sending state from
    // it.
    friend_ = who;
    PlayerName->setString(who.name);
    PlayerLv->setString("%d", who.level);
    ATKnumber->setString("%d", who.power);
    showHeadOnButton(*Icon, who.headId, who.headFrameId);
    zaixian->setVisible(who.online);
    lixian->setVisible(!who.online);
    mark();
}

void Activity_RedPacket_FriendInfo::mark() {
    // The numbers are those of sendState in the reply, so their order is fixed. With any other
    // value all three nodes stay hidden.
    enum : int { CanGet, Served, Full };
    // The reply was made before any sending from this list, so the current record of envelopes
    // sent overrules it: a friend who came as CanGet turns to Served once his ID is in sentTo.
    // Nothing here turns him back.
    if (isServed(friend_.roleId)) friend_.sendState = Served;
    SendRedPacket->setVisible(friend_.sendState == CanGet);
    SentRedPacket->setVisible(friend_.sendState == Served);
    RedPacketMax->setVisible(friend_.sendState == Full);
}

// ================================================================ The records

class Activity_RedPacket_LogCCB : public Screen<Activity_RedPacket_LogCCB> {
public:
    // One row layout serves both records. The texts have to be set before show(), which lays them
    // out.
    void showSent(const ClientSendRedEnvelopeInfo& entry) {
        lblSendName->setString(entry.name);
        show(*SentLog, entry.time);
    }
    void showOpened(const ClientOpenRedEnvelopeInfo& entry) {
        playerName->setString(entry.name);
        JBCount->setString("%d", entry.gold);
        show(*GetLog, entry.time);
    }

private:
    void show(NodeContainer& words, int when) {
        // Goes by the address of the container, so the one passed in is shown and the other
        // hidden, also when a row was used for the other kind before.
        for (const auto* each : {&SentLog, &GetLog}) (*each)->setVisible(&**each == &words);
        // The padding is laid out around the current width of the texts, so a name set later would
        // not fit its place.
        words.alignItemsHorizontallyWithPadding(6);
        time->setString(dateText(textOf("RED_ENVELOPE_SEND_LOG_TIME"), when, DateFrom::Month));
    }

    BIND(NodeContainer, SentLog, GetLog)
    BIND(Label, lblSendName, playerName, JBCount, time)
};
SCREEN(Activity_RedPacket_LogCCB)

class Activity_RedPacket_Log : public Screen<Activity_RedPacket_Log, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("ShareClick", &Self::ShareClick, "miShare").click("OKClick", &Self::OKClick); }
    void setData(bool sent);

private:
    void ShareClick() { mainScene().enterRedEnvelopeShare(sent_); }
    void OKClick() { dismiss(); }

    bool sent_ = false;
    BIND(Node, SentRedPacket, GetRedPacket, miShare, none)
    BIND(Label, SentRedPacketCount, GetRedPacketCount, JBCount)
    BIND(NewScrollViewV2, RedPacketList)
};
SCREEN(Activity_RedPacket_Log)

void GameMainScene::enterRedEnvelopeLog(bool sent) {
    if (auto* s = showLocked<Activity_RedPacket_Log>(1, 1045)) s->setData(sent);
}

void Activity_RedPacket_Log::setData(bool sent) {
    using Row = Activity_RedPacket_LogCCB;
    const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& state = envelopes();
    // Kept for ShareClick(), so that what is shared belongs to the side being shown.
    sent_ = sent;
    SentRedPacket->setVisible(sent);
    GetRedPacket->setVisible(!sent);
    SentRedPacketCount->setString("%d", state.totalSent);
    GetRedPacketCount->setString("%d", state.totalOpened);
    JBCount->setString("%d", state.totalGold);
    // Sharing depends on the total, while the notice for an empty list depends on the list itself,
    // so the two are decided separately.
    miShare->setVisible((sent ? state.totalSent : state.totalOpened) > 0);
    none->setVisible(sent ? state.sent.empty() : state.opened.empty());
    // The rows run from the back of the list to its front: entries a, b, c show as c, b, a. The
    // reversal is done on a copy, and the stored state keeps its order.
    if (sent) fillList<Row>(*RedPacketList, std::vector(state.sent.rbegin(), state.sent.rend()), &Row::showSent);
    else fillList<Row>(*RedPacketList, std::vector(state.opened.rbegin(), state.opened.rend()), &Row::showOpened);
}

// ================================================================ What can be shared of them

class Activity_RedPacket_Share : public Screen<Activity_RedPacket_Share> {
public:
    // Fills in all the numbers for either side; only the node around them decides which are seen.
    void setData(bool sent) {
        sethongbao->setVisible(sent);
        gethongbao->setVisible(!sent);
        sethongbaoshuliang->setString("%d", envelopes().totalSent);
        gethongbaoshuliang->setString("%d", envelopes().totalOpened);
        lblGetJB->setString("%d", envelopes().totalGold);
    }

private:
    BIND(Node, sethongbao, gethongbao)
    BIND(BitmapLabel, sethongbaoshuliang, gethongbaoshuliang)
    BIND(Label, lblGetJB)
};
SCREEN(Activity_RedPacket_Share)

void GameMainScene::enterRedEnvelopeShare(bool sent) {
    auto* card = Activity_RedPacket_Share::createInstance();
    // Filled before it is handed over, so the numbers are on the card when sharing begins.
    card->setData(sent);
    shareCard(*card);
}
