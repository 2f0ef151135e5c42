// layout SAMPLE [CLASS...]: see tools/layout.
#include "Classes/GameMain/widgets/Screen.h"

#include "stage/Particles.h"

#include <tinyxml2.h>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <typeindex>

namespace {

// Writes a first layout for each wanted screen class that has no file yet, so that there is
// something to show and edit. A Draft makes an object of the class, turns its bindings, clicks and
// dots into pieces, arranges them in rows and prints them as XML. Classes tells which screen class
// a bound object belongs to, and a screen inside another is measured by its file or by a nested
// draft. All sizes are in units of the window, with y counted upwards in the finished file.
constexpr Size window{640, 1136};
constexpr float rowWidth = 600, gap = 10, side = 20, margin = 30, border = 10;

std::string quoted(const std::string& text) {
    // Goes character by character, so the ampersand of a replacement is never replaced again.
    std::string safe;
    for (const char c : text) safe += c == '&' ? "&amp;" : c == '<' ? "&lt;" : c == '"' ? "&quot;" : std::string(1, c);
    return '"' + safe + '"';
}

// Starts with a blank and vanishes for an empty value, so calls can be strung together behind the
// name of an element.
std::string attribute(const char* name, const std::string& value) {
    return value.empty() ? "" : format(" %s=%s", name, quoted(value));
}

// A shown number without needless zeros.
std::string number(float f) { return std::to_string(int(std::lround(f))); }

// What a player may read until somebody writes a better text: "close" for closeBtn.
std::string wordOf(std::string name) {
    for (const char* prefix : {"lbl", "menuCallback"})
        if (name.starts_with(prefix)) name.erase(0, std::strlen(prefix));
    // Several endings may go, but only in this order: "closeBtnClick" loses Click, then Btn, and
    // leaves "close". A name that is nothing but an ending stays, so a button called "btn" still
    // has a text.
    for (const char* ending : {"Click", "click", "Btn", "btn", "Button"})
        if (name.ends_with(ending) && name.size() > std::strlen(ending)) name.resize(name.size() - std::strlen(ending));
    return name;
}

// What stands somewhere in a layout, before it has its place.
struct Piece {
    std::string head;      // the element with its attributes
    std::string inside;    // text on a button
    Size size;
    bool byCorner = false;    // its place is its lower left corner, not its middle
    bool isItem = false;
    // While rows are formed, x counts from the left and y from the top down to the piece's upper
    // edge. The end of arrange() turns this into the place that is written.
    Point at;
};

// Classes that layouts can name, by the type of their objects.
class Classes {
public:
    // The table is built at the first call, as that makes an object of each class. Only exact
    // types match, not derived ones, and when classes share a type the first is kept. Null means
    // that the type belongs to no screen class.
    const ScreenClass* find(const Node& node) {
        if (byType_.empty())
            for (const ScreenClass* c : ScreenClass::all()) {
                const Ref<Node> made = c->makeLoader()->createNode();
                if (const Node* object = made.get()) byType_.try_emplace(typeid(*object), c);
            }
        const auto found = byType_.find(typeid(node));
        return found == byType_.end() ? nullptr : found->second;
    }

private:
    std::map<std::type_index, const ScreenClass*> byType_;
} classes;

std::string pathOf(const std::string& sample, const ScreenClass& c) { return sample + "/" + c.layout() + ".xml"; }

// Keeps references to the sample's path and the class, so both must outlive it. The constructor
// does all the work up to the places; size() and text() only read.
class Draft {
public:
    Draft(const std::string& sample, const ScreenClass& c) : sample_(sample), class_(c), object_(c.makeLoader()->createNode()) {
        if (!object_) return;
        const Spec& spec = c.spec();
        // Must come before the bindings, since add() looks up here whether a member is tapped. An
        // item named by two clicks keeps the later selector.
        for (const Spec::Click& click : spec.clicks)
            for (const std::string& item : click.items) selectors_[item] = click.selector;
        if (const auto* core = dynamic_cast<const ScreenCore*>(object_.get()))
            for (const Binding* b = core->bindings(); b; b = b->next)
                for (const std::string& name : b->names())
                    for (int i = 0; i < b->perName(); ++i) add(name, *b->sample());
        // Items that no binding names still need a button, or their clicks could never happen.
        for (const auto& [item, selector] : selectors_)
            if (!names_.contains(item)) addItem(item, selector);
        // A click without items gets a nameless button, labelled after its selector.
        for (const Spec::Click& click : spec.clicks)
            if (click.items.empty()) addItem("", click.selector);
        for (const Spec::Dot& dot : spec.dots)
            if (!names_.contains(dot.member))
                pieces_.push_back({.head = "sprite" + attribute("name", dot.member) + " file=\"UI/tip.png\"", .size = {24, 24}});
        arrange();
    }

    Size size() const { return size_; }

