// The chat panel: a tab for each channel, its messages, and the row in which the player writes. While it shows, nothing below it
// takes a touch.
#pragma once

#include "Classes/GameMain/Social/Chat/chat.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

class MerryGoRound : public Screen<MerryGoRound> {
public:
    static void describe(Spec&);
    void setPriority(int);    // all its controls come before this one

    void openChat(const Callback<>& closed);    // on the channel that it showed last
    void onPrivateChat(int roleId, const std::string& name);
    void sendFor(int price);    // what has been typed; asks first when he hasn't agreed to that price

private:
    void loaded() override;
    void showChannel(int channel, int peer = 0);
    bool mayShow(int channel) const;
    void markRead();
    void refreshList();
    void refreshAround(bool oneMore);
    void refreshInput();
    void refreshTabs();
    void refreshRedPoint();
    bool listsConversations() const { return draft_.channel == ChatChannel::Private && peer_ == 0; }

    void tabClick(int channel);
    void menuCallbackClose();
    void closed();
    void openDetail(int roleId, int zoneId);
    void openPrivateDetail(int roleId);
    void typingBegan(stage::EditBox*);
    void typingEnded(stage::EditBox*);
    void menuCallbackSend();
    void confirmCallback(int price);

    bool lineCame(const ChatInfo&);
    bool historyCame(const STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE&);
    bool unreadCame(const STRUCT_NCS_ROLE_CHATUnRead_RESPONSE&);
    bool answered(const STRUCT_NCS_ROLE_CHAT_RESPONSE&, const STRUCT_NCS_ROLE_CHAT_REQUEST&);

    bool open_ = false;
    chat::Draft draft_;    // its channel is the one that shows
    int peer_ = 0;         // whose conversation shows
    int agreedCrossPrice_ = 0;
    Callback<> closed_;
    Ref<stage::Layer> mask_;
    Ref<NewEditBox> input_, privateInput_;
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, svList)
    BIND(Node, LockMark, LockMarkSrv, miAllTip, miFamilyTip, miPrivateTip, miSrvTip)
    BIND(Node, lblPrivateNo, spAll, spPrivte, miSend, nodePrice)
    BIND(Label, lblPrivate, lblYuanbao)
};
