// What an item is. `mainScene().enterItemInfo` opens it.
#pragma once

class PopLayerInterface;
namespace stage {
class Node;
}

// On a battle's result, where there are no pop layers and no way on to a hero.
void showItemInfoOver(stage::Node& result, int itemId, int count = 1);
void showOver(stage::Node& result, PopLayerInterface& info);    // any such pop-up; it has to claim the touches beside it
