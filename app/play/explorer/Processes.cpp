/*
 * Spreads visits over forked processes and gathers their reports. visitAll() bundles the visits
 * into tours, hands each to an idle process and waits in nextToReport() until one answers or ends.
 * Parent and child exchange files in a folder of their own, while a socket pair carries one byte
 * to begin a visit and one when it is done. New faults from a process that has played before are
 * tried again in a new one before they count as confirmed.
 */
#include "app/play/explorer/Processes.h"

#include "base/Files.h"

#include <poll.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <deque>
#include <fstream>
#include <sstream>

using namespace explorer;
namespace fs = std::filesystem;

[[noreturn]] static void cannot(const std::string& what) { throw std::system_error(errno, std::generic_category(), what); }

// ---- What a process has written

static std::string contentOf(const fs::path& file) { return files::read(file).value_or(""); }

// The head of a sanitizer's report, with its summary first: addresses differ from run to run.
static std::string crashIn(const std::string& log, int status) {
    std::string summary = WIFSIGNALED(status) ? format("ended by signal %d", WTERMSIG(status)) : "ended with an error", head;
    std::istringstream lines(log);
    int taken = 0;
    // Reads on after the head has its 14 lines, because the summary can stand further down.
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("SUMMARY: ")) summary = line.substr(9);
        constexpr std::string_view beginnings[] = {"ERROR: ", "runtime error: ", ": Assertion '", "terminate"};
        const bool begins = std::ranges::any_of(beginnings, [&](std::string_view b) { return line.find(b) != line.npos; });
        if ((taken || begins) && ++taken <= 14) head += "\n    " + line.substr(0, 200);
    }
    return summary + head;
}

static Report readReport(const fs::path& folder, int status) {
    Report report;
    std::istringstream lines(contentOf(folder / "script"));
    for (std::string line; std::getline(lines, line);)
        if (line == inVain) report.script.back().insert(0, "try ");
        else report.script.push_back(line);

    const std::string bytes = contentOf(folder / "outcomes");
    csv::Buffer b = csv::Buffer::view(bytes);
    // A trial that was begun and has no later outcome is the one the process died in. After "begun
    // 0, done 0, begun 1" a crash is charged to trial 1; after "begun 0, done 0" it belongs to no
    // trial and gets -1.
    Outcome last{.trial = -1};
    for (Outcome outcome; b.left() > 0 && outcome.read(b); outcome = {}) {
        last = outcome;
        if (outcome.state != Outcome::Begun) report.outcomes.push_back(std::move(outcome));
    }
    report.crashed = status != 0;
    if (report.crashed)
        report.outcomes.push_back({.trial = last.state == Outcome::Begun ? last.trial : -1,
                                   .state = Outcome::Failed,
                                   .lines = int(report.script.size()),
                                   .faults = {crashIn(contentOf(folder / "log"), status)}});
    return report;
}

// ---- Who makes which

// One player after another makes all visits that begin at one starting point, as long as they leave him as he was: his login
// takes longer than most of them. When only times are wanted, he goes on to the other starting points. Places in the round.
using Tour = std::vector<size_t>;

static std::deque<Tour> toursOf(const std::vector<Visit>& visits, size_t each) {
    constexpr size_t mostTrials = 40;
    std::deque<Tour> tours;
    // The pointers into tours stay good while it grows, since a deque doesn't move its elements
    // when one is added at the end.
    std::map<std::pair<Script, std::string>, std::pair<Tour*, size_t>> open;    // by entry and start, with its trials
    for (size_t i = 0; i < visits.size(); ++i) {
        if (each > 0) {
            // With each = 3, seven visits become {0, 1, 2}, {3, 4, 5} and {6}, whatever they begin
            // with.
            if (i % each == 0) tours.emplace_back();
            tours.back().push_back(i);
            continue;
        }
        const Visit& visit = visits[i];
        const auto lasting = [](const Trial& t) {
            return t.kind == Trial::Picture || t.kind == Trial::Tap || t.kind == Trial::Twice ||
                   (Openings::wanted && t.kind == Trial::Start);
        };
        if (visit.isRepeat || !std::ranges::all_of(visit.trials, lasting)) {
            tours.push_back({i});
            continue;
        }
        auto& [tour, trials] = open[{visit.entry, Openings::wanted ? "" : visit.start}];
        // A tour with 30 trials doesn't take a visit with 15 more, as 45 is over 40; that visit
        // opens the next tour. One visit is never split, so a long one may exceed the limit by
        // itself.
        if (!tour || trials + visit.trials.size() > mostTrials) {
            tour = &tours.emplace_back();
            trials = 0;
        }
        tour->push_back(i);
        trials += visit.trials.size();
    }
    return tours;
}

