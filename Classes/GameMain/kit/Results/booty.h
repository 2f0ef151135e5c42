// What the results of battles and duels tell about their booty.
#pragma once

namespace stage {
class Node;
}

void showBootyInfo(stage::Node& result, int itemId);    // equipment and treasures have panels of their own

bool superMonthCardAddsBooty();
bool doublesHeroStory(int storyId);    // the player owns its hero, or that hero's higher form
