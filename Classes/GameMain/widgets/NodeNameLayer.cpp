/*
 * Supplies what screens share: removal of layers after hiding, blanking of labels, lookup of nodes
 * by name and touch priorities for menus. Hiding a layer marked for deletion puts it on a shared
 * list, which deleteHidden empties later, so a layer is not destroyed in the middle of its own
 * call. Showing, hiding, entering and leaving walk the tree below a layer and switch its labels
 * between blank and readable. Class names are kept in a table beside the nodes, keyed by address
 * and checked against a weak reference.
 */
#include "Classes/GameMain/widgets/NodeNameLayer.h"

#include "Classes/Core/role/Role.h"
#include "stage/Label.h"
#include "stage/Menu.h"
#include "stage/Timeline.h"

#include <algorithm>

using stage::Node;

// ---- Deleting what is hidden

bool AutoCleanLayer::bClearPNG = false;

namespace {

std::vector<Weak<AutoCleanLayer>>& hiddenLayers() {
    static auto& list = *new std::vector<Weak<AutoCleanLayer>>;
    return list;
}

struct Named {
    Weak<Node> node;
    std::string className;
};
std::unordered_map<const Node*, Named>& classNames() {    // a dead node may have left its address to another one
    static auto& all = *new std::unordered_map<const Node*, Named>;
    return all;
}

// A guide value of 11 still belongs to the tutorial; 12 counts as passed.
constexpr int lastRookieGroup = 11;

}    // namespace

void AutoCleanLayer::setVisible(bool on) {
    Layer::setVisible(on);
    if (!m_bDelByHide) return;
    // Taking the layer off first keeps it from being listed twice when it is hidden again, and
    // rescues it when it is shown before the next deletion.
    std::erase_if(hiddenLayers(), [this](const auto& layer) { return !layer || layer == this; });
    if (!on) hiddenLayers().emplace_back(this);
}

void AutoCleanLayer::cleanup() {
    Layer::cleanup();
    if (auto* player = stage::timelineOf(this)) {
        // The timeline loses its callbacks here, so it can't call into a layer that has been taken
        // down.
        player->setDelegate({});
        player->setCompletion({});
    }
}

void AutoCleanLayer::deleteHidden() {
    // The list is emptied before the loop. Layers hidden during a removal go to the new list and
    // wait for the next call, and the loop isn't disturbed.
    for (const auto& layer : std::exchange(hiddenLayers(), {})) {
        if (!layer) continue;
        layer->removeFromParent();
        bClearPNG = true;
    }
}

// ---- Names and texts

NodeNameLayer::NodeNameLayer() = default;    // not in each screen's own code
NodeNameLayer::~NodeNameLayer() = default;

void NodeNameLayer::setVisible(bool on) {
    AutoCleanLayer::setVisible(on);
    if (!on) return backupString(this);
    restoreString(this);
    enableGuide();
}

void NodeNameLayer::onEnterTransitionDidFinish() {
    AutoCleanLayer::onEnterTransitionDidFinish();
    // The visible flag may have been set before the layer entered, so the labels are brought in
    // line with what is really shown.
    if (isShown()) restoreString(this);
    else backupString(this);
}

void NodeNameLayer::onExit() {
    backupString(this);
    AutoCleanLayer::onExit();
}

void NodeNameLayer::backupString(Node* node) {
    if (auto* label = dynamic_cast<stage::Label*>(node)) label->setBlank(true);
    for (const auto& child : node->getChildren()) {
        // A nested layer is called through its own virtual method, so its override decides about
        // the nodes below it.
        if (auto* inner = dynamic_cast<NodeNameLayer*>(child.get())) inner->backupString(inner);
        else backupString(child.get());
    }
}

void NodeNameLayer::restoreString(Node* node) {
    if (auto* label = dynamic_cast<stage::Label*>(node)) label->setBlank(false);
    for (const auto& child : node->getChildren()) {
        if (auto* inner = dynamic_cast<NodeNameLayer*>(child.get())) inner->restoreString(inner);
        else restoreString(child.get());
    }
}

void NodeNameLayer::insertClassName(Node* node, const std::string& className) {
    static size_t sweepAt = 0;    // the dead go whenever the names have doubled
    auto& names = classNames();
    // After a sweep that leaves 100 names the next one comes at 200, which keeps the cost per
    // insertion low however many there are.
    if (names.size() >= sweepAt) {
        std::erase_if(names, [](const auto& entry) { return !entry.second.node; });
        sweepAt = 2 * names.size();
    }
    if (node) names[node] = {node, className};
}

std::string NodeNameLayer::classNameOf(const Node* node) {
    const auto at = classNames().find(node);
    // The entry may belong to a dead node whose address is in use again; such a name isn't handed
    // out.
    return at != classNames().end() && at->second.node ? at->second.className : std::string();
}

Node* NodeNameLayer::getNodeByName(Node* root, const std::string& name, int& count) {
    if (!root) return nullptr;
    if (auto* layer = dynamic_cast<NodeNameLayer*>(root)) {
        const auto at = layer->m_MapNode.find(name);
        // The count is shared by the whole recursion and falls with each living match: with 2, the
        // first match lowers it to 1 and the search goes on, the second is returned. Callers need
        // a fresh count for each search.
        if (at != layer->m_MapNode.end() && at->second && --count <= 0) return at->second.get();
    }
    for (const auto& child : root->getChildren())
        if (Node* found = getNodeByName(child.get(), name, count)) return found;
    return nullptr;
}

void NodeNameLayer::setMenuChildrenTouchPriority(Node* node, int priority) {
    if (!node) return;
    // The search starts at the children, so a menu passed in as the node keeps its own priority.
    for (const auto& child : node->getChildren()) {
        if (auto* menu = dynamic_cast<stage::Menu*>(child.get())) menu->setTouchPriority(priority);
        else setMenuChildrenTouchPriority(child.get(), priority);
    }
}

// ---- Tutorial. kit/Guide/steps.cpp defines the other two functions.

bool NodeNameLayer::isGuidePass() const { return Role::self()->GetRoleValue(RV_GUIDE) > lastRookieGroup; }
