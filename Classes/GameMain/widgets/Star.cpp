/*
 * Shows a number of stars, hiding the node for zero or less, and blinks the background, the number
 * and the first star together.
 */
#include "Classes/GameMain/widgets/Star.h"

#include "Classes/GameMain/widgets/Displays.h"

SCREEN(Star)

void Star::show(int count) {
    setNodeVisible(count > 0);
    lblNumStar->setString("%d", count);
}

void Star::setNodeVisible(bool on) { starLableNode->setVisible(on); }

void Star::setblinkElement(bool on) {
    for (Node* part : {static_cast<Node*>(&*starBg), static_cast<Node*>(&*lblNumStar), static_cast<Node*>(&*xingxing[0])})
        (on ? blink : unblink)(*part);
}
