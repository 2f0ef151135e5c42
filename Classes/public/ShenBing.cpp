/*
 * Works out from the static tables what a ShenBing adds to the attributes and what it gives back
 * when reset or decomposed. getAttr sums the weapon's row, stages, awakening and inscriptions, and
 * the return functions walk the stages and inscriptions again to add up their costs. Forging rows
 * are reached through one cached map by weapon and stage. inscriptionsOf turns the stored forging
 * progress into the stage and count from which both bonuses and costs are taken. The cost
 * functions add to the caller's map and do not empty it.
 */
#include "Classes/public/ShenBing.h"

#include "Classes/public/LitStages.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/TableCache.h"
#include "base/CountOn.h"

static constexpr int SOUL_ITEM = 520;    // what stars cost, and decomposing gives

namespace {

// The stage whose inscriptions are being lit, and how many are: those of the next stage, or all of the last.
struct Inscriptions {
    int stage, lit;
};

}    // namespace

static Inscriptions inscriptionsOf(const ShenBing& weapon) {
    Inscriptions at{weapon.info.forgingStage, weapon.info.forgingStar};
    // Below the last stage the lit inscriptions belong to the one after the stage reached: stage 2
    // with 3 lit becomes {3, 3}. At the last stage lit is replaced by the number of its
    // inscriptions. A weapon without forging rows gives -1 and keeps the stored pair.
    const int top = ShenBingForgingAssist::isMaxStageLevel(weapon.info.itemId, at.stage);
    if (top == 0) ++at.stage;
    if (top == 1) ShenBingForgingAssist::GetMaxStageLevel(weapon.info.itemId, at.stage, at.lit);
    return at;
}

ItemFightAttr ShenBing::getAttr() const {
    ItemFightAttr sum;
    if (!row) return sum;
    sum.addShenBingData(*row);
    for (auto [from, rowId] : row->stages) {
        const ShenBingJieTableData* stage = from <= info.level ? ShenBingJieTableData::getById(rowId) : nullptr;
        if (!stage) continue;
        // A stage the level has passed gives all its stars, the current one only those up to
        // starExp. At level 3 with starExp 2, the stages from 1 and 2 count in full, and the stage
        // from 3 adds its stars numbered up to 2.
        for (const ShenBingStarAttr& star : stage->stars)
            if (from < info.level || star.star <= info.starExp) sum.addShenBingStarAttr(star.kind, star.value);
        // Unlike the stars, these attributes do not add up over the stages: only the stage that
        // starts at the present level gives them.
        if (from == info.level)
            for (auto [kind, value] : stage->attributes) sum.addShenBingStarAttr(kind, value);
    }
    if (const auto* awakening = ShenBingUtils::GetShenBingJueXingTableData(info.itemId, info.jueXingLevel))
        for (auto [kind, percent] : awakening->additions) sum.addShenBingJueXingAddition(kind, percent);

    const auto [stage, lit] = inscriptionsOf(*this);
    for (auto [kind, value] : ShenBingForgingAssist::caculSurperWeaponForgingFixAttr(info.itemId, stage, lit))
        sum.addShenBingStarAttr(kind, value);
    return sum;
}

// ================================================================ Forging

// Of two rows for one stage the last counts.
static const Stages<ShenBingForgingTableData>& forging() {
    static TableCache<Stages<ShenBingForgingTableData>> stages([](auto& map) {
        for (auto [id, row] : ShenBingForgingTableData::dataMap) map[row->weaponId][row->stage] = row;
    });
    return stages.get();
}

// Bonuses and costs both go through here, so for the same arguments they cover the same
// inscriptions.
template<class F> static void forEachInscription(int weaponId, int stage, int inscription, F f) {
    forEachLit(forging(), weaponId, stage, inscription, &ShenBingForgingTableData::inscriptions, &LightInscriptionCost::level, f);
}

