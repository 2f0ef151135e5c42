/*
 * Turns SVG source into bitmaps: SDL_image rasterises the shapes, then the text elements are
 * stamped over them with SDL_ttf. Whole pictures and frames of bare shapes meet in draw(), which
 * is told the pixel where 0 0 lies and how many pixels a unit has. Bare shapes are first wrapped
 * in an svg head with a margin, and afterwards trimmed by cutOut(), which records where the held
 * point was. Failures of SDL, the font and the XML parser come out as std::runtime_error.
 */
#include "tools/pack/Draw.h"

#include "base/Format.h"

#include <SDL_image.h>
#include <SDL_ttf.h>
#include <tinyxml2.h>
#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <mutex>
#include <stdexcept>

using stage::Point;

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
using Font = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;

// Takes over the surface. SDL_image and SDL_ttf leave their messages in SDL's error text too, so
// one check serves them all.
Surface own(SDL_Surface* surface) {
    if (!surface) throw std::runtime_error(SDL_GetError());
    return {surface, SDL_FreeSurface};
}

// The same pixels, for SDL.
Surface surfaceOn(const Bitmap& picture) {
    // The surface borrows these pixels and SDL_FreeSurface leaves them alone, so the bitmap must
    // outlive it.
    void* pixels = const_cast<Pixel*>(picture.pixels.data());
    return own(
        SDL_CreateRGBSurfaceWithFormatFrom(pixels, picture.width, picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32));
}

Bitmap bitmapOf(const Surface& surface) {
    Bitmap picture(surface->w, surface->h);
    SDL_ConvertPixels(surface->w, surface->h, surface->format->format, surface->pixels, surface->pitch, SDL_PIXELFORMAT_RGBA32,
                      picture.pixels.data(), picture.width * 4);
    return picture;
}

// ---- Texts

Pixel colorOf(const char* text) {
    // "#ffc040" becomes 255, 192, 64; no text, or one without the #, becomes white.
    const unsigned long rgb = text && *text == '#' ? std::strtoul(text + 1, nullptr, 16) : 0xffffff;
    return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), 255};
}

uint8_t between(uint8_t from, uint8_t to, float share) { return uint8_t(std::lround(from + (to - from) * share)); }

// Blends with straight alpha. On an empty ground `both` equals `over`, so the share is 1 and the
// colour arrives unmixed; alpha 128 on an opaque ground gives a share of about 0.5. The early
// return also prevents 0 / 0 when both are empty.
void paint(Pixel& ground, Pixel color, uint8_t alpha) {
    if (alpha == 0) return;
    const float over = alpha / 255.f, both = over + ground.alpha / 255.f * (1 - over), share = over / both;
    ground = {between(ground.red, color.red, share), between(ground.green, color.green, share),
              between(ground.blue, color.blue, share), uint8_t(std::lround(both * 255))};
}

// In one colour at their heads, and another at their feet.
void stamp(const Bitmap& letters, Point middle, Pixel head, Pixel foot, Bitmap& picture) {
    const int left = int(middle.x) - letters.width / 2, top = int(middle.y) - letters.height / 2;
    for (int y = std::max(0, -top); y < std::min(letters.height, picture.height - top); ++y) {
        // The upper 30 % keep the head's colour and the lowest quarter the foot's. Row 15 of 30
        // gives (0.5 - 0.3) / 0.45, about 0.44 of the way.
        const float down = std::clamp((float(y) / float(letters.height) - 0.3f) / 0.45f, 0.f, 1.f);
        const Pixel color{between(head.red, foot.red, down), between(head.green, foot.green, down),
                          between(head.blue, foot.blue, down)};
        for (int x = std::max(0, -left); x < std::min(letters.width, picture.width - left); ++x)
            paint(picture.row(top + y)[left + x], color, letters.row(y)[x].alpha);
    }
}

Font openFont(int size) {
    static const bool ready = TTF_Init() == 0;
    Font font(ready ? TTF_OpenFont("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", size) : nullptr, TTF_CloseFont);
    if (!font) throw std::runtime_error(TTF_GetError());
    TTF_SetFontStyle(font.get(), TTF_STYLE_BOLD);
    return font;
}

