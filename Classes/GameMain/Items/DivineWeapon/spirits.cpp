#include "Classes/GameMain/Items/DivineWeapon/spirits.h"

#include "Classes/public/StaticData/DivineWeaponTables.h"

// Each level is a step, and three fill a row. A row without a step done stands for the whole one before it.
SpiritStar spiritStarOf(const ShenBingInfoClient& spirit) {
    constexpr int stepsOfRow = 3;
    const int done = std::max(spirit.level, 1) - 1, last = int(ShenBingStarTableData::dataMap.size());
    const SpiritStar star{1 + done / stepsOfRow, done % stepsOfRow};
    if (star.row > last) return {last, stepsOfRow};
    return star.row > 1 && star.steps == 0 ? SpiritStar{star.row - 1, stepsOfRow} : star;
}

int starBonusOf(const SpiritStar& star) {
    const ShenBingStarTableData* row = ShenBingStarTableData::getById(star.row);
    if (row && star.steps > 0 && size_t(star.steps) <= row->steps.size()) return row->steps[size_t(star.steps - 1)].value;
    const ShenBingStarTableData* before = ShenBingStarTableData::getById(star.row - 1);
    return before ? before->value : 0;
}
