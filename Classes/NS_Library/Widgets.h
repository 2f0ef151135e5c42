// Buttons out of scene files: a window shows them in one menu, and each sends the event that its file gives it.
#pragma once

#include "Classes/NS_Library/Event.h"

namespace stage {
class Menu;
class MenuItem;
class MenuItemImage;
}    // namespace stage

namespace NS {

// Data of the widget around it, which takes it over.
class UIEvent : public Group {
public:
    bool loadFromCD(const ObjectCD&) override;

    std::string eventName;
    stEvent event;
};

class UIWidget : public Group {
public:
    bool loadFromCD(const ObjectCD&) override;
    void onRunAction(stage::Action*) override;                 // on what is seen of it
    const stEvent* getEvent(const std::string& name) const;    // null when it has none of this name
    virtual stage::MenuItem* getMenuItem() const = 0;

private:
    std::map<std::string, stEvent> events_;
};

class UIButton : public UIWidget {
public:
    bool loadFromCD(const ObjectCD&) override;
    void setOpacity(int) override;
    stage::MenuItem* getMenuItem() const override;

private:
    void onEvent();
    Ref<stage::MenuItemImage> menuItem_;
};

class UIWindow : public Group {
public:
    UIWindow();
    bool loadFromCD(const ObjectCD&) override;
    void setOpacity(int) override;

private:
    Ref<stage::Menu> menu_;
};

}    // namespace NS
