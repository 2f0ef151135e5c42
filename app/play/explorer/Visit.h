// One stay of the explorer in one place, by a fresh player: what he is to try there, and how it went.
// All that he does is a line of a play script, and is written down before it is done.
#pragma once

#include "app/play/Meddler.h"
#include "app/play/Sight.h"
#include "app/play/explorer/Openings.h"

#include <filesystem>

namespace explorer {

using Script = std::vector<std::string>;
Script operator+(Script, const Script&);
std::string tapLine(const char* step, const std::string& button, int number);

// The folders that are explored. Without any, all are.
struct Choice {
    std::vector<std::string> names;    // "Social", "Ranking", "Social/Ranking"
    bool has(const std::string& folder) const;
    bool hasAnyOf(const std::vector<std::string>& screens) const;
};

struct Trial {
    enum Kind { Login, Start, Picture, Tap, Twice, Interrupt, Twist, Push };
    Kind kind;
    std::string control;    // that it needs, if any; of a picture the screen
    int number = 1;
    std::string action;    // the line that does it
    Script before, after;
    bool judged = true;    // false: only a step on the way to the chosen folders

    // Of a twist: what the action brought when it was first tried, and must bring again.
    uint32_t message = 0;
    std::string shape;

    std::string passage;    // of a step on the way: the feature in which it is made, unless that is the city

    bool leadsOn() const { return kind == Login || kind == Start || kind == Tap; }    // to a place that is looked at and explored
    RECORD
};

// To be said before the first visit: whether a button that does nothing is a fault.
inline bool deadTapsCount = false;

struct Visit {
    Script entry;           // from the start of the program into the city
    Script way;             // from the city to the place
    Script longWay;         // all that was done before the place was found, for when the way alone doesn't lead there
    std::string start;      // the starting point from which it was reached: "tests/Guild/War.starts:3"
    std::string feature;    // whose buttons that starting point tries anew
    std::string passage;    // the first feature that was only passed on the way
    std::vector<Trial> trials;
    bool isRepeat = false;    // of a trial that failed
    bool staysOn = false;     // he makes another visit after it, if this one leaves him as he was
    RECORD
};

struct Outcome {
    enum State : int32_t { Begun, Done, Skipped, Covered, Failed };
    int32_t trial{};    // its place in the visit; -1: the way there or home
    int32_t state{};
    int32_t lines{};    // of the script, so far
    std::vector<std::string> faults, unanswered, glimpsed;
    std::string obstacle;    // what covers the control
    play::Sight sight;
    bool judged{}, listChanged{};
    std::vector<play::Heard> heard;
    std::vector<uint32_t> rows;    // after the login: the messages that the model and the main scene take
    std::vector<Opening> openings;
    RECORD
};

struct Report {
    Script script;
    std::vector<Outcome> outcomes;    // a crash is the last one
    bool crashed = false;
    bool wasFresh = true;    // the player had made no other visit

    bool isInVain() const {
        return std::ranges::none_of(outcomes, [](const Outcome& o) { return o.trial >= 0 && o.state != Outcome::Covered; });
    }
};

inline std::string summaryOf(const std::string& fault) { return fault.substr(0, fault.find('\n')); }

// In the process of the visit: writes the files "script" and "outcomes" into the folder. A player who has entered the game for an
// earlier visit does so only on paper. False: nothing more should be tried with him.
inline constexpr char inVain[] = "# in vain";    // in the script, behind a line that failed without being a fault
bool tryEverything(const Visit&, bool hasEntered, const Choice&, const std::filesystem::path& folder, void (*beforeEachLine)());

}    // namespace explorer
