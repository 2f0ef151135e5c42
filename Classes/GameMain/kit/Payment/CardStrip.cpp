/*
 * Shows one of two panels, for a card held or offered, with its figure drawn afresh.
 */
#include "Classes/GameMain/kit/Payment/CardStrip.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"

void CardStrip::show(bool isHeld, int figure) {
    held->setVisible(isHeld);
    offer->setVisible(!isHeld);
    Node& place = isHeld ? *heldFigure : *offerFigure;
    place.removeAllChildren();
    addFigure(place, figure);
}
