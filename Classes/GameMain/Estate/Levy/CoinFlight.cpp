/*
 * Plays one coin's way to the purse as a single chain of timed actions. The points are worked out
 * first: from the bubble through a random turning point to a spot just before the purse. Coin and
 * flash then go onto the sky node and take themselves away when they are done, so the caller has
 * nothing to clean up.
 */
#include "Classes/GameMain/Estate/Levy/CoinFlight.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/FunctionInterface.h"
#include "stage/Particles.h"
#include "stage/Skeleton.h"

static constexpr Point middleOfBubble{50, 50};

static void addSparks(Sprite& coin, bool silver) {
    auto* sparks = stage::ParticleSystem::create(silver ? "UI/jinbifei.plist" : "UI/zuanfei.plist");
    if (sparks) coin.addChild(sparks);
}

static void addFlash(Node& sky, Point at) {
    constexpr int flash = 226;
    stage::SkeletonNode* light = SpineMaker::createSpine(flash, SpineMaker::Idle::Once);
    if (!light) return;
    light->setScale(0.3f);
    light->setPosition(at);
    light->setCompletion({light, [](stage::SkeletonNode* n) { n->removeFromParent(); }});
    sky.addChild(light, 2);
}

// First it bounces out of the bubble, somewhere on a circle.
static Point leap() {
    constexpr int radius = 130;
    // x is drawn and y follows from the circle: x = 50 gives y = 120, since 16900 - 2500 = 14400.
    // The signs are drawn apart, so the leap can go into any quarter.
    const auto x = float(FunctionInterface::getRand(radius + 1)), y = std::sqrt(float(radius * radius) - x * x);
    return {FunctionInterface::getRand(2) ? -x : x, FunctionInterface::getRand(2) ? -y : y};
}

void flyToPurse(Node& sky, Point bubble, bool silver) {
    const Point start = bubble + middleOfBubble, away = leap(), turn = start + away, purse{silver ? 410.f : 550.f, 1085};
    Sprite* coin = Sprite::create(silver ? "UI/Icon/iconframe/jinbiFly.png" : "UI/Icon/iconframe/zuanFly.png");
    if (!coin) return;
    coin->setPosition(start);
    // Scale 0 hides the coin for the first 0.3 s, while the flash begins. It reaches the purse
    // after 0.3 + 0.02 + 0.3 + 0.8 + 0.15 = 1.57 s.
    coin->setScale(0);
    sky.addChild(coin, 2);
    addSparks(*coin, silver);
    addFlash(sky, start);

    const Point way = purse - turn;
    const float length = std::max(std::hypot(way.x, way.y), 1.f);
    // Ends 90 short of the purse, for the last straight move. As length is at least 1, the
    // division holds even if the turn falls on the purse.
    const Point near = purse - way * (90 / length);
    const float reach = std::hypot(near.x - turn.x, near.y - turn.y), side = FunctionInterface::getRand(2) ? -0.2f : 0.2f;
    // With a reach of 500 the control points lie 100 to one side, and 100 and 200 above the turn.
    const stage::Bezier arc{turn + Point{side, 0.2f} * reach, turn + Point{side, 0.4f} * reach, near};
    const auto arrived = [silver](Sprite* landed) {
        landed->setScale(0.4f);
        mainScene().addSpineAfterFly(silver);
    };
    coin->runAction(Sequence::create({DelayTime::create(0.3f), ScaleTo::create(0.02f, silver ? 0.8f : 1.2f),
                                      stage::Ease::create(MoveBy::create(0.3f, away), stage::Ease::Out, 2),
                                      stage::BezierTo::create(0.8f, arc), MoveTo::create(0.15f, purse),
                                      CallFunc::create(coin, arrived), DelayTime::create(0.3f), stage::RemoveSelf::create()}));
}
