// One font in one size: what its letters measure, and their pictures, which all texts share. Inside of the 2D layer.
#pragma once

#include "stage/Texture.h"

#include <SDL_ttf.h>
#include <unordered_map>

namespace stage {

class Font {
public:
    // By file or family. What the package doesn't have gives the game's font, with all Chinese letters.
    static Font& get(const std::string& name, float pixels);
    static void forgetPictures();    // for another scale of the window

    bool isUsable() const { return font_; }    // else it has no letters
    int pixels() const { return pixels_; }
    float lineHeight() const { return lineHeight_; }
    float advance(char32_t);

    struct Glyph {
        Ref<Texture> page;    // null for blanks
        Rect texels;
        float left = 0;    // of the pen; its top is the line's
    };
    const Glyph& glyph(char32_t);

    Font(const std::string& file, int pixels);

private:
    TTF_Font* font_;
    int pixels_;
    float lineHeight_;
    std::unordered_map<char32_t, float> advances_;
    std::unordered_map<char32_t, Glyph> glyphs_;
};

}    // namespace stage
