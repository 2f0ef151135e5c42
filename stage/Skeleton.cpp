/*
 * Plays named timelines on numbered tracks and draws the parts that result. A Lane holds the entry
 * that plays, the one it came from and a queue; tick() reports ends of earlier frames, advances
 * the lanes, and lets show() rebuild the pose and place the parts. boundingBox() and draw() read
 * only the placed parts, so a new animation shows after the next tick() or applyNow(). init() must
 * succeed first, since playing, measuring and drawing use its data without a check.
 */
#include "stage/Skeleton.h"

#include "base/Lookup.h"
#include "stage/Canvas.h"
#include "stage/Scheduler.h"
#include "stage/SkeletonData.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

namespace stage {

namespace {

// On the heap and never freed, so that a node destroyed while the program shuts down can still
// count itself out.
std::map<int, int>& living() {
    static auto& counts = *new std::map<int, int>;
    return counts;
}

struct Entry {
    std::string name;
    const Timeline* animation = nullptr;
    bool loop = false;
    float delay = 0;
    float time = 0, passed = 0;    // within the loop, and since the start
    bool ended = false;

    float length() const { return animation ? animation->length : 0; }
    void show(Pose& pose) const {
        if (animation) apply(*animation, time, pose);
    }
};

struct Lane {
    Entry now, before;
    float mixed = 0, mixTime = 0;    // how far it has gone from the one before to this one
    std::deque<Entry> queue;
    bool used = false;
};

}    // namespace

struct SkeletonNode::State {
    struct End {
        int track;
        std::string animation;
        uint32_t turn;
    };

    std::shared_ptr<SkeletonData> data;
    int id = 0;
    std::map<int, Lane> lanes;
    std::map<std::pair<std::string, std::string>, float> mixes;
    Pose pose;
    std::vector<PlacedPart> placed;    // of the pose
    std::vector<End> ends;             // not yet reported
    uint32_t turn = 0;                 // counts frames
    Callback<int, const std::string&> completion;

    // Keeps the name asked for even when the timeline is null: mixes are looked up by it and ends
    // report it.
    Entry entry(const std::string& name, bool loop, float delay) const { return {name, data->rig->find(name), loop, delay}; }

    // Brings in an entry that is already "over" seconds old, so that time past the previous end
    // isn't lost. The mix is looked up before the exchange, while lane.now is still the entry
    // being left; the first entry of a lane has no mix.
    void start(int track, Entry next, float over) {
        Lane& lane = lanes[track];
        const auto mix = mixes.find({lane.now.name, next.name});
        lane.mixTime = lane.used && mix != mixes.end() ? mix->second : 0;
        lane.mixed = 0;
        lane.before = std::exchange(lane.now, std::move(next));
        lane.used = true;
        // An entry without length ends here and isn't advanced: if it looped, it would never leave
        // the while loop in advance(). What is queued behind it follows at a later advance.
        if (lane.now.length() <= frameRounding) finish(track, lane);
        else advance(track, lane, over);
    }

    void finish(int track, Lane& lane) {
        lane.now.ended = true;
        ends.push_back({track, lane.now.name, turn});
    }

    void advance(int track, Lane& lane, float dt) {
        lane.mixed += dt;
        // The entry being left keeps moving while it fades. Without the check on length, fmod by 0
        // would give no number.
        if (Entry& b = lane.before; !b.ended && b.length() > frameRounding)
            b.time = b.loop ? std::fmod(b.time + dt, b.length()) : b.time + dt;
        Entry& now = lane.now;
        now.passed += dt;
        if (!now.ended) {
            now.time += dt;
            // One long step may pass several ends, and each is recorded: a loop of length 1 at
            // time 2.25 with nothing queued reports two and goes on at 0.25.
            while (now.time >= now.length() - frameRounding && !now.ended) {
                if (!now.loop) {
                    finish(track, lane);
                } else {
                    ends.push_back({track, now.name, turn});
                    now.time = std::max(0.f, now.time - now.length());
                    // Whatever is queued without delay waits for the end of the current loop. The
                    // return is needed because "now" refers to lane.now, which next() has just
                    // replaced and advanced.
                    if (!lane.queue.empty() && lane.queue.front().delay <= 0) return next(track, lane, now.time);
                }
            }
        }
        if (lane.queue.empty()) return;
        const float delay = lane.queue.front().delay;
        // A delay counts from the start of the current entry, ended or not: with a delay of 1 and
        // 1.1 seconds passed, the next one begins 0.1 in. Without a delay the current one must
        // have ended.
        if (delay > 0 ? now.passed >= delay - frameRounding : now.ended)
            next(track, lane, delay > 0 ? now.passed - delay : std::max(0.f, now.time - now.length()));
    }

