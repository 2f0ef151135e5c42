/*
 * Reads the running scene as a player would: which screens are shown, what lies in front, and
 * which buttons and input boxes can be used. front() finds the topmost dialog, then a Looker walks
 * the tree from the scene down and hands what it knows of the surroundings to the children. The
 * result is a Sight, a snapshot that does not follow later changes. Of the two script steps,
 * settle runs frames until nothing has held the player up for a second, and look passes the faults
 * found to the complaints.
 */
#include "app/play/Sight.h"

#include "Classes/GameMain/kit/Guide/GuideCallBack.h"
#include "Classes/GameMain/scene/WaitingLayer.h"
#include "Classes/GameMain/widgets/TouchMaskLayer.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "app/play/Eye.h"
#include "base/Complaints.h"
#include "base/Lookup.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"
#include "stage/EditBox.h"

#include <filesystem>
#include <sstream>

using namespace play;

void Control::walk(wire::Walk& w) { w(name, numbers, host, inList, takesText); }
void Sight::walk(wire::Walk& w) { w(screens, inFront, controls, listed); }

// ---- Folders

std::string play::folderOf(const std::string& screen) {
    // Built at the first call from the classes registered by then, and kept.
    static const auto folders = [] {
        std::map<std::string, std::string> all;
        for (const ScreenClass* c : ScreenClass::all()) {
            std::string folder = std::filesystem::path(c->source).parent_path();
            // Cuts off everything up to and including each of these parts: a source in
            // "Classes/GameMain/kit/Guide" ends as "kit/Guide", one in "Classes/Shell" as "Shell".
            for (const std::string_view above : {"Classes/", "GameMain/"})
                if (const size_t at = folder.find(above); at != folder.npos) folder.erase(0, at + above.size());
            all[c->name] = folder;
        }
        return all;
    }();
    return valueIn(folders, screen);
}

bool play::isShared(const std::string& folder) { return folder.starts_with("kit") || folder == "widgets" || folder == "scene"; }

// ---- What is there

// A tip that takes all touches itself darkens what lies behind it.
static bool isBackdrop(const Node& node) {
    // Three signs together: drawn behind its siblings, a plain sprite without texture, and exactly
    // the size of the window. A background picture has a texture and doesn't count.
    const auto* dark = node.getZOrder() < 0 ? dynamic_cast<const stage::Sprite*>(&node) : nullptr;
    return dark && !dark->getTexture() && dark->getContentSize() == stage::director().getWinSize();
}

// Walks the whole visible tree and lets each later find replace the earlier, so the dialog drawn
// last wins. For a mask without size, or a backdrop, the parent is the dialog, as it holds the
// buttons as well.
static void findFront(Node& node, Node*& found) {
    if (!node.isVisible()) return;
    if (dynamic_cast<PopNodeLayer*>(&node)) found = &node;
    if (dynamic_cast<TouchMaskLayer*>(&node) && node.getContentSize() == Size{}) found = node.getParent();
    if (isBackdrop(node)) found = node.getParent();
    const bool tellsAStory = node.getTag() == GuideCallBack::Dialogue || node.getTag() == GuideCallBack::BranchStory;
    if (tellsAStory && dynamic_cast<GuideCallBack*>(&node)) found = &node;
    // Brings the children into drawing order first; otherwise the order in which they were added
    // could decide which dialog is in front.
    node.sortAllChildren();
    for (const auto& child : node.getChildren()) findFront(*child, found);
}

// Starts with the scene itself, which remains the answer when no dialog is open.
Node& play::front() {
    Node* found = stage::director().running();
    if (!found) throw Trouble("there is no scene");
    findFront(*found, found);
    return *found;
}

namespace {

class Looker {
public:
    struct Around {
        const char* host = "";
        bool inFront = false, inList = false, enabled = true;
    };

    // Around is passed by value: what a node changes in it holds for its descendants, not for its
    // siblings. inFront and inList once set stay set further down, and a disabled menu disables
    // everything inside it.
    void visit(const Node& node, Around around) {
        if (!node.isVisible()) return;
        around.inFront |= &node == front_;
        if (const auto* screen = dynamic_cast<const ScreenCore*>(&node)) seeScreen(screen->classOfScreen().name, around);
        if (const auto* menu = dynamic_cast<const stage::Menu*>(&node)) around.enabled &= menu->isEnabled();
        around.inList |= dynamic_cast<const ScrollView*>(&node) != nullptr;

        // An input box has no enabled state of its own here and depends only on the menus around
        // it. Text counts only inside a list in front, and its digits are dropped, so "Level 12"
        // and "Level 13" read the same and a running countdown doesn't make a list look new.
        if (const auto* item = dynamic_cast<const MenuItem*>(&node)) seeControl(node, around, item->isEnabled());
        else if (dynamic_cast<const stage::EditBox*>(&node)) seeControl(node, around, true);
        else if (const auto* text = around.inFront && around.inList ? dynamic_cast<const stage::TextNode*>(&node) : nullptr)
            std::ranges::copy_if(text->getString(), std::back_inserter(sight.listed), [](char c) { return c < '0' || c > '9'; });
        for (const auto& child : node.getChildren()) visit(*child, around);
    }

