/*
 * Gives the guild's screens their common answers about the player, the words for posts and join
 * modes, the order of members and the bar of guild experience.
 */
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/VipTables.h"

bool isPlayer(const CSFamilyerData& member) { return member.roleId == Role::self()->roleId; }
const VipTableData* ownVip() { return VipTableData::getById(Role::self()->GetRoleValue(RV_VIP)); }

std::string postText(int post) {
    static constexpr const char* keys[] = {"FAMILYER_JOB_0", "FAMILYER_JOB_1", "FAMILYER_JOB_2", "FAMILYER_JOB_3"};
    // As unsigned, a negative post becomes huge, so one comparison bars both ends: -1 and 4 give
    // an empty text.
    return unsigned(post) < std::size(keys) ? textOf(keys[post]) : "";
}

std::string joinModeText(int mode) {
    static constexpr const char* keys[] = {"FAMILY_JOINSTATE_0", "FAMILY_JOINSTATE_1", "FAMILY_JOINSTATE_2"};
    return unsigned(mode) < std::size(keys) ? textOf(keys[mode]) : "";
}

std::vector<CSFamilyerData> sortedByPost(std::vector<CSFamilyerData> members) {
    std::ranges::stable_sort(members, [](const CSFamilyerData& a, const CSFamilyerData& b) {
        // Level and power change sides, so they fall while the post rises; full ties keep their
        // order.
        return std::tie(a.post, b.level, b.power) < std::tie(b.post, a.level, a.power);
    });
    return members;
}

void showGuildExp(Gauge& bar, Label& text) {
    const FamilyTableData* level = RoleAssist::getFamilyDataByExp(ownGuild().exp);
    if (!level) return;
    const FamilyTableData* next = FamilyTableData::getById(level->id + 1);
    if (!next) {
        bar.set(1, 1);
        return text.setString(textOf("ACTIVITY_MISSION_MAX"));
    }
    // If this level starts at 1000 and the next at 3000, 1500 experience shows 500/2000.
    const int64_t gained = int64_t(ownGuild().exp) - level->exp, span = next->exp - level->exp;
    bar.set(gained, span);
    text.setString("%d/%d", gained, span);
}
