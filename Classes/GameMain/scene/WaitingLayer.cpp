/*
 * Keeps one waiting layer at most in each scene, noted in a list of weak pointers that start()
 * fills and end() empties. The message pump drives it through hooks that are set while the
 * program's statics are initialised; the main scene's methods lead to the same calls. Waits aren't
 * counted, so a single end() closes them all. A layer with a timeout checks its own age while it
 * is scheduled and gives up the game connection when that passes ten seconds.
 */
#include "Classes/GameMain/scene/WaitingLayer.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "stage/Director.h"

SCREEN(WaitingLayer, "WaitLayer")

static std::vector<Weak<WaitingLayer>>& layers() {
    static auto& list = *new std::vector<Weak<WaitingLayer>>;
    return list;
}

static WaitingLayer* layerOf(const stage::Scene* scene) {
    for (const auto& layer : layers())
        if (layer && layer->isInside(scene)) return layer.get();
    return nullptr;
}

void WaitingLayer::start(bool spinner, bool timeout) {
    stage::Scene* scene = stage::director().next();    // what is asked while a scene leaves, the next one waits for
    // A start during a wait changes nothing: the first one's choice of spinner and timeout stays
    // in force.
    if (!scene || layerOf(scene)) return;
    WaitingLayer* layer = createInstance();
    scene->addChild(layer, 400);
    layers().emplace_back(layer);
    layer->show(spinner, timeout);
}

void WaitingLayer::end() {
    // The list is emptied before the layers go, so whatever their removal sets off already finds
    // no wait.
    for (const auto& layer : std::exchange(layers(), {}))
        if (layer) layer->removeFromParent();
}

bool WaitingLayer::isOn() { return layerOf(stage::director().next()); }
void WaitingLayer::showSpinner() {
    if (WaitingLayer* layer = layerOf(stage::director().next())) layer->showEffect(0);
}

bool WaitingLayer::init() {
    setTouchEnabled(true);
    return Layer::init();
}

void WaitingLayer::registerWithTouchDispatcher() { stage::touches().add(this, -800, true); }

void WaitingLayer::show(bool spinner, bool timeout) {
    timeout_ = timeout;
    donghua->setVisible(false);
    // Half a second of delay, so that a quick reply shows no spinner.
    if (spinner) scheduleOnce(&WaitingLayer::showEffect, 0.5f);
    schedule(&WaitingLayer::update);
}

// Frame time: neither a pause in the background nor a correction of the server's clock ends a wait.
void WaitingLayer::onEnter() {
    Screen::onEnter();
    startTime_ = stage::director().now();
}

void WaitingLayer::update(float) {
    // Without a timeout the layer stays until somebody calls end().
    if (!timeout_ || stage::director().now() - startTime_ <= 10) return;
    ClientNetwork::giveUp(SOCKET_GAME);
    end();
}

// ---- What the message pump says

static const bool listening = [] {
    auto& hooks = MessagePump::GetInstance()->hooks;
    hooks.playerWaits = [] { WaitingLayer::start(true, true); };
    hooks.replied = [](const Awaited& asked) {
        // Replies to requests for which the player didn't wait leave the layer up.
        if (asked.wait) WaitingLayer::end();
    };
    hooks.lineEnded = [] { WaitingLayer::end(); };
    return true;
}();

void GameMainScene::showWaittingLayer(bool spinner, bool timeout) { WaitingLayer::start(spinner, timeout); }
void GameMainScene::hideWaittingLayer() { WaitingLayer::end(); }
bool GameMainScene::isWaittingLayerOn() const { return WaitingLayer::isOn(); }
