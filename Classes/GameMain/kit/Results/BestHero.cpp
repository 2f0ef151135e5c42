/*
 * Shows the hero by the showcase figure of his row, or by his icon if the row has none. An id
 * without a row hides the whole node, and loaded() uses id 0 to start that way.
 */
#include "Classes/GameMain/kit/Results/BestHero.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroTable.h"

SCREEN(BestHero)

void BestHero::setUIData(int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    nodeHero->setVisible(hero);
    if (!hero) return;
    heroName->setString(hero->name);
    const bool hasFigure = hero->showcaseFigure > 0;
    NodeSpine->removeAllChildren();
    NodeSpine->setVisible(hasFigure);
    heroimg->setVisible(!hasFigure);
    if (hasFigure) addFigure(*NodeSpine, hero->showcaseFigure);
    else initHeroIconWithID(*heroimg, heroId);
}
