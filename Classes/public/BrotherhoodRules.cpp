/*
 * Tells what a sworn brother can still claim this week and what leaving costs him. missionWaits
 * looks through the missions of all days by canClaim first, then through the boxes that reputation
 * opens.
 */
#include "Classes/public/BrotherhoodRules.h"

#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "base/Format.h"
#include "base/Whole.h"

#include <algorithm>

bool brotherhood::canClaim(const AchievementInfo& mission) {
    const stuActivityInfo* row = RoleAssist::getPeachActivityData(mission.kind, mission.grade);
    return row && !mission.claimed && mission.progress >= row->target;
}

bool brotherhood::missionWaits() {
    const auto& week = role<RoleBrotherhood>().missions;
    if (role<RoleBrotherhood>().brothers.state != Sworn) return false;    // who has left was sent the rest
    for (const auto& [day, all] : week.days)
        if (std::ranges::any_of(all.missions, canClaim)) return true;
    return firstWhere<PeachGardenRewardTableData>([&](const PeachGardenRewardTableData& box) {
        // Several boxes can be open at once; one that is reached and not yet claimed is enough.
        return week.reputation >= box.reputation && !std::ranges::count(week.claimedBoxes, box.id);
    });
}

int brotherhood::lostByLeaving(int members, int reputation) {
    if (members < 1 || members > places) return 0;
    const int most = CMakeConfigInt::GetValueToInt(format("brother_quit_decvaluemax_%d", members), 0);
    const int percent = CMakeConfigInt::GetValueToInt(format("DecMingWang_%d", members), 0);
    // Both terms depend on the number of members. With 1000 reputation, 10 percent and a cap of
    // 80, the loss is 80, not 100.
    return std::min(most, toInt(float(reputation) * 0.01f * float(percent)));
}
