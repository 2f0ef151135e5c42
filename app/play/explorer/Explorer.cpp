// Decides what is tried next. Visits go in rounds, and their reports are read in order: so a seed gives the same run,
// however many go side by side.
#include "app/play/explorer/Explorer.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "app/play/Twists.h"
#include "protocol/Catalogue.h"

using namespace explorer;
using play::Control;
using play::folderOf;
using play::Heard;

// The first part of the folder: "kit/Dialogs" gives "kit". Without a slash it is the whole folder,
// as substr takes npos for the end.
std::string explorer::roomOf(const std::string& screen) {
    const std::string folder = folderOf(screen);
    return folder.substr(0, folder.find('/'));
}

std::vector<std::string> Findings::missedOf(const Choice& choice) const {
    std::vector<std::string> missed = choice.names;
    // Each name is made a choice of its own, so it is crossed off as soon as one reached screen
    // lies in it.
    std::erase_if(missed, [&](const std::string& folder) { return Choice{{folder}}.hasAnyOf({reached.begin(), reached.end()}); });
    return missed;
}

namespace {

// Every visit expects this error, so that messages without an answer don't spoil it. noteFaults
// knows such faults by their ending, and takes the line out of their scripts again.
const std::string unanswered = "nobody answers it yet", expectUnanswered = "expect \"" + unanswered + '"';

// Null for an unknown id as well as for a message without a type to read; callers then make no
// twists.
const wire::Type* recordOf(uint32_t id) {
    const catalogue::Message* message = catalogue::message(id);
    return message ? message->read : nullptr;
}

// Works in rounds. The constructor plans one visit for each start; run() has the visits made and
// gives each report to read(), which plans further visits from the places reached and the replies
// heard. What is planned goes to next_ and is made in the following round. planned_ remembers what
// has been taken up, so that the search comes to an end.
class Explorer {
public:
    explicit Explorer(const Options&);
    Findings run(const AfterRound&);

private:
    // A trial that has been made, and where it led.
    struct Step {
        // These refer to the visit and report being read, so a Step mustn't outlive that; what is
        // planned from it is copied.
        const Visit& from;
        const Trial& trial;
        const Outcome& outcome;
        Script script;    // all up to here
    };

    void read(const Visit&, const Report&);
    void noteOpenings(const Visit&, const Outcome&);
    void openSlowPagesAlone();
    void noteFaults(const Visit&, const Outcome&, const Script&, bool cameFirst);
    void planTheRest(const Visit&, const Report&);
    void planPlace(const Step&);
    void planControl(const Step&, const Control&, Visit& place);
    void planPicture(const Step&, Visit& place);
    void putOffDetours(Visit& place);
    void planReplies(const Step&);
    void planInterruptions(const Step&, const Heard&, Visit&);
    void planPushes(const Step&, const Visit& place);
    std::vector<Trial> pushesOf(uint32_t id, const std::string& screen, const Step&) const;

    // Asks and marks at once: a second call with the same text says no. In a condition it
    // therefore belongs behind the tests that may still refuse, or the thing would be used up
    // without being tried.
    bool isNew(const std::string& what) { return planned_.insert(what).second; }
    // Depends on the seed and the message alone, not on what was drawn before. So one message more
    // or less doesn't change the twists of the others.
    std::mt19937 diceFor(uint32_t message) const { return std::mt19937(options_.seed * 2654435761u + message); }
    void plan(Visit visit) {
        if (!visit.trials.empty()) next_.push_back(std::move(visit));
    }

    // 30 trials by 12 give visits of 12, 12 and 6, each with the same entry and way. The visit
    // passed in mustn't be an element of next_, which grows meanwhile.
    void planInParts(const Visit& visit, size_t trialsEach) {
        for (size_t i = 0; i < visit.trials.size(); ++i) {
            if (i % trialsEach == 0) next_.emplace_back(visit).trials.clear();
            next_.back().trials.push_back(visit.trials[i]);
        }
    }

