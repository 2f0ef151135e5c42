// The plainer form of the tavern, which also draws for friendship points, and its chooser. No button leads to either.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/GameMain/Shop/Recruit/Tavern.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"

using namespace recruiting;

// Half price holds for the first two tens: counts 0 and 1 give true, 2 gives false.
static bool isHalfPrice() { return role<RoleRecruit>().box.purpleTenDraws <= 1; }

static Price priceOfTen() {
    // Token and held amount come from the common rule and only the number needed is replaced.
    // Label and draw both use this method, so he is asked for what he was shown.
    Price price = priceOf(Purple, ten);
    price.needed = isHalfPrice() ? ten / 2 : ten;
    return price;
}

// Adds green and blue draws to Tavern's purple ones. A tap that sends a request turns the buttons
// off; the refresh that follows the reply turns them on again, or onSocketClose does if the
// connection ends first.
class ZhaoxianLayer : public Screen<ZhaoxianLayer, Tavern> {
public:
    static void describe(Spec& s) {
        // describe is static and hides Tavern's, so it has to be called by name. Without it the
        // box, the purple help and the replies would not be connected.
        Tavern::describe(s);
        s.file("RecruitLayer")
            .click("LvKaOneBtnClick", &Self::green, "LvKaOneBtn", 1)
            .click("lvKaBtnClick", &Self::green, {}, 1)
            .click("LvKaTenBtnClick", &Self::green, "LvKaTenBtn", ten)
            .click("LanKaOneBtnClick", &Self::blue, "LanKaOneBtn", 1)
            .click("lankaBtnClick", &Self::blue, {}, 1)
            .click("LanKaTenBtnClick", &Self::blue, "LanKaTenBtn", ten)
            .click("ZiKaOneBtnClick", &Self::purple, "ZiKaOneBtn", 1)
            .click("ZiKaTenBtnClick", &Self::purple, "ZiKaTenBtn", ten)
            .click("zikaBtnClick", &Self::zikazhaoxianBtn)
            .click("helplvClick", &Self::showHelp, "helplv", Green)
            .click("helpLanClick", &Self::showHelp, "helpLan", Blue)
            .click("backBtnHandler", &Self::returnBtnHandler)
            .listens();
    }
    void show();

private:
    void loaded() override;
    void refreshUI() override;
    void setOpEnabled(bool);
    // The draw tells whether a request went out, and the buttons take the opposite: with too few
    // tokens it returns false and they stay on.
    void green(int draws) { setOpEnabled(!drawWithTokens(Green, draws)); }
    void blue(int draws) { setOpEnabled(!drawWithTokens(Blue, draws)); }
    void purple(int draws) { setOpEnabled(!drawPurple(draws, draws == ten ? priceOfTen() : priceOf(Purple, 1))); }
    void zikazhaoxianBtn();
    void returnBtnHandler() { mainScene().enterMainPage(); }
    bool onSocketClose(SOCKET_TAG) override;

    BIND(Label, lvKaNum, youqingdianNum, SSRNum, ZiKaTenCost)
    BIND(Node, Box_node)
    Bound<Node> halfPrice{*this, "5off"};
    // The buttons that are off while a reply is awaited. Back is not among them.
    Bound<MenuItem> operations[9] = {
        {*this, "helplv"},      {*this, "LvKaOneBtn"}, {*this, "LvKaTenBtn"}, {*this, "helpLan"},    {*this, "LanKaOneBtn"},
        {*this, "LanKaTenBtn"}, {*this, "helpZi"},     {*this, "ZiKaOneBtn"}, {*this, "ZiKaTenBtn"},
    };
};
SCREEN(ZhaoxianLayer, "RecruitLayer")

// One purple draw or ten. It only tells whether he could.
class ZhaoxianChooseTypeLayer : public Screen<ZhaoxianChooseTypeLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("RecruitChooseType")
            .click("oneC", &Self::zhaoxianOne, "one")
            .click("tenC", &Self::zhaoxianTen, "ten")
            .click("closeC", &Self::dismiss);
    }

private:
    void loaded() override { setOperatorState(); }
    void zhaoxianOne();
    void zhaoxianTen();
};
SCREEN(ZhaoxianChooseTypeLayer)

void calls::enterPlainTavern() {
    // Opening a page may give nothing, and then there is nothing to show.
    if (auto* s = mainScene().page<ZhaoxianLayer>()) s->show();
}

void GameMainScene::enterZhaoxianChooseTypeLayer() {
    if (auto* s = pop<ZhaoxianChooseTypeLayer>(1, 42)) s->setVisible(true);
}

void ZhaoxianLayer::loaded() {
    // Makes the gauge that showBox sets on each refresh, so an override must not leave it out.
    Tavern::loaded();
    role<RoleRecruit>().kind = 0;
}

void ZhaoxianLayer::show() {
    setVisible(true);
    // Draws first with the numbers already stored, so the page isn't blank while the count is
    // asked for; the answer refreshes it again.
    refreshUI();
    sendGetTenCount();
}

// ---- How it draws itself

void ZhaoxianLayer::refreshUI() {
    // The price of a single draw serves here just for its held amount, which is the same whatever
    // the number of draws.
    lvKaNum->setString("%d", priceOf(Green, 1).held);
    youqingdianNum->setString("%d", priceOf(Blue, 1).held);
    SSRNum->setString("%d", priceOf(Purple, 1).held);
    ZiKaTenCost->setString("%d", priceOfTen().needed);
    halfPrice->setVisible(isHalfPrice());
    showBox();
    // Showing the box depends on its being taken, while its glow in showBox depends on its waiting
    // to be opened.
    Box_node->setVisible(!role<RoleRecruit>().box.boxTaken);
    // Replies to draws end up here even when they failed, so this is what frees the buttons after
    // a request.
    setOpEnabled(true);
}

void ZhaoxianLayer::setOpEnabled(bool on) {
    for (const Bound<MenuItem>& button : operations) button->setEnabled(on);
}

bool ZhaoxianLayer::onSocketClose(SOCKET_TAG) {
    setOpEnabled(true);    // no reply will do it
    return false;
}

// ---- What each tap does

void ZhaoxianLayer::zikazhaoxianBtn() {
    // The chooser opens only after the gates let him through, and the kind is purple by then.
    if (enterPurple()) mainScene().enterZhaoxianChooseTypeLayer();
}

void ZhaoxianChooseTypeLayer::zhaoxianOne() {
    if (bagRoom(1)) dismiss();
}

void ZhaoxianChooseTypeLayer::zhaoxianTen() {
    constexpr int ingots = 2592;
    // Without room the chooser stays open; the order keeps dismiss from running first.
    if (!bagRoom(ten)) return;
    dismiss();
    holds(RV_YUANBAO, ingots);
}
