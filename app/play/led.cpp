// The step that plays as the game leads: it taps what ring or hand shows, reads on, and follows the main task where nothing is
// shown. It takes two seconds for each tap, as a person does, and ends with the tutorial.
//
//     led
//     led interrupted             # at each step something breaks once: the line, the server, or the game itself
//     led astray 7                # now and then he does something else, or spends what the next lesson needs; 7 is the seed
//     led pictures build/hour     # saves one of each step
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/StepKind.h"
#include "app/play/OwnServer.h"
#include "app/play/Sight.h"
#include "app/play/WayHome.h"
#include "app/play/leading.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"
#include "platform/tovuSDK.h"
#include "server/Server.h"
#include "server/goods.h"
#include "stage/Director.h"
#include "stage/Texture.h"
#include "stage/Window.h"

#include <random>

namespace play {

namespace {

constexpr float secondsATap = 2;
constexpr int recruitToken = 133;

bool isFighting() { return PveFightScene::running() && PveFightScene::running()->state() == FightState::Fighting; }

bool isOver() {
    int last = 0;
    for (const auto& [id, step] : GuideTableData::dataMap) last = std::max(last, step->group);
    return mainScene().isOnStage() && Role::self()->GetRoleValue(RV_GUIDE) >= last;
}

bool tapped(const char* button) try {
    if (!shown(button)) return false;
    tap(button);
    return true;
} catch (const Trouble&) {    // it slides in or out, or something lies above it
    return false;
}

// ---- What a player does who lets himself be led

// Where only one thing can be done: go on.
bool readsOn() {
    for (const char* picture : {"CommDarkBG", "GuideShowHeroLayer", "GuideImgLayer", "RecruitSetPainting"})
        if (shown(picture)) return tap(Point{320, 700}), true;
    static constexpr const char* ways[] = {"GameEnter.Enter",      "PlayerLevelUp.closeBtn",  "PveHelperInfo.close",
                                           "BagGiftOpenInfo.OK",   "RewardItemInfo.OK",       "FightWinLayer.OkBtn",
                                           "FightLoseLayer.OkBtn", "RecruitBulletin.comeBack"};
    return std::ranges::any_of(ways, tapped);
}

// What he is offered and doesn't want. A dialog takes all touches.
bool declines() {
    if (!front().getParent()) return false;
    for (stage::Node* button : buttons(front())) {
        std::string name = nameOf(*button);
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
        for (const char* word : {"close", "guanbi", "backbtn", "cancel"})
            if (name.find(word) != name.npos) return tap(*button), true;
    }
    return false;
}

// The button has an arrow or a glow.
bool shines(const char* effect) {
    return shown(effect) && std::ranges::any_of(find(effect).getChildren(), [](const auto& glow) { return glow->isVisible(); });
}

class Led {
public:
    enum Mode { Obedient, Interrupted, Astray };
    Led(Mode mode, unsigned seed, std::string pictures) : mode_(mode), dice_(seed), pictures_(std::move(pictures)) {}
    void toTheEnd();

private:
    void note();
    void expectRing(int step) const;
    bool followsTask();
    void interrupt();
    void stray();
    int upTo(int most) { return std::uniform_int_distribution(0, most)(dice_); }
    bool act();

