// Takes and swallows every touch outside its rectangle: all of them while it has no size.
#pragma once

#include "stage/Layer.h"

class TouchMaskLayer : public stage::Layer {
public:
    static TouchMaskLayer* create() { return stage::create<TouchMaskLayer>(); }
    bool init() override;
    void setDrawOutline(bool on) { m_bDrawOutline = on; }
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(stage::Touch&) override;
    void draw(stage::Canvas&) override;

private:
    bool m_bDrawOutline = false;
};
