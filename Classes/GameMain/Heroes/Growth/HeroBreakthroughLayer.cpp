// The show of a step of a hero that the server reports by itself: an awakening or an ascension. No touch counts while it plays.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/ascension.h"
#include "protocol/role.h"
#include "stage/Timeline.h"

// Common part of the three pages. Opening a page sets hero and way back; the success animation
// starts later, when a result arrives and playSuccess is called. Touches are locked from there
// until completedAni hears that the animation has ended.
class HeroStepPage : public Screen<HeroStepPage> {
public:
    static void describe(Spec& s) {
        s.click("ReturnButtonClick", &Self::leave, "ReturnButton")
            .click("OKBNT", &Self::leave, "OK")
            .click("HeroClick", &Self::openHero, "Hero")
            .timelines("juexing");
    }
    // Virtual because one page also draws the hero; an override must call this one first to set
    // hero_.
    virtual void show(int64_t uuid) { hero_ = uuid; }
    void playSuccess();

    // Where the player came from; leave reads it to choose the next screen.
    GameMainLayerState returnState;

protected:
    HeroRef hero_;

private:
    void loaded() override;
    void completedAni(const std::string& timeline);
    void openHero();
    void leave();

    stage::TouchLock lock_;
};
SCREEN(HeroStepPage)

class HeroBreakthroughLayer : public Screen<HeroBreakthroughLayer, HeroStepPage> {
public:
    void show(int64_t uuid) override;

private:
    BIND(Node, figure)
    BIND(Label, HeroName)
};
SCREEN(HeroBreakthroughLayer)

// Two older pages, which tell only what their layouts say. The buttons that open them are hidden for all heroes who could.
class HeroAwakeLayer : public Screen<HeroAwakeLayer, HeroStepPage> {};
SCREEN(HeroAwakeLayer)

class HeroFlying_First : public Screen<HeroFlying_First, HeroStepPage> {};
SCREEN(HeroFlying_First)

template<class P> static void open(int64_t hero, GameMainLayerState state) {
    GameMainScene& scene = mainScene();
    // Read before the state is changed below, or the way back would be lost.
    const GameMainLayerState from = scene.m_nLayerState;
    if (auto* s = scene.page<P>()) {
        s->show(hero);
        s->setVisible(true);
        // If the page is opened while already in its own state, the earlier way back is kept.
        // Otherwise the page would name itself, and leave would fall through to the main page.
        if (from != state) s->returnState = from;
        scene.setCurrentLayerState(state);
    }
}

void GameMainScene::enterHeroBreakthroughLayer(int64_t hero) { open<HeroBreakthroughLayer>(hero, Page::Breakthrough); }
void GameMainScene::enterHeroAwakeLayer(int64_t hero) { open<HeroAwakeLayer>(hero, Page::Awakening); }
void GameMainScene::enterHeroFlyLayer(int64_t hero) {
    if (serverAllows(Module::Ascension)) open<HeroFlying_First>(hero, Page::Ascension);
}

void HeroStepPage::loaded() {
    // Without this delegate nobody would hear the end of the animation, and the touch lock would
    // stay.
    if (auto* timelines = stage::timelineOf(this)) timelines->setDelegate({this, &Self::completedAni});
}

void HeroBreakthroughLayer::show(int64_t uuid) {
    // Sets hero_, which the next line reads.
    HeroStepPage::show(uuid);
    const Hero* hero = hero_.get();
    // Cleared before the check, so an unknown hero does not appear with the figure of the one
    // before.
    figure->removeAllChildren();
    if (!hero || !hero->row) return;
    addFigure(*figure, hero->row->figure);
    initHeroNameColorByItemId(*HeroName, hero->info.itemId, hero->info.jueXingLevel);
}

void HeroStepPage::playSuccess() {
    auto* timelines = stage::timelineOf(this);
    // Without timelines no end would be reported, so the lock must not be taken.
    if (!timelines) return;
    timelines->run("juexing");
    lock_ = stage::TouchLock(this);
}

void HeroStepPage::completedAni(const std::string& timeline) {
    // Only the end of the timeline started in playSuccess gives touches back; others are ignored.
    if (timeline == "juexing") lock_.release();
}

void HeroStepPage::openHero() {
    if (const Hero* hero = hero_.get()) mainScene().enterCaiQuanHeroDetail(hero->info.itemId);
}

void HeroStepPage::leave() {
    constexpr int heroTab = 1, guards = 3;
    GameMainScene& scene = mainScene();
    // A state not named here, or none at all, leads to the main page. A new place that opens these
    // pages needs its own branch.
    if (returnState == Page::Recruitment) scene.enterZhaoxianLayer(heroTab);
    else if (returnState == Page::HeroInfo) scene.enterFightHeroInfo(hero_.uuid, 0);
    else if (returnState == Page::Assistant) scene.enterHeroAssistantLayer(0);
    else if (returnState == Page::Mansion) scene.enterMasterhouseLayer(guards);
    else scene.enterMainPage();
}

// ---- What the server reports

template<class P> static void celebrate(const char* sound) {
    auto* s = mainScene().live<P>();
    // A result that comes while the page is not there is dropped, without sound.
    if (!s) return;
    // A null sound plays the show in silence, as for the ascension.
    if (sound) Sound::playSound(sound);
    s->playSuccess();
}

void calls::showHeroAwakeLayerSuccess() { celebrate<HeroAwakeLayer>("Sound/awake.ogg"); }

// Nonzero means failure: a toast appears and the page stays as it is, with touches unlocked.
static void showAwakening(const STRUCT_ROLE__HERO_TUPO_RES& r) {
    if (r.result != 0) toast("HERO_TUPO_SHIBAI");
    else celebrate<HeroBreakthroughLayer>("Sound/awake.ogg");
}
static void showAscension(const STRUCT_NCS_ROLE_HERO_FEISHENG_RESPONSE& r) {
    if (r.result != 0) toast("EQUIP_LVUP_GOLD_UNKNOWN");
    else celebrate<HeroFlying_First>(nullptr);
}
static const SceneRows shown{showAwakening, showAscension};
