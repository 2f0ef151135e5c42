#include "app/play/WayHome.h"

#include "platform/PlayScript.h"

#include "base/Format.h"
#include "stage/Director.h"
#include "stage/Menu.h"

using namespace stage;

namespace play {

// Not only to be seen: its ground or a building takes the finger.
static bool cityAnswers() {
    if (!shown("GameMainLayer")) return false;
    const Node& city = find("GameMainLayer");
    constexpr int finger = 9;
    touches().began(finger, {320, 250});
    const std::vector<Node*> claimers = touches().claimers(finger);
    touches().cancelled(finger);
    return std::ranges::any_of(claimers, [&](const Node* n) { return n->isInside(&city); });
}

static bool tapped(Node& button) try {
    tap(button);
    return true;
} catch (const Trouble&) {
    return false;    // something lies above it
}

// The server may be full: one that takes new players stands first in the list. The name may be taken, or too long.
static void chooseAnew() {
    for (const char* way : {"GameEnter.miServer", "GameEnterAreaCCB.Btn", "PlayerSetUpLayer.RedC"})
        if (const auto choices = buttons(way); !choices.empty()) tapped(*choices.front());
}

// One step on the way.
static void leadOn() {
    static constexpr const char* ways[] = {"CancelClick",
                                           "ChangeAccount.CancelButton",
                                           "Reconnect.miOK",
                                           "GameReconnectionTip.OKClick",
                                           "BtnCloseClick",
                                           "menuCallbackClose",
                                           "PlayerSetUpLayer.enterC",
                                           "GameEnter.Enter",
                                           "GameEnter.Login",
                                           "MainPageBtn"};
    for (const char* way : ways)
        for (Node* button : buttons(way))
            if (tapped(*button)) return;
    tap(Point{4, 4});    // beside a dialog
    const std::vector<Node*> inDialogs = buttons("PopNodeLayer");
    if (!inDialogs.empty() && !TouchLock::any()) tapped(*inDialogs.back());
}

void goHome() {
    constexpr int steps = 120;
    for (int i = 0; i < steps; ++i) {
        if (cityAnswers()) return;
        if (i % 10 == 9) chooseAnew();
        leadOn();
        wait(0.5f);
    }
    std::string here;
    for (const Node* button : buttons("Scene")) here += ' ' + nameOf(*button);
    throw Trouble(format("the city can't be reached; all touches locked: %s; buttons:%s", TouchLock::any() ? "yes" : "no", here));
}

static const Steps steps{{"home", "", [](const Words&) { goHome(); }}};

}    // namespace play
