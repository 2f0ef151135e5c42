// What others may call of the room City. Each is defined beside its feature, as `calls::name`.
#pragma once

#include "Classes/public/Kinds.h"

namespace stage {
class Node;
}

namespace calls {

// ---- City
void revealCity();                   // the page and its task bar, unless another page is up; dialogs stay
void noteOpenings(int level);        // of buildings, for GameMainScene::checkLevelOpenAction
void forgetOpening(BuildingType);    // he has found it by himself

// ---- Menu
void keepPurse(const stage::Node* page);    // the bar tells of no new silver or ingots while that page shows; null: now it does

}    // namespace calls
