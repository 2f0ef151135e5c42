/*
 * Works styles and templates into a layout before it becomes elements. withStyles() copies the XML
 * into Markup, Definitions takes the style and template elements out of the root's children, and
 * Expander walks the rest: it merges an element's styles, puts an instance in the place of a
 * template's use and expands that again, and adds menus where asked. A layout's own definitions
 * hide those of the house, which are read once and kept until forgetStyles().
 */
#include "stage/LayoutStyles.h"

#include "base/Files.h"
#include "base/Machine.h"
#include "stage/Attributes.h"

#include <tinyxml2.h>
#include <algorithm>
#include <map>
#include <optional>
#include <sstream>

namespace stage {

namespace {

using Attribute = LayoutElement::Attribute;
using Attributes = std::vector<Attribute>;

constexpr const char* houseFile = "config/styles.xml";
constexpr int mostSteps = 20000;    // of styles and templates in one file: more, and one of them uses itself
constexpr int deepest = 32;

Markup markupOf(const tinyxml2::XMLElement& e) {
    Markup made{.tag = e.Name(), .line = e.GetLineNum()};
    for (const auto* a = e.FirstAttribute(); a; a = a->Next()) made.attributes.push_back({a->Name(), a->Value()});
    for (const auto* child = e.FirstChildElement(); child; child = child->NextSiblingElement())
        if (std::string_view(child->Name()) != "timeline") made.children.push_back(markupOf(*child));
    return made;
}

// Null when the attribute is absent, which fill() and instanceOf() tell apart from an empty value.
std::optional<std::string> take(Attributes& attributes, std::string_view name) {
    const auto found = std::ranges::find(attributes, name, &Attribute::name);
    if (found == attributes.end()) return std::nullopt;
    std::string value = std::move(found->value);
    attributes.erase(found);
    return value;
}

// A replaced attribute moves to the end: px, color with a new px laid over gives color, px. The
// two must be different lists, as the loop erases from one while it reads the other.
void overlay(Attributes& below, const Attributes& above) {
    for (const Attribute& a : above) {
        take(below, a.name);
        below.push_back(a);
    }
}

struct Definitions {
    using ById = std::map<std::string, Markup, std::less<>>;
    ById styles, templates;

    // Takes them out of the children of a file's root.
    explicit Definitions(Markup root = {}) : rest(std::move(root)) {
        for (Markup& child : std::exchange(rest.children, {})) {
            if (child.tag != "style" && child.tag != "template") {
                rest.children.push_back(std::move(child));
                continue;
            }
            FileUnderHand::at(child.line);
            const std::string id = take(child.attributes, "id").value_or("");
            // A template without exactly one child isn't stored, so instanceOf() can count on
            // children.front(). Of two with the same id the first stays.
            if (child.tag == "template" && child.children.size() != 1) FileUnderHand::fault("a template holds one element");
            else if (!(child.tag == "style" ? styles : templates).emplace(id, child).second)
                FileUnderHand::fault("a second %s", id);
        }
    }
    Markup rest;
};

Definitions readHouse() {
    const std::optional<std::string> text = files::read(houseFile);
    if (!text) return Definitions();
    const std::string name = houseFile;
    const FileUnderHand file(name);
    tinyxml2::XMLDocument document;
    document.Parse(text->data(), text->size());
    if (!document.Error() && document.RootElement()) return Definitions(markupOf(*document.RootElement()));
    logError("layout", "%s:%d: no styles: %s", name, document.ErrorLineNum(), document.ErrorName());
    return Definitions();
}

// Empty means not read yet. A missing or broken house file fills it too, so it isn't tried again
// for the next layout.
std::optional<Definitions>& house() {
    static auto& one = *new std::optional<Definitions>;
    return one;
}

std::string filled(std::string text, const Attributes& parameters) {
    for (const auto& [name, value] : parameters) {
        const std::string mark = '{' + name + '}';
        // Goes on behind the inserted text, so a value that contains its own mark doesn't loop. In
        // "UI/{icon}.png" with coin the mark is found at 3, and the search goes on from 7.
        for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size()) text.replace(at, mark.size(), value);
    }
    return text;
}

// Makes a piece of a template what its use asks for; the use's children are taken where they belong. False: it is left out.
bool fill(Markup& piece, const Attributes& parameters, Markup& use) {
    piece.line = use.line;
    for (Attribute& a : piece.attributes) a.value = filled(std::move(a.value), parameters);
    // Must come before the empty attributes are erased, or an `if` that comes out empty would look
    // like none at all. Leaving here also skips the children, so a content element among them
    // takes nothing.
    if (take(piece.attributes, "if") == "" || take(piece.attributes, "unless").value_or("") != "") return false;
    std::erase_if(piece.attributes, [](const Attribute& a) { return a.value.empty(); });
    for (Markup& child : std::exchange(piece.children, {})) {
        // The first content element empties use.children, so a second one gets nothing and
        // instanceOf() has nothing left to append.
        if (child.tag == "content") std::ranges::move(std::exchange(use.children, {}), std::back_inserter(piece.children));
        else if (fill(child, parameters, use)) piece.children.push_back(std::move(child));
    }
    return true;
}

Markup instanceOf(const Markup& definition, Markup use) {
    Attributes parameters = definition.attributes;
    // Takes the parameters out of the use, so that what stays there is meant for the template's
    // root. An empty value in the use still replaces the default.
    for (auto& [name, value] : parameters) value = take(use.attributes, name).value_or(value);
    Markup made = definition.children.front();
    fill(made, parameters, use);
    overlay(made.attributes, use.attributes);
    std::ranges::move(use.children, std::back_inserter(made.children));
    return made;
}

class Expander {
public:
    explicit Expander(const Definitions& own) : own_(own) {}

