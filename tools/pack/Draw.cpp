#include "tools/pack/Draw.h"

#include <SDL_image.h>
#include <SDL_ttf.h>
#include <tinyxml2.h>
#include <algorithm>
#include <stdexcept>

static Surface own(SDL_Surface* surface) {
    if (!surface) throw std::runtime_error(SDL_GetError());
    return {surface, SDL_FreeSurface};
}

static Surface empty(int width, int height) {
    return own(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
}

static SDL_Color colorOf(const char* text) {
    const unsigned long rgb = text && *text == '#' ? std::strtoul(text + 1, nullptr, 16) : 0xffffff;
    return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), 255};
}

static void write(const tinyxml2::XMLElement& text, SDL_Surface& picture) {
    static const bool ready = TTF_Init() == 0;
    const std::shared_ptr<TTF_Font> font(
        ready ? TTF_OpenFont("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", text.IntAttribute("size", 20)) : nullptr,
        [](TTF_Font* f) {
            if (f) TTF_CloseFont(f);
        });
    if (!font) throw std::runtime_error(TTF_GetError());
    TTF_SetFontStyle(font.get(), TTF_STYLE_BOLD);
    const char* words = text.GetText();
    if (!words) return;
    for (const char* ink : {"stroke", "fill"}) {    // first the wider one
        if (!text.Attribute(ink)) continue;
        TTF_SetFontOutline(font.get(), *ink == 's' ? 2 : 0);
        const Surface letters = own(TTF_RenderUTF8_Blended(font.get(), words, colorOf(text.Attribute(ink))));
        SDL_Rect place{text.IntAttribute("x") - letters->w / 2, text.IntAttribute("y") - letters->h / 2, 0, 0};
        SDL_BlitSurface(letters.get(), nullptr, &picture, &place);
    }
}

Surface drawPicture(const std::string& svg) {
    const Surface drawn = own(IMG_Load_RW(SDL_RWFromConstMem(svg.data(), int(svg.size())), 1));
    Surface picture = own(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (svg.find("<text") == svg.npos) return picture;
    tinyxml2::XMLDocument document;
    document.Parse(svg.data(), svg.size());
    if (document.Error()) throw std::runtime_error(document.ErrorStr());
    for (const auto* text = document.RootElement()->FirstChildElement("text"); text; text = text->NextSiblingElement("text"))
        write(*text, *picture);
    return picture;
}

Surface sideBySide(const std::vector<Surface>& pictures) {
    int width = 0, height = 0;
    for (const Surface& p : pictures) width += p->w, height = std::max(height, p->h);
    const Surface all = empty(width, height);
    SDL_Rect place{};
    for (const Surface& p : pictures) {
        SDL_SetSurfaceBlendMode(p.get(), SDL_BLENDMODE_NONE);
        SDL_BlitSurface(p.get(), nullptr, all.get(), &place);
        place.x += p->w;
    }
    return all;
}

Extent sizeOf(const Surface& s) { return {s->w, s->h}; }

void savePicture(const Surface& surface, const std::filesystem::path& path) {
    if (IMG_SavePNG(surface.get(), path.c_str()) != 0) throw std::runtime_error(SDL_GetError());
}
