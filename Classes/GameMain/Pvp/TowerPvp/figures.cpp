// Nodes that any layout can contain by their class: a guard with a speech bubble, and a tower with the number of a floor.
#include "Classes/GameMain/widgets/Screen.h"

class TowerPvpFloorHeroCCB : public Screen<TowerPvpFloorHeroCCB> {
private:
    void loaded() override;
    void onExit() override;

    BIND(Node, spDialogBg)
    BIND(Label, lblShoutContent)
};
SCREEN(TowerPvpFloorHeroCCB)

class TowerPvpBuilding : public Screen<TowerPvpBuilding> {
private:
    BIND(Sprite, spTower)
    BIND(Label, lblLevel)
};
SCREEN(TowerPvpBuilding)

// The text moves into the bubble, a little lower than it stood.
void TowerPvpFloorHeroCCB::loaded() {
    constexpr int aboveAll = 11;
    constexpr float lower = 5, width = 152;
    const Ref<Label> text(&*lblShoutContent);
    const Point place = spDialogBg->convertToNodeSpace(text->convertToWorldSpaceAR({}));
    text->removeFromParent(false);
    spDialogBg->addChild(text.get());
    text->setPosition(place - Point{0, lower});
    text->setDimensions({width, 0});
    text->setString("A");
    spDialogBg->setZOrder(aboveAll);
    spDialogBg->setVisible(false);
}

void TowerPvpFloorHeroCCB::onExit() {
    Screen::onExit();
    spDialogBg->setVisible(false);
}
