/*
 * Lists the classes that layouts name, builds their node trees and ties each tree to its C++
 * object. A ScreenClass enters one shared list when it is constructed; read() runs the layout
 * reader with a loader that creates the class's own node. Names from the layout come in through
 * onAssignMember, onResolveSelector and onCustomProperty, and onNodeLoaded closes the sequence by
 * checking the bindings and calling loaded(). Clicks, replies, local messages and dots are then
 * served from the rows of one Spec, which all objects of a class share.
 */
#include "Classes/GameMain/widgets/Screen.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/TouchMaskLayer.h"
#include "base/Machine.h"

#include <algorithm>

// ---- Classes

static std::vector<const ScreenClass*>& classes() {
    // Created on first use and never freed, because ScreenClass objects are statics of many source
    // files, whose order of construction and destruction isn't fixed between files.
    static auto& list = *new std::vector<const ScreenClass*>;
    return list;
}

ScreenClass::ScreenClass(const char* n, const char* s, int l, Kind k, Node* (*c)(), void (*d)(Spec&),
                         std::initializer_list<const char*> names)
    : name(n), source(s), line(l),
      layoutNames(names.size() ? std::vector<std::string>(names.begin(), names.end()) : std::vector<std::string>{n}), kind_(k),
      create_(c), describe_(d) {
    classes().push_back(this);
}

const std::vector<const ScreenClass*>& ScreenClass::all() { return classes(); }

const ScreenClass* ScreenClass::find(std::string_view layoutName) {
    for (const ScreenClass* c : classes())
        if (std::ranges::find(c->layoutNames, layoutName) != c->layoutNames.end()) return c;
    return nullptr;
}

const Spec& ScreenClass::spec() const {
    // Built on the first request and kept from then on, so pointers to its rows stay good. A class
    // without a describe function, as LAYOUT_CLASS makes them, gets an empty Spec.
    if (!spec_) {
        const auto spec = std::make_shared<Spec>();
        if (describe_) describe_(*spec);
        spec_ = spec;
    }
    return *spec_;
}

std::string ScreenClass::layout() const { return "UI/" + (spec().layoutFile.empty() ? std::string(name) : spec().layoutFile); }

Node* ScreenClass::read() const {
    Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(layout(), makeLoader().get());
    if (root) NodeNameLayer::insertClassName(root, layoutNames.front());    // the tutorial calls it so
    return root;
}

namespace {

template<class Base> class ScreenLoader : public Base {
public:
    explicit ScreenLoader(Node* (*create)()) : create_(create) {}
    Node* createNode() override { return create_(); }

private:
    Node* (*create_)();
};

}    // namespace

Ref<stage::NodeLoader> ScreenClass::makeLoader() const {
    // The kind picks the base loader, and with it the attributes a layout may set; create_ still
    // makes the node itself.
    switch (kind_) {
        case OfMenu: return Ref<stage::NodeLoader>(make<ScreenLoader<MenuLoader>>(create_));
        case OfScrollView: return Ref<stage::NodeLoader>(make<ScreenLoader<stage::ScrollViewLoader>>(create_));
        case OfLabel: return Ref<stage::NodeLoader>(make<ScreenLoader<LabelTTFLoader>>(create_));
        case OfLayer: return Ref<stage::NodeLoader>(make<ScreenLoader<stage::LayerLoader>>(create_));
        default: return Ref<stage::NodeLoader>(make<ScreenLoader<stage::NodeLoader>>(create_));
    }
}

// ---- Members

Binding::Binding(ScreenCore& screen, const char* name, int first, int count, bool numbered)
    : name_(name ? name : ""), first_(first), count_(count), numbered_(numbered) {
    (screen.lastBinding_ ? screen.lastBinding_->next : screen.firstBinding_) = this;
    // The chain follows the order of construction, so the members of a base class come before
    // those of its heir.
    screen.lastBinding_ = this;
}

std::vector<std::string> Binding::names() const {
    if (name_.empty()) return {};
    if (!numbered_) return {name_};
    std::vector<std::string> list;
    for (int i = 0; i < count_; ++i) list.push_back(format(name_.c_str(), first_ + i));
    return list;
}

int Binding::indexOf(const std::string& name) {
    if (name_.empty()) return -1;
    // With a count of 3, nodes of the same name get 0, 1 and 2, as taken grows with each one
    // accepted.
    if (!numbered_) return name != name_ ? -1 : count_ == 1 ? 0 : taken;    // repeated names arrive in layout order
    // Comparing the part before the % first saves formatting every candidate. For "cell%d" with
    // first_ 1 and count_ 3, "cell3" gives index 2, while "cell4" passes the stem but ends at -1.
    const size_t stem = name_.find('%');
    if (name.compare(0, stem, name_, 0, stem) != 0) return -1;    // most names
    for (int i = 0; i < count_; ++i)
        if (name == format(name_.c_str(), first_ + i)) return i;
    return -1;
}

ScreenCore::ScreenCore() : MessageHandlerInterface(ByAttach) {}
ScreenCore::~ScreenCore() = default;

bool ScreenCore::onAssignMember(const std::string& name, Node* node) {
    if (auto* layer = dynamic_cast<NodeNameLayer*>(self())) layer->getMapNode()[name] = node;
    // The loop goes on after a match, so bindings that share a name, say in a base and its heir,
    // are each offered the node.
    for (Binding* b = firstBinding_; b; b = b->next) {
        const int index = b->indexOf(name);
        if (index < 0) continue;
        if (b->take(index, node)) ++b->taken;
        else logError("layout", "%s: the member %s is of another class", classOfScreen().name, name);
    }
    for (const Spec::Dot& dot : spec().dots)
        if (dot.member == name) this->dot(*node, dot.holds);
    return true;
}

