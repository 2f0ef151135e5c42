// A sprite that shows its picture blurred.
#pragma once

#include "stage/Sprite.h"

class SpriteBlur : public stage::Sprite {
public:
    static SpriteBlur* create(const std::string& file);    // null when it is missing
    static SpriteBlur* create(stage::Texture*);
    void setBlurSize(float factor);    // the blur reaches four times as many pixels to each side

private:
    Ref<stage::Texture> sharp_;
};
