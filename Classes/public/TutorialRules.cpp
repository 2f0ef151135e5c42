#include "Classes/public/TutorialRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/GuideTables.h"

bool isTutorialDeedDone(int group) {
    const GuideFinishTableData* row = GuideFinishTableData::getById(group);
    return row && Role::self()->isAchievementFinished(row->task);
}

bool hasWhatTutorialUsesUp(int group) {
    const GuideFinishTableData* row = GuideFinishTableData::getById(group);
    return !row || !row->itemId || Role::self()->GetItemCountByItemId(row->itemId) >= row->count;
}
