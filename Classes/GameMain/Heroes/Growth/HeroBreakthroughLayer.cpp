// The show of an awakening that the server reports by itself. No touch counts while it plays.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"
#include "stage/Timeline.h"

class HeroBreakthroughLayer : public Screen<HeroBreakthroughLayer> {
public:
    static void describe(Spec& s) {
        s.click("ReturnButtonClick", &Self::leave, "ReturnButton")
            .click("OKBNT", &Self::leave, "OK")
            .click("HeroClick", &Self::openHero, "Hero")
            .timelines("juexing");
    }
    void setHeroBreakData(int64_t uuid);
    void ShowAndSound();

    GameMainLayerState returnState;

private:
    void loaded() override;
    void completedAni(const std::string& timeline);
    void openHero();
    void leave();

    HeroRef hero_;
    stage::TouchLock lock_;
    BIND(Node, figure)
    BIND(Label, HeroName)
};
SCREEN(HeroBreakthroughLayer)

void GameMainScene::enterHeroBreakthroughLayer(int64_t hero) {
    if (auto* s = page<HeroBreakthroughLayer>()) {
        s->setHeroBreakData(hero);
        s->setVisible(true);
        if (m_nLayerState != Page::Breakthrough) s->returnState = m_nLayerState;
        setCurrentLayerState(Page::Breakthrough);
    }
}

void HeroBreakthroughLayer::loaded() {
    if (auto* timelines = stage::timelineOf(this)) timelines->setDelegate({this, &Self::completedAni});
}

void HeroBreakthroughLayer::setHeroBreakData(int64_t uuid) {
    hero_ = uuid;
    const Hero* hero = hero_.get();
    figure->removeAllChildren();
    if (!hero || !hero->row) return;
    addFigure(*figure, hero->row->figure);
    initHeroNameColorByItemId(*HeroName, hero->info.itemId, hero->info.jueXingLevel);
}

void HeroBreakthroughLayer::ShowAndSound() {
    Sound::playSound("Sound/awake.ogg");
    auto* timelines = stage::timelineOf(this);
    if (!timelines) return;
    timelines->run("juexing");
    lock_ = stage::TouchLock(this);
}

void HeroBreakthroughLayer::completedAni(const std::string& timeline) {
    if (timeline == "juexing") lock_.release();
}

void HeroBreakthroughLayer::openHero() {
    if (const Hero* hero = hero_.get()) mainScene().enterCaiQuanHeroDetail(hero->info.itemId, false);
}

void HeroBreakthroughLayer::leave() {
    constexpr int heroTab = 1, guards = 3;
    GameMainScene& scene = mainScene();
    if (returnState == Page::Recruitment) scene.enterZhaoxianLayer(heroTab);
    else if (returnState == Page::HeroInfo) scene.enterFightHeroInfo(hero_.uuid, 0, false);
    else if (returnState == Page::Assistant) scene.enterHeroAssistantLayer(0, false);
    else if (returnState == Page::Mansion) scene.enterMasterhouseLayer(guards);
}

static void showAwakening(const STRUCT_ROLE__HERO_TUPO_RES& r) {
    if (r.result != 0) toast("HERO_TUPO_SHIBAI");
    else if (auto* s = mainScene().live<HeroBreakthroughLayer>()) s->ShowAndSound();
}
static const SceneRows shown{showAwakening};
