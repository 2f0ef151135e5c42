/*
 * Plays the game from a test as a finger would, and reads back what the stage shows. A target's
 * name is looked up among the nodes of the running scene, and pick() narrows the matches to one
 * shown node. That node is scrolled into view and touched in the middle of its visible part, after
 * which frames pass so that the game can react. Time moves by way of nextFrame, so whoever
 * replaces that function sees each frame. Failures are thrown as Trouble, and with() adds the
 * target's name and the line of the test.
 */
#include "platform/Driver.h"

#include "stage/Director.h"
#include "stage/EditBox.h"
#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/SecondTap.h"
#include "stage/Sprite.h"
#include "stage/scrolling.h"

#include "base/Format.h"

#include <cxxabi.h>
#include <algorithm>
#include <memory>
#include <typeinfo>
#include <unordered_map>

using namespace stage;

namespace play {

static float frameLength() { return float(director().animationInterval()); }

// Seconds that pass after a touch, drag, key or typed text; at 60 frames a second that is 15
// frames.
float rest = 0.25f;
std::function<void()> nextFrame = [] { director().advance(frameLength()); };

// ---- Names

// "EmailOpenLayer": without namespaces.
static const std::string& classOf(const Node& node) {
    // Names are demangled once for each type and then kept; an empty entry means that it has not
    // been done yet.
    static auto& known = *new std::unordered_map<const std::type_info*, std::string>;
    std::string& name = known[&typeid(node)];
    if (!name.empty()) return name;
    const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr),
                                                      std::free);
    name = full ? full.get() : typeid(node).name();
    // The scope is sought before the first '<', so that template arguments don't count:
    // a::Cell<b::Node> becomes Cell<b::Node>.
    if (const size_t scope = name.substr(0, name.find('<')).rfind("::"); scope != name.npos) name.erase(0, scope + 2);
    return name;
}

// The layout whose root this node is: "EmailOpenLayer" for UI/EmailOpenLayer.xml.
static std::string layoutOf(const Node& node) {
    const Node::Origin* own = node.getOrigin();
    const Node* parent = node.getParent();
    // A node is a layout's root when its parent has no origin or comes from another file.
    if (!own || (parent && parent->getOrigin() && parent->getOrigin()->file == own->file)) return {};
    // Without a slash rfind gives npos, and adding 1 wraps to 0, the start of the name.
    const size_t start = own->file.rfind('/') + 1;
    return own->file.substr(start, own->file.rfind('.') - start);
}

static bool answersTo(const Node& node, std::string_view name) {
    const Node::Origin* o = node.getOrigin();
    // The plain search in the file name comes first, to spare most nodes the building of a layout
    // name.
    return (o && (o->name == name || o->selector == name)) || classOf(node) == name ||
           (o && o->file.find(name) != name.npos && layoutOf(node) == name);
}

// "A.b" is a b that lies in an A.
static bool isMeant(const Node& node, std::string_view path) {
    // Works from the right: for "A.B.c" the node must answer to c, then some outer node to "A.B",
    // and so on. Other nodes may lie between them. Without a dot, dot + 1 wraps to 0 and the whole
    // path is compared.
    const size_t dot = path.rfind('.');
    if (!answersTo(node, path.substr(dot + 1))) return false;
    if (dot == path.npos) return true;
    for (const Node* outer = node.getParent(); outer; outer = outer->getParent())
        if (isMeant(*outer, path.substr(0, dot))) return true;
    return false;
}

// What a target names besides the member: the class of the screen or cell around it.
static std::string screenOf(const Node& node) {
    // The nearest one wins, and the node itself doesn't count, so a screen is not named as lying
    // in itself.
    for (const Node* outer = node.getParent(); outer; outer = outer->getParent()) {
        if (dynamic_cast<const LayoutOwner*>(outer)) return classOf(*outer);
        if (std::string layout = layoutOf(*outer); !layout.empty()) return layout;
    }
    return {};
}

std::string nameOf(const Node& node) {
    const Node::Origin* o = node.getOrigin();
    const std::string own = o && !o->name.empty()       ? o->name
                            : o && !o->selector.empty() ? o->selector
                                                        : classOf(node),
                      screen = screenOf(node);
    return screen.empty() ? own : screen + "." + own;
}

// ---- Finding

template<class... A> [[noreturn]] static void fail(std::string_view form, const A&... a) { throw Trouble(format(form, a...)); }

static void collect(Node& node, const std::string& path, std::vector<Node*>& found) {
    // Sorted first, because the numbers that tests give count the matches in this order, an outer
    // node before those inside it.
    node.sortAllChildren();
    if (isMeant(node, path)) found.push_back(&node);
    for (const auto& child : node.getChildren()) collect(*child, path, found);
}

