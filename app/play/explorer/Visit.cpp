#include "app/play/explorer/Visit.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "app/play/Impression.h"
#include "app/play/OwnServer.h"
#include "app/play/Twists.h"
#include "app/play/explorer/Glimpses.h"
#include "base/Cells.h"
#include "base/Complaints.h"
#include "platform/PlayScript.h"
#include "protocol/Catalogue.h"
#include "server/Server.h"
#include "stage/Director.h"

#include <fstream>
#include <sstream>

using namespace explorer;
using play::Sight;
using play::Trouble;

Script explorer::operator+(Script a, const Script& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

std::string explorer::tapLine(const char* step, const std::string& button, int number) {
    const std::string line = format(button.find(' ') == button.npos ? "%s %s" : "%s \"%s\"", step, button);
    return number == 1 ? line : format("%s %d", line, number);
}

bool Choice::has(const std::string& folder) const {
    const auto isPart = [&](const std::string& name) { return ('/' + folder + '/').find('/' + name + '/') != std::string::npos; };
    return names.empty() || std::ranges::any_of(names, isPart);
}

bool Choice::hasAnyOf(const std::vector<std::string>& screens) const {
    return names.empty() || std::ranges::any_of(screens, [&](const std::string& screen) { return has(play::folderOf(screen)); });
}

void Trial::walk(wire::Walk& w) {
    int32_t kindNumber = kind;
    w(kindNumber, control, number, action, before, after, judged, message, shape);
    kind = Kind(kindNumber);
}

void Visit::walk(wire::Walk& w) { w(entry, way, longWay, start, feature, trials, isRepeat, staysOn); }

void Outcome::walk(wire::Walk& w) {
    w(trial, state, lines, faults, unanswered, glimpsed, obstacle, sight, judged, listChanged, heard, rows, openings);
}

namespace {

// Whether one of these screens reads the reply to a request: then it is their feature that has to answer it.
bool readsReply(const std::vector<std::string>& screens, uint32_t request) {
    const catalogue::Message* message = catalogue::message(request);
    return message && std::ranges::any_of(ScreenClass::all(), [&](const ScreenClass* c) {
               return std::ranges::count(screens, c->name) &&
                      std::ranges::count(c->spec().replies, message->answer, &Spec::Reply::id);
           });
}

std::vector<uint32_t> rowsWithoutScreen() {
    const MessageHandlerInterface& scene = mainScene();
    std::vector<uint32_t> ids;
    for (const catalogue::Message* message : catalogue::messages())
        if (ModelRows::has(message->id) || scene.hasRow(message->id)) ids.push_back(message->id);
    return ids;
}

class Visitor {
public:
    Visitor(const Visit& visit, const Choice& choice, const std::filesystem::path& folder, void (*beforeEachLine)())
        : visit_(visit), choice_(choice), beforeEachLine_(beforeEachLine), script_(folder / "script"),
          outcomes_(folder / "outcomes") {
        for (int i = 0; i < int(visit.trials.size()); ++i) left_.push_back(i);
    }

    bool run(bool hasEntered);

private:
    enum Result { Tried, NotHere, End };

    bool arrive(const Script& way);
    bool goHome();
    bool goBack();
    bool isPossible(int index, const Sight&) const;
    Result tryNext();
    Result attempt(int index);
    bool act(const Trial&);
    bool isDead(const Trial&, bool& acted);
    void openAgain(const Trial&);
    bool broughtTheSame(const Trial&) const;
    void tapAtRandom();
    void skipIfDull(const Trial&);

    void note(const Script& lines) {
        for (const std::string& line : lines) script_ << line << std::endl;
        lines_ += int(lines.size());
    }
    void say(const std::string& line);
    void sayPatiently(const std::string& line);
    void say(const Script& lines) {
        for (const std::string& line : lines) say(line);
    }
    bool noteUnanswered();
    void noteComplaints();
    void begin(int trial);
    void report(Outcome::State);

    const Visit& visit_;
    const Choice& choice_;
    void (*beforeEachLine_)();
    std::ofstream script_, outcomes_;
    int lines_ = 0;

    std::vector<int> left_;    // trials
    bool untouched_ = true;    // nothing has been tried by this player
    bool justCame_ = true;     // nor since he came here
    bool wentBack_ = false;    // or has tried to, since the last trial
    bool spoilt_ = false;      // something went wrong
    Outcome now_;
    Openings openings_;
    Glimpses glimpses_;
    std::map<std::string, std::set<std::string>> effects_;    // of the controls of one name
    std::map<std::string, int> dull_;                         // how many of them in a row had no new one
};

// What is left when this ends, a fresh player tries.
bool Visitor::run(bool hasEntered) {
    if (hasEntered) note(visit_.entry);
    if (!arrive(hasEntered ? visit_.way : visit_.entry + visit_.way)) return false;
    while (!left_.empty()) {
        const Result result = tryNext();
        if (result == End || stage::director().ended()) return false;
        if (result == Tried) continue;
        if (justCame_) break;
        if (goBack()) continue;
        if (!goHome() || !arrive(visit_.way)) return false;
    }
    const bool found = left_.size() < visit_.trials.size();
    return goHome() && found && !spoilt_;
}

bool Visitor::arrive(const Script& way) {
    begin(-1);
    const bool isStart = untouched_ && visit_.trials.front().kind <= Trial::Start;
    bool there = true;
    try {
        for (const std::string& line : way) sayPatiently(line);
    } catch (const Trouble& trouble) {
        now_.faults.emplace_back(trouble.what());
        there = false;
    }
    noteComplaints();
    if (!isStart) now_.faults.clear();    // whoever came this way first has told them
    report(there ? Outcome::Done : Outcome::Failed);
    justCame_ = true;
    return there;
}

bool Visitor::goHome() {
    begin(-1);
    try {
        say("home");
    } catch (const Trouble& trouble) {
        // A false message may have made him a newcomer, whom the tutorial leads elsewhere for an hour.
        if (!stage::director().ended() && !calls::tutorialLeads()) now_.faults.emplace_back(trouble.what());
        report(Outcome::Failed);
        return false;
    }
    noteComplaints();
    if (std::ranges::none_of(visit_.trials, &Trial::judged)) now_.faults.clear();
    report(Outcome::Done);
    return true;
}

// What the last trial has opened is mostly closed by a tap or two, which is shorter than the way home and here again.
bool Visitor::goBack() {
    constexpr int mostTaps = 2;
    if (wentBack_) return false;
    wentBack_ = true;
    begin(-1);
    try {
        for (int i = 0; i < mostTaps; ++i) {
            say("back");
            const Sight sight = Sight::now();
            if (std::ranges::none_of(left_, [&](int index) { return isPossible(index, sight); })) continue;
            noteComplaints();
            report(Outcome::Done);
            return true;
        }
    } catch (const Trouble&) {}    // then he can't go home either, and that tells
    return false;
}

bool Visitor::isPossible(int index, const Sight& sight) const {
    const Trial& trial = visit_.trials[size_t(index)];
    if ((trial.kind == Trial::Twist || trial.kind == Trial::Interrupt) && !justCame_) return false;
    if (trial.kind == Trial::Picture) return justCame_ && std::ranges::count(sight.screens, trial.control);
    if (trial.control.empty()) return true;
    return trial.kind == Trial::Push ? std::ranges::count(sight.inFront, trial.control) > 0
                                     : sight.control(trial.control, trial.number) != nullptr;
}

// The first trial that can be made from here.
Visitor::Result Visitor::tryNext() {
    const Sight sight = Sight::now();
    for (const int index : std::vector(left_))
        if (const Result result = isPossible(index, sight) ? attempt(index) : NotHere; result != NotHere) return result;
    return NotHere;
}

Visitor::Result Visitor::attempt(int index) {
    const Trial& trial = visit_.trials[size_t(index)];
    const Sight before = Sight::now();
    if (trial.kind != Trial::Login) play::takeHeard();
    glimpses_.forget();
    begin(index);
    now_.judged = trial.judged;
    Outcome::State state = Outcome::Done;
    try {
        say(trial.before);
        bool acted = false;
        if (isDead(trial, acted)) now_.faults.push_back(format("%s does nothing", trial.control));
        if (!acted) {
            report(Outcome::Covered);
            return trial.before.empty() ? NotHere : End;
        }
        say(trial.after);
        now_.heard = play::takeHeard();
        if (!untouched_ && !broughtTheSame(trial)) return End;
        if (trial.kind == Trial::Twist) tapAtRandom();
        if (trial.kind == Trial::Login) now_.rows = rowsWithoutScreen();
        now_.sight = Sight::now();
        now_.judged |= choice_.hasAnyOf(now_.sight.inFront);
        now_.listChanged = now_.sight.listed != before.listed && !now_.sight.inFront.empty() &&
                           std::ranges::count(before.inFront, now_.sight.inFront.front());
        if (Openings::wanted) openAgain(trial);
        else if (now_.judged && trial.leadsOn()) say("look");
    } catch (const Trouble& trouble) {
        if (!stage::director().ended()) now_.faults.emplace_back(trouble.what());    // else the player has quit
        state = Outcome::Failed;
        // The very tap that opens a chosen screen may go wrong.
        now_.judged |=
            choice_.hasAnyOf(glimpses_.names()) || (stage::director().running() && choice_.hasAnyOf(Sight::now().inFront));
    }
    now_.glimpsed = glimpses_.names();
    noteComplaints();
    if (!now_.judged) now_.faults.clear();
    report(state);
    std::erase(left_, index);
    if (trial.kind == Trial::Tap) skipIfDull(trial);
    if (trial.kind != Trial::Picture) untouched_ = justCame_ = wentBack_ = false;
    return state == Outcome::Done ? Tried : End;
}

// False: something lies above the control.
bool Visitor::act(const Trial& trial) try {
    if (trial.kind < Trial::Tap) sayPatiently(trial.action);
    else say(trial.action);
    return true;
} catch (const Trouble& trouble) {
    if (trial.kind < Trial::Tap) throw;
    now_.obstacle = trouble.what();
    script_ << inVain << std::endl;
    return false;
}

// A tab that is chosen already may stay as it is, and what has nothing to do only keeps taps from what lies below.
bool Visitor::isDead(const Trial& trial, bool& acted) {
    const auto mayStay = [&trial] {
        try {
            const auto* item = dynamic_cast<const stage::MenuItem*>(&play::find(trial.control, trial.number));
            return !item || !item->hasTarget() || item->isSelected();
        } catch (const Trouble&) {    // it has gone with what was done before
            return true;
        }
    };
    const auto attempt = [&] { acted = act(trial); };
    if (deadTapsCount && trial.kind == Trial::Tap && !mayStay()) return play::changesNothing(attempt) && acted;
    attempt();
    return false;
}

// For the time that a page takes once its layout has been read. Whoever goes on from here opens it again anyway.
void Visitor::openAgain(const Trial& trial) try {
    if (trial.kind != Trial::Tap || openings_.found().empty() || !openings_.found().back().first) return;
    say("back");
    if (Sight::now().control(trial.control, trial.number)) say(Script{trial.action} + trial.after);
} catch (const Trouble&) {}    // some can be opened only once

// A gift can be taken only once: a second time the server refuses, and the twist misses its field.
bool Visitor::broughtTheSame(const Trial& trial) const {
    return trial.kind != Trial::Twist || std::ranges::any_of(now_.heard, [&](const play::Heard& h) {
               return h.id == trial.message && play::shapeOf(*catalogue::message(h.id)->read, h.body) == trial.shape;
           });
}

// What a screen has kept of a reply may do harm only with the next tap.
void Visitor::tapAtRandom() {
    std::vector<play::Control> controls = Sight::now().controls;
    std::erase_if(controls, [](const play::Control& c) { return c.takesText || play::folderOf(c.host).starts_with("City"); });
    if (controls.empty()) return;
    const play::Control& control = controls[size_t(lines_) % controls.size()];
    if (act({.kind = Trial::Tap, .action = tapLine("tap", control.name, control.numbers.back())})) say("settle 30");
}

// The rows of a bag all do the same, those of a hub don't: when three in a row did nothing new, only the last one is left.
void Visitor::skipIfDull(const Trial& trial) {
    std::string effect = wire::print(now_.sight.inFront) + wire::print(now_.unanswered);
    for (const play::Heard& heard : now_.heard) effect += std::to_string(heard.request);
    int& dull = dull_[trial.control];
    dull = effects_[trial.control].insert(effect).second ? 0 : dull + 1;
    if (dull < 3) return;
    std::vector<int> same;
    std::ranges::copy_if(left_, std::back_inserter(same), [&](int i) {
        return visit_.trials[size_t(i)].kind == Trial::Tap && visit_.trials[size_t(i)].control == trial.control;
    });
    for (size_t i = 0; i + 1 < same.size(); ++i) {
        now_ = {.trial = same[i]};
        report(Outcome::Skipped);
        std::erase(left_, same[i]);
    }
}

// ---- Writing down

void Visitor::say(const std::string& line) {
    beforeEachLine_();
    note({line});
    openings_.before(line);
    try {
        play::playLine(line);
        openings_.after(line);
    } catch (const Trouble& trouble) {
        if (!line.starts_with("settle") || !noteUnanswered()) throw Trouble(format("%s: %s", line, trouble.what()));
        script_ << inVain << std::endl;
        return say(Script{"giveUp", line});
    }
    if (noteUnanswered()) say("giveUp");
}

// On the way there a banner may lie above a button, as long as it takes to read.
void Visitor::sayPatiently(const std::string& line) {
    try {
        say(line);
    } catch (const Trouble&) {
        if (!line.starts_with("tap ") || stage::director().ended()) throw;
        script_ << inVain << std::endl;
        say(Script{"wait 5", line});
    }
}

bool Visitor::noteUnanswered() {
    if (!OwnServer::get()) return false;
    const size_t known = now_.unanswered.size();
    for (const std::string& fault : OwnServer::get()->faults()) {
        const size_t end = fault.find(": nobody answers it yet");
        if (end == fault.npos) continue;    // it stands in the log
        now_.unanswered.push_back(fault.substr(0, end));
        if (readsReply(Sight::now().screens, uint32_t(csv::toInt(fault.substr(fault.rfind('(', end) + 1)))))
            now_.faults.push_back(fault);
    }
    return now_.unanswered.size() > known;
}

void Visitor::noteComplaints() {
    std::istringstream lines(complaints::take());
    for (std::string line; std::getline(lines, line);) now_.faults.push_back(line);
}

void Visitor::begin(int trial) {
    now_ = {.trial = trial};
    report(Outcome::Begun);
}

void Visitor::report(Outcome::State state) {
    if (Openings::wanted) now_.faults.clear();
    spoilt_ |= !now_.faults.empty() || state == Outcome::Failed;
    now_.state = state;
    now_.lines = lines_;
    if (state != Outcome::Begun) now_.openings = openings_.take();
    csv::Buffer b(4096, csv::Buffer::Growing);
    now_.write(b);
    outcomes_.write(reinterpret_cast<char*>(b.base), b.end).flush();
}

}    // namespace

bool explorer::tryEverything(const Visit& visit, bool hasEntered, const Choice& choice, const std::filesystem::path& folder,
                             void (*beforeEachLine)()) {
    return Visitor(visit, choice, folder, beforeEachLine).run(hasEntered);
}
