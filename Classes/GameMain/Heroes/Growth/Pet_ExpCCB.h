// The row of a pet in the quick level-up.
#pragma once

#include "Classes/GameMain/kit/Strengthen/QuickFeeding.h"

Node* makePetFeedRow(FeedSupply&, int64_t pet);
