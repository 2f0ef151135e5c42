// The chart of which type of hero has the better of which. A tap anywhere removes it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// Shows the small chart, or the large one once heroes of light or darkness can be had.
void showTypeChart(Node& small, Node& large);

class CommTypeRelation : public Screen<CommTypeRelation, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick).modal(-640); }

private:
    void loaded() override;
    void closeClick() { removeFromParent(); }

    BIND(Node, relation1_node, relation2_node)
};
