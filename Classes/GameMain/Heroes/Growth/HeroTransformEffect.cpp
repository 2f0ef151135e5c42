// A hero has been transformed, or made out of souls.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Timeline.h"

// The dialog that presents a finished hero. enterHeroTransformEffect() opens it and hands the hero
// to show(), which fills the labels and pictures from the static table and then runs one of the
// two timelines named in describe(). A transformed hero gets "zhuansheng", one made from souls
// gets "zhizuo" and a sound.
class HeroTransformEffect : public Screen<HeroTransformEffect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("comeBackC", &Self::dismiss, "comeBack")
            .click("menuCallbackShare", &Self::share, "miShare")
            .timelines("zhuansheng", "zhizuo");
    }
    void show(int heroId, bool transform);

private:
    void share() { calls::shareHero(heroId_); }

    int heroId_ = 0;
    BIND(Label, HeroName, zizhiold, zizhinew)
    BIND(Sprite, HeroPro, Herobighead)
    BIND(Node, miShare)
};
SCREEN(HeroTransformEffect)

void GameMainScene::enterHeroTransformEffect(int heroId, bool transform) {
    // The table is asked before the dialog is opened, so an unknown id opens nothing. show()
    // relies on this, as it dereferences the row without a test of its own.
    if (auto* s = HeroTableData::getById(heroId) ? pop<HeroTransformEffect>(2) : nullptr) {
        s->setOperatorState();
        s->show(heroId, transform);
        s->setVisible(true);
    }
}

void HeroTransformEffect::show(int heroId, bool transform) {
    const HeroTableData& hero = *HeroTableData::getById(heroId);
    heroId_ = heroId;
    HeroName->setString(hero.name);
    HeroName->setColor(getItemColorByItemId(heroId, 1));
    HeroPro->initWithFile(HeroJobManager::getHeroJobIcon(heroId));
    initHeroIconWithID(*Herobighead, heroId);
    zizhiold->setString("%d", hero.aptitude);
    zizhinew->setString("%d", hero.aptitude);
    miShare->setVisible(false);
    // The names must match those given to timelines() in describe().
    if (auto* player = stage::timelineOf(this)) player->run(transform ? "zhuansheng" : "zhizuo");
    if (!transform) Sound::playSound("Sound/heromake.ogg");
}