    std::string text() const {
        std::string xml = format("<%s class=%s size=\"%s %s\">\n", elementOf(*object_), quoted(class_.layoutNames.front()),
                                 number(size_.width), number(size_.height));
        // In a window of 640 by 1136 the panel is 620 by 1116, which leaves 10 on each side. A
        // smaller screen is covered fully by its row.
        const Size ground = fills_ ? Size{size_.width - side, size_.height - side} : size_;
        xml += format("  <nine file=\"UI/%s.png\" size=\"%s %s\" at=\"%s %s\"/>\n", fills_ ? "panel" : "row",
                      number(ground.width), number(ground.height), number(size_.width / 2), number(size_.height / 2));
        std::string indent = "  ";
        const bool shrinks = scale_ < 1;
        // Centres the scaled rows: at a scale of 0.8 they are 480 wide, so the node stands at 80.
        // The scale is written in full, as number() would round it to a whole.
        if (shrinks)
            xml += format("  <node scale=\"%f\" at=\"%s 0\">\n", scale_, number((size_.width - scale_ * rowWidth) / 2)),
                indent += "  ";
        for (const Piece& p : pieces_)
            if (!p.isItem) write(xml, indent, p);
        // Items are gathered in one menu behind the other pieces, though arrange() placed both
        // kinds in the same rows.
        if (std::ranges::any_of(pieces_, &Piece::isItem)) {
            xml += indent + "<menu class=\"Menu\">\n";
            for (const Piece& p : pieces_)
                if (p.isItem) write(xml, indent + "  ", p);
            xml += indent + "</menu>\n";
        }
        if (shrinks) xml += "  </node>\n";
        for (const std::string& name : class_.spec().timelineNames)
            xml += format("  <timeline name=%s length=\"0.5\"/>\n", quoted(name));
        return xml + format("</%s>\n", elementOf(*object_));
    }

private:
    // The first match wins, so a kind that derives from another must be asked before it. The null
    // pointers only carry the type to the lambda.
    static const char* elementOf(const Node& n) {
        const auto is = [&](auto* kind) { return dynamic_cast<decltype(kind)>(&n) != nullptr; };
        return is((const Label*)nullptr)                   ? "text"
               : is((const BitmapLabel*)nullptr)           ? "bitmap"
               : is((const MenuItem*)nullptr)              ? "item"
               : is((const stage::Menu*)nullptr)           ? "menu"
               : is((const ScrollView*)nullptr)            ? "scroll"
               : is((const ColorLayer*)nullptr)            ? "colour"
               : is((const Sprite*)nullptr)                ? "sprite"
               : is((const NineSlice*)nullptr)             ? "nine"
               : is((const stage::ParticleSystem*)nullptr) ? "particles"
               : is((const stage::Layer*)nullptr)          ? "layer"
                                                           : "node";
    }

    void add(const std::string& name, const Node& sample) {
        names_.insert(name);
        const std::string element = elementOf(sample);
        const auto selector = selectors_.find(name);
        const bool taps = selector != selectors_.end();
        // A plain node that is tapped becomes a button, too; a node of another kind keeps its own
        // element.
        if (element == "item" || (taps && typeid(sample) == typeid(Node))) return addItem(name, taps ? selector->second : "");
        const ScreenClass* known = classes.find(sample);
        Piece p;
        if (known && dynamic_cast<const ScreenCore*>(&sample)) {
            p.head = "include" + attribute("name", name) + attribute("file", known->layout());
            p.size = sizeOf(*known);
            p.byCorner = true;
        } else {
            p.head = element + attribute("name", name) + attribute("class", known ? known->layoutNames.front() : "");
            // The sizes here are guesses for finding a place. Lists, layers and included screens
            // are placed by their corner, the others by their middle, and arrange() relies on
            // byCorner for that.
            if (element == "scroll")
                p.size = {rowWidth, window.height / 3}, p.byCorner = true,
                p.head += format(" size=\"%s %s\" dir=\"vertical\"", number(p.size.width), number(p.size.height));
            else if (element == "text" || element == "bitmap")
                p.size = {190, 30},
                p.head += attribute("text", wordOf(name)) + (element == "text" ? " px=\"22\"" : " font=\"UI/pveChapNum.fnt\"");
            else if (element == "sprite") p.size = {64, 64}, p.head += " file=\"UI/picture.png\"";
            else if (element == "nine") p.size = {190, 64}, p.head += " file=\"UI/panel.png\" size=\"190 64\"";
            else p.size = {64, 64}, p.byCorner = element == "layer" || element == "menu" || element == "colour";
        }
        pieces_.push_back(p);
    }

    void addItem(const std::string& name, const std::string& selector) {
        const std::string& label = name.empty() ? selector : name;
        // The text stands at 75 26, the middle of the button's 150 by 52, so these numbers must
        // change together.
        Piece p{.head = "item" + attribute("name", name) + attribute("tap", selector) +
                        " normal=\"UI/button.png\" selected=\"UI/pressed.png\"",
                .inside = format("<text text=%s px=\"20\" at=\"75 26\"/>", quoted(wordOf(label))),
                .size = {150, 52},
                .isItem = true};
        names_.insert(name);
        pieces_.push_back(p);
    }

