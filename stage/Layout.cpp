/*
 * Turns parsed layout files into trees of nodes. LayoutReader::build() makes one Builder per read,
 * which walks the elements from the root down: a loader creates the node, then come its
 * properties, its z, its bindings and its children. An include runs the same walk on another file
 * with a Root of its own, so names and selectors bind within the file that holds them.
 * tellLoaded() calls the owners once the whole tree stands. Faults are logged on the way, and the
 * walk goes on with the next attribute or element.
 */
#include "stage/Layout.h"

#include "base/Files.h"
#include "stage/Attributes.h"
#include "stage/LayoutFile.h"
#include "stage/Menu.h"
#include "stage/SkeletonData.h"
#include "stage/Timeline.h"

#include <algorithm>
#include <charconv>

namespace stage {

// ---- Loaders by name

void NodeLoaderLibrary::registerLoader(const std::string& name, const Ref<NodeLoader>& loader) {
    // A null loader isn't stored, so null from find() means an unknown name.
    if (loader) loaders_.try_emplace(name, loader);
}

NodeLoader* NodeLoaderLibrary::find(const std::string& name) const {
    const auto found = loaders_.find(name);
    return found == loaders_.end() ? nullptr : found->second.get();
}

// ---- Building

namespace {

constexpr size_t deepest = 16;    // of files inside each other

// For an include: sets the attributes written there on the root that the other file built.
// createNode() isn't called, since include() brings the node.
struct CommonLoader : NodeLoader {
    Node* createNode() override { return nullptr; }
};

// ---- Places and sizes may count in per cent of the nearest element around that has a size: at="50% 100%-40".

bool isOneOf(const std::string& name, std::initializer_list<std::string_view> names) {
    return std::ranges::count(names, name) > 0;
}

bool givesSize(const LayoutElement& e) {
    return std::ranges::any_of(e.attributes, [](const auto& a) { return isOneOf(a.name, {"size", "file", "frame", "normal"}); });
}

bool hasPerCent(const LayoutElement::Attribute& a) {
    return a.value.find('%') != a.value.npos && isOneOf(a.name, {"at", "size", "stretch", "fit"});
}

// What can't be read stays, for the loader to report. Each cell of a list comes by here several times: streams are too slow.
std::string inPoints(const std::string& value, Size around) {
    constexpr const char* blanks = " \t\r\n";
    std::string points;
    // The first word counts of the width, later ones of the height. In 200 x 100, "50% 100%-40"
    // gives 200 * 0.5 + 0 and 100 * 1 - 40, so "100.00 60.00".
    float whole = around.width;
    for (size_t end, at = value.find_first_not_of(blanks); at < value.size(); at = value.find_first_not_of(blanks, end)) {
        end = std::min(value.find_first_of(blanks, at), value.size());
        std::string word = value.substr(at, end - at);
        char* rest;
        const float share = std::strtof(word.c_str(), &rest) / 100;
        if (*rest == '%') {
            const float more = std::strtof(rest + 1, &rest);
            char digits[64];
            if (!*rest)
                word.assign(digits,
                            std::to_chars(digits, std::end(digits), whole * share + more, std::chars_format::fixed, 2).ptr);
        }
        points += (points.empty() ? "" : " ") + word;
        whole = around.height;
    }
    return points;
}

class Builder {
public:
    Builder(NodeLoaderLibrary& library, int* nextZ) : library_(library), nextZ_(nextZ) {}

    Ref<Node> build(const std::shared_ptr<const LayoutFile>& file, NodeLoader* rootLoader = nullptr) {
        // Files are compared by pointer, which works because LayoutFile::open() hands out one
        // object per name until files are forgotten.
        if (under_.size() == deepest || std::ranges::find(under_, file) != under_.end()) {
            FileUnderHand::fault("a file inside itself, or more than %d deep", deepest);
            return nullptr;
        }
        under_.push_back(file);
        const FileUnderHand place(file->name);
        Root root{file, {}, nullptr, {}};
        const Ref<Node> node = buildElement(file->root, root, {}, rootLoader);
        // Autoplay waits until the tree is built and bind() has given the player its nodes.
        if (node)
            if (const auto first = std::ranges::find_if(file->timelines, &Timeline::autoplay); first != file->timelines.end())
                root.player->run(first->name);
        under_.pop_back();
        return node;
    }

    // When all is bound: children and embedded roots first.
    void tellLoaded() const {
        for (const auto& [node, owner] : loaded_) owner->onNodeLoaded();
    }

private:
    struct Root {
        std::shared_ptr<const LayoutFile> file;
        Ref<Node> node;
        LayoutOwner* owner;
        Ref<TimelinePlayer> player;
    };

