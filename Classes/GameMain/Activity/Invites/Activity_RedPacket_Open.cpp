// Envelopes on their way: one that a friend has sent is opened, and one goes to a friend with a few words.
#include "Classes/GameMain/Activity/Invites/envelopes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Timeline.h"

// ================================================================ Opening one

class Activity_RedPacket_Open : public Screen<Activity_RedPacket_Open, PopLayerInterface> {
public:
    // The window goes through three steps: loaded() shows the sender, opened() takes the answer
    // and starts the turning, and onOpenPacket() shows the result after a delay.
    static void describe(Spec& s) {
        s.click("OpenRedPacketClick", &Self::OpenRedPacketClick, "OpenRedPacketBtn")
            .click("CloseClick", &Self::CloseClick)
            .click("ShareClick", &Self::ShareClick)
            .click("menuCallbackSend", &Self::menuCallbackSend)
            .reply(&Self::opened)
            .timelines("Rotation", "xuanyao");
    }

private:
    void loaded() override;
    void OpenRedPacketClick() { request(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{}, {.wait = true, .once = true}); }
    void CloseClick() { dismiss(); }
    void ShareClick() { mainScene().enterRedEnvelopeShare(false); }
    void menuCallbackSend();
    void opened(const STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE&);
    void onOpenPacket();
    void play(const char* timeline) {
        if (auto* timelines = stage::timelineOf(this)) timelines->run(timeline);
    }

    int senderId_ = 0, ingots_ = 0;
    BIND(Label, PlayerName, lblMessage, GetJBCount, TotalJBCount, TotalRedPacketCount)
    BIND(MenuItemImage, Icon)
    BIND(Node, OpenRedPacketBtn, xuanzhuan, xuanyao)
};
SCREEN(Activity_RedPacket_Open)

void GameMainScene::enterRedEnvelopeOpen() { showLocked<Activity_RedPacket_Open>(1, 1046); }

void Activity_RedPacket_Open::loaded() {
    xuanzhuan->setVisible(false);
    xuanyao->setVisible(false);
    // front() must not be called on an empty list. In that case senderId_ stays 0 and the texts
    // stay as they were laid out.
    if (envelopes().received.empty()) return;
    const ClientRecvRedEnvelopeInfo& oldest = envelopes().received.front();
    // Remembered here because the envelope may have left the list by the time menuCallbackSend()
    // wants to send one back.
    senderId_ = oldest.roleId;
    PlayerName->setString(oldest.name);
    lblMessage->setString(oldest.message);
    showHeadOnButton(*Icon, oldest.headId, 0);
}

void Activity_RedPacket_Open::opened(const STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE& r) {
    // After a refusal the button stays visible and no animation starts.
    if (!passed(r.result, {{1, "RED_ENVELOPE_SEND_NO_COUNT"}, otherwise("ACTIVITY_CLOSED")})) return;
    // The amount is only in this reply, so it is kept until onOpenPacket() shows it.
    ingots_ = r.gold;
    OpenRedPacketBtn->setVisible(false);
    xuanzhuan->setVisible(true);
    play("Rotation");
    later(1, &Self::onOpenPacket);    // by then the new totals are there
}

// Two sources meet here: the ingots come from the reply kept in ingots_, the totals from the
// shared state, which is why this step runs later than opened().
void Activity_RedPacket_Open::onOpenPacket() {
    xuanzhuan->setVisible(false);
    xuanyao->setVisible(true);
    GetJBCount->setString("%d", ingots_);
    TotalJBCount->setString("%d", envelopes().totalGold);
    TotalRedPacketCount->setString("%d", envelopes().totalOpened);
    play("xuanyao");
}

void Activity_RedPacket_Open::menuCallbackSend() {
    // Both reasons that can be known beforehand are checked before the window opens, the lack of
    // envelopes first; the server still judges the sending itself.
    if (envelopes().sendable <= 0) toast("RED_ENVELOPE_SEND_NO_COUNT");
    else if (isServed(senderId_)) toast("RED_ENVELOPE_ALREADY_SENT");
    else mainScene().enterRedEnvelopeSend(senderId_, PlayerName->getString());
}

// ================================================================ Sending one

class Activity_RedPacket_Send : public Screen<Activity_RedPacket_Send, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("SendRedBtn", &Self::SendRedBtn, "SendRed")
            .click("closeC", &Self::close, "close")
            .click("CancelBtn", &Self::close, "Cancel");
    }
    void setData(int friendId, const std::string& name);

private:
    void loaded() override;
    void beganTyping(stage::EditBox*);
    void typed(stage::EditBox*);
    void SendRedBtn();
    void close() { dismiss(); }

    int friendId_ = 0;
    BIND(Label, PlayerName, MorenMessage)
    BIND(Node, MessageBgBox)
};
SCREEN(Activity_RedPacket_Send)

void GameMainScene::enterRedEnvelopeSend(int roleId, const std::string& name) {
    if (auto* s = showLocked<Activity_RedPacket_Send>(2, 1043)) s->setData(roleId, name);
}

void Activity_RedPacket_Send::setData(int friendId, const std::string& name) {
    friendId_ = friendId;
    PlayerName->setString(name);
}

// The message stands above the box, and moves into it while the player changes it.
void Activity_RedPacket_Send::loaded() {
    constexpr int longest = 50;
    NewEditBox* box = NewEditBox::inside(*MessageBgBox);
    box->setMaxLength(longest);
    // The two callbacks are a pair: the first moves the text from the label into the box, the
    // second brings it back. Between edits the label alone holds the message.
    box->onBegan({this, &Self::beganTyping});
    box->onEnded({this, &Self::typed});
}

void Activity_RedPacket_Send::beganTyping(stage::EditBox* box) {
    // Copied before the label is blanked on the next line, so the player goes on from the present
    // message instead of an empty box.
    box->setString(MorenMessage->getString());
    MorenMessage->setString(" ");
}

void Activity_RedPacket_Send::typed(stage::EditBox* box) {
    // The typed text passes through replaceStringByKey() before it reaches the label, and since
    // SendRedBtn() reads the label, the result of that is what gets sent. The box may be emptied
    // only after it has been read.
    MorenMessage->setString(StringManager::replaceStringByKey(box->getString()));
    box->setString("");
}

// The page reads the answer.
void Activity_RedPacket_Send::SendRedBtn() {
    // Sent through mainScene() and not by this window, which closes on the next statement; the
    // answer arrives in sendAnswered() of Activity_RedPacket.
    mainScene().request(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST{friendId_, MorenMessage->getString()},
                        {.wait = true, .once = true});
    dismiss();
}