    // Of its file, or of its draft when it has none.
    Size sizeOf(const ScreenClass& other) const {
        static int depth = 0;    // a class may bind itself
        tinyxml2::XMLDocument document;
        if (document.LoadFile(pathOf(sample_, other).c_str()) == tinyxml2::XML_SUCCESS && document.RootElement()) {
            // A file without a size counts as large as the window.
            Size size = window;
            if (const char* text = document.RootElement()->Attribute("size"))
                std::sscanf(text, "%f %f", &size.width, &size.height);
            return size;
        }
        // Ends the nesting of drafts that contain each other: after four levels a row of 600 by
        // 100 is assumed.
        if (depth > 3) return {rowWidth, 100};
        ++depth;
        const Size size = Draft(sample_, other).size();
        --depth;
        return size;
    }

    // In rows from the top, each as high as its highest piece, with the others in its middle. Dialogs and screens with lists fill
    // the window, all others are as high as what they hold.
    void arrange() {
        float needed = 0;
        for (auto first = pieces_.begin(), next = first; first != pieces_.end(); first = next) {
            float x = 0, height = 0;
            // The first piece of a row is taken however wide it is, or the loop would never get
            // past a list of 600. Of buttons 150 wide, three fit: the third ends at 470, a fourth
            // would end at 630, beyond 580.
            for (; next != pieces_.end() && (x == 0 || x + next->size.width <= rowWidth - 2 * border); ++next) {
                next->at.x = x;
                x += next->size.width + gap;
                height = std::max(height, next->size.height);
            }
            if (needed > 0) needed += gap;
            for (auto p = first; p != next; ++p) p->at.y = needed + (height - p->size.height) / 2;
            needed += height;
        }
        // Needs the height of all rows, so it can't be decided earlier.
        fills_ = dynamic_cast<const PopLayerInterface*>(object_.get()) || needed > window.height / 2 ||
                 std::ranges::any_of(pieces_, [](const Piece& p) { return p.head.starts_with("scroll"); });
        size_ = fills_ ? window : Size{rowWidth, needed + 2 * border};
        const float room = window.height - 2 * margin;
        // Rows of 1345 in a room of 1076 give 0.8. An empty dialog divides by zero, which is
        // infinity for a float, and stays at 1.
        scale_ = fills_ ? std::min(1.f, room / needed) : 1;
        // The top edge in units before scaling: 1106 / 0.8 = 1382.5, which the node's scale brings
        // back to 1106. The lowest edge, 1382.5 - 1345, likewise ends at 30, the lower margin.
        const float high = fills_ ? (window.height - margin) / scale_ : size_.height - border;
        // Scaled rows start at 0, because text() centres the node around them.
        const float left = fills_ ? (scale_ == 1 ? side : 0) : border;
        for (Piece& p : pieces_) {
            // Turns y upwards: a button in the first row of an unscaled window has its corner at
            // 1106 - 52 = 1054 and its middle at 1080.
            const Point corner{p.at.x + left, high - p.at.y - p.size.height};
            p.at = p.byCorner ? corner : corner + Point{p.size.width / 2, p.size.height / 2};
        }
    }

    static void write(std::string& xml, const std::string& indent, const Piece& p) {
        xml += format("%s<%s at=\"%s %s\"", indent, p.head, number(p.at.x), number(p.at.y));
        // Only items have something inside, so the closing tag can be fixed.
        xml += p.inside.empty() ? "/>\n" : format(">%s</item>\n", p.inside);
    }

    const std::string& sample_;
    const ScreenClass& class_;
    Ref<Node> object_;
    std::map<std::string, std::string> selectors_;    // of items, by their names
    std::set<std::string> names_;
    std::vector<Piece> pieces_;
    Size size_;
    bool fills_ = false;    // the window
    float scale_ = 1;       // of all pieces, when they need more room than there is
};

}    // namespace

int main(int count, char** arguments) {
    if (count < 2) return std::fputs("layout SAMPLE [CLASS...]\n", stderr), 2;
    const std::string sample = arguments[1];
    std::vector<const ScreenClass*> wanted;
    for (int i = 2; i < count; ++i) {
        // All names are looked up before the first file is written, so an unknown one leaves the
        // sample as it was.
        const auto found = std::ranges::find_if(ScreenClass::all(),
                                                [&](const ScreenClass* c) { return c->name == std::string_view(arguments[i]); });
        if (found == ScreenClass::all().end()) return std::fprintf(stderr, "no class %s\n", arguments[i]), 1;
        wanted.push_back(*found);
    }
    if (count == 2)
        for (const ScreenClass* c : ScreenClass::all())
            if (const Ref<Node> made = c->makeLoader()->createNode(); dynamic_cast<const ScreenCore*>(made.get()))
                wanted.push_back(c);
    for (const ScreenClass* c : wanted) {
        const std::string path = pathOf(sample, *c);
        // An existing layout is never overwritten, so the program can be run again after some have
        // been edited. Only new files are printed.
        if (std::filesystem::exists(path)) continue;
        std::filesystem::create_directories(std::filesystem::path(path).parent_path());
        // The flush brings out errors of opening and of writing alike, before the stream is gone.
        if (!(std::ofstream(path) << Draft(sample, *c).text()).flush()) return std::perror(path.c_str()), 1;
        std::puts(path.c_str());
    }
}
