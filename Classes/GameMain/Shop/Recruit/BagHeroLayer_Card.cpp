// The offer of the super month card. The page inside is that of the events, and sells it.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/widgets/Screen.h"

class BagHeroLayer_Card : public Screen<BagHeroLayer_Card, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::dismiss, "closeBtn"); }
    void show() {
        setOperatorState();
        calls::refreshSuperMonthPage(*cardPage);
        setVisible(true);
    }

private:
    Bound<Node> cardPage{*this, "Activity_SuperMonth"};
};
SCREEN(BagHeroLayer_Card)

void GameMainScene::enterBagHeroLayer_Card() {
    if (auto* s = pop<BagHeroLayer_Card>(1)) s->show();
}
