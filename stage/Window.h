// The game's window, and pictures of what the game shows.
#pragma once

#include "stage/View.h"

#include <memory>
#include <string>

namespace stage {

class Application;
struct Image;

// Shows each frame, with bars beside the design. Whoever opens it makes it the view: setView(window.get()).
class Window : public View {
public:
    static std::unique_ptr<Window> open(const std::string& title, int width, int height);    // null without a display
    virtual void setIcon(const Image&) = 0;
    virtual bool handleEvents(Application&) = 0;    // hands touches, keys and texts on; false once it was closed
};

// What the game shows at the moment, in the size of the design; also without a window. Draws it once more. Turned pictures
// have edges like saws, unless they are smoothed for people to look at.
std::shared_ptr<Image> takeShot(bool smooth = false);

}    // namespace stage
