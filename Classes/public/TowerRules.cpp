/*
 * Computes what strengthened towers add to the heroes of a class, and when a tower can be
 * strengthened further. The levels of a class's two towers are added and capped before gains and
 * tiers are derived from them.
 */
#include "Classes/public/TowerRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "protocol/tower.h"

#include <algorithm>

const HeroJobTableData* towerJob() { return HeroJobTableData::getById(1); }

float towerGain(TowerAttribute attribute, int level) {
    const HeroJobTableData* job = towerJob();
    if (!job) return 0;
    // Must keep the order of TowerAttribute, which is the index.
    const float steps[] = {job->rangeStep, job->speedStep, job->damageStep};
    return float(level) * steps[attribute];
}

static int levelOfBoth(const protocol::TowerLvInfo& towers, TowerAttribute attribute) {
    // Levels 9 and 8 make 17, but count as 15.
    return std::min(towers.levels1[attribute] + towers.levels2[attribute], towerTopLevel);
}

void addTowerGains(int battleClass, float& speed, float& range, float& damage) {
    const protocol::TowerLvInfo& towers = Role::self()->getTowerInfoByTowerType(battleClass);
    const auto gain = [&](TowerAttribute attribute) { return towerGain(attribute, levelOfBoth(towers, attribute)); };
    // Adds to what the caller passes in, so the variables need their base values first.
    speed += gain(TowerSpeed);
    range += gain(TowerRange);
    damage += gain(TowerDamage);
}

int towerTier(const protocol::TowerLvInfo& towers) {
    // The weakest attribute decides, rounded down: 12, 10 and 9 give 9 / 5, tier 1.
    return std::min({levelOfBoth(towers, TowerRange), levelOfBoth(towers, TowerSpeed), levelOfBoth(towers, TowerDamage)}) /
           towerTierLevels;
}

bool canStrengthenTower(const protocol::TowerLvInfo& towers, int slot, TowerAttribute attribute) {
    // Slot 0 is the first tower, others the second. At level 4 or 9 the attribute has ended its
    // tier and must wait, while the cap looks at both towers together.
    const int level = (slot ? towers.levels2 : towers.levels1)[attribute];
    return levelOfBoth(towers, attribute) < towerTopLevel && level % towerTierLevels != towerLastStep;
}
