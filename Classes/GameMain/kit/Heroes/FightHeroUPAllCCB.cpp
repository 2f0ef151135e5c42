/*
 * Draws one hero from either of two sources: a uuid that hero_ resolves to one of the player's
 * heroes, or a details row that is drawn as given. Both paths meet in show(), which fills the
 * widgets and ends in refreshUpTip(). Two events keep the cell current afterwards: a grown hero
 * redraws it if the uuid is its own, while changed tips only run refreshUpTip() again. Whether
 * hero_ holds a uuid also decides which callback a tap reaches.
 */
#include "Classes/GameMain/kit/Heroes/FightHeroUPAllCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/GrowthTips.h"
#include "Classes/GameMain/scene/messages/kit.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "protocol/playerdetails.h"

SCREEN(FightHeroUPAllCCB)

void FightHeroUPAllCCB::describe(Spec& s) {
    s.click("HeroDetail", &Self::tapped, "HeroHead")
        .hear(heroGrown, &Self::heroChanged)
        .hear(growthTipsChanged, &Self::refreshUpTip);
}

void FightHeroUPAllCCB::loaded() {
    bob(*IMGHeroWake_Bubble);
    bob(*IMGHeroFly_Bubble);
}

void FightHeroUPAllCCB::setData(HERO_UP_CCB_TYPE type, int64_t uuid) {
    type_ = type;
    hero_ = uuid;
    refreshShow();
}

void FightHeroUPAllCCB::setData(HERO_UP_CCB_TYPE type, const Ranklist_Hero_Details& details) {
    type_ = type;
    // With the reference empty, refreshShow() returns early, show() hides the marks for line-up
    // and relation, and tapped() passes on the table id.
    hero_ = {};
    Mark_select->setVisible(false);
    show(details);
}

void FightHeroUPAllCCB::setMarkSelect(bool on) {
    HeroHead->setEnabled(!on);
    // HeroStrip sets the mark on all its cells whenever it adds one, so an unchanged mark must not
    // work out the tips again.
    if (Mark_select->isVisible() == on) return;
    Mark_select->setVisible(on);
    refreshUpTip();
}

void FightHeroUPAllCCB::refreshShow() {
    const Hero* hero = hero_.get();
    if (!hero) return;
    const ROLE_ITEM_INFO& info = hero->info;
    show({.heroId = info.itemId,
          .starId = info.heroStar,
          .level = info.level,
          .jueXingLevel = info.jueXingLevel,
          .flyUpClass = info.flyUp.flyUpClass});
}

void FightHeroUPAllCCB::show(const Ranklist_Hero_Details& details) {
    heroId_ = details.heroId;
    // If the icon can't be made, the head and the job of the hero shown before stay.
    if (Sprite* head = Sprite::create(); initItemIconWithID(*head, heroId_, {.awakening = details.jueXingLevel})) {
        HeroHead->setNormalImage(head);
        HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(heroId_));
    }
    HeroLevel->setString("%d", details.level);
    xingxing->show(starsOfRow(details.starId));
    HeroFly->setVisible(details.flyUpClass > 0);
    if (details.flyUpClass > 0) initHeroFlyIconWithFlyClass(*HeroFly, details.flyUpClass);

    const Hero* own = hero_.get();
    HeroWork->setVisible(own && own->inLineup());
    HeroHelp->setVisible(own && own->inRelation());
    refreshUpTip();
}

void FightHeroUPAllCCB::refreshUpTip() {
    const Hero* hero = hero_.get();
    const bool matters =
        hero && type_ == HERO_UP_CCB_TYPE::Upgrade && (hero->inLineup() || hero->inRelation()) && !Mark_select->isVisible();
    // A hero who doesn't matter gets a struct with all flags false, so the lines below hide
    // whatever was shown before.
    const GrowthTips can = matters ? growthTips(hero_.uuid) : GrowthTips{};
    UPTip->setVisible(can.smallStep() || can.breakThrough);
    IMGHeroWake_Bubble->setVisible(can.awaken);
    // The two bubbles exclude each other: when he can both awaken and rise in fly class, only the
    // one for awakening shows.
    IMGHeroFly_Bubble->setVisible(can.flyClass && !can.awaken);
}

void FightHeroUPAllCCB::heroChanged(int64_t uuid) {
    if (uuid == hero_.uuid) refreshShow();
}

void FightHeroUPAllCCB::tapped() {
    if (hero_.uuid) onHero(hero_.uuid);
    else onHeroId(heroId_);
}
