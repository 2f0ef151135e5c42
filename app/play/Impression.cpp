/*
 * Decides whether an action had an effect that a player could notice, by comparing snapshots of
 * the running scene. A snapshot maps a path, hashed from child numbers on the way down from the
 * scene, to a hash of what the visible node there shows. Two snapshots differ in the paths that
 * only one of them has, or whose looks are unequal. changesNothing also watches the count sent on
 * the game's line and the scene itself, and at the end looks on for a while without acting, to
 * sort out what moves by itself.
 */
#include "app/play/Impression.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "platform/Driver.h"
#include "platform/Phone.h"
#include "stage/Director.h"
#include "stage/Label.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"

#include <set>

using namespace play;
using stage::Node;

namespace {

// The fold runs from left to right and each step feeds the next, so the order of the values
// counts: x 3, y 5 hashes unlike x 5, y 3.
template<class... A> uint64_t mixed(uint64_t seed, const A&... values) {
    ((seed = (seed ^ std::hash<A>()(values)) * 0x9e3779b97f4a7c15u, seed ^= seed >> 29), ...);
    return seed;
}

// A point is less than anybody sees. Figures always move a little.
uint64_t lookOf(const Node& node) {
    const Point at = node.getPosition();
    // The casts and the division drop small changes: scales 1.00 and 1.01 both give 50, so a
    // slight pulse is no difference.
    uint64_t look = mixed(1, int(at.x), int(at.y), int(node.getScaleX() * 50), node.getOpacity() / 16);
    if (const auto* text = dynamic_cast<const stage::TextNode*>(&node)) look = mixed(look, text->getString());
    if (const auto* picture = dynamic_cast<const stage::Sprite*>(&node))
        look = mixed(look, picture->getTexture(), int(picture->getTextureRect().origin.x),
                     int(picture->getTextureRect().origin.y), picture->isGrey());
    if (const auto* figure = dynamic_cast<const stage::SkeletonNode*>(&node)) look = mixed(look, figure->currentAnimation());
    return look;
}

void look(const Node& node, uint64_t path, Impression& seen) {
    if (!node.isVisible()) return;
    seen[path] = lookOf(node);
    uint64_t number = 0;
    // Hidden children use up a number too, though look() leaves them out. Hiding one therefore
    // doesn't shift the paths of its later siblings, which would otherwise all count as changed.
    for (const auto& child : node.getChildren()) look(*child, mixed(path, ++number), seen);
}

// Both directions are needed: the first finds what vanished or looks different, the second what is
// new in b.
std::set<uint64_t> differences(const Impression& a, const Impression& b) {
    std::set<uint64_t> paths;
    const auto compare = [&paths](const Impression& one, const Impression& other) {
        for (const auto& [path, look] : one)
            if (const auto found = other.find(path); found == other.end() || found->second != look) paths.insert(path);
    };
    compare(a, b);
    compare(b, a);
    return paths;
}

}    // namespace

// Without the ring that follows each finger: it is a skeleton above all.
Impression play::impression() {
    Impression seen;
    uint64_t number = 0;
    // Skeletons directly under the scene don't use up a number, so the paths of the other layers
    // stay the same while such a figure comes and goes.
    for (const auto& child : stage::director().running()->getChildren())
        if (!dynamic_cast<const stage::SkeletonNode*>(child.get())) look(*child, ++number, seen);
    return seen;
}

bool play::changesNothing(const std::function<void()>& act) {
    constexpr float aWhile = 1, untilNoticesAreGone = 4, betweenLooks = 0.3f;
    constexpr int looks = 5;                 // a sign that bobs may be back where it was at any one of them
    constexpr size_t mostThatMoves = 100;    // by itself: the city behind a dialog has dozens
    const uint64_t sent = ClientNetwork::traffic(SOCKET_GAME).sent;
    const stage::Scene* scene = stage::director().running();
    const Impression before = impression();
    act();    // a notice stands there for a while, and leaves
    std::set<uint64_t> changed = differences(before, impression());
    wait(aWhile);
    if (ClientNetwork::traffic(SOCKET_GAME).sent != sent || stage::director().running() != scene) return false;
    changed.merge(differences(before, impression()));
    if (changed.size() > mostThatMoves) return false;
    if (changed.empty()) return true;
    // A notice still standing in the next snapshot would leave during the looks and pass for
    // something that moves by itself.
    wait(untilNoticesAreGone);
    const Impression later = impression();
    std::set<uint64_t> moving;
    for (int i = 0; i < looks; ++i) {
        wait(betweenLooks);
        moving.merge(differences(later, impression()));
    }
    // Both sets are sorted, as includes needs. Changed {3, 7} within moving {3, 7, 9} gives true;
    // changed {3, 8} gives false, since 8 stood still once the action was over.
    return std::ranges::includes(moving, changed);
}