// ---- One process

class Processes::Process {
public:
    Process(const Choice& choice, fs::path folder) : folder_(std::move(folder)) {
        fs::create_directory(folder_);
        int ends[2];
        if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) cannot("socketpair");
        // What is still buffered would otherwise be copied by the fork and could be written twice.
        std::fflush(nullptr);
        id_ = fork();
        if (id_ < 0) cannot("fork");
        if (id_ == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            serveVisits(choice, folder_, ends[1]);
        }
        // The parent must give up the child's end: only then does its read come to an end of file
        // when the child dies.
        close(ends[1]);
        line = ends[0];
    }

    ~Process() {    // it has looked for leaks after each visit
        // Once report() has seen the end, the child is already reaped and its number may belong to
        // another process, so it isn't signalled again.
        if (!ended && kill(id_, SIGKILL) == 0) waitpid(id_, nullptr, 0);
        close(line);
        fs::remove_all(folder_);
    }

    void begin(const std::vector<Visit>& visits, const Tour& tour) {
        Visit first = visits[tour.front()];
        first.staysOn = tour.size() > 1;
        csv::Buffer b(4096, csv::Buffer::Growing);
        first.write(b);
        std::ofstream(folder_ / "visit").write(reinterpret_cast<char*>(b.base), b.end);
        // Must happen before the byte is sent. If the process died early, report() would otherwise
        // read the results of the visit before.
        for (const char* written : {"script", "outcomes"}) fs::remove(folder_ / written);
        // The one byte is the terminator of the empty string. If the child is already gone,
        // MSG_NOSIGNAL keeps the parent from being killed by SIGPIPE.
        send(line, "", 1, MSG_NOSIGNAL);
        ahead = tour;
        ++made;
    }

    Report report() {
        int status = 0;
        bool wasFresh = true;
        // Waits for the child's byte, which also says whether the player was fresh. Anything but
        // one byte counts as its end; status stays 0 as long as it lives, so that readReport()
        // sees no crash.
        ended = read(line, &wasFresh, 1) != 1;
        if (ended) waitpid(id_, &status, 0);
        ahead.clear();
        Report report = readReport(folder_, status);
        report.wasFresh = wasFresh;
        return report;
    }

    int line;
    Tour ahead;    // it is making the first of these
    int made = 0;
    bool ended = false;

private:
    const fs::path folder_;
    pid_t id_;
};

// ---- All of them

Processes::Processes(const Choice& choice, const Jobs& jobs) : choice_(choice), jobs_(jobs) {
    std::string root = fs::temp_directory_path() / "wrux-explore-XXXXXX";
    if (!mkdtemp(root.data())) cannot(root);
    root_ = root;
}

Processes::~Processes() {
    // Ends the children first, as they work in folders below root_.
    running_.clear();
    fs::remove_all(root_);
}

Processes::Process& Processes::startOne() { return running_.emplace_back(choice_, root_ / std::to_string(++started_)); }

Processes::Process* Processes::idleOne() {
    const auto idle = std::ranges::find_if(running_, [](const Process& p) { return p.ahead.empty(); });
    return idle != running_.end() ? &*idle : std::ssize(running_) < jobs_.count ? &startOne() : nullptr;
}