static std::vector<Node*> allCalled(const std::string& path) {
    std::vector<Node*> found;
    if (Scene* scene = director().running()) collect(*scene, path, found);
    return found;
}

// Climbs to the nearest node that is switched off, which may be the node itself; that is the one
// worth naming in the message.
static const Node& hiddenPart(const Node& node) {
    const Node* at = &node;
    while (at->isVisible() && at->getParent()) at = at->getParent();
    return *at;
}

// For whoever wrote another name: "EmailCCB.emailbtn, EmailCCB.delete".
static std::string shownButtons() {
    constexpr size_t enough = 12;
    std::vector<std::string> names;
    const std::function<void(const Node&)> walk = [&](const Node& node) {
        // Stops after 13 names: twelve are written out and the thirteenth only turns into ", ...".
        if (!node.isVisible() || names.size() > enough) return;
        if (dynamic_cast<const MenuItem*>(&node) && std::ranges::find(names, nameOf(node)) == names.end())
            names.push_back(nameOf(node));
        for (const auto& child : node.getChildren()) walk(*child);
    };
    if (const Scene* scene = director().running()) walk(*scene);
    std::string line;
    for (size_t i = 0; i < names.size(); ++i) line += i == enough ? ", ..." : (i ? ", " : "") + names[i];
    return line.empty() ? "none" : line;
}

static Node& pick(const std::string& path, int number) {
    std::vector<Node*> found = allCalled(path);
    // A name that matches nothing and one whose matches are all hidden give different messages, so
    // the hidden ones are removed after this check.
    if (found.empty()) fail("there is none on stage; its buttons: %s", shownButtons());
    const Node& first = *found.front();
    std::erase_if(found, [](const Node* n) { return !n->isShown(); });
    if (found.empty()) {
        const Node& hidden = hiddenPart(first);
        if (&hidden == &first) fail("it is hidden");
        fail("it is hidden with %s", nameOf(hidden));
    }
    const auto isDeeper = [&](const Node* n) { return nameOf(*n) != path; };    // "A.b" means A's own b, if it has one
    // If b lies directly in screen A and another in screen C within A, "A.b" matches both, but
    // nameOf calls the second "C.b", so it is dropped. Without an exact match all stay.
    if (!std::ranges::all_of(found, isDeeper)) std::erase_if(found, isDeeper);
    // Matches in screens of different names are ambiguous; several in screens of the same name are
    // told apart by number, counted from 1.
    const auto other = std::ranges::find_if(found, [&](const Node* n) { return screenOf(*n) != screenOf(*found.front()); });
    if (other != found.end()) fail("it is %s or %s: name the class, too", nameOf(*found.front()), nameOf(**other));
    if (number < 1 || size_t(number) > found.size()) fail("there are only %d", found.size());
    return *found[size_t(number) - 1];
}

// What goes wrong with a target is told with its name, and with the line of the test.
template<class F> static auto with(const Target& target, int number, F f) {
    try {
        return f(pick(target.name, number));
    } catch (const Trouble& trouble) {
        // Gives, for example, "shop.cpp:12: Shop.buy 2: it is disabled". The place is left out
        // without a file, and the number when it is 1.
        const std::string place = target.file ? format("%s:%d: ", target.file, target.line) : "",
                          which = number == 1 ? "" : format(" %d", number);
        fail("%s%s%s: %s", place, target.name, which, trouble.what());
    }
}

Node& find(const Target& target, int number) {
    // with() returns by value, so the node is handed through as a pointer instead of being copied.
    return *with(target, number, [](Node& node) { return &node; });
}

// A hidden node or a disabled menu rules out everything below it. A button without width or height
// is skipped, as it has no middle to touch.
static void collectButtons(Node& node, std::vector<Node*>& found) {
    if (!node.isVisible()) return;
    if (const auto* menu = dynamic_cast<const Menu*>(&node); menu && !menu->isEnabled()) return;
    const Size size = node.getContentSize();
    if (const auto* item = dynamic_cast<const MenuItem*>(&node); item && item->isEnabled() && size.width > 0 && size.height > 0)
        found.push_back(&node);
    for (const auto& child : node.getChildren()) collectButtons(*child, found);
}

std::vector<Node*> buttons(const Target& place) {
    std::vector<Node*> found;
    for (Node* screen : allCalled(place.name))
        if (screen->isShown()) collectButtons(*screen, found);
    return found;
}

