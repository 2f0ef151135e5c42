// The form for a gift code. A refused one stays in it, to be corrected.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/gift.h"

// The class sends the code and doesn't handle the answer; showGift does that without touching the
// form.
class PlayerCodeExchange : public Screen<PlayerCodeExchange, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick).click("closeBtnClick", &Self::dismiss, "closeBtn"); }
    void clear() { codeInput_->setString(""); }

private:
    void loaded() override;
    // Runs for the button and, through onReturn, for the input box as well.
    void OKClick() { mainScene().NCUseCodeGift(codeInput_->getString()); }

    Ref<NewEditBox> codeInput_;
    BIND(Node, shurukuang)
};
SCREEN(PlayerCodeExchange)

void GameMainScene::NCPlayerCodeExchange() {
    if (auto* s = pop<PlayerCodeExchange>(2)) {
        s->clear();
        s->setVisible(true);
    }
}

void PlayerCodeExchange::loaded() {
    setOperatorState();
    codeInput_ = NewEditBox::inside(*shurukuang);
    codeInput_->onReturn({this, &Self::OKClick});
}

static void showGift(const STRUCT_NS_USE_CODE_GIFT& r) {
    // -2 and -3 have messages of their own, and other failures share the last one. The rewards
    // open only if passed returns true, so a refused code leads to no gift window.
    if (passed(r.result, {{-2, "CODE_GIFT_USED_CODE"}, {-3, "CODE_GIFT_ERROR_HAD_CODE"}, otherwise("CODE_GIFT_ERROR_CODE")}))
        mainScene().enterGiftBagPrompt(r.rewards);
}
static const SceneRows shown{showGift};
