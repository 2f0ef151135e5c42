// Whether equipment, runes and divine weapons of a hero can become better with what the player owns.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/Material.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LineupBonuses.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/RuneRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "base/Machine.h"

// ================================================================ Better equipment that is new

using EquipRank = std::pair<int, int>;    // by grade, then by fight points
// The grade decides and fight points only break ties: {3, 10} is above {2, 900}. A piece without
// its row has grade 0.
static EquipRank rankOf(const Equip& e) { return {e.row ? e.row->equipGrade : 0, RoleAssist::calculateFightPoint_Equip(&e)}; }

// Finds the highest new piece for a slot, leaving out what heroes wear unless includeWorn is set.
// Without one the result is null and fightPoint 0. Of two equal pieces the first stays.
Equip* Role::getHightestPinjieEquip(int slot, bool includeWorn, int& fightPoint) const {
    Equip* best = nullptr;
    EquipRank highest{0, 0};
    for (int64_t uuid : role<RoleEquipment>().newEquipUuids) {
        // An id in the list may no longer lead to a piece, so null has to be passed over.
        Equip* equip = getEquipByUUID(uuid);
        if (!equip || !equip->row || equip->row->slot != slot || (equip->info.ownerUuid > 0 && !includeWorn)) continue;
        if (const EquipRank rank = rankOf(*equip); rank > highest) {
            best = equip;
            highest = rank;
        }
    }
    fightPoint = highest.second;
    return best;
}

// Says whether a new, unworn piece beats what the hero wears in at least one of his four slots.
static bool hasBetterNewEquip(const Role& player, const Hero& hero) {
    LineupBonuses shared;
    for (int slot = 0; slot < 4; ++slot) {
        int fightPoint = 0;
        const Equip* fresh = player.getHightestPinjieEquip(slot, false, fightPoint);
        if (!fresh) continue;
        const Equip* worn = player.getEquipByUUID(hero.equips[slot]);
        // An empty slot ranks as {0, 0}. A higher rank is not enough: weakens must also deny that
        // the hero would lose by the change.
        if ((worn ? rankOf(*worn) : EquipRank{0, 0}) < rankOf(*fresh) && !weakens(hero, *fresh, shared)) return true;
    }
    return false;
}

bool Role::isYijianzhuangbeiTip(int64_t heroUuid) const {
    const Hero* hero = getHeroByUUID(heroUuid);
    return hero && hasBetterNewEquip(*this, *hero);
}

// Counts heroes, not places: with a hero, an empty place and a second hero, the second one has
// index 1. Gives -1 if no hero gains.
int Role::canSetEquipByNewEquip() const {
    if (role<RoleEquipment>().newEquipUuids.empty()) return -1;
    int index = 0;
    for (const HeroRef& ref : lineup)
        if (const Hero* hero = ref.get()) {
            if (hasBetterNewEquip(*this, *hero)) return index;
            ++index;
        }
    return -1;
}

// ================================================================ Strengthening and stars

bool Role::isYijianqianghuaTip(int64_t heroUuid) const {
    // One piece that can be strengthened now is enough: it must be below the highest level the
    // player's own level allows, and the silver must cover the next step.
    const Hero* hero = getHeroByUUID(heroUuid);
    if (!hero) return false;
    for (int64_t uuid : hero->equips) {
        const Equip* equip = getEquipByUUID(uuid);
        if (!equip || equip->info.level >= Equip::getEquipQiangHuaMaxLevel(equip->getEquipStrengthId(), GetRoleValue(RV_LEVEL)))
            continue;
        const EquipLvTableData* next = equip->getCurrentEquipLvData();
        // A missing row is logged and passed over, so the other pieces are still looked at.
        if (!next) logError("model", "equipment %d has no row for its level %d", equip->info.itemId, equip->info.level);
        else if (next->successRate != 0 && next->money <= GetRoleValue(RV_SILVER)) return true;
    }
    return false;
}

