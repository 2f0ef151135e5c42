/*
 * Follows one finger: began claims the touch and presses the item under it, moved shifts the
 * press, and ended runs the pressed item and removes the picker. A touch beside the items is
 * claimed too, so that its release also closes the picker. The picker must be set beforehand by
 * setAutoHideObject.
 */
#include "Classes/GameMain/kit/Dialogs/AutoHideMenu.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "base/Machine.h"

LAYOUT_CLASS(AutoHideMenu)

bool AutoHideMenu::init() {
    constexpr int beforeOtherMenus = -129;
    if (!Menu::init()) return false;
    setTouchPriority(beforeOtherMenus);
    setTouchSwallow(true);
    return true;
}

void AutoHideMenu::hideNode() {
    if (picker_) picker_->removeFromParent();
    else logError("layout", "Assert failed: %s", "autoHideNode not specified");
}

void AutoHideMenu::press(MenuItem* item) {
    if (selectedItem_ == item) return;
    if (selectedItem_) selectedItem_->unselected();
    selectedItem_ = item;
    if (item) item->selected();
}

bool AutoHideMenu::ccTouchBegan(stage::Touch& touch) {
    if (state_ != Waiting || !isShown() || !isEnabled()) return false;
    press(itemForTouch(touch));
    if (selectedItem_) state_ = Tracking;
    return true;
}

void AutoHideMenu::ccTouchMoved(stage::Touch& touch) { press(itemForTouch(touch)); }

void AutoHideMenu::ccTouchEnded(stage::Touch& touch) {
    const Ref<Node> self(this), picker(picker_.get());    // the item may remove both
    // Taken before ccTouchCancelled, which clears selectedItem_; the state is back at Waiting
    // before the item's own code runs.
    const Ref<MenuItem> chosen = selectedItem_.get();
    ccTouchCancelled(touch);
    if (chosen) chosen->activate();
    hideNode();
}

void AutoHideMenu::ccTouchCancelled(stage::Touch&) {
    press(nullptr);
    state_ = Waiting;
}
