/*
 * Works out where eight cards stand, how they lean and how far they have faded, all from the angle
 * of card 0. Laying out resets the whole state and sets that angle, turning shifts it, and the
 * other answers are computed from it on demand, so nothing has to be kept in step.
 */
#include "Classes/GameMain/kit/Heroes/CardWheel.h"

#include <algorithm>
#include <cmath>

using stage::perDegree, stage::Point;

static constexpr float radius = 699;
static constexpr float step = 6;                          // between neighbours
static constexpr float fadesFrom = 12.6f, goneAt = 18;    // on either side

static Point onArc(float angle) { return {-radius * std::sin(angle * perDegree), radius * std::cos(angle * perDegree)}; }
static float reach(float angle) { return std::abs(onArc(angle).x); }

void CardWheel::layRing(int middle) {
    *this = {};
    firstAngle_ = step * float(middle);
}

void CardWheel::layStrip(int first, int count) {
    *this = {};
    ring_ = false;
    count_ = std::min(count, cards);
    // With 8 cards and 5 as the first, the start is held at 3. Card 0 is then at 30 degrees, and
    // cards 3 to 7 stand from 12 to -12.
    firstAngle_ = step * float(cardsInView / 2 + std::max(std::min(first, count_ - cardsInView), 0));
}

void CardWheel::turn(Point from, Point to) {
    // The angle between the two directions as seen from the hub, without a sign; the next line
    // takes the sign from x.
    const float between = std::abs(std::atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y)) / perDegree;
    firstAngle_ += from.x < to.x ? -between : between;
    turned_ = true;
}

bool CardWheel::comesUp(int card, bool rightward) const {
    const float way = rightward ? -place(card).x : place(card).x;
    return way > 0 && way <= 0.7f * reach(step);
}

bool CardWheel::stripEnds(bool rightward) const {
    if (count_ <= cardsInView) return true;
    return rightward ? angle(0) <= fadesFrom : angle(count_ - 1) >= -fadesFrom;
}

bool CardWheel::isOnStrip(Point p) { return stage::Rect{{-217, 690}, {434, 150}}.contains(p); }

float CardWheel::angle(int card) const {
    const float open = firstAngle_ - step * float(card);
    // A ring spans 48 degrees, so card 7 comes out at 6 and not at -42 when card 0 is upright.
    return ring_ ? std::remainder(open, step * cards) : open;
}

Point CardWheel::place(int card) const { return onArc(angle(card)); }

int CardWheel::opacity(int card) const {
    const float lean = std::abs(angle(card));
    // Until the first turn, cards beyond 12.6 degrees are hidden outright; afterwards they fade
    // from 255 to 10 at 18.
    if (card >= count_ || lean > (turned_ ? goneAt : fadesFrom)) return 0;
    if (lean <= fadesFrom) return 255;
    return int(255 - (reach(lean) - reach(fadesFrom)) * 245 / (reach(goneAt) - reach(fadesFrom)));
}

int CardWheel::middle() const { return nearest(onArc(ring_ ? 0 : fadesFrom)); }

int CardWheel::nearest(Point p) const {
    const auto distance = [&](int card) { return stage::length(place(card) - p); };
    int best = 0;
    for (int card = 1; card < cards; ++card)
        if (distance(card) < distance(best)) best = card;
    return best;
}
