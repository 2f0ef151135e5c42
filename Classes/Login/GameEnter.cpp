/*
 * Shows the front panel of the login and passes its taps on. Entering, logging in and logging out
 * go to the live LoginScene through s_pLoginScene, and do nothing while that is null; the area
 * button opens the server list, which is a child of this panel. A choice made there comes back by
 * callback to setServer(), which keeps the index in Servers and redraws name, mark and buttons
 * from it.
 */
#include "Classes/Login/GameEnter.h"

#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/Login/GameEnterCCB.h"
#include "Classes/Login/LoginScene.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

SCREEN(GameEnter)

// Ways of logging in that this game doesn't have: each of their buttons only closes the panel.
struct GameEnterOther : Help<GameEnterOther> {
    static void describe(Spec& s) { s.modal(-641); }
};
SCREEN(GameEnterOther)
struct GameEnterVisitor : Help<GameEnterVisitor> {
    static void describe(Spec& s) { s.modal(-641); }
};
SCREEN(GameEnterVisitor)

void GameEnter::describe(Spec& s) {
    s.click("EnterClick", &Self::EnterClick, "Enter")
        .click("AccountClick", &Self::AccountClick, "Login")
        .click("SelectAreaClick", &Self::SelectAreaClick, "miServer")
        .click("LogoutButton", &Self::LogoutButton)
        .click("qita", &Self::qita)
        .click("youke", &Self::youke);
}

void GameEnter::loaded() {
    if (stage::SkeletonNode* glow = SpineMaker::createSpine(6)) NodeSpine->addChild(glow);
    if (Sprite* logo = Sprite::create("UI/Login/tmp/login_log.png")) {
        const Size visible = stage::director().getVisibleSize();
        // Centred, three quarters of the way up: a visible height of 1136 puts the logo 852 above
        // the origin.
        logo->setPosition(stage::director().getVisibleOrigin() + Point{visible.width / 2, visible.height * 0.75f});
        addChild(logo, NodeSpine->getZOrder());
    }
    servers_ = GameEnterCCB::createInstance();
    servers_->chosen = {this, &GameEnter::setServer};
    servers_->setVisible(false);
    addChild(servers_.get());
    // -1 is no index, so this only draws the current server.
    setServer(-1);
}

void GameEnter::initData(bool validated) {
    Enter->setVisible(validated);
    Login->setVisible(!validated);
    LogOut->setVisible(validated);
}

void GameEnter::setMenuEnable(bool on) {
    // LogOut is left out: it can be tapped during a try to connect, and logOut() then ends that
    // try.
    for (MenuItem* item : {&*Enter, &*Login, &*miServer}) item->setEnabled(on);
}

void GameEnter::setServer(int index) {
    // The -1 of a list that was only closed, or 20 with twenty servers, leaves the choice as it
    // was.
    if (index >= 0 && size_t(index) < Servers::s_vecInfo.size()) Servers::s_iCurrentIndex = index;
    const ServerInfo* server = Servers::getCurrentServer();
    SelectArea->setString(server ? server->name : "");
    showServerState(server, *Full, *mark_full, *out);
    // A null server turns all three buttons off, the one for the server list included.
    setMenuEnable(server);
}

// ---- Buttons

void GameEnter::EnterClick() {
    if (LoginScene* login = LoginScene::s_pLoginScene) login->menuEnterCallback();
}

void GameEnter::AccountClick() {
    if (LoginScene* login = LoginScene::s_pLoginScene) login->menuLoginCallback();
}

void GameEnter::LogoutButton() {
    if (LoginScene* login = LoginScene::s_pLoginScene) login->logOut();
}

void GameEnter::SelectAreaClick() {
    if (LoginScene* login = LoginScene::s_pLoginScene) login->closeTip();
    servers_->open();
}

template<class Panel> static void showPanel(GameEnter& parent, Weak<Node>& panel) {
    // The weak reference is empty once the panel is gone, and a new one is made; one that still
    // exists is shown again.
    if (!panel) parent.addChild((panel = Panel::createInstance()).get());
    panel->setVisible(true);
}
void GameEnter::qita() { showPanel<GameEnterOther>(*this, otherWays_); }
void GameEnter::youke() { showPanel<GameEnterVisitor>(*this, asGuest_); }