    Mode mode_;
    std::mt19937 dice_;
    std::string pictures_;
    std::map<int, int> times_;    // that a step came
    int last_ = -1, shots_ = 0, interruptions_ = 0;
    bool sawRing_ = false;    // at the last step
    bool onTask_ = false;     // the main task has sent him to a gate
    bool onRoad_ = false;     // it has sent him twice, and he looks for the next gate by himself
    int task_ = -1;           // that has sent him last
};

// ---- What comes between

// Before the tap: the request doesn't arrive, or its answer doesn't.
void Led::interrupt() {
    switch (interruptions_++ % 4) {
        case 0: OwnServer::get()->cut(); break;
        case 1: OwnServer::get()->cut(1); break;
        case 2:
            OwnServer::stop();
            OwnServer::start();
            break;
        case 3: tovuSDK::nativeLoginOutGameScene(); break;
    }
}

// What the tutorial is about to use up. Only a token is as good as the hero whom it calls.
static void spend() {
    OwnServer::get()->happen([](server::Player& p, server::Answer&) {
        std::set<int> lessons;
        for (const auto& [group, row] : GuideFinishTableData::dataMap) lessons.insert(row->itemId);
        lessons.erase(recruitToken);
        std::vector<int64_t> spent;
        for (const auto& [uuid, item] : p.items())
            if (lessons.contains(item.itemId) && server::isFree(item)) spent.push_back(uuid);
        for (const int64_t uuid : spent) p.remove(uuid);
    });
}

void Led::stray() {
    const std::vector<stage::Node*> all = buttons("Scene");
    switch (upTo(8)) {
        case 8: spend(); break;
        case 0: tapped("BtnJump"); break;
        case 1:
            key("back");
            wait(1);
            tapped("GameQuitTip.CancelClick");
            break;
        case 2:
            if (isFighting() && tapped("PveMenuBtn")) {
                wait(1);
                tapped(upTo(1) ? "ExitGame" : "BackGame");
            }
            break;
        case 3:
        case 4:
        case 5:
            if (!all.empty()) tap(all[size_t(upTo(int(all.size()) - 1))]->convertToWorldSpace({20, 20}));
            break;
        default: tap(Point{float(upTo(640)), float(upTo(1136))});
    }
    wait(1);
}

// ---- The way

// Whoever does as he is shown can't pass a mark without having tapped its ring.
void Led::expectRing(int step) const {
    const GuideTableData* row = GuideTableData::getById(step);
    const bool marks = row && (row->kind == StepKind::Mark || row->kind == StepKind::MarkDialogue);
    if (marks && row->finishScreen.empty() && !sawRing_) throw Trouble(format("step %d has shown no ring", step));
}

void Led::note() {
    const int step = mainScene().runningGuide();
    if (last_ == step) return;
    if (mode_ == Obedient) expectRing(last_);
    last_ = step;
    sawRing_ = false;
    constexpr int mostTimes = 12;
    const int time = ++times_[step];
    if (step && time > mostTimes) throw Trouble(format("step %d comes again and again", step));
    logInfo("led", "step %d of group %d, %.0f s, level %d", step, Role::self()->GetRoleValue(RV_GUIDE) + 1,
            stage::director().now(), Role::self()->GetRoleValue(RV_LEVEL));
    if (!pictures_.empty()) savePicture(*stage::takeShot(true), format("%s/%03d-%d.png", pictures_, ++shots_, step));
    if (mode_ == Interrupted && step && time == 1) interrupt();
}

// The main task, which stands in the city. It leads to a battle, and there to the heroes' places. After it he comes back for the
// next one, though the gate behind invites him, too. It may also want better equipment. One that he can't do yet waits, and he
// goes on to the next gate.
bool Led::followsTask() try {
    if (shines("NodeEffect_buzhenBtn") && tapped("PveRoleSkillLayer.buzhenBtn")) return true;
    if (shines("NodeEffect_BtnStart") && tapped("PveRoleSkillLayer.BtnStart")) return true;
    const bool sent = std::exchange(onTask_, false);
    if ((sent || onRoad_) && shines("NodeEffect_pvejinru") && tapped("PveChoose1.pvejinru")) {
        onRoad_ = false;
        return true;
    }
    if (sent && shown("yijianqianghua")) {    // a blade, and a better one
        if (tapped("yijianzhuangbei")) wait(2);
        return tapped("yijianqianghua");
    }
    if (declines()) return true;
    if (onRoad_ && (tapped(format("menuCity%d", cityOf(newestGate(false).campaign) + 1).c_str()) || tapped("StartPveBtn")))
        return true;
    const int task = getTaskId(TaskGroup::MainBar);
    onTask_ = tapped("MainUI_task.Btn");
    if (onTask_) onRoad_ = std::exchange(task_, task) == task;
    else if (!tapped("MainPageBtn") && mainScene().isOnStage()) goHome();
    return true;
} catch (const Trouble&) {    // as below
    return false;
}

bool Led::act() try {
    if (tapped("Reconnect.miOK")) return true;
    if (mode_ == Astray && upTo(4) == 0) stray();
    sawRing_ |= shown("guideRing");
    if (isFighting()) return followLessonOnce() || tapped("PveDailyZhanbao.closezhanbao") || tapped("BackGame") || declines();
    return (shown("PveChoose3") && tapped(upTo(1) ? "chooseABtn" : "chooseBBtn")) || followLessonOnce() || readsOn();
} catch (const Trouble&) {    // it comes, or goes: a moment later it stands still
    return false;
}

void Led::toTheEnd() {
    constexpr float patience = 6, longestWait = 300;
    constexpr int mostTaps = 3000;
    float idle = 0;
    for (int taps = 0; !isOver(); ++taps) {
        if (taps > mostTaps || idle > longestWait) throw Trouble("nothing shows where to go");
        note();
        const double began = stage::director().now();
        if (act() || (idle >= patience && !isFighting() && followsTask())) idle = 0;
        wait(std::max(secondsATap - float(stage::director().now() - began), 0.1f));
        idle += secondsATap;
    }
}

void led(const Words& w) {
    const std::string mode = w.count() ? w.text(0) : "";
    if (mode.empty()) Led(Led::Obedient, 1, "").toTheEnd();
    else if (mode == "interrupted") Led(Led::Interrupted, 1, "").toTheEnd();
    else if (mode == "astray") Led(Led::Astray, unsigned(w.number(1, 1)), "").toTheEnd();
    else if (mode == "pictures") Led(Led::Obedient, 1, w.text(1)).toTheEnd();
    else throw Trouble("he can't do this");
}

}    // namespace

static const Steps steps{{"led", "[interrupted, astray SEED or pictures FOLDER]", led}};

}    // namespace play
