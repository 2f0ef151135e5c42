/*
 * Reads a layout from XML into the tree of elements from which nodes are built. open() looks in
 * the cache first and otherwise hands the file's text to parse(), which expands styles and
 * templates, converts the markup into elements, and then reads the timelines, numbering the
 * elements that tracks name. The result is const and shared between the cache and the builds, so
 * changes to it belong in parse(), before it is handed out.
 */
#include "stage/LayoutFile.h"

#include "stage/Attributes.h"
#include "stage/LayoutStyles.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <tinyxml2.h>
#include <algorithm>
#include <map>

namespace stage {

namespace {

// Keyed by the name without its ending. The map is never deleted, so it can still be used while
// static objects are destroyed at exit.
std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>>& opened() {
    static auto& all = *new std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>>;
    return all;
}

// A picture comes first, since it gives the node its size and anchor; what all kinds share comes last.
int orderOf(const std::string& attribute) {
    constexpr std::string_view shared[] = {"tag",      "z",    "at",      "anchor", "size",   "scale",
                                           "rotation", "skew", "visible", "color",  "opacity"};
    constexpr std::string_view pictures[] = {"file", "frame", "normal", "selected", "disabled"};
    if (std::ranges::find(pictures, attribute) != std::end(pictures)) return 0;
    return std::ranges::find(shared, attribute) == std::end(shared) ? 1 : 2;
}

// Where an attribute goes that the reader itself knows; null for those of the loaders.
std::string* ownPlace(LayoutElement& e, const std::string& tag, const std::string& attribute) {
    if (attribute == "name") return &e.name;
    if (attribute == "id") return &e.id;
    if (attribute == "tap") return &e.selector;
    if (attribute == "class") return &e.kind;
    return attribute == "file" && tag == "include" ? &e.included : nullptr;
}

LayoutElement readElement(const Markup& e, const std::string& file) {
    LayoutElement made;
    made.file = file;
    made.line = e.line;
    made.kind = e.tag;
    for (const LayoutElement::Attribute& a : e.attributes) {
        if (std::string* own = ownPlace(made, e.tag, a.name)) *own = a.value;
        else made.attributes.push_back(a);
    }
    // Stable, so attributes of one group keep their written order: z, px, file are in groups 2, 1,
    // 0 and become file, px, z.
    std::ranges::stable_sort(made.attributes, {}, [](const auto& a) { return orderOf(a.name); });
    for (const Markup& child : e.children) made.children.push_back(readElement(child, file));
    return made;
}

// The elements that tracks can name, in layout order.
void collect(LayoutElement& e, std::vector<LayoutElement*>& all) {
    // The pointers lead into the children vectors, so the tree must be complete by now and mustn't
    // grow while they are in use.
    if (!e.name.empty() || !e.id.empty()) all.push_back(&e);
    for (LayoutElement& child : e.children) collect(child, all);
}

// "head" is the first of that name, "head#2" the second.
LayoutElement* named(const std::vector<LayoutElement*>& all, const std::string& text) {
    const size_t mark = text.rfind('#');
    const std::string name = text.substr(0, mark);
    // "head#2" counts down from 2 and stops at the second match. A number of 0, or text that isn't
    // a number, finds nothing.
    int left = mark == text.npos ? 1 : std::atoi(text.c_str() + mark + 1);
    for (LayoutElement* e : all)
        if ((e->name == name || e->id == name) && --left == 0) return e;
    return nullptr;
}

}    // namespace

std::shared_ptr<const LayoutFile> LayoutFile::parse(std::string_view xml, const std::string& name) {
    tinyxml2::XMLDocument document;
    document.Parse(xml.data(), xml.size());
    const tinyxml2::XMLElement* root = document.RootElement();
    if (document.Error() || !root) {
        logError("layout", "%s:%d: no layout: %s", name, document.ErrorLineNum(), document.ErrorName());
        return nullptr;
    }
    const FileUnderHand file(name);
    auto made = std::make_shared<LayoutFile>();
    made->name = name;
    made->root = readElement(withStyles(*root), name);
    std::vector<LayoutElement*> all;
    collect(made->root, all);
    int targets = 0;
    // Read from the raw XML, since withStyles() drops the timelines. An element gets its number at
    // the first mention and keeps it for later tracks; a name that isn't found gives -1.
    made->timelines = readTimelines(*root, "timeline", [&](const std::string& of) {
        LayoutElement* e = named(all, of);
        if (e && e->target < 0) e->target = targets++;
        return e ? e->target : -1;
    });
    return made;
}

std::shared_ptr<const LayoutFile> LayoutFile::open(const std::string& asked) {
    const std::string name = asked.ends_with(".ccbi") ? asked.substr(0, asked.size() - 5) : asked;
    const auto found = opened().find(name);
    if (found != opened().end()) return found->second;
    const std::string file = name + ".xml";
    const auto text = files::read(file);
    if (!text) {
        logError("layout", "no layout file %s", file);
        return nullptr;
    }
    const auto made = parse(*text, file);
    // Failures aren't kept, so the next call tries the file again.
    if (made) opened()[name] = made;
    return made;
}

void LayoutFile::forgetAll() {
    // Parsed files have the styles worked into them, so both must go together. Whoever still holds
    // a file's shared_ptr keeps that file.
    opened().clear();
    forgetStyles();
}

}    // namespace stage
