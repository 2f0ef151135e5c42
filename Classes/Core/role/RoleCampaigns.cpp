// The campaign, the towers on which heroes stand there, and the lord's skills.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/TowerRules.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"

// ================================================================ Towers

TowerLvInfo& Role::getTowerInfoByTowerType(int battleClass) { return role<RoleCampaign>().towers.towers[int16_t(battleClass)]; }
int Role::getTowerStrengthLevel(int battleClass) { return towerTier(getTowerInfoByTowerType(battleClass)); }

// ================================================================ Progress

static const CampaignInfo* recordOf(const Role& player, int campaign) { return findIn(player.campaigns, uint16_t(campaign)); }

// A campaign with no record gives an empty team, and the lookup adds no record. The caller gets a
// copy, so changes to it reach the player only through savePveTeamInfo.
std::map<uint8_t, PVEHeroInfo> Role::getPveTeamInfo(int campaign) const {
    const CampaignInfo* record = recordOf(*this, campaign);
    return record ? record->team : std::map<uint8_t, PVEHeroInfo>();
}
// The team goes to the campaign in pveCampaignId, so that has to be set before the call.
void Role::savePveTeamInfo(const std::map<uint8_t, PVEHeroInfo>& team) {
    campaigns[uint16_t(role<RoleCampaign>().pveCampaignId)].team = team;
}

// Fewer than one star means a lost fight, which changes nothing. A win drops the gate's counter
// and can only raise its stars: 2 after an earlier 3 leaves 3. The normal and the elite mode are
// kept apart throughout.
void Role::pveFightEnd(int campaign, int gate, int stars, bool elite) {
    if (stars < 1) return;
    CampaignInfo& record = campaigns[uint16_t(campaign)];
    (elite ? record.eliteCounters : record.counters).erase(gate);
    // A gate won for the first time gets an entry of 0 here, which the next line raises. Keys are
    // 8 bits wide, and isPassTheGampaignGate narrows the gate in the same way to find them again.
    uint8_t& best = (elite ? record.eliteStars : record.stars)[uint8_t(gate)];
    best = std::max(best, uint8_t(stars));
}

// Takes the highest campaign below 1000 that has both a record and a table row, or 1 if there is
// none, and answers with its chapter, or with the next one once this is finished.
int Role::getMaxChapter() const {
    int last = 1;
    for (const auto& [id, record] : campaigns)
        if (id < 1000 && PveCampaignTableData::getById(id)) last = std::max<int>(last, id);
    const PveCampaignTableData* row = PveCampaignTableData::getById(last);
    if (!row) return 0;
    const CampaignInfo* record = recordOf(*this, last);
    // pveFightEnd adds a star entry only for a win, so fewer entries than gates means that some
    // gate is still to be won. Elite stars don't count.
    if (!record || record->stars.size() < row->gates.size()) return row->chapterId;
    const bool chapterGoesOn =
        firstWhere<PveCampaignTableData>([&](auto& other) { return other.chapterId == row->chapterId && other.id > last; });
    // The next chapter needs three things: each gate has its entry, no later campaign belongs to
    // this chapter, and a row exists under the next number. With chapter 5 finished the answer is
    // 6 if row 6 exists, otherwise it stays 5.
    return !chapterGoesOn && PveCampaignTableData::getById(row->chapterId + 1) ? row->chapterId + 1 : row->chapterId;
}

// Campaigns below 1 count as passed, so a caller may ask about the one before the first. An entry
// with 0 stars doesn't count as a pass.
bool Role::isPassTheGampaignGate(int campaign, int gate, bool elite) const {
    if (campaign < 1) return true;
    const CampaignInfo* record = recordOf(*this, campaign);
    if (!record) return false;
    const auto& stars = elite ? record->eliteStars : record->stars;
    const auto found = stars.find(uint8_t(gate));
    return found != stars.end() && found->second;
}

// ================================================================ Boxes for stars

bool Role::canGetBonus(int campaign, int box) const {
    int stars = 0, gates = 0;
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    // Box 1 needs one star per gate on average, box 2 two and box 3 three: with 10 gates that is
    // 10, 20 and 30. The call fills in the stars, so it must stay before the comparison.
    return row && box >= 1 && box <= 3 && getCampaignTotalStar(campaign, stars, gates, false) &&
           stars >= box * int(row->gates.size());
}

bool Role::alreadyGetBonus(int campaign, int box) const {
    const CampaignInfo* record = recordOf(*this, campaign);
    return record && record->boxesTaken.count(box);
}

// True as soon as one of the three boxes is earned but not yet taken.
bool Role::isChapterRedPoint(int campaign) const {
    for (int box = 1; box <= 3; ++box)
        if (!alreadyGetBonus(campaign, box) && canGetBonus(campaign, box)) return true;
    return false;
}

// ================================================================ City fights

// What can be used there: the heroes or tactics of the entry that is being played.
static const FightPveGateInfoClient* dailyCity() {
    // Null if the current id has no entry. idleHeroes and applyTactic treat that as an entry with
    // empty lists.
    return findIn(role<RoleCityFight>().fightPve.cities, role<RoleCityFight>().fightPveCityId);
}
static const NewPveGateInfoClient* newGate() {
    return findIn(role<RoleCityFight>().newPve.gates, role<RoleCityFight>().newPveId);
}

