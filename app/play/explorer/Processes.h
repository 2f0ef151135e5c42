// Visits are made in processes of their own, so that a crash or a hang ends nothing else. A process serves one player after
// another, and he makes one visit after another: both starts cost more than most visits. What goes wrong there counts once it has
// done so with a fresh player in a new process, too, as it will when its script is played.
#pragma once

#include "app/play/explorer/Visit.h"

#include <chrono>
#include <list>
#include <optional>
#include <set>

namespace explorer {

struct Jobs {
    int count = 2;      // processes side by side
    size_t each = 0;    // visits in a row that get a new one; 0: as many as suit
    std::chrono::steady_clock::time_point end = std::chrono::steady_clock::time_point::max();    // what isn't made by then, isn't
};

// The caller has no threads and has not started the game.
class Processes {
public:
    Processes(const Choice&, const Jobs&);
    ~Processes();

    std::vector<std::optional<Report>> visitAll(const std::vector<Visit>&);    // none of those that the end has cut off
    // What a new process didn't confirm: something of an earlier player has outlived his log-out.
    const std::set<std::string>& unconfirmed() const { return unconfirmed_; }

private:
    class Process;
    Process& startOne();
    Process* idleOne();
    Process* nextToReport();    // null: the end has come
    bool isDoubtful(const Report&) const;
    void confirm(Report&, const Report& doubted);

    const Choice& choice_;
    const Jobs jobs_;
    std::filesystem::path root_;
    int started_ = 0;
    std::list<Process> running_;
    std::set<std::string> confirmed_, unconfirmed_;    // first lines of faults
};

// Inside of a process: makes the visit that stands in its folder, each time a byte comes on the line, and answers with one.
[[noreturn]] void serveVisits(const Choice&, const std::filesystem::path& folder, int line);

}    // namespace explorer
