/*
 * Draws as much of a sprite's picture as a percentage tells, as a bar or as a sector around a
 * midpoint. bar() or sector() gives the outline in places of the picture, and draw() cuts it into
 * triangles that share its first point. Place, texels and texture come from the sprite, the tint
 * from both nodes.
 */
#include "stage/Canvas.h"
#include "stage/Sprite.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace stage {

ProgressTimer::ProgressTimer() { setAnchorPoint({0.5f, 0.5f}); }

ProgressTimer* ProgressTimer::create(Sprite* sprite) { return stage::create<ProgressTimer>(sprite); }

bool ProgressTimer::init(Sprite* sprite) {
    setSprite(sprite);
    return sprite && Node::init();
}

void ProgressTimer::setSprite(Sprite* sprite) {
    sprite_ = sprite;
    if (sprite) setContentSize(sprite->getContentSize());
}

// clamp would let a NaN through, as its comparisons are false for it.
void ProgressTimer::setPercentage(float p) { percentage_ = std::isnan(p) ? 0 : std::clamp(p, 0.f, 100.f); }

namespace {

// Points are places in the picture: (0, 0) is its lower left corner, (1, 1) the upper right one.
using Shape = std::vector<Point>;

// A bar keeps its midpoint; the change rate says how much of each side the percentage takes.
Shape bar(Point middle, Point rate, float share) {
    // At a share of 0.25 and a rate of 1 the width is 0.25; with the middle at 0.5, x is 0.5 *
    // 0.75 = 0.375, so the bar spans 0.375 to 0.625. A rate of 0 keeps the full side.
    const float width = 1 - rate.x * (1 - share), height = 1 - rate.y * (1 - share);
    const float x = middle.x * (1 - width), y = middle.y * (1 - height);
    return {{x, y + height}, {x, y}, {x + width, y}, {x + width, y + height}};
}

// Where the ray from the middle leaves the picture; the angle counts clockwise from the top.
Point edge(Point middle, float angle) {
    const Point way{std::sin(angle), std::cos(angle)};
    // Longer than any way through the picture, so one of the two sides below cuts it: sine and
    // cosine aren't both zero.
    float length = 9;
    if (way.x != 0) length = std::min(length, ((way.x > 0 ? 1 : 0) - middle.x) / way.x);
    if (way.y != 0) length = std::min(length, ((way.y > 0 ? 1 : 0) - middle.y) / way.y);
    return middle + way * std::max(length, 0.f);
}

Shape sector(Point middle, float share) {
    constexpr float turn = 2 * float(std::numbers::pi);
    const float end = turn * share;
    Shape shape{middle, edge(middle, 0)};
    // Clockwise from the upper right, so the outline stays in order. With a centred middle and a
    // share of 0.5, the corners at 45 and 135 degrees come before the end at 180 and are taken.
    for (const Point corner : {Point{1, 1}, Point{1, 0}, Point{0, 0}, Point{0, 1}}) {
        const Point way = corner - middle;
        const float angle = std::atan2(way.x, way.y);
        if ((angle < 0 ? angle + turn : angle) < end) shape.push_back(corner);
    }
    shape.push_back(edge(middle, end));
    return shape;
}

}    // namespace

void ProgressTimer::draw(Canvas& canvas) {
    if (!sprite_ || percentage_ == 0) return;
    const Color own = displayedColor(), color = sprite_->getColor();
    const Tint tint{{uint8_t(own.r * color.r / 255), uint8_t(own.g * color.g / 255), uint8_t(own.b * color.b / 255)},
                    displayedOpacity() * sprite_->getOpacity() / 255};
    const Rect at = sprite_->pictureRect();
    const float share = percentage_ / 100;
    // The sector is built clockwise around a flipped midpoint, 0.2 becoming 0.8, and vertex()
    // flips each place back, which makes it run counterclockwise around 0.2.
    const bool mirrored = kind_ == Radial && reverse_;
    const Shape shape = kind_ == Bar ? bar(midpoint_, changeRate_, share)
                                     : sector({mirrored ? 1 - midpoint_.x : midpoint_.x, midpoint_.y}, share);
    const auto vertex = [&](Point place) {
        if (mirrored) place.x = 1 - place.x;
        return Vertex{
            {at.origin.x + place.x * at.size.width, at.origin.y + place.y * at.size.height}, sprite_->texelAt(place), tint};
    };
    std::vector<Vertex> fan;
    for (size_t i = 2; i < shape.size(); ++i) fan.insert(fan.end(), {vertex(shape[0]), vertex(shape[i - 1]), vertex(shape[i])});
    canvas.triangles(sprite_->getTexture(), fan);
}

}    // namespace stage