// The place is taken as given: nodes around it may be hidden, unlike in the search by name.
std::vector<Node*> buttons(Node& place) {
    std::vector<Node*> found;
    collectButtons(place, found);
    return found;
}

bool shown(const Target& target) {
    // A target that is not on stage gives false here, where find() would throw.
    return std::ranges::any_of(allCalled(target.name), [](const Node* n) { return n->isShown(); });
}

// ---- Into view

static Rect worldBox(const Node& node) {
    // For a scrolling list its window counts, not the size of its content.
    if (auto* list = dynamic_cast<const ScrollView*>(&node)) return list->viewRect();
    return node.nodeToWorldTransform().apply(Rect{{}, node.getContentSize()});
}
static Point middleOf(const Rect& r) { return r.origin + Point{r.size.width / 2, r.size.height / 2}; }

// The middle of what shows of a node.
static Point visiblePoint(const Node& node) {
    // Scrolling needs a frame to take effect before the box is measured.
    if (scrollIntoView(node)) nextFrame();
    const Rect box = worldBox(node);
    if (box.size.width <= 0 || box.size.height <= 0) fail("it has no size");
    // Cuts the box to the window and then to each list around it. A box from y = -20 to 60 is seen
    // from 0 to 60, so the touch goes to 30 and not to the middle of the whole, 20.
    Rect seen = box.intersection({{}, director().getWinSize()});
    for (const Node* outer = node.getParent(); outer; outer = outer->getParent())
        if (auto* list = dynamic_cast<const ScrollView*>(outer)) seen = seen.intersection(list->viewRect());
    if (seen.size.width <= 0 || seen.size.height <= 0) fail("it is out of sight, at %.0f %.0f", middleOf(box).x, middleOf(box).y);
    return middleOf(seen);
}

// ---- Touches

void wait(float seconds) {
    // The small remainder allows for rounding, which could otherwise add a frame. Waiting also
    // stops when the director has ended.
    for (float left = seconds; left > 1e-4f && !director().ended(); left -= frameLength()) nextFrame();
}

// After a touch began in the middle of a button or another node: what was touched instead. Empty when all is well.
static std::string intruder(const Node& wanted) {
    // Whoever claimed the touch is compared with the wanted node. Buttons don't claim touches
    // themselves, their menu does, so for a button the nearest menu around it is looked for.
    const std::vector<Node*> claimers = touches().claimers(0);
    const Menu* menu = nullptr;
    if (auto* item = dynamic_cast<const MenuItem*>(&wanted)) {
        if (item->isSelected()) return {};
        for (const Node* outer = item->getParent(); outer && !menu; outer = outer->getParent())
            menu = dynamic_cast<const Menu*>(outer);
    }
    for (const Node* claimer : claimers) {
        // For a node other than a button, a claimer inside it or around it is as good as the node
        // itself.
        if (menu ? claimer != menu : !claimer->isInside(&wanted) && !wanted.isInside(claimer)) continue;
        // The right menu has the touch but may have selected another of its buttons, one lying
        // over the wanted one for example; then that button is named.
        if (menu)
            for (const auto& other : menu->getChildren())
                if (auto* item = dynamic_cast<const MenuItem*>(other.get()); item && item->isSelected()) return nameOf(*item);
        return {};
    }
    return claimers.empty() ? TouchLock::any() ? "a lock of all touches" : "nobody" : nameOf(*claimers.back());
}

// A player waits until an animation has given the touches back, and sees what has come up under his finger.
constexpr float patience = 5;
// Waiting makes sense only while nobody has the touch and a lock or a skipped second tap explains
// why.
static bool mustWait() { return (TouchLock::any() || isSecondTapSkipped()) && touches().claimers(0).empty(); }

static void putDown(Point at) {
    touches().began(0, at);
    // Lifts the finger, lets a frame pass and puts it down again, for up to five seconds. When
    // that runs out the finger stays down, and touch() finds out who has it.
    for (float waited = 0; waited < patience && mustWait(); waited += frameLength()) {
        touches().cancelled(0);
        nextFrame();
        touches().began(0, at);
    }
}

static void touch(Point at, Node* wanted, bool twice = false) {
    putDown(at);
    // Without a wanted node, as when a bare point is tapped, whoever takes the touch is right.
    if (const std::string other = wanted ? intruder(*wanted) : ""; !other.empty()) {
        // Cancelled before the failure is thrown, so that no finger stays down for the next touch.
        touches().cancelled(0);
        fail("%s takes the touch at %.0f %.0f", other, at.x, at.y);
    }
    nextFrame();
    touches().ended(0, at);
    // The second tap follows with no frame in between.
    if (twice) touches().tap(0, at);
    wait(rest);
}

