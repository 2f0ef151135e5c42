/*
 * Draws one tower card: setType fills in picture, name and pips and keeps its arguments for the
 * tap callback, while setFront switches between the light and dark look and the drawing order.
 */
#include "Classes/GameMain/Heroes/Towers/fytInfo.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/TowerRules.h"

SCREEN(fytInfo)

void fytInfo::setType(HeroType type, int value) {
    type_ = type;
    value_ = value;
    if (const HeroJobTableData* job = towerJob()) {
        spIcon->initWithFile(job->picture);
        lblTowerName->setString(job->name);
    }
    const int level = Role::self()->getTowerStrengthLevel(int(type));
    lblTowerName->setColor(getItemColorByQuality(level));
    // At level 2 the first 2 pips show.
    for (int i = 0; i < pips_.size(); ++i) pips_[i]->setVisible(i < level);
}

void fytInfo::setFront(bool front) {
    spDark->setVisible(!front);
    spLight->setVisible(front);
    setZOrder(front ? 1 : 0);
}
