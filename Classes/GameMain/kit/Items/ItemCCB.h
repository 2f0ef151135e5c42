// The base of the cells that show one thing of the bag. Item::getCCBLayer makes the one that fits.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Item;

class ItemCCB : public NodeNameLayer {
public:
    virtual void setInfo(Item*) = 0;    // nothing changes for null, or for a thing of another kind
};

// ---- What several of them show alike
void showNameInQuality(Label&, const Item&);
std::string levelText(int level);
std::string countText(int count);
int starsOfEquip(const Item&);
