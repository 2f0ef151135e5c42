// Clouds that close over the whole screen, and part again. Nothing can be touched meanwhile.
#pragma once

#include "base/Callback.h"

// `covered` runs when nothing is to be seen, `parting` when the clouds begin to go.
void passClouds(const Callback<>& covered);
void announceChapter(int chapter, const Callback<>& covered, const Callback<>& parting);    // its title stands on them
