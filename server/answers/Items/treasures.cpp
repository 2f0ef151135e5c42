// Treasures: who wears them, how they grow, and what they give back.
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TreasureRules.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/TreasureResults.h"
#include "base/Machine.h"
#include "protocol/treasure.h"
#include "server/Deeds.h"
#include "server/heroes.h"

namespace server {

// A copy, for the rules.
static std::optional<Treasure> treasureOf(const Player& p, int64_t uuid) {
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    // A missing thing and one that isn't a treasure both give an empty optional, so callers need a
    // single test.
    if (!thing || !TreasureTableData::getById(thing->itemId)) return {};
    return Treasure(*thing, nullptr);
}

static void complete(ROLE_ITEM_INFO& thing) {
    constexpr int gold = 4;
    const auto& skills = TreasureBuffTableData::dataMap;
    // Gives the thing its full set of refine lines, so that they can be indexed from the start.
    thing.treasure.refines.resize(refineLines);
    if (ItemTableData::getById(thing.itemId)->quality >= gold && !skills.empty())
        thing.treasure.buffId = std::next(skills.begin(), long(size_t(randomNumber()) % skills.size()))->first;
}

// ---- Wearing. The changed things are all the answer.

static void putOn(Player& p, const STRUCT_NCS_ROLE_TREASURE_UP_REQUEST& ask, Answer& a) {
    // The test for a treasure comes first, so that this request can't hand a hero some other kind
    // of thing.
    if (!treasureOf(p, ask.uuid) || !giveToHero(p, ask.heroUuid, ask.uuid)) a.undo();
}

static void takeOff(Player& p, const STRUCT_NCS_ROLE_TREASURE_DOWN_REQUEST& ask, Answer&) {
    if (treasureOf(p, ask.uuid)) p.change(ask.uuid)->ownerUuid = 0;
}

// ---- Growing

static TREASURE_STRENGTH_RET strengthened(Player& p, int64_t uuid, int32_t levels, Answer& a) {
    const auto treasure = treasureOf(p, uuid);
    if (!treasure || levels < 1 || levels > mostStrengthLevelsAtOnce) return ForgeResult::Refused;
    // Here and in the other checks of TreasureAssist zero means allowed; any other value is passed
    // on as the result.
    if (int left = 0; const auto refusal = TreasureAssist::IsCanStrengh(&*treasure, left, levels)) return refusal;
    const StrengthCost cost = strengthCostOf(*treasure, levels);
    if (!pay(p, {items(TreasureItem::StrengthStone, cost.stones), silver(cost.silver)}, a)) return ForgeResult::Refused;
    p.change(uuid)->treasure.strengthLevel += levels;
    // treasure is the copy from before the change, which is enough here because strengthening
    // leaves the itemId alone.
    did(p, Deed::TreasureStrengthen, levels, a, treasure->info.itemId);
    return ForgeResult::Done;
}

static void strengthenTreasure(Player& p, const STRUCT_NCS_ROLE_TREASURE_STRENGTH_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_TREASURE_STRENGTH_RESPONSE{ask.uuid, uint8_t(strengthened(p, ask.uuid, ask.levels, a))});
}

// A failure costs as much as a success.
static TREASURE_STRENGTH_RET forged(Player& p, int64_t uuid, int32_t tallies, Answer& a) {
    const auto treasure = treasureOf(p, uuid);
    if (!treasure) return ForgeResult::Refused;
    if (const auto refusal = TreasureAssist::checkTreasureStrength(&*treasure)) return refusal;
    if (forgingLacksStrength(*treasure)) return ForgeResult::Refused;

    const ForgeCost cost = forgeCostOf(*treasure);
    // Ingots make up for missing crystals one for one: with a cost of 10 and 7 held, 7 crystals
    // and 3 ingots are paid; with 12 held, 10 crystals and no ingots.
    const int64_t crystals = std::min<int64_t>(cost.crystals, held(p, items(TreasureItem::Crystal, 0)));
    const Amount madeUp = ingots(cost.crystals - crystals);
    // Asked apart from the payment below, so that a lack of ingots gets its own result while any
    // other lack is just Refused.
    if (!canPay(p, {madeUp})) return ForgeResult::NoIngots;
    const Amounts all{items(TreasureItem::ForgeStone, cost.stones), items(TreasureItem::Crystal, crystals), madeUp,
                      items(TreasureItem::Tally, tallies)};
    if (!pay(p, all, a)) return ForgeResult::Refused;

    // Counted before the throw, so a failed attempt counts as a deed too.
    did(p, Deed::TreasureForge, 1, a, treasure->info.itemId);
    if (!a.dice.percent(forgeChanceOf(*treasure, tallies))) return ForgeResult::Failed;
    ++p.change(uuid)->level;
    return ForgeResult::Done;
}

