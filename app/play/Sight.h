// What a player has before him at one moment, and the steps of play scripts that judge it:
//
//     settle [SECONDS]     # until he can act again; the waiting layer may stay so long
//     look                 # at what is in front, with the eye of Eye.h
#pragma once

#include "base/Walk.h"

namespace stage {
class Node;
}

namespace play {

stage::Node& front();    // the dialog that takes all touches, or else the whole scene

// All buttons or input boxes of one name.
struct Control {
    std::string name;                // as `tap` wants it
    std::vector<int32_t> numbers;    // of those that are in front and enabled
    std::string host;                // the screen that it serves: for a shared cell the one around it
    bool inList{}, takesText{};
    RECORD
};

struct Sight {
    static Sight now();
    const Control* control(const std::string& name, int number) const;    // null: it can't be used now

    std::vector<std::string> screens;    // the classes of all that are shown
    std::vector<std::string> inFront;    // of those, outermost first
    std::vector<Control> controls;
    std::string listed;    // what the lists in front say, without numbers
    RECORD
};

std::string folderOf(const std::string& screen);    // of its source: "Social/Ranking", "widgets", "Login"
bool isShared(const std::string& folder);           // what stands there serves all rooms

}    // namespace play
