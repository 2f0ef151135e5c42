/*
 * Types text into a node, one label for each character. type lays out all the labels hidden, in
 * reading order, and tick uncovers them by the time that has passed. Both tick and hurry go
 * through reveal, which stops the clock and reports the end. readMarkup prepares the pieces, each
 * with one size and one colour.
 */
#include "Classes/GameMain/kit/Guide/Typewriter.h"

#include "Classes/GameMain/widgets/FontsManager.h"
#include "base/Cells.h"
#include "base/Utf8.h"

// This makes 40 characters a second.
static constexpr float secondsPerCharacter = 0.025f, lineGap = 5;

// What stands between a tag and the next ">".
static std::optional<std::string_view> valueOf(std::string_view markup, std::string_view tag) {
    const size_t at = markup.find(tag);
    // No tag gives no value. A tag without a closing ">" gives all the rest.
    if (at == markup.npos) return {};
    const std::string_view rest = markup.substr(at + tag.size());
    return rest.substr(0, rest.find('>'));
}

TextPiece readMarkup(std::string_view markup) {
    constexpr std::string_view sizeTag = "<size=", colorTag = "<color=";
    // The text ends at the first tag, whichever that is, so tags stand behind the words:
    // "Hi<size=24>" gives "Hi" in size 24.
    TextPiece piece{std::string(markup.substr(0, std::min(markup.find(sizeTag), markup.find(colorTag))))};
    if (const auto size = valueOf(markup, sizeTag)) piece.size = float(std::clamp(csv::toInt(*size), 1, 200));
    if (const auto color = valueOf(markup, colorTag)) piece.color = FontsManager::ccColor3BFromString(*color, '/');
    return piece;
}

Typewriter* Typewriter::into(Node& area) {
    auto* typewriter = stage::create<Typewriter>();
    typewriter->setContentSize(area.getContentSize());
    area.addChild(typewriter);
    return typewriter;
}

static std::vector<Label*> charactersOf(const std::vector<TextPiece>& pieces) {
    std::vector<Label*> labels;
    for (const TextPiece& piece : pieces) {
        for (std::string_view rest = piece.text; !rest.empty();) {
            const std::string_view from = rest;
            takeCharacter(rest);
            // The bytes that takeCharacter took off are the character: if 10 become 7, the label
            // gets the first 3.
            labels.push_back(Label::create(from.substr(0, from.size() - rest.size()), {FontsManager::DEAFAULT_FONT, piece.size}));
            labels.back()->setColor(piece.color);
        }
    }
    return labels;
}

// A single byte that is no space, so digits and ASCII punctuation belong to a word too.
static bool isLetter(const Label* label) { return label->getString().size() == 1 && label->getString() != " "; }

// Of the Latin word that begins here, or 0.
static float wordWidth(const std::vector<Label*>& labels, size_t at) {
    // Inside a word the answer is 0, so the choice to wrap is made once, at its first letter.
    if (at > 0 && isLetter(labels[at - 1])) return 0;
    float width = 0;
    for (; at < labels.size() && isLetter(labels[at]); ++at) width += labels[at]->getContentSize().width;
    return width;
}

// The character that crosses the right edge stays on its line. A Latin word that fits a line isn't cut.
void Typewriter::layOut(const std::vector<TextPiece>& pieces) {
    const Size room = getContentSize();
    const std::vector<Label*> labels = charactersOf(pieces);
    std::vector<Point> places;
    Point at{0, room.height};
    float lastHeight = 0;
    for (size_t i = 0; i < labels.size(); ++i) {
        const float word = wordWidth(labels, i);
        // In a room of 100, a word of 30 at x 80 goes to the next line. One of 130 fits no line,
        // so it starts where it is and is cut at the edge.
        const bool wraps = at.x >= room.width || (word <= room.width && at.x + word > room.width);
        // A space never opens a line. The step down is the height of the character before plus the
        // gap: 24 and 5 make 29.
        if (wraps && labels[i]->getString() != " ") at = {0, at.y - lastHeight - lineGap};
        places.push_back(at);
        at.x += labels[i]->getContentSize().width;
        lastHeight = labels[i]->getContentSize().height;
    }
    removeAllChildren();
    for (size_t i = 0; i < labels.size(); ++i) {
        labels[i]->setAnchorPoint({0, 1});
        labels[i]->setPosition(places[i]);
        labels[i]->setVisible(false);
        addChild(labels[i]);
    }
}

void Typewriter::type(const std::vector<TextPiece>& pieces, const Callback<>& done) {
    layOut(pieces);
    done_ = done;
    elapsed_ = 0;
    typing_ = true;
    schedule(&Typewriter::tick);
}

// Counts time and not frames, so a slow frame uncovers several characters at once: 0.06 seconds in
// all make 2.
void Typewriter::tick(float dt) { reveal(size_t((elapsed_ += dt) / secondsPerCharacter)); }

void Typewriter::hurry() {
    if (typing_) reveal(getChildren().size());
}

void Typewriter::reveal(size_t characters) {
    const auto& labels = getChildren();
    for (size_t i = 0; i < std::min(characters, labels.size()); ++i) labels[i]->setVisible(true);
    // An empty text passes here at the first tick, so its end is reported as well.
    if (characters < labels.size()) return;
    typing_ = false;
    unschedule(&Typewriter::tick);
    // Comes last, because the callback may ask isTyping or start another text, and the state must
    // be settled by then.
    done_();
}
