// Stands between our server and the game, hears what comes, and meddles with it as these steps of a play script say:
//
//     listen                      # from now on
//     twist 5000055 4 2           # in the next message of this id, field 4 is 2: see Twists.h
//     push 5000567 0 -1           # the same, at once and unasked: of the last such message, or of an empty one
//     push 5000567 cut            # that message without its end
//     hold 5000055                # the server answers this request only after
//     release
//     giveUp                      # the game stops waiting for a reply that will never come
#pragma once

#include "base/Walk.h"

#include <random>

namespace play {

struct Heard {
    uint32_t id{};
    uint32_t request{};    // that it answers; 0: it came unasked
    std::string body;      // as the server sent it
    RECORD
};

std::vector<Heard> takeHeard();    // since the last call; the first one begins to listen

void lieOnce(std::mt19937&);     // a false message comes unasked: one that the model or a shown screen takes
void lieOften(std::mt19937*);    // from now on many of the server's own are false; null: none

}    // namespace play
