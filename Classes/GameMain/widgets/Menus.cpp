/*
 * Decides which button a touch presses and when it acts. The menus share selectedItem_ and state_:
 * a touch is followed while state_ is Tracking, and a refused touch or a chosen tab sets it back
 * to Waiting. MenuShape adds a test of the picture's pixels, MenuPush a schedule that activates
 * the held button again and again, and the tab menus leave one button selected and start the lists
 * anew before its handler runs.
 */
#include "Classes/GameMain/widgets/Menus.h"

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "base/Machine.h"

using stage::Touch;

LAYOUT_CLASS(Menu)
LAYOUT_CLASS(MenuSwallow)
LAYOUT_CLASS(MenuShape)
LAYOUT_CLASS(MenuPush)
LAYOUT_CLASS(MenuPushSwallow)
LAYOUT_CLASS(MenuBiaoQian)
LAYOUT_CLASS(MenuBiaoQianNoSwallow)
LAYOUT_CLASS(MenuBiaoQianV2)

static constexpr const char* usualSound = "Sound/btnOver.ogg";

static bool wasClick(const Touch& touch) { return isClick(length(touch.location - touch.start)); }

static bool mayPress(const MenuItem& item, Point at) { return item.isVisible() && item.isEnabled() && item.isUnder(at); }

bool MenuLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    auto* menu = name == "sound" ? dynamic_cast<Menu*>(node) : nullptr;
    if (!menu) return stage::MenuLoader::setProperty(node, name, value);
    menu->setSound(value);
    return true;
}

void Menu::ccTouchEnded(Touch& touch) {
    if (state_ != Tracking) return logError("menu", "[Menu ccTouchEnded] -- invalid state");
    // A drag, or a menu hidden during the touch, ends as a cancel, without a sound.
    if (!wasClick(touch) || !isShown()) return ccTouchCancelled(touch);
    if (selectedItem_) Sound::playSound(sound_.empty() ? usualSound : sound_);
    stage::Menu::ccTouchEnded(touch);
}

// ---- Felt only where its picture is opaque

static bool isOpaqueUnder(const MenuItem& item, Point world) {
    const auto* button = dynamic_cast<const MenuItemImage*>(&item);
    // Buttons that aren't a MenuItemImage have no picture to test, so a MenuShape never presses
    // them.
    if (!button) return false;
    Node* shown = button->getNormalImage();
    if (!shown || !shown->isVisible()) shown = button->getSelectedImage();
    auto* picture = dynamic_cast<Sprite*>(shown);
    if (!picture) return false;
    const int width = int(picture->getContentSize().width), height = int(picture->getContentSize().height);
    if (width < 1 || height < 1) return false;
    // The picture is drawn into a texture of its own size to read one pixel. Any alpha but 0
    // counts, however faint.
    auto* drawn = stage::RenderTexture::create(width, height);
    drawn->begin();
    drawn->render(picture);
    drawn->end();
    const Point at = picture->convertToNodeSpace(world);
    return drawn->alphaAt(int(at.x), int(at.y)) != 0;
}

bool MenuShape::ccTouchBegan(Touch& touch) {
    if (!MenuSwallow::ccTouchBegan(touch)) return false;
    // The base class has already chosen a button by its rectangle. That choice is undone, and the
    // search below makes its own.
    selectedItem_->unselected();
    int tried = 0;    // the two lowest buttons under the finger
    for (const auto& child : getChildren()) {
        auto* item = dynamic_cast<MenuItem*>(child.get());
        if (!item || !mayPress(*item, touch.location)) continue;
        if (isOpaqueUnder(*item, touch.location)) {
            selectedItem_ = item;
            item->selected();
            return true;
        }
        if (++tried == 2) break;
    }
    // With the touch refused, no end will follow it here, so the selection and the state are put
    // back by hand.
    selectedItem_ = nullptr;
    state_ = Waiting;
    return false;
}

// ---- Repeating while it is held

bool MenuPush::ccTouchBegan(Touch& touch) {
    if (!Menu::ccTouchBegan(touch)) return false;
    repeating_ = false;
    elapsed_ = 0;
    interval_ = 0.3f;
    schedule(&MenuPush::held);
    return true;
}

void MenuPush::ccTouchMoved(Touch& touch) {
    // Straying more than 10 from the start ends the repeats for this touch, even if the finger
    // comes back, since only ccTouchBegan schedules them.
    if (length(touch.location - touch.start) > 10) unschedule(&MenuPush::held);
    Menu::ccTouchMoved(touch);
}

void MenuPush::ccTouchEnded(Touch& touch) {
    unschedule(&MenuPush::held);
    Menu::ccTouchEnded(touch);
}

void MenuPush::held(float dt) {
    // Also stops the repeats after a cancel, which doesn't unschedule them itself.
    if (state_ != Tracking || !isShown()) return unschedule(&MenuPush::held);
    elapsed_ += dt;
    if (!repeating_) {
        // elapsed_ runs on past the half second, so the first repeat comes in the next frame,
        // already above the 0.3 of interval_.
        repeating_ = elapsed_ > 0.5f;
        return;
    }
    if (elapsed_ <= interval_) return;
    elapsed_ = 0;
    // The waits shrink from 0.28 s to 0.26 s and so on, down to 0.1 s after about ten repeats.
    interval_ = std::max(interval_ - 0.02f, 0.1f);
    // The Ref keeps the button alive while its handler runs, which may take it out of the menu.
    if (const Ref<MenuItem> item = selectedItem_.get()) item->activate();
}

// ---- Tabs

void MenuBiaoQian::unSelectAll() {
    // Hidden and disabled tabs keep the look they have.
    for (const auto& child : getChildren())
        if (auto* item = dynamic_cast<MenuItem*>(child.get()); item && item->isVisible() && item->isEnabled()) item->unselected();
}

void MenuBiaoQian::choose() {
    state_ = Waiting;
    const Ref<MenuItem> item = selectedItem_.get();
    if (!item) return;
    unSelectAll();
    item->selected();
    Sound::playSound(usualSound);
    startListsAnew(*this);
    // Comes last, because the handler may replace the page: no member is used after it.
    item->activate();
}

void MenuBiaoQian::ccTouchEnded(Touch& touch) {
    if (wasClick(touch) && isShown()) choose();
    else ccTouchCancelled(touch);
}

void MenuBiaoQian::defaultSelect(int index, bool activate) {
    if (index < 0 || index >= getChildrenCount()) return;
    const Ref<MenuItem> item(dynamic_cast<MenuItem*>(getChildren()[size_t(index)].get()));
    if (!item) return;
    // Asked before unSelectAll() wipes the mark. Choosing the tab that is already selected leaves
    // its lists where they are.
    if (!item->isSelected()) startListsAnew(*this);
    unSelectAll();
    selectedItem_ = item.get();
    item->selected();
    if (activate) item->activate();
}

void MenuBiaoQianV2::ccTouchMoved(Touch& touch) {
    MenuItem* item = itemForTouch(touch);
    // Between the tabs the last one touched stays selected, and lifting the finger there still
    // chooses it.
    if (!item || selectedItem_ == item) return;
    if (selectedItem_) selectedItem_->unselected();
    selectedItem_ = item;
    item->selected();
}

void MenuBiaoQianV2::ccTouchEnded(Touch& touch) {
    // No test for a click, unlike in MenuBiaoQian: sliding from tab to tab is a way to choose
    // here.
    if (isShown()) choose();
    else ccTouchCancelled(touch);
}
