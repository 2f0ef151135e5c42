/*
 * Draws a hero's cell, either from an entry of a line-up or from the tables alone; both ways meet
 * in dress(). Its looks are timelines, joined with showing or hiding the rim of light. A tap goes
 * to the callback if one is set, else to the page about the hero. PVPHeroContrastItem spreads a
 * whole line-up over such cells, and showRarityEffect() serves other icons, too, such as the
 * picture dragged on a HeroBoard.
 */
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

SCREEN(PVPHeroContrastListItem, "PvpHeroInfoLayer")

void PVPHeroContrastListItem::describe(Spec& s) {
    s.file("PvpHeroInfoLayer").click("buttonClick", &Self::buttonClick, "button").timelines("moren", "daixuan", "xuanze");
}

void PVPHeroContrastListItem::loaded() {
    constexpr int rimOfLight = 9039, afterLists = 2;
    setMenuChildrenTouchPriority(this, afterLists);
    restoreDefault();
    // Added once for the life of the cell; look() merely shows or hides the node that holds it.
    EffectNode_change->addChild(FightEffect::endless(rimOfLight));
}

void PVPHeroContrastListItem::setData(const PVP_LIST_INFO_HERO_INFO& hero, int index) {
    index_ = index;
    dress(hero.heroId, hero.jueXingLevel);
    // An unknown star level counts as no stars.
    const HeroStarTableData* stars = HeroStarTableData::getById(hero.starLevel);
    xingxing->setVisible(stars && stars->star > 0);
    xingxing->show(stars ? stars->star : 0);
    restoreDefault();
}

// The index isn't touched here: in a new cell it stays 0, so HeroBoard::placeAt() passes it over.
void PVPHeroContrastListItem::setData(int heroId) {
    xingxing->setVisible(false);
    dress(heroId, 1);
}

void PVPHeroContrastListItem::dress(int heroId, int awakening) {
    heroId_ = heroId;
    initItemIconWithID(*icon, heroId, {.awakening = awakening});
    // The file is loaded only if the hero has a row. If either step fails, the icon is hidden and
    // can't show the job of the hero before.
    heroPro->setVisible(HeroTableData::getById(heroId) && heroPro->initWithFile(HeroJobManager::getHeroJobIcon(heroId)));
    showRarityEffect(*icon, heroId);
}

void PVPHeroContrastListItem::buttonClick() {
    // The cell hands over itself, so that one callback can serve many cells and ask each for its
    // index and hero.
    if (tapped_) tapped_(this);
    else mainScene().enterItemInfoSecondPop(heroId_);
}

void PVPHeroContrastListItem::look(const char* timeline, bool marked) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timeline);
    EffectNode_change->setVisible(marked);
}

void PVPHeroContrastItem::setData(const PVP_LIST_INFO& side, const PVPHeroContrastListItem::Tapped& tapped) const {
    if (level) level->setString("%d", side.level);
    if (fightPoint) fightPoint->setString("%d", side.power);
    if (heroCount) heroCount->setString("%d", side.heroes.size());
    for (int i = 0; i < cells.size(); ++i) {
        // Three heroes in eight cells fill places 1 to 3 and hide the other five. Hidden cells
        // keep their old hero and index, so whoever reads them must check visibility.
        const bool filled = size_t(i) < side.heroes.size();
        cells[i]->setVisible(filled);
        if (!filled) continue;
        cells[i]->setData(side.heroes[size_t(i)], i + 1);
        cells[i]->setTapped(tapped);
    }
}

void showRarityEffect(Sprite& icon, int heroId) {
    constexpr int shine = 324, tag = 10, secondRarest = 5, rarest = 6;
    // Has to come before the returns below: it keeps effects from piling up on an icon that is
    // used again, and takes the shine off when a more common hero moves in.
    icon.removeChildByTag(tag);
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero || (hero->rarity != secondRarest && hero->rarity != rarest)) return;
    stage::SkeletonNode* effect = SpineMaker::createSpine(shine, SpineMaker::Idle::None);
    if (!effect) return;
    effect->setAnimation(0, hero->rarity == rarest ? "typeicon_ur" : "typeicon_sssr", true);
    effect->setPosition(icon.getContentSize().width / 2, icon.getContentSize().height / 2);
    icon.addChild(effect, 100, tag);
}
