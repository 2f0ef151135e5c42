/*
 * Runs the screen on which a new player picks sex, head and name, and takes the role into the
 * game. OK sends the request to create a role; the server's answer arrives in created, which asks
 * at once to play that role, and chosen then enters the game. The number of the created role is
 * kept, so that another try after a failed choice doesn't create a second one.
 */
#include "Classes/Login/PlayerSetUpLayer.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NamesManager.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Login/Handshake.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "Classes/public/Renaming.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

SCREEN(PlayerSetUpLayer)

void PlayerSetUpLayer::describe(Spec& s) {
    // The click handlers get the last argument: false and true arrive in chooseSex as 0 and 1, the
    // three icons in setHeadId as 1 to 3.
    s.click("MC", &Self::chooseSex, "Mbtn", false)
        .click("WC", &Self::chooseSex, "Wbtn", true)
        .clickEach("playIcon%dC", 1, 3, &Self::setHeadId)
        .click("RedC", &Self::randomName)
        .click("enterC", &Self::OK)
        .reply(&Self::created)
        .reply(&Self::chosen)
        .hear(roleComplete, &Self::leave);
}

stage::Scene* PlayerSetUpLayer::scene() { return stage::Scene::create(createInstance()); }

void PlayerSetUpLayer::loaded() {
    // chooseSex uses the name box without a check, so the box has to exist before a sex is
    // selected.
    nameBox_ = NewEditBox::inPlaceOf(*name, {200, 35});
    initSpine();
    if (auto* sexes = dynamic_cast<MenuBiaoQian*>(Mbtn->getParent())) sexes->defaultSelect(0, true);
}

void PlayerSetUpLayer::initSpine() {
    const auto add = [this](int id, SpineMaker::Idle idle) {
        stage::SkeletonNode* figure = SpineMaker::createSpine(id, idle);
        // A figure that can't be made stays null, which is why chooseSex checks both before use.
        if (figure) NodeSpine->addChild(figure);
        return figure;
    };
    add(3016, SpineMaker::Idle::Loops);
    man_ = add(13, SpineMaker::Idle::None);
    lady_ = add(12, SpineMaker::Idle::None);
}

void PlayerSetUpLayer::onEnter() {
    Sound::playMusic("Sound/main.ogg", true);
    ExitLayer::onEnter();
}

void PlayerSetUpLayer::onExit() {
    Sound::stopMusic();
    ExitLayer::onExit();
}

// ---- The role

void PlayerSetUpLayer::randomName() { nameBox_->setString(rolled_ = NamesManager::getName(woman_)); }

void PlayerSetUpLayer::chooseSex(int woman) {
    woman_ = woman;
    // Also true at the start, when the box and rolled_ are both empty. woman_ must be set before,
    // as the new name is drawn for it.
    if (nameBox_->getString() == rolled_) randomName();    // not what he has typed
    heads->defaultSelect(0, true);
    NodeWord_man->setVisible(!woman);
    NodeWord_woman->setVisible(woman);
    for (const auto& figure : {man_, lady_})
        if (figure) figure->setVisible(figure == (woman ? lady_ : man_));
    if (const auto& figure = woman ? lady_ : man_) {
        figure->clearTracks();
        figure->setToSetupPose();
        // "show" plays once, then the queued "idle" loops.
        figure->setAnimation(0, "show", false);
        figure->addAnimation(0, "idle", true);
    }
}

// Head 2 is sent as 2 for a man and as 5 for a woman.
void PlayerSetUpLayer::setHeadId(int head) { head_ = woman_ ? head + 3 : head; }

void PlayerSetUpLayer::OK() {
    // The role exists already, so only the choice is sent again and the name is no longer looked
    // at.
    if (made_) return play();
    const std::string& wanted = nameBox_->getString();
    if (getUTF8Length(wanted) > renaming::longest) return toast("ROLE_NAME_OVER_LENGTH");
    if (wanted.empty()) return toast("ROLE_NAME_ZERO_LENGTH");
    if (!StringManager::checkStringByKey(wanted)) return toast("ROLE_NAME_BAD_TEXT");
    if (request(STRUCT_NCS_LOGIN_CREATE_ROLE{wanted, woman_, head_}, {.once = true, .log = "SendData NC_LOGIN_VALIDATE Error!"}))
        StringManager::PopStringOnce(textOf("GAME_ENTER_ING"));
}

// ---- What the server says

void PlayerSetUpLayer::created(const STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT& r) {
    constexpr int taken = -1;
    if (r.result != 0) {
        StringManager::PopStringOnceEnd();
        return toast(r.result == taken ? "CREATE_ROLE_NAME_CONFLICT" : "ROLE_NAME_BAD_TEXT");
    }
    // Must be set before play, which sends it. The waiting message stays up until chosen ends it.
    made_ = r.roleId;
    play();
    playRole(r.roleId, r.name, r.female, 1, true);
}

void PlayerSetUpLayer::play() {
    request(STRUCT_NCS_LOGIN_CHOOSE_ROLE{made_}, {.once = true, .log = "SendData NC_LOGIN_VALIDATE Error!"});
}

void PlayerSetUpLayer::chosen(const STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT& r) {
    StringManager::PopStringOnceEnd();
    TimeOffSetManager::ProofTime(r.serverTime);
    if (r.success) LoginScene::enterGame();
    else toast("CHOOSE_ROLE_FAIL");
}

// A reconnect found the player in the game.
void PlayerSetUpLayer::leave() {
    detachLater();
    stage::director().popToRoot();
}

bool PlayerSetUpLayer::onSocketClose(SOCKET_TAG) {
    ReconnectLayer::ShowReconnectLayer(this)->menuCallbackOK();
    return true;
}
