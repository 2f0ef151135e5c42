// A hero for who has signed up, once he has played for a while.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/event.h"

// Gives the player a hero once a waiting time has passed. Until then the dialog counts down and
// has an ok button that silences the sound and closes it; afterwards a claim button takes its
// place. A repeated tick switches from one to the other, and a successful reply closes the dialog
// and shows the hero.
class Activity_zhenji : public Screen<Activity_zhenji, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::CloseClick)
            .click("ok", &Self::ok, "okbtn")
            .click("lingqu", &Self::lingqu, "lingqubtn")
            .reply(&Self::taken);
    }

private:
    void loaded() override;
    void onUpdateTime();

    void CloseClick();
    void ok();
    void lingqu();
    void taken(const STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_RESPONSE&);

    BIND(Label, daojishi)
    BIND(Node, freeTime, NodeTime, lblOK, lblGet)
    BIND(MenuItem, okbtn, lingqubtn)
};
SCREEN(Activity_zhenji)

void GameMainScene::enterActivityZhenJi() {
    if (auto* s = pop<Activity_zhenji>(2, 1021)) s->setVisible(true);
}

void Activity_zhenji::loaded() {
    setOperatorState();
    onUpdateTime();
    every(1, &Self::onUpdateTime);
}

void Activity_zhenji::onUpdateTime() {
    // The role value is a moment on the server's clock, not a duration: with 1000 stored and 940
    // now, 60 seconds remain.
    const int64_t rest = Role::self()->GetRoleValue(RV_REGISTRATION) - TimeOffSetManager::getServerUTCSecond();
    const bool waits = rest > 0;
    if (waits) daojishi->setString(clockText(int(rest)));
    // Both groups of nodes follow the same flag, so the countdown and the claim button take turns.
    // A rest of 0 already counts as over.
    for (Node* node : std::initializer_list<Node*>{&*daojishi, &*freeTime, &*okbtn, &*lblOK, &*NodeTime}) node->setVisible(waits);
    lingqubtn->setVisible(!waits);
    lblGet->setVisible(!waits);
}

void Activity_zhenji::CloseClick() {
    dismiss();
    refreshAllDots();
}

void Activity_zhenji::ok() {
    Sound::stopAllSound();
    CloseClick();
}

void Activity_zhenji::lingqu() {
    if (bagRoom(1)) request(STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_REQUEST{}, {.wait = true, .once = true});
}

void Activity_zhenji::taken(const STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_RESPONSE& r) {
    constexpr int heroId = 2400315, tooEarly = 2;
    if (r.result == tooEarly) toast("ZHUCEJIANGLI_TIME_ERROR");
    // Only 0 leads on to the hero; other codes leave the dialog open.
    if (r.result != 0) return;
    dismiss();
    mainScene().enterPaintLayer(heroId, false, false);
}
