/*
 * Runs the chat panel around one draft, whose channel is also the tab that shows, and peer_, which
 * tells a private conversation from the list of them. Taps on tabs go through mayShow to
 * showChannel, which sets both and then redraws list, input and tabs from them. Typed text lives
 * in the draft, not in the edit box, and leaves through sendFor, which may put a question about
 * the price in between. Messages from the server redraw the list only while the panel is open, and
 * keep the reader's place where they can.
 */
#include "Classes/GameMain/Social/Chat/MerryGoRound.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Social/Chat/ChatCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TouchMaskLayer.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "protocol/playerdetails.h"
#include "stage/Timeline.h"

using namespace ChatChannel;

// A layer below a dialog's controls, which takes what they leave.
static stage::Layer* addMask(Node& dialog) {
    auto* mask = TouchMaskLayer::create();
    dialog.addChild(mask, -1);
    return mask;
}

// Asks whether a message is worth its price.
class ScrollBarTip : public Screen<ScrollBarTip> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackSmall", &Self::menuCallbackSmall, "miUse")
            .click("menuCallbackBuy", &Self::close)
            .click("menuCallbackClose", &Self::close);
    }
    void show(bool crossServer, int price, const Callback<int>& confirmed);

private:
    // The mask keeps touches from the panel while the question stands.
    void loaded() override { addMask(*this); }
    void menuCallbackSmall();
    void close() { removeFromParent(); }

    // The price that was shown. It goes back with the confirmation, so he agrees to the number he
    // has read.
    int price_ = 0;
    Callback<int> confirmed_;
    BIND(Node, world, kuafu)
    BIND(Label, lblSmall, kuafu_money)
};
SCREEN(ScrollBarTip)

void MerryGoRound::describe(Spec& s) {
    s.file("ScrollBarCCB")
        .click("menuCallbackAll", &Self::tabClick, "miAll", World)
        .click("menuCallbackFamily", &Self::tabClick, {}, Guild)
        .click("menuCallbackPrivate", &Self::tabClick, {}, Private)
        .click("kuafuBnt", &Self::tabClick, {}, CrossServer)
        .click("menuCallbackClose", &Self::menuCallbackClose, "miClose")
        .click("menuCallbackSend", &Self::menuCallbackSend, "miSend")
        .reply(&Self::lineCame)
        .reply(&Self::historyCame)
        .reply(&Self::unreadCame)
        .reply(&Self::answered)
        .hear(chatChanged, &Self::refreshRedPoint)
        .timelines("chuxian", "xiaoshi");
}
SCREEN(MerryGoRound, "ScrollBarCCB")

// ---- Opening and closing

void MerryGoRound::loaded() {
    mask_ = addMask(*this);
    const auto inputIn = [this](Node& frame) {
        NewEditBox* box = NewEditBox::inside(frame, {111, 58, 2});
        box->setMaxLength(chat::longest);
        box->setPlaceHolder(textOf("CHAT_PLACEHOLDER"));
        box->onBegan({this, &Self::typingBegan});
        box->onEnded({this, &Self::typingEnded});
        box->onReturn({this, &Self::menuCallbackSend});
        return box;
    };
    input_ = inputIn(*spAll);
    privateInput_ = inputIn(*spPrivte);
}

// The rows of a list stand two behind it.
void MerryGoRound::setPriority(int priority) {
    // Smaller numbers come first. With -10 the controls get -15, the list -14 and its rows -12,
    // and the mask comes last with -10, taking what they leave.
    PopNodeLayer::setSonTouchPriority(this, priority - 5);
    svList->setTouchPriority(priority - 4);
    mask_->setTouchPriority(priority);
}

static void play(Node& panel, const char* timeline, const Callback<>& over = {}) {
    stage::TimelinePlayer* player = stage::timelineOf(&panel);
    // Without a timeline there is nothing to wait for. The completion runs at once, so that
    // closing still comes to its end.
    if (!player) return over();
    // Set even when it is empty, so that one left over from an earlier run isn't called again.
    player->setCompletion(over);
    player->run(timeline);
}

void MerryGoRound::openChat(const Callback<>& closed) {
    closed_ = closed;
    open_ = true;
    setVisible(true);
    play(*this, "chuxian");
    // Goes through the tab's own check, since the channel may have been locked in the meantime. It
    // also leaves a private conversation for the list.
    tabClick(draft_.channel);
}

void MerryGoRound::onPrivateChat(int roleId, const std::string& name) {
    // Set before showChannel, which writes the name above the input.
    draft_.roleId = roleId;
    draft_.name = name;
    showChannel(Private, roleId);
}

void MerryGoRound::menuCallbackClose() {
    // Clearing the flag first makes a second tap during the animation do nothing, and stops
    // further messages from redrawing the list.
    if (std::exchange(open_, false)) play(*this, "xiaoshi", {this, &Self::closed});
}

void MerryGoRound::closed() {
    setVisible(false);
    // Emptied before the call, so the callback runs once and a new one set during it isn't lost.
    std::exchange(closed_, {})();
}

// ---- What it shows

