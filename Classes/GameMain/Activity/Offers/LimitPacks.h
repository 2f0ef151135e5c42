// Packs that are offered for some time: what their four pop-ups share.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/offer.h"

class NewScrollViewV2;
struct LimitTimeGiftBuyData;
struct LimitTimeGiftTableData;

// The nodes that tell what a tier costs.
struct PackPrice {
    Bound<Node> money, ingots;
    Bound<Label> number;
    void show(const LimitTimeGiftBuyData&) const;
};

void showPackContents(NewScrollViewV2&, const LimitTimeGiftBuyData&);
void buyPack(int pack, int tier);    // for money or for ingots, as its row says

const LimitTimeGiftTableData* currentPack(int kind);    // null for none
int packEnd(int pack);
void notePackShown(int kind);    // it won't pop up by itself any more

// A pack for a hero has a red dot until the player has looked at it.
bool isPackUnseen(int pack);
void notePackSeen(int pack);
