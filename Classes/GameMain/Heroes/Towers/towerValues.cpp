/*
 * Turns a tower level into its text: the job's base value plus the gain at that level, whole for
 * range and speed, a percentage for damage.
 */
#include "Classes/GameMain/Heroes/Towers/towerValues.h"

#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "base/Format.h"
#include "base/Whole.h"

#include <cmath>

std::string towerValueText(TowerAttribute attribute, int level) {
    const HeroJobTableData* job = towerJob();
    if (!job) return "";
    const float gain = towerGain(attribute, level);
    if (attribute == TowerRange) return format("%d", toInt(job->range + gain));
    if (attribute == TowerSpeed) return format("%d", toInt(job->speed + gain));
    const float factor = job->damage + gain;
    // 0.125 reads "12.5%", and nearly nothing reads "0%", not "0.0%".
    return std::abs(factor) < 0.000001f ? "0%" : format("%.1f%%", factor * 100);
}
