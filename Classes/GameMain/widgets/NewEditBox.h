// A text box that opens on a tap only, so that a list can be dragged across it.
#pragma once

#include "stage/EditBox.h"

class NewEditBox : public stage::EditBox {
public:
    static NewEditBox* create(stage::Size size, stage::NineSlice* normal, stage::NineSlice* pressed = nullptr, stage::NineSlice* disabled = nullptr) {
        return stage::create<NewEditBox>(size, normal, pressed, disabled);
    }
    NewEditBox() { setTouchSwallow(false); }
    void ccTouchEnded(stage::Touch&) override;
};
