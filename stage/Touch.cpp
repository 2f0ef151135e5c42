/*
 * Hands touches to registered handlers and keeps track of who claimed which finger. A new finger
 * asks handlers in order of priority and drawing until one that swallows claims it; movement, end
 * and cancellation then reach the claimers alone. Locks and a skipped second tap act when a finger
 * comes down, and a new lock that holds cancels the fingers already there. A call to a handler may
 * add or remove handlers and touches, so the code works on copies and looks things up again
 * afterwards. Handlers, fingers and locks live in two shared states that reset() clears.
 */
#include "stage/Touch.h"

#include "stage/Director.h"
#include "stage/EditBox.h"
#include "stage/Layer.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/SecondTap.h"
#include "stage/scrolling.h"

#include "base/Lookup.h"

#include <algorithm>
#include <limits>

namespace stage {

struct TouchState {
    struct Handler {
        Weak<Node> node;
        int priority;
        bool swallows;
        uint64_t arrival;
    };
    struct UnderWay {
        Touch touch;
        std::vector<Weak<Node>> claimers;
        bool isClaimedBy(const Node* n) const {
            return std::ranges::any_of(claimers, [=](const Weak<Node>& c) { return c == n; });
        }
    };
    std::unordered_map<const Node*, Handler> handlers;    // a dead one may have left its address to another node
    uint64_t arrivals = 0;
    std::vector<UnderWay> touches;    // two fingers at most
    std::vector<UnderWay> ending;     // over, with those who still have to hear it
    Point lifted;                     // where the last finger was
    Point covered;                    // where it was when something came up under it
    double cameUp = -1;

