/*
 * Pairs two comma-separated settings by position into boxes, and tells whether a box whose fights
 * are reached is still unopened.
 */
#include "Classes/public/FightBoxes.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"

#include <algorithm>

std::vector<FightBox> fightBoxes(const char* fights, const char* drops) {
    const auto numbers = [](const char* name) {
        return RoleAssist::splitStrToVecInt(CMakeConfigInt::GetValueToString(name), ",");
    };
    const std::vector<int> dropIds = numbers(drops);
    std::vector<FightBox> all;
    // all.size() is the index of the box being added, so a drop list that is too short leaves 0
    // for the rest.
    for (const int needed : numbers(fights)) all.push_back({needed, all.size() < dropIds.size() ? dropIds[all.size()] : 0});
    return all;
}

bool boxWaits(const std::vector<FightBox>& boxes, int fights, const std::vector<int>& opened) {
    for (int box = 0; box < std::ssize(boxes); ++box)
        if (fights >= boxes[size_t(box)].fights && !std::ranges::count(opened, box)) return true;
    return false;
}
