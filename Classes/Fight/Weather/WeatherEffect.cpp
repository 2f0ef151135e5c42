/*
 * Builds the layer that shows a gate's weather from the table rows matching chapter, gate and
 * type. Still weather becomes pictures, snow and rain become a particle system, and wind and
 * thunder run as a chain of bursts. planBurst schedules showWind or showThunder, these place
 * skeletons through addToBurst, and the end of a burst's first skeleton plans the next burst. The
 * points must be filled in before planBurst is called, for it starts nothing without them.
 */
#include "Classes/Fight/Weather/WeatherEffect.h"

#include "Classes/public/StaticData/EventTables.h"
#include "base/Machine.h"
#include "stage/Action.h"
#include "stage/Director.h"
#include "stage/Particles.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"

using namespace stage;

// Gives 0 to end - 1. The end must not be 0, since the remainder would then be undefined.
static size_t chanceBelow(size_t end) { return size_t(machine->random()) % end; }
// Turns a height measured down from the top into one measured up from the foot: in a window 640
// high, 100 becomes 540.
static Point fromTheTop(Point point) { return {point.x, director().getWinSize().height - point.y}; }
static Point pointOf(const WeatherPicPoint& point) { return {float(point.x), float(point.y)}; }

// The opacity at which thunder's dark layer starts, and to which it returns after each flash.
constexpr int restingDark = 80;

WeatherEffect* WeatherEffect::createParticle(int chapter, int gate, Weather_Type type, bool animated) {
    auto* weather = stage::create<WeatherEffect>();
    weather->type_ = type;
    for (const auto& [id, row] : WeatherPicPointTableData::dataMap) {
        if (row->keys != std::array{chapter, gate} || Weather_Type(row->weather) != type) continue;
        if (!animated) {
            weather->addPictures(*row);
        } else if (type == Weather_Type::Snow || type == Weather_Type::Rain) {
            weather->addFall(type == Weather_Type::Snow ? "UI/weather/snow.plist" : "UI/weather/rain.plist");
        } else if (type == Weather_Type::Wind || type == Weather_Type::Thunder) {
            // The layer owns the darkness as its child, while dark_ only watches it. Wind leaves
            // dark_ empty, and so showThunder tests it.
            if (type == Weather_Type::Thunder) weather->addChild((weather->dark_ = ColorLayer::create(black, restingDark)).get());
            // If several rows match, the points of the last one replace the earlier ones.
            weather->points_.clear();
            std::ranges::transform(row->points, std::back_inserter(weather->points_), pointOf);
            weather->planBurst(0.5f);
        }
    }
    return weather;
}

void WeatherEffect::addPictures(const WeatherPicPointTableData& row) {
    // The shortest of the four lists sets the limit: three pictures with two scales show two
    // pictures.
    for (size_t i = 0; i < std::min({row.pictures.size(), row.points.size(), row.scales.size(), row.rotations.size()}); ++i) {
        Sprite* picture = Sprite::create(row.pictures[i]);
        if (!picture) continue;
        // The upper left corner is the anchor, because the table's points are measured from the
        // top left.
        picture->setAnchorPoint({0, 1});
        picture->setScale(row.scales[i]);
        picture->setRotation(float(row.rotations[i]));
        picture->setPosition(fromTheTop(pointOf(row.points[i])));
        addChild(picture);
    }
}

void WeatherEffect::addFall(const char* file) {
    ParticleSystem* fall = ParticleSystem::create(file);
    if (fall) fall->setPosition(fromTheTop({director().getWinSize().width / 2, 0}));
    addChild(fall);
}

// ================================================================ Bursts of wind and thunder

void WeatherEffect::planBurst(float delay) {
    // Without points no burst starts, which keeps showWind and showThunder from drawing a random
    // number below 0. Each call plans a single burst.
    if (!points_.empty())
        scheduleOnce(type_ == Weather_Type::Wind ? &WeatherEffect::showWind : &WeatherEffect::showThunder, delay);
}

