// A row of choices that are no tabs, such as filters: the one that is made takes no taps. Another one means another list, too.
//
//     showChoice(filters_, chosen);    // buttons, or nodes around them, in any list of members
#pragma once

namespace stage {
class Node;
}

void allowTaps(stage::Node&, bool on);    // for all buttons in it

void markChoice(stage::Node&, bool made);
template<class Nodes> void showChoice(const Nodes& choices, int made) {
    for (int i = 0; const auto& choice : choices) markChoice(*choice, i++ == made);
}
