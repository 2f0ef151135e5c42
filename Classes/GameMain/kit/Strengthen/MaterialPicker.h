// The dialog in which the player chooses the heroes or divine weapons that a step consumes.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Callback.h"

#include <vector>

// What they are for. Only heroes and weapons look different.
namespace PickFor {
inline constexpr ITEM_SELECT_TYPE Awakening{0}, FlyUp{1}, WeaponStars{2}, WeaponAwakening{3}, WeaponForging{4};
}

using Uuids = std::vector<int64_t>;

struct Pick {
    ITEM_SELECT_TYPE type;
    Uuids candidates, chosen;
    int count = 0;    // at most
};
// `confirmed` hears nothing when he closes it, or when there was nothing to choose from.
void pickMaterial(const Pick&, const Callback<const Uuids&>& confirmed);
