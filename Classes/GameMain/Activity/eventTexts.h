// How events tell their times, and that they are over.
#pragma once

#include "Classes/GameMain/kit/periods.h"
#include "Classes/public/Kinds.h"

namespace stage {
class TextNode;
}

bool orClosed(bool open);    // hands it on, and tells the player when it is false

// For a page that has no hub around it, once a second: how long its event still runs. After that the page leaves, and
// says why, but not before the player has seen what he just won.
void countDownOrLeave(stage::TextNode&, ActivityType);
