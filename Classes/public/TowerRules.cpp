#include "Classes/public/TowerRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "protocol/tower.h"

const HeroJobTableData* towerJob() { return HeroJobTableData::getById(1); }

float towerGain(TowerAttribute attribute, int level) {
    const HeroJobTableData* job = towerJob();
    if (!job) return 0;
    const float steps[] = {job->rangeStep, job->speedStep, job->damageStep};
    return float(level) * steps[attribute];
}

void addTowerGains(int battleClass, float& speed, float& range, float& damage) {
    const protocol::TowerLvInfo& towers = Role::self()->getTowerInfoByTowerType(battleClass);
    const auto gain = [&](TowerAttribute attribute) {
        return towerGain(attribute, std::min(towers.levels1[attribute] + towers.levels2[attribute], towerTopLevel));
    };
    speed += gain(TowerSpeed);
    range += gain(TowerRange);
    damage += gain(TowerDamage);
}
