// A button that doesn't serve the player yet, and tells him why when he taps it.
#pragma once

namespace stage {
class MenuItemImage;
}

void showAsClosed(stage::MenuItemImage&, bool closed);    // it looks disabled, and takes taps all the same