int ShenBingForgingAssist::isMaxStageLevel(int weaponId, int stage) {
    const auto& stages = stagesOf(forging(), weaponId);
    // The number of rows serves as the last stage, which holds only while stages are numbered from
    // 1 without gaps. -1 means that the weapon has no forging rows.
    return stages.empty() ? -1 : topReached(stage, int(stages.size()));
}

int ShenBingForgingAssist::isMaxInscriptionLevel(int weaponId, int stage, int inscription) {
    // Stays unset when the stage has no row; the condition below then picks -1 and does not read
    // it.
    int top;
    return GetMaxStageLevel(weaponId, stage, top) ? topReached(inscription, top) : -1;
}

bool ShenBingForgingAssist::GetMaxStageLevel(int weaponId, int stage, int& inscription) {
    const auto* row = getTableDataByForgingLv(weaponId, stage);
    // Gives the number of inscriptions of this one stage. Without a row the caller's variable
    // keeps its value, so the result has to be checked; the two getters further down work the same
    // way.
    if (row) inscription = int(row->inscriptions.size());
    return row;
}

ShenBingForgingTableData* ShenBingForgingAssist::getTableDataByForgingLv(int weaponId, int stage) {
    return stageOf(forging(), weaponId, stage);
}

std::vector<ShenBingForgingTableData*> ShenBingForgingAssist::getTableDataByID(int weaponId) {
    std::vector<ShenBingForgingTableData*> rows;
    for (auto [stage, row] : stagesOf(forging(), weaponId)) rows.push_back(row);
    return rows;
}

bool ShenBingForgingAssist::GetDiscountHurt(int weaponId, int stage, float& discount) {
    const auto* row = getTableDataByForgingLv(weaponId, stage);
    if (row) discount = row->damageReduction;
    return row;
}

bool ShenBingForgingAssist::GetShamFight(int weaponId, int stage, int& fightPoint) {
    const auto* row = getTableDataByForgingLv(weaponId, stage);
    if (row) fightPoint = row->fightPoint;
    return row;
}

std::vector<ForgingShenBingCost> ShenBingForgingAssist::caculForgingCost(int weaponId, int stage) {
    const auto* row = getTableDataByForgingLv(weaponId, stage);
    return row ? row->costs : std::vector<ForgingShenBingCost>();
}

void ShenBingForgingAssist::caculForgingCostItem(int weaponId, int stage, std::map<int, int>& costs) {
    // caculTotalCostForging walks each row up to its stage, so a row for stage 0 would be counted
    // without this.
    if (stage < 1) return;
    // Only costs of kind 3 enter the map, under their id; the others are passed over.
    for (const ForgingShenBingCost& cost : caculForgingCost(weaponId, stage))
        if (cost.kind == 3) costs[cost.id] += cost.count;
}

void ShenBingForgingAssist::caculTotalCostForging(int weaponId, int stage, std::map<int, int>& costs) {
    // For stage 3 this adds the costs of stages 1, 2 and 3, not just those of the last step.
    for (auto [at, row] : stagesOf(forging(), weaponId))
        if (at <= stage) caculForgingCostItem(weaponId, at, costs);
}

void ShenBingForgingAssist::caculTotalCostInscription(int weaponId, int stage, int inscription, std::map<int, int>& costs) {
    forEachInscription(weaponId, stage, inscription, [&](const auto& lit) { costs[lit.itemId] += lit.count; });
}

std::map<int, int> ShenBingForgingAssist::caculSurperWeaponForgingFixAttr(int weaponId, int stage, int inscription) {
    std::map<int, int> bonuses;
    forEachInscription(weaponId, stage, inscription, [&](const auto& lit) { bonuses[lit.kind] += lit.value; });
    return bonuses;
}

// ================================================================ Awakening, binding, what comes back

ShenBingJueXingTableData* ShenBingUtils::GetShenBingJueXingTableData(int weaponId, int awakening) {
    return rowByPair<&ShenBingJueXingTableData::weaponId, &ShenBingJueXingTableData::level>(weaponId, awakening);
}

