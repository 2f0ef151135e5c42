// Where screens go, how they come and leave, and what the main scene notes about the one that is up.
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/Interface.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/scene/calls/Shell.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/shown.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/GameMain/widgets/JiuGuanActionLayer.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/names/Page.h"
#include "stage/EditBox.h"

// ---- Finding and placing

static Node* findIn(const Node* place, const ScreenClass& wanted) {
    // Looks at direct children only, and hidden screens count as found. Classes are compared by
    // the address of their ScreenClass, so each screen class must have a single such object.
    if (!place) return nullptr;
    for (const auto& child : place->getChildren())
        if (const auto* screen = dynamic_cast<const ScreenCore*>(child.get()); screen && &screen->classOfScreen() == &wanted)
            return child.get();
    return nullptr;
}

Node* GameMainScene::live(const ScreenClass& wanted) const {
    // The first match wins: pages, then the pop layers from 1 to 3, and last the scene's own
    // children.
    for (const Piece place : {Piece::Pages, Piece::Pop1, Piece::Pop2, Piece::Pop3})
        if (Node* screen = findIn(ui->at(place), wanted)) return screen;
    return findIn(this, wanted);
}

// The living screen or a new one, in this place.
Node* GameMainScene::obtain(const ScreenClass& wanted, Node* place) {
    Node* known = live(wanted);
    // This reference keeps the screen alive between leaving its old parent and joining the new
    // one; without it, removal could delete it.
    const Ref<Node> screen = known ? known : wanted.read();
    // A screen that is in the right place already comes back untouched, with its visibility as it
    // was. One that is new or moves here comes back hidden.
    if (!screen || screen->getParent() == place) return screen.get();
    // The old pop layer has to let go of the dialog before it moves, or it would go on managing
    // one that now belongs elsewhere. A new screen has no parent, so the cast gives null and this
    // is skipped.
    if (auto* layer = dynamic_cast<PopNodeLayer*>(screen->getParent()))
        layer->forget(dynamic_cast<PopLayerInterface*>(screen.get()));
    screen->removeFromParent(false);
    place->addChild(screen.get());

    // Resident screens are remembered and outlive being hidden; other AutoCleanLayers are set to
    // be deleted when they hide.
    if (Weak<Node>* home = ui->resident(wanted)) *home = screen.get();
    else if (auto* layer = dynamic_cast<AutoCleanLayer*>(screen.get())) layer->enableDelByHide();
    screen->setVisible(false);    // one that its opener doesn't show after all is deleted, too
    return screen.get();
}

int GameMainScene::Interface::layerOverOthers(const ScreenClass& wanted) const {
    const auto isAnother = [&](const Ref<Node>& node) {
        const auto* dialog = dynamic_cast<const ScreenCore*>(node.get());
        return dialog && node->isVisible() && !node->isDeaf() && &dialog->classOfScreen() != &wanted;
    };
    // The wanted dialog itself doesn't count on layer 2, so opening it again keeps it there. While
    // layer 2 shows A, a request for B gives 3 and one for A gives 2. Layer 3 counts as soon as it
    // is visible, whatever it holds.
    const PopNodeLayer *second = popLayer(2), *third = popLayer(3);
    const bool isTaken = second && second->isVisible() && std::ranges::any_of(second->getChildren(), isAnother);
    return isTaken || (third && third->isVisible()) ? 3 : 2;
}

Node* GameMainScene::pop(const ScreenClass& wanted, int layer, int mark) {
    if (layer == overOthers) layer = ui->layerOverOthers(wanted);
    PopNodeLayer* place = ui->popLayer(layer);
    // The dialog is obtained before the layer is reset, so if none can be made, whatever is open
    // stays open.
    Node* dialog = place ? obtain(wanted, place) : nullptr;
    if (dialog) resetPopLayer(layer, mark);
    return dialog;
}

Node* GameMainScene::page(const ScreenClass& wanted) {
    Node* pages = ui->at(Piece::Pages);
    Node* screen = pages ? obtain(wanted, pages) : nullptr;
    // This hides all pages, the wanted one included, so the caller has to show what it gets back.
    if (screen) setHeroNodeHide();
    return screen;
}

// Among the pages, so that the next page hides it.
JiuGuanActionLayer* GameMainScene::getJiuGuanActionLayer() {
    constexpr int tag = 640, abovePages = 1;
    Node* pages = ui->at(Piece::Pages);
    if (!pages) return nullptr;
    // One dimmer is made and then found again by its tag. It starts hidden, and setHeroNodeHide
    // hides it again along with the pages.
    if (auto* dimmer = dynamic_cast<JiuGuanActionLayer*>(pages->getChildByTag(tag))) return dimmer;
    auto* dimmer = stage::create<JiuGuanActionLayer>();
    dimmer->setVisible(false);
    pages->addChild(dimmer, abovePages, tag);
    return dimmer;
}

