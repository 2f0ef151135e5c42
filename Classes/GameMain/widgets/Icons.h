// How things and players look: icons, head frames, skeletal figures.
#pragma once

namespace stage {
class Node;
class SkeletonNode;
class Sprite;
}

// Turns a sprite into an item's icon: frame, picture and marks. False, with a line in the log, for an unknown item.
struct IconStyle {
    int awakening = 0;        // of a hero: changes frame and marks
    bool plainFrame = false;
};
bool initItemIconWithID(stage::Sprite&, int itemId, const IconStyle& = {});

// Puts a frame round the picture of a player's head, in the place of an earlier one.
void addHeadFrameToHead(stage::Node&, int frameItemId);

class SpineMaker {
public:
    enum class Idle { None, Once, Loops };
    static stage::SkeletonNode* createSpine(int id, Idle = Idle::Loops);        // null without row or files
};
