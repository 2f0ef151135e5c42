/*
 * Does the arithmetic of boxes and affine transforms, from its arguments alone and without
 * changing them.
 */
#include "stage/Geometry.h"

#include <algorithm>
#include <cmath>

namespace stage {

float length(Point p) { return std::hypot(p.x, p.y); }

bool Rect::contains(Point p) const { return p.x >= origin.x && p.x <= right() && p.y >= origin.y && p.y <= top(); }

bool Rect::intersects(const Rect& o) const {
    // Boxes that just share an edge count as meeting.
    return !(right() < o.origin.x || o.right() < origin.x || top() < o.origin.y || o.top() < origin.y);
}

Rect Rect::intersection(const Rect& o) const {
    const Point low{std::max(origin.x, o.origin.x), std::max(origin.y, o.origin.y)};
    const Point high{std::min(right(), o.right()), std::min(top(), o.top())};
    // For 0 to 10 and 20 to 30, low is 20 and high is 10; the width of -10 becomes 0.
    return {low, {std::max(0.f, high.x - low.x), std::max(0.f, high.y - low.y)}};
}

Rect Transform::apply(const Rect& r) const {
    // All four corners are needed: after a rotation any of them can be the outermost.
    const Point corners[] = {apply(r.origin), apply(Point{r.right(), r.origin.y}), apply(Point{r.right(), r.top()}),
                             apply(Point{r.origin.x, r.top()})};
    Point low = corners[0], high = corners[0];
    for (const Point& p : corners) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low, {high.x - low.x, high.y - low.y}};
}

Transform Transform::inside(const Transform& o) const {
    return {o.a * a + o.c * b, o.b * a + o.d * b,          o.a * c + o.c * d,
            o.b * c + o.d * d, o.a * tx + o.c * ty + o.tx, o.b * tx + o.d * ty + o.ty};
}

Transform Transform::inverse() const {
    const float det = a * d - b * c;
    if (det == 0 || !std::isfinite(det)) return {};
    const float f = 1 / det;
    // A scale of 2 with tx = 10 gives a scale of 0.5 with tx = -5: 3 goes to 16 and back to 3.
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

}    // namespace stage
