/*
 * Sorts the eight ways of looking by how close they are to a movement, the opposite one last.
 */
#include "Classes/GameMain/widgets/Direction.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Directions calcDirection(stage::Point way) {
    float angle = std::atan2(0 - std::trunc(way.y), 0 + std::trunc(way.x));    // never a negative zero
    if (angle < 0) angle += 2 * std::numbers::pi_v<float>;
    const int degrees = angle >= 0 ? int(angle * 57.29578f) : 0;
    const int best = degrees / 45 + (degrees % 45 > 22 ? 1 : 0);
    // Tells which neighbour comes second. At 70 degrees best is 2 (90 degrees), beyond the angle,
    // so the order runs 2, 1, 3, 0, 4, 7, 5, 6.
    const int nearer = best * 45 >= degrees ? -1 : 1;

    Directions list;
    list.fill(Direction::None);
    size_t next = 0;
    for (const int steps : {0, 1, -1, 2, -2, 3, -3, 4}) list[next++] = Direction((best + steps * nearer + 8) % 8);
    return list;
}

Directions calcMirroredDirection(stage::Point way) {
    Directions list = calcDirection(way);
    // Left stays first and None last; the seven between become Right.
    if (list.front() == Direction::Left) std::fill(list.begin() + 1, list.end() - 1, Direction::Right);
    return list;
}
