// Which events are open: the last notice of each, by its id.
#pragma once

#include "Classes/public/Kinds.h"
#include "protocol/eventstate.h"

class ActivityCommonInfo {
public:
    using Notice = protocol::STRUCT_NS_ACTIVITY_REFRESH;

    void refreshActivityCommonInfo(int id, bool open, int beginTime, int length);

    // By type: the first event of that type, in the order of the ids. Without one the id is 0.
    Notice getActivityInfo(ActivityType) const;
    Notice getOpenActivityInfo(ActivityType) const;
    int getActivityIdByType(ActivityType) const;
    int getOpenActivityIdByType(ActivityType) const;
    bool checkActivityOpenByType(ActivityType) const;

    Notice getActivityInfoById(int id) const;
    bool checkActivityOpenByid(int id) const;

    std::map<int, Notice> infos;
};
