// What a breakthrough will bring, what one of its steps has brought, and what the last one has made of the god.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Growth/UrComparison.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/BeforeAndAfter.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/RoleAssist.h"

// Shown before the change: the god as he stands beside the UR form he would take.
class FightHeroBreak_preview : public Screen<FightHeroBreak_preview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::dismiss); }

    BIND(UrComparison, comparison)

private:
    void loaded() override { setOperatorState(); }
};
SCREEN(FightHeroBreak_preview)

void GameMainScene::enterFightHeroBreak_preview(int64_t uuid) {
    const Hero* god = Role::self()->getHeroByUUID(uuid);
    // The form is built for this call and destroyed when it returns, so the comparison may not
    // keep a reference to it. Without a god or a form no screen is popped.
    const std::unique_ptr<Hero> form = god ? urFormOf(*god) : nullptr;
    if (auto* s = form ? pop<FightHeroBreak_preview>(2) : nullptr) {
        s->comparison->show(god->info.itemId, ratesOf(*god), *form);
        s->setVisible(true);
    }
}

namespace {

// Shared part of both results: the button and the title. S is the concrete screen, handed on to
// Screen.
template<class S> class BreakthroughResult : public Screen<S, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &BreakthroughResult::leave); }

    // Call it after the data is filled in, because it makes the screen visible. The title follows
    // 0.15 seconds later.
    void celebrate() {
        this->setOperatorState();
        this->setVisible(true);
        this->later(0.15f, &BreakthroughResult::playTitle);
    }

private:
    void playTitle() { playTitleIn(*NodeSpineTitle, "tupochenggong"); }
    void leave() { ::dismiss(*this); }

    BIND(Node, NodeSpineTitle)
};

}    // namespace

class FightHeroEffect_BreakStep : public BreakthroughResult<FightHeroEffect_BreakStep> {
public:
    void setShowByHero(const Hero& hero, const std::vector<int>& before) {
        // A step changes neither item nor awakening, so one look serves both sides.
        const BeforeAndAfter::Look look{hero.info.itemId, hero.info.jueXingLevel};
        NodeAttr->showHero(look, look);
        NodeAttr->showValues(before, mainValuesOf(hero));
        // The hero already counts the step just taken: at tuPoLevel 3 the labels read 2 and 3.
        lblStepNum1->setString("%d", int64_t{hero.info.tuPoLevel} - 1);
        lblStepNum2->setString("%d", hero.info.tuPoLevel);
    }

private:
    BIND(BeforeAndAfter, NodeAttr)
    BIND(BitmapLabel, lblStepNum1, lblStepNum2)
};
SCREEN(FightHeroEffect_BreakStep)

void GameMainScene::enterFightHeroEffect_BreakStep(int64_t uuid, const std::vector<int>& before) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    if (auto* s = hero ? pop<FightHeroEffect_BreakStep>(2) : nullptr) {
        s->setShowByHero(*hero, before);
        s->celebrate();
    }
}

class FightHeroEffect_Break : public BreakthroughResult<FightHeroEffect_Break> {
public:
    BIND(UrComparison, comparison)
};
SCREEN(FightHeroEffect_Break)

void GameMainScene::enterFightHeroEffect_Break(int64_t uuid, const std::vector<float>& ratesBefore) {
    const Hero* form = Role::self()->getHeroByUUID(uuid);
    if (auto* s = form ? pop<FightHeroEffect_Break>(1) : nullptr) {
        // The uuid by now belongs to the UR form, so the earlier god is found backwards from its
        // item id. His rates can no longer be read from the hero and come from the caller.
        s->comparison->show(RoleAssist::getSSSRGodHeroIdByURGodHeroId(form->info.itemId), ratesBefore, *form);
        s->celebrate();
    }
}
