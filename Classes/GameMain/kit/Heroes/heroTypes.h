// The types of heroes: their names, and the chart of which has the better of which. Layouts embed that, 520 x 290 around its
// place: <include file="UI/FightHeroTypeRelation"/>.
#pragma once

#include <string>

namespace stage {
class Node;
}

std::string heroTypeName(int heroType);    // empty for an unknown one

// Shows the small chart, or the large one once heroes of light or darkness can be had.
void showTypeChart(stage::Node& small, stage::Node& large);
