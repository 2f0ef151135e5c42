// The result of a step that has brought a hero a new star, or a part of one.
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/BeforeAndAfter.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"

namespace {

// Whole stars alone, or with the steps towards the next one.
struct StarsShown {
    Bound<Node> withSteps, whole;
    Bound<BitmapLabel> stars, steps, wholeStars;

    void show(const HeroStarTableData* row) {
        withSteps->setVisible(row && row->step != 0);
        whole->setVisible(row && row->step == 0);
        if (!row) return;
        stars->setString("%d", row->star);
        steps->setString("%d", row->step);
        wholeStars->setString("%d", row->star);
    }
};

}    // namespace

class HorseLvUp : public Screen<HorseLvUp, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("qianghuaBtn_handler", &Self::dismiss, "qianghuaBtn").click("menuCallbackClose", &Self::dismiss);
    }
    void showTitle(bool starStep);

    BIND(BeforeAndAfter, figures)
    StarsShown oldStars{
        {*this, "NodeStarStep1"}, {*this, "NodeStar1"}, {*this, "lblStarNum1"}, {*this, "lblStepNum1"}, {*this, "lblStarNum1_1"}};
    StarsShown newStars{
        {*this, "NodeStarStep2"}, {*this, "NodeStar2"}, {*this, "lblStarNum2"}, {*this, "lblStepNum2"}, {*this, "lblStarNum2_2"}};

private:
    void playTitle() { playTitleIn(*NodeSpineTitle, starStep_ ? "rolestarstep" : "roleupstar"); }

    bool starStep_ = false;
    BIND(Node, NodeSpineTitle)
};
SCREEN(HorseLvUp)

void GameMainScene::enterHeroStarUp(const HeroStarTableData* oldStar, const HeroStarTableData* newStar,
                                    const std::vector<int>& oldValues, const std::vector<int>& newValues, int heroId,
                                    int awakening, bool starStep, bool firstLayer) {
    if (auto* s = pop<HorseLvUp>(firstLayer ? 1 : 2, 17)) {
        s->figures->showHero({heroId, awakening}, {heroId, awakening});
        s->figures->showValues(oldValues, newValues);
        s->oldStars.show(oldStar);
        s->newStars.show(newStar);
        s->showTitle(starStep);
        s->setVisible(true);
    }
}

void HorseLvUp::showTitle(bool starStep) {
    starStep_ = starStep;
    later(0.15f, &Self::playTitle);
}