// The end of the first one brings the next burst.
void WeatherEffect::addToBurst(const std::string& skeleton, Point at, int scaleChoices, bool first) {
    constexpr float scales[] = {0.9f, 1, 1.1f};
    constexpr Point offsets[] = {{0, 10}, {0, -10}, {10, 0}, {-10, 0}, {10, 10}, {10, -10}, {-10, -10}, {-10, 10}};
    // The atlas lies beside the skeleton under the same name: "a.json" goes with "a.atlas".
    SkeletonNode* effect = SkeletonNode::create(skeleton, skeleton.substr(0, skeleton.rfind('.')) + ".atlas", 1, 0);
    if (!effect) return;
    // The animation is set to loop, but the completion handler below removes the node after its
    // first pass.
    effect->setAnimation(0, "idle", true);
    // Takes the first scaleChoices entries, so 2 allows 0.9 or 1 and 3 adds 1.1. More than 3 would
    // read past the array.
    effect->setScale(scales[chanceBelow(size_t(scaleChoices))]);
    effect->setPosition(at + offsets[chanceBelow(std::size(offsets))]);
    // Just the first skeleton plans the next burst, 1 to 3 seconds later; if each did, the chains
    // would multiply. The weak reference covers a weather layer that is gone by then.
    effect->setCompletion({effect, [first, weather = Weak<WeatherEffect>(this)](Node* done) {
                               done->removeFromParent();
                               if (first && weather) weather->planBurst(float(chanceBelow(3) + 1));
                           }});
    addChild(effect);
}

// One point, two, or all but one.
static std::vector<size_t> pointsOfThunder(size_t points) {
    const size_t strength = chanceBelow(3) + 1, first = chanceBelow(points);
    if (strength == 1 || points == 1) return {first};
    // The step from the first is 1 to points - 1, so it can't come back to it: with 4 points,
    // first 3 and a draw of 2, (3 + 1 + 2) % 4 gives 2.
    if (strength == 2) return {first, (first + 1 + chanceBelow(points - 1)) % points};
    std::vector<size_t> others;
    // At least two points are left here, so the result holds at least one.
    for (size_t i = 0; i < points; ++i)
        if (i != first) others.push_back(i);
    return others;
}

// Its points count from the foot of the window.
void WeatherEffect::showThunder(float) {
    const std::vector<size_t> chosen = pointsOfThunder(points_.size());
    // The indexes differ from each other, so exactly one bolt counts as the first. The point also
    // picks the skeleton: index 5 gives 5 % 4 + 1, file 002.
    for (const size_t i : chosen)
        addToBurst(format("UI/weather/tianqi_lei_%03d.json", i % 4 + 1), points_[i], 3, i == chosen.front());
    if (dark_)
        dark_->runAction(
            Sequence::create({DelayTime::create(0.1f), FadeTo::create(0.2f, 40), FadeTo::create(0.4f, restingDark)}));
}

void WeatherEffect::showWind(float) {
    constexpr size_t commonKind = 2;
    // Three to five gusts, of which the first one to three are of the common kind.
    const size_t count = chanceBelow(3) + 3;
    std::vector<size_t> kinds(chanceBelow(3) + 1, commonKind);
    // The common kind is drawn again until another comes up. Index 0 gives kind 1, so even a
    // single point lets the loop end.
    while (kinds.size() < count)
        if (const size_t kind = chanceBelow(points_.size()) % 3 + 1; kind != commonKind) kinds.push_back(kind);

    // A copy to draw from, so that no two gusts of a burst share a point while points_ stays whole
    // for the next one.
    std::vector<Point> free = points_;
    for (size_t i = 0; i < count && !free.empty(); ++i) {
        const Point at = free[chanceBelow(free.size())];
        // Removes every equal point, so a point listed twice is used once. With fewer points than
        // gusts the loop ends early.
        std::erase(free, at);
        addToBurst(format("UI/weather/tianqi_feng_%03d.json", kinds[i]), fromTheTop(at), 2, i == 0);
    }
}
