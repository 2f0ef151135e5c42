// What the server says about heroes, and about what they wear.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "protocol/equipment.h"
#include "protocol/handbook.h"
#include "protocol/hero.h"
#include "protocol/role.h"

static void heroTypesOpened(const STRUCT_NCS_ROLE_HEROUR_OPEN& r) {
    role<RoleHeroes>().isUrLightHeroOpen = r.lightOpen;
    role<RoleHeroes>().isUrDarkHeroOpen = r.darkOpen;
}
static void heroesOwned(const STRUCT_NCS_ROLE_HAVENT_HEROS& r) { role<RoleHandbook>().handbookActiveHeroes = r.heroIds; }
static void loveCame(const STRUCT_NCS_ROLE_HEROTUJIAN_DATA& r) {
    // The new list replaces the old one: without this, a hero missing from the message would keep
    // its former points.
    role<RoleHandbook>().handbookLove.clear();
    for (const auto& [heroId, exp] : r.lovePoints) Role::self()->setHandbookLove(heroId, exp);
    Role::self()->recaluateFightPoint();
}
static void heroesCame(const STRUCT_NCS_ROLE_ADD_NEW_HEROS& r) {
    // emplace leaves a known uuid alone, so a hero whose mark has since become false is not marked
    // again by a repeated message.
    for (const int64_t uuid : r.heroUuids) role<RoleHeroes>().newHeroMarks.emplace(uuid, true);
}

static void artifactsCame(const STRUCT_NCS_ROLE_ROLE_SHENQI_DATA& r) {
    role<RoleEquipment>().artifact = r;
    // Its skill, unless he has chosen another since he equipped it.
    if (const int chosen = Role::self()->GetRoleValue(RV_SKILL_C); chosen > 0) Role::self()->setSkillC(chosen);
    else Role::self()->initShenQiEquipID();
    Role::self()->recaluateFightPoint();
}
static void soulsKnown(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI& r) {
    std::ranges::copy(r.open, role<RoleEquipment>().weaponSoulOpen);
    Role::self()->recaluateFightPoint();
}
static void soulOpened(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS& r) {
    // A refused request changes nothing. On success the four flags go through soulsKnown, so the
    // fight point is counted again here too.
    if (r.result == 0 && r.kind < std::ssize(r.open)) soulsKnown({{r.open[0], r.open[1], r.open[2], r.open[3]}});
}

// The handlers are static, so a new one has to be named in this list to be handed over.
static const ModelRows stored{
    heroTypesOpened, heroesOwned, loveCame, heroesCame, artifactsCame, soulsKnown, soulOpened,
};
