#include "Classes/GameMain/kit/Heroes/HeroHeader.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"

void HeroHeader::show(const Hero& hero, Look look) {
    const ROLE_ITEM_INFO& info = hero.info;
    initHeroNameColorByItemId(*HeroName, info.itemId, info.jueXingLevel);
    getHeroNToURByItemId(*HeroProQZIcon, info.itemId,
                         {.awakening = info.jueXingLevel, .large = look.largeBadge, .anchor = {0, 0.5f}});
    getHeroTaiZiByItemId(*IMGHeroStage, info.itemId, info.jueXingLevel);
    if (Sprite* job = Sprite::create(HeroJobManager::getHeroJobIcon(info.itemId))) HeroProIcon->setNormalImage(job);
    starNode->setVisible(HeroStarTableData::getById(info.heroStar) && starsOfRow(info.heroStar) >= look.starsFrom);
    lblNumStar->setString("%d", starsOfRow(info.heroStar));
    flyIcon->setVisible(info.flyUp.flyUpClass > 0);
    if (info.flyUp.flyUpClass > 0) initHeroFlyIconWithFlyClass(*flyIcon, info.flyUp.flyUpClass);
    heroFightpoint->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(hero));
}

void HeroHeader::showFigure(int spineId, int rarity) {
    constexpr int rarityGlow = 316, firstGlowing = 3;
    constexpr const char* glows[] = {"uipeople_sr", "uipeople_ssr", "uipeople_sssr", "uipeople_ur"};
    hideFigure();
    if (spineId > 0) addFigure(*NodeSpine, spineId);
    if (const size_t glow = size_t(rarity - firstGlowing); glow < std::size(glows))
        loopIn(*NodeEffectSpine, rarityGlow, glows[glow]);
}

void HeroHeader::hideFigure() {
    NodeSpine->removeAllChildren();
    NodeEffectSpine->removeAllChildren();
}

void HeroHeader::darkenFigure() {
    NodeEffectSpine->removeAllChildren();
    for (const auto& figure : NodeSpine->getChildren()) makeSilhouette(*figure);
}

void HeroHeader::makeSilhouette(Node& figure) {
    if (auto* skeleton = dynamic_cast<stage::SkeletonNode*>(&figure)) skeleton->setFrozen(true);
    figure.setColor(black);
    figure.setOpacity(230);
}