std::vector<ShenBingJueXingTableData*> ShenBingUtils::GetVecShenBingJueXingTableData(int weaponId) {
    std::vector<ShenBingJueXingTableData*> rows;
    for (auto [id, row] : ShenBingJueXingTableData::dataMap)
        if (row->weaponId == weaponId) rows.push_back(row);
    return rows;
}

int ShenBingUtils::GetShenBingMaxJueXingLevel(int weaponId) {
    // Stays 0 for a weapon without awakening rows.
    int top = 0;
    for (const auto* row : GetVecShenBingJueXingTableData(weaponId)) top = std::max(top, row->level);
    return top;
}

bool ShenBingUtils::isHeroQualified(int heroId, int weaponId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const ShenBingTableData* weapon = ShenBingTableData::getById(weaponId);
    if (!hero || !weapon) return false;
    // For kind 1 boundTo is compared with a hero type, and a rarity above 3 qualifies whatever the
    // type.
    if (weapon->bindingKind == 1) return hero->rarity > 3 || weapon->boundTo == hero->heroType;
    if (weapon->bindingKind < 2 || weapon->bindingKind > 4) return false;
    const HeroTableData* bound = HeroTableData::getById(weapon->boundTo);
    // Here boundTo is a hero id. Another hero needs a higher rarity than the bound one: if that
    // one has 3, a hero of 4 qualifies and a different one of 3 does not. Without a row for the
    // bound hero only the id itself matches.
    return weapon->boundTo == heroId || (bound && bound->rarity < hero->rarity);
}

const std::map<int, int>& ShenBingUtils::mapHeroShenBing() {
    static TableCache<std::map<int, int>> weapons([](auto& map) {    // of two for one hero the last counts
        for (auto [id, row] : ShenBingTableData::dataMap)
            if (row->bindingKind != 1) map[row->boundTo] = id;
    });
    return *weapons;
}

void ShenBingUtils::GetShenBingChongShengReturnItem(const ShenBing& weapon, std::map<int, int>& items) {
    const ROLE_ITEM_INFO& info = weapon.info;
    if (weapon.row) {
        // Looks at no more entries than the level, so at level 2 only the first two of five; the
        // starting level of each is still checked below.
        const size_t count = std::min<size_t>(info.level, weapon.row->stages.size());
        for (size_t i = 0; i < count; ++i) {
            const auto [from, rowId] = weapon.row->stages[i];
            const ShenBingJieTableData* stage = from <= info.level ? ShenBingJieTableData::getById(rowId) : nullptr;
            if (!stage) continue;
            // The item cost of a stage comes back only once the level has passed it, while the
            // stars of the current stage already count up to starExp, as in getAttr.
            if (from < info.level) items[stage->itemId] += stage->itemCount;
            for (const ShenBingStarAttr& star : stage->stars)
                if (from < info.level || star.star <= info.starExp) items[SOUL_ITEM] += star.count;
        }
    }
    // The forging cost goes by the stored stage, the inscriptions by the pair from inscriptionsOf,
    // which may be one stage further on.
    ShenBingForgingAssist::caculTotalCostForging(info.itemId, info.forgingStage, items);
    const auto [stage, lit] = inscriptionsOf(weapon);
    ShenBingForgingAssist::caculTotalCostInscription(info.itemId, stage, lit, items);
}

void ShenBingUtils::GetShenBingFenJieReturnItem(const ShenBing& weapon, std::map<int, int>& items) {
    // Decomposing returns all that a reset does, and then soul items for the fed weapons and for
    // the weapon itself.
    GetShenBingChongShengReturnItem(weapon, items);
    // Maps the id of a fed weapon to how many were fed: 3 of one whose decomposition is 20 add 60.
    // Ids without a table row add nothing.
    for (auto [id, count] : weapon.info.fedWeapons)
        if (const ShenBingTableData* fed = ShenBingTableData::getById(id))
            countOn(items[SOUL_ITEM], product(count, fed->decomposition));
    if (weapon.row) countOn(items[SOUL_ITEM], weapon.row->decomposition);
}
