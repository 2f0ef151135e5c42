// The lord's stars, lit one after the other, and the skills that he takes into battle.
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/Lookup.h"
#include "protocol/role.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

// Lights the stars of a chapter in their order and sets the lord's three battle skills. A single
// count for each chapter is stored, so the lit stars are always the first ones and the count is
// also the index of the next. The checks in light run from the chapter itself to the price, so he
// pays only for a star that he may light.
static size_t litOf(const Player& p, const PveSkillStarTableData& chapter) {
    return valueIn(p.role().skillStars, uint16_t(chapter.id));
}

static bool earlierAreComplete(const Player& p, int32_t chapter) {
    return std::ranges::all_of(PveSkillStarTableData::dataMap, [&](const auto& entry) {
        // Chapters from the asked one on pass unseen. For chapter 3, those with ids below 3 must
        // be full.
        return entry.first >= chapter || litOf(p, *entry.second) >= entry.second->stars.size();
    });
}

static void light(Player& p, const STRUCT_NCS_ROLE_PVE_SKILL_STAR_REQUEST& ask, Answer& a) {
    enum : uint8_t { TooPoor = 1, EarlierFirst, Complete, Unknown };
    using Reply = STRUCT_NCS_ROLE_PVE_SKILL_STAR_RESPONSE;
    const auto* chapter = PveSkillStarTableData::getById(ask.chapter);
    if (!chapter) return a.refuse(Reply{Unknown});
    const size_t next = litOf(p, *chapter);
    if (next >= chapter->stars.size()) return a.refuse(Reply{Complete});
    if (!earlierAreComplete(p, chapter->id)) return a.refuse(Reply{EarlierFirst});
    if (!pay(p, {points(RV_SKILL_STARS, chapter->stars[next].cost)}, a)) return a.refuse(Reply{TooPoor});
    p.role().skillStars[ask.chapter] = uint8_t(next + 1);
    did(p, Deed::SkillStar, 1, a);
    // The reply carries the star's index, while the count is stored: with 2 lit, the star at index
    // 2 is paid, 3 is stored and 2 is sent.
    a.reply(Reply{0, ask.chapter, uint8_t(next)});
}

// It has no answer. Each slot takes the open skills of its group.
static void equip(Player& p, const STRUCT_NS_ROLE_VALUE& ask, Answer&) {
    const int32_t slot = ask.kind - RV_SKILL_A;
    int group = -1;
    const AsRole model = asRole(p);
    const RoleSkill* skill = model->GetRoleSkill(ask.value, &group);
    // The kind comes from the request, so its range is tested before it is used to write a role
    // value.
    if (slot >= 0 && slot < 3 && skill && skill->open && group == slot) p.value(ROLE_ATTR_VALUES(ask.kind)) = ask.value;
}

ANSWERS(light, equip)

}    // namespace server
