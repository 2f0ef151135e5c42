// The chapters as a plain menu, in a scene above the main one. Nothing leads here: the world map does its work.
#pragma once

#include "stage/Layer.h"

class ChooseChapterLayer : public stage::Layer {
public:
    static ChooseChapterLayer* create(int chapters) { return stage::create<ChooseChapterLayer>(chapters); }
    using Layer::init;
    bool init(int chapters);
};
