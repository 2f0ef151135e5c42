/*
 * Answers how far the role has come in the chapters of stars, and writes a newly lit star into the
 * role. The questions are worked out anew from the table and the role's count of lit stars at each
 * call, so nothing has to be kept in step. The server's answer changes that count in starLit.
 */
#include "Classes/GameMain/Heroes/SkillStar/skillstars.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleItemsAttr.h"
#include "base/Lookup.h"
#include "protocol/role.h"

namespace skillStars {

std::vector<const PveSkillStarTableData*> chapters() {
    std::vector<const PveSkillStarTableData*> all;
    for (const auto& [id, row] : PveSkillStarTableData::dataMap) all.push_back(row);
    return all;
}

int lit(const PveSkillStarTableData& chapter) { return valueIn(Role::self()->bag.skillStars, uint16_t(chapter.id)); }
bool isComplete(const PveSkillStarTableData& chapter) { return lit(chapter) >= int(chapter.stars.size()); }

int completeFromTheFirst() {
    const auto all = chapters();
    // Stops at the first gap: if chapters 0, 1 and 3 are complete, this gives 2. When all are, it
    // gives their number, which is no valid index.
    return int(std::ranges::find_if_not(all, [](const auto* chapter) { return isComplete(*chapter); }) - all.begin());
}

std::string attributeName(int kind, Words words) {
    static constexpr const char* keys[][2] = {{"SKILL_STAR_ATTACK", "SKILL_STAR_ATTACK2"},
                                              {"SKILL_STAR_ARMOR", "SKILL_STAR_ARMOR2"},
                                              {"SKILL_STAR_HP", "SKILL_STAR_HP2"},
                                              {"SKILL_STAR_SPEED", "SKILL_STAR_SPEED2"}};
    // Kinds count from 1 and the rows from 0; any other kind gives an empty name. The value of
    // words picks the column.
    return kind >= 1 && kind <= 4 ? textOf(keys[kind - 1][size_t(words)]) : std::string();
}

}    // namespace skillStars

// A star strengthens all heroes, and may open a skill.
static void starLit(const STRUCT_NCS_ROLE_PVE_SKILL_STAR_RESPONSE& r) {
    if (r.result != 0) return;
    Role& player = *Role::self();
    // r.star counts from 0 and the role keeps a number of stars, so star 3 makes 4 lit.
    player.bag.skillStars[r.chapter] = uint8_t(r.star + 1);
    const auto* chapter = PveSkillStarTableData::getById(r.chapter);
    if (chapter && r.star < chapter->stars.size() && chapter->stars[r.star].skillId > 0)
        player.OpenRoleSkill(chapter->stars[r.star].skillId);
    // Comes last, when both the star and the skill it may open are in the role.
    player.recaluateFightPoint();
}
// starLit has no caller by name; it is handed over here, when the program's static objects are
// built.
static const ModelRows stored{starLit};
