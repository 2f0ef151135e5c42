// Buttons, and the layer that gives them their taps.
#pragma once

#include "stage/Label.h"
#include "stage/Layer.h"

namespace stage {

class Sprite;

class MenuItem : public Node {
public:
    static MenuItem* create() { return stage::create<MenuItem>(); }
    MenuItem();
    virtual void activate();    // calls its target, when it is enabled
    virtual void selected() { selected_ = true; }
    virtual void unselected() { selected_ = false; }
    virtual void setEnabled(bool on) { enabled_ = on; }
    bool isEnabled() const { return enabled_; }
    bool isSelected() const { return selected_; }
    void setTarget(const Callback<MenuItem*>& c) { target_ = c; }    // {}: none
    bool hasTarget() const { return bool(target_); }
    Rect rect() const;    // in the menu
    bool hasOpacity() const override { return true; }

protected:
    Callback<MenuItem*> target_;
    bool enabled_ = true, selected_ = false;
};

// A picture for each state, each any node with children, or none. A new picture stands at the item's lower left corner,
// below its other children, and gives the item its size; the item stays in place. Colour and opacity reach the pictures.
class MenuItemImage : public MenuItem {
public:
    static MenuItemImage* create() { return stage::create<MenuItemImage>(); }
    static MenuItemImage* create(const std::string& normal, const std::string& selected = {}, const std::string& disabled = {});
    static MenuItemImage* create(Node* normal, Node* selected = nullptr, Node* disabled = nullptr);
    Node* getNormalImage() const { return images_[0].get(); }
    Node* getSelectedImage() const { return images_[1].get(); }
    Node* getDisabledImage() const { return images_[2].get(); }
    void setNormalImage(Node*);
    void setSelectedImage(Node*);
    void setDisabledImage(Node*);
    void setNormalSpriteFrame(SpriteFrame*);
    void setSelectedSpriteFrame(SpriteFrame*);
    void selected() override;
    void unselected() override;
    void setEnabled(bool) override;
    void setColor(Color) override;
    void setOpacity(int) override;

private:
    void setImage(int which, Node*);
    void showState();
    Ref<Node> images_[3];
};

class MenuItemLabel : public MenuItem {
public:
    static MenuItemLabel* create(TextNode* label);
    TextNode* getLabel() const { return label_.get(); }
    void setLabel(TextNode*);
    void setString(std::string_view);
    void setColor(Color) override;
    void setOpacity(int) override;

private:
    Ref<TextNode> label_;
};

// Claims a touch only when an enabled, visible item of a size lies under the finger; opacity 0 still takes taps.
class Menu : public Layer {
public:
    static Menu* create() { return stage::create<Menu>(); }
    static Menu* create(const std::vector<MenuItem*>&);
    Menu();
    bool init() override;
    bool initWithArray(const std::vector<MenuItem*>&);
    void setEnabled(bool on) { enabled_ = on; }
    bool isEnabled() const { return enabled_; }
    void alignItemsVertically(float padding = 5);
    void alignItemsHorizontally(float padding = 5);

    bool ccTouchBegan(Touch&) override;
    void ccTouchMoved(Touch&) override;
    void ccTouchEnded(Touch&) override;
    void ccTouchCancelled(Touch&) override;

protected:
    enum State : uint8_t { Waiting, Tracking };
    virtual MenuItem* itemForTouch(const Touch&) const;
    State state_ = Waiting;
    Weak<MenuItem> selectedItem_;

private:
    bool enabled_ = true;
};

}    // namespace stage
