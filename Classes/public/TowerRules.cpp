#include "Classes/public/TowerRules.h"

#include "Classes/public/StaticData/HeroGrowthTables.h"

const HeroJobTableData* towerJob() { return HeroJobTableData::getById(1); }

float towerGain(TowerAttribute attribute, int level) {
    const HeroJobTableData* job = towerJob();
    if (!job) return 0;
    const float steps[] = {job->rangeStep, job->speedStep, job->damageStep};
    return float(level) * steps[attribute];
}
