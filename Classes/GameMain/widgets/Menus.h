// The button bars of all screens. A finger that moved too far has not tapped; the menu plays the button's sound.
//
//                             takes the touch for itself
//     Menu                    no
//     MenuSwallow             yes
//     MenuShape               yes      feels only the opaque part of a button's picture
//     MenuPush                no       repeats while a button is held
//     MenuPushSwallow         yes      the same
//     MenuBiaoQian            yes      tabs: the chosen one stays selected
//     MenuBiaoQianNoSwallow   no       the same
//     MenuBiaoQianV2          yes      tabs: the finger may slide to another one
#pragma once

#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"

// Whether a finger that moved so far has tapped.
inline bool isClick(float distance) { return distance < stage::tapLimit && distance > -stage::tapLimit; }

class Menu : public stage::Menu {
public:
    static Menu* create() { return stage::create<Menu>(); }
    explicit Menu(bool swallows = false) { setTouchSwallow(swallows); }

    void setSound(const std::string& file) { sound_ = file; }
    void ccTouchEnded(stage::Touch&) override;

private:
    std::string sound_;
};

// What layouts may tell of them besides: the sound.
class MenuLoader : public stage::MenuLoader {
public:
    bool setProperty(stage::Node*, const std::string& name, const std::string& value) override;
};

template<class M> M* createWithArray(const std::vector<stage::MenuItem*>& items) {
    M* menu = M::create();
    menu->initWithArray(items);
    return menu;
}

class MenuSwallow : public Menu {
public:
    static MenuSwallow* create() { return stage::create<MenuSwallow>(); }
    MenuSwallow() : Menu(true) {}
};

class MenuShape : public MenuSwallow {
public:
    static MenuShape* create() { return stage::create<MenuShape>(); }
    bool ccTouchBegan(stage::Touch&) override;
};

class MenuPush : public Menu {
public:
    static MenuPush* create() { return stage::create<MenuPush>(); }
    using Menu::Menu;
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

private:
    void held(float dt);
    bool repeating_ = false;
    float elapsed_ = 0, interval_ = 0;
};

class MenuPushSwallow : public MenuPush {
public:
    static MenuPushSwallow* create() { return stage::create<MenuPushSwallow>(); }
    MenuPushSwallow() : MenuPush(true) {}
};

class MenuBiaoQian : public Menu {
public:
    static MenuBiaoQian* create() { return stage::create<MenuBiaoQian>(); }
    explicit MenuBiaoQian(bool swallows = true) : Menu(swallows) {}
    void ccTouchEnded(stage::Touch&) override;
    virtual void defaultSelect(int index, bool activate);    // as if it had been tapped, without a sound
    virtual void unSelectAll();

protected:
    void choose();    // what is pressed
};

class MenuBiaoQianNoSwallow : public MenuBiaoQian {
public:
    static MenuBiaoQianNoSwallow* create() { return stage::create<MenuBiaoQianNoSwallow>(); }
    MenuBiaoQianNoSwallow() : MenuBiaoQian(false) {}
};

class MenuBiaoQianV2 : public MenuBiaoQian {
public:
    static MenuBiaoQianV2* create() { return stage::create<MenuBiaoQianV2>(); }
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
};
