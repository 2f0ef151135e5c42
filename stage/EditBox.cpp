/*
 * Connects nodes that take text with the one keyboard. The keyboard holds at most one attached
 * input and edits it by reading its typed text and setting it anew; text still being composed is
 * passed separately as marked text. EditBox draws its own ground, caret and selection and brings
 * its look up to date in refresh(), while TextField is a label that swaps in its placeholder.
 * Opening and closing reach the input through keyboardShown(), from which callbacks may open the
 * keyboard again, so the attachment is always changed before the input is told.
 */
#include "stage/EditBox.h"

#include "stage/Canvas.h"
#include "stage/Director.h"
#include "stage/Sprite.h"

#include "base/Utf8.h"

#include <algorithm>
#include <cmath>

namespace stage {

namespace {

// Room between the box's edge and its text, on the left and on the right.
constexpr float margin = 5;

// A line behind what has been typed, on and off.
void drawCaret(Canvas& canvas, Point at, float height, Color color) {
    // Shows in the first half of each second of frame time, so it stands still when the frames do.
    if (std::fmod(director().now(), 1.0) < 0.5) canvas.line(at, at + Point{0, height}, {color}, 2);
}

}    // namespace

// ---- Edit box

EditBox::EditBox() { ignoreAnchorPointForPosition(false); }

EditBox* EditBox::create(Size size, NineSlice* normal, NineSlice* pressed, NineSlice* disabled) {
    return stage::create<EditBox>(size, normal, pressed, disabled);
}

// Each ground may be null. They lie at -1, behind the text.
bool EditBox::init(Size size, NineSlice* normal, NineSlice* pressed, NineSlice* disabled) {
    if (!Layer::init()) return false;
    grounds_[0] = normal, grounds_[1] = pressed, grounds_[2] = disabled;
    for (const auto& ground : grounds_) {
        if (!ground) continue;
        ground->setAnchorPoint({0, 0});
        ground->setPosition(0, 0);
        addChild(ground.get(), -1);
    }
    field_ = Node::create();
    field_->setClipping(true);
    field_->setPosition(margin, 0);
    addChild(field_.get());
    label_ = Label::create("", {.size = std::floor(size.height * 0.6f)});
    label_->setAnchorPoint({0, 0.5f});
    field_->addChild(label_.get());
    // Only now, because it sizes field_ and ends in refresh(), which needs label_ as well.
    setContentSize(size);
    setTouchEnabled(true);
    return true;
}

void EditBox::setContentSize(Size size) {
    Layer::setContentSize(size);
    for (const auto& ground : grounds_)
        if (ground) ground->setContentSize(size);
    // Before init() has made the field there is nothing to refresh. A box narrower than both
    // margins gets a field of width 0.
    if (field_) field_->setContentSize({std::max(size.width - 2 * margin, 0.f), size.height}), refresh();
}

void EditBox::setString(std::string_view text) {
    text_ = maxLength_ > 0 ? firstCharacters(text, size_t(maxLength_)) : text;
    refresh();
}

void EditBox::setPassword(bool on) { password_ = on, refresh(); }
void EditBox::setFontColor(Color c) { fontColor_ = c, refresh(); }
void EditBox::setPlaceHolder(std::string_view text) { placeholder_ = std::string(text), refresh(); }
void EditBox::setFont(const std::string& name, float size) {
    label_->setFontName(name);
    label_->setFontSize(size);
    refresh();
}

void EditBox::setEnabled(bool on) {
    enabled_ = on;
    // enabled_ is already false here, so an onEnded callback can't open the box again.
    if (!on) closeKeyboard();
    refresh();
}

void EditBox::setHighlighted(bool on) { highlighted_ = on, refresh(); }

// While somebody types, the end of a long text shows, else its beginning.
void EditBox::refresh() {
    // A password shows one star for each character, not each byte, and marked text counts too.
    const std::string shown = password_ ? std::string(countCharacters(text_ + marked_), '*') : text_ + marked_;
    label_->setString(std::string_view(shown.empty() ? placeholder_ : shown));
    label_->setColor(shown.empty() ? placeholderColor_ : fontColor_);
    const Size room = field_->getContentSize();
    const bool typing = keyboard().target() == this;
    // With room for 100 and a text 130 wide the label goes to -32, which leaves 2 for the caret. A
    // text that fits stays at 0.
    label_->setPosition(typing ? std::min(0.f, room.width - label_->getContentSize().width - 2) : 0, room.height / 2);
    // Disabled goes before highlighted, and a missing ground falls back to the normal one.
    const int wanted = !enabled_ ? 2 : highlighted_ ? 1 : 0, state = grounds_[wanted] ? wanted : 0;
    for (int i = 0; i < 3; ++i)
        if (grounds_[i]) grounds_[i]->setVisible(i == state);
}

void EditBox::draw(Canvas& canvas) {
    Layer::draw(canvas);
    if (keyboard().target() != this) return;
    const float height = label_->getContentSize().height,
                end = text_.empty() && marked_.empty() ? 0 : label_->boundingBox().right();
    const Point foot{margin, (getContentSize().height - height) / 2};
    constexpr Tint selection{{90, 150, 255}, 130};
    if (keyboard().allSelected()) canvas.quad(nullptr, {}, {foot, {end, height}}, selection);
    else drawCaret(canvas, foot + Point{end + 1, 0}, height, fontColor_);
}

bool EditBox::isTouchInside(const Touch& touch) const { return isUnder(touch.location); }

bool EditBox::ccTouchBegan(Touch& touch) {
    if (!enabled_ || !isShown() || !isTouchInside(touch)) return false;
    setHighlighted(true);
    return true;
}

void EditBox::ccTouchMoved(Touch& touch) { setHighlighted(isTouchInside(touch)); }

void EditBox::ccTouchEnded(Touch& touch) {
    setHighlighted(false);
    // A finger that slid off the box before lifting doesn't open the keyboard.
    if (isTouchInside(touch)) touchUpInside();
}

void EditBox::ccTouchCancelled(Touch&) { setHighlighted(false); }
void EditBox::touchUpInside() { openKeyboard(); }

void EditBox::openKeyboard() {
    if (enabled_ && isOnStage()) keyboard().open(this);
}
void EditBox::closeKeyboard() {
    // Another input may be attached; its typing must go on.
    if (keyboard().target() == this) keyboard().close();
}

void EditBox::onExit() {
    closeKeyboard();
    Layer::onExit();
}

void EditBox::setTypedText(const std::string& text) { setString(text); }
void EditBox::setMarkedText(const std::string& text) { marked_ = text, refresh(); }
Rect EditBox::inputRect() const { return nodeToWorldTransform().apply(Rect{{}, getContentSize()}); }

void EditBox::keyboardShown(bool shown) {
    // A callback may let go of the box, which has to live until the function is done.
    const Ref<EditBox> self(this);
    marked_.clear();
    refresh();
    if (shown) return began_(this);
    // Before ended_, so that the callback already reads the trimmed text. Passwords keep their
    // blanks.
    if (!password_) setString(std::string(utf8_trim(text_)));    // nobody sees the blanks around it
    ended_(this);
}

void EditBox::entered() {
    const Ref<EditBox> self(this);
    return_(this);
}

// ---- Text field

TextField* TextField::create(std::string_view placeholder, const TextStyle& style) {
    auto* field = stage::create<TextField>("", style);
    // Set before setString(), which shows it for an empty text.
    field->placeholder_ = std::string(placeholder);
    field->setString(std::string_view());
    return field;
}

// typed_ stays apart from what the label shows, so getString() never returns the placeholder.
void TextField::setString(std::string_view text) {
    typed_ = std::string(text);
    Label::setString(std::string_view(typed_.empty() ? placeholder_ : typed_));
}

// Changes only what is shown. An empty text brings back the typed one, or the placeholder.
void TextField::setMarkedText(const std::string& text) {
    if (text.empty()) setString(std::string(typed_));
    else Label::setString(std::string_view(typed_ + text));
}

bool TextField::attachWithIME() {
    if (!isOnStage()) return false;
    keyboard().open(this);
    return true;
}

bool TextField::detachWithIME() {
    if (keyboard().target() != this) return false;
    keyboard().close();
    return true;
}

void TextField::onExit() {
    detachWithIME();
    Label::onExit();
}

Rect TextField::inputRect() const { return nodeToWorldTransform().apply(Rect{{}, getContentSize()}); }
void TextField::keyboardShown(bool shown) { keyboard_(keyboard().area(), shown); }

// ---- Keyboard

static Weak<TextInput>& attached() {
    static auto& one = *new Weak<TextInput>;
    return one;
}

Keyboard& keyboard() {
    static Keyboard one;
    return one;
}

TextInput* Keyboard::target() const { return attached().get(); }
bool Keyboard::isOpen() const { return bool(attached()); }

void Keyboard::open(TextInput* input) {
    // Opening for the attached input again tells it nothing.
    if (attached() == input) return;
    const Ref<TextInput> held(input);
    close();
    close();    // the end of one may have opened the next
    // Attached before it is told, as EditBox::refresh() asks for the target to show the text's
    // end. Null just leaves the keyboard closed.
    attached() = input;
    if (input) input->keyboardShown(true);
}

void Keyboard::close() {
    allSelected_ = false;
    // Detached before it is told: a nested close() finds nobody, and a callback may open the
    // keyboard for the next input.
    if (const Ref<TextInput> input = std::exchange(attached(), {}).get()) input->keyboardShown(false);
}

void Keyboard::type(std::string_view utf8) {
    const Ref<TextInput> input = target();
    if (!input) return;
    std::string text(utf8);
    // Control characters become blanks, "a\nb" turning into "a b". The test for c >= 0 spares the
    // bytes of longer UTF-8 characters where char is signed.
    std::ranges::replace_if(text, [](char c) { return c >= 0 && c < ' '; }, ' ');
    input->setMarkedText("");
    // A selected text is replaced, else the new one goes behind it. The exchange also ends the
    // selection.
    input->setTypedText(std::exchange(allSelected_, false) ? text : input->typedText() + text);
}

void Keyboard::compose(std::string_view utf8) {
    const Ref<TextInput> input = target();
    if (!input) return;
    // An empty composition leaves the selection alone.
    if (!utf8.empty() && std::exchange(allSelected_, false)) input->setTypedText("");
    input->setMarkedText(std::string(utf8));
}

void Keyboard::backspace() {
    const Ref<TextInput> input = target();
    if (!input) return;
    // A copy that outlives the shortened text made from it below.
    const std::string text = input->typedText();
    input->setTypedText(std::exchange(allSelected_, false) ? "" : std::string(withoutLastCharacter(text)));
}

// An empty text can't be selected.
void Keyboard::selectAll() { allSelected_ = target() && !target()->typedText().empty(); }

void Keyboard::enter() {
    const Ref<TextInput> input = target();
    // Closing first gives the order onEnded, then onReturn. The input was fetched before, since
    // afterwards the target is gone or another.
    close();
    if (input) input->entered();
}

void Keyboard::touched(Point world) {
    allSelected_ = false;
    // Only an edit box closes at a touch outside; a TextField stays attached until it is detached
    // or leaves the stage, or another input opens.
    if (dynamic_cast<EditBox*>(target()) && !target()->inputRect().contains(world)) close();
}

}    // namespace stage