// Keeps the heroes of the entry that have the wanted class and stand on no tower yet, in the
// entry's order. Ids without a table row are left out. The mode only selects whose towers are
// asked, so it has to match the entry passed in.
template<class E> static std::vector<int> idleHeroes(const E* entry, int battleClass, bool newMode) {
    std::vector<int> idle;
    const std::vector<int> placed = game.toweredHeroes(newMode);
    // One branch is a temporary, so the expression yields a copy of the list, which the loop keeps
    // alive until it ends.
    for (int heroId : entry ? entry->heroes : std::vector<int>())
        if (const HeroTableData* row = HeroTableData::getById(heroId);
            row && row->battleClass == battleClass && !std::ranges::count(placed, heroId))
            idle.push_back(heroId);
    return idle;
}
std::vector<int> Role::getFightPveIdleHeroArrayByType(int battleClass) const {
    return idleHeroes(dailyCity(), battleClass, false);
}
std::vector<int> Role::getNewPveIdleHeroArrayByType(int battleClass) const { return idleHeroes(newGate(), battleClass, true); }

// ================================================================ The lord's skills

// A tactic can put another skill into slot A (its kind 6) or B (kind 7): 2011, 2021, 2031 by its level, one more for B.
template<class Tactic, class E> static void applyTactic(const E* entry, int kind, int& skill) {
    for (int id : entry ? entry->tactics : std::vector<int>()) {
        const Tactic* tactic = Tactic::getById(id);
        if (!tactic || tactic->kind != kind) continue;
        // Level 2 gives 2001 + 20 + 0 = 2021 for kind 6 and 2022 for kind 7. At a level outside 1
        // to 3 the skill stays as it was.
        if (tactic->level >= 1 && tactic->level <= 3) skill = 2001 + tactic->level * 10 + kind - 6;
        // The first tactic of the kind decides, whatever its level; later ones are not looked at.
        return;
    }
}

// Starts from the lord's own skill and lets the tactics of a running city fight replace it. The
// daily city comes last, so its tactic would prevail if both ids were set.
int Role::getSkillaId() const {
    const RoleCityFight& fight = role<RoleCityFight>();
    int skill = skillAId;
    if (fight.newPveId) applyTactic<NewPveZhanFaTableData>(newGate(), 6, skill);
    if (fight.fightPveCityId) applyTactic<FightPveZhanFaTableData>(dailyCity(), 6, skill);
    return skill;
}

int Role::getSkillbId() const {
    const RoleCityFight& fight = role<RoleCityFight>();
    int skill = skillBId;
    if (fight.newPveId) applyTactic<NewPveZhanFaTableData>(newGate(), 7, skill);
    if (fight.fightPveCityId) applyTactic<FightPveZhanFaTableData>(dailyCity(), 7, skill);
    return skill;
}

// The group is 0 both for a skill of the first group and for an unknown id; only the returned
// pointer tells them apart. It points into the player's own list, so a change of that list can
// invalidate it.
const RoleSkill* Role::GetRoleSkill(int id, int* group) const {
    if (group) *group = 0;
    for (const auto& skills : roleSkillGroups) {
        const auto found = std::ranges::find(skills, id, &RoleSkill::id);
        if (found == skills.end()) continue;
        // The index comes from the address of the element within the array, so the loop variable
        // has to remain a reference.
        if (group) *group = int(&skills - roleSkillGroups);
        return &*found;
    }
    return nullptr;
}
bool Role::isRoleSkillOpen(int id) const {
    const RoleSkill* skill = GetRoleSkill(id);
    return skill && skill->open;
}
void Role::OpenRoleSkill(int id) {
    // The cast is sound because this method is not const, so the skill found belongs to an object
    // that may be changed.
    if (RoleSkill* skill = const_cast<RoleSkill*>(GetRoleSkill(id))) skill->open = true;
}

void Role::setSkillC(int id) {
    skillCId = id;
    int group = 0;
    // The cool-down is that of the first skill in the group, not of the chosen one. An unknown id
    // is still stored above, but leaves the cool-down as it was.
    if (GetRoleSkill(id, &group)) skillCCd = float(roleSkillGroups[group].front().cd);
}

// Without an equipped artifact, or without a row for it, skill C keeps its present value.
void Role::initShenQiEquipID() {
    const int artifact = role<RoleEquipment>().artifact.equippedId;
    if (const ShenQiTableData* row = artifact > 0 ? ShenQiTableData::getById(artifact) : nullptr) setSkillC(row->skillId);
}

// ================================================================ Drops, as battles show them

std::vector<DROPITEM> Role::getDropVecByDropId(int dropId) const {
    std::vector<DROPITEM> drops;
    const DropTableData* row = DropTableData::getById(dropId);
    if (!row) return drops;
    for (const auto& group : row->groups) drops.insert(drops.end(), group.begin(), group.end());
    // These are copies, so the table keeps its own ids. Ingots and silver get the fixed ids 20 and
    // 16; other drops keep theirs.
    for (DROPITEM& drop : drops)
        if (drop.type == DropKind::Ingots || drop.type == DropKind::Silver) drop.id = drop.type == DropKind::Ingots ? 20 : 16;
    return drops;
}
