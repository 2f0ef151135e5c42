/*
 * Holds what the screens of divine weapons share, and takes in the server's messages about weapons
 * and spirits. The helpers turn a weapon into names, values, skills and material slots. Of the
 * message handlers, those in the stored table write to RoleEquipment, while those in the shown
 * table act on the scene and recount the fighting power. A pushed spirit has a handler in each.
 */
#include "Classes/GameMain/Items/DivineWeapon/weapons.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Page.h"
#include "protocol/shenbing.h"

// ================================================================ How one looks

void WeaponPortrait::show(const ShenBing& weapon) {
    if (const ShenBingJueXingTableData* row = weapons::awakeningOf(weapon)) {
        name->setString(row->name);
        name->setColor(getItemColorByQuality(row->quality));
    }
    // Without its table row neither the hero nor the figure can be told, so both stay as they
    // were.
    if (!weapon.row) return;
    // boundTo is looked up only for a bound weapon. For others the hero's part is hidden.
    const HeroTableData* hero = weapons::isBound(weapon.info.itemId) ? HeroTableData::getById(weapon.row->boundTo) : nullptr;
    ofHero->setVisible(hero);
    if (hero) heroName->setString(hero->name);
    // Remembers the new figure and compares it with the one before, so showing the same weapon
    // again doesn't restart its animation. As shownFigure begins at 0, a figure of 0 starts
    // nothing on a fresh portrait.
    if (std::exchange(shownFigure, weapon.row->animation) != weapon.row->animation) loopIn(*figure, weapon.row->animation);
}

// The order is a contract: WeaponValues::show and the old values in growthResults.cpp match it by
// position.
std::vector<int> valuesOf(const ShenBing& weapon) {
    return {weapon.getAttack(), weapon.getArmor(), weapon.getHp(), weapon.getSpeed()};
}

void WeaponValues::show(const ShenBing& weapon) {
    for (size_t i = 0; const auto* label : {&attack, &armour, &hp, &speed}) (*label)->setString("%d", valuesOf(weapon)[i++]);
}

// Picks one row for each group of five levels: the highest reached, or the group's first if it is
// still closed. The rows must be sorted by level, beginning with level 1. At level 7 this gives
// indexes 4 and 6 as reached, then 10 and 15 as not reached. At level 5 the second skill is still
// closed.
std::vector<WeaponSkill> skillsOf(const ShenBing& weapon) {
    constexpr size_t levels = 5, skills = 4;
    const std::vector<ShenBingJueXingTableData*> rows = ShenBingUtils::GetVecShenBingJueXingTableData(weapon.info.itemId);
    const size_t level = size_t(std::max(weapon.info.jueXingLevel, 0));
    std::vector<WeaponSkill> shown;
    for (size_t first = 0; first < levels * skills; first += levels) {
        const bool reached = level > first;
        const size_t at = reached ? std::min(level, first + levels) - 1 : first;
        // A weapon with a shorter table simply has fewer skills.
        if (at < rows.size()) shown.push_back({rows[at], reached});
    }
    return shown;
}

void showRewardsInRow(NewScrollViewV2& list, Node& frame, const std::vector<RewardItem>& rewards) {
    frame.setVisible(!rewards.empty());
    const auto fill = [](CommCell_item& cell, const RewardItem& reward) { cell.setInfo(reward, true); };
    fillList<CommCell_item>(list, rewards, fill, {.flow = Flow::Across});
}

// ================================================================ Materials

// The items that stand for any weapon of a binding kind.
static int iconOfKind(int bindingKind) {
    constexpr int icons[] = {0, 8901, 8904, 8903, 8902};
    // The cast makes a negative kind huge, so one comparison guards both ends and an unknown kind
    // gives 0.
    return size_t(bindingKind) < std::size(icons) ? icons[bindingKind] : 0;
}

