// The question before ingots buy more of a game: turns and sure wins at the guessing game, challenges of the god-king.
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/DrawEventTables.h"

// Puts a price to the player and runs done only if he agrees. OK closes the dialog and then runs
// done; Cancel merely closes it. enterCaiQuanTip() fills it afresh on each opening.
class PlayGameTips : public Screen<PlayGameTips, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::OkButtonClick, "OKButton")
            .click("CancelButtonClick", &Self::CancelButtonClick, "CancelButton")
            .click("OnSkipBtnClick", &Self::OnSkipBtnClick, "skip_btn");
    }
    void setData(int type, int count);

    Callback<> done;

private:
    void OkButtonClick();
    void CancelButtonClick() { dismiss(); }
    void onClose() override;
    void OnSkipBtnClick();

    bool agreed_ = false;
    BIND(Label, info_txt, cost_txt)
    BIND(Node, skip_node, skip_img)
};
SCREEN(PlayGameTips)

void GameMainScene::enterCaiQuanTip(int type, int count, const Callback<>& done) {
    if (auto* s = pop<PlayGameTips>(1)) {
        s->setOperatorState();
        s->setData(type, count);
        s->done = done;
        s->setVisible(true);
    }
}

static int64_t priceOfGodKingFight(int number) {
    const std::vector<int> prices = CMakeConfigInt::GetValueToInts("crossShenWangBuyCost");
    // The list starts at fight 1, so number 1 reads prices[0]. With three prices, 0 and 4 are both
    // out of range and give a price of 0.
    return number >= 1 && number <= std::ssize(prices) ? prices[size_t(number - 1)] : 0;
}

void PlayGameTips::setData(int type, int count) {
    agreed_ = false;
    enum { Turns, SureWins, GodKingFight };
    // Turns are sold in a fixed bundle: count isn't read for them, and buyPrice is shown as the
    // price of all five.
    constexpr int turnsAtOnce = 5;
    const auto* opponent = CaiQuanXiaoHaoTableData::getById(role<RoleGameEvents>().currentOpponent);
    const auto show = [this](const std::string& text, int64_t price) {
        info_txt->setString(text);
        cost_txt->setString("%d", price);
    };
    if (type == Turns) show(textOf("CAIQUAN_BUY", turnsAtOnce), opponent ? opponent->buyPrice : 0);
    // Widened before multiplying, so that a large count can't overflow an int. Three wins at 20
    // each show 60.
    if (type == SureWins) show(textOf("CAIQUAN_WIN", count), opponent ? int64_t(count) * opponent->sureWinPrice : 0);
    if (type == GodKingFight) show(textOf("CROSS_SHENWANG_BUY_TIP"), priceOfGodKingFight(count));
    // Only a single sure win offers to skip the question. onClose() reads this visibility again to
    // know which question was asked.
    skip_node->setVisible(type == SureWins && count == 1);
    if (type == SureWins) skip_img->setVisible(false);
}

void PlayGameTips::OkButtonClick() {
    // Set before dismiss(), because onClose() uses it to tell agreement from refusal.
    agreed_ = true;
    // Moved out first, so done is already empty when the callback runs, and a callback that opens
    // this dialog again can store a new one.
    const Callback<> confirmed = std::exchange(done, {});
    dismiss();
    confirmed();
}

void PlayGameTips::onClose() {
    // A tick is kept only together with OK; a refusal takes it back.
    if (skip_node->isVisible() && !agreed_) role<RoleGameEvents>().skipsSureWinTip = false;
}

// From then on the duel plays sure wins without asking.
void PlayGameTips::OnSkipBtnClick() {
    bool& skips = role<RoleGameEvents>().skipsSureWinTip;
    skips = !skips;
    skip_img->setVisible(skips);
}