Processes::Process* Processes::nextToReport() {
    using namespace std::chrono;
    std::vector<pollfd> lines;
    // An idle process gets -1, which poll passes over, and keeps its place, so that a position in
    // lines is also the position in running_.
    for (const Process& p : running_) lines.push_back({p.ahead.empty() ? -1 : p.line, POLLIN, 0});
    while (steady_clock::now() < jobs_.end) {
        // Waits at most an hour at a time, so that the milliseconds fit into an int; the loop then
        // goes on until jobs_.end.
        const auto left = duration_cast<milliseconds>(std::min<steady_clock::duration>(jobs_.end - steady_clock::now(), 1h));
        const int count = poll(lines.data(), lines.size(), int(left.count()));
        if (count < 0 && errno != EINTR) cannot("poll");
        if (count <= 0) continue;
        const auto ready = std::ranges::find_if(lines, [](const pollfd& line) { return line.revents != 0; });
        return &*std::next(running_.begin(), ready - lines.begin());
    }
    return nullptr;
}

bool Processes::isDoubtful(const Report& report) const {
    const auto isNews = [&](const std::string& fault) { return !confirmed_.contains(summaryOf(fault)); };
    return std::ranges::any_of(report.outcomes, [&](const Outcome& o) { return std::ranges::any_of(o.faults, isNews); });
}

// A crash is a fault whoever has played before.
void Processes::confirm(Report& report, const Report& doubted) {
    // Confirmed faults must be entered before the doubted ones are compared. If the doubted run
    // showed A and B and the new one only B, then B is confirmed and A goes to unconfirmed_.
    for (const Outcome& outcome : report.outcomes)
        for (const std::string& fault : outcome.faults) confirmed_.insert(summaryOf(fault));
    for (const Outcome& outcome : doubted.outcomes)
        for (const std::string& fault : outcome.faults)
            if (!confirmed_.contains(summaryOf(fault))) unconfirmed_.insert(summaryOf(fault));
    if (!doubted.crashed || report.crashed) return;
    // readReport() appends the crash last, so it is the back of the outcomes.
    const std::string crash = doubted.outcomes.back().faults.front() + "\n    It came only after other players in one process.";
    report.outcomes.push_back({.trial = -1, .state = Outcome::Failed, .lines = int(report.script.size()), .faults = {crash}});
}

std::vector<std::optional<Report>> Processes::visitAll(const std::vector<Visit>& visits) {
    std::vector<std::optional<Report>> reports(visits.size());
    std::map<size_t, Report> doubted;
    std::deque<Tour> tours = toursOf(visits, jobs_.each);
    // The seed is the number of visits, so that equally long rounds are shuffled alike.
    std::ranges::shuffle(tours, std::mt19937(unsigned(visits.size())));    // one that is cut off has tried something of each room
    for (size_t done = 0; done < visits.size();) {
        if (Process* idle = tours.empty() ? nullptr : idleOne()) {
            idle->begin(visits, tours.front());
            tours.pop_front();
            continue;
        }
        Process* process = nextToReport();
        // The time is up: visits that have no report yet stay empty in the result.
        if (!process) break;
        // Copied, because report() clears ahead.
        Tour tour = process->ahead;
        const size_t index = tour.front();
        Report report = process->report();
        // Only a process that has made earlier visits can be doubted. The repeat runs as the first
        // visit of a new one, so its report is accepted and a doubt costs one more run.
        const bool wasNew = process->made == 1, again = !wasNew && isDoubtful(report);
        if (wasNew) confirm(report, doubted[index]);
        const auto end = [&] {
            running_.remove_if([&](const Process& p) { return &p == process; });
            process = nullptr;
        };
        if (process->ended || again) end();
        if (again) {
            doubted[index] = std::move(report);
        } else if (!report.wasFresh && report.isInVain()) {
            // What an earlier visit did has barred the way: he has logged out, and the next player finds it open.
        } else {
            reports[index] = std::move(report);
            tour.erase(tour.begin());
            ++done;
        }
        // A visit that wasn't accepted still heads the tour and is made again. If its process has
        // been ended, a new one takes its place, so the number running doesn't grow.
        if (!tour.empty()) (process ? *process : startOne()).begin(visits, tour);
        else if (process && jobs_.each > 0) end();
    }
    return reports;
}
