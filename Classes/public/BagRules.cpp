/*
 * Decides what may be done with things in the bag: whether a gift can be eaten or invites to be
 * opened, what a box offers, whether a thing has been invested in, and what it sells for. The
 * answers come from the static tables and from the state of the player, which is read through
 * Role::self() and role<>() at each call, so a role must be there. Nothing here changes that
 * state: callers ask first and then act themselves.
 */
#include "Classes/public/BagRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBag.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/DropKind.h"

// ---- Gifts

const Food* foodOf(int itemId) { return itemId == bun.itemId ? &bun : itemId == chickenLeg.itemId ? &chickenLeg : nullptr; }

// The day's limit is tested before the room that is left, so AteTooMany wins when both apply. At
// 950 stamina one bun gives 980 and fits, but two would give 1010, over 999: Full, and none of the
// two is granted in part.
Appetite appetiteFor(const Food& food, int count) {
    // Whatever isn't the bun is counted as a chicken leg, so a third food would need a counter of
    // its own here.
    const int64_t eaten = food.itemId == bun.itemId ? role<RoleBag>().bunsToday : role<RoleBag>().legsToday;
    if (eaten + count > food.perDay) return Appetite::AteTooMany;
    return Role::self()->GetRoleValue(food.value) + int64_t(count) * food.gives > food.most ? Appetite::Full : Appetite::Hungry;
}

bool isTrainingItem(int itemId) {
    constexpr int scroll = 800, canon = 802;
    return itemId >= scroll && itemId <= canon;
}

bool isFedToHeroes(int itemId) {
    constexpr int wine = 13;
    return itemId == wine || isTrainingItem(itemId) || itemId == CMakeConfigInt::GetValueToInt("CONFIG_PET_SHUIJING_ITEMID1", 0);
}

static constexpr int bronzeKey = 2, bronzeBox = 5, goldBox = 7;    // three keys, then their boxes

bool isSmithsBoxOrKey(int itemId) { return itemId >= bronzeKey && itemId <= goldBox; }

// Keys are 2 to 4 and boxes 5 to 7, each box 3 above its key. Key 3 asks whether box 6 is there,
// and box 6 asks for key 3: a dot appears when the pair is complete.
bool invitesToOpen(const GiftBag& gift) {
    const int itemId = gift.info.itemId;
    if (isSmithsBoxOrKey(itemId)) {
        constexpr int fromKeyToBox = bronzeBox - bronzeKey;
        return Role::self()->GetItemCountByItemId(itemId < bronzeBox ? itemId + fromKeyToBox : itemId - fromKeyToBox) > 0;
    }
    if (foodOf(itemId) || isFedToHeroes(itemId) || itemId == weapons::whetstone) return false;
    // A gift that needs a key item gets no dot. One without a row counts as needing none.
    return !gift.row || gift.row->keyItem == 0;
}

static std::vector<RewardItem> rewardsIn(int dropId) {
    std::vector<RewardItem> rewards;
    RoleAssist::getRewardItemFromDropId(rewards, dropId);
    return rewards;
}

bool dropHoldsItems(int dropId) {
    return std::ranges::any_of(rewardsIn(dropId), [](const RewardItem& r) { return r.kind == DropKind::Item; });
}

std::vector<RewardItem> offersOfBox(const ItemBoxChooseTableData& box) {
    std::vector<RewardItem> offers;
    for (const int dropId : box.drops) {
        // Each drop fills a fresh list, so the offers keep the order of the box's drops, whatever
        // the call does to a list that already holds something. Equal offers aren't merged.
        std::vector<RewardItem> ofDrop;
        RoleAssist::getRewardItemFromDropId(ofDrop, dropId);
        offers.insert(offers.end(), ofDrop.begin(), ofDrop.end());
    }
    return offers;
}

// ---- What has grown

// Heroes of the highest quality are trained apart from their levels.
static bool hasGrown(const Hero& hero) {
    // The last sign isn't part of the hero's info: RoleHeroes keeps it by uuid, so a copy of the
    // info alone can't answer this.
    return hero.info.exp > 0 || canBeReborn(hero.info) || hasLastingGrowth(hero.info) ||
           role<RoleHeroes>().flyUpSpecials.contains(hero.info.uuid);
}

bool hasGrown(const Item& thing) {
    // The overload for heroes above is the better match for this call. Without it the function
    // would call itself without end.
    if (const auto* hero = dynamic_cast<const Hero*>(&thing)) return hasGrown(*hero);
    if (dynamic_cast<const ShenBing*>(&thing)) return weapons::canBeReborn(thing.info);
    if (dynamic_cast<const Equip*>(&thing)) return thing.info.exp > 0;    // promoted: levels and stars come back
    return thing.info.mountRankExp > 0;
}

bool hasGrown(int64_t uuid) {
    const Item* thing = Role::self()->bag.getByUUID(uuid);
    return thing && hasGrown(*thing);
}

// ---- Pieces and prices

int getFirstDropItemId(int dropId) {
    // Further rewards of the drop are ignored. The id is that of the item row which stands for the
    // first one, whatever its kind.
    const std::vector<RewardItem> rewards = rewardsIn(dropId);
    const ItemTableData* row =
        rewards.empty() ? nullptr : RoleAssist::getItemDataByDropType(DROP_TYPE{rewards[0].kind}, rewards[0].id);
    return row ? row->id : 0;
}

static int64_t sellPriceOf(int itemId) {
    const ItemTableData* row = ItemTableData::getById(itemId);
    return row ? row->sellPrice : 0;
}

int64_t sellValueOf(const ROLE_ITEM_INFO& thing) {
    int64_t value = sellPriceOf(thing.itemId);
    if (!HeroTableData::getById(thing.itemId)) return value;
    // Two separate records are added: heroes fed to him, and those spent on his fly-up. Ids that
    // aren't heroes add nothing. A hero at 100 who took in 3 at 50 is worth 250.
    for (const auto* fed : {&thing.fedHeroes, &thing.flyUp.fed})
        for (const auto& [heroId, count] : *fed)
            if (HeroTableData::getById(heroId)) value += sellPriceOf(heroId) * count;
    return value;
}
