// Builds node trees from layout files: "UI/Name" and "UI/Name.ccbi" lead to UI/Name.xml.
#pragma once

#include "base/Callback.h"
#include "stage/Geometry.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace stage {

class MenuItem;
class Node;
struct LayoutFile;

// What a node mixes in that takes members, selectors and properties from its layout. Binding goes to the root of the
// file that holds the node.
class LayoutOwner {
public:
    virtual ~LayoutOwner() = default;
    // The function behind a button's selector, given to that button; empty when there is none.
    virtual Callback<MenuItem*> onResolveSelector(const std::string& name, MenuItem*) { return {}; }
    // Takes a node under its member name, once for each node in layout order. False when nobody has that name.
    virtual bool onAssignMember(const std::string& name, Node*) { return false; }
    // An attribute that the loader doesn't know, on the node itself. False when it isn't taken either.
    virtual bool onCustomProperty(const std::string& name, const std::string& value) { return false; }
    // When all is bound: children and embedded roots first, the file's root last.
    virtual void onNodeLoaded() {}
};

// Makes nodes of one class and says which attributes they take. Holds no state.
class NodeLoader : public Counted {
public:
    virtual Node* createNode() = 0;
    virtual bool setProperty(Node*, const std::string& name, const std::string& value);    // false: not known
};
class LayerLoader : public NodeLoader {    // touch
public:
    bool setProperty(Node*, const std::string& name, const std::string& value) override;
};
class MenuLoader : public LayerLoader {    // priority, enabled
public:
    bool setProperty(Node*, const std::string& name, const std::string& value) override;
};
class ScrollViewLoader : public LayerLoader {    // dir, bounce; the size is that of the view
public:
    bool setProperty(Node*, const std::string& name, const std::string& value) override;
};
class LabelLoader : public NodeLoader {    // text, font, px, align, valign; the size is that of the box
public:
    bool setProperty(Node*, const std::string& name, const std::string& value) override;
};

// A loader for a class with create(), accepting what Base accepts.
template<class X, class Base = LayerLoader> class LoaderOf : public Base {
public:
    Node* createNode() override { return X::create(); }
};

// Exact, case-sensitive names; some begin with a digit or a blank. Of two under one name the first stays.
class NodeLoaderLibrary : public Counted {
public:
    void registerLoader(const std::string& name, const Ref<NodeLoader>&);
    NodeLoader* find(const std::string& name) const;    // null: nobody knows it
    // node, layer, colour, gradient, sprite, bitmap, text, nine, scroll, menu, item, control, particles.
    // The reader itself knows include.
    void registerDefaults();

private:
    std::map<std::string, Ref<NodeLoader>, std::less<>> loaders_;
};

class LayoutReader {
public:
    // `ordered`: nodes after the root get z -9999, -9998, ... in the order of their creation. Those of embedded files don't.
    explicit LayoutReader(NodeLoaderLibrary& library, bool ordered = false) : library_(library), ordered_(ordered) {}
    // A fresh tree each time; null with a log line for a missing or unusable file. Other faults are logged with file and
    // line, and the rest of the file still opens.
    // `root` makes the file's root, in the place of the class that the file names there: so two classes can share a file.
    Node* read(const std::string& name, NodeLoader* root = nullptr);
    Node* readText(std::string_view xml, const std::string& name);
    static void forgetFiles();    // parsed files stay in memory; for tests and for tools that edit them

private:
    Node* build(const std::shared_ptr<const LayoutFile>&, NodeLoader* root);

    NodeLoaderLibrary& library_;
    bool ordered_;
    int nextZ_ = -9999;
};

}    // namespace stage
