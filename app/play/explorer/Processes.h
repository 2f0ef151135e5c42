// Visits are made in processes of their own, so that a crash or a hang ends nothing else. A process serves one fresh player
// after another: its start costs more than most visits. What goes wrong there counts once it has done so in a new process, too,
// as it will when its script is played.
#pragma once

#include "app/play/explorer/Visit.h"

#include <list>
#include <set>

namespace explorer {

struct Jobs {
    int count = 2;         // processes side by side
    bool fresh = false;    // a new one for each visit
};

// The caller has no threads and has not started the game.
class Processes {
public:
    Processes(const Choice&, const Jobs&);
    ~Processes();

    std::vector<Report> visitAll(const std::vector<Visit>&);
    // What a new process didn't confirm: something of an earlier player has outlived his log-out.
    const std::set<std::string>& unconfirmed() const { return unconfirmed_; }

private:
    class Process;
    Process& startOne();
    Process* idleOne();
    Process& nextToReport();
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
