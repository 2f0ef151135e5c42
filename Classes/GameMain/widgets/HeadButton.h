// A player's head as the picture of a button, with his frame round it.
#pragma once

namespace stage {
class MenuItemImage;
}

void showHeadOnButton(stage::MenuItemImage&, int headId, int frameItemId);    // stays as it is without a row
