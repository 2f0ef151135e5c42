// How events tell their times, and that they are over.
#pragma once

#include "Classes/GameMain/kit/periods.h"
#include "Classes/public/Kinds.h"

#include <string>

namespace stage {
class TextNode;
}

std::string hoursText(int rest);    // "26:03:05": with as many hours as there are

bool orClosed(bool open);    // hands it on, and tells the player when it is false

// For a page that has no hub around it, once a second: how long its event still runs. After that the page leaves, and
// says why, but not before the player has seen what he just won.
void countDownOrLeave(stage::TextNode&, ActivityType);