    // An entry whose node has died counts as absent, so add() for a new node at that address
    // starts afresh.
    Handler* find(const Node* node) {
        const auto at = handlers.find(node);
        return at != handlers.end() && at->second.node ? &at->second : nullptr;
    }
    UnderWay* find(int id) {
        const auto at = std::ranges::find_if(touches, [=](const UnderWay& u) { return u.touch.id == id; });
        return at == touches.end() ? nullptr : &*at;
    }
    UnderWay* claimedBy(const Node* handler) {
        // Looks through `ending` too, so a handler removed while others hear of an end still gets
        // its cancellation and no end.
        for (auto* list : {&touches, &ending})
            for (UnderWay& u : *list)
                if (u.isClaimedBy(handler)) return &u;
        return nullptr;
    }
};

namespace {

constexpr size_t fingers = 2;

struct Lock {
    uint32_t id;
    Weak<Node> owner;
    double until;
    bool begun;    // its owner has been on stage
};
struct Locks {
    std::vector<Lock> list;
    std::vector<Weak<Node>> exempt;
    // Raised before use, so the first id is 1 and 0 can mean a lock that holds nothing.
    uint32_t last = 0;
};
Locks& locks() {
    static auto& all = *new Locks;
    return all;
}

// Drops locks that have ended. One whose owner isn't on stage yet doesn't hold so far.
bool locked() {
    bool on = false;
    // Besides dropping locks this marks them: an owner seen on stage sets `begun`, and from then
    // on its absence ends the lock. Before that, absence only keeps it waiting.
    std::erase_if(locks().list, [&](Lock& lock) {
        const Node* owner = lock.owner.get();
        if (!owner || director().now() >= lock.until) return true;
        const bool holds = owner->isOnStage() && owner->isShown();
        if (!holds) return lock.begun;
        on = lock.begun = true;
        return false;
    });
    return on;
}

bool isExempt(const Node* node) {
    for (; node; node = node->getParent())
        for (const auto& root : locks().exempt)
            if (root == node) return true;
    return false;
}

// What a scroll view or another window on something larger doesn't show can't be touched.
bool isCutOff(const Node* node, Point world) {
    for (const Node* around = node->getParent(); around; around = around->getParent()) {
        if (around->isClipping() && !around->isUnder(world)) return true;
        if (const auto* view = dynamic_cast<const ScrollView*>(around); view && !view->viewRect().contains(world)) return true;
    }
    return false;
}

bool mayHear(const Node* node) { return !node->isDeaf() && (!locked() || isExempt(node)); }

using DrawOrder = std::unordered_map<const Node*, size_t>;    // later is higher

void numberInDrawOrder(const Node* node, DrawOrder& order) {
    const auto& children = node->getChildren();
    size_t i = 0;
    // Children below zero are drawn before their parent, so they get lower numbers. A handler with
    // one child at -1 and one at 0, both handlers, gives 0 to the first, 1 to itself and 2 to the
    // last. Needs children sorted by z order.
    for (; i < children.size() && children[i]->getZOrder() < 0; ++i) numberInDrawOrder(children[i].get(), order);
    if (dynamic_cast<const TouchHandler*>(node)) order.emplace(node, order.size());
    for (; i < children.size(); ++i) numberInDrawOrder(children[i].get(), order);
}

// By priority, then what is drawn on top, then who came first. One that isn't in the scene counts as drawn first.
std::vector<Weak<Node>> inOrderOfAsking(TouchState& s) {
    DrawOrder order;
    if (const Scene* scene = director().running()) numberInDrawOrder(scene, order);
    std::erase_if(s.handlers, [](const auto& entry) { return !entry.second.node; });
    std::map<std::tuple<int, int64_t, uint64_t>, Weak<Node>> ranked;
    // The map sorts upwards, so the draw number is negated: 5 becomes -5 and comes before -2.
    // Arrival is different for each handler, which keeps equal ones from overwriting each other.
    for (const auto& [node, h] : s.handlers) ranked[{h.priority, -int64_t(valueIn(order, node)), h.arrival}] = h.node;
    std::vector<Weak<Node>> list;
    for (const auto& [rank, node] : ranked) list.push_back(node);
    return list;
}

TouchState& touchState() {
    static auto& state = *new TouchState;
    return state;
}

}    // namespace

TouchDispatcher& touches() {
    static auto& one = *new TouchDispatcher;
    return one;
}

TouchState& TouchDispatcher::state() const { return touchState(); }

void TouchDispatcher::add(Node* handler, int priority, bool swallows) {
    if (!handler || !dynamic_cast<TouchHandler*>(handler)) return;
    if (auto* known = state().find(handler)) known->priority = priority, known->swallows = swallows;
    else state().handlers[handler] = {handler, priority, swallows, ++state().arrivals};
}

// A touch that it has claimed ends for it.
void TouchDispatcher::remove(Node* handler) {
    const Ref<Node> held(handler);
    state().handlers.erase(handler);
    // One handler may have claimed several fingers. It is struck off before it is told, or the
    // loop would find the same touch again.
    while (TouchState::UnderWay* claimed = state().claimedBy(handler)) {
        std::erase(claimed->claimers, handler);
        Touch touch = claimed->touch;
        dynamic_cast<TouchHandler*>(handler)->ccTouchCancelled(touch);
    }
}

bool TouchDispatcher::has(const Node* handler) const { return handler && state().find(handler); }

void TouchDispatcher::setPriority(Node* handler, int priority) {
    if (auto* known = state().find(handler)) known->priority = priority;
}
void TouchDispatcher::setSwallows(Node* handler, bool swallows) {
    if (auto* known = state().find(handler)) known->swallows = swallows;
}

void TouchDispatcher::began(int id, Point world) {
    TouchState& s = state();
    if (s.find(id) || s.touches.size() >= fingers) return;
    // Just after something came up, a finger within 60 of where the last one was lifted is
    // ignored; one at a distance of 80 is heard.
    if (constexpr float fingertip = 60; isSecondTapSkipped() && length(world - s.covered) < fingertip) return;
    keyboard().touched(world);
    // Recorded before anyone is asked, so a handler can cancel this very touch from inside its
    // call.
    s.touches.push_back({{id, world, world, world}, {}});

    for (const Weak<Node>& asked : inOrderOfAsking(s)) {
        const Ref<Node> node = asked.get();
        if (!node || !s.find(node.get()) || !mayHear(node.get()) || isCutOff(node.get(), world)) continue;
        TouchState::UnderWay* current = s.find(id);
        if (!current) return;    // cancelled inside a call
        Touch touch = current->touch;
        if (!dynamic_cast<TouchHandler*>(node.get())->ccTouchBegan(touch)) continue;
        // A call can grow or shrink the vector and the map, which would leave old pointers
        // dangling.
        current = s.find(id);
        const auto* known = s.find(node.get());
        if (!current || !known)
            return dynamic_cast<TouchHandler*>(node.get())->ccTouchCancelled(touch);    // either went meanwhile
        current->claimers.push_back(node.get());
        if (known->swallows) return;
    }
}

void TouchDispatcher::moved(int id, Point world) {
    TouchState& s = state();
    auto* current = s.find(id);
    if (!current) return;
    current->touch.previous = std::exchange(current->touch.location, world);
    // Claimers may be removed during the calls; the loop runs over a copy and asks the present
    // touch about each one.
    const std::vector<Weak<Node>> all = current->claimers;
    for (const Weak<Node>& claimer : all) {
        const Ref<Node> node = claimer.get();
        current = s.find(id);    // a call may end it, for one or for all
        if (!node || !current || !current->isClaimedBy(node.get())) continue;
        Touch touch = current->touch;
        dynamic_cast<TouchHandler*>(node.get())->ccTouchMoved(touch);
    }
}

namespace {

// Tells all that claimed a touch. Meanwhile one of them may cancel it for those behind him, or begin another under its id.
void finish(TouchState& s, const TouchState::UnderWay& touched, void (TouchHandler::*how)(Touch&)) {
    // An index and not a reference, because a nested finish() may make the vector grow. That one
    // removes its own entry again, so this place stays valid.
    const size_t place = s.ending.size();
    s.ending.push_back(touched);
    while (!s.ending[place].claimers.empty()) {
        auto& left = s.ending[place].claimers;
        const Ref<Node> node = left.front().get();
        // Taken out before the call, so a cancellation from inside doesn't tell this handler
        // again.
        left.erase(left.begin());
        Touch touch = touched.touch;
        if (node) (dynamic_cast<TouchHandler*>(node.get())->*how)(touch);
    }
    s.ending.pop_back();
}

}    // namespace

void TouchDispatcher::ended(int id, Point world) {
    TouchState& s = state();
    auto* current = s.find(id);
    if (!current) return;
    current->touch.previous = std::exchange(current->touch.location, world);
    s.lifted = world;
    // The touch leaves the list before anyone hears of its end; a handler can then begin a new one
    // with this id.
    const TouchState::UnderWay last = *current;
    std::erase_if(s.touches, [=](const auto& u) { return u.touch.id == id; });
    finish(s, last, &TouchHandler::ccTouchEnded);
}

void TouchDispatcher::cancelled(int id) {
    TouchState& s = state();
    auto* current = s.find(id);
    // Not under way, so it may be ending: the newest such entry is taken.
    for (size_t i = s.ending.size(); !current && i-- > 0;)
        if (s.ending[i].touch.id == id) current = &s.ending[i];
    if (!current) return;
    // Takes the claimers away from the entry. An outer finish() then finds none left and stops,
    // and those who had not yet heard the end get the cancellation.
    const TouchState::UnderWay last{current->touch, std::exchange(current->claimers, {})};
    std::erase_if(s.touches, [=](const auto& u) { return u.touch.id == id; });
    finish(s, last, &TouchHandler::ccTouchCancelled);
}

void TouchDispatcher::cancelAll() {
    while (!state().touches.empty()) cancelled(state().touches.front().touch.id);
}

void TouchDispatcher::tap(int id, Point world) {
    began(id, world);
    ended(id, world);
}

void skipSecondTap() {
    touchState().covered = touchState().lifted;
    touchState().cameUp = director().now();
}
bool isSecondTapSkipped() {
    // With 10.0 as the moment, 10.3 still skips and 10.5 no longer does. A clock that starts again
    // makes the difference negative, which skips nothing.
    const double since = director().now() - touchState().cameUp;    // a new stage counts from 0 again
    return since >= 0 && since < 0.5;
}

std::vector<Node*> TouchDispatcher::claimers(int id) const {
    std::vector<Node*> living;
    if (const auto* current = state().find(id))
        for (const auto& claimer : current->claimers)
            if (claimer) living.push_back(claimer.get());
    return living;
}

void TouchDispatcher::reset() {
    state() = {};
    locks() = {};
}

// ---- Without a finger

// Menus take no more than their buttons, and other layers no more than their size; a mask without one takes all.
static bool liesOver(const Node& node, Point world) {
    return !dynamic_cast<const Menu*>(&node) && (node.getContentSize().width <= 0 || node.isUnder(world));
}

ScrollView* listUnder(Point world) {
    TouchState& s = touchState();
    if (!s.touches.empty()) return nullptr;    // a finger moves things already
    for (const Weak<Node>& asked : inOrderOfAsking(s)) {
        Node* node = asked.get();
        if (!node->isShown() || !mayHear(node) || isCutOff(node, world)) continue;
        if (auto* list = dynamic_cast<ScrollView*>(node)) {
            // A horizontal list, or a point outside the view, doesn't end the search even if that
            // list swallows touches.
            if (list->getDirection() != ScrollView::Horizontal && list->viewRect().contains(world)) return list;
        } else if (s.find(node)->swallows && liesOver(*node, world)) {
            return nullptr;
        }
    }
    return nullptr;
}

// ---- Locks

TouchLock::TouchLock(Node* owner, float limit) : id_(++locks().last) {
    locks().list.push_back({id_, owner, limit > 0 ? director().now() + limit : std::numeric_limits<double>::infinity(), false});
    // An owner not yet on stage doesn't lock so far, and then fingers already down go on unless
    // another lock holds.
    if (locked()) touches().cancelAll();
}

TouchLock::TouchLock(TouchLock&& o) noexcept : id_(std::exchange(o.id_, 0)) {}

TouchLock& TouchLock::operator=(TouchLock&& o) noexcept {
    if (this == &o) return *this;
    // Its own lock has to go first; overwriting the id would leave it in the list with nobody to
    // release it.
    release();
    id_ = std::exchange(o.id_, 0);
    return *this;
}

TouchLock::~TouchLock() { release(); }

void TouchLock::release() {
    std::erase_if(locks().list, [id = std::exchange(id_, 0)](const Lock& l) { return l.id == id; });
}

bool TouchLock::isOn() const {
    // Called for its clearing of ended locks. A lock that waits for its owner to come on stage
    // counts as on.
    locked();
    return id_ != 0 && std::ranges::any_of(locks().list, [this](const Lock& l) { return l.id == id_; });
}

bool TouchLock::any() { return locked(); }
void TouchLock::endAll() { locks().list.clear(); }

void TouchLock::exempt(Node* root) {
    std::erase_if(locks().exempt, [](const Weak<Node>& w) { return !w; });
    locks().exempt.emplace_back(root);
}

}    // namespace stage
