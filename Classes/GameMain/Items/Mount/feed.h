// What the two screens on which a mount eats share.
#pragma once

#include "Classes/GameMain/kit/Strengthen/Selection.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/MountRules.h"

using MountRef = ItemRef<Flag>;

// Feed items first, then the mounts that pass the test.
std::vector<Stack> feedFor(const Flag&, bool (*isFodder)(const Flag&, const protocol::ROLE_ITEM_INFO&));
FeedWorth worthOf(const Selection&);

// To the line-up with its rider, if he came from there and it still has one. Else to the bag.
void leaveMount(MountRef, bool toRider);
