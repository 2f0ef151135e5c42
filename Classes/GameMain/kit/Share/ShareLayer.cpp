/*
 * Shows a card in a pop-up and reports the player's choice through callbacks. shareCard() opens
 * the layer, hands it the card and stores both callbacks; the friend button then reports false,
 * the zone button true. Each of the two switches itself off when tapped, until show() is called
 * again.
 */
#include "Classes/GameMain/kit/Share/ShareLayer.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

class ShareLayer : public Screen<ShareLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackFriend", &Self::menuCallbackFriend, "miFriend")
            .click("menuCallbackZone", &Self::menuCallbackZone, "miZone")
            .click("menuCallbackClose", &Self::menuCallbackClose);
    }
    void show(Node& card);

    Callback<bool> shared;
    Callback<> closed;

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackFriend();
    void menuCallbackZone();
    void menuCallbackClose();

    BIND(Node, ccbContent)
    BIND(MenuItem, miFriend, miZone)
};
SCREEN(ShareLayer)

void shareCard(Node& card, const Callback<bool>& shared, const Callback<>& closed) {
    constexpr int aboveAllDialogs = 3;
    auto* s = mainScene().pop<ShareLayer>(aboveAllDialogs, 1015);
    // Without a layer the caller still hears of the end, so whatever waits for it can go on.
    if (!s) return closed();
    s->show(card);
    s->shared = shared;
    s->closed = closed;
    s->setVisible(true);
}

void ShareLayer::show(Node& card) {
    ccbContent->removeAllChildren();
    card.setAnchorPoint({0.5f, 0.5f});
    card.ignoreAnchorPointForPosition(false);
    ccbContent->addChild(&card);
    for (const auto* button : {&miFriend, &miZone}) (*button)->setEnabled(true);
}

void ShareLayer::menuCallbackFriend() {
    miFriend->setEnabled(false);
    shared(false);
}

void ShareLayer::menuCallbackZone() {
    miZone->setEnabled(false);
    mainScene().NCSRoleShareSuccess();
    shared(true);
}

void ShareLayer::menuCallbackClose() {
    dismiss();
    // Taken out first, so that it runs once at most and may itself open a new share.
    const Callback<> next = std::exchange(closed, {});
    next();
}
