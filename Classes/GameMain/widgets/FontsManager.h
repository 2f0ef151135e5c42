// Named styles of texts, from fonts/fonts_config.xml.
#pragma once

#include "stage/Geometry.h"

#include <string_view>

namespace stage {
class Label;
class MenuItem;
}    // namespace stage

class FontsManager {
public:
    static constexpr const char* DEAFAULT_FONT = "fonts/FZCuHeiSongS-B-GB.ttf";
    static constexpr int TAG_OUTLINE = 3144;    // of the node that holds an outline, under its label

    static void init();                                               // reads the styles, once
    static bool SetFont(stage::Label*, std::string_view style);       // false, and a line in the log, for an unknown one
    static bool SetFont(stage::MenuItem*, std::string_view style);    // of a text item

    // Round the text as it is now: whoever changes the text calls it again.
    static void addOutline(stage::Label*, float width, stage::Color, int opacity);

    static stage::Color ccColor3BFromString(std::string_view, char between = ',');    // "{255,128,0}"; black when it isn't one
};
