// A line of information that rises, fades and goes. No screen uses it.
#pragma once

#include "stage/Layer.h"

class InfoMationLayer : public stage::Layer {
public:
    static InfoMationLayer* create(const std::string& text);
};
