// Where frames go: a window, a picture in memory, or nowhere. The host sets it.
#pragma once

#include "stage/Canvas.h"

namespace stage {

class View {
public:
    virtual ~View() = default;
    virtual Canvas& begin() = 0;    // an empty frame, in the world's coordinates
    virtual void end() = 0;
};

View& view();           // at first one that draws nothing, though every draw hook runs
void setView(View*);    // null: back to that one

}    // namespace stage
