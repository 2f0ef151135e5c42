/*
 * Looks up texts by key in one language file, turns results into notices and puts those on a
 * scene. Other code reaches the texts and notices through the hooks in game, which init sets. Most
 * refusals come through passed, which picks a text and ends in PopString. Fading notices remove
 * themselves after their time; the one from PopStringOnce stays under its own tag until it is
 * ended or replaced.
 */
#include "Classes/GameMain/widgets/Texts.h"

#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/public/BannedWords.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "base/Machine.h"
#include "base/PropertyList.h"
#include "base/Utf8.h"
#include "stage/Action.h"
#include "stage/Director.h"
#include "stage/Label.h"
#include "stage/Layer.h"
#include "stage/Sprite.h"

using namespace stage;

// ---- Texts by key

// The log names each only once after a start.
static std::set<std::string>& missed() {
    static auto& keys = *new std::set<std::string>;
    return keys;
}

void StringManager::init() {
    missed().clear();
    game.text = [](std::string_view key) { return getString(key); };
    game.toast = [](const std::string& text) { PopString(text); };
}

// Runs init once while statics are set up, so the hooks need no call from elsewhere.
static const bool hooked = (StringManager::init(), true);

static const PropertyList& language() {
    static const auto& texts = *new PropertyList(PropertyList::read("config/language_ch.xml"));
    return texts;
}

bool StringManager::hasString(std::string_view key) { return language()[key].kind() == PropertyList::Text; }

const std::string& StringManager::getString(std::string_view key) {
    // Checked once. Without the file this logs a single error, and the missing keys aren't logged
    // one by one.
    static const bool present = language() || (logError("text", "language xml null"), false);
    const PropertyList& text = language()[key];
    // The emplace stands last, so that only missing keys enter the set. It yields true the first
    // time a key comes, which keeps the log to one line for each.
    if (present && text.kind() != PropertyList::Text && missed().emplace(key).second) logError("text", "no text \"%s\"", key);
    return text.text();
}

std::string StringManager::getErrorCodeDec(int code) {
    // Negative codes aren't looked up in the table of errors; the number itself goes into a common
    // text.
    return code < 0 ? textOf("EXCEPTION_WITH_CODE", code) : ErrorCode::getDesById(code);
}
std::string StringManager::getChineseNum(int n) { return n < 1 || n > 10 ? std::string() : getString(format("CH_%d", n)); }

bool passed(int result, std::initializer_list<Code> codes) {
    if (result == 0) return true;
    // The first range that fits decides, so order matters. With {5, "A"} before otherwise("B"), 5
    // shows A and 7 shows B; the other way round, 5 would show B as well. A null key refuses
    // without a notice.
    for (const Code& code : codes) {
        if (result < code.from || result > code.to) continue;
        if (code.key) toast(code.key);
        return false;
    }
    toastError(result);
    return false;
}

// ---- Banned words

bool StringManager::checkStringByKey(std::string_view text) { return !hasBannedWord(text); }
std::string StringManager::replaceStringByKey(std::string text) { return withoutBannedWords(std::move(text)); }

int getUTF8Length(std::string_view text) { return renaming::widthOf(text); }

// ---- Notices

static constexpr int fadingTag = 9999, onceTag = 500;
static constexpr float widest = 560;    // longer texts get a second line

static Point middle() {
    const Size window = director().getWinSize();
    return {window.width / 2, window.height / 2};
}

// A text on its ground, which moves with it.
static Label* write(const std::string& text, Node& parent, Point at, const char* font, int z, int tag) {
    Label* label = Label::create(text);
    parent.addChild(label, z, tag);
    label->setPosition(at);
    FontsManager::SetFont(label, font);
    // Measured after the font is set, as the font decides the width, and before the ground is
    // centred on the final size. A text 700 wide is set to 560.
    if (label->getContentSize().width > widest) label->setDimensions({widest, 0});
    if (Sprite* ground = Sprite::create("UI/IMG_nol_infomation.png")) {
        const Size size = label->getContentSize();
        ground->setPosition(size.width / 2, size.height / 2);
        label->addChild(ground, -1);
    }
    return label;
}

static void fade(Node& node, const NoticeStyle& n) {
    node.setOpacity(0);
    node.runAction(Sequence::create({FadeIn::create(n.fade), DelayTime::create(n.stay), FadeOut::create(n.fade)}));
}

void StringManager::PopString(const std::string& text, Node* parent, Point at, const NoticeStyle& style) {
    if (text.empty() || !parent) return;
    NoticeStyle notice = style;
    // Done before anything uses the times. At a time scale of 2, the default fade of 0.5 becomes 1
    // and the stay of 2 becomes 4; the removal then comes after 2 * 1 + 4 = 6 scaled seconds,
    // which are 3 on the clock.
    for (float* seconds : {&notice.fade, &notice.stay}) *seconds *= director().getTimeScale();    // a fast battle reads no faster
    Label* label = write(text, *parent, at, notice.font, notice.z, fadingTag);
    fade(*label, notice);
    for (const auto& ground : label->getChildren()) fade(*ground, notice);
    // This sum must match the sequence in fade, or the text goes too early or lingers unseen.
    label->runAction(Sequence::create({DelayTime::create(2 * notice.fade + notice.stay), RemoveSelf::create()}));
}

void StringManager::PopString(const std::string& text, Node* parent, int z) { PopString(text, parent, middle(), {.z = z}); }
// Where a scene is about to take the place of another, he reads it on the new one.
void StringManager::PopString(const std::string& text, const char* font) {
    PopString(text, director().next(), middle(), {.font = font});
}

void StringManager::PopStringOnce(const std::string& text) {
    PopStringOnceEnd();
    if (Scene* scene = director().running()) write(text, *scene, middle(), NoticeStyle().font, 1, onceTag);
}

// Looks only on the running scene; a text that was put on another one isn't found.
void StringManager::PopStringOnceEnd() {
    if (Scene* scene = director().running()) scene->removeChildByTag(onceTag);
}
