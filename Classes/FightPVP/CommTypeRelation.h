// The chart of which type of hero has the better of which. A tap anywhere removes it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class CommTypeRelation : public Screen<CommTypeRelation, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick).modal(-640); }

private:
    void loaded() override { setOperatorState(); }
    void closeClick() { removeFromParent(); }
};
