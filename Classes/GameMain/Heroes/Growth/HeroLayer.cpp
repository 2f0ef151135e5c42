/*
 * Switches one hero between a promotion panel and a transformation panel. setData keeps the hero,
 * shows one panel and fills only that one; a tap on a tab comes back to setData with the hero kept
 * before, so a caller has to hand over a hero first.
 */
#include "Classes/GameMain/Heroes/Growth/HeroLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Growth/HeroTransformLayer.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"

SCREEN(HeroLayer)

void HeroLayer::describe(Spec& s) {
    s.click("JopButtonClick", &Self::choose, "JopButton", Job)
        .click("TransformButtonClick", &Self::choose, "TransformButton", Transform)
        .click("ReturnButtonClick", &Self::leave, "ReturnButton");
}

void HeroLayer::loaded() {
    transform_ = HeroTransformLayer::createInstance();
    transform_->embed();
    HeroTransfrom->addChild(transform_.get());
}

void HeroLayer::setState(HeroLayerState state) {
    HeroJobUp->setVisible(state == Job);
    HeroTransfrom->setVisible(state == Transform);
}

void HeroLayer::setData(HeroLayerState state, int64_t hero) {
    hero_ = hero;
    setState(state);
    // The transformation panel is held weakly and is created only in loaded, hence the check.
    if (state == Job) calls::fillHeroJobUp(*HeroJobUp, hero);
    else if (transform_) transform_->setData(hero);
}

void HeroLayer::defaultHeroLevelupLayer(int tab) {
    tabs->defaultSelect(tab, false);
    JopButton->setVisible(FunctionInterface::isBuildingOpen(Building::HeroJob, false));
    TransformButton->setVisible(FunctionInterface::isBuildingOpen(Building::HeroTransform, false));
}

void HeroLayer::leave() {
    constexpr int heroTab = 0;
    // City and any value without a branch, such as 2, lead to the main page.
    if (returnTarget == Return::LineUp) mainScene().enterFightHeroInfo(hero_.uuid, 0);
    else if (returnTarget == Return::Bag) mainScene().selectBag(heroTab, false);
    else mainScene().enterMainPage();
}
