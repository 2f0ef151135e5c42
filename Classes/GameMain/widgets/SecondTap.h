// For a page or a result that opens under the player's finger and has buttons that spend without a question: the second of two
// quick taps was meant for what stood there before, so nothing takes one for half a second.
#pragma once

namespace stage {
class Node;
}

void skipSecondTap(stage::Node& page);