    Sight sight;

private:
    static void addOnce(std::vector<std::string>& names, const char* name) {
        if (std::ranges::find(names, name) == names.end()) names.emplace_back(name);
    }

    void seeScreen(const char* name, Around& around) {
        addOnce(sight.screens, name);
        if (around.inFront) addOnce(sight.inFront, name);
        // A shared cell doesn't take over from a screen around it: a button in a "widgets" cell on
        // a "Social/Ranking" page belongs to the page. With no screen around, the cell is the host
        // itself.
        if (!*around.host || !isShared(folderOf(name))) around.host = name;
    }

    void seeControl(const Node& node, const Around& around, bool enabled) {
        const std::string name = nameOf(node);
        // Counted before the test below, so numbers include controls that are visible but can't be
        // used. Of three with one name, the second disabled, 1 and 3 are recorded.
        const int number = ++counts_[name];
        const Size size = node.getContentSize();
        if (!around.inFront || !around.enabled || !enabled || size.width <= 0 || size.height <= 0) return;
        // The first usable control of a name sets host, inList and takesText for all of them;
        // later ones add only their number.
        auto control = std::ranges::find(sight.controls, name, &Control::name);
        if (control == sight.controls.end())
            control =
                sight.controls.insert(control, {name, {}, around.host, around.inList, !dynamic_cast<const MenuItem*>(&node)});
        control->numbers.push_back(number);
    }

    // Found before the walk begins. front() throws when there is no scene, so now() doesn't go on
    // to use a null one, and it has also sorted the visible nodes, so that controls are numbered
    // in drawing order.
    const Node* const front_ = &front();
    std::map<std::string, int> counts_;
};

}    // namespace

Sight Sight::now() {
    Looker looker;
    looker.visit(*stage::director().running(), {});
    return std::move(looker.sight);
}

// The pointer leads into controls and is good only as long as this Sight lives unchanged.
const Control* Sight::control(const std::string& name, int number) const {
    const auto found = std::ranges::find(controls, name, &Control::name);
    return found != controls.end() && std::ranges::count(found->numbers, number) ? &*found : nullptr;
}

// ---- What is wrong with it

// What passes by, such as a notice, may lie over other things.
static std::string faultsInFront() {
    constexpr float noticesGone = 4;
    std::string faults = misworded(*stage::director().running());
    // A misplacement counts only if the same line turns up again four seconds later, when a
    // passing notice has left. The wait is spent only when there is something to confirm. front()
    // is asked anew, since another dialog may have opened or closed meanwhile.
    if (const std::string before = misplaced(front()); !before.empty()) {
        wait(noticesGone);
        std::istringstream after(misplaced(front()));
        for (std::string line; std::getline(after, line);)
            if (before.find(line) != before.npos) faults += line + '\n';
    }
    return faults;
}

// Faults go the way of the log's errors, so that a script can expect one.
static void look(const Words&) {
    std::istringstream faults(faultsInFront());
    for (std::string line; std::getline(faults, line);) complaints::note("look", line);
}

static bool isLoading() {
    const auto& layers = stage::director().running()->getChildren();
    return std::ranges::any_of(layers, [](const auto& layer) { return dynamic_cast<ResourceLoaderLayer*>(layer.get()); });
}

static void settle(const Words& w) {
    constexpr float entryAnimations = 1, longestLock = 30;    // a page behind its curtain takes 0.7 s and two frames
    const float longestWait = w.number(0, 9);                 // after ten seconds the game gives the connection up
    const double start = stage::director().now();
    // Each hindrance starts the second anew: if a lock ends 2.5 s after the start, the step
    // returns at about 3.5 s. It also returns when the director has ended, as no more frames would
    // come.
    for (double freeSince = start; stage::director().now() - freeSince < entryAnimations && !stage::director().ended();) {
        const double waited = stage::director().now() - start;
        const bool waits = WaitingLayer::isOn(), locked = stage::TouchLock::any();
        // Both limits are measured from the start of the step, not from when the layer or lock
        // appeared.
        if (waits && waited > longestWait) throw Trouble("the waiting layer stays");
        if (locked && waited > longestLock) throw Trouble("all touches stay locked");
        // A loader that stays beyond 30 s is no longer waited for and, unlike a lock, raises no
        // error.
        const bool loads = isLoading() && waited < longestLock;
        nextFrame();
        // The hindrances were read before the frame ran, so one that ended during it still moves
        // the start of the free second to its end.
        if (waits || locked || loads) freeSince = stage::director().now();
    }
}

static const Steps steps{{"settle", "[SECONDS]", settle}, {"look", "", look}};
