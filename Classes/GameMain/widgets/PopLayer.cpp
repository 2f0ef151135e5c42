/*
 * Opens and closes dialogs inside the layers that hold them. A dialog being shown reports to its
 * pop layer, which remembers it as the current one, and then starts its entry animation. Closing
 * goes through the layer: it shrinks the current dialog, and finishScale hides dialog and layer
 * together when the animation ends. Meanwhile m_bHiding and m_pHidingPopLayer describe the pending
 * close; showing, forget and resetNode can cancel it. A touch that no control inside has claimed
 * is passed on to the visible dialogs, which close unless they are locked.
 */
#include "Classes/GameMain/widgets/PopLayer.h"

#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "stage/Action.h"
#include "stage/Sprite.h"

using namespace stage;

// ---- Dialogs

void PopLayerInterface::setVisible(bool on) {
    if (auto* layer = on ? dynamic_cast<PopNodeLayer*>(getParent()) : nullptr) {
        // This comes before the entry animation, because it may stop the actions of the same
        // dialog if that one was just closing.
        layer->showing(this);
        // Popping wins over sliding, and m_bPopAction is on by default, so a sliding dialog has to
        // switch it off.
        if (m_bPopAction) popIn();
        else if (m_bMoveFromLeft) slideIn(-getContentSize().width, layer->getContentSize().width);
        else if (m_bMoveFromRight) slideIn(getContentSize().width, -layer->getContentSize().width);
    }
    const bool was = isVisible();
    NodeNameLayer::setVisible(on);
    // Hiding a dialog that is already hidden doesn't report a second close.
    if (was && !on) onClose();
}

void PopLayerInterface::popIn() {
    stopAllActions();
    // Under the visible tutorial the dialog stands at full size at once; actionFinished isn't
    // called in this case.
    if (isGuideLayerVisible(this)) return setScale(1);
    setScale(0);
    runAction(Sequence::create(
        {ScaleTo::create(0.2f, 1.1f), ScaleTo::create(0.1f, 1), CallFunc::create(this, &PopLayerInterface::actionFinished)}));
}

void PopLayerInterface::slideIn(float from, float by) {
    constexpr int slide = 0x511de;
    stopActionByTag(slide);    // shown once more on its way, it would arrive too far
    // Setting the start anew makes the end independent of where an interrupted slide stood: a
    // dialog 300 wide in a layer of 800, coming from the left, goes from -300 to 500.
    setPositionX(from);
    runAction(Sequence::create({MoveBy::create(0.2f, {by, 0}), CallFunc::create(this, &PopLayerInterface::actionFinished)})
                  ->setTag(slide));
}

void PopLayerInterface::touchLayer() {
    if (isLocked() || !getParent()) return;
    Sound::playSound("Sound/btnOver.ogg");
    dismiss(*this);
}

void dismiss(Node& dialog) {
    if (auto* layer = dynamic_cast<PopNodeLayer*>(dialog.getParent())) layer->setVisible(false);
    else dialog.setVisible(false);
}

// ---- Pop layers

std::function<void(PopNodeLayer*)> PopNodeLayer::closes;

bool PopNodeLayer::init() {
    setTouchEnabled(true);
    return NodeNameLayer::init();
}

void PopNodeLayer::registerWithTouchDispatcher() { touches().add(this, m_nTouchPriority, true); }

void PopNodeLayer::addChild(Node* node) {
    NodeNameLayer::addChild(node);
    // The priority is read at this moment. With -10 the node and the layers below it get -12; a
    // later change of m_nTouchPriority doesn't reach them.
    setSonTouchPriority(node, m_nTouchPriority - 2);
}

void PopNodeLayer::setSonTouchPriority(Node* node, int priority) {
    if (!node) return;
    if (auto* layer = dynamic_cast<Layer*>(node)) layer->setTouchPriority(priority);
    for (const auto& child : node->getChildren()) setSonTouchPriority(child.get(), priority);
}

bool PopNodeLayer::ccTouchBegan(Touch& touch) {
    role<RoleTasks>().taskHintState = -1;    // any touch up here interrupts the hint of the task bar
    if (!isVisible()) return false;
    // Position and size of this layer are measured in its parent's coordinates, so the touch must
    // be converted to those.
    const Point at = getParent() ? getParent()->convertToNodeSpace(touch.location) : touch.location;
    if (!Rect{getPosition(), getContentSize()}.contains(at)) return false;
    const auto inHere = [this](const Node* n) { return n->isInside(this); };
    if (std::ranges::none_of(touches().claimers(touch.id), inHere)) touchLayer();    // else a list moves under the finger
    // The touch is taken even when no dialog closes, for instance because it is locked.
    return true;
}

// The second of two quick taps on a button isn't meant for the dialog that the first one opens.
static bool stillGrows(const PopLayerInterface& dialog) { return dialog.m_bPopAction && dialog.getScale() < 1; }