void tap(Point at) { touch(at, nullptr); }

static void touch(Node& node, bool twice) {
    if (auto* item = dynamic_cast<MenuItem*>(&node)) {
        if (!item->isEnabled()) fail("it is disabled");
        if (auto* menu = dynamic_cast<Menu*>(item->getParent()); menu && !menu->isEnabled()) fail("its menu is disabled");
    }
    // Keeps the node alive: the frames and the touch below may make the game remove it.
    const Ref<Node> held(&node);
    touch(visiblePoint(node), &node, twice);
}

void tap(Node& node) { touch(node, false); }

void tap(const Target& target, int number) {
    with(target, number, [](Node& node) { tap(node); });
}

void tapTwice(const Target& target, int number) {
    with(target, number, [](Node& node) { touch(node, true); });
}

void drag(Point from, Point way) {
    constexpr int steps = 10;
    putDown(from);
    for (int i = 1; i <= steps; ++i) {
        nextFrame();
        // Each place is reckoned from the start, so rounding doesn't add up: a way of 100 is
        // passed in ten moves of 10, a frame before each.
        touches().moved(0, from + way * (float(i) / steps));
    }
    nextFrame();
    touches().ended(0, from + way);
    wait(rest);
}

void drag(const Target& target, Point way) {
    with(target, 1, [&](Node& node) { drag(visiblePoint(node), way); });
}

// ---- Keys

void key(const std::string& name) {
    if (name == "back") pressBack();
    else if (name == "menu") pressMenu();
    else fail("there is no key %s", name);
    wait(rest);
}

void type(const Target& target, const std::string& text) {
    with(target, 1, [&](Node& node) {
        tap(node);
        if (!keyboard().isOpen()) fail("it takes no text");
        // Old text goes one backspace at a time. The keyboard is asked again each round because a
        // deletion may close it, and text that doesn't get shorter ends the loop with a failure
        // instead of running on forever.
        while (keyboard().isOpen() && !keyboard().target()->typedText().empty()) {
            const size_t before = keyboard().target()->typedText().size();
            keyboard().backspace();
            if (keyboard().isOpen() && keyboard().target()->typedText().size() >= before) fail("its text can't be deleted");
        }
        keyboard().type(text);
        keyboard().close();
        wait(rest);
    });
}

// ---- What a player reads and sees

static const Node* withText(const Node& node) {
    // A label button has its text in a node of its own, so that one is read and checked for
    // visibility.
    if (auto* item = dynamic_cast<const MenuItemLabel*>(&node)) return item->getLabel();
    return &node;
}

std::string shownText(const Target& target, int number) {
    return with(target, number, [](Node& node) {
        const Node* reader = withText(node);
        const auto* label = dynamic_cast<const TextNode*>(reader);
        const auto* input = dynamic_cast<const TextInput*>(reader);
        if (!label && !input) fail("a %s has no text", classOf(node));
        const std::string text = input ? input->typedText() : label->getString();
        // Returned before the checks below, since visiblePoint() fails for a node without size, as
        // an empty label may be.
        if (text.empty()) return text;
        // Called for its failure when the text can't be seen; it may scroll a list and let a frame
        // pass.
        visiblePoint(*reader);
        if (reader->displayedOpacity() == 0) fail("it is transparent");
        return text;
    });
}

bool reads(const std::string& text) {
    // The whole text must be equal. A hidden node hides all below it, but places out of sight and
    // transparency are not considered here, unlike in shownText().
    const std::function<bool(const Node&)> holds = [&](const Node& node) {
        const auto* label = dynamic_cast<const TextNode*>(&node);
        if (!node.isVisible()) return false;
        return (label && label->getString() == text) ||
               std::ranges::any_of(node.getChildren(), [&](const auto& child) { return holds(*child); });
    };
    return director().running() && holds(*director().running());
}

std::string picture(const Target& target, int number) {
    return with(target, number, [](Node& node) {
        const auto* item = dynamic_cast<const MenuItemImage*>(&node);
        // An image button is judged by its normal image, even while it is pressed or disabled.
        const auto* sprite = dynamic_cast<const Sprite*>(item ? item->getNormalImage() : &node);
        if (!sprite) fail("a %s has no picture", classOf(node));
        // The name of the frame within a shared texture comes first; if that part has none, the
        // texture's name is given.
        const std::string frame = frames().nameOf(sprite->getTexture(), sprite->getTextureRect());
        return frame.empty() ? textures().nameOf(sprite->getTexture()) : frame;
    });
}

}    // namespace play