static void forge(Player& p, const STRUCT_NCS_ROLE_TREASURE_FORGING_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_TREASURE_FORGING_RESPONSE{ask.uuid, uint8_t(forged(p, ask.uuid, ask.tallies, a))});
}

// Wraps the thing in the class that fits it, a treasure or else a PropStone, so that the refine
// rules can take either as an Item. The caller owns the result; a uuid the player doesn't hold
// gives null.
static std::unique_ptr<Item> materialOf(const Player& p, int64_t uuid) {
    if (const auto treasure = treasureOf(p, uuid)) return std::make_unique<Treasure>(*treasure);
    return p.item(uuid) ? std::make_unique<PropStone>(*p.item(uuid), nullptr) : nullptr;
}

static TREASURE_REFINE_RET refined(Player& p, const STRUCT_NCS_ROLE_TREASURE_REFINE_REQUEST& ask, Answer& a) {
    const auto treasure = treasureOf(p, ask.uuid);
    if (!treasure || ask.property < 0 || ask.property >= refineLines || ask.materials.empty()) return RefineResult::Failed;
    if (const auto refusal = TreasureAssist::checkTreasureRefine(&*treasure)) return refusal;

    Amounts costs;
    // Summed as a double because experience times count can outgrow an int: 100000 times 50000 is
    // 5000000000, beyond the 2147483647 of 32 bits. toInt converts the total once at the end.
    double gain = 0;
    for (const auto& [uuid, count] : ask.materials) {
        const auto material = materialOf(p, uuid);
        if (const auto refusal = TreasureAssist::checkTreasureBeRefineMaterial(&*treasure, material.get(), ask.property))
            return refusal;
        // A negative experience counts as 0, so no material can lower the gain of the others.
        gain += double(std::max(TreasureAssist::getRefineExp(material.get()), 0)) * count;
        costs.push_back(piece(uuid, count));
    }
    TreasureRefineClientData line;
    // Works out the line's new level and experience in line, while the kept treasure stays as it
    // is until the materials are paid.
    if (const auto refusal = treasure->CheckAddRefineExp(ask.property, toInt(gain), line.level, line.exp)) return refusal;
    if (!pay(p, costs, a)) return RefineResult::Failed;

    auto& lines = p.change(ask.uuid)->treasure.refines;
    // A thing stored with fewer lines gets the missing ones here, so the property checked against
    // refineLines is a valid index.
    lines.resize(refineLines);
    lines[size_t(ask.property)] = line;
    return RefineResult::Done;
}

static void refine(Player& p, const STRUCT_NCS_ROLE_TREASURE_REFINE_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_TREASURE_REFINE_RESPONSE{uint8_t(refined(p, ask, a))});
}

static TREASURE_TRANSFORM_RET transferred(Player& p, int64_t fromUuid, int64_t toUuid, Answer& a) {
    const auto from = treasureOf(p, fromUuid), to = treasureOf(p, toUuid);
    if (!from || !to) return TransferResult::Gone;
    if (const auto refusal = TreasureAssist::checkTreasureTransfer(&*from, &*to)) return refusal;
    if (!pay(p, {silver(transferCostOf(*from, *to))}, a)) return TransferResult::NoSilver;
    // from and to are copies for the checks and the price; the growth has to move between the kept
    // things, hence change for both.
    swapGrowth(*p.change(fromUuid), *p.change(toUuid));
    return TransferResult::Done;
}

static void transfer(Player& p, const STRUCT_NCS_ROLE_TREASURE_TRANSFORM_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_TREASURE_TRANSFORM_RESPONSE{uint8_t(transferred(p, ask.fromUuid, ask.toUuid, a))});
}

