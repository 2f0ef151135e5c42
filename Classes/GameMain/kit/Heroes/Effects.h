// Skeletal effects in a node that holds nothing else. Each takes the place of the one before.
#pragma once

#include "stage/Skeleton.h"

stage::SkeletonNode* loopIn(stage::Node& holder, int spineId, const std::string& animation = "idle");    // null without a row

// It goes when it has ended. Without a row it has ended at once.
void playOnceIn(stage::Node& holder, int spineId, const Callback<>& ended = {});

// The heading of a result: "NAME" once, then "NAME1" for ever.
void playTitleIn(stage::Node& holder, const std::string& name);
