// Skeletal effects in a node that holds nothing else. Each takes the place of the one before.
#pragma once

#include "stage/Skeleton.h"

stage::SkeletonNode* loopIn(stage::Node& holder, int spineId, const std::string& animation = "idle");    // null without a row

void frameInLight(stage::Node& holder);                  // for what waits to be taken
void showRarityMark(stage::Node& holder, int rarity);    // what twinkles over the badges of the two highest

// It goes when it has ended. Without a row it has ended at once.
void playOnceIn(stage::Node& holder, int spineId, const Callback<>& ended = {});
void playOnceIn(stage::Node& holder, int spineId, const std::string& animation, const Callback<>& ended = {});

// The heading of a result: "NAME" once, then "NAME1" for ever.
void playTitleIn(stage::Node& holder, const std::string& name);

void popOut(stage::Node&, bool fadesIn);    // draws the eye to what has just changed
