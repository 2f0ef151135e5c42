// A row of choices that are no tabs, such as filters: the one that is made takes no taps.
//
//     showChoice(filters_, chosen);    // buttons, or nodes around them, in any list of members
#pragma once

namespace stage {
class Node;
}

void allowTaps(stage::Node&, bool on);    // for all buttons in it

template<class Nodes> void showChoice(const Nodes& choices, int made) {
    for (int i = 0; const auto& choice : choices) allowTaps(*choice, i++ != made);
}