MaterialNeed slotFor(const ShenBing& grown, const weapons::Need& need) {
    constexpr int thisWeapon = 1;
    // need.value has two meanings: the id of an item if the kind is 1, otherwise a binding kind,
    // for which a general icon stands in.
    MaterialNeed slot{.itemId = need.kind == thisWeapon ? need.value : iconOfKind(need.value), .count = need.count};
    slot.candidates = Role::self()->getCanSelectUUIDByLimit(grown.info.uuid, need.kind, need.value);
    // false sorts before true, so weapons that haven't grown come first, and a stable sort keeps
    // the given order within each group. Grown, fresh, fresh becomes fresh, fresh, grown.
    std::ranges::stable_sort(slot.candidates, {}, [](int64_t uuid) { return hasGrown(uuid); });
    // Copied after sorting, so that the fresh ones lead here too.
    if (need.kind == thisWeapon) slot.obvious = slot.candidates;
    return slot;
}

// ================================================================ What the server says

// ---- A hero has taken one up, or put it down

static void showWielded(int result, int64_t hero, bool takenUp) {
    if (!passed(result, {otherwise("OPERATION_FAILED")})) return;
    // Only the page in front is brought up to date: the hero page is entered again, and the
    // recycling page hears of it by broadcast. The tips at the end come on any page.
    if (mainScene().m_nLayerState == Page::HeroInfo) mainScene().enterFightHeroInfo(hero, 0);
    if (mainScene().m_nLayerState == Page::EquipRecycle) {
        if (takenUp) {
            mainScene().resetPopNode(-1);
            mainScene().resetSecondPopNode(-1);
        }
        broadcast(piecesComposed);
    }
    mainScene().popTipsAfterUnlockRelation();
}

static void takenUp(const STRUCT_NCS_ROLE_SHENBING_UP_RESPONSE& r) { showWielded(r.result, r.heroUuid, true); }
static void putDown(const STRUCT_NCS_ROLE_SHENBING_DOWN_RESPONSE& r) { showWielded(r.result, r.heroUuid, false); }

// ---- Spirits and the collection

static void keepSpirit(const ShenBingInfoClient& spirit) {
    // Replaces a spirit that is already known and adds none. New ones come in through spiritWoke.
    for (auto& [hero, mine] : role<RoleEquipment>().shenBingInfos)
        if (mine.id == spirit.id) mine = spirit;
}
template<class Reply> static void spiritChanged(const Reply& r) {
    if (r.result == 0) keepSpirit(r.shenBing);
}
// The map is keyed by hero, so the table must say to whom the weapon is bound. This adds the
// spirit or overwrites that hero's earlier one, and an unknown id is dropped.
static void spiritWoke(const STRUCT_NS_ROLE_SHEN_BING_PUSH_DATA& r) {
    if (const auto* row = ShenBingTableData::getById(r.shenBing.id))
        role<RoleEquipment>().shenBingInfos[row->boundTo] = r.shenBing;
}
static void collectionCame(const STRUCT_NCS_ROLE_SHEN_BING_COLLECT_REFRESH& r) {
    role<RoleEquipment>().superWeaponCollectOpen = r.open;
}
static const ModelRows stored{spiritChanged<STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_RESPONSE>,
                              spiritChanged<STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLB_RESPONSE>,
                              spiritChanged<STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLC_RESPONSE>, spiritWoke, collectionCame};

static void showPower() {
    // Recounted first, so that the refreshed layer can show the new power.
    Role::self()->recaluateFightPoint();
    mainScene().RefreshRoleInfoLayer();
}
static void spiritPushed(const STRUCT_NS_ROLE_SHEN_BING_PUSH_DATA& r) {
    // The waiting layer goes away even if the id is unknown. The power is recounted only under the
    // condition on which spiritWoke keeps the spirit.
    mainScene().hideWaittingLayer();
    if (ShenBingTableData::getById(r.shenBing.id)) Role::self()->recaluateFightPoint();
}
static void collectionRefreshed(const STRUCT_NCS_ROLE_SHEN_BING_COLLECT_REFRESH&) { showPower(); }

static const SceneRows shown{takenUp, putDown, spiritPushed, collectionRefreshed};