// ---- Hiding

void GameMainScene::resetPopLayer(int number, int mark) {
    ClientNetwork::crashPopNode = mark;
    if (PopNodeLayer* layer = ui->popLayer(number)) layer->resetNode();
    // Comes after the reset, because settleState judges by which dialogs are still visible.
    ui->settleState();
}
void GameMainScene::resetPopNode(int mark) { resetPopLayer(1, mark); }
void GameMainScene::resetSecondPopNode(int mark) { resetPopLayer(2, mark); }
void GameMainScene::resetThirdPopNode(int mark) { resetPopLayer(3, mark); }

void GameMainScene::setHeroNodeHide() {
    if (const Node* pages = ui->at(Piece::Pages)) {
        // A copy of the list, because hiding a screen can delete it and so change the children
        // during the loop.
        const auto screens = pages->getChildren();
        for (const auto& screen : screens) screen->setVisible(false);
    }
    for (int i = 1; i <= 3; ++i)
        if (PopNodeLayer* layer = ui->popLayer(i)) layer->hideNoAction();
    ClientNetwork::crashPopNode = 0;
    ui->settleState();    // whoever opens a page may still ask which one the player leaves
    // From now until setCurrentLayerState names the new page, pageState still holds the old one.
    // If a page shows without having been named, settleState sees this flag and notes Page::Other.
    ui->pageIsNew = true;
}

// A pop layer takes every touch while it shows. So one whose dialogs are gone, by whatever way, has to go, too.
void GameMainScene::hideEmptyPopLayers() {
    for (int i = 1; i <= 3; ++i) {
        PopNodeLayer* layer = ui->popLayer(i);
        if (!layer || !layer->isVisible()) continue;
        const auto& inside = layer->getChildren();
        // Sprites don't count as content, so a layer with nothing but sprites left is hidden as
        // well.
        const bool shows =
            std::ranges::any_of(inside, [](const auto& n) { return n->isVisible() && !dynamic_cast<const Sprite*>(n.get()); });
        if (!shows) layer->hideNoAction();
    }
}

bool calls::isPopUpOpen() {
    // Layer 3 isn't asked: if it alone is visible, the answer is false.
    const auto shows = [](const Node* layer) { return layer && layer->isVisible(); };
    return shows(mainScene().ui->popLayer(1)) || shows(mainScene().ui->popLayer(2));
}

bool calls::isInFront(const Node& node) {
    if (!node.isInside(&mainScene())) return true;
    // From the top down, the first visible layer decides. With layer 2 up and 3 hidden, a node on
    // a page or on layer 1 is not in front. With no layer up, the whole scene is.
    for (int i = 3; i >= 1; --i)
        if (const PopNodeLayer* layer = mainScene().ui->popLayer(i); layer && layer->isVisible()) return node.isInside(layer);
    return true;
}

// ---- What opens by itself

void showWhenFree(int layer, std::function<void()> show) { mainScene().ui->unasked.push_back({layer, std::move(show)}); }

// Below a battle nobody asks, and a reconnect closes all dialogs. What a tap leads to may still be on its way: from the server,
// or at the end of an effect.
void GameMainScene::Interface::showNextUnasked() {
    if (unasked.empty() || mainScene().bFighting || mainScene().isWaittingLayerOn()) return;
    if (stage::TouchLock::any() || stage::keyboard().isOpen() || calls::isReconnecting()) return;
    // Finds the lowest layer with nothing visible on it or above it. With only layer 1 up, this
    // goes from 4 to 3 to 2 and stops, so entries for layers 2 and 3 may open while those for 1
    // wait. With layer 3 up it stays 4, and nothing for layers 1 to 3 opens.
    int free = 4;
    while (free > 1 && popLayer(free - 1) && !popLayer(free - 1)->isVisible()) --free;
    const auto next = std::ranges::find_if(unasked, [free](const Unasked& waiting) { return waiting.layer >= free; });
    if (next == unasked.end()) return;
    // Taken out of the queue before it runs, because show may queue further entries and so move
    // the elements. One entry opens per call; the first that fits may overtake earlier ones for
    // lower layers.
    const std::function<void()> show = std::move(next->show);
    unasked.erase(next);
    show();
}

void GameMainScene::setPopNodeSpriteShow(bool on) {
    const Node* layer = ui->popLayer(1);
    if (layer && layer->getChildrenCount()) layer->getChildren().front()->setOpacity(on ? 160 : 0);
}

// ---- Which one is up

static void showState(GameMainLayerState state) {
    mainScene().m_nLayerState = state;
    mainScene().refreshMenuTips();
    ScreenCore::refreshAllDots();
    Sound::playMusicForState(state);
}

