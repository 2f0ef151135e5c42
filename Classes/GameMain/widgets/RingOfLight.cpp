/*
 * Adds a looping light animation as a child of a node, placed at half of that node's content size
 * as measured at the call.
 */
#include "Classes/GameMain/widgets/RingOfLight.h"

#include "Classes/GameMain/widgets/SpineMaker.h"
#include "stage/Skeleton.h"

stage::Node* addRingOfLight(stage::Node& place) {
    stage::SkeletonNode* ring = SpineMaker::createSpine(308, SpineMaker::Idle::None);
    if (!ring) return nullptr;
    ring->setAnimation(0, "uitongyongquan", true);
    ring->setPosition(place.getContentSize().width / 2, place.getContentSize().height / 2);
    place.addChild(ring);
    return ring;
}