    Ref<Node> buildElement(const LayoutElement& e, Root& root, Size around, NodeLoader* loader = nullptr) {
        FileUnderHand::at(e.line);
        static const Ref<NodeLoader> common = make<CommonLoader>();
        const bool embedded = !e.included.empty();
        // A given loader replaces the class in the file, but not an include, which takes its node
        // from the other file.
        if (embedded || !loader) loader = embedded ? common.get() : library_.find(e.kind);
        if (!loader) return FileUnderHand::fault("no loader for the class \"%s\"", e.kind), nullptr;
        const Ref<Node> node = embedded ? include(e.included) : loader->createNode();
        if (!node) return FileUnderHand::fault("nothing came of \"%s\"", embedded ? e.included : e.kind), nullptr;
        auto* owner = dynamic_cast<LayoutOwner*>(node.get());
        node->setOrigin({root.file, &e});
        // Parents are made before their children, so the first node to get here is the file's
        // root. Its owner and player must be there before bind() uses them.
        if (!root.node) {
            root.node = node;
            root.owner = owner;
            // This shared_ptr points at the timelines but owns the whole file, so they outlive
            // forgetFiles() for as long as the player holds it.
            root.player =
                make<TimelinePlayer>(node.get(), std::shared_ptr<const std::vector<Timeline>>(root.file, &root.file->timelines));
            node->setUserObject(root.player.get());
        }
        setProperties(e, *loader, node.get(), owner, around);
        // Comes after setProperties(), so it overrides a z from the file. The number is taken
        // before the children are built: on a first read, a root with A, which holds B, and then C
        // gives A -9999, B -9998 and C -9997.
        if (&e != &root.file->root && under_.size() == 1 && nextZ_) node->setZOrder((*nextZ_)++);
        bind(e, root, node.get());
        // Has to follow setProperties(), which settles the size. An element that gives no size
        // passes on the one from further out.
        if (embedded || givesSize(e)) around = node->getContentSize();
        for (const LayoutElement& child : e.children)
            if (const Ref<Node> built = buildElement(child, root, around)) node->addChild(built.get());
        // The inner build() has already noted the root of an include; noting it here would tell it
        // twice. The Ref keeps the owner pointer valid until tellLoaded().
        if (owner && !embedded) loaded_.emplace_back(node, owner);
        return node;
    }

    Ref<Node> include(const std::string& name) {
        const auto file = LayoutFile::open(name);
        return file ? build(file) : nullptr;
    }

    static void setProperties(const LayoutElement& e, NodeLoader& loader, Node* node, LayoutOwner* owner, Size around) {
        // Custom properties wait until the loader has set those it knows. The owner gets them as
        // written, per cents included.
        std::vector<const LayoutElement::Attribute*> custom;
        for (const auto& a : e.attributes)
            if (!loader.setProperty(node, a.name, hasPerCent(a) ? inPoints(a.value, around) : a.value)) custom.push_back(&a);
        for (const auto* a : custom)
            if (!owner || !owner->onCustomProperty(a->name, a->value)) FileUnderHand::fault("%s takes no %s", e.kind, a->name);
    }

    static void bind(const LayoutElement& e, const Root& root, Node* node) {
        if (e.target >= 0) root.player->bind(e.target, node);
        if (!e.name.empty() && root.owner && !root.owner->onAssignMember(e.name, node))
            FileUnderHand::fault("nobody has the member %s", e.name);
        if (e.selector.empty()) return;
        auto* item = dynamic_cast<MenuItem*>(node);
        if (item && root.owner) item->setTarget(root.owner->onResolveSelector(e.selector, item));
        if (!item || !item->hasTarget()) FileUnderHand::fault("no function behind %s", e.selector);
    }

    NodeLoaderLibrary& library_;
    int* nextZ_;                                              // null: each node keeps its own
    std::vector<std::shared_ptr<const LayoutFile>> under_;    // being built, from the outermost on
    std::vector<std::pair<Ref<Node>, LayoutOwner*>> loaded_;
};

}    // namespace

Node* LayoutReader::build(const std::shared_ptr<const LayoutFile>& file, NodeLoader* rootLoader) {
    if (!file) return nullptr;
    // nextZ_ belongs to the reader, so a second read goes on counting where the first stopped.
    Builder builder(library_, ordered_ ? &nextZ_ : nullptr);
    const Ref<Node> root = builder.build(file, rootLoader);
    builder.tellLoaded();
    lendToFrame(root.get());
    return root.get();
}

Node* LayoutReader::read(const std::string& name, NodeLoader* root) { return build(LayoutFile::open(name), root); }
Node* LayoutReader::readText(std::string_view xml, const std::string& name) {
    return build(LayoutFile::parse(xml, name), nullptr);
}
void LayoutReader::forgetFiles() {
    LayoutFile::forgetAll();
    forgetSkeletonFiles();
}

}    // namespace stage
