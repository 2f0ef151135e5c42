#include "app/play/WayHome.h"

#include "platform/PlayScript.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "app/play/Sight.h"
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

// Reconnecting may be in vain. The server may be full: one that takes new players stands first in the list. The name may be
// taken, or too long.
static void chooseAnew() {
    for (const char* way : {"Reconnect.miLogout", "GameEnter.miServer", "GameEnterAreaCCB.Btn", "PlayerSetUpLayer.RedC"})
        if (const auto choices = buttons(way); !choices.empty()) tapped(*choices.front());
}

// What these leave is no page.
static bool leavesTheGuild(std::string_view name) {
    static constexpr std::string_view buttons[] = {"Player.leaveGuild", "AssociationMemberInfo.quitBtnClick",
                                                   "AssociationMemberInfoDetails.quitBtn"};
    return std::ranges::find(buttons, name) != std::end(buttons);
}

static bool leadsOut(const Node& button) {
    std::string name = nameOf(button);
    if (leavesTheGuild(name)) return false;
    name.erase(0, name.find('.'));
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    if (const size_t at = name.find("callback"); at != name.npos) name.erase(at, std::size("callback") - 1);    // leads not back
    static constexpr const char* words[] = {"close", "cancel", "back",   "return", "exit",
                                            "quit",  "leave",  "guanbi", "fanhui", "tuichu"};
    return std::ranges::any_of(words, [&](const char* word) { return name.find(word) != name.npos; });
}

// One step on the way: by a button that is known to lead there, or one that is named so. Where he has stood often, he tries any.
static void leadOn(std::map<std::string, int>& stays) {
    static constexpr const char* ways[] = {
        "GameQuitTip.CancelClick",
        "ChangeAccount.CancelButton",
        "Reconnect.miOK",
        "GameReconnectionTip.OKClick",
        "Player.OKClick",
        "PvpTalk2.chooseAClick",                    // closed, it would only come again
        "Siegelord_Player_ZhanchangSet.OKClick",    // the other one, called "close", moves a member
        "BtnCloseClick",
        "menuCallbackClose",
        "PlayerSetUpLayer.enterC",
        "GameEnter.Enter",
        "GameEnter.Login",
        "PveRoleSkillLayer.BtnQuit",
        "PveRoleSkillLayer.ExitGame",
        "PveRoleSkillLayer.PveMenuBtn",
        "MainPageBtn"};
    if (shown("guideRing") && !shown("CommonConsumeTip1")) {    // nothing else takes a tap, but a notice above the tutorial
        tap(find("guideRing").convertToWorldSpaceAR({}));
        return;
    }
    for (const char* way : ways)
        for (Node* button : buttons(way))
            if (tapped(*button)) return;

    const std::vector<Node*> inFront = buttons(front());
    const int step = stays[inFront.empty() ? "" : nameOf(*inFront.front())]++;
    std::vector<Weak<Node>> tries;
    std::ranges::copy_if(inFront, std::back_inserter(tries), [](const Node* button) { return leadsOut(*button); });
    constexpr int patientSteps = 3;
    if (step >= patientSteps && step % 2) {
        tries.assign(inFront.rbegin(), inFront.rend());
        if (!tries.empty())
            std::rotate(tries.begin(), tries.begin() + (step - patientSteps) / 2 % std::ssize(tries), tries.end());
    }
    for (const Weak<Node>& button : tries)
        if (button && tapped(*button.get())) return;
    tap(Point{4, 4});    // beside a dialog
}

void goHome() {
    constexpr int steps = 120;
    std::map<std::string, int> stays;    // by the first button of a place
    for (int i = 0; i < steps; ++i) {
        if (cityAnswers()) return;
        if (i % 10 == 9) chooseAnew();
        leadOn(stays);
        wait(0.5f);
    }
    std::string here;
    for (const Node* button : buttons(front())) here += ' ' + nameOf(*button);
    throw Trouble(format("the city can't be reached; all touches locked: %s; buttons:%s", TouchLock::any() ? "yes" : "no", here));
}

// One step of that way: it closes what a tap has opened.
static void back(const Words&) {
    std::map<std::string, int> stays;
    if (!cityAnswers()) leadOn(stays);
    wait(0.5f);
}

// As the game itself does it, such as when a building opens: no waiting layer holds that up.
static void jumpToCity(const Words&) {
    if (mainScene().isOnStage()) mainScene().enterMainPage();
    wait(rest);
}

static const Steps steps{{"home", "", [](const Words&) { goHome(); }}, {"back", "", back}, {"city", "", jumpToCity}};

}    // namespace play
