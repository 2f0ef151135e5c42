// What the results of battles and duels tell about their booty.
#pragma once

#include <vector>

namespace protocol {
struct FightBooties;
}
namespace stage {
class Node;
}

void showBootyInfo(stage::Node& result, int itemId);    // equipment and treasures have panels of their own

// The extra ones only add to equal items.
std::vector<protocol::FightBooties> withExtraBooties(std::vector<protocol::FightBooties>,
                                                     const std::vector<protocol::FightBooties>& extra);
