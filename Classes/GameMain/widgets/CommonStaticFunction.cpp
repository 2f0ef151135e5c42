/*
 * Lays out marked-up text letter by letter inside a node. Each piece is plain text followed by
 * optional size and colour tags, which valueOf extracts. All pieces share one running position, so
 * they follow each other on the same line until it is full.
 */
#include "Classes/GameMain/widgets/CommonStaticFunction.h"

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
    if (rest.find('>') == rest.npos) logError("text", "a tag has no end: %s", piece);
    return rest.substr(0, rest.find('>'));
}

// "{255/0/0}"; black when it isn't one.
static Color plotColor3BFromString(std::string_view text) {
    const size_t open = text.find('{'), close = text.find('}');
    if (open == text.npos || close == text.npos || close < open) return black;
    std::string_view inner = text.substr(open + 1, close - open - 1);
    // Two slashes are needed for three numbers; whatever follows a third slash is ignored.
    if (inner.find('{') != inner.npos || std::ranges::count(inner, '/') < 2) return black;
    uint8_t parts[3];
    for (uint8_t& part : parts) {
        part = uint8_t(csv::toInt(inner));
        // "255/0/0" shrinks to "0/0" and then "0". With no slash left, npos + 1 wraps to 0 and
        // nothing is removed.
        inner.remove_prefix(std::min(inner.find('/') + 1, inner.size()));
    }
    return {parts[0], parts[1], parts[2]};
}

void CommonStaticFunction::initFontInfo(const std::vector<std::string>& pieces, Node& node) {
    node.removeAllChildren();
    const Size room = node.getContentSize();
    Point next{0, room.height};
    for (const std::string& piece : pieces) {
        const auto size = valueOf(piece, "<size="), color = valueOf(piece, "<color=");
        // The text ends at whichever tag comes first. Without tags both finds give npos, and
        // substr takes the whole piece.
        std::string_view text = std::string_view(piece).substr(0, std::min(piece.find("<size="), piece.find("<color=")));
        while (!text.empty()) {
            const std::string_view letter = firstCharacters(text, 1);
            text.remove_prefix(letter.size());
            Label* label = Label::create(letter, {.font = FontsManager::DEAFAULT_FONT, .size = size ? float(csv::toInt(*size)) : 18});
            label->setColor(color ? plotColor3BFromString(*color) : Color{88, 73, 69});
            // Anchored at the top left, because next starts at the top edge of the node and moves
            // down.
            label->setAnchorPoint({0, 1});
            label->setPosition(next);
            node.addChild(label);
            next.x += label->getContentSize().width;
            // The test comes after placing, so a letter may cross the edge: in a width of 100, one
            // at 95 that is 10 wide stays, and the next starts a new line. With a height of 20,
            // that line is 25 lower.
            if (next.x >= room.width) next = {0, next.y - label->getContentSize().height - 5};
        }
    }
}
