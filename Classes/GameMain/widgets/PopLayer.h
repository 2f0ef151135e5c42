// Dialogs, and the layers that hold them.
#pragma once

#include "Classes/GameMain/widgets/NodeNameLayer.h"

#include <functional>

// Closes a dialog: hides the pop layer that holds it; elsewhere the dialog alone.
void dismiss(stage::Node&);

// A dialog. Shown inside a pop layer it pops or slides in, and a tap outside closes it, unless it is locked.
class PopLayerInterface : public NodeNameLayer {
public:
    static PopLayerInterface* create() { return stage::create<PopLayerInterface>(); }
    PopLayerInterface() { setVisibleFlag(false); }    // a dialog starts hidden

    bool m_bPopAction = true;
    bool m_bMoveFromLeft = false;
    bool m_bMoveFromRight = false;

    void setVisible(bool) override;
    virtual void setOperatorState() { m_nOperatorState = 1; }    // locks: only its own buttons close it
    virtual void setCheeckState() { m_nOperatorState = 0; }      // unlocks
    bool isLocked() const { return m_nOperatorState != 0; }
    virtual void touchLayer();          // a tap outside; heirs do their own work first
    virtual void onClose() {}           // it was visible and has been hidden
    virtual void actionFinished() {}    // the entry animation is over

private:
    void popIn();
    void slideIn(float from, float by);
    int m_nOperatorState = 0;
};

// Stands above the screens with a dark backdrop, takes the touches that no dialog takes, and closes its dialog then.
class PopNodeLayer : public NodeNameLayer {
public:
    static PopNodeLayer* create() { return stage::create<PopNodeLayer>(); }
    bool init() override;

    int m_nTouchPriority = 0;    // set before it enters the stage

    void setVisible(bool) override;
    void setVisibleNoAction(bool);
    void addChild(stage::Node*) override;    // every control inside is asked before the layer
    using NodeNameLayer::addChild;
    static void setSonTouchPriority(stage::Node*, int priority);
    bool ccTouchBegan(stage::Touch&) override;
    void registerWithTouchDispatcher() override;
    void touchLayer();
    void resetNode();    // shown with its backdrop, no dialog visible, nothing pending
    void hideNoAction();
    void showing(PopLayerInterface*);    // a dialog inside says that it comes
    void forget(PopLayerInterface*);     // it moves to another layer

    static std::function<void(PopNodeLayer*)> closes;    // the main scene listens

private:
    void readVisible(bool);
    void finishScale();

    Weak<PopLayerInterface> m_pCurPopLayer, m_pHidingPopLayer;
    bool m_bHiding = false;
};