bool Role::isNewEquipTip(int64_t heroUuid) const { return isYijianqianghuaTip(heroUuid) || isYijianzhuangbeiTip(heroUuid); }

// Star experience in all that may be fed: the stones, and free equipment of low quality that no suit needs.
static int spareStarExp(const Role& player) {
    // Summed as double, since many stones could take an int past its range before the limit below
    // is applied.
    double worth = 0;
    for (int itemId : {250, 251, 252, 253})
        worth += double(RoleAssist::getStrengthItemExp(itemId)) * player.GetItemCountByItemId(itemId);
    for (const auto& [uuid, equip] : player.bag.equips) {
        const int quality = equip->itemRow->quality;
        // Worn pieces, those above quality 2 and those with a row for suit promotion are not to be
        // fed.
        if (equip->info.ownerUuid > 0 || quality > 2 || SuitPromotionTableData::getById(equip->info.itemId)) continue;
        // The fraction is dropped after each piece, not at the end. With quality 2 and 33 star
        // experience a piece is worth 5 + 19.8, so it adds 24.
        worth = std::trunc(worth + (quality == 2 ? 5 : 1) + double(equip->info.starExp) * 60 / 100);
    }
    // The limit fits an int and leaves room for canGainStar to add the piece's own experience to
    // it.
    return int(std::clamp(worth, 0.0, 1e9));
}

static bool canGainStar(const Equip& equip, int spare) {
    const EquipQualityTableData* strength = EquipQualityTableData::getById(equip.getEquipStrengthId());
    // Without a strength row, or with a star cap of 0 or less, a piece has no stars to gain.
    if (!equip.row || !strength || strength->starCap <= 0) return false;
    const int exp = equip.info.starExp, quality = equip.itemRow->quality, grade = equip.row->equipGrade;
    const ItemStarTableData* now = RoleAssist::getItemStarData(exp, quality, grade);
    const ItemStarTableData* after = RoleAssist::getItemStarData(exp + spare, quality, grade);
    // A piece without a star gains one as soon as the experience reaches any row. Otherwise it
    // must reach another row, stand below its cap and have a next star in the table: with cap 5,
    // star 4 can rise and star 5 cannot.
    return after && (!now || (now != after && now->id < strength->starCap && ItemStarTableData::getById(now->id + 1)));
}

bool Role::getEquipStartLevelByHeroUUID(int64_t heroUuid, bool (&slots)[4]) const {
    // Cleared before the early return, so a caller never reads old marks.
    std::ranges::fill(slots, false);
    const Hero* hero = getHeroByUUID(heroUuid);
    if (!hero || !FunctionInterface::isFunctionOpenByLevel(Building::EquipStars, GetRoleValue(RV_LEVEL))) return false;
    // Counted once, and each slot is judged as if it got all of it. Two marked slots therefore do
    // not mean that both can rise together.
    const int spare = spareStarExp(*this);
    for (int slot = 0; slot < 4; ++slot)
        if (const Equip* equip = getEquipByUUID(hero->equips[slot])) slots[slot] = canGainStar(*equip, spare);
    return std::ranges::count(slots, true) > 0;
}

int Role::isCanCompoundEquip() const {
    // Pieces belong together by strength id, not item id, and those worn by a hero do not count.
    const auto free = [&](int strengthId) {
        return std::ranges::count_if(bag.equips, [&](const auto& e) {
            return e.second->info.ownerUuid <= 0 && e.second->getEquipStrengthId() == strengthId;
        });
    };
    const auto& rows = EquipQualityTableData::dataMap;
    for (auto at = rows.begin(); at != rows.end(); ++at) {
        const EquipQualityTableData& row = *at->second;
        // More than 3 means that at least 4 free pieces are needed.
        if (!row.composable || free(row.id) <= 3) continue;
        auto result = at;
        // What the pieces become is the next row of the table, so its unlock level is what the
        // player must reach. After the last row there is nothing to make and the answer is -1. The
        // id given back is that of the pieces used, not of the result.
        ++result;
        return result != rows.end() && GetRoleValue(RV_LEVEL) >= result->second->unlockLevel ? row.id : -1;
    }
    return -1;
}

