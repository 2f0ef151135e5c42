// The chat button that floats over the city and over battles. It can be dragged, counts what is unread, and opens the panel.
#include "Classes/GameMain/Social/Chat/MerryGoRound.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "base/UserDefaults.h"
#include "stage/Director.h"

// Holds the button's position and visibility, and owns the panel as a child. A touch becomes
// either a drag or a tap, never both. Whatever changes a flag calls refresh afterwards, which
// works out from all of them what shows.
class Notice : public Screen<Notice> {
public:
    static void describe(Spec& s) { s.hear(chatChanged, &Self::refresh).hear(roleComplete, &Self::reconnected); }
    void start(int touchPriority);
    void settle(bool overMenu);
    void setOutOfSight(bool);
    void openPrivateChat(int roleId, const std::string& name);

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

private:
    void refresh();
    void moveButton(Point);
    bool isOnButton(const stage::Touch& touch) const { return NoticeNode->isUnder(touch.location); }
    void openPanel();
    void talkUIClose();
    void reconnected();

    bool open_ = false, outOfSight_ = false, dragged_ = false;
    Point dragStart_;    // of the button
    // Made at the first opening and kept, so its draft and channel outlast a closing.
    Ref<MerryGoRound> panel_;
    BIND(Node, NoticeNode, NodePersonal, newMark)
    BIND(Sprite, IMGHeadPic)
    BIND(Label, lblNum)
};
SCREEN(Notice)

// ---- For the scenes that hold one

void calls::addChatStrip(Node& scene, int z, int touchPriority) {
    auto* strip = Notice::createInstance();
    scene.addChild(strip, z);
    // Comes after addChild, because start looks at the parent to choose the button's place.
    strip->start(touchPriority);
}

void calls::removeChatStrip(Node& scene) {
    const auto& children = scene.getChildren();
    // Looks among the direct children alone and takes the first one it finds. A scene without a
    // strip is left as it is.
    const auto strip = std::ranges::find_if(children, [](const auto& child) { return dynamic_cast<Notice*>(child.get()); });
    if (strip != children.end()) (*strip)->removeFromParent();
}

void calls::showChatStrip(bool on) {
    if (auto* strip = mainScene().live<Notice>()) strip->setOutOfSight(!on);
}

void calls::settleChatStrip(bool overMenu) {
    if (auto* strip = mainScene().live<Notice>()) strip->settle(overMenu);
}

void GameMainScene::openPrivateChat(int roleId, const std::string& name) {
    if (auto* strip = live<Notice>()) strip->openPrivateChat(roleId, name);
}

// ---- The button

void Notice::start(int touchPriority) {
    setTouchPriority(touchPriority - 2);
    setTouchEnabled(true);
    // True when the parent is the main scene, with its bottom menu, and false in other scenes such
    // as a battle.
    settle(dynamic_cast<GameMainScene*>(getParent()));
    refresh();
    if (!GameMainScene::doMsg) return;    // an answer would be refused: it asks when the player is complete
    chat::markRead(ChatChannel::World);
    chat::askForHistory();
}

// It stands where the player has dragged it, and else where it covers least: above the bottom menu, or at the side.
void Notice::settle(bool overMenu) {
    const int x = overMenu ? 240 : 28, y = overMenu ? 110 : 600;
    // The chosen place is just the default: once he has dragged the button, the saved numbers win
    // in either scene. moveButton then fits them to the window.
    moveButton({float(userDefaults().getInt("TalkUIX", x)), float(userDefaults().getInt("TalkUIY", y))});
}

// Whatever it has made way for is closed by then.
void Notice::reconnected() {
    setOutOfSight(false);
    chat::askForHistory();
}

void Notice::setOutOfSight(bool on) {
    // Kept apart from open_, so that showing the strip again can't bring the button up over an
    // open panel.
    outOfSight_ = on;
    refresh();
}

void Notice::refresh() {
    const STRUCT_NCS_ROLE_CHATUnRead_RESPONSE& unread = role<RoleChat>().chatUnread;
    const int total = chat::unreadTotal();
    NoticeNode->setVisible(!open_ && !outOfSight_ && chat::isOpenChat());
    lblNum->setString(total > 99 ? "%d+" : "%d", total);
    // A private sender is enough for the mark, even when the total is 0.
    newMark->setVisible(total > 0 || !unread.roles.empty());
    NodePersonal->setVisible(!unread.roles.empty());
    // Without a last sender the picture stays as it was.
    if (!unread.roles.empty() && unread.roleId > 0) showHeadById(*IMGHeadPic, unread.headId, unread.headFrameId);
}

// It stays wholly in the window.
void Notice::moveButton(Point to) {
    const Size window = stage::director().getWinSize(), size = NoticeNode->getContentSize();
    // The position is the button's middle. In a window 640 wide, a button of 60 can stand from 30
    // to 610, so a default of 28 becomes 30. The button must not be larger than the window, as
    // clamp needs its limits in order.
    to.x = std::clamp(to.x, size.width / 2, window.width - size.width / 2);
    to.y = std::clamp(to.y, size.height / 2, window.height - size.height / 2);
    NoticeNode->setPosition(to);
}

bool Notice::ccTouchBegan(stage::Touch& touch) {
    // Refusing the touch leaves it to what lies below.
    if (open_ || outOfSight_ || !isOnButton(touch)) return false;
    // Moves are reckoned from here with the whole way of the finger, so small steps don't add up
    // to an error.
    dragStart_ = NoticeNode->getPosition();
    dragged_ = false;
    return true;
}

// A finger that slips off the button loses it.
void Notice::ccTouchMoved(stage::Touch& touch) {
    const Point way = touch.location - touch.start;
    // Compares the square of the distance: 3 across and 2 up give 13, still a tap, but 4 across
    // gives 16, a drag. Once set, it stays so until the next touch, even if the finger returns.
    dragged_ |= way.x * way.x + way.y * way.y > 15;
    if (!isOnButton(touch)) return;
    moveButton(dragStart_ + way);
    // The trembling of a tap may shift the button a little, but isn't saved.
    if (!dragged_) return;
    userDefaults().setInt("TalkUIX", int(NoticeNode->getPosition().x));
    userDefaults().setInt("TalkUIY", int(NoticeNode->getPosition().y));
}

void Notice::ccTouchEnded(stage::Touch& touch) {
    // A drag that ends on the button must not open the panel.
    if (!dragged_ && isOnButton(touch)) openPanel();
}

// ---- Its panel

void Notice::openPanel() {
    if (!chat::isOpenChat()) return;
    if (!panel_) {
        panel_ = MerryGoRound::createInstance();
        panel_->setPriority(getTouchPriority() - 2);
        addChild(panel_.get());
    }
    // Set before refresh, which hides the button on account of it. It is taken back in
    // talkUIClose, when the panel's closing animation is over.
    open_ = true;
    panel_->openChat({this, &Self::talkUIClose});
    refresh();
}

void Notice::openPrivateChat(int roleId, const std::string& name) {
    if (!chat::isOpenChat(true)) return;
    openPanel();
    // openPanel can return without having made a panel. The flag tells whether there is one to
    // switch to the conversation.
    if (open_) panel_->onPrivateChat(roleId, name);
}

void Notice::talkUIClose() {
    open_ = false;
    refresh();
}
