#include "Classes/public/ContestRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/TowerTables.h"

namespace contest {

int ransomOf(int coins) { return coins / 10 + (coins % 10 > 0); }

std::vector<Box> boxes() {
    const auto numbers = [](const char* name) {
        return RoleAssist::splitStrToVecInt(CMakeConfigInt::GetValueToString(name), ",");
    };
    const std::vector<int> drops = numbers("leitai_open_box_drops");
    std::vector<Box> all;
    for (const int fights : numbers("leitai_open_box_times"))
        all.push_back({fights, all.size() < drops.size() ? drops[all.size()] : 0});
    return all;
}

int dropAtLevel(int level) {
    const auto* row =
        firstWhere<PvpContestDropTableData>([=](const auto& band) { return band.levelFrom <= level && level <= band.levelTo; });
    return row && !row->drops.empty() ? row->drops.front() : 0;
}

}    // namespace contest