// Of two rows the later one counts: an heir's rows come after its base's.
template<class Row, class F> static const Row* lastOf(const std::vector<Row>& rows, F wanted) {
    const auto found = std::find_if(rows.rbegin(), rows.rend(), wanted);
    return found == rows.rend() ? nullptr : &*found;
}

Callback<MenuItem*> ScreenCore::onResolveSelector(const std::string& name, MenuItem*) {
    const Spec::Click* click = lastOf(spec().clicks, [&](const Spec::Click& c) { return c.selector == name; });
    if (!click) return {};
    // The callback keeps a pointer into the Spec's rows, which works because the Spec is neither
    // rebuilt nor changed once it is cached.
    return {self(), [click](Node* n, MenuItem* item) { click->run(n, click->method, item, click->value); }};
}

bool ScreenCore::onCustomProperty(const std::string& name, const std::string& value) {
    // Here the first row with the name wins, unlike clicks and replies, where the last one does.
    for (const Spec::Property& p : spec().properties) {
        if (p.name != name) continue;
        p.run(self(), p.method, value);
        return true;
    }
    return false;
}

void ScreenCore::onNodeLoaded() {
    for (const Binding* b = firstBinding_; b; b = b->next) {
        // A binding without a name wants 0, so it is not reported and front() is not reached on
        // its empty list.
        const int wanted = int(b->names().size()) * b->perName();
        if (b->taken < wanted)
            logError("layout", "%s function:%s line:%d", classOfScreen().source, "onAssignMember(" + b->names().front() + ")",
                     classOfScreen().line);
    }
    if (spec().isModal) {
        PopNodeLayer::setSonTouchPriority(self(), spec().modalPriority);
        auto* mask = TouchMaskLayer::create();
        mask->setContentSize({});
        mask->setTouchPriority(spec().modalPriority + 2);    // as the cells of its lists: they are drawn later, and come first
        self()->addChild(mask, -1);
    }
    // loaded() goes first because it may add dots of its own, which the refresh then covers. The
    // qualified call skips an heir's override of refreshDots.
    loaded();
    ScreenCore::refreshDots();    // who opens it by a tap alone may wait long for the next message
}

// ---- Red dots

static std::vector<Weak<Node>>& dotted() {
    static auto& list = *new std::vector<Weak<Node>>;
    return list;
}

void ScreenCore::dot(Node& node, bool (*holds)()) {
    // Only the first dot enters the screen in the shared list, so it stands there once however
    // many dots it has.
    if (dots_.empty()) dotted().emplace_back(self());
    dots_.emplace_back(&node, holds);
}

void ScreenCore::refreshDots() {
    // The rule runs even when its node is gone; setVisible is called only on a live node whose
    // state differs.
    for (const auto& [node, holds] : dots_)
        if (const bool on = holds(); node && node->isVisible() != on) node->setVisible(on);
}

void ScreenCore::refreshAllDots() {
    MessagePump::GetInstance()->afterMessages([] {
        std::erase_if(dotted(), [](const auto& n) { return !n; });
        // Walks by index, since refreshDots is virtual and may add screens to the list, which
        // would break iterators. The Ref keeps the node alive during its own refresh.
        for (size_t i = 0; i < dotted().size(); ++i)
            if (const Ref<Node> node = dotted()[i].get(); node && node->isShown())
                dynamic_cast<ScreenCore*>(node.get())->refreshDots();
    });
}

// ---- Messages

void ScreenCore::listen() {
    // A screen or cell with nothing to hear stays unregistered.
    const Spec& s = spec();
    if (s.hearsLine || !s.replies.empty() || !s.hears.empty()) attach();
}

bool ScreenCore::hasRow(uint32_t id) const {
    return std::ranges::any_of(spec().replies, [=](const Spec::Reply& r) { return r.id == id; });
}

bool ScreenCore::onMessage(NetworkMsg& msg) {
    // Only the last row for an id runs, so an heir's reply replaces its base's. Without a row, or
    // when the handler returns false, the message counts as not taken.
    const Spec::Reply* reply = lastOf(spec().replies, [&](const Spec::Reply& r) { return r.id == uint32_t(msg.id); });
    return reply && reply->run(self(), reply->method, msg);
}

void ScreenCore::onLocalMessage(LOCAL_MESSAGE id, const void* payload) {
    // Every row with this id runs, in the order described, so a base's handler and its heir's both
    // hear it.
    for (const Spec::Hear& h : spec().hears)
        if (h.id == id) h.run(self(), h.method, payload);
}

Standing ScreenCore::standing() const {
    // Every message asks every screen, and casts are slow.
    if (self()->isShown()) {
        if (self()->isOnStage()) return Standing::Shown;
        const Node* root = self();
        while (root->getParent()) root = root->getParent();
        return dynamic_cast<const stage::Scene*>(root) ? Standing::Shown : Standing::Kept;    // also below a pushed battle
    }
    // A hidden screen is leaving only if it, or a node above it, is itself invisible and is a
    // layer that gets deleted by hiding.
    for (const Node* n = self(); n; n = n->getParent()) {
        if (n->isVisible()) continue;
        if (const auto* layer = dynamic_cast<const AutoCleanLayer*>(n); layer && layer->isDelByHide()) return Standing::Leaving;
    }
    return Standing::Kept;
}

// A cell that hears nothing asks for its screen.
const MessageHandlerInterface* ScreenCore::asker(uint32_t reply) const {
    // Starts at the node itself and climbs to the nearest screen with a row for this reply; if
    // there is none, the object answers for itself.
    for (const Node* n = self(); n; n = n->getParent())
        if (const auto* screen = dynamic_cast<const ScreenCore*>(n); screen && screen->hasRow(reply)) return screen;
    return this;
}
