// The small menu that opens at the finger, over a player's head in a list. It lives as long as the main scene, and hears every
// touch in order to know where the last one was.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

class FriendHeadMessage : public Screen<FriendHeadMessage> {
public:
    static void describe(Spec& s) {
        s.click("addBtnClick", &Self::addBtnClick, "addBtn")
            .click("chatBtnClick", &Self::chatBtnClick, "chatBtn")
            .click("sendBtnClick", &Self::sendBtnClick, "sendBtn")
            .click("checkBtnClick", &Self::close, "checkBtn");
    }
    void show(int32_t roleId, const std::string& name, bool adds);

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, getTouchPriority(), true); }
    bool ccTouchBegan(stage::Touch&) override;
    void addBtnClick();
    void chatBtnClick();
    void sendBtnClick();
    void close() { setVisible(false); }

    Point lastTouch;
    int32_t targetRoleId = 0;
    std::string targetName;
    bool addMode = true;
    BIND(MenuItemImage, addBtn)
    BIND(Label, add, del)
};
SCREEN(FriendHeadMessage)

void GameMainScene::enterFriendHeadMessage(int roleId, const std::string& name, bool addMode) {
    if (roleId == Role::self()->roleId) return;    // nobody befriends himself
    if (auto* menu = live<FriendHeadMessage>()) {
        menu->show(roleId, name, addMode);
        menu->setVisible(true);
    }
}

void FriendHeadMessage::loaded() {
    constexpr int beforeDialogs = -780;
    setTouchPriority(beforeDialogs);
    setTouchEnabled(true);
    if (auto* buttons = dynamic_cast<stage::Menu*>(addBtn->getParent())) buttons->setTouchPriority(beforeDialogs - 1);
}

// It opens towards the middle of the screen.
void FriendHeadMessage::show(int32_t roleId, const std::string& name, bool adds) {
    constexpr Point middle{240, 400};
    targetRoleId = roleId;
    targetName = name;
    addMode = adds;
    add->setVisible(addMode);
    del->setVisible(!addMode);
    const Size size = getContentSize();
    setPosition(lastTouch - Point{lastTouch.x > middle.x ? size.width : 0, lastTouch.y > middle.y ? size.height : 0});
}

// ---- What each tap does

bool FriendHeadMessage::ccTouchBegan(stage::Touch& touch) {
    lastTouch = touch.getLocation();
    if (!isVisible()) return false;
    close();
    return true;
}

void FriendHeadMessage::addBtnClick() {
    if (addMode) mainScene().NCAddFriend(targetRoleId);
    else mainScene().NCDelFriend(targetRoleId);
    close();
}

void FriendHeadMessage::chatBtnClick() {
    mainScene().openPrivateChat(targetRoleId, targetName);
    close();
}

void FriendHeadMessage::sendBtnClick() {
    mainScene().selectRoleFlower(targetRoleId);
    close();
}
