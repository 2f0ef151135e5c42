/*
 * Lays out marked-up text inside a node as one label per character. Each piece is divided into its
 * words and the tags behind them, then set in its own size and colour. The pen position is shared
 * by all pieces, so a piece goes on in the line where the one before it stopped.
 */
#include "Classes/Fight/Panel/CommonStaticFunction.h"

#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/Cells.h"
#include "base/Machine.h"
#include "base/Utf8.h"

// What stands between a tag and the next ">"; nothing without the tag.
static std::optional<std::string_view> valueOf(std::string_view piece, std::string_view tag) {
    const size_t at = piece.find(tag);
    if (at == piece.npos) return {};
    const std::string_view rest = piece.substr(at + tag.size());
    // Without the ">" the whole remainder of the piece becomes the value, after the error is
    // logged.
    if (rest.find('>') == rest.npos) logError("text", "a tag has no end: %s", piece);
    return rest.substr(0, rest.find('>'));
}

// "{255/0/0}"
static Color plotColor3BFromString(std::string_view text) { return FontsManager::ccColor3BFromString(text, '/'); }

// As they stand one by one. Nothing for a text in a script that has no words.
static float widthOfLetters(std::string_view word, const stage::TextStyle& style) {
    float width = 0;
    for (const char& letter : word) {
        // A byte above 0x7F belongs to a multi-byte character; width 0 then lets the line break
        // between any two characters.
        if (letter & 0x80) return 0;
        width += Label::create({&letter, 1}, style)->getContentSize().width;
    }
    return width;
}

void CommonStaticFunction::initFontInfo(const std::vector<std::string>& pieces, Node& node) {
    node.removeAllChildren();
    const Size room = node.getContentSize();
    Point next{0, room.height};
    for (const std::string& piece : pieces) {
        const auto size = valueOf(piece, "<size="), color = valueOf(piece, "<color=");
        // An absent tag gives npos, the largest value, so the words end at the first tag present,
        // or with the piece.
        std::string_view text = std::string_view(piece).substr(0, std::min(piece.find("<size="), piece.find("<color=")));
        const stage::TextStyle style{.font = FontsManager::DEAFAULT_FONT, .size = size ? float(csv::toInt(*size)) : 18};
        while (!text.empty()) {
            const std::string_view letter = firstCharacters(text, 1);
            text.remove_prefix(letter.size());
            Label* label = Label::create(letter, style);
            label->setColor(color ? plotColor3BFromString(*color) : Color{88, 73, 69});
            label->setAnchorPoint({0, 1});
            label->setPosition(next);
            node.addChild(label);
            next.x += label->getContentSize().width;
            // Only a blank looks ahead, and only within its own piece. In a room of 100, with the
            // pen at 80 after the blank, a word of 30 starts the next line.
            const float word = letter == " " ? widthOfLetters(text.substr(0, text.find(' ')), style) : 0;
            if (next.x + word >= room.width) next = {0, next.y - label->getContentSize().height - 5};
        }
    }
}
