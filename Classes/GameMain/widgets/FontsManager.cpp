/*
 * Reads named text styles from a property list and puts them on labels. The table is built on the
 * first request and shared by all later ones. Applying a style sets size, colour and font first
 * and draws the outline last, because an outline is made of copies of the label's finished
 * texture. Colours arrive as strings in braces, and a small parser turns them into bytes.
 */
#include "Classes/GameMain/widgets/FontsManager.h"

#include "base/Cells.h"
#include "base/Machine.h"
#include "base/PropertyList.h"
#include "stage/Label.h"
#include "stage/Menu.h"
#include "stage/Sprite.h"

using namespace stage;

// ---- Styles

namespace {

struct Style {
    std::string font;
    int size = 24;
    Color color = white;
    bool outlined = false;
    Color outline = black;
    float outlineOpacity = 0;
};
using Styles = std::map<std::string, Style, std::less<>>;

// Entries are taken in file order and a child looks its parent up among those already read, so a
// parent must stand before its children. A bad entry is logged and skipped, and the rest still
// load.
Styles readStyles() {
    Styles styles;
    const PropertyList file = PropertyList::read("fonts/fonts_config.xml");
    if (!file) logError("text", "fontConfigFile error!!");
    for (const PropertyList& entry : file.items()) {
        if (entry.kind() != PropertyList::Dictionary) {
            logError("text", "fontDict NULL!!");
            continue;
        }
        Style style;
        if (const std::string& parent = entry["FontParent"].text(); !parent.empty()) {
            const auto known = styles.find(parent);
            if (known == styles.end()) {
                logError("text", "ERROR: cannot find parent font. this:%s parent:%s", entry.key(), parent);
                continue;
            }
            // The child starts as a full copy and overrides single fields below. An inherited
            // outline can be changed there but not switched off.
            style = known->second;
        }
        if (const auto& font = entry["FontName"]) style.font = font.text();
        if (const auto& size = entry["FontSize"]) style.size = size.integer();
        if (const auto& color = entry["FontFillColor"]) style.color = FontsManager::ccColor3BFromString(color.text());
        if (const auto& outline = entry["FontStroke"]) {
            style.outlined = true;
            style.outline = FontsManager::ccColor3BFromString(outline["StrokeColor"].text());
            style.outlineOpacity = outline["StrokeAlpha"].real();
        }
        // Of two entries with the same key the first stays, since emplace doesn't overwrite.
        styles.emplace(entry.key(), style);
    }
    return styles;
}

const Styles& allStyles() {
    // Allocated once and never freed, so the reference stays valid even while other statics are
    // destroyed at exit.
    static const auto& styles = *new Styles(readStyles());
    return styles;
}

}    // namespace

void FontsManager::init() { allStyles(); }

bool FontsManager::SetFont(Label* label, std::string_view name) {
    if (!label) return false;
    const auto found = allStyles().find(name);
    if (found == allStyles().end()) return logError("text", "Cannot find font: %s", name), false;
    const Style& style = found->second;
    label->setFontSize(float(style.size));
    label->setColor(style.color);
    // A font without "fonts" in its path, an empty one included, gives way to the default.
    label->setFontName(style.font.find("fonts") == std::string::npos ? DEAFAULT_FONT : style.font);
    if (style.outlined) addOutline(label, 2, style.outline, int(style.outlineOpacity));
    return true;
}

bool FontsManager::SetFont(MenuItem* item, std::string_view name) {
    auto* text = dynamic_cast<MenuItemLabel*>(item);
    // A failed cast passes null on, and the label version answers false for it.
    return text && SetFont(dynamic_cast<Label*>(text->getLabel()), name);
}

// ---- Outlines: copies of the text's picture, shifted to all four sides

void FontsManager::addOutline(Label* label, float width, Color color, int opacity) {
    if (!label) return;
    // The holder is found again by its tag, so a repeated call replaces the old copies instead of
    // piling up more. Its order of -1 puts it behind the text.
    Node* holder = label->getChildByTag(TAG_OUTLINE);
    if (holder) holder->removeAllChildren();
    else label->addChild(holder = Node::create(), -1, TAG_OUTLINE);

    const bool blank = label->isBlank();    // on a hidden screen; it will show its text again
    label->setBlank(false);
    const Ref<Texture> picture(label->getTexture());
    label->setBlank(blank);
    if (!picture) return;
    // Width 2 gives the distances 0.99 and 1.99, which makes eight copies; width 1 gives four.
    for (float d = 0.99f; d < width; d += 1) {
        for (const Point shift : {Point{-d, 0}, Point{d, 0}, Point{0, d}, Point{0, -d}}) {
            Sprite* copy = Sprite::createWithTexture(picture.get());
            copy->setAnchorPoint({0, 0});
            copy->setPosition(shift);
            copy->setColor(color);
            copy->setOpacity(opacity & 255);
            holder->addChild(copy, -1);
        }
    }
}

// ---- Colours

Color FontsManager::ccColor3BFromString(std::string_view text, char between) {
    const size_t open = text.find('{'), close = text.find('}');
    if (open == text.npos || close == text.npos || close < open) return black;
    std::string_view inner = text.substr(open + 1, close - open - 1);
    if (inner.find('{') != inner.npos || std::ranges::count(inner, between) < 2) return black;
    uint8_t parts[3];
    for (uint8_t& part : parts) {
        part = uint8_t(csv::toInt(inner));
        // "255,128,0" loses four characters and becomes "128,0". At the last number find returns
        // npos, and npos + 1 wraps to 0, so nothing is removed.
        inner.remove_prefix(std::min(inner.find(between) + 1, inner.size()));
    }
    return {parts[0], parts[1], parts[2]};
}
