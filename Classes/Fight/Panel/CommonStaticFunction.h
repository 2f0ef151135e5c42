// Stories and reports: texts whose pieces end in their size and colour, "Hello<size=24><color={255/0/0}>".
#pragma once

#include <string>
#include <vector>

namespace stage {
class Node;
}

struct CommonStaticFunction {
    // Letter by letter from the upper left corner of the node, in the place of what it held. A letter that crosses its right
    // edge is the last of its line; but a word between blanks that doesn't fit begins the next one.
    static void initFontInfo(const std::vector<std::string>& pieces, stage::Node&);
};
