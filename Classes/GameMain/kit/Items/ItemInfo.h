// What an item is. `mainScene().enterItemInfo` opens it.
#pragma once

namespace stage {
class Node;
}

// On a battle's result, where there are no pop layers and no way on to a hero.
void showItemInfoOver(stage::Node& result, int itemId, int count = 1);
