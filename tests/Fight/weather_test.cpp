// Weather over a battlefield.
#include "Classes/Fight/Weather/WeatherEffect.h"

#include "stage/Particles.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"
#include "tests/Game.h"

#include <set>

namespace {

using enum Weather_Type;
using stage::Node, stage::Point, stage::Sprite;

// Hangs weather effects on the running scene and counts their direct children by type, as kind and
// number of children show what was built. The nodes that show returns by reference stay children
// of that scene. Still weather is looked at once, bursts through ninety seconds of play.
struct Weather : Game {
    static Node& show(Weather_Type type, bool animated, int gate = 1) {
        Node* weather = WeatherEffect::createParticle(1, gate, type, animated);
        stage::director().running()->addChild(weather);
        return *weather;
    }
    template<class T> static int countIn(const Node& node) {
        return int(
            std::ranges::count_if(node.getChildren(), [](const Ref<Node>& child) { return dynamic_cast<T*>(child.get()); }));
    }
};

TEST_F(Weather, FallsOrLiesStillAndNeedsItsRow) {
    for (const Weather_Type type : {Snow, Rain}) EXPECT_EQ(countIn<stage::ParticleSystem>(show(type, true)), 1);
    const Node& drifts = show(Snow, false);
    ASSERT_EQ(countIn<Sprite>(drifts), 5);
    EXPECT_EQ(drifts.getChildren()[0]->convertToWorldSpace({0, drifts.getChildren()[0]->getContentSize().height}),
              (Point{30, 806}));
    EXPECT_EQ(show(Thunder, true, 99).getChildrenCount(), 0);
}

TEST_F(Weather, BurstsFollowEachOtherForEver) {
    stage::director().running()->setVisible(false);
    for (const auto& [type, expected] : {std::pair{Wind, std::set{3, 4, 5}}, {Thunder, {1, 2, 4}}}) {
        const Node& weather = show(type, true);
        std::set<int> sizes;
        int before = 0;
        // A size goes in at the first look after an empty one, so a burst that lasts for several
        // looks counts once: 0, 3, 3, 0, 4 gives 3 and 4. Comparing whole sets demands that each
        // size turns up and no other.
        for (int look = 0; look < 900; ++look, play::wait(0.1f))
            if (const int now = countIn<stage::SkeletonNode>(weather); std::exchange(before, now) == 0 && now > 0)
                sizes.insert(now);
        EXPECT_EQ(sizes, expected);
    }
}

}    // namespace
