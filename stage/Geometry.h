// Points, rectangles, colours and transforms. y points up, the origin is the lower left corner, a point is a pixel
// of the 640 x 1136 design.
#pragma once

#include <cstdint>

namespace stage {

struct Point {
    float x = 0, y = 0;
    bool operator==(const Point&) const = default;
};
inline Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
inline Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
inline Point operator-(Point a) { return {-a.x, -a.y}; }
inline Point operator*(Point a, float f) { return {a.x * f, a.y * f}; }
float length(Point);
inline constexpr float perDegree = 0.017453292519943295f;    // radians

struct Size {
    float width = 0, height = 0;
    bool operator==(const Size&) const = default;
};

struct Rect {
    Point origin;
    Size size;
    float right() const { return origin.x + size.width; }
    float top() const { return origin.y + size.height; }
    bool contains(Point) const;
    bool intersects(const Rect&) const;
    Rect intersection(const Rect&) const;    // of size 0 when they don't meet
    bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Color&) const = default;
};
inline constexpr Color white{255, 255, 255}, black{0, 0, 0}, red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255},
    yellow{255, 255, 0};

enum class Blend : uint8_t { Normal, Additive };

// x' = a x + c y + tx, y' = b x + d y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect apply(const Rect&) const;                     // the box around the result
    Transform inside(const Transform& outer) const;    // first this, then outer
    Transform inverse() const;                         // of one that flattens everything: moves nothing
};

}    // namespace stage
