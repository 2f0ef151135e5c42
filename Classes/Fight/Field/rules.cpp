/*
 * Plain functions for damage, the choice of targets, paths and arrow directions. They work on what
 * they are given and keep no state, so a result depends on the arguments alone. The target
 * functions answer with an index into the caller's list, or with nothing, so the caller must keep
 * that list in the same order until he has used the index.
 */
#include "Classes/Fight/Field/rules.h"

#include "base/Whole.h"

#include <algorithm>
#include <cmath>

using stage::Point;

int damageOf(int attack, float factor, float resistance) { return toInt(float(attack) * factor * (1 - resistance)); }

// Both floors of 1 keep the divisions off zero. The last fraction shrinks as campaigns go on:
// 34/50 = 0.68 in the first, 124/500 = 0.248 in the tenth, and never below 0.2.
int lordDamageOf(int attack, float factor, int heroes, int campaign) {
    const float level = 10 * float(std::max(campaign, 1));
    return toInt(float(attack) / float(std::max(heroes, 1)) * factor * (level + 24) / (5 * level));
}

int withWarBook(int damage, int bookId) {
    if (bookId == juniorWarBook) return toInt(float(damage) * 1.05f);
    if (bookId == seniorWarBook) return toInt(float(damage) * 1.1f);
    return damage;
}

bool hitsRiders(int battleClass) {
    constexpr int warlock = 2, warrior = 3;
    return battleClass != warlock && battleClass != warrior;
}

std::optional<size_t> foremostTarget(std::span<const Target> targets, bool withRiders) {
    std::optional<size_t> best;
    float least = 1'000'000;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Target& target = targets[i];
        // The strict comparison keeps the earlier of equals. One with a million or more left to
        // walk is never chosen.
        if (target.stealthed || (target.mounted && !withRiders) || !(target.wayLeft < least)) continue;
        least = target.wayLeft;
        best = i;
    }
    return best;
}

std::optional<size_t> mostCrowdedTarget(std::span<const Target> targets, float range) {
    std::optional<size_t> best;
    int64_t most = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        if (targets[i].stealthed) continue;
        int64_t sum = 0;
        // The sum includes his own weight and that of stealthed neighbours, though these can't be
        // chosen themselves. At x = 0, 50 and 200 with weights 2, 3, 4 and a range of 100 the sums
        // are 5, 5, 4, and the first wins.
        for (const Target& other : targets)
            if (const Point way = other.at - targets[i].at; std::abs(way.x) <= range && std::abs(way.y) <= range)
                sum += other.weight;
        if (sum <= most) continue;
        most = sum;
        best = i;
    }
    return best;
}

float lengthOf(std::span<const Point> path) {
    float sum = 0;
    for (size_t i = 1; i < path.size(); ++i) sum += length(path[i] - path[i - 1]);
    return sum;
}

std::vector<Point> restOfPath(std::span<const Point> path, Point start, float walked) {
    std::vector<Point> rest{start};
    if (path.size() < 2) return rest;
    size_t next = 1;
    // Looks for the first corner not yet passed. On corners at 0, 100 and 200, a walk of 120
    // leaves start and 200. The last corner stays even if walked exceeds the whole length.
    for (float sum = 0; next + 1 < path.size(); ++next) {
        sum += length(path[next] - path[next - 1]);
        if (sum >= walked) break;
    }
    rest.insert(rest.end(), path.begin() + std::ptrdiff_t(next), path.end());
    return rest;
}

// In whole degrees, clockwise from straight up.
static int bearingOf(Point way) {
    if (std::abs(way.y) <= 0.0001f) return way.x > 0 ? 90 : 270;
    // The arctangent covers half a circle, so the rest is added by quadrant: (1, 1) gives 45, (1,
    // -1) gives -45 + 180 = 135, (-1, 1) gives -45 + 360 = 315.
    const int angle = toInt(std::atan(way.x / way.y) * 57.29578f) + (way.y < 0 ? 180 : way.x < 0 ? 360 : 0);
    return angle < 0 || angle > 360 ? 0 : angle;
}

int getArrowDir(Point from, Point to, int directions) {
    const Point way = to - from;
    if (directions < 1 || (std::abs(way.x) <= 0.0001f && std::abs(way.y) <= 0.0001f)) return -1;
    const int bearing = bearingOf(way), step = 360 / directions;
    // Rows run against the bearing: with 8 directions a step is 45, so a bearing of 45 gives row 7
    // and 90 gives row 6. If 360 doesn't divide evenly, the few degrees left over fall to the row
    // that begins at straight up.
    for (int i = 0; i < directions; ++i)
        if (bearing <= (i + 1) * step) return directions - i - 1;
    return directions - 1;
}
