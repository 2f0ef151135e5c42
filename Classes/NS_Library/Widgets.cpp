/*
 * Builds buttons from scene data and turns a press into an event. A UIEvent child only carries
 * data: the widget around it copies that into a map by name and drops the child. A button makes a
 * menu item for its pictures, the window puts the items of its widgets into one menu, and a press
 * comes back through onEvent, which looks up "click" and sends it.
 */
#include "Classes/NS_Library/Widgets.h"

#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "base/Lookup.h"
#include "stage/Menu.h"

namespace NS {

static const KindOf<UIEvent> uiEvent{"UIEvent"};
static const KindOf<UIButton> uiButton{"UIButton"};
static const KindOf<UIWindow> uiWindow{"UIWindow"};

bool UIEvent::loadFromCD(const ObjectCD& cd) {
    Group::loadFromCD(cd);
    Needed needed(cd);
    eventName = needed.text("ui_event");
    event = {uint32_t(needed.whole("event_id")), needed.text("event_target"), {cd.items.begin(), cd.items.end()}};
    return bool(needed);
}

bool UIWidget::loadFromCD(const ObjectCD& cd) {
    Group::loadFromCD(cd);
    // A copy of the list, because removeChild below changes the real one while the loop runs.
    const auto children = getChildren();
    for (const auto& child : children) {
        const auto* given = dynamic_cast<UIEvent*>(child.get());
        // emplace leaves an existing entry alone and says so in second, so a repeated name fails
        // the load instead of replacing the earlier event.
        if (!given || events_.emplace(given->eventName, given->event).second) continue;
        DebugSpewer::error(format("Event name already! %s", given->eventName), "ui.generic");
        return false;
    }
    for (const auto& child : children)
        if (dynamic_cast<UIEvent*>(child.get())) removeChild(child.get());
    return true;
}

const stEvent* UIWidget::getEvent(const std::string& name) const { return findIn(events_, name); }

void UIWidget::onRunAction(stage::Action* action) {
    if (stage::MenuItem* item = getMenuItem()) item->runAction(action);
}

// ---- Buttons

bool UIButton::loadFromCD(const ObjectCD& cd) {
    if (!UIWidget::loadFromCD(cd)) return false;
    Needed needed(cd);
    const std::string normal = needed.text("button_normal"), selected = needed.text("button_selected"),
                      disabled = needed.text("button_disable");
    if (!needed) return false;
    menuItem_ = stage::MenuItemImage::create(cd.getFullPath(normal), cd.getFullPath(selected), cd.getFullPath(disabled));
    if (!menuItem_) return false;
    menuItem_->setTarget({this, &UIButton::onEvent});
    // The window adds the item to its menu, not to this button, so the button's placement has to
    // be copied. This happens once, at loading; setOpacity passes later changes of opacity on.
    menuItem_->setPosition(getPosition());
    menuItem_->setRotation(getRotation());
    menuItem_->setScaleX(getScaleX()), menuItem_->setScaleY(getScaleY());
    return true;
}

stage::MenuItem* UIButton::getMenuItem() const { return menuItem_.get(); }

void UIButton::onEvent() {
    // A button without a "click" event does nothing when pressed.
    if (const stEvent* click = getEvent("click")) EventManager::instance().sendEvent(getNumber(), *click);
}

void UIButton::setOpacity(int opacity) {
    UIWidget::setOpacity(opacity);
    if (menuItem_) menuItem_->setOpacity(opacity);
}

// ---- Windows

UIWindow::UIWindow() : menu_(stage::Menu::create()) {
    menu_->setPosition(0, 0);
    addChild(menu_.get());
}

bool UIWindow::loadFromCD(const ObjectCD& cd) {
    Group::loadFromCD(cd);
    // Group::loadFromCD has to run first, as it is what loads the children. The menu is a child
    // too, but it fails the cast and is passed over.
    for (const auto& child : getChildren())
        if (const auto* widget = dynamic_cast<UIWidget*>(child.get())) menu_->addChild(widget->getMenuItem());
    return true;
}

void UIWindow::setOpacity(int opacity) { menu_->setOpacity(opacity); }

}    // namespace NS