static const char* guildLock() {
    // Gives the key of the text that tells why the guild channel is locked, or null when it is
    // open. Level 11 gets the first text, level 12 without a guild the second.
    constexpr int firstLevel = 12;
    if (Role::self()->GetRoleValue(RV_LEVEL) < firstLevel) return "TALKUI_ALL_FAMILY_OPEN";
    return role<RoleGuild>().guild.common.guildId ? nullptr : "TALKUI_ALL_FAMILY_OPEN_TUAN";
}

bool MerryGoRound::mayShow(int channel) const {
    // The lock texts below are not used for this channel. The world and the private channel have
    // no lock and pass.
    if (channel == CrossServer) return functionOpen(Building::CrossServerChannel) && chat::servesCrossServer();
    const char* lock = channel == Guild ? guildLock() : nullptr;
    if (lock) toast(lock);
    return !lock;
}

// What was typed for somebody else must not go to these.
void MerryGoRound::showChannel(int channel, int peer) {
    // The keyboard goes before the draft changes, so that the end of typing still belongs to the
    // old channel.
    stage::keyboard().close();
    if (channel != draft_.channel || peer != peer_) draft_.text.clear();
    draft_.channel = channel;
    peer_ = peer;
    // Uses the channel and peer set just above. It comes before the tabs are redrawn, as their
    // dots depend on what is unread.
    markRead();
    startListsAnew(*svList);
    refreshList();
    refreshInput();
    refreshTabs();
}

void MerryGoRound::markRead() {
    // In the list of conversations nothing is marked, for no single one has been opened yet.
    if (draft_.channel != Private) chat::markRead(draft_.channel);
    else if (peer_) chat::markConversationRead(peer_);
}

void MerryGoRound::refreshList() {
    svList->clearItem();
    RoleChat& said = role<RoleChat>();
    if (listsConversations()) {
        // Goes backwards, so the conversation stored last stands on top. Empty ones are left out,
        // because their cell shows the last message.
        for (auto talk = said.privateChats.rbegin(); talk != said.privateChats.rend(); ++talk)
            if (!talk->messages.empty()) svList->addItem(conversationCell(*talk, {this, &Self::openPrivateDetail}));
    } else {
        const TalkPrivateStruct* talk = peer_ ? chat::conversationWith(peer_) : nullptr;
        // Without a stored conversation with this peer, the lines filed under the channel itself
        // are taken.
        for (const ChatInfo& line : talk ? talk->messages : said.chatMessages[draft_.channel])
            svList->addItem(messageCell(line, {this, &Self::openDetail}));
    }
    svList->align({});
    const bool overflows = svList->getContainer()->getContentSize().height > svList->getViewSize().height;
    // Messages are read from the newest, at the bottom, but conversations start at the top. A list
    // that fits isn't scrolled.
    if (overflows && svList->getItemCount() > 0 && !listsConversations()) svList->scrollContainerToBottom();
    lblPrivateNo->setVisible(listsConversations() && svList->getItemCount() == 0);
}

void MerryGoRound::refreshInput() {
    // Three states: the common input outside the private channel, the private one with a peer, and
    // neither in the list of conversations.
    spAll->setVisible(draft_.channel != Private);
    spPrivte->setVisible(peer_);
    lblPrivate->setVisible(peer_);
    lblPrivate->setString(draft_.name);
    miSend->setVisible(!listsConversations());
    const int price = chat::priceIn(draft_.channel);
    nodePrice->setVisible(price > 0);
    lblYuanbao->setString("%d", price);
    (peer_ ? privateInput_ : input_)->setString(chat::preview(draft_));
}

// Not with each message, for it ends a touch that is under way.
void MerryGoRound::refreshTabs() {
    constexpr int lastTab = 3;
    // The tab bar counts from 0 to 3. The cross-server channel has the last tab, while the others
    // use their channel number as the index.
    biaoqian->defaultSelect(draft_.channel == CrossServer ? lastTab : draft_.channel, false);
    refreshRedPoint();
}

void MerryGoRound::refreshRedPoint() {
    const std::pair<int, Node*> tabs[] = {
        {World, &*miAllTip}, {Guild, &*miFamilyTip}, {Private, &*miPrivateTip}, {CrossServer, &*miSrvTip}};
    // The channel on show gets no dot, even if a count for it is still there.
    for (const auto& [channel, dot] : tabs) dot->setVisible(channel != draft_.channel && chat::unreadIn(channel) > 0);
    // A pointer used as a yes or no: there is a reason, so there is a lock.
    LockMark->setVisible(guildLock());
    LockMarkSrv->setVisible(!chat::crossServerOpen());
}

// ---- Taps

void MerryGoRound::tabClick(int channel) {
    // A refused tap may have moved the selection already, so the tabs are set back to the channel
    // that shows.
    if (mayShow(channel)) showChannel(channel);
    else refreshTabs();
}

// The player's panel belongs to the main scene: over a battle nobody would see it.
void MerryGoRound::openDetail(int roleId, int zoneId) {
    if (roleId == Role::self()->roleId || !mainScene().isOnStage()) return;
    // Across servers a role id needs its zone as well. On his own server the id is enough.
    if (draft_.channel == CrossServer) calls::askForCrossPlayer(zoneId, roleId, 1);
    else mainScene().request(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST{roleId}, {.wait = true});
}

