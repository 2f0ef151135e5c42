#include "stage/LayoutFile.h"

#include "stage/Attributes.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <tinyxml2.h>
#include <algorithm>
#include <map>

namespace stage {

namespace {

std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>>& opened() {
    static auto& all = *new std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>>;
    return all;
}

// A picture comes first, since it gives the node its size and anchor; what all kinds share comes last.
int orderOf(const std::string& attribute) {
    constexpr std::string_view shared[] = {"tag",      "z",    "at",      "anchor", "size",   "scale",
                                           "rotation", "skew", "visible", "color",  "opacity"};
    if (attribute == "file" || attribute == "frame") return 0;
    return std::ranges::find(shared, attribute) == std::end(shared) ? 1 : 2;
}

LayoutElement readElement(const tinyxml2::XMLElement& e, const std::string& file) {
    LayoutElement made;
    made.file = file;
    made.line = e.GetLineNum();
    made.kind = e.Name();
    for (const auto* a = e.FirstAttribute(); a; a = a->Next()) {
        const std::string name = a->Name();
        std::string* own = name == "name"    ? &made.name
                           : name == "id"    ? &made.id
                           : name == "tap"   ? &made.selector
                           : name == "class" ? &made.kind
                                             : nullptr;
        if (name == "file" && made.kind == "include") own = &made.included;
        if (name == "layout") own = &made.awaited;
        if (own) *own = a->Value();
        else made.attributes.push_back({name, a->Value()});
    }
    std::ranges::stable_sort(made.attributes, {}, [](const auto& a) { return orderOf(a.name); });
    for (const auto* child = e.FirstChildElement(); child; child = child->NextSiblingElement())
        if (std::string_view(child->Name()) != "timeline") made.children.push_back(readElement(*child, file));
    return made;
}

// The elements that tracks can name, in layout order.
void collect(LayoutElement& e, std::vector<LayoutElement*>& all) {
    if (!e.name.empty() || !e.id.empty()) all.push_back(&e);
    for (LayoutElement& child : e.children) collect(child, all);
}

// "head" is the first of that name, "head#2" the second.
LayoutElement* named(const std::vector<LayoutElement*>& all, const std::string& text) {
    const size_t mark = text.rfind('#');
    const std::string name = text.substr(0, mark);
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
    made->root = readElement(*root, name);
    std::vector<LayoutElement*> all;
    collect(made->root, all);
    int targets = 0;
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
    if (made) opened()[name] = made;
    return made;
}

void LayoutFile::forgetAll() { opened().clear(); }

}    // namespace stage
