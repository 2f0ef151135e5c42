// The stars of a thing, as cells and panels embed them.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Star : public Screen<Star> {
public:
    void show(int count);    // hidden without any
    void setNodeVisible(bool);
    void setblinkElement(bool);    // draws attention to them

private:
    BIND(Node, starLableNode)
    BIND(Sprite, starBg)
    BIND(BitmapLabel, lblNumStar)
    BoundList<Sprite> xingxing{*this, "xingxing%d", 1, 5};
};