void MerryGoRound::openPrivateDetail(int roleId) {
    if (const TalkPrivateStruct* talk = chat::conversationWith(roleId)) onPrivateChat(roleId, talk->name);
}

// ---- Writing. The box shows only the beginning of a long text, but all of it while he types.

void MerryGoRound::typingBegan(stage::EditBox* box) { box->setString(draft_.text); }

void MerryGoRound::typingEnded(stage::EditBox* box) {
    draft_.text = chat::cleaned(box->getString());
    box->setString(chat::preview(draft_));
}

void MerryGoRound::menuCallbackSend() {
    // Sends the draft, not what the box shows. The button and the keyboard's return key both end
    // up here.
    if (chat::maySend(draft_)) sendFor(chat::priceIn(draft_.channel));
}

void MerryGoRound::sendFor(int price) {
    const bool crossServer = draft_.channel == CrossServer;
    if (!holds(RV_YUANBAO, price, "ZHENGSHOU_NO_YUANBAO")) return;
    // Elsewhere than across servers the agreed price counts as 0, so a free message goes at once
    // and a paid one asks each time. Across servers a yes to 5 lets later messages for 5 pass,
    // until the price becomes 10.
    if (price == (crossServer ? agreedCrossPrice_ : 0)) {
        if (chat::beginPause(draft_.channel)) chat::send(draft_);
        return;
    }
    auto* tip = ScrollBarTip::createInstance();
    // With the panel at -20 the question gets -21 and its buttons -22, so both come before the
    // panel and the buttons before the rest of the question.
    PopNodeLayer::setSonTouchPriority(tip, getTouchPriority() - 1);
    setMenuChildrenTouchPriority(tip, getTouchPriority() - 2);
    addChild(tip);
    tip->show(crossServer, price, {this, &Self::confirmCallback});
}

// Who pays needn't pause.
void MerryGoRound::confirmCallback(int price) {
    if (draft_.channel == CrossServer) agreedCrossPrice_ = price;
    chat::send(draft_);
}

void ScrollBarTip::show(bool crossServer, int price, const Callback<int>& confirmed) {
    price_ = price;
    confirmed_ = confirmed;
    world->setVisible(!crossServer);
    kuafu->setVisible(crossServer);
    (crossServer ? kuafu_money : lblSmall)->setString("%d", price);
}

void ScrollBarTip::menuCallbackSmall() {
    // Called before closing, since removal from the parent may end this object's life.
    confirmed_(price_);
    close();
}

// ---- What the server says. It is filed already, and others may hear it, too.

// Whoever is reading older lines goes on reading them, also when one has come below.
void MerryGoRound::refreshAround(bool oneMore) {
    constexpr float halfALine = 40;
    // Taken before the list is rebuilt, which throws the old place away.
    Point place = svList->getContentOffset();
    refreshList();    // shows its end
    // An offset near 0 means that he stands at the bottom, where refreshList has just left him.
    // Less than 40 away still counts as that.
    if (listsConversations() || place.y > -halfALine) return;
    // The new line pushes the older ones up by its height. At -200 with a new line of 60, the
    // offset must become -260 to show the same lines.
    if (oneMore) place.y -= svList->getNodeContainer()->getChildren().back()->getContentSize().height;
    svList->setContentOffsetNew(place);
}

bool MerryGoRound::lineCame(const ChatInfo& line) {
    // In the list of conversations peer_ is 0, so a private line from anybody gets through and
    // updates the list.
    if (!open_ || line.channel != draft_.channel || (peer_ && chat::peerOf(line) != peer_)) return false;
    if (peer_) markRead();
    // After his own words he wants to see them, so the list goes to its end even if he had
    // scrolled up.
    if (line.roleId == Role::self()->roleId) refreshList();
    else refreshAround(true);
    return false;
}

// Also when he has blocked somebody, whose lines go.
bool MerryGoRound::historyCame(const STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE&) {
    // No line is known to have come at the end, so the old offset is restored without a
    // correction.
    if (open_) refreshAround(false);
    return false;
}

// What stands before his eyes isn't unread, whether its count comes before or after it.
bool MerryGoRound::unreadCame(const STRUCT_NCS_ROLE_CHATUnRead_RESPONSE& r) {
    if (!open_) return false;
    // The rows carry a sign for unread conversations, so they have to be built anew.
    if (listsConversations()) refreshList();
    else if ((peer_ ? valueIn(r.roles, peer_) : valueIn(r.channels, draft_.channel)) > 0) markRead();
    return false;
}

bool MerryGoRound::answered(const STRUCT_NCS_ROLE_CHAT_RESPONSE& r, const STRUCT_NCS_ROLE_CHAT_REQUEST& asked) {
    // Only a message that was sent clears the draft; a refused one stays for another try. If he
    // has typed on meanwhile, from "hi" to "hi all", the texts differ and the new one is kept.
    if (r.result != chat::Sent || asked.text != draft_.text) return false;
    draft_.text.clear();
    refreshInput();
    return false;
}
