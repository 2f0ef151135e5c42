// Text input with the device's keyboard.
#pragma once

#include "stage/Label.h"
#include "stage/Layer.h"

namespace stage {

class NineSlice;

// A box that opens the keyboard when it is tapped. The callbacks may change the text.
class EditBox : public Layer {
public:
    static EditBox* create(Size, NineSlice* normal, NineSlice* pressed = nullptr, NineSlice* disabled = nullptr);
    EditBox();
    using Layer::init;
    bool init(Size, NineSlice* normal, NineSlice* pressed, NineSlice* disabled);

    void setText(std::string_view);
    const std::string& getText() const { return text_; }
    void setMaxLength(int characters) { maxLength_ = characters; }        // 0: no limit
    void setPassword(bool);
    void setFont(const std::string& name, float size);
    void setFontColor(Color);
    void setPlaceHolder(std::string_view);
    void setPlaceholderFontColor(Color);
    void setEnabled(bool);
    bool isEnabled() const { return enabled_; }

    void onBegan(const Callback<EditBox*>& c) { began_ = c; }
    void onEnded(const Callback<EditBox*>& c) { ended_ = c; }            // the keyboard went away
    void onReturn(const Callback<EditBox*>& c) { return_ = c; }
    void openKeyboard();
    void closeKeyboard();

    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch&) override;
    void ccTouchMoved(Touch&) override;
    void ccTouchEnded(Touch&) override;
    void ccTouchCancelled(Touch&) override;
    void onExit() override;

protected:
    virtual bool isTouchInside(const Touch&) const;
    void setHighlighted(bool);
    void touchUpInside();        // opens the keyboard

private:
    void refresh();
    std::string text_, placeholder_;
    int maxLength_ = 0;
    bool password_ = false, enabled_ = true;
    Color fontColor_, placeholderColor_{128, 128, 128};
    Ref<NineSlice> grounds_[3];
    Ref<Label> label_;
    Callback<EditBox*> began_, ended_, return_;
};

// A label that takes what is typed while it is attached to the keyboard.
class TextField : public Label {
public:
    static TextField* create(std::string_view placeholder, const TextStyle&);
    bool attachWithIME();
    bool detachWithIME();
    void onKeyboard(const Callback<Rect, bool>& c) { keyboard_ = c; }        // its rectangle; whether it shows

private:
    friend class Keyboard;
    Callback<Rect, bool> keyboard_;
};

// The one keyboard. Hosts and tests type into whoever is attached.
class Keyboard {
public:
    void type(std::string_view utf8);
    void backspace();
    void enter();
    void close();
    bool isOpen() const;
};
Keyboard& keyboard();

}        // namespace stage
