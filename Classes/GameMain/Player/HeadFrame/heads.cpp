/*
 * Decides which head pictures and frames are listed and in what order, and works out what the
 * unlocked heads add in power. The lists come from the static tables, while the player's side is
 * read from the role on each call, so results are never kept and callers ask again after a change.
 * Listing goes through a filter and then, except for plain heads, through a sort key. Replies from
 * the server update the role's data in the handlers at the end, and the screens rely on that data
 * when they redraw.
 */
#include "Classes/GameMain/Player/HeadFrame/heads.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/ItemType.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "protocol/account.h"

static std::vector<int>& unlocked() { return role<RoleAppearance>().unlockedHeads; }

bool headIsUnlocked(int headId) { return std::ranges::count(unlocked(), headId) > 0; }

bool headIsCanUnlock(int headId) {
    const RoleHeadTableData* head = RoleHeadTableData::getById(headId);
    // Each cost has to be covered by the bag. A hero's head with no costs passes, because all_of
    // over an empty list is true.
    return head && head->isHeroHead && !headIsUnlocked(headId) && std::ranges::all_of(head->unlockCosts, [](const auto& cost) {
               return RoleAssist::getItemStandAloneCountByItemId(cost.itemId, Role::self()->bag) >= cost.count;
           });
}

// ---- Their order: the one worn, unlocked ones, those that can be, and the others. Plain heads end their group.

static auto placeOf(int headId) {
    const bool worn = headId == Role::self()->GetRoleValue(RV_HEAD), has = headIsUnlocked(headId);
    // Looked up only for heads still locked, so rarity orders those alone; unlocked heads follow
    // by id.
    const HeroTableData* hero = has ? nullptr : HeroTableData::getById(headId);
    // Tuples compare from left to right and false sorts before true, hence the negations. An
    // unlocked head gives (1,0,0,0,0,id), a hero of rarity 5 that can be unlocked (1,1,0,0,-5,id),
    // and a locked one of rarity 4 (1,1,1,0,-4,id). The minus puts higher rarities first.
    return std::tuple(!worn, !has, !has && !headIsCanUnlock(headId), !has && !hero, hero ? -hero->rarity : 0, headId);
}

static bool isListed(const RoleHeadTableData& head, int kind, int rarity) {
    constexpr int ur = 6;
    const HeroTableData* hero = HeroTableData::getById(head.id);
    if (kind == plainHeads) return !head.isHeroHead;
    if (kind == heroHeads) return head.isHeroHead && hero && hero->rarity == rarity;
    // Reached only for the list of all heads, which leaves out rarity 6 until one of the two flags
    // is set. The tab for that rarity isn't filtered here; the dialog hides it by the same flags.
    const RoleHeroes& heroes = role<RoleHeroes>();
    return !hero || hero->rarity != ur || heroes.isUrLightHeroOpen || heroes.isUrDarkHeroOpen;
}

std::vector<int> headsOf(int kind, int rarity) {
    std::vector<int> ids;
    for (const auto [id, head] : RoleHeadTableData::dataMap)
        if (isListed(*head, kind, rarity)) ids.push_back(id);
    if (kind == plainHeads) return ids;
    // The map does the sorting. The id is the last part of the key, so no two heads share a key
    // and none is lost.
    std::map<decltype(placeOf(0)), int> inOrder;
    for (const int id : ids) inOrder[placeOf(id)] = id;
    ids.clear();
    for (const auto& [place, id] : inOrder) ids.push_back(id);
    return ids;
}

std::vector<int> headFrameItems() {
    std::vector<int> ids;
    for (const auto [id, item] : ItemTableData::dataMap)
        if (item->type == ItemType::HeadFrame) ids.push_back(id);
    return ids;
}

int powerOfHeads() {
    std::map<int, int> sums;
    // An unlocked id without a table row adds nothing. Bonuses of the same kind are added up
    // before the power is worked out.
    for (const int id : unlocked())
        if (const RoleHeadTableData* head = RoleHeadTableData::getById(id))
            for (const auto& [kind, value] : head->unlockAttrs) addFraction(sums[kind], value);
    // The power counts once for each hero in the line-up: 300 with five heroes makes 1500.
    return product(int(Role::self()->getChosedHeroArray().size()), RoleAssist::calculateFightPoint_By_HeroAttrMap(sums));
}

// ---- What the server says

static void headUnlocked(const STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE& r) {
    // A repeated reply must not add the id twice, or the head would count double in powerOfHeads()
    // and in the dialog's count.
    if (r.result != 0 || headIsUnlocked(r.headId)) return;
    unlocked().push_back(r.headId);
    Role::self()->recaluateFightPoint();
}
static void frameWorn(const STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET& r) {
    // Sets and clears in one pass, so a frame worn before loses its mark.
    for (RoleHeadFrameInfo& frame : role<RoleAppearance>().headFrames) frame.inUse = frame.frameId == r.frameId;
}
// A static object, so both handlers are handed over during start-up without any call from
// elsewhere.
static const ModelRows stored{headUnlocked, frameWorn};
