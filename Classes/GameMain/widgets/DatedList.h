// Logs: the newest line first, and a row with the date above each day.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/RoleAssist.h"

class AssociationLogInfoTime : public Screen<AssociationLogInfoTime> {
public:
    void show(int64_t time);

private:
    BIND(Label, timeyue, timeri)
};

// The lines come oldest first, and each has a `time`. `fill` and `rows` are as for fillList.
template<class Cell, class DateRow = AssociationLogInfoTime, class List, class F>
void fillDatedList(NewScrollViewV2& view, const List& lines, F fill, const Rows& rows = {}) {
    view.clearItem();
    std::optional<int64_t> above;
    for (auto at = lines.rbegin(); at != lines.rend(); ++at) {
        const auto& line = *at;
        if (!above || RoleAssist::getSpanDays(*above, line.time) != 0) {
            DateRow* date = DateRow::createInstance();
            date->show(line.time);
            view.addItem(date);
        }
        above = line.time;
        Cell* cell = Cell::createInstance();
        std::invoke(fill, *cell, line);
        view.addItem(cell);
    }
    view.align(rows);
}

// For logs without rows of dates: "Just now", "3 h ago", "2 d ago".
std::string getDateLabel(int32_t time);
