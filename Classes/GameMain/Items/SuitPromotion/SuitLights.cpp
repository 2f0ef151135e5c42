/*
 * Turns a suit's number into a colour and shows it on two effect screens, one in front of a piece
 * and one behind. Colour and movement are separate: show only switches nodes, and playing only
 * runs the timeline, so either can be repeated alone.
 */
#include "Classes/GameMain/Items/SuitPromotion/SuitLights.h"

#include "stage/Timeline.h"

SCREEN(zhuangbeijinjieEffect)
SCREEN(zhuangbeijinjieEffectback)

SuitLight lightOfSuit(int suit) {
    switch (suit) {
        case 300:
        case 400: return SuitLight::Gold;
        case 500:
        case 700: return SuitLight::Red;
        case 600:
        case 800: return SuitLight::Blue;
        default: return SuitLight::None;
    }
}

// None equals none of the three colours and so hides every node.
void zhuangbeijinjieEffect::show(SuitLight light) {
    gold->setVisible(light == SuitLight::Gold);
    red->setVisible(light == SuitLight::Red);
    Blue->setVisible(light == SuitLight::Blue);
}

void zhuangbeijinjieEffect::playEffect() {
    if (auto* player = stage::timelineOf(this)) player->run("Default Timeline");
}

void SuitLights::show(SuitLight light) const {
    front->show(light);
    back->show(light);
}

void SuitLights::play() const {
    front->playEffect();
    back->playEffect();
}
