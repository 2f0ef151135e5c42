/*
 * Keeps the last notice of each event and answers questions about it by type or id. Each lookup
 * runs through firstNotice, which skips ids missing from the event table and gives an empty notice
 * if nothing fits. The remaining methods only pick a field from that.
 */
#include "Classes/Core/role/ActivityCommonInfo.h"

#include "Classes/public/StaticData/ActivityTable.h"

using Notice = ActivityCommonInfo::Notice;

void ActivityCommonInfo::refreshActivityCommonInfo(int id, bool open, int beginTime, int lengthSeconds) {
    // A closed event keeps its entry without times, so it can still be found by type or id.
    if (!open) beginTime = lengthSeconds = 0;
    infos[id] = {id, open, beginTime, lengthSeconds};
}

template<class F> static Notice firstNotice(const std::map<int, Notice>& infos, F holds) {
    for (const auto& [id, notice] : infos)
        if (const ActivityTableData* row = ActivityTableData::getById(id); row && holds(*row, notice)) return notice;
    return {};
}

Notice ActivityCommonInfo::getActivityInfo(ActivityType type) const {
    return firstNotice(infos, [&](auto& row, auto&) { return row.type == type; });
}
Notice ActivityCommonInfo::getOpenActivityInfo(ActivityType type) const {
    return firstNotice(infos, [&](auto& row, auto& notice) { return row.type == type && notice.open; });
}
Notice ActivityCommonInfo::getActivityInfoById(int id) const {
    return firstNotice(infos, [&](auto& row, auto&) { return row.id == id; });
}

int ActivityCommonInfo::getActivityIdByType(ActivityType type) const { return getActivityInfo(type).activityId; }
int ActivityCommonInfo::getOpenActivityIdByType(ActivityType type) const { return getOpenActivityInfo(type).activityId; }
// Asks the first event of the type alone: if event 5 is closed and 9 of the same type open, this
// is false.
bool ActivityCommonInfo::checkActivityOpenByType(ActivityType type) const { return getActivityInfo(type).open; }
bool ActivityCommonInfo::checkActivityOpenByid(int id) const { return getActivityInfoById(id).open; }
