/*
 * Measures characters and turns them into white pictures packed into shared texture pages. Fonts
 * are kept by name and whole pixel size; advances and glyphs are worked out at the first question
 * and remembered. A new glyph goes into the current page, and a fresh page follows when that one
 * is full. forgetPictures drops glyphs and page but keeps fonts and advances, so a Font reference
 * outlives it and a Glyph reference doesn't.
 */
#include "stage/Font.h"

#include "stage/Painter.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <algorithm>
#include <map>

namespace stage {

namespace {

constexpr const char* gameFont = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
constexpr int pageSize = 1024, gap = 1;    // letters of scaled texts would show their neighbours without a gap

// Letters stand side by side in rows.
struct Page {
    Ref<Texture> texture;
    int x = 0, y = 0, rowHeight = 0;

    bool place(int width, int height, int& left, int& top) {
        // At x = 1000 a letter 30 wide would end at 1030, so it opens a new row below the tallest
        // letter of this one.
        if (x + width > pageSize) x = 0, y += std::exchange(rowHeight, 0) + gap;
        if (!texture || y + height > pageSize) return false;
        left = x, top = y;
        x += width + gap;
        rowHeight = std::max(rowHeight, height);
        return true;
    }
};
Page& page() {
    static auto& one = *new Page;
    return one;
}

std::map<std::pair<std::string, int>, std::unique_ptr<Font>>& fonts() {
    static auto& all = *new std::map<std::pair<std::string, int>, std::unique_ptr<Font>>;
    return all;
}

}    // namespace

Font& Font::get(const std::string& name, float pixels) {
    // 23.6 becomes 24; NaN and infinity become 1. Rounding makes near sizes share one font.
    const int size = std::clamp(int(std::lround(std::isfinite(pixels) ? std::min(pixels, 400.f) : 0)), 1, 400);
    auto& font = fonts()[{name, size}];
    if (!font) {
        const bool own = name.find('.') != name.npos && files::exists(name);
        font = std::make_unique<Font>(own ? files::fullPath(name) : gameFont, size);
    }
    return *font;
}

Font::Font(const std::string& file, int pixels) : pixels_(pixels) {
    static const int started = TTF_Init();
    font_ = started == 0 ? TTF_OpenFont(file.c_str(), pixels) : nullptr;
    if (font_) TTF_SetFontHinting(font_, TTF_HINTING_LIGHT);
    else logError("stage", "no font %s: %s", file, TTF_GetError());
    lineHeight_ = font_ ? float(TTF_FontHeight(font_)) : float(pixels);
}

float Font::advance(char32_t c) {
    const auto [entry, isNew] = advances_.try_emplace(c, 0.f);
    int advance = 0;
    // A failure leaves the 0 in the map, so the font isn't asked again.
    if (isNew && font_ && c >= ' ' && TTF_GlyphMetrics32(font_, c, nullptr, nullptr, nullptr, nullptr, &advance) == 0)
        entry->second = float(advance);
    return entry->second;
}

const Font::Glyph& Font::glyph(char32_t c) {
    const auto [entry, isNew] = glyphs_.try_emplace(c);
    Glyph& glyph = entry->second;
    if (!isNew || !font_ || c <= ' ') return glyph;
    const std::shared_ptr<Image> image = imageOf(TTF_RenderGlyph32_Blended(font_, c, {255, 255, 255, 255}), pageSize);
    if (!image) return glyph;

    int x, y;
    while (!page().place(image->width, image->height, x, y)) page() = {Texture::create(Image(pageSize, pageSize))};
    glyph.page = page().texture;
    glyph.page->upload(*image, x, y);
    glyph.texels = {{float(x), float(y)}, {float(image->width), float(image->height)}};
    int left = 0;
    TTF_GlyphMetrics32(font_, c, &left, nullptr, nullptr, nullptr, nullptr);
    // A bearing of -2 starts the picture 2 pixels before the pen; one of 3 gives 0.
    glyph.left = float(std::min(left, 0));
    return glyph;
}

void Font::forgetPictures() {
    for (auto& [name, font] : fonts()) font->glyphs_.clear();
    page() = {};
}

}    // namespace stage
