// The small windows of the ascension: a hero's saved values, the two helps, and a panel for five heroes that nothing fills.
#include "Classes/GameMain/Heroes/Ascension/training.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Module.h"

// Shows a hero's four saved values, each with its step. The labels are numbered from 1 but the
// lists are read from 0.
class HeroFlying_XiulianTips : public Screen<HeroFlying_XiulianTips, PopLayerInterface> {
public:
    void setData(int64_t hero);

private:
    void loaded() override { m_bPopAction = false; }

    BoundList<Label> totals_{*this, "shu%d", 1, 4}, steps_{*this, "jie%d", 1, 4};
};
SCREEN(HeroFlying_XiulianTips)

class HeroFlyingHelp : public Screen<HeroFlyingHelp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::leave); }
    void setData(HeroFlyHelpType);

private:
    void leave() { dismiss(); }

    BIND(Node, OldHelp, NewHelp)
};
SCREEN(HeroFlyingHelp)

class HeroFlyingDetail : public Screen<HeroFlyingDetail> {
    BoundList<Sprite> heads_{*this, "UseHeroHeadImage%d", 0, 4};
    BoundList<Label> names_{*this, "UseHeroHeadName%d", 0, 4};
};
SCREEN(HeroFlyingDetail)

// It has no button and no lock, so any touch closes it.
void GameMainScene::enterHeroFlyTips(int64_t hero) {
    // Where the server does not allow the module, nothing opens and no message is given here.
    if (!serverAllows(Module::Ascension)) return;
    if (auto* s = pop<HeroFlying_XiulianTips>(2, 150)) {
        s->setData(hero);
        // Shown only after the labels are filled.
        s->setVisible(true);
    }
}

void GameMainScene::enterHeroFlyHelp(HeroFlyHelpType type) {
    if (auto* s = showLocked<HeroFlyingHelp>(1)) s->setData(type);
}

void HeroFlying_XiulianTips::setData(int64_t hero) {
    // Read once, so that the text and the step of each value come from the same record.
    const Sitem_special saved = trainingOf(hero);
    for (const ascension::Value kind : ascension::values) {
        // A kind counts from 1, so kind 4 is written to index 3, the label shu4.
        totals_[kind - 1]->setString(trainedText(kind, valueOf(saved, kind)));
        steps_[kind - 1]->setString("%d", stepOf(kind, valueOf(saved, kind)));
    }
}

void HeroFlyingHelp::setData(HeroFlyHelpType type) {
    // An unknown type leaves both nodes as they are. For the two known ones, exactly one node is
    // visible afterwards.
    if (type != potentialHelp && type != trainingHelp) return;
    OldHelp->setVisible(type == potentialHelp);
    NewHelp->setVisible(type == trainingHelp);
}