    Markup expand(Markup element, bool inMenu, int depth) {
        FileUnderHand::at(element.line);
        // Styles come before the template, so a style can also supply its parameters.
        element.attributes = styled(std::move(element.attributes), 0);
        // The depth counts templates within templates, not elements within elements.
        if (const Markup* definition = find(&Definitions::templates, element.tag); definition && mayGoOn(depth))
            return expand(instanceOf(*definition, std::move(element)), inMenu, depth + 1);

        const std::optional<std::string> menu = take(element.attributes, "menu");
        // What counts is the direct parent: an item in a layer in a menu still gets a menu of its
        // own.
        for (Markup& child : element.children) child = expand(std::move(child), element.tag == "menu", depth);
        if (!menu || inMenu) return element;
        return {.tag = "menu", .line = element.line, .attributes = {{"class", *menu}}, .children = {element}};
    }

private:
    Attributes styled(Attributes own, int depth) {
        const std::optional<std::string> names = take(own, "style");
        if (!names) return own;
        Attributes all;
        std::istringstream words(*names);
        // A style may name others; the recursion lays its own attributes over theirs.
        for (std::string name; words >> name && mayGoOn(depth);) {
            if (const Markup* style = find(&Definitions::styles, name)) overlay(all, styled(style->attributes, depth + 1));
            else FileUnderHand::fault("no style %s", name);
        }
        overlay(all, own);
        return all;
    }

    // Needs house() to be filled, which withStyles() does before it expands.
    const Markup* find(Definitions::ById Definitions::* kind, const std::string& id) const {
        for (const Definitions* where : {&own_, &std::as_const(*house())})
            if (const auto found = (where->*kind).find(id); found != (where->*kind).end()) return &found->second;
        return nullptr;
    }

    bool mayGoOn(int depth) {
        if (stepsLeft_ == 0) return false;
        // At the greatest depth the steps drop to 0 too, so one fault is logged and no style or
        // template is applied from then on. The count limits breadth: a chain of fifteen
        // templates, each using the next twice, takes 1 + 2 + ... + 16384 = 32767 steps without
        // going deeper than 14.
        stepsLeft_ = depth < deepest ? stepsLeft_ - 1 : 0;
        if (stepsLeft_ == 0) FileUnderHand::fault("a style or template uses itself");
        return stepsLeft_ > 0;
    }

    const Definitions& own_;
    int stepsLeft_ = mostSteps;
};

}    // namespace

Markup withStyles(const tinyxml2::XMLElement& root) {
    if (!house()) house() = readHouse();
    const Definitions own(markupOf(root));
    return Expander(own).expand(own.rest, false, 0);
}

void forgetStyles() { house().reset(); }

}    // namespace stage
