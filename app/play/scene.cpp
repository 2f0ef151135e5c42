// Steps for layered scenes: one is shown without a game around it, and in the city somebody is greeted.
#include "Classes/NS_Library/Scene.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/NS_Library/People.h"
#include "platform/PlayScript.h"
#include "stage/Action.h"
#include "stage/Director.h"
#include "stage/Layer.h"

using namespace play;

// Everybody who comes only at times, with what they have to tell.
static void callEverybody() {
    Role::self()->SetRoleValue(RV_LEVEL, 30);
    role<RoleEvents>().daActivityOpen = role<RoleEvents>().daActivityTanhao = true;
    auto& draws = role<RoleDrawEvents>();
    draws.mysteryMerchantFlag = draws.mysteryMerchantShown = draws.walkShopFlags[0] = draws.walkShopFlags[1] = true;
    role<RoleTreasureMap>().announced = true;
}

// The view drifts from one end to the other and back, for as long as the script looks at it.
static void scene(const Words& w) {
    constexpr float speed = 60;    // points a second
    wait(rest);                    // the game's own first scene comes before
    stage::ParallaxNode* view = stage::ParallaxNode::create();
    const auto addBuildings = [=](float share) {
        if (stage::Node* buildings = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read("UI/MainMenubuildingCCB"))
            view->addChild(buildings, 1, {share, 1}, {});
    };
    const float way = NS::addSceneLayers(*view, w.text(0), addBuildings) - stage::director().getWinSize().width;
    if (way < 0) throw Trouble("there is no such scene, or it is too narrow");
    callEverybody();
    auto* there = stage::MoveBy::create(way / speed, {-way, 0});
    view->runAction(stage::RepeatForever::create(stage::Sequence::create({there, there->reverse()})));
    stage::director().replace(stage::Scene::create(view));
    wait(rest);
}

static NS::Npc* personIn(const stage::Node& place, const std::string& name) {
    if (!place.isVisible()) return nullptr;
    for (const auto& child : place.getChildren()) {
        if (auto* person = dynamic_cast<NS::Npc*>(child.get()); person && person->getName() == name) return person;
        if (NS::Npc* person = personIn(*child, name)) return person;
    }
    return nullptr;
}

static void greet(const Words& w) {
    NS::Npc* person = personIn(*stage::director().running(), w.text(0));
    if (!person || !person->isVisible()) throw Trouble("nobody of that name is in the streets");
    person->sayHi();
    wait(rest);
}

static const Steps steps{{"scene", "PATH", scene}, {"greet", "NAME", greet}};
