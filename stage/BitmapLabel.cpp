/*
 * Lays out a line of text as one sprite per character, each cut from a single font picture. A font
 * file is read once into a table of letters and kept by its name; every change of text or font
 * then runs through rebuild(), which walks the text, looks up each character and moves a pen on by
 * its advance. The children's tags are the character positions, and places_ remembers where the
 * layout last put each of them.
 */
#include "stage/Label.h"
#include "stage/Sprite.h"

#include "base/Files.h"
#include "base/Machine.h"
#include "base/Utf8.h"

#include <map>
#include <sstream>

namespace stage {

namespace {

struct Letter {
    Rect rect;
    float advance = 0;
};
struct PictureFont {
    std::string picture;
    std::map<char32_t, Letter> letters;
    float height = 0;
};

// The first line names the picture, beside the font file. Each further line is a character and
// five numbers: "A 0 0 20 30 22" is a 20 by 30 rect at 0, 0 with advance 22. An unreadable file is
// logged and gives an empty font.
PictureFont readFont(const std::string& file) {
    PictureFont font;
    const std::optional<std::string> text = files::read(file);
    if (!text) logError("stage", "no font %s", file);
    std::istringstream lines(text.value_or(""));
    std::string line;
    if (std::getline(lines, line)) font.picture = files::beside(file, line);
    while (std::getline(lines, line)) {
        std::string_view rest = line;
        const char32_t character = takeCharacter(rest);
        Letter letter;
        std::istringstream numbers{std::string(rest)};
        numbers >> letter.rect.origin.x >> letter.rect.origin.y >> letter.rect.size.width >> letter.rect.size.height >>
            letter.advance;
        if (!numbers) continue;
        font.letters[character] = letter;
        font.height = std::max(font.height, letter.rect.size.height);
    }
    return font;
}

const PictureFont& pictureFont(const std::string& file) {
    // Never freed, and a map doesn't move its entries, so the references handed out stay valid.
    static auto& all = *new std::map<std::string, PictureFont>;
    const auto found = all.find(file);
    return found != all.end() ? found->second : all.emplace(file, readFont(file)).first->second;
}

}    // namespace

BitmapLabel::BitmapLabel() {
    setAnchorPoint({0.5f, 0.5f});
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
}

BitmapLabel* BitmapLabel::create(std::string_view text, const std::string& fontFile) {
    return stage::create<BitmapLabel>(text, fontFile);
}

bool BitmapLabel::init(std::string_view text, const std::string& fontFile) {
    font_ = fontFile;
    // font_ must be set by now, for rebuild() does nothing while it is empty.
    setString(text);
    return true;
}

void BitmapLabel::setString(std::string_view text) {
    text_ = std::string(text);
    rebuild();
}

void BitmapLabel::setFntFile(const std::string& file) {
    font_ = file;
    rebuild();
}

// Letters stay who they are: each takes the new picture and keeps the way that its actions have moved it. Those that the
// text doesn't need any more only hide, for somebody may wait for the end of their actions.
void BitmapLabel::rebuild() {
    if (font_.empty()) return;
    const PictureFont& font = pictureFont(font_);
    const Ref<Texture> texture(textures().add(font.picture));
    float x = 0;
    int number = 0;
    for (std::string_view rest = text_; !rest.empty(); ++number) {
        const auto found = font.letters.find(takeCharacter(rest));
        // An unknown character keeps its number but has no size and no advance.
        const Letter letter = found == font.letters.end() ? Letter{} : found->second;
        auto* sprite = dynamic_cast<Sprite*>(getChildByTag(number));
        if (!sprite) addChild(sprite = Sprite::create(), 0, number);
        if (size_t(number) == places_.size()) places_.push_back(sprite->getPosition());
        const Point place{x + letter.rect.size.width / 2, font.height / 2};
        // With an old place of 10, a sprite moved by an action to 13 and a new place of 20, it
        // goes to 23.
        sprite->setPosition(sprite->getPosition() + place - places_[size_t(number)]);
        places_[size_t(number)] = place;
        sprite->setTexture(texture.get());
        sprite->setTextureRect(letter.rect);
        sprite->setVisible(true);
        x += letter.advance;
    }
    for (; Node* spare = getChildByTag(number); ++number) spare->setVisible(false);
    setContentSize({x, font.height});
}

}    // namespace stage
