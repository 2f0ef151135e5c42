/*
 * Answers from the guide tables and the player's own achievements and items whether a tutorial
 * group is done, only tells a story, or can still be paid for.
 */
#include "Classes/public/TutorialRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/names/StepKind.h"

bool isTutorialDeedDone(int group) {
    const GuideFinishTableData* row = GuideFinishTableData::getById(group);
    return row && Role::self()->isAchievementFinished(row->task);
}

// One silent step without a finish screen is enough for false; a group with no steps counts as a
// story.
bool isTutorialStory(int group) {
    using namespace StepKind;
    const auto wantsADeed = [&](const auto& entry) {
        const GuideTableData& step = *entry.second;
        const bool speaks = step.kind == Dialogue || step.kind == BranchStory;
        const bool leadsToIt = !step.finishScreen.empty();
        return step.group == group && !speaks && !leadsToIt;
    };
    return std::ranges::none_of(GuideTableData::dataMap, wantsADeed);
}

bool hasWhatTutorialUsesUp(int group) {
    const GuideFinishTableData* row = GuideFinishTableData::getById(group);
    // A group that uses up nothing passes.
    return !row || !row->itemId || Role::self()->GetItemCountByItemId(row->itemId) >= row->count;
}
