// Steps of play scripts that show whether one account leaves something to the next:
//
//     tour [FILE]      # opens every page by its opener; the file tells what a player sees there, and what the model holds
//     tour "" 30       # stays for half a minute on each page
//     sleep HOURS      # the wall clock jumps to the next moment that these divide, and chance begins anew: so two players
//                      # wake up to the same world, whatever went before
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/WaitingLayer.h"
#include "app/play/Sight.h"
#include "app/play/WayHome.h"
#include "app/play/storm.h"
#include "base/Clock.h"
#include "base/Complaints.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"
#include "stage/Label.h"
#include "stage/Sprite.h"

#include <fstream>

using namespace play;

namespace {

// ---- What is to be seen

// Texts, pictures and all that has a name, such as red dots. Figures and particles move by themselves.
void writeDown(const stage::Node& node, std::ostream& out) {
    if (!node.isVisible()) return;
    const auto* text = dynamic_cast<const stage::TextNode*>(&node);
    const stage::Node::Origin* origin = node.getOrigin();
    if (text && !text->getString().empty()) out << nameOf(node) << ": " << text->getString() << '\n';
    else if (!text && origin && !origin->name.empty()) out << nameOf(node) << '\n';
    for (const auto& child : node.getChildren()) writeDown(*child, out);
}

void writeModel(std::ostream& out) {
    constexpr int values = 1000, entries = 200;
    const Role& player = *Role::self();
    out << "name " << player.name << ", fight points " << player.getFightPoint() << '\n';
    for (int i = 0; i < values; ++i)
        if (const int value = player.GetRoleValue(ROLE_ATTR_VALUES(i))) out << "value " << i << ": " << value << '\n';
    for (int i = 0; i < entries; ++i)
        if (player.hasActivityNotification(ActivityChooseCCB_Type{i})) out << "dot of entry " << i << '\n';
}

// ---- Every page

template<class F> struct Shape;
template<class R, class... A> struct Shape<R(A...)> {
    static std::string line(std::string name) {
        for (size_t i = 0; i < sizeof...(A); ++i) name += " 0";
        return name;
    }
};

}    // namespace

const std::vector<std::string>& play::pageOpeners() {
    static const std::vector<std::string> all = [] {
        std::vector<std::string> lines;
        const auto add = [&](const char* name, const std::string& line) {
            for (const std::string_view begin : {"enter", "select", "open", "Open", "show"})
                if (std::string_view(name).starts_with(begin)) lines.push_back("open " + line);
        };
#define REQUEST(...)
#define OPENER(Result, name, ...) add(#name, Shape<Result(__VA_ARGS__)>::line(#name));
#include "generated/Openers.inc"
        return lines;
    }();
    return all;
}

namespace {

void settleQuickly() {
    constexpr float step = 0.25f, longest = 15;
    float waited = 0;
    do wait(step);
    while ((WaitingLayer::isOn() || stage::TouchLock::any()) && (waited += step) < longest);
}

// What only counts or scrolls for a while breaks late. Long frames are enough for that.
void stay(float seconds) {
    const double usual = stage::director().animationInterval();
    stage::director().setAnimationInterval(1);
    wait(seconds);
    stage::director().setAnimationInterval(usual);
}

void backToCity() {
    if (mainScene().isOnStage()) mainScene().enterMainPage(false, true);
    wait(0.1f);
    goHome();
}

void tour(const Words& w) {
    const std::string file = w.count() > 0 ? w.text(0) : "";
    const float seconds = w.number(1, 0);
    std::ofstream out;
    if (!file.empty()) out.open(file);
    complaints::expect("");    // an opener that gets nothing has nothing to show
    writeModel(out);
    for (const std::string& page : pageOpeners()) {
        try {
            playLine(page);
        } catch (const Trouble&) {
            continue;    // it takes more than numbers and texts
        }
        settleQuickly();
        stay(seconds);
        if (file.empty() && mainScene().isOnStage()) continue;    // who only passes goes on at once
        out << "\n== " << page << '\n';
        writeDown(front(), out);
        backToCity();
    }
    backToCity();
    writeModel(out);
}

void sleep(const Words& w) {
    const auto length = int64_t(w.number(0) * 3600e6);
    passTime(double(length - machine->microseconds() % length) / 1e6);
    seedRandom(1);
}

const Steps steps{{"tour", "[FILE [SECONDS]]", tour}, {"sleep", "HOURS", sleep}};

}    // namespace
