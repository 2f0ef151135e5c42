/*
 * Breaks texts into lines, places their letters and draws them as quads from the font's pages.
 * Setters just drop layout_; the next question for size or text rectangle, or the next drawing,
 * builds it again. For that, fit tries font sizes, cut makes the lines for each, and layout turns
 * the result into pen positions and sets the node's size. The same Layout draws into the window
 * and into the picture for sprites.
 */
#include "stage/Label.h"

#include "stage/Canvas.h"
#include "stage/Director.h"
#include "stage/Font.h"
#include "stage/Painter.h"

#include "base/Utf8.h"

#include <algorithm>

namespace stage {

struct Label::Layout {
    struct Letter {
        char32_t character;
        Point at;    // the pen, at the top of its line
    };
    std::vector<Letter> letters;
    std::string font;
    float pixels;
    Size size;
    Rect text;    // where the letters stand
    Ref<Texture> texture;

    void draw(Canvas&, const Tint&) const;
};

namespace {

struct Line {
    size_t start, end;    // of its letters
    float width;
};

// Where a line may end: behind blanks, and around Chinese letters.
bool mayBreak(char32_t before, char32_t after) {
    const auto wide = [](char32_t c) { return c >= 0x2e80 && c < 0xfb00; };
    constexpr std::u32string_view closing = U"，。！？、：；）】》”’…";
    // Two Latin letters give no place, which keeps words whole, and a closing mark doesn't begin a
    // line unless a blank precedes it.
    return before == ' ' || (after != ' ' && (wide(before) || wide(after)) && closing.find(after) == closing.npos);
}

// Cuts a text into lines; blanks at the end of one don't count.
std::vector<Line> cut(const std::u32string& text, Font& font, float room) {
    std::vector<Line> lines;
    for (size_t start = 0;;) {
        size_t end = start, place = start;    // the last place where the line could end
        // width counts blanks, inked ends at the last letter that isn't one, and widthThere is
        // inked at the place to break.
        float width = 0, widthThere = 0, inked = 0;
        for (; end < text.size() && text[end] != '\n'; ++end) {
            if (end > start && mayBreak(text[end - 1], text[end])) place = end, widthThere = inked;
            width += font.advance(text[end]);
            if (text[end] != ' ') inked = width;
            // A line takes at least one letter, however narrow the room, so the loop moves on. A
            // room of 0 never wraps.
            if (room > 0 && inked > room && end > start) break;
        }
        const bool whole = end == text.size() || text[end] == '\n';
        // With letters 20 wide, blanks 10 and a room of 80, "ab cd" overflows at d with 90; the
        // line goes back to the place before c and is 40 wide.
        if (!whole && place > start) end = place, inked = widthThere;
        else if (!whole) inked = width - font.advance(text[end]);
        lines.push_back({start, end, whole ? width : inked});
        // Checked after adding the line, so an empty text has one empty line, as has the end of a
        // text behind its last line break.
        if (end == text.size()) return lines;
        start = end + (text[end] == '\n');
    }
}

// What needs more lines than its box has room for is written smaller.
std::pair<Font&, std::vector<Line>> fit(const std::u32string& text, const TextStyle& style) {
    // Read back from the font, so that the steps start from the rounded and limited size.
    const int wanted = Font::get(style.font, style.size).pixels();
    for (int size = wanted;; size -= 2) {
        Font& font = Font::get(style.font, float(size));
        std::vector<Line> lines = cut(text, font, style.box.width);
        const float height = float(lines.size()) * font.lineHeight();
        const bool fits = style.box.height <= 0 || lines.size() == 1 || height <= style.box.height;
        // From 24 it tries 22, 20 and so on; 12 is taken even if it doesn't fit, as 10 would be
        // less than half. A single line is never made smaller.
        if (fits || size - 2 < wanted / 2) return {font, std::move(lines)};
    }
}

}    // namespace

Label::Label() { setAnchorPoint({0.5f, 0.5f}); }

Label* Label::create(std::string_view text, const TextStyle& style) { return stage::create<Label>(text, style); }

bool Label::init(std::string_view text, const TextStyle& style) {
    style_ = style;
    text_ = text;
    changed();
    return true;
}

void Label::changed() { layout_ = nullptr; }

Size Label::getContentSize() const {
    layout();
    return Node::getContentSize();
}

// Holds until the text or its style changes.
void Label::setContentSize(Size size) {
    // Lays out first, or a pending layout would later overwrite this size.
    layout();
    Node::setContentSize(size);
}

const Label::Layout& Label::layout() const {
    if (layout_) return *layout_;
    layout_ = std::make_shared<Layout>();
    Layout& l = *layout_;
    l.font = style_.font;
    std::u32string text;
    for (std::string_view rest = Label::getString(); !rest.empty();) {
        const char32_t c = takeCharacter(rest);
        // Dropping \r makes \r\n a single line break.
        if (c != '\r') text += c == '\t' ? ' ' : c;
    }
    const auto& [font, lines] = fit(text, style_);
    l.pixels = float(font.pixels());
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    const float height = font.lineHeight() * float(lines.size());
    l.size = {style_.box.width > 0 ? style_.box.width : width, style_.box.height > 0 ? style_.box.height : height};

    const float spare = l.size.height - height;
    // y points up: in a box 100 high, a text of 60 starts at 100 for Top, 80 for Center and 60 for
    // Bottom.
    float top = l.size.height - (style_.valign == VAlign::Top ? 0 : style_.valign == VAlign::Center ? spare / 2 : spare);
    const float share = style_.align == Align::Left ? 0 : style_.align == Align::Center ? 0.5f : 1;
    l.text = {{share * (l.size.width - width), top - height}, {width, height}};
    for (const Line& line : lines) {
        const float side = l.size.width - line.width;
        float x = std::floor(style_.align == Align::Left ? 0 : style_.align == Align::Center ? side / 2 : side);
        for (size_t i = line.start; i < line.end; ++i) {
            // Blanks aren't kept as letters but still move the pen.
            if (text[i] > ' ') l.letters.push_back({text[i], {x, top}});
            x += font.advance(text[i]);
        }
        top -= font.lineHeight();
    }
    // The node's size is a result of the layout, so it is set even from const getters. The call to
    // Node passes by the override, which is meant for callers from outside.
    const_cast<Label*>(this)->Node::setContentSize(l.size);
    return l;
}

// The letters are drawn as large as they will be in the window, so that they stay sharp.
void Label::Layout::draw(Canvas& canvas, const Tint& tint) const {
    const float scale = canvas.pixelsPerPoint();
    if (letters.empty() || scale <= 0 || tint.opacity == 0) return;
    Font& pen = Font::get(font, pixels * scale);
    // At a scale of 1.5, 24 pixels use a font of 36 and back is 2/3. Dividing by the size really
    // given also evens out rounding and the limit of sizes.
    const float back = pixels / float(pen.pixels());
    for (const Letter& letter : letters) {
        const Font::Glyph& glyph = pen.glyph(letter.character);
        if (!glyph.page) continue;
        const Size size{glyph.texels.size.width * back, glyph.texels.size.height * back};
        // The pen is at the top of the line, so the lower left corner lies one picture height
        // below it.
        canvas.quad(glyph.page.get(), glyph.texels, {{letter.at.x + glyph.left * back, letter.at.y - size.height}, size}, tint);
    }
}

void Label::draw(Canvas& canvas) {
    canvas.snap();
    layout().draw(canvas, {displayedColor(), displayedOpacity()});
}

float Label::getShownFontSize() const { return layout().pixels; }
Rect Label::getTextRect() const { return layout().text; }

Texture* Label::getTexture() const {
    const Layout& l = layout();
    if (l.letters.empty()) return nullptr;
    if (!l.texture) {
        // The copy keeps the picture's letters when the label changes. Holding the label's own
        // layout instead would tie texture and layout to each other, and neither would be freed.
        const auto letters = std::make_shared<Layout>(l);
        const float top = std::ceil(l.size.height), most = float(director().maxTextureSize());    // more is cut off
        const int width = int(std::min(std::ceil(l.size.width), most)), height = int(std::min(top, most));
        layout_->texture = Texture::create(Size{float(width), float(height)}, [=] {
            Easel easel(width, height, upright(top));
            letters->draw(easel.painter(), {});
            return easel.finish();
        });
    }
    return l.texture.get();
}

void Label::setString(std::string_view text) {
    // The same text still has to end a blanking.
    if (!blank_ && text == text_) return;
    text_ = std::string(text);
    blank_ = false;
    changed();
}

const std::string& Label::getString() const {
    static const auto& nothing = *new std::string;
    return blank_ ? nothing : text_;
}

void Label::setBlank(bool on) {
    // Blanking changes what getString gives, so a real switch needs a new layout.
    if (std::exchange(blank_, on) != on) changed();
}

void Label::setFontName(const std::string& name) { style_.font = name, changed(); }
void Label::setFontSize(float size) { style_.size = size, changed(); }
void Label::setDimensions(Size box) { style_.box = box, changed(); }
void Label::setHorizontalAlignment(Align a) { style_.align = a, changed(); }
void Label::setVerticalAlignment(VAlign a) { style_.valign = a, changed(); }

}    // namespace stage
