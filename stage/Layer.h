// Layers take touches and keys; scenes are what the director shows.
#pragma once

#include "stage/Node.h"
#include "stage/Touch.h"

namespace stage {

// As large as the window, with colour and opacity, drawing nothing: the base of every screen.
// Its position is its lower left corner; its anchor is the pivot.
class Layer : public Node, public TouchHandler {
public:
    static Layer* create() { return stage::create<Layer>(); }
    Layer();
    bool hasOpacity() const override { return true; }

    virtual void setTouchEnabled(bool);
    virtual void setTouchPriority(int);
    int getTouchPriority() const { return touchPriority_; }
    void setTouchSwallow(bool);    // for layers that don't register themselves
    virtual void registerWithTouchDispatcher();

    void setKeypadEnabled(bool on) { keypad_ = on; }
    bool isKeypadEnabled() const { return keypad_; }
    virtual void keyBackClicked() {}
    virtual void keyMenuClicked() {}

    void onEnter() override;
    void onExit() override;

private:
    int touchPriority_ = 0;
    bool touchEnabled_ = false, swallows_ = true, keypad_ = false;
};

// A filled rectangle; with a second colour a gradient from top to bottom.
class ColorLayer : public Layer {
public:
    static ColorLayer* create(Color, int opacity = 255);
    static ColorLayer* create(Color, int opacity, Size);
    ColorLayer() = default;
    using Layer::init;
    bool init(Color, int opacity, Size);
    void setEndColor(Color end) { end_ = end, gradient_ = true; }
    void setBlend(Blend b) { blend_ = b; }
    void draw(Canvas&) override;

private:
    Color end_;
    bool gradient_ = false;
    Blend blend_ = Blend::Normal;
};

// The back and the menu key: for every layer on stage that enabled the key pad.
void pressBack();
void pressMenu();

class Scene : public Node {
public:
    static Scene* create() { return stage::create<Scene>(); }
    static Scene* create(Node* content);
    Scene();
};

}    // namespace stage
