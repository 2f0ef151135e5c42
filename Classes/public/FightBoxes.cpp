#include "Classes/public/FightBoxes.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"

std::vector<FightBox> fightBoxes(const char* fights, const char* drops) {
    const auto numbers = [](const char* name) {
        return RoleAssist::splitStrToVecInt(CMakeConfigInt::GetValueToString(name), ",");
    };
    const std::vector<int> dropIds = numbers(drops);
    std::vector<FightBox> all;
    for (const int needed : numbers(fights)) all.push_back({needed, all.size() < dropIds.size() ? dropIds[all.size()] : 0});
    return all;
}