void write(const tinyxml2::XMLElement& text, Point origin, float density, Bitmap& picture) {
    const char* words = text.GetText();
    if (!words) return;
    static std::mutex library;    // which has one state for all fonts
    const std::lock_guard alone(library);

    const float size = text.FloatAttribute("size", 20) * density, room = text.FloatAttribute("width") * density;
    Font font = openFont(int(size));
    // Measured before any outline is set. Words 160 wide at size 24 with room for 100 are set
    // again at int(24 * 100 / 160) = 15; without a width there is no limit.
    if (int width = 0; room > 0 && TTF_SizeUTF8(font.get(), words, &width, nullptr) == 0 && float(width) > room)
        font = openFont(int(size * room / float(width)));
    const auto letters = [&](float edge) {
        // The outline stays set on the font, so the fill has to ask for 0. It grows the letters on
        // all sides, which leaves their middle in place.
        TTF_SetFontOutline(font.get(), int(std::lround(edge * density)));
        return bitmapOf(own(TTF_RenderUTF8_Blended(font.get(), words, {255, 255, 255, 255})));
    };
    const Point middle = origin + Point{text.FloatAttribute("x"), text.FloatAttribute("y")} * density;
    // The outlined letters go first, since the fill then covers their inside and leaves the edge.
    if (const char* stroke = text.Attribute("stroke"))
        stamp(letters(text.FloatAttribute("edge", 2)), middle, colorOf(stroke), colorOf(stroke), picture);
    if (const char* fill = text.Attribute("fill"))
        stamp(letters(0), middle, colorOf(fill), colorOf(text.Attribute("to") ? text.Attribute("to") : fill), picture);
}

Bitmap draw(const std::string& svg, Point origin, float density) {
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> source(SDL_RWFromConstMem(svg.data(), int(svg.size())), SDL_RWclose);
    Bitmap picture = bitmapOf(own(IMG_LoadSVG_RW(source.get())));
    if (svg.find("<text") == svg.npos) return picture;
    tinyxml2::XMLDocument document;
    if (document.Parse(svg.data(), svg.size()) != tinyxml2::XML_SUCCESS) throw std::runtime_error(document.ErrorStr());
    for (const auto* text = document.RootElement()->FirstChildElement("text"); text; text = text->NextSiblingElement("text"))
        write(*text, origin, density, picture);
    return picture;
}

}    // namespace

Bitmap drawPicture(const std::string& svg) { return draw(svg, {}, 1); }

Frame drawFrame(const std::string& svg) {
    Frame frame{.picture = drawPicture(svg)};
    frame.whole = {float(frame.picture.width), float(frame.picture.height)};
    return frame;
}

Frame drawFrame(const std::string& shapes, const stage::Rect& box, float density) {
    // Whole pixels, so that 0 0 falls on a pixel's corner, with a margin of at least one. A box
    // from -10 -20, 30 by 40, at density 2 gives the origin 21 41 and a picture of 63 by 83.
    const Point origin{std::ceil(-box.origin.x * density) + 1, std::ceil(-box.origin.y * density) + 1};
    const float width = std::ceil(box.size.width * density) + 3, height = std::ceil(box.size.height * density) + 3;
    const std::string head = format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="%g" height="%g" viewBox="%g %g %g %g">)",
                                    width, height, -origin.x / density, -origin.y / density, width / density, height / density);
    return cutOut(draw(head + shapes + "</svg>", origin, density), origin);
}

Frame cutOut(const Bitmap& all, Point heldAt) {
    // The bounds start inverted: if no pixel has any alpha, left is still not below right, and the
    // empty 2 by 2 picture is returned.
    int left = all.width, right = 0, top = all.height, bottom = 0;
    for (int y = 0; y < all.height; ++y) {
        const Pixel* row = all.row(y);
        int from = 0, to = all.width;
        while (from < to && row[from].alpha == 0) ++from;
        while (from < to && row[to - 1].alpha == 0) --to;
        if (from == to) continue;
        left = std::min(left, from), right = std::max(right, to), top = std::min(top, y), bottom = y + 1;
    }
    if (left >= right) return {.picture = Bitmap(2, 2), .whole = {2, 2}};

    // An empty pixel all round keeps the edges smooth when it is turned.
    left = std::max(0, left - 1), top = std::max(0, top - 1);
    right = std::min(all.width, right + 1), bottom = std::min(all.height, bottom + 1);
    Frame frame{.picture = Bitmap(right - left, bottom - top)};
    for (int y = top; y < bottom; ++y) std::copy(all.row(y) + left, all.row(y) + right, frame.picture.row(y - top));
    // Here y turns from down to up. Columns 10 to 30 and rows 5 to 45, held at 21 41, give the
    // offset -1 16, and 22 by 72 for the area centred on that point.
    frame.offset = {float(left + right) / 2 - heldAt.x, heldAt.y - float(top + bottom) / 2};
    frame.whole = {float(right - left) + 2 * std::abs(frame.offset.x), float(bottom - top) + 2 * std::abs(frame.offset.y)};
    return frame;
}

void savePicture(const Bitmap& picture, const std::filesystem::path& path) {
    static const int ready = IMG_Init(IMG_INIT_PNG);    // once, before threads meet there
    if (!ready || IMG_SavePNG(surfaceOn(picture).get(), path.c_str()) != 0) throw std::runtime_error(SDL_GetError());
}
