/*
 * Builds a plain screen for trying the game socket by hand. init() creates the fields, the label
 * and the menus and keeps what later calls need. Connect reads the address and port fields and
 * opens the socket; what arrives comes in through the message handler methods, which write it into
 * the label or report it in a message box. Touches on the fields go through the layer itself,
 * which decides when the finger lifts who gets the keyboard.
 */
#include "Classes/Shell/HelloWorld.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "base/Cells.h"
#include "base/Machine.h"
#include "platform/MessageBox.h"
#include "stage/Director.h"
#include "stage/Menu.h"

#include <cmath>

using namespace stage;

static const TextStyle style{.font = "Thonburi", .size = 36};

Scene* HelloWorld::scene() { return Scene::create(stage::create<HelloWorld>()); }

bool HelloWorld::init() {
    address_ = addField("<click here to input IP>", "127.0.0.1", 700);
    port_ = addField("<click here to input Port>", "6000", 600);
    message_ = addField("<click here to input Msg>", "", 500);
    const float middle = director().getWinSize().width / 2;
    received_ = Label::create("<wait for Msg>", style);
    received_->setPosition(middle, 400);
    addChild(received_.get());

    MenuItem* connect = MenuItemLabel::create(Label::create("Connect", style));
    connect->setTarget({this, &HelloWorld::menuConnectCallback});
    MenuItem* send = MenuItemLabel::create(Label::create("Send", style));
    send->setTarget({this, &HelloWorld::menuSendCallback});
    Menu* menu = Menu::create({connect, send});
    menu->alignItemsVertically(50);
    menu->setPosition(middle, 150);
    addChild(menu);

    addCloseButton();
    setTouchEnabled(true);
    // The layer only watches for taps on its fields, so it leaves the touches to others as well.
    setTouchSwallow(false);
    return Layer::init();
}

TextField* HelloWorld::addField(const char* placeholder, const char* text, float y) {
    TextField* field = TextField::create(placeholder, style);
    field->setString(text);
    field->setPosition(director().getWinSize().width / 2, y);
    addChild(field);
    return field;
}

void HelloWorld::addCloseButton() {
    MenuItem* close = MenuItemImage::create("CloseNormal.png", "CloseSelected.png");
    close->setTarget({this, &HelloWorld::menuCloseCallback});
    const Size size = close->getContentSize();
    const Point corner = director().getVisibleOrigin();
    // Half the button's size keeps it whole in the lower right corner: with the origin at 0, a
    // width of 640 and a button of 40 by 40 it stands at (620, 20).
    close->setPosition(corner.x + director().getVisibleSize().width - size.width / 2, corner.y + size.height / 2);
    Menu* menu = Menu::create({close});
    menu->setPosition(Point{});
    addChild(menu);
}

void HelloWorld::menuConnectCallback() {
    const std::string &address = address_->getString(), &port = port_->getString();
    // With either field empty the click does nothing.
    if (!address.empty() && !port.empty()) ClientNetwork::connectServer(SOCKET_GAME, address, uint16_t(csv::toInt(port)));
}

void HelloWorld::menuCloseCallback() { director().end(); }

// ---- The fields open the keyboard, unless the finger has moved.

void HelloWorld::ccTouchEnded(Touch& touch) {
    // Measured on each axis by itself, after the fraction is dropped: (5.9, -5) still counts as a
    // tap, (6, 0) does not.
    constexpr int steady = 5;
    const Point way = touch.location - touch.start;
    if (std::abs(int(way.x)) > steady || std::abs(int(way.y)) > steady) return;
    // Each field is told, so the one under the finger takes the keyboard and the others let go of
    // it; a tap beside them closes it.
    for (TextField* field : {address_.get(), port_.get(), message_.get()})
        onClickTrackNode(field->isUnder(touch.location), *field);
}

void HelloWorld::onClickTrackNode(bool attach, TextField& field) {
    logInfo("net", attach ? "HelloWorld: the keyboard opens" : "HelloWorld: the keyboard closes");
    attach ? field.attachWithIME() : field.detachWithIME();
}

// ---- What the line says

bool HelloWorld::onMessage(NetworkMsg& msg) {
    constexpr size_t longest = 1023;
    // The body need not end in a zero byte, so its length is capped at 1023 and the text stops at
    // the first zero, if there is one. Without one, find() gives npos and substr() takes the whole
    // view.
    const std::string_view body(reinterpret_cast<const char*>(msg.body.base), std::min(size_t(msg.body.end), longest));
    received_->setString(body.substr(0, body.find('\0')));
    return true;
}

// Returns true for the three handlers below, so that each can report and claim its event in one
// statement.
static bool tell(const char* what) {
    showMessageBox("Message", what);
    return true;
}
bool HelloWorld::onConnectSucceed(SOCKET_TAG) { return tell("Connect SUCCEED !"); }
bool HelloWorld::onConnectFailed(SOCKET_TAG) { return tell("Connect FAILED !"); }
bool HelloWorld::onSocketClose(SOCKET_TAG) { return tell("Socket CLOSE !"); }
