// A text box that opens on a tap only, so that a list can be dragged across it.
#pragma once

#include "stage/EditBox.h"

class NewEditBox : public stage::EditBox {
public:
    static NewEditBox* create(stage::Size size, stage::NineSlice* normal, stage::NineSlice* pressed = nullptr,
                              stage::NineSlice* disabled = nullptr) {
        return stage::create<NewEditBox>(size, normal, pressed, disabled);
    }
    // Fills a frame of the layout, whose picture stays.
    static NewEditBox* inside(stage::Node& frame, stage::Color = stage::black);
    // Without a ground of its own, where a layout keeps the place for it: takes over place and name, and removes that node.
    static NewEditBox* inPlaceOf(stage::Node&, stage::Size);
    NewEditBox() { setTouchSwallow(false); }
    void ccTouchEnded(stage::Touch&) override;
};
