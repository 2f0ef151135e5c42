// The step that plays as the game leads: it taps what ring or hand shows, reads on, and follows the main task where nothing is
// shown. It takes two seconds for each tap, as a person does.
//
//     led AssociationMainLayer
//     led AssociationMainLayer pictures build/hour     # and saves one of each step
#include "Classes/Core/role/Role.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "app/play/Sight.h"
#include "app/play/leading.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"
#include "stage/Texture.h"
#include "stage/Window.h"

namespace play {

namespace {

class Led {
public:
    explicit Led(std::string pictures) : pictures_(std::move(pictures)) {}
    void until(const std::string& target);

private:
    bool act();
    bool readOn();
    bool declines();
    bool chooses();
    bool followTask();
    void note();

    std::string pictures_, last_;
    std::map<int, int> times_;    // that a step came
    int shots_ = 0;
};

constexpr float secondsATap = 2;

bool isFighting() { return PveFightScene::running() && PveFightScene::running()->state() == FightState::Fighting; }

// Where only one thing can be done: go on.
bool Led::readOn() {
    for (const char* picture : {"CommDarkBG", "GuideShowHeroLayer", "GuideImgLayer", "RecruitSetPainting"})
        if (shown(picture)) return tap(Point{320, 700}), true;
    for (const char* way : {"PlayerLevelUp.closeBtn", "PveHelperInfo.close", "BagGiftOpenInfo.OK", "RewardItemInfo.OK",
                            "FightWinLayer.OkBtn", "FightLoseLayer.OkBtn", "RecruitBulletin.comeBack"})
        if (shown(way)) return tap(way), true;
    return false;
}

// What he is offered and doesn't want. A dialog takes all touches.
bool Led::declines() {
    if (front().getParent() == nullptr) return false;
    for (stage::Node* button : buttons(front())) {
        std::string name = nameOf(*button);
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
        if (name.find("close") != name.npos || name.find("guanbi") != name.npos) return tap(*button), true;
    }
    return false;
}

bool Led::chooses() {
    if (!shown("PveChoose3")) return false;
    tap("chooseABtn");
    return true;
}

// The button has an arrow or a glow.
bool shines(const char* effect) {
    return shown(effect) && std::ranges::any_of(find(effect).getChildren(), [](const auto& glow) { return glow->isVisible(); });
}

bool tapped(const char* button) try {
    if (!shown(button)) return false;
    tap(button);
    return true;
} catch (const Trouble&) {    // it slides in or out, or something lies above it
    return false;
}

// The main task, which stands in the city. It leads to a battle, and there to the heroes' places.
bool Led::followTask() {
    constexpr std::pair<const char*, const char*> glowing[] = {{"NodeEffect_buzhenBtn", "PveRoleSkillLayer.buzhenBtn"},
                                                               {"NodeEffect_BtnStart", "PveRoleSkillLayer.BtnStart"},
                                                               {"NodeEffect_pvejinru", "PveChoose1.pvejinru"}};
    for (const auto& [effect, button] : glowing)
        if (shines(effect) && tapped(button)) return true;
    return declines() || tapped("MainUI_task.Btn") || tapped("MainPageBtn");
}

void Led::note() {
    const int step = mainScene().runningGuide();
    std::string now = format("group %d step %d", Role::self()->GetRoleValue(RV_GUIDE) + 1, step);
    if (std::exchange(last_, now) == now) return;
    constexpr int patience = 8;
    if (++times_[step] > patience) throw Trouble(format("step %d comes again and again", step));
    logInfo("led", "%s, %.0f s, level %d", now, stage::director().now(), Role::self()->GetRoleValue(RV_LEVEL));
    if (!pictures_.empty()) savePicture(*stage::takeShot(true), format("%s/%03d-%d.png", pictures_, ++shots_, step));
}

bool Led::act() {
    if (isFighting()) return followLessonOnce();
    return chooses() || followLessonOnce() || readOn();
}

void Led::until(const std::string& target) {
    constexpr float patience = 6, longestWait = 300;
    float idle = 0;
    for (int taps = 0; !shown(target); ++taps) {
        if (taps > 1500) throw Trouble("the way has no end");
        note();
        const double began = stage::director().now();
        if (act() || (idle >= patience && !isFighting() && followTask())) idle = 0;
        const float spent = float(stage::director().now() - began);
        wait(std::max(secondsATap - spent, 0.1f));
        idle += secondsATap;
        if (idle > longestWait) throw Trouble("nothing shows where to go");
    }
}

void led(const Words& w) {
    const std::string target = w.text(0);
    if (w.count() > 1 && w.text(1) != "pictures") throw Trouble("it can only save pictures");
    Led(w.count() > 1 ? w.text(2) : "").until(target);
}

}    // namespace

static const Steps steps{{"led", "TARGET [pictures FOLDER]", led}};

}    // namespace play
