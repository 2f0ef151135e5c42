/*
 * Shows the form for account name and password, and leaves it in one of two ways. A tap on the
 * button or a return in the password box saves both, hands them to AccountData, pops the scene and
 * lets the login scene go on. If the game line opens while the form is up, onConnectSucceed sends
 * what the boxes hold, and onMessage takes the answer: a success pops the scene a second later, a
 * refusal opens the boxes again.
 */
#include "Classes/Login/AccountScene.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/Passwords.h"
#include "Classes/Login/ServerList.h"
#include "Classes/public/AccountData.h"
#include "base/UserDefaults.h"
#include "platform/MessageBox.h"
#include "protocol/MessageId.h"
#include "protocol/login.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::director;

static const char* const nameKey = "accountName";

stage::Scene* AccountScene::scene() { return stage::Scene::create(stage::create<AccountScene>()); }

// ---- To a server

bool AccountScene::connectToSever() {
    const ServerInfo* server = Servers::getCurrentServer();
    // Without a server, or with one that gives a reason for being closed, this returns before the
    // present connection is touched.
    if (const std::string why = server ? closedBecause(*server) : ""; !server || !why.empty()) {
        StringManager::PopStringOnceEnd();
        StringManager::PopString(why);
        return false;
    }
    // A refused line can seem open for a moment. What was said then must not lead the next one.
    ClientNetwork::disconnectServer(SOCKET_GAME);
    // The result isn't looked at here, so true says only that the attempt was made. How it went is
    // told to onConnectSucceed or onConnectFailed.
    ClientNetwork::connectServer(SOCKET_GAME, server->ip, portOf(*server));
    return true;
}

// ---- The form

static Point inWindow(float x, float y) {
    // Takes fractions of the visible area: 0.5 and 0.75 in one of 640 by 960 give 320 and 720,
    // counted from its origin.
    const Size visible = director().getVisibleSize();
    return director().getVisibleOrigin() + Point{visible.width * x, visible.height * y};
}

// What no layout names.
static void nameForScripts(Node& node, const char* name) {
    node.setOrigin(std::make_shared<const Node::Origin>(Node::Origin{.name = name}));
}

bool AccountScene::init() {
    if (!ExitLayer::init()) return false;
    addPictures();
    auto* button = MenuItemImage::create("UI/Login/tmp/UIAccoun_b5_17.png", "UI/Login/tmp/UIAccoun_b5_17_press.png");
    button->setTarget({this, &AccountScene::menuLoginCallback});
    nameForScripts(*button, "menuLoginCallback");
    Menu* menu = createWithArray<Menu>({button});
    menu->setPosition(inWindow(0.5f, 0) + Point{0, 200});
    addChild(menu);
    account_ = addBox({205, 380}, "LOGIN_ACCOUNT_NAME", userDefaults().getText(nameKey));
    password_ = addBox({205, 305}, "LOGIN_ACCOUNT_PASSWD", savedPassword());
    password_->setPassword(true);
    password_->onReturn({this, &AccountScene::menuLoginCallback});
    addNotices();
    return true;
}

void AccountScene::addPictures() {
    const auto add = [this](Node* node, Point at) {
        // createSpine gives null without a row or files. The form then comes up without that
        // picture.
        if (!node) return;
        node->setPosition(at);
        addChild(node);
    };
    add(Sprite::create("UI/Login/tmp/account_login_bg.png"), inWindow(0.5f, 0.5f));
    add(SpineMaker::createSpine(6), inWindow(0.5f, 0.5f));
    add(Sprite::create("UI/Login/tmp/login_log.png"), inWindow(0.5f, 0.75f));
}

// The holder marks the seam between label and box. At x = 205 the label ends at 205, however long
// it is, and the box runs from 215 to 425.
Ref<NewEditBox> AccountScene::addBox(Point at, const char* label, const std::string& text) {
    Node* holder = Node::create();
    holder->setPosition(director().getVisibleOrigin() + at);
    addChild(holder);

    NewEditBox* box = NewEditBox::create({210, 50}, NineSlice::create("UI/Login/tmp/orange_edit.png"));
    box->setAnchorPoint({0, 0.5f});
    box->setPosition(10, 0);
    box->setString(text);
    nameForScripts(*box, label);
    holder->addChild(box);

    Label* name = Label::create(textOf(label));
    FontsManager::SetFont(name, "font_account");
    name->setAnchorPoint({1, 0.5f});
    holder->addChild(name);
    return box;
}

