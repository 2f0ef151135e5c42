/*
 * Buttons, and the layer that hands them touches. Menu claims a touch that begins on an item,
 * follows it from item to item, and on release activates the one selected at that moment, which
 * calls its target. The image and label items pass colour and opacity on to their child nodes. For
 * images showState() picks the picture from the enabled and selected state, so whatever changes
 * that state has to call it afterwards.
 */
#include "stage/Menu.h"

#include "stage/Sprite.h"

namespace stage {

// ---- Items

MenuItem::MenuItem() { setAnchorPoint({0.5f, 0.5f}); }

void MenuItem::activate() {
    // A copy, since the function may give this item a new target, or let the item be destroyed,
    // while it runs.
    const Callback<MenuItem*> target = target_;
    if (enabled_) target(this);
}

Rect MenuItem::rect() const { return boundingBox(); }

MenuItemImage* MenuItemImage::create(const std::string& normal, const std::string& selected, const std::string& disabled) {
    const auto picture = [](const std::string& file) -> Node* { return file.empty() ? nullptr : Sprite::create(file); };
    return create(picture(normal), picture(selected), picture(disabled));
}

MenuItemImage* MenuItemImage::create(Node* normal, Node* selected, Node* disabled) {
    MenuItemImage* item = create();
    item->setNormalImage(normal);
    item->setSelectedImage(selected);
    item->setDisabledImage(disabled);
    return item;
}

void MenuItemImage::setNormalImage(Node* image) { setImage(0, image); }
void MenuItemImage::setSelectedImage(Node* image) { setImage(1, image); }
void MenuItemImage::setDisabledImage(Node* image) { setImage(2, image); }
void MenuItemImage::setNormalSpriteFrame(SpriteFrame* f) { setImage(0, Sprite::createWithFrame(f)); }
void MenuItemImage::setSelectedSpriteFrame(SpriteFrame* f) { setImage(1, Sprite::createWithFrame(f)); }

// The index is 0 for normal, 1 for selected, 2 for disabled. Only the normal picture sets the
// item's size, so pressing doesn't change it. A null image just takes the old one away; the size
// stays.
void MenuItemImage::setImage(int which, Node* image) {
    if (images_[which] == image) return;
    if (images_[which]) images_[which]->removeFromParent();
    images_[which] = image;
    if (image) {
        image->setAnchorPoint({0, 0});
        image->setPosition(0, 0);
        addChild(image, -1);
        if (which == 0) setContentSize(image->getContentSize());
        image->setColor(getColor());
        image->setOpacity(getOpacity());
    }
    showState();
}

void MenuItemImage::showState() {
    // Disabled counts before selected, and a state without a picture falls back to the normal one.
    const int wanted = !enabled_ ? 2 : selected_ ? 1 : 0, shown = images_[wanted] ? wanted : 0;
    for (int i = 0; i < 3; ++i)
        if (images_[i]) images_[i]->setVisible(i == shown);
    const bool darker = wanted == 1 && shown == 0;    // a pressed button that has no picture for it
    // Darkening starts from the item's own colour, not the picture's, so repeated calls don't make
    // it darker still: 200 becomes 150, 255 becomes 191.
    const Color own = getColor();
    if (images_[0])
        images_[0]->setColor(darker ? Color{uint8_t(own.r * 3 / 4), uint8_t(own.g * 3 / 4), uint8_t(own.b * 3 / 4)} : own);
}

void MenuItemImage::selected() {
    MenuItem::selected();
    showState();
}
void MenuItemImage::unselected() {
    MenuItem::unselected();
    showState();
}
void MenuItemImage::setEnabled(bool on) {
    MenuItem::setEnabled(on);
    showState();
}

void MenuItemImage::setColor(Color c) {
    MenuItem::setColor(c);
    for (const auto& image : images_)
        if (image) image->setColor(c);
}
void MenuItemImage::setOpacity(int o) {
    MenuItem::setOpacity(o);
    for (const auto& image : images_)
        if (image) image->setOpacity(o);
}

MenuItemLabel* MenuItemLabel::create(TextNode* label) {
    auto* item = stage::create<MenuItemLabel>();
    item->setLabel(label);
    return item;
}

void MenuItemLabel::setLabel(TextNode* label) {
    if (label_) label_->removeFromParent();
    label_ = label;
    if (!label) return;
    label->setAnchorPoint({0, 0});
    label->setPosition(0, 0);
    addChild(label);
    setContentSize(label->getContentSize());
}

// The item's size is a copy of the label's, so it has to be taken again after the text changes.
// Without a label the text is dropped.
void MenuItemLabel::setString(std::string_view text) {
    if (!label_) return;
    label_->setString(text);
    setContentSize(label_->getContentSize());
}

void MenuItemLabel::setColor(Color c) {
    MenuItem::setColor(c);
    if (label_) label_->setColor(c);
}
void MenuItemLabel::setOpacity(int o) {
    MenuItem::setOpacity(o);
    if (label_) label_->setOpacity(o);
}

// ---- Menu

Menu::Menu() { setTouchPriority(-128); }

bool Menu::init() {
    setTouchEnabled(true);
    return Layer::init();
}

Menu* Menu::create(const std::vector<MenuItem*>& items) {
    Menu* menu = create();
    menu->initWithArray(items);
    return menu;
}

bool Menu::initWithArray(const std::vector<MenuItem*>& items) {
    // The items get z 0, 1, 2 and so on, so that later ones lie on top where they overlap.
    for (size_t i = 0; i < items.size(); ++i) addChild(items[i], int(i));
    return true;
}

MenuItem* Menu::itemForTouch(const Touch& touch) const {
    const auto& children = getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {    // what lies on top comes first
        auto* item = dynamic_cast<MenuItem*>(child->get());
        if (item && item->isVisible() && item->isEnabled() && item->isUnder(touch.location)) return item;
    }
    return nullptr;
}

bool Menu::ccTouchBegan(Touch& touch) {
    // A second touch is refused while one is tracked; the end or the cancelling of the first
    // brings back Waiting.
    if (state_ != Waiting || !enabled_ || !isShown()) return false;
    selectedItem_ = itemForTouch(touch);
    if (!selectedItem_) return false;
    state_ = Tracking;
    selectedItem_->selected();
    return true;
}

void Menu::ccTouchMoved(Touch& touch) {
    MenuItem* item = itemForTouch(touch);
    // Both are null while the touch moves beside the items. It stays with the menu there, and can
    // still come back or go to another item.
    if (selectedItem_ == item) return;
    if (selectedItem_) selectedItem_->unselected();
    selectedItem_ = item;
    if (item) item->selected();
}

void Menu::ccTouchEnded(Touch&) {
    state_ = Waiting;
    // The Ref keeps the item alive even if its function removes it from the menu. The state is
    // back at Waiting and the item unselected before that function runs.
    const Ref<MenuItem> item = selectedItem_.get();
    if (!item) return;
    item->unselected();
    item->activate();
}

void Menu::ccTouchCancelled(Touch&) {
    state_ = Waiting;
    if (selectedItem_) selectedItem_->unselected();
}

void Menu::alignItemsVertically(float padding) {
    const auto& children = getChildren();
    // Starts at -padding because n items have n - 1 gaps. Heights 40 and 40 with padding 10 give
    // -10 + 50 + 50 = 90, so y starts at 45 and the positions are 25 and -25. These are centres,
    // which suits the items' anchor in the middle. Hidden children take up room too.
    float height = -padding;
    for (const auto& child : children) height += child->getContentSize().height * child->getScaleY() + padding;
    float y = height / 2;
    for (const auto& child : children) {
        const float own = child->getContentSize().height * child->getScaleY();
        child->setPosition(0, y - own / 2);
        y -= own + padding;
    }
}

void Menu::alignItemsHorizontally(float padding) {
    const auto& children = getChildren();
    float width = -padding;
    for (const auto& child : children) width += child->getContentSize().width * child->getScaleX() + padding;
    // Left to right in the same way: widths 60 and 20 with padding 10 make 90, so x starts at -45
    // and the centres are -15 and 35.
    float x = -width / 2;
    for (const auto& child : children) {
        const float own = child->getContentSize().width * child->getScaleX();
        child->setPosition(x + own / 2, 0);
        x += own + padding;
    }
}

}    // namespace stage
