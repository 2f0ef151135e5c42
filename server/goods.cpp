/*
 * Pays and gives what players own, as Amounts: role values, things in the bag and currencies.
 * Paying, giving and counting first pass an Amount through plain(), so that one thing named in two
 * ways is handled as one. pay() checks the whole price with canPay() before it takes anything, and
 * the steps after that rely on the check. give() adds goods and collects the Rewards for the
 * reply; a drop goes through roll() and then give(). Features list their own currencies, takers
 * and completers in one shared table, listed(); a currency that nobody has listed lies in the
 * player's Purse.
 */
#include "server/goods.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/pledge.h"

namespace server {

namespace {

constexpr int32_t itemKind = DropKind::Item;

// The kinds of drop that are role values.
constexpr struct ValueKind {
    int32_t kind;
    ROLE_ATTR_VALUES value;
} valueKinds[] = {
    {DropKind::Experience, RV_EXP},           {DropKind::Silver, RV_SILVER},
    {DropKind::GongXun, RV_GONGXUN},          {DropKind::SkillStars, RV_SKILL_STARS},
    {DropKind::Ingots, RV_YUANBAO},           {DropKind::Stamina, RV_STAMINA},
    {DropKind::Endurance, RV_ENDURANCE},      {DropKind::ContestCoins, RV_CONTEST_COINS},
    {DropKind::HeroSouls, RV_HERO_SOULS},     {DropKind::Merit, RV_MERIT},
    {DropKind::PeakCoins, RV_PEAK_COINS},     {DropKind::Prestige, RV_PRESTIGE},
    {DropKind::LadderCoins, RV_LADDER_COINS}, {DropKind::QianZhiCoins, RV_QIANZHI_COINS},
};

// Currencies that no feature holds for itself, by their kind of drop.
struct Purse : std::map<int32_t, int32_t> {};

// A kind has one currency and an item type one taker, where a later listing replaces the earlier.
// Completers add up, so several features can each fill in their part of a new item.
struct Listed {
    std::map<int32_t, Currency> currencies;
    std::map<int32_t, void (*)(Player&, int32_t, int32_t, Answer&)> takers;
    std::multimap<int32_t, void (*)(ROLE_ITEM_INFO&)> completers;
};

// The table is built at the first call, so a feature can list something whichever file's static
// objects are set up first.
Listed& listed() {
    static Listed all;
    return all;
}

// As a role value, an item, a piece, or else a currency without an id.
Amount plain(const Amount& amount) {
    constexpr int32_t letter = 134;
    // Silver from a drop table and silver() become the same role value here, so canPay() can add
    // them up.
    if (const auto* found = std::ranges::find(valueKinds, amount.kind, &ValueKind::kind); found != std::end(valueKinds))
        return points(found->value, amount.count);
    if (amount.kind == DropKind::RecruitLetters) return inBag(letter, amount.count);
    if (amount.kind == DropKind::OtherItem1 || amount.kind == DropKind::OtherItem2) return {itemKind, amount.id, amount.count};
    // Only items and the negative kinds, role values and pieces, are told apart by id. A currency
    // loses its id; otherwise two costs in it with different ids would each be checked against the
    // full balance.
    const bool hasId = amount.kind == itemKind || amount.kind < 0;
    return {amount.kind, hasId ? amount.id : 0, amount.count};
}

// Adds as doubles, because two int32_t near their limit would overflow before toInt() saw the sum.
// A negative count subtracts, as paying from the purse does.
void addTo(int32_t& sum, int64_t count) { sum = toInt(double(sum) + double(count)); }

}    // namespace

KEPT(Purse, "purse")

// ---- Amounts

static RewardItem rewardOf(const giftData& gift) {
    RewardItem reward;
    RoleAssist::getRewardItemFromGiftData(gift, reward);
    return reward;
}

Amount::Amount(const DROPITEM& drop) : Amount(drop.type, drop.id, drop.count) {}
Amount::Amount(const rewardStu& reward) : Amount(reward.type, reward.id, reward.count) {}
Amount::Amount(const giftData& gift) : Amount(rewardOf(gift)) {}
Amount::Amount(const ItemCount& item) : Amount(items(item.itemId, item.count)) {}

Amount points(ROLE_ATTR_VALUES value, int64_t count) { return {Amount::RoleValue, value, count}; }
Amount silver(int64_t count) { return points(RV_SILVER, count); }
Amount ingots(int64_t count) { return points(RV_YUANBAO, count); }
Amount experience(int64_t count) { return points(RV_EXP, count); }
Amount inBag(int32_t itemId, int64_t count) { return {itemKind, itemId, count}; }
Amount items(int32_t itemId, int64_t count) { return {RoleAssist::getDropTypeByItemId(itemId), itemId, count}; }
Amount piece(int64_t uuid, int64_t count) { return {Amount::Piece, uuid, count}; }

// Undoes the first step of plain(): the role value of silver() comes back as DropKind::Silver. A
// piece gives 0, and so does a role value that valueKinds doesn't list.
int32_t dropKindOf(const Amount& amount) {
    if (amount.kind != Amount::RoleValue) return std::max(amount.kind, 0);
    for (const ValueKind& row : valueKinds)
        if (row.value == amount.id) return row.kind;
    return 0;
}

int32_t itemOf(const Amount& amount) {
    constexpr int32_t stamina = 19, endurance = 6010001;    // they stand for their kinds, though rewards show no item
    const DROP_TYPE kind{dropKindOf(amount)};
    if (kind == DropKind::Stamina) return stamina;
    if (kind == DropKind::Endurance) return endurance;
    const ItemTableData* row = RoleAssist::getItemDataByDropType(kind, int32_t(amount.id));
    return row ? row->id : 0;
}

// A negative count takes away. The balance isn't checked here, so a payment must have passed
// canPay() before.
static void addCurrency(Player& p, int32_t kind, int64_t count, Answer& a) {
    if (const Currency* own = findIn(listed().currencies, kind)) own->add(p, toInt(double(count)), a);
    else addTo(p.kept<Purse>()[kind], count);
}

// ---- Paying

bool isFree(const ROLE_ITEM_INFO& thing) { return !thing.ownerUuid && !thing.fightPos && !thing.relationSlot; }

// The pointers lead to the player's own records, so none may be used once its thing has been
// removed.
static std::vector<const ROLE_ITEM_INFO*> freeItems(const Player& p, int64_t itemId) {
    std::vector<const ROLE_ITEM_INFO*> found;
    for (const auto& [uuid, thing] : p.items())
        if (thing.itemId == itemId && isFree(thing)) found.push_back(&thing);
    return found;
}

// A thing that isn't free counts as nothing even when it is named by its uuid, and this is what
// makes canPay() refuse a worn piece.
int64_t held(const Player& p, const Amount& any) {
    const Amount what = plain(any);
    if (what.kind == Amount::RoleValue) return p.value(ROLE_ATTR_VALUES(int(what.id)));
    if (what.kind == Amount::Piece) {
        const ROLE_ITEM_INFO* thing = p.item(what.id);
        return thing && isFree(*thing) ? thing->count : 0;
    }
    if (what.kind == itemKind) {
        int64_t sum = 0;
        for (const ROLE_ITEM_INFO* thing : freeItems(p, what.id)) sum += thing->count;
        return sum;
    }
    const Currency* own = findIn(listed().currencies, what.kind);
    return own ? own->held(p) : valueIn(p.kept<Purse>(), what.kind);
}

bool canPay(const Player& p, const Amounts& costs) {
    // Costs of the same thing are added up before they are compared with what he has. With 400
    // silver, costs of 300 and 200 need 500 and fail, though each alone would pass.
    std::map<std::pair<int32_t, int64_t>, int64_t> needs;
    for (const Amount& any : costs) {
        const Amount cost = plain(any);
        // pay() narrows counts to int32_t, so larger ones stop here. A negative one would turn the
        // payment into a gift.
        if (cost.count < 0 || cost.count > INT32_MAX) return false;
        needs[{cost.kind, cost.id}] += cost.count;
        if (cost.kind != Amount::Piece) continue;
        const ROLE_ITEM_INFO* thing = p.item(cost.id);
        if (!thing || cost.count == 0) return false;
        // With a single stack of 10, a piece cost of 4 from it and an item cost of 7 need 11 of
        // that item, so both together fail.
        needs[{itemKind, thing->itemId}] += cost.count;    // it can't pay for its kind as well
    }
    return std::ranges::all_of(needs, [&](const auto& need) {
        return need.second == 0 || held(p, {need.first.first, need.first.second, 0}) >= need.second;
    });
}

// The thing must exist. A stack that is used up is removed, so no empty one stays behind.
static void takePiece(Player& p, int64_t uuid, int64_t count) {
    if (p.item(uuid)->count <= count) p.remove(uuid);
    else p.change(uuid)->count -= int32_t(count);
}

// Those in which he has put least go first.
static void takeItems(Player& p, int64_t itemId, int64_t count) {
    std::vector<const ROLE_ITEM_INFO*> things = freeItems(p, itemId);
    std::ranges::stable_sort(things, {},
                             [](const ROLE_ITEM_INFO* t) { return std::tuple(t->jueXingLevel, t->starExp, t->level); });
    // The loop needs no test for the end, because canPay() has found enough free things. To pay 4
    // from entries of 3 and 5, it removes the first and leaves 4 in the second.
    for (auto thing = things.begin(); count > 0; ++thing) {
        const int64_t taken = std::min<int64_t>(count, (*thing)->count);
        takePiece(p, (*thing)->uuid, taken);
        count -= taken;
    }
}

bool pay(Player& p, const Amounts& any, Answer& a) {
    if (!canPay(p, any)) return false;
    Answer his = a.to(p);
    Amounts costs;
    // Costs of zero drop out, so that they report no deed further down.
    for (const Amount& cost : any)
        if (cost.count > 0) costs.push_back(plain(cost));
    // Pieces go first: takeItems() picks entries by itself and might use up the very one that a
    // piece cost names.
    std::stable_partition(costs.begin(), costs.end(), [](const Amount& cost) { return cost.kind == Amount::Piece; });

    for (Amount& cost : costs) {
        if (cost.kind == Amount::Piece) {
            // Uuid and item id are read before takePiece(), which may remove the thing. The cost
            // is rewritten as one of its item, so that the loop below reports a used piece like
            // any other item.
            const int64_t uuid = cost.id;
            cost = inBag(p.item(uuid)->itemId, cost.count);
            takePiece(p, uuid, cost.count);
        } else if (cost.kind == Amount::RoleValue) p.value(ROLE_ATTR_VALUES(int(cost.id))) -= int32_t(cost.count);
        else if (cost.kind == itemKind) takeItems(p, cost.id, cost.count);
        else addCurrency(p, cost.kind, -cost.count, his);
    }
    // Only now: who hears of it may pay or give himself.
    for (const Amount& cost : costs) {
        const auto count = int32_t(cost.count), id = int32_t(cost.id);
        if (cost.kind == itemKind) did(p, Deed::UseItem, count, his, id);
        if (cost.kind == Amount::RoleValue) countSpent(p, ROLE_ATTR_VALUES(id), count, his);
    }
    return true;
}

// Takes the ingots without reporting them as spent: neither the deed nor onIngotsSpent runs here,
// as they would through pay().
bool leaveInPledge(Player& p, int64_t count) {
    if (!canPay(p, {ingots(count)})) return false;
    p.value(RV_YUANBAO) -= int32_t(count);
    return true;
}

void countSpent(Player& p, ROLE_ATTR_VALUES what, int32_t count, Answer& a) {
    did(p, Deed::Spend, count, a, int32_t(what));
    if (what == RV_YUANBAO) onIngotsSpent.run(p, count, a);
}

// ---- Giving

ROLE_ITEM_INFO newItem(int32_t itemId, int32_t level) {
    // Pets may stand at level 0; everything else begins at 1, even if the caller asks for 0.
    const int32_t firstLevel = PetTableData::getById(itemId) ? 0 : 1;
    ROLE_ITEM_INFO thing{.itemId = itemId, .level = uint8_t(std::max(level, firstLevel)), .count = 1, .jueXingLevel = 1};
    if (const HeroTableData* hero = HeroTableData::getById(itemId)) {
        constexpr size_t runeSlots = 5, skillSlots = 4;
        // The experience must match the level, or a hero made at a higher level would start with
        // too little.
        thing.exp = RoleAssist::getBeginExpByLevel(thing.level, hero->rarity, hero->heroType);
        thing.qianZhi = {{itemId}, {0}};
        thing.runes.resize(runeSlots);
        thing.flyUp.skills.resize(skillSlots);
    }
    // Completers run last, so they find the level, experience and slots already set.
    if (const ItemTableData* row = ItemTableData::getById(itemId))
        for (auto [completer, end] = listed().completers.equal_range(row->type); completer != end; ++completer)
            completer->second(thing);
    return thing;
}

// An id without a row counts as not stacking.
bool stacks(int32_t itemId) {
    const ItemTableData* row = ItemTableData::getById(itemId);
    return row && row->bagPlace != 1;
}

std::vector<int64_t> addItems(Player& p, ROLE_ITEM_INFO like, int32_t count) {
    std::vector<int64_t> uuids;
    if (!stacks(like.itemId)) {
        for (int32_t i = 0; i < count; ++i) uuids.push_back(p.add(like).uuid);
        return uuids;
    }
    const std::vector<const ROLE_ITEM_INFO*> same = freeItems(p, like.itemId);
    // Only `count` says how many are added: 3 more make a stack of 7 into 10, while a new stack
    // starts at 0 and gets 3.
    like.count = 0;
    // If `like` is itself worn or in the line-up, it gets its own entry, since merging would lose
    // that state.
    ROLE_ITEM_INFO& stack = same.empty() || !isFree(like) ? p.add(like) : *p.change(same.front()->uuid);
    addTo(stack.count, count);
    return {stack.uuid};
}

static void giveItems(Player& p, int32_t itemId, int32_t count, Rewards& given, Answer& a) {
    const ItemTableData* row = ItemTableData::getById(itemId);
    if (!row) return logError("server", "there is no item %d to give", itemId);
    // A taker gets the whole count at once. Its reward has no uuid, and onItemGiven doesn't run.
    if (const auto take = valueIn(listed().takers, row->type)) {
        given.push_back({.kind = itemKind, .id = itemId, .count = count});
        return take(p, itemId, count, a);
    }
    // Three things that stack make one reward with count 3; three that don't make three rewards of
    // 1, each with its own uuid.
    const int32_t each = stacks(itemId) ? count : 1;
    for (int32_t left = count; left > 0; left -= each) {
        const int64_t uuid = addItems(p, newItem(itemId), each).front();
        given.push_back({.kind = itemKind, .id = itemId, .count = each, .uuid = uuid});
        onItemGiven.run(p, ROLE_ITEM_INFO(*p.item(uuid)), each, a);    // a copy: a listener may use it up
    }
}

static void giveExperience(Player& p, int64_t count, Answer& a) {
    addTo(p.value(RV_EXP), count);
    // RV_EXP holds only the progress within the level, and one gain may cross several. If two
    // levels need 100 and 120, then 250 passes both and leaves 30. Level and row are read anew
    // each round, as a listener may have changed them.
    while (const PlayerLvTableData* row = PlayerLvTableData::getById(p.level())) {
        int32_t& experience = p.value(RV_EXP);
        if (experience < row->exp) return;
        // At the last level the experience stays at the full bar instead of growing on.
        if (!PlayerLvTableData::getById(p.level() + 1)) {
            experience = row->exp;
            return;
        }
        experience -= row->exp;
        const int32_t level = ++p.value(RV_LEVEL);
        // The level's gifts are given at once but are not part of the Rewards that the outer
        // give() returns.
        give(p, {silver(row->gifts[0]), ingots(row->gifts[1]), points(RV_STAMINA, row->gifts[2])}, a);
        onLevelUp.run(p, level, a);
    }
}

Rewards give(Player& p, const Amounts& goods, Answer& a) {
    Answer his = a.to(p);
    Rewards given;
    for (const Amount& any : goods) {
        const Amount good = plain(any);
        const int32_t count = toInt(double(good.count));
        // Pieces can only be paid, so they are passed over, as is a count of zero or less.
        if (count <= 0 || good.kind == Amount::Piece) continue;
        if (good.kind == itemKind) {
            giveItems(p, int32_t(good.id), count, given, his);
            continue;
        }
        if (good.kind != Amount::RoleValue) addCurrency(p, good.kind, count, his);
        else if (good.id == RV_EXP) giveExperience(p, count, his);
        else addTo(p.value(ROLE_ATTR_VALUES(int(good.id))), count);
        // The reply keeps the id that the caller named, which plain() may have dropped. The id of
        // a role value is its number among the values, not an item, so it shows as 0.
        const int32_t shownId = any.kind == Amount::RoleValue ? 0 : int32_t(any.id);
        // A value that rewards can't name is still given, only not shown.
        if (const int32_t kind = dropKindOf(good)) given.push_back({.kind = uint8_t(kind), .id = shownId, .count = count});
    }
    return given;
}

// ---- Drops

static void addUp(Amounts& sum, const Amount& more) {
    const auto same = std::ranges::find_if(sum, [&](const Amount& a) { return a.kind == more.kind && a.id == more.id; });
    if (same == sum.end()) sum.push_back(more);
    else same->count += more.count;
}

static void rollGroup(const std::vector<DROPITEM>& group, Amounts& fallen) {
    int64_t chances = 0;
    for (const DROPITEM& entry : group) chances += std::max(entry.chance, 0);
    // Chances of 30 and 20 draw from 0 to 99: below 30 the first falls, from 30 to 49 the second,
    // above that neither. Weights of 150 and 50 draw from 0 to 199, so one of them falls for sure.
    int64_t lot = chances ? randomNumber() % std::max<int64_t>(chances, 100) : 0;
    for (const DROPITEM& entry : group) {
        // Each entry subtracts its chance from the lot. After a hit the lot is negative, which
        // keeps later entries with a chance from falling too.
        if (entry.chance <= 0 || (lot >= 0 && lot < entry.chance)) addUp(fallen, entry);
        lot -= std::max(entry.chance, 0);
    }
}

Amounts roll(int32_t dropId, int32_t times) {
    Amounts fallen;
    const DropTableData* row = DropTableData::getById(dropId);
    // Drop 0 means no drop and gives nothing quietly; another unknown id is logged.
    if (!row && dropId) logError("server", "there is no drop %d", dropId);
    for (int32_t i = 0; row && i < times; ++i)
        for (const std::vector<DROPITEM>& group : row->groups) rollGroup(group, fallen);
    return fallen;
}

Rewards giveDrop(Player& p, int32_t dropId, Answer& a, int32_t times) { return give(p, roll(dropId, times), a); }

std::vector<FightBooties> asBooties(const Rewards& rewards) {
    std::vector<FightBooties> booties;
    // FightBooties takes the count before the id, unlike Amount.
    for (const RewardItem& r : rewards) booties.push_back({r.kind, r.count, r.id, r.uuid});
    return booties;
}

// ---- What features list

Hooked currency(int32_t dropKind, Currency own) {
    listed().currencies[dropKind] = own;
    return {};
}

Hooked takesItems(int32_t itemType, void (*take)(Player&, int32_t, int32_t, Answer&)) {
    listed().takers[itemType] = take;
    return {};
}

Hooked completesItems(int32_t itemType, void (*complete)(ROLE_ITEM_INFO&)) {
    listed().completers.emplace(itemType, complete);
    return {};
}

HOOKS(refills(RV_STAMINA, 5min, 120))

}    // namespace server
