/*
 * Makes one of two backdrops visible; any other type changes nothing.
 */
#include "Classes/GameMain/kit/Dialogs/CommSceneBkg.h"

SCREEN(CommSceneBkg)

void CommSceneBkg::setType(int type) {
    if (type == FamousHeroes) bgFamousHero->setVisible(true);
    if (type == Recycling) bgEquipResycle->setVisible(true);
}
