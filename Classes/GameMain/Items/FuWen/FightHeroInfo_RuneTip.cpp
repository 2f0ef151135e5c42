// The frame of a tip about one rune. Nothing opens or fills it, and only a tap outside closes it.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Screen.h"

class FightHeroInfo_RuneTip : public Screen<FightHeroInfo_RuneTip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("BtnChangeClick", &Self::ignore, "BtnChange").click("BtnComposeClick", &Self::ignore, "BtnCompose");
    }

private:
    void loaded() override { allowTaps(*this, false); }
    void ignore() {}
};
SCREEN(FightHeroInfo_RuneTip)

void GameMainScene::enterFightHeroInfo_RuneTip() {
    if (auto* s = pop<FightHeroInfo_RuneTip>(1)) s->setVisible(true);
}