    void next(int track, Lane& lane, float over) {
        Entry entry = std::move(lane.queue.front());
        lane.queue.pop_front();
        start(track, std::move(entry), std::max(0.f, over));
    }

    void show() {
        // Each frame starts again from the setup pose. With no lane in use the old pose stays,
        // which is how clearTracks() leaves the parts in place.
        if (std::ranges::any_of(lanes, [](const auto& l) { return l.second.used; })) pose = data->rig->setup;
        for (const auto& [track, lane] : lanes) {
            if (!lane.used) continue;
            // Also true for a mixTime of 0, so the division below never meets it. Otherwise both
            // entries start from the pose of the lower tracks, and 0.05 of 0.2 seconds gives a
            // share of 0.25.
            if (lane.mixed >= lane.mixTime) {
                lane.now.show(pose);
                continue;
            }
            Pose next = pose;
            lane.before.show(pose);
            lane.now.show(next);
            blend(pose, next, lane.mixed / lane.mixTime);
        }
        placed = place(*data->rig, pose);
    }
};

SkeletonNode::SkeletonNode() : state_(std::make_unique<State>()) {}

SkeletonNode::~SkeletonNode() {
    if (state_->data) --living()[state_->id];
}

SkeletonNode* SkeletonNode::create(const std::string& skeletonFile, const std::string& atlasFile, float scale, int id) {
    return create(readSkeleton(skeletonFile, atlasFile, scale), id);
}

SkeletonNode* SkeletonNode::create(const std::shared_ptr<SkeletonData>& data, int id) {
    return stage::create<SkeletonNode>(data, id);
}

bool SkeletonNode::init(const std::shared_ptr<SkeletonData>& data, int id) {
    // Refusing a second init keeps living() right: one up here, one down in the destructor, under
    // the same id.
    if (!data || state_->data) return false;
    state_->data = data;
    state_->id = id;
    ++living()[id];
    setToSetupPose();
    return Node::init();
}

int SkeletonNode::getSpineRefCount(int id) { return valueIn(living(), id); }

bool SkeletonNode::setAnimation(int track, const std::string& name, bool loop) {
    State& s = *state_;
    // Must come before start(), which may record a new end for an entry without length; that one
    // has to stay.
    std::erase_if(s.ends, [=](const State::End& e) { return e.track == track; });
    s.lanes[track].queue.clear();
    s.start(track, s.entry(name, loop, 0), 0);
    return hasAnimation(name);
}

bool SkeletonNode::addAnimation(int track, const std::string& name, bool loop, float delay) {
    Lane& lane = state_->lanes[track];
    // With nothing to wait for, the entry starts at once and the delay has no effect.
    if (!lane.used) return setAnimation(track, name, loop);
    lane.queue.push_back(state_->entry(name, loop, delay));
    return hasAnimation(name);
}

bool SkeletonNode::hasAnimation(const std::string& name) const { return state_->data->rig->find(name); }

std::vector<std::string> SkeletonNode::animationNames() const {
    std::vector<std::string> names;
    for (const Timeline& animation : state_->data->rig->animations) names.push_back(animation.name);
    return names;
}

float SkeletonNode::getDuration(const std::string& name) const {
    const Timeline* animation = state_->data->rig->find(name);
    return animation ? animation->length : 0;
}

void SkeletonNode::setMix(const std::string& from, const std::string& to, float seconds) { state_->mixes[{from, to}] = seconds; }

void SkeletonNode::clearTracks() {
    state_->lanes.clear();
    state_->ends.clear();
}

void SkeletonNode::setToSetupPose() {
    state_->pose = state_->data->rig->setup;
    state_->placed = place(*state_->data->rig, state_->pose);
}

void SkeletonNode::applyNow() { state_->show(); }

const std::string& SkeletonNode::currentAnimation(int track) const {
    static const std::string none;
    const auto lane = state_->lanes.find(track);
    return lane == state_->lanes.end() ? none : lane->second.now.name;
}

void SkeletonNode::setCompletion(const Callback<int, const std::string&>& c) { state_->completion = c; }

void SkeletonNode::onEnter() {
    schedule(&SkeletonNode::tick);    // again after each clean-up
    Node::onEnter();
}

void SkeletonNode::tick(float dt) {
    if (frozen_) return;
    State& s = *state_;
    ++s.turn;
    // An end recorded during this tick has the current turn and waits for the next one. So a
    // completion that keeps starting an animation without length can't hold this loop forever.
    while (!s.ends.empty() && s.ends.front().turn < s.turn) {    // each may start others, or remove this node
        // The end is copied and taken out, and the completion copied, before the call: it may
        // change the list through setAnimation() or clearTracks(), or set another completion.
        const State::End end = s.ends.front();
        s.ends.erase(s.ends.begin());
        const auto completion = s.completion;
        completion(end.track, end.animation);
    }
    for (auto& [track, lane] : s.lanes)
        if (lane.used) s.advance(track, lane, dt * timeScale_);
    s.show();
}

// ---- Look

Transform SkeletonNode::outer() const {
    const float scale = state_->data->scale;
    return {scale, 0, 0, scale, 0, 0};
}

Rect SkeletonNode::boundingBox() const {
    const Transform out = outer().inside(nodeToParentTransform());
    Rect box;
    const SkeletonData& data = *state_->data;
    for (size_t i = 0; i < state_->placed.size(); ++i) {
        const PlacedPart& part = state_->placed[i];
        if (part.picture < 0) continue;
        const Rect r = part.transform.inside(out).apply(data.rectOf(i, *data.pictures[size_t(part.picture)]));
        const Point low{std::min(box.origin.x, r.origin.x), std::min(box.origin.y, r.origin.y)};
        const Point high{std::max(box.right(), r.right()), std::max(box.top(), r.top())};
        // An empty box is replaced, not joined. Joined, it would pull in the parent's origin, and
        // a lone part from (10, 10) to (20, 20) would give a box from (0, 0).
        box = box.size == Size{} ? r : Rect{low, {high.x - low.x, high.y - low.y}};
    }
    return box.size == Size{} ? Rect{getPosition(), {}} : box;
}

static void drawFrame(Canvas& canvas, const SpriteFrame& frame, const Rect& rect, const Tint& look, Blend blend) {
    const auto corner = [&](float x, float y) {
        const Point at = rect.origin + Point{x * rect.size.width, y * rect.size.height};
        return Vertex{at, texelOf(frame.rect, frame.rotated, {x, y}), look};
    };
    const Vertex corners[] = {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 0), corner(1, 1), corner(0, 1)};
    canvas.triangles(frame.texture.get(), corners, blend);
}

void SkeletonNode::draw(Canvas& canvas) {
    // Taken before the loop, which overwrites canvas.transform for each part.
    const Transform own = outer().inside(canvas.transform);
    const Color color = displayedColor();
    const int opacity = displayedOpacity();
    if (opacity == 0) return;
    const SkeletonData& data = *state_->data;
    for (size_t i = 0; i < state_->placed.size(); ++i) {
        const PlacedPart& part = state_->placed[i];
        if (part.picture < 0) continue;
        canvas.transform = part.transform.inside(own);
        const auto share = [&](size_t n, uint8_t whole) { return uint8_t(part.tint[n] * whole); };
        Tint look{{share(0, color.r), share(1, color.g), share(2, color.b)}, int(float(opacity) * part.opacity)};
        const SpriteFrame& frame = *data.pictures[size_t(part.picture)];
        const Rect rect = data.rectOf(i, frame);
        drawFrame(canvas, frame, rect, look, data.rig->parts[i].blend);
        if (!lit_) continue;
        // Multiplied before dividing, as 2 / 3 in whole numbers is 0; 255 becomes 170.
        look.opacity = look.opacity * 2 / 3;
        drawFrame(canvas, frame, rect, look, Blend::Additive);
    }
}

}    // namespace stage
