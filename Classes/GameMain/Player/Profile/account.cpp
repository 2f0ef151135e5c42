/*
 * Takes the player to another account after a question, and shows reminders about long play.
 * offerToChangeAccount puts the question through pay, with logoutCallback as what follows.
 */
#include "Classes/GameMain/Player/Profile/account.h"

#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "base/UserDefaults.h"
#include "protocol/login.h"

// ---- Another account

static void logoutCallback(GameMainScene* scene) {
    // The stored login is reset before ZhuXiao is called, so that it is already gone when the
    // logout runs.
    userDefaults().setInt("MSDK_PLATFORM", 0);
    userDefaults().setText("MSDK_OPENID", "");
    scene->enterMainPage();
    GameUtils::ZhuXiao(true);
}

constexpr ConsumeTipsType logOut = 19;
static const ConsumeKinds questions{{.kind = logOut, .group = "ProfileQuestions.zhuxiao"}};

void offerToChangeAccount() {
    pay({.kind = logOut}, {&mainScene(), [](GameMainScene* scene) { logoutCallback(scene); }});
}

// ---- The player has played for long. After a battle the main scene shows what is stored here.

static void remind(const STRUCT_NS_ROLE_ENTHRALLMENT_TIPS& r) {
    // A notice that meets an open pop-up outside a battle is neither shown nor kept.
    if (mainScene().bFighting) {
        keepPlayTimeNotice(r.kind);
    } else if (!calls::isPopUpOpen()) {
        mainScene().enterCommonConsumeTips1(r.kind, GameMainScene::scene(), "");
    }
}
static const SceneRows shown{remind};
