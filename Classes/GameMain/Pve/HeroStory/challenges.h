// Another challenge of the hero stories, for ingots: the list of them offers it, and the page of each.
#pragma once

#include "base/Callback.h"

inline constexpr int buyChallenge = 90;    // the question before it. Dungeons ask the same
bool canBuyChallenge(bool tellWhyNot);
void askToBuyChallenge(const Callback<bool>& confirmed);