    // Kept by reference: the options must live as long as the explorer.
    const Options& options_;
    std::set<std::string> passages_{"City"};    // rooms through which the chosen folders are reached
    // Holds several sorts of keys, told apart by their first words, such as "tapped", "twice",
    // "picture", "reply" and "rows of"; a plain "host name" is a button.
    std::set<std::string> planned_;
    std::map<std::string, std::string> obstacles_;    // by control
    std::vector<Visit> next_, detours_;
    std::map<std::string, Visit> waysTo_;    // pages, when their times are wanted
    Findings found_;
};

Explorer::Explorer(const Options& options) : options_(options) {
    for (const ScreenClass* screen : ScreenClass::all())
        if (options.choice.has(folderOf(screen->name))) passages_.insert(roomOf(screen->name));

    const std::string seed = format("do seed %d", options.seed);
    Script entry{seed, "do calendar"};
    if (!options.later.empty()) entry.push_back("do skip " + options.later);
    entry.push_back(expectUnanswered);
    // Starts that only expect something apply to everybody. They are gathered before the first
    // visit is planned, as each visit copies the entry.
    for (const Start& start : options.starts)
        if (start.onlyExpects()) entry = entry + start.lines;
    entry = entry + Script{"listen", "accounts accept veteran", "enter veteran", "frames 8", "settle", "sleep 0.1"};

    for (const Start& start : options.starts) {
        if (start.onlyExpects()) continue;
        Script way{seed};    // once more: how long he loads, and draws lots meanwhile, hangs on who played before him
        bool hasEntered = true;
        for (const std::string& line : start.lines) {
            // For the lines "enter a", x, y the way becomes: seed, home, enter a, settle, home, x,
            // settle, y, settle. The last two are then cut off, and y is the trial.
            if (hasEntered) way.emplace_back("home");    // an offer may have popped up over the city
            way = way + Script{line, "settle"};
            hasEntered = line.starts_with("enter ");
        }
        Trial last{.kind = Trial::Login, .action = "home", .judged = options.choice.has("scene")};
        if (!start.lines.empty()) {    // its last line is tried like a tap, with twists and all
            last = {.kind = Trial::Start, .action = start.lines.back(), .after = {"settle"}};
            way.resize(way.size() - 2);
        }
        plan({.entry = entry, .way = way, .start = start.name, .feature = start.feature, .trials = {last}});
    }
}

Findings Explorer::run(const AfterRound& afterRound) {
    Processes processes(options_.choice, options_.jobs);
    for (int round = 0; round < options_.rounds && !next_.empty(); ++round) {
        // Empties next_, so that reading these reports fills the round after this one.
        const std::vector<Visit> visits = std::exchange(next_, {});
        const std::vector<std::optional<Report>> reports = processes.visitAll(visits);
        for (size_t i = 0; i < visits.size(); ++i)
            if (reports[i]) read(visits[i], *reports[i]);
        // A visit without a report was not made. Then the search ends here, after the reports that
        // did come have been read.
        found_.unmade = int(std::ranges::count_if(reports, [](const auto& report) { return !report; }));
        if (found_.unmade > 0) break;
        // Detours wait until nothing else is planned, and are used only while a chosen folder is
        // still unreached.
        if (next_.empty() && !found_.missedOf(options_.choice).empty()) next_ = std::exchange(detours_, {});
        if (afterRound) afterRound(found_, next_.size());
    }
    if (Openings::wanted) openSlowPagesAlone();
    // Done at the end, because a button that one visit couldn't reach may have been tapped in a
    // later one.
    std::erase_if(found_.untapped, [&](const auto& control) { return planned_.contains("tapped " + control.first); });
    found_.unconfirmed = processes.unconfirmed();
    found_.ahead = next_.size();
    return std::move(found_);
}

// ---- Reading a report

void Explorer::read(const Visit& visit, const Report& report) {
    ++found_.visits;
    bool first = true;
    for (const Outcome& outcome : report.outcomes) {
        // What was played up to this outcome, so that a fault can be played again and a place
        // reached by the same lines.
        const Script script(report.script.begin(), report.script.begin() + outcome.lines);
        noteOpenings(visit, outcome);
        noteFaults(visit, outcome, script, first);
        // A negative number means that the outcome belongs to no trial. Its openings and faults
        // have been noted above, but nothing is planned from it.
        if (outcome.trial < 0 || outcome.state == Outcome::Skipped) continue;
        const Trial& trial = visit.trials[size_t(outcome.trial)];
        if (outcome.state == Outcome::Covered) {
            // Keeps what follows the last colon: "a: b: Layer" gives "Layer". It becomes the
            // reason in untapped, if the control is never reached.
            obstacles_[trial.control] = outcome.obstacle.substr(outcome.obstacle.rfind(": ") + 2);
            continue;
        }
        // Stays true as long as only pictures were made. A fault in the first real trial has a
        // short script already, and noteFaults needn't repeat it.
        first &= trial.kind == Trial::Picture;
        // A repeat is there for its faults and openings alone. Counted again, it would spoil the
        // totals.
        if (visit.isRepeat) continue;

        found_.taps += trial.kind == Trial::Tap || trial.kind == Trial::Twice;
        found_.twists += trial.kind == Trial::Twist || trial.kind == Trial::Push;
        found_.interruptions += trial.kind == Trial::Interrupt;
        for (const auto* screens : {&outcome.glimpsed, &outcome.sight.screens})
            found_.reached.insert(screens->begin(), screens->end());
        if (!trial.leadsOn()) continue;
        planned_.insert("tapped " + trial.control);
        if (outcome.judged) found_.unanswered.insert(outcome.unanswered.begin(), outcome.unanswered.end());
        if (outcome.state != Outcome::Done) continue;
        const Step step{visit, trial, outcome, script};
        planPlace(step);
        if (outcome.judged) planReplies(step);
    }
    planTheRest(visit, report);
}

void Explorer::noteOpenings(const Visit& visit, const Outcome& outcome) {
    for (const Opening& opening : outcome.openings) {
        if (!found_.slowness.note(opening)) continue;
        // The newest way to the page replaces an older one. A page that opened before any trial
        // needs the visit's way only; otherwise the trial's action is added.
        Visit& way = waysTo_[opening.page] = {.entry = visit.entry, .way = visit.way};
        if (outcome.trial >= 0) way.way = way.way + Script{visit.trials[size_t(outcome.trial)].action, "settle"};
    }
}

// Each in a process of its own, for the first time and then some more: a busy machine has made many of them slow. Where a player
// can go only once, such as to what he founds, others follow him.
void Explorer::openSlowPagesAlone() {
    constexpr int mostRounds = 3;
    constexpr size_t openingsEach = 4;
    for (int round = 0; round < mostRounds; ++round) {
        std::vector<Visit> visits;
        for (const bool first : {true, false}) {
            for (const Opening& opening : found_.slowness.slowestFirst(first)) {
                // The openings come slowest first, so the first one within the limit ends the
                // list. First and later openings have limits of their own.
                if (opening.milliseconds <= Slowness::limit(first)) break;
                Visit& way = waysTo_[opening.page];
                // The page opens on the way itself; going home is there to give the visit a trial.
                way.trials = {{.kind = Trial::Start, .action = "home"}};
                visits.insert(visits.end(), openingsEach, way);
            }
        }
        // Ends early when no page is above its limit any more. Otherwise the new times are noted
        // and the slow ones are tried again, three rounds at most.
        if (visits.empty()) return;
        Processes alone(options_.choice, {.count = options_.jobs.count, .each = openingsEach, .end = options_.jobs.end});
        for (const std::optional<Report>& report : alone.visitAll(visits))
            for (const Outcome& outcome : report ? report->outcomes : std::vector<Outcome>())
                for (const Opening& opening : outcome.openings) found_.slowness.note(opening);
    }
}

// The trial is made once more by itself: if the fault comes then, too, its script is short.
void Explorer::noteFaults(const Visit& visit, const Outcome& outcome, const Script& played, bool cameFirst) {
    bool news = false;
    for (const std::string& fault : outcome.faults) {
        Script script = played;
        if (fault.ends_with(unanswered)) std::erase(script, expectUnanswered);    // or it would pass when it is played
        // Faults with the same summary count as one. The first text is kept, but a shorter script
        // replaces a longer one, which is how the repeat planned below pays off.
        const auto [known, isNew] = found_.faults.try_emplace(summaryOf(fault), Fault{fault, script});
        if (script.size() < known->second.script.size()) known->second.script = script;
        news |= isNew;
    }
    // Nothing to repeat if all faults were known, if no other trial came before, or if the fault
    // belongs to no trial.
    if (!news || cameFirst || outcome.trial < 0) return;
    Visit alone = visit;
    alone.trials = {visit.trials[size_t(outcome.trial)]};
    alone.isRepeat = true;
    plan(std::move(alone));
}

void Explorer::planTheRest(const Visit& visit, const Report& report) {
    if (visit.isRepeat) return;
    Visit rest = visit;
    rest.trials.clear();
    for (int i = 0; i < std::ssize(visit.trials); ++i) {
        const Trial& trial = visit.trials[size_t(i)];
        // A trial is settled by an outcome of its own other than Covered, or, for kinds up to
        // Twice, by a failure of the same control in another row. This counts on the order of the
        // kinds in the enum.
        const auto settles = [&](const Outcome& o) {    // a button that failed isn't tried in each further row of its list
            return (o.trial == i && o.state != Outcome::Covered) ||
                   (o.trial >= 0 && o.state == Outcome::Failed && trial.kind <= Trial::Twice &&
                    visit.trials[size_t(o.trial)].control == trial.control);
        };
        if (std::ranges::none_of(report.outcomes, settles)) rest.trials.push_back(trial);
    }
    const size_t made = visit.trials.size() - rest.trials.size();
    // After one twist the player had to be replaced: the others will need a fresh one, too.
    if (made == 1 && visit.trials.front().kind == Trial::Twist) return planInParts(rest, 1);
    // Something was made, so the same way still works and the rest is tried again. Each such visit
    // has fewer trials than the one before, so this ends.
    if (made > 0) return plan(std::move(rest));
    if (!rest.longWay.empty()) {
        // Nothing was made: the short way may not lead to the place. All that was played when it
        // was found becomes the entry, once only, since longWay is emptied here. If that fails as
        // well, the taps are noted as untapped.
        rest.entry = std::exchange(rest.longWay, {});
        rest.way.clear();
        return plan(std::move(rest));
    }
    for (const Trial& trial : rest.trials)
        if (trial.kind == Trial::Tap && trial.judged)
            found_.untapped[trial.control] =
                obstacles_.contains(trial.control) ? obstacles_[trial.control] : "gone when he came back";
}

// ---- Going on from where a tap has led

void Explorer::planPlace(const Step& step) {
    // Two ways are kept: the short one, which adds only the trial's action, and the long one with
    // everything played so far. The first feature passed on the way stays the passage for all that
    // lies behind it.
    Visit place{.entry = step.from.entry,
                .way = step.from.way + (step.trial.kind == Trial::Login ? Script() : Script{step.trial.action, "settle"}),
                .longWay = step.script,
                .start = step.from.start,
                .feature = step.from.feature,
                .passage = step.from.passage.empty() ? step.trial.passage : step.from.passage};
    // Must come before the controls: planPushes copies the place, which has no trials yet.
    if (step.outcome.judged) planPushes(step, place);
    for (const Control& control : step.outcome.sight.controls) planControl(step, control, place);
    planPicture(step, place);
    // By kind, and within a kind the typing first, so that fields are filled before a button sends
    // them. The sort is stable, so the rest keep their order.
    std::ranges::stable_sort(place.trials, {}, [](const Trial& t) { return std::pair(t.kind, !t.action.starts_with("type")); });
    putOffDetours(place);
    plan(std::move(place));
}

// One other feature of the room may lie on the way, such as its hub. Those behind it are tried only when nothing else leads
// there.
void Explorer::putOffDetours(Visit& place) {
    // A trial leads astray when the way has passed one feature already and the trial would enter
    // another.
    const auto isDetour = [&](const Trial& t) {
        return !place.passage.empty() && !t.passage.empty() && t.passage != place.passage;
    };
    if (std::ranges::none_of(place.trials, isDetour)) return;
    Visit& detour = detours_.emplace_back(place);
    // Behind the detour one further feature may again lie on the way, so its passage starts empty.
    detour.passage.clear();
    std::erase_if(detour.trials, std::not_fn(isDetour));
    std::erase_if(place.trials, isDetour);
}

void Explorer::planControl(const Step& step, const Control& control, Visit& place) {
    const std::string folder = folderOf(control.host);
    // Errors count in the chosen folders. A shared screen, or one without a folder, counts if what
    // led to it did.
    const bool judged = options_.choice.has(folder) || ((folder.empty() || play::isShared(folder)) && step.outcome.judged);
    // Buttons that aren't judged are followed only in rooms that lead to the chosen folders.
    if (!judged && !passages_.contains(roomOf(control.host))) return;

    // The same button does something else in another screen, under another tab, and as the answer to another question.
    const std::string button = control.host + ' ' + control.name;
    std::string situation = button;
    const Control* tapped = step.outcome.sight.control(step.trial.control, step.trial.number);
    // A tab is recognised by its effect: the list changed, while the tapped button is still there
    // and stands outside the list.
    const bool tab = control.inList && step.outcome.listChanged && tapped && !tapped->inList && tapped->host != "MenuButtonLayer";
    const bool answers = folder == "kit/Dialogs" && !tapped && control.host != "CommTaskPushLayer";    // that banner asks nothing
    if (tab || answers) situation += " after " + step.trial.control;
    if (!place.feature.empty() && Choice{{place.feature}}.has(folder)) situation += " from " + place.start;
    if (!isNew(situation)) return;
    // The plain button is marked, too. If "Shop buy" is first met as "Shop buy after Shop.tab", it
    // isn't tried again later without the tab.
    planned_.insert(button);

    const auto add = [&](Trial::Kind kind, int number, std::string action) {
        place.trials.push_back({kind, control.name, number, std::move(action), {}, {"settle"}, judged});
        // Only what is passed through on the way to the chosen folders gets a passage, and the
        // city itself is none.
        if (!judged && roomOf(control.host) != "City") place.trials.back().passage = folder;
    };
    if (control.takesText) return add(Trial::Tap, 1, format("type \"%s\" \"Zhao Yun\"", control.name));
    for (const int number : control.numbers) add(Trial::Tap, number, tapLine("tap", control.name, number));
    // The start is cut from the key, so a double tap is tried once, however many starts reach the
    // button.
    if (judged && !Openings::wanted && isNew("twice " + situation.substr(0, situation.find(" from "))))
        add(Trial::Twice, control.numbers.front(), tapLine("tapTwice", control.name, control.numbers.front()));
}

// Of a screen that is seen for the first time; and of a known one when it has new buttons, as under another tab.
void Explorer::planPicture(const Step& step, Visit& place) {
    if (options_.gallery.empty() || !step.outcome.judged) return;
    std::string screen, name;
    // The name is tested last on purpose: every new screen in front is marked, as one picture
    // shows them all, but the first gives the name.
    for (const std::string& shown : step.outcome.sight.inFront)
        if ((options_.choice.has(folderOf(shown)) || play::isShared(folderOf(shown))) && isNew("picture " + shown) &&
            name.empty())
            screen = name = shown;
    const auto first = std::ranges::find_if(place.trials, &Trial::judged);
    if (name.empty() && first != place.trials.end()) {
        // The trials here all come from controls of this same sight, so the control is found. With
        // "Shop.tab2" tapped the picture is called after the screen, then "-tab2"; after a login
        // the end of the start's name serves.
        screen = step.outcome.sight.control(first->control, first->number)->host;
        const std::string& tapped = step.trial.control;
        name = screen + '-' +
               (tapped.empty() ? place.start.substr(place.start.rfind(':') + 1) : tapped.substr(tapped.find('.') + 1));
    }
    if (screen.empty()) return;
    const std::filesystem::path file = options_.gallery / roomOf(screen) / (name + ".png");
    place.trials.push_back({.kind = Trial::Picture, .control = screen, .action = format("shot \"%s\"", file.string())});
}

// ---- Meddling with what the server said

void Explorer::planReplies(const Step& step) {
    if (step.trial.kind == Trial::Login || step.trial.action.starts_with("enter ")) return;    // a login without its screens
    const std::vector<std::string>& inFront = step.outcome.sight.inFront;
    // The first screen in front that isn't the city's. A reply to a request is taken up once for
    // each such screen, while a message that came unasked is taken up once in all.
    const auto own = std::ranges::find_if(inFront, [](const std::string& screen) { return roomOf(screen) != "City"; });
    Visit again = step.from;
    again.trials.clear();
    for (const Heard& heard : step.outcome.heard) {
        if (!isNew(format("reply %d to %s", heard.id, heard.request && own != inFront.end() ? *own : ""))) continue;
        if (heard.request) planInterruptions(step, heard, again);
        const wire::Type* record = recordOf(heard.id);
        if (!record) continue;
        std::mt19937 dice = diceFor(heard.id);
        for (const play::Twist& twist : play::drawTwists(*record, heard.body, size_t(options_.twists), dice)) {
            // A copy of the trial that brought the reply: the same tap is made again, with the
            // twist set up before it.
            Trial& trial = again.trials.emplace_back(step.trial);
            trial.kind = Trial::Twist;
            trial.before = {"expect \"\"", format("twist %d %d %s", heard.id, twist.field, twist.value)};
            trial.after = {"settle 30"};
            trial.message = heard.id;
            // The field's number only fits a body of the same shape, so the shape goes along with
            // the trial.
            trial.shape = play::shapeOf(*record, heard.body);
        }
    }
    for (Trial& trial : again.trials) trial.judged = true;
    std::ranges::stable_sort(again.trials, {}, &Trial::kind);    // after the first twist no error counts
    constexpr size_t forOnePlayer = 12;
    planInParts(again, forOnePlayer);
}

void Explorer::planInterruptions(const Step& step, const Heard& heard, Visit& again) {
    // Each way holds back the answer to the request, leaves by another road, and only then lets
    // the answer come.
    std::vector<Script> ways{
        {"city", "release", "settle"}, {"server cut", "release", "home"}, {"accounts logout", "release", "home"}};
    std::mt19937 dice = diceFor(heard.id);
    std::ranges::shuffle(ways, dice);
    // A quarter of the twists, rounded up: none for 0, one for 1 to 4, two for 5 to 8, and all
    // three from 9 on.
    ways.resize(std::min(ways.size(), size_t(options_.twists + 3) / 4));
    for (Script& way : ways) {
        Trial& trial = again.trials.emplace_back(step.trial);
        trial.kind = Trial::Interrupt;
        trial.before = {format("hold %d", heard.request)};
        trial.after = std::move(way);
    }
}

// Each row of each new screen; after the login those of the model and the main scene.
void Explorer::planPushes(const Step& step, const Visit& place) {
    Visit toScreens = place;
    for (const ScreenClass* screen : ScreenClass::all()) {
        const bool inFront = std::ranges::count(step.outcome.sight.inFront, screen->name);
        // isNew comes last, so a screen that isn't in front or not chosen yet isn't used up.
        if (!inFront || !options_.choice.has(folderOf(screen->name)) || !isNew(format("rows of %s", screen->name))) continue;
        for (const Spec::Reply& row : screen->spec().replies)
            std::ranges::move(pushesOf(row.id, screen->name, step), std::back_inserter(toScreens.trials));
    }
    plan(std::move(toScreens));
    if (!options_.choice.has("scene")) return;

    // Each player gets one twist of every message: so what one has stored still stands when the others come.
    std::vector<Visit> players(size_t(options_.twists) + 1, place);
    // pushesOf gives the cut and at most options_.twists twists, which is just as many as there
    // are players; so the iterator can't run past the last one.
    for (const uint32_t id : step.outcome.rows) {
        auto player = players.begin();
        for (Trial& trial : pushesOf(id, {}, step)) (player++)->trials.push_back(std::move(trial));
    }
    for (Visit& player : players) plan(std::move(player));
}

std::vector<Trial> Explorer::pushesOf(uint32_t id, const std::string& screen, const Step& step) const {
    const wire::Type* record = recordOf(id);
    if (!record || options_.twists == 0) return {};
    // An empty body serves until the message has been heard; if it was heard several times, the
    // last one is twisted.
    std::string body = play::emptyBody(*record);
    for (const Heard& heard : step.outcome.heard)
        if (heard.id == id) body = heard.body;
    const Trial cut{.kind = Trial::Push,
                    .control = screen,
                    .action = format("push %d cut", id),
                    .before = {"expect \"\""},
                    .after = {"settle 30"}};
    std::vector<Trial> trials{cut};
    // Other dice than for replies with the same id, so that a message that is both answered and
    // pushed meets different twists.
    std::mt19937 dice = diceFor(~id);
    for (const play::Twist& twist : play::drawTwists(*record, body, size_t(options_.twists), dice))
        trials.emplace_back(cut).action = format("push %d %d %s", id, twist.field, twist.value);
    return trials;
}

}    // namespace

Findings explorer::explore(const Options& options, const AfterRound& afterRound) { return Explorer(options).run(afterRound); }
