// The towers on which heroes stand in a battle, and the formation in which they duel.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/FormationRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/TowerRules.h"
#include "protocol/role.h"
#include "protocol/tower.h"

namespace server {

// Sees to it that a player has his towers from login on, and raises their levels. A tower has two
// groups of attributes, each with its own list of levels. strengthenTower buys one level of one
// attribute, and levelUpTower lifts a whole group over the end of a tier. Both write through the
// span from growingTower, which leads straight into the stored tower.
static void buildTowers(Player& p, Answer&) {
    if (std::as_const(p).role().towers.towers.size() >= towerTypes) return;
    for (int16_t type = 0; type < towerTypes; ++type) p.role().towers.towers.try_emplace(type, TowerLvInfo{type});
}

// The levels of one tower, by attribute. Empty when there is none, or when its class has reached the last tier.
static std::span<int32_t> growingTower(Player& p, int16_t type, int16_t slot) {
    auto& towers = p.role().towers.towers;
    const auto pair = towers.find(type);
    if (pair == towers.end() || slot < 0 || slot > 1 || towerTier(pair->second) >= towerTopTier) return {};
    return slot ? pair->second.levels2 : pair->second.levels1;
}

static void strengthenTower(Player& p, const STRUCT_NCS_ROLE_TOWER_STRENGTH_REQUEST& ask, Answer& a) {
    const STRUCT_NCS_ROLE_TOWER_STRENGTH_RESPONSE refusal{ask.heroType, ask.group, ask.kind, false};
    const std::span<int32_t> levels = growingTower(p, ask.heroType, ask.group);
    // An empty span refuses whatever kind is asked for, and a negative kind becomes a huge number
    // and fails too. This must stay first, since the calls after it look up the tower and use the
    // kind as an index.
    if (size_t(ask.kind) >= levels.size() ||
        !canStrengthenTower(p.role().towers.towers.at(ask.heroType), ask.group, TowerAttribute(ask.kind)))
        return a.refuse(refusal);
    // The price goes by the level before the raise.
    if (!pay(p, {inBag(towerMaterials[ask.kind], RoleAssist::getTowerStrengthCostNum(levels[ask.kind]))}, a))
        return a.refuse(refusal);
    ++levels[ask.kind];
    a.push(STRUCT_NS_ROLE_TOWER_UPDATE{p.role().towers.towers.at(ask.heroType)});
    did(p, Deed::TowerStrengthen, 1, a);
    a.reply(STRUCT_NCS_ROLE_TOWER_STRENGTH_RESPONSE{ask.heroType, ask.group, ask.kind, true});
}

static void levelUpTower(Player& p, const STRUCT_NCS_ROLE_TOWER_LEVELUP_REQUEST& ask, Answer& a) {
    const std::span<int32_t> levels = growingTower(p, ask.heroType, ask.group);
    // The empty span needs its own test, because all_of is true for an empty range. If a tier had
    // 10 levels and its last step were 9, levels 9 and 19 would pass and 18 would not.
    if (levels.empty() || !std::ranges::all_of(levels, [](int level) { return level % towerTierLevels == towerLastStep; }))
        return a.refuse(STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE{ask.heroType, ask.group, false});
    for (int32_t& level : levels) ++level;
    a.push(STRUCT_NS_ROLE_TOWER_UPDATE{p.role().towers.towers.at(ask.heroType)});
    a.reply(STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE{ask.heroType, ask.group, true});
}

static void setFormation(Player& p, const STRUCT_NCS_ROLE_SET_FORMATION_REQUEST& ask, Answer& a) {
    // A formation that isn't allowed leaves the old one in place and is answered with false.
    const bool allowed = p.level() >= formationLevel && FormationTableData::getById(ask.formationId);
    if (allowed) p.value(RV_FORMATION) = ask.formationId;
    a.reply(STRUCT_NCS_ROLE_SET_FORMATION_RESPONSE{allowed});
}

ANSWERS(strengthenTower, levelUpTower, setFormation)
HOOKS(onLogin(buildTowers))

}    // namespace server
