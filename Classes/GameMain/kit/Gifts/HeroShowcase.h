// A hero in full size. `mainScene().enterPaintLayer` and `enterSetPaintLayer` open him as a pop-up.
#pragma once

namespace stage {
class Node;
}

// The form that the tutorial embeds: it never closes by itself, and its skill buttons have this touch priority.
stage::Node* plainShowcase(int heroId, int touchPriority);

void playGainTitle(stage::Node* holder);    // the banner above what was won, in the place of all that the holder had