static bool deified(Player& p, int64_t uuid, Answer& a) {
    const auto treasure = treasureOf(p, uuid);
    const TreasureDeifiedMaterialTableData* cost = deifyCost();
    if (!treasure || !cost || classOf(*treasure->row) != TreasureClass::Gold) return false;
    const int kind = treasure->row->kind;
    // The kind is added to an id below, so one out of range would turn the treasure into some
    // unrelated item.
    if (kind < 0 || kind >= refineLines) return false;
    const Amounts all{items(TreasureItem::ForgeStone, cost->stones), items(TreasureItem::Crystal, cost->pieces),
                      items(TreasureItem::Deifier, cost->deifyItems)};
    if (!pay(p, all, a)) return false;
    // Only the item id changes: kind 2 becomes firstDivineTreasure + 2. The uuid, wearer, levels
    // and refine lines stay.
    p.change(uuid)->itemId = firstDivineTreasure + kind;
    return true;
}

static void deify(Player& p, const STRUCT_NCS_ROLE_TREASURE_DEIFIED_REQUEST& ask, Answer& a) {
    // The reply carries 0 for success, hence the negation.
    a.reply(STRUCT_NCS_ROLE_TREASURE_DEIFIED_RESPONSE{ask.uuid, !deified(p, ask.uuid, a)});
}

// ---- Taking apart

template<class Reply> static void takeApart(Player& p, const std::vector<Treasure>& treasures, Answer& a) {
    constexpr uint8_t tooPoor = 1, refused = 2;
    // Kept apart so that the two payments can fail with different results: refused for the
    // treasures, tooPoor for the silver.
    Amounts things, fees;
    std::map<int32_t, int64_t> yield;
    for (const Treasure& treasure : treasures) {
        things.push_back(piece(treasure.info.uuid));
        // A negative cost becomes 0, so it can't offset the fees of the other treasures.
        fees.push_back(silver(std::max(treasure.GetDecomposeCostYinBiNum(), 0)));
        // Added up by item id, so that each item is given once with its total however many
        // treasures yield it.
        for (const RewardItem& part : decomposeYieldOf(treasure)) yield[part.id] += part.count;
    }
    // An empty list ends here too, which is how decompose refuses a uuid that isn't a treasure.
    if (treasures.empty() || !pay(p, things, a)) return a.refuse(Reply{refused});
    // The treasures are already paid at this point, so this path relies on refuse to take that
    // payment back.
    if (!pay(p, fees, a)) return a.refuse(Reply{tooPoor});
    Amounts back;
    for (const auto& [itemId, count] : yield) back.push_back(items(itemId, count));
    a.reply(Reply{0, give(p, back, a)});
}

static void decompose(Player& p, const STRUCT_NCS_ROLE_TREASURE_DECOMPOSE_REQUEST& ask, Answer& a) {
    std::vector<Treasure> one;
    if (const auto treasure = treasureOf(p, ask.uuid)) one.push_back(*treasure);
    takeApart<STRUCT_NCS_ROLE_TREASURE_DECOMPOSE_RESPONSE>(p, one, a);
}

// Borrows the check for a transfer's source: any result but NotGrown counts as grown, other
// refusals included, so doubtful treasures are spared. Refine lines are looked at separately, and
// experience short of the first level is enough.
static bool hasGrown(const Treasure& treasure) {
    const auto isRefined = [](const TreasureRefineClientData& line) { return line.level > 0 || line.exp > 0; };
    return TreasureAssist::checkTreasureBeTransferSource(&treasure) != TransferResult::NotGrown ||
           std::ranges::any_of(treasure.info.treasure.refines, isRefined);
}

static void decomposeClasses(Player& p, const STRUCT_NCS_ROLE_TREASURE_QUICK_DECOMPOSE_REQUEST& ask, Answer& a) {
    std::vector<Treasure> spare;
    // Copies are gathered first and paid later in takeApart, because taking things out of the bag
    // during this loop would disturb the map it walks.
    for (const auto& [uuid, thing] : p.items())
        if (const auto treasure = treasureOf(p, uuid);
            treasure && isFree(thing) && !hasGrown(*treasure) && std::ranges::count(ask.classes, classOf(*treasure->row)))
            spare.push_back(*treasure);
    takeApart<STRUCT_NCS_ROLE_TREASURE_QUICK_DECOMPOSE_RESPONSE>(p, spare, a);
}

ANSWERS(putOn, takeOff, strengthenTreasure, forge, refine, transfer, deify, decompose, decomposeClasses)
HOOKS(completesItems(ItemType::Treasure, complete))

}    // namespace server
