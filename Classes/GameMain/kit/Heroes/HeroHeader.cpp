/*
 * Fills a page's widgets with a hero. The portrait needs only his table id and awakening;
 * HeroHeader::show() runs it first and adds stars, fly class and power from the player's own hero.
 * The figure is apart from both: showFigure() replaces it, and darkenFigure() works on what is on
 * the stage at that moment, so it has to come second.
 */
#include "Classes/GameMain/kit/Heroes/HeroHeader.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"

void HeroPortrait::show(int heroId, int awakening, bool largeBadge) {
    initHeroNameColorByItemId(*HeroName, heroId, awakening);
    getHeroNToURByItemId(*HeroProQZIcon, heroId, {.awakening = awakening, .large = largeBadge, .anchor = {0, 0.5f}});
    getHeroTaiZiByItemId(*IMGHeroStage, heroId, awakening);
    if (Sprite* job = Sprite::create(HeroJobManager::getHeroJobIcon(heroId))) HeroProIcon->setNormalImage(job);
}

void HeroHeader::show(const Hero& hero, Look look) {
    const ROLE_ITEM_INFO& info = hero.info;
    HeroPortrait::show(info.itemId, info.jueXingLevel, look.largeBadge);
    // Two conditions: the star row must exist, and its stars must reach the look's minimum. With
    // starsFrom 1, a hero without stars shows no star node.
    starNode->setVisible(HeroStarTableData::getById(info.heroStar) && starsOfRow(info.heroStar) >= look.starsFrom);
    lblNumStar->setString("%d", starsOfRow(info.heroStar));
    flyIcon->setVisible(info.flyUp.flyUpClass > 0);
    if (info.flyUp.flyUpClass > 0) initHeroFlyIconWithFlyClass(*flyIcon, info.flyUp.flyUpClass);
    heroFightpoint->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(hero));
}

void HeroPortrait::showFigure(int spineId, int rarity) {
    constexpr int rarityGlow = 316, firstGlowing = 3;
    constexpr const char* glows[] = {"uipeople_sr", "uipeople_ssr", "uipeople_sssr", "uipeople_ur"};
    // Without this, figures and glows would pile up with every hero shown.
    hideFigure();
    if (spineId > 0) addFigure(*NodeSpine, spineId);
    // Rarity 3 gives index 0 and 6 gives 3, the last. Rarity 2 wraps round to a huge size_t, so
    // this one comparison turns away both ends.
    if (const size_t glow = size_t(rarity - firstGlowing); glow < std::size(glows))
        loopIn(*NodeEffectSpine, rarityGlow, glows[glow]);
}

void HeroPortrait::hideFigure() {
    NodeSpine->removeAllChildren();
    NodeEffectSpine->removeAllChildren();
}

void HeroPortrait::darkenFigure() {
    // The glow is taken away, not darkened; only another showFigure() brings it back.
    NodeEffectSpine->removeAllChildren();
    for (const auto& figure : NodeSpine->getChildren()) makeSilhouette(*figure);
}

void HeroPortrait::makeSilhouette(Node& figure) {
    if (auto* skeleton = dynamic_cast<stage::SkeletonNode*>(&figure)) skeleton->setFrozen(true);
    figure.setColor(black);
    figure.setOpacity(230);
}
