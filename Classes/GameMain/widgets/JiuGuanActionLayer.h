// Darkens the page, and takes its touches while it shows. `mainScene().getJiuGuanActionLayer()` gives it, hidden at first.
#pragma once

#include "stage/Layer.h"

class JiuGuanActionLayer : public stage::Layer {
public:
    bool init() override;
    bool ccTouchBegan(stage::Touch&) override { return isShown(); }
};
