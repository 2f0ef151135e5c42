#include "app/play/Eye.h"

#include "Classes/GameMain/widgets/PopLayer.h"
#include "app/play/Sources.h"
#include "base/Files.h"
#include "base/Utf8.h"
#include "platform/Driver.h"
#include "stage/Layer.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/Sprite.h"

#include <cmath>
#include <regex>
#include <set>

using stage::Node;
using stage::Point;
using stage::Rect;

// ---- Where things stand

namespace {

constexpr float smallest = 16;
const Rect stageBox{{}, {640, 1136}};

Rect shrunk(const Rect& r, float x, float y) { return {r.origin + Point{x, y}, {r.size.width - 2 * x, r.size.height - 2 * y}}; }
bool holds(const Rect& outer, const Rect& inner) {
    const Rect o = shrunk(outer, -1, -1);
    return inner.origin.x >= o.origin.x && inner.origin.y >= o.origin.y && inner.right() <= o.right() && inner.top() <= o.top();
}
std::string placeOf(const Rect& r) { return format("%.0f..%.0f, %.0f..%.0f", r.origin.x, r.right(), r.origin.y, r.top()); }

// What a text may stand on. Rays that turn behind a figure are none.
bool isPanel(const Node& node) {
    return node.getRotation() == 0 && (dynamic_cast<const stage::NineSlice*>(&node) || dynamic_cast<const stage::Sprite*>(&node));
}

// The player drags the chat button out of his way.
bool floats(const Node& node) { return NodeNameLayer::classNameOf(&node) == "Notice"; }

// What the main scene lays over a page: its bottom menu with the hints, and the chat's button. Dialogs lie over them.
void findCovers(const Node& node, const Node& page, std::vector<const Node*>& covers) {
    if (!node.isVisible()) return;
    if (&node == &page) return covers.clear();    // it is drawn over those found so far
    const std::string name = NodeNameLayer::classNameOf(&node);
    if (name == "MenuButtonLayer" || name == "Notice") return covers.push_back(&node);
    node.sortAllChildren();
    for (const auto& child : node.getChildren()) findCovers(*child, page, covers);
}
std::vector<const Node*> coversOf(const Node& page) {
    std::vector<const Node*> covers;
    if (!holds({{}, page.getContentSize()}, stageBox)) return covers;    // a panel that stands alone
    const Node* top = &page;
    for (; top->getParent(); top = top->getParent())
        if (dynamic_cast<const PopNodeLayer*>(top)) return {};
    findCovers(*top, page, covers);
    const auto isSame = [&](const Node* cover) { return page.isInside(cover); };
    if (std::ranges::any_of(covers, isSame)) return {};    // the chat's own panel
    const bool withMenu = std::ranges::any_of(covers, [](const Node* n) { return !floats(*n); });
    return withMenu ? covers : std::vector<const Node*>();    // without the menu, the chat's button stands at the side
}

// Stands on the scene itself, over whatever is there, and passes by. A series of raids says the same again and again.
bool isNotice(const stage::TextNode& text) { return dynamic_cast<const stage::Scene*>(text.getParent()); }

// Looks at a page as it is drawn, from the back to the front.
class Eye {
public:
    std::string lookAt(const Node& page) {
        visit(page, nullptr);
        for (size_t i = 0; i < buttons_.size(); ++i)
            for (size_t k = i + 1; k < buttons_.size(); ++k) compare(buttons_[i], buttons_[k], "button");
        for (size_t i = 0; i < texts_.size(); ++i)
            for (size_t k = i + 1; k < texts_.size(); ++k) compare(texts_[i], texts_[k], "text");
        for (const Node* cover : coversOf(page)) lookUnder(*cover);
        return faults_;
    }

private:
    struct Seen {
        Rect box;
        const stage::ScrollView* list;    // what scrolls may pass below what doesn't
        std::string name;
    };

    void visit(const Node& node, const stage::ScrollView* list) {
        if (!node.isVisible() || (node.hasOpacity() && node.displayedOpacity() == 0)) return;
        if (const auto* own = dynamic_cast<const stage::ScrollView*>(&node)) list = own;
        node.sortAllChildren();
        const auto& children = node.getChildren();
        size_t i = 0;
        for (; i < children.size() && children[i]->getZOrder() < 0; ++i) visit(*children[i], list);
        see(node, list);
        for (; i < children.size(); ++i)
            if (!floats(*children[i])) visit(*children[i], list);
    }

    void see(const Node& node, const stage::ScrollView* list) {
        const Rect box = node.nodeToWorldTransform().apply(Rect{{}, node.getContentSize()});
        if (box.size.width <= 0 || box.size.height <= 0) return;
        if (list && !list->viewRect().intersects(box)) return;
        if (dynamic_cast<const stage::MenuItem*>(&node))
            buttons_.push_back({shrunk(core(node, box), 3, 3), list, play::nameOf(node)});
        else if (const auto* text = dynamic_cast<const stage::TextNode*>(&node)) read(*text, list);
        else if (isPanel(node)) panels_.push_back(list ? box.intersection(list->viewRect()) : box);
    }

    // Its buttons, and its hints, which are pictures with words. The advice about new heroes and gear belongs to the city alone.
    void lookUnder(const Node& cover) {
        if (!cover.isVisible() || play::nameOf(cover).find(".NodeNew_") != std::string::npos) return;
        const bool isHint = dynamic_cast<const stage::Sprite*>(&cover) && cover.getChildrenCount() > 0;
        if (isHint || dynamic_cast<const stage::MenuItem*>(&cover) || play::nameOf(cover).ends_with("NoticeNode")) {
            const Rect box = shrunk(cover.nodeToWorldTransform().apply(Rect{{}, cover.getContentSize()}), 3, 3);
            for (const auto* seen : {&buttons_, &texts_})
                for (const Seen& below : *seen)
                    if (isUnder(below, box)) faults_ += format("%s over %s\n", play::nameOf(cover), below.name);
        } else {
            for (const auto& child : cover.getChildren()) lookUnder(*child);
        }
    }

