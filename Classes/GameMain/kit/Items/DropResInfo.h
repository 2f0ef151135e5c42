// Something that a fight can drop: icon, count and name, 108 x 132. A tap tells about it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class DropResInfo : public Screen<DropResInfo> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    void setData(int itemId, int count);

private:
    void iconClick();

    int itemId_ = 0;
    BIND(Sprite, icon)
    BIND(Label, lv, name)
};
