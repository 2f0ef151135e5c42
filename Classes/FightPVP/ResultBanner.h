// The result of a duel whose mode has no screen for it: a banner, and a tap leaves.
#pragma once

#include "Classes/GameMain/kit/Results/DuelResult.h"

stage::Node* makeResultBanner(bool won, const Callback<ResourceType>& leave);
