// A scenery that passes by behind the loading screen. The pictures of the layouts have taken its place.
#include "Classes/Shell/ResourceLoaderLayer.h"

#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/NS_Library/Scene.h"

void ResourceLoaderLayer::initLoader() {
    auto* scenery = stage::ParallaxNode::create();
    sceneryWidth_ = NS::addSceneLayers(*scenery, "LoginBack/Main", [scenery](float share) {
        Node* buildings = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read("UI/MainMenubuildingCCB");
        if (!buildings) return;
        buildings->setDeaf(true);
        scenery->addChild(buildings, 1, {share, 1}, {});
    });
    if (sceneryWidth_ <= 0) return;
    addChild(scenery);
    scenery_ = scenery;
}

void ResourceLoaderLayer::runLoader() {
    if (!scenery_) return;
    MoveBy* away = MoveBy::create(30, {-sceneryWidth_, 0});
    scenery_->runAction(RepeatForever::create(Sequence::create({away, away->reverse()})));
}
