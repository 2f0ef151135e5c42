/*
 * Builds lists of pictures and plays them on a sprite. Animation holds the frames, each with a
 * length in units, and Animate turns the time that has passed into one of them. An ordinary run
 * goes through FiniteTimeAction::step to update, while an endless one wraps its time here first.
 * The animation is shared and not copied, so its length is read again at each start.
 */
#include "stage/Animation.h"

#include "stage/Sprite.h"

#include <cmath>

namespace stage {

Animation* Animation::create(const std::vector<SpriteFrame*>& pictures, float delay, int loops) {
    auto* made = lend<Animation>();
    for (SpriteFrame* picture : pictures) made->add(picture);
    made->delayPerUnit = delay;
    made->loops = loops;
    return made;
}

Animation* Animation::createFromGrid(Texture* texture, int rows, int columns, float delay) {
    auto* made = lend<Animation>();
    made->delayPerUnit = delay;
    // A bad grid gives an animation without frames, not null; this also keeps the divisions below
    // from a zero.
    if (!texture || rows < 1 || columns < 1) return made;
    const Size cell{texture->getSize().width / float(columns), texture->getSize().height / float(rows)};
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            made->add(make<SpriteFrame>(texture, Rect{{float(column) * cell.width, float(row) * cell.height}, cell}).get());
    return made;
}

void Animation::add(SpriteFrame* picture, float units, Counted* userData) {
    // Nulls stay out, so update can use a frame's picture unchecked.
    if (picture) frames_.push_back({picture, units, userData});
}

float Animation::getTotalDelayUnits() const {
    float total = 0;
    for (const Frame& f : frames_) total += f.units;
    return total;
}

Animate::Animate(Animation* a) : FiniteTimeAction(a ? a->getDuration() * float(std::abs(a->loops)) : 0), animation_(a) {}

void Animate::startWithTarget(Node* node) {
    if (animation_) setDuration(animation_->getDuration() * float(std::abs(animation_->loops)));
    FiniteTimeAction::startWithTarget(node);
    // Makes the first update show its picture even if the last run ended on the same frame.
    shown_ = nullptr;
    const auto* sprite = dynamic_cast<Sprite*>(node);
    original_ = sprite ? sprite->displayFrame() : nullptr;
}

void Animate::step(float dt) {
    if (!animation_ || animation_->loops >= 0) return FiniteTimeAction::step(dt);
    // Wraps instead of ending: 0.7 + 0.3 in a cycle of 0.8 goes on at 0.2.
    elapsed_ = duration_ > 0 ? std::fmod(elapsed_ + dt, duration_) : 0;
    update(duration_ > 0 ? elapsed_ / duration_ : 0);
}

void Animate::update(float t) {
    const Ref<Node> node = target_.get();
    if (!node || !animation_ || animation_->getFrames().empty()) return;
    const float turns = t * float(std::abs(animation_->loops));
    // With 2 loops of 4 single units, t = 0.625 gives 1.25 turns, so 1 unit and the second frame.
    // At the end the fraction would be 0 and show the first frame again, hence the 1, which leads
    // to the last.
    float units = (t >= 1 ? 1 : turns - std::floor(turns)) * animation_->getTotalDelayUnits();
    const Animation::Frame* now = &animation_->getFrames().back();
    for (const Animation::Frame& f : animation_->getFrames()) {
        if (units < f.units) {
            now = &f;
            break;
        }
        units -= f.units;
    }
    // Changes the picture only when the frame does; the extra Ref keeps it alive during show.
    if (std::exchange(shown_, now) != now) show(*node, *Ref<SpriteFrame>(now->picture));
}

void Animate::stop() {
    const Ref<Node> node = target_.get();
    // Must come before the base's stop, which clears the target.
    if (node && original_ && animation_ && animation_->restoreOriginalFrame) show(*node, *original_);
    FiniteTimeAction::stop();
}

void Animate::show(Node& node, SpriteFrame& picture) {
    if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setDisplayFrame(&picture);
}

}    // namespace stage
