// The three lessons of the first gates.
#pragma once

#include "Classes/Fight/Lessons/RookiePveEvent.h"

// Prepares the battlefield for the lesson of its gate, and gives its events. Empty when the gate has none.
Lesson prepareLesson(PveFightScene&);