// ================================================================ Runes

static const FuWenTableData* runeRow(const FuWen* rune) { return rune ? runes::rowOf(rune->info.itemId) : nullptr; }

// Says whether a free rune could fill this slot or replace the one in it with a better one of the
// same kind.
bool Role::isFuWenByIndex(int64_t heroUuid, int slot) const {
    static constexpr const char* levels[] = {"Fuwen_1", "Fuwen_2", "Fuwen_3", "Fuwen_4", "Fuwen_5"};
    const Hero* hero = getHeroByUUID(heroUuid);
    // As unsigned, a negative slot becomes a huge number and fails the same test as one that is
    // too high.
    if (!hero || !FunctionInterface::isFunctionOpened(Building::Contest, false) ||
        unsigned(slot) >= std::min(hero->info.runes.size(), std::size(levels)))
        return false;
    // Each slot has its own hero level, taken from the configuration under the name in levels.
    if (hero->info.level < CMakeConfigInt::GetValueToInt(levels[slot])) return false;

    const auto worn = [&](int64_t uuid) { return runeRow(bag.find<FuWen>(uuid)); };
    const FuWenTableData* own = worn(hero->info.runes[slot]);
    // The slot is taken by a rune whose row is unknown. It is neither empty nor comparable, so
    // there is no tip.
    if (!own && hero->info.runes[slot] != 0) return false;
    return std::ranges::any_of(bag.fuWens, [&](const auto& entry) {
        const FuWenTableData* free = entry.second->itemRow->bagPlace > 1 ? runeRow(entry.second) : nullptr;
        // Settles two cases at once: a rune that is not free gives false, and a filled slot asks
        // for the same kind with a higher grade. Only an empty slot goes on to the test below.
        if (!free || own) return free && free->kind == own->kind && free->grade > own->grade;
        return std::ranges::none_of(hero->info.runes, [&](int64_t uuid) {    // no two runes of a hero are of one kind
            const FuWenTableData* other = worn(uuid);
            return other && other->kind == free->kind;
        });
    });
}

// ================================================================ Divine weapons

bool Role::isShenBingAddTip(int64_t heroUuid) const {
    // Meant for a hero without a weapon: is there one that nobody holds and that he is qualified
    // for?
    const Hero* hero = getHeroByUUID(heroUuid);
    if (!hero || hero->shenBing || !FunctionInterface::isFunctionOpened(Building::DivineWeapons, false)) return false;
    return std::ranges::any_of(bag.shenBings, [&](const auto& weapon) {
        return !weapon.second->info.ownerUuid && ShenBingUtils::isHeroQualified(hero->info.itemId, weapon.second->info.itemId);
    });
}

bool Role::isShenBingTip(int64_t heroUuid) const {
    const Hero* hero = getHeroByUUID(heroUuid);
    if (!hero) return false;
    // Without a weapon the question becomes whether one can be given to him.
    if (!hero->shenBing) return isShenBingAddTip(heroUuid);
    bool awaken, stageUp, starUp, inscription, forge;
    return isShenBingTipUp(hero->shenBing, awaken, stageUp, starUp, inscription, forge);
}

// Whether a weapon may be used up for another one.
static bool fits(const ShenBing& weapon, int64_t grownUuid, const weapons::Need& need) {
    // The weapon being grown and those held by heroes are never used up; the need decides about
    // the rest.
    return weapon.info.uuid != grownUuid && !weapon.info.ownerUuid && weapons::isWanted(weapon.info.itemId, need);
}