void PopNodeLayer::touchLayer() {
    // A copy, since closing a dialog may change the children during the loop.
    const auto children = getChildren();
    for (const auto& child : children) {
        auto* dialog = dynamic_cast<PopLayerInterface*>(child.get());
        if (dialog && dialog->isVisible() && !dialog->isDeaf() && !stillGrows(*dialog)) dialog->touchLayer();
    }
}

void PopNodeLayer::showing(PopLayerInterface* dialog) {
    if (m_bHiding) {    // another dialog ends a closing that is under way
        // The pending close is cleared first, so that whatever the old dialog does on being hidden
        // meets a layer that is no longer closing. If the same dialog is shown again, it just
        // stays visible and pops in anew.
        m_bHiding = false;
        if (const Ref<PopLayerInterface> closing = m_pHidingPopLayer.get()) {
            m_pHidingPopLayer = nullptr;
            closing->stopAllActions();
            closing->setDeaf(false);
            if (closing != dialog) closing->setVisible(false);
        }
    }
    m_pCurPopLayer = dialog;
}

// Drops both references, so a close under way can't hide this layer after the dialog has gone
// elsewhere.
void PopNodeLayer::forget(PopLayerInterface* dialog) {
    if (m_pCurPopLayer == dialog) m_pCurPopLayer = nullptr;
    if (!dialog || m_pHidingPopLayer != dialog) return;
    m_pHidingPopLayer = nullptr;
    m_bHiding = false;
    dialog->stopAllActions();
    dialog->setDeaf(false);
}

void PopNodeLayer::setVisible(bool on) {
    if (on) return readVisible(true);
    if (closes) closes(this);
    const Ref<PopLayerInterface> dialog = m_pCurPopLayer.get();
    // Without a visible dialog that pops there is nothing to animate, and the layer hides at once.
    if (!dialog || !dialog->m_bPopAction || !dialog->isVisible()) return readVisible(false);
    // A second request during the 0.3 s of shrinking must not start the animation over.
    if (std::exchange(m_bHiding, true)) return;
    m_pHidingPopLayer = dialog.get();
    dialog->setDeaf(true);    // two quick taps must not act twice
    dialog->stopAllActions();
    dialog->setScale(1);
    dialog->runAction(Sequence::create(
        {ScaleTo::create(0.1f, 1.2f), ScaleTo::create(0.2f, 0), CallFunc::create(this, &PopNodeLayer::finishScale)}));
}

void PopNodeLayer::setVisibleNoAction(bool on) {
    if (on) return readVisible(true);
    if (closes) closes(this);
    const Ref<PopLayerInterface> dialog = m_pCurPopLayer.get();
    if (!dialog || !dialog->m_bPopAction) return readVisible(false);
    m_pHidingPopLayer = dialog.get();
    // The dialog skips the shrinking, but the hiding still runs as an action, and only if the
    // dialog is still the current one by then.
    dialog->runAction(CallFunc::create(this, &PopNodeLayer::finishScale));
}

void PopNodeLayer::finishScale() {
    const Ref<PopLayerInterface> dialog = m_pHidingPopLayer.get();
    // If another dialog has become current in the meantime, the layer has to stay.
    if (!dialog || m_pCurPopLayer != dialog.get()) return;
    m_pCurPopLayer = m_pHidingPopLayer = nullptr;
    m_bHiding = false;
    dialog->setDeaf(false);
    readVisible(false);
}

void PopNodeLayer::readVisible(bool on) {
    if (isVisible() && !on) {
        const auto children = getChildren();
        // Visible dialogs are hidden one by one before the layer, so each gets its onClose.
        for (const auto& child : children)
            if (auto* dialog = dynamic_cast<PopLayerInterface*>(child.get()); dialog && dialog->isVisible())
                dialog->setVisible(false);
    }
    // Calls the base class, because this class's own setVisible would start the closing again.
    NodeNameLayer::setVisible(on);
}

void PopNodeLayer::resetNode() {
    setVisibleFlag(true);
    const Ref<PopLayerInterface> closing = std::exchange(m_pHidingPopLayer, nullptr).get();
    if (closing) {
        closing->stopAllActions();
        closing->setDeaf(false);
    }
    m_pCurPopLayer = nullptr;
    m_bHiding = false;
    const auto children = getChildren();
    // Direct sprites, such as the backdrop, are shown; other children, dialogs among them, are
    // hidden.
    for (const auto& child : children) child->setVisible(dynamic_cast<Sprite*>(child.get()) != nullptr);
}

void PopNodeLayer::hideNoAction() {
    // Cancels a pending close and hides the dialogs first; closes isn't called on this way.
    resetNode();
    NodeNameLayer::setVisible(false);
}
