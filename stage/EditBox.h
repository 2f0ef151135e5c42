// Text input with the device's keyboard.
#pragma once

#include "stage/Label.h"
#include "stage/Layer.h"

namespace stage {

class NineSlice;

// What a node mixes in that takes what is typed.
class TextInput {
public:
    virtual ~TextInput() = default;
    virtual std::string typedText() const = 0;
    virtual void setTypedText(const std::string&) = 0;
    virtual void setMarkedText(const std::string&) {}    // behind it: an input method hasn't settled on it yet
    virtual Rect inputRect() const = 0;                  // in the world
    virtual void keyboardShown(bool shown) = 0;
    virtual void entered() {}    // the return key has just ended the typing
};

// A box that opens the keyboard when it is tapped. The callbacks may change the text.
// Its anchor is its middle. A tap elsewhere ends the typing.
class EditBox : public Layer, public TextInput {
public:
    static EditBox* create(Size, NineSlice* normal, NineSlice* pressed = nullptr, NineSlice* disabled = nullptr);
    EditBox();
    using Layer::init;
    bool init(Size, NineSlice* normal, NineSlice* pressed, NineSlice* disabled);

    void setString(std::string_view);
    const std::string& getString() const { return text_; }
    void setMaxLength(int characters) { maxLength_ = characters; }    // 0: no limit
    void setPassword(bool);
    void setFont(const std::string& name, float size);
    void setFontColor(Color);
    void setPlaceHolder(std::string_view);
    void setEnabled(bool);
    bool isEnabled() const { return enabled_; }

    // Each end of the typing is told to onEnded, and then to onReturn if it was the return key.
    void onBegan(const Callback<EditBox*>& c) { began_ = c; }
    void onEnded(const Callback<EditBox*>& c) { ended_ = c; }
    void onReturn(const Callback<EditBox*>& c) { return_ = c; }
    void openKeyboard();
    void closeKeyboard();

    bool ccTouchBegan(Touch&) override;
    void ccTouchMoved(Touch&) override;
    void ccTouchEnded(Touch&) override;
    void ccTouchCancelled(Touch&) override;
    void onExit() override;
    void setContentSize(Size) override;
    void draw(Canvas&) override;

    std::string typedText() const override { return text_; }
    void setTypedText(const std::string&) override;
    void setMarkedText(const std::string&) override;
    Rect inputRect() const override;
    void keyboardShown(bool) override;
    void entered() override;

protected:
    virtual bool isTouchInside(const Touch&) const;
    void setHighlighted(bool);
    void touchUpInside();    // opens the keyboard

private:
    void refresh();
    std::string text_, marked_, placeholder_;
    int maxLength_ = 0;
    bool password_ = false, enabled_ = true, highlighted_ = false;
    Color fontColor_, placeholderColor_{128, 128, 128};
    Ref<NineSlice> grounds_[3];    // normal, pressed, disabled
    Ref<Node> field_;              // what shows of the text
    Ref<Label> label_;
    Callback<EditBox*> began_, ended_, return_;
};

// A label that takes what is typed while it is attached to the keyboard.
class TextField : public Label, public TextInput {
public:
    static TextField* create(std::string_view placeholder, const TextStyle&);
    bool attachWithIME();
    bool detachWithIME();
    void onKeyboard(const Callback<Rect, bool>& c) { keyboard_ = c; }    // what it covers; whether it shows

    using Label::setString;
    void setString(std::string_view) override;
    const std::string& getString() const override { return typed_; }
    void onExit() override;

    std::string typedText() const override { return typed_; }
    void setTypedText(const std::string& text) override { setString(text); }
    void setMarkedText(const std::string&) override;
    Rect inputRect() const override;
    void keyboardShown(bool) override;

private:
    std::string typed_, placeholder_;
    Callback<Rect, bool> keyboard_;
};

// The one keyboard. Hosts and tests type into whoever is attached.
class Keyboard {
public:
    void open(TextInput*);    // a node; closes it for another
    void close();
    bool isOpen() const;
    TextInput* target() const;

    void type(std::string_view utf8);       // a single line: breaks become blanks
    void compose(std::string_view utf8);    // not settled yet
    void backspace();
    void selectAll();    // what comes next takes the place of the text
    bool allSelected() const { return allSelected_; }
    void enter();
    void touched(Point world);    // outside of an edit box it ends the typing

    void setArea(const Rect& world) { area_ = world; }    // what it covers of the world; a real one nothing
    Rect area() const { return area_; }

private:
    Rect area_;
    bool allSelected_ = false;
};
Keyboard& keyboard();

}    // namespace stage
