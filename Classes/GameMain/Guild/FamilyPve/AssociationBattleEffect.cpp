// How a battle of the guild's campaign begins: with the name of its gate. While it lasts, smoke drifts over its edges.
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "stage/Skeleton.h"

// Builds two nodes for the guild battle: a banner that writes the gate's name, plays a one-shot
// skeleton and runs the "begin" timeline, and a cloud screen with no logic of its own here. The
// two calls functions create them and hand them back; adding them to a scene is left to the
// caller.
class AssociationBattleEffect : public Screen<AssociationBattleEffect> {
public:
    static void describe(Spec& s) { s.timelines("begin"); }
    void showEffect(const std::string& gateName, const Callback<>& passed);

private:
    BIND(Node, NodeEffect)
    BIND(Label, lblName)
};
SCREEN(AssociationBattleEffect)

struct AssociationBattleEffectCloud : Screen<AssociationBattleEffectCloud> {};
SCREEN(AssociationBattleEffectCloud)

void AssociationBattleEffect::showEffect(const std::string& gateName, const Callback<>& passed) {
    constexpr int ring = 321;
    // Clears what an earlier call left behind, so that a second showEffect does not stack
    // skeletons.
    NodeEffect->removeAllChildren();
    // Without a skeleton the name and the timeline still go ahead, so passed does not depend on
    // it.
    if (stage::SkeletonNode* light = SpineMaker::createSpine(ring, SpineMaker::Idle::Once)) NodeEffect->addChild(light);
    lblName->setString(gateName);
    runTimeline(*this, "begin", passed);
}

Node* calls::makeGuildGateBanner(const std::string& gateName, const Callback<>& passed) {
    auto* banner = AssociationBattleEffect::createInstance();
    banner->showEffect(gateName, passed);
    return banner;
}

Node* calls::makeGuildBattleClouds() { return AssociationBattleEffectCloud::createInstance(); }
