// Every layout against the class that it opens.
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/Files.h"
#include "stage/Timeline.h"
#include "tests/Quiet.h"

#include <gtest/gtest.h>
#include <filesystem>

namespace {

// Nested layouts bring nodes of other files into the tree, so only nodes whose origin is the given
// file are gathered. The walk still goes through the others, since nodes of this file may hang
// below them. A node without an origin is passed over in the same way.
void collect(const Node& node, const std::string& file, std::vector<const Node*>& found) {
    if (node.getOrigin() && node.getOrigin()->file == file) found.push_back(&node);
    for (const auto& child : node.getChildren()) collect(*child, file, found);
}

// Of the log, only what is wrong: a screen may tell what it builds.
struct Faults : Quiet {
    void log(Level level, const char* tag, std::string_view line) override {
        if (level != Level::Info) Quiet::log(level, tag, line);
    }
};

// What a class names and its file lacks. Missing members and unknown names are in the log.
std::vector<std::string> lacking(Node& root, const Spec& spec) {
    std::vector<const Node*> nodes;
    collect(root, root.getOrigin()->file, nodes);
    // An empty name stands for any node: the selector alone has to match.
    const auto has = [&](const std::string& name, const std::string& selector) {
        return std::ranges::any_of(nodes, [&](const Node* n) {
            return (name.empty() || n->getOrigin()->name == name) && n->getOrigin()->selector == selector;
        });
    };
    std::vector<std::string> list;
    // A selector that nothing uses is told once by itself and once more for each item listed with
    // it, so two items give three lines.
    for (const Spec::Click& click : spec.clicks) {
        if (!has("", click.selector)) list.push_back("no item for the selector " + click.selector);
        for (const std::string& item : click.items)
            if (!has(item, click.selector)) list.push_back(format("no item %s for the selector %s", item, click.selector));
    }
    for (const std::string& timeline : spec.timelineNames)
        if (!stage::timelineOf(&root)->has(timeline)) list.push_back("no timeline " + timeline);
    return list;
}

// All layouts of a folder.
void expectWhatClassesName(const std::filesystem::path& folder) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        // For "a.skel.xml" the stem is "a.skel", whose own extension is ".skel".
        if (entry.path().extension() != ".xml" || entry.path().stem().extension() == ".skel")
            continue;    // skeletons lie there too
        const std::string name = "UI" / entry.path().lexically_relative(folder).replace_extension();
        // One per layout, set up before the reader runs, so that its lines belong to this file
        // alone.
        Faults quiet;
        const Ref<Node> root(stage::LayoutReader(*NodeLoaderLibrary::getInstance())
                                 .readText(files::read(entry.path().string()).value_or(""), name));
        std::vector<std::string> faults = quiet.lines;
        // A root of another type has no Spec to compare with; for it just the log counts.
        if (const auto* screen = dynamic_cast<const ScreenCore*>(root.get()))
            for (const std::string& fault : lacking(*root, screen->classOfScreen().spec())) faults.push_back(fault);
        // ADD_FAILURE doesn't end the test, so one run tells the faults of all layouts.
        for (const std::string& fault : faults) ADD_FAILURE() << name << ": " << fault;
    }
}

}    // namespace

TEST(Layouts, HaveWhatTheirClassesName) {
    expectWhatClassesName(std::filesystem::path(files::fullPath("UI/button.png")).parent_path());
}
