// A treasure as it floats in its light, about 200 wide. Layouts embed it around its middle: <include file="UI/TreasureFigure"/>.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct TreasureTableData;

class TreasureFigure : public Screen<TreasureFigure> {
public:
    void show(const TreasureTableData*);    // only the light, for null and for one without an animation

private:
    BIND(Node, NodeSpine_effect, BaowuIcon)
};

std::string getTreasureTypeName(int kind);    // of the row; empty for an unknown one
