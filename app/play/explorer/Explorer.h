// A player who tries everything. From the city and from each starting point he taps every button and goes on into whatever
// appears. He looks at it, taps twice in one frame, twists the server's replies and interrupts them.
//
// Starting points stand in tests/ROOM/FEATURE.starts: play scripts, one for each paragraph, that begin with `veteran` in the
// city. From each the buttons of the folder FEATURE are tried anew. A paragraph of nothing but `expect` lines holds for all.
#pragma once

#include "app/play/explorer/Processes.h"

#include <functional>
#include <map>
#include <set>

namespace explorer {

struct Start {
    std::string name;       // "tests/Guild/War.starts:3"
    std::string feature;    // "War"
    Script lines;           // none: the city
    bool onlyExpects() const;
};
std::vector<Start> readStarts(const Choice&);

struct Options {
    Choice choice;
    std::vector<Start> starts;
    unsigned seed = 1;
    std::string later;       // "7h": the game's clock begins so much later than in all scripts
    int rounds = INT_MAX;    // each goes one tap further
    int twists = 6;          // of each message; an interruption for every four of them, up to the three that there are
    Jobs jobs;
    std::filesystem::path gallery;    // empty: no pictures
};

struct Fault {
    std::string text;
    Script script;    // that brings it about
};

struct Findings {
    std::map<std::string, Fault> faults;    // by their first line
    std::set<std::string> reached, unanswered, unconfirmed;
    std::map<std::string, std::string> untapped;    // buttons that were seen, and why
    Slowness slowness;
    int visits = 0, taps = 0, twists = 0, interruptions = 0;
    int unmade = 0;      // visits of the last round, when the time was up
    size_t ahead = 0;    // those of the next one, which wasn't wanted

    std::vector<std::string> missedOf(const Choice&) const;    // its folders of which no screen was reached
};

using AfterRound = std::function<void(const Findings& soFar, size_t visitsAhead)>;
Findings explore(const Options&, const AfterRound& = {});

// Of each folder in the gallery: all its pictures side by side, in ROOM-1.png and so on.
void makeSheets(const std::filesystem::path& gallery);

std::string roomOf(const std::string& screen);

}    // namespace explorer