    // What lies in a list that scrolls up comes out again.
    static bool isUnder(const Seen& seen, const Rect& cover) {
        if (seen.list && seen.list->getDirection() != stage::ScrollView::Horizontal) return false;
        const Rect both = (seen.list ? seen.box.intersection(seen.list->viewRect()) : seen.box).intersection(cover);
        return both.size.width > 1 && both.size.height > 1;
    }

    // Of a turned button, as on a wheel, what surely belongs to it: not the corners of the box around it.
    static Rect core(const Node& node, const Rect& box) {
        const stage::Transform toWorld = node.nodeToWorldTransform();
        if (std::abs(toWorld.b) < 0.01f) return box;
        const stage::Size size = node.getContentSize();
        const float side = std::min(size.width, size.height) * std::hypot(toWorld.a, toWorld.b) / std::sqrt(2.0f);
        return shrunk(box, (box.size.width - side) / 2, (box.size.height - side) / 2);
    }

    void read(const stage::TextNode& text, const stage::ScrollView* list) {
        if (text.getString().empty()) return;
        const std::string name = format("%s \"%s\"", play::nameOf(text), text.getString());
        const auto fault = [&](const std::string& what) { faults_ += format("%s: %s\n", name, what); };

        const stage::Transform toWorld = text.nodeToWorldTransform();
        const auto* label = dynamic_cast<const stage::Label*>(&text);
        const Rect letters = label ? label->getTextRect() : Rect{{}, text.getContentSize()};
        const float points = std::hypot(toWorld.c, toWorld.d) * (label ? label->getShownFontSize() : letters.size.height);
        if (points < smallest - 0.1f) fault(format("%.1f points", points));
        if (label && !holds({{}, label->getContentSize()}, letters)) fault("cut");

        Rect box =
            toWorld.apply(shrunk(letters, 0, label ? 0.2f * label->getShownFontSize() : 0));    // without the room for accents
        if (list) {
            const Rect seen = box.intersection(list->viewRect());
            const bool sideways = list->getDirection() != stage::ScrollView::Vertical;
            if (!sideways && seen.size.width < box.size.width - 1) fault("cut by its list");
            if (!box.intersects(list->viewRect())) return;    // only the empty margin of its label shows
            box = seen;
        }
        if (!list && !stageBox.intersects(box)) return;    // folded away
        if (!list && !holds(stageBox, box)) fault("outside the stage, at " + placeOf(box));
        const bool readableAnywhere = text.getChildrenCount() > 0;    // with an outline or a ground of its own
        const Point middle = box.origin + Point{box.size.width / 2, box.size.height / 2};
        const auto panel = std::find_if(panels_.rbegin(), panels_.rend(), [&](const Rect& p) { return p.contains(middle); });
        if (!readableAnywhere && panel != panels_.rend() && !holds(*panel, box))
            fault(format("at %s, leaves its panel at %s", placeOf(box), placeOf(*panel)));
        if (!isNotice(text)) texts_.push_back({box, list, name});
    }

    void compare(const Seen& a, const Seen& b, const char* kind) {
        if (a.list != b.list) return;
        const Rect both = a.box.intersection(b.box);
        if (both.size.width * both.size.height > 0 && (holds(a.box, b.box) || holds(b.box, a.box)) && kind[0] == 'b')
            return;    // a part of the other
        if (both.size.width > 1 && both.size.height > 1) faults_ += format("%s over %s: %s and %s\n", kind, kind, a.name, b.name);
    }

    std::vector<Rect> panels_;
    std::vector<Seen> buttons_, texts_;
    std::string faults_;
};

}    // namespace

std::string play::misplaced(const Node& page) { return Eye().lookAt(page); }

// ---- What they say

static std::set<std::u32string> chineseWordsIn(std::string_view text) {
    std::set<std::u32string> words;
    for (std::u32string word; !text.empty() || !word.empty();) {
        const char32_t letter = takeCharacter(text);
        if (letter >= U'一' && letter <= U'鿿') word += letter;
        else if (!word.empty()) words.insert(std::exchange(word, {}));
    }
    return words;
}

// Names of heroes and guilds may be Chinese. What code, layouts and the language file say may not.
static bool isData(const std::u32string& word) {
    static const std::set<std::u32string> inData = [] {
        std::set<std::u32string> words;
        for (const char* folder : {"sample/StaticData", "sample/server"})
            for (const auto& file : play::sourceFiles(folder)) words.merge(chineseWordsIn(files::read(file).value_or("")));
        return words;
    }();
    return inData.contains(word);
}

static const char* faultOf(const std::string& text) {
    static const std::regex key("[A-Za-z][A-Za-z0-9]*(_[A-Za-z0-9]+)+"), placeholder("%[0-9.]*l*[dsuf]");
    if (text.find('_') != text.npos && std::regex_match(text, key)) return "a raw key";
    if (text.find('%') != text.npos && std::regex_search(text, placeholder)) return "a left-over placeholder";
    return std::ranges::all_of(chineseWordsIn(text), isData) ? nullptr : "Chinese in a fixed text";
}

std::string play::misworded(const Node& page) {
    if (!page.isVisible()) return {};
    std::string faults;
    if (const auto* text = dynamic_cast<const stage::TextNode*>(&page))
        if (const char* fault = faultOf(text->getString()))
            faults = format("%s \"%s\": %s\n", nameOf(page), text->getString(), fault);
    for (const auto& child : page.getChildren()) faults += misworded(*child);
    return faults;
}
