// The two small menus that open over a stronghold while towers are built. A touch beside their buttons closes them.
#pragma once

#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"

namespace stage {
class Node;
}

stage::Node* makeBuildPicker(const SiegeState&, int atlasId);    // which tower?
stage::Node* makeTowerPicker(int cityId, int atlasId);           // its details, or pull it down
