// The strip of a page that offers a card, or tells what the player's own adds. In the layout:
//
//     <cardStrip offer="More coins with a card" held="Your card brings more coins" at="320 306"/>
//
// Its button is goToBuyClick.
#pragma once

#include "Classes/GameMain/widgets/Binding.h"

struct CardStrip {
    explicit CardStrip(ScreenCore& s)
        : offer(s, "NodeBuyCard"), held(s, "NodeActCard"), offerFigure(s, "NodeSpine_card"), heldFigure(s, "NodeSpine_card1") {}
    void show(bool isHeld, int figure);

private:
    Bound<stage::Node> offer, held, offerFigure, heldFigure;
};

inline constexpr int goldCardFigure = 228, weaponCardFigure = 229;
