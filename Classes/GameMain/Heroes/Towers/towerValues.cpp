#include "Classes/GameMain/Heroes/Towers/towerValues.h"

#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "base/Format.h"
#include "base/Whole.h"

#include <cmath>

const HeroJobTableData* towerJob() { return HeroJobManager::getHeroJobData(1); }

std::string towerValueText(TowerAttribute attribute, int step) {
    const HeroJobTableData* job = towerJob();
    if (!job) return "";
    if (attribute == TowerRange) return format("%d", toInt(job->range + float(step) * job->rangeStep));
    if (attribute == TowerSpeed) return format("%d", toInt(job->speed + float(step) * job->speedStep));
    const float factor = job->damage + float(step) * job->damageStep;
    return std::abs(factor) < 0.000001f ? "0%" : format("%.1f%%", factor * 100);
}
