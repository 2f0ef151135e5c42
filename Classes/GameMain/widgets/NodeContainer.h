// Lays its children out in their drawing order, and is as large as they are.
#pragma once

#include "Classes/GameMain/widgets/NodeNameLayer.h"

class NodeContainer : public NodeNameLayer {
public:
    static NodeContainer* create() { return stage::create<NodeContainer>(); }
    bool init() override;

    void alignItemsVerticallyWithPadding(float padding);    // the first on top
    void alignItemsVertically() { alignItemsVerticallyWithPadding(0); }
    void alignItemsHorizontallyWithPadding(float padding);
    void alignItemsHorizontally() { alignItemsHorizontallyWithPadding(0); }
    void alignItemsGrid(float padding, int columns, float spacing);    // padding to the left, spacing between the columns
};
