// The question whether ingots shall pay for missing tokens, and the help for each kind of draw.
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/GameMain/Shop/Recruit/draws.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"

using namespace recruiting;

// Asks one of the four questions of recruiting::Question. The question alone decides the number of
// draws, the kind of price and the flag for skipping; accepting goes on to the draw that
// agreesToPay had held back.
class RecruitTips : public Screen<RecruitTips, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnSelector", &Self::dismiss, "close")
            .click("cancelBtnSelector", &Self::dismiss, "cancel")
            .click("acceptBtnSelector", &Self::acceptBtnSelector, "accept")
            .click("menuCallbackSkip", &Self::menuCallbackSkip)
            .hear(dayChanged, &Self::showPrice);
    }
    void show(int question);

private:
    void loaded() override { setOperatorState(); }
    bool ofEvent() const { return question_ == AboutEventOne || question_ == AboutEventTen; }
    int draws() const { return question_ == AboutTen || question_ == AboutEventTen ? ten : 1; }
    // Worked out at each call and not stored, because tokens and the price of ten can change while
    // the question is open.
    Price price() const { return ofEvent() ? eventPriceOf(draws(), calls::timeHeroDrawPrice()) : priceOf(Purple, draws()); }
    void showPrice();
    void menuCallbackSkip();
    void onClose() override;
    void acceptBtnSelector();

    int question_ = AboutOne;
    // Lets onClose tell an accepted question from one that was closed in another way.
    bool agreed_ = false;
    BIND(Label, countTimes, goldNum, silverNum, costCNum)
    BIND(Node, tipsSkip, NodeSkip, IMG_Book, IMG_LimitBook, mallHint)
    Bound<Node> promises[4] = {
        {*this, "oneTimesDes"}, {*this, "tenTimesDes"}, {*this, "oneTimesDes_limit"}, {*this, "tenTimesDes_limit"}};
};
SCREEN(RecruitTips)

class RecruitLayer_Help : public Help<RecruitLayer_Help> {
public:
    // Shows the help of one kind and hides the others, so a kind that is none of the three leaves
    // them all hidden.
    void show(int kind) {
        HelpLv->setVisible(kind == Green);
        HelpLan->setVisible(kind == Blue);
        HelpZi->setVisible(kind == Purple);
    }

private:
    BIND(Node, HelpLv, HelpLan, HelpZi)
};
SCREEN(RecruitLayer_Help)

void GameMainScene::enterRecruitTipLayer(int question) {
    // A number that is no question has no flag, and then nothing opens. The methods below rely on
    // this when they dereference the flag and index promises.
    if (auto* s = skipFlagOf(question) ? pop<RecruitTips>(2) : nullptr) {
        s->show(question);
        s->setVisible(true);
    }
}

void GameMainScene::openJiuGuanHelp(int kind) {
    if (auto* s = pop<RecruitLayer_Help>(1)) {
        s->show(kind);
        s->setVisible(true);
    }
}

void RecruitTips::show(int question) {
    question_ = question;
    agreed_ = false;
    tipsSkip->setVisible(false);
    // The question is the index, so promises must keep the order of the enum: AboutEventOne is 2
    // and shows oneTimesDes_limit.
    for (const Bound<Node>& promise : promises) promise->setVisible(&promise == &promises[question]);
    IMG_Book->setVisible(!ofEvent());
    mallHint->setVisible(!ofEvent());
    IMG_LimitBook->setVisible(ofEvent());
    NodeSkip->setVisible(price().held == 0);    // what he agrees to then is the highest price
    silverNum->setString("%d", draws() * coinsForEachDraw);
    countTimes->setString("%d", tensUntilRareHero(role<RoleRecruit>().recruit.purpleTenDraws));
    showPrice();
}

// That of ten rises on the night on which his card ends.
void RecruitTips::showPrice() {
    // Read once, so that both labels speak of the same price even though price() works it out
    // anew.
    const Price asked = price();
    costCNum->setString("%d/%d", asked.held, asked.needed);
    goldNum->setString("%d", asked.ingots());
}

void RecruitTips::menuCallbackSkip() {
    // The tick's visibility is itself the state. The flag follows it at once, before he has
    // accepted, which is why onClose may have to take it back.
    tipsSkip->setVisible(!tipsSkip->isVisible());
    *skipFlagOf(question_) = tipsSkip->isVisible();
}

void RecruitTips::onClose() {
    // A tick counts only together with an agreement. Without this, ticking and then cancelling
    // would let later draws spend ingots unasked.
    if (!agreed_) *skipFlagOf(question_) = false;
}

void RecruitTips::acceptBtnSelector() {
    // Without room the question stays open and agreed_ stays false, so he can make room or cancel.
    if (!bagRoom(draws())) return;
    // Must come before dismiss, since onClose reads it and would otherwise clear the flag he has
    // just set.
    agreed_ = true;
    dismiss();
    // All three ways check the ingots before they ask the server. The single draw works out its
    // price itself, while ten is given the price as it stands now.
    if (question_ == AboutOne) zikazhaoxian();
    else if (question_ == AboutTen) zikazhaoxianTen(price());
    else if (holdsIngots(price())) calls::drawTimeHero(draws());
}
