// What each VIP level allows: sixteen pages, of which one shows. Their numbers stand in the layout.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class VIPtequanLable : public Screen<VIPtequanLable> {
public:
    void setLv(int level) {
        for (int i = 0; i < pages.size(); ++i) pages[i]->setVisible(i == level);
    }

private:
    BoundList<Node> pages{*this, "vip%d", 0, 15};
};
