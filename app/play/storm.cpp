// The step that mixes what others do one at a time: pages open in any order, from any starting point and at any hour, any button
// is tapped, the line breaks, and the server lies:
//
//     storm 1000 7 veteran           # so many acts by the seed 7; only a crash, a hang or a sanitizer's report is a fault
//     storm 1000 7 veteran honest    # without lies, and an error in the log is a fault, too
#include "app/play/storm.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "app/play/Meddler.h"
#include "app/play/Sight.h"
#include "app/play/explorer/Explorer.h"
#include "base/Complaints.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"

using namespace play;

namespace {

class Storm {
public:
    Storm(unsigned seed, std::string account, bool honest, const std::vector<explorer::Start>& starts)
        : dice_(seed), account_(std::move(account)), honest_(honest), starts_(starts) {}
    ~Storm() { lieOften(nullptr); }
    void enter();
    void act();

private:
    size_t below(size_t end) { return dice_() % std::max<size_t>(end, 1); }
    void openPage();
    void start();
    void tapButton();
    void happen();

    std::mt19937 dice_;
    const std::string account_;
    const bool honest_;
    const std::vector<explorer::Start>& starts_;
};

void say(const std::string& line) {
    logInfo("storm", "%s", line);    // so that one can tell what led to a crash
    playLine(line);
}

// With an honest model, whatever the last one had come to.
void Storm::enter() {
    lieOften(nullptr);
    say("enter " + account_);
    if (!honest_) lieOften(&dice_);
}

void Storm::act() {
    const size_t what = below(100);
    if (what < 10 && !honest_) openPage();
    else if (what < 30 && !honest_) lieOnce(dice_);
    else if (what < 36) start();
    else if (what < 92) tapButton();
    else happen();
    wait(float(below(5)) / 4);
}

void Storm::openPage() {
    if (!mainScene().isOnStage()) return;
    std::string page = pageOpeners()[below(pageOpeners().size())];
    for (size_t at = page.find(" 0"); at != page.npos; at = page.find(" 0", at + 2)) page[at + 1] = char('0' + below(6));
    say(page);
}

void Storm::start() {
    const explorer::Start& start = starts_[below(starts_.size())];
    if (start.onlyExpects()) return;
    logInfo("storm", "%s", start.name);
    say("home");
    for (const std::string& line : start.lines) {
        say(line);
        say("settle");
    }
}

void Storm::tapButton() {
    const std::vector<stage::Node*> all = buttons(front());
    if (all.empty()) return;
    stage::Node& button = *all[below(all.size())];
    logInfo("storm", "tap %s", nameOf(button));
    tap(button);
}

void Storm::happen() {
    switch (below(5)) {
        case 0: return say("server cut");
        case 1: return say(format("do skip %dm", int(1 + below(600))));
        case 2: return say("city");
        case 3: return say("accounts logout");
        default: wait(float(below(8)));
    }
}

// That a button is covered, or a page not open at this hour, is none.
bool isFault(const std::string& trouble) {
    constexpr const char* words[] = {"the log complains", "stays", "stay locked", "the city can't be reached"};
    return std::ranges::any_of(words, [&](const char* w) { return trouble.find(w) != trouble.npos; });
}

void storm(const Words& w) {
    constexpr int actsOfOneLogin = 40;
    const bool honest = w.count() > 3 && w.text(3) == "honest";
    const std::vector<explorer::Start> starts = explorer::readStarts({});
    if (starts.empty()) throw Trouble("there are no starting points: they stand beside the tests, in the folder of the sources");
    Storm storm(unsigned(w.number(1)), w.text(2), honest, starts);
    if (!honest) complaints::expect("");
    for (const explorer::Start& start : starts)
        if (start.onlyExpects())
            for (const std::string& line : start.lines) playLine(line);
    std::string faults;
    for (int i = 0; i < int(w.number(0)) && !stage::director().ended(); ++i) {
        std::string trouble;
        try {
            i % actsOfOneLogin ? storm.act() : storm.enter();
        } catch (const Trouble& t) {
            trouble = t.what();
        }
        if (const std::string errors = complaints::take(); !errors.empty()) trouble += "the log complains: " + errors;
        if (!trouble.empty()) logInfo("storm", "%s%s", isFault(trouble) ? "FAULT " : "", trouble);
        if (honest && isFault(trouble)) faults += trouble + '\n';
    }
    if (!faults.empty()) throw Trouble(faults);
}

const Steps steps{{"storm", "ACTS SEED ACCOUNT [honest]", storm}};

}    // namespace
