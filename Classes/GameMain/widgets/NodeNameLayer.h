// The base layers of every screen, panel, cell and pop-up.
#pragma once

#include "stage/Layer.h"

#include <map>
#include <string>

// A layer that can ask to be deleted soon after it is hidden.
class AutoCleanLayer : public stage::Layer {
public:
    void enableDelByHide() { m_bDelByHide = true; }
    bool isDelByHide() const { return m_bDelByHide; }
    void setVisible(bool) override;
    void cleanup() override;

    // Removes what was hidden since the last frame and not shown again. The main scene calls it once a frame.
    static void deleteHidden();
    static bool bClearPNG;    // something was deleted: pictures may be unused

protected:
    bool m_bDelByHide = false;
};

// Knows its nodes by their member names, blanks its labels while it is hidden, and runs the tutorial when it is shown.
class NodeNameLayer : public AutoCleanLayer {
public:
    static NodeNameLayer* create() { return stage::create<NodeNameLayer>(); }
    NodeNameLayer();
    ~NodeNameLayer() override;

    void setVisible(bool) override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;

    virtual void enableGuide();
    virtual void markButton(const std::string& name) {}
    virtual void restoreString(stage::Node*);
    virtual void backupString(stage::Node*);

    using NodeMap = std::map<std::string, Weak<stage::Node>, std::less<>>;
    NodeMap& getMapNode() { return m_MapNode; }

    // Names a screen or panel for the tutorial and for tests.
    static void insertClassName(stage::Node*, const std::string& className);
    static std::string classNameOf(const stage::Node*);
    // The count-th node with this member name below a root, depth first; null when there are fewer.
    static stage::Node* getNodeByName(stage::Node* root, const std::string& name, int& count);
    // Of every menu below a node, but not of menus inside menus.
    static void setMenuChildrenTouchPriority(stage::Node*, int priority);

    bool isGuidePass() const;
    static bool isGuideLayerVisible(const stage::Node*);

protected:
    NodeMap m_MapNode;
};