void GameMainScene::setCurrentLayerState(GameMainLayerState state) {
    // The page's state is kept even while a dialog covers it; what shows then is the state of the
    // last dialog, and the page's returns when the dialogs are gone.
    ui->pageState = state;
    ui->pageIsNew = false;
    showState(ui->dialogStates.empty() ? state : ui->dialogStates.back().state);
}

void setDialogState(Node& dialog, GameMainLayerState state) {
    auto& stated = mainScene().ui->dialogStates;
    // A dialog has one entry at most. Stating it again moves it to the end, and the end is what
    // counts as up.
    std::erase_if(stated, [&dialog](const auto& s) { return s.dialog.get() == &dialog; });
    stated.push_back({&dialog, state});
    showState(state);
}

GameMainLayerState pageState() { return mainScene().ui->pageState; }

// Dialogs close by many ways, and some pages come without a word.
void GameMainScene::Interface::settleState(const PopNodeLayer* closing) {
    // An entry goes when its dialog is gone, has no parent or is hidden, or when its layer is
    // hidden. The closing layer is named separately, as it may still be visible at this moment.
    std::erase_if(dialogStates, [closing](const Stated& stated) {
        const Node* layer = stated.dialog ? stated.dialog->getParent() : nullptr;
        return !layer || layer == closing || !layer->isVisible() || !stated.dialog->isVisible();
    });
    const auto isPage = [](const auto& n) { return n->isVisible() && dynamic_cast<const ScreenCore*>(n.get()); };
    if (const Node* pages = at(Piece::Pages); pageIsNew && pages && std::ranges::any_of(pages->getChildren(), isPage)) {
        pageState = Page::Other;
        pageIsNew = false;
    }
    // Falls back step by step: with dialog B opened over A, closing B brings back A's state, and
    // closing A the page's.
    const GameMainLayerState state = dialogStates.empty() ? pageState : dialogStates.back().state;
    // This runs at each reset of a layer, so an unchanged state must not refresh the dots and the
    // music again.
    if (state != mainScene().m_nLayerState) showState(state);
}

void setEnableRecursiveCascading(Node* node, bool on) {
    if (!node) return;
    // A node without opacity is passed over, but its children are still visited.
    if (node->hasOpacity()) {
        node->setCascadeColorEnabled(on);
        node->setCascadeOpacityEnabled(on);
    }
    for (const auto& child : node->getChildren()) setEnableRecursiveCascading(child.get(), on);
}

// ---- Coming and leaving

constexpr int curtainTag = 555;
constexpr float outside = 880;    // further than the screen is wide
using enum RunActionTypeWithScene;

// Only the last curtain lives: what an earlier one would have done doesn't happen.
void GameMainScene::dropCurtain(const std::vector<stage::FiniteTimeAction*>& fades) {
    removeChildByTag(curtainTag);
    auto* curtain = ColorLayer::create(black, 150);
    addChild(curtain, 255, curtainTag);
    std::vector<stage::FiniteTimeAction*> steps = fades;
    steps.push_back(CallFunc::create(this, &GameMainScene::runEnterActionCallFunc));
    curtain->runAction(Sequence::create(steps));
}

void GameMainScene::runEnterAction(Node* panel, bool withCurtain) {
    // A panel that is still moving is left alone, so a second call can't throw it back to the
    // edge.
    if (!panel || panel->numberOfRunningActions()) return;
    if (withCurtain) dropCurtain({FadeTo::create(0.2f, 255), DelayTime::create(0.2f), FadeTo::create(0.2f, 150)});
    panel->setPositionX(-outside);
    // The panel travels from -880 to 0, so its place of rest must be x = 0. The curtain is darkest
    // from 0.2 to 0.4 seconds and gone at 0.6; the panel starts at 0.5 and arrives at 0.7.
    panel->runAction(Sequence::create({DelayTime::create(withCurtain ? 0.5f : 0), MoveBy::create(0.2f, {outside, 0})}));
}

void GameMainScene::runEnterActionByBlackLayer(RunActionTypeWithScene type) {
    ui->afterCurtain = type;
    dropCurtain({FadeTo::create(0.2f, 255), FadeTo::create(0.2f, 0)});
}

void GameMainScene::runEnterActionCallFunc() {
    removeChildByTag(curtainTag);
    // The order is cleared as it is read, so a later curtain without one finds Nothing and opens
    // no list.
    if (std::exchange(ui->afterCurtain, Nothing) == ShowGuildList) calls::showGuildListEntry();
}

void GameMainScene::runExitAction(Node* panel, const Callback<>& gone) {
    // If there is no panel, or it is still moving, `gone` isn't called at all. Otherwise the step
    // below holds its own copy, since the caller's may not last until the move is over.
    if (!panel || panel->numberOfRunningActions()) return;
    panel->runAction(
        Sequence::create({MoveBy::create(0.2f, {-outside, 0}), CallFunc::create(this, [gone](GameMainScene*) { gone(); })}));
}
