/*
 * Plays timelines on bound nodes: each frame a call scheduled on the root moves the time on, and
 * tracks whose value may have changed set their node's property. run() and a timeline's successor
 * both go through begin(), which shows the first moment at once; tick() shows the later ones, then
 * finds ends and reports them. Node hooks and listeners may call back into the player meanwhile.
 * run() and stop() therefore raise turn_, and show() and tick() compare it to drop out when they
 * have been overtaken.
 */
#include "stage/Timeline.h"

#include "stage/Scheduler.h"
#include "stage/Sprite.h"

#include <algorithm>
#include <cmath>

namespace stage {

namespace {

void showPicture(Node& node, const std::string& name) {
    SpriteFrame* frame = frames().find(name);
    // Put back after the sprite gets its picture, so the change leaves the anchor as it was.
    const Point anchor = node.getAnchorPoint();
    if (auto* sprite = dynamic_cast<Sprite*>(&node)) {
        frame ? sprite->initWithFrame(frame) : sprite->initWithFile(name);
        sprite->setAnchorPoint(anchor);
    } else if (auto* nine = dynamic_cast<NineSlice*>(&node)) {
        frame ? nine->setFrame(frame) : nine->setFile(name);
    }
}

void apply(Node& node, const Track& track, float time) {
    const auto [x, y, z] = track.valueAt(time);
    switch (track.property) {
        case Track::Position: return node.setPosition(x, y);
        case Track::Scale: return node.setScaleX(x), node.setScaleY(y);
        case Track::Rotation: return node.setRotation(x);
        case Track::Opacity: return node.setOpacity(int(std::lround(x)));
        case Track::Tint: return node.setColor({uint8_t(std::lround(x)), uint8_t(std::lround(y)), uint8_t(std::lround(z))});
        case Track::Visible:    // the hook of a shown screen may run the very timeline that shows it
            if (node.isVisible() != (x != 0)) node.setVisible(x != 0);
            return;
        case Track::File: return showPicture(node, track.keys[track.keyAt(time)].file);
    }
}

// Whether anything happened between two moments. What has come to its last key is left to others.
bool moved(const Track& track, float before, float now) {
    // A gliding track is applied once more when it passes its last key: with that key at 1.0, a
    // step from 0.9 to 1.1 still sets the final value, a step from 1.1 on doesn't.
    return track.jumps() ? track.keyAt(before) != track.keyAt(now) : before < track.keys.back().time;
}

}    // namespace

TimelinePlayer::TimelinePlayer(Node* root, std::shared_ptr<const std::vector<Timeline>> timelines)
    : root_(root), timelines_(std::move(timelines)) {}

const Timeline* TimelinePlayer::find(const std::string& name) const {
    const auto found = std::ranges::find(*timelines_, name, &Timeline::name);
    return found == timelines_->end() ? nullptr : &*found;
}

const std::string& TimelinePlayer::running() const {
    static const std::string none;
    return running_ ? running_->name : none;
}

bool TimelinePlayer::run(const std::string& name) { return run(find(name), name); }
bool TimelinePlayer::run(int number) {
    return number >= 0 && number < int(timelines_->size()) ? run(&(*timelines_)[size_t(number)], "") : run(nullptr, "");
}

bool TimelinePlayer::run(const Timeline* timeline, const std::string& name) {
    const Ref<Node> root = root_.get();
    if (!root) return false;
    // An address of its own, since CallKey(this) belongs to tick(): the report of a missing
    // timeline leaves a running one undisturbed.
    const CallKey missing(&lastCompleted_);
    if (!timeline) {
        root->scheduleCall(missing, Callback<float>(this, [name](TimelinePlayer* p) { p->report(name); }), {.repeat = 0});
        return false;
    }
    root->unscheduleCall(missing);
    root->unscheduleCall(CallKey(this));    // a pause of the root holds for what it had before
    root->scheduleCall(CallKey(this), Callback<float>(this, &TimelinePlayer::tick), {});
    ++turn_;
    begin(*timeline, 0);
    return true;
}

void TimelinePlayer::stop() {
    ++turn_;
    // tick() finds nothing running on its next call and takes itself off the root.
    running_ = nullptr;
}

void TimelinePlayer::setRootNode(Node* node) {
    const Ref<Node> before = root_.get();
    if (before == node || !node) return;
    if (before) before->unscheduleCall(CallKey(this));
    root_ = node;
    if (running_) node->scheduleCall(CallKey(this), Callback<float>(this, &TimelinePlayer::tick), {});
}

void TimelinePlayer::bind(int target, Node* node) {
    if (size_t(target) >= targets_.size()) targets_.resize(size_t(target) + 1);
    targets_[size_t(target)].node = node;
}

void TimelinePlayer::begin(const Timeline& timeline, float time) {
    running_ = &timeline;
    time_ = time;
    // A node whose count has changed since is passed over by show() until the next begin().
    for (Target& t : targets_)
        if (t.node) t.stops = t.node->actionStops();
    show(-1, time);
}

// A negative `before`: everything. Hooks that run meanwhile may start another timeline.
void TimelinePlayer::show(float before, float now) {
    const Timeline* timeline = running_;
    const uint32_t turn = turn_;
    for (const Track& track : timeline->tracks) {
        if (size_t(track.target) >= targets_.size()) continue;
        const Target& target = targets_[size_t(track.target)];
        const Ref<Node> node = target.node.get();
        if (!node || target.stops != node->actionStops() || (before >= 0 && !moved(track, before, now))) continue;
        apply(*node, track, now);
        if (turn != turn_) return;
    }
}

void TimelinePlayer::tick(float dt) {
    const uint32_t turn = turn_;
    if (running_) {
        // The clipped time makes the last values exact, while time_ keeps the surplus for the end
        // check below.
        const float before = std::exchange(time_, time_ + dt);
        show(before, std::min(time_, running_->length));
    }
    while (turn == turn_ && running_ && time_ >= running_->length - frameRounding) {
        const Timeline& ended = *running_;
        const float over = std::max(0.f, time_ - ended.length);
        // The successor begins before the report, so a listener that calls run() replaces it. A
        // length of 1.0 reached at 1.05 starts it at 0.05, and a frame longer than several lengths
        // goes through the loop several times.
        running_ = nullptr;
        if (!ended.next.empty()) begin(*find(ended.next), over);
        report(ended.name);
        if (ended.length <= frameRounding) break;    // a circle without length takes one turn a frame
    }
    if (const Ref<Node> root = root_.get(); root && !running_) root->unscheduleCall(CallKey(this));
}

// Either listener may start, replace or remove anything. A completion that the delegate sets is for what comes next.
void TimelinePlayer::report(const std::string& name) {
    const std::string ended = lastCompleted_ = name;
    // Copied before the delegate runs, which may replace it; if the delegate clears it, nothing is
    // called.
    const Callback<> completion = completion_;
    delegate_(ended);
    if (completion_) completion();
}

}    // namespace stage