static std::vector<int64_t> weaponsFor(const Role& player, int64_t weaponUuid, const std::vector<int64_t>& used,
                                       const weapons::Need& need) {
    // Keeps the order of getSortShenBingForUseUp and leaves out what the player has already
    // chosen.
    std::vector<int64_t> found;
    for (const ShenBing* weapon : player.getSortShenBingForUseUp())
        if (const int64_t uuid = weapon->info.uuid; fits(*weapon, weaponUuid, need) && !std::ranges::count(used, uuid))
            found.push_back(uuid);
    return found;
}
std::vector<int64_t> Role::getCanSelectUUIDByLimit(int64_t weaponUuid, int kind, int value) const {
    // Only kinds 1 and 2 ask for weapons; for another kind nothing can be chosen.
    return kind == 1 || kind == 2 ? weaponsFor(*this, weaponUuid, {}, {kind, value}) : std::vector<int64_t>();
}
std::vector<int64_t> Role::getHeroUUIDs(int64_t weaponUuid, const std::vector<int64_t>& used,
                                        const ForgingShenBingCost& cost) const {
    return weaponsFor(*this, weaponUuid, used, weapons::needOf(cost));
}
std::vector<int64_t> Role::getHeroUUIDs(int64_t weaponUuid, const std::vector<int64_t>& used,
                                        const ShenBingJueXingNeedItem& need) const {
    return weaponsFor(*this, weaponUuid, used, weapons::needOf(need));
}

// Stricter than weaponsFor: weapons that have grown are left out, so a tip does not count on using
// one up. The list of used weapons runs through a series of calls, lest one weapon serve two
// needs.
static bool takeWeapons(const Role& player, int64_t weaponUuid, std::vector<int64_t>& used, const weapons::Need& need) {
    const auto free = [&](const ShenBing& weapon) { return fits(weapon, weaponUuid, need) && !hasGrown(weapon); };
    return takeWeakest(player.bag.shenBings, used, need.count, free, Role::SortShenBingFunctionByPower);
}

static void growTips(const Role& player, const ShenBing& weapon, bool& stageUp, bool& starUp) {
    // starExp is the number of stars in the present stage here. From 0 to 6 the next star is the
    // question, above 6 the next stage; at most one of the two flags gets set.
    const int stage = weapon.info.level, star = weapon.info.starExp;
    const auto& stages = weapon.row->stages;
    // Stages count from 1 and must lie in the list. In the last stage with more than 6 stars
    // nothing is left to gain.
    if (stage < 1 || size_t(stage) > stages.size() || (size_t(stage) == stages.size() && star > 6)) return;
    const ShenBingJieTableData* row = ShenBingJieTableData::getById(stages[size_t(stage - 1)].rowId);
    if (!row) return;
    if (star <= 6) {
        // The star count is also the index of the next cost: with 3 stars, stars[3] says how much
        // iron the fourth needs.
        starUp = star >= 0 && size_t(star) < row->stars.size() &&
                 player.GetItemCountByItemId(weapons::starIron) >= row->stars[size_t(star)].count;
        return;
    }
    const bool asksForWeapons = row->weaponKind == 1 || row->weaponKind == 2;
    // Where the row asks for no kind of weapon that can be taken, the stage is open only if it
    // wants no weapons at all.
    stageUp = player.GetItemCountByItemId(row->itemId) >= row->itemCount &&
              (asksForWeapons ? takeWeapons(player, weapon.info.uuid, noneUsed(), weapons::needOf(*row)) : row->weaponCount <= 0);
}

static bool canAwaken(const Role& player, const ShenBing& weapon) {
    const auto rowOf = [&](int level) { return ShenBingUtils::GetShenBingJueXingTableData(weapon.info.itemId, level); };
    const ShenBingJueXingTableData* now = rowOf(weapon.info.jueXingLevel);
    // The materials stand in the row of the present level, but without a row for the next one
    // there is nothing to awaken to.
    if (!now || !rowOf(weapon.info.jueXingLevel + 1)) return false;
    // Shared by all needs of this awakening: if two of them ask for the same weapon, two copies
    // must be free.
    std::vector<int64_t>& used = noneUsed();
    return std::ranges::all_of(
        now->materials, [&](const auto& need) { return takeWeapons(player, weapon.info.uuid, used, weapons::needOf(need)); });
}