void AccountScene::addNotices() {
    const auto add = [this](const char* first, const char* second, float px, float y) {
        Label* label = Label::create(textOf(first) + "\n" + textOf(second), {.font = FontsManager::DEAFAULT_FONT, .size = px});
        // Anchored at the bottom, so both lines stand above y and a larger font grows upwards.
        label->setAnchorPoint({0.5f, 0});
        label->setPosition(320, y);
        addChild(label);
    };
    add("LOGING_GONGGAO", "LOGING_GONGGAO1", 18, 80);
    add("LOGING_GONGGAO2", "LOGING_GONGGAO3", 16, 10);
}

void AccountScene::setBoxesEnabled(bool on) {
    account_->setEnabled(on);
    password_->setEnabled(on);
}

// Sends nothing: the login scene below goes on with the account.
void AccountScene::menuLoginCallback() {
    const std::string name = account_->getString(), password = password_->getString();
    // Disabled boxes also mean that a login is under way, so a second tap or return does nothing.
    // A failed or closed connection and a refused login enable them again.
    if (!account_->isEnabled() || name.empty() || password.empty()) return;
    setBoxesEnabled(false);
    userDefaults().setText(nameKey, name);
    savePassword(password);
    AccountData::setAccountName(name);
    AccountData::s_AccountPasswd = password;
    AccountData::s_bAccountValidate = true;
    // AccountData is complete by now, which accountIsValid needs to go on with. The login scene
    // may be missing; then only the pop happens.
    toLoginScene();
    if (LoginScene* login = LoginScene::s_pLoginScene) login->accountIsValid();
}

// The float is there for scheduleOnce; menuLoginCallback calls it directly.
void AccountScene::toLoginScene(float) { director().pop(); }

// ---- The line, when it opens while the form is up

bool AccountScene::onConnectSucceed(SOCKET_TAG tag) {
    // Like the other handlers here, it answers false for any line but the game's.
    if (tag != SOCKET_GAME) return false;
    const ServerInfo* server = Servers::getCurrentServer();
    // Sends the text in the boxes at this moment, whether or not menuLoginCallback has run.
    // Without a server the zone is 0.
    request(STRUCT_NC_LOGIN_VALIDATE{account_->getString(), password_->getString(), server ? server->zone : 0});
    return true;
}

bool AccountScene::onConnectFailed(SOCKET_TAG tag) {
    if (tag != SOCKET_GAME) return false;
    setBoxesEnabled(true);
    return true;
}

bool AccountScene::onSocketClose(SOCKET_TAG tag) {
    if (tag != SOCKET_GAME) return false;
    showMessageBox("WARNING", "network disconnect");
    setBoxesEnabled(true);
    return true;
}

bool AccountScene::onMessage(NetworkMsg& msg) {
    STRUCT_NS_LOGIN_VALIDATE answer;
    // The id is compared first, so that a message of another kind is never read as this answer.
    if (msg.id != MessageId::LoginAccount || !msg.read(answer)) return false;
    // Set before success is looked at, so the line has its key after a refusal, too.
    ClientNetwork::setKey(SOCKET_GAME, answer.maskKey);
    if (!answer.success) {
        showMessageBox("Msg", "username or password error, login fail!");
        setBoxesEnabled(true);
        return true;
    }
    AccountData::setAccountName(account_->getString());
    AccountData::s_AccountPasswd = password_->getString();
    AccountData::s_bAccountValidate = true;
    TimeOffSetManager::ProofTime(answer.serverTime);
    StringManager::PopStringOnceEnd();
    toast("GAME_LOGIN_SUCCESS");
    // Leaves the notice a second on this scene. The boxes aren't enabled again, as the form is
    // done.
    scheduleOnce(&AccountScene::toLoginScene, 1);
    return true;
}