static void forgeTips(const Role& player, const ShenBing& weapon, bool& inscription, bool& forge) {
    const ROLE_ITEM_INFO& info = weapon.info;
    // Both inscriptions and forging are paid from the row of the stage to come, not of the present
    // one.
    const ShenBingForgingTableData* next = ShenBingForgingAssist::getTableDataByForgingLv(info.itemId, info.forgingStage + 1);
    if (!next || ShenBingForgingAssist::isMaxStageLevel(info.itemId, info.forgingStage) == 1) return;
    const int lit = info.forgingStar,
              full = ShenBingForgingAssist::isMaxInscriptionLevel(info.itemId, info.forgingStage + 1, lit);
    // Exactly 0 means that inscriptions are still missing; lit is then the index of the next one,
    // so 2 lit ones lead to inscriptions[2].
    if (full == 0 && lit >= 0 && size_t(lit) < next->inscriptions.size()) {
        const LightInscriptionCost& cost = next->inscriptions[size_t(lit)];
        inscription = ItemTableData::getById(cost.itemId) && player.GetItemCountByItemId(cost.itemId) >= cost.count;
    }
    // Forging needs all inscriptions and enough awakenings. An answer other than 0 or 1 allows
    // neither step.
    if (full != 1 || info.jueXingLevel < next->awakeningNeeded) return;
    std::vector<int64_t>& used = noneUsed();
    forge = std::ranges::all_of(next->costs, [&](const ForgingShenBingCost& cost) {
        // Kind 3 is a plain item, counted from its stack in the bag. Other kinds use up weapons
        // and share the list of used ones.
        if (cost.kind != 3) return takeWeapons(player, info.uuid, used, weapons::needOf(cost));
        const Item* stack = player.bag.getItemByID(cost.id);
        return (stack ? stack->info.count : 0) >= cost.count;
    });
}

bool Role::isShenBingTipUp(int64_t weaponUuid, bool& awaken, bool& stageUp, bool& starUp, bool& inscription, bool& forge) const {
    // All flags are cleared first, because the helpers only write those they reach and leave the
    // rest alone.
    awaken = stageUp = starUp = inscription = forge = false;
    const ShenBing* weapon = getShenBingByUUID(weaponUuid);
    if (!weapon || !weapon->row || !FunctionInterface::isFunctionOpened(Building::DivineWeapons, false)) return false;
    growTips(*this, *weapon, stageUp, starUp);
    awaken = canAwaken(*this, *weapon);
    // Forging opens apart from the weapons themselves; until then its two flags stay false.
    if (FunctionInterface::isFunctionOpened(Building::WeaponForging, false)) forgeTips(*this, *weapon, inscription, forge);
    return awaken || stageUp || starUp || inscription || forge;
}

// The place of the first hero whose weapon has one of the tips.
template<class F> static int placeWhere(const Role& player, F holds) {
    for (const HeroRef& ref : player.lineup) {
        const Hero* hero = ref.get();
        if (!hero) continue;
        bool awaken = false, stageUp = false, starUp = false, inscription = false, forge = false;
        // The result is ignored, as it speaks of all five tips and the caller asks for a certain
        // one.
        player.isShenBingTipUp(hero->shenBing, awaken, stageUp, starUp, inscription, forge);
        // fightPos counts from 1, the answer from 0. It is the hero's place in the fight, not his
        // index in this loop.
        if (holds(awaken, stageUp)) return hero->info.fightPos - 1;
    }
    return -1;
}
// The place of the first hero whose weapon can go up a stage, or -1; a tip for a mere star does
// not count.
int Role::getSuperWeaponStarIndex() const {
    return placeWhere(*this, [](bool, bool stageUp) { return stageUp; });
}
// Goes by the awakening, not the stage; -1 if no weapon in the lineup can awaken.
int Role::getSuperWeaponJieIndex() const {
    return placeWhere(*this, [](bool awaken, bool) { return awaken; });
}
